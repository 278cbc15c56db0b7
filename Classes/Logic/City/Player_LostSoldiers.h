#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_BATTLESOLDIERINFO;
union MSG_RESP_CREATESOLDIER_BATCH;

// Soldiers of one kind that a barracks has lost in battles.
struct T_BattleLostSoldierInfo {
    int soldier, count, barracks;
};

// Soldiers who fell in battles, and which of them find room in the barracks to be trained again.
class Player_LostSoldiers {
  public:
    // ---- told by battles: the fallen are recorded, and the battle's end settles whether they are lost
    void _recordBattleLostSoldier(int soldier, int barracks);
    void DeadBattleRecordLostSoldier();
    void ReviveBattleRecordLostSoldier();
    void RemoveLostSoldierById(int barracks, int soldier, int count);
    void ClearLostSoldier();

    void initCanBuildSoldierSize();                   // must follow every change of a queue or of the losses
    const std::map<i32, i32>& GetCanBuildSoldiers();  // counts by kind
    int GetCanBuildSoldierSize();                     // number of kinds
    const std::vector<T_BattleLostSoldierInfo>&
    GetFittingLostSoldiers();  // by barracks; soldiers who take most room come first

    void Server_RespBattleSoldierInfo(MSG_RESP_BATTLESOLDIERINFO* message);
    void Server_RespCreateSoldierBatch(MSG_RESP_CREATESOLDIER_BATCH* message);
};
