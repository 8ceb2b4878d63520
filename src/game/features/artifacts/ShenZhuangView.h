#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/widgets/PageHost.h"

namespace game::hints
{
class GuideArtifactModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::artifacts
{

// The divine gear: a tab for the artifacts and one for the magic books.
class ShenZhuangView : public widgets::PageHost
{
protected:
    void addToStage() override;
};

// Lights the tabs' red dots, and closes the panel.
class ShenZhuangMediator : public engine::Mediator<ShenZhuangView>
{
private:
    void onView(int code, const engine::Payload&) override;

    engine::Inject<hints::GuideArtifactModel> _hints;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
