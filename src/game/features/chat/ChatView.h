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

// Three channels on tabs, of which one shows, and the player's own line.
class ChatView : public ui::UILayerScreen
{
public:
    // Empties the list for that channel's lines: TYPE_BTN_CHAT_SHOW_SYS, .._WORLD or .._BATTLE asks for them.
    void showInitView(ChatModel::Channel channel);
    void showWorldChat();                                                 // where it does not show already
    void updateChat(ChatModel::Channel channel, const std::string& html); // where it shows
    engine::DisplayObject* hit(engine::Point own) override;               // beside its window the game goes on

protected:
    void addToStage() override;

private:
    void send();
    void onKey(const engine::Key& key);

    ui::TabBarGroup _tabs;
    ui::ScrollTextEx* _lines = nullptr;
    engine::TextInput* _input = nullptr;
    std::deque<std::string> _history; // what the player sent, the oldest first
    size_t _cursor = 0;               // in the history: what the next arrow key brings back
};

}
