/*
 * Runs the window of contacts: it chooses a tab, fills that tab's list and keeps its marks
 * current. _changeTab is the central path: it stores m_tab, lets _changeTabBtn and _showPeople set
 * what is visible, and _fillTab binds the data of the chosen tab. Changes in the player's data
 * come in through one listener, _reflash, which fills the tab again if the window is shown and
 * refreshes the marks in either case. A clock that runs as an action on CanvasChat_1 asks again
 * who is online while the chats or the friends are in front.
 */
#include "Classes/UI/Friends/InvitationNotifysFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_TeamDefend.h"
#include "Classes/DBC/StaticDB_TeamDungeon.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ChatHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Friends/EmojiWorldFrame.h"
#include "Classes/UI/Friends/SocialLists.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Profile/PlayerSearchFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// Limits the list of recent partners and the numbers on the tabs; the list of friends itself isn't
// cut.
constexpr size_t MostShown = 60;
constexpr i64 Nobody = 0;  // an empty row ends the lists

static bool s_areApplicantsAsked = false;  // once a login

InvitationNotifysFrame::InvitationNotifysFrame() : FormBase("InvitationNotifys.xml", Frame_Centred) {
    // These events share one handler, so a change rebinds the list of the tab in front and no
    // other. They also arrive while the window is closed, hence the test for IsShow in _reflash.
    NC::AddListener({FriendsChanged, RoomInvitationsChanged, DefenceInvitationsChanged, BattleInvitationsChanged,
                     InvitableFriendsChanged, FriendLost, TalksChanged},
                    this, &InvitationNotifysFrame::_reflash);
}

void InvitationNotifysFrame::_initUI() {
    // The short names must exist before the lines below use them: "#CanvasTop" stands for
    // CanvasChat_1.CanvasTop.
    for (const char* part : {"CanvasTop", "SelCanvas"})
        AddCacheControl(std::string("#") + part, GetControl(std::string("CanvasChat_1.") + part));
    // The buttons count from 1 and the tabs from 0, so HubTab_People (2) belongs to CanvasTab_3.
    for (int tab = HubTab_Chat; tab <= HubTab_Invited; ++tab)
        Click(FormatText("CanvasTab_%d", {tab + 1}), [this, tab] { _changeTab(E_InvitationNotifysFrameTab(tab)); });
    // A layout without a background of its own uses the main canvas. _placeMenu also takes Ground
    // as the area that a menu must stay in.
    D_Control* own = GetControl("FrameBkgCanvs");
    AddCacheControl(Ground, own ? own : GetControl("FormBaseMain"));
    Click(Ground, &InvitationNotifysFrame::_hideMenus);
    Click("SearchImg", [this] {
        SetPopFrame(PlayerSearchFrame::m_pThis);
        PlayerSearchFrame::m_pThis->Show(true);
    });
    Click("#CanvasTop.CanvasSend", &InvitationNotifysFrame::_sendBtnClick);
    Click("#CanvasTop.BtnEmoji", &InvitationNotifysFrame::_showEmoji);
    for (bool voice : {false, true})
        Click(voice ? "#CanvasTop.CanvasTypeVoice" : "#CanvasTop.CanvasTypeText", [this, voice] {
            // The type can't be changed unless a partner is chosen and online.
            if (IsSendVoice()) _changeChatType(voice);
        });
    Click(ShareAll, &InvitationNotifysFrame::_optAll);
    Click("BottomCanvas.RefreshFriend", [this] { _showPeople(false); });
    Click("BottomCanvas.BlackName", [this] { _showPeople(true); });
    for (const char* part : {"#CanvasTop.CanvasTypeText", "#CanvasTop.CanvasTypeVoice"})
        Get(part)->SetTouchEnable(true);
    // Permission is requested before the test for a partner, and the voice is addressed only after
    // it. The partner is read when the function runs, not when it is bound.
    m_talk.Bind(this, "#CanvasTop.CanvasRecord", "CanvasVoiceTip", [this] {
        PlatformImpl::checkVoicePermission();
        if (!IsSendVoice()) return false;
        _hideMenus();
        my<Player_Chat>()->AddressVoice(Voice_Private, m_partner);
        return true;
    });
    HideLeftovers({"CanvasFriend.HeartAniCanvas", "CanvasTab_3.Label_1"});
    m_recent.Bind(this, "CanvasChat_1.ListBox", &InvitationNotifysFrame::_fillRecent);
    m_lines.Bind(this, "CanvasChat_1.ListBoxChat", &InvitationNotifysFrame::_fillLine);
    m_friends.Bind(this, "CanvasFriend.ListBox", &InvitationNotifysFrame::_fillFriend);
    m_recommended.Bind(this, "RecommendFriend.ListBox", &InvitationNotifysFrame::_fillRecommended);
    m_blocked.Bind(this, "CanvasChat_3.ListBox", &InvitationNotifysFrame::_fillBlocked);
    m_invitations.Bind(this, "CanvasInvitation.InvitationListBox", &InvitationNotifysFrame::_fillInvitation);
}

void InvitationNotifysFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"CanvasTab_1.Label", 34697},
                                                     {"CanvasTab_2.Label", 34106},
                                                     {"CanvasTab_3.Label", 39023},
                                                     {"CanvasTab_4.Label", 34699},
                                                     {"CanvasFriend.BottomCanvas.CanvasOptAll.Label", 34945},
                                                     {"BottomCanvas.BlackName.Label", 34698},
                                                     {"BottomCanvas.RefreshFriend.Label", 39024},
                                                     {"#CanvasTop.CanvasRecord.Label", 34379}};
    SetTitle(GetTextInfo(34697));
    for (auto [path, text] : Texts) TextId(path, text);
    // These headings are tested first because a layout may lack them; the texts above are set
    // without a test.
    for (auto [heading, text] :
         {std::pair("CanvasChat_3.InfoCanvs.Label_1", 34700), {"CanvasChat_3.InfoCanvs.Label_2", 34701}})
        if (GetControl(heading)) TextId(heading, text);
    auto* box = Get<D_EditBox>("#CanvasTop.EditChat");
    box->setInputMaxLength(42);
    box->SetTip(GetTextInfo(34725));
}

// ---- showing

// The invitations that this window lists; the others have a window of their own.
std::vector<InvitationNotifysFrame::Invitation> InvitationNotifysFrame::_invitations() {
    // Built afresh at each call, and a row holds just the kind and the room. The details are
    // looked up again when a row is filled or accepted, so an invitation that has gone by then is
    // noticed.
    Player_Invitations* player = my<Player_Invitations>();
    std::vector<Invitation> invitations;
    // Rooms of another kind, and dungeons or defences without an entry in the static tables, are
    // left out, so they don't count for the mark on the tab either.
    for (const auto& room : player->GetRoomInvitations())
        if (room.kind == Room_TeamDungeon && StaticDB::GetTeamDungeonInfo(room.dungeon))
            invitations.push_back({Invitation::Dungeon, room.room});
    for (const auto& defence : player->GetTeamDefendInvitations())
        if (StaticDB::GetTeamDefendInfo(defence.level)) invitations.push_back({Invitation::Defence, defence.room});
    for (const auto& battle : player->GetMultiPveInvitations())
        invitations.push_back({Invitation::Battle, battle.room});
    return invitations;
}

void InvitationNotifysFrame::Show(bool animated) {
    // Cleared first, so that _initData picks a tab by what is waiting instead of keeping the tab
    // of the last visit.
    m_tab = HubTab_None;
    FormBase::Show(animated);
}

void InvitationNotifysFrame::ShowFriend() {
    Show(true);
    // Showing may not succeed, and _changeTab works on the controls of the window.
    if (IsShow()) _changeTab(HubTab_Friends);
}

void InvitationNotifysFrame::_initData() {
    const bool isOther = m_lastUser != GetUserId();
    // An empty list looks the same whether it was not loaded or holds nobody, so it is requested
    // again in both cases.
    if (my<Player_Friends>()->GetBlackList().empty()) RequestGetBlackList();
    // For another user the view starts anew: the recommended players, fresh data for at most 60
    // partners, no open chat, and typing instead of talking.
    if (isOther) {
        m_showsBlocked = false;
        std::vector<i64> users;
        for (const auto& chat : my<Player_Chat>()->GetUserChats())
            if (chat->time && users.size() < MostShown) users.push_back(chat->user);
        if (!users.empty()) RequestRecentContact(users);
        _showUserChatlist(-1);
        _changeChatType(false);
    }
    const bool isInvited = !_invitations().empty();
    const bool hasHearts = Player_Frd::m_pThis->GetCanReceiveFrdLoveNum();
    // A tab that is already set wins, then invitations, then hearts, then the chats. With 1
    // invitation and 2 hearts the invitations open; with the 2 hearts alone, the friends.
    _changeTab(m_tab != HubTab_None ? m_tab : isInvited ? HubTab_Invited : hasHearts ? HubTab_Friends : HubTab_Chat);
    RequestFriendStatus(Status_Recommend);
}

