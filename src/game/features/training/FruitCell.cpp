/*
 * Shows one fruit for one hero: how much was eaten, the bonus from it, and a button that fits the
 * state. refresh() works all this out again when the fruit signals a change, and keeps _leftToEat
 * for the button that uses ten. The cell changes no counts itself: use() passes the wish to the
 * page's signal.
 */
#include "game/features/training/FruitCell.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/HeroTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::training
{

using namespace engine;

FruitCell::FruitCell(ViewSignal& page, heroes::DevilFruitVO& fruit, heroes::HeroVO& hero) : _page(page), _fruit(&fruit), _hero(&hero)
{
    buildOnce("herodevilFruit3");
    write("fruitName", fruit.tbl->fruitName);
    _bar = place("fills", ui::ControlFactory::progressBar(0, 0, false, false, 0, {4, 2, 4, 2}));
    auto* icon = place<cells::ItemGrid64>("fruitIcon", false, false);
    // Both switches are set before the item, so that they already hold when it is first shown.
    icon->showItemCount = false;
    icon->showIconOnDeleted = true;
    icon->setVo(fruit.bag);

    auto* one = get<Button>("btnUse");
    one->triggered.add(this, [this](Button&) { use(1); });
    // Holding the button uses one fruit every 250 ms. The first use comes after that interval, not
    // at once.
    one->longPressed.add(this, [this](Button&) {
        _repeated = false;
        _repeat = every(Milliseconds(250), [this] {
            _repeated = true;
            use(1);
        });
    });
    one->touched.add(this, [this, one](const Touch& touch) {
        if (touch.phase != Touch::ENDED) return;
        // Read before stop() ends the repeat. Released 100 ms after the long press began, the
        // button still uses one fruit; a cancelled touch or a release outside it uses none.
        const bool early = _repeat && !_repeated && !touch.cancelled && one->hit(touch.on(*one));
        stop(_repeat);
        if (early) use(1); // held too long for a tap, but released before the first repeat
    });
    // The smallest bound wins: with 25 held and 4 left to eat, it uses 4.
    get<Button>("btnUse10")->triggered.add(this, [this](Button&) { use(std::min({held(), 10, _leftToEat})); });
    get<Button>("btnGet")->triggered.add(
        this, [this, item = fruit.tbl->itemId](Button&) { _page.dispatch(ViewSignal::TYPE_QUICKLY_GET_ITEM, item); });

    fruit.signal.add(this, [this](int, const Payload&) { refresh(); });
    // Fills the cell at once, before the fruit has signalled anything.
    refresh();
}

void FruitCell::showBtnTen(bool ten)
{
    _usesTen = ten;
    refresh();
}

int FruitCell::held() const
{
    // A missing fruit or bag entry counts as none held.
    return _fruit && _fruit->bag ? _fruit->bag->itemCount() : 0;
}

void FruitCell::refresh()
{
    if (!_fruit || !_hero) return;
    const tables::TBLHeroDevilFruitVO& row = *_fruit->tbl;
    const auto record = _hero->entity.dicDevilFruit.find(row.fruitId); // missing until the server has named this fruit
    const int eaten = record == _hero->entity.dicDevilFruit.end() ? 0 : std::max(record->second->value(), 0);
    // The cap depends on the hero's quality, and a negative one counts as 0.
    const int cap = std::max(row.upperLimit[_hero->heroQuality()], 0);
    const double gain = row.propValue * eaten;
    _leftToEat = cap - eaten;
    write("lbl", text(eaten, "/", cap));
    // Either a percentage or a whole number with the fraction cut off: 2.5 × 3 = 7.5 is shown as
    // 7.
    write("fruitProp", text(row.propName, " +", row.propShow ? StringFormatting::formatPercentage(gain) : text(std::trunc(gain))));
    // A cap of 0 leaves the bar empty and avoids a division by 0.
    _bar->setValue(cap ? double(eaten) / cap : 0);

    // Being full goes before lacking: at 20 of 20 the use button stays, disabled, even if none are
    // held. The button to get more appears only while more can be eaten.
    const bool full = _leftToEat <= 0, lacking = !full && held() <= 0;
    get("btnGet")->setVisible(lacking);
    get("btnUse")->setVisible(!lacking && !_usesTen);
    get("btnUse10")->setVisible(!lacking && _usesTen);
    for (const char* button : {"btnUse", "btnUse10"}) get(button)->setEnabled(!full);
    // Ends a repeat that is still running, or a held button would go on asking for uses.
    if (full || lacking) stop(_repeat);
}

void FruitCell::use(int count)
{
    if (!_fruit) return;
    // The count travels in the fruit's row, since the payload is the fruit itself. It must be set
    // before the dispatch.
    _fruit->tbl->useCount = count;
    _page.dispatch(ViewSignal::TYPE_BTN_USE, _fruit.get());
}

}
