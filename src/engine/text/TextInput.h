#pragma once
#include "engine/controls/Box.h"
#include "engine/controls/Theme.h"
#include "engine/display/Stage.h"
#include "engine/text/TextStyle.h"

namespace engine
{

// One line that the player writes, by keyboard or input method. A touch gives it the focus, a touch elsewhere takes it away.
class TextInput : public Control, public TextTarget
{
public:
    explicit TextInput(const TextStyle& style = {}, Themed themed = THEMED);
    ~TextInput() override;

    std::string text() const;
    void setText(std::string_view text); // may be longer than what can be typed
    void setMaxChars(size_t characters); // limits what can be typed; 0: no limit
    void setSelectable(bool selectable);
    void setEnabled(bool enabled) override;

    const TextStyle& style() const;
    void setStyle(const TextStyle& style);
    void setPadding(const Padding& padding);
    void setPrompt(std::string prompt);                           // shown while there is no text
    void setPromptStyle(const TextStyle& style, float alpha = 1); // without this call: the text's own style, at half opacity

    void select(size_t from, size_t to); // characters; the caret stands at `to`
    void selectAll();
    std::string selectedText() const;

    bool isComposing() const; // whether an input method is composing a word; it then gets the keys

    Signal<TextInput&> textChanged;        // by the player or by setText()
    Signal<TextInput&> entered;            // the player has pressed Return
    Signal<TextInput&, bool> focusChanged; // true if it has the focus now

    void draw(Painter& painter, const Look& look) override;
    std::string shownText() const override { return text(); }

    void focusGained() override;
    void focusLost() override;
    void keyPressed(const Key& key) override;
    void typed(std::string_view text) override;
    void composing(std::string_view text, size_t cursor, size_t length) override;
    Rect caretOnStage() const override;

protected:
    Point measure() const override;

private:
    struct Inner;
    void insert(std::u32string_view text);
    void moveCaret(size_t to, bool selecting);
    void edited(); // call it after each change of the text
    void showCaret();
    void onTouched(const Touch& touch);
    void point(const Touch& touch); // moves the caret there, or selects up to there
    void onStageTouched(const Touch& touch);

    std::unique_ptr<Inner> _inner;
};

}
