/*
 * Declares the notice dialog, whose two update methods write to controls that exist only once
 * addToStage() has run.
 */
#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::bulletin
{

// Shows the update notice.
class BulletinBoardView : public ui::UILayerScreen
{
public:
    void updateTitle(const std::string& text);
    void updateContent(const std::string& html);

protected:
    void addToStage() override;

private:
    engine::Label* _content = nullptr;
};

}
