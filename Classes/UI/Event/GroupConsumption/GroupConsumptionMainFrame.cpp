/*
 * Shows the player's group of up to three, its two ladders of gifts and the rewards for each
 * level, and sends what the player does. The state belongs to Player_GroupConsumption; the frame
 * reads it and keeps just the end of the countdown. Actions only send requests, and the screen
 * follows when Refresh is called with the parts to redraw, or UpdateListBoxCell with one level.
 * While the group is forming, its members can change; the level rewards can be claimed only after
 * that.
 */
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Payment/Player_GroupConsumption.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/GroupConsumption/GroupConsumptionJoinFrame.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_ProgressEx.h"

constexpr int Players = 3;
constexpr const char* Places = "#CanvasPlayers";

static Player_GroupConsumption* team() { return Player_GroupConsumption::m_pThis; }
static const MSG_RESP_AC_TAG_TEAM_BUY_INFO& info() { return team()->GetInfo(); }
static bool isForming() { return info().phase == TeamBuy_Forming; }

void GroupConsumptionMainFrame::_initUI() {
    Click("ButtonClose", [this] { Close(false); });
    for (int shop : {1, 2})
        Click(FormatText("CanvasTop.CanvasItem%d.ImageAdd", {shop}),
              [=] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(shop); });
    Click("#CanvasEmpty.CanvasPlayer1", [this] { _enterGroup(true); });
    Click("#CanvasEmpty.CanvasPlayer2", [this] { _enterGroup(false); });
    // The handlers are set once and know only the number of the place. Who stands there is looked
    // up at the tap, since members come and go.
    Get<D_Canvas>(Places)->ForEach("CanvasPlayer%d", 1, Players, [this](D_Canvas& place, int n) {
        place.Click("CanvasInfo.ButtonDel", [this, n] { _removePlayer(n); });
        if (n > 1) place.OnClick([this](D_Control*) { _invite(); });  // the leader has the first place
    });
    Get<D_Canvas>("#CanvasGifts")->ForEach("CanvasGift%d", 1, 2, [this](D_Canvas& gift, int n) {
        gift.Click("Image", [this, n] { _clickGift(size_t(n - 1)); });
    });
    Click("CanvasID.Image", [] { my<Player_Profile>()->SetCopyedString(FormatText("%d", {info().group.id})); });
    _bindCheckBoxClick(
        "#CheckBox",
        [](D_Control*, bool on) { RequestGroupConsumptionOperate({.operation = TeamBuy_Open, .isOpen = on}); }, false);
    // Nothing is sent on a tap, because there is no group yet: _enterGroup reads this box when it
    // creates one. #CheckBox belongs to an existing group and sends each change.
    _bindCheckBoxClick(
        "#CheckBox1", [](D_Control*, bool) {}, false);
    m_rows.Bind(this, "CanvasList.ListBox", &GroupConsumptionMainFrame::_fillRow);
}

void GroupConsumptionMainFrame::_initData() {
    Listen(SecondPassed, &GroupConsumptionMainFrame::_update);
    // The members' credit and diamonds come from the server, so a change of the player's own means
    // asking for them again.
    Listen(ResourceChanged, [this](E_PlayerResType changed) {
        if (int(changed) != ResourceType::Credit && int(changed) != ResourceType::Diamonds) return;
        _refreshTop();
        RequestGroupConsumptionOperate({.operation = TeamBuy_Ask});
    });
    Listen({DayBegun, SessionResumed}, [] { RequestAcTag(info().type, info().activity, 0); });  // answers may be lost
    // Must come before Refresh: _refreshList takes an empty list as the sign that the frame has
    // just opened and may scroll to a reward.
    m_rows.BindItemDatas({});
    // Draws what is already known, so that the frame isn't blank until the answer to the request
    // below.
    Refresh(TeamBuy_All);
    RequestGroupConsumptionOperate({.operation = TeamBuy_Ask});
}

