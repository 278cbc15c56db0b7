/*
 * Runs the main screen for battles in pairs, with its pages for heroes and magics, the two ways to
 * find a partner, the reward chest and the server's answers. A tap on either start button goes
 * through _press, _flashed and _match to a request, and the answer opens the room window or starts
 * the interlude. Two flags hold taps back on the way: m_isPressed during the flash, m_isAsking
 * while a request is out; ResetBtnSignalVar clears both. m_isFromRoom says that the player came
 * from an open room to change his line-up, which decides where going back leads and whether
 * closing also leaves the room.
 */
#include "Classes/UI/Coop/MultiBattleFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Coop/InviteMultiPveFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "Classes/UI/Coop/MultiPveRewardFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"

constexpr u16 MoreRewards = 2216;  // the item that gives more rewards
constexpr float FadeOut = 0.3f;
constexpr const char *Match = "#CanvasAutoMatch.ImageButtom", *MakeRoom = "#CanvasTeamMode.ImageButtom";
constexpr const char* MainClose = "CloseImg2";  // some layouts have a close button of its own for the main page

MultiBattleFrame::MultiBattleFrame() : FormBase("MultiBattle.xml", Frame_Centred) {
    NC::AddListener(SessionResumed, this, &MultiBattleFrame::ResetBtnSignalVar);  // the answer may be lost
}

void MultiBattleFrame::_initUI() {
    // Wraps an action so that a tap does nothing while a request is out. The flag is read at the
    // time of the tap, not when the button is set up.
    const auto unlessAsking = [this](auto act) {
        return [this, act] {
            if (!m_isAsking) act();
        };
    };
    Click("BackImg", &MultiBattleFrame::_back);
    Click("HelpImg", unlessAsking([this] { EventHelpFrame::m_pThis->Show(this, EventHelp_MultiBattle); }));
    Click("CanvasTab_Hero", [this] { SetFrameTab(MultiBattle_Heroes); });
    Click("CanvasTab_Magic", [this] { SetFrameTab(MultiBattle_Magics); });
    Click(Match, [this] { _press(false); });
    Click(MakeRoom, [this] { _press(true); });
    // Editing from the main page belongs to no room, so the flag is cleared here; _back then leads
    // to the main page.
    Click("#CanvasFromation.FromationBtn", unlessAsking([this] {
              m_isFromRoom = false;
              SetFrameTab(MultiBattle_Heroes);
          }));
    Click("#CanvasFromation.ImageBg", unlessAsking([this] { _clickChest(); }));
    Click("#CanvasFromation.AddNum", unlessAsking([this] { FunctionHelp::WantToDo(Help_Item, MoreRewards, this); }));
    if (GetControl(MainClose)) Click(MainClose, [this] { _closeClickEvt(nullptr); });
    _initLineUp();
}

void MultiBattleFrame::_setText() {
    SetTitle(GetTextInfo(40020));
    if (GetControl("FrameTitle.Label")) TextId("FrameTitle.Label", 40020);
    TextId("CanvasTab_Hero.Label", 124005);
    TextId("CanvasTab_Magic.Label", 124006);
    TextId("#CanvasFromation.FromationBtn.Label", Phrase::Teams);
    TextId("#CanvasFromation.LabelClew", 124001);
    TextId("#CanvasAutoMatch.LabelButtom", 34291);
    TextId("#CanvasTeamMode.LabelButtom", 34292);
    TextId("#HeroLabelTag", 44202);
    TextId("#CanvasSave.Label", 34246);
}

void MultiBattleFrame::_initData() {
    ResetBtnSignalVar();
    // With no current page, the SetFrameTab call below can't return early as if the main page were
    // already open, and it saves no magic for a page left over from last time.
    m_page = MultiBattle_None;
    m_goesBack = false;
    Get("#FilterBtn")->setTag(0);
    RequestFriendStatus(0);
    // The pair holds copies, taken before InitLocalData can replace the line-up and magic. If they
    // differ afterwards, the room still has the old line-up, and _toRoom must send the new one.
    const auto inRoom = std::pair(m_lineUp, m_magic);
    InitLocalData();
    m_isLineChanged = m_isFromRoom && inRoom != std::pair(m_lineUp, m_magic);
    Enable("#CanvasSave", false);
    SetFrameTab(MultiBattle_Main);
}

