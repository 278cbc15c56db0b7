/*
 * Takes the client from the login to the home city through a queue of steps, one slice per call,
 * so that the screen keeps moving. _initLoad clears what a former session left and queues the
 * first steps; RegisterLoad adds further ones in front of Load_End. LoadGame runs the front step
 * until it reports that it is done, and _finishLoading enters the city once Load_End has come to
 * the front. Steps run in the order of their registration, not of their numbers, and share the
 * bar's position in m_loadProgress.
 */
#include <chrono>

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/StaticDB.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Login/LoadFrame.h"
#include "Classes/UI/Login/NoticeVersionFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/System/GuardianVerificationFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "map/NormalMap.h"
#include "platform/ChannelEventMgr.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

// The city is shown without life or buildings until its buildings have come.
static void clearHomeCity() {
    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    GameAIManager::Instance()->terminateAI();
    city->ResetAll();
    if (city->GetMapLayer()) city->GetMapLayer()->ShowMapNode();
    SceneManager::GetInstance()->DeleteBattleScene();
}

void GameLogic::_initLoad() {
    StepManager::m_pThis->ResetAll();
    if (SceneManager::GetInstance()->GetSelfScene()->GetMapLayer()) clearHomeCity();

    FrameManager* screens = FrameManager::m_pThis;
    const BaseFrame* bottom = screens->GetBottomFrame();
    // With the login or loading screen at the bottom, the open screens stay; with any other,
    // everything is closed.
    if (bottom && bottom != screens->GetShown("LoginFrame") && bottom != screens->GetShown("LoadFrame"))
        screens->CloseAllFrame();
    if (InterludeFrame* curtain = InterludeFrame::m_pThis.Shown()) curtain->Close(false);
    if (auto* video = VideoLoadingFrame::m_pThis.existing()) video->closeFrame();

    my<Player>()->Init();
    GetChoosePlayer()->ResetAll();
    GetDungePlayer()->ResetAll();
    GetPuzzlePlayer()->ResetAll();
    GetConsortiaPlayer()->ResetAll();
    GetBattleWatchPlayer()->ResetAll();
    GameStateMgr::m_pThis->Init();
    Best3RacingFrame::m_pThis->SetIsInit(false);
    ItemBatchSecondFrame::m_pThis->ResetForLogin();
    _nodeObjectCacheClear();

    // Makes the next LoadGame begin with its idle first call again. Steps left from a load that
    // was broken off have to go before new ones are registered, or they would run first.
    m_loadStarted = false;
    m_loadSteps.clear();
    _showLoadProgress(0);
    ShopFrame::m_pThis->RefreshAll();
    ChannelEventMgr::getInstance();

    // The last argument is the step's total in the units that its progress counts. LoadGame uses
    // it only to move the bar; the step's return value decides when it is done.
    RegisterLoad(Load_Tables, {this, &GameLogic::_load_StaticDB}, StaticDB::m_nRegistCount);
    RegisterLoad(Load_SdkState, {this, &GameLogic::_load_CheckKVOSDKState}, 1);
    RegisterLoad(Load_Guardian, {this, &GameLogic::_load_CheckGuardianVerification}, 1);
    RegisterLoad(Load_Screens, {this, &GameLogic::_load_UI}, 6);
    if (!g_bIsVNRealname) return;
    // With 0, _load_Check asks anew instead of taking the result of an earlier login.
    g_VnRealName = 0;
    RegisterLoad(Load_RealName, {this, &GameLogic::_load_Check}, 1);
}

void GameLogic::RegisterLoad(E_LoadSetup step, LoadStep run, int total) {
    if (step > Load_End) return;
    // A step that is registered late still runs before the last one.
    const auto insert = [this](const Loading& loading) {
        m_loadSteps.insert(std::ranges::find(m_loadSteps, Load_End, &Loading::step), loading);
    };
    // The map has to be loaded before the buildings, so its step is queued ahead of them unless
    // one is waiting already. Only the queue is looked at: a map step that has finished no longer
    // counts.
    if (step == Load_Buildings && std::ranges::count(m_loadSteps, Load_HomeMap, &Loading::step) == 0) {
        SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
        const int mapUnits = city->Init(7);
        clearHomeCity();
        insert({Load_HomeMap, {city, &SelfScene::LoadMap}, 0, mapUnits});
    }
    // As long as Load_End isn't queued, the search yields the end of the queue and the step is
    // appended.
    insert({step, run, 0, total});
}

