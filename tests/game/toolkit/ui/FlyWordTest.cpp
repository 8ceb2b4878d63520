/*
 * Plays the texts that fly over the screen and checks their wording, order, timing and place.
 * Words enter through the signal, the model itself, session notices, replaced equipment or a
 * server response, and in each case they end up as children of the layer that the fixture hands to
 * the model. Single toasts and numbers are there at once, while lines wait in a queue and follow
 * each other every 0.2 seconds. The tests move time on with play() and read the layer through
 * shown(), so the number of seconds played decides what a check can see.
 */
#include "engine/controls/Label.h"
#include "engine/display/Image.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/state/ItemVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/Columns.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/FlyWordModel.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::ui;

namespace
{

// A piece of equipment with one basic and one additional property, enough to tell flat values from
// percentages.
struct Ring : ItemVO {
    Properties base, more;
    Ring(double armour, double bang)
    {
        base.push_back(*PropertyFactory::createProperty("armor"));
        base[0].value = armour;
        more.push_back(*PropertyFactory::createProperty("bangRate"));
        more[0].value = bang;
    }
    const Properties& basics() const override { return base; }
    const Properties& additional() const override { return more; }
};

struct FlyWordTest : Screens {
    Container* layer = stage.make<Container>();
    FlyWordSignal* words = &injector.get<FlyWordSignal>();
    FlyWordModel* model = &injector.get<FlyWordModel>();
    const std::string armour{PropertyType::ATTR_KEY("armor")}, bang{PropertyType::ATTR_KEY("bangRate")};
    // The model needs a layer to put its texts on, so this comes before any word is sent.
    FlyWordTest() { model->flyView = layer; }

    // The visible texts in their order, with | between them.
    std::string shown()
    {
        std::string all;
        for (size_t i = 0; i < layer->count(); ++i)
            if (layer->child(i)->visible()) all += (all.empty() ? "" : "|") + layer->child(i)->shownText();
        return all;
    }
};

}

TEST_F(FlyWordTest, RiseAndVanish)
{
    stage.addBeneath(CindralImageFactory::createImage("bigFiles/page", 1280, 720), layer);
    auto* button = stage.addBeneath(ControlFactory::normalButton("升 级", 160, 56), layer);
    button->move(980, 500);
    words->toast("钻石不足,是否前往购买");
    // Toasts are centred: y is fixed at 324 and the middle lies at 640, whatever the length of the
    // text.
    EXPECT_EQ(layer->child(0)->y(), 324);
    EXPECT_NEAR(layer->child(0)->x() + layer->child(0)->width() / 2, 640, 1);
    words->beside(*button, "需要等级 30");
    words->number(1024, {200, 400}, true);
    words->number(512, {400, 300});
    EXPECT_NEAR(layer->child(1)->x(), 1028, 1) << "on the button";
    // 528 is the top of the button, 500, plus half of its height of 56.
    EXPECT_NEAR(layer->child(1)->y(), 528, 1);
    EXPECT_EQ(text(layer->child(3)->x(), ",", layer->child(3)->y()), "400,300");
    model->flyGetItem(
        *Record::parse(R"([{"name": "洗炼石", "itemCount": 3}, {"name": "银币", "itemCount": 12000}, {"name": "魂石", "itemCount": 1}])"));
    settle();
    for (const char* time : {"0.25", "0.5", "0.75", "1.25"}) {
        // The names are the time since the start, so the step is 0.25 up to 0.75 and then 0.5 to
        // reach 1.25.
        play(time[0] == '1' ? 0.5 : 0.25);
        look(time);
    }
    EXPECT_GT(layer->child(1)->y(), 450) << "losses fall";
    EXPECT_LT(layer->child(2)->y(), 250) << "gains rise";
    for (size_t i = 0; i < layer->count(); ++i) {
        const Rect at = layer->child(i)->areaIn(*layer);
        // Touches the middle of each text; a hit there would keep the finger from the controls
        // underneath.
        EXPECT_FALSE(layer->hit({at.x + at.width / 2, at.y + at.height / 2})) << "they take no touches";
    }
    play(3);
    EXPECT_EQ(layer->count(), 0u);
    // Besides leaving the layer, all the texts must have gone back to their pool.
    EXPECT_EQ(ObjectPoolMgr::inst().pool<FlyWordVO>().numInUse(), 0);
}

TEST_F(FlyWordTest, LinesFollowEachOther)
{
    model->flyWord("");
    model->flyGetItem(Record::list());
    EXPECT_EQ(layer->count(), 0u);
    for (const char* line : {"甲", "乙", "丙"}) model->flyWord(line);
    std::string seen;
    // The sums are 0.19, 0.21, 0.41 and 0.61 seconds: nothing shows just before 0.2, and after
    // that each step of 0.2 brings one more line.
    for (const double seconds : {0.19, 0.02, 0.2, 0.2}) {
        play(seconds, 0.01);
        seen += shown() + ";";
    }
    EXPECT_EQ(seen, ";甲;甲|乙;甲|乙|丙;");
    EXPECT_EQ(layer->child(0)->x(), 512);
    // Time moves on by 0.1 after each look, so the distance is checked all through the flight and
    // not just at its start.
    for (int i = 0; i < 10; ++i, play(0.1))
        for (size_t line = 1; line < layer->count(); ++line)
            EXPECT_GE(layer->child(line)->y() - layer->child(line - 1)->y(), 31) << "no line covers the name in another";

    model->flyView = nullptr;
    model->flyWord("nowhere");
    model->flyView = layer;
    // Time for the lost text to pass through the queue while the layer is back.
    play(3);
    model->flyWord("丁");
    play(0.25);
    EXPECT_EQ(shown(), "丁") << "a text that finds no layer does not block the next";
}

