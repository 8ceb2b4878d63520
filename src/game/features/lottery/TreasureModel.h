#pragma once
#include "game/features/lottery/LotteryModel.h"
#include "game/features/lottery/TreasureVO.h"
#include "game/services/network/GatewayReqSignal.h"

namespace game::ranks
{
class NoteItemListVO;
class RankingListModel;
}

namespace game::lottery
{

// A lottery of 1, 10 or 50 draws from one box of prizes, with a feed of what others have won.
class TreasureModel : public LotteryModel
{
public:
    const Prizes& prizes();
    ranks::NoteItemListVO& rank() const;
    void requestRank();

protected:
    struct Settings {
        Rules rules;
        int ticket, box;
        int forDiamonds, forTickets; // rows of the price table TreasureBay; also sent with the request
        const char* note;
        network::Request<2> request;
    };
    explicit TreasureModel(const Settings& settings) : LotteryModel(settings.rules), _settings(settings) {}

private:
    int ticketId() const override { return _settings.ticket; }
    Offer offer(int button) const override;
    void request(int draws, bool withTickets) override;
    engine::Record take(const engine::Record& reply) override;

    const Settings _settings;
    Prizes _prizes;
    engine::Inject<tables::StcTreasureBayModel> _prices;
    engine::Inject<tables::StcTreasureBoxModel> _boxes;
    engine::Inject<ranks::RankingListModel> _ranks;
};

struct LuckyTurntableModel : TreasureModel {
    LuckyTurntableModel();
};

struct DeepSeaTreasureModel : TreasureModel {
    DeepSeaTreasureModel();
};

}
