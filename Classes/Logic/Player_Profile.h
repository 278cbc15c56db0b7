#pragma once
#include "Classes/Net/Record.h"

// A player's head as others see it. 0: the default one.
struct WIRE HeadInfo {
    u16 avatar, frame;
    bool operator==(const HeadInfo&) const = default;
};

// How the user presents himself.
class Player_Profile {
  public:
    void SetHeadInfo(HeadInfo head);
    HeadInfo GetHeadInfo();

    void SetRegisterTime(u32 time);
    u32 GetRegisterTime();
};
