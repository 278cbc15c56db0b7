/*
 * Adds up what a hero is worth in battle: own values that grow with the level, and bonuses from
 * runes, inscription, equipment, alliance, stationed heroes and the sources in add. GetAttr is the
 * common entry and sends each attribute to the method that knows it. Bonuses are indexed by the
 * order of HeroBonus, with HP at 0 and attack at 1. Equipment sums rest on suits that
 * _checkEquipSuit works out once and keeps, so it has to run before m_suits, m_refineSame or the
 * suit skills in runes are read.
 */
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Bag/WornSuits.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Tools/Percent.h"

// ---- the hero's own values

static u32 grown(i32 value, i32 growth, i32 level) { return value + growth * (level - 1); }

// Growth counts from the second level on, so level 1 gives the table value: 1000 with a growth of
// 50 is 1100 at level 3. Without a table row the value is 0.
u32 Hero::GetAttack() const { return info ? grown(info->Attack, info->Attack_Grow, level) : 0; }
u32 Hero::GetMaxHP() const { return info ? grown(info->HP, info->HP_Grow, level) : 0; }
u32 Hero::GetDefend() const { return info ? grown(info->Damage_Reduce, info->Defanse_Grow, level) : 0; }

// ---- the sum of everything attached to the hero

u32 Hero::_sumAdds(int place) const {
    // The place is an index in the order of HeroBonus, and each source in add counts once.
    u32 sum = 0;
    for (const HeroBonus& source : add) sum += source[place];
    return sum;
}

// The member pointer chooses the column, so one loop serves both attack and HP.
static u32 runesAdd(const Hero& hero, i32 T_EquipmentLvlInfo::*value) {
    u32 sum = 0;
    // Only the first two slots hold runes that count here; _checkEquipSuit writes the skills of
    // suits from slot 2 on.
    for (int slot : {0, 1}) {
        if (const auto* rune = StaticDB::GetConsumeItemInfo(hero.runes[slot])) sum += rune->*value;
    }
    return sum;
}

// A level without a table row adds nothing.
static u32 inscriptionAdd(const Hero& hero, i32 T_InscriptionLvlInfo::*value) {
    const auto* inscription = StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel);
    return inscription ? inscription->*value : 0;
}

// With withRed false the share of stationed heroes is left out. redAdd asks for the sums of
// stationed heroes that way, so the calculation goes one step deep and can't run in a circle.
u32 Hero::GetAttackAdd(bool withRed) {
    return runesAdd(*this, &T_EquipmentLvlInfo::Attack) + inscriptionAdd(*this, &T_InscriptionLvlInfo::Attack) +
           _sumAdds(1) + GetEquipBaseAttr(1) + GetConsortiaTechPersonSkillAdd(Attr_AllianceAttack) +
           (withRed ? GetRedHeroAttr(Attr_AttackAdd) : 0);
}

u32 Hero::GetHpAdd(bool withRed) {
    return runesAdd(*this, &T_EquipmentLvlInfo::Hp) + inscriptionAdd(*this, &T_InscriptionLvlInfo::Hp) + _sumAdds(0) +
           GetEquipBaseAttr(0) + GetConsortiaTechPersonSkillAdd(Attr_AllianceHP) +
           (withRed ? GetRedHeroAttr(Attr_HPAdd) : 0);
}

