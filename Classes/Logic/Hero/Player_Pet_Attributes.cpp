// How great pets look, and what they give their heroes.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "uitoolkit/D_Image.h"

// Compared for equality with Awake, so a pet with another non-zero Awake is not great.
constexpr int GreatPet = 100;

bool Player_Pet::IsSuperPet(const T_HeroInfo* info) { return info && info->Awake == GreatPet; }
bool Player_Pet::IsSuperPet(u16 pet) { return GetPetLogicType(pet) & 2; }

// The type is a sum of two bits: 1 for purple quality, 2 for a great pet. A pet without a row, or
// a row without a hero, gives 0. The picture methods add one, so their numbers run from 1 to 4.
int Player_Pet::GetPetLogicType(u16 pet) {
    const T_PetInfo* row = StaticDB::GetPetInfo(pet);
    return row && row->hero ? 2 * IsSuperPet(row->hero) + (row->hero->Quality == Quality_Purple) : 0;
}

// ---- pictures, by the pet's type

static void show(D_Image* image, const char* pattern, int number) {
    if (image) image->SetImage(FormatText(pattern, {number}));
}

std::string Player_Pet::GetPetFrameFile(u16 pet) {
    return FormatText("ui/res/HeroNew/pet_icon_0%d.png", {GetPetLogicType(pet) + 1});
}
void Player_Pet::SetBigBkg(D_Image* image, u16 pet) {
    show(image, "ui/res/Pet/pet_bg_%d.png", GetPetLogicType(pet) + 1);
}
void Player_Pet::SetHeroBkg(D_Image* image, u16 pet) {
    // Types 2 and 3 share picture 3, so great pets look the same here whether purple or not.
    show(image, "ui/res/Pet/hero_bg_%d.png", std::min(GetPetLogicType(pet) + 1, 3));
}
void Player_Pet::SetPetTagImg(D_Image* image, u16 pet) {
    if (image) image->SetImage(IsSuperPet(pet) ? "ui/res/Pet/pet_tag2.png" : "ui/res/Pet/pet_tag.png");
}
void Player_Pet::SetPetHeaderBkg(D_Image* image, u16 pet) {
    show(image, "ui/res/Pet/add_item_ico_%d.png", GetPetLogicType(pet) + 1);
}
void Player_Pet::SetPetSmallHeaderBkg(D_Image* image, u16 pet) {
    show(image, "ui/res/Pet/pet_icon_%d.png", GetPetLogicType(pet) + 1);
}

int Player_Pet::GetAttrTextID(int kind, bool full) {
    // Rows follow the attribute order of baseOf; the column is picked by full, 0 or 1.
    constexpr int Names[][2] = {{1009, 1001},   {1006, 1007},   {34928, 34574}, {34919, 34573},
                                {34921, 34571}, {36572, 34570}, {34920, 34572}};
    return kind >= 0 && kind < int(std::size(Names)) ? Names[kind][full] : 0;
}

// ---- attributes

static PetAttributes baseOf(const T_HeroInfo& info) {
    // This order gives each attribute its place in out and has to match the growth values, which
    // are read with the same index.
    return {info.HP, info.Attack, info.Tenacity, info.Hit_DMG, info.Dodge, info.Roquet, info.Crit};
}

// The percentage raises the growth only, not the base, and levels above the limit don't count.
// With base 100, growth 10, level 20 and 50 percent: 100 + 10 * 1.5 * 20 = 400. Fractions are cut
// off.
int Player_Pet::CalcSuperPetAttValue(int base, int growth, int level, int percent) {
    return int(base + growth * (1 + percent / 100.) * std::min(StaticDB::GetSuperPetLevels(), level));
}
int Player_Pet::GetUIAttAddValue(int growth, int level, int percent) {
    return int(growth * double(percent) / 100 * std::min(StaticDB::GetSuperPetLevels(), level));
}

static void addAttributes(u32* out, const SuperPetInfo& row, int level, int count,
                          const SUPER_PET_ATTR_INFO& attributes) {
    // Without a hero row the base is zero and only growth counts.
    const PetAttributes base = row.hero ? baseOf(*row.hero) : PetAttributes{};
    for (int i = 0; i < std::min<int>(count, std::size(attributes.attributes)); ++i) {
        const auto [kind, percent] = attributes.attributes[i];
        // Adds to what out holds, so callers must clear it first. A kind beyond the seven places
        // is skipped.
        if (kind < base.size())
            out[kind] += u32(Player_Pet::CalcSuperPetAttValue(base[kind], row.growth[kind], level, percent));
    }
}

