/*
 * Sets the game up when the engine starts it, and saves and halts it when it leaves the screen.
 * applicationDidFinishLaunching fills the device globals, has gameInit build the interface in a
 * new scene, and then hands that scene to the Director. Entering the background halts drawing and
 * sound once the settings are written; entering the foreground undoes the halt.
 */
#include "Classes/AppDelegate.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "Classes/UI/System/UpdateFrame.h"
#include "engine/Audio.h"
#include "engine/UserDefaults.h"
#include "localdata/LocalFileManager.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_UI.h"

using engine::Director;

static void gameInit(engine::Scene* scene) {
    _openLocalFile();
    LocalFileManager::s_pInstance->LoadHomeLayoutFile();
    D_UI::m_pThis->Init(scene);
    PlayerGuide::m_pThis->Init(scene);
    if (!AssetsManagerEx::getVersion().empty()) UpdateFrame::m_pThis->Init();
}

AppDelegate::~AppDelegate() {
    AudioManager::m_pThis.Release();
    engine::Audio::instance()->end();
}

bool AppDelegate::applicationDidFinishLaunching() {
    Director* director = Director::instance();
    // phones choose their first login server at random, so that not all ask the same one
    srand(director->now().microseconds);
    director->setShowStatistics(g_bFPSSwitch);
    // The 1.0 keeps the division in floating point: 30 frames give an interval of about 0.033
    // seconds, where a whole-number 1 / 30 would give 0.
    director->setAnimationInterval(1.0 / g_iConfigFps);

    engine::Scene* scene = engine::Scene::create();
    scene->addChild(Stage::m_pThis);

    PlatformImpl* platform = PlatformImpl::getInstance();
    g_strDeviceSysVersion = platform->MobileVersion();
    g_strDeviceInfo = platform->MobileInfo();
    g_nDeviceKernelVersion = platform->MobileKernelVersion();

    gameInit(scene);
    director->runWithScene(scene);
    return true;
}

// The system may end the game in the background without another word.
void AppDelegate::applicationDidEnterBackground() {
    UnearthlyBattleFrame::m_pThis->Pause();
    NetMessage::Instance()->DoRequestActive();
    // Saving comes before the flush, so that whatever SaveLocalFile leaves with UserDefaults is
    // written out too.
    SaveLocalFile();
    engine::UserDefaults::instance()->flush();
    Director::instance()->pause();
    Director::instance()->stopAnimation();
    engine::Audio::instance()->suspend();
}

void AppDelegate::applicationWillEnterForeground() {
    Director::instance()->resume();
    Director::instance()->startAnimation();
    engine::Audio::instance()->resume();
    // exchange clears the flag as it reads it, so one trip to the browser gives one notice.
    if (std::exchange(isAtBrowser, false)) PlatformImpl::getInstance()->WebColosedNotice();
}
