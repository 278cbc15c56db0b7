/*
 * Drives the screen that co-op modes for teams of four share, with one tab for picking a stage and
 * one for the room where the team gathers. What differs between modes comes from m_mode, a table
 * of texts and request functions, and from the virtual methods. On the stages tab, _showGroup sets
 * m_group and m_selected, and the refresh methods read both to redraw ring, texts, rewards and
 * entries. _enter sends a request, and _awaitRoom holds the buttons until it is answered. Most
 * methods return at once while the screen isn't shown, so state that changes meanwhile is drawn
 * later by ShowFrame.
 */
#include "Classes/UI/Coop/TeamStagesFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/NetCenter/TeamRoomHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Friends/InvitationNotifysFrame.h"
#include "Classes/UI/Friends/InviteFriendFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr u16 Points = 56;  // the resource
constexpr const char* Tabs = "#CanvasTabs";

// The listeners are added here and not when the screen opens, so both handlers may be called while
// it is closed. That is why each of them begins by asking IsShow.
TeamStagesFrame::TeamStagesFrame(std::string layout, const Mode& mode)
    : BaseFrame2(std::move(layout), Frame_Centred), m_mode(mode) {
    NC::AddListener(DayBegun, this, &TeamStagesFrame::RespInitdailyData);
    NC::AddListener(CoopEntriesChanged, this, &TeamStagesFrame::_refreshEntries);
}

void TeamStagesFrame::_beginUI() {
    BaseFrame2::_beginUI();
    _bindTabClick(Tabs, &TeamStagesFrame::_clickTab);
    Click("BtnClose", &TeamStagesFrame::DoCloseClick);
    Click("#HelpCanvas", [this] { EventHelpFrame::m_pThis->Show(this, m_mode.help); });
    Click("#BtnLastDungeonGroup", [this] { _turnGroup(-1); });
    Click("#BtnNextDungeonGroup", [this] { _turnGroup(1); });
    // Place 0 is the front, where the selected stage already stands, so it gets no click. The
    // other places are passed on as the distance from the front: with stage 3 selected, a tap on
    // place 2 selects (3 + 2) % 4 = 1.
    ForEach("#Dungeon_%d", 0, 3, [this](D_Canvas& stage, int place) {
        stage.SetSwallowsTouches(false);  // one may reach over an arrow
        if (place) stage.OnClick([=, this](D_Control*) { _clickPlace(place); });
    });
    Click("#CreateCanvs", [this] { _enter(true); });
    Click("#JionCanvs", [this] { _enter(false); });
    Click("#CancelJionCanvs", &TeamStagesFrame::_leaveQueue);
    Click("#CanvasTimes.ImageAdd1", &TeamStagesFrame::_usePass);
    Click("#CanvasTimes.ImageAdd2", &TeamStagesFrame::_usePass);
    Click("#DbCanvs", [this] { AlertSimpleDescFrame::m_pThis->Show(m_mode.doubleTitle, 38008, nullptr); });
    // Asks for the opposite of what the tick shows, but doesn't move the tick. That happens in
    // SetBattleAuto.
    Click("#CanvasBattleAuto.CheckBtn",
          [this] { RequestRoomBattleAuto(!Get("#CanvasBattleAuto.CheckBtn.ImgChk")->isVisible(), m_mode.kind); });
    // Greys the three buttons at once, so that a second tap can't send the request again. The next
    // _refreshRoomButtons sets them anew.
    Click("#BeginBattleCanvs", [this] {
        m_mode.request.ready();
        for (const char* button : {"#BeginBattleCanvs", "#FriendInviteCanvs", "#ConsortiaInviteCanvs"})
            Enable(button, false);
    });
    Click("#FriendInviteCanvs", [] { InviteFriendFrame::m_pThis->Show(true); });
    Click("#ConsortiaInviteCanvs", &TeamStagesFrame::_inviteAlliance);
    HideLeftovers({"#CanvasFirstReawrd.LabelNum", "#CanvasTip", "#Invited"});
    Get("#DungeonNameCanvas")->setZ(100);  // it may lie on the ring, whose pictures mustn't cover it
    // Must be measured before _placeRewards resizes and moves the row for the first time. The
    // width is taken only here, while _beginText reads the two positions again.
    m_rewardsWidth = float(Get("#CanvasReawrds")->_width());
    m_rewardsX = Get("#CanvasReawrds")->getPositionX();
    m_markX = Get("#DbCanvs")->getPositionX();
}

