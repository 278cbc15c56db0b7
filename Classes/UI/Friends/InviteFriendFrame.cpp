/*
 * Lists the player's friends, each with a button that invites them to the current room. _initData
 * fills the list and starts _getOnline, which asks for the friends' status every five seconds; the
 * InvitableFriendsChanged event makes _reflashOnline redraw the cells through _fill. A click runs
 * _invite, which hands the friend to the caller's callback or sends an invitation for the open
 * room. m_invited remembers who was asked and keeps their button off.
 */
#include "Classes/UI/Friends/InviteFriendFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

InviteFriendFrame::InviteFriendFrame() : FormBase("InviteFriend.xml", Frame_Centred) {
    NC::AddListener(InvitableFriendsChanged, this, &InviteFriendFrame::_reflashOnline);
}

void InviteFriendFrame::_initUI() { m_friends.Bind(this, "CanvasMain.ListBoxFriend", &InviteFriendFrame::_fill); }

void InviteFriendFrame::Show(bool animated) {
    // Show drops a callback left by an earlier ShowWithCallback, or _invite would still pass the
    // friends to that caller.
    m_pick = {};
    m_mode = 0;
    FormBase::Show(animated);
}

void InviteFriendFrame::ShowWithCallback(Pick pick, int mode, bool animated) {
    m_pick = std::move(pick);
    m_mode = mode;
    // This calls the base directly, because the class's own Show would clear the callback and mode
    // just set.
    FormBase::Show(animated);
}

// A friend without a status counts as online, because the server hasn't sent it yet.
static bool isHere(i64 user) {
    return my<Player_Friends>()->IsOnline(user) || !Player_Frd::m_pThis->GetFriendStatus(user);
}

// True if the player's room has a free place.
static bool hasRoom() {
    if (const auto* defence = TeamDefendFrame::m_pThis.Shown()) return defence->InviteEnable();
    const auto* dungeon = TeamDungeonFrame::m_pThis.Shown();
    return !dungeon || dungeon->InviteEnable();
}

// Friends who are online come first.
void InviteFriendFrame::_initData() {
    // While a team window is open its invitations still count, so opening the list again keeps the
    // marks.
    if (!TeamDefendFrame::m_pThis.Shown() && !TeamDungeonFrame::m_pThis.Shown()) m_invited.clear();
    std::vector<i64> users;
    // Online friends go in at the front one by one and so end up in reverse order: A and C online
    // with B away gives C, A, B.
    for (const FriendChatUserInfo& entry : my<Player_Friends>()->GetFriends())
        users.insert(my<Player_Friends>()->IsOnline(entry.user) ? users.begin() : users.end(), entry.user);
    Visible("#CanvasEmpty", users.empty());
    m_friends.BindItemDatas(std::move(users));
    _getOnline();
    Listen(FriendsChanged, &InviteFriendFrame::_reflashFriends);
}

// Who is there already keeps his place; new friends come last.
void InviteFriendFrame::_reflashFriends() {
    std::vector<i64> users = m_friends.GetItems();
    std::erase_if(users, [](i64 user) { return !my<Player_Friends>()->GetFriendChatUserInfo(user); });
    for (const FriendChatUserInfo& entry : my<Player_Friends>()->GetFriends())
        if (const i64 user = entry.user; !std::ranges::count(users, user)) users.push_back(user);
    if (users == m_friends.GetItems()) return;
    Visible("#CanvasEmpty", users.empty());
    m_friends.BindItemDatas(std::move(users), true);
}

void InviteFriendFrame::_doClose() {
    // The list box carries the timer of _getOnline, so this ends the repeated requests.
    Get("CanvasMain.ListBoxFriend")->stopAllActions();
    FormBase::_doClose();
}

void InviteFriendFrame::_getOnline() {
    constexpr float Again = 5;
    if (!IsShow()) return;
    D_Control* clock = Get("CanvasMain.ListBoxFriend");
    // Stopping the old timer first keeps a single chain of requests if this is called again within
    // the five seconds.
    clock->stopAllActions();
    RequestFriendStatus(Status_Invite);
    clock->runAction(act::sequence({act::delay(Again), act::call(this, &InviteFriendFrame::_getOnline)}));
}

void InviteFriendFrame::_reflashOnline() {
    for (int i = 0; i < m_friends.Count() && IsShow(); ++i) m_friends.UpdateItemCell(m_friends.GetCellByIndex(i));
}

void InviteFriendFrame::_fill(D_Canvas& cell, i64 user) {
    constexpr Color Here{2, 123, 0}, Away{127, 87, 59};
    constexpr int Online = 38069, Invited = 31697, Invite = 36022;
    const FriendChatUserInfo* person = my<Player_Friends>()->GetFriendChatUserInfo(user);
    if (!person) return;
    const MSG_RESP_FRIENDSTATUS_TEMP* status = Player_Frd::m_pThis->GetFriendStatus(user);
    const bool here = isHere(user), isInvited = m_invited.contains(user), isGroup = m_mode == Room_GroupConsumption;
    auto* head = cell.Get<D_AvatarCanvas>("AvatarCanvas");
    head->SetAvatar(person->head);
    head->SetTouchUserId(user);
    // A missing status gives 0, but that is never shown as a time, since isHere is true without a
    // status.
    const int away = status ? int(ServerNow() - status->lastSeen) : 0;
    cell.Text("LabelState", here ? GetTextInfo(Online) : FormatOfflineTime(away));
    cell.Get<D_Label>("LabelState")->SetColor(here ? Here : Away);
    cell.Text("LabelName", PlainText(TextOf(person->name)));
    cell.Text("LabelPower", isGroup ? "" : std::to_string(person->power));
    cell.Visible({{"ImagePower", !isGroup}, {"CanvasGroupCons", isGroup}});
    cell.Text("CanvasGroupCons.Label1", "%d", status ? status->consumption : 0);
    cell.Text("CanvasGroupCons.Label2", "%d", status ? status->consumption2 : 0);
    // A friend who was invited and then went offline reads as not invited, but the button stays
    // off.
    cell.TextId("ButtonInvite.Label", here && isInvited ? Invited : Invite);
    cell.Enable("ButtonInvite", here && !isInvited && hasRoom());
    cell.Click("ButtonInvite", [this, user] { _invite(user); });
}

void InviteFriendFrame::_invite(i64 user) {
    // The callback comes before any window. The realm window is tested before the defence, and
    // without either the invitation is for the team dungeon.
    if (m_pick)
        m_pick(user);
    else if (FrameManager::m_pThis->GetShown("InfinityRealmTeamInfoFrame"))
        my<Player_Invitations>()->InviteTeamDungeon(user, Room_InfinityRealm);
    else if (TeamDefendFrame::m_pThis.Shown())
        my<Player_Invitations>()->InviteTeamDefend(user);
    else
        my<Player_Invitations>()->InviteTeamDungeon(user, Room_TeamDungeon);
    SetUserInvite(user, true);
}

void InviteFriendFrame::SetUserInvite(i64 user, bool invited) {
    invited ? void(m_invited.insert(user)) : void(m_invited.erase(user));
    _reflashOnline();
}

void InviteFriendFrame::ReSetAll() {
    // _initData keeps the marks while a team window is open, so they are cleared here.
    m_invited.clear();
    Close(false);
}
