/*
 * Draws what is particular to the magic books: the picture, the progress bar, and start and stop
 * buttons that depend on the book's level as well as on `rising()`.
 */
#include "game/features/artifacts/MagicBookView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::artifacts
{

widgets::SuccessEffect* MagicBookView::buildOwn()
{
    // The layout has four such buttons; this page starts with the second and stops with the
    // fourth.
    for (const char* unused : {"btnUpgrade1", "btnUpgrade3"}) get(unused)->setVisible(false);
    return widgets::SuccessEffect::over(*get(kind.picture), "levelup_artifact");
}

void MagicBookView::drawOwn(const growth::ArtifactVO& record)
{
    picture(kind.picture, engine::text("effects/magicBook", record.id, "/001"));
    get(kind.start)->setVisible(!record.isMax() && !rising());
    get(kind.stop)->setVisible(!record.isMax() && rising());
}

void MagicBookView::drawBlessing(const growth::ArtifactVO& record, bool)
{
    // Set outright, without a tween, so it makes no difference whether the book was just chosen.
    get<engine::ProgressBar>("pgb")->setValue(record.progress());
}

}
