/*
 * Keeps the levels, gear and bonuses of a hero or pet in step as new data arrives, and packs the
 * result for a battle. Setters store the raw value, work out what follows from it, mostly through
 * the static tables, and put the bonus of each source in its own row of `add`, so replacing one
 * source leaves the others alone. Many of these steps need `info`, so SetBaseID has to come before
 * them. The skill id and the equipment suits are found on demand instead: m_skillId at 0 and
 * m_suitsCurrent at false mark them as stale.
 */
#include "Classes/Logic/Hero/Hero.h"

#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Tools/Tool_Hero.h"

constexpr int FirstRuneOfLevels = 4001;

// ---- levels, skills and talents

void Hero::SetBaseID(u16 baseId) {
    const T_HeroInfo* found = StaticDB::GetHeroInfo(baseId);
    // An unknown id, or the one already set, leaves the cached skill and its level untouched.
    if (!found || found == info) return;
    info = found;
    this->baseId = baseId;
    // The same experience can mean another level for the new id, so the level is derived again.
    skillLevel = StaticDB::GetHeroSkillLevel(baseId, skillExp);
    m_skillId = 0;
}

void Hero::SetExp(int exp) {
    this->exp = exp;
    // Without `info` the experience is stored but the level stays as it was.
    if (info) level = StaticDB::GetHeroLevel(info->Id, exp);
}

void Hero::SetSkillExp(u32 exp) {
    // For a super pet the number passed in is the level itself, so no table is asked.
    if (isPet && Player_Pet::IsSuperPet(info))
        skillLevel = exp;
    else if (isPet)
        skillLevel = StaticDB::GetPetSkillLevel(baseId, exp);
    else
        skillLevel = StaticDB::GetHeroSkillLevel(baseId, exp);
    skillExp = exp;
    m_skillId = 0;
}

void Hero::SetSkillLvl(int level) {
    // Sets the level directly and leaves skillExp alone; a later SetSkillExp overrides it.
    skillLevel = level;
    m_skillId = 0;
}

u16 Hero::GetSkillId() {
    if (m_skillId || !info) return m_skillId;
    // The lookup uses the total level: skill level 5 with 2 levels from fate asks for level 7. A
    // missing row gives 0, so the next call searches again.
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(info->Skill1, GetSkillLvlAll());
    return m_skillId = skill ? skill->Id : 0;
}

u16 Hero::_talentSkill(u16 talent) const {
    // A pet's talent id is already a skill id, while a hero's leads through the talent table to
    // the first skill of its row.
    if (isPet) return talent;
    const T_TalentInfo* row = talent ? StaticDB::GetTalentInfo(talent) : nullptr;
    return row ? row->SkillID[0] : 0;
}

int Hero::GetTalentBattlePower() const {
    const T_TalentInfo* row = StaticDB::GetTalentInfo(talentId);
    return row ? row->BattlePower : 0;
}

bool Hero::IsCanPromotionOnly() const { return info && info->NextID && level >= info->MaxLvl; }

bool Hero::IsFreeToFight() const { return info && !info->UnFight && siteType != Site_Stationed; }

bool Hero::IsCanAwake() const {
    const T_HeroAwakeInfo* awake = info ? StaticDB::GetHeroAwarkInfo(info->Id) : nullptr;
    return awake && level >= awake->LevelNeed;
}

bool Hero::IsCanPeakLevel() const { return info && info->Awake >= 2 && !info->NextID && level >= 200; }

int Hero::GetAwakeStarLevel() const {
    if (!info) return 0;
    // The top level counts only for a hero at the end of his promotions; otherwise, or when its
    // row is missing, the ordinary star is shown.
    const TopLevelInfo* top = IsCanPeakLevel() && topLevel ? StaticDB::GetTopLevelInfoByLvl(topLevel) : nullptr;
    return top ? top->Lv : info->Star;
}

std::string Hero::GetAwakeStarIcon() const {
    if (IsCanPeakLevel() && topLevel) return "ui/res/common/star04.png";
    return GetHeroNewAwakeResources(info ? info->Awake : 0);
}

