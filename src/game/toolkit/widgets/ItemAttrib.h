#pragma once
#include "engine/base/Injector.h"
#include "engine/controls/ScrollContainer.h"

namespace engine
{
class Label;
}
namespace game
{
class BagVO;
}
namespace game::tips
{
class ItemTipsAttribute;
class ItemTipsFormattingModel;
}

namespace game::widgets
{

// The attributes of an item of any kind, and its description below a line. What does not fit scrolls.
class ItemAttrib : public engine::ScrollContainer
{
public:
    ItemAttrib();
    void updateData(BagVO& cell); // writes the cell's tip anew
    void setSize(float width, float height) override;

private:
    tips::ItemTipsAttribute* _attributes;
    engine::Control* _line;
    engine::Label* _description;
    engine::Inject<tips::ItemTipsFormattingModel> _texts;
};

using PlayerAttrib = ItemAttrib;

}
