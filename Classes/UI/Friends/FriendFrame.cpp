/*
 * Drives a window of four tabs, each a panel with a list that is bound to user ids. Choosing a tab
 * stores it in m_tab, shows its panel, sends the requests that the tab needs and ends in Refresh,
 * which draws what Player_Friends holds at that moment. Refresh also listens to the friend
 * notifications, so later changes to that data are drawn by the same path. The battle chooser lies
 * over the friends tab and works on m_opponent, which has to be set before its buttons are used.
 */
#include "Classes/UI/Friends/FriendFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/RacingHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/SocialLists.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/PlayerSearchFrame.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// Indexed by E_FriendFrameTab, whose values start at 1. The empty entry at 0 keeps panel and tab
// in step, so the order here must follow the enum.
constexpr const char* Panels[] = {"", "#Friend", "#RecommendFriend", "#Invitation", "#BlackList"};
constexpr const char* Strangers = "#RecommendFriend.Noting.Label";  // read if there are none

FriendFrame::FriendFrame() : FormBase("FriendFrame.xml", Frame_Centred | Frame_ShownOnTop) {
    // These may arrive while the window is closed or not yet built; Refresh checks IsShow before
    // it touches a control.
    NC::AddListener({FriendsChanged, FriendRequestsChanged, InvitableFriendsChanged}, this, &FriendFrame::Refresh);
}

void FriendFrame::_initUI() {
    // The number of the tab becomes part of the control's name, CanvasTab_1 to CanvasTab_4, so the
    // enum values are tied to the layout. Each handler copies tab, because the loop variable moves
    // on.
    for (int tab = FriendTab_Friends; tab <= FriendTab_Blocked; ++tab)
        Click(FormatText("MainCanvas.CanvasMenuList.CanvasTab_%d", {tab}),
              [this, tab] { _changeTab(E_FriendFrameTab(tab)); });
    Click("#SearchCanvsa", [this] {
        SetPopFrame(PlayerSearchFrame::m_pThis);
        PlayerSearchFrame::m_pThis->Show(true);
    });
    Click("#Friend.BottomCanvas.CanvasOptAll", &FriendFrame::_optAll);
    Click("#Friend.BottomCanvas.CanvasJump", &FriendFrame::_jumpToDial);
    Click("#RecommendFriend.BottomCanvas.RefreshBtn", [] {
        RequestFriendStatus(Status_Recommend);
        ShowMsg(1923);
    });
    Click("#RecommendFriend.BottomCanvas.ApplyAll", &FriendFrame::_applyAll);
    // The argument means "refuses": false accepts the applicants, true turns them down.
    Click("#Invitation.BottomCanvas.AgreeAll", [this] { _answerAll(false); });
    Click("#Invitation.BottomCanvas.RefuseAll", [this] { _answerAll(true); });
    // Reviving comes before the attack, and its outcome is passed on because _attack skips the
    // troop check after a revival.
    Click("BattleChoose.BtnPlunder",
          [this] { ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attack(revived); }); });
    Click("BattleChoose.BtnArena", &FriendFrame::_race);
    Click("BattleChoose.BtnBest3", &FriendFrame::_fightBest3);
    for (const char* path : {"BattleChoose.CloseBtn", "ShadeBg"}) Click(path, &FriendFrame::_closeBattle);
    // Read once, before a flight has moved the heart. Read later, it could be a point in
    // mid-flight, and the next heart would start from there.
    m_heartHome = Get("#Friend.HeartAniCanvas.CanvasFlyHeart")->getPosition();
    m_friends.Bind(this, "#Friend.ListBox", &FriendFrame::_fillFriend);
    m_recommended.Bind(this, "#RecommendFriend.ListBox", &FriendFrame::_fillRecommended);
    m_applicants.Bind(this, "#Invitation.InvitationListBox", &FriendFrame::_fillApplicant);
    m_blocked.Bind(this, "#BlackList.ListBox", &FriendFrame::_fillBlocked);
}

