#pragma once
#include <atomic>
#include <concepts>
#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// One dynamic value: what JSON can say. Server messages, layout documents and signal payloads are records.
// Copies share their content until one is changed; only one thread at a time may read them. A map keeps the order of its keys.
// Reading never fails: what is absent or of another kind reads as nothing, 0, false or "".
class Record
{
public:
    enum Kind : uint8_t { NOTHING, TRUTH, INTEGER, REAL, TEXT, LIST, MAP };
    struct Entry;

    Record() = default;
    Record(std::nullptr_t) {}
    Record(std::same_as<bool> auto truth) : _content{TRUTH} { put(int64_t(truth)); }
    template<class T>
    requires(std::integral<T> && !std::same_as<T, bool>) Record(T number) : _content{INTEGER} { put(int64_t(number)); }
    Record(double number) : _content{REAL} { put(number); }
    Record(std::string_view text);
    Record(const std::string& text) : Record(std::string_view(text)) {}
    Record(const char* text) : Record(std::string_view(text)) {}
    static Record list(std::initializer_list<Record> items = {});
    static Record list(std::vector<Record> items);
    static Record map(std::initializer_list<Entry> entries = {});
    static Record map(std::vector<Entry> entries); // of equal keys the last counts

    Record(const Record& other);
    Record(Record&& other) noexcept;
    Record& operator=(const Record& other);
    Record& operator=(Record&& other) noexcept;
    ~Record();

    Kind kind() const { return _content.kind; }
    bool isNothing() const { return kind() == NOTHING; }
    bool isText() const { return kind() == TEXT; }
    bool isList() const { return kind() == LIST; }
    bool isMap() const { return kind() == MAP; }
    bool isNumber() const { return kind() == INTEGER || kind() == REAL; }

    // Conversions. integer() drops the fraction. A text is the number that it spells, else 0. truth() is false for nothing, 0, NaN and "".
    bool truth() const;
    int integer() const; // wraps around beyond 32 bits
    int64_t integer64() const;
    double number() const;
    std::string text() const;             // a list or map as its JSON
    std::string_view view() const;        // the content of a text, else ""; lives as long as this record is unchanged
    std::optional<double> finite() const; // like number(), but nullopt if the value is no finite number

    // Lists and maps.
    size_t size() const;
    std::span<const Record> items() const;  // of a list, else none
    std::span<const Entry> entries() const; // of a map, else none
    const Record& operator[](std::string_view key) const;
    const Record& operator[](const char* key) const { return (*this)[std::string_view(key)]; }
    const Record& operator[](std::integral auto index) const { return at(size_t(index)); }
    const Record& at(size_t index) const;
    bool has(std::string_view key) const;

    // Changes. set(), add() and edit() first turn a record of another kind into an empty map or list.
    Record& set(std::string_view key, Record value);
    Record& add(Record item);
    bool remove(std::string_view key);
    Record& edit(std::string_view key); // the value to change in place, made when absent
    Record& edit(size_t index);         // of a list; the index must be below its size

    bool operator==(const Record& other) const; // 1 and 1.0 are equal

    // Nothing if the text is not JSON or nests deeper than 200; the reason goes to `error`.
    static std::optional<Record> parse(std::string_view json, std::string* error = nullptr);
    std::string json() const;

private:
    struct Node {
        std::atomic<uint32_t> holders{1};
    };
    struct TextNode;
    struct ListNode;
    struct MapNode;
    static constexpr uint8_t LONG = 255;

    template<class T>
    void put(T value)
    {
        __builtin_memcpy(_content.data + 6, &value, sizeof value);
    }
    template<class T>
    T get() const
    {
        T value;
        __builtin_memcpy(&value, _content.data + 6, sizeof value);
        return value;
    }
    bool holdsNode() const { return kind() >= LIST || (kind() == TEXT && _content.length == LONG); }
    void release();
    ListNode& ownList();
    MapNode& ownMap();

    struct Content {
        Kind kind = NOTHING;
        uint8_t length = 0; // of a text that is stored in `data`; LONG: the text is in a node
        char data[14] = {};
    };
    Content _content;
};

struct Record::Entry {
    std::string key;
    Record value;
};

}
