/*
 * Holds the server's reward message until the home notice asks for it, then shows its title,
 * comment and gifts in a window that the player closes with one button.
 */
#include "Classes/UI/Profile/PlayerBackAlertFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/Player_Notify.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "uitoolkit/D_Control.h"

static const HomeNotice s_notice{HomeNotice::Return, [] { return PlayerBackAlertFrame::m_pThis->CheckToShow(); }};

RESP_TO(6005, RespPushReward, PlayerBackAlertFrame, Server_RespPushReward);

// The message is copied, so the rewards can be shown long after it arrived. A second message
// before that replaces the first.
void PlayerBackAlertFrame::Server_RespPushReward(const MSG_RESP_PUSHUSER_REWARD* message) {
    m_reward = *message;
    m_isPending = true;
}

bool PlayerBackAlertFrame::CheckToShow() {
    if (!m_isPending) return false;
    Show(true);
    // The reward stays pending if the window could not open, so a later check tries again.
    m_isPending = !IsShow();
    return IsShow();
}

void PlayerBackAlertFrame::_initUI() {
    Get("#Btn")->SetTouchEnable(true);
    Click("#Btn", [this] { Close(true); });
    HideLeftovers({"CanvasMain.CanvasContent.CanvasPop"});
}

void PlayerBackAlertFrame::_initData() {
    WriteTexts(*this, {{"#Btn.Label", Phrase::Ok}});
    Text("TitleLabel", m_reward.title());
    Text("CanvasMain.CanvasContent.FirstCanvas.Comment.Time", m_reward.comment());
    std::vector<TypeResInfoBig> rewards;
    for (const PushReward& reward : m_reward.rewards()) rewards.push_back({reward.kind, reward.id, reward.count});
    Rewards("CanvasMain.CanvasContent.FirstCanvas.ItemsCanvas.Item_%d", rewards);
}
