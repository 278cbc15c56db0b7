#pragma once
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"

// What the tabs of the chat consist of.
struct T_ChatTab {
    const char *view = "", *edit = "";
    int label = 0;    // text
    int channel = 0;  // that it writes to
    bool isPolled = false;
    int coolDown = 0;  // seconds between two lines
};
const T_ChatTab& InfoOf(E_ChatFrameTab tab);
int ChannelOf(E_ChatFrameTab tab);  // of the room that is open, or of the user's camp
