/*
 * Moves the game from one state to another and clears away what the last one left. A change goes
 * through fixed stages: it is checked, the old state's hook runs, the new scene goes on the stage,
 * the screens open, and only then are opponents, battlefields and cached objects disposed of. The
 * stages share the current and the previous state, and a flag that refuses further changes while
 * screens open. A change can be cut short by closing the game or by a return to the login, which
 * is itself a change of state.
 */
#include "Classes/Auth/AuthManager.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/Battle/OpposingSide.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StateView.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/WorldBoss/WorldBossOnePlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/Net/NetCenter/EmergencyBossHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"
#include "battle/BattleMode.h"
#include "engine/Sprite.h"
#include "localdata/DownloadResources.h"
#include "localdata/VersionManager.h"
#include "map/ActionManager.h"
#include "map/NormalMap.h"
#include "platform/OfferWall.h"
#include "platform/PlatformImpl.h"

namespace {

enum Music : u16 { Music_Home = 1, Music_Battle = 148, Music_Loading = 149 };

// The threshold comes from version_prompt in the server's configuration. A game of exactly that
// version isn't outdated.
bool isOutdated() {
    return Version_StrToInt(VersionManager::m_pThis->GetVersion()) <
           Version_StrToInt(VersionManager::m_pThis->m_promptVersion);
}

}  // namespace

// Only Way_Map and Way_Home have music of their own; every other way gets the battle music.
void PlayMusic(E_WayIn way) {
    if (way == Way_Map) return AudioManager::m_pThis->PlaySceneSkinBackground();
    AudioManager::m_pThis->PlayBackground(way == Way_Home ? Music_Home : Music_Battle, true);
}

// A null scene, or one without a map layer, adds nothing. EnterScene() relies on this and then
// leaves the stage empty.
void AddScene(IScene* scene, int tag) {
    engine::Node* map = scene ? scene->GetMapLayer() : nullptr;
    if (!map) return;
    map->setTag(tag);
    Stage::m_pThis->addChild(map);
}

void EnterScene(IScene* scene, E_WayIn way, int tag) {
    if (way == Way_Items) PlayerFestival::m_pThis->CleanFestivalBattleItemEvent();
    // The comparison depends on the order of E_WayIn: Way_Curtain and the ways after it end the
    // interlude. existing() is asked first, so that nothing is played if there is no such frame.
    if (way >= Way_Curtain && InterludeFrame::m_pThis.existing()) InterludeFrame::m_pThis->PlayEnd(0.3f);
    PlayMusic(way);
    // The stage is emptied before the new map is added, or the map would be removed along with the
    // old ones.
    Stage::m_pThis->removeAllChildren();
    AddScene(scene, tag);
}

// The answer follows m_state, so while a state is being entered it still concerns the old one,
// unless the new state is marked isKnownEarly.
PlayerBase* GameLogic::GetBattlePlayer() {
    switch (BattleMode::Of(m_state).opponent) {
        case Opponent_Watched:
            return GetBattleWatchPlayer();
        case Opponent_Dungeon:
            return GetDungePlayer();
        default:
            return GetChoosePlayer();
    }
}

// False means that the change was refused or that the state is already current, in which case only
// the screens are told again. True doesn't promise that the game is now in this state: it is also
// returned when the game is closed or the session starts again.
bool GameLogic::SetGameState(E_Game_State state) {
    if (state == State_None) return false;
    if (m_showsState) return false;  // otherwise a dialog under the state's new screens could lead to yet another state
    if (state == m_state) {
        FrameManager::m_pThis->SetGameState(state);
        return false;
    }
    // The server may ask for other states meanwhile, but loading can only lead into the city, or back.
    constexpr std::array afterLoading{State_HomeCity, State_Login, State_Update, State_MakerLogin};
    if (m_state == State_Loading && !std::ranges::count(afterLoading, state)) return false;
    // An empty list counts as not loaded, and testing for it first keeps front() from being called
    // on it. The city can be reached from loading only when Load_End is the next step; from other
    // states this isn't asked.
    const bool isLoaded = !m_loadSteps.empty() && m_loadSteps.front().step == Load_End;
    if (m_state == State_Loading && state == State_HomeCity && !isLoaded) return false;
    // Looked up before m_state changes, because wasLeft is still needed after the new state has
    // taken over.
    const StateView& left = StateViews::Of(m_state);
    if (left.leave) left.leave();
    // For these states the enter hook and GetBattlePlayer() already have to see the new state
    // while the scene is built.
    if (StateViews::Of(state).isKnownEarly) m_previousState = std::exchange(m_state, state);
    if (!_enterState(state)) return true;

    m_previousState = std::exchange(m_state, state);
    // The flag covers only the opening of the screens. If it were still set during _settleState(),
    // the return to the login that _settleHomeCity() may start would be refused.
    m_showsState = true;
    FrameManager::m_pThis->SetGameState(state);
    m_showsState = false;
    if (left.wasLeft) left.wasLeft(state);
    // The session has started again and SetGameState() has been called for the login meanwhile, so
    // the steps below would act for a state that may be over.
    if (!_settleState(state)) return true;

    // The guide and the notifications are left out in these states. Elsewhere a running guide
    // takes precedence, and notifications wait while a pop-up is shown.
    constexpr std::array withoutGuide{State_MakerLogin, State_Login, State_Loading, State_5, State_14, State_Update};
    if (std::ranges::count(withoutGuide, state) == 0) {
        StepManager::m_pThis->checkStep(true);
        if (StepManager::m_pThis->IsGuide())
            SceneManager::GetInstance()->GetSelfScene()->Reshow();
        else if (!FrameManager::m_pThis->IsShowPop())
            DoCheckNotify(true);
    }
    Stage::m_pThis->ResetAITime();
    DownloadResources::m_pThis->ChkHintExitGame(0);
    return true;
}