void GroupConsumptionMainFrame::Refresh(int parts) {
    constexpr int Forms = 101007, Gap = 5;
    if (!IsShow()) return;
    // Only a full refresh sets the clock again. The value is then replaced by the single parts,
    // which are tested as bits.
    if (parts == TeamBuy_All) {
        TextId("LabelTimeTitle", info().formingSeconds ? Forms : Phrase::EndsIn);
        // Follows the title's text, whose width decides where the time goes.
        PlaceAfter(Get("LabelTimeTitle"), Get("LabelTime"), Gap);
        // While formingSeconds isn't 0 the countdown runs to the end of forming, otherwise to the
        // end of the event. With 60 seconds at 1000 the end is 1061, and _update acts on it from
        // 1062.
        m_end = ServerNow() + (info().formingSeconds ? info().formingSeconds : info().seconds) + 1;
        _update(0);
        parts = TeamBuy_Members | TeamBuy_Gifts | TeamBuy_Rewards;
    }
    if (parts & TeamBuy_Members) _refreshPlayers();
    if (parts & TeamBuy_Gifts) _refreshGifts();
    if (parts & TeamBuy_Rewards) _refreshList();
    _refreshTop();
}

void GroupConsumptionMainFrame::_refreshTop() {
    Text("CanvasTop.CanvasItem1.Label", "%d", GetMainPlayer()->GetCredit());
    Text("CanvasTop.CanvasItem2.Label", "%d", GetMainPlayer()->GetDiamond());
}

void GroupConsumptionMainFrame::_update(float) {
    if (!IsShow()) return;
    const i64 seconds = m_end - ServerNow();
    if (seconds >= 0) return Text("LabelTime", FormatTimeWith2Unit(u32(seconds), false));
    // The end of forming leads to the next phase, so the state is asked for again. This repeats
    // every second until a full refresh sets a new end.
    if (isForming()) return RequestAcTag(info().type, info().activity, 0);
    ShowMsg(Phrase::HasEnded);
    ActivityExNewFrame::EndEvent(this);
}

// ---- the group

void GroupConsumptionMainFrame::_refreshPlayers() {
    constexpr int Number = 2879;
    const TeamBuyGroup& group = info().group;
    // An id of 0 means that the player has no group; the empty view then takes the place of the
    // members.
    Visible({{"#CanvasEmpty", !group.id}, {Places, group.id}, {"CanvasID", group.id}});
    if (D_Control* open = GetControl("#CanvasOpen")) open->setVisible(group.id);
    // Clears the box for the next group to be created, and stops here because there are no members
    // to show.
    if (!group.id) return _setCheckBoxSelected("#CheckBox1", false);
    TextId("CanvasID.Label", Number, i64(group.id));
    Get<D_Canvas>(Places)->ForEach("CanvasPlayer%d", 1, Players,
                                   [this](D_Canvas& place, int n) { _fillPlayer(place, n); });
    // Reads what _fillPlayer has just set, so it must follow the loop. While forming, the third
    // place is visible even if empty; later, a group of two hides it and the row is spaced
    // differently.
    const bool isFull = Get<D_Canvas>(Places)->Get("CanvasPlayer3")->isVisible();
    PlaceRow(Get<D_Canvas>(Places), isFull ? Gaps_Between : Gaps_Around);
    if (D_Canvas* open = Get("#CheckBox")->GetCanvas()) open->setVisible(isForming());
    _setCheckBoxSelected("#CheckBox", group.isOpen);
    Enable("#CheckBox", team()->IsLeader());
}

void GroupConsumptionMainFrame::_fillPlayer(D_Canvas& place, int n) {
    // Places count from 1 and members from 0, so place 2 shows members[1].
    const TeamBuyMember& member = info().group.members[size_t(n - 1)];
    const bool isTaken = member.user > 0;
    // A free place stays visible only while the group is forming, because a tap on it invites
    // somebody.
    place.setVisible(isTaken || isForming());
    place.Visible({{"CanvasNone", !isTaken}, {"CanvasInfo", isTaken}});
    // A taken place doesn't react itself, or a tap on a member would open the invitation.
    place.SetTouchEnable(!isTaken);
    if (!isTaken) return;
    auto& about = *place.Get<D_Canvas>("CanvasInfo");
    about.Get<D_AvatarCanvas>("AvatarCanvas")->SetAvatar(HeadInfo(member.head));
    about.Get<D_AvatarCanvas>("AvatarCanvas")->SetTouchUserId(member.user);
    about.Text("LabelName", member.Name());
    about.Text("Label1", "%d", i64(member.credit));
    about.Text("Label2", "%d", i64(member.diamonds));
    // The leader can remove anyone, others only themselves, and nobody once forming is over.
    about.Visible("ButtonDel", isForming() && (team()->IsLeader() || member.user == GetUserId()));
}

