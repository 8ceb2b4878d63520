/*
 * Edits one line of text with a caret, a selection and text that an input method is still
 * composing. Typing, keys and touches end in insert(), composing() or moveCaret(); what alters the
 * shown text drops its layout, and laidOut() makes it again on demand. Caret and anchor are
 * indices into the committed text, but the layout also contains the composed part, so the two
 * agree only while nothing is being composed. Having the focus makes the caret blink and has
 * touches on the whole stage watched.
 */
#include "engine/text/TextInput.h"

#include "engine/base/Loop.h"
#include "engine/base/Utf8.h"
#include "engine/io/Clipboard.h"
#include "engine/text/TextDrawing.h"
#include "engine/text/TextLayout.h"

namespace engine
{

static constexpr Colour SELECTION = 0x4a78c8;
static constexpr double DOUBLE_TAP = 0.4; // seconds
static constexpr float STEADY = 4;        // points that a finger may stray without selecting

struct TextInput::Inner {
    std::u32string text, composed; // `composed` is what the input method has not committed yet; it stands in the selection's place
    size_t caret = 0, anchor = 0;  // the selection lies between them
    size_t composedCaret = 0;
    size_t maxChars = 0;
    size_t dropped = 0; // characters for which there was no room
    bool selectable = true, focused = false, caretShown = false;
    TextStyle style;
    Padding padding;
    std::string prompt;
    std::optional<TextStyle> promptStyle;
    float promptAlpha = 0.5f;
    TimerId blink = 0;
    double touchTime = -1; // when the last touch began; -1: never
    Point touchStart;      // of the last touch
    bool fingerSelects = true;

    std::optional<TextLayout> textLayout, promptLayout;
    TextDrawing textDrawing, promptDrawing;
    float left = 0; // of the text, within the room for it; below 0 when it has scrolled

    size_t from() const { return std::min(caret, anchor); }
    size_t to() const { return std::max(caret, anchor); }
    // The composed text begins where the selection did. With the selection from 1 to 3 and the
    // composed caret at 2, the caret is shown at 3.
    size_t shownCaret() const { return composed.empty() ? caret : from() + composedCaret; }

