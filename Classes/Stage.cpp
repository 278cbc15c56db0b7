/*
 * Takes the stage on and off the scene and runs its two polled jobs, loading the game and
 * installing an update. LoadGame and UpdateGame each raise a flag and schedule a job, which asks
 * its manager again until that returns true, then lowers the flag and unschedules itself. onExit
 * leaves the flags alone, so onEnter takes up a job that was cut off. Once loading is done,
 * _loadGame sends the first requests and tells the platform about the account.
 */
#include "Classes/Stage.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_SystemConfig.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "Classes/UI/System/UpdateRewardFrame.h"
#include "localdata/VersionManager.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

using engine::Director;

engine::TimeStamp TimeNow;

// The line-ups that the city and its modes ask for after loading.
static constexpr int LineUpKinds[] = {3, 4, 5, 1, 7, 19, 21, 22, 24, 28, 31, 33, 2, 13, 38};

Stage::Stage() {
    TimeNow = Uptime();
    _resetAllTime();
    // Keys are registered here once, whereas touches come and go with onEnter and onExit.
    Director::instance()->keys().add(this);
}

void Stage::onEnter() {
    Node::onEnter();
    constexpr int BeforeAllScreens = -999;
    Director::instance()->touches().add(this, BeforeAllScreens, false);
    // Read anew before the timers copy it, so that time spent off the scene doesn't look like a
    // long gap.
    TimeNow = Uptime();
    _resetAllTime();
    if (m_loading) schedule({this, &Stage::_loadGame});
    if (m_updating) schedule({this, &Stage::_updateGame});
    schedule({this, &Stage::_repositionSprite});
}

void Stage::onExit() {
    Director::instance()->touches().remove(this);
    unschedule({this, &Stage::_repositionSprite});
    unschedule({this, &Stage::_loadGame});
    unschedule({this, &Stage::_updateGame});
    Node::onExit();
}

// Copies TimeNow, so the caller has to refresh that first. m_connectTime keeps its value.
void Stage::_resetAllTime() {
    m_activityTime = m_frameTime = m_touchTime = m_playerTime = m_aiTime = TimeNow;
    m_keepAlivePending = false;
}

void Stage::LoadGame() {
    if (std::exchange(m_loading, true)) return;
    schedule({this, &Stage::_loadGame});
}

// Sound is stopped even if no loading was under way, but effects without music play on.
void Stage::_stopLoadGame() {
    if (std::exchange(m_loading, false)) unschedule({this, &Stage::_loadGame});
    AudioManager* audio = AudioManager::m_pThis;
    if (!audio->IsMusicPlaying()) return;
    audio->StopAllBackgroundAudio();
    audio->StopAllEffectAudio();
}

void Stage::_loadGame(float) {
    // False means not done yet: the job stays scheduled and asks again.
    if (!GameLogic::m_pThis->LoadGame()) return;
    m_loading = false;
    unschedule({this, &Stage::_loadGame});

    RequestHeroBattleInfo();
    for (int kind : LineUpKinds) RequestLocalTeam(kind);

    PlatformImpl* platform = PlatformImpl::getInstance();
    AuthManager* account = AuthManager::m_pThis;
    const i64 user = GetMainPlayer()->GetUserId();
    auto isBound = [&](E_ThirdAccountBindType kind) {
        return account->getThirdAccountBindStateByType(kind) == Bind_Current;
    };
    platform->loadVideoByAdsScene(3);
    // Has to come before the isBound calls below, which read the state loaded here; the lambda
    // itself reads nothing until it is called.
    account->loadThirdAccountBindStateByLocalInfo();
    platform->onKvoPassportCheckBind(user, account->m_accessKey, isBound(Bind_Passport));
    platform->onCheckBindGameCenter(isBound(Bind_GameCenter) || !account->m_gameCenterId.empty());
    if (!g_VersionReward.empty()) UpdateRewardFrame::m_pThis->sendUpdateRewardRequest();
    platform->checkPushOnlineState(GetTextInfo(39031), 39031);
    platform->signAfterLogin();
    GameLogic::m_pThis->SetIsSelectSkipUpdate(false);
    if (Service::isEdition("childrensPrivacyEditions")) platform->checkCOPPAStatus();
    platform->AdxChannelInfo(static_cast<int>(user));
    platform->RegistSDKUid(static_cast<int>(user));
}

void Stage::UpdateGame() {
    if (std::exchange(m_updating, true)) return;
    schedule({this, &Stage::_updateGame}, 0.5f);
}

void Stage::_updateGame(float) {
    if (!VersionManager::m_pThis->UpdateFile()) return;
    m_updating = false;
    unschedule({this, &Stage::_updateGame});
}

bool Stage::onTouchBegan(engine::Touch* touch) {
    // Noted before the checks, so a touch counts even while the game loads or the effect is
    // switched off.
    m_touchTime = Uptime();
    if (!GameLogic::m_pThis->IsInitFinished() || StaticDB::GetSystemConfig()->TouchViewGridding != 1) return false;
    ActionPlayer::GetInstance()->PlayViewEffect(this, touch->location.x, touch->location.y);
    return true;
}

void Stage::onTouchMoved(engine::Touch* touch) {
    // Only a draw above 28 plays the effect, so that a dragging finger doesn't start one with each
    // move.
    if (randomBetweenInt(30, 1) > 28)
        ActionPlayer::GetInstance()->PlayViewEffect(this, touch->location.x, touch->location.y);
}
