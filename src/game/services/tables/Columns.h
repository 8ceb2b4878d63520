#pragma once
#include "engine/base/Record.h"
#include "game/services/tables/Cells.h"

#include <cstdint>
#include <span>
#include <vector>

namespace game::tables
{

// One attribute and its amount.
struct PropertyValue {
    std::string_view key;
    double value;
};
using Properties = std::vector<PropertyValue>;

// The keys of the 42 attributes.
std::span<const std::string_view> attributeKeys();

enum class Kind : uint8_t { INTEGER, REAL, TEXT, PROPERTIES, NOT_READ };

struct Column {
    std::string name;
    Kind kind;
    uint32_t offset; // bytes from the beginning of the struct that COLUMNS() declares
};

// A short column name in the file: "i" for "itemId" makes column i3 fill itemId3. In a table with short names, no other column is read.
struct ShortName {
    std::string_view inFile, field;
};

// The columns of one row type, by name. They are read from the declaration of its struct, so that a column is written once.
class Columns
{
public:
    Columns(std::string_view declaration, size_t size, std::span<const ShortName> shortNames = {});

    const Column* find(std::string_view name) const;
    std::string fieldOf(std::string_view inFile) const; // what a column of the file fills: a field, or an attribute
    std::span<const Column> all() const { return _columns; }
    std::vector<Column> inFile() const; // the columns that the file may have, with their names there

private:
    std::vector<Column> _columns; // in the order of their names
    std::span<const ShortName> _shortNames;
};

// Declares the columns of a table: plain fields of the types int, double, Text, Ints<>, Reals<>, Texts<>, and Properties, which collects
// the columns that are named after attributes. A "_" at the end of a field is not part of the column's name.
//   COLUMNS(RefineColumns, int quality, costCoin; double basePercent; Text name;)
#define COLUMNS(type, ...) COLUMNS_EXPANDED(type, __VA_ARGS__)
#define COLUMNS_EXPANDED(type, ...)                                                                                                        \
    struct type {                                                                                                                          \
        __VA_ARGS__                                                                                                                        \
        static constexpr std::string_view DECLARATION = #__VA_ARGS__;                                                                      \
    }

// The 42 attributes as columns. One table declares `armor` by itself, as a double.
#define ATTRIBUTE_COLUMNS_BUT_ARMOR                                                                                                        \
    int propStre, propDext, propInte, propEndu, attackMin, attackMax, attackSpeed, decDamageMin, decDamageMax, hitRecovery, incExp,        \
        realDamage, addAbsBangDamage, decAbsBangDamage, addBreakArmorDamage, decBreakArmorDamage, addBreakResistDamage,                    \
        decBreakResistDamage;                                                                                                              \
    double bangRate, bangDamage, addPhysics, addIce, addFire, addFlash, addPoison, addHoly, addSpriteDamage, addHeadDamage, decDamageRate, \
        decIce, decFire, decFlash, decPoison, decHoly, decBackDamage, decFrontDamage, decSpriteDamage, decHeadDamage, incHp, incCoin,      \
        incDropEquipProp;
#define ATTRIBUTE_COLUMNS                                                                                                                  \
    int armor;                                                                                                                             \
    ATTRIBUTE_COLUMNS_BUT_ARMOR

// Base of the rows. Every row can also be read by column name.
struct TBLVO {
    virtual ~TBLVO() = default;

    virtual const Columns& columns() const; // this base has none
    bool has(std::string_view column) const { return columns().find(column); }
    engine::Record getPropertyValue(std::string_view column) const; // null if the row has no such column, or no text there
    Text getText(std::string_view column) const;                    // no text if the row has no text column of that name

    Text getIcon() const { return getText("icon"); }
    Text getDesc() const { return getText("itemDesc"); }
    Text getName() const { return getText("name"); }
    int getQuality() const { return getPropertyValue("quality").integer(); }
    virtual int getProfession() const { return 0; }

private:
    friend class RowReader;
    virtual void* cells() { return nullptr; } // the struct that COLUMNS() declares
    virtual void derive() {}                  // called when the columns are filled: works out the fields that depend on them
    template<class T>
    const T& cell(const Column& column) const
    {
        return *reinterpret_cast<const T*>(static_cast<const char*>(const_cast<TBLVO*>(this)->cells()) + column.offset);
    }
};

// A row with the columns C.
template<class C, const auto&... SHORT_NAMES>
struct Row : TBLVO, C {
    Row() : C() {}
    static const Columns& type()
    {
        static const Columns columns(C::DECLARATION, sizeof(C), SHORT_NAMES...);
        return columns;
    }
    const Columns& columns() const final { return type(); }

private:
    void* cells() final { return static_cast<C*>(this); }
};

// What a lookup gives: a row, or none. If there is none it is false, and reads as a row of zeros and no texts.
template<class T>
class Found
{
public:
    Found(const T* row = nullptr) : _row(row) {}
    template<std::derived_from<T> Other>
    Found(Found<Other> other) : _row(other)
    {
    }
    operator const T*() const { return _row; }
    const T* operator->() const { return &**this; }
    const T& operator*() const
    {
        static const T NONE{};
        return _row ? *_row : NONE;
    }

private:
    const T* _row;
};

}
