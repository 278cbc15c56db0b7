/*
 * Keeps the player's membership of an alliance in step with the server's record.
 * Player::SetConsortiaMySelf stores a new record, sets the refresh and join timers from it and,
 * for a member, announces the change; _leaveConsortia undoes the membership in place. Check-in and
 * today's donation stand in the file-wide s_own, outside the record, so a new record leaves them
 * as they are.
 */
#include "Classes/Logic/Alliance/Player_Consortia.h"

#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Main/MainScreenEvents.h"

template Player_Consortia* my();

static struct {
    bool checkedIn = false;
    int todayDonation = 0;
} s_own;

static const PlayerResources s_treasury({{.type = 18,
                                          .held = [] { return i64(GetMainPlayer()->GetConsortiaMySelf()->wealth); },
                                          .full = PlayerResource::Other,
                                          .room = PlayerResource::Other,
                                          .pay = PlayerResource::Other}});

bool Player_Consortia::IsInAlliance() { return GetMainPlayer()->GetConsortiaMySelf()->IsIn(); }

bool Player_Consortia::GoToConsortiaDomain() {
    if (!IsInAlliance() || GameLogic::m_pThis->GetState() == State_AllianceDomain) return false;
    GetConsortiaPlayer()->GoToDomain(GetMainPlayer()->GetConsortiaMySelf());
    return true;
}

void Player_Consortia::SetCheckedIn(bool checkedIn) { s_own.checkedIn = checkedIn; }
bool Player_Consortia::IsCheckedIn() { return s_own.checkedIn; }
void Player_Consortia::AddTodayDonation(int amount) { AddTo(s_own.todayDonation, amount); }
int Player_Consortia::GetTodayDonation() { return s_own.todayDonation; }

void Player_Consortia::RefreshRecordIn(u32 seconds) {
    // 30 seconds set the timer to 31, while 0 stays 0, the value for never asking again.
    my<Player_Timers>()->GetTimers().consortiaMySelf = seconds ? float(seconds) + 1 : 0;
}

void Player_Consortia::_leaveConsortia() {
    MSG_RESP_CONSORTIAMYSELF& own = *GetMainPlayer()->GetConsortiaMySelf();
    own.buffCount = own.level = 0;
    own.consortiaId = MSG_RESP_CONSORTIAMYSELF::None;
    my<Player_Timers>()->GetTimers().consortiaJoin = 0;
    my<Player_Wealth>()->SetConsortiaWealth(0);
    // Check-in and donation belong to the alliance that was left and must not carry over to the
    // next.
    s_own = {};
}

void Player::SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* message) {
    PlayerBase::SetConsortiaMySelf(message);
    RefreshRecordIn(message->tech.refreshTime);
    const bool isIn = message->consortiaId != MSG_RESP_CONSORTIAMYSELF::None;
    // Without an alliance the message's leaderUserId carries the wait before joining, for the same
    // timer that a join answer sets from its cooldown.
    GetTimers().consortiaJoin = isIn ? 0 : float(message->leaderUserId);
    if (!isIn) return;
    StepManager::m_pThis->PushGuideDelayCheck(Guide_ConsortiaActivity);
    NC::Notify(AllianceChanged);
    // The hall's buttons change if it is selected while a request is granted.
    NC::Notify(BuildingButtonsChanged, false);
}
