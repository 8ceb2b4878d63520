/*
 * Keeps the state of skins, from the server's record to what is shown and can be bought.
 * PlayerSkinListVO updates or creates a SkinInfoVO for each record of a known profession;
 * PlayerSkinDataVO shares that object and adds table rows, skills, sums of attributes and checks
 * of the next step. PlayerSkinVO owns the skins of one profession and follows which is in use. The
 * rows must be set before skills or sums are worked out.
 */
#include "game/mirror/player/PlayerSkins.h"

#include "game/mirror/state/PlayerType.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"

namespace game::player
{

using engine::Record;

void SkinInfoVO::keys(Keys& k)
{
    // Reading the level goes through setLevel(), which derives star and awaken; these two and the
    // quality are written out but not read.
    k("skinId", skinid)("level", _level, [this](int level) { setLevel(level); });
    if (k.out()) k("star", star)("awaken", awaken)("quality", quality);
}

void SkinInfoVO::setLevel(int level)
{
    // Level 0 passes even when unchanged: _level starts at 0 but star at -1, so a first level of 0
    // still has to set the fields.
    if (level == _level && _level) return;
    // Set before the fields, because their listeners read level().
    _level = level;
    if (level > STARS) {
        // Level 9 becomes star 7 and awaken 2. The star is set silently, so that the step is
        // announced as an awakening alone.
        star.setSilently(STARS);
        awaken = level - STARS;
    } else {
        star = level;
        awaken = 0;
    }
}

// --- The list ---

const PlayerSkinListVO::Skins& PlayerSkinListVO::skinList(int profession) const
{
    static const Skins NONE;
    // A number below PROFESSION_11 wraps to a huge index, so one comparison rules out both sides.
    const size_t at = size_t(profession) - PlayerType::PROFESSION_11;
    return at < _skins.size() ? _skins[at] : NONE;
}

std::shared_ptr<SkinInfoVO> PlayerSkinListVO::find(int skinId) const
{
    const Skins& skins = skinList(skinId / 100);
    const auto found = std::ranges::find(skins, skinId, [](const auto& skin) { return skin->skinid; });
    return found == skins.end() ? nullptr : *found;
}

void PlayerSkinListVO::parse(const Record& body)
{
    for (const Record& record : body["skins"].items()) {
        const int id = record["skinId"].integer();
        const size_t at = size_t(id / 100 - PlayerType::PROFESSION_11);
        if (at >= _skins.size()) continue;
        // A known skin is updated in place, so that those who share the object see the change.
        // Skins that the record leaves out stay as they are.
        auto skin = find(id);
        if (!skin) {
            skin = std::make_shared<SkinInfoVO>();
            _skins[at].push_back(skin);
        }
        skin->parse(record);
    }
    // Announced once the whole list is read, since the listener builds from it. The flag is
    // dropped first and comes back at logout.
    if (std::exchange(_awaitsFirstList, false)) changed(VOSignal::TYPE_SKIN_LIST_FIRST);
}

void PlayerSkinListVO::skinChanged(const Record& body)
{
    // A skin that no list has brought yet is ignored, not added.
    if (const auto skin = find(body["skin"]["skinId"].integer())) skin->parse(body["skin"]);
}

void PlayerSkinListVO::clearForLogout()
{
    _awaitsFirstList = true;
    _skins = {};
}

// --- One skin ---

PlayerSkinDataVO::PlayerSkinDataVO()
{
    _skillLevel->signal.add(this, &PlayerSkinDataVO::onSkillLevel);
}

void PlayerSkinDataVO::setSkinInfo(std::shared_ptr<SkinInfoVO> skin)
{
    // The pointer is taken before the move, which leaves `skin` empty.
    _followedInfo = skin.get();
    _skinInfo = std::move(skin);
}

void PlayerSkinDataVO::setStarItem(BagVO* cell)
{
    _starItem = cell;
    // A missing cell is stored without an announcement.
    if (cell) changed(VOSignal::TYPE_STAR_ITEM_CHANGE);
}

void PlayerSkinDataVO::setQualityItem(BagVO* cell)
{
    _qualityItem = cell;
    if (cell) changed(VOSignal::TYPE_QUALITY_ITEM_CHANGE);
}

void PlayerSkinDataVO::initSkill()
{
    using Row = tables::TBLPlayerSkinStarVO;
    // The order must match skills() and the slots of _skillLevel: A, Q, W, E, R.
    static constexpr std::array IDS = {&Row::skillIdA, &Row::skillIdQ, &Row::skillIdW, &Row::skillIdE, &Row::skillIdR};
    for (size_t slot = 0; slot < IDS.size(); ++slot) {
        skills()[slot]->init((*skinTBL).*IDS[slot], _skillLevel->skillLevel(slot));
        skills()[slot]->skillMaxLevel = _skillLevel->skillMaxLevel();
    }
}

void PlayerSkinDataVO::onSkillLevel(int code, const engine::Payload&)
{
    static_assert(VOSignal::TYPE_PLAYER_SKILL_LEVEL_R - VOSignal::TYPE_PLAYER_SKILL_LEVEL_A == 4);
    if (code == VOSignal::TYPE_PLAYER_MAX_SKILL_LEVEL) {
        for (SkillVO* skill : skills()) skill->skillMaxLevel = _skillLevel->skillMaxLevel();
    } else if (const size_t slot = size_t(code - VOSignal::TYPE_PLAYER_SKILL_LEVEL_A); slot < skills().size()) {
        skills()[slot]->skillLevel = _skillLevel->skillLevel(slot);
    }
}

void PlayerSkinDataVO::onLine(int)
{
    // The growth line leads and the quality follows it. The line may be set before there is a skin
    // info.
    if (skinInfo()) skinInfo()->quality = growUpVO()->level();
}

void PlayerSkinDataVO::updateStarProp()
{
    sum(starProperty, starPropertyNext, true);
}

void PlayerSkinDataVO::updateQualityProp()
{
    sum(qualityProperty, qualityPropertyNext, false);
}

// Each attribute is the sum of what star and quality give. `next` is the sum after one more star if `nextStar`, else one more quality.
void PlayerSkinDataVO::sum(PropertyAllVO& now, PropertyAllVO& next, bool nextStar) const
{
    using Bonus = tables::Found<tables::TBLGrowUpPropPlayerVO>;
    const GrowUpVO* line = growUpVO();
    const bool owned = skinInfo() && skinInfo()->quality() != 0;
    const Bonus bonus = line && owned ? line->tblPlayer : Bonus();
    // For the next star the quality bonus stays the same; for the next quality the star row stays
    // and the bonus moves on.
    const Bonus bonusNext = nextStar ? bonus : line ? line->tblPlayerNext : Bonus();
    const auto amount = [](const auto& star, const Bonus& bonus, std::string_view key) {
        const tables::PropertyValue* extra = bonus->getProperty(key);
        return star->getPropertyValue(key).number() + (extra ? extra->value : 0);
    };
    Record held = Record::map(), after = Record::map();
    for (const PropertyRow& row : PropertyType::ARR_PROPERTY) {
        const double a = amount(skinTBL, bonus, row.key), b = amount(nextStar ? tblSkinStarPropNext : skinTBL, bonusNext, row.key);
        // Amounts of 0 or less are left out. With 100 from the star row and 20 from quality,
        // `held` gets 120; if the next row gives 150, `after` gets 170 and true, for a rise.
        if (a > 0) held.set(row.key, a);
        if (b > 0) after.set(row.key, Record::list({b, b > a}));
    }
    now.parse(held);
    next.parse(after);
}

bool PlayerSkinDataVO::canStar(int vipLevel) const
{
    // Levels 0 to 6 can gain a star; from level 7 on canAwaken() takes over, which asks for no VIP
    // level. A negative VIP level counts as 0.
    return !starMax && skinInfo() && skinInfo()->level() < SkinInfoVO::STARS && skinTBL->vipLimit <= std::max(vipLevel, 0) &&
           holds(starItem(), skinTBL->itemNum);
}

bool PlayerSkinDataVO::canAwaken() const
{
    return !starMax && skinInfo() && skinInfo()->level() >= SkinInfoVO::STARS && holds(starItem(), skinTBL->itemNum);
}

bool PlayerSkinDataVO::canQuality() const
{
    // A skin of level 0 is not owned yet and cannot rise in quality.
    return !qualityMax && skinInfo() && skinInfo()->level() > 0 && growUpVO() && holds(qualityItem(), growUpVO()->tblBase->itemNum);
}

// --- The skins of a profession ---

PlayerSkinDataVO* PlayerSkinVO::find(int skinId) const
{
    // Relies on every skin in the list having its info, which must be set before anyone searches.
    const auto found = std::ranges::find(skinList, skinId, [](const auto& skin) { return skin->skinInfo()->skinid; });
    return found == skinList.end() ? nullptr : found->get();
}

void PlayerSkinVO::setCurrUsing(int skinId)
{
    if (skinId == _currUsing) return;
    _currUsing = skinId;
    if (PlayerSkinDataVO* skin = find(skinId)) {
        _useSkin = skin;
        // Told twice: to those who follow this skin, then below to those who follow the
        // profession.
        skin->signal.dispatch(VOSignal::TYPE_SKIN_USE_SKIN_CHANGE, skin);
    }
    changed(VOSignal::TYPE_SKIN_USE_SKIN_CHANGE);
}

void PlayerSkinVO::clear()
{
    // The plain pointer is dropped before the list destroys the skin it points to.
    _useSkin = nullptr;
    _currUsing = 0;
    skinList.clear();
}

}
