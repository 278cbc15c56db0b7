#pragma once
#include "Classes/Logic/Game/Guide.h"
#include "Classes/UI/Common/BaseFrame.h"

// A screen that tells a story to a new player. It lies over all others, without a place in their stack.
class IGuideFrame : public BaseFrame {
  public:
    explicit IGuideFrame(std::string layout);
    virtual void Begin(E_Guide story) = 0;
    virtual void Pause() = 0;  // broken off: it will begin anew
};
