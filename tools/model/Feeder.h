/*
 * Plays the server's part towards the game's models from lines of text and prints how they react.
 * line splits off the first word and either runs a command or passes the rest to message as the
 * body of a push or a reply. Requests that the game sends are printed and kept in _asked by a
 * listener of the constructor, and message takes the oldest one of the same route out again to
 * answer it. Signals are printed through hear: the constructor covers objects that exist after
 * wiring, and hearNewcomers looks at the end of a line for those that came later.
 */
#pragma once
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "game/app/login/LoginService.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/gifts/GiftSignal.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/recipes/ComposeSignal.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "tools/model/BattleWatcher.h"
#include "tools/model/CodeNames.h"
#include "tools/model/State.h"

#include <fstream>
#include <iostream>

namespace model
{

using namespace engine;
using namespace game;
using namespace game::network;

// Feeds the models with what a server would send, and prints what they ask and announce. main.cpp lists the lines that it takes.
class Feeder : public Listener
{
public:
    // The game must be wired.
    Feeder(engine::Loop& loop, engine::Injector& injector) : _loop(loop), _injector(injector)
    {
        _injector.get<GatewayResponseModel>().buildTakers();
        BattleWatcher::watchAll(_injector);
        _injector.get<GatewayReqSignal>().add(this, [this] {
            const auto& request = _injector.get<GatewayReqSignal>();
            // A request whose type is not in REQUESTS is neither printed nor remembered. The
            // pointer kept in _asked points into that table, not to a copy of the row.
            const auto row = std::ranges::find(REQUESTS, request.type, &RequestRow::code);
            if (row == REQUESTS.end()) return;
            _asked.push_back({&*row, request.obj});
            std::cout << "  asks " << row->route << " " << Record::list(request.obj.arguments).json() << "\n";
        });

        auto& player = _injector.get<player::PlayerVO>();
        hear("player", player.signal);
        hear("level", player.expValue.signal);
        hear("money", player.money->signal);
        hear("vip", player.vip->signal);
        hear("counts", player.counts->signal);
        hear("logon", player.logon->signal);
        hear("recharge", player.recharge->signal);
        hear("skill levels", player.skillLevel->signal);
        hear("daily uses", player.dailyUseLst->signal);
        hear("daily exchanges", player.dailyExchangeLst->signal);
        hear("setting", player.setting->signal);
        hear("kill counts", _injector.get<player::KillNumsVO>().signal);
        hear("union", player.unionVO->signal);
        hear("instances", player.instInfoLst->signal);
        hear("skins", player.skinList.signal);
        for (const int id : {PlayerType::SYS_BUFF_PAYOFF, PlayerType::SYS_BUFF_OFFLINE})
            hear(text("buff ", id), player.sysBuff->getBuff(id)->signal);
        auto& places = _injector.get<growth::PlaceStrengthenModel>();
        hear("set of places", places.completeSetVO.signal);
        // Of the places, just the first has its signal heard; index 0 is printed as place 1.
        hear("place 1", places.dicAllPlace[0].signal);
        hear("PlayerSignal", _injector.get<player::PlayerSignal>());
        hear("BagSignal", _injector.get<bag::BagSignal>());
        hear("ComposeSignal", _injector.get<recipes::ComposeSignal>());
        hear("HerosSignal", _injector.get<heroes::HerosSignal>());
        hear("SessionSignal", _injector.get<SessionSignal>());
        hear("UtilitySignal", _injector.get<UtilitySignal>());
        hear("ShowNewSignal", _injector.get<ShowNewSignal>());
        hear("ShowButtonSignal", _injector.get<ShowButtonSignal>());
        hear("GiftSignal", _injector.get<gifts::GiftSignal>());
    }

    void line(const std::string& text)
    {
        // Without a blank, find gives npos and min turns it into the length, so "logout" becomes
        // the word and rest stays empty. For "wait 1.5" blank is 4 and rest starts at 5.
        const size_t blank = std::min(text.find(' '), text.size());
        const std::string word = text.substr(0, blank), rest = text.substr(std::min(blank + 1, text.size()));
        if (word.empty() || word[0] == '#') return;
        std::cout << "> " << (word == "show" ? text : word) << "\n";
        if (word == "show")
            show(rest);
        else if (word == "sheet")
            sheet();
        else if (word == "monster")
            monster(rest);
        else if (word == "wait")
            wait(Record(rest).number());
        else if (word == "read")
            read(rest);
        else if (word == "logout")
            _injector.get<game::login::LoginService>().logout();
        else
            message(word, rest);
        // Runs after the line has taken effect, so what a new object signals during the line that
        // created it is not printed; its later signals are.
        hearNewcomers();
    }

private:
    void read(const std::string& path)
    {
        std::ifstream file(path);
        // The lines go through line again, so a file may hold any command, also another read. A
        // file that cannot be opened yields no lines and no message.
        for (std::string text; std::getline(file, text);) line(text);
    }

    void wait(double seconds)
    {
        constexpr double FRAME = 0.05;
        // The last turn is shortened so that the clock stops at end: 0.12 seconds make turns of
        // about 0.05, 0.05 and 0.02. Zero or a negative number makes no turn.
        for (const double end = _loop.time() + seconds; _loop.time() < end;) _loop.turn(std::min(FRAME, end - _loop.time()));
    }

    void hear(const std::string& name, BaseSignal& signal)
    {
        // The name is captured by copy, because the listener outlives this call and some callers
        // pass a temporary text. The code is looked up among all the classes listed here,
        // whichever signal sent it.
        signal.add(this, [name](int code, const Payload& payload) {
            std::cout << "  " << name << ": "
                      << codeName<VOSignal, player::PlayerSignal, heroes::HerosSignal, bag::BagSignal, recipes::ComposeSignal,
                                  SessionSignal, UtilitySignal, ShowNewSignal, ShowButtonSignal, gifts::GiftSignal>(code)
                      << (payload.isNothing() ? "" : " " + payload.json()) << "\n";
        });
    }

