#include "Classes/UI/Mail/EmailFrame.h"

#include "Classes/UI/Common/UnbuiltScreen.h"

void EmailFrame::Show(bool) { UnbuiltScreen("EmailFrame::Show"); }