// Either mode may have it behind the stages alone, or behind the whole screen.
const char* TeamStagesFrame::_background() {
    constexpr const char* OfStages = "DungeonSelectCanvas.ImgBkg";
    return GetControl(OfStages) ? OfStages : "ImgBkg";
}

// Another language may arrange the layout anew, so the rewards first return to where it has them.
void TeamStagesFrame::_beginText() {
    D_Control &rewards = *Get("#CanvasReawrds"), &mark = *Get("#DbCanvs");
    rewards.setContentSize({m_rewardsWidth, float(rewards._height())});
    rewards.setPositionX(m_rewardsX);
    mark.setPositionX(m_markX);
    // Stands between putting back and reading again: the base must find the row as the layout has
    // it, and what it makes of the positions becomes the new starting point for _placeRewards.
    // Without the reset, the shift for the last stage's rewards would be counted in.
    BaseFrame2::_beginText();
    m_rewardsX = rewards.getPositionX();
    m_markX = mark.getPositionX();
    TextId("#JionCanvs.Label", 34291);
    TextId("#CreateCanvs.Label", 34292);
    TextId("#CancelJionCanvs.Label", 34296);
    TextId("#ConsortiaInviteCanvs.Label", 34289);
    TextId("#FriendInviteCanvs.Label", 34290);
    TextId("#BeginBattleCanvs.Label", 21);
    TextId("#PowerCanvas.LabelText", 34314);
    if (IsArial()) {
        Get("#PowerCanvas.LabelText")->setPositionX(float(GetFixedPos(30)));
        Get("#PowerCanvas.LabelPower")->setPositionX(float(GetFixedPos(-150)));
        Get<D_Label>("#PowerCanvas.LabelPower")->SetHorizontalAlignment(Text_Right);
    }
    TextId("#NotOpen", 34544);
    TextId("#CanvasBattleAuto.Label", 34938);
    TextId("#CanvasTimes.LabelTip", 36565);
}

// This screen covers them already, so they would open again when the player leaves it.
static void closeContacts(E_CoopMode mode) {
    BaseFrame *contacts = InvitationNotifysFrame::m_pThis.existing(), *dial = FrdLoveDialFrame::m_pThis.existing();
    // In this mode the friend list is popped in place of the notifications. The dial goes in
    // either mode.
    if (mode == Coop_Defence) contacts = FriendFrame::m_pThis.existing();
    for (BaseFrame* below : {contacts, dial}) FrameManager::m_pThis->PopFrame(below, false, true);
}

void TeamStagesFrame::_beginData() {
    BaseFrame2::_beginData();
    closeContacts(m_mode.kind);
    // _changeTab does nothing if the tab stays the same, so a screen last left on the stages
    // wouldn't be set up again without this. m_group isn't reset, so the player finds the group he
    // looked at last, and _lightTab then lights the tab that fits it.
    m_tab = Tab_None;
    m_isJoining = m_isQueued = false;
    _forgetRoom();
    _changeTab(Tab_Stages);
    _lightTab();
    RequestTeamHeroMarkInfo();
}

// Folded, at the room's edge.
static void openChat() {
    ChatFrame::m_pThis->ShowQuick(ChatTab_None, -1);
    ChatFrame::m_pThis->DoExpand(false);
}

