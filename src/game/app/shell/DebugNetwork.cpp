/*
 * Shows a row of facts about the connection and, below it, one message at a time with buttons to
 * step through the rest. The mediator rewrites a single fact whenever a signal reports a change.
 * Messages are copied into the view only when it opens or when the choice between received and
 * sent changes, so new traffic does not move the message being read. The view remembers its place
 * as an age, counted back from the newest message.
 */
#include "game/app/shell/DebugNetwork.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ScrollText.h"
#include "engine/controls/TabBar.h"
#include "engine/controls/ThemeSkins.h"
#include "game/app/shell/INetworkModel.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/network/ServerTimeModel.h"

namespace game::shell
{

using namespace engine;

static constexpr float GAP = 16;
static constexpr size_t LONGEST = 20000; // bytes of a message that are shown
static constexpr const char* FACT_NAMES[] = {"服务器时间:", "服务器:", "端口:", "网络状态:", "发送:", "接收:"};

DebugNetwork::DebugNetwork() : _facts(make<Box>()), _choice(make<Header>())
{
    _facts->setLayout({.kind = Layout::ROW, .gap = 24});
    for (Label*& label : _labels) {
        label = _facts->make<Label>();
        label->setFormat(TextStyle{.size = 16, .colour = palette::CREAM});
    }
    // A step of -1 leads to a newer message. The sum is made as an int because _age is unsigned: 0
    // - 1 would wrap to a huge number, which showMessage() would take for the oldest message.
    const auto step = [this](Box* in, const char* caption, int by) {
        in->make<Button>(caption)->triggered.add(this, [this, by](Button&) { showMessage(size_t(std::max(int(_age) + by, 0))); });
    };
    step(_choice->left, "上一条", -1);
    _tabs = _choice->middle->make<TabBar>(std::vector<std::string>{"接收内容", "发送内容"});
    static int lastChoice = 0; // kept for the next time that the panel opens
    // Selected before the handler is added, so restoring the choice dispatches nothing; the
    // mediator asks wantsSent() itself when it starts.
    _tabs->select(lastChoice);
    _tabs->selectionChanged.add(this, [this](int choice) {
        lastChoice = choice;
        choiceChanged.dispatch();
    });
    step(_choice->right, "下一条", 1);

    _message = make<ScrollText>();
    _message->setBackground(themeSkin(ThemeSkin::INSET));
    _message->label->setPadding({12, 8, 12, 8});
}

void DebugNetwork::arrange()
{
    // The order matters, as each part is placed by the height of the one above it. The message
    // gets the height that is left.
    Box::arrange();
    _choice->setWidth(width());
    _choice->move(0, _facts->height() + GAP);
    _message->move(0, _choice->y() + _choice->height() + GAP);
    _message->setSize(width(), height() - _message->y());
}

void DebugNetwork::showFact(Fact fact, const std::string& value)
{
    _labels[fact]->setText(FACT_NAMES[fact] + value);
}

bool DebugNetwork::wantsSent() const
{
    return _tabs->selectedIndex() == 1;
}

void DebugNetwork::showMessages(const std::deque<Record>& messages)
{
    _messages = messages;
    showMessage(0);
}

void DebugNetwork::showMessage(size_t age)
{
    // Must return here on an empty list, where size() - 1 would wrap around.
    if (_messages.empty()) return _message->setText("");
    _age = std::min(age, _messages.size() - 1);
    // Age runs against the index: of 5 messages, age 0 reads index 4 and age 4 reads index 0.
    const std::string json = _messages[_messages.size() - 1 - _age].json();
    _message->setText(json.size() > LONGEST ? json.substr(0, LONGEST) + " ..." : json);
}

// Splits a count into units, largest first. 1050000 gives 1 MB, 1 KB and 400 B. A count of exactly
// 1024 stays in bytes, and once a larger unit is written the smaller ones follow even when they
// are zero.
std::string DebugNetworkMediator::byteText(double count)
{
    constexpr std::pair<double, const char*> UNITS[] = {{1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}};
    std::string all;
    for (const auto& [size, name] : UNITS) {
        if (all.empty() && count <= size) continue;
        all += text(std::floor(count / size), name);
        count = std::fmod(count, size);
    }
    return all + text(count, "B");
}

void DebugNetworkMediator::initialize()
{
    // Received messages are dropped until this call, so the first opening of the panel cannot show
    // earlier ones.
    _network->watch();
    view->choiceChanged.add(this, &DebugNetworkMediator::showMessages);
    _signal->add(this, &DebugNetworkMediator::onNews);
    _timeSignal->add(this, [this](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_MINUTE) showTime();
    });
    showTime();
    view->showFact(DebugNetwork::SERVER, network::INetworkInst::host);
    view->showFact(DebugNetwork::PORT, text(network::INetworkInst::port));
    // Signals tell only of changes, so the handler is run once for each code to fill in the
    // present values.
    for (const int code : {DebugSignal::TYPE_RECEIVE_BYTE, DebugSignal::TYPE_SEND_BYTE, DebugSignal::TYPE_SOCKET_STATUS}) onNews(code, {});
    showMessages();
}

void DebugNetworkMediator::onNews(int code, const Payload&)
{
    switch (code) {
    case DebugSignal::TYPE_RECEIVE_BYTE: return view->showFact(DebugNetwork::RECEIVED, byteText(_network->receiveByte));
    case DebugSignal::TYPE_SEND_BYTE: return view->showFact(DebugNetwork::SENT, byteText(_network->sendByte));
    case DebugSignal::TYPE_SOCKET_STATUS: return view->showFact(DebugNetwork::STATUS, _network->socketStatus);
    }
}

void DebugNetworkMediator::showTime()
{
    const LocalTime t = Clock::local(_time->date());
    const auto two = [](int n) { return StringFormatting::formatDigit(n); };
    view->showFact(DebugNetwork::SERVER_TIME,
                   text(t.year, "-", two(t.month), "-", two(t.day), " ", two(t.hour), ":", two(t.minute), ":", two(t.second)));
}

void DebugNetworkMediator::showMessages()
{
    view->showMessages(view->wantsSent() ? _network->arrSend : _network->arrReceive);
}

}
