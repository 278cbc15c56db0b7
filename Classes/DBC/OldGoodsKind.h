// BuildSkinUp, HeroFate, TopLevel, CampDungen and STL_Monster number goods in an older way than other tables do.
#pragma once
#include "Classes/DBC/ResInfo.h"

constexpr u16 OldGoodsKind_Item = 9;

constexpr u16 GoodsKindOf(u16 oldKind) {
    using namespace GoodsKind;
    constexpr u16 kinds[] = {Resource,   Money, Crystal, Honour, HeroClips, Merit,     BlueEssence,
                             RedEssence, 9,     Item,    Credit, HeroSoul,  Reputation};
    return oldKind < std::size(kinds) ? kinds[oldKind] : oldKind;
}
