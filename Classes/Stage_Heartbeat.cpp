/*
 * Runs the game's work for each frame, from start-up through login to the running session.
 * _repositionSprite leads through the checks in a fixed order, and a check that ends or holds up
 * the session leaves the frame early through _restartTimers. TimeNow is read once near the start
 * and the other methods measure from it, while m_frameTime still holds the last frame until
 * _finishFrame moves it. A lost session sets m_reloadPending or opens an alert, and a later frame
 * logs in again or waits for the player.
 */
#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConnectionHandler.h"
#include "Classes/Net/NetCenter/LoginHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Format.h"
#include "localdata/DownloadRoleResources.h"
#include "map/ActionManager.h"

using engine::Director;

namespace {

// Times in milliseconds.
// after a longer gap the game logs in again, because it was in the background
constexpr double LongestFrameGap = 180'000;
constexpr double LongestIdle = 1'800'000;  // time without a touch
constexpr double LongestLogin = 5'000;     // between the login's messages
constexpr double KeepAlivePeriod = 30'000;
constexpr double Second = 1'000;

// Outside the home city an answer may take twice as long before it counts as silence.
double silenceAllowance() { return GameLogic::m_pThis->GetState() == State_HomeCity ? 10'000 : 20'000; }

bool isAlertShown(std::initializer_list<E_AlertType> types) {
    return std::ranges::any_of(types, [](E_AlertType type) { return AlertFrame::m_pThis->IsShown(type); });
}

}  // namespace

void Stage::SetConnected(bool connected) {
    if (connected) m_connectTime = TimeNow = Uptime();
    m_loginPending = connected;
    ReSetBattleFrameCount();
}

void Stage::_noteActivity() {
    m_activityTime = TimeNow;
    m_keepAlivePending = false;
}

void Stage::SetServerTime(u32 serverTime, u32 value) {
    my<Player>()->SetServerTimeLong(serverTime);
    my<Player>()->SetServerClock(value);
    // A time from the server counts as the answer to the keep-alive request.
    m_keepAlivePending = false;
}

void Stage::_repositionSprite(float dt) {
    if (!g_bFileUtilsInit) return;
    GameLogic* logic = GameLogic::m_pThis;
    if (!logic->IsInitFinished()) {
        logic->DoInit(false);
        return;
    }
    if (_waitsForMakerLogin()) return;

    TimeNow = Uptime();
    if (_isBlockedByAlert() || _logsInAgain()) return _restartTimers();
    // Until this returns true, a frame only moves m_frameTime and the interlude.
    if (!Kq_SAME_NAME::ActionManager::GetInstance()->DoLoadingHeroAction()) return _finishFrame(dt);

    const double gap = TimeNow - m_frameTime;
    double sinceUpdate = 0;  // milliseconds, when the player was updated in this frame
    if (GetMainPlayer()->IsLogined()) {
        if (!_watchConnection(gap)) return _restartTimers();
        sinceUpdate = _updateEachSecond();
        _keepAlive();
        // At speed 0 the battle's updates stop altogether.
        if (m_speedUp) _updateBattle(dt, sinceUpdate);
    }
    if (GetMainPlayer()->IsLogined()) {
        FrameManager::m_pThis->CallBackFrame_CheckShow();
        _checkGuide();
    } else if (_isLoginStuck()) {
        constexpr int NoAnswer = 531;
        const bool isUnanswered = g_pNetClient != nullptr;  // whoever is banned has lost his connection
        GameLogic::m_pThis->ReloadGame();
        if (isUnanswered) ShowMsg(NoAnswer);
        m_reloadPending = true;
        return _restartTimers();
    }

    _countDownReconnect();
    _finishFrame(dt);
    AuthManager::m_pThis->HearbeatBindAccount(dt);
    if (m_listenNet) {
        if (sinceUpdate > 0) NetMessage::Instance()->CheckWeakNet(static_cast<int>(sinceUpdate));
        // A gap of 100 milliseconds gives 3 and one of 400 gives 12, cut to 5; a very short one
        // still gives 1, so the argument is never zero.
        NetMessage::Instance()->NetMessageProcess(std::clamp(static_cast<int>(gap * 30 / 1000), 1, 5));
    }
    FrameManager::m_pThis->LoadFrameData();
}

void Stage::_restartTimers() {
    _resetAllTime();
    _stopLoadGame();
}

void Stage::_finishFrame(float dt) {
    m_frameTime = TimeNow;
    if (m_interlude) InterludeFrame::m_pThis->Update(dt);
}

// Still true in the frame that closes the login, because the pointer was taken before; the rest of
// the frame's work starts with the next one.
bool Stage::_waitsForMakerLogin() {
    BaseFrame* login = FrameManager::m_pThis->GetShown("KvoLoginFrame");
    if (login && g_bVelkit_Inited) {
        login->Close(false);
        GameLogic::m_pThis->SetGameState(State_Login);
    }
    return login;
}

bool Stage::_isBlockedByAlert() {
    return isAlertShown({Alert_Disconnected, Alert_NoServerConfig, Alert_LoginRefused, Alert_Idle});
}

bool Stage::_logsInAgain() {
    // The flag waits until no alert is open and is cleared before connecting, so one reload leads
    // to one login.
    if (!m_reloadPending || AlertFrame::m_pThis->IsShow()) return false;
    m_reloadPending = false;
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->ConnectLoginSrv();
    return true;
}

