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

// The two ways in which a weapon or a wing grows. Each has a page on its tab.
enum GrowthLine { STRENGTH, QUALITY };

// How far a hero's weapon or wing has grown on one GrowthLine, and what the next step costs and brings.
struct GrowthStep {
    bool known; // the table has a row for this step
    int level, limit;
    int64_t total, needTotal; // the levels of all summoned heroes added up, and the sum that the step needs
    BagVO* material;
    int itemNum, costCoin;
    std::span<const tables::Text> now, next; // the attributes
    const Flag* dot;
};

// What differs between the weapon's tab and the wing's.
struct GrowthKind {
    const char* layout;
    int helpRow;
    const char* subject;     // what warnings call the weapon or the wing
    int heroQuality;         // the quality that a hero needs for either line
    const char* qualityName; // what warnings call `heroQuality`
    int firstQualityLabel;   // number of the first attribute's label on the quality page
    network::Request<1> strengthen;
    network::Request<2> advance;
    int success; // a code of HerosSignal
    GrowthStep (*step)(const heroes::HeroVO&, GrowthLine);

    std::string lockedText(GrowthLine line) const;
    std::string warning(const heroes::HeroVO& hero, GrowthLine line) const; // what forbids the step; empty if nothing does
};

extern const GrowthKind WEAPON, WING;

}
