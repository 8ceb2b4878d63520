#pragma once
#include "game/mirror/hints/HeroRules.h"
#include "game/mirror/hints/HintModel.h"

namespace game::heroes
{
class HerosSignal;
}

namespace game::hints
{

// Whether something can be done now for any hero of the roster. The flags of a single hero are in its `guideVO`.
class GuideHerosModel : public HintModel
{
public:
    Flag heroSummon, heroUpgrade, heroSkill, heroEquipment, heroStar, heroWonder, heroWing, heroFruit, heroRune;
    AnyFlag mainUIBtnNewDot{&heroSummon, &heroUpgrade, &heroSkill, &heroEquipment, &heroStar,
                            &heroWonder, &heroWing,    &heroFruit, &heroRune};

    void init();
    void clearForLogout();

private:
    struct Check;
    enum Kind { SUMMON, UPGRADE, SKILL, EQUIPMENT, STAR, WONDER_LEVEL, WONDER_QUALITY, WING_STAR, WING_QUALITY, FRUIT, RUNE, KINDS };
    static const Check CHECKS[KINDS];

    void onHeros(int code, const engine::Payload&);
    void watch(heroes::HeroVO& hero);
    void check(Kind kind, heroes::HeroVO& hero); // updates the hero's flag, and the roster's if the hero's has changed
    void checkAll(Kind kind);
    bool judge(Kind kind, heroes::HeroVO& hero); // sets the hero's flag; returns whether it has changed
    void sumUp(Kind kind);

    HeroRules _rules;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<heroes::HerosSignal> _signal;
};

}