// A covered screen doesn't hear that the finger on the button to talk is lifted.
bool InvitationNotifysFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    m_talk.Stop();
    return FormBase::FallToBottom(above, pushed);
}

void InvitationNotifysFrame::_doClose() {
    // This stops the clock of _askWhoIsHere, which would otherwise go on asking after the window
    // is closed.
    Get("CanvasChat_1")->stopAllActions();
    m_talk.Stop();
    _hideMenus();
    my<Player_Chat>()->SaveChatList();
    FormBase::_doClose();
}

// Unread numbers are kept by user and would be added to those of the next login. Clearing the flag
// lets that login request its applicants once more.
void InvitationNotifysFrame::CleanUserCache() {
    m_unread.clear();
    m_partner = -1;
    m_target = 0;
    s_areApplicantsAsked = false;
}

// ---- tabs

void InvitationNotifysFrame::_changeTab(E_InvitationNotifysFrameTab tab) {
    // Stored first, because the methods called below read m_tab instead of taking it as an
    // argument.
    m_tab = tab;
    _changeTabBtn();
    // Lines that came for the open chat while another tab was in front were counted as unread; now
    // they are in view.
    if (tab == HubTab_Chat && m_partner > 0) m_unread[m_partner] = 0;
    // The exchange sets the flag and yields its old value: false on the first visit, which sends
    // the request, and true afterwards. On other tabs it isn't reached, so the flag stays as it
    // is.
    if (tab == HubTab_Invited && !std::exchange(s_areApplicantsAsked, true)) RequestGetApplyFriendList();
    m_talk.Stop();  // another finger may have chosen the tab
    Visible("CanvasVoiceTip", false);
    // _changeTabBtn has filled the tab by now, so the question names the partners who are listed
    // at present. The _reflash after it updates the marks on the tabs.
    _askWhoIsHere();
    _reflash();
}

// The number goes with the name.
static void placeNumber(D_Canvas& tab) {
    auto* number = dynamic_cast<D_Label*>(tab.GetControl("Label_1"));
    if (!number) return;
    const auto* name = tab.Get<D_Label>("Label");
    // Called after the look of the tab is set, since colour and height are copied from the name as
    // it stands then.
    number->SetColor(name->GetColor());
    number->setPositionY(name->getPositionY() - float(GetFixedPos(20)));
}

void InvitationNotifysFrame::_changeTabBtn() {
    constexpr TallTab Look{90, 70};
    ForEach("CanvasTab_%d", 1, 4, [&](D_Canvas& button, int n) {
        // Button n stands for tab n - 1: with HubTab_Friends (1), CanvasTab_2 is drawn as chosen.
        Look(button, n - 1 == m_tab);
        placeNumber(button);
    });
    Visible({{"CanvasChat_1", m_tab == HubTab_Chat},
             {"CanvasFriend", m_tab == HubTab_Friends},
             {"CanvasInvitation", m_tab == HubTab_Invited}});
    // Passing the present choice keeps it, shows or hides the parts of the third tab, and fills
    // whichever tab is now in front.
    _showPeople(m_showsBlocked);
    _hideMenus();
}

void InvitationNotifysFrame::_showPeople(bool blocked) {
    m_showsBlocked = blocked;
    // On another tab the three parts are hidden, but the choice is remembered for the return.
    const bool isShown = m_tab == HubTab_People;
    Visible(
        {{"CanvasChat_3", isShown && blocked}, {"RecommendFriend", isShown && !blocked}, {"BottomCanvas", isShown}});
    _lightButton("BottomCanvas.RefreshFriend", !blocked);
    _lightButton("BottomCanvas.BlackName", blocked);
    _fillTab();
}

