#pragma once
#include "Classes/Logic/City/GameObject.h"

struct T_BuildInfo;
struct T_BuildLvlInfo;
struct T_BuildSkinLvlInfo;

enum E_BuildingType : u8 {
    BuildingType_City = 0,
    BuildingType_Defence = 1,
    BuildingType_Destroyable = 2,
    BuildingType_Obstacle = 3,
    BuildingType_Totem = 4,
    BuildingType_GoblinHut = 6,
};
enum : u8 { Defence_Wall = 4, Totem_Hero = 6 };  // subtypes that the code tells apart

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

class Building : public GameObject {
  public:
    static constexpr E_GameObjectType Type = Object_Building;
    Building() : GameObject(Type) {}

    void SetBaseID(u16 baseId) override;
    void SetLvl(u8 level);
    // Picks the building's picture. One that is being built for the first time looks as it will at the first level.
    int GetNodeLvl() const { return skinMark * 100 + std::max<int>(level, 1) - 100; }
    u8 GetSkinMarkID() const override { return skinMark; }
    void SetSkinMarkID(u8 mark) { skinMark = mark ? mark : 1; }
    void SetBuildSkinLvlInfo(const T_BuildSkinLvlInfo* skin);
    int GetSkinId() const;

    bool Is(E_BuildingSubType subType) const;  // only for buildings of type 0
    bool IsOf(u8 type, u8 subType) const;
    bool IsHeroPost() const;  // shows a stationed hero, whose id is in `stored`

    void StartJob(int seconds);      // 0: the building becomes idle
    void SetSpareTime(int seconds);  // of the present job
    int GetSpareTotalTime() const;
    void Update(float seconds);

    u8 level = 0;
    float spareTime = 0;     // seconds left of the present job; a negative time counts up to 0
    int totalTime = 0;       // of the present job, when the server gave a time below 0
    bool freshTime = false;  // the server has just given the time: the next step is skipped
    bool idle = true;
    float stored = -1;        // what the building has produced; for a hero post the hero's id
    float storageClock = 0;   // seconds towards the next step of production
    bool canGather = false;   // a fifth of what fits is stored
    bool freeFinish = false;  // the city shows that the job can be finished for nothing
    const T_BuildInfo* info = nullptr;
    const T_BuildLvlInfo* levelInfo = nullptr;
    const T_BuildSkinLvlInfo* skin = nullptr;
    u8 skinMark = 1;

  private:
    void _modifySpareTime(float seconds);
    void _updateStorage(float seconds);
};