    const TextLayout& laidOut()
    {
        if (textLayout) return *textLayout;
        RichText rich;
        rich.text = text;
        TextStyle plain = style;
        plain.marginLeft = plain.marginRight = 0; // the padding does that
        TextStyle open = plain;
        open.underline = true;
        if (!composed.empty()) {
            // Replaces the selection only in this copy; `text` stays as it is until the input
            // method commits. "abcd" with 1 to 3 selected and "xyz" composed shows "axyzd", with
            // runs that end at 1, 4 and 5, the middle one underlined.
            rich.text.replace(from(), to() - from(), composed);
            rich.runs = {{from(), plain}, {from() + composed.size(), open}};
        }
        rich.runs.push_back({rich.text.size(), plain});
        rich.paragraphs = {{0, rich.text.size(), plain}};
        textDrawing.forget();
        // All text passes through oneLine() and has no line feeds, so the callers use
        // lines.front() alone.
        return textLayout.emplace(rich);
    }
    const TextLayout& promptLaidOut()
    {
        if (!promptLayout) {
            promptLayout.emplace(RichText::plain(prompt, promptStyle.value_or(style)));
            promptDrawing.forget();
        }
        return *promptLayout;
    }
    // A line that fits is aligned; a longer one scrolls until the caret is visible.
    void place(float room)
    {
        // Below 1 the bounds of the inner clamp would be in the wrong order.
        room = std::max(1.f, room);
        const TextLayout& layout = laidOut();
        const TextLayout::Line& line = layout.lines.front();
        const float caretAt = layout.caret(line, shownCaret());
        // The inner clamp brings the caret into view, the outer one leaves no gap at either end;
        // the 1 is room for the caret behind the last character. With a room of 100, a line of 150
        // and the caret at its end, `left` goes from 0 to -51 and the caret stands at 99.
        if (line.width <= room)
            left = std::round(line.left(room));
        else
            left = std::clamp(std::clamp(left, -caretAt, room - caretAt - 1), room - line.width - 1, 0.f);
        // Without the focus, a long text shows its beginning.
        if (!focused && line.width > room) left = 0;
    }
    enum Direction { BACKWARD, FORWARD };
    // The caret's next index in this direction; characters that are drawn as one glyph are passed together.
    size_t next(Direction direction)
    {
        // If glyphs begin at the characters 0, 1, 2 and 4, the caret goes from 2 to 4 and back,
        // never to 3. Without a glyph in that direction it goes to the end or the start of the
        // text. Not for use while composing, as the glyphs then count other characters than
        // `caret`.
        const bool forward = direction == FORWARD;
        size_t found = forward ? text.size() : 0;
        for (const TextLayout::Glyph& g : laidOut().glyphs) {
            if (forward && g.character > caret) return g.character;
            if (!forward && g.character < caret) found = g.character;
        }
        return found;
    }
    Rect room(const Control& control) const
    {
        return {padding.left, padding.top, control.width() - padding.left - padding.right, control.height() - padding.top - padding.bottom};
    }
    // The text's line within the control.
    Rect line(const Control& control)
    {
        // place() comes first, as the result depends on the `left` that it sets.
        const Rect all = room(control);
        place(all.width);
        const float height = laidOut().lines.front().height;
        return {all.x + left, std::round(all.y + (all.height - height) / 2), laidOut().lines.front().width, height};
    }
    Rect caretIn(const Control& control)
    {
        const Rect at = line(control);
        // The caret grows with the font, 2 wide at a size of 28, and is never thinner than 1.
        return {std::round(at.x + laidOut().caret(laidOut().lines.front(), shownCaret())), at.y, std::max(1.f, std::round(style.size / 14)),
                at.height};
    }
};

TextInput::TextInput(const TextStyle& style, Themed themed) : _inner(std::make_unique<Inner>())
{
    _inner->style = style;
    touched.add(this, &TextInput::onTouched);
    Theme::apply(*this, themed);
}

TextInput::~TextInput() = default;

std::string TextInput::text() const
{
    return toUtf8(_inner->text);
}

// The text's characters, without line breaks and other control characters.
static std::u32string oneLine(std::string_view text)
{
    std::u32string characters = toCharacters(text);
    std::erase_if(characters, [](char32_t c) { return c < ' ' || c == 0x7f; });
    return characters;
}

void TextInput::setText(std::string_view text)
{
    std::u32string characters = oneLine(text);
    // Equal text leaves the caret alone and sends no textChanged, so a listener may set the text
    // that it has just been told of without starting a loop.
    if (characters == _inner->text) return;
    _inner->text = std::move(characters);
    _inner->composed.clear();
    _inner->caret = _inner->anchor = _inner->text.size();
    _inner->dropped = 0;
    edited();
}

void TextInput::edited()
{
    // The old layout must go before anything asks for the size again. Listeners are called last,
    // when text, caret and layout agree.
    _inner->textLayout.reset();
    sizeChanged();
    showCaret();
    textChanged.dispatch(*this);
}

void TextInput::setMaxChars(size_t characters)
{
    // Holds for later insertions only: the present text is not shortened, and setText() ignores
    // it. 0 means no limit.
    _inner->maxChars = characters;
}

void TextInput::setSelectable(bool selectable)
{
    _inner->selectable = selectable;
    // Moving the caret to where it is ends the selection.
    if (!selectable) moveCaret(_inner->caret, false);
}

void TextInput::setEnabled(bool enabled)
{
    Control::setEnabled(enabled);
    if (!enabled && _inner->focused) stage()->setFocus(nullptr);
}

const TextStyle& TextInput::style() const
{
    return _inner->style;
}

void TextInput::setStyle(const TextStyle& style)
{
    _inner->style = style;
    _inner->textLayout.reset();
    // The prompt uses this style, too, as long as it has none of its own.
    _inner->promptLayout.reset();
    sizeChanged();
}

void TextInput::setPadding(const Padding& padding)
{
    _inner->padding = padding;
    sizeChanged();
}

void TextInput::setPrompt(std::string prompt)
{
    _inner->prompt = std::move(prompt);
    _inner->promptLayout.reset();
    sizeChanged();
}

void TextInput::setPromptStyle(const TextStyle& style, float alpha)
{
    _inner->promptStyle = style;
    _inner->promptAlpha = alpha;
    _inner->promptLayout.reset();
    sizeChanged();
}

void TextInput::select(size_t from, size_t to)
{
    // `to` may lie before `from`; the caret then stands at the left end of the selection. Both are
    // limited to the text's length, and if the text is not selectable, only the caret moves.
    _inner->anchor = std::min(from, _inner->text.size());
    moveCaret(to, true);
}

void TextInput::selectAll()
{
    select(0, _inner->text.size());
}

std::string TextInput::selectedText() const
{
    return toUtf8(std::u32string_view(_inner->text).substr(_inner->from(), _inner->to() - _inner->from()));
}

Point TextInput::measure() const
{
    // Counts the prompt even when it is hidden, so the control does not become smaller than its
    // prompt when typing begins.
    const Point text = _inner->laidOut().size, prompt = _inner->promptLaidOut().size, background = Control::measure();
    const Padding& p = _inner->padding;
    return {std::max(background.x, std::max(text.x, prompt.x) + p.left + p.right),
            std::max(background.y, std::max(text.y, prompt.y) + p.top + p.bottom)};
}

void TextInput::draw(Painter& painter, const Look& look)
{
    Control::draw(painter, look);
    Inner& in = *_inner;
    const Rect room = in.room(*this), line = in.line(*this);
    // From here on the way must lead to popClip().
    if (room.empty() || !painter.pushClip(look, {room.x, 0, room.width + 1, height()})) return; // the caret may stand at the very end

    const auto at = [&](float x, float y) {
        Look moved = look;
        moved.matrix = look.matrix * Matrix{1, 0, 0, 1, x, y};
        return moved;
    };
    const TextLayout& layout = in.laidOut();
    // Painted before the text so that it lies behind the glyphs. While something is composed, it
    // stands in the selection's place, and the indices would not fit the layout.
    if (in.focused && in.composed.empty() && in.caret != in.anchor) {
        Look selection = look;
        selection.tint = SELECTION;
        const float from = layout.caret(layout.lines.front(), in.from()), to = layout.caret(layout.lines.front(), in.to());
        painter.fill(selection, {line.x + from, line.y, to - from, line.height});
    }
    bool rests = true;
    // Composed text has glyphs as well, so the prompt goes away before anything is committed.
    if (layout.glyphs.empty()) {
        const TextLayout& prompt = in.promptLaidOut();
        Look faint = at(room.x, std::round(room.y + (room.height - prompt.size.y) / 2));
        faint.alpha *= in.promptAlpha;
        rests = in.promptDrawing.draw(painter, faint, prompt, room.width);
    } else {
        // `left` has already aligned the line, so it gets its own width as the room.
        rests = in.textDrawing.draw(painter, at(line.x, line.y), layout, line.width);
    }
    if (in.caretShown) {
        Look caret = look;
        caret.tint = in.style.colour;
        painter.fill(caret, in.caretIn(*this));
    }
    painter.popClip();
    if (!rests) changed();
}

void TextInput::focusGained()
{
    _inner->focused = true;
    stage()->touched.add(this, &TextInput::onStageTouched);
    showCaret();
    focusChanged.dispatch(*this, true);
}

void TextInput::focusLost()
{
    // Must be false before composing() and showCaret(), which would otherwise start the blinking
    // again.
    _inner->focused = false;
    _inner->dropped = 0;
    stage()->touched.remove(this, &TextInput::onStageTouched);
    // Discards what has not been committed.
    composing({}, 0, 0);
    showCaret();
    focusChanged.dispatch(*this, false);
}

// Restarts the blinking with a visible caret, so that the player sees where it has moved.
void TextInput::showCaret()
{
    // Stops the last timer before starting another, so that no two of them turn the caret on and
    // off.
    stop(_inner->blink);
    _inner->caretShown = _inner->focused;
    if (_inner->caretShown)
        _inner->blink = every(Milliseconds(500), [this] {
            _inner->caretShown = !_inner->caretShown;
            changed();
        });
    changed();
}

void TextInput::moveCaret(size_t to, bool selecting)
{
    _inner->caret = std::min(to, _inner->text.size());
    if (!selecting || !_inner->selectable) _inner->anchor = _inner->caret;
    // After a move, Backspace deletes from the text again instead of counting down dropped
    // characters.
    _inner->dropped = 0;
    showCaret();
}

// Replaces the selection with as much of the text as `maxChars` allows.
void TextInput::insert(std::u32string_view text)
{
    Inner& in = *_inner;
    const size_t kept = in.text.size() - (in.to() - in.from());
    if (in.maxChars) {
        // The selection makes room: with a limit of 10, 9 characters and 2 of them selected, 7 are
        // kept and 3 fit, so of 5 new ones 2 are dropped. The minimum keeps the subtraction from
        // going below 0 when the text is already longer than the limit.
        const size_t room = in.maxChars - std::min(in.maxChars, kept);
        in.dropped += text.size() - std::min(text.size(), room);
        text = text.substr(0, room);
    }
    // An empty text deletes the selection; if there is none either, nothing has changed and no
    // listener is called.
    if (text.empty() && in.from() == in.to()) return;
    const size_t from = in.from();
    in.text.replace(from, in.to() - from, text);
    in.caret = in.anchor = from + text.size();
    edited();
}

void TextInput::typed(std::string_view text)
{
    // The committed text takes the place of the composed one, which would otherwise be shown
    // beside it.
    composing({}, 0, 0);
    const std::u32string characters = oneLine(text);
    if (!characters.empty()) insert(characters);
}

void TextInput::composing(std::string_view text, size_t cursor, size_t)
{
    // typed() and focusLost() call this with nothing composed as well; the layout is then kept.
    if (text.empty() && _inner->composed.empty()) return;
    _inner->composed = oneLine(text);
    // Limited after oneLine(), which may have made the text shorter than the cursor's index.
    _inner->composedCaret = std::min(cursor, _inner->composed.size());
    _inner->textLayout.reset();
    sizeChanged();
    showCaret();
}

bool TextInput::isComposing() const
{
    return !_inner->composed.empty();
}

void TextInput::keyPressed(const Key& key)
{
    Inner& in = *_inner;
    // Until the composed text is committed or discarded, keys do not touch the committed text.
    if (isComposing()) return;
    const auto is = [&](std::string_view name) { return key.name == name; };
    const bool selected = in.from() != in.to();
    // Without shift, an arrow key only ends the selection, with the caret at that side of it; with
    // shift, the anchor stays and the selection changes.
    if (is("Left"))
        moveCaret(selected && !key.shift ? in.from() : in.next(Inner::BACKWARD), key.shift);
    else if (is("Right"))
        moveCaret(selected && !key.shift ? in.to() : in.next(Inner::FORWARD), key.shift);
    else if (is("Home"))
        moveCaret(0, key.shift);
    else if (is("End"))
        moveCaret(in.text.size(), key.shift);
    else if (is("Return") || is("Keypad Enter"))
        entered.dispatch(*this);
    else if (is("Backspace") && in.dropped) {
        --in.dropped; // composing keyboards delete all that they typed, dropped characters too, before they send the word
    } else if (is("Backspace") || is("Delete")) {
        // Selects the neighbouring character, or all those drawn as one glyph with it, so that
        // insert() deletes them like any selection. At the end of the text nothing gets selected
        // and insert() returns at once.
        if (!selected) in.anchor = in.next(is("Delete") ? Inner::FORWARD : Inner::BACKWARD);
        insert({});
    } else if (key.ctrl && is("A"))
        selectAll();
    else if (key.ctrl && (is("C") || is("X")) && selected) {
        Clipboard::setText(selectedText());
        if (is("X")) insert({});
    } else if (key.ctrl && is("V")) {
        typed(Clipboard::text());
        in.dropped = 0; // a keyboard never deletes pasted text in this way
    }
}

Rect TextInput::caretOnStage() const
{
    return stageMatrix() * _inner->caretIn(*this);
}

void TextInput::onTouched(const Touch& touch)
{
    Inner& in = *_inner;
    if (!stage() || !enabled()) return;
    if (touch.phase == Touch::MOVED && in.focused && in.fingerSelects) point(touch);
    if (touch.phase != Touch::BEGAN) return;
    // Remembered before setFocus() changes it.
    const bool had = in.focused;
    point(touch);
    stage()->setFocus(this);                         // after point(), as a listener may select text now
    in.fingerSelects = had || in.caret == in.anchor; // false if a listener has just selected text, so that this finger keeps the selection
}

void TextInput::point(const Touch& touch)
{
    Inner& in = *_inner;
    // The layout's indices include the composed characters and would put the caret in the wrong
    // place.
    if (!in.composed.empty()) return;
    const bool began = touch.phase == Touch::BEGAN;
    const Point finger = touch.on(*this);
    // Only sideways movement counts, from where the finger came down, so a trembling finger does
    // not start a selection.
    if (!began && std::abs(finger.x - in.touchStart.x) < STEADY) return;
    if (began) {
        in.touchStart = finger;
        // Stores this touch's time while taking out the last one's. Touches at 1.0 and 1.3 seconds
        // are a double tap; the -1 at the start never makes one.
        const double now = Loop::current().time(), before = std::exchange(in.touchTime, now);
        if (in.selectable && before >= 0 && now - before < DOUBLE_TAP) return selectAll();
    }
    const TextLayout& layout = in.laidOut();
    // The line's x includes the scrolling, so the difference is a place within the text. A moving
    // finger keeps the anchor where it came down.
    moveCaret(layout.characterAt(layout.lines.front(), finger.x - in.line(*this).x), !began);
}

void TextInput::onStageTouched(const Touch& touch)
{
    // A touch outside this control takes the focus away. It is listened for only between
    // focusGained() and focusLost().
    if (touch.phase == Touch::BEGAN && !holds(touch.target)) stage()->setFocus(nullptr);
}

}