bool Player_Pet::CalcSuperPetAtt(u32* out, u16 pet, int level, int count, const SUPER_PET_ATTR_INFO& attributes,
                                 bool withoutBase) {
    // Cleared before the checks, so a pet with no attributes or no row gives seven zeros and still
    // returns true.
    std::fill_n(out, std::tuple_size_v<PetAttributes>, 0u);
    const SuperPetInfo* row = count ? StaticDB::GetSuperPetInfo(pet) : nullptr;
    if (!row) return true;
    addAttributes(out, *row, level, count, attributes);
    if (withoutBase && row->hero) {
        const PetAttributes base = baseOf(*row->hero);
        // A place at zero is an attribute the pet lacks; taking the base from it would wrap around
        // to a huge unsigned number. This has to run before the star call below, which is handed
        // the same places.
        for (size_t i = 0; i < base.size(); ++i)
            if (out[i]) out[i] -= u32(base[i]);
    }
    StaticDB::GetAllPetStarAddtion(out, level - StaticDB::GetSuperPetLevels());
    return true;
}

// For a null pet this returns false and leaves out untouched, unlike CalcSuperPetAttrToHero, which
// clears it first.
bool Player_Pet::CalcSuperPetAtt(u32* out, const Hero* pet, bool withoutBase) {
    return pet &&
           CalcSuperPetAtt(out, pet->baseId, pet->level, pet->superPetGrade, pet->superPetAttributes, withoutBase);
}

int Player_Pet::GetHeroShare(int level) {
    // A level without a star row adds nothing to the share from the settings: 30 there and 5 from
    // a row make 35 percent.
    const T_PetStar* star = StaticDB::GetPetStarOfLevel(level);
    return StaticDB::GetSuperPetSettings().GH + (star ? star->GH : 0);
}

bool Player_Pet::CalcSuperPetAttrToHero(u32* out, const Hero* pet) {
    constexpr size_t Count = std::tuple_size_v<PetAttributes>;
    std::fill_n(out, Count, 0u);
    if (!pet) return false;
    if (!pet->superPetGrade) return true;
    if (const SuperPetInfo* row = StaticDB::GetSuperPetInfo(pet->baseId))
        addAttributes(out, *row, pet->level, pet->superPetGrade, pet->superPetAttributes);
    StaticDB::GetAllPetStarAddtion(out, pet->level - StaticDB::GetSuperPetLevels());
    // The product is formed in 64 bits, as 50,000,000 * 100 no longer fits in 32. Dividing last
    // keeps precision, and the result is rounded down: 35 percent of 199 gives 69.
    for (size_t i = 0; i < Count; ++i) out[i] = u32(u64(out[i]) * u64(GetHeroShare(pet->level)) / 100);
    return true;
}

void Player_Pet::GetPetContractAttr(u32* out, Hero* hero) {
    std::fill_n(out, 4, 0u);
    if (!hero || !hero->pet || !IsSuperPet(hero->pet->info)) return;
    const int level = m_pThis->GetPetGashaponInfo()->contract;
    const T_PetContract* contract = level ? StaticDB::GetPetContractInfo(level) : nullptr;
    if (!contract) return;
    HeroBonus relics{}, dice{};
    Player_Holy::m_pThis->GetHolyAttrAll(relics.data());
    Player_Pandora::m_pThis->GetAddAttrAll(dice.data());
    const HeroBonus& ofPet = hero->GetSuperPetAttrAdd();
    // The pet's own bonus is taken off, so the contract doesn't count it. The sum is signed and
    // held at zero or above before it becomes unsigned. Shares are rounded up: 5 percent of 101
    // gives 6.
    const auto share = [&](int percent, size_t place, u32 own, Hero_Attr added) {
        const i64 total = i64(own) + hero->GetAttr(added, true) + relics[place] + dice[place] - ofPet[place];
        return u32((std::max<i64>(total, 0) * percent + 99) / 100);
    };
    // The places 1, 3, 5 and 6 are those of attack, hit damage, accuracy and critical in the bonus
    // arrays.
    out[0] = share(contract->Attack, 1, hero->GetAttack(), Attr_AttackAdd);
    out[1] = share(contract->Hit_DMG, 3, hero->GetAttr(Attr_HitDamage, true), Attr_HitDamageAdd);
    out[2] = share(contract->Roquet, 5, hero->GetAttr(Attr_Accuracy, true), Attr_AccuracyAdd);
    out[3] = share(contract->Crit, 6, hero->GetAttr(Attr_Critical, true), Attr_CriticalAdd);
}
