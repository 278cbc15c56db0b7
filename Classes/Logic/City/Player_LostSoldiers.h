#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_RESP_BATTLESOLDIERINFO;
union MSG_RESP_CREATESOLDIER_BATCH;

// Soldiers of one kind that a barracks has lost in battles.
struct T_BattleLostSoldierInfo {
    int soldier, count, barracks;
};

// Who fell, and who of them finds room in the barracks to be trained again.
class Player_LostSoldiers {
  public:
    // ---- told by battles: whoever falls is recorded, and the battle's end settles whether he is gone
    void _recordBattleLostSoldier(int soldier, int barracks);
    void DeadBattleRecordLostSoldier();
    void ReviveBattleRecordLostSoldier();
    void RemoveLostSoldierById(int barracks, int soldier, int count);
    void ClearLostSoldier();

    void initCanBuildSoldierSize();                   // after every change of a queue or of the losses
    const std::map<i32, i32>& GetCanBuildSoldiers();  // counts by kind
    int GetCanBuildSoldierSize();                     // kinds
    const std::vector<T_BattleLostSoldierInfo>&
    GetFittingLostSoldiers();  // by barracks, those who take most room first

    void Server_RespBattleSoldierInfo(MSG_RESP_BATTLESOLDIERINFO* message);
    void Server_RespCreateSoldierBatch(MSG_RESP_CREATESOLDIER_BATCH* message);
};