// A layout may have a second picture for the button that isn't chosen.
void InvitationNotifysFrame::_lightButton(const char* name, bool isChosen) {
    auto& button = *Get<D_Canvas>(name);
    button.Get<D_Label>("Label")->SetColor(isChosen ? Color{255, 255, 255} : Color{207, 207, 207});
    if (!button.GetControl("ImgGay")) return Grey(name, !isChosen);
    button.Visible({{"Img", isChosen}, {"ImgGay", !isChosen}});
}

// Binds the data of the tab in front; the other lists keep their old rows until their tab is
// chosen.
void InvitationNotifysFrame::_fillTab() {
    Player* player = my<Player>();
    if (m_tab == HubTab_Chat) {
        std::vector<i64> users;
        for (const auto& chat : player->GetUserChats())
            if (chat->time && users.size() < MostShown) users.push_back(chat->user);
        // Added after the limit, so the list may have 61 rows.
        users.push_back(Nobody);
        m_recent.BindItemDatas(std::move(users), true);
        // The power may arrive after the chat was opened. _showPartner would be wrong here,
        // because it empties the edit box and a refresh would delete a text half typed.
        if (const UserChatData* open = player->GetUserChatList(m_partner)) _showPower(open->power);
        _reflashSendBtn();
    }
    if (m_tab == HubTab_Friends) {
        m_friends.BindItemDatas(UsersOf(player->GetFriends()), true);
        // Ends the wait that _optAll began, so its delayed call doesn't come later.
        Get(ShareAll)->stopAllActions();
        Enable(ShareAll);
        Text("CanvasFriend.BottomCanvas.LabelNum", "%d/%d", Player_Frd::m_pThis->GetDial().points,
             Player_Frd::m_pThis->GetFLMaxNum());
    }
    if (m_tab == HubTab_People && m_showsBlocked) {
        std::vector<i64> users = UsersOf(player->GetBlackList());
        users.push_back(Nobody);
        m_blocked.BindItemDatas(std::move(users), true);
    }
    if (m_tab == HubTab_People && !m_showsBlocked) m_recommended.BindItemDatas(UsersOf(player->GetRecommended()), true);
    if (m_tab == HubTab_Invited) m_invitations.BindItemDatas(_invitations(), true);
}

void InvitationNotifysFrame::_reflash() {
    if (IsShow()) _fillTab();
    _refreshTip();
}

void InvitationNotifysFrame::_refreshTip() {
    constexpr int Tip_Social = 7;
    // Sent even when the window is closed, so that marks elsewhere can follow; the texts below
    // need the window.
    NC::Notify(TipChanged, E_GameFrame_TipType(Tip_Social), -1);
    if (!IsShow()) return;
    const auto count = [this](int tab, size_t number) {
        // With 75 friends the tab reads (60/60).
        Text(FormatText("CanvasTab_%d.Label_1", {tab}), "(%d/%d)", std::min(number, MostShown), MostShown);
    };
    const auto& chats = my<Player_Chat>()->GetUserChats();
    count(1, size_t(std::ranges::count_if(chats, [](const auto& chat) { return chat->time != 0; })));
    count(2, my<Player_Friends>()->GetFriends().size());
    _refreshRedTip("CanvasTab_1", GetNewChatNum(), 99);
    _refreshRedTip("CanvasTab_2", Player_Frd::m_pThis->GetCanReceiveFrdLoveNum(), 0);
    _refreshRedTip("CanvasTab_4", int(_invitations().size()), 0);
}

void InvitationNotifysFrame::_askWhoIsHere() {
    constexpr float Again = 10;
    D_Control* clock = Get("CanvasChat_1");
    // Stopping the old clock first keeps a single one running, however often the tab changes. On
    // the two other tabs, or when hidden, it isn't started again.
    clock->stopAllActions();
    if (!IsShow() || (m_tab != HubTab_Chat && m_tab != HubTab_Friends)) return;
    if (m_tab == HubTab_Friends) RequestFriendStatus(Status_Friends);
    std::vector<i64> partners = m_recent.GetItems();
    // The row that ends the list is no partner to ask about. With nobody left no request goes out,
    // but the clock runs on and looks again after 10 seconds.
    std::erase(partners, Nobody);
    if (m_tab == HubTab_Chat && !partners.empty()) RequestFriendStatus(Status_Listed, partners);
    clock->runAction(act::sequence({act::delay(Again), act::call(this, &InvitationNotifysFrame::_askWhoIsHere)}));
}
