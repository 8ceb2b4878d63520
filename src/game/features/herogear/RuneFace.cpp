/*
 * Puts a rune's icon, name and attribute into the controls of a document that is already built.
 * The constructor looks up the icon's box, and show finds the labels each time.
 */
#include "game/features/herogear/RuneFace.h"

#include "engine/controls/Label.h"
#include "game/features/herogear/Runes.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::herogear
{

using namespace engine;
using ui::CindralUIParser;

cells::ItemGrid* RuneFace::slotIn(Control& box)
{
    ui::ControlFactory::disposeBackground(box);
    auto* slot = box.make<cells::ItemGridAuto>(box.width(), box.height());
    slot->showItemCount = slot->showTips = false;
    slot->showIconOnDeleted = true;
    return slot;
}

// The number is the end of the names: "1" finds "itemIcon1", an empty one "itemIcon".
RuneFace::RuneFace(Control& document, std::string number) : _document(document), _number(std::move(number))
{
    if (Control* box = CindralUIParser::getControlByName(&document, "itemIcon" + _number)) _slot = slotIn(*box);
}

// Each control is optional, so layouts may leave out any of them. A null cell gives an empty row,
// which is still read.
void RuneFace::show(BagVO* cell)
{
    const RuneRow rune = runeOf(cell);
    if (_slot) _slot->setVo(cell);
    if (auto* name = CindralUIParser::get<Label>(&_document, "itemName" + _number)) name->setText(rune->name);
    if (auto* attribute = CindralUIParser::get<Label>(&_document, "prop" + _number)) attribute->setText(runeText(rune));
}

}
