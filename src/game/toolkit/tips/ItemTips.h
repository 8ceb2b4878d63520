#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/tips/ItemTipsParts.h"

namespace game::tips
{

class ItemTipsFormattingModel;

// The tip that fits the item of a cell, for whoever touches the target; none for items of no known kind, and for equipment
// that nobody has yet.
ui::TipsPtr itemTips(engine::DisplayObject* target, BagVO& cell);

// Of the player's equipment, beside what is worn in its place.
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
        engine::Label *desc, *operate;
    };
    static Piece build(engine::Box& panel);
    static void fill(const Piece& piece, const BagVO& cell, bool ranges);

    engine::Box* _secondary = nullptr; // made when there is first something to compare with
    Piece _piece{}, _worn{};
};

// Of all other items, under the name of their kind.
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
    engine::Box* _attributes = nullptr; // with its rule; gone where there are none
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

// Has the texts written anew each time the tip opens. The control key shows what the attributes could have become.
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
