#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/UpgradePlanHandler.h"

// Which of the plans against falling behind the user can still buy: see StaticDB_Upgrade.h.
class Player_UpgradePlan {
  public:
    static inline Single<Player_UpgradePlan> m_pThis;
    bool IsShowUpgrade() const;  // there is one for him
    bool IsUpgradeBuy(int plan) const { return m_info.bought >> plan & 1; }
    bool IsOffered(size_t plan) const;
    void Clear() { m_info = {}; }
    void Update(float seconds);
    void Server_RespUpgradeInfo(const MSG_RESP_UPGRADE_INFO* message);
    void Server_RespUpgradeStart(const MSG_RESP_UPGRADE_START* message);

  private:
    MSG_RESP_UPGRADE_INFO m_info{};
    float m_seconds = 0;
};
