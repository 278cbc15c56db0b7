/*
 * Runs the room in which two players meet before a shared battle: one side lists friends and
 * allies to invite, the other shows the player and his partner. Clicks mostly just send requests;
 * the answers arrive in the Resp methods, which change m_state, m_partner and the flags and then
 * redraw through _refreshPlaces, which redraws the list of people too. While the screen is shown,
 * two timers keep asking for the friends' status and the allies' page. Show remembers the opener,
 * to which RespExitInviteFriend leads back.
 */
#include "Classes/UI/Coop/InviteMultiPveFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/Player_Friends.h"
#include "Classes/Logic/Friends/Player_Invitations.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaMessages.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/InvitationHandler.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/TallTab.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr const char *Start = "#StartCanvas", *LineUp = "#FormationCanvas";
constexpr const char *Friends = "#CanvsFriend", *Allies = "#CanvsAlly";
constexpr const char *LeadersMenu = "#CanvasMenuMain", *GuestsMenu = "#CanvasMenu";
constexpr int InBattle = 34307;

static MultiBattleFrame* rooms() { return MultiBattleFrame::m_pThis; }

InviteMultiPveFrame::InviteMultiPveFrame() : FormBase("InviteMultiPve.xml", Frame_Centred | Frame_Mutex) {
    // Friends can change at any time; _refreshPeople itself ignores the call while the screen is
    // hidden.
    NC::AddListener(InvitableFriendsChanged, this, &InviteMultiPveFrame::_refreshPeople);
}

void InviteMultiPveFrame::_initUI() {
    m_friends.Bind(this, "#CanvsFriend.ListBoxFriend", &InviteMultiPveFrame::_fillPerson);
    m_alliance.Bind(this, "#CanvsAlly.ListBoxFriend", &InviteMultiPveFrame::_fillPerson);
    Click("BackImg", &InviteMultiPveFrame::_leave);
    Click("CanvasTab_Friend", [this] { _setFrameTab(Tab_Friends); });
    Click("CanvasTab_ally", [this] { _setFrameTab(Tab_Alliance); });
    // Pages out of range needn't be caught here, as _turnPage drops them: on page 0 the button for
    // the previous page asks for -1, and nothing is sent.
    const auto turnTo = [this](int page) {
        if (page != m_page) _turnPage(page);
    };
    Click("#FristCanvs", [=] { turnTo(0); });
    Click("#LastCanvs", [=, this] { turnTo(m_pages - 1); });
    Click("#PreCanvs", [=, this] { turnTo(m_page - 1); });
    Click("#NextCanvs", [=, this] { turnTo(m_page + 1); });
    Click("#CanvasRightButtomInfo", &InviteMultiPveFrame::_clickPartner);
    Click("#CanvasBk", &InviteMultiPveFrame::_hideMenu);
    for (const std::string menu : {LeadersMenu, GuestsMenu}) {
        // The partner is read at the time of the click, so these handlers stay right when another
        // player takes the place.
        const auto befriend = [this] { my<Player_Friends>()->Addfriend(0, m_partner.user); };
        Click(menu + ".CanvasAddFriend", befriend, Audio_None);
        Click(menu + ".CanvasClew", &InviteMultiPveFrame::_remind, Audio_None);
    }
    const auto sendAway = [this] {
        _hideMenu();
        MultiPve_RequestKick(m_partner.user);
    };
    Click("#CanvasLeave", sendAway, Audio_None);
    Click(Start, &InviteMultiPveFrame::_clickStart);
    const auto openLineUp = [] {
        rooms()->Show(true);
        rooms()->SetFrameTab(MultiBattle_Heroes);
    };
    Click(LineUp, openLineUp, Audio_None);
    // This ground lies under an open menu and catches clicks beside it, which close the menu.
    Get("#CanvasBk")->SetTouchEnable(true);
    Get("#CanvasRightTop")->SetTouchEnable(false);  // the player himself has no menu
    // Kept from the layout, because _clickPartner changes the menus' heights. Index 0 is the
    // guest's menu and 1 the leader's, so that a bool can choose.
    m_menuHeights = {float(Get(GuestsMenu)->_height()), float(Get(LeadersMenu)->_height())};
    HideLeftovers({"TitleLabel", "FrameTitle"});
}

void InviteMultiPveFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"#HeroLabelClew", 124023},
                                                     {"CanvasTab_Friend.Label", 34290},
                                                     {"CanvasTab_ally.Label", 34289},
                                                     {"#FormationCanvas.Label", Phrase::Teams},
                                                     {"#CanvasMenuMain.CanvasAddFriend.Label", 124029},
                                                     {"#CanvasMenuMain.CanvasLeave.Label", 124030},
                                                     {"#CanvasMenuMain.CanvasClew.Label", 124031},
                                                     {"#CanvasMenu.CanvasAddFriend.Label", 124029},
                                                     {"#CanvasMenu.CanvasClew.Label", 124032},
                                                     {"#InCombatClew", InBattle}};
    for (const auto& [label, text] : Texts) TextId(label, text);
}

void InviteMultiPveFrame::_initData() {
    m_isAsking = m_hasLeft = m_hasReminded = m_isUrged = m_isPartnerReady = m_isPartnerFighting = false;
    m_partner = {};
    m_invited.clear();  // into another room
    m_state = rooms()->IsLeader() ? Leads : NotReady;
    m_allies.clear();
    m_friends.BindItemDatas({});
    m_page = 0;
    // At least one page must exist before _getAllies runs, or _turnPage would refuse even page 0
    // and the count would never arrive.
    m_pages = 1;
    // No tab is current, so that _setFrameTab below doesn't return early when the friends were
    // open the last time.
    m_tab = Tab_None;
    _getAllies();
    _getOnline();
    _setFrameTab(Tab_Friends);
    _hideMenu();
    _refreshPlaces();
}

void InviteMultiPveFrame::Show(FormBase* opener) {
    m_opener = opener;
    if (opener && opener->IsShow()) opener->Close(false);
    FormBase::Show(true);
}

void InviteMultiPveFrame::ShowFrame() {
    FormBase::ShowFrame();
    // An answer may have been missed while the screen was hidden; without this the start button
    // could stay dead.
    m_isAsking = false;
    _getAllies();
    _getOnline();
    _refreshPlaces();
    // A reminder that came while the screen was hidden is played now that it can be seen.
    if (m_isUrged) RespPleaseReady();
}

// The player changes his line-up on the screen of the mode, while he stays in the room.
bool InviteMultiPveFrame::_counts() const { return IsShow() || (GetRoot() && rooms()->GetFromTag()); }

// ---- players who can be invited

void InviteMultiPveFrame::_getOnline() {
    constexpr float Again = 5;
    if (!IsShow()) return;
    D_Control* clock = Get(Friends);
    // The canvas serves as a clock. Stopping it first leaves a single timer, even if _initData and
    // ShowFrame both start one.
    clock->stopAllActions();
    RequestFriendStatus(0);
    clock->runAction(act::sequence({act::delay(Again), act::call(this, &InviteMultiPveFrame::_getOnline)}));
}

void InviteMultiPveFrame::_getAllies() {
    constexpr float Again = 8;
    if (!IsShow()) return;
    D_Control* clock = Get(Allies);
    clock->stopAllActions();
    // The same page is asked for again, so that the allies' presence stays fresh without turning
    // back to the first page.
    _turnPage(m_page);
    clock->runAction(act::sequence({act::delay(Again), act::call(this, &InviteMultiPveFrame::_getAllies)}));
}

void InviteMultiPveFrame::_setFrameTab(Tab tab) {
    if (tab == m_tab) return;
    m_tab = tab;
    constexpr TallTab Look{90, 70};
    Look(*Get<D_Canvas>("CanvasTab_Friend"), tab == Tab_Friends);
    Look(*Get<D_Canvas>("CanvasTab_ally"), tab == Tab_Alliance);
    Visible({{Friends, tab == Tab_Friends}, {Allies, tab == Tab_Alliance}});
    _refreshPeople();
}

