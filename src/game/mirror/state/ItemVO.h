#pragma once
#include "game/mirror/state/EntityVO.h"
#include "game/mirror/state/ItemType.h"
#include "game/mirror/state/PropertyVO.h"

namespace game::tables
{
struct TBLItemSourceVO;
}

namespace game
{

using Properties = std::vector<PropertyVO>;

// One item that the player has, or that a screen only shows. Its kind decides the class.
class ItemVO : public EntityVO
{
public:
    std::string userId;
    double itemId = 0, charId = 0;
    int quality = 0, type = 0, typeId = 0, inUse = 0;
    Field<int> itemCount{this, VOSignal::TYPE_ITEM_COUNT};
    Field<int> isLock{this, VOSignal::TYPE_ITEM_DEC_LOCK_CHANGE}; // 1: protected from decomposing

    tables::Found<tables::TBLVO> tbl; // the row of its kind's table

    std::string eName() const override;   // the name in the table, or the record's own if the table lacks the item
    virtual int pos() const { return 0; } // the equipment slot that the item fits; 0 if it fits none
    virtual int gearScore() const { return 0; }
    virtual int rebuiltCount() const { return 0; }
    virtual const Properties& basics() const { return NO_PROPERTIES; }
    virtual const Properties& additional() const { return NO_PROPERTIES; }
    const PropertyVO* getBasicsByKey(std::string_view key) const { return find(basics(), key); }
    const PropertyVO* getAdditionalByKey(std::string_view key) const { return find(additional(), key); }

protected:
    void keys(Keys& k) override;

private:
    static const Properties NO_PROPERTIES;
    static const PropertyVO* find(const Properties& list, std::string_view key);
};

// Equipment of the player's professions.
class ItemPlayerVO : public ItemVO
{
public:
    Field<int> equipGearScore{this, VOSignal::TYPE_EQUIP_GEAR_SCRORE};

    int pos() const override { return _pos; }
    int gearScore() const override { return equipGearScore(); }
    int rebuiltCount() const override { return _rebuiltCount; }
    const Properties& basics() const override { return _propBasics; }
    const Properties& additional() const override { return _propAdditional; }

    void parse(const engine::Record& record) override;
    void updateAddProp(const engine::Record& addProp, int rebuiltCount = -1); // after the item was polished or refined; -1 keeps the count

private:
    void updateGearScore();

    int _pos = 0, _rebuiltCount = 0;
    Properties _propBasics, _propAdditional;
};

// Equipment of heroes: its attributes are those of its table row.
class ItemHeroVO : public ItemVO
{
public:
    int pos() const override { return _equipPos; }
    const Properties& basics() const override { return _propBasics; }
    void parse(const engine::Record& record) override;

private:
    int _equipPos = 0;
    Properties _propBasics;
};

// Consumables and the currencies.
class ItemConsumeVO : public ItemVO
{
public:
    tables::Found<tables::TBLItemSourceVO> source; // where to obtain it
    void parse(const engine::Record& record) override;
};

class ItemRuneVO : public ItemVO
{
public:
    void parse(const engine::Record& record) override;
};

struct VOFactory {
    static std::shared_ptr<ItemVO> createItem(int type); // null for an unknown kind
};

}