// Closing the room's window leaves the room, so the window mustn't lie below this screen.
void MultiBattleFrame::Show(bool fromRoom) {
    // Set before the screen opens, because _initData reads it to decide whether the line-up
    // differs from the one in the room.
    m_isFromRoom = fromRoom;
    FormBase::Show(true);
    if (fromRoom) FrameManager::m_pThis->PopFrame(InviteMultiPveFrame::m_pThis, false, true);
}

void MultiBattleFrame::ShowFrame() {
    FormBase::ShowFrame();
    ResetBtnSignalVar();
    SetFrameTab(MultiBattle_Main);
}

void MultiBattleFrame::SetFrameTab(int page) {
    constexpr u16 GlowOfMatch = 189, GlowOfTeam = 192;
    constexpr TallTab Look{90, 70};
    if (!IsShow()) return;
    // Comes before the check for the same page, so showing the main page again still brings the
    // chest up to date.
    if (page == MultiBattle_Main) _refreshChest();
    if (page == m_page) return;
    // m_page must still name the page being left here: the choice of magic is saved on the way out
    // of its page, whichever page comes next.
    if (m_page == MultiBattle_Magics) _saveMagic();
    m_page = page;
    // Whoever leaves a room finds this screen as it was, but closing it has ended what it listened to.
    Listen(HeroChanged, [this] {
        // The page is looked up when the event arrives. A change that comes while another page is
        // open needs no work, since entering the heroes page fills it anyway.
        if (m_page == MultiBattle_Heroes) _showHeroes();
    });
    const bool isMain = page == MultiBattle_Main, hasTabs = page == MultiBattle_Heroes || page == MultiBattle_Magics;
    Visible({{"#CanvasPageReward", isMain},
             {"#CanvasPageHero", page == MultiBattle_Heroes},
             {"#CanvasPageMagic", page == MultiBattle_Magics},
             {"#CanvasMagicInfo", page == MultiBattle_MagicInfo},
             {"#CanvasProtector", false},
             {"HelpImg", isMain},
             {"BackImg", !isMain},
             {"CanvasTab_Hero", hasTabs},
             {"CanvasTab_Magic", hasTabs}});
    Look(*Get<D_Canvas>("CanvasTab_Hero"), page == MultiBattle_Heroes);
    Look(*Get<D_Canvas>("CanvasTab_Magic"), page == MultiBattle_Magics);
    // A layout may lack either title, hence the check for null.
    for (const char* name : {"FrameTitle", "TitleLabel"})
        if (D_Control* title = GetControl(name)) title->setVisible(isMain);
    // Where the main page has its own close button, exactly one of the two shows at a time. In
    // other layouts CloseImg is left alone and serves all pages.
    if (GetControl(MainClose)) Visible({{MainClose, isMain}, {"CloseImg", !isMain}});
    if (isMain) {
        Get("#CanvasAutoMatch.ImageEffect")->ResetEffectTags({GlowOfMatch});
        Get("#CanvasTeamMode.ImageEffect")->ResetEffectTags({GlowOfTeam});
    }
    if (page == MultiBattle_Heroes) _showHeroes();
    if (page == MultiBattle_Magics) _showMagics();
    if (page == MultiBattle_MagicInfo) _showMagicInfo();
}

// ---- looking for a partner

void MultiBattleFrame::ResetBtnSignalVar() {
    constexpr int Silent = 1;
    m_isAsking = false;
    // The flag is cleared even if the screen is hidden, but effects are stopped only if a flash
    // was under way on a visible screen. As it is cleared first, a late call of _flashed finds it
    // false and starts no match.
    if (!std::exchange(m_isPressed, false) || !IsShow()) return;
    for (const char* button : {Match, MakeRoom}) _stopUIEffect(button, Silent);
}

