/*
 * Carries out what the player does on the settings screen. onView() writes each change straight
 * into the shared SettingVO and marks it, and destroy() sends the record to the server if anything
 * was marked. Codes to redeem go out at once through redeem(); a refusal comes back over
 * SettingSignal to onModel(), which turns it into a message.
 */
#include "game/features/settings/SettingMediator.h"

#include "engine/base/Utf8.h"
#include "game/features/settings/SettingSignal.h"
#include "game/features/sound/SoundModel.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/PanelHop.h"

namespace game::settings
{

using namespace engine;
using network::GatewayReqSignal;
using ui::UILayerSignal;
using S = SettingSignal;

void SettingMediator::initialize()
{
    _signal->add(this, &SettingMediator::onModel);
}

void SettingMediator::destroy()
{
    // Sending once at the end spares a request for each move of a slider. The auto-depart value
    // goes out in a request of its own.
    if (!_changed) return;
    _requests->send(GatewayReqSignal::TYPE_SAVE_SETTING, {_record->toString()});
    _requests->send(GatewayReqSignal::TYPE_SET_FARM_AUTO_DEPART, {_record->getAutoDepart()});
}

void SettingMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return view->initData(*_record);
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(UILayerSignal::TYPE_SHOW_SETTING);
    case S::TYPE_VIEW_GET_CODE: return redeem(payload.text());
    case S::TYPE_VIEW_UPDATE_ANNOUNCEMENT:
        return ui::hop(*_panels, UILayerSignal::TYPE_SHOW_SETTING, UILayerSignal::TYPE_SHOW_BULLETIN_BOARD, Milliseconds(200));
    case S::TYPE_VIEW_QUIT_GAME: return ui::hop(*_panels, UILayerSignal::TYPE_SHOW_SETTING, UILayerSignal::TYPE_SHOW_QUIT);
    case S::TYPE_VIEW_MUSIC_VOLUME:
        _record->musicVolume = payload.number();
        _sound->setMusicVolume(payload.number());
        _changed = true;
        return;
    case S::TYPE_VIEW_SOUND_VOLUME:
        _record->soundVolume = payload.number();
        _changed = true;
        return;
    }
    // The codes left over are those of the check boxes, so a new box needs a row in SWITCHES and
    // no case above. A code without a row is ignored and marks nothing.
    const auto row = std::ranges::find(SettingView::SWITCHES, code, &SettingView::Switch::code);
    if (row == SettingView::SWITCHES.end()) return;
    // The row's member pointer picks the field: TYPE_VIEW_PLAYER_2 with payload 1 sets dGreen to
    // 1.
    _record->*row->value = payload.integer();
    if (code == S::TYPE_VIEW_CHECK_MUSIC) _sound->setMusic(payload.integer());
    _changed = true;
}

void SettingMediator::redeem(const std::string& code)
{
    static constexpr size_t PIN_LENGTH = 16;
    if (code.empty()) return _flyWords->toast("激活码不能为空");
    // The length alone decides which kind of code it is. It is counted in characters, not bytes,
    // so 16 Chinese characters also count as 16.
    if (toCharacters(code).size() == PIN_LENGTH) return _requests->send(GatewayReqSignal::TYPE_GET_PEN_CODE, {code});
    _requests->send(GatewayReqSignal::TYPE_GET_GIFT_BY_CDKEY, {code});
}

void SettingMediator::onModel(int code, const Payload& reason)
{
    if (code != S::TYPE_GET_CODE_FAILED) return;
    static const std::map<int, const char*> TEXTS{{1337, "无效的兑换码"},  {1319, "兑换码已领取"},  {1320, "等级不够!"},
                                                  {1340, "激活码不存在!"}, {1341, "激活码已兑换!"}, {1342, "已领过激活码!"}};
    // The payload is the reply's subCode; one that is not in the table gets the general text.
    const auto text = TEXTS.find(reason.integer());
    _flyWords->toast(text == TEXTS.end() ? "无效的兑换码!" : text->second);
}

}
