#include "game/features/arena/ArenaBattle.h"

#include "game/features/arena/ArenaModel.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::arena
{

// The report lists a robot's heroes as monsters. They are shown as the hero cards that the player saw before the challenge.
void ArenaBattle::adjust(engine::Record& entry, Side side)
{
    OpponentVO& opponent = _model.challageTarget;
    if (!_model.arena.teams) {
        // The player may have sent the challenge before the opponent's lineup arrived.
        if (side == ENEMY && !opponent.targetInfo().isMap()) opponent.setLineupInfo(engine::Record::list({entry}));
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
