// Pets: how they grow, what owning several of them brings, and how eggs become better ones.
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "xml/XmlRow.h"

struct T_HeroInfo;

// The part of a pet's data that isn't in the hero table.
struct T_PetInfo {
    u16 Id = xml("Id");
    u16 Mark = xml("Mark");  // shared by all forms of a pet: the id of the first form
    u16 Up_Hp = xml("Up_Hp");
    u16 Up_Hit = xml("Up_Hit");
    u16 P_Additional = xml("P_Additional");
    u16 H_Additional = xml("H_Additional");  // percent of the hero's attack that is added to the pet's own
    i32 Hero_Text = xml("Hero_Text");
    i32 FromID = xml("FromID");
    const T_HeroInfo* hero = nullptr;
};

struct T_PetLvlItem {
    u16 Level = xml("Level");
    u16 cards = xml("cards");  // cards and exp are those for the next level
    i32 Mana = xml("Mana");
};

struct T_PetSkillLvlItem {
    i32 Exp = xml("Exp");
    u16 Petlev = xml("Petlev");  // the level that the pet needs
};

// The bonuses for owning certain pets together, by the lowest level among them.
enum E_PetAddInfo_ID : int {
    PetAdd_DungenNum = 999,
    PetAdd_HatchTime = 1000,
    PetAdd_HeroExp = 1001,
    PetAdd_DefenceExp = 1002,
    PetAdd_BuildingTime = 1003,
    PetAdd_BuildingPrice = 1004,
    PetAdd_Plunder = 1006,
    PetAdd_ReviveTime = 1008,
    PetAdd_RedEssence = 1009,
    PetAdd_HeroClips = 1010,
};

struct T_PetAddLvl {
    u16 Lv = xml("Lv");
    i32 Number1 = xml("Number1");  // percent
    i32 Number2 = xml("Number2");  // an amount
    i32 Number3 = xml("Number3");  // percent
};

// A bond that names no pets asks for one that nobody has.
inline std::vector<i32> orZero(std::vector<i32> marks) { return marks.empty() ? std::vector{0} : marks; }

struct T_PetAddInfo {
    u16 ID = xml("ID");
    u8 Type = xml("Type");
    i32 NameId = xml("NameId");
    i32 TextId = xml("TextId");
    std::string Icon = xml("Icon");
    std::vector<i32> Mark = orZero(xml("Mark").pieces());  // marks of the pets
    std::vector<T_PetAddLvl> levels = kids();
};

template <class T>
T lastOf(std::vector<T> all) {
    return all.empty() ? T{} : all.back();
}

struct T_PetEggTrain {
    struct Eggs {
        i32 kind, count;
    };
    i32 Type = xml("Type");
    Eggs PetEggCondition = lastOf<Eggs>(xml("PetEggCondition").from(2));
    TypeResInfoBig ResourcesCondition = lastOf<TypeResInfoBig>(xml("ResourcesCondition").from(3));
    i32 ResultID = xml("ResultID");  // the kind of egg that results
};

// A level of the contract. Its values are percentages of the hero's own attributes.
struct T_PetContract {
    i32 ID = xml("ID");
    i32 Level = xml("Level");
    i32 Break = xml("Break");
    std::vector<TypeResInfoBig> Item = xml("Item").from(3);
    i32 Attack = xml("Attack");
    i32 Hit_DMG = xml("Hit_DMG");
    i32 Roquet = xml("Roquet");
    i32 Crit = xml("Crit");
};

namespace StaticDB {

// Settings for the three kinds of eggs, and for the capsules that bring them.
struct PetSettings {
    i32 GemEgg = xml("GemEgg");  // seconds of hatching that one starlight saves
    i32 Periods = xml("Periods");
    u16 Frequencys = xml("Frequencys");
    u16 PetSum = xml("PetSum");
    i32 Frag = xml("Frag");
    std::array<i32, 3> EggNum = xml("EggNum").of(3);      // the most eggs of each kind
    std::array<i32, 3> IncTimes = xml("IncTimes").of(3);  // seconds of hatching, by kind
    std::array<i32, 3> IncPets = xml("IncPets").of(3);    // number of pets, by kind
    std::array<i32, 3> Helps = xml("Helps").of(3);
    std::array<i32, 3> Times = xml("Times").of(3);  // free draws a day; unused; number of tasks for another draw
    std::array<i32, 3> Gem = xml("Gem").of(3);      // spent starlight that brings another draw
};
const PetSettings& GetPetSettings();

const T_PetInfo* GetPetInfo(u16 id);
const std::map<u16, T_PetInfo>& GetPetInfos();
const T_PetLvlItem* GetPetLvlItem(u8 level);  // null at the highest level
const T_PetLvlItem* GetPetMaxLvlItem();
const T_PetSkillLvlItem* GetPetSkillLvlItem(u8 level);
int GetPetSkillLevels();
u32 GetPetSkillUpgradeExp(u16 pet, u8 level);  // the sum of exp at which the level is completed
u8 GetPetSkillLevel(u16 pet, u32 exp);
u32 GetPetMaxSkillExp(u16 pet);

const T_PetAddInfo* GetPetAddInfo(u16 id);
const std::map<u16, T_PetAddInfo>& GetPetAddInfos();
const T_PetAddLvl* GetPetAddLvl(u16 id, u8 level);  // the last entry that the level reaches
const T_PetEggTrain* GetPetEggTrainByType(int type);
const T_PetContract* GetPetContractInfo(int id);

}  // namespace StaticDB
