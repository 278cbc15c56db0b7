#include "Classes/Net/NetCenter/HolyFireHandler.h"

#include "Classes/Net/Message.h"
void RequsetFlameInfoNew(int kind, int first, int second) {
    send<2423, 12>(put<8, u8>(kind), put<9, u8>(first), put<10, u16>(second));
}
