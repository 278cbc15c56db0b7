/*
 * Takes the server's answers about the cave, from its state to digging, buying boxes and rewards.
 * Each handler hands its own qualified name to Unbuilt and leaves the message unread.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// A cave whose cells are dug for treasures.
class ActivityExMineCaveSubFrame : public BaseFrame {
  public:
    static inline Single<ActivityExMineCaveSubFrame> m_pThis;
    void Server_RespMineCaveInfo(const char*) { Unbuilt("ActivityExMineCaveSubFrame::Server_RespMineCaveInfo"); }
    void Server_RespMineCaveDig(const char*) { Unbuilt("ActivityExMineCaveSubFrame::Server_RespMineCaveDig"); }
    void Server_RespMineCaveBoxBuy(const char*) { Unbuilt("ActivityExMineCaveSubFrame::Server_RespMineCaveBoxBuy"); }
    void Server_RespMineCaveReward(const char*) { Unbuilt("ActivityExMineCaveSubFrame::Server_RespMineCaveReward"); }
};