// Who is listed keeps his place until the screen opens anew.
template <class People>
static void keepPlaces(People& people, const People& before) {
    // The key is the person's index in the old list, and newcomers share the index past its end.
    // With 7, 9 before and 9, 3, 7 now, the keys are 1, 2, 0 and the result is 7, 9, 3. The sort
    // must be stable to keep the newcomers' own order.
    std::ranges::stable_sort(people, {}, [&](const auto& person) {
        return std::ranges::find(before, person.user, [](const auto& one) { return one.user; }) - before.begin();
    });
}

void InviteMultiPveFrame::_refreshPeople() {
    constexpr int NoFriends = 34934, NoAllies = 34935;
    if (!IsShow()) return;
    const bool hasAllies = m_tab == Tab_Alliance && GetMainPlayer()->GetConsortiaMySelf()->IsIn();
    std::vector<Person> people;
    if (hasAllies) people = m_allies;
    if (m_tab == Tab_Friends) {
        for (const FriendChatUserInfo& entry : my<Player_Friends>()->GetFriends()) {
            const Person person{entry.user, TextOf(entry.name), entry.power,
                                my<Player_Friends>()->IsOnline(entry.user)};
            // Friends who are online go to the front, the others to the end: A online, B offline,
            // C online gives C, A, B. This order only holds for newcomers, as keepPlaces then
            // restores the rest.
            people.insert(person.isHere ? people.begin() : people.end(), person);
        }
        keepPlaces(people, m_friends.GetItems());
    }
    Visible({{"#NullInfoCanvs", people.empty()},
             {"#CanvsFriend.ListBoxFriend", m_tab == Tab_Friends},
             {"#CanvsAlly.ListBoxFriend", m_tab == Tab_Alliance},
             {"#CanvsAlly.PageCanvs", hasAllies && (!people.empty() || m_pages > 1)}});
    TextId("#NullInfoCanvs.TipLabel", m_tab == Tab_Friends ? NoFriends : NoAllies);
    Text("#PageLabel", "%d / %d", m_page + 1, m_pages);
    (m_tab == Tab_Alliance ? m_alliance : m_friends).BindItemDatas(std::move(people), true);
}

void InviteMultiPveFrame::_fillPerson(D_Canvas& cell, const Person& person) {
    constexpr int Invited = 31697, Invite = 36022;
    const bool isInvited = m_invited.contains(person.user);
    cell.Text("NameLabel", PlainText(person.name));
    cell.Text("BattlePowerCanvas.LabelNum", "%d", person.power);
    auto* friends = my<Player_Friends>();  // of whom the player hears sooner than of his alliance
    // The friends' status is asked for every 5 seconds and the allies' page every 8, so for
    // someone who is both, the friends' status wins.
    const bool isHere = friends->GetFriendChatUserInfo(person.user) ? friends->IsOnline(person.user) : person.isHere;
    // Only the leader invites, and only while the second place is empty.
    const bool mayCome = isHere && m_state == Leads && !m_partner.user;
    for (const char* part : {"BkgImgCanvs", "NameImg", "BattlePowerCanvas.Img"})
        if (cell.GetControl(part)) cell.Grey(part, !mayCome);
    cell.TextId("InviteCanvs.Label", isInvited ? Invited : Invite);
    cell.Enable("InviteCanvs", mayCome && !isInvited);
    // The lambda holds its own copy of the person, since the list's data is replaced with each
    // refresh.
    cell.Click(
        "InviteCanvs", [=, this] { _invite(person); }, Audio_None);
}

void InviteMultiPveFrame::_invite(const Person& person) {
    MultiPve_RequestInviteFriend(rooms()->GetRoomId(), person.user, GetMainPlayer()->GetName(),
                                 int(rooms()->GetPower()), person.isAlly);
}

// The button changes here rather than on the click.
void InviteMultiPveFrame::SetUserInvite(i64 user, bool invited) {
    invited ? void(m_invited.insert(user)) : void(m_invited.erase(user));
    _refreshPeople();
}

void InviteMultiPveFrame::_turnPage(int page) {
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // m_page isn't changed here: it follows the answer, so the number shown always belongs to the
    // members shown.
    if (page >= 0 && page < m_pages && alliance && alliance->consortiaId > 0)
        RequestConsortiaMember(alliance->consortiaId, page, 0, 0);
}

