/*
 * Compares digests in lowercase hex with well-known values: MD5 of an empty and a short text,
 * SHA-256 of one.
 */
#include "engine/io/Digest.h"

#include <gtest/gtest.h>

using engine::Digest;

TEST(Digest, GivesTheKnownFingerprints)
{
    EXPECT_EQ(Digest::md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Digest::md5Hex("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Digest::sha256Hex("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}
