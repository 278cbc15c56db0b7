/*
 * Turns an artifact's level, attributes and stars into amounts for the places of a hero's bonus.
 * GetAllArtifactAttrAdd first writes the base amounts, which resets the array, and then adds the
 * star amounts, so that order must stay. The last two methods translate a bonus place into a text
 * id or an icon path.
 */
#include "Classes/Logic/Hero/Player_Artifact.h"

#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/FormatText.h"

i32 Player_Artifact::GetArtifactAttrInfoValue(E_ArtifactType type, ArtifactAttrInfo attribute) {
    const T_ArtifactClearAttr* row = StaticDB::GetArtifactAttrByType(type, attribute.attribute);
    // The fraction is dropped: 33 percent of a Max of 250 gives 82.
    return row ? row->Max * attribute.percent / 100 : 0;
}

static i32 addedBy(const T_ArtifactStar* star, i32 value) {
    // Dividing by 100.0 keeps the fraction for rounding up: 15 percent of 82 is 12.3, which
    // becomes 13.
    return star ? i32(std::ceil(star->StarNum.percent * value / 100.0)) : 0;
}

i32 Player_Artifact::GetStarAddition(const ArtifactData& data, ArtifactAttrInfo attribute) {
    const E_ArtifactType type = StaticDB::GetArtifactTypeByID(data.id);
    return addedBy(StaticDB::GetHerArtifactStarInfo(data.star, type), GetArtifactAttrInfoValue(type, attribute));
}

void Player_Artifact::GetArtifactAttrAdd(const ArtifactData* data, u32* values) {
    // With null data the array keeps its old contents; it isn't zeroed.
    if (!data) return;
    const E_ArtifactType type = StaticDB::GetArtifactTypeByID(data->id);
    const T_Artifact* level = StaticDB::GetArtifactByLevel(type, data->level);
    std::fill_n(values, HeroBonus{}.size(), 0);
    if (level) values[0] = u32(level->Hp), values[1] = u32(level->Attack);
    // Adds instead of assigning, because an attribute may share a place with Hp or Attack, or
    // occur twice.
    for (ArtifactAttrInfo one : data->GetAttributes())
        if (one.attribute < HeroBonus{}.size()) values[one.attribute] += u32(GetArtifactAttrInfoValue(type, one));
}

void Player_Artifact::GetArtifactAttrStarAdd(const ArtifactData* data, u32* values) {
    if (!data || !data->star) return;
    for (ArtifactAttrInfo one : data->GetAttributes())
        if (one.attribute < HeroBonus{}.size()) values[one.attribute] += u32(GetStarAddition(*data, one));
}

void Player_Artifact::GetAllArtifactAttrAdd(const ArtifactData* data, u32* values) {
    GetArtifactAttrAdd(data, values);
    GetArtifactAttrStarAdd(data, values);
}

int Player_Artifact::GetTypeTextID(int attribute, bool longName) {
    return u32(attribute) < HeroBonus{}.size() ? Hero::GetAttrNameId(Hero::ConvertToHeroAttr(u8(attribute)), longName)
                                               : 0;
}

std::string Player_Artifact::GetTypeIconID(int attribute) {
    // The cast makes negative numbers huge, so -1 fails the same check as a number that is too
    // high.
    if (u32(attribute) >= HeroBonus{}.size()) return "";
    return FormatText("ui/res/soldier/%s.png", {Hero::GetAttrIcon(Hero::ConvertToHeroAttr(u8(attribute)))});
}
