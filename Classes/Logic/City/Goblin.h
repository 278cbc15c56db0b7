#pragma once
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Net/Record.h"

struct T_GoblinEvent;

struct WIRE GoblinEventInfo {
    i32 building;
    u8 slot, value;
    u16 event;
    i32 time;
};

// A goblin that walks the home city, works at a building or brings a reward. Its id is its slot.
class Goblin : public GameObject {
  public:
    static constexpr E_GameObjectType Type = Object_Goblin;
    static constexpr i32 Offering = -1, Mining = -2;

    Goblin() : GameObject(Type) { id = -1; }
    void SetBaseID(u16 baseId) override;
    bool SetEventData(const GoblinEventInfo& event);  // false: the tables have no such event

    i32 building = Offering;  // the building where the goblin works, or one of the states above
    u8 value = 0;
    i32 time = 0;  // when the goblin mines: seconds until its reward is ready
    const T_GoblinEvent* event = nullptr;

    bool HasReward() const { return building == Mining && time <= 0; }
};
