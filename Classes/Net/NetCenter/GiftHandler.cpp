#include "Classes/Net/NetCenter/GiftHandler.h"

#include "Classes/Net/Message.h"

void RequestTriggerGiftLack(int id, int lack) { send<1956, 13>(put<8, u32>(id), put<12, u8>(lack)); }
void RequestOpTagSignIn(int entry) { send<6146, 21>(put<20, u8>(entry)); }
