#pragma once
#include "game/mirror/player/PlayerSkins.h"

namespace game::tables
{
class StcPlayerSkinStarModel;
struct StcPlayerSkinNameModel;
class StcConstDefineModel;
}

namespace game::player
{

class PlayerVO;

// Builds the skins of the three professions at each login, and keeps them up to date.
class PlayerSkinModel : public engine::Listener
{
public:
    void initialize();

    PlayerSkinVO skin11, skin12, skin13;
    PlayerSkinVO* holder(int profession); // skin11, skin12 or skin13; null for other numbers

    PlayerSkinDataVO* getUseSkinByProfession(int profession) const;
    PlayerSkinDataVO* getPlayerSkinDataByID(int skinId) const;
    std::pair<int, PlayerSkinDataVO*> getSkinDataVOByID(int skinId) const; // index in the profession's list, and the skin; or -1 and null
    int getProfessionBySkinId(int skinId) const;                           // 0 for an unknown skin

    void clearForLogout();

private:
    const PlayerSkinVO* holder(int profession) const { return const_cast<PlayerSkinModel*>(this)->holder(profession); }
    void build();
    void buildSkin(int profession, const std::shared_ptr<SkinInfoVO>& skin);
    void update(PlayerSkinDataVO& skin, int code);

    engine::Inject<PlayerVO> _player;
    engine::Inject<GrowUpModel> _lines;
    engine::Inject<BagCells> _cells;
    engine::Inject<tables::StcPlayerSkinStarModel> _stars;
    engine::Inject<tables::StcPlayerSkinNameModel> _names;
    engine::Inject<tables::StcConstDefineModel> _limits;
};

}