// Single attributes are settled in the switch, the bonus sums from tenacity to critical by their
// distance from Attr_AttackAdd, and the values of one source by groups of seven. Whatever fits
// none of these is 0.
u32 Hero::GetAttr(Hero_Attr attribute, bool withRed) {
    if (!info) return 0;
    switch (attribute) {
        case Attr_Attack:
            return GetAttack();
        case Attr_HP:
            return GetMaxHP();
        case Attr_AttackSpeed:
            return info->Attack_Speed;
        case Attr_MoveSpeed:
            return info->Move_Speed;
        case Attr_Tenacity:
            return info->Tenacity;
        case Attr_HitDamage:
            return info->Hit_DMG;
        case Attr_Dodge:
            return info->Dodge;
        case Attr_Accuracy:
            return info->Roquet;
        case Attr_Critical:
            return info->Crit;
        case Attr_AttackAdd:
            return GetAttackAdd(withRed);
        case Attr_HPAdd:
            return GetHpAdd(withRed);
        case Attr_FateSkillLevels:
            return fateSkillLevels;
        case Attr_SoulArmsSkillLevels:
            return StaticDB::GetSoulArmsAttrbuteAddSkillLv(soulArmsLevel) +
                   StaticDB::GetSoulArmsSoulAddSkillLv(soulArmsSoulLevel);
        case Attr_AllianceHP:
        case Attr_AllianceAttack:
            return GetConsortiaTechPersonSkillAdd(attribute);
        default:
            break;
    }
    if (attribute >= Attr_TenacityAdd && attribute <= Attr_CriticalAdd) {
        // The difference has to equal the place in HeroBonus, 2 for tenacity up to 6 for critical.
        // Attack and HP don't come here, because the switch has already returned their sums.
        const int place = attribute - Attr_AttackAdd;
        return _sumAdds(place) + GetEquipBaseAttr(place) + (withRed ? GetRedHeroAttr(attribute) : 0);
    }
    for (auto [first, source] : {std::pair(Attr_Fate, Add_Fate),
                                 {Attr_SoulArms, Add_SoulArms},
                                 {Attr_Skin, Add_Skin},
                                 {Attr_TopLevel, Add_TopLevel},
                                 {Attr_SuperPet, Add_SuperPet}}) {
        // A group is seven consecutive attributes in the order of HeroBonus: Attr_Skin + 2 reads
        // add[Add_Skin][2], the tenacity from skins.
        if (attribute >= first && attribute < first + 7) return add[source][attribute - first];
    }
    return 0;
}

// The effect is a factor on the hero's own value at the present level, without other bonuses, and
// the fraction is cut off: 0.05 on 1010 HP gives 50.
u32 Hero::GetConsortiaTechPersonSkillAdd(Hero_Attr attribute) const {
    const auto effect = [&](int kind) { return my<Player_Consortia>()->CalcConsortiaTechSkillEffect(owner, 0, kind); };
    if (attribute == Attr_AllianceHP) return static_cast<u32>(GetMaxHP() * effect(1));
    if (attribute == Attr_AllianceAttack) return static_cast<u32>(GetAttack() * effect(2));
    return 0;
}

// The caller must provide room for seven values. They are zeroed first, so they can be read even
// when a hero without an owner makes this return false.
bool Hero::GetConsortiaTechInfo(u32* values) const {
    std::fill_n(values, 7, 0);
    if (!owner) return false;
    values[0] = GetConsortiaTechPersonSkillAdd(Attr_AllianceHP);
    values[1] = GetConsortiaTechPersonSkillAdd(Attr_AllianceAttack);
    return true;
}

// Returns a fraction, not a percentage: 15 percent in the table becomes 0.15. No artifact, no star
// or no table row gives 0.
double Hero::getAttStarAddtionPercentage() const {
    if (!artifact || !artifact->star || !info) return 0;
    const auto* row = StaticDB::GetHerArtifactStarInfo(artifact->star, ArtifactTypeOf(info->Quality));
    return row ? row->StarNum.percent / 100.0 : 0;
}

// ---- heroes stationed with a red hero

namespace {

// Pairs the hero's own attribute with the sum of its bonuses, because a stationed hero passes on a
// share of both.
struct RedPlace {
    Hero_Attr base, add;
};
// In the order of a hero's bonus.
constexpr RedPlace kRedPlaces[] = {
    {Attr_HP, Attr_HPAdd},
    {Attr_Attack, Attr_AttackAdd},
    {Attr_Tenacity, Attr_TenacityAdd},
    {Attr_HitDamage, Attr_HitDamageAdd},
    {Attr_Dodge, Attr_DodgeAdd},
    {Attr_Accuracy, Attr_AccuracyAdd},
    {Attr_Critical, Attr_CriticalAdd},
};

u32 redAdd(const Hero& hero, RedPlace place) {
    // Awakenings beyond the second count as the second.
    const u32 percent = StaticDB::GetStationedAttribute(hero.info ? std::min<int>(hero.info->Awake, 2) : 0);
    u32 sum = 0;
    // The division cuts off for each hero separately: at 10 percent, two heroes with 1005 + 200
    // give 120 each, so 240 and not 241.
    for (Hero* stationed : hero.stationed)
        sum += percent * (stationed->GetAttr(place.base, false) + stationed->GetAttr(place.add, false)) / 100;
    return sum;
}

}  // namespace

// Only a red or better hero with a protector level gains from stationed heroes.
u32 Hero::GetRedHeroAttr(Hero_Attr attribute) {
    if (!info || stationed.empty() || info->Quality < Quality_Red || !protectorLevel) return 0;
    const auto* place = std::ranges::find(kRedPlaces, attribute, &RedPlace::add);
    // The search goes by the bonus column, so asking for an own value such as Attr_HP gives 0.
    return place == std::end(kRedPlaces) ? 0 : redAdd(*this, *place);
}

