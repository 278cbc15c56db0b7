#include "Classes/Net/NetCenter/ActivityHandler.h"

#include "Classes/Net/Message.h"

void RequestAcTag(int type, int activity, u8 flag) {
    send<6053, 32>(put<20, u8>(type), put<21, u8>(activity), put<23, u8>(flag));
}
void RequestWishingWellTheme() { send<3600, 34>(me()); }  // 24 holds the version of the user's table; 0: he has none
