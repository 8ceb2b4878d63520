/*
 * Turns plain text or simple HTML into characters with runs of style and paragraphs. Both entry
 * points feed a Writer one character at a time, which extends the last run and the last paragraph
 * or opens new ones. For HTML, a reader stands before it that keeps a stack of open elements, the
 * top of which gives the current style. Whatever turns out to be no tag or entity goes to the
 * Writer as it stands.
 */
#include "engine/text/RichText.h"

#include "engine/base/Utf8.h"

#include <charconv>

namespace engine
{

namespace
{

bool isSpace(char32_t c)
{
    return c == ' ' || c == '\t' || c == '\n' || c == '\r';
}

// The inner style, in which spacing, margins and alignment that are not set come from the outer one. Bold and underline are inherited, too.
TextStyle within(const TextStyle& outer, TextStyle inner)
{
    // Align::LEFT counts as not set, so an inner style cannot return to the left within an outer
    // one that is aligned otherwise.
    inner.bold |= outer.bold;
    inner.underline |= outer.underline;
    if (!inner.letterSpacing) inner.letterSpacing = outer.letterSpacing;
    if (!inner.leading) inner.leading = outer.leading;
    if (!inner.marginLeft) inner.marginLeft = outer.marginLeft;
    if (!inner.marginRight) inner.marginRight = outer.marginRight;
    if (inner.align == Align::LEFT) inner.align = outer.align;
    return inner;
}

// Appends to a text whose last run and last paragraph are open. A line feed belongs to the run
// before it but to no paragraph: "ab\ncd" in one style gives the paragraphs 0 to 2 and 3 to 5 and
// one run that ends at 5.
class Writer
{
public:
    Writer(RichText& to, const TextStyle& style, size_t room) : _to(to)
    {
        to.text.reserve(room);
        // The other methods use paragraphs.back() unchecked, so one must exist from the start.
        to.paragraphs.push_back({0, 0, style});
    }

    void write(char32_t c, const TextStyle& style)
    {
        if (c == '\n') return breakLine(style);
        // Dropping the carriage return makes "\r\n" a single break.
        if ((c < ' ' && c != '\t') || c == 0x7f) return;
        _to.text += c;
        if (_to.runs.empty() || _to.runs.back().style != style) {
            _to.runs.push_back({0, style});
            _atRunStart = true;
        }
        _to.runs.back().end = _to.text.size();
        if (_atRunStart) { // a paragraph has the style of its first run; later ones fill in what that leaves unset
            // The paragraph's end moves only below, so begun() is still false for its first
            // character, which then sets the whole style.
            TextStyle& own = _to.paragraphs.back().style;
            own = begun() ? within(style, own) : style;
            _atRunStart = false;
        }
        _to.paragraphs.back().end = _to.text.size();
    }

    void breakLine(const TextStyle& style)
    {
        _to.text += '\n';
        // If there is no run yet, the first one covers this line feed later, since it begins at 0.
        if (!_to.runs.empty()) _to.runs.back().end = _to.text.size();
        _to.paragraphs.push_back({_to.text.size(), _to.text.size(), style});
        _atRunStart = true;
    }

    // Starts a paragraph. If it stays empty, it is a blank line of this style.
    void openParagraph(const TextStyle& style)
    {
        // A paragraph without characters is taken over instead of being followed by another, so a
        // `<p>` at the very start leaves no blank line above it.
        if (begun()) breakLine(style);
        _to.paragraphs.back().style = style;
    }

    bool begun() const { return _to.paragraphs.back().end > _to.paragraphs.back().begin; }

private:
    RichText& _to;
    bool _atRunStart = true; // the next character opens a run or a paragraph
};

// Reads the markup in one pass. The first element stands for the text outside all tags and is
// never closed, so style() has something to return.
class HtmlReader
{
public:
    HtmlReader(RichText& to, std::string_view html, const TextStyle& style, const StyleSheet& sheet)
        : _characters(toCharacters(html)), _html(_characters), _sheet(sheet), _writer(to, style, html.size()), _elements{{false, style}}
    {
    }