// Writes one value for each bonus place, so the caller needs room for seven. The result only tells
// whether anybody is stationed.
bool Hero::GetRedHeroAttrAll(u32* values) {
    for (const RedPlace& place : kRedPlaces) *values++ = redAdd(*this, place);
    return !stationed.empty();
}

// ---- equipment and its suits

u32 Hero::GetEquipBaseAttr(int place) {
    // Brings m_suits and m_refineSame up to date before the loop and the HP bonus read them.
    _checkEquipSuit();
    u32 sum = 0;
    for (const EquipmentDataInfo* piece : m_equipment) {
        if (!piece || !piece->info) continue;
        const u32 base = piece->GetEquipBaseAttrBase(place);
        sum += base;
        // Suit and refinement both take their percentage from the piece's base value, so they add
        // up and don't multiply: 10 and 5 percent on a base of 200 make 230.
        const auto suit = std::ranges::find(m_suits, piece->info->suit, &T_EquipBasSuitItem::suit);
        if (suit != m_suits.end()) sum += PercentOf(base, (*suit)->totalAttribute);
        if (const auto* refine = piece->GetEquipRefine()) sum += PercentOf(base, refine->Attribute);
    }
    // This bonus exists for HP alone and is taken from the hero's own HP, not from what the pieces
    // give.
    if (place == 0 && m_refineSame) sum += PercentOf(GetMaxHP(), m_refineSame->HpBonus);
    return sum;
}

// Fills seven places, even when the hero wears nothing.
bool Hero::GetEquipBaseAttrAll(u32* values) {
    for (int place = 0; place < 7; ++place) values[place] = GetEquipBaseAttr(place);
    return HasEquipment();
}

namespace {

// The lowest refine level of six refined pieces; 0 when one is missing.
template <class Pieces>
int lowestRefine(const Pieces& pieces) {
    // The weakest piece decides: levels 5, 5, 4, 5, 5, 5 give 4, and an empty slot or an unrefined
    // piece brings the result down to 0.
    int lowest = 99;
    for (const EquipmentDataInfo* piece : pieces) {
        const T_EquipRefine* refine = piece ? piece->GetEquipRefine() : nullptr;
        lowest = std::min<int>(lowest, refine ? refine->Lv : 0);
    }
    return lowest;
}

}  // namespace

void Hero::_checkEquipSuit() {
    // The results are kept until m_suitsCurrent is cleared. Whoever changes m_equipment has to
    // clear it, or the old suits go on counting.
    if (m_suitsCurrent) return;
    m_suitsCurrent = true;

    const int refine = lowestRefine(m_equipment);
    // Level 0 leaves no row, and with it no HP bonus in GetEquipBaseAttr.
    m_refineSame = refine ? StaticDB::GetEquipRefineSame(refine) : nullptr;

    WornSuits worn;
    for (size_t slot = 0; slot < m_equipment.size(); ++slot)
        if (m_equipment[slot] && m_equipment[slot]->info) worn.add(slot, *m_equipment[slot]->info);
    const WornSuits::Active suits = worn.active();
    m_suits = suits.steps;
    // Suit skills take the slots from 2 on and replace what was there; the two slots before them
    // stay as they are.
    std::ranges::copy(suits.skills, &runes[2]);
}

const T_EquipmentLvlInfo* Hero::GetEquipmentLvlInfoAdd() {
    // Heroes who can't fight or have three stars or fewer get no row, whatever runes they carry.
    if (!info || info->UnFight || info->Star <= 3) return nullptr;
    const auto* inscription = StaticDB::GetInscriptionLvlInfo(inscriptionLevel);
    if (!inscription || !inscription->LvlMax) return nullptr;
    _checkEquipSuit();
    const auto* first = StaticDB::GetRunesLvlInfoById(runes[0]);
    // The first slot has priority; the second is looked at only if the first has no row.
    return first ? first : StaticDB::GetRunesLvlInfoById(runes[1]);
}

// ---- battle power

