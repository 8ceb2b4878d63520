// Turns the sources of the world into the install folder of the client.
//   package_builder WORLD CODE OUTPUT WORK    builds what has changed
//   package_builder --look FOLDER WORLD       draws every atlas and layout as PNG, to look at
#include "Atlas.h"
#include "Blocks.h"
#include "Layouts.h"
#include "Look.h"
#include "Sound.h"
#include "TableText.h"

#include "engine/display/Atf.h"
#include "engine/display/ImageFile.h"

#include <zip.h>

#include <algorithm>
#include <atomic>
#include <fstream>
#include <iostream>
#include <mutex>
#include <regex>
#include <set>
#include <thread>

namespace fs = std::filesystem;

namespace world
{

namespace
{
using Entries = std::map<std::string, std::string>;

// Writes to a neighbouring name and renames at the end, so a write that breaks off never leaves
// half a file under the final name. Staying in the same folder keeps the rename within one file
// system.
void writeFile(const fs::path& file, std::string_view bytes)
{
    fs::create_directories(file.parent_path());
    const fs::path beside = file.string() + ".new";
    std::ofstream out(beside, std::ios::binary);
    out.write(bytes.data(), std::streamsize(bytes.size()));
    // Closing flushes what is still buffered, so the check has to come after it to notice a full
    // disk.
    out.close();
    if (!out) throw std::runtime_error("cannot write " + file.string());
    fs::rename(beside, file);
}

void writeFile(const fs::path& file, const std::vector<uint8_t>& bytes)
{
    writeFile(file, std::string_view(reinterpret_cast<const char*>(bytes.data()), bytes.size()));
}

void writeZip(const fs::path& file, const Entries& entries)
{
    fs::create_directories(file.parent_path());
    int error = 0;
    zip_t* zip = zip_open(file.c_str(), ZIP_CREATE | ZIP_TRUNCATE, &error);
    if (!zip) throw std::runtime_error("cannot write " + file.string());
    for (const auto& [name, bytes] : entries) {
        // With 0 as the last argument libzip neither copies nor frees the bytes. They are read in
        // zip_close, so entries must live until then.
        zip_source_t* source = zip_source_buffer(zip, bytes.data(), bytes.size(), 0);
        const zip_int64_t n = zip_file_add(zip, name.c_str(), source, ZIP_FL_ENC_UTF_8);
        if (n < 0) throw std::runtime_error(file.string() + ": " + zip_strerror(zip));
        zip_file_set_mtime(zip, zip_uint64_t(n), 1'700'000'000, 0); // the same sources give the same bytes
    }
    if (zip_close(zip) != 0) throw std::runtime_error(file.string() + ": " + zip_strerror(zip));
}

// One file of the package. It is made again only when what it is made from has changed.
struct Job {
    fs::path output; // below the package folder
    // Must cover everything that make depends on. Whatever is left out can change without the file
    // being made again.
    uint64_t key;
    // Gets the full output path and runs on one of several threads, beside other jobs. What it
    // captures must live until run returns.
    std::function<void(const fs::path&)> make;
};

uint64_t keyOf(const Entries& entries)
{
    uint64_t key = digest("");
    for (const auto& [name, bytes] : entries) key = digest(bytes, digest(name, key));
    return key;
}

uint64_t keyOf(const std::vector<Recipe>& recipes, uint64_t key)
{
    for (const Recipe& r : recipes) {
        key = digest(r.index + " " + std::to_string(r.width) + "x" + std::to_string(r.height), key);
        // The line break marks where a word ends; without it, "ab", "c" and "a", "bc" would give
        // the same key.
        for (const auto& word : r.words) key = digest(word + "\n", key);
    }
    return key;
}

// Texture indexes that the client's own code names, whole or by their beginning.
void collectFromCode(const fs::path& folder, std::map<std::string, Wanted>& wanted)
{
    // Asks for an opening quote but no closing one, so a text that goes on with other characters
    // counts up to there: "panels/bag/icon.png" gives panels/bag/icon.
    static const std::regex index(R"re("((?:commons|panels|words|bigFiles|loader)/[\w/]+\w)")re");
    if (!fs::exists(folder)) return;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".cpp" && entry.path().extension() != ".h") continue;
        const std::string text = readFile(entry.path());
        for (std::sregex_iterator at(text.begin(), text.end(), index), end; at != end; ++at) {
            Wanted& w = wanted[(*at)[1]];
            // An entry that already names its origin keeps it; several places in the code may name
            // the same index.
            if (w.by.empty()) w.by = fs::relative(entry.path(), folder).generic_string();
        }
    }
}

// Texture indexes that table cells name. "*" stands for the cell.
void collectFromTables(Tables& tables, std::map<std::string, Wanted>& wanted)
{
    // A cell "fire" in the column skillIcon of skills asks for skills/fire.png at 64 by 64.
    static const struct {
        const char *table, *column, *index;
        int width, height;
    } PLACES[] = {
        {"ItemConsume", "icon", "items/*.png", 64, 64},
        {"ItemHero", "icon", "items/*.png", 64, 64},
        {"ItemPlayer", "icon", "items/*.png", 64, 64},
        {"ItemRune", "icon", "items/*.png", 64, 64},
        {"skills", "skillIcon", "skills/*.png", 64, 64},
        {"skills", "wordRes", "panels/farm/*", 200, 48},
        {"skills", "picRes", "bigFiles/*", 320, 420},
        {"AreaData", "icon", "maps/*", 1024, 576},
        {"PropMobType", "icon", "monsters/*", 200, 200},
        {"PropMobType", "icon", "panels/monsterHead/*", 80, 80},
        {"Rank", "resName", "words/words/*", 120, 28},
        {"VipDetail", "picName", "bigFiles/*", 320, 420},
        {"Recharge", "firstRes", "panels/newrecharge/*", 80, 80},
        {"Recharge", "normalRes", "panels/newrecharge/*", 80, 80},
        {"Artifact", "skillIcon", "skills/*.png", 64, 64},
        {"PlayerHeadIcon", "id", "panels/playerHead/head*", 80, 80},
    };
    const auto names = tables.names();
    for (const auto& place : PLACES) {
        // Asking for a table without a source would throw, so places whose table this world lacks
        // are passed over.
        if (std::find(names.begin(), names.end(), place.table) == names.end()) continue;
        for (const Scope& row : tables.table(place.table).rows) {
            const auto cell = row.find(place.column);
            const std::string value = cell == row.end() ? "" : cell->second.str();
            if (value.empty() || value == "0") continue;
            std::string index = place.index;
            index.replace(index.find('*'), 1, value);
            Wanted& w = wanted[index];
            // The first place to name an index decides its size; later ones change nothing.
            if (w.by.empty()) w = {place.width, place.height, std::string("table ") + place.table};
        }
    }
}

// Opaque pictures that fill the screen are stored as ETC2 blocks, which the GPU shows without decoding.
bool isBackground(const std::vector<Recipe>& recipes)
{
    static const std::set<std::string> drawings = {"scene", "loading", "backdrop", "sky"};
    // Only a texture with a single drawing qualifies, and the drawing's name, word 0, decides.
    // Every recipe must therefore have at least one word.
    return recipes.size() == 1 && drawings.contains(recipes[0].words[0]);
}

// Collects one job for each output file, then does them together. build first queues what comes
// straight from the sources, runs that, and queues the archive of atlas descriptions only
// afterwards, as the picture jobs write them. The jobs share nothing but the counters and the
// failure text in run.
class Package
{
public:
    Package(fs::path sources, fs::path code, fs::path output, fs::path work)
        : _sources(std::move(sources)), _code(std::move(code)), _output(std::move(output)), _work(std::move(work))
    {
        // A source file that affects how pictures look has to be in one of these two lists, or a
        // change to it leaves the old pictures in place.
        for (const char* file : {"Pen", "Drawings", "Games", "Landscapes", "Shapes", "Atlas", "Blocks"})
            _drawing = digest(readFile(_sources / "builder" / (std::string(file) + ".cpp")), _drawing);
        for (const char* file : {"Atf", "JpegXr", "ImageFile"})
            _drawing = digest(readFile(_code / "engine/display" / (std::string(file) + ".cpp")), _drawing);
        _playing = digest(readFile(_sources / "builder/Sound.cpp"));
    }

