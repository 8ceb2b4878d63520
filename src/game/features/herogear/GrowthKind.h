#pragma once
#include "game/services/network/GatewayReqSignal.h"

#include <span>

namespace game
{
class BagVO;
class Flag;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::tables
{
struct Text;
}

namespace game::herogear
{

// The two lines along which a weapon or a wing grows. Each is a page of its tab.
enum GrowthLine { STRENGTH, QUALITY };

// Where a hero stands on one line, and what the step from there costs and brings.
struct GrowthStep {
    bool known; // the table has its row
    int level, limit;
    int64_t total, needTotal; // of all summoned heroes
    BagVO* material;
    int itemNum, costCoin;
    std::span<const tables::Text> now, next; // the attributes
    const Flag* dot;
};

// What tells the weapon's tab from the wing's.
struct GrowthKind {
    const char* layout;
    int helpRow;
    const char* subject;     // in warnings
    int heroQuality;         // from which it grows
    const char* qualityName; // of that
    int firstQualityLabel;   // on the quality page
    network::Request<1> strengthen;
    network::Request<2> advance;
    int success; // a code of HerosSignal
    GrowthStep (*step)(const heroes::HeroVO&, GrowthLine);

    std::string lockedText(GrowthLine line) const;
    std::string warning(const heroes::HeroVO& hero, GrowthLine line) const; // what forbids the step; empty where nothing does
};

extern const GrowthKind WEAPON, WING;

}
