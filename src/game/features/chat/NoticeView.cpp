/*
 * Builds the bars for broadcast texts and moves the texts through them. A top notice takes three
 * steps: the text is set, an opening clip plays, and its completion starts the roll, whose end is
 * signalled so that the next can come. The middle bar keeps two lines in one box that slides up by
 * a line's height, then snaps back with the new text in the upper line.
 */
#include "game/features/chat/NoticeView.h"

#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::chat
{

using namespace engine;
using H = HTMLFormatting;

NoticeTopRoll::NoticeTopRoll()
{
    setSize(WIDTH, HEIGHT);
    setClipped(true);
    setBackground(shade(0.65f));
    setVisible(false);
    _labelTopRoll = add(ui::ControlFactory::labelFactory());
}

void NoticeTopRoll::setNoticeContent(const std::string& html)
{
    _labelTopRoll->setText(H::spanNode(html, "f22_#e5cc80_fwb"));
}

void NoticeTopRoll::roll(std::function<void()> done)
{
    setVisible(true);
    // Starts just outside the right edge, where the clipping hides it, and centred in height: a
    // label 20 high sits at y 6.
    _labelTopRoll->move(WIDTH, std::floor((HEIGHT - _labelTopRoll->height()) / 2));
    ui::TweenMgr::tweenNoticeTopRoll(*_labelTopRoll, [this, done = std::move(done)] {
        setVisible(false);
        done();
    });
}

NoticeMiddle::NoticeMiddle()
{
    setSize(WIDTH, HEIGHT);
    setClipped(true);
    setBackground(shade(0.65f));
    setVisible(false);
    _lines = make<Box>();
    _shown = addLine(0);
    _incoming = addLine(HEIGHT);
}

Label* NoticeMiddle::addLine(float y)
{
    Label* line = _lines->add(ui::ControlFactory::labelFactory());
    line->setSize(WIDTH, HEIGHT);
    line->setPadding({0, 4, 0, 0});
    line->setY(y);
    return line;
}

void NoticeMiddle::showNotice(const std::string& html)
{
    setVisible(true);
    // A text that comes during a slide cuts it off, so the box returns to 0 before the next slide
    // starts.
    stopTweens(*_lines);
    _lines->setY(0);
    _incoming->setText(H::spanNode(html, "f22_#1eff00_fwb_tac"));
    ui::TweenMgr::tweenNoticeMiddle(*_lines, HEIGHT, [this] {
        _shown->setText(_incoming->text());
        _lines->setY(0);
    });
    // Each text restarts the 15 seconds, so the bar goes away only after that long without a new
    // one.
    stop(_hide);
    _hide = after(Milliseconds(15000), [this] {
        setVisible(false);
        _shown->setText("");
    });
}

NoticeView::NoticeView()
{
    setTouchable(false);
}

void NoticeView::addToStage()
{
    _top = make<NoticeTopRoll>();
    _top->move((Stage::WIDTH - NoticeTopRoll::WIDTH) / 2, 0);
    _middle = make<NoticeMiddle>();
    _middle->move((Stage::WIDTH - NoticeMiddle::WIDTH) / 2, 48);
    _opening = make<ui::EffectMovieClip>();
    _opening->move(_top->x(), 0);
    _opening->signal.add(this, &NoticeView::onOpened);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void NoticeView::showTopRoll(const std::string& html)
{
    _top->setNoticeContent(html);
    _opening->setMovieClip("cctv_001", false, 10);
}

void NoticeView::onOpened(int code, FrameClip*)
{
    if (code != ui::EffectMovieClipSignal::TYPE_COMPLETED) return;
    _top->roll([this] { signal.dispatch(ViewSignal::TYPE_NOTICE_TOP_ROLL_FINISH); });
}

}
