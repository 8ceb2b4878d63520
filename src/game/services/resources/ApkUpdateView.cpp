/*
 * Builds a dimmed full-screen layer with a centred box that holds a text and a progress bar. The
 * mediator listens for TYPE_UPDATE_PROGRESS and hands its payload, a share from 0 to 1, to the
 * bar.
 */
#include "game/services/resources/ApkUpdateView.h"

#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

namespace game::resources
{

using namespace engine;

ApkUpdateView::ApkUpdateView()
{
    // Shared by label and bar so that their edges line up; the box, 360 wide, leaves 32 on either
    // side.
    constexpr float WIDTH = 296, ROW = 24;
    setSize(Stage::WIDTH, Stage::HEIGHT);
    auto shade = std::make_unique<Quad>(Stage::WIDTH, Stage::HEIGHT, 0);
    shade->setAlpha(0.45f);
    setBackground(std::move(shade));
    setLayout({.kind = Layout::COLUMN, .align = Align::CENTRE, .valign = VAlign::MIDDLE});

    Box* box = make<Box>();
    box->setSize(360, 196);
    box->setBackground(themeSkin(ThemeSkin::PANEL));
    box->setLayout({.kind = Layout::COLUMN, .gap = 16, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    Label* label = box->make<Label>("正在下载,请稍等...", UNTHEMED);
    label->setFormat(TextStyle{.size = 17.6f, .colour = 0xe5e5e5, .align = Align::CENTRE});
    label->setSize(WIDTH, ROW);
    label->setTouchable(false);
    _bar = box->make<ProgressBar>();
    _bar->setSize(WIDTH, ROW);
}

void ApkUpdateView::updateProgress(double part)
{
    _bar->setValue(part);
}

void ApkUpdateMediator::initialize()
{
    _signal->add(this, [this](int code, const Payload& part) {
        // The code is checked first, as the payload is a share only for this one.
        if (code == ApkUpdateSignal::TYPE_UPDATE_PROGRESS) view->updateProgress(part.number());
    });
}

}
