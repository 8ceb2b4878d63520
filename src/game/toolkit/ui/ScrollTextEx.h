#pragma once
#include "engine/controls/ScrollContainer.h"

namespace game::ui
{

// The latest lines of something that goes on: a chat, a list of winners. It shows the end; the oldest lines go when there are
// too many.
class ScrollTextEx : public engine::ScrollContainer
{
public:
    explicit ScrollTextEx(size_t capacity = 32);
    void showText(const std::string& html); // one more line; an empty one is none
    void clearAll() { removeAll(); }

protected:
    void removeFromStage() override { clearAll(); }
    void arranged() override;

private:
    const size_t _capacity;
    bool _grown = false;
};

}
