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

// A grow-up line: the level of the reputation, of an equipment slot, an artifact, a magic book or a skin's quality.
class GrowUpVO : public VOBase
{
public:
    int growUpId = 0;
    Field<int> value{this, VOSignal::TYPE_GROW_UP_VALUE}, level{this, VOSignal::TYPE_GROW_UP_LEVEL};
    int maxLevel = 9999; // as the holder sets it

    // The level of the table rows below. It is set by whoever uses the line, not by the server.
    int growUpLevel() const { return _growUpLevel; }
    void setGrowUpLevel(int level);                                        // limited to maxLevel
    tables::Found<tables::TBLGrowUpBaseVO> tblBase;                        // what the next step costs
    tables::Found<tables::TBLGrowUpPropPlayerVO> tblPlayer, tblPlayerNext; // what the level gives, and the next one

protected:
    void keys(Keys& k) override { k("growUpId", growUpId)("curVal", value)("level", level); }

private:
    int _growUpLevel = -1;
    engine::Inject<tables::StcGrowUpBaseModel> _costs;
    engine::Inject<tables::StcGrowUpPropPlayerModel> _bonuses;
};

// All grow-up lines. A line exists as soon as somebody asks for it, even before the server has sent it, and lasts as long as the program.
class GrowUpModel : public engine::Listener
{
public:
    GrowUpVO& getGrowUpById(int id);
    void initGrowUpAll(const engine::Record& growUps);
    void growUpLevelChanged(const engine::Record& body); // a line that has not been made yet is ignored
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