// ---- places

void Hero::SetHeroTeamId(int team, int position) {
    // Stored one higher because 0 means no place: position 8 becomes slot 9, and GetHeroTeamPosId
    // turns it back into 8. Teams other than 0 and 1 change nothing.
    if (team == 1) teamSlot = (position + 1) % 20;
    if (team == 0) teamSlot = 0;
}

void Hero::SetSiteData(Hero_SiteType type, int id) {
    siteType = type;
    siteId = type ? id : 0;
}

// ---- runes

void Hero::SetPosyInfo(u8 inscriptionLevel, const u16* ids) {
    this->inscriptionLevel = inscriptionLevel;
    std::copy_n(ids, runes.size(), runes.begin());
}

void Hero::InlayPosyId(u8 slot, u16 id) {
    // Slots 2 and 3 are refused because they belong to the equipment suits.
    if (slot < 2) runes[slot] = id;
}

const std::array<u16, 4>& Hero::GetPosys() {
    // Runes 2 and 3 depend on the equipment worn, so the suits must be brought up to date before
    // the array is handed out.
    _checkEquipSuit();
    return runes;
}

int Hero::HasPosys() const {
    // The first rune that is set decides: 4001 gives 2, 4000 gives 1, and two empty slots give 0.
    const u16 rune = runes[0] ? runes[0] : runes[1];
    return rune >= FirstRuneOfLevels ? 2 : rune > 0;
}

// ---- equipment

void Hero::SetEquipmentData(const EquipmentDataInfo* piece, int slot) {
    if (slot < 1 || slot > static_cast<int>(m_equipment.size())) return;
    // Slots count from 1, so slot 6 lands at index 5. The pointer is kept, not a copy of the
    // piece, and null empties the slot.
    m_equipment[slot - 1] = piece;
    m_suitsCurrent = false;
}

const EquipmentDataInfo* Hero::GetEquipmentData(int slot) const {
    return slot < 1 || slot > static_cast<int>(m_equipment.size()) ? nullptr : m_equipment[slot - 1];
}

int Hero::GetEquipLevel(int slot) const {
    const EquipmentDataInfo* piece = GetEquipmentData(slot);
    return piece && piece->info ? piece->info->EquipLevle : 0;
}

bool Hero::HasEquipment() const {
    return std::ranges::any_of(m_equipment, [](auto* piece) { return piece; });
}

const std::vector<const T_EquipBasSuitItem*>& Hero::GetEquipSuitItems() {
    _checkEquipSuit();
    return m_suits;
}

const T_EquipRefineSame* Hero::GetEquipRefineSame() {
    _checkEquipSuit();
    return m_refineSame;
}

// ---- soul arms

void Hero::_setSoulArms(const SoulArmsInfoNode* arms, u16 skill, u8 level, u8 soulLevel) {
    soulArms = arms;
    soulArmsSkill = skill;
    soulArmsLevel = level;
    soulArmsSoulLevel = soulLevel;
    // Clears the former bonus, so callers must fill in the new one after this call, not before.
    add[Add_SoulArms] = {};
}

void Hero::SetSoulArms(const SoulArmsInfoNode* arms) {
    if (!arms) return _setSoulArms(nullptr, 0, 0, 0);
    _setSoulArms(arms, Player_SoulArms::GetSoulArmsSkillId(arms), arms->attributeLevel, arms->soulLevel);
    Player_SoulArms::GetSoulArmsAttrAdd(arms, add[Add_SoulArms].data());
}

void Hero::SetSoulArmsInEctype(const EctypeSoulArms& arms) {
    const auto [level, soulLevel] = Player_SoulArms::GetEctypeLevels(arms);
    _setSoulArms(nullptr, Player_SoulArms::GetSoulArmsSkillId(&arms), level, soulLevel);
    Player_SoulArms::TransEctypeAttrAdd(arms, add[Add_SoulArms].data());
}

void Hero::SetSoulArmsWithRefineData(u16 id, u8 level, u8 soulLevel) {
    _setSoulArms(nullptr, Player_SoulArms::GetSoulArmsSkillId(id, level, soulLevel), level, soulLevel);
}

