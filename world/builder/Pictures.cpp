/*
 * Reads the picture sources into recipes and sorts them by the file that will hold them. Each line
 * is skipped, unrolled as a loop over table rows, or split into words that make one recipe for
 * each state of the drawing. All recipes pass through one method that drops repeated indexes, so
 * the order of reading decides which one stands. Tiles for wanted pictures go the same way
 * afterwards.
 */
#include "Pictures.h"

#include <algorithm>
#include <sstream>

namespace world
{

namespace
{
// Words between blanks; quotes keep blanks together.
std::vector<std::string> words(std::string_view s)
{
    std::vector<std::string> all;
    while (!(s = trimmed(s)).empty()) {
        const bool quoted = s[0] == '"';
        // A quote counts only at the start of a word: a "b c" d gives three words. Without a
        // closing quote the word runs to the end of the line.
        if (quoted) s.remove_prefix(1);
        const size_t end = std::min(s.find_first_of(quoted ? "\"" : " \t"), s.size());
        all.emplace_back(s.substr(0, end));
        s.remove_prefix(std::min(end + 1, s.size()));
    }
    return all;
}
}

Pictures::Pictures(const std::filesystem::path& folder, Tables& tables)
{
    std::vector<std::filesystem::path> sources;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() == ".txt") sources.push_back(entry.path());
    }
    // Directories are listed in no fixed order, and the first recipe for an index wins, so sorting
    // keeps the result the same on each run.
    std::sort(sources.begin(), sources.end());
    for (const auto& source : sources) {
        const auto name = std::filesystem::relative(source, folder).replace_extension();
        std::istringstream in(readFile(source));
        int number = 0;
        for (std::string line; std::getline(in, line);) {
            ++number;
            try {
                add(name.generic_string(), trimmed(line), {}, tables);
            } catch (const std::exception& e) {
                // Adds the file and line to whatever went wrong inside, loops included.
                throw SourceError(source, number, e.what());
            }
        }
    }
}

void Pictures::add(const std::string& folder, std::string_view line, const Scope& scope, Tables& tables)
{
    if (line.empty() || line[0] == '#') return;
    if (line.starts_with("for ")) {
        const size_t colon = line.find(": ");
        if (colon == line.npos) throw std::runtime_error("expected \": \" behind the loop");
        // The rest of the line comes back here with each inner scope, so it may itself begin with
        // another loop.
        tables.each(line.substr(4, colon - 4), scope,
                    [&](const Scope& inner) { add(folder, trimmed(line.substr(colon + 2)), inner, tables); });
        return;
    }
    // Values are filled in before the split, so one with blanks needs quotes around it in the
    // source.
    auto all = words(filled(line, scope));
    Recipe recipe;
    if (all.size() < 3 || sscanf(all[1].c_str(), "%dx%d", &recipe.width, &recipe.height) != 2 || recipe.width < 1 || recipe.height < 1 ||
        recipe.width > 2048 || recipe.height > 2048) {
        throw std::runtime_error("expected: name 64x64 drawing ...");
    }
    recipe.words.assign(all.begin() + 2, all.end());
    auto states = statesOf(recipe.words[0]);
    // One empty state stands for a drawing without states and adds no suffix. The states share the
    // same words and differ in the index alone, such as "ok_up".
    if (states.empty()) states.emplace_back();
    for (const auto& state : states) {
        recipe.index = folder + "/" + all[0] + (state.empty() ? "" : "_" + state);
        add(recipe);
    }
}

void Pictures::add(Recipe recipe)
{
    if (!_known.insert(recipe.index).second) return; // the first recipe stands: tables name the same icon many times
    const size_t last = recipe.index.rfind('/');
    // If the first slash is also the last, or there is none, the index is its own file; otherwise
    // all before the last slash names it.
    files[recipe.index.find('/') == last ? recipe.index : recipe.index.substr(0, last)].push_back(std::move(recipe));
}

std::vector<std::string> Pictures::addMissing(const std::map<std::string, Wanted>& wanted)
{
    std::vector<std::string> missing;
    for (const auto& [index, how] : wanted) {
        // In sorted order, the indexes that begin with this one follow directly from its place, so
        // looking at the first is enough.
        const auto longer = _known.lower_bound(index); // code also names the beginnings of indexes, and whole atlases
        if (longer != _known.end() && longer->starts_with(index)) continue;
        missing.push_back(index + "  (" + how.by + ")");
        // Unknown sizes become 96. The label is the part behind the last slash, or the whole index
        // if it has none.
        add({index, how.width > 0 ? how.width : 96, how.height > 0 ? how.height : 96, {"unknown", index.substr(index.rfind('/') + 1)}});
    }
    return missing;
}

}
