// The room: its members, its invitations, and the beginning of the battle.
#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Pulse.h"
#include "Classes/UI/Coop/TeamStagesFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/Reward/SnatchGiftBagFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

// A master of 0 means that there is no room, and then nobody counts as master.
bool TeamStagesFrame::IsRoomMaster() const { return m_master && m_master == GetUserId(); }

// Seats fill from the front and close up when someone leaves, so an empty last seat is enough to
// show that there is place for another.
bool TeamStagesFrame::InviteEnable() const { return IsRoomMaster() && !m_seats.back() && m_countDown <= 0; }

// Rebuilds the room from nothing, so it serves for a change as well as for entering. The old state
// has to be cleared before the members are added, since _addMember gives each the first empty
// seat, in the order of the list.
void TeamStagesFrame::_enterRoom(int stage, i64 master, std::vector<Member> members) {
    m_roomStage = stage;
    m_master = master;
    m_members.clear();
    m_seats = {};
    m_countDown = 0;
    m_isJoining = m_isQueued = m_isLeaving = m_showsPower = false;
    Visible("#TimeCavas", false);
    for (Member& member : members) _addMember(std::move(member));
    const T_TeamStage* info = m_mode.stages().Find(stage);
    Text("RoomCanvas.LabelDungeonName", info ? FormatText(GetTextInfo(info->NameID), {info->Id % 10}) : "");
    _changeTab(Tab_Room);
    // _changeTab draws the heads only when the tab really changes. If the player is in the room
    // already, this call is what shows the new members.
    _refreshHeads();
}

// Adds a member or updates one who is known, who then keeps his seat. It doesn't draw, so the
// caller has to refresh the heads. The id and isHere are copied first because the member is moved
// into the map.
void TeamStagesFrame::_addMember(Member member) {
    const i64 user = member.user;
    const bool isHere = member.isHere;
    m_members.insert_or_assign(user, std::move(member));
    if (const auto seat = std::ranges::find(m_seats, 0); !IsJion(user) && seat != m_seats.end()) *seat = user;
    InviteFriendFrame::m_pThis->SetUserInvite(user, isHere);
}

TeamStagesFrame::Member* TeamStagesFrame::_member(i64 user) { return Find(m_members, user); }

// Handles two cases. If another member left, his seat is closed up and the heads are redrawn. If
// it was the player himself, the whole room goes, and the result tells the caller so.
bool TeamStagesFrame::_memberLeft(i64 user, int reason) {
    if (user == GetUserId()) {
        m_isLeaving = false;
        // Whoever has closed the mode hears nothing of the room.
        if (IsShow() || IsJion(user)) ToastFor(reason, {{1, 124034}, {2, 34308}});
        // DoCloseClick has forgotten the room by now if the player left of his own accord. If he
        // still has a seat, the server put him out, and the room must be cleared here.
        if (!IsJion(user)) return true;  // the player has left by himself
        _forgetRoom();
        _changeTab(Tab_Stages);
        return true;
    }
    m_members.erase(user);
    std::ranges::replace(m_seats, user, i64{0});
    // Moves the empty seats to the end and keeps the order of the others: if the second of three
    // leaves, 1, 0, 3, 0 becomes 1, 3, 0, 0. InviteEnable relies on this.
    std::ranges::stable_partition(m_seats, [](i64 seat) { return seat != 0; });
    if (IsShow()) Get<D_Canvas>("#PlayerCanvas")->EndTouches();  // others have moved up
    InviteFriendFrame::m_pThis->SetUserInvite(user, false);
    _refreshHeads();
    return false;
}

// Clears only what the client knows; _exitRoom tells the server. A stage of 0 is the sign by which
// ShowFrame sees that the room is gone.
void TeamStagesFrame::_forgetRoom() {
    m_master = 0;
    m_roomStage = 0;
    m_members.clear();
    m_seats = {};
    m_countDown = 0;
    if (auto* friends = InviteFriendFrame::m_pThis.existing()) friends->ReSetAll();
}

// ---- heads

void TeamStagesFrame::_refreshHeads() {
    if (!IsShow()) return;
    ForEach("#PlayerCanvas.Player_%d", 0, 3,
            [&](D_Canvas& head, int n) { _fillHead(head, _member(m_seats[size_t(n)])); });
    _refreshRoomButtons();
    _membersChanged();
}

