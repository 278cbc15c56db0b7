#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
struct SoldierDepend;
struct T_SoldierInfo;
union MSG_RESP_BUILDSOLDIERINFO;
union MSG_RESP_CREATESOLDIER;
union MSG_RESP_DONATESOLDIERTASK;
union MSG_RESP_SOLDIERINFO;
union MSG_RESP_SOLDIERLEVEL;
union MSG_RESP_SOLDIER_OF_BARRACKS;
union MSG_RESP_UPGRADESOLDIER;
union MSG_RESP_UPGRADESOLDIERCOMPLETE;

// Soldiers of one kind that wait in a barracks to be trained. The first entry of a queue is in training.
struct BuildSoldier {
    u16 soldier, count;
    float time;    // seconds left for all soldiers of the entry
    int unitTime;  // seconds for one soldier
};

int GetSoldierSpace(int soldier);  // room that one soldier of this kind takes in a barracks

// The player's soldiers: training, levels, and who stands at which barracks.
class Player_Soldier {
  public:
    // ---- requests
    void CreatSoldier(int barracks, int soldier, int count, int flag);
    void CancelSoldier(int barracks, int soldier);
    bool SpeedSoldier(int barracks);
    void UpgradeSoldier(int soldier);
    void SpeedUpgradeSoldier();

    // ---- answers
    void Server_RespSoldierInfo(MSG_RESP_SOLDIERINFO* message);
    void Server_RespBuildSoldier(MSG_RESP_BUILDSOLDIERINFO* message);
    void Server_RespCreateSoldier(MSG_RESP_CREATESOLDIER* message);
    void Server_RespSoldierCompleted(MSG_RESP_SOLDIER_OF_BARRACKS* message);
    void Server_RespCancelSoldier(MSG_RESP_SOLDIER_OF_BARRACKS* message);
    void Server_RespDeleteSoldier(MSG_RESP_SOLDIER_OF_BARRACKS* message);
    void Server_RespSoldierLevel(MSG_RESP_SOLDIERLEVEL* message);
    void Server_RespUpgradeSoldier(MSG_RESP_UPGRADESOLDIER* message);
    void Server_RespUpgradeSoldierComplete(MSG_RESP_UPGRADESOLDIERCOMPLETE* message);
    void DonateSoldierTask(MSG_RESP_DONATESOLDIERTASK* message);

    // ---- room in the barracks
    bool CheckSpeedSoldier(int barracks);
    bool CheckSoldierSpace(int barracks, int soldier);
    bool CheckCompletedSoldierNum(int barracks);
    bool CheckCreateSoldierNum(int barracks, int soldier);
    // The first condition that isn't met; null: all are.
    const SoldierDepend* CheckSoldierDepend(const T_SoldierInfo* soldier);
    std::vector<BuildSoldier>* GetBuildSoldierList(int barracks);
    const std::map<i32, i32>* GetCompleteSoldier(int barracks);  // counts by kind
    int GetUpgradeSoldierId();                                   // -1: no kind is being upgraded
    float GetUpgradeSoldierTime();

    void _soldierUpdate(float seconds);
    bool _load_Soldier(int& step);  // true: loading is done
    void _addToQueue(int barracks, int soldier, int count, int seconds);
    void _completeSoldiers(int barracks, int soldier, int count);
    void _addSoldierNode(int barracks, int soldier, int count);  // shows the soldiers around their barracks
    void _removeSoldierNode(int barracks, int soldier, int count);
    void _reflashSingleBuildTime(Building* barracks);
    void RestNotifiBarracks(int barracks);
    void _resetSoldiers();
};
