/*
 * Declares a frame with two handlers for server replies about world tree achievements; both pass
 * just their own name to Unbuilt and don't read the message.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What watering the world tree has earned.
class WorldTreeAchievementFrame : public BaseFrame {
  public:
    static inline Single<WorldTreeAchievementFrame> m_pThis;
    void Server_RespWorldTreeAchieveInfo(const char*) {
        Unbuilt("WorldTreeAchievementFrame::Server_RespWorldTreeAchieveInfo");
    }
    void Server_RespWorldTreeAchieveGain(const char*) {
        Unbuilt("WorldTreeAchievementFrame::Server_RespWorldTreeAchieveGain");
    }
};
