/*
 * Runs the home's main screen: it shows the city map and hands much of its work to a replaceable
 * set of panels, m_panels. Events registered in the constructor, and FrameManager's calls as
 * screens open and close above it, refresh or reset those panels. Server messages fill
 * m_functions, whose times Update() counts down even while the screen is hidden. Achievements and
 * rises in nobility play at once if nothing is in the way; otherwise they wait in m_celebrations,
 * from which each AchievementsToPlay event takes at most one.
 */
#include "Classes/UI/Common/GameFrame.h"

#include "Classes/DBC/StaticDB_GuideHelp.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Friends/MAIN_CHAT_ITEM.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyle1.h"
#include "Classes/UI/System/VkInvitesFrame.h"
#include "map/ModifyableMap.h"
#include "uitoolkit/D_Frame.h"

// The listeners are in place before the layout is loaded, so handlers such as ResetAll() and
// UpdatePlayerInfoData() check for a root or a shown screen first.
GameFrame::GameFrame() : PlayerInfoFrame("main.xml") {
    NC::AddListener(MainScreenReset, this, &GameFrame::ResetAll);
    NC::AddListener(PlayerDataChanged, this, &GameFrame::UpdatePlayerInfoData);
    NC::AddListener(MainScreenControlsReset, this, &GameFrame::ResetControl);
    NC::AddListener(AchievementsToPlay, this, &GameFrame::CheckPlayAchievementTask);
    NC::AddListener(NobilityRisen, this, &GameFrame::NobilityUpLevel);
    NC::AddListener(MainScreenStyleWanted, this, &GameFrame::ChangeUIStyle);
    NC::AddListener(AchievementReached, this, &GameFrame::AchievementTaskCompleted);
    NC::AddListener({FriendsChanged, FriendRequestsChanged, InvitableFriendsChanged}, this,
                    &GameFrame::OnCMD_ReflashTipRoom);
    NC::AddListener({RoomInvitationsChanged, DefenceInvitationsChanged, BattleInvitationsChanged}, this,
                    &GameFrame::_reflashInviteTips);
}

// ---- showing

void GameFrame::_initUI() {
    // FrameManager::_arrangeDepths() knows a full screen by the depth -1 and starts counting the
    // pop-ups above it from 0 again.
    GetRoot()->ZOrder(-1);
    ChangeUIStyle(UIStyle_Normal);
}

void GameFrame::_setText() {
    if (m_panels) m_panels->SetText();
}

void GameFrame::Show() {
    const bool isFirst = !GetRoot();
    PlayerInfoFrame::Show();
    // The updates below need a shown screen: UpdatePlayerInfoData() drops whatever comes while it
    // is hidden, and these calls make up for that.
    if (!IsShow()) return;
    _showCityMap(true);
    if (m_panels) m_panels->InitShow();
    for (int kind : {2, 4, 1, 3, 5, 27, 10}) UpdatePlayerInfoData(E_UpdatePlayerType(kind), false);
    if (isFirst) RequestActive();
    ResetControl();
    StaticDB::GuideHelpTypeInfoByType(1);  // loads the table now, not when the first help opens
}

void GameFrame::Close(bool) {
    if (!IsShow()) return;
    const FrameManager* screens = FrameManager::m_pThis;
    ChatFrame* chat = ChatFrame::m_pThis.existing();
    const int chatIndex = screens->GetFrameIndex(chat);
    // Places count from the top, so a chat lying directly on this screen has 0 when this one has
    // 1. Without the test for -1, a chat outside the stack would seem to lie on a main screen at
    // place 0.
    if (chatIndex != -1 && screens->GetFrameIndex(this) == chatIndex + 1) chat->Close(true);
    if (m_panels) m_panels->Close(true);
    VkInvitesFrame::m_pThis->Close(false);
    PlayerInfoFrame::Close(false);
}

D_Control* GameFrame::GetControl(std::string_view path) {
    D_Control* own = PlayerInfoFrame::GetControl(path);
    return own || !m_panels ? own : m_panels->GetControl(path);
}

void GameFrame::ScreenOffsetChanged(int left, int right) {
    PlayerInfoFrame::ScreenOffsetChanged(left, right);
    if (m_panels) m_panels->ScreenOffsetChanged(left, right);
}

void GameFrame::_showCityMap(bool show) {
    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    if (city && city->GetMapLayer()) city->GetMapLayer()->setVisible(show);
}

