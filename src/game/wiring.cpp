#include "game/wiring.h"

// The rooms of the game, one a line. What several of them take from the server reaches them in this order.
// clang-format off
#define ROOMS \
    ROOM(core) \
    ROOM(resources) \
    ROOM(tables) \
    ROOM(network) \
    ROOM(state) \
    ROOM(settings) \
    ROOM(heroes) \
    ROOM(player) \
    ROOM(bag) \
    ROOM(ui) \
    ROOM(guide) \
    ROOM(bulletin) \
    ROOM(waiting) \
    ROOM(mainui) \
    ROOM(shell) \
    ROOM(login) \
    ROOM(tips) \
    ROOM(cells)
// clang-format on

#define ROOM(name)                                                                                                                         \
    namespace game::name                                                                                                                   \
    {                                                                                                                                      \
    void wire(engine::Wiring&);                                                                                                            \
    }
ROOMS
#undef ROOM

void game::wire(engine::Wiring& w)
{
#define ROOM(name) name::wire(w);
    ROOMS
#undef ROOM
}
