#pragma once
#include "engine/Std.h"

// What buildings are, in cities and in battles.
enum E_BuildingType : u8 {
    BuildingType_City = 0,
    BuildingType_Defence = 1,
    BuildingType_Destroyable = 2,
    BuildingType_Obstacle = 3,
    BuildingType_Trap = 4,
    BuildingType_GoblinHut = 6,
};
// Subtypes that the code tells apart
enum : u8 { Defence_Basic = 1, Defence_Arrows = 2, Defence_Chimes = 3, Defence_Wall = 4, Defence_Mortar = 5 };
enum : u8 { Trap_Totem = 6, Trap_Spell = 7 };

// What a building of type 0 is for.
enum E_BuildingSubType : u8 {
    Building_CityCenter = 1,
    Building_HeroAltar = 2,
    Building_Barracks = 3,
    Building_MoneyMine = 4,
    Building_CrystalMine = 5,
    Building_MoneyStorage = 6,
    Building_CrystalStorage = 7,
    Building_Racing = 8,
    Building_PropRoom = 9,
    Building_HeroPost = 10,
    Building_TrainingCamp = 11,
    Building_Alliance = 13,
    Building_PropsHouse = 14,
    Building_PetHouse = 15,
    Building_SoulArms = 20,
    Building_HeroCamp = 21,
    Building_Smithy = 22,
    Building_Pandora = 23,
};