    void read()
    {
        while (_at < _html.size()) {
            const char32_t c = _html[_at];
            // Both readers move `_at` only when they succeed. Otherwise the character is shown: in
            // "1 < 2" no letter follows the '<', so it is text.
            if (c == '<' && readTag()) continue;
            if (c == '&' && readEntity()) continue;
            ++_at;
            write(c);
        }
    }

private:
    struct Element {
        bool paragraph;
        TextStyle style;
    };
    static constexpr size_t LONGEST_TAG = 200; // what goes on for longer without an end is no tag

    const TextStyle& style() const { return _elements.back().style; }

    // Starts the next paragraph if a `</p>` has ended the last one.
    void endGap()
    {
        // The break waits until something follows, so a `</p>` at the end leaves no empty line.
        if (!_betweenParagraphs) return;
        _betweenParagraphs = false;
        _writer.breakLine(style());
    }

    void write(char32_t c)
    {
        // A no-break space is not white space to isSpace(), so `&nbsp;` between paragraphs starts
        // one of its own.
        if (_betweenParagraphs && isSpace(c)) return;
        endGap();
        _writer.write(c, style());
    }

    // The index of the tag's '>', or npos. One within quotes counts only if there is no other.
    size_t endOfTag() const
    {
        const std::u32string_view tag = _html.substr(_at, LONGEST_TAG);
        char32_t quote = 0;
        for (size_t i = 0; i < tag.size(); ++i) {
            if (quote ? tag[i] == quote : tag[i] == '"' || tag[i] == '\'')
                quote = quote ? 0 : tag[i];
            else if (!quote && tag[i] == '>')
                return _at + i;
        }
        // Reached when a quote is still open or no '>' was found. `<p class="a>b">` ends at its
        // second '>' above, but with the closing quote missing the first one is taken here.
        const size_t any = tag.find(U'>');
        return any == tag.npos ? any : _at + any;
    }

    // Also lowers capitals, so `<BR>` and `&LT;` are recognised and class names are looked up in
    // lower case.
    static std::string ascii(std::u32string_view text)
    {
        std::string all;
        for (const char32_t c : text) all += c < 0x80 ? char(c >= 'A' && c <= 'Z' ? c + ('a' - 'A') : c) : '?';
        return all;
    }

    bool readTag()
    {
        size_t name = _at + 1;
        const bool closes = name < _html.size() && _html[name] == '/';
        name += closes;
        // Setting bit 0x20 turns capitals into small letters. A '<' before anything but a letter,
        // or a slash and a letter, is text, as in "<3".
        if (name >= _html.size() || !((_html[name] | 0x20) >= 'a' && (_html[name] | 0x20) <= 'z')) return false;
        const size_t end = endOfTag();
        if (end == _html.npos) return false;
        const std::string tag = ascii(_html.substr(name, end - name));
        // Skips the tag even if its element is unknown, which leaves only the content to be shown.
        _at = end + 1;

        const std::string_view element = std::string_view(tag).substr(0, tag.find_first_of(" \t\r\n/"));
        if (element == "br") {
            // After a `</p>` this makes two breaks, the paragraph's and its own: `<p>a</p><br>b`
            // shows a blank line between a and b.
            endGap();
            _writer.breakLine(style());
        } else if (element == "p" || element == "span") {
            if (closes)
                close(element == "p");
            else
                open(element == "p", tag);
        }
        return true;
    }

    void open(bool paragraph, std::string_view tag)
    {
        const TextStyle* own = _sheet.find(classOf(tag));
        // Must come before the calls below, as they take the new element's style from style(). A
        // `<p>` inside an open one nests in it and inherits its style.
        _elements.push_back({paragraph, own ? within(style(), *own) : style()});
        _openParagraphs += paragraph;
        if (!paragraph) return;
        endGap();
        _writer.openParagraph(style());
    }