// The screen above has stopped the effects. Meanwhile members of the room came and went, or the player was sent out.
void TeamStagesFrame::ShowFrame() {
    // Must be read before the base shows the screen. If it was shown all along, the ring isn't
    // started anew.
    const bool wasShown = IsShow();
    BaseFrame2::ShowFrame();
    if (!IsShow()) return;
    if (m_mode.kind == Coop_Dungeon) _drift();
    if (m_tab == Tab_Stages && !wasShown) _showStages();
    if (m_tab != Tab_Room) return;
    // _memberLeft may have run while the screen was hidden. It forgot the room, but its _changeTab
    // was refused, so m_tab still says Tab_Room while m_roomStage is 0. This puts the two in step
    // again. If the room still stands, the heads are drawn from the present members, since
    // _refreshHeads does nothing while hidden either.
    Get("RoomCanvas")->runAction(engine::act::call([this] {
        if (!m_roomStage) return _changeTab(Tab_Stages);
        _refreshHeads();
        if (!ChatFrame::m_pThis->IsShow()) openChat();
    }));
}

// Cancels a pending request to join, but doesn't leave a room: _exitRoom does that. The flags are
// cleared after the cancel, which depends on m_isJoining, and the chat is withdrawn while m_tab
// still tells where the player was.
void TeamStagesFrame::Close(bool animated) {
    if (!IsShow()) return;
    if (m_isJoining) m_mode.request.cancel();
    Awaited::Forget(this);  // the buttons are free when the player comes back
    m_isJoining = m_isQueued = false;
    _stopRing();
    InviteFriendFrame::m_pThis->ReSetAll();
    _stopUIEffect(_background());
    if (m_tab == Tab_Room) ChatFrame::m_pThis->Withdraw();
    BaseFrame2::Close(animated);
}

// The mode may close while other windows lie over its screen.
void TeamStagesFrame::_leave() { FrameManager::m_pThis->EndScreen(this); }

// m_tab changes before anything is drawn, and _showTab comes last, so the mode can adjust what the
// base has set up. Chat is withdrawn on the way into the room as well as out of it, so that
// openChat starts afresh.
void TeamStagesFrame::_changeTab(Tab tab) {
    if (!IsShow() || tab == m_tab) return;
    if (tab == Tab_Room || m_tab == Tab_Room) ChatFrame::m_pThis->Withdraw();
    m_tab = tab;
    if (tab == Tab_Room) openChat();
    Visible({{"DungeonSelectCanvas", tab == Tab_Stages}, {"RoomCanvas", tab == Tab_Room}});
    if (tab == Tab_Stages) {
        _showStages();
    } else {
        // The other mode keeps the effect on its background in the room too, and ShowFrame starts
        // it again there on whichever tab is open.
        if (m_mode.kind == Coop_Defence) _stopUIEffect(_background());
        _stopRing();
    }
    if (tab == Tab_Room) _refreshHeads();
    _showTab(tab);
}

void TeamStagesFrame::_drift() {
    constexpr int Drift = 66;
    // A negative tag means that nothing plays in slot 0. ShowFrame may call this twice in a row,
    // by itself and through _showStages, and the test keeps a second effect from being laid over
    // the first.
    if (Get(_background())->getEffectTag(0) < 0) _playUIEffect(Drift, _background());
}

void TeamStagesFrame::_showStages() {
    _drift();
    _showGroup(m_group ? m_group : m_mode.stages().FirstGroup(false));
}

// From the room it goes back to the stages without waiting for the server. Since the room is
// forgotten by then, _memberLeft finds no seat for the player when the answer comes and leaves the
// tab as it is.
void TeamStagesFrame::DoCloseClick() {
    if (m_tab == Tab_Third) return _backFromThird();
    if (m_tab != Tab_Room) return _quit();
    _exitRoom();
    _forgetRoom();
    _changeTab(Tab_Stages);
}

void TeamStagesFrame::_exitRoom() {
    // Set before the request goes out, so that news of the old room can already be told apart. It
    // is cleared when the server confirms, when the player asks for or enters another room, or
    // when he accepts an invitation.
    m_isLeaving = true;
    m_mode.request.exit();
}

