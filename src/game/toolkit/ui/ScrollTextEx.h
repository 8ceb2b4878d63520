#pragma once
#include "engine/controls/ScrollContainer.h"

namespace game::ui
{

// Shows the latest lines of a chat or of a list of winners, scrolled to the end. The oldest lines go when there are too many.
class ScrollTextEx : public engine::ScrollContainer
{
public:
    explicit ScrollTextEx(size_t capacity = 32);
    void showText(const std::string& html); // adds a line, unless it is empty
    void clearAll() { removeAll(); }

protected:
    void removeFromStage() override { clearAll(); }
    void arranged() override;

private:
    const size_t _capacity;
    bool _grown = false;
};

}
