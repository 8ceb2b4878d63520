#pragma once
#include <boost/json.hpp>
#include <random>
#include <set>

namespace world
{

/// A fight between two sides, decided blow by blow. Fighters are records with "maxHp" and "powerDamage" at least.
struct Battle {
    /// Fights until a side has fallen, at most so many rounds and moves; side A wins only when side B has fallen. `cures` are the ids of
    /// healing skills: they heal the fighter of the own side who has lost most. If nobody is hurt, the fighter attacks instead.
    Battle(boost::json::array sideA, boost::json::array sideB, int mostRounds, int mostMoves, std::mt19937& dice, std::set<int> cures = {});

    /// The fighters with their ids in this battle and the damage they dealt.
    boost::json::array a, b;
    /// A list of moves for each round.
    boost::json::array rounds;
    std::set<int> cures;
    int moves = 0;
    bool won = false;
    double damageA = 0, damageB = 0;
};

}
