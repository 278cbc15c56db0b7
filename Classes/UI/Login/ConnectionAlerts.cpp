/*
 * Declares the alerts about connection, login and update in one table, which says for each type
 * what it tells and what its buttons do. Texts are given as ids or as functions of the alert's
 * arguments, and the buttons as functions, so building the table during static initialization
 * touches no game object. The small functions above it are the shared answers: load the game
 * again, log in again, ask for an account, open the support page or exit.
 */
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "Classes/UI/System/UpdateWays.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

// Stops what belongs to the running session and saves the chat. Alert_Disconnected and
// Alert_Upgraded use it, and both offer reload afterwards.
static void leaveSession() {
    GameAIManager::Instance()->terminateAI();
    StepManager::m_pThis->ResetAll();
    my<Player_Chat>()->SaveChatList();
}

static void reload() {
    GameLogic::m_pThis->ReloadGame();
    LogInAgain();
}

static void exitGame() { GameLogic::m_pThis->Exit(); }

static void requestAccount() {
    // The connection goes back to idle before a new account is requested.
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);
    GameLogic::m_pThis->RequestKvoIDByGuest();
}

static void openSupport() {
    PlatformImpl* platform = PlatformImpl::getInstance();
    if ((g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English) && !Service::isEdition("editionsWithoutLiveChat"))
        platform->BrowserToJump(g_strLiveChatSupportUrl, true);
    else
        platform->OpenGrowserSkip(g_strSubmitBugUrl, true);
}

static std::string refusal(const T_AlertArguments& a) {
    // With an argument the reason is put into text 554, without one the general text 551 appears.
    return a.count() ? FormatText(GetTextInfo(554), {a[0]}) : GetTextInfo(551);
}

static std::string whyDisconnected(const T_AlertArguments& a) {
    // A text that comes with the alert stands first, then an empty line and the general text.
    return a.text.empty() ? GetTextInfo(551) : a.text + "\n\n" + GetTextInfo(551);
}

static const AlertTypes s_alerts({
    {Alert_Disconnected,
     {.title = 65,
      .look = Alert_Locked,
      .message = whyDisconnected,
      .shown = leaveSession,
      .ok = reload,
      .x = exitGame}},
    {Alert_NoServerConfig, {.text = 551, .look = Alert_Locked, .ok = reload, .x = exitGame}},
    {Alert_NoAccount, {.text = 551, .look = Alert_Locked, .ok = requestAccount, .x = exitGame}},
    {Alert_LoginRefused, {.look = Alert_Locked, .message = refusal, .ok = LogInAgain, .x = exitGame}},
    {Alert_Banned, {.text = 75, .look = Alert_Locked, .ok = openSupport, .x = exitGame}},
    {Alert_Idle, {.text = 17, .title = 18, .button = 19, .look = Alert_Locked, .ok = LogInAgain, .x = exitGame}},
    {Alert_ServerClosed, {.text = 37105, .look = Alert_Locked, .ok = exitGame, .x = exitGame}},
    {Alert_ReconnectCountdown, {.look = Alert_Locked, .ok = reload, .x = exitGame}},
    {Alert_UpdateFailed,
     {.title = 65,
      .look = Alert_XOnly,
      .parameters = 1,
      .message = [](const T_AlertArguments& a) { return GetTextInfo(a[0]); },
      .ok = [] { UpdateFrame::m_pThis->ReLoad(); },
      .x = exitGame}},
    {Alert_RestartForData, {.text = 591, .look = Alert_NoClose, .ok = exitGame}},
    {Alert_Upgraded, {.text = 1729, .button = 1730, .look = Alert_Locked, .shown = leaveSession, .ok = reload}},
});
