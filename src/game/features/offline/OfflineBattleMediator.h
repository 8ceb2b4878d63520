/*
 * Declares the mediator that joins the stored offline report with player and table data for the
 * dialog.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/offline/OfflineBattleView.h"

namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcAreaDataModel;
class StcVIPDetailModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::offline
{

// Fills the report, and closes it at a press or after 15 seconds.
class OfflineBattleMediator : public engine::Mediator<OfflineBattleView>
{
private:
    void onView(int code, const engine::Payload&) override;
    // Writes into the view's controls, so it runs only after TYPE_ADDED_TO_STAGE.
    void fill();
    void close();

    // OfflineBattleModel parses the server's report into this record; here it is only read.
    engine::Inject<OfflineBattleVO> _report;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcAreaDataModel> _maps;
    engine::Inject<tables::StcVIPDetailModel> _levels;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
