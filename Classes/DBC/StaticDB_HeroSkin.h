#pragma once
#include "Classes/Logic/HeroRecords.h"
#include "engine/Log.h"
#include "xml/XmlRow.h"

// Another look of a hero.
struct T_HeroSkinInfo {
    i32 SkinId = xml("SkinId");
    i32 Mark = xml("Mark");  // of the heroes that can wear it
    i32 Text1 = xml("Text1");
    i32 Text2 = xml("Text2");
    i32 ComItemNum = xml("ComItemNum");
    i32 ItemNum = xml("ItemNum");
    i32 Item = xml("Item");
    i32 TryItem = xml("TryItem");
    i32 TryItemTime = xml("TryItemTime");
    std::string BigIcon = pictureName(xml("BigIcon"), ".png");
    std::string SmallIcon = pictureName(xml("SmallIcon"), "_s.png");
    i32 SkinType = xml("SkinType");
    i32 Text3 = xml("Text3");

  private:
    static std::string pictureName(std::string path, std::string_view ending);
};

namespace StaticDB {

const T_HeroSkinInfo* GetHeroSkinInfo(int id);
inline void GetHeroSkinUpgradeAttrValue(u32*, const std::vector<HeroSkinLvlInfo>&) {
    Unbuilt("StaticDB::GetHeroSkinUpgradeAttrValue");
}

}  // namespace StaticDB
