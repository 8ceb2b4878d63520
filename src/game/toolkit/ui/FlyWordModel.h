#pragma once
#include "engine/base/Injector.h"
#include "game/toolkit/ui/FlyWordSignal.h"

#include <deque>
#include <map>

namespace game
{
class ItemVO;
}
namespace game::network
{
class SessionSignal;
}
namespace game::player
{
class PlayerModel;
}

namespace game::ui
{

// Lines that rise one after another in the middle of the stage: what was obtained, used, put on.
class FlyWordModel : public engine::Listener
{
public:
    void initialize();

    engine::Weak<engine::Container> flyView; // the layer on which FlyWordCmd shows its texts and numbers

    void flyWord(const std::string& html);
    void flyGetItem(const engine::Record& list);  // items with "name" and "itemCount"
    void flyUseItem(const engine::Record& reply); // what using an item has given

    // The attributes that a change of equipment brings and takes. addFlyEquipChange() collects the lines under `key`, startFlyEquipChange()
    // shows them. What further pieces change is added to the lines that still wait.
    void addFlyEquipChange(const std::string& key, const ItemVO* newItem, const ItemVO* oldItem);
    void startFlyEquipChange(const std::string& key);

    void flyStart();    // shows the next line; called again as soon as that one begins to rise
    void forgetLines(); // at a logout, or if there is no layer to show them on

private:
    struct Line {
        std::string html;                // empty if the line tells of an attribute
        std::string_view attribute = {}; // its key
        bool isLoss = false;
        double amount = 0;
    };
    using Lines = std::vector<Line>;
    void add(const std::string& text, const char* style);
    void start();
    void onSession(int code, const engine::Payload& text);
    void onEquipment(const ItemVO* now, const ItemVO* before);

    engine::Inject<FlyWordSignal> _signal;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<player::PlayerModel> _player;
    std::deque<Line> _flyPropQueue;
    bool _running = false;
    std::map<std::string, Lines> _dicEquipChange; // by key; the losses come first
};

}
