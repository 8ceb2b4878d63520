#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/ranking/RankingListView.h"

namespace game::ranks
{
class RankingListModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::ranking
{

// Requests all boards when the panel opens, and chooses the one to show.
class RankingListMediator : public engine::Mediator<RankingListView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void showBoard();

    engine::Inject<ranks::RankingListModel> _model;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
    std::vector<ranks::RankingListVO*> _boards; // of the chosen tab
};

}
