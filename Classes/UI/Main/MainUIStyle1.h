#pragma once
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

// The one style of the main screen.
class MainUIStyle1 : public MainUIStyleBaseFrame {
  public:
    MainUIStyle1() : MainUIStyleBaseFrame("MainUIStyle1.xml") {}
};