void Hero::SetSoulArmsWithData(u16 skill, const u32* values) {
    _setSoulArms(nullptr, skill, 0, 0);
    _setAdd(Add_SoulArms, values);
}

// All three are checked, because soul arms set from bare data leave the pointer null and may bring
// only a skill or only a bonus.
bool Hero::IsEquipSoulArms() const { return soulArms || soulArmsSkill || add[Add_SoulArms] != HeroBonus{}; }

// ---- other sources of bonuses

void Hero::SetFateLvl(u8 level) {
    fateLevel = level;
    if (!info) return;
    std::array<u32, 8> values{};
    if (level) {
        Player_HeroFate::GetHeroFateAttr(values.data(), info->Mark, level);
        m_skillId = 0;
    }
    _setAdd(Add_Fate, values.data());
    // The eighth value isn't an attribute but the extra skill levels. At level 0 all values are
    // zero, which removes the former bonus.
    fateSkillLevels = static_cast<u8>(values[7]);
}

void Hero::SetHeroSkinLvlInfo(const std::vector<HeroSkinLvlInfo>& levels) {
    skins = levels;
    add[Add_Skin] = {};
    StaticDB::GetHeroSkinUpgradeAttrValue(add[Add_Skin].data(), skins);
}

void Hero::SetProtectorLv(u8 level) {
    protectorLevel = level;
    if (isPet) return;
    std::array<u32, 8> values{};
    if (level && info && info->Race) StaticDB::GetHeroProtectorAttrValue(values.data(), info->Race, level);
    _setAdd(Add_Protector, values.data());
    protectorValue = values[7];
}

void Hero::SetCampStarLv(u8 level, const u8* points) {
    campStarLevel = level;
    if (isPet) return;
    add[Add_CampStar] = {};
    // A hero without a race keeps the level in campStarLevel but gets 0 as the effective one,
    // which is what battles receive.
    effectiveCampStarLevel = info && info->Race ? level : 0;
    if (info && info->Race && points)  // some points may be lit before the first star
        StaticDB::GetCampStarAttrValue(add[Add_CampStar].data(), info->Race, level, points);
}

void Hero::SetTopLevel(u16 level) {
    topLevel = level;
    if (isPet) return;
    add[Add_TopLevel] = {};
    if (level && info) StaticDB::GetHeroTopLevelAttr(add[Add_TopLevel].data(), level);
}

void Hero::SetArtifactData(const ArtifactData* data) {
    // Cleared first, so a hero who doesn't qualify ends up with neither artifact nor bonus. The
    // check uses `info` as it is now and isn't repeated when the hero changes later.
    artifact = nullptr;
    add[Add_Artifact] = {};
    if (!data || !info) return;
    const auto& purple = StaticDB::GetArtifactRules(Artifact_Purple);
    const bool fits = info->Quality == Quality_Red ||
                      (info->Quality == Quality_Purple && info->Star >= purple.Star && info->Awake >= purple.Awake);
    if (!fits) return;
    artifact = data;
    Player_Artifact::GetAllArtifactAttrAdd(data, add[Add_Artifact].data());
}

void Hero::SetPetInfo(Hero* pet) {
    // The former pet is released before the new one is linked, so setting the same pet again still
    // leaves it with its master.
    if (this->pet) this->pet->master = nullptr;
    this->pet = pet;
    add[Add_SuperPet] = {};
    if (!pet) return;
    if (Player_Pet::IsSuperPet(pet->info)) Player_Pet::CalcSuperPetAttrToHero(add[Add_SuperPet].data(), pet);
    pet->master = this;
}

void Hero::SetSuperPetAttr(u8 grade, const SUPER_PET_ATTR_INFO* attributes) {
    if (!isPet) return;
    superPetGrade = 0;
    superPetAttributes = {};
    add[Add_SuperPet] = {};
    if (!grade || !attributes || !info || !StaticDB::IsSuperPet(baseId)) return;
    // Grade and attributes are stored before the calculation, which receives the pet itself.
    superPetGrade = grade;
    superPetAttributes = *attributes;
    Player_Pet::CalcSuperPetAtt(add[Add_SuperPet].data(), this, true);
}

