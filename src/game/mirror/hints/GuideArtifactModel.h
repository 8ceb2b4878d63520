#pragma once
#include "game/mirror/hints/HintModel.h"

namespace game::growth
{
class ArtifactModel;
class ArtifactVO;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::hints
{

// Whether an artifact or a magic book can rise. It also sets the `canUpgrade` of each.
class GuideArtifactModel : public HintModel
{
public:
    Flag canArtifact, canMagicBook;
    AnyFlag canUpgrade{&canArtifact, &canMagicBook};

    void init();
    void clearForLogout() { reset({&canArtifact, &canMagicBook}); }

private:
    void watch(const std::vector<std::unique_ptr<growth::ArtifactVO>>& family, std::vector<int> steps, Flag& any);

    engine::Inject<growth::ArtifactModel> _model;
    engine::Inject<tables::StcConstDefineModel> _constants;
};

}
