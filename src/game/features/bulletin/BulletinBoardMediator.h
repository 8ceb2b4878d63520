#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/bulletin/BulletinBoardView.h"

namespace game::ui
{
class UILayerSignal;
}

namespace game::bulletin
{

class BulletinBoardModel;

// Fills the panel, and closes it at a press or after 15 seconds.
class BulletinBoardMediator : public engine::Mediator<BulletinBoardView>
{
private:
    void onView(int code, const engine::Payload&) override;
    void close();

    engine::Inject<BulletinBoardModel> _model;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
