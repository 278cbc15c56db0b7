#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "xml/XmlRow.h"

// Another look of a hero.
struct T_HeroSkinInfo {
    i32 SkinId = xml("SkinId");
    i32 Mark = xml("Mark");    // the mark of the heroes who can wear the look
    i32 Text1 = xml("Text1");  // its name
    i32 Text2 = xml("Text2");  // its story
    i32 ComItemNum = xml("ComItemNum");
    i32 ItemNum = xml("ItemNum");  // number of fragments for the look
    i32 Item = xml("Item");        // the fragment
    i32 TryItem = xml("TryItem");  // an item with which the look can be worn for a time
    i32 TryItemTime = xml("TryItemTime");
    std::string BigIcon = pictureName(xml("BigIcon"), ".png");
    std::string SmallIcon = pictureName(xml("SmallIcon"), "_s.png");
    i32 SkinType = xml("SkinType");
    i32 Text3 = xml("Text3");  // its description

  private:
    static std::string pictureName(std::string path, std::string_view ending);
};

struct T_HeroSkinAttribute {
    i32 kind, value;  // kind: a place of HeroBonus, from 1
};

struct T_HeroSkinUpLvl {
    i32 Lv = xml("Lv");
    i32 GS = xml("GS");
    std::vector<T_HeroSkinAttribute> attributes = read(xml);
    std::vector<T_ResourcesItem> Resources = read(xml("Resources"));

  private:
    static std::vector<T_HeroSkinAttribute> read(XmlRow row);
    static std::vector<T_ResourcesItem> read(XmlValue costs);
};

// The levels of a look.
struct T_HeroSkinUp {
    u8 Id = xml("Id");
    i32 Mark = xml("Mark");
    i32 SkinId = xml("SkinId");
    std::vector<i32> Item = xml("Item");  // the fragments that pay for levels
    std::vector<T_HeroSkinUpLvl> levels = kids();
};

namespace StaticDB {

const T_HeroSkinInfo* GetHeroSkinInfo(int id);
const std::map<i32, T_HeroSkinInfo>& GetHeroSkins();
std::vector<const T_HeroSkinInfo*> GetHeroSkin(int hero);  // all looks that the hero can wear
bool HasHeroSkin(int mark);
int GetHeroSkinChangeId(int hero);  // the hero whose picture is shown without a look
int GetHeroSkinComItemId();

const T_HeroSkinUp* GetHeroSkinUpInfo(int skin);
const T_HeroSkinUpLvl* GetHeroSkinUp(int skin, int level);
// The sum of what all looks give, up to their levels. False: there are none.
bool GetHeroSkinUpgradeAttrValue(u32* totals, const std::vector<HeroSkinLvlInfo>& skins);

}  // namespace StaticDB
