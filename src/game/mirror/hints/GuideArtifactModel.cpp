#include "game/mirror/hints/GuideArtifactModel.h"

#include "game/mirror/growth/ArtifactModel.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::hints
{

using Family = growth::ArtifactModel::Family;

// At a level among `steps`, an artifact or book cannot rise until all of its family that are open have reached that level.
static bool checkFamily(const Family& family, const std::vector<int>& steps)
{
    bool any = false;
    for (const auto& one : family) {
        const int level = one->level();
        const bool waits = level && std::ranges::count(steps, level) &&
                           std::ranges::any_of(family, [level](const auto& other) { return other->isOpen() && other->level() < level; });
        const bool enough = one->base && one->itemVO && one->itemVO->itemCount() >= one->base->itemNum;
        one->canUpgrade = one->isOpen() && !waits && !one->isMax() && enough;
        any |= one->canUpgrade();
    }
    return any;
}

void GuideArtifactModel::init()
{
    endCallbacks();
    _model->signal->add(this, [this](int code, const engine::Payload&) {
        if (code == growth::ArtifactSignal::TYPE_ARRIVED) init(); // the artifacts may arrive after the first init()
    });
    watch(_model->arrAllArtifact, _constants->artifactUpgradeStep(), canArtifact);
    watch(_model->arrAllMagicBook, _constants->magicBookUpgradeStep(), canMagicBook);
    light(canUpgrade, ShowNewSignal::TYPE_NEW_SHEN_ZHUANG);
}

void GuideArtifactModel::watch(const Family& family, std::vector<int> steps, Flag& any)
{
    const auto check = [&family, steps, &any] { any = checkFamily(family, steps); };
    for (const auto& one : family) on(*one, check);
    check();
}

}