// False: the game is closed instead.
bool GameLogic::_enterState(E_Game_State state) {
    Stage* stage = Stage::m_pThis;
    SceneManager* scenes = SceneManager::GetInstance();
    const StateView& view = StateViews::Of(state);
    if (view.enter) view.enter();
    // With Way_Own no scene is put on the stage here; the stage is then left to the state's enter
    // hook and the cases below.
    if (view.way != Way_Own) EnterScene(scenes->GetScene(view.scene, view.map), view.way);
    switch (state) {
        case State_Visit:
        case State_DefensiveBattle:
        case State_HeroTrial:
        case State_WorldBossBattle:
            if (scenes->GetBattleScene()) scenes->GetBattleScene()->HideDefenseView(2, false);
            break;
        case State_Login:
            NetMessage::Instance()->CloseConnect();
            AudioManager::m_pThis->StopAllBackgroundAudio();
            StepManager::m_pThis->ResetAll();
            break;
        case State_Loading:
            DeleteUnusedScreens();
            _initLoad();
            AudioManager::m_pThis->PlayBackground(Music_Loading, false);
            stage->LoadGame();
            break;
        case State_HomeCity:
            GameStateMgr::m_pThis->Init();  // because some battles return home on another way
            stage->SetSpeedUp(1, false);
            stage->ReSetBattleFrameCount();
            // A version below the prompt may not enter the city, except with a test configuration.
            // Returning false keeps SetGameState() from opening the city's screens after Exit().
            if (m_testConfiguration || !isOutdated()) break;
            Exit();
            return false;
        case State_Update:
            stage->removeAllChildren();
            break;
        default:
            break;
    }
    return true;
}

// Ends what modes leave behind: opponents, worlds and battlefields. Otherwise some of them couldn't be entered again.
static void endModes() {
    SceneManager* scenes = SceneManager::GetInstance();
    LeaveOpponent(GetChoosePlayer());
    GetChoosePlayer()->SetAttacked(false);
    GetDungePlayer()->ResetAll();
    // The battle scene is only reset here. The callers delete it afterwards, in the city not
    // before the stage has let go of its children.
    if (IScene* battle = scenes->GetBattleScene()) battle->ResetAll();
    GetPuzzlePlayer()->OnExit();
    GetBattleWatchPlayer()->ResetAll();
    GetGVGPlayer()->ResetAll();
    scenes->DeleteTowerDefenceScene();
    scenes->DeleteUnearthlyBattleScene();
    scenes->DeleteEnemyGates();
    scenes->DeleteTerritorialDisputeMainScene();
    scenes->DeleteTerritorialDisputeScene();
    my<Player>()->ClearBattleObj();
    GameBattlePlayer::Instance()->Reset();
}

