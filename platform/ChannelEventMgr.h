#pragma once
#include "engine/Std.h"

// Tells the marketing services what the player reaches.
class ChannelEventMgr {
  public:
    static ChannelEventMgr* getInstance() {
        static ChannelEventMgr object;
        return &object;
    }
};
