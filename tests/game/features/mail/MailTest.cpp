/*
 * Checks the game's mail: how a record from the server becomes a mail, what the model announces,
 * and how the open panel claims attachments. The tests on MailTest feed records straight into the
 * model and play the server by hand: a claim shows up as text in `asked`, and bring() delivers the
 * result that lets the next claim follow. The bag size in PlayerVO is shared state that decides
 * whether goods can be claimed. The tests on MailboxTest run the whole client against a server
 * world, where the connection can be cut and scripts push mails.
 */
#include "engine/controls/List.h"
#include "engine/controls/ScrollBar.h"
#include "game/features/mail/MailCell.h"
#include "game/features/mail/MailMediator.h"
#include "game/features/mail/MailSignal.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/RewardTables.h"
#include "support/Asked.h"
#include "support/InGame.h"
#include "support/Screens.h"
#include "support/heard.h"
#include "world/server/Script.h"

using namespace engine;
using namespace game;
using namespace game::mail;
using network::GatewayReqSignal;

namespace
{

struct MailTest : Screens {
    MailModel& model = injector.get<MailModel>();
    Asked asked{injector.get<GatewayReqSignal>()};

    // Room for goods. Claiming stops at a mail whose goods do not fit, so tests of a full bag
    // lower this number themselves.
    MailTest() { injector.get<player::PlayerVO>().bagCount = 80; }

    // A bad text fails the test but does not end it: the caller goes on with an empty record.
    static Record json(const std::string& text)
    {
        std::string error;
        const auto record = Record::parse(text, &error);
        EXPECT_TRUE(record) << error;
        return record.value_or(Record());
    }
    // The type follows from the id: 412005 / 10000 is 41 and gives type 41, while 800001 / 10000
    // is 80 and gives 43. The quality runs from 1 to 5, for example 800001 % 5 + 1 = 2.
    static Record item(int typeId, int count = 1)
    {
        return Record::map(
            {{"type", typeId / 10000 == 41 ? 41 : 43}, {"typeId", typeId}, {"itemCount", count}, {"quality", typeId % 5 + 1}});
    }
    static Record letter(int id, const std::string& title, std::vector<Record> items, int taken = 0)
    {
        return Record::map({{"mailId", id}, {"title", title}, {"isGetted", taken}, {"items", Record::list(std::move(items))}});
    }
    // Going through getMail() matters, since this is the step on which a running "claim all" sends
    // its next request. The record replaces neither the bag nor its size.
    void bring(int id) // what the server sends once the player has the attachments
    {
        model.getMail(letter(id, "taken", {item(800001)}, 1));
    }
    // The text that `asked` holds after one claim. Two claims in a row read as the two texts
    // joined, so a comparison also checks their order.
    static std::string claimOf(int id) { return request(GatewayReqSignal::TYPE_MAIL_GET_ITEM, std::to_string(id)); }
    static Control* control(MailView& view, const char* name) { return ui::CindralUIParser::getMultilayerControl(view.container(), name); }
    MailView* open()
    {
        auto* view = stage.make<MailView>();
        settle();
        return view;
    }
};

}

TEST_F(MailTest, ListsAttachmentsMoneyFirst)
{
    // The money comes from `coin` and `gold`, not from `items`, and turns into cells 102 and 101
    // at the front. The entry of type 99 is dropped, a missing itemCount reads as 0, and the
    // repeated 800001 keeps a cell of its own.
    MailVO mail;
    mail.parse(json(
        R"({"mailId": 1, "items": [{"type": 43, "typeId": 800001, "itemCount": 3}, {"type": 43, "typeId": 800002},
            {"type": 99, "typeId": 1}, {"type": 43, "typeId": 800001, "itemCount": 1}], "gold": 50, "coin": 1000})"));
    std::string cells;
    for (const auto& cell : mail.arrItem) cells += text(cell->typeId(), "x", cell->itemCount(), " ");
    EXPECT_EQ(cells, "102x1000 101x50 800001x3 800002x0 800001x1 ");
    // Of the five cells, two are money, which needs no room, and two hold 800001, which share one
    // place: that leaves 2.
    EXPECT_EQ(mail.itemCount(), 2) << "equal items share a cell of the bag";
    // A later record may be partial. `coin` is absent here and keeps its 1000, yet the attachments
    // go.
    mail.parse(json(R"({"isGetted": true, "gold": 0})"));
    EXPECT_EQ(mail.isGetted, 1);
    EXPECT_EQ(mail.coin, 1000); // kept
    EXPECT_TRUE(mail.arrItem.empty());
}

