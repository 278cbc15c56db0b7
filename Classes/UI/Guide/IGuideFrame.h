#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The base of the steps that guide a new player. They show without a place in the stack of screens.
class IGuideFrame : public BaseFrame {
  public:
    using BaseFrame::BaseFrame;
};
