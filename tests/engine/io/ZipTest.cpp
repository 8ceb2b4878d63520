/*
 * Packs archives in memory, reads them back and then spoils them in chosen places. What can't be
 * read must come back as nothing, with a line in the log where the test looks for one, and must
 * not take much time or memory. Some tests alter bytes of the ZIP format directly, finding their
 * place by its signatures: "PK\1\2" begins a file's entry in the directory, "PK\5\6" the record at
 * the end.
 */
#include "engine/io/Zip.h"

#include "engine/base/Log.h"
#include "support/processorTime.h"
#include "support/readFile.h"

#include <gtest/gtest.h>

using engine::CapturedLog;
using engine::text;
using engine::Zip;

TEST(Zip, GivesWhatWasPacked)
{
    const std::string large(1'000'000, 'z');
    const std::vector<Zip::File> files{{"skills/1", "one"}, {"技能.json", "{}"}, {"large", large}, {"empty", ""}};
    const std::string packed = Zip::pack(files);
    // The same files must give the same bytes, so nothing like the current time may get in.
    EXPECT_EQ(packed, Zip::pack(files));
    Zip zip(packed, "test");
    ASSERT_EQ(zip.count(), 4u);
    for (size_t i = 0; i < files.size(); ++i) {
        EXPECT_EQ(zip.path(i), files[i].path);
        // An empty file gives an empty string, which is not the same as nothing.
        EXPECT_EQ(zip.read(i), files[i].bytes);
        EXPECT_EQ(zip.read(files[i].path), files[i].bytes);
    }
    EXPECT_FALSE(zip.read("1")); // the full path only
    // One past the last index.
    EXPECT_FALSE(zip.read(4));
    EXPECT_EQ(zip.path(4), "");
    EXPECT_TRUE(zip.isWhole());
}

TEST(Zip, GivesNothingThatWasRemovedOrClosed)
{
    Zip zip(Zip::pack({{"skills/1", "one"}, {"技能.json", "{}"}, {"empty", ""}}), "test");
    EXPECT_TRUE(zip.remove("skills/1"));
    EXPECT_FALSE(zip.remove("skills/1"));
    EXPECT_FALSE(zip.has("skills/1"));
    EXPECT_EQ(zip.count(), 2u);
    // Removing a file moves the later ones up: index 0 was skills/1 and is now the next file.
    EXPECT_EQ(zip.read(0), "{}");
    zip.close();
    EXPECT_EQ(zip.count(), 0u);
    EXPECT_FALSE(zip.read("empty"));
}

TEST(Zip, RefusesWhatIsBroken)
{
    const CapturedLog log;
    const std::string good = Zip::pack({{"a", std::string(1000, 'a')}});
    EXPECT_FALSE(Zip("", "none").isOpen());
    EXPECT_FALSE(Zip("no archive", "text").isOpen());
    EXPECT_FALSE(Zip(good.substr(0, good.size() / 2), "half").isOpen());
    EXPECT_TRUE(log.has("archive half"));

    // The size stands at byte 24 of the file's entry in the directory at the end.
    const size_t directory = good.find("PK\1\2");
    // The true size is 1000. The lies are one less, one more, nothing and almost 2 GiB; the
    // archive is otherwise unchanged.
    for (const uint32_t lie : {999u, 1001u, 0u, 0x7fffffffu}) {
        std::string lying = good;
        memcpy(&lying[directory + 24], &lie, 4);
        EXPECT_FALSE(Zip(lying, "lie").read("a")) << lie;
    }
    std::string damaged = good;
    // A file's header takes 30 bytes and the name "a" one more, so without extra fields byte 33
    // lies in the packed data. One flipped bit there leaves the directory as it was; the damage
    // shows when the file is read.
    damaged[33] ^= 1;
    EXPECT_FALSE(Zip(damaged, "damaged").read("a"));
    EXPECT_FALSE(Zip(damaged, "damaged").isWhole());
}

TEST(Zip, SurvivesOddArchives)
{
    const struct {
        const char* file;
        size_t count;
        const char* line; // what the log says; "" if the file can be read
    } cases[] = {{"claims-many-entries", 0, "archive"},
                 {"encrypted", 1, "a: "},
                 {"entry-behind-the-end", 1, "a: "},
                 {"lzma-huge-dictionary", 1, "a: packed in a way not read here"},
                 {"same-path-twice", 1, ""}};
    for (const auto& c : cases) {
        const CapturedLog log;
        Zip zip(readFile(text("io/archives/", c.file, ".zip")), c.file);
        EXPECT_EQ(zip.count(), c.count) << c.file;
        for (size_t i = 0; i < zip.count(); ++i) EXPECT_EQ(bool(zip.read(i)), !*c.line) << c.file;
        EXPECT_TRUE(log.has(c.line)) << c.file << log.lines();
        // Takes the first file each time, because the rest move up. The count shrinks meanwhile,
        // so the number of rounds is fixed beforehand.
        for (size_t left = zip.count(); left; --left) EXPECT_TRUE(zip.remove(zip.path(0))) << c.file;
        EXPECT_EQ(zip.count(), 0u);
    }
}

TEST(Zip, RefusesManyEndsAtOnce)
{
    std::vector<Zip::File> files;
    for (int i = 0; i < 200; ++i) files.push_back({text(i), ""});
    std::string archive = Zip::pack(files);
    const std::string end = archive.substr(archive.rfind("PK\5\6"));
    // An end record without a comment has 22 bytes, so the copies take 63,800. That is less than
    // the 65,535 bytes a closing comment may have, so all of them lie where a reader must look for
    // the end. Going through 200 entries for each would make 580,000.
    for (int i = 0; i < 2900; ++i) archive += end;
    EXPECT_LT(processorTime([&] { EXPECT_FALSE(Zip(archive, "many ends").isOpen()); }), 0.5);
}

TEST(Zip, RefusesToUnpackBombs)
{
    const CapturedLog log;
    // One byte more than 64 MiB. Zeros pack so well that the archive itself stays small.
    Zip zip(Zip::pack({{"bomb", std::string((64 << 20) + 1, '\0')}, {"a", "fine"}}), "bomb");
    EXPECT_FALSE(zip.read("bomb"));
    EXPECT_TRUE(log.has("too large"));
    // One file that is too large doesn't spoil the others.
    EXPECT_EQ(zip.read("a"), "fine");

    // Files that are small enough, but too many. The size stands at byte 24 of a file's entry in the directory at the end.
    std::vector<Zip::File> files;
    for (int i = 0; i < 9; ++i) files.push_back({text(i), "x"});
    std::string many = Zip::pack(files);
    // Shows that nine files are not too many in themselves; only their sizes make the difference
    // below.
    EXPECT_TRUE(Zip(many, "few bytes").isOpen());
    const uint32_t size = 64 << 20;
    // Nine times 64 MiB claims 576 MiB in all. The step by one leaves the entry just found, or
    // find() would return it for ever.
    for (size_t entry = 0; (entry = many.find("PK\1\2", entry)) != many.npos; ++entry) memcpy(&many[entry + 24], &size, 4);
    EXPECT_FALSE(Zip(many, "many bytes").isOpen());
}
