/*
 * Copies the notice's title and text from the model once the panel is on stage, and starts the
 * countdown that closes it. The button and the countdown share `close`.
 */
#include "game/features/bulletin/BulletinBoardMediator.h"

#include "game/features/bulletin/BulletinBoardModel.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::bulletin
{

using namespace engine;

void BulletinBoardMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->updateTitle(_model->strTitle());
        view->updateContent(_model->strContent());
        after(Milliseconds(15000), &BulletinBoardMediator::close);
        break;
    case ViewSignal::TYPE_BTN_CLOSE: close(); break;
    }
}

void BulletinBoardMediator::close()
{
    _panels->close(ui::UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);
}

}
