#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// Melts weapons of the forge event.
class ForgeWeaponRecoveryFrame : public BaseFrame {
  public:
    static inline Single<ForgeWeaponRecoveryFrame> m_pThis;
    void Server_RespAcForgeWeaponInfo(const char*) {
        Unbuilt("ForgeWeaponRecoveryFrame::Server_RespAcForgeWeaponInfo");
    }
    void Server_RespAcForgeWeaponSell(const char*) {
        Unbuilt("ForgeWeaponRecoveryFrame::Server_RespAcForgeWeaponSell");
    }
};
