/*
 * Carries what the tabs about a profession have in common. When the page opens it selects a
 * profession, and when the selection changes it requests the record and shows what is already
 * held. Derived mediators add their part in shown() and in onView(), where they must call this one
 * too. The chosen profession is kept by the page's bar and read from there each time, so there is
 * no second copy to keep in step.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/widgets/ProfessionBar.h"

namespace game::character
{

// Base of the mediators of a ProfessionPage: shows the profession that is chosen, and asks for its record anew.
template<class Page>
class ProfessionPageMediator : public engine::Mediator<Page>
{
protected:
    void onView(int code, const engine::Payload&) override
    {
        if (code == ViewSignal::TYPE_ADDED_TO_STAGE) open();
        if (code == ViewSignal::TYPE_CHANGE_SHOW_SKIN) {
            // The request goes out first, but show() does not wait for the answer: it uses the
            // record as it is now, which may be null.
            requestProfession();
            show();
        }
    }
    virtual void shown(player::ProfessionVO*) {} // null while its record is not known
    int profession() const { return this->view->professions().profession(); }
    void stepDone() { _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT); }
    void requestProfession() { _model->requestProfession(profession()); }

    engine::Inject<player::PlayerVO> _player;
    engine::Inject<network::GatewayReqSignal> _requests;

private:
    void open()
    {
        // The starting point for a player who uses no profession yet. If another one is in use,
        // the next lines switch to it.
        this->view->professions().show(PlayerType::PROFESSION_11);
        const player::ProfessionVO* used = _player->useProf();
        if (used && used->profession != PlayerType::PROFESSION_11) this->view->professions().show(used->profession);
    }
    void show()
    {
        player::ProfessionVO* record = _player->profession(profession());
        this->view->showPlayerSkin(_skins->getUseSkinByProfession(profession()), record);
        // Called after the view has the record, so an override finds the page up to date.
        shown(record);
    }

    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<player::PlayerModel> _model;
    engine::Inject<player::PlayerSkinModel> _skins;
};

}