void InviteMultiPveFrame::RespAllyMembers(const MSG_RESP_CONSORTIAMEMBER* message) {
    constexpr int PageSize = 10;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // Answers for another alliance are dropped, as when the player has changed his since the
    // request.
    if (!_counts() || !alliance || message->consortiaId != alliance->consortiaId) return;
    // With no members there is still one page, which keeps the upper bound of the clamp below at 0
    // instead of -1.
    m_pages = std::max(PagesOf(message->totalCount, PageSize), 1);
    m_page = std::clamp<int>(message->pageIndex, 0, m_pages - 1);
    // The old list is taken out first, as keepPlaces needs it to hold the order steady.
    const std::vector<Person> before = std::exchange(m_allies, {});
    for (const auto& member : message->entries()) {
        // The player can't invite himself, so his own page lists one person fewer.
        if (member.userId == ::GetUserId()) continue;
        // Only the state 255 counts as offline. The last value marks an ally, which _invite passes
        // on to the server.
        const Person person{member.userId, TextOf(member.name), member.power, member.onlineState != 255, true};
        m_allies.insert(person.isHere ? m_allies.begin() : m_allies.end(), person);
    }
    keepPlaces(m_allies, before);
    if (m_tab == Tab_Alliance) _refreshPeople();
}

// ---- players in the room

void InviteMultiPveFrame::_fillPlace(const char* path, const Person& person, bool isLeader) {
    auto* place = Get<D_Canvas>(path);
    place->Visible("LeaderImg", isLeader);
    place->Text("NameLabel", PlainText(person.name));
    place->Text("LabelAttackNum", "%d", person.power);
}

void InviteMultiPveFrame::_refreshPlaces() {
    constexpr int Begin = 21, GetReady = 124026, NotYet = 124027;
    if (!_counts()) return;
    // A user id of 0 means that the place is empty.
    const bool leads = rooms()->IsLeader(), hasPartner = m_partner.user;
    _fillPlace("#CanvasRightTop", {.name = GetMainPlayer()->GetName(), .power = rooms()->GetPower()}, leads);
    if (hasPartner) _fillPlace("#CanvasRightButtomInfo", m_partner, !leads);
    Visible({{"#CanvasRightButtomInfo", hasPartner},
             {"#HeroLabelClew", !hasPartner},
             {"#InCombatClew", hasPartner && m_isPartnerFighting},
             {"#CanvasRightButtomInfo.AttackImage", !m_isPartnerFighting},
             {"#CanvasRightButtomInfo.LabelAttackNum", !m_isPartnerFighting}});
    Get("#CanvasRightButtomInfo")->SetTouchEnable(hasPartner && !m_isPartnerFighting);
    if (D_Control* empty = GetControl("#CanvasRightButtom.Bg")) empty->setVisible(!hasPartner);
    TextId("#StartCanvas.Label", m_state == Leads ? Begin : m_state == NotReady ? GetReady : NotYet);
    // The button only looks disabled: it still takes clicks, so that _clickStart can tell the
    // leader what is missing.
    Grey("#StartCanvas.Img", m_state == Leads && !m_isPartnerReady);
    // Whoever has declared himself ready must withdraw that before he can change his line-up.
    Enable(LineUp, m_state != Ready);
    // Whether someone can be invited depends on m_state and on the partner, so the list is redrawn
    // with the places.
    _refreshPeople();
}

void InviteMultiPveFrame::AccepteInvite(i64 room) {
    m_state = rooms()->IsLeader() ? Leads : NotReady;
    // The player came by an invitation, so his partner is the one who sent it, found by the room's
    // number. If none matches, m_partner stays as it was.
    for (const auto& invitation : my<Player_Invitations>()->GetMultiPveInvitations())
        if (invitation.room == room) m_partner = {invitation.user, invitation.name(), invitation.power};
    _refreshPlaces();
}

void InviteMultiPveFrame::RespFriendJoinRoom(bool isSelf, i64 user, const std::string& name, i64 power) {
    if (!_counts() || isSelf) return;
    m_partner = {user, name, power};
    // A new partner starts unready. This also ends the fighting mark of one who comes back after a
    // battle.
    m_isPartnerFighting = m_isPartnerReady = false;
    _refreshPlaces();
}

