#pragma once
#include "engine/controls/Control.h"
#include "game/services/core/ViewSignal.h"

namespace engine
{
class ScreenNavigator;
}
namespace game
{
class NPCVO;
}
namespace game::tables
{
struct TBLSkillBaseVO;
}
namespace game::ui
{
class SkillAttackEffect;
}

namespace game::widgets
{

class CardFace;
class PropDetail;

// A fighter's card, which a tap turns from its portrait to its attributes and back. It stretches to the size that it is given.
class FlipCard : public engine::Control
{
public:
    ViewSignal signal; // TYPE_SKIN_CHANG_SHOW_PROP or TYPE_SKIN_CHANG_SHOW_SKIN, when a tap has turned it
    bool canFlip = true;

    CardFace& face() const { return *_face; }                    // to change single parts: updateStar(), updateHead() ...
    void updateSkillEffect(const tables::TBLSkillBaseVO* skill); // plays the effect of a skill that hits the fighter; null plays nothing

    enum Side { BACK = 1, FRONT };
    void changShow(int side); // turns the card; dispatches nothing

protected:
    FlipCard(std::unique_ptr<CardFace> face, const char* backLayout);
    void showAttributes(NPCVO& fighter);

    engine::Point measure() const override;
    void arrange() override;

private:
    void onTouch(const engine::Touch& touch);

    engine::ScreenNavigator* _sides;
    CardFace* _face;
    PropDetail* _back = nullptr; // built at the first turn: most cards are never turned
    const char* _backLayout;
    engine::Weak<NPCVO> _fighter;
    ui::SkillAttackEffect* _effect;
    engine::Point _touchedAt;
    bool _moved = false;
};

}
