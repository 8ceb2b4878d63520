#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::login
{

struct RegionVO;

// A server in the chooser, with a badge: new for a week, then hot.
class RegionButton : public ui::UIView
{
public:
    static constexpr double TYPE_DALT = 7 * 24 * 60 * 60 * 1000.; // milliseconds for which a server counts as new

    explicit RegionButton(ViewSignal& chooser) : _chooser(chooser) {} // gets TYPE_SELECT_REGION
    void setRegion(const RegionVO* region);                           // null hides it

protected:
    void addToStage() override;

private:
    ViewSignal& _chooser;
    engine::Weak<const RegionVO> _region;
};

}