// The server may be sending the player into a room just now.
void TeamStagesFrame::_quit() {
    // Both requests are sent whatever the flags say. _leaveQueue also clears m_isJoining, so a
    // Close that follows doesn't cancel a second time.
    _leaveQueue();
    _exitRoom();
    _leave();
}

void TeamStagesFrame::RespInitdailyData() {
    if (IsShow()) _quit();
}

// ---- groups of stages: two usual groups and an elite group, each with a tab

void TeamStagesFrame::_lightTab() {
    // An elite group lights the third tab, the first usual group or none at all the first, and any
    // later usual group the second.
    const int tab = _isElite() ? 3 : m_group && m_group != m_mode.stages().FirstGroup(false) ? 2 : 1;
    _doActionAsTabUI(Get<D_Canvas>(Tabs), Get(FormatText("#CanvasTabs.Tab%d", {tab})), true, {});
}

void TeamStagesFrame::_clickTab(D_Control* tab) {
    const TeamStages& stages = m_mode.stages();
    if (tab == GetControl("#CanvasTabs.Tab3")) return _showGroup(stages.FirstGroup(true));
    const T_TeamStageGroup* first = stages.FirstGroup(false);
    // The comparison gives 0 or 1, which is added to the first group's id. If that is 5, the
    // second tab looks for group 6 and falls back to 5 when there is none.
    const int place = tab == GetControl("#CanvasTabs.Tab2");
    const T_TeamStageGroup* group = first ? stages.FindGroup(first->GroupId + place) : nullptr;
    _showGroup(group ? group : first);
}

void TeamStagesFrame::_turnGroup(int step) {
    const TeamStages& stages = m_mode.stages();
    const T_TeamStageGroup *first = stages.FirstGroup(false),
                           *next = m_group ? stages.FindGroup(m_group->GroupId + step) : nullptr;
    // The arrows never cross from usual groups to elite ones, even where their ids are neighbours.
    if (!next || next->Elite != m_group->Elite) return;
    // With a first id of 5, group 6 has place 1 and is reached by triggering Tab2, so that the tab
    // goes along with the arrow. Group 7 has place 2 and is shown directly.
    const int place = first ? next->GroupId - first->GroupId : 0;
    if (next->Elite || place > 1) return _showGroup(next);  // the next group has no tab of its own
    _triggerTabClick(FormatText("#CanvasTabs.Tab%d", {place + 1}));
}

void TeamStagesFrame::_showGroup(const T_TeamStageGroup* group) {
    constexpr int Normal = 34044, Elite = 34045;
    // The ring and the selection both count in fours, by the size of m_seats. A group with fewer
    // stages is refused here, so m_selected can index m_group->stages elsewhere without a check.
    if (!group || group->stages.size() < m_seats.size()) return;
    // Showing the same group again, as _showStages does, keeps the selected stage.
    if (group != m_group) m_selected = 0;
    m_group = group;
    const bool elite = group->Elite;
    Text("#LabelTitle", "%s(%s)", GetTextInfo(m_mode.title), GetTextInfo(elite ? Elite : Normal));
    Image(_background(), elite ? "ui/res/teamdungeon/bkg2.jpg" : "ui/res/teamdungeon/bkg.jpg");
    Image("#CanvasTimes.Image", elite ? "ui/res/power_img2.png" : "ui/res/power_img.png");
    Visible("#HeroCanvs", elite);
    _playRing();
    _refreshStage();
    // Comes after _refreshStage because it counts the marked heroes anew and then draws the
    // rewards again with the right count. For a usual group it does nothing.
    ReflashHeroMarkInfo();
    _refreshEntries();
    // Fills in the texts that depend on the clock at once. With 0 seconds the countdown doesn't
    // move.
    Update(0);
}

const T_TeamStage* TeamStagesFrame::_stage() const { return m_group ? &m_group->stages[m_selected] : nullptr; }

