/*
 * Maps the settings to the keys of one JSON text and loads them as a whole. parse() first puts the
 * defaults back, then lets the text overwrite what it has, and announces a single change if a
 * plain setting differs. The three records are loaded and saved the same way, but a change in them
 * alone is not announced.
 */
#include "game/mirror/state/SettingVO.h"

#include "engine/base/Log.h"
#include "game/mirror/state/ItemType.h"

namespace game
{

using engine::Record;

void SettingVO::plainKeys(Keys& k)
{
    k("music", music)("musicVolume", musicVolume)("sound", sound)("soundVolume", soundVolume);
    k("dWhite", dWhite)("dGreen", dGreen)("dBlue", dBlue)("dPurple", dPurple)("dOrange", dOrange);
    k("dHero1", dHero1)("dHero2", dHero2)("dHero3", dHero3)("dHero4", dHero4)("autoCloseQuickAccess", autoCloseQuickAccess);
}

void SettingVO::keys(Keys& k)
{
    plainKeys(k);
    k("decLocked", objDecLocked)("decChecked", objDecChecked)("guide", objGuide);
}

Record SettingVO::plain()
{
    Record fields = Record::map();
    Keys k = Keys::into(fields);
    plainKeys(k);
    return fields;
}

void SettingVO::parse(const Record& text)
{
    if (!text.isText()) return;
    std::string error = "no JSON object";
    const auto settings = Record::parse(text.view(), &error);
    if (!settings || !settings->isMap()) return engine::Log::warning("the user settings cannot be read: ", error);
    // Taken before the reset, because clearForLogout() overwrites the fields in place.
    const Record before = plain();
    clearForLogout(); // what the text lacks gets its default value
    VOBase::parse(*settings);
    if (plain() != before) changed(VOSignal::TYPE_SETTING);
}

int SettingVO::getDecLocked(double itemId) const
{
    return objDecLocked[Record(itemId).text()].integer();
}

void SettingVO::updateDecChecked(const std::vector<bool>& ticks)
{
    // Ticks {true, false} store 1 under "0" and 0 under "1"; keys past the end of the list keep
    // their old values.
    for (size_t i = 0; i < ticks.size(); ++i) objDecChecked.set(std::to_string(i), int(ticks[i]));
}

Record SettingVO::getAutoDepart() const
{
    Record all = Record::list();
    const auto add = [&](int type, std::initializer_list<int> flags) {
        // The quality is the place in the list, counted from 1: with only dGreen set, the result
        // is one entry of quality 2.
        for (int quality = 1; const int flag : flags) {
            if (flag > 0) all.add(Record::map({{"type", type}, {"quality", quality}}));
            ++quality;
        }
    };
    add(ItemType::ITEM_TYPE_PLAYER, {dWhite, dGreen, dBlue, dPurple, dOrange});
    add(ItemType::ITEM_TYPE_HERO, {dHero1, dHero2, dHero3, dHero4});
    return all;
}

void SettingVO::clearForLogout()
{
    // The qualified call skips SettingVO::parse(), which takes only text and itself calls this
    // method.
    VOBase::parse(SettingVO().state());
}

}
