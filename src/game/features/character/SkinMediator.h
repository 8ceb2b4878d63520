#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/character/SkinView.h"

namespace game
{
class BagVO;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::hints
{
class GuidePlayerModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerSkinModel;
class PlayerSkinVO;
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::character
{

// Remembers which skin and which page are shown. Lets the player wear a skin, and raise its stars, quality and awakening.
class SkinMediator : public engine::Mediator<SkinView>
{
private:
    void onView(int code, const engine::Payload& payload) override;
    void onAction(int code, player::PlayerSkinDataVO& skin);
    void onChange(int code, const engine::Payload&); // the shown skin has changed, or another one is worn
    void showProfession(int profession);
    void showSkin(player::PlayerSkinDataVO* skin);
    void showPage(SkinView::Page page);
    void onTab(SkinView::Page page);
    bool canAwaken() const;
    bool holds(const BagVO* material, int count); // if not, a toast says so
    void report();

    player::PlayerSkinVO* _skins = nullptr; // of the shown profession
    engine::Weak<player::PlayerSkinDataVO> _shown;
    SkinView::Page _page = SkinView::INFO;

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerSkinModel> _model;
    engine::Inject<hints::GuidePlayerModel> _hints;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