TEST_F(MailTest, AnnouncesOnlyNewMails)
{
    Heard mails(injector.get<MailSignal>()), dots(injector.get<ShowNewSignal>());
    Record many = Record::list();
    // Odd ids are already taken. The model keeps 150 of the 200 mails, and half of those, 75, can
    // still be claimed, which is what getCount() counts.
    for (int i = 1; i <= 200; ++i) many.add(letter(i, "mail", {}, i % 2));
    model.updateMailData(many);
    EXPECT_EQ(model.arrMails().size(), 150);
    EXPECT_EQ(model.getCount(), 75);
    // Mail 2 is known, so it is updated in place: the size stays at 150, the count falls by one
    // because it is now taken, and no second signal goes out.
    model.updateMailData(Record::list({letter(2, "sent again", {}, 1)}));
    EXPECT_EQ(model.arrMails().size(), 150);
    EXPECT_EQ(model.getCount(), 74);
    EXPECT_EQ(mails.take(), Codes{MailSignal::TPYE_NEW_MAILS});

    model.newMail(letter(1, "again", {}));
    EXPECT_EQ(mails.take(), Codes());
    EXPECT_EQ(model.arrMails()[0]->title, "again");
    model.newMail(letter(999, "new", {}));
    EXPECT_EQ(mails.take(), Codes{MailSignal::TPYE_NEW_MAIL});
    EXPECT_EQ(model.arrMails()[0]->title, "new");
    // Four deliveries, two lists and two single mails, raised two dots, as many as the signals for
    // new mails.
    EXPECT_EQ(dots.take(), Codes(2, ShowNewSignal::TYPE_NEW_MAIL));

    bring(12345); // a mail that the client does not know
    bring(999);
    EXPECT_EQ(mails.take(), Codes{MailSignal::TPYE_READ_MAIL});
    model.clearForLogout();
    EXPECT_EQ(model.getCount(), 0);
}

TEST_F(MailTest, ClosesClean)
{
    Record supplies = letter(1, "远航补给", {item(890002, 10), item(810205, 2)});
    supplies.set("gold", 100);
    supplies.set("coin", 50000);
    model.updateMailData(Record::list({supplies,
                                       letter(2, "世界首领伤害奖励与补偿说明",
                                              {item(890001, 30), item(890003, 5), item(800001, 40), item(800002, 20), item(800021, 3),
                                               item(800022), item(820030, 10), item(412005), item(800017, 15)}),
                                       letter(3, "<b>问候</b>", {}), letter(4, "老友的口信", {item(800023)}, 1),
                                       letter(5, "竞技场排名奖励", {item(800017, 15)}), letter(6, "最后一封", {item(800023)})}));
    // Six mails with one already taken give 5 of 150, because the label counts what can still be
    // claimed. The title with tags must appear as typed, not be read as markup.
    expectClosesClean<MailView>([&](MailView& view) {
        look("open");
        EXPECT_NE(view.shownText().find("<b>问候</b>"), std::string::npos);
        EXPECT_NE(view.shownText().find("容量：5/150"), std::string::npos);
    });
}

TEST_F(MailTest, ClaimsOneAfterTheOther)
{
    // Mail 2 is already taken, so claiming all has to go from 1 straight to 3.
    model.updateMailData(Record::list({letter(1, "a", {item(800001)}), letter(2, "b", {}, 1), letter(3, "c", {item(800001), item(800002)}),
                                       letter(4, "d", {item(800001)})}));
    MailView* view = open();
    // This button claims everything, but with one request at a time: the next one leaves when the
    // mail before it comes back as taken.
    press(*control(*view, "btn145859"));
    EXPECT_EQ(asked.take(), claimOf(1));
    bring(1);
    EXPECT_EQ(asked.take(), claimOf(3));
    model.newMail(letter(5, "e", {}, 1));
    EXPECT_EQ(asked.take(), "") << "a new mail does not claim the third again";
    EXPECT_NE(view->shownText().find("容量：2/150"), std::string::npos);

    asked.answer(json(R"({"code": 500, "subCode": 1})")); // it stops there, and may be asked again
    press(*control(*view, "btn145859"));
    EXPECT_EQ(asked.take(), claimOf(3));
    // A good answer alone does not move on to the fourth mail. Mail 3 is still unclaimed here, so
    // pressing again asks for it once more.
    asked.answer(json(R"({"code": 200})")); // without the push
    press(*control(*view, "btn145859"));
    EXPECT_EQ(asked.take(), claimOf(3));
    // The size changes before mail 3 arrives, as the room is checked when the next claim is due.
    // Making room afterwards does not resume the run, even if the mail is brought again.
    injector.get<player::PlayerVO>().bagCount = 0;
    bring(3);
    EXPECT_EQ(asked.take(), ""); // no room for the fourth
    injector.get<player::PlayerVO>().bagCount = 80;
    bring(3);
    EXPECT_EQ(asked.take(), "") << "it has stopped";
    view->removeFromParent();
}

