#include "Classes/UI/Common/BaseFrame.h"

#include "engine/Log.h"

void BaseFrame::Show() { Unbuilt("BaseFrame::Show"); }
void BaseFrame::Close(bool) { Unbuilt("BaseFrame::Close"); }
bool BaseFrame::IsShow() { return Unbuilt("BaseFrame::IsShow"); }
