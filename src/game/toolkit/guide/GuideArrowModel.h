#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"
#include "game/toolkit/guide/GuideArrowVO.h"

#include <optional>

namespace game::hints
{
class GuidePlayerModel;
}
namespace game::network
{
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::guide
{

class GuideCmdSignal;
class GuideSignal;

// Leads the player through the tutorial's groups of steps. The next step is shown when a screen reports that something has been done.
class GuideArrowModel : public engine::Listener
{
public:
    void initialize();
    void init(); // replaces all steps by that of the welcome panel
    void setGuideSequence(std::vector<GuideGroup> groups);

    void guideArrowShow(); // takes the next step, and shows it a little later
    void doNextStep();
    bool awaitsWelcome() const; // whether the welcome panel has yet to open, as on a first entry
    void endWelcome();          // call when the player has pressed the welcome panel's button, even if the arrow has not appeared yet
    void showWaiting();         // during the tutorial: blocks touches until the next step is shown
    void guideHide();
    const GuideArrowStepVO* currStepVO() const { return _step ? &*_step : nullptr; }

    // Each of these makes a group, adds it to `_groups` and returns it. See GuideSteps.cpp.
    GuideGroup getSummonHero(int summons);
    GuideGroup getSetFightHero(int heroes);
    GuideGroup getCleanBagGuide(bool check1, bool check2);
    GuideGroup getPlayerGuide(bool star, bool quality);
    GuideGroup getHeroTrainGuide();
    GuideGroup getHeroLevelUpGuide(int summons);
    GuideGroup getHeroLevelUpGuide801(int summons);
    GuideGroup getHeroTrainStarAndFruitAndRuneGuide();
    GuideGroup getArenaGuide(bool a1v1, bool a5v5, bool a15v15);
    GuideGroup getFaithTempleGuide(bool skipBattle);
    GuideGroup getSaviorTowerGuide();
    GuideGroup getEmeraldDreamGuide(int dream, int heroes, bool skipBattle);
    GuideGroup getLotteryGuide(bool turntable, bool deepSea, bool grid);

private:
    struct Part;
    GuideGroup add(std::initializer_list<Part> parts);
    GuideGroup levelUpGuide(int summons, int heroesBefore);
    void pickStep();
    void onSession(int code, const engine::Payload&);

    std::vector<GuideGroup> _groups;
    size_t _next = 0;   // the group to start, or the one under way
    bool _idle = false; // reports are ignored: before the welcome panel, and between it and the first lesson
    GuideGroup _current;
    std::optional<GuideArrowStepVO> _step;

    engine::Inject<GuideSignal> _signal;
    engine::Inject<GuideCmdSignal> _commands;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<hints::GuidePlayerModel> _hints;
    engine::Inject<player::PlayerVO> _player;
};

}