// The button flashes first, and acts afterwards. Another tap on the one for a room begins its flash anew.
void MultiBattleFrame::_press(bool makesRoom) {
    constexpr int Flash = 190, FlashOfTeam = 193, Silent = 1;
    // During the flash for a match both buttons are dead. During the flash for a room a tap on the
    // match button is ignored, while one on the room button gets through.
    const bool isAgain = m_isPressed && m_makesRoom && makesRoom;
    if (m_isAsking || (m_isPressed && !isAgain)) return;
    if (isAgain) _stopUIEffect(MakeRoom, Silent);
    // Both fields must be set before the effect starts, because _flashed acts only on a pending
    // press and takes the kind from m_makesRoom.
    m_isPressed = true;
    m_makesRoom = makesRoom;
    const int flash = _playUIEffect(makesRoom ? FlashOfTeam : Flash, makesRoom ? MakeRoom : Match, 0, nullptr,
                                    {this, &MultiBattleFrame::_flashed});
    // On -1 the callback is called directly, so the tap still leads to _match.
    if (flash == -1) _flashed(flash);
}

void MultiBattleFrame::_flashed(int) {
    // Taking the flag away makes each press act once, and not at all if ResetBtnSignalVar came in
    // between.
    if (std::exchange(m_isPressed, false)) _match(m_makesRoom);
}

void MultiBattleFrame::_match(bool makesRoom) {
    if (m_isAsking) return;
    if (!HasLineUp()) return AlertFrame::m_pThis->Show(Alert_MultiBattle, {}, this);
    BattleFrame::m_pThis->SetFriendLeftPending(false);
    m_partner = {};
    // A match with a stranger starts without a room: edits are stored first, and room and
    // leadership are reset until the join answer fills them in. For a new room they come with the
    // answer to the create request.
    if (!makesRoom) {
        if (_isChanged()) UpdateData();
        m_isLeader = false;
        m_room = 0;
    }
    const auto kind = makesRoom ? UserOpt_Multiplayer : UserOpt_MultiplayerAgain;
    // The request goes out once the check calls back. m_isAsking is set there and not earlier, so
    // a player who backs out of the check doesn't find the buttons locked.
    UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(kind, [=, this] {
        m_isAsking = true;
        makesRoom ? MultiPve_RequestCreateRoom() : MultiPve_RequestJoinBattleRoom(0, false);
    });
}

// ---- the chest

void MultiBattleFrame::_refreshChest() {
    if (!IsShow()) return;
    // With 3 chests and 1 reward used, left is 2 and the label reads "( 2/3 )". With 3 or more
    // used, left is 0 or less: the other box picture shows and the label is hidden.
    const int most = StaticDB::GetMultiPveSettings().goldChest, left = most - m_rewardsUsed;
    Image("#CanvasFromation.ImageBg", left > 0 ? "ui/res/domain/box3.png" : "ui/res/domain/box1.png");
    Visible("#CanvasFromation.BoxNumLabel", left > 0);
    Text("#CanvasFromation.BoxNumLabel", "( %d/%d )", left, most);
    // Adding rewards is offered once at least one has been used, and if the item can be used.
    const bool canAdd = m_rewardsUsed > 0 && CItemMgr::m_pThis->CanUseItem(MoreRewards);
    Visible("#CanvasFromation.AddNum", canAdd);
    if (D_Control* ground = GetControl("#CanvasFromation.AddNumBg")) ground->setVisible(canAdd);
}

void MultiBattleFrame::AddRewardUsed() {
    // Counts locally for now; the next Server_RespRewardTimes replaces the number with the
    // server's.
    ++m_rewardsUsed;
    _refreshChest();
}

void MultiBattleFrame::_clickChest() {
    const T_MultiPveSettings& settings = StaticDB::GetMultiPveSettings();
    // While rewards are left the chest opens the reward window. Once they are used up, it lists
    // the rewards from rewardsB instead, leaving out pets and those that Shows rejects.
    if (m_rewardsUsed < settings.goldChest) return MultiPveRewardFrame::m_pThis->Show(true);
    std::vector<TypeResInfoBig> rewards;
    for (const T_MultiPveReward& reward : settings.rewardsB)
        if (MultiPveRewardFrame::Shows(reward) && reward.kind != GoodsKind::Pet)
            rewards.push_back({u16(reward.kind), u16(reward.id), reward.count});
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(rewards, E_ItemInfoPopFrame{8}, 0);
}

// ---- leaving

void MultiBattleFrame::_toRoom() {
    // Sent before going back, so that the room learns of a line-up that differs from the one it
    // was entered with.
    if (HasLineUp() && m_isLineChanged) MultiPve_RequestChangeLine();
    _saveMagic();
    // Calls the base class on purpose: this class's own Close would see m_isFromRoom still set and
    // send the request to leave the room.
    FormBase::Close(false);
    m_isFromRoom = false;
    InviteMultiPveFrame* room = InviteMultiPveFrame::m_pThis;
    // A room window that still has its root is shown again as it was; otherwise it is opened
    // afresh with this screen as its opener.
    room->GetRoot() ? room->ShowFrame() : room->Show(this);
}