    void build()
    {
        Tables tables(_sources / "tables");
        Pictures pictures(_sources / "pictures", tables);
        std::map<std::string, Wanted> wanted;
        Entries screens;
        // Besides returning the screens, layouts fills wanted. The tables and the code add to it
        // next, and addMissing must come after all three to know every index that is asked for.
        for (auto& [name, text] : layouts(_sources / "layouts", wanted)) screens[name + ".asui"] = std::move(text);
        collectFromTables(tables, wanted);
        collectFromCode(_code / "game", wanted);
        const auto missing = pictures.addMissing(wanted);

        archive("assets/datas/ui", std::move(screens));
        archive("assets/datas/binary", tableFiles(_sources / "tables", tables));
        // Trimmed so that the line break at the end of the source doesn't get into the filter.
        archive("assets/datas/wordfilter", {{"wordfilter", std::string(trimmed(readFile(_sources / "files/wordfilter.txt")))}});
        Entries particles;
        for (const auto& entry : fs::directory_iterator(_sources / "files")) {
            if (entry.path().extension() == ".pex") particles[entry.path().filename()] = readFile(entry.path());
        }
        archive("assets/datas/particles", std::move(particles));
        copy("assets/version", _sources / "files/version.json", "");
        // The three bytes are the UTF-8 byte order mark, put before the text.
        copy("assets/updateNotice_1.json", _sources / "files/updateNotice_1.json", "\xEF\xBB\xBF");
        for (const auto& entry : fs::directory_iterator(_sources / "sounds")) sound(entry.path());
        for (const auto& [file, recipes] : pictures.files) picture(file, recipes);
        // Has to finish before the descriptions are read below, because the picture jobs write
        // those files.
        run();

        Entries descriptions;
        for (const auto& [file, recipes] : pictures.files) {
            // Single PNG files have no description. For an atlas that was skipped as unchanged,
            // this reads the file of an earlier build, so the work folder must be kept together
            // with its stamps.
            if (!file.ends_with(".png")) descriptions[file + ".xml"] = readFile(_work / "atlases" / (file + ".xml"));
        }
        archive("assets/datas/uiAtlasXML", std::move(descriptions));
        run();
        // Reached only if both runs succeeded, since run throws otherwise. A failed build
        // therefore deletes no old files.
        sweep();

        std::string list;
        for (const auto& line : missing) list += line + "\n";
        writeFile(_work / "missing-pictures.txt", list);
        if (!missing.empty())
            std::cout << missing.size() << " pictures have no recipe yet: " << (_work / "missing-pictures.txt").string() << "\n";
    }

private:
    void archive(const std::string& output, Entries entries)
    {
        // Has to be taken before the next line moves the entries away.
        const uint64_t key = keyOf(entries);
        _jobs.push_back({output, key, [entries = std::move(entries)](const fs::path& to) { writeZip(to, entries); }});
    }
    void copy(const std::string& output, const fs::path& from, const std::string& before)
    {
        std::string bytes = before + readFile(from);
        const uint64_t key = digest(bytes);
        _jobs.push_back({output, key, [bytes = std::move(bytes)](const fs::path& to) { writeFile(to, bytes); }});
    }
    void sound(const fs::path& from)
    {
        std::string sheet = readFile(from);
        // Chained onto the digest of the sound code, so either a new sheet or new code makes the
        // file again.
        const uint64_t key = digest(sheet, _playing);
        _jobs.push_back({"assets/sound/BK/" + from.stem().string() + ".mp3", key, [sheet = std::move(sheet)](const fs::path& to) {
                             fs::create_directories(to.parent_path());
                             writeMp3(played(sheet), to);
                         }});
    }
    void picture(const std::string& file, const std::vector<Recipe>& recipes)
    {
        if (file.ends_with(".png")) {
            // The job refers to the recipe inside pictures.files instead of copying it; build
            // keeps pictures alive until its runs are over.
            _jobs.push_back({"assets/atfs/" + file, keyOf(recipes, _drawing),
                             [&recipe = recipes[0]](const fs::path& to) { writeFile(to, engine::writePng(drawn(recipe))); }});
            return;
        }
        const fs::path description = _work / "atlases" / (file + ".xml");
        _jobs.push_back({"assets/atfs/" + file + ".atf", keyOf(recipes, _drawing), [&recipes, description, file](const fs::path& to) {
                             const size_t slash = file.rfind('/');
                             // For "panels/farm/tools" the folder is "panels/farm" and the texture
                             // is named "tools.atf".
                             const Atlas atlas = packed(recipes, file.substr(0, slash), file.substr(slash + 1) + ".atf");
                             writeFile(to, isBackground(recipes) ? engine::writeAtf(std::vector{etc2(atlas.texture)})
                                                                 : engine::writeAtf(atlas.texture));
                             // A second output that run doesn't know of. If writing it fails, no
                             // stamp is set, and the next build does the whole job again.
                             writeFile(description, atlas.description);
                         }});
    }

