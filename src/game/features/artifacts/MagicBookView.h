#pragma once
#include "game/features/artifacts/RisePage.h"

namespace game::artifacts
{

// The page of the magic books. One at its maximum shows no button.
class MagicBookView : public RisePage
{
public:
    MagicBookView() : RisePage(MAGIC_BOOKS) {}

protected:
    widgets::SuccessEffect* buildOwn() override;
    void drawOwn(const growth::ArtifactVO& record) override;
    void drawBlessing(const growth::ArtifactVO& record, bool anew) override;
};

}
