#pragma once
#include "engine/Log.h"

// For a screen that isn't built yet: tells the player so when he opens it.
//   void FriendFrame::Show(bool) { UnbuiltScreen("FriendFrame::Show"); }
class UnbuiltScreen : public Unbuilt {
  public:
    explicit UnbuiltScreen(const char* operation);
};