bool GameLogic::LoadGame() {
    // The first call does no work, so that a long step doesn't hold up the first frame of the bar.
    if (!std::exchange(m_loadStarted, true)) {
        m_loadProgress = 0;
        return false;
    }
    if (m_loadSteps.empty()) {
        _showLoadProgress(m_loadProgress);
        return false;  // the account's data are still to come
    }
    // Load_End is only a mark: the callback registered with it is not called.
    if (m_loadSteps.front().step == Load_End) return _finishLoading();

    // Runs as many steps as fit into a frame. A step that has to wait is tried again in the next frame.
    using Clock = std::chrono::steady_clock;
    constexpr std::chrono::milliseconds Frame(30);
    constexpr float WorthOfAStep = 10;  // of the bar's 100
    const auto start = Clock::now();
    // The clock is read only between two runs, so a single long run can take more than the 30 ms.
    for (bool waits = false; !waits && Clock::now() - start < Frame;) {
        if (m_loadSteps.empty() || m_loadSteps.front().step == Load_End) break;
        Loading& loading = m_loadSteps.front();
        const int before = loading.progress;
        const bool done = loading.run(loading.progress);
        const int gained = loading.progress - before;
        // A step with a total of 6 that gains 3 units moves the bar by 3 * 10 / 6 = 5. The lower
        // limit of 1 prevents a division by zero.
        m_loadProgress += gained * WorthOfAStep / static_cast<float>(std::max(loading.total, 1));
        // An unfinished step that has gained something gets another turn in the same slice;
        // without a gain it ends the slice.
        waits = !done && !gained;
        if (done) m_loadSteps.pop_front();
    }
    _showLoadProgress(m_loadProgress);
    return false;
}

// Whether the terms have changed stands in the role, which comes last: no step before could know it.
static bool hasConsent() {
    // versionNotice is looked at only outside the guardian editions, and only a value of 1 leads
    // to the notice.
    if (Service::isEdition("guardianEditions") || my<Player_Role>()->GetRole().versionNotice != 1) return true;
    return NoticeVersionFrame::m_pThis->checkShow();
}

bool GameLogic::_finishLoading() {
    if (!hasConsent()) return false;
    // If the bar stands at 70, this call sets it to 100 and returns false; the next one finds it
    // full and enters the city. Consent is asked for first, so the bar doesn't fill up while the
    // player still has to answer.
    const bool wasFull = m_loadProgress >= 100;
    _showLoadProgress(100);
    if (!wasFull) return false;  // shows the full bar for one frame
    GameAIManager* walkers = GameAIManager::Instance();
    walkers->SetPlayer(GetMainPlayer());
    walkers->setCurrHome(GetMainPlayer());
    walkers->initNPC();
    send<1016, 8>(unanswered);
    SetGameState(State_HomeCity);
    return true;
}

void GameLogic::_showLoadProgress(float percent) {
    // The exact value is kept for further sums, while the screen gets it cut to a whole number:
    // 57.5 is shown as 57.
    m_loadProgress = percent;
    if (LoadFrame::m_pThis.existing()) LoadFrame::m_pThis->SetProgressCur(static_cast<int>(percent));
}

bool GameLogic::_load_StaticDB(int& progress) {
    // InitData moves the progress itself. The shop's configuration waits until the tables are
    // complete.
    if (!StaticDB::InitData(progress)) return false;
    ShopFrame::m_pThis->LoadConfig();
    return true;
}

bool GameLogic::_load_CheckKVOSDKState(int&) {
    // The progress is left alone here, so waiting ends LoadGame's slice, and finishing adds
    // nothing to the bar.
    if (!PlatformImpl::getInstance()->checkKvoCompleteState()) return false;
    PlatformImpl::getInstance()->onKvoSDKFunctionInit(std::to_string(GetMainPlayer()->GetUserId()),
                                                      AuthManager::m_pThis->m_accessKey);
    return true;
}

bool GameLogic::_load_CheckGuardianVerification(int&) {
    return !Service::isEdition("guardianEditions") || GuardianVerificationFrame::m_pThis->checkShow();
}

bool GameLogic::_load_UI(int& progress) { return FrameManager::m_pThis->LoadGameUI(progress); }

bool GameLogic::_load_Check(int&) {
    if (!g_bIsVNRealname) return true;
    // A state of 0 asks again on each call, 1 lets the loading go on, and another value holds the
    // step without a further request.
    if (!g_VnRealName) AuthManager::m_pThis->CheckRealName(false);
    return g_VnRealName == 1;
}
