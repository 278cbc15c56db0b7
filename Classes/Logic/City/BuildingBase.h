#pragma once
#include "engine/Std.h"

// The buildings that features ask for, by their Id in Building.xml: `my<Player_Building>()->IsBuilt(Base_PetHouse)`.
enum E_BuildingBase : u16 {
    Base_City = 1,
    Base_Altar = 2,
    Base_Barracks = 3,
    Base_MoneyMine = 4,
    Base_CrystalMine = 5,
    Base_MoneyStore = 6,
    Base_CrystalStore = 7,
    Base_Tower = 8,
    Base_Arena = 11,
    Base_SpellRoom = 12,
    Base_HeroSite = 15,
    Base_TrainingGreen = 16,
    Base_AllianceHall = 21,
    Base_Smithy = 22,
    Base_Storehouse = 25,
    Base_Well = 26,
    Base_Mortar = 32,
    Base_ChimeTower = 33,
    Base_Wall = 34,
    Base_Firecracker = 41,
    Base_Totem = 76,
    Base_PetHouse = 77,
    Base_Armoury = 78,
    Base_HeroCamp = 80,
    Base_FirstOfDomain = 221,  // those from here on stand in the alliance's Domain
    Base_AllianceHeroes = 226,
};
