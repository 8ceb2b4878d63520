#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/lineup/Lineup.h"

namespace game::heroes
{
class HerosModel;
class HeroVO;
}
namespace game::player
{
class PlayerSkinDataVO;
class PlayerSkinModel;
class PlayerVO;
}

namespace game::lineup
{

// Who may stand in a line-up, in the order in which they are offered. It stores nothing that a logout would have to clear.
class ChangeLineupModel
{
public:
    using Heroes = std::vector<heroes::HeroVO*>;
    using Skins = std::vector<player::PlayerSkinDataVO*>;
    static constexpr int ANY = 0;

    Heroes herosByMainProp(int mainProp = ANY) const;          // summoned ones, the strongest first
    Skins playerSkinsByProfession(int profession = ANY) const; // owned ones, the highest sortId first
    Heroes herosOf(const std::vector<int>& cardIds) const;     // without those that the player does not have
    int64_t power(const Lineup& lineup) const;

    static std::vector<int> getHerosCardID(const Heroes& heroes);
    static void sortByPower(Heroes& heroes);

private:
    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<player::PlayerVO> _player;
};

}
