/*
 * Plays out a fight in the constructor of Battle and leaves the result in its fields. A Fight
 * wraps each record of both sides in a Fighter, which points into the arrays a and b, so these
 * must not grow or be moved while it lives. Each round gives every standing fighter a move, side A
 * first, and each move yields chips that change health at once. The dice are drawn in a fixed
 * order, so the same seed and input give the same fight.
 */
#include "Battle.h"
#include "Values.h"
#include <algorithm>
#include <cmath>
#include <set>

namespace world
{
namespace json = boost::json;
namespace
{

struct Fighter {
    json::object* record;
    int id;
    int side;
    double health;
    double damage = 0;

    double value(const char* key) const
    {
        // A missing field counts as 0, so incomplete records can still fight.
        const auto* value = record->if_contains(key);
        return value ? number(*value) : 0;
    }
    double lost() const { return value("maxHp") - health; }
};

class Fight
{
public:
    Fight(Battle& battle, std::mt19937& dice) : _battle(battle), _dice(dice)
    {
        enter(battle.a, 0);
        enter(battle.b, 1);
    }

    void round(int number, int mostMoves)
    {
        json::array moves;
        for (auto& fighter : _fighters) {
            // Checked before each move, not once a round: a fighter felled earlier in the round
            // loses its turn, and the limit of moves can end a round halfway.
            if (_battle.moves == mostMoves || fighter.health <= 0 || !standing(1 - fighter.side)) continue;
            moves.push_back(move(fighter, number));
            ++_battle.moves;
        }
        _battle.rounds.push_back(std::move(moves));
    }

    bool standing(int side) const
    {
        return std::ranges::any_of(_fighters, [&](const Fighter& fighter) { return fighter.side == side && fighter.health > 0; });
    }

    void total()
    {
        for (auto& fighter : _fighters) {
            (*fighter.record)["statDamage"] = numeric(fighter.damage);
            (fighter.side ? _battle.damageB : _battle.damageA) += fighter.damage;
        }
    }

private:
    /// A fighter keeps its own id where it is free: the idle farm finds its fighters by it.
    void enter(json::array& side, int number)
    {
        for (auto& element : side) {
            Fighter fighter{&element.as_object(), 0, number, 0};
            fighter.id = static_cast<int>(fighter.value("entityId"));
            // An id that is missing, not positive or already taken is replaced by the first free
            // one from 9001. Two fighters with id 5 become 5 and 9001.
            for (int next = 9001; fighter.id <= 0 || !_ids.insert(fighter.id).second; ++next) fighter.id = next;
            // At least 1, so that a record without "maxHp" does not enter the fight already
            // fallen.
            fighter.health = std::max(fighter.value("maxHp"), 1.0);
            (*fighter.record)["entityId"] = fighter.id;
            _fighters.push_back(fighter);
        }
    }

    bool chance(double share) { return std::uniform_real_distribution<>()(_dice) < share; }

    json::object move(Fighter& fighter, int round)
    {
        constexpr const char* SKILLS[] = {"A", "Q", "W", "E", "R"};
        // The id shifts the rotation, so fighters do not all use the same skill in a round: id 7
        // starts with W in round 0, then takes E, R, A and Q.
        std::string slot = SKILLS[(round + fighter.id) % std::size(SKILLS)];
        if (fighter.value(("skillLevel" + slot).c_str()) == 0) slot = SKILLS[0]; // it is not unlocked yet
        // Reads slot anew at each call, so it judges the skill chosen by then.
        const auto cures = [&] { return _battle.cures.contains(static_cast<int>(fighter.value(("skillId" + slot).c_str()))); };
        Fighter* patient = cures() ? mostHurt(fighter.side) : nullptr;
        if (!patient && cures()) slot = SKILLS[0]; // nobody is hurt
        const double skill = fighter.value(("skillId" + slot).c_str());
        const bool wide = slot == "R";
        json::array chips;
        if (patient) chips.push_back(heal(fighter, *patient));
        // A healing move skips the enemies. R hits all that stand, while other skills stop after
        // the first in order of entry.
        for (auto& target : _fighters)
            if (!patient && target.side != fighter.side && target.health > 0 && (wide || chips.empty()))
                chips.push_back(hit(fighter, target));
        return {{"roundId", round},          {"srcId", fighter.id},
                {"skillId", numeric(skill)}, {"skillLevel", numeric(fighter.value(("skillLevel" + slot).c_str()))},
                {"skillParams", 0},          {"chips", std::move(chips)}};
    }

    Fighter* mostHurt(int side)
    {
        Fighter* found = nullptr;
        // Starting from 0 leaves out the unhurt, so null means that nobody needs healing. On a tie
        // the earlier fighter wins; the healer itself may be chosen.
        for (auto& ally : _fighters)
            if (ally.side == side && ally.health > 0 && ally.lost() > (found ? found->lost() : 0)) found = &ally;
        return found;
    }

    static json::object heal(const Fighter& fighter, Fighter& target)
    {
        const double cure = std::min(target.lost(), std::floor(fighter.value("powerCure") * 2));
        target.health += cure;
        return {{"destId", target.id}, {"addHp", numeric(cure)}, {"isBang", false}, {"isDodge", false}};
    }

    json::object hit(Fighter& fighter, Fighter& target)
    {
        // Blocking is drawn only when the blow is not critical, so it happens in 0.85 * 0.12,
        // about 10%, of the blows.
        const bool critical = chance(0.15), blocked = !critical && chance(0.12);
        double damage = fighter.value("powerDamage") * std::uniform_real_distribution<>(0.85, 1.15)(_dice);
        damage *= critical ? 1.8 : blocked ? 0.5 : 1;
        // With power 100, a factor of 1.0, a critical blow and a resistance of 50, this is 180 -
        // 10 = 170. A target with 120 left loses just 120, so the damage totals hold no overkill.
        damage = std::clamp(std::floor(damage - target.value("powerResist") * 0.2), 1.0, target.health);
        target.health -= damage;
        fighter.damage += damage;
        return {{"destId", target.id}, {"addHp", numeric(-damage)}, {"isBang", critical}, {"isDodge", blocked}};
    }

    Battle& _battle;
    std::mt19937& _dice;
    std::vector<Fighter> _fighters;
    std::set<int> _ids;
};

}

Battle::Battle(json::array sideA, json::array sideB, int mostRounds, int mostMoves, std::mt19937& dice, std::set<int> healing)
    : a(std::move(sideA)), b(std::move(sideB)), cures(std::move(healing))
{
    Fight fight(*this, dice);
    for (int number = 0; number < mostRounds && moves < mostMoves && fight.standing(0) && fight.standing(1); ++number)
        fight.round(number, mostMoves);
    // Running out of rounds or moves leaves side B standing and is no win. An empty side B counts
    // as fallen before the first round.
    won = !fight.standing(1);
    fight.total();
}

}