    // Heroes, professions, skins and artifacts are created when the server sends them, so their signals are found after each line.
    void hearNewcomers()
    {
        const auto once = [&](const std::string& name, VOBase* object) {
            // Called after line upon line, this must add one listener per object. The same object
            // under the same name is skipped; another object under that name is heard anew.
            if (!object || _heard[name].get() == object) return;
            _heard[name] = object;
            hear(name, object->signal);
        };
        for (const auto& [card, hero] : _injector.get<heroes::HerosModel>().dicAllHeros) once(text("hero ", card), hero.get());
        for (const int number : PlayerType::PROFESSIONS)
            once(text("profession ", number), _injector.get<player::PlayerVO>().profession(number));
        auto& skins = _injector.get<player::PlayerSkinModel>();
        for (const auto* holder : {&skins.skin11, &skins.skin12, &skins.skin13})
            for (const auto& skin : holder->skinList) once(text("skin ", skin->skinInfo()->skinid), skin.get());
        auto& artifacts = _injector.get<growth::ArtifactModel>();
        for (const auto& artifact : artifacts.arrAllArtifact) once(text("artifact ", artifact->id), artifact.get());
        for (const auto& book : artifacts.arrAllMagicBook) once(text("book ", book->id), book.get());
    }

    void message(const std::string& route, const std::string& json)
    {
        std::string error;
        const auto body = Record::parse(json.empty() ? "{}" : json, &error);
        // A body that cannot be parsed is logged and goes no further, so a waiting request stays
        // in _asked.
        if (!body) return Log::error(route, ": ", error);
        if (std::ranges::find(PUSHES, route, &PushRow::route) != PUSHES.end()) return _injector.get<GatewayService>().onPush(route, *body);

        // The request that waits for this reply, else the first of the route.
        const auto waiting = std::ranges::find(_asked, route, [](const Asked& asked) { return asked.row->route; });
        // Copied out before the erase, which makes waiting invalid. New requests are appended, so
        // with two of one route waiting, the first reply goes to the older.
        Asked asked;
        if (waiting != _asked.end()) {
            asked = *waiting;
            _asked.erase(waiting);
        }
        // Without a waiting request, the row comes from the table and the request keeps its
        // default values. The test of asked.row makes the first match win where several rows share
        // a route.
        for (const RequestRow& known : REQUESTS)
            if (!asked.row && known.route == route) asked.row = &known;
        if (!asked.row) return Log::error("no push and no request is called ", route);
        const RequestRow& row = *asked.row;
        // By now the request has left _asked, so a reply whose code has no effect still uses it
        // up.
        if (!row.leadsOn((*body)["code"].integer())) return void(std::cout << "  a reply with this code has no effect\n");
        // A row with response 0 sends no signal. If value names a field, that part of the body is
        // sent, otherwise the whole body. The request's own answer follows after the signal and
        // gets the whole body in both cases.
        if (row.response)
            _injector.get<GatewayRespSignal>().send(GatewayRespSignal::Code(row.response), row.value ? (*body)[row.value] : *body,
                                                    asked.request.kept.get());
        asked.request.answer(*body);
    }

    void sheet()
    {
        auto& player = _injector.get<player::PlayerVO>();
        player::ProfessionVO* profession = player.useProf();
        if (!profession) return;
        for (const PropertyVO& property : profession->dicProperty)
            std::cout << "  " << PropertyType::ATTR_KEY(property.key) << " " << property.toString() << "\n";
        const auto* slots = player.equipment(profession->profession);
        if (!slots) return;
        // slot is raised before the lookup, so the first cell takes the name at index 1. An empty
        // cell still prints its name.
        for (int slot = 0; const BagVO& cell : slots->vecEquip) {
            std::cout << "  " << ItemType::EQUIPMENT_TYPE_NAME[size_t(++slot)];
            if (cell.exist()) std::cout << " " << cell.tbl->getName() << " " << ItemType::getStyleByItemQuality(cell.quality());
            std::cout << "\n";
        }
    }

    static void monster(const std::string& json)
    {
        MonsterVO fighter;
        // Text that cannot be parsed counts as an empty record.
        fighter.parse(Record::parse(json).value_or(Record()));
        std::cout << fighter.state().json() << " " << fighter.tbl->name << "\n";
    }

    void show(std::string path)
    {
        Record part = state(_injector);
        // For "player.money" the first pass takes "player" and erases 7 characters, the second
        // takes "money" and empties the path. An empty path leaves the whole state to be printed.
        while (!path.empty()) {
            const size_t dot = std::min(path.find('.'), path.size());
            const std::string key = path.substr(0, dot);
            // In a list the key is read as an index from 0, with negative numbers raised to 0. The
            // piece is made into a Record of its own before part, in which it lies, is
            // overwritten.
            part = part.isList() ? Record(part[size_t(std::max(Record(key).integer(), 0))]) : Record(part[key]);
            path.erase(0, dot + 1);
        }
        std::cout << part.json() << "\n";
    }

    engine::Loop& _loop;
    engine::Injector& _injector;
    struct Asked {
        // Null means that no row has been found yet; message relies on this.
        const RequestRow* row = nullptr;
        GatewayRequest request;
    };
    std::vector<Asked> _asked;
    // The object last heard under each name, which hearNewcomers compares with the present one.
    std::map<std::string, Weak<VOBase>> _heard;
};

}