void TeamStagesFrame::_fillHead(D_Canvas& head, const Member* member) {
    const bool isOther = member && member->user != GetUserId();
    // Only the master may send others out, and only in a mode that supplies a function for it.
    const bool mayKick = isOther && IsRoomMaster() && m_mode.request.kick;
    // Neither a friend nor on the blacklist; only then is the button for adding a friend offered.
    const bool isStranger = isOther && !my<Player_Friends>()->GetFriendChatUserInfo(member->user) &&
                            !my<Player_Friends>()->GetBlackUserInfo(member->user);
    head.Visible({{"CanvasHead", member}, {"CanvasOpen", member}, {"BkImg", !member}, {"ImgAddFriend", isStranger}});
    mayKick ? head.Visible("CanvasBattePower.ImgClose") : head.HideLeftovers({"CanvasBattePower.ImgClose"});
    _placePower(head, member);
    if (!member) return;
    _offerSearch(head, *member);
    // The clicks capture the user's id and not the pointer, because the member may be gone from
    // the map before the tap. They are bound anew at each refresh, since a head may pass to
    // another member.
    if (mayKick)
        head.Click("CanvasBattePower.ImgClose", [kick = m_mode.request.kick, user = member->user] { kick(user); });
    auto* avatar = head.Get<D_AvatarCanvas>("CanvasHead.AvatarCanvas");
    avatar->SetAvatar(member->head);
    avatar->SetGray(!member->isHere);
    avatar->SetTouchEnable(false);  // a tap on it is one on the head
    head.Visible({{"CanvasHead.ImgLeader", member->user == m_master}, {"CanvasHead.Tip", !member->isHere}});
    head.Text("CanvasBattePower.LabelName", PlainText(member->name));
    head.Text("CanvasBattePower.LabelBattlePower", "%d", member->power);
    head.Click("CanvasHead", [user = member->user] { RequestPlayerInformation(user); });
    head.Click("CanvasOpen", [this] { _openPower(true); });
    head.Click("CanvasBattePower.CanvasClose", [this] { _openPower(false); });
    // The head may have belonged to someone who was just asked, which left the button disabled.
    head.Enable("ImgAddFriend");
    head.Click("ImgAddFriend", [&head, user = member->user] {
        head.Enable("ImgAddFriend", false);
        my<Player_Friends>()->Addfriend(0, user);
    });
}

void TeamStagesFrame::_openPower(bool opens) {
    m_showsPower = opens;
    ForEach("#PlayerCanvas.Player_%d", 0, 3, [this](D_Canvas& head, int n) { _placePower(head, m_seats[size_t(n)]); });
}

// The button for a new friend stands behind what shows.
void TeamStagesFrame::_placePower(D_Canvas& head, bool isTaken) {
    constexpr int Gap = 3;
    head.Visible("CanvasBattePower", isTaken && m_showsPower);
    D_Control &add = *head.Get("ImgAddFriend"), &before = *head.Get(m_showsPower ? "CanvasBattePower" : "CanvasHead");
    // Beside a head at 10 with width 60, the button goes to 10 + 60 + 3 = 73. With IsArial it goes
    // to the other side: a button 20 wide stands at 10 - 20 - 3 = -13.
    add.setPositionX(before.getPositionX() + float(IsArial() ? -add._width() - Gap : before._width() + Gap));
}

// Only some rooms have ground that belongs to the members.
void TeamStagesFrame::_offerSearch(D_Canvas& head, const Member& member) {
    constexpr const char* Search = "CanvasBattePower.CanvasPos";
    if (!head.GetControl(Search)) return;
    head.Visible(Search, m_mode.kind == Coop_Defence && member.isHere);
    head.Click(Search, [this, user = member.user] { _select(user); });
}

// ---- inviting and beginning

void TeamStagesFrame::_refreshRoomButtons() {
    constexpr int Alliance = 34289;
    if (!IsShow()) return;
    // m_invitesAgain is a time, and anything but 0 means that the wait is still on. Update sets it
    // back to 0 and calls this method while it runs.
    const bool isMaster = IsRoomMaster(), mayInvite = InviteEnable(), waits = m_invitesAgain;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    Visible({{"#ConsortiaInviteCanvs", isMaster}, {"#FriendInviteCanvs", isMaster}, {"#BeginBattleCanvs", isMaster}});
    Enable("#BeginBattleCanvs", m_countDown <= 0);
    Enable("#FriendInviteCanvs", mayInvite);
    // The player may have no alliance, so the pointer is tested before its id.
    Enable("#ConsortiaInviteCanvs", mayInvite && !waits && alliance && alliance->consortiaId > 0);
    Text("#ConsortiaInviteCanvs.Label", waits && m_countDown <= 0
                                            ? FormatText("%s(%d)", {GetTextInfo(Alliance), TimeLeft(m_invitesAgain)})
                                            : GetTextInfo(Alliance));
}

void TeamStagesFrame::_inviteAlliance() {
    constexpr int Wait = 20;
    m_mode.request.inviteAlliance();
    // Leaving the room doesn't clear this, so the wait also holds in the next room.
    m_invitesAgain = ServerNow() + Wait;
    _refreshRoomButtons();
}

void TeamStagesFrame::_countDown(int seconds) {
    if (!IsShow()) return;
    // The added half second keeps the shown number steady when ticks come slightly early or late:
    // 5 starts as 5.5, and after 1.1 seconds 4.4 still shows 4. Zero seconds calls the countdown
    // off, hides it and frees the buttons.
    m_countDown = seconds ? float(seconds) + 0.5f : 0;
    Visible("#TimeCavas", seconds);
    _beat();
    _refreshRoomButtons();
}

void TeamStagesFrame::_beat() { Pulse(*Get<D_Label>("#TimeCavas.LabelTime"), FormatText("%ds", {int(m_countDown)})); }

static void closeIfOpen(BaseFrame* screen, bool animated) {
    if (screen) screen->Close(animated);
}

static void closeTalks(bool animated) {
    // Closes without animation in either case; the flag affects only the two windows below.
    closeIfOpen(ChatHeroInfoFrame::m_pThis.Shown(), false);
    closeIfOpen(PlayerSummaryFrame::m_pThis.Shown(), animated);
    closeIfOpen(FriendFrame::m_pThis.Shown(), animated);
}

void TeamStagesFrame::_closeTalks() { closeTalks(true); }

void TeamStagesFrame::_closeForBattle() {  // behind the curtain nobody sees windows shrink
    closeTalks(false);
    closeIfOpen(SnatchGiftBagFrame::m_pThis.Shown(), false);
}