// The player who stays leads the room from now on.
void InviteMultiPveFrame::RespFriendExitRoom(i64 user) {
    constexpr int Removed = 124034;
    if (!_counts()) return;
    _hideMenu();
    // The player himself was removed: he gives up the lead, is told so, and the screen closes. The
    // code after this branch is only for a partner who left.
    if (user == ::GetUserId()) {
        rooms()->SetLeaderTag(false);
        ShowMsg(Removed);
        return RespExitInviteFriend();
    }
    // Forgetting the invitation lets the same player be invited again.
    m_invited.erase(user);
    m_partner = {};
    m_isPartnerReady = m_isPartnerFighting = m_isUrged = false;
    m_isAsking = false;
    m_state = Leads;
    rooms()->SetLeaderTag(true);
    // The effect urged the player to get ready for the partner who has now gone.
    Get(Start)->StopUIEffect();
    _refreshPlaces();
}

void InviteMultiPveFrame::RespChangeLine(const MSG_RESP_MPVE_CHANGE_LINE* change) {
    if (change->user == i32(m_partner.user)) m_partner.power = change->power;
    _refreshPlaces();
}

// ---- the menu on the partner

void InviteMultiPveFrame::_clickPartner() {
    if (m_isPartnerFighting) return;  // he is on his way back
    const bool leads = rooms()->IsLeader();
    constexpr int Row = 58, HalfRow = 30;
    const bool isFriend = my<Player_Friends>()->GetFriendChatUserInfo(m_partner.user);
    auto& menu = *Get<D_Canvas>(leads ? LeadersMenu : GuestsMenu);
    // A friend's menu lacks the button for adding him, so it is one row shorter.
    const float height = m_menuHeights[leads] - (isFriend ? GetFixedSize(Row) : 0);
    menu.setContentSize({float(menu._width()), height});
    if (D_Control* pointer = menu.GetControl("ImgLeft")) {  // towards the partner
        // The tag keeps the layout's height of the pointer, stored on first use. Without it each
        // opening for a friend would move the pointer further down: with 90 and a half row of 30
        // it stands at 60 every time, not at 60, then 30.
        if (pointer->getTag() < 0) pointer->setTag(int(pointer->getPositionY()));
        pointer->setPositionY(float(pointer->getTag()) - (isFriend ? GetFixedSize(HalfRow) : 0));
    }
    menu.Visible("CanvasAddFriend", !isFriend);
    // The leader can remind a partner who isn't ready. The guest can do so only once he is ready
    // himself.
    menu.Enable("CanvasClew", leads ? !m_isPartnerReady : m_state == Ready);
    menu.setVisible(true);
    Visible("#CanvasBk", true);
}

void InviteMultiPveFrame::_hideMenu() { Visible({{"#CanvasBk", false}, {LeadersMenu, false}, {GuestsMenu, false}}); }

void InviteMultiPveFrame::_remind() {
    constexpr int JustNow = 124033, Sent = 124056;
    constexpr float Pause = 6;
    if (Refuse(m_hasReminded, JustNow)) return;
    m_hasReminded = true;
    // For 6 seconds no second reminder is sent. Closing the screen stops this timer, which is why
    // _doClose clears m_hasReminded itself.
    Get("#CanvasRightTop")->runAction(act::sequence({act::delay(Pause), act::call([this] { m_hasReminded = false; })}));
    MultiPve_RequestPleaseReady();
    ShowMsg(Sent);
}

void InviteMultiPveFrame::RespPleaseReady() {
    constexpr int Urge = 191;
    if (!_counts()) return;
    // While the line-up covers this screen the reminder is only noted, and ShowFrame plays it
    // later.
    m_isUrged = !IsShow();
    // A value of -1 means that no effect is running, so repeated reminders don't pile up effects
    // on the button.
    if (!m_isUrged && Get(Start)->getEffectTag(0) == -1) _playUIEffect(Urge, Start);
}

// ---- getting ready

