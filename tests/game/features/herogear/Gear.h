#pragma once
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "support/WithItems.h"

// For tests on a tab of the training screen, which train() opens.
struct Gear : WithItems {
    using Sent = std::vector<std::string>;
    enum Tab { WEAPON = 2, WING, EQUIPMENT, RUNE = 7 };
    game::heroes::HerosModel& roster = get<game::heroes::HerosModel>();
    int reports = 0; // to the tutorial

    game::heroes::HeroVO& hero() { return *roster.heroCurrShow; }
    void train(int card, Tab tab)
    {
        roster.heroCurrShow = roster.getHeroByHeroCardId(card);
        roster.showTabbar = tab;
        open(game::ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN);
        get<game::guide::GuideCmdSignal>().add(this, [this] { ++reports; });
    }
    void turnTo(int card)
    {
        roster.heroCurrShow = roster.getHeroByHeroCardId(card);
        get<game::heroes::HerosSignal>().dispatch(game::heroes::HerosSignal::TYPE_SHOW_HERO_CHANGE);
    }

    void silver(double coins) { get<game::MoneyVO>().sliverCoin = coins; }

    testing::AssertionResult refuses(const char* control, const char* toast)
    {
        play(3.5, 0.5); // earlier toasts have gone
        return WithItems::refuses(control, toast);
    }
};
