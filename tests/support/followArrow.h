#pragma once
#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideView.h"
#include "game/toolkit/ui/UILayerView.h"
#include "game/toolkit/waiting/FightStarter.h"
#include "support/InGame.h"

#include <sstream>

inline game::ui::UILayerView* panelHostIn(engine::Container& in)
{
    auto* host = dynamic_cast<game::ui::UILayerView*>(&in);
    for (size_t i = 0; !host && i < in.count(); ++i)
        if (auto* box = dynamic_cast<engine::Container*>(in.child(i))) host = panelHostIn(*box);
    return host;
}

inline game::guide::GuideView* overlayIn(engine::Stage& stage)
{
    game::ui::UILayerView* host = panelHostIn(stage);
    for (size_t i = 0; host && i < host->count(); ++i)
        if (auto* overlay = dynamic_cast<game::guide::GuideView*>(host->child(i))) return overlay;
    return nullptr;
}

// What the tutorial's overlay leaves open to a touch, or null.
inline engine::DisplayObject* holeIn(engine::Stage& stage)
{
    game::guide::GuideView* overlay = overlayIn(stage);
    auto* dimmed = overlay ? static_cast<engine::Container*>(overlay->child(0)) : nullptr;
    engine::DisplayObject* cover = dimmed && dimmed->count() ? dimmed->child(dimmed->count() - 1) : nullptr;
    return cover && !cover->visible() ? cover : nullptr;
}

// Fails unless the player can see the arrow of this step as a whole.
inline void expectArrowInSight(engine::Stage& stage, const std::string& step)
{
    EXPECT_TRUE(turnUntil(engine::Loop::current(), [] { return !game::resources::ResMgr::inst().loading(); }));
    stage.layOut();
    const engine::Rect at = overlayIn(stage)->child(1)->areaIn(stage);
    EXPECT_TRUE(!at.empty() && at.x >= 0 && at.y >= 0 && at.right() <= engine::Stage::WIDTH && at.bottom() <= engine::Stage::HEIGHT)
        << "at " << step << " the arrow stands at " << at.x << ", " << at.y;
}

// Plays a group of the tutorial as a player would, and gives the controls that were touched. A step that was skipped is missing.
inline std::string followArrow(InGame& game, engine::Stage& stage, game::guide::GuideGroup group)
{
    auto& arrow = game.get<game::guide::GuideArrowModel>();
    game::Core::startGuide = true;
    arrow.setGuideSequence({std::move(group)});
    arrow.guideArrowShow();
    std::string touched;
    for (int steps = 0; steps < 60; ++steps) {
        game.pass(0.5);
        const auto& fights = game.get<game::waiting::FightStarter>();
        for (int i = 0; i < 20 && (game.find("uiPreload") || fights.awaitsBattle()); ++i) game.pass(0.5);
        if (game.find("heroSummon")) { // a new hero's card waits for a touch
            game.pass(1);
            game.act("heroSummon");
        }
        game.pass(1); // the next arrow comes 0.6 s after the card has gone, and 0.9 s after a battle has opened
        const auto* step = arrow.currStepVO();
        if (!step) return touched;
        stage.layOut();
        const engine::Control* target = nullptr;
        std::string name; // the first of "btnUse|btnUse10" that is there
        for (std::istringstream names(step->uiControl); !target && std::getline(names, name, '|');)
            target = panelHostIn(stage)->getControlByName(step->uiName, name, step->condition);
        if (!target) return touched + "and no " + step->uiControl;
        touched += name + " ";
        if (holeIn(stage)) expectArrowInSight(stage, name);
        const engine::Point at = target->toStage({target->width() / 2, target->height() / 2});
        for (const auto phase : {engine::Touch::BEGAN, engine::Touch::ENDED}) stage.touch(phase, at);
    }
    return touched + "and so on";
}
