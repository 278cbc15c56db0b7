#include "Classes/UI/Reward/ResTipInfoPopFrame.h"

#include "Classes/UI/Common/UnbuiltScreen.h"

void ResTipInfoPopFrame::Show(int) { UnbuiltScreen("ResTipInfoPopFrame::Show"); }