void GroupConsumptionMainFrame::_enterGroup(bool creates) {
    constexpr int TooLate = 192002;
    // The frame can stay open past the end of forming, so the phase is checked at the tap for
    // creating and joining alike.
    if (Refuse(!isForming(), TooLate)) return;
    if (!creates) return GroupConsumptionJoinFrame::m_pThis->Show(true);
    RequestGroupConsumptionOperate({.operation = TeamBuy_Create, .isOpen = _isCheckBoxSelected("#CheckBox1")});
}

void GroupConsumptionMainFrame::_removePlayer(int n) {
    constexpr int Leave = 195128, Remove = 195129;
    // The id is taken before the question opens. If the members move up meanwhile, the answer
    // still concerns the person who was tapped.
    const i64 user = info().group.members[size_t(n - 1)].user;
    const bool isSelf = user == GetUserId();
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, isSelf ? Leave : Remove, [=] {
        RequestGroupConsumptionOperate(
            {.operation = isSelf ? TeamBuy_Leave : TeamBuy_Remove, .user = isSelf ? 0 : user});
    });
}

void GroupConsumptionMainFrame::_invite() {
    constexpr int LeaderAlone = 2869, Whom = 2864, Friends = 34290, Alliance = 34289, Sent = 34650;
    if (Refuse(!team()->IsLeader(), LeaderAlone)) return;
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    // Button 1 leads to the list of friends, the other confirming button sends the invitation to
    // the alliance, and closing the question does neither.
    question->Show(Phrase::Notice, Whom, [this](bool confirmed, int button) {
        if (!confirmed) return;
        if (button == 1) return _inviteFriends();
        RequestTeamDungeonInvitePlayer(Room_GroupConsumption);
        ShowMsg(Sent);
    });
    question->SetButtonOKTextId(Friends);
    question->SetButtonIconVisible(true);
    question->SetButtonIconText(Alliance);
    // Without an alliance there is nobody to receive that invitation, so its button is disabled.
    question->SetButtonIconEnabled(GetMainPlayer()->GetConsortiaMySelf()->IsIn());
}

void GroupConsumptionMainFrame::_inviteFriends() {
    InviteFriendFrame* friends = InviteFriendFrame::m_pThis;
    friends->ShowWithCallback(
        [](i64 user) { my<Player_Invitations>()->InviteTeamDungeon(user, Room_GroupConsumption); },
        Room_GroupConsumption, true);
    // Those already in the group are marked as invited.
    for (const TeamBuyMember& member : info().group.members)
        if (member.user > 0) friends->SetUserInvite(member.user, true);
}

// ---- gifts

void GroupConsumptionMainFrame::_refreshGifts() {
    auto& gifts = *Get<D_Canvas>("#CanvasGifts");
    gifts.Visible("Label", isForming());
    gifts.ForEach("CanvasGift%d", 1, 2, [&](D_Canvas& gift, int n) {
        const size_t ladder = size_t(n - 1);
        // The bar shows the progress within one step: a rest of 30 with a step of 100 reads
        // "30/100".
        const int step = int(info().steps[ladder]), rest = int(team()->GetRest(ladder)),
                  waiting = team()->GetWaitingGifts(ladder);
        gift.TextId("LabelLv", Phrase::ShortLevel, team()->GetLevel(ladder));
        gift.Text("Label", "%d/%d", rest, step);
        gift.Get<D_ProgressEx>("Progress")->SetMaximum(step);
        gift.Get<D_ProgressEx>("Progress")->SetContentValue(rest);
        _refreshRedTip(&gift, waiting, 0);
        gift.Visible("ImageBg", waiting > 0);
    });
}

void GroupConsumptionMainFrame::_clickGift(size_t ladder) {
    constexpr int Chances = 2866;
    // The same picture has two uses: with gifts waiting a tap claims them, otherwise it shows what
    // a gift may contain. If there is no room for the mail, nothing is requested and the contents
    // aren't shown either.
    if (team()->GetWaitingGifts(ladder)) {
        if (HasMailRoom()) RequestGroupConsumptionReward(int(ladder) + 1, 0);
        return;
    }
    AlertSimpleItemListBoxFrame::Rewards chances;
    // Gifts with a weight below 1 are left out of the list.
    for (const TypeResInfoBig_P& gift : team()->GetGifts(ladder))
        if (gift.weight >= 1) chances.push_back(new TypeResInfoBig_P(gift));
    AlertSimpleItemListBoxFrame* dialog = AlertSimpleItemListBoxFrame::m_pThis;
    dialog->Show(true);
    dialog->SetTitleId(Phrase::WhatItIs);
    dialog->SetContentId(Chances);
    dialog->BindItemDatas(chances, true);  // copies the chances, because the server may send others meanwhile
}

