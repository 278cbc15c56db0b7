#include "Classes/Net/NetCenter/HolyHandler.h"

#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Net/Message.h"

void RequestHolyDrawLottery(u8 kind, u8 count, u8 value, u8 withAds) {
    constexpr u8 FreeKind = 9;
    const bool isFree = kind == FreeKind && count == 1 && !Player_Holy::m_pThis->GetFreeResidueTime();
    send<2534, 16>(put<8, u8>(kind), put<9, u8>(count), put<10, u8>(isFree), put<12, u8>(value), put<13, u8>(withAds));
}

RESP(2017, BattleHoly, Player_Holy);
RESP(2019, EquipEffectBattleData, Player_Holy);
RESP(2021, DivinityBattleData, Player_Holy);
