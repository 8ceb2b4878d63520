#pragma once
#include "game/services/tables/Table.h"

namespace game::tables
{

// The help texts of the screens.
COLUMNS(UITipsColumns, int index; Text desc;);
struct TBLUITipsVO : Row<UITipsColumns> {
};
struct StcUITipsModel : Table<TBLUITipsVO, &TBLUITipsVO::index> {
    StcUITipsModel() : Table("UiTips.json") {}
    std::string getItemDesc(Id index); // a fixed text if the table has no such row
};

struct ASConfigType {
    enum : int {
        TYPE_SUNMARKS = 1,
        TYPE_DEVIL_FRUIT,
        TYPE_ACTIVITY_BUTTON_1,
        TYPE_ACTIVITY_BUTTON_3,
        TYPE_SINGLE_CHALLENGE,
        TYPE_HERO_ZHUAN_SHU,
        TYPE_HERO_WING,
        TYPE_CHANGE_MAP_IV,
        TYPE_COMPOSE_HERO_ZHUAN_SHU,
        TYPE_RECHARGE_DEAD_LINE,
        TYPE_LUCKY_TURNTABLE,
        TYPE_GRID_ADVENTURE,
    };
};

// Which features are open, and from which day of the server. Nothing in the game builds this model so far, so the static functions answer
// without the table: everything is open.
COLUMNS(ASConfigColumns, int id, isOpen, openTime;);
struct TBLASConfigVO : Row<ASConfigColumns> {
};
class StcASConfigModel : public Table<TBLASConfigVO, &TBLASConfigVO::id>
{
public:
    StcASConfigModel() : Table("AsConfig.json") { _inst = this; }
    ~StcASConfigModel() override { _inst = nullptr; }

    static bool isOpen(int feature) { return !_inst || _inst->opened(feature, true); }
    static bool isClose(int feature) { return _inst && _inst->closed(feature); }
    static bool isOpenTime(int feature) { return !_inst || _inst->opened(feature, false); }

    // The day of the server's life, 1 on the first; NaN before the player's data has come. Set by the module `player`.
    static inline double (*serverDay)() = [] { return std::numeric_limits<double>::quiet_NaN(); };

private:
    bool opened(int feature, bool withoutRow);
    bool closed(int feature);
    static inline StcASConfigModel* _inst = nullptr;
};

}
