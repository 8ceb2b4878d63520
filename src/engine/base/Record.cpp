/*
 * Stores one dynamic value in 16 bytes: small values sit in the record itself, while long texts,
 * lists and maps live in a heap node that copies share by a count of holders. Readers look into
 * the node directly. Changes go through ownList() or ownMap(), which first copy a shared node so
 * that other records don't see the change. parse() lets a Builder assemble records from the
 * parser's events, and json() walks a record recursively to write it back.
 */
#include "engine/base/Record.h"

#include "engine/base/Text.h"

#include <boost/json/basic_parser_impl.hpp>
#include <charconv>

namespace engine
{

// Kind and length take two bytes and `data` 14; put() and get() use its last eight, which lie at
// offset 8 of the record.
static_assert(sizeof(Record) == 16);

struct Record::TextNode : Node {
    std::string text;
    explicit TextNode(std::string_view t) : text(t) {}
};

struct Record::ListNode : Node {
    std::vector<Record> items;
};

// `sorted` is either empty or lists each entry once, so whatever shifts entries must clear it.
// Look-ups fill it even through a const record, which is why two threads may not read one at once.
struct Record::MapNode : Node {
    std::vector<Entry> entries;
    mutable std::vector<uint32_t> sorted; // indices of the entries, sorted by key; made at the first look-up in a large map

    static constexpr size_t LARGE = 16;

    // The index of the key's entry, or the number of entries if there is none.
    size_t find(std::string_view key) const
    {
        if (entries.size() < LARGE) {
            for (size_t i = 0; i < entries.size(); ++i)
                if (entries[i].key == key) return i;
            return entries.size();
        }
        fillSorted();
        const auto at = place(key);
        return at != sorted.end() && entries[*at].key == key ? *at : entries.size();
    }
    void fillSorted() const
    {
        if (sorted.size() == entries.size()) return;
        sorted.resize(entries.size());
        for (uint32_t i = 0; i < sorted.size(); ++i) sorted[i] = i;
        std::stable_sort(sorted.begin(), sorted.end(), [this](uint32_t a, uint32_t b) { return entries[a].key < entries[b].key; });
    }
    std::vector<uint32_t>::iterator place(std::string_view key) const
    {
        return std::lower_bound(sorted.begin(), sorted.end(), key, [this](uint32_t i, std::string_view k) { return entries[i].key < k; });
    }

    // The key must be absent. Its place in the index is sought before the entry is pushed; an
    // empty index stays empty until a look-up needs it.
    void append(std::string_view key)
    {
        if (!sorted.empty()) sorted.insert(place(key), uint32_t(entries.size()));
        entries.push_back({std::string(key), {}});
    }