void TeamStagesFrame::_refreshStage() {
    const T_TeamStage* stage = _stage();
    if (!stage) return;
    const bool isWeak = GetMainPlayer()->GetBattlePower() < stage->BattlePower;
    TextId("#DungeonNameCanvas.LabelDungeonName", stage->NameID, stage->Id % 10);
    // A closed stage shows its notice alone, without the warning about battle power.
    Visible({{"#NotOpen", stage->IsClose}, {"#PowerCanvas", !stage->IsClose && isWeak}});
    Text("#PowerCanvas.LabelPower", "%d", stage->BattlePower);
    // Also brings back the bottom buttons that _clickPlace hid before the turn, unless the new
    // stage is closed.
    _refreshButtons();
    _refreshRewards();
}

// Tells three states apart. While the player is free, everything shows. While a request is
// pending, the buttons for creating and joining stay but are disabled. In the queue they give way
// to the cancel button and the waiting display. The arrows stop at the ends of their kind: with a
// first id of 5 and two groups, the next arrow shows at 5, since 6 < 7, but not at 6.
void TeamStagesFrame::_refreshButtons() {
    const T_TeamStage* stage = _stage();
    if (!IsShow() || !stage) return;
    const bool mayEnter = _hasTeam() && !m_isQueued, isFree = !m_isQueued, asks = Awaited::IsBy(this);
    const TeamStages& stages = m_mode.stages();
    const T_TeamStageGroup* first = stages.FirstGroup(_isElite());
    Visible(
        {{"#TeamSetCanvas", isFree && !asks},
         {"#HeroTeamCanvs", isFree},
         {Tabs, isFree && !asks},
         {"#CanvasTabs.Tab3", isFree},
         {"#CreateCanvs", mayEnter},
         {"#JionCanvs", mayEnter},
         {"#CancelJionCanvs", m_isQueued},
         {"#CanvasBattleAuto", m_isQueued},
         {"#CanvasReawrd", isFree},
         {Bottom, !stage->IsClose},
         {"#WaitingCanvas", m_isQueued},
         {"#BtnLastDungeonGroup", isFree && m_group->GroupId > first->GroupId},
         {"#BtnNextDungeonGroup", isFree && m_group->GroupId + 1 < first->GroupId + stages.CountGroups(_isElite())}});
    // Power equal to the stage's is enough, which matches the warning in _refreshStage.
    const bool isStrong = GetMainPlayer()->GetBattlePower() >= stage->BattlePower;
    for (const char* button : {"#CreateCanvs", "#JionCanvs"}) Enable(button, isStrong && !asks);
    Enable("#HeroTeamCanvs", !asks);
    for (const char* arrow : {"#BtnLastDungeonGroup", "#BtnNextDungeonGroup"}) Get(arrow)->SetTouchEnable(!asks);
}

// ---- rewards of a stage

void TeamStagesFrame::_refreshRewards() {
    const T_TeamStage* stage = _stage();
    if (!IsShow() || !stage) return;
    const u32 claimed = Player_Coop::m_pThis->GetClaimed(m_mode.kind);
    const T_TeamStage::First& first = stage->FirstReward;
    // Needs both a reward in the table and one that the player may still get.
    const bool hasFirst = first.count && m_mode.stages().CanGetFirstReward(claimed, stage->Id);
    Visible("#CanvasFirstReawrd", hasFirst);
    auto* firstCell = Get<D_ItemNewCanvas>("#CanvasFirstReawrd.ItemNewCanvas");
    if (hasFirst)
        first.isSoul ? firstCell->SetHeroSoul(u16(first.id), {.count = first.count})
                     : firstCell->SetItem(u16(first.id), {.count = first.count});
    Get<D_ItemNewCanvas>("#CanvasIntegralReawrd.ItemNewCanvas")->SetRes(Points, {.count = stage->Reward1});

    // If the player's team has the heroes of the day, he doesn't get the first rewards.
    const size_t skipped = _isElite() ? size_t(m_markedHeroes) : 0;
    ForEach("#CanvasRandomReawrd%d", 0, 3, [&](D_Canvas& cell, int n) {
        // With two marked heroes and five rewards, the four cells look at places 2 to 5. The first
        // three show rewards, and the last is hidden because place 5 doesn't exist.
        const size_t place = skipped + size_t(n);
        cell.setVisible(place < stage->Reward.size());
        if (place < stage->Reward.size())
            cell.Get<D_ItemNewCanvas>("ItemNewCanvas")
                ->SetItem(stage->Reward[place].id, {.count = stage->Reward[place].count});
    });
    if (D_Control* frame = GetControl("#CanvasReawrds.Canvas")) frame->setVisible(!stage->Reward.empty());
    // Must follow the changes of visibility, since the row's width depends on which cells show.
    _placeRewards();
}

