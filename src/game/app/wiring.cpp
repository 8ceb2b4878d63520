#include "game/app/wiring.h"

#define ROOM(name)                                                                                                                         \
    namespace game::name                                                                                                                   \
    {                                                                                                                                      \
    void wire(engine::Wiring&);                                                                                                            \
    }
#include "game/app/rooms.inc"
#undef ROOM

void game::wire(engine::Wiring& w)
{
#define ROOM(name) name::wire(w);
#include "game/app/rooms.inc"
#undef ROOM
}
