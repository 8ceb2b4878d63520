#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game
{
class NPCVO;
}

namespace game::widgets
{

// The back of a card: the 29 attributes of a hero or of a profession, on a sheet that scrolls.
class PropDetail : public ui::UIView
{
public:
    explicit PropDetail(const std::string& layout);
    void updateInfo(NPCVO& fighter); // follows a profession; a hero has to be given again after a change

private:
    void onFighter(int code, const engine::Payload&);

    engine::Weak<NPCVO> _fighter;
};

}
