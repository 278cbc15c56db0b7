#include "platform/ChannelEventMgr.h"

#include "engine/Log.h"

ChannelEventMgr* ChannelEventMgr::getInstance() { return Unbuilt("ChannelEventMgr::getInstance"); }
