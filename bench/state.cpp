// What it takes to keep the player's state: a login with 100 heroes and 1,000 items, and single pushes.
#include "engine/base/Loop.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "support/Tables.h"

#include <benchmark/benchmark.h>

using namespace engine;
using namespace game;

namespace
{

// Measures the models that hold the player's state, without a server: World wires them up, fills
// small tables and makes the records a login would bring. The benchmarks share the one World, so
// each first puts the model it uses into a known state where that matters. initialise() times the
// filling of the hero and bag models, the others time single pushes into them.
constexpr int HEROES = 100, ITEMS = 1000;

// The order of the members counts: the wiring refers to the injector, so it is made after it and
// destroyed before it.
struct World {
    Loop loop;
    Injector injector;
    Wiring wiring{injector};
    Record heroes = Record::map(), items = Record::list();

    World()
    {
        game::wire(wiring);
        std::string stars = "id heroCardId heroStar upgradeStarItemId summonItemNeedNum",
                    upgrades = "id heroCardId quality equipId1 equipId2", fruits = "id heroId fruitId itemId", consumables = "id name",
                    skills = "id skillName\n 5 slash\n 6 heal";
        for (int card = 1; card <= HEROES; ++card) {
            for (int step = 1; step <= 7; ++step) {
                // Card 3 at step 2 gives the row "32 3 2 5003 10". Steps stay below 10, so card *
                // 10 + step is unique.
                stars += text("\n ", card * 10 + step, " ", card, " ", step, " ", 5000 + card, " 10");
                upgrades += text("\n ", card * 10 + step, " ", card, " ", step, " ", 6000 + card % 50, " ", 6050 + card % 50);
            }
            fruits += text("\n ", card * 2, " ", card, " 1 7001\n ", card * 2 + 1, " ", card, " 2 7002");
        }
        // The ids 5001 to 6000 are the typeIds that item() gives to the numbers 0 to 999.
        for (int id = 5001; id <= 5000 + ITEMS; ++id) consumables += text("\n ", id, " item", id);
        openTables({{"PropHeroStar.json", stars},
                    {"HeroQualityUpgrade.json", upgrades},
                    {"PropHeroDevilFruit.json", fruits},
                    {"ItemConsume.json", consumables},
                    {"skills/skill_index", skills},
                    {"DefineConst.json", R"({"HeroStarLimit": 7, "HeroQualityLimit": 7})"}});
        injector.get<network::GatewayResponseModel>().buildTakers();

        Record list = Record::list();
        for (int card = 1; card <= HEROES; ++card) list.add(hero(card));
        heroes.set("heroes", list);
        for (int i = 0; i < ITEMS; ++i) items.add(item(i));
    }

    // One hero as the server would send it. The text is the same for each card; just the ids
    // differ, and each property in the list gets the same value.
    static Record hero(int card)
    {
        Record hero =
            *Record::parse(R"({"heroStar": 3, "heroQuality": 2, "level": 50, "exp": 900, "maxExp": 1000, "name": "甲", "equip1": 0,
            "equip2": 6051, "maxHp": 90000, "powerCure": 500, "powerDamage": 700, "powerResist": 600, "skillIdA": 5, "skillLevelA": 9,
            "skillIdQ": 6, "skillLevelQ": 9, "wonderLevel": 4, "wonderQuality": 1, "wingStar": 2, "wingQuality": 1, "wingPos": 1,
            "devilFruits": [{"fruitId": 1, "curVal": 5}], "runes": [0, 0, 0, 0, 0, 0, 0, 0, 0]})");
        hero.set("heroCardId", card);
        hero.set("heroId", card);
        for (const PropertyRow& property : PropertyType::ARR_PROPERTY) hero.set(property.key, 12.5);
        return hero;
    }
    static Record item(int number)
    {
        // Numbers divisible by 3 become equipment with its own info, the others stacks of 12. Of
        // the numbers 0 to 999, 334 are equipment and 666 are stacks.
        Record item = number % 3
                          ? *Record::parse(R"({"type": 43, "quality": 3, "level": 1, "itemCount": 12, "isLock": 0, "inUse": 0})")
                          : *Record::parse(R"({"type": 41, "quality": 6, "level": 60, "itemCount": 1, "info": {"pos": 3, "rebuiltCount": 2,
                                       "baseProp": {"armor": 90}, "addProp": {"propStre": 9, "incHp": 0.1, "bangRate": 0.02, "attackMin": 8}}})");
        item.set("typeId", 5001 + number);
        item.set("itemId", 100000 + number);
        return item;
    }
};