u32 Hero::GetPower() {
    // Without a table row or a skill the hero has no power at all, not even from talent or speed.
    if (!info || !GetSkillId()) return 0;
    const float talent = GetTalentBattlePower();
    // Only the level part is divided by 100; the skill part counts in full.
    const float growth = info->SkillLv_Type * skillLevel + info->Lv_Type * level * info->Lv_Kind / 100.0;
    const float quality = info->Quality_Type * info->Quality_Kind / 100.0;
    const float speed = info->Move_Speed / 180.0 * level * info->Speed_Type;
    // Quality scales growth alone. With talent 100, growth 350, quality 1.5 and speed 200 the
    // power is 100 + 525 + 200 = 825.
    return static_cast<u32>(talent + (growth * quality + speed));
}

// ---- how attributes and camps are shown

Hero_Attr Hero::ConvertToHeroAttr(u8 place) {
    // Places 0 to 6 follow the order of a hero's bonus, 7 stands for the skill levels, and higher
    // ones fall back to attack.
    return place < std::size(kRedPlaces) ? kRedPlaces[place].base : place == 7 ? Attr_SkillLevels : Attr_Attack;
}

// This order differs from that of HeroBonus: here place 2 is critical, there it is tenacity. The
// two conversions can't be exchanged.
Hero_Attr Hero::ConvertToTDHeroAttr(u8 place) {
    constexpr Hero_Attr attributes[] = {Attr_Attack, Attr_AttackSpeed, Attr_Critical, Attr_HitDamage, Attr_Accuracy};
    return place < std::size(attributes) ? attributes[place] : Attr_Attack;
}

const char* Hero::GetHeroCampBg(u16 camp) {
    constexpr const char* pictures[] = {"xz", "ss", "zm", "sy_1", "ay"};
    // Camps count from 1, so camp 4 takes pictures[3], "sy_1". Camp 0 and unknown camps get the
    // first picture.
    return camp >= 1 && camp <= std::size(pictures) ? pictures[camp - 1] : pictures[0];
}

namespace {

// How an attribute appears on screens: the name of its icon and the text ids of a long and a short
// name.
struct AttributeLook {
    int attribute;
    const char* icon;
    int longName, shortName;
};
// Stands in for attributes that kLooks doesn't list, such as 67 or 85, so a lookup has no empty
// result to handle.
constexpr AttributeLook kOtherLook{0, "Attack", 1006, 1006};
// clang-format off
constexpr AttributeLook kLooks[] = {
    {0, "Attack", 1007, 1006},
    {1, "HP", 1001, 1009},
    {2, "ATK_SPD", 34033, 2458},
    {3, "MOV_SPD", 34034, 2459},
    {4, "Tenacity", 34574, 34928},
    {5, "Hit_DMG", 34573, 34919},
    {6, "Dodge", 34571, 34921},
    {7, "ACC", 34570, 36572},
    {8, "CRIT", 34572, 34920},
    {60, "Lv1", 34071, 31766},
    {61, "star04", 2025, 2025},
    {62, "talent", 2460, 2460},
    {63, "HSL", 123095, 123095},
    {64, "hq_Soul", 117798, 117798},
    {65, "combat", 36600, 36600},
    {66, "Exist_W", 1104, 1104},
    {69, "HP", 181207, 181207},
    {70, "Attack", 181208, 181208},
    {71, "Dodge", 181210, 181210},
    {72, "ACC", 181209, 181209},
    {73, "Real_damage", 181202, 181202},
    {74, "DP_resist", 113119, 113119},
    {75, "Hit_DMG", 181213, 181213},
    {76, "CRIT", 181211, 181211},
    {77, "Attack", 195710, 195710},
    {78, "Attack", 195711, 195711},
    {79, "Attack", 195712, 195712},
    {80, "Attack", 195713, 195713},
    {81, "Attack", 195714, 195714},
    {82, "Attack", 195715, 195715},
    {83, "Attack", 195716, 195716},
    {84, "Attack", 195717, 195717},
    {87, "Attack", 195718, 195718},
    {88, "Attack", 195721, 195721},
};
// clang-format on

const AttributeLook& lookOf(Hero_Attr attribute) {
    // The list has gaps in its numbers, so it is searched by attribute and can't be indexed
    // directly.
    const auto* look = std::ranges::find(kLooks, static_cast<int>(attribute), &AttributeLook::attribute);
    return look == std::end(kLooks) ? kOtherLook : *look;
}

}  // namespace

const char* Hero::GetAttrIcon(Hero_Attr attribute) { return lookOf(attribute).icon; }

int Hero::GetAttrNameId(Hero_Attr attribute, bool longName) {
    return longName ? lookOf(attribute).longName : lookOf(attribute).shortName;
}