    // Does the jobs on all cores, except those whose key has not changed since the last build.
    void run()
    {
        std::atomic<size_t> next = 0;
        std::mutex guard;
        std::string failure;
        const auto work = [&] {
            // The atomic counter gives each index to one thread, so a job is never done twice and
            // long jobs don't hold up the rest.
            for (size_t n; (n = next++) < _jobs.size();) {
                const Job& job = _jobs[n];
                const fs::path stamp = _work / "stamps" / job.output, output = _output / job.output;
                const std::string key = std::to_string(job.key);
                try {
                    if (fs::exists(output) && fs::exists(stamp) && readFile(stamp) == key) continue;
                    // The old stamp goes before the work starts. If the job breaks off, no stamp
                    // can vouch for an output that may be half new, even when the sources return
                    // to their former state.
                    fs::remove(stamp);
                    job.make(output);
                    writeFile(stamp, key);
                    ++_made;
                } catch (const std::exception& e) {
                    // An exception must not leave a thread, as that would end the program. The
                    // messages are gathered instead, so one build reports all failed jobs.
                    const std::lock_guard lock(guard);
                    failure += std::string(e.what()) + "\n";
                }
            }
        };
        std::vector<std::thread> threads;
        // hardware_concurrency may return 0 when the number is unknown; at least one thread is
        // needed.
        for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) threads.emplace_back(work);
        for (auto& t : threads) t.join();
        // Skipped jobs are entered too, as sweep removes whatever isn't in this set. Paths are
        // normalised here and there, so that the same file compares equal.
        for (const Job& job : _jobs) _outputs.insert((_output / job.output).lexically_normal());
        _jobs.clear();
        if (!failure.empty()) throw std::runtime_error(failure);
    }

