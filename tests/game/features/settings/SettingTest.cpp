/*
 * Checks the settings from the stored record up to the panel: parsing and writing the record, the
 * boxes and sliders that change it, the requests sent on leaving, the music that follows and the
 * field for gift codes. Controls write into the one shared SettingVO, and leaving the view sends
 * it together with the list for automatic departure, but only if something has changed. No server
 * answers here: `asked` collects the requests as text, and replies are sent by hand through the
 * response signal. As the record is shared, a test that opens the view again finds the values it
 * left behind.
 */
#include "engine/controls/Slider.h"
#include "engine/controls/ToggleButton.h"
#include "engine/io/Music.h"
#include "engine/text/TextInput.h"
#include "game/features/settings/SettingMediator.h"
#include "game/features/sound/SoundModel.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/Asked.h"
#include "support/Screens.h"
#include "support/changedArea.h"
#include "support/heard.h"

#include <SDL2/SDL_mixer.h>
#include <regex>

using namespace engine;
using namespace game;
using namespace game::settings;
using network::GatewayReqSignal;
using ui::UILayerSignal;
using R = network::GatewayRespSignal;

namespace
{

struct SettingTest : Screens {
    SettingVO& record = injector.get<SettingVO>();
    Asked asked{injector.get<GatewayReqSignal>()};

    // Finds a control by its path in the view. With a wrong type the cast to a reference throws,
    // so the test stops there and does not go on with a bad control.
    template<class T = Control>
    static T& control(SettingView& view, const char* path)
    {
        return dynamic_cast<T&>(*ui::CindralUIParser::getMultilayerControl(view.container(), path));
    }
    static TextInput& codeInput(SettingView& view) { return static_cast<TextInput&>(*control(view, "scrCdkey.inputBox").child(0)); }
    SettingView* open()
    {
        auto* view = stage.make<SettingView>();
        settle();
        return view;
    }
    // Reads the record as it is at the moment of the call, so it has to be called after the
    // changes it is to match. Parsing the text and writing it again gives it the form that a
    // request carries.
    std::string saved() { return request(GatewayReqSignal::TYPE_SAVE_SETTING, Record(record.toString()).json()); }
    static std::string farm(const std::string& list) { return request(GatewayReqSignal::TYPE_SET_FARM_AUTO_DEPART, list); }
};

}

TEST_F(SettingTest, KeepsTheRecord)
{
    Heard changes(record.signal);
    const std::string fresh = record.toString();
    EXPECT_EQ(Record::parse(fresh)->size(), 17);
    // None of these may change a fresh record or send a signal: there are empty and broken ones,
    // and the last has an unknown key beside the value that music has already.
    for (const Record& useless : {Record(), Record(5), Record::map(), Record("{"), Record(""), Record(R"({"later": 1, "music": 1})")})
        record.parse(useless);
    record.parse(R"({"decChecked": {"2": 1}, "decLocked": {"77": 1}})");
    // These texts hold no map and must leave the record alone: the entry 77 set just before is
    // still there afterwards.
    for (const char* noSettings : {"null", "[]", "5", "{"}) record.parse(noSettings);
    EXPECT_EQ(changes.take(), Codes());
    EXPECT_EQ(record.getDecLocked(77), 1);
    EXPECT_EQ(record.getDecLocked(78), 0);
    // Two values change in one message, and a single signal is expected for both.
    record.parse(R"({"music": 0, "musicVolume": 0.37})");
    EXPECT_EQ(changes.take(), Codes{VOSignal::TYPE_SETTING});
    record.updateDecChecked({true, false});
    EXPECT_EQ(*Record::parse(R"({"0": 1, "1": 0})"), record.objDecChecked);
    EXPECT_EQ(Record::parse(record.toString())->operator[]("musicVolume"), Record(0.37));
    record.dGreen = 1; // which a broken connection keeps from the server
    // Parsing replaces the whole record. The keys dGreen and music are missing here, so they
    // return to their defaults 0 and 1 while the volume stays; written together that is "010.37".
    record.parse(R"({"musicVolume": 0.37})");
    EXPECT_EQ(changes.take(), Codes{VOSignal::TYPE_SETTING});
    EXPECT_EQ(text(record.dGreen, record.music, record.musicVolume), "010.37");
    // The logout has to bring back each default, or the next player would begin with the settings
    // of this one.
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_EQ(record.toString(), fresh);
}

