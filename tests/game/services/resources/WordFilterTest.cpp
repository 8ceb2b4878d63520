/*
 * Feeds a small word list to the filter and checks its two uses: checkName() is true for a name to
 * refuse, and filterTalk() puts three stars in place of listed words.
 */
#include "game/services/resources/WordFilter.h"

#include <gtest/gtest.h>

using game::resources::WordFilter;

TEST(WordFilter, refusesNamesAndMasksChat)
{
    WordFilter filter;
    filter.zip = engine::Zip(engine::Zip::pack({{"wordfilter", "\xef\xbb\xbf*,bad,,傻瓜,Mixed, end"}}), "words");

    for (const char* name : {"bad",        "isBADone",   "小傻瓜",     "Mixed",  "客服小美", "客  服",   "(x)",    "GM01",
                             "客\u200b服", "傻\u2060瓜", "客\u3000服", "丶小美", "小美仒",   "技术支持", "系统",   "密码",
                             "商城",       "担保交易",   "加群",       "二维码", "裸聊",     ".NET",     "密   码"})
        EXPECT_TRUE(filter.checkName(name)) << name;
    // A listed word is found in the name as typed or in lower case, so BAD meets bad, but mixed
    // does not meet Mixed. A space breaks up bad, though not the reserved 客服.
    for (const char* name : {"", "萤火", "mixed", "小美", "ba d", "👨‍👩‍👧"}) EXPECT_FALSE(filter.checkName(name)) << name;

    EXPECT_EQ(filter.filterTalk("bad, badly, BAD 傻瓜!"), "***, ***ly, BAD ***!");
    EXPECT_EQ(filter.filterTalk("傻\u200b瓜 👍🏽"), "*** 👍🏽");
    EXPECT_EQ(filter.filterTalk("2*3"), "2***3") << "a mask is not masked again";
    EXPECT_EQ(filter.filterTalk("the end"), "the***");
    EXPECT_EQ(filter.filterTalk("客服"), "客服") << "reserved words may be spoken";
}
