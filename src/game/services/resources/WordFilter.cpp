/*
 * Tests names and masks chat against a comma-separated word list that is loaded from the archive
 * once. Names are tested in several forms and against the reserved words too, while chat is masked
 * by the archive's list alone.
 */
#include "game/services/resources/WordFilter.h"

#include "engine/base/Injector.h"
#include "engine/base/Utf8.h"
#include "engine/io/Files.h"

#include <cwctype>

namespace game::resources
{

WordFilter& WordFilter::inst()
{
    return engine::Injector::current().get<WordFilter>();
}

const std::vector<std::string>& WordFilter::words()
{
    if (_words) return *_words;
    const std::string all = zip.read("wordfilter").value_or("");
    // Set before the loop, so the list counts as loaded even if no word comes out of it, and the
    // archive is not asked again.
    _words.emplace();
    for (std::string_view left = engine::withoutBom(all); !left.empty();) {
        const std::string_view word = left.substr(0, left.find(','));
        // An empty word, as between two commas, would be found in every text and so refuse every
        // name.
        if (!word.empty()) _words->emplace_back(word);
        // Drops the word and its comma. The last word may have no comma, hence the cap at what is
        // left.
        left.remove_prefix(std::min(left.size(), word.size() + 1));
    }
    return *_words;
}

static std::string lowered(const std::string& text)
{
    // This locale lowers letters beyond ASCII whatever the program's own locale is. Where the
    // system lacks it, the current locale decides.
    static const locale_t unicode = newlocale(LC_CTYPE_MASK, "C.UTF-8", nullptr);
    std::u32string characters = engine::toCharacters(text);
    for (char32_t& c : characters) c = char32_t(unicode ? towlower_l(wint_t(c), unicode) : towlower(wint_t(c)));
    return engine::toUtf8(characters);
}

static bool holdsAny(const std::string& text, const std::vector<std::string>& words)
{
    return std::any_of(words.begin(), words.end(), [&](const std::string& word) { return text.find(word) != text.npos; });
}

bool WordFilter::checkName(const std::string& name)
{
    const auto refused = [this](const std::string& text) {
        return holdsAny(text, reservedWords()) || holdsAny(text, words()) || holdsAny(lowered(text), words());
    };
    return refused(name) || refused(engine::toOneLine(name)); // as it is written, and as others see it
}

std::string WordFilter::filterTalk(const std::string& line)
{
    static constexpr std::string_view MASK = "***";
    std::string masked = engine::toVisible(line);
    // The search goes on behind the mask, so a word made of asterisks cannot match its own mask
    // and loop forever.
    for (const std::string& word : words())
        for (size_t at = 0; (at = masked.find(word, at)) != masked.npos; at += MASK.size()) masked.replace(at, word.size(), MASK);
    return masked;
}

}
