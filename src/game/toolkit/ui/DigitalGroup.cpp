/*
 * Shows a short text as a row of images and can count from one number to another. pictures() turns
 * the text into name endings, and updateDigital() matches the child images to them one by one.
 * start() and countTo() both go through updateDigital(), and _number holds the value reached so
 * far, so a new count can begin in the middle of an old one.
 */
#include "game/toolkit/ui/DigitalGroup.h"

#include "engine/base/Text.h"
#include "engine/base/Utf8.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::ui
{

using namespace engine;

DigitalGroup::DigitalGroup(float w, float h, int unit) : _digitSize{w, h}, _unit(unit)
{
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
}

// The last parts of the images' names: "p" or "m" for the sign, then the characters, then "10" for 万 or "11" for 亿.
static std::vector<std::string> pictures(const std::string& text, int sign, int unit)
{
    std::vector<std::string> all;
    if (text.empty()) return all;
    if (sign == DigitalGroup::PLUS) all.push_back("p");
    if (sign == DigitalGroup::MINUS) all.push_back("m");
    const std::u32string characters = toCharacters(text);
    // Characters are counted here, so for unit 2 the text should be bare digits, with any sign
    // given in `sign`. "1234" stays whole; "12345" loses 4 characters and shows 1 and 万;
    // "123456789" loses 8 and shows 1 and 亿. At least one character always remains.
    const size_t length = characters.size(), cut = unit != 2 || length <= 4 ? 0 : length <= 8 ? 4 : 8;
    for (size_t i = 0; i < length - cut; ++i) all.push_back(toUtf8(characters.substr(i, 1)));
    if (cut) all.push_back(cut == 4 ? "10" : "11");
    return all;
}

void DigitalGroup::updateDigital(const std::string& text, int sign, const std::string& style)
{
    const std::vector<std::string> shown = pictures(text, sign, _unit);
    // Images beyond the new length go; the others are used again.
    removeAll(shown.size());
    for (size_t i = 0; i < shown.size(); ++i) {
        // The cast is unchecked, so nothing but these images may be added to the group.
        auto* image = i < count() ? static_cast<AsyncImage*>(child(i)) : make<AsyncImage>();
        const std::string index = "commons/numbers/" + style + shown[i];
        // An image that already shows the right character is left alone: going from 129 to 130
        // changes two images, not three.
        if (image->index() == index) continue;
        image->setSize(shown[i] == "10" || shown[i] == "11" ? _digitSize.y : _digitSize.x, _digitSize.y); // 万 and 亿 are as wide as high
        image->setTextureByIndex(index);
    }
}

void DigitalGroup::start(double number, const std::string& style)
{
    // Without this, a count still running would overwrite the new number at its next step.
    stopTweens(*this);
    _number = number;
    updateDigital(text(std::floor(number)), NONE, style);
}

void DigitalGroup::countTo(double number, const std::string& style, double seconds)
{
    // A copy is needed because the tween keeps changing _number. If a count is running, this is
    // the value it has reached, so the display does not jump.
    const double from = _number;
    start(from, style); // ends a count that still runs, and takes the new style
    if (number == from) return;
    // The group is the tween's target, which is how stopTweens(*this) in start() finds it. `style`
    // is captured by value because the caller's string may be gone before the count ends.
    TweenMgr::tweenArray(
        *this, number, from,
        [this, style](double now) {
            // The fraction is kept here and cut off only for display: 41.7 shows 41.
            _number = now;
            updateDigital(text(std::floor(now)), NONE, style);
        },
        seconds);
}

}
