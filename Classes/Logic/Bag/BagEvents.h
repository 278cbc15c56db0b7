// What happens to the items in the bag.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

inline constexpr NC::Event<u16> ItemChanged{4217};
inline constexpr NC::Event<> BagNewsChanged{4309};
inline constexpr NC::Event<> ItemsExchanged{4379};
