/*
 * Loads settings from files in a scratch folder and compares them with the defaults, with the
 * manual and with the messages for wrong input. A file is laid over the defaults key by key, and
 * its relative folders count from where the file lies. Some tests change environment variables,
 * which belong to the whole process, and set them back at their end.
 */
#include "engine/io/Settings.h"

#include "support/ScratchFolder.h"
#include "support/readFile.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Settings, LayAFileOverTheDefaults)
{
    const ScratchFolder scratch;
    const std::string file =
        scratch.write("my.json", R"({"sdk": {"channel": "x", "own": 1}, "folders": {"storage": "here", "install": "/opt/game"}})");
    const char* arguments[] = {"--settings", file.c_str()};
    const Record settings = Settings::load(arguments);
    EXPECT_EQ(settings["sdk"]["channel"].text(), "x");
    EXPECT_EQ(settings["sdk"]["own"].integer(), 1);
    // The file has an "sdk" without "account", so objects are merged and not replaced as a whole.
    EXPECT_EQ(settings["sdk"]["account"], Settings::defaults()["sdk"]["account"]);
    // "here" counts from the folder of the file, not from the one the program was started in; a
    // full path stays as it is.
    EXPECT_EQ(settings["folders"]["storage"].text(), (scratch.path / "here").string());
    EXPECT_EQ(settings["folders"]["install"].text(), "/opt/game");
    EXPECT_EQ(settings["folders"]["external"], Settings::defaults()["folders"]["external"]);
}

TEST(Settings, AreThoseThatTheManualTells)
{
    const std::string manual = readFile("../../docs/settings.md");
    // Skips the 7 characters of the opening fence; the text up to the next fence is the example.
    const size_t from = manual.find("```json") + 7;
    Record defaults = Settings::defaults();
    EXPECT_TRUE(defaults.remove("folders")); // which differ from device to device
    // If the example cannot be parsed, an empty record takes its place and the comparison fails.
    EXPECT_EQ(defaults.json(), Record::parse(manual.substr(from, manual.find("```", from) - from)).value_or(Record()).json());
}

TEST(Settings, StandInTheUsersFolder)
{
    const ScratchFolder scratch;
    setenv("XDG_CONFIG_HOME", scratch.path.c_str(), 1);
    // The folder holds no settings yet, which is no error as long as no file was asked for.
    EXPECT_EQ(Settings::load({}), Settings::defaults());
    // A raw literal knows no escapes, so the byte order mark stands in a literal of its own.
    scratch.write("dovrin/settings.json", "\xef\xbb\xbf"
                                          R"({"version": "mine", "folders": {"external": "there"}})"); // as some editors write it
    EXPECT_EQ(Settings::load({})["version"].text(), "mine");
    EXPECT_EQ(Settings::load({})["folders"]["external"].text(), (scratch.path / "dovrin/there").string());
    unsetenv("XDG_CONFIG_HOME");

    // Copied into a string, as setenv may make the pointer from getenv invalid.
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "/";
    setenv("HOME", "/home/me", 1);
    // A full path in XDG_DATA_HOME is used. Any other is passed over for the usual folder below
    // HOME.
    for (const auto& [named, folder] : {std::pair{"/data", "/data/dovrin"}, {"no full path", "/home/me/.local/share/dovrin"}}) {
        setenv("XDG_DATA_HOME", named, 1);
        for (const char* place : {"storage", "external"})
            EXPECT_EQ(Settings::defaults()["folders"][place].text(), std::string(folder) + "/" + place);
    }
    unsetenv("XDG_DATA_HOME");
    setenv("HOME", home.c_str(), 1);
}

TEST(Settings, FindThePackageThatTheBuildMade)
{
    // The comparison needs a folder that exists. It asks whether both paths lead to the same one,
    // however they are spelled.
    std::filesystem::create_directories(PACKAGE);
    EXPECT_TRUE(std::filesystem::equivalent(Settings::defaults()["folders"]["install"].text(), PACKAGE));
}

TEST(Settings, SayWhatIsWrong)
{
    const ScratchFolder scratch;
    // Gives the message of the exception, or "none" if the settings were accepted.
    const auto complaint = [&](const char* json) {
        try {
            Settings::read(scratch.write("s.json", json));
        } catch (const std::runtime_error& e) {
            return std::string(e.what());
        }
        return std::string("none");
    };
    EXPECT_NE(complaint("{\"sdk\": ").find("s.json: "), std::string::npos);
    EXPECT_NE(complaint("[]").find("not an object"), std::string::npos);
    // The message names the key with its whole path, so that the user finds the place.
    EXPECT_NE(complaint(R"({"sdk": {"channel": 5}})").find("sdk.channel must be a text"), std::string::npos);
    EXPECT_NE(complaint(R"({"folders": "/"})").find("folders must be an object"), std::string::npos);
    EXPECT_NE(complaint(R"({"sdk": {"patches": "yes"}})").find("sdk.patches must be true or false"), std::string::npos);
    // Passes one argument at a time: the option without its file, and a file without the option.
    for (const char* argument : {"--settings", "my.json"}) EXPECT_THROW(Settings::load({&argument, 1}), std::runtime_error) << argument;
    // The empty name leads to the scratch folder itself, which exists but is no file. Both
    // messages must tell the path.
    for (const char* file : {"missing", ""}) {
        try {
            Settings::read((scratch.path / file).string());
            ADD_FAILURE() << "read " << file;
        } catch (const std::runtime_error& e) {
            EXPECT_NE(std::string(e.what()).find(scratch.path.string()), std::string::npos) << e.what();
        }
    }
}
