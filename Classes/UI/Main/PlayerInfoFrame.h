#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Log.h"

enum E_UpdatePlayerType : int;

// The base of the screens with the player's resources at the top.
class PlayerInfoFrame : public BaseFrame2 {
  public:
    using BaseFrame2::BaseFrame2;
    virtual void UpdatePlayerInfoData(E_UpdatePlayerType, bool) { Unbuilt("PlayerInfoFrame::UpdatePlayerInfoData"); }
    void ShowRes(bool) { Unbuilt("PlayerInfoFrame::ShowRes"); }
};