// A full screen above may have closed this one, so it is shown anew; under a mere pop-up only the
// panels need to know. The result false ends the walk in FrameManager::PopFrame(), so screens
// further below aren't told.
bool GameFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    if (!IsShow())
        Show();
    else if (m_panels)
        m_panels->RiseToTop(above, popped);
    const BaseFrame* top = FrameManager::m_pThis->GetTopFrame();
    const bool isUnderChat = top == ChatFrame::m_pThis.existing() && FrameManager::m_pThis->GetFrameIndex(this) == 1;
    // The main screen takes input under the chat too. Showing the chat afterwards doesn't undo
    // this, as FrameManager sends no FallToBottom() to the screen directly below a chat.
    SetEnabled(_isTop() || isUnderChat);
    if (_isTop()) ChatFrame::m_pThis->Show();
    return false;
}

bool GameFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    const bool wasShown = IsShow();
    const bool isPopUp = PlayerInfoFrame::FallToBottom(above, pushed);
    // The map goes only if this very call hid the screen. Under a pop-up the screen stays shown
    // and the city remains visible behind it.
    if (wasShown && !IsShow()) _showCityMap(false);
    return isPopUp;
}

// ---- buttons and panels

void GameFrame::ChangeUIStyle(E_GameFrame_UIStyle style) {
    // A style of 0 is turned into UIStyle_Normal only after this test, so asking for 0 builds new
    // panels even if the normal ones are in use.
    if (m_style && style == m_style) return;
    m_style = style ? style : UIStyle_Normal;
    const bool replaces = m_panels;
    if (replaces) {
        m_panels->Close(true);
        // Being invisible is the mark by which _removeReplacedPanels() finds the old panels in a
        // later Update(); until then they stay in the canvas.
        if (m_panels->GetRoot()) m_panels->GetRoot()->GetRoot()->setVisible(false);
        m_panelsReplaced = true;
    }
    m_panels = new MainUIStyle1;
    m_panels->SetGameFrame(this);
    AppendSubFrame(m_panels, Get<D_Canvas>("#MainUIStyle"), -1);
    // The first panels get this call from Show(), but replacements arrive when that has already
    // run.
    if (replaces) m_panels->InitShow();
    ResetControl();
    static const std::vector<MAIN_CHAT_ITEM> noChat;
    if (replaces) NC::Notify(ChatLinesArrived, &noChat, true);
    NC::Notify(MainScreenCompleted);
}

// Takes out every invisible control of the canvas, not just the old panels, so nothing else in it
// should be hidden while a replacement is pending. The loop runs over a copy because
// RemoveControl() changes the list.
void GameFrame::_removeReplacedPanels() {
    auto* canvas = Get<D_Canvas>("#MainUIStyle");
    if (!std::exchange(m_panelsReplaced, false) || !canvas) return;
    for (D_Control* control : std::vector(canvas->GetControls()))
        if (!control->isVisible()) canvas->RemoveControl(control);
}

// FrameManager also triggers this when another screen, notices aside, opens while the main screen
// is shown.
void GameFrame::ResetControl() {
    if (!GetRoot()) return;
    ShowRes(false);
    if (m_panels) m_panels->ResetControl();
}

void GameFrame::ResetAll() {
    if (!GetRoot()) return;
    if (m_panels) m_panels->ResetAll();
    ChatFrame::m_pThis->ResetAll();
    m_celebrations.clear();
    m_functions.clear();
}

void GameFrame::TriggerAttackButton() {
    if (m_panels) m_panels->TriggerAttackButton();
}

void GameFrame::OnCMD_ReflashTipRoom() {
    if (m_panels) m_panels->RefreshTip(Tip_Friends, 0);
}

void GameFrame::_reflashInviteTips() {
    if (m_panels) m_panels->RefreshTip(Tip_Invitations, 0);
}

void GameFrame::UpdatePlayerInfoData(E_UpdatePlayerType kind, bool flag) {
    if (!IsShow()) return;
    PlayerInfoFrame::UpdatePlayerInfoData(kind, flag);
    if (m_panels) m_panels->UpdatePlayerInfoData(kind, flag);
}

