#pragma once
#include "Classes/Logic/Player/My.h"

class Building;
union MSG_RESP_ADDBUILDINGQUEUE;
union MSG_RESP_BUILDCOMPLETE;
union MSG_RESP_BUILDINFO;
union MSG_RESP_BUILDINGSHOPING;
union MSG_RESP_CHANGEBUILDING;
union MSG_RESP_CREATEBUILD;
union MSG_RESP_DELBUILDCOMPLETE;
union MSG_RESP_DELETEBUILDING;
union MSG_RESP_REPAIRBUILDCOMPLETE;
union MSG_RESP_SPEEDBUILDING_ITEM;
union MSG_RESP_UPGRADEWALL;

// The buildings of the player's city: placed, upgraded, sped up, moved, repaired and removed.
class Player_Building {
  public:
    // ---- requests
    bool CreateBuilding(int baseId);  // the city then asks the player for a place
    void CancleBuilding(int id);
    void SpeedBuilding(int id);  // finishes the job for starlight
    void SpeedBuildingItem(int id, int item, int count);
    void SetSpeedUpVideoNum(int count);  // videos that may still be watched today to speed up buildings
    int GetSpeedUpVideoNum();
    bool IsAdsBuildNumFlag();
    void ChangeBuilding(int id, u16 baseId);
    void FillStorageCredit(i16 kind, int amount);
    void DelBuilding(int id, int value);
    void _buildingMoveEnd(Building* building, u16 x, u16 y);

    // ---- answers
    void RespMoveBuild(int id, u16 x, u16 y);
    void Server_RespBuildingInfo(MSG_RESP_BUILDINFO* message);
    void Server_RespCreateBuilding(MSG_RESP_CREATEBUILD* message);
    void Server_RespBuildCompleted(MSG_RESP_BUILDCOMPLETE* message);
    void Server_RespSpeedBuildItem(MSG_RESP_SPEEDBUILDING_ITEM* message);
    void Server_RespUpgradeWall(MSG_RESP_UPGRADEWALL* message);
    void RespCancelBuild(int id);
    void Server_RespChangeBuilding(MSG_RESP_CHANGEBUILDING* message);
    void Server_RespDelBuilding(MSG_RESP_DELETEBUILDING* message);
    void Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE* message);
    void Server_RespAddBuildingQueue(MSG_RESP_ADDBUILDINGQUEUE* message);
    void Server_RespRepairBuildComplete(MSG_RESP_REPAIRBUILDCOMPLETE* message);
    void Server_RespBuildingShoping(MSG_RESP_BUILDINGSHOPING* message);

    // ---- the city
    bool IsBuilt(u16 baseId);      // true if the building stands, at level 1 or higher
    bool LoadBuilding(int& step);  // true: loading is done
    void UpdateBuildingInfo(Building* building, bool quiet);
    void UpdateBarrackSpace();
    void ReflashAllBuildingTip();
    void MoveNodeByBuilding(Building* building);
    void DestroyBuilding(int id);
    void _buildingUpdate(float seconds);
};