    // Closes the innermost element of this kind. `</p>` also closes the spans in it; `</span>` never closes a paragraph.
    void close(bool paragraph)
    {
        // A `</p>` without a `<p>` has no effect, not even a break.
        if (paragraph && !_openParagraphs) return;
        _openParagraphs -= paragraph;
        // Stops before index 0. With a paragraph at 1 and a span at 2, `</p>` passes the span and
        // cuts both off, while `</span>` looks at the innermost element only.
        for (size_t i = _elements.size(); i-- > 1;) {
            if (_elements[i].paragraph == paragraph) {
                _elements.resize(i);
                if (paragraph) _betweenParagraphs = true;
                return;
            }
            if (!paragraph) return;
        }
    }

    static std::string_view classOf(std::string_view tag)
    {
        for (size_t at = 0; (at = tag.find("class", at)) != tag.npos;) {
            // "class" must be a word of its own, so `data-class="x"` is passed over. A quote may
            // stand before it, for attributes written without a space between them.
            const bool alone = at && std::string_view(" \t\r\n'\"").find(tag[at - 1]) != std::string_view::npos;
            at += 5;
            const size_t equals = tag.find_first_not_of(" \t\r\n", at);
            if (!alone || equals == tag.npos || tag[equals] != '=') continue;
            const size_t value = tag.find_first_not_of(" \t\r\n", equals + 1);
            if (value == tag.npos) return {};
            const bool quoted = tag[value] == '"' || tag[value] == '\'';
            const std::string_view rest = tag.substr(value + quoted);
            // A quoted value is returned whole, spaces included. If its closing quote is missing,
            // it goes on to the end of the tag.
            return rest.substr(0, quoted ? rest.find(tag[value]) : rest.find_first_of(" \t\r\n/"));
        }
        return {};
    }

    bool readEntity()
    {
        // Includes the semicolon, so a name has at most nine characters. A lone '&' in running
        // text is thus given up soon.
        static constexpr size_t LONGEST = 10;
        const std::u32string_view rest = _html.substr(_at + 1, LONGEST);
        const size_t end = rest.find(U';');
        if (end == rest.npos) return false;
        const std::string name = ascii(rest.substr(0, end));
        static constexpr std::pair<std::string_view, char32_t> NAMES[]{{"lt", '<'},   {"gt", '>'},    {"amp", '&'},
                                                                       {"quot", '"'}, {"apos", '\''}, {"nbsp", 0xa0}};
        char32_t character = 0;
        for (const auto& [known, c] : NAMES)
            if (name == known) character = c;
        if (name.size() > 1 && name[0] == '#') {
            const bool hex = name[1] == 'x';
            // For `&#x41;` the name is "#x41", the digits begin behind the x and give 65, and
            // `_at` moves on by 6.
            const char *from = name.data() + 1 + hex, *to = name.data() + name.size();
            uint32_t number = 0;
            const auto [stopped, error] = std::from_chars(from, to, number, hex ? 16 : 10);
            // Digits must fill the rest of the name and the number must lie within Unicode.
            // Otherwise, and for 0, the entity is shown as text.
            if (error == std::errc() && stopped == to && number < 0x110000) character = number;
        }
        if (!character) return false;
        _at += end + 2;
        // Goes straight to the output and is not read as markup again, so `&lt;p>` shows "<p>".
        write(character);
        return true;
    }

    // Must be declared before `_html`, which is a view into it and is initialised after it.
    const std::u32string _characters;
    const std::u32string_view _html;
    const StyleSheet& _sheet;
    Writer _writer;
    std::vector<Element> _elements; // those open, the innermost last
    size_t _openParagraphs = 0;     // how many of `_elements` are paragraphs
    size_t _at = 0;
    bool _betweenParagraphs = false; // behind a `</p>`: white space counts for nothing, anything else starts a paragraph
};

}

// An empty text gives one empty paragraph and no run.
RichText RichText::plain(std::string_view text, const TextStyle& style)
{
    RichText rich;
    const std::u32string characters = toCharacters(text);
    Writer writer(rich, style, characters.size());
    for (const char32_t c : characters) writer.write(c, style);
    return rich;
}

RichText RichText::html(std::string_view html, const TextStyle& style, const StyleSheet& sheet)
{
    RichText rich;
    HtmlReader(rich, html, style, sheet).read();
    return rich;
}

}
