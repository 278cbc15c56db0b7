// What happens to offers, funds and passes.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Events without arguments only say that something has changed, so a listener has to read the new
// state from the feature itself.
inline constexpr NC::Event<> OffersChanged{4246};
inline constexpr NC::Event<> EventHubChanged{4247};
inline constexpr NC::Event<> LimitedPackChanged{4261};
inline constexpr NC::Event<> LimitedPackArrived{4263};
inline constexpr NC::Event<> BattlePassChanged{4264};
inline constexpr NC::Event<> FirstChargeChanged{4268};
inline constexpr NC::Event<> FirstChargeClosed{4276};
inline constexpr NC::Event<> FundNewsChanged{4324};
inline constexpr NC::Event<> HeroFundChanged{4325};
// The u16 reaches the listeners together with the event.
inline constexpr NC::Event<u16> PassGoodsBought{4390};