TEST_F(SettingTest, ClosesClean)
{
    // Filling boxes and sliders from the record must not count as a change by the player, so
    // nothing is sent at the end. A volume of 0.4 puts the slider at 40.
    record.parse(R"({"dGreen": 1, "dHero2": 1, "musicVolume": 0.4, "sound": 1, "soundVolume": 0.8})");
    expectClosesClean<SettingView>([&](SettingView& view) {
        look("sound");
        EXPECT_EQ(dynamic_cast<Slider&>(*control(view, "scrmusic.scrrongqi1").child(0)).value(), 40);
        press(control(view, "tab2"));
        look("farm");
        EXPECT_TRUE(control<Check>(view, "scrguaji.ckbguaji2").selected());
        EXPECT_FALSE(control<Check>(view, "scrguaji.ckbguaji1").selected());
        press(control(view, "tab3"));
    });
    EXPECT_EQ(asked.take(), "");
}

TEST_F(SettingTest, SavesOnEveryWayOut)
{
    SettingView* view = open();
    press(control(*view, "tab2"));
    // Box 5 stands for quality 5 of type 41. Box 7 stands for type 42 with quality 7 - 5 = 2.
    press(control(*view, "scrguaji.ckbguaji5"));
    press(control(*view, "scrguaji.ckbguaji7"));
    EXPECT_EQ(record.dOrange, 1);
    Heard panels(injector.get<UILayerSignal>());
    press(control(*view, "btn2"));
    // The view goes away before the next panel has opened, which takes a moment longer. The
    // settings must be sent all the same, and not twice for the button and the removal.
    view->removeFromParent(); // as the panel host does
    EXPECT_EQ(asked.take(), saved() + farm(R"([{"type":41,"quality":5},{"type":42,"quality":2}])"));
    play(0.2);
    EXPECT_EQ(panels.take(), (Codes{UILayerSignal::TYPE_SHOW_SETTING, UILayerSignal::TYPE_SHOW_QUIT}));

    view = open();
    press(control(*view, "btn1"));
    view->removeFromParent();
    play(0.3);
    EXPECT_EQ(panels.take(), (Codes{UILayerSignal::TYPE_SHOW_SETTING, UILayerSignal::TYPE_SHOW_BULLETIN_BOARD}));
    EXPECT_EQ(asked.take(), "") << "nothing has changed";
}