    // Of several entries with one key, keeps the value of the last at the index of the first.
    void removeDoubles()
    {
        // Keys a, b, a with values 1, 2, 3 become a = 3, b = 2: merge() moves the 3 to index 0 and
        // marks index 2.
        const size_t count = entries.size();
        std::vector<bool> gone;
        const auto merge = [&](size_t first, size_t later) {
            gone.resize(count);
            entries[first].value = std::move(entries[later].value);
            gone[later] = true;
        };
        if (count < LARGE) {
            for (size_t i = 1; i < count; ++i)
                for (size_t first = 0; first < i; ++first)
                    if (entries[first].key == entries[i].key) {
                        merge(first, i);
                        break;
                    }
        } else {
            fillSorted(); // equal keys keep their order
            // `first` marks the start of a run of equal keys, which is their lowest index; the
            // later ones of the run overwrite its value in turn.
            for (size_t i = 1, first = 0; i < count; ++i)
                if (entries[sorted[first]].key == entries[sorted[i]].key)
                    merge(sorted[first], sorted[i]);
                else
                    first = i;
        }
        // `gone` gets its size at the first merge, so empty means that no key is double, and a
        // filled index stays valid.
        if (gone.empty()) return;
        size_t i = 0;
        std::erase_if(entries, [&](const Entry&) { return gone[i++]; });
        sorted.clear();
    }
};

static const Record nothing;

// Up to 14 bytes are kept inline; a text of 15 goes to a node, marked by LONG. The test for empty
// keeps the null pointer of an empty view away from memcpy.
Record::Record(std::string_view text) : _content{TEXT}
{
    if (text.size() <= sizeof _content.data) {
        _content.length = uint8_t(text.size());
        if (!text.empty()) std::memcpy(_content.data, text.data(), text.size());
    } else {
        _content.length = LONG;
        put(new TextNode(text));
    }
}

Record Record::list(std::initializer_list<Record> items)
{
    return list(std::vector<Record>(items));
}

Record Record::list(std::vector<Record> items)
{
    Record r;
    r.ownList().items = std::move(items);
    return r;
}

Record Record::map(std::initializer_list<Entry> entries)
{
    Record r;
    r.ownMap();
    for (const Entry& e : entries) r.set(e.key, e.value);
    return r;
}

Record Record::map(std::vector<Entry> entries)
{
    Record r;
    MapNode& map = r.ownMap();
    map.entries = std::move(entries);
    map.removeDoubles();
    return r;
}

Record::Record(const Record& other) : _content(other._content)
{
    if (holdsNode()) get<Node*>()->holders.fetch_add(1, std::memory_order_relaxed);
}

Record::Record(Record&& other) noexcept : _content(other._content)
{
    other._content.kind = NOTHING;
}

// Copies before the old content goes, so a record may be assigned one of its own items.
Record& Record::operator=(const Record& other)
{
    if (this != &other) *this = Record(other);
    return *this;
}

Record& Record::operator=(Record&& other) noexcept
{
    Record taken(std::move(other));
    std::swap(_content, taken._content); // the old content is released last: it may hold `other`
    return *this;
}

Record::~Record()
{
    if (holdsNode()) release();
}

// The last holder, who sees a count of 1 before the subtraction, deletes the node. Node has no
// virtual destructor, so the kind must pick the type to delete.
void Record::release()
{
    Node* node = get<Node*>();
    if (node->holders.fetch_sub(1, std::memory_order_acq_rel) != 1) return;
    if (kind() == TEXT) delete static_cast<TextNode*>(node);
    if (kind() == LIST) delete static_cast<ListNode*>(node);
    if (kind() == MAP) delete static_cast<MapNode*>(node);
}

// The record's own list, to be changed. Another kind of value is replaced by an empty list; a node that other records share is copied.
Record::ListNode& Record::ownList()
{
    ListNode* node = kind() == LIST ? static_cast<ListNode*>(get<Node*>()) : nullptr;
    if (!node || node->holders.load(std::memory_order_acquire) > 1) {
        // The items are copied before the share of the old node is given up, after which another
        // holder could free it. Nested nodes are not copied, just held once more.
        auto* own = new ListNode;
        if (node) own->items = node->items;
        *this = Record();
        _content.kind = LIST;
        put(static_cast<Node*>(own));
        node = own;
    }
    return *node;
}

// Works like ownList(). `sorted` is not copied and is made anew when needed.
Record::MapNode& Record::ownMap()
{
    MapNode* node = kind() == MAP ? static_cast<MapNode*>(get<Node*>()) : nullptr;
    if (!node || node->holders.load(std::memory_order_acquire) > 1) {
        auto* own = new MapNode;
        if (node) own->entries = node->entries;
        *this = Record();
        _content.kind = MAP;
        put(static_cast<Node*>(own));
        node = own;
    }
    return *node;
}

bool Record::truth() const
{
    switch (kind()) {
    case NOTHING: return false;
    case TRUTH:
    case INTEGER: return get<int64_t>() != 0;
    case REAL: return get<double>() != 0 && !std::isnan(get<double>());
    case TEXT: return !view().empty();
    default: return true;
    }
}

int Record::integer() const
{
    return int(integer64());
}

int64_t Record::integer64() const
{
    // Integers skip the way through double, which would round some beyond 2^53.
    if (kind() == INTEGER || kind() == TRUTH) return get<int64_t>();
    const double n = number();
    return std::abs(n) < 9.2e18 ? int64_t(n) : 0; // 0 if it does not fit
}

double Record::number() const
{
    return finite().value_or(0);
}

// A text must be a number as a whole, apart from blanks around it: " 3.5 " gives 3.5, while "12px"
// and "" give nullopt. from_chars also reads "inf" and "nan", which isfinite() then rejects.
std::optional<double> Record::finite() const
{
    switch (kind()) {
    case TRUTH:
    case INTEGER: return double(get<int64_t>());
    case REAL: return std::isfinite(get<double>()) ? std::optional(get<double>()) : std::nullopt;
    case TEXT: {
        std::string_view t = view();
        while (!t.empty() && uint8_t(t.front()) <= ' ') t.remove_prefix(1);
        while (!t.empty() && uint8_t(t.back()) <= ' ') t.remove_suffix(1);
        double n = 0;
        const auto [end, bad] = std::from_chars(t.data(), t.data() + t.size(), n);
        return bad == std::errc() && end == t.data() + t.size() && std::isfinite(n) ? std::optional(n) : std::nullopt;
    }
    default: return std::nullopt;
    }
}

std::string Record::text() const
{
    switch (kind()) {
    case NOTHING: return "";
    case TRUTH: return get<int64_t>() ? "true" : "false";
    case INTEGER: return std::to_string(get<int64_t>());
    case REAL: return engine::text(get<double>());
    case TEXT: return std::string(view());
    default: return json();
    }
}

// A short text is viewed inside the record itself, so the view dies with this record even if a
// copy lives on.
std::string_view Record::view() const
{
    if (kind() != TEXT) return {};
    return _content.length == LONG ? std::string_view(static_cast<TextNode*>(get<Node*>())->text)
                                   : std::string_view(_content.data, _content.length);
}

size_t Record::size() const
{
    return kind() == MAP ? entries().size() : items().size();
}

std::span<const Record> Record::items() const
{
    if (kind() != LIST) return {};
    return static_cast<ListNode*>(get<Node*>())->items;
}

std::span<const Record::Entry> Record::entries() const
{
    if (kind() != MAP) return {};
    return static_cast<MapNode*>(get<Node*>())->entries;
}

const Record& Record::operator[](std::string_view key) const
{
    if (kind() != MAP) return nothing;
    const auto& map = *static_cast<MapNode*>(get<Node*>());
    const size_t at = map.find(key);
    return at < map.entries.size() ? map.entries[at].value : nothing;
}

// A negative index from operator[] becomes a huge size_t and so reads as nothing.
const Record& Record::at(size_t index) const
{
    const auto all = items();
    return index < all.size() ? all[index] : nothing;
}

bool Record::has(std::string_view key) const
{
    return kind() == MAP && static_cast<MapNode*>(get<Node*>())->find(key) < entries().size();
}

// `value` is a copy, so r.set("a", r) works on a map: the copy's share makes ownMap() split off a
// new node, and no map ends up inside itself.
Record& Record::set(std::string_view key, Record value)
{
    edit(key) = std::move(value);
    return *this;
}

// Use the reference at once. A later append may move the entries, and once the record is copied, a
// write through it would show in both, as they share the node.
Record& Record::edit(std::string_view key)
{
    MapNode& map = ownMap();
    const size_t at = map.find(key);
    if (at == map.entries.size()) map.append(key);
    return map.entries[at].value;
}

// A record of another kind has already become an empty list when vector::at throws
// std::out_of_range for the index.
Record& Record::edit(size_t index)
{
    return ownList().items.at(index);
}

Record& Record::add(Record item)
{
    ownList().items.push_back(std::move(item));
    return *this;
}

// Tests first, so that a missing key neither copies a shared node nor turns another kind into a
// map. Erasing shifts the later entries, so the index is dropped.
bool Record::remove(std::string_view key)
{
    if (!has(key)) return false;
    MapNode& map = ownMap();
    map.entries.erase(map.entries.begin() + long(map.find(key)));
    map.sorted.clear();
    return true;
}

// Two integers are compared exactly, an integer and a real as doubles. A truth is no number here:
// true differs from 1. Maps may differ in order; as their keys are unique, equal sizes and finding
// each entry in the other suffice.
bool Record::operator==(const Record& other) const
{
    if (isNumber() && other.isNumber()) {
        if (kind() == INTEGER && other.kind() == INTEGER) return get<int64_t>() == other.get<int64_t>();
        return number() == other.number();
    }
    if (kind() != other.kind()) return false;
    switch (kind()) {
    case TRUTH: return truth() == other.truth();
    case TEXT: return view() == other.view();
    case LIST: return std::ranges::equal(items(), other.items());
    case MAP:
        return size() == other.size() &&
               std::ranges::all_of(entries(), [&](const Entry& e) { return other.has(e.key) && other[e.key] == e.value; });
    default: return true;
    }
}

namespace
{

// Builds records from the parser's events, on one stack of values.
struct Builder {
    static constexpr size_t max_object_size = size_t(-1), max_array_size = size_t(-1), max_key_size = size_t(-1),
                            max_string_size = size_t(-1);
    using error_code = boost::system::error_code;