TEST_F(FlyWordTest, ShowNoticesAndGainsOfTheModels)
{
    const auto& session = injector.get<network::SessionSignal>();
    session.dispatch(network::SessionSignal::TYPE_SHOW_NOTICE, "等级不够,无法装备");
    EXPECT_EQ(layer->child(0)->y(), 324) << "where toasts are";
    session.dispatch(network::SessionSignal::TYPE_SHOW_GAIN, HTMLFormatting::spanNode("声望+12", "f14_#00ff00_fwb"));
    play(0.25);
    EXPECT_EQ(shown(), "等级不够,无法装备|声望+12");
    play(3);

    // The old ring's values are told as losses and the new one's as gains, each in full, which
    // makes four lines.
    const Ring old(10, 0.05), next(12, 0.1);
    injector.get<player::PlayerModel>().equipmentReplaced.dispatch(&next, &old);
    play(1);
    EXPECT_EQ(layer->count(), 4u) << "two attributes lost, two gained";
    // Without the logout the second line would have come within the half second played below, at
    // one line per 0.2 seconds.
    for (const char* line : {"甲", "乙"}) model->flyWord(line);
    session.dispatch(network::SessionSignal::TYPE_LOGOUT);
    play(0.5);
    EXPECT_EQ(shown().find("乙"), std::string::npos) << "what still waited is forgotten";
    play(3);
    EXPECT_EQ(layer->count(), 0u);
}

TEST_F(FlyWordTest, TellWhatAnotherPieceChangesOnce)
{
    const Ring old(10, 0.05), next(12, 0.1);
    // The change is kept under its key and used up by the first start, so the second start adds
    // nothing; nor does key 8, which was never added.
    model->addFlyEquipChange("7", &next, &old);
    model->startFlyEquipChange("7");
    model->startFlyEquipChange("7");
    model->startFlyEquipChange("8");
    play(1);
    EXPECT_EQ(shown(), armour + "  -10|" + bang + "  -5.00%|" + armour + "  +12|" + bang + "  +10.00%");
}

TEST_F(FlyWordTest, AddUpWhatManyPiecesBring)
{
    const Ring next(12, 0.1);
    // The first armour line of 12 leaves the queue before the others come, and the remaining
    // eleven add up to 11 * 12 = 132 in a new one. The other property still waits, so all twelve
    // go into one line: 12 * 10% = 120%. Without an old piece nothing is lost.
    for (int piece = 0; piece < 12; ++piece) injector.get<player::PlayerModel>().equipmentReplaced.dispatch(&next, nullptr);
    play(1);
    EXPECT_EQ(shown(), armour + "  +12|" + bang + "  +120.00%|" + armour + "  +132");
}

TEST_F(FlyWordTest, TellWhatTheServerHasGiven)
{
    using R = network::GatewayRespSignal;
    injector.get<network::GatewayResponseModel>().buildTakers();
    // Each case pairs a response with the lines it must produce. An amount of 0 gives no line, and
    // neither does buff 3. Times are in milliseconds and cut to whole hours: 5400000 is one and a
    // half hours and shows as 1.
    const struct {
        R::Code code;
        const char *body, *lines;
    } NEWS[] = {
        {R::TYPE_USE_ITEM_RETURN,
         R"({"skillPoint": 3, "exp": 0, "gold": 20, "coin": 50, "vipMoney": 9, "items": [{"itemName": "剑", "itemCount": 2}], "buffId": 2,
            "addLeftTime": 5400000})",
         "技能点 +3|钻石 +20|银币 +50|VIP值 +9|剑 +2|离线战斗额外时间+1小时"},
        {R::TYPE_USE_ITEM_RETURN, R"({"buffId": 1, "addLeftTime": 7200000})", "1.2倍收益状态+2小时"},
        {R::TYPE_USE_ITEM_RETURN, R"({"buffId": 3, "addLeftTime": 5400000})", ""},
        {R::TYPE_GET_ITEM, R"([{"name": "洗炼石", "itemCount": 3}, {"name": "银币", "itemCount": 12000}])", "洗炼石  +3|银币  +12000"}};
    for (const auto& news : NEWS) {
        injector.get<R>().send(news.code, *Record::parse(news.body), {});
        // Six lines at 0.2 seconds each need 1.2 seconds, so after 1.3 the longest case is
        // complete and its first line has not vanished yet.
        play(1.3);
        EXPECT_EQ(shown(), news.lines);
        // Clears the layer, so that the next case is compared with its own lines alone.
        play(3);
    }
}