void FriendFrame::_setText() {
    WriteTexts(*this, {
                          {"MainCanvas.CanvasMenuList.CanvasTab_1.Label", 34106},
                          {"MainCanvas.CanvasMenuList.CanvasTab_2.Label", 39024},
                          {"MainCanvas.CanvasMenuList.CanvasTab_3.Label", 34699},
                          {"MainCanvas.CanvasMenuList.CanvasTab_4.Label", 34698},
                          {"#SearchCanvsa.Label", 34857},
                          {"#SearchCanvsa.SearchLabel", 34857},
                          {"#Friend.BottomCanvas.CanvasJump.Label", 40024},
                          {"#Friend.BottomCanvas.CanvasOptAll.Label", 34945},
                          {"#Friend.BottomCanvas.TipLabel", 38072},
                          {"#Friend.Noting.Label", 34934},
                          {"#Friend.Noting.TipLabel", 34934},
                          {"#RecommendFriend.BottomCanvas.RefreshBtn.Label", 34940},
                          {"#RecommendFriend.BottomCanvas.ApplyAll.Label", 38073},
                          {"#Invitation.BottomCanvas.AgreeAll.Label", 38076},
                          {"#Invitation.BottomCanvas.RefuseAll.Label", 38075},
                          {"#Invitation.Noting.Label", 38074},
                          {"#Invitation.Noting.TipLabel", 38074},
                          {"#BlackList.Noting.Label", 38071},
                          {"#BlackList.Noting.TipLabel", 38071},
                      });
    WriteTexts(*this, {{Strangers, 934843}});
    SetTitle(GetTextInfo(34106));
}

// ---- showing

static bool s_areApplicantsAsked;
// The flag is static and outlives the window. Without this reset, the applicants would not be
// asked for again after another login in the same run.
static const AtLogin s_login([] { s_areApplicantsAsked = false; });

// The tab is set after Show, so that it replaces the one that _initData picks. If the window did
// not open, the tabs are left alone.
void FriendFrame::_showTab(E_FriendFrameTab tab) {
    Show(true);
    if (IsShow()) _changeTab(tab);
}

void FriendFrame::_initData() {
    // An empty list can mean "not loaded" or "nobody blocked", so a player who has blocked nobody
    // sends this request at each opening.
    if (my<Player_Friends>()->GetBlackList().empty()) RequestGetBlackList();
    _closeBattle();
    // Waiting applicants come first: with three of them the window opens on tab 3, with none on
    // tab 1.
    _changeTab(GetApplicationCount() ? FriendTab_Applicants : FriendTab_Friends);
    // Asked for in advance, since _changeTab sends no request when the recommended tab is chosen.
    RequestFriendStatus(Status_Recommend);
}

// Put away before the base class closes the window, so that the friend list is not left disabled.
void FriendFrame::_doClose() {
    _closeBattle();
    FormBase::_doClose();
}

int FriendFrame::GetApplicationCount() { return int(my<Player_Friends>()->GetApplicants().size()); }

void FriendFrame::_changeTab(E_FriendFrameTab tab) {
    constexpr Color Chosen{255, 251, 226}, Other{127, 87, 59};
    m_tab = tab;
    for (int other = FriendTab_Friends; other <= FriendTab_Blocked; ++other) {
        const bool isChosen = other == tab;
        auto* button = Get<D_Canvas>(FormatText("MainCanvas.CanvasMenuList.CanvasTab_%d", {other}));
        button->Visible({{"ImgSelected", isChosen}, {"Img", !isChosen}});
        for (const char* path : {"Label", "Label_1"}) {
            auto* label = dynamic_cast<D_Label*>(button->GetControl(path));
            // The cast gives null both for a missing control and for one that is no D_Label, so a
            // button may have just one of the two labels.
            if (!label) continue;
            label->SetBmpFont(isChosen ? "font_1.fnt" : "font_2.fnt");
            label->SetColor(isChosen ? Chosen : Other);
        }
        Visible(Panels[other], isChosen);
    }
    if (tab == FriendTab_Friends) {
        // Hides a flying heart whose flight was still under way when the player left this tab.
        Visible("#Friend.HeartAniCanvas", false);
        _updateFriendBottomUI();
        RequestFriendStatus(Status_Friends);
    }
    // std::exchange sets the flag and returns its old value, so the request goes out on the first
    // visit only. The tab must be tested first: otherwise a visit to another tab would use up the
    // flag.
    if (tab == FriendTab_Applicants && !std::exchange(s_areApplicantsAsked, true)) RequestGetApplyFriendList();
    // Draws what is known already, without waiting for the requests above.
    Refresh();
}

void FriendFrame::ShowFrame() {
    // Without a root there are no controls yet, so the whole opening is needed. With one, the base
    // class brings the window back, and m_tab is not changed here.
    GetRoot() ? FormBase::ShowFrame() : Show(true);  // a line-up leads here, too
    Refresh();
}

