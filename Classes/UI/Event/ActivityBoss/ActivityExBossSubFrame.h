/*
 * Declares the page that owns the boss event's record, lends it to the battle screen by pointer,
 * and takes new potion counts from outside.
 */
#pragma once
#include "Classes/Net/NetCenter/ActivityBossHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

class ActivityExBossSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExBossSubFrame> m_pThis;
    void Refresh(bool isLoaded) override;
    void Server_RespAcBossInfo(const MSG_RESP_AC_TAG_BOSS_INFO* message);
    void SetMagicPotion(u32 potions);

  private:
    void _onClickButtonGo() override;

    MSG_RESP_AC_TAG_BOSS_INFO m_info{};  // ACBossFrame reads and changes it, too
};
