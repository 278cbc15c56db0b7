/*
 * Gives callers one class to ask about tower defence values and to hand the related server
 * messages to. Each method passes its own name to Unbuilt, and the getters return what that
 * returns. The class has no fields, and the arguments aren't used.
 */
#pragma once
#include "Classes/Logic/Player/My.h"
#include "engine/Log.h"

// Only pointers to the messages occur here, so declaring them is enough and their definitions stay
// out of this header.
union MSG_RESP_PASSECTYPE;
union MSG_RESP_UPDATEBATTLETASK;

// The tower defences: their worth and the passes that go with them.
class Player_TowerDefence {
  public:
    int GetElixirUses() { return Unbuilt("Player::GetElixirUses"); }
    int GetTDInstance() { return Unbuilt("Player::GetTDInstance"); }  // of the new tower defence
    void SetTDValueA(int) { Unbuilt("Player::SetTDValueA"); }
    int GetTDValueA() { return Unbuilt("Player::GetTDValueA"); }
    void SetTDValueB(int) { Unbuilt("Player::SetTDValueB"); }
    int GetTDValueB() { return Unbuilt("Player::GetTDValueB"); }
    int GetTowerPropUses(int) { return Unbuilt("Player::GetTowerPropUses"); }
    void Server_RespPassTowerDefense(MSG_RESP_PASSECTYPE*) { Unbuilt("Player::Server_RespPassTowerDefense"); }
    void SetGCSBPIntegral(int) { Unbuilt("Player::SetGCSBPIntegral"); }
    void UpdatGCSBPTaskInfo(MSG_RESP_UPDATEBATTLETASK*) { Unbuilt("Player::UpdatGCSBPTaskInfo"); }
    void UpdatGCSELTaskInfo(MSG_RESP_UPDATEBATTLETASK*) { Unbuilt("Player::UpdatGCSELTaskInfo"); }
};