// ---- the ladders

void GroupConsumptionMainFrame::_refreshList() {
    const auto& rewards = team()->GetRewards();
    // Read before the rows are bound, because binding changes the count.
    const bool isFirstClaim = !isForming() && !m_rows.Count();
    std::vector<int> rows;
    int next = -1;
    // Finds the first row with something to claim on either ladder. With levels 5, 10 and 15, the
    // first ladder at 10 with 5 claimed, and the second at 3, next is 1.
    for (int i = 0; i < int(rewards.size()); ++i) {
        rows.push_back(i);
        for (size_t ladder : {0, 1})
            if (next < 0 && int(rewards[size_t(i)].level) <= team()->GetLevel(ladder) &&
                !team()->IsClaimed(ladder, rewards[size_t(i)].level))
                next = i;
    }
    m_rows.BindItemDatas(rows, !isForming() && !isFirstClaim);
    // Row 0 needs no scrolling, and -1 means that nothing can be claimed.
    if (isFirstClaim && next > 0) m_rows.GetListBox()->AdjustViewAtIndex(next);
}

// Redraws a single row, so the list keeps its place. A level that isn't among the rewards is
// ignored, and so is a row that has no cell at present.
void GroupConsumptionMainFrame::UpdateListBoxCell(u16 level) {
    const auto& rewards = team()->GetRewards();
    const auto row = std::ranges::find(rewards, level, [](const auto& reward) { return u16(reward.level); });
    if (!IsShow() || row == rewards.end()) return;
    if (D_Canvas* cell = m_rows.GetCellByIndex(int(row - rewards.begin()))) _fillRow(*cell, int(row - rewards.begin()));
}

void GroupConsumptionMainFrame::_fillRow(D_Canvas& row, int index) {
    constexpr int Title = 2863;
    constexpr u16 Waits = 688;
    if (size_t(index) >= team()->GetRewards().size()) return;  // the server is sending new rewards
    const MsgACTeamBuyReward& reward = team()->GetRewards()[size_t(index)];
    row.TextId("LabelTitle", Title, int(reward.level));
    for (const char* level : {"Label1", "Label2"})
        if (row.GetControl(level)) row.TextId(level, Phrase::ShortLevel, int(reward.level));
    for (size_t ladder : {0, 1}) {
        const std::string path = FormatText("CanvasItems%d", {int(ladder) + 1});
        // Levels reached while the group is still forming don't count yet, so nothing can be
        // claimed or shown as claimed then.
        const bool isReached = !isForming() && team()->GetLevel(ladder) >= int(reward.level);
        const bool isClaimed = isReached && team()->IsClaimed(ladder, reward.level);
        row.Rewards(path, reward.Rewards(ladder), {.gap = 4});
        for (D_Canvas* place : CanvasesIn(row.Get<D_Canvas>(path))) {
            if (!place->isVisible()) continue;
            D_ItemNewCanvas& item = ItemIn(*place, true);
            // Stays empty unless the reward can be claimed now. The callback, the tag and the
            // claimed look are all set either way, because the same cell is filled again after a
            // claim and must lose its old ones.
            D_ItemNewCanvas::Callback claim;
            if (isReached && !isClaimed) claim = [=, this](D_Control*) { return _claim(index, ladder), true; };
            item.SetCallback(claim, bool(claim));
            item.ShowAsGetted(isClaimed);
            item.ResetEffectTags(claim ? std::vector{Waits} : std::vector<u16>());
        }
        if (D_Control* waits = row.GetControl(FormatText("Claim%d", {int(ladder) + 1})))
            waits->setVisible(isReached && !isClaimed);
    }
}

void GroupConsumptionMainFrame::_claim(int row, size_t ladder) {
    constexpr int FirstLadder = 3;
    // The row was drawn earlier and the rewards may have been replaced by shorter ones since, so
    // the index is tested again at the tap.
    if (size_t(row) >= team()->GetRewards().size()) return;
    const MsgACTeamBuyReward& reward = team()->GetRewards()[size_t(row)];
    std::vector<TypeResInfoBig> items = reward.Rewards(ladder);
    // Only items are checked for room; other kinds are dropped from this local list, and the
    // request still covers the whole reward.
    std::erase_if(items, [](const TypeResInfoBig& one) { return one.kind != GoodsKind::Item; });
    if (CItemMgr::m_pThis->CheckAddRewardValidTip(items))
        RequestGroupConsumptionReward(FirstLadder + int(ladder), int(reward.level));
}
