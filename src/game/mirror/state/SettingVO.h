#pragma once
#include "game/mirror/state/VOBase.h"

namespace game
{

// The player's settings. The server keeps them as one text.
class SettingVO : public VOBase
{
public:
    int music = 1, sound = 0; // 1: on
    double musicVolume = 0.1, soundVolume = 0;
    int dWhite = 0, dGreen = 0, dBlue = 0, dPurple = 0, dOrange = 0; // 1: the idle farm decomposes the player's equipment of this quality
    int dHero1 = 0, dHero2 = 0, dHero3 = 0, dHero4 = 0;              // 1: the idle farm decomposes hero equipment of quality 1 to 4
    int autoCloseQuickAccess = 0;
    engine::Record objDecLocked = engine::Record::map();  // 1 under the ids of items that stay locked
    engine::Record objDecChecked = engine::Record::map(); // the ticks of the bag's decompose dialog, under "0" to "5"
    engine::Record objGuide = engine::Record::map();      // unused here, but saved as the server sent it

    void parse(const engine::Record& text) override; // reads the settings from a JSON text; ignores anything else
    std::string toString() const { return state().json(); }

    int getDecLocked(double itemId) const;
    void updateDecChecked(const std::vector<bool>& ticks);
    engine::Record getAutoDepart() const; // what the idle farm decomposes: a list of {type, quality}
    void clearForLogout();

protected:
    void keys(Keys& k) override;

private:
    void plainKeys(Keys& k);
    engine::Record plain();
};

}
