#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{

// A number, or any short text, out of pictures: "commons/numbers/", the style, and the character.
class DigitalGroup : public engine::Box
{
public:
    // Unit 2 shortens what has more than four characters by 万, and by 亿 above eight; it cuts and never rounds.
    explicit DigitalGroup(float w = 32, float h = 32, int unit = 1);

    enum Sign { NONE, PLUS, MINUS };
    void updateDigital(const std::string& text, int sign = NONE, const std::string& style = "num_1_");

    // Counts on from the number that it shows; one that belongs to another record is to start at once.
    void countTo(double number, const std::string& style = "num_3_", double seconds = 1.5);
    void start(double number, const std::string& style = "num_3_");

private:
    engine::Point _size;
    int _unit;
    double _number = 0;
};

}
