#pragma once
#include "engine/Log.h"

// What the player opens and isn't built yet: he is told, so that no door stays silent.
//   void FriendFrame::Show(bool) { UnbuiltScreen("FriendFrame::Show"); }
class UnbuiltScreen : public Unbuilt {
  public:
    explicit UnbuiltScreen(const char* operation);
};