void MultiBattleFrame::_back() {
    if (m_page == MultiBattle_MagicInfo) return SetFrameTab(MultiBattle_Magics);
    // Set before the alert about unsaved changes opens, because BackFrame reads it to tell going
    // back from closing. Without changes no alert is needed, so it is cleared again at once.
    m_goesBack = true;
    if (_isChanged()) return FormationAlertFrame::m_pThis->Show(Formation_MultiBattle);
    m_goesBack = false;
    m_isFromRoom ? _toRoom() : SetFrameTab(MultiBattle_Main);
}

void MultiBattleFrame::BackFrame() {
    // Without the flag the player wanted to close the screen. If he came from a room, Close then
    // leaves that room too.
    if (!std::exchange(m_goesBack, false)) return Close(false);
    if (m_isFromRoom) return _toRoom();
    InitLocalData();
    SetFrameTab(MultiBattle_Main);
}

void MultiBattleFrame::_closeClickEvt(D_Control*) {
    if (m_page == MultiBattle_Main && !GetControl(MainClose)) PlayClickSound();
    // Clears what an earlier _back may have left behind; otherwise BackFrame would go back a page
    // instead of closing.
    m_goesBack = false;
    if (m_page != MultiBattle_Main && _isChanged()) return FormationAlertFrame::m_pThis->Show(Formation_MultiBattle);
    BattleFrame::m_pThis->SetFriendLeftPending(false);
    _saveMagic();
    Close(true);
}

void MultiBattleFrame::Close(bool animated) {
    if (!IsShow()) return;
    // Closing while in a room tells the server that the player leaves it. Code that must stay in
    // the room has to clear m_isFromRoom first, as the battle start does, or go round this method,
    // as _toRoom does.
    if (std::exchange(m_isFromRoom, false)) MultiPve_RequestRoomBattleExit();
    // Must run before the base class closes the screen, since it stops the button effects only
    // while the screen is shown.
    ResetBtnSignalVar();
    m_isLineChanged = false;
    FormBase::Close(animated);
}

// ---- news from the server

void MultiBattleFrame::Server_RespJoinRoom(const MSG_RESP_MPVE_JOIN* answer) {
    if (answer->user != ::GetUserId()) return ResetBtnSignalVar();
    const int room = answer->room, result = answer->result;
    if (result) {
        constexpr std::array Gone{1, 2, 3, 5, 6};
        // Codes above 7 share the text of 7. The test below uses the uncapped code: 4 and
        // everything from 7 up keep the invitation, while 1, 2, 3, 5 and 6 remove it from an open
        // friends window.
        ToastFor(std::min(result, 7),
                 {{1, 34420}, {2, 34307}, {3, 34308}, {4, Phrase::CantFight}, {5, 124052}, {6, 34311}, {7, 124052}});
        if (FriendFrame::m_pThis.Shown() && std::ranges::count(Gone, result))
            my<Player_Invitations>()->RemoveMultiPveInvitationById(room);
        return ResetBtnSignalVar();
    }
    m_room = room;
    m_isLeader = answer->isLeader == 1;
    // A player who wasn't invited goes straight to the interlude, whereas a guest gets the room
    // window, which is opened before it is told the room. m_isAsking stays set on both paths, so
    // taps remain blocked until a later reset, such as the one in Close.
    if (!m_isInvited) {
        MultiPveReportFrame::m_pThis->SetRestarts(false);
        return InterludeFrame::m_pThis->PlayStartForMultiPve(Interlude_FromRoom, this);
    }
    InviteMultiPveFrame::m_pThis->Show(this);
    InviteMultiPveFrame::m_pThis->AccepteInvite(room);
    my<Player_Invitations>()->RemoveMultiPveInvitationById(room);
}

void MultiBattleFrame::Server_RespCreateRoom(const MSG_RESP_MPVE_CREATE_ROOM* answer) {
    if (answer->result) {
        ToastFor(std::min<int>(answer->result, 4), {{1, 34420}, {2, 34307}, {3, Phrase::CantFight}, {4, 124052}});
        return ResetBtnSignalVar();
    }
    m_room = answer->room;
    m_isLeader = answer->isLeader == 1;
    InviteMultiPveFrame::m_pThis->Show(this);
}

