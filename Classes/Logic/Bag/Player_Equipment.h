#pragma once
#include "Classes/Logic/Bag/EquipmentDataInfo.h"
#include "Classes/Logic/Player/My.h"

union MSG_RESP_EQUIPMENT_ADVANCED;
union MSG_RESP_EQUIPMENT_CAST;
union MSG_RESP_EQUIPMENT_PUTOROFF;
union MSG_RESP_EQUIPMENT_REFINE;
union MSG_RESP_EQUIPMENT_SELL;
union MSG_RESP_EQUIPMENT_STARUP;
union MSG_RESP_EQUIPMENT_STRENGTHEN;
union MSG_RESP_EQUIPMENT_SYNTHESIS;
union MSG_UPDATE_EQUIPMENT_INFO;

// The player's equipment: what lies in the smithy, and what heroes wear.
class Player_Equipment {
  public:
    const std::map<int, EquipmentDataInfo>& GetEquipments();  // by id. Heroes point to the pieces that they wear.
    const EquipmentDataInfo* GetEquipmentData(int id);
    bool RemoveEquipment(int id);
    void GiveAway(int id);   // removes the piece, also from the forge's screen
    int GetEquipmentRoom();  // how many more pieces fit
    bool IsEquipmentFull() { return GetEquipmentRoom() < 1; }

    void Server_RespEquipmentInfo(MSG_RESP_EQUIPMENT_INFO* message);
    void Server_RespUpdateEquipmentInfo(MSG_UPDATE_EQUIPMENT_INFO* message);
    void Server_RespEquipmentStrengthen(MSG_RESP_EQUIPMENT_STRENGTHEN* message);
    void Server_RespEquipmentStarUp(MSG_RESP_EQUIPMENT_STARUP* message);
    void Server_RespEquipmentSynthesis(MSG_RESP_EQUIPMENT_SYNTHESIS* message);
    void Server_RespEquipmentOrangeSynthesis(MSG_RESP_EQUIPMENT_ADVANCED* message);
    void Server_RespEquipmentSell(MSG_RESP_EQUIPMENT_SELL* message);
    void Server_RespEquipmentPutor(MSG_RESP_EQUIPMENT_PUTOROFF* message);
    void Server_RespEquipmentRefine(MSG_RESP_EQUIPMENT_REFINE* message);
    void Server_RespEquipmentRefineReset(MSG_RESP_EQUIPMENT_REFINE* message);
    void Server_RespEquipmentCast(MSG_RESP_EQUIPMENT_CAST* message);
    void _clearEquipment();
};
