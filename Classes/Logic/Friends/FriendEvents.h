// What friends, strangers and their invitations bring.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Declarations are enough for the events; whoever reads the contents has to include the types' own
// headers.
struct MAIN_CHAT_ITEM;
struct T_SnatchGiftBag;

inline constexpr NC::Event<> FriendsChanged{3009};
inline constexpr NC::Event<> RoomInvitationsChanged{3010};
inline constexpr NC::Event<> DefenceInvitationsChanged{3011};
inline constexpr NC::Event<> FriendRequestsChanged{3012};
inline constexpr NC::Event<> FriendTalksChanged{3013};
inline constexpr NC::Event<> BattleInvitationsChanged{3014};
inline constexpr NC::Event<> InvitableFriendsChanged{3015};
inline constexpr NC::Event<> FriendLost{3016};
inline constexpr NC::Event<bool> TalksChanged{3017};
inline constexpr NC::Event<i64> OfflineTalkArrived{3018};
inline constexpr NC::Event<> AllianceInvitationsChanged{3019};
// The vector belongs to the sender, so a receiver must copy what it wants to keep. The flag is
// true for alliance lines.
inline constexpr NC::Event<const std::vector<MAIN_CHAT_ITEM>*, bool> ChatLinesArrived{4239};
// Also sent when a gift is merely looked at, not just when it is taken.
inline constexpr NC::Event<T_SnatchGiftBag> GiftSnatched{4285};
