#include "engine/text/TextField.h"
#include "engine/OffscreenStage.h"
#include "engine/display/Image.h"

using namespace engine;

class TextFieldTest : public OffscreenStage
{
protected:
    TextField* field(const TextStyle& style, std::string text, float x, float y)
    {
        auto* f = stage.make<TextField>(style);
        f->setText(std::move(text));
        f->move(x, y);
        return f;
    }
    TextField* html(std::string text, float x, float y)
    {
        auto* f = stage.make<TextField>(TextStyle{.size = 14});
        f->setHtml(std::move(text), sheet);
        f->move(x, y);
        return f;
    }
    StyleSheet sheet;
};

TEST_F(TextFieldTest, page)
{
    stage.make<Quad>(1280, 720, 0x1e2440);
    float y = 20;
    for (const float size : {10.f, 12.f, 14.f, 16.f, 18.f, 20.f, 22.f, 30.f, 48.f}) {
        field({.size = size}, "剑客青岚 获得了 1,280 银币 Lv.71 (VIP3加成10.00%) fjgAVA", 20, y);
        field({.size = size, .colour = 0xffcc33, .bold = true}, "暗夜公爵 Bold 升级", 700, y);
        y += size * 1.25f + 8;
    }
    sheet.set("f14_#1eff00", {.size = 14, .colour = 0x1eff00});
    sheet.set("f14_#c600ff", {.size = 14, .colour = 0xc600ff, .underline = true});
    sheet.set("f14_#ffffff_ld4", {.size = 14, .leading = 4});
    sheet.set("f16_tac", {.size = 16, .colour = 0x19e119, .bold = true, .leading = 6, .letterSpacing = 1, .align = Align::CENTRE});
    sheet.set("tar", {.size = 12, .colour = 0xe5cc80, .align = Align::RIGHT});
    sheet.set("ml", {.size = 12, .colour = 0xffffff, .marginLeft = 20, .marginRight = 20});
    auto* h = html(
        "<p class='f16_tac'>公告：服务器维护</p><p class='f14_#ffffff_ld4'>[09:05:07] 你获得了 <span class='F14_#C600FF'>星辰之剑</span> "
        "和 <span class=\"f14_#1eff00\">500&lt;银币&gt;</span>，請到背包中查看。“引号”不应该出现在行首，标点符号也是如此！Long English "
        "words wrap too.</p><p class='tar'>右对齐</p><p class='ml'>左右边距二十点的段落，用来看看边距是否正确地生效了没有。</p>",
        20, 420);
    h->setWrapWidth(300);
    stage.make<Quad>(1, 300, 0xff0000)->move(320, 420);
    field({.size = 20}, "★★★☆☆ ⚔️🛡️👑🧝‍♂️ → ① ♥ ㊣ ™ 한국어 にほん", 360, 420);
    field({.size = 14}, "A\tB\t中文\tD\nLonger\tx\ty\tz", 360, 460);
    auto* r = field({.size = 20}, "旋转的文字 Rotated", 700, 500);
    r->setRotation(-0.3f);
    auto* s = field({.size = 12}, "放大的文字 Scaled 2x", 360, 540);
    s->setScale(2);
    auto* c = field({.size = 14}, "居中\n在 300 的宽度 right", 360, 600);
    c->setStyle({.size = 14, .align = Align::CENTRE});
    c->setSize(300, 80);
    c->setVAlign(VAlign::MIDDLE);
    stage.addBeneath(std::make_unique<Quad>(300, 80, 0x404880), c)->move(360, 600);
    bitmap("1");
    stage.layOut();
    EXPECT_TRUE(stage.needsDrawing());
    bitmap("2");
    EXPECT_FALSE(stage.needsDrawing());
}
