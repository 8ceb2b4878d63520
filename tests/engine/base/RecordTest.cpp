/*
 * Exercises a JSON-like value type through its public calls: conversion to plain types, copying,
 * comparing, key lookup, parsing and writing. Expected results are mostly compared as JSON text,
 * so one string covers content and key order together. Copies share their content until one is
 * edited, which is why the copying test looks at both sides after a change. The tests keep no
 * common state and can run in any order.
 */
#include "engine/base/Record.h"

#include <gtest/gtest.h>

using engine::Record;

TEST(Record, ConvertsLikeTheServerExpects)
{
    struct Case {
        Record value;
        bool truth;
        int integer;
        double number;
        std::string text;
    };
    // Integers keep only their low 32 bits: 5000000000 - 4294967296 = 705032704, and 3e9 becomes
    // -1294967296 the same way. Text is true whenever it is not empty, so "0" is true although its
    // number is 0. Text that does not read as a finite number, such as "NaN", gives 0.
    const Case cases[] = {
        {nullptr, false, 0, 0, ""},
        {true, true, 1, 1, "true"},
        {-7, true, -7, -7, "-7"},
        {-7.9, true, -7, -7.9, "-7.9"},
        {5'000'000'000, true, 705032704, 5e9, "5000000000"},
        {3e9, true, -1294967296, 3e9, "3000000000"},
        {.5, true, 0, .5, "0.5"},
        {0., false, 0, 0, "0"},
        {"0", true, 0, 0, "0"},
        {"12.5", true, 12, 12.5, "12.5"},
        {" 7\n", true, 7, 7, " 7\n"},
        {"a text longer than fourteen bytes", true, 0, 0, "a text longer than fourteen bytes"},
        {"", false, 0, 0, ""},
        {Record::list({1, "b", NAN}), true, 0, 0, R"([1,"b",null])"},
        {1e30, true, 0, 1e30, "1e+30"},
        {1234567.25, true, 1234567, 1234567.25, "1234567.25"},
        {.1 + .2, true, 0, .1 + .2, "0.30000000000000004"},
        {"NaN", true, 0, 0, "NaN"},
        {"-inf", true, 0, 0, "-inf"},
        {NAN, false, 0, 0, "nan"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.text);
        EXPECT_EQ(c.value.truth(), c.truth);
        EXPECT_EQ(c.value.integer(), c.integer);
        EXPECT_EQ(c.value.number(), c.number);
        EXPECT_EQ(c.value.text(), c.text);
        // Only a value that holds text has a view; numbers and lists give an empty one although
        // text() converts them.
        EXPECT_EQ(c.value.view(), c.value.isText() ? c.text : "");
    }
    // The same number as integer, floating point and text must agree in 64 bits, where 32 bits
    // would cut it.
    for (const Record& large : {Record(-5'000'000'000), Record(-5e9), Record("-5000000000")})
        EXPECT_EQ(large.integer64(), -5'000'000'000) << large.json();
    EXPECT_FALSE(Record("12a").finite());
    EXPECT_FALSE(Record(NAN).finite());
    EXPECT_FALSE(Record().finite());
}

TEST(Record, CopiesShareUntilOneChanges)
{
    Record a = Record::map({{"hero", Record::map({{"level", 1}})}, {"bag", Record::list({1, 2})}});
    Record b = a;
    b.edit("hero").set("level", 2);
    // Replaces an element in b's list only; a must still write [1,2] further down.
    b.edit("bag").edit(0) = "x";
    EXPECT_EQ(a["hero"]["level"].integer(), 1);
    EXPECT_EQ(b.json(), R"({"hero":{"level":2},"bag":["x",2]})");
    // Index 2 is one past the end of the two elements and reads as nothing instead of failing.
    EXPECT_TRUE(b["bag"][2].isNothing());
    b = a;
    EXPECT_TRUE(b.remove("hero"));
    b.edit("bag").add(3);
    EXPECT_EQ(a.json(), R"({"hero":{"level":1},"bag":[1,2]})");
    EXPECT_EQ(b.json(), R"({"bag":[1,2,3]})");
    b = a;
    a = a["hero"]; // assigned from a part of itself
    EXPECT_EQ(a["level"].integer(), 1);
    // The source lies inside the map that this assignment lets go, so it must be taken out before
    // the old content is released.
    b = std::move(b.edit("hero"));
    EXPECT_EQ(b["level"].integer(), 1);
}

TEST(Record, EqualsWhatHasTheSameContent)
{
    const Record map = Record::map({{"a", 1}, {"b", Record::list({2.5, "x"})}});
    EXPECT_EQ(map, Record::map({{"b", Record::list({2.5, "x"})}, {"a", 1.}}));
    // The pair around 9007199254740992, which is 2^53, differs only as integers: as doubles both
    // would round to the same number.
    const std::pair<Record, Record> different[]{{map, Record::map({{"a", 1}, {"b", Record::list({3.5, "x"})}})},
                                                {map, Record::map({{"a", 1}, {"c", Record::list({2.5, "x"})}})},
                                                {map, Record::map({{"a", 1}})},
                                                {Record::map({{"a", 1}}), map},
                                                {Record::list({1}), Record::list({1, 2})},
                                                {true, false},
                                                {1, "1"},
                                                {9007199254740993, 9007199254740992},
                                                {0, nullptr}};
    for (const auto& [one, other] : different) EXPECT_NE(one, other) << one.json() << other.json();
}

TEST(Record, LargeMapsKeepOrderAndFindKeys)
{
    Record map;
    for (int i = 999; i >= 0; --i) map.set(std::to_string(i), i);
    EXPECT_EQ(map["500"].integer(), 500);
    EXPECT_EQ(map.entries()[0].key, "999");
    // Setting an existing key replaces its value in place. Removing "501" then closes the gap
    // right before "500", and lookups must still find the entries on both sides of it.
    map.set("500", -1);
    EXPECT_TRUE(map.remove("501"));
    EXPECT_FALSE(map.remove("501"));
    EXPECT_EQ(map["500"].integer(), -1);
    map.set("new", 7);
    for (const auto& [key, value] : {std::pair{"499", 499}, {"999", 999}, {"0", 0}, {"new", 7}}) EXPECT_EQ(map[key].integer(), value);
    EXPECT_TRUE(map.remove("new"));
    EXPECT_FALSE(map.has("501"));
    // 1000 keys, less "501"; "new" came and went.
    EXPECT_EQ(map.size(), 999u);
}

TEST(Record, TheLastOfEqualKeysCounts)
{
    EXPECT_EQ(Record::parse(R"({"a":1,"b":2,"a":3,"b":4,"a":5})")->json(), R"({"a":5,"b":4})");
    std::string text = "{\"x\":0";
    // Keys 0 to 9999 occur twice, so "9999" ends with 40000 + 9999 = 49999, while "10000" occurs
    // once and keeps 10000. With "x" that makes 40001 entries, and "x" stays first although its
    // value comes from the end.
    for (int i = 0; i < 50000; ++i) text += ",\"" + std::to_string(i % 40000) + "\":" + std::to_string(i);
    const Record large = *Record::parse(text + ",\"x\":1}");
    EXPECT_EQ(large.size(), 40001u);
    EXPECT_EQ(large["x"].integer(), 1);
    EXPECT_EQ(large["9999"].integer(), 49999);
    EXPECT_EQ(large["10000"].integer(), 10000);
    EXPECT_EQ(large.entries()[0].key, "x");
}

TEST(Record, ReadsAndWritesJson)
{
    const std::string text =
        R"({"z":[1,-2.5,true,null,"\u4f60\n\"\\\u0001好"],"a\tb":{},"e":[],"long text behind a long key":"0123456789\r\tabcdef"})";
    const auto r = Record::parse(" " + text + "\r\n");
    ASSERT_TRUE(r);
    EXPECT_EQ(r->json(),
              R"({"z":[1,-2.5,true,null,"你\n\"\\\u0001好"],"a\tb":{},"e":[],"long text behind a long key":"0123456789\r\tabcdef"})");
    EXPECT_EQ(Record::parse(r->json()), r);

    // This is 2^64 - 1, too large for a signed 64-bit integer, so it is checked as a floating
    // point number.
    EXPECT_EQ(Record::parse("18446744073709551615")->number(), 18446744073709551615.);

    const std::string deep = std::string(150, '[') + std::string(150, ']');
    // A failed parse becomes an empty record here, so the test reports a difference instead of
    // reading an empty optional.
    EXPECT_EQ(Record::parse(deep).value_or(Record()).json(), deep);

    std::string error;
    // Offsets count from zero and name the byte where reading stopped: in "[1,]" that is the
    // bracket at 3, in "{" the end of the text at 1. Nesting is limited, so 300 open brackets fail
    // at byte 200 while the 150 levels above pass.
    const std::pair<std::string, int> cases[]{
        {"{", 1}, {"[1,]", 3}, {"[1, oops, 2]", 4}, {"1 2 3", 2}, {"", 0}, {std::string(300, '['), 200}, {"\"a\xff\" ", 2}};
    for (const auto& [bad, at] : cases) {
        EXPECT_FALSE(Record::parse(bad, &error)) << bad;
        EXPECT_TRUE(error.ends_with(" at byte " + std::to_string(at))) << bad << ": " << error;
    }
}
