#pragma once
#include "engine/controls/Box.h"
#include "engine/text/TextStyle.h"

namespace engine
{

class Button;
class Panel;

// One page with every control in every state and every text style, all alive, for tests and benchmarks. Wants the theme to be
// installed.
class Gallery : public Box
{
protected:
    void initialize() override;

private:
    Panel* addPanel(const char* title, const Rect& at);
    void showButtons(Box& box);
    void showToggles(Box& box);
    void showTexts(Box& box);
    void showBars(Box& box);
    void showLists(Box& box);
    void ask();

    StyleSheet _styles;
};

}
