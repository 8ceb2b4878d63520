#pragma once
#include "engine/base/Injector.h"
#include "game/features/lottery/LotterySignal.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game
{
class BagCells;
class BagVO;
class MoneyVO;
}
namespace game::bag
{
class BagModel;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
class ServerTimeModel;
}

namespace game::lottery
{

// Base of the lotteries' models: a draw is paid with tickets, else with diamonds. It is possible until the lottery's deadline.
class LotteryModel : public engine::Listener
{
public:
    struct Rules {
        double (tables::StcConstDefineModel::*deadline)();
        const char* verb;           // what a draw is called in the questions
        engine::Milliseconds delay; // from the start of the animation to the request
        LotterySignal::Code cancel, start, failed, success;
    };
    const Rules rules;

    BagVO& ticket() const; // the ticket's cell in the bag
    int tickets() const;
    void buy(int button); // from 1; if no draw is possible, the player is told why
    void buyReturn(const engine::Record& reply);
    virtual void clearForLogout();
    bool visited = false; // the player has opened its screen since the login

protected:
    struct Offer {
        int draws, freeCells;
        int64_t tickets, diamonds;
        const char* mark = "！"; // ends the message that the bag is too full
    };
    explicit LotteryModel(const Rules& rules) : rules(rules) {}

    virtual int ticketId() const = 0;
    virtual Offer offer(int button) const = 0;
    virtual void request(int draws, bool withTickets) = 0;
    virtual engine::Record take(const engine::Record& reply) = 0; // returns the payload of `rules.success`

    engine::Inject<LotterySignal> _signal;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<network::GatewayReqSignal> _requests;

private:
    void ask(const Offer& offer);
    void start(int draws, bool withTickets);

    bool _skipsQuestion = false; // before diamonds are spent
    engine::Listener _purchase;  // owns the question and the delayed request

    engine::Inject<BagCells> _cells;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<MoneyVO> _money;
    engine::Inject<network::ServerTimeModel> _clock;
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