TEST_F(MailTest, ClaimsAMailWhileAnotherIsUnanswered)
{
    model.updateMailData(Record::list({letter(1, "a", {item(800001)}), letter(2, "b", {item(800001)}), letter(3, "c", {item(800001)})}));
    MailView* view = open();
    // The list is the first child of the scroll area. Rows count from 0, so row 2 holds mail 3.
    const auto* list = static_cast<List*>(static_cast<Container*>(control(*view, "scrrongqi"))->child(0));
    const auto claim = [&](size_t row) {
        press(*ui::CindralUIParser::getMultilayerControl(static_cast<MailCell*>(list->row(row))->container(), "btn145958"));
    };
    // Buttons in the rows do not wait for each other, so both requests are out before any answer.
    // Mail 1 stays claimable, which makes the silence after both answers meaningful.
    claim(2);
    claim(1);
    EXPECT_EQ(asked.take(), claimOf(3) + claimOf(2));
    bring(3);
    bring(2);
    EXPECT_EQ(asked.take(), ""); // the player has not pressed the button that claims all
    model.newMail(letter(4, "<b>新到的信</b>", {}));
    EXPECT_NE(view->shownText().find("容量：2/150"), std::string::npos);
    // The new row exists only after a layout, while the label above has already changed.
    stage.layOut();
    EXPECT_NE(view->shownText().find("新到的信"), std::string::npos) << "while the list is open";
    view->removeFromParent();
}

TEST_F(MailTest, AnArrowLeadsToTheAttachmentsOutOfSightAndBack)
{
    // Mails 3, 6, 9 and 12 are taken and empty. The others carry 30 attachments, more than a row
    // can show at once.
    Record mails = Record::list();
    for (int id = 1; id <= 12; ++id) mails.add(id % 3 ? letter(id, "many", std::vector(30, item(800001))) : letter(id, "taken", {}, 1));
    model.updateMailData(mails);
    MailView* view = open();
    auto& list = *static_cast<List*>(static_cast<Container*>(control(*view, "scrrongqi"))->child(0));
    // The row must be in sight when this is called, since its cell is used without a check.
    const auto part = [&](const char* name, size_t row = 0) {
        return ui::CindralUIParser::getMultilayerControl(static_cast<MailCell*>(list.row(row))->container(), name);
    };
    const auto itemsOf = [&](size_t row) -> ScrollContainer& {
        return *static_cast<ScrollContainer*>(static_cast<Container*>(part("scr150758", row))->child(0));
    };
    ScrollContainer& items = itemsOf(0);
    int bars = 0;
    items.setBarMaker([&](bool upright) {
        ++bars;
        return std::make_unique<ScrollBar>(upright);
    });
    // Starting at -1 lets the loop run from position 0. Each press moves further right until the
    // end is reached; the next press returns to 0, which is no longer greater than `last`, so the
    // loop ends with `last` at the largest position.
    float last = -1;
    while (items.position().x > last) {
        last = items.position().x;
        press(*part("btnRight"));
        play(0.3);
    }
    EXPECT_TRUE(last > 0 && last == items.largestPosition().x) << last;
    EXPECT_EQ(items.position().x, 0);
    EXPECT_EQ(bars, 0) << "a bar would cover the attachments";

    for (const size_t target : {11, 0}) { // the rows then show other mails
        // Every row in sight is pushed aside by 40, so that an offset left over in a reused cell
        // would show up below.
        for (size_t row = 0; row < 12; ++row)
            if (list.row(row)) itemsOf(row).setPosition({40, 0});
        list.scrollToItem(target);
        stage.layOut();
        // Having the target row but not the one at the other end proves that the list has really
        // moved and its rows were exchanged.
        ASSERT_TRUE(list.row(target) && !list.row(11 - target));
        for (size_t row = 0; row < 12; ++row) {
            if (!list.row(row)) continue;
            EXPECT_EQ(itemsOf(row).position().x, 0) << row;
            // Row 2 shows mail 3, and 3 % 3 is 0: no attachments, so neither the arrow nor the
            // claim button may show.
            const bool hasAttachments = (row + 1) % 3 > 0;
            for (const char* button : {"btnRight", "btn145958"}) EXPECT_EQ(part(button, row)->visible(), hasAttachments) << button << row;
        }
    }
    view->removeFromParent();
}