void FriendFrame::Refresh() {
    constexpr int Tip_Social = 7;
    // Sent before the IsShow check, so that listeners elsewhere learn of the change even while
    // this window is closed.
    NC::Notify(TipChanged, E_GameFrame_TipType(Tip_Social), -1);
    if (!IsShow()) return;
    _fillTab();
    _refreshTabNum();
    _refreshTip();
}

// Fills the list of the current tab alone. The other lists may be out of date until _changeTab
// chooses them and calls Refresh.
void FriendFrame::_fillTab() {
    Player_Friends* player = my<Player_Friends>();
    const auto bind = [&](D_ListBox_Binder<i64>& list, std::vector<i64> users) {
        // Emptiness is tested before the extra row is added below; afterwards the notice could
        // never appear for applicants or blocked players. A panel may also lack a notice.
        if (GetControl(std::string(Panels[m_tab]) + ".Noting"))
            Visible(std::string(Panels[m_tab]) + ".Noting", users.empty());
        // The fillers of these two lists hide a row whose user they cannot find, which makes the 0
        // a blank space. _fillFriend and _fillRecommended just return for an unknown id, so their
        // lists get no such row.
        if (m_tab == FriendTab_Applicants || m_tab == FriendTab_Blocked) users.push_back(0);  // an empty row ends them
        list.BindItemDatas(std::move(users), true);
    };
    if (m_tab == FriendTab_Friends) {
        Visible("#Friend.ListBox", !player->GetFriends().empty());
        bind(m_friends, UsersOf(player->GetFriends()));
    }
    if (m_tab == FriendTab_Recommended) {
        bind(m_recommended, UsersOf(player->GetRecommended()));
        Enable("#RecommendFriend.BottomCanvas.ApplyAll", !player->GetRecommended().empty());
        TellAwaited(*this, Strangers, Awaited::IsAsked<MSG_RESP_FRIENDLIST>());
    }
    if (m_tab == FriendTab_Applicants) {
        std::vector<i64> users;
        for (const auto& [user, applicant] : player->GetApplicants()) users.push_back(user);
        // Both buttons are set before users is moved into the list, after which its content can't
        // be relied on.
        for (const char* path : {"#Invitation.BottomCanvas.AgreeAll", "#Invitation.BottomCanvas.RefuseAll"})
            Enable(path, !users.empty());
        bind(m_applicants, std::move(users));
    }
    if (m_tab == FriendTab_Blocked) bind(m_blocked, UsersOf(player->GetBlackList()));
}

void FriendFrame::_refreshTabNum() {
    constexpr size_t Most = Player_Friends::MostFriends;
    // The count is capped for display: if the limit were 50, 52 friends would read (50/50).
    Text("MainCanvas.CanvasMenuList.CanvasTab_1.Label_1", "(%d/%d)",
         std::min(my<Player_Friends>()->GetFriends().size(), Most), Most);
    HideLeftovers({"MainCanvas.CanvasMenuList.CanvasTab_4.Label_1"});
}

void FriendFrame::_refreshTip() {
    _refreshRedTip("MainCanvas.CanvasMenuList.CanvasTab_1", Player_Frd::m_pThis->GetCanReceiveFrdLoveNum(), 0);
    _refreshRedTip("MainCanvas.CanvasMenuList.CanvasTab_3", GetApplicationCount(), 0);
}

// ---- players whom the player may know

template <class Person>
static void fillPerson(D_Canvas& cell, const Person& person) {
    // Works for each record type that has head and user, so suggestions, applicants and blocked
    // players share it.
    FillPerson(cell, person);
    auto* head = cell.Get<D_AvatarCanvas>("CanvasAvatar");
    head->SetAvatar(person.head);
    head->SetTouchUserId(person.user);
}

void FriendFrame::_fillRecommended(D_Canvas& cell, i64 user) {
    constexpr int HereNow = 38069;
    const auto& all = my<Player_Friends>()->GetRecommended();
    const auto person = std::ranges::find(all, user, [](const auto& entry) { return entry.user; });
    // The user may have left the list since the row was bound; the cell then stays as it was.
    if (person == all.end()) return;
    fillPerson(cell, *person);
    if (cell.GetControl("DateLabel")) cell.TextId("DateLabel", HereNow);
    cell.TextId("OptCanvs.Label", 36006);
    // Keeps the id and not the record found above, which is gone once the list is cleared or
    // replaced.
    cell.Click("OptCanvs", [user] { my<Player_Friends>()->Addfriend(0, user); });
}

