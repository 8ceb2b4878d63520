/*
 * Turns button presses and typed digits into a page or value, and writes it back to the layout. In
 * Flip each button ends in gotoPage(), which limits the target and dispatches only if the page
 * changes, so first(), before() and after() need no checks of their own. Flip6 limits the value in
 * its button lambdas and in onTyped() instead, since change() stores what it is given. Both store
 * the new state before show() and the dispatch, so listeners read the new number.
 */
#include "game/toolkit/ui/Flip.h"

#include "engine/base/Text.h"
#include "engine/text/TextInput.h"
#include "game/services/core/StringFormatting.h"

namespace game::ui
{

using namespace engine;

Flip::Flip(const std::string& layout, const char* head, const char* left, const char* right, const char* tail)
{
    buildOnce(layout);
    lead(head, &Flip::first);
    lead(left, &Flip::before);
    lead(right, &Flip::after);
    lead(tail, &Flip::maxPage);
    show();
}

void Flip::lead(const char* button, int (Flip::*to)() const)
{
    // The target is worked out at the press, from the page then current. On page 1, before() gives
    // 0, which gotoPage() turns into 1 and drops as no change.
    if (*button) get<Button>(button)->triggered.add(this, [this, to](Button&) { gotoPage((this->*to)()); });
}

void Flip::setMaxPage(int pages)
{
    _maxPage = std::max(1, pages);
    if (_currPage > _maxPage) _currPage = 1;
    show();
}

void Flip::gotoPage(int page)
{
    page = std::clamp(page, 1, _maxPage);
    if (page == _currPage) return;
    _currPage = page;
    show();
    signal.dispatch(ViewSignal::TYPE_FLIP_CHANGE);
}

void Flip::show()
{
    write("lbl", text(_currPage, "/", _maxPage));
}

Flip6::Flip6()
{
    buildOnce("fanye6");
    lead("btn1", [] { return 1; });
    lead("btn2", [this] { return std::max(1, _currValue - 1); });
    lead("btn3", [this] { return _maxValue; });
    lead("btn4", [this] { return std::min(_maxValue, _currValue + 1); });

    auto* label = get<Label>("lbl");
    auto row = std::make_unique<Box>();
    row->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    // The row takes over the label's place, so the label may leave only after its position, size,
    // and parent have been read.
    row->move(label->x(), label->y());
    row->setSize(label->width(), label->height());
    TextStyle style{.size = 16, .colour = 0x19e119, .align = Align::RIGHT};
    _input = row->make<TextInput>(style, UNTHEMED);
    _input->setMaxChars(2);
    _input->setSize(18, row->height());
    _lblMax = row->make<Label>("", UNTHEMED);
    style.align = Align::LEFT;
    _lblMax->setFormat(style);
    label->parent()->add(std::move(row));
    label->removeFromParent();

    _input->textChanged.add(this, &Flip6::onTyped);
    _input->focusChanged.add(this, [](TextInput& input, bool focused) {
        if (focused) input.selectAll();
    });
    show();
}

void Flip6::lead(const char* button, std::function<int()> to)
{
    get<Button>(button)->triggered.add(this, [this, to = std::move(to)](Button&) { change(to()); });
}

void Flip6::change(int value)
{
    if (value == _currValue) return;
    _currValue = value;
    show();
    signal.dispatch(ViewSignal::TYPE_FLIP_CHANGE);
}

void Flip6::onTyped(TextInput&)
{
    const std::string typed = _input->text();
    // Text that show() writes must not count as typed. An emptied field leaves the value alone, so
    // that the player can clear it and type anew.
    if (_settingText || typed.empty()) return;
    const long read = std::strtol(typed.c_str(), nullptr, 10); // "5件" is 5
    const int value = int(std::clamp(read, 1L, long(_maxValue)));
    // The value is stored before show() runs: with a maximum of 20, typing 35 stores 20, and
    // show() then replaces the 35.
    const bool changes = std::exchange(_currValue, value) != value;
    if (read != value) show(); // the number typed was out of range: shows the one that counts
    if (changes) signal.dispatch(ViewSignal::TYPE_FLIP_CHANGE);
}

void Flip6::setCurrValue(int value)
{
    // Stored as given, without a limit: keeping it within 1 and the maximum is up to the caller.
    _currValue = value;
    show();
}

void Flip6::setMaxValue(int value)
{
    value = std::max(1, value);
    if (value == _maxValue) return;
    _maxValue = value;
    // Unlike Flip, which goes back to page 1, this stops at the new maximum: 8 of 10 becomes 5 of
    // 5.
    _currValue = std::min(_currValue, _maxValue);
    show();
}

void Flip6::show()
{
    _settingText = true;
    const double shown = double(_currValue) * step;
    if (Record(_input->text()).number() != shown) _input->setText(StringFormatting::formatDigit(shown)); // rewriting would disturb typing
    _lblMax->setText("/" + StringFormatting::formatDigit(_maxValue));
    _settingText = false;
}

}
