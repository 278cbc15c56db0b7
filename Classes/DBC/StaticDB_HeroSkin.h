#pragma once
#include "Classes/Logic/HeroRecords.h"
#include "engine/Log.h"

struct T_HeroSkinInfo {
    u16 Mark;  // of the heroes that can wear it
};

namespace StaticDB {

inline const T_HeroSkinInfo* GetHeroSkinInfo(int) { return Unbuilt("StaticDB::GetHeroSkinInfo"); }
inline void GetHeroSkinUpgradeAttrValue(u32*, const std::vector<HeroSkinLvlInfo>&) {
    Unbuilt("StaticDB::GetHeroSkinUpgradeAttrValue");
}

}  // namespace StaticDB