void Hero::SetPetAttrAdd(const u32* values) {
    std::copy_n(values, 4, add[Add_Skin].begin());
    // Marks the values as final; otherwise GetPetAttrAdd would overwrite them with the contract's.
    isRecorded = true;
}

const HeroBonus& Hero::GetPetAttrAdd() {
    // Worked out anew at each call, since the bonus depends on the present master.
    if (isPet && !isRecorded) Player_Pet::GetPetContractAttr(add[Add_Skin].data(), master);
    return add[Add_Skin];
}

int Hero::GetPetLvl() const { return std::min(level, StaticDB::GetSuperPetLevels()); }

void Hero::ClearAttrAdd() {
    // The super pet's row is the one bonus that survives the clearing.
    const HeroBonus superPet = add[Add_SuperPet];
    add = {};
    add[Add_SuperPet] = superPet;
    fateSkillLevels = 0;
    artifact = nullptr;
    effectiveCampStarLevel = campStarLevel;
}

// Assigns only the HeroState part, so ids, site and stationed heroes stay.
void Hero::ClearAll() { static_cast<HeroState&>(*this) = {}; }

// ---- copies

Hero* Hero::Clone(bool full) {
    Hero* copy = GameObjectManager::m_pThis->Create<Hero>(baseId);
    if (!copy) return nullptr;
    // Must run before the copying, so that the copy gets current suits and the runes that go with
    // them.
    _checkEquipSuit();
    static_cast<HeroState&>(*copy) = *this;
    copy->id = id;
    copy->siteType = siteType;
    copy->siteId = siteId;
    copy->stationed = stationed;
    copy->m_suits = m_suits;

    // The level stays although the experience becomes 0, because the field is set directly and not
    // through SetExp.
    copy->exp = copy->talentId2 = copy->teamSlot = 0;
    copy->reviveTime = 0;
    copy->locked = copy->deadInBattle = false;
    // The copy isn't tied to the original's pet or master, and a hero therefore loses the super
    // pet's bonus below.
    copy->pet = copy->master = nullptr;
    copy->skins.clear();
    if (!isPet) copy->add[Add_SuperPet] = {};
    if (full) {
        copy->SetSkillExp(skillExp);
        return copy;
    }
    copy->skillExp = 0;
    copy->owner = 0;
    copy->m_skillId = 0;
    // The short copy drops the bonuses, then gets the skin row back, which holds the contract for
    // a pet. Its skill level is kept although skillExp is 0.
    copy->ClearAttrAdd();
    copy->add[Add_Skin] = add[Add_Skin];
    return copy;
}

void Hero::ToBattleData(Kq_Hero_Data* data, Hero* hero) {
    // For any other kind of site the field keeps what the caller put there.
    if (hero->siteType == Site_Base) data->site = hero->siteId;
    data->baseId = hero->baseId;
    data->id = hero->id;
    data->talentSkill = hero->GetTalentSkillId();
    data->talent = hero->talentId;
    data->level = hero->level;
    data->skillLevel = hero->GetSkillLvlAll();
    data->inscriptionLevel = hero->inscriptionLevel;
    // Taken through GetPosys so that the suit skills in runes 2 and 3 are current.
    data->runes = hero->GetPosys();
    data->soulArmsSkill = hero->soulArmsSkill;
    data->protectorValue = hero->protectorValue;
    data->campStarLevel = hero->effectiveCampStarLevel;

    HeroBonus equipment, stationed, alliance;
    hero->GetEquipBaseAttrAll(equipment.data());
    hero->GetRedHeroAttrAll(stationed.data());
    hero->GetConsortiaTechInfo(alliance.data());
    // Equipment, stationed heroes and alliance have no row in `add`, so they are added here to the
    // sum of the kept sources, place by place.
    for (size_t place = 0; place < equipment.size(); ++place)
        data->add[place] = hero->_sumAdds(place) + equipment[place] + stationed[place] + alliance[place];
}
