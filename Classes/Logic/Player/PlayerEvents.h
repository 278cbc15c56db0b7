// What happens to the player: wealth, profile, and time.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Declaring the enums with their underlying type lets the events name them without including their
// headers. The type has to match the one in the definition.
enum E_PlayerResType : int;
enum E_UpdatePlayerType : int;

// The template arguments are the values that a notification carries, and the number tells the
// events apart, so a new event needs a number that isn't used yet.
inline constexpr NC::Event<int> MoneyChanged{2001};
inline constexpr NC::Event<int> CrystalChanged{2002};
inline constexpr NC::Event<int> CreditChanged{2003};
inline constexpr NC::Event<int> DiamondsChanged{2004};
inline constexpr NC::Event<int> MeritChanged{2005};
inline constexpr NC::Event<u32> BlueEssenceChanged{2006};
inline constexpr NC::Event<u32> RedEssenceChanged{2007};
inline constexpr NC::Event<u32> ConsumptiveScoreChanged{2008};
inline constexpr NC::Event<int> AllianceWealthChanged{2009};
// Carries no value; Player_Power listens and reads the present power itself.
inline constexpr NC::Event<> BattlePowerChanged{2010};
inline constexpr NC::Event<int> GuildIntegralChanged{2011};
inline constexpr NC::Event<i32> VictoryBadgesChanged{2012};
inline constexpr NC::Event<u32> ReputationChanged{2013};
inline constexpr NC::Event<> PlayerRenamed{2014};
inline constexpr NC::Event<> AvatarChanged{2015};
inline constexpr NC::Event<int> HonorPointsChanged{2016};
// Sent at the very end of beginDay, after the local daily counts have been reset.
inline constexpr NC::Event<> DayBegun{2100};
inline constexpr NC::Event<E_PlayerResType> ResourceChanged{4218};  // any resource, after the resource's own event
inline constexpr NC::Event<E_UpdatePlayerType, bool> PlayerDataChanged{4233};
inline constexpr NC::Event<char> NobilityRisen{4236};
inline constexpr NC::Event<std::string> PlayerNameChanged{4240};
inline constexpr NC::Event<> NobilityChanged{4256};
inline constexpr NC::Event<> PrivilegesChanged{4266};
inline constexpr NC::Event<> UnlockedButtonsChanged{4267};
inline constexpr NC::Event<char> AvatarFramesChanged{4288};
inline constexpr NC::Event<u16, u8> AvatarFrameBought{4289};
inline constexpr NC::Event<> ProfileNewsChanged{4291};
// Sent with 1 when a day begins and with 2 after a nobility pack has been bought.
inline constexpr NC::Event<int> TalentsChanged{4292};
inline constexpr NC::Event<> UpgradePlansChanged{4294};
inline constexpr NC::Event<float> FramePassed{4310};
inline constexpr NC::Event<float> SecondPassed{4311};
inline constexpr NC::Event<> PlayerCleared{4312};
