/*
 * Declares the event page that holds the state of the three cards lottery for others to read. The
 * server's messages come in through the Server_ methods, and the getters give out the kept copies
 * without a way to change them.
 */
#pragma once
#include "Classes/Net/NetCenter/FreeLotteryHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

// The page of the event Three cards. It keeps the event's state.
class ActivityExFreeLotterySubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExFreeLotterySubFrame> m_pThis;
    const MSG_RESP_AC_TAG_FREELOTTERY_INFO& GetInfo() const { return m_info; }
    const MSG_RESP_AC_TAG_FREELOTTERY_REWARD& GetRewards() const { return m_rewards; }
    i64 GetEndTime() const { return m_end; }
    // Use this to count down: the pause in GetInfo() is the number of seconds when the message
    // came and doesn't run down.
    i64 GetPauseEnd() const { return m_pauseEnd; }

    // May come apart from the event's info; it replaces the whole reward list and redraws nothing.
    void Server_RespAcFreeLotteryRewardInfo(const MSG_RESP_AC_TAG_FREELOTTERY_REWARD* message) { m_rewards = *message; }
    void Server_RespAcFreeLotteryInfo(const MSG_RESP_AC_TAG_FREELOTTERY_INFO* message);
    void Server_RespAcFreeLotteryGet(const MSG_RESP_AC_FREELOTTERY_GET* message);
    void Server_RespAcFreeLotteryGain(const MSG_RESP_AC_FREELOTTERY_GAIN* message);

  private:
    void _onClickButtonGo() override;
    void _setPause(u32 seconds);

    MSG_RESP_AC_TAG_FREELOTTERY_INFO m_info{};
    MSG_RESP_AC_TAG_FREELOTTERY_REWARD m_rewards{};
    i64 m_end = 0, m_pauseEnd = 0;  // in server time
};
