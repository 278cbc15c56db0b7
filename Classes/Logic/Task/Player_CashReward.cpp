/*
 * Holds the state of the one-time gifts and of the daily sign-in record, and counts the sign-in
 * rewards that wait. The server's answers overwrite the stored record, then refresh the reward
 * screen and the calendar tip. A countdown runs in _updateSignInfo; when the day is over it marks
 * the record as stale, and the next MyReqSignInfo asks for a new one. The state is file-wide, so
 * every Player_CashReward object would share it.
 */
#include "Classes/Logic/Task/Player_CashReward.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashReward.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/SignHandler.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Payment/PaySignAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/Track.h"

template Player_CashReward* my();

static std::map<u8, E_CASHREWARD_STATUS> s_rewards;
static struct {
    MSG_RESP_SIGN_INFO info{};
    double seconds = 0;
    bool reminds = false, isStale = false;
} s_sign;
static int s_videos = 0;

static void announce() { NC::Notify(TipChanged, Tip_Calendar, -1); }

// ---- gifts

void Player_CashReward::SetCashReward(u32 low, u32 high) {
    for (const T_CashRewardInfo& reward : StaticDB::GetCashRewards()) {
        // Each number covers 16 gifts, with done in its lower half and claimed in its upper half.
        // Gift 3 uses bits 3 and 19 of low; gift 18 uses bits 2 and 18 of high. Ids must stay
        // below 32, as 34 would read the bits of 18.
        const u32 bits = (reward.ID < 16 ? low : high) >> reward.ID % 16;
        // Claimed is tested first, so it wins when both bits are set.
        s_rewards[reward.ID] = bits >> 16 & 1 ? CashReward_Claimed : bits & 1 ? CashReward_Done : CashReward_Open;
    }
    TaskCollectionFrame::m_pThis->RefershCashTask();
    announce();
}

E_CASHREWARD_STATUS Player_CashReward::GetRewardStatus(u8 id) { return ValueOf(s_rewards, id); }

// The last argument tells the two requests apart: 1 claims, 0 reports as completed. The stored
// status waits for the next SetCashReward.
void Player_CashReward::GainCashReward(u8 id) { RequesGainCashAward(id, 1); }
void Player_CashReward::CompletedCashReward(u8 id) { RequesGainCashAward(id, 0); }

// ---- signing in

const MSG_RESP_SIGN_INFO& Player_CashReward::GetSignInfo() { return s_sign.info; }
float Player_CashReward::GetSignTime() { return s_sign.seconds; }
bool Player_CashReward::RemindsOfSignIn() { return s_sign.reminds; }
void Player_CashReward::DontRemindOfSignIn() { s_sign.reminds = false; }
void Player_CashReward::SetSignVideos(int videos) { s_videos = videos; }
int Player_CashReward::GetSignVideos() { return s_videos; }
int Player_CashReward::GetRetroactiveCost() { return StaticDB::GetRetroactiveCost(s_sign.info.signedLate); }
void Player_CashReward::SetSignDayPCIDBuyType() { s_sign.info.hasBought = 1; }

void Player_CashReward::MyReqSignInfo() {
    // Taking the flag back while reading it gives one request for each ended day, however often
    // the screen opens.
    if (std::exchange(s_sign.isStale, false)) RequestSignInfo();
}

static bool isTodayOpen(const MSG_RESP_SIGN_INFO& sign) {
    // The range test must come first, because today is used as an index; a value past the last day
    // counts as not open.
    return sign.today < MSG_RESP_SIGN_INFO::Days && !sign.isSigned[sign.today];
}

int Player_CashReward::GetSignRewardNum() {
    const MSG_RESP_SIGN_INFO& sign = s_sign.info;
    if (!sign.filled) return 0;
    // With 7 needed days, 7 signed, the total reward not taken and today open, this gives 1 + 1 =
    // 2. A neededDays of 0 means that there is no total reward to count.
    int count = (!sign.gotTotal && sign.neededDays && sign.signedDays >= sign.neededDays) + isTodayOpen(sign);
    // The bonus of each signed day counts only after the purchase; otherwise the loop ends before
    // its first round.
    for (int day = 0; sign.hasBought == 1 && day < MSG_RESP_SIGN_INFO::Days; ++day)
        count += sign.isSigned[day] == 1 && !sign.gotBonus[day];
    return count;
}

void Player_CashReward::Server_RespSignInfo(MSG_RESP_SIGN_INFO* message) {
    // Must run before the record is replaced: the old one, still unfilled, shows that this is the
    // first since the reset. Later records turn the reminder off.
    s_sign.reminds = !s_sign.info.filled && isTodayOpen(*message);
    s_sign.info = *message;
    s_sign.seconds = float(message->seconds);
    CashRewardFrame::m_pThis->RefreshPage1();
    announce();
}

void Player_CashReward::Server_RespSignInfoUpdate(MSG_RESP_SIGN_INFO_UPDATE* message) {
    MSG_RESP_SIGN_INFO& sign = s_sign.info;
    sign.today = message->today;
    sign.signedDays = message->signedDays;
    sign.gotTotal = message->gotTotal;
    sign.signedLate = message->signedLate;
    sign.isSigned = message->isSigned;
    sign.gotBonus = message->gotBonus;
    constexpr int Purchase = 16;
    // Copies 16 bytes from hasBought on, so the fields from there must have the same layout in
    // both messages.
    std::memcpy(&sign.hasBought, &message->hasBought, Purchase);
    CashRewardFrame::m_pThis->RefreshPage1();
    announce();
}

void Player_CashReward::Server_RespSignUp(MSG_RESP_SIGN_UP* message) {
    constexpr int Signed = 1837, SignedLate = 1838, Scene = 3;
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    // Every kind but these three is a day made up for later. It leaves the number of videos and
    // the page as they are.
    const bool isLate = message->kind != Sign_Today && message->kind != Sign_Video && message->kind != Sign_Bonus;
    if (!isLate) s_videos = message->videos;
    ShowMsg(isLate ? SignedLate : message->kind == Sign_Today ? Signed : Phrase::RewardIsYours);
    if (!isLate) CashRewardFrame::m_pThis->RefreshPage1();
    if (message->kind == Sign_Video) NC::Notify(Track::VideoStep, Scene, std::string("reward"));
    NC::Notify(Track::FbSignIn);
}

void Player_CashReward::Server_RespSignReward(MSG_RESP_SIGN_REWARD* message) {
    if (!message->result) ShowMsg(Phrase::RewardIsYours);
}

// Also drops the reminder, the countdown and the stale mark, but keeps the videos and the gifts.
void Player_CashReward::_clearSignInfo() { s_sign = {}; }

// After the end of a day its sign-in can't be made up on the open screen.
void Player_CashReward::_setNeedReqSign() {
    s_sign.isStale = true;
    if (auto* late = PaySignAlertFrame::m_pThis.Shown()) late->Close(false);
}

void Player_CashReward::_updateSignInfo(float seconds) {
    if (s_sign.seconds <= 0) return;
    s_sign.seconds -= seconds;
    if (s_sign.seconds >= 0) return;
    // With 0.02 seconds left and 0.05 passed, the rest is -0.03 and is set to 0. Later calls then
    // stop at the first test, until Server_RespSignInfo starts a new countdown.
    s_sign.seconds = 0;
    _setNeedReqSign();
}
