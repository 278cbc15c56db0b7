#include "Classes/Net/NetCenter/WishingWellHandler.h"

#include "Classes/Logic/Event/Player_WishingWell.h"
#include "Classes/Net/Message.h"

// 26 holds the version of the user's table; 0: he has none
void RequestWishingWellWishing(u16 item, u16 kind) { send<3602, 32>(me(), put<20, u32>(kind), put<24, u16>(item)); }
void RequestWishingWellRewards() { send<3604, 8>(); }

RESP(3601, WishingWellTheme, Player_WishingWell);
RESP(3603, WishingWellWishing, Player_WishingWell);
RESP(3605, WishingWellRewards, Player_WishingWell);
