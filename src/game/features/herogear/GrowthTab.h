#pragma once
#include "game/features/herogear/GrowthKind.h"
#include "game/toolkit/pages/HeroPage.h"
#include "game/toolkit/ui/TabBarGroup.h"

namespace game::ui
{
class DigitalGroup;
}
namespace game::widgets
{
class MaterialSlot;
class RedDot;
}

namespace game::herogear
{

// Base of the weapon's tab and the wing's: a page for each GrowthLine, beside a picture that the subclass makes.
class GrowthTab : public pages::HeroPage
{
public:
    const GrowthKind& kind;

    void updatePages();

protected:
    explicit GrowthTab(const GrowthKind& kind) : kind(kind) {}
    virtual void buildPicture() = 0;

    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    struct Page {
        std::string box;
        ui::DigitalGroup* level;
        widgets::MaterialSlot *material, *silver;
        widgets::RedDot* dot;
    };
    void buildLine(GrowthLine line);
    void selectPage(int line);
    void updatePage(const heroes::HeroVO& hero, GrowthLine line);

    std::array<Page, 2> _pages{};
    ui::TabBarGroup _tabs;
};

}
