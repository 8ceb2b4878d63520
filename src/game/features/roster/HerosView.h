#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class List;
}
namespace game::heroes
{
class HeroVO;
}

namespace game::roster
{

// All hero cards in three groups: those that can be summoned, the summoned ones, and the rest. Only the lines in view exist.
class HerosView : public ui::UILayerScreen
{
public:
    using Heroes = std::vector<heroes::HeroVO*>;
    void showGroups(const Heroes& canSummon, const Heroes& summoned, const Heroes& notSummoned);

    // Brings the cell into view, since it may not exist before.
    engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) override;

protected:
    void addToStage() override;

private:
    struct Seat {
        engine::Weak<heroes::HeroVO> hero;
        size_t line, column;
    };
    enum Group { CAN_SUMMON, SUMMONED, NOT_SUMMONED, GROUPS };

    engine::List* _list = nullptr;
    std::array<std::vector<Seat>, GROUPS> _groups;
};

}
