#pragma once
#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/InGame.h"

inline game::ui::UILayerView* panelHostIn(engine::Container& in)
{
    auto* host = dynamic_cast<game::ui::UILayerView*>(&in);
    for (size_t i = 0; !host && i < in.count(); ++i)
        if (auto* box = dynamic_cast<engine::Container*>(in.child(i))) host = panelHostIn(*box);
    return host;
}

// Plays a group of the tutorial as a player would, and gives the controls that were touched. A step that was skipped is missing.
inline std::string followArrow(InGame& game, engine::Stage& stage, game::guide::GuideGroup group)
{
    auto& arrow = game.get<game::guide::GuideArrowModel>();
    game::Core::startGuide = true;
    arrow.setGuideSequence({std::move(group)});
    arrow.guideArrowShow();
    std::string touched;
    for (int steps = 0; steps < 30; ++steps) {
        game.pass(0.5);
        for (int i = 0; i < 20 && game.find("uiPreload"); ++i) game.pass(0.5);
        game.pass(0.6);
        const auto* step = arrow.currStepVO();
        if (!step) return touched;
        stage.layOut();
        const engine::Control* target = panelHostIn(stage)->getControlByName(step->uiName, step->uiControl, {});
        if (!target) return touched + "and no " + step->uiControl;
        touched += step->uiControl + " ";
        const engine::Point at = target->toStage({target->width() / 2, target->height() / 2});
        for (const auto phase : {engine::Touch::BEGAN, engine::Touch::ENDED}) stage.touch(phase, at);
    }
    return touched + "and so on";
}
