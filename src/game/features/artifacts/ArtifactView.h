#pragma once
#include "game/features/artifacts/RisePage.h"

namespace engine
{
class ProgressBar;
}

namespace game::artifacts
{

// The page of the artifacts. Each has a skill. An upgrade costs material and silver; what is missing may be bought with diamonds.
class ArtifactView : public RisePage
{
public:
    ArtifactView() : RisePage(ARTIFACTS) {}
    bool buysMissing() override;

protected:
    widgets::SuccessEffect* buildOwn() override;
    void fillCell(engine::Button& cell, growth::ArtifactVO& record) override;
    void drawOwn(const growth::ArtifactVO& record) override;
    void drawBlessing(const growth::ArtifactVO& record, bool anew) override;

private:
    widgets::MaterialSlot* _silver = nullptr;
    engine::ProgressBar* _bar = nullptr;
};

}
