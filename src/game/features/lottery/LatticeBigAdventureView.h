#pragma once
#include "game/features/lottery/LotteryView.h"

namespace game::ui
{
class AsyncImage;
class DigitalGroup;
}

namespace game::lottery
{

class GridAdventureVO;
class LatticeAdventureItem;

// A board of 100 cells. The hand of a dial spins while the server throws the dice; then the dice show, and the player's flag walks.
class LatticeBigAdventureView : public LotteryView
{
public:
    using PrizeOf = std::function<BagVO*(int cell)>;

    void setBoard(const GridAdventureVO& progress, PrizeOf prizeOf); // both must stay valid as long as the screen shows
    void initLattice();                                              // updates the board, but not while a lottery draw is shown
    void refreshCountDown(const std::string& time) { write("countDown", time + "后重置所有进度"); }

    void startTreasue() override;
    void addAdventureResult(const engine::Record& dice);
    void cancelBuy() override { cancelAdventure(); }
    void failBuy() override { cancelAdventure(); }

protected:
    void addToStage() override;

private:
    void drawCells(int passed);
    void standOn(int cell);
    void placeFlag();
    void updateRound();
    void spin();
    void showDice();
    void walk();
    void step();
    void finish();
    void cancelAdventure();

    const GridAdventureVO* _progress = nullptr;
    PrizeOf _prizeOf;
    std::vector<LatticeAdventureItem*> _cells;
    engine::Control* _dialHand = nullptr;
    ui::AsyncImage* _flag = nullptr;
    engine::Box* _diceLayer = nullptr;
    ui::DigitalGroup *_round = nullptr, *_position = nullptr;

    engine::Record _dice;
    int _at = 0;         // the cell of the flag
    int _from = 0;       // where the walk has begun
    int64_t _goal = 0;   // the cell where the walk ends; above 100 if it leads into the next round
    bool _rests = false; // the first step stays where the walk begins
    engine::TimerId _walk = 0;
};

}