void MultiBattleFrame::Server_RespInviteFreind(const MSG_RESP_MPVE_INVITE_FRD* answer) {
    if (answer->result) return ToastFor(answer->result, {{1, 34308}, {2, 34308}, {3, 34311}});
    InviteMultiPveFrame::m_pThis->SetUserInvite(answer->user, true);
}

void MultiBattleFrame::Server_RespOtherJoinRoom(const MSG_RESP_MPVE_OTHER_JOIN* joined) {
    const bool isSelf = joined->user == ::GetUserId();
    // The player's own arrival must not overwrite the partner. A partner who arrives also clears
    // the pending notice that a friend has left.
    if (!isSelf) {
        m_partner = {.user = joined->user, .power = joined->power, .name = joined->name()};
        BattleFrame::m_pThis->SetFriendLeftPending(false);
    }
    InviteMultiPveFrame::m_pThis->RespFriendJoinRoom(isSelf, joined->user, joined->name(), joined->power);
}

void MultiBattleFrame::Server_RespTeamExitRoom() {
    ResetBtnSignalVar();
    if (InterludeFrame::m_pThis.Shown()) InterludeFrame::m_pThis->PlayEnd(FadeOut);
    // m_isFromRoom covers the player who is editing his line-up: the room window isn't shown then,
    // but he is still in the room.
    if (InviteMultiPveFrame::m_pThis.Shown() || m_isFromRoom)
        return InviteMultiPveFrame::m_pThis->RespExitInviteFriend();
    DungePlayer* dungeon = GetDungePlayer();
    // Outside a room this matters only during a battle that has no result yet. The battle then
    // ends as lost, and the result tag set below makes a second such message do nothing.
    if (!BattleFrame::m_pThis.Shown() || dungeon->GetMultiPveReceiveResultMsgTag()) return;
    dungeon->SetMultiPveReceiveResultMsgTag(true);
    dungeon->SetMultiPveRoundEndTag(true);
    dungeon->SetMultiPveServerEndTag(true);
    BattleFrame::m_pThis->SetStatus(BattleStatus_Ended);
    MultiPveReportFrame::m_pThis->SetWon(false);
}

void MultiBattleFrame::Server_RespRoomBattleStart() {
    constexpr int TeamBattle = 6;
    DungePlayer* dungeon = GetDungePlayer();
    if (auto* room = InviteMultiPveFrame::m_pThis.Shown()) {
        MultiPveReportFrame::m_pThis->SetRestarts(true);
        room->Close(false);
    }
    // Cleared before Close, which would otherwise ask the server to leave the room just as its
    // battle begins.
    m_isFromRoom = false;
    Close(false);
    InterludeFrame::m_pThis->PlayStartForMultiPve(Interlude_FromInvitation, nullptr);
    // Data from the previous battle is cleared and the battle type set before CheckBattle runs.
    dungeon->ClearMultiPveResultData();
    dungeon->ResetAll();
    g_BattleType = TeamBattle;
    my<Player_Battle>()->CheckBattle();
}

void MultiBattleFrame::Server_RespRoomBattleStartFailed(const MSG_RESP_MPVE_BATTLE_START_FAILED* failed) {
    constexpr int PartnerIsGone = 124051, NotNow = 124050;
    // Reason 1 means the partner is gone; every other reason gets the general text.
    ShowMsg(failed->reason == 1 ? PartnerIsGone : NotNow);
    ResetBtnSignalVar();
    if (InterludeFrame::m_pThis.Shown()) InterludeFrame::m_pThis->PlayEnd(FadeOut);
    // Without an open room, unlocking the buttons and ending the interlude is enough. With one,
    // the player also loses the lead and the room window handles the exit.
    if (!InviteMultiPveFrame::m_pThis.Shown()) return;
    m_isLeader = false;
    InviteMultiPveFrame::m_pThis->RespExitInviteFriend();
}

void MultiBattleFrame::Server_RespRewardTimes(const MSG_RESP_MPVE_REWARD_TIMES* times) {
    m_rewardsUsed = times->used;
    _refreshChest();
}
