#pragma once
#include "Classes/Logic/City/BuildingKinds.h"
#include "Classes/Logic/City/GameObject.h"

struct T_BuildInfo;
struct T_BuildLvlInfo;
struct T_BuildSkinLvlInfo;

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
    bool IsWall() const { return IsOf(BuildingType_Defence, Defence_Wall); }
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
