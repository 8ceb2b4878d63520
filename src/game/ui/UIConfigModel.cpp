/*
 * Fetches the model from whichever injector is current at the call.
 */
#include "game/ui/UIConfigModel.h"

#include "engine/base/Injector.h"

namespace game::ui
{

UIConfigModel& UIConfigModel::inst()
{
    return engine::Injector::current().get<UIConfigModel>();
}

}