// Built at the first call and kept until the process ends. What one benchmark leaves in the models
// is still there for the next.
World& world()
{
    static World world;
    return world;
}

bag::BagModel& bagOf(int items)
{
    auto& bag = world().injector.get<bag::BagModel>();
    // One more than the items, so that a pushed item finds a free place. It is set before the bag
    // is filled.
    world().injector.get<player::PlayerVO>().bagCount = items + 1;
    Record all = Record::list();
    for (int i = 0; i < items; ++i) all.add(World::item(i));
    bag.initItems(all);
    return bag;
}

void initialise(benchmark::State& state)
{
    auto& heros = world().injector.get<heroes::HerosModel>();
    bag::BagModel& bag = bagOf(ITEMS);
    for (auto _ : state) {
        // Emptying the models is not timed, yet it has to happen each time, or the next filling
        // would meet the old heroes and items.
        state.PauseTiming();
        heros.clearForLogout();
        bag.clearForLogout();
        state.ResumeTiming();
        heros.initHeroListData(world().heroes);
        bag.initItems(world().items);
    }
}
BENCHMARK(initialise)->Unit(benchmark::kMillisecond);

// An item comes into a bag of this size, is counted anew, and goes.
void itemPush(benchmark::State& state, int number)
{
    bag::BagModel& bag = bagOf(int(state.range(0)));
    Record push = Record::map({{"itemData", World::item(number)}});
    // Id 1 cannot clash with the items of the bag, whose ids begin at 100000. It is set before the
    // copy below, so that both pushes mean the same item.
    push.edit("itemData").set("itemId", 1);
    Record recount = push;
    recount.edit("itemData").set("itemCount", 77);
    for (auto _ : state) {
        // The three calls cancel out: the item is added and removed again, so each round meets a
        // bag of the same size.
        bag.addNewItem(push);
        bag.recountItem(recount);
        bag.removeItem(push);
    }
}
// Number 1 makes item() return a stack, number 0 a piece of equipment.
BENCHMARK_CAPTURE(itemPush, consumable, 1)->Arg(10)->Arg(1000)->Arg(10000);
BENCHMARK_CAPTURE(itemPush, equipment, 0)->Arg(10)->Arg(1000)->Arg(10000); // also compared with what the player wears

void heroPush(benchmark::State& state)
{
    auto& heros = world().injector.get<heroes::HerosModel>();
    heros.initHeroListData(world().heroes);
    Record push = Record::map({{"heroId", 7}, {"hero", World::hero(7)}});
    for (int power = 0; auto _ : state) {
        // The value differs from that of the push before, running from 1 to 999 and then 0, so
        // each push brings a real change.
        push.edit("hero").set("powerCure", ++power % 1000);
        heros.heroFightPropChanged(push);
    }
}
BENCHMARK(heroPush)->Unit(benchmark::kMicrosecond);

void coinPush(benchmark::State& state)
{
    auto& gateway = world().injector.get<network::GatewayService>();
    // The coins rise with each push, so none repeats the last value. Making the record is part of
    // the time.
    for (int coins = 0; auto _ : state) gateway.onPush("onCoinChanged", Record::map({{"coin", ++coins}}));
}
BENCHMARK(coinPush);

}

BENCHMARK_MAIN();
