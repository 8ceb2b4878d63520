#include "engine/wiring/Wiring.h"
#include "game/bag/ComposeModel.h"

namespace game::bag
{

void wire(engine::Wiring& w)
{
    w.model<ComposeModel>();
}

}