    // For [1,[2,3]] the stack grows to 1, 2, 3; the inner end takes two values and leaves 1,
    // [2,3]; the outer end takes those two.
    std::vector<Record> values;
    // Keys of the open objects, outer ones below; on_object_end() pairs its last n with the last n
    // values.
    std::vector<std::string> keys;
    // Collects a text or key that the parser hands over in pieces; empty between texts.
    std::string part;

    bool push(Record r)
    {
        values.push_back(std::move(r));
        return true;
    }
    bool on_document_begin(error_code&) { return true; }
    bool on_document_end(error_code&) { return true; }
    bool on_array_begin(error_code&) { return true; }
    bool on_array_end(size_t n, error_code&)
    {
        const auto first = values.end() - long(n);
        std::vector<Record> items(std::make_move_iterator(first), std::make_move_iterator(values.end()));
        values.erase(first, values.end());
        return push(Record::list(std::move(items)));
    }
    bool on_object_begin(error_code&) { return true; }
    bool on_object_end(size_t n, error_code&)
    {
        std::vector<Record::Entry> entries;
        entries.reserve(n);
        for (size_t i = values.size() - n, k = keys.size() - n; i < values.size(); ++i, ++k)
            entries.push_back({std::move(keys[k]), std::move(values[i])});
        values.resize(values.size() - n);
        keys.resize(keys.size() - n);
        return push(Record::map(std::move(entries)));
    }
    bool on_string_part(boost::json::string_view s, size_t, error_code&)
    {
        part.append(s.data(), s.size());
        return true;
    }
    bool on_string(boost::json::string_view s, size_t, error_code&)
    {
        if (part.empty()) return push(Record(std::string_view(s.data(), s.size())));
        part.append(s.data(), s.size());
        push(Record(part));
        part.clear();
        return true;
    }
    bool on_key_part(boost::json::string_view s, size_t, error_code&)
    {
        part.append(s.data(), s.size());
        return true;
    }
    bool on_key(boost::json::string_view s, size_t, error_code&)
    {
        part.append(s.data(), s.size());
        keys.push_back(std::move(part));
        part.clear();
        return true;
    }
    bool on_number_part(boost::json::string_view, error_code&) { return true; }
    bool on_int64(int64_t i, boost::json::string_view, error_code&) { return push(Record(i)); }
    // The parser calls this for whole numbers above the range of int64_t; as doubles they may be
    // rounded.
    bool on_uint64(uint64_t u, boost::json::string_view, error_code&) { return push(Record(double(u))); }
    bool on_double(double d, boost::json::string_view, error_code&) { return push(Record(d)); }
    bool on_bool(bool b, error_code&) { return push(Record(b)); }
    bool on_null(error_code&) { return push(Record()); }
    bool on_comment_part(boost::json::string_view, error_code&) { return true; }
    bool on_comment(boost::json::string_view, error_code&) { return true; }
};

void writeText(std::string& to, std::string_view text)
{
    to += '"';
    for (const char c : text) {
        switch (c) {
        case '"': to += "\\\""; break;
        case '\\': to += "\\\\"; break;
        case '\n': to += "\\n"; break;
        case '\r': to += "\\r"; break;
        case '\t': to += "\\t"; break;
        default:
            if (uint8_t(c) < ' ') {
                char code[8];
                std::snprintf(code, sizeof code, "\\u%04x", unsigned(c));
                to += code;
            } else {
                to += c;
            }
        }
    }
    to += '"';
}

void write(std::string& to, const Record& r)
{
    switch (r.kind()) {
    case Record::NOTHING: to += "null"; break;
    case Record::TEXT: writeText(to, r.view()); break;
    // JSON has no NaN or infinity, so they become null. A 2.0 is written as 2 and read back as an
    // integer, which still compares equal.
    case Record::REAL: to += std::isfinite(r.number()) && r.finite() ? r.text() : "null"; break;
    case Record::LIST: {
        char before = '[';
        for (const Record& item : r.items()) {
            to += before;
            write(to, item);
            before = ',';
        }
        to += before == '[' ? "[]" : "]";
        break;
    }
    case Record::MAP: {
        char before = '{';
        for (const auto& [key, value] : r.entries()) {
            to += before;
            writeText(to, key);
            to += ':';
            write(to, value);
            before = ',';
        }
        to += before == '{' ? "{}" : "}";
        break;
    }
    default: to += r.text();
    }
}

}

std::optional<Record> Record::parse(std::string_view json, std::string* error)
{
    boost::json::parse_options options;
    options.max_depth = 200;
    boost::json::basic_parser<Builder> parser(options);
    boost::system::error_code bad;
    // `false` says that no more input follows, so a cut-off document is an error. The parser stops
    // after the first value; the next line rejects anything but blanks behind it, as in "{} x".
    const size_t read = parser.write_some(false, json.data(), json.size(), bad);
    if (!bad && json.find_first_not_of(" \t\r\n", read) != std::string_view::npos) bad = boost::json::error::extra_data;
    if (bad) {
        if (error) *error = engine::text(bad.message(), " at byte ", read);
        return std::nullopt;
    }
    return std::move(parser.handler().values.front());
}

std::string Record::json() const
{
    std::string all;
    write(all, *this);
    return all;
}

}
