#pragma once
#include "game/features/artifacts/RiseKind.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::ui
{
class DigitalGroup;
}
namespace game::widgets
{
class MaterialSlot;
class SuccessEffect;
}

namespace game::artifacts
{

class BonusLine;

// Base of the pages of the artifacts and of the magic books: eight cells, and the picture, level, bonuses and price of the chosen one, with
// buttons that start and stop its upgrade. It raises TYPE_CHANGE_ARTIFACT, TYPE_UPGRADE_START and TYPE_UPGRADE_STOP, each with an
// ArtifactVO.
class RisePage : public ui::UILayerScreen
{
public:
    const RiseKind& kind;

    void showAll(const growth::ArtifactModel::Family& family); // also chooses the first record
    void showRecord(growth::ArtifactVO& record);               // also shows its later changes
    void stopUpgrade() { setRising(false); }
    virtual bool buysMissing() { return false; }

protected:
    explicit RisePage(const RiseKind& kind) : kind(kind) {}
    void addToStage() override;

    // What the two pages do differently.
    virtual widgets::SuccessEffect* buildOwn() = 0; // returns the effect that plays at a new level
    virtual void fillCell(engine::Button&, growth::ArtifactVO&) {}
    virtual void drawOwn(const growth::ArtifactVO& record) = 0;
    virtual void drawBlessing(const growth::ArtifactVO& record, bool anew) = 0; // `anew`: the record has just been chosen

    void setRising(bool rising);
    bool rising() const { return _rising; }

private:
    using Lines = std::array<BonusLine*, 5>;
    Lines buildBonus(const std::string& box);
    void buildButton(const char* name, bool starts);
    void addCell(engine::Button& cell, growth::ArtifactVO& record);
    void onRecord(int code, const engine::Payload&);
    void draw();
    void drawBonuses();

    ui::TabBarGroup _cells;
    growth::ArtifactVO* _shown = nullptr; // records last as long as the program
    ui::DigitalGroup* _level = nullptr;
    widgets::MaterialSlot* _material = nullptr;
    widgets::SuccessEffect* _levelUp = nullptr;
    Lines _playerLines{}, _heroLines{};
    bool _rising = false, _hovering = false;
};

}
