/*
 * Builds the temple's preparation page from its layout and turns presses into codes on the view's
 * signal. Listeners there hand back the boss, the ranking and the state of the start button.
 * TYPE_ADDED_TO_STAGE goes out last, since its listeners may use the ranking and the controls at
 * once.
 */
#include "game/features/trials/TemplePrepareView.h"

#include "engine/base/Text.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::trials
{

using namespace engine;

void TemplePrepareView::addToStage()
{
    build("xinyangshendian");
    buildBoss("scr193455", "scr193455.number");
    _ranking = container()->make<TempleRankingList>(*get("paihangbang"), signal);
    tips<ui::DescTips>("wanfashuoming", widgets::helpText(40));
    press("btnclose", ViewSignal::TYPE_BTN_CLOSE);
    press("scr193455.btnAdd", ViewSignal::TYPE_BTN_PLUS);
    get<Button>("scr193455.btnOK")->triggered.add(this, [this](Button& start) {
        // Disabled before the signal goes out, so a second press can't ask for another battle
        // until enableStart() is called.
        start.setEnabled(false);
        signal.dispatch(ViewSignal::TYPE_BTN_START);
    });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void TemplePrepareView::updateBossInfo(const tables::TBLInsFaithTempleVO* boss)
{
    if (!boss) return;
    if (boss->mobTypeVO) picture("scr193455.bossPic", "monsters/" + std::string(boss->mobTypeVO->icon));
    picture("scr193455.profLimit", text("panels/xinyang/profLimit", boss->needProfession));
    showProps(boss->percent);
}

void TemplePrepareView::enableStart()
{
    get("scr193455.btnOK")->setEnabled(true);
}

}
