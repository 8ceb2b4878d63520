/*
 * Reads the code that ANECmdSignal holds and starts the step that belongs to it. In debug mode the
 * chain ends at the login screen.
 */
#include "game/app/login/ANECmd.h"

#include "game/app/login/ANEModel.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/Mobile.h"
#include "game/services/resources/ApkUpdateModel.h"
#include "game/services/resources/LocalResourceModel.h"

namespace game::login
{

void ANECmd::execute()
{
    switch (_signal->type) {
    case ANECmdSignal::TYPE_INIT: return _resources->start();
    case ANECmdSignal::TYPE_LOCAL_RESOURCE_FINISH: return onPackage();
    case ANECmdSignal::TYPE_SDK_INIT_SUCCESS:
        Core::reportStep("2004");
        _login->dispatch(MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT, "检查新版本");
        return _update->checkUpdate(_channel->getVersionServer());
    case ANECmdSignal::TYPE_CHECK_UPDATE_FINISH: openData(); return _login->dispatch(MobileLoginSignal::TYPE_SDK_LOGIN);
    }
}

void ANECmd::onPackage()
{
    Core::reportStep("2003");
    if (Mobile::DEBUG) { // the SDK is not started, and no updates are looked for
        _channel->readParams();
        // Loaded here because the other path to openData() follows the update check, which begins
        // only after the SDK has started.
        openData();
    }
    _main->dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN);
    // Comes last, as its success leads back to execute(), which sends a prompt to the login
    // screen.
    if (!Mobile::DEBUG) _channel->init();
}

void ANECmd::openData()
{
    _resources->loadBinaryData();
    _resources->loadUpdateNotice();
}

}
