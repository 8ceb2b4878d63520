/*
 * Builds the page that artifacts and magic books share and keeps it in step with the chosen
 * record. Presses only raise events with a record; the mediator decides, and answers through
 * `showRecord` or `stopUpgrade`. `_shown` is null until the first `showRecord`, and the drawing
 * methods use it unchecked, so they must not run earlier. After that the page listens to the shown
 * record and redraws what each change touches.
 */
#include "game/features/artifacts/RisePage.h"

#include "engine/base/Text.h"
#include "game/features/artifacts/BonusLine.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/widgets/Floating.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/SuccessEffect.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::artifacts
{

using namespace engine;
using growth::ArtifactVO;

static constexpr size_t CELLS = 8;

void RisePage::addToStage()
{
    build(kind.layout);
    _shown = nullptr;
    _hovering = false;
    _level = place<ui::DigitalGroup>(kind.level, 14, 20);
    _material = widgets::MaterialSlot::in(*get(kind.material));
    _material->show(false);
    _playerLines = buildBonus(kind.playerBonus);
    _heroLines = buildBonus(kind.heroBonus);
    _levelUp = buildOwn();
    buildButton(kind.start, true);
    buildButton(kind.stop, false);
    setRising(false);
    widgets::keepFloating(*get(kind.picture), kind.floatsBy);
    // Must come last: the mediator answers with `showAll`, which draws into the controls built
    // above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

// Each label of the layout gives a bonus line its place and text format and is then emptied, so
// that its own text does not show through.
RisePage::Lines RisePage::buildBonus(const std::string& box)
{
    tips<ui::DescTips>(box + ".tips", widgets::helpText(kind.helpRow));
    Lines lines;
    for (int n = 0; BonusLine * &line : lines) {
        // Numbers start at 1: the artifacts' first box gives "scrditu1.lbl1" to "scrditu1.lbl5".
        const std::string label = text(box, ".", kind.bonusLine, ++n);
        write(label, "");
        line = place<BonusLine>(label, get<Label>(label)->format());
        line->show(nullptr, false);
    }
    return lines;
}

void RisePage::buildButton(const char* name, bool starts)
{
    auto* button = get<Button>(name);
    button->triggered.add(this, [this, starts](Button&) {
        if (!_shown) return;
        // Swapped before the event goes out, because the mediator may refuse the start and call
        // `stopUpgrade` while handling it. In the other order the stop button would be left
        // showing with no upgrade running.
        setRising(starts);
        signal.dispatch(starts ? ViewSignal::TYPE_UPGRADE_START : ViewSignal::TYPE_UPGRADE_STOP, _shown);
    });
    // While a mouse pointer is over the button, the bonuses show what the next level adds.
    button->touched.add(this, [this](const Touch& touch) {
        if (touch.phase != Touch::HOVER && touch.phase != Touch::LEFT) return;
        _hovering = touch.phase == Touch::HOVER;
        if (_shown) drawBonuses();
    });
}

// Changes only the buttons and the flag; the timer belongs to the mediator.
void RisePage::setRising(bool rising)
{
    _rising = rising;
    get(kind.start)->setVisible(!rising);
    get(kind.stop)->setVisible(rising);
}

void RisePage::showAll(const growth::ArtifactModel::Family& family)
{
    _cells.clearAll();
    // The shorter of the two counts wins: three records fill cells 1 to 3, and of ten only the
    // first eight get a cell.
    for (size_t i = 0; i < std::min(family.size(), CELLS); ++i) addCell(*get<Button>(text(kind.cell, i + 1)), *family[i]);
    if (family.empty()) return;
    _cells.setSelected(0);
    signal.dispatch(ViewSignal::TYPE_CHANGE_ARTIFACT, family.front().get());
}

void RisePage::addCell(Button& cell, ArtifactVO& record)
{
    _cells.addButton(&cell);
    cell.triggered.add(this, [this, &record](Button&) {
        signal.dispatch(ViewSignal::TYPE_CHANGE_ARTIFACT, &record);
        // Relies on the mediator having handled the event by now. If it accepted the record,
        // `showRecord` has made it `_shown`; if not, the selection goes back to the tab before.
        if (_shown != &record) _cells.setSelected(_cells.oldSelected()); // it cannot be chosen yet
    });
    auto* glow = cell.add(std::make_unique<ui::EffectMovieClip>(), 0);
    glow->setName("startlevel");
    // Otherwise the glow could take the presses meant for the cell.
    glow->setTouchable(false);
    glow->setSize(cell.height(), cell.height()); // around the picture at its left end
    record.canUpgrade.follow(glow, [glow](bool can) {
        if (can)
            glow->setMovieClip("startlevel", true, 2);
        else
            glow->stop();
    });
    fillCell(cell, record);
}

void RisePage::showRecord(ArtifactVO& record)
{
    // Without this, changes of the record shown before would still redraw the page. It also keeps
    // a record that is chosen twice from being listened to twice.
    if (_shown) _shown->signal.remove(this, &RisePage::onRecord);
    _shown = &record;
    record.signal.add(this, &RisePage::onRecord);
    draw();
    drawBlessing(record, true);
}

void RisePage::onRecord(int code, const Payload&)
{
    // A change of value redraws only the progress, and a change of the material's count redraws
    // all but the progress. A new level, like any other code, redraws both, and it alone plays the
    // effect.
    if (code != VOSignal::TYPE_ARTIFACT_VALUE_CHANGE) draw();
    if (code != VOSignal::TYPE_ARTIFACT_ITEM_CHANGE) drawBlessing(*_shown, false);
    if (code == VOSignal::TYPE_ARTIFACT_LEVEL_CHANGE) _levelUp->play();
}

void RisePage::draw()
{
    _level->start(_shown->level(), "num_11_");
    _material->show(_shown->base && !_shown->isMax());
    _material->setItem(_shown->itemVO, _shown->base->itemNum);
    drawBonuses();
    drawOwn(*_shown);
}

void RisePage::drawBonuses()
{
    const auto fill = [this](const Lines& lines, const std::vector<growth::ArtifactPropVO>& bonuses) {
        // Lines beyond the bonuses get null and hide: with three bonuses, the last two of the five
        // lines vanish.
        for (size_t i = 0; i < lines.size(); ++i) lines[i]->show(i < bonuses.size() ? &bonuses[i] : nullptr, _hovering);
    };
    fill(_playerLines, _shown->vecPlayerProp);
    fill(_heroLines, _shown->vecHeroProp);
}

}
