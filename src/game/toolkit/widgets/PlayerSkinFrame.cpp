/*
 * Fills the card's face in one of two ways. updateData() takes a live skin and subscribes to it,
 * so that changes of star, quality or awakening come back through onSkin() to showGrowth().
 * updateByObject() draws once from a record, with defaults for absent fields, and follows nothing.
 */
#include "game/toolkit/widgets/PlayerSkinFrame.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/widgets/CardFace.h"

#include <charconv>

namespace game::widgets
{

using namespace engine;

PlayerSkinFrame::PlayerSkinFrame() : FlipCard(std::make_unique<CardFace>("skinPlayerComponent", player::SkinInfoVO::STARS), "propDetail1")
{
}

void PlayerSkinFrame::updateData(player::PlayerSkinDataVO* skin)
{
    // Unsubscribing comes first, even if the same skin is passed again, so the handler is not
    // registered twice.
    if (_skin) _skin->signal.remove(this, &PlayerSkinFrame::onSkin);
    // A skin without its info counts as null: the card then stops following and keeps its last
    // pictures.
    _skin = skin && skin->skinInfo() ? skin : nullptr;
    if (!_skin) return;
    skin->signal.add(this, &PlayerSkinFrame::onSkin);
    face().updateHead(text("bigFiles/skin_", skin->skinInfo()->skinid));
    face().updateName(text("panels/playerSkin/skinName_", skin->skinInfo()->skinid));
    showGrowth();
}

void PlayerSkinFrame::showGrowth()
{
    // Needs a _skin with its info. updateData() checks this before it calls here or subscribes
    // onSkin().
    const player::SkinInfoVO& skin = *_skin->skinInfo();
    face().updateStar(skin.star());
    face().updateQuality(text("words/words/skinQuality", std::max(skin.quality(), 0))); // -1 until it is known
    face().updateAwaken(text("words/words/awaken_v_", std::max(skin.awaken(), 0)));
}

void PlayerSkinFrame::onSkin(int code, const Payload&)
{
    if (code == VOSignal::TYPE_SKIN_STAR_CHANGE || code == VOSignal::TYPE_SKIN_AWAKEN_CHANGE || code == VOSignal::TYPE_SKIN_QUALITY_CHANGE)
        showGrowth();
}

void PlayerSkinFrame::updateProp(player::ProfessionVO* profession)
{
    if (profession) showAttributes(*profession);
}

// Robots take the professions in turn, by the number in their id.
static int professionOf(const Record& info, std::string_view id)
{
    if (info["entityType"].integer() == EntityVO::PROFESSION) return info["profession"].integer();
    // Neither a profession nor a monster: 0 stands for unknown, and updateByObject() then shows
    // zeros.
    if (info["entityType"].integer() != EntityVO::MONSTER) return 0;
    constexpr std::string_view ROBOT = "ArenaRobot";
    std::string rest(id);
    // "ArenaRobot14" leaves "14"; if there are three professions, 14 % 3 = 2 picks the third. The
    // same id thus gives the same profession each time.
    if (const size_t at = rest.find(ROBOT); at != rest.npos) rest.erase(at, ROBOT.size());
    uint64_t number = 0;
    // Reads the leading digits. If there are none, or the number is too large for 64 bits, it
    // stays 0 and the first profession is taken.
    std::from_chars(rest.data(), rest.data() + rest.size(), number);
    return PlayerType::PROFESSIONS[number % PlayerType::PROFESSIONS.size()];
}

void PlayerSkinFrame::updateByObject(const Record& info, std::string_view id)
{
    const int profession = professionOf(info, id);
    const bool known = std::ranges::count(PlayerType::PROFESSIONS, profession);
    // An unknown profession makes each value 0, whatever the record holds. For a known one a
    // present field wins and an absent one takes its usual value.
    const auto value = [&](const char* key, int usual) { return !known ? 0 : info[key].isNothing() ? usual : info[key].integer(); };
    // The usual skin is derived from the profession: a known profession 11 without "skinId" would
    // give 1100.
    const int skin = value("skinId", known ? profession * 100 : 0);
    face().updateHead(text("bigFiles/skin_", skin));
    face().updateName(text("words/words/skinName_", skin));
    face().updateQuality(text("words/words/skinQuality", value("skinQuality", 1)));
    face().updateLevel(value("skinLevel", 1));
}

}
