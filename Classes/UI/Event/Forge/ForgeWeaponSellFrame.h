#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Who buys a weapon of the forge event, and for how much.
class ForgeWeaponSellFrame : public BaseFrame {
  public:
    static inline Single<ForgeWeaponSellFrame> m_pThis;
    void Server_RespAcForgeWeaponPrice(const char*) { Unbuilt("ForgeWeaponSellFrame::Server_RespAcForgeWeaponPrice"); }
    void Server_RespAcForgeWeaponSell(const char*) { Unbuilt("ForgeWeaponSellFrame::Server_RespAcForgeWeaponSell"); }
};
