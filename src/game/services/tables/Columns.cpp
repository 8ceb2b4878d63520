/*
 * Works out at which byte each column of a row lies by parsing the text of the struct's own
 * declaration, then reads cells by name through those offsets. The constructor builds the sorted
 * column list and find() searches it for each access by name. fieldOf() and inFile() translate
 * between the names in a file and the names of the fields. Cells are reached by an unchecked cast,
 * so the offsets and kinds have to match the real struct exactly.
 */
#include "game/services/tables/Columns.h"

#include <algorithm>
#include <stdexcept>

namespace game::tables
{

std::span<const std::string_view> attributeKeys()
{
    static constexpr std::string_view KEYS[] = {
        "propStre",
        "propDext",
        "propInte",
        "propEndu",
        "attackMin",
        "attackMax",
        "attackSpeed",
        "bangRate",
        "bangDamage",
        "armor",
        "addPhysics",
        "addIce",
        "addFire",
        "addFlash",
        "addPoison",
        "addHoly",
        "addSpriteDamage",
        "addHeadDamage",
        "decIce",
        "decFire",
        "decFlash",
        "decPoison",
        "decHoly",
        "decBackDamage",
        "decFrontDamage",
        "decSpriteDamage",
        "decHeadDamage",
        "incHp",
        "incExp",
        "incCoin",
        "incDropEquipProp",
        "hitRecovery",
        "decDamageRate",
        "decDamageMin",
        "decDamageMax",
        "realDamage",
        "addAbsBangDamage",
        "decAbsBangDamage",
        "addBreakArmorDamage",
        "decBreakArmorDamage",
        "addBreakResistDamage",
        "decBreakResistDamage",
    };
    return KEYS;
}

namespace
{
struct Type {
    std::string_view name;
    Kind kind;
    size_t size, alignment;
};
// The numbered types carry the size of one element, because the constructor makes a column of each
// of their cells. A type that is not listed here makes the constructor throw.
constexpr Type TYPES[] = {
    {"int", Kind::INTEGER, sizeof(int), alignof(int)},
    {"double", Kind::REAL, sizeof(double), alignof(double)},
    {"Text", Kind::TEXT, sizeof(Text), alignof(Text)},
    {"Ints", Kind::INTEGER, sizeof(int), alignof(int)},
    {"Reals", Kind::REAL, sizeof(double), alignof(double)},
    {"Texts", Kind::TEXT, sizeof(Text), alignof(Text)},
    {"Properties", Kind::PROPERTIES, sizeof(Properties), alignof(Properties)},
};

// Gives the part before the first `end` and leaves in `text` what follows it, without leading
// spaces. If `end` does not occur, everything is taken and `text` becomes empty, which is what
// ends the loops of the constructor.
std::string_view takeUntil(std::string_view& text, std::string_view end)
{
    const size_t at = std::min(text.find(end), text.size());
    const std::string_view taken = text.substr(0, at);
    text.remove_prefix(std::min(text.size(), at + end.size()));
    while (text.starts_with(' ')) text.remove_prefix(1);
    return taken;
}
}

// The fields of a plain struct stand in the order of their declaration, each at the next multiple of its alignment.
Columns::Columns(std::string_view declaration, size_t size, std::span<const ShortName> shortNames) : _shortNames(shortNames)
{
    // With 8-byte pointers, "int id, level; Text name;" puts id at 0, level at 4 and name at 8.
    size_t offset = 0;
    while (!declaration.empty()) {
        std::string_view fields = takeUntil(declaration, ";");
        if (fields.starts_with("mutable ")) fields.remove_prefix(8);
        const size_t typeEnd = fields.find_first_of("< ");
        const auto type =
            std::find_if(std::begin(TYPES), std::end(TYPES), [&](const Type& t) { return t.name == fields.substr(0, typeEnd); });
        if (type == std::end(TYPES)) throw std::logic_error("columns: an unknown type: " + std::string(fields));
        // A last number below the first marks a plain field, which gives one column without a
        // number.
        int first = 0, last = -1;
        if (fields[typeEnd] == '<') {
            // "Ints<1, 6> param" is eaten piece by piece: first becomes 1, last becomes 6, and
            // "param" is left for the loop over the names.
            takeUntil(fields, "<");
            first = leadingInteger(takeUntil(fields, ","));
            last = leadingInteger(takeUntil(fields, "> "));
        } else {
            takeUntil(fields, " ");
        }
        while (!fields.empty()) {
            std::string name(takeUntil(fields, ","));
            if (name.ends_with('_')) name.pop_back();
            // Rounds up to a multiple of the alignment: 12 with alignment 8 becomes 16. The cells
            // of one numbered field need no rounding between them, since a type's size is a
            // multiple of its alignment.
            offset = (offset + type->alignment - 1) / type->alignment * type->alignment;
            const auto add = [&](std::string column) {
                _columns.push_back({std::move(column), type->kind, uint32_t(offset)});
                offset += type->size;
            };
            if (last < first) add(name);
            for (int n = first; n <= last; ++n) add(name + std::to_string(n));
        }
    }
    // The fields may end short of the struct's size only by padding, which must be less than the
    // alignment of a double. A larger gap, or an end beyond the struct, means that the offsets are
    // wrong and would read foreign bytes.
    if (offset > size || offset + alignof(double) <= size) throw std::logic_error("columns: the fields lie otherwise than expected");
    // find() uses a binary search and depends on this order. It is an order of texts, so itemId10
    // stands before itemId2.
    std::sort(_columns.begin(), _columns.end(), [](const Column& a, const Column& b) { return a.name < b.name; });
}

const Column* Columns::find(std::string_view name) const
{
    const auto at =
        std::lower_bound(_columns.begin(), _columns.end(), name, [](const Column& c, std::string_view n) { return c.name < n; });
    return at != _columns.end() && at->name == name ? &*at : nullptr;
}

std::string Columns::fieldOf(std::string_view inFile) const
{
    if (_shortNames.empty()) return std::string(inFile);
    // The place where the number at the end begins. For a name of digits only the search gives
    // npos, and adding 1 wraps to 0.
    const size_t digits = inFile.find_last_not_of("0123456789") + 1;
    // With the names of the activity rewards, "i3" splits into "i" and "3" and gives itemId3.
    for (const ShortName& s : _shortNames)
        if (s.inFile == inFile.substr(0, digits)) return std::string(s.field).append(inFile.substr(digits));
    return "";
}

std::vector<Column> Columns::inFile() const
{
    std::vector<Column> all;
    // These columns describe the file and not a struct, so their offset is a mere 0 and must not
    // be used to reach into a row. With short names, a field that has none adds nothing.
    const auto add = [&](std::string_view field, Kind kind) {
        const size_t digits = field.find_last_not_of("0123456789") + 1; // "itemId3" is "i3" in a file with short names
        if (_shortNames.empty()) all.push_back({std::string(field), kind, 0});
        for (const ShortName& s : _shortNames)
            if (s.field == field.substr(0, digits)) all.push_back({std::string(s.inFile).append(field.substr(digits)), kind, 0});
    };
    for (const Column& column : _columns) {
        // A Properties field is no column of the file itself; the attribute keys take its place.
        if (column.kind != Kind::PROPERTIES)
            add(column.name, column.kind);
        else
            for (const auto key : attributeKeys()) add(key, Kind::REAL);
    }
    return all;
}

const Columns& TBLVO::columns() const
{
    // Without columns each find() fails, so a plain TBLVO never gets as far as cell(), which would
    // start from its null cells().
    static const Columns none("", 0);
    return none;
}

engine::Record TBLVO::getPropertyValue(std::string_view name) const
{
    const Column* column = columns().find(name);
    if (!column) return {};
    // The kind tells which type lies at the offset, so each case must ask cell() for exactly that
    // type.
    switch (column->kind) {
    case Kind::INTEGER: return cell<int>(*column);
    case Kind::REAL: return cell<double>(*column);
    case Kind::TEXT: return cell<Text>(*column).isNone() ? engine::Record() : engine::Record(cell<Text>(*column));
    // A Properties field reads as null. The attributes in it cannot be had by their own names here
    // either, since find() knows just the field.
    default: return {};
    }
}

Text TBLVO::getText(std::string_view name) const
{
    const Column* column = columns().find(name);
    return column && column->kind == Kind::TEXT ? cell<Text>(*column) : Text();
}

}
