#include "Classes/Net/NetCenter/ForgeEventHandler.h"

#include "Classes/Net/Message.h"

void RequestAcForgeWeaponInfo(u8 operation, u8 paid) { send<6531, 19>(put<17, u8>(operation), put<18, u8>(paid)); }
void RequestAcForgeBuilding(u8 operation, u8 place, u8 value) {
    send<6535, 20>(put<17, u8>(place), put<18, u8>(operation), put<19, u8>(value));
}