TEST_F(SettingTest, EachBoxAndSliderSetsWhatItNames)
{
    SettingView* view = open();
    // The record starts with music on and sound off, so one press on each box gives "01". The
    // sliders count to 100 and the record to 1: 30 becomes 0.3.
    press(control(*view, "scrmusic.ckbmusic1"));
    press(control(*view, "scrmusic.ckbmusic2"));
    dynamic_cast<Slider&>(*control(*view, "scrmusic.scrrongqi1").child(0)).setValue(30);
    dynamic_cast<Slider&>(*control(*view, "scrmusic.scrrongqi2").child(0)).setValue(60);
    EXPECT_EQ(text(record.music, record.sound, " ", record.musicVolume, " ", record.soundVolume), "01 0.3 0.6");
    view->removeFromParent();
    // Throws away the requests of the first view, so that each round below sees only its own. Both
    // volumes differ from 0.8 by now, which makes each slider a real change.
    asked.take();
    for (const char* slider : {"scrmusic.scrrongqi1", "scrmusic.scrrongqi2"}) {
        view = open();
        dynamic_cast<Slider&>(*control(*view, slider).child(0)).setValue(80);
        view->removeFromParent();
        EXPECT_EQ(asked.take(), saved() + farm("[]")) << slider << " alone is worth saving";
    }
    view = open();

    press(control(*view, "tab2"));
    // Grows with each box and is compared after each press, so the order counts too. Boxes 1 to 5
    // are type 41 with their own number as quality; 6 to 9 are type 42 with qualities 1 to 4.
    Record taken = Record::list();
    for (int box = 1; box <= 9; ++box) {
        press(control(*view, text("scrguaji.ckbguaji", box).c_str()));
        taken.add(Record::map({{"type", box < 6 ? 41 : 42}, {"quality", box < 6 ? box : box - 5}}));
        EXPECT_EQ(record.getAutoDepart(), taken) << box;
    }
    view->removeFromParent();

    const std::string document = resources::UIConfigModel::getByName("shezhi").json(); // other packages mark the places of the sliders
    // Puts a picture wherever the skin is empty. The background of scrmusic shows that the new
    // document is in use; without that check, bare sliders would prove nothing.
    resources::UIConfigModel::inst().setUIConfigString(
        "shezhi", std::regex_replace(document, std::regex(R"("backgroundskin":"")"), R"("backgroundskin":"commons/newothers/coin")"));
    view = open();
    EXPECT_TRUE(control(*view, "scrmusic").background());
    for (const char* slider : {"scrmusic.scrrongqi1", "scrmusic.scrrongqi2"}) EXPECT_FALSE(control(*view, slider).background()) << slider;
    view->removeFromParent();
}

TEST_F(SettingTest, TheMusicFollowsItsBoxAndSlider)
{
    Core::level = 0; // for beginners there is one track
    // The listener and `track` have to outlive the loading, because the callback writes to `track`
    // later. The settling in open() gives it the time to arrive.
    const Listener asker;
    resources::ResPtr track;
    resources::ResMgr::loadSound("sound/BK/1.mp3", &asker, [&](const resources::ResPtr& loaded) { track = loaded; });
    injector.get<sound::SoundModel>().startSound();
    SettingView* view = open();
    ASSERT_TRUE(track);
    EXPECT_TRUE(track->sound->isPlaying());
    press(control(*view, "scrmusic.ckbmusic1"));
    // Turns the sound on while the music is off: the track must stay silent, as the two boxes are
    // independent.
    press(control(*view, "scrmusic.ckbmusic2"));
    EXPECT_FALSE(track->sound->isPlaying());
    press(control(*view, "scrmusic.ckbmusic1"));
    // The sound slider gets another value first, so that a mix-up of the two would show up as .9
    // in the volume of the music.
    dynamic_cast<Slider&>(*control(*view, "scrmusic.scrrongqi2").child(0)).setValue(90);
    dynamic_cast<Slider&>(*control(*view, "scrmusic.scrrongqi1").child(0)).setValue(30);
    EXPECT_TRUE(track->sound->isPlaying());
    // An argument of -1 only asks for the volume. SDL_mixer keeps whole numbers up to 128, so .3
    // can become 38, and 38 / 128 = .297 is within the .01.
    EXPECT_NEAR(Mix_VolumeMusic(-1) / double(MIX_MAX_VOLUME), .3, .01);
    view->removeFromParent();
}

TEST_F(SettingTest, CodesAndTheirPromptStandInTheMiddleOfTheField)
{
    SettingView* view = open();
    press(control(*view, "tab3"));
    TextInput& input = codeInput(*view);
    // A space hides the prompt and paints nothing itself, so the picture taken now differs from
    // the later ones by the words alone.
    input.setText(" ");
    settle();
    const Bitmap blank = bitmap();
    for (const char* code : {"", "XINGDENG"}) { // if it is empty, the field says what belongs there
        input.setText(code);
        const Rect words = changedArea(blank, bitmap());
        EXPECT_NEAR(words.x + words.width / 2, Stage::WIDTH / 2, 10) << code;
    }
}

