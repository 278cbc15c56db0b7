#pragma once
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/UI/Common/FormBase2.h"

// The present prices of the great forge's weapons. From here the player sells them.
class ForgeWeaponRecoveryFrame : public FormBase2 {
  public:
    static inline Single<ForgeWeaponRecoveryFrame> m_pThis;
    ForgeWeaponRecoveryFrame() : FormBase2("ForgeWeaponRecoveryFrame.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Server_RespAcForgeWeaponInfo(const MSG_RESP_ACFORGE_WEAPONINFO* message);
    void Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _update(float);
    void _showResources();
    void _showWeapons();
    void _showRefresh();
    void _toggleInfo();
    void _sell(int place);
    void _refresh();

    MSG_RESP_ACFORGE_WEAPONINFO m_info{};
    i64 m_end = 0;  // when the prices change, in server time; 0: not known
};
