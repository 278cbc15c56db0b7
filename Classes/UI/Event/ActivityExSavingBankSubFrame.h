/*
 * Holds the saving bank's rewards as the server last told them: each answer overwrites the whole
 * copy, and other code reads it through a pointer to this page's own member.
 */
#pragma once
#include "Classes/Net/NetCenter/SavingBankHandler.h"
#include "Classes/UI/Common/BaseFrame.h"

// The activity hub's saving bank.
class ActivityExSavingBankSubFrame : public BaseFrame {
  public:
    static inline Single<ActivityExSavingBankSubFrame> m_pThis;
    const MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO* GetSavingBankRewardInfo() const { return &m_rewards; }
    void Server_RespAcSavingBankRewardInfo(const MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO* message) {
        m_rewards = *message;
    }

  private:
    MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO m_rewards{};
};