void GameFrame::Update(float seconds) {
    // Comes before the test for a shown screen, so that the functions' times go on under a full
    // screen.
    const bool hasClosed = _updateFunctionStateTimes(seconds);
    if (!IsShow()) return;
    _removeReplacedPanels();
    if (!m_panels) return;
    m_panels->Update(seconds);
    if (hasClosed) m_panels->ActivitiesButtonRefresh();
}

// ---- the server's functions

void GameFrame::Server_RespFunctionState(const char* message) {
    for (MsgFunctionState state : reinterpret_cast<const MSG_RESP_FUNCTION_STATE*>(message)->states()) {
        if (!state.type) continue;
        // A new message replaces the old state and restarts its countdown. The float keeps the
        // fractions of a second that the whole number in the state can't hold.
        m_functions[state.type] = {state, float(state.seconds)};
        if (state.type == Function_BestOfThree) my<Player_Best3>()->RefreshTiem(float(state.seconds));
    }
}

bool GameFrame::_updateFunctionStateTimes(float seconds) {
    bool hasClosed = false;
    for (auto& [type, function] : m_functions) {
        MsgFunctionState& state = function.state;
        if (type == Function_Emergency) {
            // For this type, seconds is a moment in server time and not a duration, so it is
            // compared and never counted down.
            if (state.seconds <= ServerNow()) state.open = 0;
            continue;
        }
        if (function.left <= 0) continue;
        // With 2.4 left, a frame of 0.5 leaves 1.9, reported as 2. With 0.3 left it stops at 0,
        // which closes the function; the test above then skips it, so each closing is reported
        // once. A function that arrives with 0 seconds isn't counted and keeps its open value.
        function.left = std::max(function.left - seconds, 0.f);
        state.seconds = u32(std::ceil(function.left));
        if (state.seconds) continue;
        state.open = 0;
        hasClosed = true;
    }
    return hasClosed;
}

MsgFunctionState* GameFrame::GetFunctionByIndex(E_FUNCTION_TYPE type) {
    const auto function = m_functions.find(type);
    // The pointer leads into m_functions and must not be kept beyond ResetAll(), which empties it.
    return function == m_functions.end() ? nullptr : &function->second.state;
}

bool GameFrame::IsOpenTeamActivity(E_FUNCTION_TYPE type) {
    const MsgFunctionState* state = GetFunctionByIndex(type);
    return state && state->open == 1;
}

void GameFrame::Server_TeamActivityClose(const MSG_RESP_FUNCTIONON_STUTUS* message) {
    if (!message->closed) return;
    if (message->activity == Function_TeamDefend) TeamDefendFrame::m_pThis->RespInitdailyData();
    if (message->activity == Function_TeamDungeon) TeamDungeonFrame::m_pThis->RespInitdailyData();
}

// ---- celebrations

bool GameFrame::_mayCelebrate() {
    // Includes the test for m_panels on which _celebrate() relies, so call that only after this
    // has returned true.
    return IsShow() && m_panels && !StepManager::m_pThis->IsGuide() && !FrameManager::m_pThis->IsShowPop();
}

// One number holds both kinds: task 200 is stored as 200, nobility level 3 as -3. The i16 has room
// for every u8 task.
void GameFrame::_celebrate(i16 celebration) {
    if (celebration < 0)
        m_panels->PlayNobilityChangeCompleted(i8(-celebration));
    else
        m_panels->PlayAchievementTaskCompleted(u8(celebration));
}

void GameFrame::AchievementTaskCompleted(u8 task) {
    if (_mayCelebrate())
        _celebrate(task);
    else if (std::ranges::count(m_celebrations, task) == 0)
        m_celebrations.push_back(task);
}

void GameFrame::NobilityUpLevel(char level) {
    // A rise also waits for a running nobility effect, and unlike tasks, equal levels are queued
    // each time.
    if (_mayCelebrate() && !m_panels->IsNobilityEffectPlaying())
        _celebrate(i16(-level));
    else
        m_celebrations.push_back(i16(-level));
}

void GameFrame::CheckPlayAchievementTask() {
    if (!IsShow()) return;
    if (m_celebrations.empty()) {
        if (m_panels) m_panels->RefreshTip(Tip_Achievements, -1);
    } else if (_mayCelebrate()) {
        const i16 next = m_celebrations.front();
        // Removed before it plays, so that a call leading back here would find the next one. The
        // rest wait for further events.
        m_celebrations.erase(m_celebrations.begin());
        _celebrate(next);
    }
}
