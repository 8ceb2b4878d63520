#pragma once
#include "engine/text/TextStyle.h"

namespace engine
{

class TextField;

// How a control shows its text: plain in one style, or as HTML with the classes of a sheet, which must outlive the control.
struct TextFormat {
    TextStyle style;
    const StyleSheet* sheet = nullptr;

    TextFormat() = default;
    TextFormat(const TextStyle& plain) : style(plain) {}
    TextFormat(const StyleSheet& html, const TextStyle& outsideClasses = {}) : style(outsideClasses), sheet(&html) {}

    void show(TextField& field, std::string text) const;
};

}
