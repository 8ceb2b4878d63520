#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/trials/BossBattleView.h"

namespace game::guide
{
class GuideCmdSignal;
}

namespace game::trials
{

class BossBattleModel;

// Plays the battle of the screen's mode, a move each time that the screen is ready for one.
class BossBattleMediator : public engine::Mediator<BossBattleView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void onBattle(int code, const engine::Payload& payload);
    void begin();
    void step();
    void showResult();
    void tellGuide(bool concerned);

    BossBattleModel* _battle = nullptr;
    engine::Inject<guide::GuideCmdSignal> _guide;
    int _steps = 0; // moves that the screen has asked for and that have not ended yet
    engine::TimerId _result = 0;
    static constexpr int LAST_BLOW = 700; // milliseconds for which it shows before the result covers it
};

}