// False when the session has ended.
bool Stage::_watchConnection(double gap) {
    GameLogic* logic = GameLogic::m_pThis;
    // After such a gap, m_reloadPending lets _logsInAgain connect without the player's help; the
    // two endings below open an alert instead, which _isBlockedByAlert waits on.
    if (gap >= LongestFrameGap) {
        NetMessage::Instance()->SendRest();
        logic->ReloadGame();
        m_reloadPending = true;
        return false;
    }
    // Silence is measured from the keep-alive request. The length of this frame's gap is added,
    // because answers that came during it may still be unread: after a gap of 3 seconds in the
    // home city it takes 13.
    const bool silent = m_keepAlivePending && TimeNow - m_activityTime >= gap + silenceAllowance();
    if (silent && g_GameSrvConnetState != GameSrv_Reconnecting) {
        // Only with g_WeakNetSwitch on and the state still connected does the session live on;
        // _noteActivity then starts a new wait.
        if (!g_WeakNetSwitch || g_GameSrvConnetState != GameSrv_Connected) {
            logic->ReloadGame();
            logic->SetConSrvStep(ConSrv_Idle, true);
            AlertFrame::m_pThis->Show(Alert_Disconnected, true);
            return false;
        }
        RespConnectClose(nullptr);
        _noteActivity();
    }
    if (TimeNow - m_touchTime >= LongestIdle) {
        NetMessage::Instance()->CloseConnect();
        logic->ReloadGame();
        logic->SetConSrvStep(ConSrv_Idle, true);
        AlertFrame::m_pThis->Show(Alert_Idle, true);
        return false;
    }
    return true;
}

// The whole seconds since the last update, in milliseconds, or 0 when it isn't due yet. The rest counts with the next.
double Stage::_updateEachSecond() {
    if (randomBetweenInt(100, 1) >= 95) DownloadRoleResources::m_pThis->Update();

    // For 2,300 milliseconds gone, m_playerTime moves by 2 seconds and 2,000 is returned; setting
    // it to TimeNow would lose the other 300.
    const double since = TimeNow - m_playerTime;
    if (since < Second) return 0;
    const int seconds = static_cast<int>(since / Second);
    m_playerTime.seconds += seconds;
    _updatePlayer(static_cast<float>(seconds));
    VideoFileManager::m_pThis->RequestReupload();
    return seconds * Second;
}

void Stage::_updatePlayer(float seconds) {
    my<Player>()->Update(seconds);
    if (const auto update = StateViews::Of(GameLogic::m_pThis->GetState()).update) update(seconds);
}

void Stage::_keepAlive() {
    if (TimeNow - m_activityTime >= KeepAlivePeriod) CheckAlive();
}

void Stage::CheckAlive() {
    const bool isReconnecting =
        g_GameSrvConnetState == GameSrv_Connecting || g_GameSrvConnetState == GameSrv_Reconnecting;
    // The order matters: while reconnecting, the flag stays untouched. Otherwise the exchange sets
    // it and tells whether a request is already waiting for its answer, so there is one at a time.
    if (isReconnecting || std::exchange(m_keepAlivePending, true)) return;
    RequestActive();
    // From here _watchConnection counts the silence.
    m_activityTime = TimeNow;
}

// True in the home city and in the alliance's city.
static bool isPlacingBuilding() {
    SceneManager* scenes = SceneManager::GetInstance();
    return scenes->GetSelfScene()->IsOnBuilding() ||
           (GetConsortiaPlayer()->IsLoaded() && scenes->GetConsortiaScene(ConsortiaScene::Map)->IsOnBuilding());
}

void Stage::CheckNotify(bool request) {
    const bool impossible = g_bDoShowFrame || !GetMainPlayer()->IsLogined() || isPlacingBuilding();
    m_guideCheckFrames = 0;
    // A call with false, or at a moment when no check is possible, also cancels an earlier
    // request.
    m_guideCheckPending = request && !impossible;
}

// The check runs five frames after the request, so that all screens have opened.
void Stage::_checkGuide() {
    if (!m_guideCheckPending) return;
    StepManager* guide = StepManager::m_pThis;
    const bool cancelled = g_bDoShowFrame || guide->IsGuide();
    // A cancelled request is dropped at once, and one that meets a pop-up on its fifth frame is
    // dropped too, not put off.
    if (!cancelled && ++m_guideCheckFrames < 5) return;
    m_guideCheckPending = false;
    m_guideCheckFrames = 0;
    if (cancelled || FrameManager::m_pThis->IsShowPop()) return;
    guide->checkStep(false);
    my<Player_Notify>()->CheckNotify();
    guide->checkDelayStep();
}

bool Stage::_isLoginStuck() {
    const double gap = TimeNow - m_frameTime;  // after a pause, the answers that have come meanwhile are still unread
    _resetAllTime();
    // After a pause of 8 seconds the login has 13 seconds from the connection, not 5.
    if (!m_loginPending || AlertFrame::m_pThis->IsShow() || TimeNow - m_connectTime <= gap + LongestLogin) return false;
    // Cleared so that one connection is reported once; SetConnected sets it again.
    m_loginPending = false;
    ReSetBattleFrameCount();
    return true;
}

void Stage::_countDownReconnect() {
    if (!g_btReConnectTime || !isAlertShown({Alert_ReconnectCountdown})) return;
    if (!HasPassed(Second, g_ReConnectWaitTime)) return;
    AlertFrame* alert = AlertFrame::m_pThis;
    // The count falls by one a second; at zero the button is freed, and the first test above ends
    // the countdown.
    if (--g_btReConnectTime == 0) {
        alert->SetGrayBtn(false);
        alert->SetTip(GetTextInfo(551));
        alert->SetBtnLabel(GetTextInfo(1));
        return;
    }
    alert->SetTip(GetTextInfo(31639));
    alert->SetBtnLabel(engine::format("%s(%d)", GetTextInfo(1), g_btReConnectTime).c_str());
    g_ReConnectWaitTime = Director::instance()->now();
}
