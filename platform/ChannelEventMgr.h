#pragma once

// Turns the bus's marketing events into tracking calls.
class ChannelEventMgr {
  public:
    static ChannelEventMgr* getInstance();  // from its first use on they are heard
};
