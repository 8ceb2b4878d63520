#include "engine/wiring/Wiring.h"
#include "game/ui/UIConfigModel.h"

namespace game::ui
{

void wire(engine::Wiring& w)
{
    w.model<UIConfigModel>();
}

}
