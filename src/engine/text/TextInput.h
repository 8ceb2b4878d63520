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
    void setMaxChars(size_t characters); // that can be typed; 0: without end
    void setSelectable(bool selectable);
    void setEnabled(bool enabled) override;

    const TextStyle& style() const;
    void setStyle(const TextStyle& style);
    void setPadding(const Padding& padding);
    void setPrompt(std::string prompt);                           // shown while there is no text
    void setPromptStyle(const TextStyle& style, float alpha = 1); // else a faint form of the text's

    void select(size_t from, size_t to); // characters; the caret stands at `to`
    void selectAll();
    std::string selectedText() const;

    bool isComposing() const; // a word, by an input method: then the keys are its own

    Signal<TextInput&> textChanged;        // by the player or by setText()
    Signal<TextInput&> entered;            // with the Return key
    Signal<TextInput&, bool> focusChanged; // whether it has it now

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
    void edited(); // the text is another one
    void showCaret();
    void onTouched(const Touch& touch);
    void point(const Touch& touch); // the caret goes there
    void onStageTouched(const Touch& touch);

    std::unique_ptr<Inner> _inner;
};

}
