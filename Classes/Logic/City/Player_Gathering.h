#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
union MSG_RESP_GAINRESBUILDING;

// Gathers what the mines have produced. A tap on one mine also gathers from all other mines of its resource that hold
// enough.
class Player_Gathering {
  public:
    void Server_RespGainresBuilding(MSG_RESP_GAINRESBUILDING* message);
    void SetGatherBaseline(int subType, int amount);  // how much of the resource the player had at the tap
    void RestNotifiProduceStore(Building* building);  // updates the notice that a mine is full
};