void InviteMultiPveFrame::_clickStart() {
    constexpr int PartnerIsntReady = 124054, NobodyIsThere = 124055;
    _stopUIEffect(Start);
    // A leader needs a ready partner, and is told whether the partner is unready or there is none.
    // A guest skips this check.
    if (m_state == Leads && Refuse(!m_isPartnerReady, m_partner.user ? PartnerIsntReady : NobodyIsThere)) return;
    if (!rooms()->HasLineUp()) return AlertFrame::m_pThis->Show(Alert_MultiBattleReady, {}, this);
    // One request at a time, until the answer clears m_isAsking. The click toggles for a guest:
    // NotReady sends true, Ready sends false. A leader always sends true, which begins the battle.
    if (!std::exchange(m_isAsking, true)) MultiPve_RequestRoomBattleReady(m_state != Ready);
}

void InviteMultiPveFrame::RespRoomBattleReady(const MSG_RESP_MPVE_READY* answer) {
    constexpr int IsGone = 2;
    const bool isOwn = answer->user == ::GetUserId(), isReady = answer->isReady == 1;
    if (isOwn && (answer->result || m_state != Leads)) m_isAsking = false;  // a leader who may begin doesn't ask again
    if (answer->result) {
        ToastFor(answer->result,
                 {{1, 124055}, {2, 34308}, {3, 34420}, {4, 124054}, {5, 124055}, {6, Phrase::CantFight}});
        // The room no longer exists, so the screen closes just as by its close button.
        if (answer->result == IsGone) _closeClickEvt(nullptr);
        return;
    }
    if (!isOwn) {
        m_isPartnerReady = isReady;
        // An open menu follows at once, as a partner who is ready needs no reminder.
        Get<D_Canvas>(LeadersMenu)->Enable("CanvasClew", !isReady);
        if (!isReady) {
            _stopUIEffect(Start);
            m_isUrged = false;
        }
    }
    // A leader stays in Leads whatever the answer, since readiness is only a guest's state.
    if (isOwn && m_state != Leads) m_state = isReady ? Ready : NotReady;
    _refreshPlaces();
}

// ---- leaving

void InviteMultiPveFrame::_leave() {
    // The screen stays open until RespExitInviteFriend closes it. The flag keeps impatient clicks
    // from sending the request again, and _initData clears it for the next room.
    if (!std::exchange(m_hasLeft, true)) MultiPve_RequestRoomBattleExit();
}

void InviteMultiPveFrame::RespExitInviteFriend() {
    Close(false);
    // The opener is forgotten before it is shown, so a second answer doesn't open it again.
    FormBase* opener = std::exchange(m_opener, nullptr);
    if (!opener) return;
    // An opener that still exists but is hidden just reappears as it was; otherwise it is shown
    // anew, on the main tab.
    if (opener->GetRoot() && !opener->IsShow()) return opener->ShowFrame();
    opener->Show(false);
    rooms()->SetFrameTab(MultiBattle_Main);
}

void InviteMultiPveFrame::_closeClickEvt(D_Control*) {
    MultiPve_RequestRoomBattleExit();
    // Unlike _leave, this closes without waiting for the answer. With no opener, an answer that
    // comes later leads nowhere.
    m_opener = nullptr;
    Close(true);
}

void InviteMultiPveFrame::_doClose() {
    // These three canvases carry the timers for friends, allies and reminders, which would
    // otherwise go on after closing.
    for (const char* clock : {Friends, Allies, "#CanvasRightTop"}) Get(clock)->stopAllActions();
    _stopUIEffect(Start);
    m_hasReminded = m_partnerLeft = false;
    FormBase::_doClose();
}

void InviteMultiPveFrame::ReinviteShow(bool partnerGone) {
    const MultiPveOtherPlayerInfo partner = rooms()->GetOtherPlayerInfo();
    m_opener = rooms();
    // The partner and the state are set after this call, because _initData resets both.
    FormBase::Show(true);
    if (!partnerGone) m_partner = {partner.user, partner.name, partner.power};
    // A partner who is still in the room counts as fighting until RespFriendJoinRoom reports him
    // back. Until then his menu and his power stay hidden.
    m_isPartnerFighting = !partnerGone;
    if (partnerGone) {
        // With the partner gone, the player leads the room and can invite someone else.
        m_state = Leads;
        rooms()->SetLeaderTag(true);
    }
    _refreshPlaces();
}
