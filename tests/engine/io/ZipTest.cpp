#include "engine/io/Zip.h"

#include "engine/base/Log.h"

#include <gtest/gtest.h>

using engine::CapturedLog;
using engine::Zip;

TEST(Zip, GivesWhatWasPacked)
{
    const std::string large(1'000'000, 'z');
    const std::vector<Zip::File> files{{"skills/1", "one"}, {"技能.json", "{}"}, {"large", large}, {"empty", ""}};
    const std::string packed = Zip::pack(files);
    EXPECT_EQ(packed, Zip::pack(files));
    Zip zip(packed, "test");
    ASSERT_EQ(zip.count(), 4u);
    for (size_t i = 0; i < files.size(); ++i) {
        EXPECT_EQ(zip.path(i), files[i].path);
        EXPECT_EQ(zip.read(i), files[i].bytes);
        EXPECT_EQ(zip.read(files[i].path), files[i].bytes);
    }
    EXPECT_FALSE(zip.read("1")); // the full path only
    EXPECT_FALSE(zip.read(4));
    EXPECT_EQ(zip.path(4), "");

    EXPECT_TRUE(zip.remove("skills/1"));
    EXPECT_FALSE(zip.remove("skills/1"));
    EXPECT_FALSE(zip.has("skills/1"));
    EXPECT_EQ(zip.count(), 3u);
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
    for (const uint32_t lie : {999u, 1001u, 0u, 0x7fffffffu}) {
        std::string lying = good;
        memcpy(&lying[directory + 24], &lie, 4);
        EXPECT_FALSE(Zip(lying, "lie").read("a")) << lie;
    }
    std::string damaged = good;
    damaged[33] ^= 1;
    EXPECT_FALSE(Zip(damaged, "damaged").read("a"));
}