// What follows when the state's screens are open. False: the session starts again.
bool GameLogic::_settleState(E_Game_State state) {
    switch (state) {
        case State_HomeCity:
            return _settleHomeCity();
        case State_AllianceDomain:
            // This has to precede DeleteBattleScene(), since it resets that scene. No home is
            // current in the domain, whereas _settleHomeCity() sets the player's own.
            endModes();
            SceneManager::GetInstance()->DeleteBattleScene();
            GameAIManager::Instance()->setCurrHome(nullptr);
            _nodeObjectCacheClear();
            return true;
        case State_TeamDefendHall:
            // Only the scene goes; endModes() isn't called, so the opponents aren't reset on
            // entering the hall.
            SceneManager::GetInstance()->DeleteBattleScene();
            return true;
        default:
            BattleNoticeFrame::m_pThis->DoHide();
            return true;
    }
}

bool GameLogic::_settleHomeCity() {
    Player* player = my<Player>();
    SceneManager* scenes = SceneManager::GetInstance();

    endModes();
    GetConsortiaPlayer()->ResetAll();
    GameAIManager::Instance()->setCurrHome(player);
    SelfScene* city = scenes->GetSelfScene();
    city->LetGo(false);  // each window that closes brings back a picked building's buttons
    const int skin = player->GetSceneSkinId();
    // A skin of -1 means that there is none to apply. The map is changed only if it differs, and
    // before AddScene() below, which fetches the map layer anew.
    if (skin != -1 && city->GetMapLayer() && city->GetMapLayer()->GetMapId() != skin) city->ChangeMap(skin, true);
    AudioManager::m_pThis->PlaySceneSkinBackground();
    // The stage is emptied before the battle scene is deleted, so that no map of that scene is
    // still on it. This takes the city's map off too, hence AddScene().
    Stage::m_pThis->removeAllChildren();
    scenes->DeleteBattleScene();
    AddScene(city);
    _nodeObjectCacheClear();
    ActionSoundPlayer::m_pThis->ClearAllSound();
    player->ReflashAllBuildingTip();
    city->UpdateAllTip();

    // While this alert is shown, the city isn't kept: the player is logged out, and ReloadGame()
    // leads to the login. False tells SetGameState() to stop there.
    if (AlertFrame::m_pThis->IsShown(Alert_AccountChanged)) {
        PlatformImpl::getInstance()->Logout();
        ReloadGame();
        SetConSrvStep(ConSrv_Idle, true);
        return false;
    }
    scenes->DeleteWorldBossOneScene();
    WorldBossOneBattleFrame::m_pThis->ClearData();
    GetWorldBossOnePlayer()->ResetAll();
    // By now the battle scenes are deleted, so their images can count as unused. Straight after
    // loading this is skipped, or images that were just loaded could be dropped before their first
    // use.
    if ((g_bLowConfig || g_RemoveUnusedTextures) && m_previousState != State_Loading) {
        engine::SpriteFrameCache::instance()->removeUnused();
        engine::TextureCache::instance()->removeUnused();
        RequestRespEmergencyTrigger(0);
    }
    // The city's map is visible only together with GameFrame.
    if (city->GetMapLayer()) city->GetMapLayer()->setVisible(FrameManager::m_pThis->GetShown("GameFrame"));
    return true;
}

// Brings the session back to the login from any state but State_Update. The player and the
// connection are marked as offline before the scenes are deleted and the state changes. The city's
// own scene isn't among those deleted.
void GameLogic::ReloadGame() {
    if (m_state == State_Update) return;
    GetMainPlayer()->SetLogined(false);
    _initLoad();
    Stage::m_pThis->SetConnected(false);
    AuthManager::m_pThis->m_operation = Account_Idle;

    SceneManager* scenes = SceneManager::GetInstance();
    scenes->DeleteArenaScene();
    scenes->DeleteBattleScene();
    scenes->DeleteEditScene();
    scenes->DeletePuzzleScene();
    scenes->DeleteTerritoryScene();
    scenes->DeleteConsortiaScene();
    scenes->DeleteUnearthlyBattleScene();
    scenes->DeleteTDBaseScene();
    scenes->DeleteEnemyGates();

    SetGameState(State_Login);
    ResetTapJoyStatus();
    Kq_SAME_NAME::ActionManager::GetInstance()->ReloadConfig();
}

// The cache takes over the object's disposal: it is destroyed when the city or the alliance domain
// is next settled. Push each object only once, since the list isn't checked for duplicates.
void GameLogic::PushNodeObjectCache(GameObject* object) {
    if (object) m_nodeObjects.push_back(object);
}

void GameLogic::_nodeObjectCacheClear() {
    // The member is emptied before the loop starts, so an object pushed during the destruction
    // goes into the new list and doesn't disturb this one.
    for (GameObject* object : std::exchange(m_nodeObjects, {})) GameObjectManager::m_pThis->DestoryObject(object);
}
