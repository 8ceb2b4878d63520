/*
 * Registers STCDataGet and each type that Models::each passes as models.
 */
#include "engine/wiring/Wiring.h"
#include "game/tables/Models.h"

namespace game::tables
{

void wire(engine::Wiring& w)
{
    w.model<STCDataGet>();
    Models::each([&]<class T> { w.model<T>(); });
}

}
