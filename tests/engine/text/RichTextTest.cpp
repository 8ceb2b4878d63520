/*
 * Checks how HTML becomes text with runs of one style and with paragraphs. Both refer to positions
 * in the same text, and a small reader here joins them into one line per case, so the expectations
 * can be written as short strings. The other tests look at the styles themselves: how nested
 * classes add up, what reaches the paragraph and where a new run begins.
 */
#include "engine/text/RichText.h"

#include "engine/base/Utf8.h"

#include <gtest/gtest.h>

using namespace engine;

// The colours tell the classes apart.
static StyleSheet sheet()
{
    StyleSheet s;
    s.set("f12_#aaaaaa", {.colour = 'a'});
    s.set("F12_#BBBBBB", {.colour = 'b'}); // letter case does not matter
    return s;
}

// The paragraphs, a slash before each; every run follows the letter of its class.
static std::string read(std::string_view html)
{
    const RichText text = RichText::html(html, {.colour = '-'}, sheet());
    std::string shown;
    for (const RichText::Paragraph& p : text.paragraphs) {
        shown += '/';
        size_t begin = 0;
        // A run stores only its end and begins where the last one ended. Runs may cross
        // paragraphs, so only the part they share is shown. "xyzyx" with ends at 1, 2, 3, 4 and 5
        // reads "-xaybzay-x".
        for (const RichText::Run& run : text.runs) {
            const size_t from = std::max(begin, p.begin), to = std::min(run.end, p.end);
            // Skips runs that lie wholly outside the paragraph; for those, to - from would wrap
            // around, being unsigned.
            if (from < to) shown += char(run.style.colour) + toUtf8(text.text.substr(from, to - from));
            begin = run.end;
        }
    }
    return shown;
}

TEST(RichText, HtmlReads)
{
    // An empty text still has one paragraph, and a <br> at the end opens another, but line breaks
    // between or after <p> elements add none. Entities are read once, so &amp;amp; gives &amp;.
    // Whatever is no complete tag or no valid entity stays as it was written; 0x110000 is one
    // beyond the last code point. Closing tags that nothing opened vanish, and a byte that is not
    // UTF-8 becomes U+FFFD.
    const std::pair<const char*, const char*> cases[]{
        // elements
        {"<p class='f12_#aaaaaa'>一</p><p class='f12_#bbbbbb'>二</p>", "/a一/b二"},
        {"x<span class=\"F12_#AAAAAA\">y<span class='f12_#bbbbbb'>z</span>y</span>x", "/-xaybzay-x"},
        {"<span class='unknown'>x</span><P CLASS = f12_#aaaaaa >y</P>", "/-x/ay"},
        {"a<br>b<br/>c<br />", "/-a/-b/-c/"},
        {"a<p></p>b", "/-a//-b"},
        {"<p>a</p>\n <p>b</p>\n", "/-a/-b"},
        {"<p>a </p> b", "/-a /-b"},
        {"a\nb\r\nc", "/-a/-b/-c"},
        {"<b>x</b><font class='f12_#aaaaaa'>y</font>", "/-xy"},
        {"<span superclass='f12_#aaaaaa'>x</span>", "/-x"},
        // entities
        {"&lt;a&gt; &amp;amp; &quot;&apos;&nbsp;&#20013;&#x4e2d;", "/-<a> &amp; \"'\u00a0中中"},
        {"&unknown; & &#; &#x110000; &#0; &lt &amp", "/-&unknown; & &#; &#x110000; &#0; &lt &amp"},
        // broken
        {"1 < 2 <3 << a<", "/-1 < 2 <3 << a<"},
        {"x<span class='f12_#aaaaaa'", "/-x<span class='f12_#aaaaaa'"},
        {"<span class='f12_#aaaaaa>x</span>", "/ax"},
        {"</span></p>a</span><p class='f12_#aaaaaa'><span class='f12_#bbbbbb'>b</p>c", "/-a/bb/-c"},
        {"<span class='f12_#aaaaaa'>a<p>b</span>c</p>d", "/aa/abc/ad"},
        {"\xff<p", "/-\ufffd<p"},
        {"", "/"},
    };
    for (const auto& [html, shown] : cases) EXPECT_EQ(read(html), shown) << html;
}

TEST(RichText, ClassesKeepWhatTheyLeaveOpen)
{
    StyleSheet s;
    s.set("outer", {.size = 20, .bold = true, .leading = 4, .align = Align::CENTRE, .marginLeft = 3, .marginRight = 5});
    s.set("inner", {.size = 14, .underline = true});
    const RichText text = RichText::html("<p class=outer><span class=inner>a</span></p>", {.letterSpacing = 2}, s);
    // The size comes from the inner class, the letter spacing from the base style and the rest
    // from the outer class. Fields that a class doesn't set must not fall back to defaults.
    const TextStyle both{.size = 14,
                         .bold = true,
                         .underline = true,
                         .leading = 4,
                         .letterSpacing = 2,
                         .align = Align::CENTRE,
                         .marginLeft = 3,
                         .marginRight = 5};
    EXPECT_EQ(text.runs.front().style, both);
    // The paragraph takes on the style of the span as well, down to its size of 14.
    EXPECT_EQ(text.paragraphs.front().style, both);
    // The other way round: the outer class says nothing of underlining, so that of the inner one
    // stays.
    const RichText other = RichText::html("<span class=inner><span class=outer>a</span></span>", {}, s);
    EXPECT_TRUE(other.runs.front().style.underline);
    EXPECT_TRUE(s.find("OUTER"));
}

// A span sets the alignment of its whole paragraph, even if other text stands before it.
TEST(RichText, SpansAlignTheirParagraph)
{
    StyleSheet s;
    s.set("right", {.leading = 3, .align = Align::RIGHT});
    for (const char* html : {"a<span class=right>b</span>", "<span class=right>a</span><br><span class=right>b</span>"})
        for (const RichText::Paragraph& p : RichText::html(html, {}, s).paragraphs) {
            // In the first text "a" stands before the span; in the second each paragraph has a
            // span of its own.
            EXPECT_EQ(p.style.align, Align::RIGHT) << html;
            EXPECT_EQ(p.style.leading, 3) << html;
        }
}

TEST(RichText, EachChangeOfStyleCounts)
{
    StyleSheet s;
    s.set("bold", {.bold = true});
    s.set("large", {.size = 30});
    std::string runs;
    // Writes the end of each run with what sets it apart. Boldness or size alone must begin a new
    // run, and the plain "c" must not join the plain "a".
    for (const RichText::Run& run : RichText::html("a<span class=bold>b</span>c<span class=large>d</span>", {}, s).runs)
        runs += std::to_string(run.end) + (run.style.bold ? "b " : " ") + (run.style.size == 30 ? "large" : "");
    EXPECT_EQ(runs, "1 2b 3 4 large");
}

TEST(RichText, ManyOpenTagsTakeNoTime)
{
    std::string html;
    // Makes 200,000 characters with 40,000 "<" and not one ">". A search to the end of the text
    // from each "<" would take some 4 billion steps.
    for (int i = 0; i < 20000; ++i) html += "<p <span '";
    // No tag is ever complete, so all of it stays as text.
    EXPECT_EQ(toUtf8(RichText::html(html, {}, {}).text).size(), html.size());
}