    // Removes the files that no source asks for any more.
    void sweep()
    {
        // Everything below the output folder that no job produced is deleted, so it must hold
        // nothing but the package, and the work folder must not lie inside it. The files are
        // gathered first, because removing them during the walk could disturb it.
        std::vector<fs::path> old;
        uintmax_t size = 0;
        for (const auto& entry : fs::recursive_directory_iterator(_output)) {
            if (!entry.is_regular_file()) continue;
            if (_outputs.contains(entry.path().lexically_normal()))
                size += entry.file_size();
            else
                old.push_back(entry.path());
        }
        for (const auto& file : old) fs::remove(file);
        // Rounds to a tenth of a megabyte in whole numbers: 12,345,678 bytes give 123, shown as
        // 12.3.
        std::cout << "world package: " << _outputs.size() << " files, " << (size + 50'000) / 100'000 / 10. << " MB, " << _made
                  << " made anew\n";
    }

    const fs::path _sources, _code, _output, _work;
    uint64_t _drawing = digest(""), _playing; // digests of the code that makes pictures and sounds: when it changes, all are made anew
    std::vector<Job> _jobs;
    std::set<fs::path> _outputs;
    // Raised from several threads at once, and counted over both runs.
    std::atomic<int> _made = 0;
};
}

}

int main(int argc, char** argv)
{
    try {
        const std::vector<std::string> words(argv + 1, argv + argc);
        if (words.size() == 3 && words[0] == "--look") {
            world::look(words[1], words[2]);
            return 0;
        }
        if (words.size() != 4) {
            std::cerr << "usage: package_builder WORLD CODE OUTPUT WORK | package_builder --look FOLDER WORLD\n";
            // Exit code 2 means wrong arguments; a build or a look that fails gives 1.
            return 2;
        }
        world::Package(words[0], words[1], words[2], words[3]).build();
        return 0;
    } catch (const std::exception& e) {
        std::cerr << e.what() << "\n";
        return 1;
    }
}
