/*
 * Hashes bytes with OpenSSL and spells out the digest; the public methods differ only in the
 * algorithm they hand to hex().
 */
#include "engine/io/Digest.h"

#include <openssl/evp.h>
#include <stdexcept>

namespace engine
{

static std::string hex(const EVP_MD* kind, std::string_view bytes)
{
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    // Throws if OpenSSL refuses the algorithm, so no caller mistakes an empty text for a hash.
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, kind, nullptr)) throw std::runtime_error("digest: not available");
    std::string text;
    for (unsigned i = 0; i < size; ++i) {
        // The upper half comes first: 0x3f becomes "3", then "f".
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

std::string Digest::md5Hex(std::string_view bytes)
{
    return hex(EVP_md5(), bytes);
}

std::string Digest::sha256Hex(std::string_view bytes)
{
    return hex(EVP_sha256(), bytes);
}

}
