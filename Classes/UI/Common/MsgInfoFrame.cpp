#include "Classes/UI/Common/MsgInfoFrame.h"

#include "engine/Log.h"

void MsgInfoFrame::ShowMsg(const char*) { Unbuilt("MsgInfoFrame::ShowMsg"); }
