#include "game/features/arena/ArenaBattle.h"

#include "game/features/arena/ArenaModel.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::arena
{

// The report knows robots as monsters; they fight as the cards that the player has been shown.
void ArenaBattle::adjust(engine::Record& entry, Side side)
{
    OpponentVO& opponent = _model.challageTarget;
    if (!_model.arena.teams) {
        if (side == ENEMY && !opponent.targetInfo().isMap()) opponent.setLineupInfo(engine::Record::list({entry})); // challenged unseen
    } else if (side == OWN) {
        entry.set("entityType", int(EntityVO::HERO));
    } else if (const heroes::HeroVO* hero = opponent.heroNamed(entry["name"].text())) {
        entry.set("entityType", int(EntityVO::HERO)).set("heroCardId", hero->heroCardId());
        entry.set("heroStar", hero->heroStar()).set("heroQuality", hero->heroQuality());
    }
}

void ArenaBattle::arrived(int rounds, int of)
{
    if (isComplete()) _model.reportComplete();
    if (_first) AwaitedBattle::arrived(rounds, of);
}

void ArenaBattle::open()
{
    _panels->open(_model.arena.battlePanel);
}

}
