#pragma once
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"

// The properties of a chat's tab.
struct T_ChatTab {
    const char *view = "", *edit = "";
    int label = 0;    // id of its text
    int channel = 0;  // the channel to which the tab writes
    bool isPolled = false;
    int coolDown = 0;  // seconds between two lines
};
const T_ChatTab& InfoOf(E_ChatFrameTab tab);
int ChannelOf(E_ChatFrameTab tab);  // for rooms the open one, for camps the player's
