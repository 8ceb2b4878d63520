#pragma once
#include "game/features/chat/ChatModel.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
struct Key;
class TextInput;
}
namespace game::ui
{
class ScrollTextEx;
}

namespace game::chat
{

// The chat: a tab for each of the three channels, and an input for the player's own line.
class ChatView : public ui::UILayerScreen
{
public:
    // Selects the channel, empties the list, and asks for the channel's lines with TYPE_BTN_CHAT_SHOW_SYS, .._WORLD or .._BATTLE.
    void showInitView(ChatModel::Channel channel);
    void showWorldChat();                                                 // unless it shows already
    void updateChat(ChatModel::Channel channel, const std::string& html); // adds a line if that channel shows
    engine::DisplayObject* hit(engine::Point own) override;               // null beside the window: touches there reach the game

protected:
    void addToStage() override;

private:
    void send();
    void onKey(const engine::Key& key);

    ui::TabBarGroup _tabs;
    ui::ScrollTextEx* _lines = nullptr;
    engine::TextInput* _input = nullptr;
    std::deque<std::string> _history; // what the player sent, the oldest first
    size_t _cursor = 0;               // index in `_history` of the line that the next arrow key brings back
};

}
