// Great pets: their levels, stars and talents, what can be drawn anew for them, and the album of their stars.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HeroInfo;

// HP, attack, tenacity, hit damage, dodge, accuracy, critical: the order of all values that a pet gives its hero.
using PetAttributes = std::array<i32, 7>;

struct SuperPetInfo {
    bool Variation = int(xml("Variation")) == 1;
    u8 LimitNum = xml("LimitNum");  // the number of locked attributes at which no draw is possible
    u16 Sort = xml("Sort");
    u16 ID = xml("ID");
    u16 VID = xml("VID");
    u16 ItemID = xml("ItemID");  // the crystal that calls the pet
    PetAttributes growth{xml("HPGR"),    xml("AttackGR"), xml("TenacityGR"), xml("HitGR"),
                         xml("DodgeGR"), xml("RoquetGR"), xml("CritGR")};
    const T_HeroInfo* hero = nullptr;
};

struct SuperPetRefine {
    u8 GRQuality = xml("GRQuality");
    u8 GR = xml("GR");  // the percentage at which the entry begins
};

struct SuperPetLvConfig {
    u16 LvRange = xml("LvRange");  // the level; the other fields are for the next level
    u16 Cards = xml("Cards");
    TypeResInfoBig MaterialA = xml("MaterialA").of(3);
};

struct SuperPetSkillLvConfig {
    u16 SkillRange = xml("SkillRange");
    u16 SPLv = xml("SPLv");  // the level that the pet needs
    TypeResInfoBig MaterialB1 = xml("MaterialB1").from(3);
    TypeResInfoBig MaterialB2 = xml("MaterialB2").from(3);
};

struct T_PetTalent {
    i32 Type = xml.parent()("Type");
    i32 Lv = xml("Lv");
    i32 SkillID = xml("SkillID");
    i32 LvPro = xml("LvPro");
    i32 EffectID = xml.parent()("EffectID");
    i32 NameID = xml.parent()("NameID");
    std::array<i32, 2> Value = xml("Value");
    i32 Icon = xml.parent()("Icon");
    i32 StarNum = xml("StarNum");
    std::vector<TypeResInfoBig> Item = xml("Item").from(3);
};

struct T_PetStar {
    i32 ID = xml("ID");
    i32 GH = xml("GH");  // the sum of this star and all stars before it
    i32 GS = xml("GS");
    i32 Pet = xml("Pet");  // number of cards for the star
    i32 Lv = xml("Lv");
    i32 Adv = xml("Adv");  // a star without a value has that of the star before
    bool hasAdv = xml.has("Adv");
    PetAttributes add{xml("HP"),    xml("Attack"), xml("Tenacity"), xml("Hit_DMG"),
                      xml("Dodge"), xml("Roquet"), xml("Crit")};
    std::vector<TypeResInfoBig> Cost = xml("Cost").from(3);
};

struct T_PetAlbum {
    i32 ID = xml("ID");  // the album's level
    i32 Notes = xml("Notes");
    i32 StarTotal = xml("StarTotal");
    i32 GS = xml("GS");
    std::vector<TypeResInfoBig> Cost = xml("Cost").from(3);
    // The values that pets give, then real damage and resistance to it
    std::array<i32, 9> add{xml("HP"),     xml("Attack"), xml("Tenacity"), xml("Hit_DMG"),     xml("Dodge"),
                           xml("Roquet"), xml("Crit"),   xml("DP")[0],    xml("DP_resist")[0]};
};

namespace StaticDB {

struct SuperPetSettings {
    i32 Open = xml("Open");                 // the level from which a pet can evolve
    u8 GH = xml("GH");                      // the percentage of a pet's strength that its hero gets
    std::vector<i32> Price = xml("Price");  // price of a draw, by number of locked attributes
};
const SuperPetSettings& GetSuperPetSettings();

struct PetExchange {  // the price of an evolution
    struct Item {
        u16 id = 0, count = 0;
    };
    u16 PetNum = xml("PetNum");
    Item PetEssence = xml("PetEssence").of(2);
    Item PotionNum = xml("PotionNum").of(2);
};
const PetExchange& GetPetExchange();

const SuperPetInfo* GetSuperPetInfo(u16 id);
bool IsSuperPet(u16 id);
const SuperPetInfo* GetSuperPetInfoWithItem(u16 item);
int GetSuperPetLevels();  // above this level a pet rises through stars
const SuperPetLvConfig* GetSuperPetLvConfig(int level);
int GetSuperPetSkillLevels();
const SuperPetSkillLvConfig* GetSuperPetSkillLvConfig(int level);
int GetSuperPetRefreshCash(int locks);  // the price after the player's privilege was applied
const SuperPetRefine* GetSuperPetRefine(u8 percent);
int GetMaxSuperPetRefineNum();

struct PetTalentSettings {
    i32 Cash = xml("Cash");          // the price of a draw
    i32 OPStarID = xml("OPStarID");  // the star at which a pet gets its first talent
};
const PetTalentSettings& GetPetTalentSettings();
const T_PetTalent* GetPetTalenByID(int skill);
const T_PetTalent* GetPetTalenByType(int type, int level);
int GetTalentMax(int type);
void PreparePetTalens(std::vector<const T_PetTalent*>& talents);  // talents: the first level of each type

const T_PetStar* GetPetStarInfo(int id);
const T_PetStar* GetPetStarOfLevel(int level);  // null: the level has no star
void GetAllPetStarAddtion(u32* sums, int id);   // adds to the seven sums

const T_PetAlbum* GetAlbumByLv(int level);
const std::map<u16, T_PetAlbum>& GetPetAlbums();
bool GetAllPetAlbumAddtion(u32* sums, int level);  // adds to the nine sums; false: all are 0
int GetAlbumLvByNotes(int notes);

}  // namespace StaticDB