TEST_F(SettingTest, OnlyCodesOfSixteenLettersArePins)
{
    SettingView* view = open();
    press(control(*view, "tab3"));
    const auto gift = [](const char* code) { return request(GatewayReqSignal::TYPE_GET_GIFT_BY_CDKEY, text('"', code, '"')); };
    // Tries the lengths 0, 15, 16 and 17. An empty field sends nothing, exactly 16 letters ask for
    // a pin, and one letter fewer or more makes an ordinary gift code that is sent uncut.
    for (const auto& [code, sent] :
         std::map<std::string, std::string>{{"", ""},
                                            {"0123456789abcde", gift("0123456789abcde")},
                                            {"0123456789abcdef", request(GatewayReqSignal::TYPE_GET_PEN_CODE, "\"0123456789abcdef\"")},
                                            {"0123456789abcdefg", gift("0123456789abcdefg")}}) {
        codeInput(*view).setText("");
        // The press gives the field the focus, without which the typed letters would not reach it.
        press(codeInput(*view));
        stage.typed(code);
        press(control(*view, "scrCdkey.getPrize"));
        EXPECT_EQ(asked.take(), sent);
    }
}

TEST_F(SettingTest, TellsWhatACodeHasBrought)
{
    // The host has to be on the stage before the panel is opened, since it answers the signal and
    // also shows the flying words.
    auto* host = stage.make<ui::UILayerView>();
    auto& panels = injector.get<UILayerSignal>();
    panels.open(UILayerSignal::TYPE_SHOW_SETTING);
    settle();
    // Connects the replies with the code that handles them; without it, what `comes` sends would
    // have no effect.
    injector.get<network::GatewayResponseModel>().buildTakers();
    const auto comes = [&](R::Code code, const std::string& reply) { injector.get<R>().send(code, *Record::parse(reply)); };
    const auto flown = [&] {
        play(1);
        return host->flyWord()->shownText();
    };
    comes(R::TYPE_GIFT_CDKEY_RETURN, R"({"code": 500, "subCode": 1320})");
    EXPECT_NE(flown().find("等级不够!"), std::string::npos);
    comes(R::TYPE_GIFT_CDKEY_RETURN, R"({"code": 200, "giftId": 1})");
    EXPECT_NE(flown().find("银币  +50000"), std::string::npos);
    // No words are checked for this gift id: the reply has to pass without trouble.
    comes(R::TYPE_GIFT_CDKEY_RETURN, R"({"code": 200, "giftId": 123456})");

    injector.get<AlertMsg>();
    // Each reason has its own words. The number 9999 has none and gets the general ones, which
    // differ from those of 1337 by the exclamation mark.
    for (const auto& [reason, told] : std::map<int, const char*>{{1319, "兑换码已领取"},
                                                                 {1337, "无效的兑换码"},
                                                                 {1340, "激活码不存在!"},
                                                                 {1341, "激活码已兑换!"},
                                                                 {1342, "已领过激活码!"},
                                                                 {9999, "无效的兑换码!"}}) {
        comes(R::TYPE_PEN_CODE_RETURN, text(R"({"code": 500, "subCode": )", reason, "}"));
        EXPECT_NE(flown().find(told), std::string::npos) << reason;
        EXPECT_FALSE(injector.get<AlertMsg>().cbOK) << "no mail will come";
    }
    comes(R::TYPE_PEN_CODE_RETURN, R"({"code": 200})");
    // Success sets the callback that the refusals above left empty. Calling it has to lead to the
    // mail.
    injector.get<AlertMsg>().cbOK(false);
    EXPECT_EQ(host->navigator(1).activeId(), "NAV_MAIL");
    host->removeFromParent();
}
