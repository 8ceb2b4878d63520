#pragma once
#include "engine/controls/Box.h"
#include "engine/text/TextStyle.h"

namespace engine
{

class Button;
class Panel;

// One page with every working control in every state and every text style, for tests and benchmarks. A theme must be installed.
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
