#pragma once
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/widgets/Section.h"

#include <array>
#include <map>

namespace engine
{
class ProgressBar;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::ui
{
class DigitalGroup;
}
namespace game::widgets
{
class PlayerSkinSkill;
}

namespace game::roster
{

// All that a hero has reached, beside its card.
class DetailInfo : public widgets::Section
{
public:
    explicit DetailInfo(engine::Control& block);

    ViewSignal signal; // TYPE_BTN_PROP or TYPE_BTN_SKIN: the player wants to see the other side of the card

    void updateInfo(heroes::HeroVO& hero);
    void changeButton(int side); // `side` is the one that the card shows: the button offers the other

private:
    void number(const std::string& box, int64_t value);
    void showLevel(int level, int peakLevel);

    std::map<std::string, ui::DigitalGroup*> _numbers; // by their boxes
    engine::Control* _levelBox;
    engine::ProgressBar* _fruits;
    std::array<widgets::PlayerSkinSkill*, 4> _skills;
};

}
