/*
 * Shows one channel at a time and takes the player's typing. Selecting a channel empties the list
 * and asks for its lines, which come back through updateChat; lines for other channels are ignored
 * there, as the model keeps them. The button and the Return key both end in send, which also fills
 * the history that the arrow keys walk through.
 */
#include "game/features/chat/ChatView.h"

#include "engine/base/Text.h"
#include "engine/text/TextInput.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/ScrollTextEx.h"

namespace game::chat
{

using namespace engine;

static constexpr size_t HISTORY = 16, LINES = 96, LONGEST = 64;

void ChatView::addToStage()
{
    build("chat");
    _lines = place<ui::ScrollTextEx>("chatFrame", LINES);
    for (int channel = 0; channel < ChatModel::CHANNELS; ++channel) {
        auto* tab = get<Button>(text("tab", channel + 1));
        _tabs.addButton(tab);
        tab->triggered.add(this, [this, channel](Button&) { showInitView(ChatModel::Channel(channel)); });
    }

    const Control* box = get("scrliaotianlan");
    _input = place("scrliaotianlan", ui::ControlFactory::textInputFactory("输入聊天信息", 16, 0xffffff, box->width(), box->height()));
    _input->setMaxChars(LONGEST);
    get<Button>("btnfasong")->triggered.add(this, [this](Button&) { send(); });
    stage()->keyWentDown.add(this, &ChatView::onKey);

    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

DisplayObject* ChatView::hit(Point own)
{
    DisplayObject* found = UILayerScreen::hit(own);
    return found == this ? nullptr : found;
}

void ChatView::showInitView(ChatModel::Channel channel)
{
    static constexpr int CODES[] = {ViewSignal::TYPE_BTN_CHAT_SHOW_SYS, ViewSignal::TYPE_BTN_CHAT_SHOW_WORLD,
                                    ViewSignal::TYPE_BTN_CHAT_SHOW_BATTLE};
    // The order matters: updateChat compares with the selected tab, and the dispatch brings the
    // lines back, so selecting and clearing come first.
    _tabs.setSelected(channel);
    _lines->clearAll();
    signal.dispatch(CODES[channel]);
}

void ChatView::showWorldChat()
{
    // Without this test, each line sent would empty and refill the list.
    if (_tabs.getSelected() != ChatModel::WORLD_CHAT) showInitView(ChatModel::WORLD_CHAT);
}

void ChatView::updateChat(ChatModel::Channel channel, const std::string& html)
{
    if (_tabs.getSelected() == channel) _lines->showText(html);
}

void ChatView::send()
{
    const std::string line = _input->text();
    if (line.empty()) return;
    _history.push_back(line);
    if (_history.size() > HISTORY) _history.pop_front();
    // Back to the newest line, so the first arrow key after sending recalls it. This also keeps
    // the index in range after the oldest was dropped.
    _cursor = _history.size() - 1;
    signal.dispatch(ViewSignal::TYPE_BTN_CHAT_SEND, line);
    _input->setText("");
}

void ChatView::onKey(const Key& key)
{
    // During composition the keys belong to the input method, and another focused control keeps
    // its own. With no focus at all, the chat takes them.
    if (_input->isComposing() || (stage()->focus() && stage()->focus() != _input)) return;
    if (key.name == "Return" || key.name == "Keypad Enter") return send();
    const bool up = key.name == "Up";
    if (_history.empty() || (!up && key.name != "Down")) return;
    _input->setText(_history[_cursor]);
    // Wraps at both ends. With three lines and the cursor at 0, Up gives (0 + 2) % 3 = 2; adding
    // size - 1 avoids taking an unsigned index below zero.
    _cursor = (_cursor + (up ? _history.size() - 1 : 1)) % _history.size();
}

}
