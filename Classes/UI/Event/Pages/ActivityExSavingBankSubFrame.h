#pragma once
#include "Classes/Net/NetCenter/SavingBankHandler.h"
#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

// A bank that fills while the player plays. Once it is full, he can buy what it holds, and the next bank begins.
class ActivityExSavingBankSubFrame : public ActivityExInfoSubFrame<MSG_RESP_AC_TAG_SAVINGBANK_INFO> {
  public:
    static inline Single<ActivityExSavingBankSubFrame> m_pThis;
    ActivityExSavingBankSubFrame() : ActivityExInfoSubFrame("ActivityExSavingBankSubFrame.xml", Frame_Centred) {}
    const MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO* GetSavingBankRewardInfo() const { return &m_levels; }
    void Server_RespAcSavingBankInfo(const MSG_RESP_AC_TAG_SAVINGBANK_INFO* message) { _keep(m_info, *message); }
    void Server_RespAcSavingBankRewardInfo(const MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO* message) {
        m_levels = *message;
    }
    void Server_RespAcSavingBankGain(const MSG_RESP_AC_SAVINGBANK_GAIN* message);
    void Server_RespAcSavingBankUpdateStatus(const MSG_RESP_AC_SAVINGBANK_UPDATESTATUS* message);

  private:
    void _initUI() override;
    void _draw() override;
    void _onClickButton();

    MSG_RESP_AC_TAG_SAVINGBANK_REWARD_INFO m_levels{};
};
