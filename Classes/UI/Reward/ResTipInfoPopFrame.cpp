#include "Classes/UI/Reward/ResTipInfoPopFrame.h"

#include "engine/Log.h"

void ResTipInfoPopFrame::Show(int) { Unbuilt("ResTipInfoPopFrame::Show"); }
