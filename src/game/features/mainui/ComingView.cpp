/*
 * Shows a simple panel with a title and a picture, and closes it at the press of its button.
 * standIn() registers the mediator and a factory for each row of ROWS, which is empty, so no
 * factory is registered.
 */
#include "game/features/mainui/ComingView.h"

#include "game/toolkit/ui/Panels.h"

namespace game::mainui
{

using namespace engine;
using S = ui::UILayerSignal;

struct ComingRow {
    S::Code code;
    const char *title, *figure;
};
static constexpr std::array<ComingRow, 0> ROWS{}; // every button has its panel

ComingView::ComingView(S::Code code, std::string title, std::string figure)
    : code(code), _title(std::move(title)), _figure(std::move(figure))
{
    preloadTime = 200;
}

void ComingView::standIn(Wiring& w)
{
    w.mediator<ComingView, ComingMediator>();
    // The factory keeps a reference to its row and may run much later, which works because ROWS is
    // static.
    for (const ComingRow& row : ROWS)
        Injector::current().get<ui::Panels>().standIns[row.code] = [&row] {
            return std::make_unique<ComingView>(row.code, row.title, row.figure);
        };
}

void ComingView::addToStage()
{
    build("uiComing");
    write("title", _title);
    picture("figure", _figure);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
}

void ComingMediator::initialize()
{
    view->signal.add(this, [this](int code, const Payload&) {
        // One class can stand in for several panels, so the view's own code tells which to close.
        if (code == ViewSignal::TYPE_BTN_CLOSE) _panels->close(view->code);
    });
}

}
