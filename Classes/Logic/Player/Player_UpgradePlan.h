#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/UpgradePlanHandler.h"

// Growth: which plans for a player who falls behind can still be bought. StaticDB_Upgrade.h holds the plans.
class Player_UpgradePlan {
  public:
    static inline Single<Player_UpgradePlan> m_pThis;
    bool IsShowUpgrade() const;  // true if the player can buy a plan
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
