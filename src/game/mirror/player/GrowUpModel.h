#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/Columns.h"

#include <map>

namespace game::tables
{
struct StcGrowUpBaseModel;
struct StcGrowUpPropPlayerModel;
struct TBLGrowUpBaseVO;
struct TBLGrowUpPropPlayerVO;
}

namespace game::player
{

// One grow-up line of the player's: reputation, an equipment place, an artifact, a magic book, the quality of a skin.
class GrowUpVO : public VOBase
{
public:
    int growUpId = 0;
    Field<int> value{this, VOSignal::TYPE_GROW_UP_VALUE}, level{this, VOSignal::TYPE_GROW_UP_LEVEL};
    int maxLevel = 9999; // as the holder sets it

    // The rows of the level that the holder asks for.
    int growUpLevel() const { return _growUpLevel; }
    void setGrowUpLevel(int level);                                        // not above maxLevel
    tables::Found<tables::TBLGrowUpBaseVO> tblBase;                        // what the next step costs
    tables::Found<tables::TBLGrowUpPropPlayerVO> tblPlayer, tblPlayerNext; // what the level gives, and the next one

protected:
    void keys(Keys& k) override { k("growUpId", growUpId)("curVal", value)("level", level); }

private:
    int _growUpLevel = -1;
    engine::Inject<tables::StcGrowUpBaseModel> _base;
    engine::Inject<tables::StcGrowUpPropPlayerModel> _player;
};

// All lines, each one object for the life of the program. Whoever owns a line may hold it before the server has told of it.
class GrowUpModel : public engine::Listener
{
public:
    GrowUpVO& getGrowUpById(int id);
    void initGrowUpAll(const engine::Record& growUps);
    void growUpLevelChanged(const engine::Record& body); // a line that nobody knows is dropped
    void growUpValueChanged(const engine::Record& body) { growUpLevelChanged(body); }
    void clearForLogout();
    void each(auto&& call) const
    {
        for (const auto& [id, line] : _lines) call(*line);
    }

private:
    std::map<int, std::unique_ptr<GrowUpVO>> _lines;
};

}
