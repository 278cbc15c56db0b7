#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

class Hero;
struct T_HeroInfo;

// What the pets that the user has together give him.
enum E_PetAddInfo_ID : int {
    PetAdd_DungenNum = 999,
    PetAdd_HeroExp = 1001,
    PetAdd_BuildingTime = 1003,
    PetAdd_BuildingPrice = 1004,
    PetAdd_Plunder = 1006,
    PetAdd_ReviveTime = 1008,
    PetAdd_HeroClips = 1010,
};
struct PetBonus {
    i32 id, value;  // percent
};

// The user's pets and their eggs.
class Player_Pet {
  public:
    static inline Single<Player_Pet> m_pThis;
    void Clear() { Unbuilt("Player_Pet::Clear"); }
    void RefreshDailyData() { Unbuilt("Player_Pet::RefreshDailyData"); }
    void Update(float) { Unbuilt("Player_Pet::Update"); }
    int GetHatchSlotStatus(int) { return Unbuilt("Player_Pet::GetHatchSlotStatus"); }  // 3: its egg has hatched
    int GetGashaponDraws() { return Unbuilt("Player_Pet::GetGashaponDraws"); }
    const PetBonus* GetCurPetAddLvl(E_PetAddInfo_ID) { return Unbuilt("Player_Pet::GetCurPetAddLvl"); }
    int GetPetEggRoom(int) { return Unbuilt("Player_Pet::GetPetEggRoom"); }               // for eggs of a kind
    int GetPetEggMinRemainNum() { return Unbuilt("Player_Pet::GetPetEggMinRemainNum"); }  // for eggs of any kind
    void AddPetEggs(u16, int) { Unbuilt("Player_Pet::AddPetEggs"); }
    static std::string GetPetEggResourse(int kind);  // the eggs' pictures: 1 to 3
    static std::string GetPetFrameFile(u16 pet);
    static bool IsSuperPet(const T_HeroInfo*) { return Unbuilt("Player_Pet::IsSuperPet"); }
    static void CalcSuperPetAtt(u32*, Hero*, bool) { Unbuilt("Player_Pet::CalcSuperPetAtt"); }
    static void CalcSuperPetAttrToHero(u32*, Hero*) { Unbuilt("Player_Pet::CalcSuperPetAttrToHero"); }
    static void GetPetContractAttr(u32*, Hero*) { Unbuilt("Player_Pet::GetPetContractAttr"); }
};