// The row is as wide as its rewards and keeps its end, and the mark of double rewards stays beside its beginning.
void TeamStagesFrame::_placeRewards() {
    constexpr float Gap = 8;
    auto* row = Get<D_Canvas>("#CanvasReawrds");
    const float width = Tool_forceDoLayout(row, Gap);
    row->setContentSize({width, float(row->_height())});
    PlaceRow(row, Gap);
    // Whatever the row loses in width is added to its x. Laid out at 100 with width 400, a row of
    // 300 moves to 200 and still ends at 500. With IsArial it keeps its x instead.
    const float x = m_rewardsX + (IsArial() ? 0 : m_rewardsWidth - width);
    row->setPositionX(x);
    Get("#DbCanvs")->setPositionX(m_markX + x + (IsArial() ? width - float(Get("#CanvasReawrd")->_width()) : 0));
}

void TeamStagesFrame::ReflashHeroMarkInfo() {
    // For usual groups m_markedHeroes keeps an old count, which _refreshRewards ignores there.
    if (!IsShow() || !_isElite()) return;
    const std::set<u16> team = _marksOfTeam();
    const auto& marks = Player_Coop::m_pThis->GetHeroMarks(m_mode.kind);
    m_markedHeroes = 0;
    ForEach("#HeroCanvs.Canvs_%d", 1, 3, [&](D_Canvas& cell, int n) {
        const u16 mark = marks[size_t(n - 1)];
        // A mark of 0, or one without a hero in the tables, leaves hero null, and its cell is
        // hidden.
        const T_HeroInfo* hero = mark ? StaticDB::GetHeroInfoByMark(mark) : nullptr;
        const bool isInTeam = hero && team.contains(mark);
        cell.setVisible(hero);
        cell.Visible("SelImg", isInTeam);
        if (hero) cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(hero->Id);
        m_markedHeroes += isInTeam;
    });
    _refreshRewards();
}

// ---- entries

void TeamStagesFrame::_refreshEntries() {
    constexpr int MostUsual = 8;
    if (!IsShow()) return;
    const Player_Coop* coop = Player_Coop::m_pThis;
    const bool elite = _isElite();
    const int left = coop->GetEntries(m_mode.kind, elite), most = m_mode.stages().GetMostEntries(elite);
    Text("#CanvasTimes.Label", "%d/%d", left, elite ? most : MostUsual);
    Text("#CanvasTimes.LabelCD", FormatTimeWith2Unit(coop->GetWait(m_mode.kind), false));
    // The flag serves as an index: 0 is the pass for usual stages, 1 the one for elite stages. A
    // button to add entries shows only if the player can use that pass and has fewer entries than
    // the most.
    const bool hasPass = left < most && CItemMgr::m_pThis->CanUseItem(CoopPasses[m_mode.kind][elite]);
    Visible({{"#CanvasTimes.LabelCD", !elite && left < most},
             {"#CanvasTimes.LabelTip", elite && left < 1},
             {"#CanvasTimes.ImageAdd1", hasPass && !elite},
             {"#CanvasTimes.ImageAdd2", hasPass && elite}});
}

void TeamStagesFrame::_usePass() { FunctionHelp::WantToDo(Help_Item, CoopPasses[m_mode.kind][_isElite()], this); }

