// Alerts of chat and friends.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/FightingInvitationFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/System/SettingNewFrame.h"

// Whoever must make his first plan or line-up to join comes back to his friends afterwards.
static FriendFrame* leaveInvitations() {
    if (auto* invitations = FightingInvitationFrame::m_pThis.Shown()) invitations->Close(true);
    return FriendFrame::m_pThis;
}

static void joinTeamDefence() {
    // leaveInvitations is an argument and so runs first: the invitations are told to close before
    // the defence window shows.
    TeamDefendFrame::m_pThis->Show(leaveInvitations());
    TeamDefendFrame::m_pThis->ChangeTab(3);
}

static void joinTeamDungeon() { CHeroTeamMgr::m_pThis->GotoTeamSetting(Team_Dungeon, leaveInvitations()); }

static void expandChat() { ChatFrame::m_pThis->DoExpand(true, 1, -1); }

static void sendToWorld(const T_AlertArguments& a) {
    // The first argument tells what is to be sent: 1 is the emoji, any other value the chat
    // message. The chat expands after both.
    if (a[0] == 1)
        EmojiWorldFrame::m_pThis->SendEmoji();
    else
        ChatFrame::m_pThis->SendWorldChat();
    expandChat();
}

static std::optional<std::string> notice(const T_AlertArguments& a) {
    // Two arguments are needed: the first picks text 5 if it is 1 and text 25 otherwise, the
    // second is filled into it. With fewer there is no message.
    if (a.count() < 2) return {};
    return FormatText(GetTextInfo(a[0] == 1 ? 5 : 25), {a[1]});
}

static std::optional<std::string> postsChanged(const T_AlertArguments&) {
    constexpr int Changed = 34768, Leader = 36099, Deputy = 36173, Member = 922405;
    const u8 post = GetMainPlayer()->GetConsortiaMySelf()->post;
    // Any post other than leader or deputy reads as member, so a further rank needs its own case
    // here.
    const int name = post == Post_Leader ? Leader : post == Post_Deputy ? Deputy : Member;
    return FormatText(GetTextInfo(Changed), {GetTextInfo(name)});
}

// The window with the player's friends may also lie below the card that asks.
static void deleteFriend(const T_AlertArguments& a) {
    auto* hub = InvitationNotifysFrame::m_pThis.existing();
    // The hub deletes the friend only if it is the caller itself. If it merely exists, the summary
    // window does it.
    if (hub && a.caller == hub) return hub->DoDeleteFriend();
    PlayerSummaryFrame::m_pThis->DoDeleteFriend();
}

// An entry gives an alert its text, either a fixed id or a function that builds it from the
// arguments, and may add callbacks. For Alert_WorldChat, x runs expandChat alone, so nothing is
// sent that way.
static const AlertTypes s_alerts({
    {Alert_Notice, {.message = notice}},
    {Alert_ChatCheck, {.text = 34125, .ok = [] { SettingNewFrame::m_pThis->Show(true); }}},
    {Alert_PlayerNotice, {}},
    {Alert_AllianceBroadcast,
     {.text = Phrase::CantBeDone, .closed = [] { GameLogic::m_pThis->SetGameState(State_HomeCity); }}},
    {Alert_DeleteFriend, {.text = 34402, .ok = deleteFriend, .end = End_ShowCaller}},
    {Alert_JoinTeamDefence, {.text = 34611, .ok = joinTeamDefence}},
    {Alert_JoinTeamDungeon, {.text = 34611, .ok = joinTeamDungeon}},
    {Alert_AllianceBroadcast2, {.message = postsChanged}},
    {Alert_WorldChat, {.text = 34826, .ok = sendToWorld, .x = expandChat}},
    {Alert_RefreshLoveDial, {.message = [](auto& a) { return FormatText(GetTextInfo(34948), {a[0]}); }}},
});
