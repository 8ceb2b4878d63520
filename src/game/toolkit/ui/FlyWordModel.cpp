/*
 * Queues lines of text and sends them to FlyWordSignal one at a time. Public methods append to
 * _flyPropQueue and call start(), which acts only if no run is under way. From then on FlyWordCmd
 * calls flyStart() for each further line, until the queue is empty and the run ends. Changes of
 * equipment are first gathered by key in _dicEquipChange, then merged into the same queue.
 */
#include "game/toolkit/ui/FlyWordModel.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/state/ItemVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/SessionSignal.h"

namespace game::ui
{

using namespace engine;

static const char *SMALL_GREEN = "f14_#00ff00_fwb", *GREEN = "f20_#00ff00_fwb", *RED = "f20_#ff0000_fwb";

void FlyWordModel::initialize()
{
    _session->add(this, &FlyWordModel::onSession);
    _player->equipmentReplaced.add(this, &FlyWordModel::onEquipment);
}

void FlyWordModel::onSession(int code, const Payload& text)
{
    using network::SessionSignal;
    if (code == SessionSignal::TYPE_SHOW_NOTICE) _signal->toast(text.text());
    if (code == SessionSignal::TYPE_SHOW_GAIN) flyWord(text.text());
    if (code == SessionSignal::TYPE_LOGOUT) forgetLines();
}

void FlyWordModel::onEquipment(const ItemVO* now, const ItemVO* before)
{
    addFlyEquipChange("worn", now, before);
    startFlyEquipChange("worn");
}

void FlyWordModel::add(const std::string& text, const char* style)
{
    _flyPropQueue.push_back({.html = HTMLFormatting::spanNode(text, style)});
}

void FlyWordModel::start()
{
    // During a run the next call comes from FlyWordCmd; a second start would send a line before
    // its turn.
    if (!_running) flyStart();
}

void FlyWordModel::flyStart()
{
    _running = !_flyPropQueue.empty();
    if (!_running) return;
    // The line leaves the queue before it is sent, because sending can end in forgetLines(), which
    // clears the queue and _running. Nothing after middle() may set them again.
    Line line = std::move(_flyPropQueue.front());
    _flyPropQueue.pop_front();
    // Attribute lines get their text only now, since their amount can still grow while they wait.
    if (line.html.empty()) {
        const std::string amount = PropertyType::getAttributeByType(line.attribute, line.amount);
        line.html = HTMLFormatting::spanNode(text(PropertyType::ATTR_KEY(line.attribute), line.isLoss ? "  -" : "  +", amount),
                                             line.isLoss ? RED : GREEN);
    }
    _signal->middle(line.html);
}

void FlyWordModel::forgetLines()
{
    _flyPropQueue.clear();
    _running = false;
}

void FlyWordModel::flyWord(const std::string& html)
{
    // Empty html marks an attribute line in the queue, so an empty text must not get in.
    if (html.empty()) return;
    _flyPropQueue.push_back({.html = html});
    start();
}

void FlyWordModel::flyGetItem(const Record& list)
{
    for (const Record& item : list.items()) add(text(item["name"].text(), "  +", item["itemCount"].integer64()), SMALL_GREEN);
    start();
}

void FlyWordModel::flyUseItem(const Record& reply)
{
    for (const auto& [key, name] :
         {std::pair{"skillPoint", "技能点 +"}, {"exp", "经验值 +"}, {"gold", "钻石 +"}, {"coin", "银币 +"}, {"vipMoney", "VIP值 +"}})
        if (const int64_t count = reply[key].integer64(); count > 0) add(text(name, count), GREEN);
    for (const Record& item : reply["items"].items()) add(text(item["itemName"].text(), " +", item["itemCount"].integer64()), GREEN);
    // Milliseconds to whole hours, the rest dropped: 5400000 gives 1.
    const int64_t hours = reply["addLeftTime"].integer64() / 3600000;
    const int buff = reply["buffId"].integer();
    if (buff == PlayerType::SYS_BUFF_PAYOFF) add(text("1.2倍收益状态+", hours, "小时"), GREEN);
    if (buff == PlayerType::SYS_BUFF_OFFLINE) add(text("离线战斗额外时间+", hours, "小时"), GREEN);
    start();
}

void FlyWordModel::addFlyEquipChange(const std::string& key, const ItemVO* newItem, const ItemVO* oldItem)
{
    Lines& lines = _dicEquipChange[key];
    // Lines gathered earlier under this key but not started are replaced, not added to.
    lines.clear();
    // The old item goes first, so losses come before gains. Either item may be null: with no new
    // one there are only losses. Amounts are stored as they are; isLoss alone decides the sign
    // shown.
    for (const ItemVO* item : {oldItem, newItem}) {
        if (!item) continue;
        for (const Properties* list : {&item->basics(), &item->additional()})
            for (const PropertyVO& p : *list) lines.push_back({{}, p.key, item == oldItem, p.value});
    }
}

void FlyWordModel::startFlyEquipChange(const std::string& key)
{
    // Taking the entry out means that a second call without new lines shows nothing.
    const auto change = _dicEquipChange.extract(key);
    if (!change) return;
    for (const Line& line : change.mapped()) {
        // Gains and losses of one attribute stay apart: a waiting gain of 10 and a new gain of 5
        // become 15, while a loss of 5 gets its own line.
        const auto isSame = [&line](const Line& other) { return other.attribute == line.attribute && other.isLoss == line.isLoss; };
        const auto waiting = std::ranges::find_if(_flyPropQueue, isSame);
        if (waiting == _flyPropQueue.end())
            _flyPropQueue.push_back(line);
        else
            waiting->amount += line.amount;
    }
    start();
}

}
