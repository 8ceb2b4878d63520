#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}
namespace game
{
class Flag;
}
namespace game::hints
{
struct SkinFlags;
}
namespace game::player
{
class PlayerSkinDataVO;
}
namespace game::widgets
{
class PlayerSkinFrame;
class ProfessionBar;
class RedDot;
}

namespace game::character
{

class SkinInfo;
class SkinListCell;
class SkinUpgrade;

// The skins of one profession, the card of the chosen one, and four pages that describe or upgrade it. A touch on a skin dispatches
// TYPE_SELECT_CHANGE with it; a press on a page's tab dispatches TYPE_TABBAR_CHANGE with the page.
class SkinView : public ui::UILayerScreen
{
public:
    static constexpr size_t MOST_SKINS = 10;
    enum Page : int { INFO, STAR, QUALITY, AWAKEN };
    struct Listed {
        player::PlayerSkinDataVO* skin;
        const Flag* canRise;
    };

    widgets::ProfessionBar& professions() const { return *_professions; }
    widgets::PlayerSkinFrame& card() const { return *_card; }

    void updateSkinList(const std::vector<Listed>& skins);
    void showPage(Page page, const player::PlayerSkinDataVO* skin, int wornId); // and marks the skin in the list
    void updateSkinDot(const hints::SkinFlags* shown);
    void showUpgradeSuccess(const player::PlayerSkinDataVO* of);

protected:
    void addToStage() override;

private:
    widgets::ProfessionBar* _professions = nullptr;
    widgets::PlayerSkinFrame* _card = nullptr;
    engine::ScrollContainer* _list = nullptr;
    std::vector<SkinListCell*> _cells;
    ui::TabBarGroup _tabs;
    std::array<widgets::RedDot*, 4> _dots{}; // by page
    SkinInfo* _info = nullptr;
    SkinUpgrade* _upgrade = nullptr;
};

}
