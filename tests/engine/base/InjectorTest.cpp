/*
 * Checks how the injector builds, links and ends objects, and which requests it refuses. The small
 * classes below refer to each other through Inject fields and write to a shared string when they
 * are built, initialized or destroyed, so a test can compare the whole order of events with one
 * text. Each test makes its own injector, which becomes the current one.
 */
#include "engine/base/Injector.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

// Shared by the tests, so those that compare what was added to it clear it first.
std::string story;

struct Money {
    int amount = 5;
};
struct Hero;
struct Player {
    Inject<Money> money;
    Inject<Hero> hero;
    void initialize() { story += "player "; }
};
struct Hero { // a new one for each request; refers back to the single Player that holds it
    Inject<Player> player;
    Hero() { story += "hero "; }
    ~Hero() { story += "~hero "; }
    void initialize() { story += player->money->amount == 5 ? "filled " : "empty "; }
};
struct Left;
struct Right {
    Inject<Left> left;
};
struct Left {
    Inject<Right> right;
};
// Its hero can be made, but no test registers a string, so building it fails partway.
struct Stranger {
    Inject<Hero> hero;
    Inject<std::string> nobody;
};

// Returns the message of the exception, or "none" if the call goes through.
std::string fault(const std::function<void()>& call)
{
    try {
        call();
    } catch (const std::exception& e) {
        return e.what();
    }
    return "none";
}

}

TEST(Injector, FillsFieldsThenInitializesTheInnermostFirst)
{
    story.clear();
    {
        Injector injector;
        injector.single<Money>();
        injector.single<Player>();
        injector.perRequest<Hero>();
        EXPECT_FALSE(injector.built<Player>());
        Player& player = injector.get<Player>();
        // Hero is constructed for a field of Player and initialized first. It writes "filled"
        // because the player's money is already there, although the player itself is initialized
        // last.
        EXPECT_EQ(story, "hero filled player ");
        EXPECT_EQ(player.money.get(), &injector.get<Money>());
        const auto other = injector.make<Hero>();
        EXPECT_NE(other.get(), player.hero.get());
        EXPECT_EQ(other->player.get(), &player);
    }
    // Two heroes end here: the one owned by this test and the one held by the player.
    EXPECT_EQ(story, "hero filled player hero filled ~hero ~hero ");
}

TEST(Injector, SingleInstancesMayNameEachOther)
{
    Injector injector;
    injector.single<Left>();
    injector.single<Right>();
    // Goes round the circle once and must come back to the same Left.
    EXPECT_EQ(injector.get<Left>().right->left.get(), &injector.get<Left>());
}

TEST(Injector, OneThatFailsSpoilsNoOther)
{
    struct Faulty {
        void initialize() { throw std::runtime_error("no way"); }
    };
    // Its first field fails to initialize, yet its own initialize() still runs and leaves its mark
    // in the story.
    struct Sound {
        Inject<Faulty> first;
        Inject<Money> money;
        void initialize() { story += "sound "; }
    };
    struct Upset {
        Inject<Sound> sound;
        void initialize() { throw std::runtime_error("and so on"); }
    };
    Injector injector;
    injector.single<Money>();
    injector.single<Faulty>();
    injector.single<Sound>();
    injector.single<Upset>();
    story.clear();
    EXPECT_EQ(fault([&] { injector.get<Upset>(); }), "no way"); // the cause, not what followed
    EXPECT_EQ(story, "sound ");
}

TEST(Injector, NobodyFindsAnInstanceThatHasEnded)
{
    struct Early {
        // Asks while the injector is being taken down, so current() still has to answer, and Money
        // must count as gone.
        ~Early() { story = Injector::current().built<Money>() ? "found" : "gone"; }
    };
    {
        Injector injector;
        injector.single<Early>();
        injector.single<Money>();
        injector.get<Early>();
        injector.get<Money>();
    }
    EXPECT_EQ(story, "gone");
}

TEST(Injector, RefusesWhatIsNotRegistered)
{
    // No injector exists yet at this point.
    EXPECT_THROW(Injector::current(), std::logic_error);
    Injector injector;
    injector.single<Stranger>();
    injector.single<Money>();
    injector.single<Player>();
    injector.perRequest<Hero>();
    for (int times = 0; times < 2; ++times) { // the second time shows that the first left nothing half-built
        EXPECT_THROW(injector.get<Stranger>(), std::logic_error);
        EXPECT_TRUE(injector.builtNames().empty());
    }
    // Each message is compared up to its colon; the text that follows is left open.
    const std::pair<std::function<void()>, std::string> faults[]{
        {[&] { injector.single<Stranger>(); }, "class registered twice: "},
        {[&] { injector.get<Hero>(); }, "class not registered as a single instance: "},
        {[&] { injector.make<Money>(); }, "class not registered as made per request: "},
        {[&] { injector.get<Stranger>(); }, "class not registered: "},
    };
    for (const auto& [call, message] : faults) EXPECT_TRUE(fault(call).starts_with(message)) << fault(call);
    EXPECT_THROW(injector.get<std::string>(), std::logic_error);
}
