#pragma once
#include "Classes/Net/NetCenter/ConsortiaMessages.h"

// An invitation into an alliance, and when it ends by the device's clock.
struct T_MsgRespConsortiainvite {
    u32 expires = 0;
    MSG_RESP_CONSORTIAINVITE invitation{};
};
