#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{

// A number, or any short text, made of images. An image's name is "commons/numbers/", the style and the character.
class DigitalGroup : public engine::Box
{
public:
    // w and h: the size of a digit. `unit` 2: more than four digits are shown in 万, more than eight in 亿, cut and not rounded.
    explicit DigitalGroup(float w = 32, float h = 32, int unit = 1);

    enum Sign { NONE, PLUS, MINUS };
    void updateDigital(const std::string& text, int sign = NONE, const std::string& style = "num_1_");

    // Counts from the number shown to this one. start() shows a number at once, as for another hero.
    void countTo(double number, const std::string& style = "num_3_", double seconds = 1.5);
    void start(double number, const std::string& style = "num_3_");

private:
    engine::Point _digitSize;
    int _unit;
    double _number = 0;
};

}
