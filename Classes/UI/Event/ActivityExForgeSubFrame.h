/*
 * Takes the server's answers about the forge event, one handler for each kind of answer. A handler
 * passes its own qualified name to Unbuilt and does nothing else.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The way to the forge event, whose state it keeps.
class ActivityExForgeSubFrame : public BaseFrame {
  public:
    static inline Single<ActivityExForgeSubFrame> m_pThis;
    // The parameter has no name because the message isn't read; no state changes here, and the
    // same holds for the handlers below.
    void Server_RespAcForgeInfo(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeInfo"); }
    void Server_RespAcForgeWeaponInfo(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeWeaponInfo"); }
    void Server_RespAcForgeTaskInfo(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeTaskInfo"); }
    void Server_RespAcForgeBuilding(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeBuilding"); }
    void Server_RespAcForgeWeaponSell(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeWeaponSell"); }
    void Server_RespAcForgeBuy(const char*) { Unbuilt("ActivityExForgeSubFrame::Server_RespAcForgeBuy"); }
};
