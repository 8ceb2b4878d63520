#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/tips/ItemTipsParts.h"

namespace game::tips
{

class ItemTipsFormattingModel;

// The tip for the item of a cell, which opens at a touch on the target. Null for an item of no known kind, and for an empty cell of the
// player's equipment.
ui::TipsPtr itemTips(engine::DisplayObject* target, BagVO& cell);

// The tip of the player's equipment. Beside it stands what is worn in the same slot, if that is another piece.
class ItemTipsPlayer : public ui::TipsBase
{
public:
    void updateData(bool ranges = false) override;

protected:
    void createTips() override;

private:
    struct Piece {
        engine::Label *inUse, *name;
        ItemTipsCategory* category;
        ItemTipsAttribute* attribute;
        engine::Label* desc;
    };
    static Piece build(engine::Box& panel);
    static void fill(const Piece& piece, const BagVO& cell, bool ranges);

    engine::Box* _secondary = nullptr; // the panel of the worn piece; made when first needed
    Piece _piece{}, _worn{};
};

// The tip of all other items. Its heading names their kind.
class ItemTipsGoods : public ui::TipsBase
{
public:
    explicit ItemTipsGoods(const char* title) : _title(title) {}
    void updateData(bool ranges = false) override;

protected:
    void createTips() override;

private:
    const char* _title;
    ItemTipsCategory* _category = nullptr;
    engine::Box* _attributes = nullptr; // the attributes and the line below them; hidden if the item has none
    ItemTipsAttribute* _attribute = nullptr;
    engine::Label* _desc = nullptr;
};
struct ItemTipsHero : ItemTipsGoods {
    ItemTipsHero() : ItemTipsGoods("佣兵物品") {}
};
struct ItemTipsConsume : ItemTipsGoods {
    ItemTipsConsume() : ItemTipsGoods("消耗品") {}
};
struct ItemTipsRune : ItemTipsGoods {
    ItemTipsRune() : ItemTipsGoods("符文") {}
};

// Updates the texts each time the tip opens. While Ctrl is held down, it shows the ranges from which the attributes were rolled.
class ItemTipsMediator : public engine::Mediator<ui::TipsBase>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void fill();
    engine::Inject<ItemTipsFormattingModel> _texts;
};

}
