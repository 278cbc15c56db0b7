/*
 * Takes the server's answers about the world tree, namely its state, a pour, a purchase and an
 * achievement reward. Each handler passes its own name to Unbuilt and leaves the raw message
 * unread.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The world tree among the running events.
class ActivityExWorldTreeSubFrame : public BaseFrame {
  public:
    static inline Single<ActivityExWorldTreeSubFrame> m_pThis;
    void Server_RespWorldTreeInfo(const char*) { Unbuilt("ActivityExWorldTreeSubFrame::Server_RespWorldTreeInfo"); }
    void Server_RespWorldTreePour(const char*) { Unbuilt("ActivityExWorldTreeSubFrame::Server_RespWorldTreePour"); }
    void Server_RespWorldTreeBuy(const char*) { Unbuilt("ActivityExWorldTreeSubFrame::Server_RespWorldTreeBuy"); }
    void Server_RespWorldTreeAchieveGain(const char*) {
        Unbuilt("ActivityExWorldTreeSubFrame::Server_RespWorldTreeAchieveGain");
    }
};
