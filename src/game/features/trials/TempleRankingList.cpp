/*
 * Draws one page of a damage list, the player's own row below rank headings, and the rewards for
 * the rank on the local list. updateRank() stores the list and the selection; page turns, the jump
 * to the player's own place and updateReward() all read what it stored. Nothing is copied from the
 * list, so each page turn shows its current entries.
 */
#include "game/features/trials/TempleRankingList.h"

#include "engine/base/Text.h"
#include "game/mirror/ranks/RankingListVO.h"
#include "game/services/core/Core.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/RewardTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/RankPages.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::trials
{

using namespace engine;
using widgets::RankPages;

static std::string damageText(double score)
{
    return StringFormatting::formatNumber2a(score, 2);
}

// Says how far the next better reward is: within the first ten ranks one rank up, below them at rank 10, 20, 30, 40 or 50.
static std::string distanceText(const ranks::RankingListVO& local)
{
    constexpr int BAND = 10, LAST = 50;
    const int place = local.palyerRankVO.rankId();
    // Covers both the top rank, which has nothing above it, and a player without a rank.
    if (place < 2) return {};
    // Rank 57 is 57 - 50 = 7 steps from rank 50. Rank 34 gives 33 % 10 + 1 = 4, which leads to
    // rank 30, and rank 30 itself gives 29 % 10 + 1 = 10, which leads to rank 20. Rank 7 needs one
    // step.
    const int steps = place > LAST ? place - LAST : place > BAND ? (place - 1) % BAND + 1 : 1;
    const ranks::RankItemVO* target = local.rankVO.at(place - steps);
    if (!target) return {};
    return text("排名再提升", steps, "名(", damageText(target->score - local.palyerRankVO.rankItem.score), "伤害)可获得下一档奖励.");
}

TempleRankingList::TempleRankingList(Control& box, ViewSignal& owner) : Section(box), _pager(place<ui::Flip2>("scr151432"))
{
    // The layout numbers these slots from 5, so the first reward goes to jiangli.daojutu5.
    for (size_t i = 0; i < _rewards.size(); ++i) _rewards[i] = widgets::rewardSlot(*get(text("jiangli.daojutu", i + 5)));
    _pager->signal.add(this, [this](int, const Payload&) { drawPage(); });
    get<Button>("btnChange")->triggered.add(this, [this, &owner](Button&) {
        // Only asks for the other list. The selection itself changes in updateRank(), once that
        // list is handed over.
        owner.dispatch(ViewSignal::TYPE_BTN_SWITCH_RANK, int(_selection == LOCAL ? CROSS : LOCAL));
    });
    get<Button>("btnPosition")->triggered.add(this, [this, &owner](Button&) {
        if (_list) RankPages::turnTo(*_pager, _list->palyerRankVO.rankId(), owner);
    });
}

void TempleRankingList::offerSwitch(bool offered)
{
    get("btnChange")->setVisible(offered);
}

void TempleRankingList::updateRank(Selection selection, const ranks::RankingListVO& list)
{
    _selection = selection;
    _list = &list;
    picture("rankName", text("panels/xinyang/rank", int(selection)));
    // The pager has to fit the new length before drawPage() asks it for the first place of the
    // page.
    RankPages::fit(*_pager, list.rankVO.length());
    drawPage();
    const int own = list.palyerRankVO.rankId();
    // Row 0 is the player's own. Without a rank it gets no entry, which blanks its texts.
    drawRow(0, text(own), own > 0 ? &list.palyerRankVO.rankItem : nullptr);
}

void TempleRankingList::drawPage()
{
    for (int row = 1, place = RankPages::firstPlace(*_pager); row <= RankPages::ROWS; ++row, ++place) {
        // On a last page that isn't full, places without an entry hide their row.
        const ranks::RankItemVO* entry = _list->rankVO.at(place);
        get(text("paimingditu.paiming", row))->setVisible(entry);
        drawRow(row, StringFormatting::formatDigit(place), entry,
                entry && _selection == CROSS && entry->platformId != Core::params.platformId);
    }
}

void TempleRankingList::drawRow(int number, const std::string& place, const ranks::RankItemVO* entry, bool foreign)
{
    const std::string row = text("paimingditu.paiming", number);
    write(row, entry ? "第" + place + "名" : "");
    write(row + ".mingzi1", entry ? entry->playerName : "");
    write(row + ".shuzi1", entry ? damageText(entry->score) : "");
    write(row + ".platform", foreign ? "混服" : "");
}

void TempleRankingList::updateReward(TempleModel::Rewards& rewards, const ranks::RankingListVO& local)
{
    const int place = local.palyerRankVO.rankId();
    get("jiangli.explain")->setVisible(place < 1);
    write("jiangli.distance", _selection == LOCAL ? distanceText(local) : "");
    for (size_t i = 0; i < _rewards.size(); ++i) {
        // A slot without a reward gets null below, which also hides the control around it.
        TempleRewardVO* reward = place > 0 && i < rewards.size() ? &rewards[i] : nullptr;
        // The amount depends on the rank, so it is written into the reward's own item before the
        // slot shows it.
        if (reward) reward->bagVO.setItemCount(reward->tblRankRewardVO->getCount(place));
        _rewards[i]->setVo(reward ? &reward->bagVO : nullptr);
        _rewards[i]->parent()->setVisible(reward);
    }
}

}