void FriendFrame::_applyAll() {
    if (my<Player_Friends>()->FriendSizeIsMax()) return;
    // The ids are copied first, because ClearRecommended below empties the list that they come
    // from.
    const std::vector<i64> users = UsersOf(my<Player_Friends>()->GetRecommended());
    if (users.empty()) return;
    RequestBatchAddfriend(users);
    // Emptied without waiting for an answer, so a second tap finds nobody to apply to. The Refresh
    // that follows also disables the button.
    my<Player_Friends>()->ClearRecommended();
    Refresh();
}

// ---- applicants

void FriendFrame::_fillApplicant(D_Canvas& cell, i64 user) {
    const auto& all = my<Player_Friends>()->GetApplicants();
    const auto person = all.find(user);
    // Set in both directions, so a cell that was hidden for the blank row appears again when it is
    // filled with an applicant.
    cell.setVisible(person != all.end());
    if (person == all.end()) return;
    fillPerson(cell, person->second);
    cell.Click("YesCanvs", [this, user] { _answer(false, user); });
    cell.Click("NoCanvs", [this, user] { _answer(true, user); });
}

void FriendFrame::_answer(bool refuses, i64 user) {
    // Only accepting needs room among the friends; a player whose list is full can still refuse.
    if (!refuses && my<Player_Friends>()->FriendSizeIsMax()) return;
    RequestDealAddFriendEXAuth(refuses, user);
    my<Player_Friends>()->RemoveApplicant(user);
}

// An answer holds at most ten applicants; the others stay in the list.
void FriendFrame::_answerAll(bool refuses) {
    constexpr size_t AtOnce = 10;
    if (!refuses && my<Player_Friends>()->FriendSizeIsMax()) return;
    std::vector<i64> users;
    // Takes the first ten in list order and passes over the rest. With 23 applicants, refusing all
    // takes three taps: 10, 10 and 3.
    for (const auto& [user, applicant] : my<Player_Friends>()->GetApplicants())
        if (users.size() < AtOnce) users.push_back(user);
    if (users.empty()) return;
    RequestBatchDealAddFriendEXAuth(refuses, users);
    // Refused applicants leave the list at once, which lets the next tap reach the following ten.
    // Accepted ones are not removed here, unlike in _answer.
    if (refuses)
        for (i64 user : users) my<Player_Friends>()->RemoveApplicant(user);
}

// ---- blocked players

void FriendFrame::_fillBlocked(D_Canvas& cell, i64 user) {
    const MSG_RESP_RECENTCONTACT_TEMP* person = my<Player_Friends>()->GetBlackUserInfo(user);
    // A null pointer, as for the blank last row, hides the cell.
    cell.setVisible(person);
    if (!person) return;
    fillPerson(cell, *person);
    cell.TextId("OptCanvs.Label", 34704);
    cell.Click("OptCanvs", [user] { my<Player_Friends>()->AddBlackList(user, false); });
}

// ---- battles for fun

void FriendFrame::_chooseBattle(i64 user) {
    // The three battle buttons carry no user of their own, so the opponent has to be stored before
    // they appear.
    m_opponent = user;
    Visible({{"BattleChoose", true}, {"ShadeBg", true}});
    // Keeps taps from reaching the rows under the chooser, where they could change the opponent or
    // open a chat.
    Get("#Friend.ListBox")->SetEnabled(false);
}

void FriendFrame::_closeBattle() {
    // The window can be closed before its layout exists. m_opponent keeps its value, which a
    // revive callback that comes later still needs.
    if (!GetRoot()) return;
    Visible({{"BattleChoose", false}, {"ShadeBg", false}});
    Get("#Friend.ListBox")->SetEnabled(true);
}

void FriendFrame::_attack(bool revived) {
    // Without a revival, a failed CheckBattle ends the attack here with the phrase; after one, the
    // check is not made at all.
    if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
    my<Player_Friends>()->PlayerFriend(m_opponent, Entrance_Friends, revived);
}
void FriendFrame::_race() { RequestRacingFriendBattle(m_opponent); }
void FriendFrame::_fightBest3() {
    if (Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights)) return;
    my<Player_ModeBattles>()->AttackSandTablePlayer(m_opponent, 1);
}

void FriendFrame::_jumpToDial() {
    if (GameLogic::m_pThis->GetState() != State_HomeCity) return;
    ChatFrame::m_pThis->DoExpand(false);  // the player may have come from the chat
    // Closed without animation before the dial is shown, so the two windows don't overlap.
    Close(false);
    FrdLoveDialFrame::m_pThis->Show();
}
