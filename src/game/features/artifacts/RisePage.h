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

// Base of the two pages: eight cells, and the chosen one's picture, level, bonuses and price, with a button to start and to stop.
// It raises TYPE_CHANGE_ARTIFACT, TYPE_UPGRADE_START and TYPE_UPGRADE_STOP, each with a record.
class RisePage : public ui::UILayerScreen
{
public:
    const RiseKind& kind;

    void showAll(const growth::ArtifactModel::Family& family); // and chooses the first
    void showRecord(growth::ArtifactVO& record);               // follows it from now on
    void stopUpgrade() { setRising(false); }
    virtual bool buysMissing() { return false; }

protected:
    explicit RisePage(const RiseKind& kind) : kind(kind) {}
    void addToStage() override;

    // What is a page's own.
    virtual widgets::SuccessEffect* buildOwn() = 0; // gives the effect of a new level
    virtual void fillCell(engine::Button&, growth::ArtifactVO&) {}
    virtual void drawOwn(const growth::ArtifactVO& record) = 0;
    virtual void drawBlessing(const growth::ArtifactVO& record, bool anew) = 0; // anew: of another record than before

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