// Checks the team first, then the entries, and only then asks the player to confirm.
void TeamStagesFrame::_enter(bool creates) {
    const T_TeamStage* stage = _stage();
    if (!stage || !CheckCreatJion(stage->Id)) return;
    if (Player_Coop::m_pThis->GetEntries(m_mode.kind, _isElite()) < 1) {
        // Without a usable pass the player is refused with a phrase. With one he is offered its
        // use, and has to press the button again afterwards.
        if (!Refuse(!CItemMgr::m_pThis->CanUseItem(CoopPasses[m_mode.kind][_isElite()]), Phrase::NoEntries)) _usePass();
        return;
    }
    // The id is copied, so the request is for the stage that was checked, even if another is
    // selected by the time the player confirms.
    UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(creates ? m_mode.create : m_mode.join, [=, this, id = stage->Id] {
        const Awaited room(this);  // both buttons wait for the answer
        // Only a request to join can end up in the queue, so creating a room leaves the flag
        // false.
        m_isJoining = !creates;
        m_isLeaving = false;
        creates ? _requestCreate(id) : _requestJoin(id);
        _awaitRoom();
    });
}

// The server may refuse without a word.
void TeamStagesFrame::_awaitRoom() {
    constexpr float Step = 0.05f;
    _refreshButtons();
    if (!Awaited::IsBy(this)) return;
    Get(Bottom)->runAction(
        engine::act::sequence({engine::act::delay(Step), engine::act::call([this] { _awaitRoom(); })}));
}

// ---- the queue

void TeamStagesFrame::_queued(int waiting, int marked) {
    // exchange returns the old value, and the right side of && then reads the new one. So isSame
    // is true only if the player was queued before and still is.
    const bool isSame = std::exchange(m_isQueued, waiting > 0) && m_isQueued;  // a new queue begins without the tick
    _refreshButtons();
    ForEach("#PersonCanvas.Person%d", 0, 3, [&](D_Canvas& person, int n) { person.Visible("PersonImg", n < waiting); });
    SetBattleAuto(isSame && Get("#CanvasBattleAuto.CheckBtn.ImgChk")->isVisible(), marked);
}

// Doesn't wait for the server: the queue disappears at once, and with m_isJoining false,
// _awaitsRoom turns down news that arrives late.
void TeamStagesFrame::_leaveQueue() {
    m_mode.request.cancel();
    m_isJoining = false;
    _queued(0, 0);
}

// The picture of the tick is the only record of this setting; the click and _queued both read it
// back. A negative count changes the tick alone and leaves the persons as they are.
void TeamStagesFrame::SetBattleAuto(bool on, int count) {
    if (!IsShow()) return;
    Visible("#CanvasBattleAuto.CheckBtn.ImgChk", on);
    if (count < 0) return;
    ForEach("#PersonCanvas.Person%d", 0, 3, [&](D_Canvas& person, int n) {
        person.Image("PersonImg", n < count ? "ui/res/teamdungeon/person_s.png" : "ui/res/teamdungeon/person.png");
    });
}

// ---- each second

void TeamStagesFrame::Update(float seconds) {
    if (!IsShow()) return;
    Grey("#DbCanvs.Img", !m_mode.stages().IsDoubleTime(u32(ServerTimeOfDay())));
    Text("#HeroCanvs.Label", FormatTimeWith2Unit(u32(ServerDayLeft()), false));
    if (m_invitesAgain) {
        // Cleared before the refresh, so the button is freed and loses its number in the same
        // pass.
        if (!TimeLeft(m_invitesAgain)) m_invitesAgain = 0;
        _refreshRoomButtons();
    }
    if (m_countDown > 0 && seconds > 0) {
        if (m_countDown < 1) return Visible("#TimeCavas", false);
        // A countdown from 3 starts at 3.5 and shows 3, 2, 1 and 0 as it falls to 0.5; the next
        // tick hides it. The value stays above 0, so inviting and beginning remain disabled until
        // _countDown, _enterRoom or _forgetRoom resets it.
        m_countDown = std::max(m_countDown - seconds, 0.01f);  // only the server ends the countdown
        _beat();
    }
}
