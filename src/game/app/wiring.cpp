/*
 * Calls the wire function of each module listed in modules.inc, which is included twice under two
 * meanings of MODULE: first to declare the functions, then to call them.
 */
#include "game/app/wiring.h"

#define MODULE(name)                                                                                                                       \
    namespace game::name                                                                                                                   \
    {                                                                                                                                      \
    void wire(engine::Wiring&);                                                                                                            \
    }
#include "game/app/modules.inc"
#undef MODULE

void game::wire(engine::Wiring& w)
{
// An entry MODULE(bag) becomes bag::wire(w); and the calls run in the order of the list.
#define MODULE(name) name::wire(w);
#include "game/app/modules.inc"
#undef MODULE
}
