#pragma once
#include "Classes/Logic/Game/Guide.h"
#include "Classes/UI/Common/BaseFrame.h"

// The base of the guide's screens for new players. They lie over all other screens, outside the stack.
class IGuideFrame : public BaseFrame {
  public:
    explicit IGuideFrame(std::string layout);
    virtual void Begin(E_Guide story) = 0;
    virtual void Pause() = 0;  // breaks the story off: it will begin anew
};
