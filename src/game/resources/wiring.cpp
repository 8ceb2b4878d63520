#include "engine/wiring/Wiring.h"
#include "game/resources/ResMgr.h"

namespace game::resources
{

void wire(engine::Wiring& w)
{
    w.model<UIAtlasXMLModel>();
    w.model<ResMgr>();
}

}