TEST_F(MailTest, TakesMoneyIntoABagThatIsMoreThanFull)
{
    injector.get<bag::BagModel>().initItems(Record::list({item(800001).set("itemId", 1), item(800002).set("itemId", 2)}));
    // Two items in a bag of one place: the free room is below zero, not just zero. The money mail
    // must still be claimed because it needs no place, while the goods after it must wait.
    injector.get<player::PlayerVO>().bagCount = 1;
    Record money = letter(1, "money", {});
    money.set("coin", 50);
    model.updateMailData(Record::list({money, letter(2, "goods", {item(800001)})}));
    MailView* view = open();
    press(*control(*view, "btn145859"));
    EXPECT_EQ(asked.take(), claimOf(1));
    bring(1);
    EXPECT_EQ(asked.take(), "");
    view->removeFromParent();
}

using MailboxTest = InGame;

// The mail is removed on the server's side only, then the connection is cut. The client has to
// replace its old list instead of merging, or the removed mail would survive. The last part goes
// further: no list comes at all, and the old one must be gone all the same.
TEST_F(MailboxTest, HoldsWhatTheServerStillHasAfterALostConnection)
{
    boost::json::object& mails = world.accounts.state("1", "24")["mails"].as_object();
    const size_t before = injector.get<MailModel>().arrMails().size();
    mails.erase("7001");
    set(R"({"cut":"now"})");
    reconnect();
    EXPECT_EQ(injector.get<MailModel>().arrMails().size(), before - 1);
    EXPECT_TRUE(find("entry1.dot"));
    act("entry1");
    pass(1.5);
    EXPECT_FALSE(sees("远航补给"));
    act("btn145859");
    pass(1);
    EXPECT_EQ(shown("capacity"), "容量：0/150") << "all can be claimed";
    set(R"({"cut":"now"})");
    reconnect();
    EXPECT_FALSE(find("entry1.dot")) << "claimed mails are no news";

    set(R"({"answer":{"areasrv.infoHandler.askMails":{"code":200}},"cut":"now"})"); // the server then sends no list, not even an empty one
    reconnect();
    EXPECT_TRUE(injector.get<MailModel>().arrMails().empty());
    EXPECT_FALSE(find("entry1.dot"));
}

// Opening the panel puts the dot out, so a dot seen afterwards comes from the late mail. Claiming
// that one is not enough, as the server's other mails are still open; only claiming all clears
// both dots.
TEST_F(MailboxTest, AMailThatCameWhileItWasOpenIsNewsUntilItIsClaimed)
{
    act("entry1");
    pass(1.5);
    EXPECT_FALSE(find("entry1.dot"));
    injector.get<MailModel>().newMail(*Record::parse(R"({"mailId":999999,"title":"late","isGetted":0})"));
    EXPECT_TRUE(find("entry1.dot"));
    injector.get<MailModel>().getMail(*Record::parse(R"({"mailId":999999,"isGetted":1})"));
    EXPECT_TRUE(find("entry1.dot")) << "others can still be claimed";
    act("btn145859");
    pass(1);
    EXPECT_FALSE(find("entry1.dot") || find("btnSys09.dot"));
}

TEST_F(MailboxTest, BringsAtMidnightWhatThePlacesWerePromised)
{
    boost::json::object& role = world.accounts.state("1", "24");
    auto& rewards = get<tables::StcRankRewardModel>();
    const auto& mails = get<MailModel>().arrMails();
    // The places lie on both sides of 10, 20 and 100, where the promised amount could change, and
    // reach far down the ranking.
    for (const int place : {1, 2, 10, 11, 20, 21, 100, 101, 110, 1000, 5000}) {
        role["places"] = {{"InsHero15v15", place}, {"InsFaithTemple", place}};
        role["dayEnds"] = 1;
        for (const auto& told : world::Script(world.library, role, world.dice).run("data/midnight").pushes)
            push(told.route, boost::json::serialize(told.body));
        ASSERT_EQ(mails[0]->title, "昨日排名奖励") << "on top";
        std::map<int, int> brought;
        for (const auto& cell : mails[0]->arrItem) brought[cell->typeId()] = cell->itemCount();
        // Each pair names a row of the reward table and the cell it must fill; 101 is the gold. An
        // item that did not come reads as 0 and fails wherever the table promises more.
        for (const auto& [reward, item] : {std::pair("31", 800004), {"103", 101}})
            EXPECT_EQ(brought[item], rewards.getTBLVO(reward)->getCount(place)) << item << " for place " << place;
    }
}
