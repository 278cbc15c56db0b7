/*
 * Sets up pictures of the sign-in, recovery and reward tip screens. Each Shot pairs a name with a
 * function that brings one frame into a fixed state, in most cases by a single call with constant
 * arguments. Two pictures change player data first: the recovery one passes a hand-made server
 * message to Player_ResRecovery, and the guide one sets the battle power. The frames are then
 * shown from that data, so the preparation has to come before Show.
 */
#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/NetCenter/ResourceRecoveryHandler.h"
#include "Classes/UI/Payment/PaySignAlertFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "Classes/UI/Reward/SignBuyFrame.h"
#include "Classes/UI/Reward/SignRewardInfoFrame.h"
#include "Classes/UI/Reward/StackOverrunTipsFrame.h"
#include "Classes/UI/Reward/TipInfoPopFrame.h"
#include "Classes/UI/Reward/TipPopFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_signIn("CashRewardFrame", [] { CashRewardFrame::m_pThis->Show(CashReward_SignIn); });
static const Shot s_diary("PayAlertFrame.diary", [] { SignBuyFrame::Buy(); });
static const Shot s_recovery("CashRewardFrame.recovery", [] {
    MSG_RESP_RESOURCEBACK_INFO missed{};
    // Must equal the number of bundles copied below, because the entries travel as raw bytes and
    // carry no length of their own.
    missed.count = 2;
    const ResourcesBackReward bundles[] = {{.kind = 0, .times = 2, .money = 24000, .crystal = 16000},
                                           {.kind = 1, .times = 2, .item = 112, .items = 8}};
    // The entries start 8 bytes into the byte area. Fields that an entry does not name are zero.
    std::memcpy(missed.bytes + 8, bundles, sizeof bundles);
    my<Player_ResRecovery>()->Server_RespResourceRecovery(&missed);
    CashRewardFrame::m_pThis->Show(CashReward_Recovery);
});
static const Shot s_guide("CashRewardFrame.guide", [] {
    // Set before Show, and not put back afterwards, so later pictures of the same run meet this
    // power too.
    GetMainPlayer()->SetBattlePower(2500);
    CashRewardFrame::m_pThis->Show(CashReward_Activity);
});
static const Shot s_strength("CashRewardFrame.strength", [] { CashRewardFrame::m_pThis->Show(CashReward_Strong); });
static const Shot s_late("PaySignAlertFrame", [] {
    // Takes the first reward of the player's own sign info, which therefore has to hold at least
    // one by now.
    PaySignAlertFrame::m_pThis->Show(0, 10, my<Player_CashReward>()->GetSignInfo().rewards()[0]);
});
static const Shot s_day("SignRewardInfoFrame", [] { SignRewardInfoFrame::m_pThis->Show(6); });
static const Shot s_full("StackOverrunTipsFrame", [] {
    StackOverrunTipsFrame::m_pThis->ShowTips(std::vector{1, 17, 112}, CashRewardFrame::m_pThis, [] {});
});
static const Shot s_item("ResTipInfoPopFrame", [] { ResTipInfoPopFrame::m_pThis->ShowItem(17); });
static const Shot s_hero("TipPopFrame", [] { TipPopFrame::m_pThis->Show(TipPop_Hero, 11, 1); });
static const Shot s_icon("TipInfoPopFrame", [] {
    TipInfoPopFrame::m_pThis->Show(TipInfo_Icon, "The Wickmaker", "He sells what burns.", "ui/res/gem.png");
});
