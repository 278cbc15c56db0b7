// Entering the Domain, the alliance's city, and leaving it.
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"

#include "Classes/DBC/StaticDB_Consortia.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Alliance/Player_Domain.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/scene/ConsortiaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Alliance/ConsortiaResearchFrame.h"
#include "Classes/UI/AllianceCity/CD_BuildingShopFrame.h"
#include "Classes/UI/AllianceCity/CD_GuildDefendFrame.h"
#include "Classes/UI/AllianceCity/CD_HeroFrame.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Director.h"

static bool isHere() { return GameLogic::m_pThis->GetState() == State_AllianceDomain; }
static engine::Scheduler& scheduler() { return engine::Director::instance()->scheduler(); }

ConsortiaPlayer* ConsortiaPlayer::Instance() {
    static ConsortiaPlayer player;
    return &player;
}

bool ConsortiaPlayer::IsMember() { return GetConsortiaMySelf()->IsIn(); }
MSG_RESP_CONSORTIAMYSELF* ConsortiaPlayer::GetConsortiaMySelf() { return GetMainPlayer()->GetConsortiaMySelf(); }

// Keeps no copy of the record: GetConsortiaMySelf reads the main player's, so the argument is
// ignored and this only redraws what shows the alliance's data. Before loading is complete it does
// nothing.
void ConsortiaPlayer::SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF*) {
    if (!IsLoaded()) return;
    UpdateDomainBuilding();
    if (auto* main = CD_MainFrame::m_pThis.Shown()) main->Refresh();
    CD_BuildingShopFrame::m_pThis->Refresh();
    if (auto* defence = CD_GuildDefendFrame::m_pThis.Shown()) defence->Refresh();
}

// ---- loading: one step a frame, some over many frames

const std::array<ConsortiaPlayer::Step, 4> ConsortiaPlayer::Steps{
    &ConsortiaPlayer::_load_StaticDB, &ConsortiaPlayer::_load_Delay, &ConsortiaPlayer::_load_Building,
    &ConsortiaPlayer::_load_UI};

void ConsortiaPlayer::_beginLoading() {
    // Step and counter start from zero, so a loading that was broken off halfway begins again with
    // the first step.
    m_state = Load_Running;
    m_step = 0;
    m_counter = 0;
    scheduler().schedule(this, {this, &ConsortiaPlayer::_loadGame});
}

void ConsortiaPlayer::_stopLoading() {
    scheduler().unschedule(this, {this, &ConsortiaPlayer::_loadGame});
    // A caller that wants another state must set it after this call, as _loadComplete and
    // OnEnterBackground do.
    m_state = Load_Idle;
}

void ConsortiaPlayer::_loadGame(float) {
    if (m_state != Load_Running) return;
    if (m_step == Steps.size()) return _loadComplete();
    const Step step = Steps[m_step];
    // A step that returns false is called again in the next frame and keeps its counter. One that
    // returns true hands over to the next step with the counter at 0. _load_Delay, for example,
    // returns false nine times and true at the tenth call. After the last step, one more call
    // finishes the loading.
    if (!(this->*step)()) return;
    ++m_step;
    m_counter = 0;
}

bool ConsortiaPlayer::_load_StaticDB() { return StaticDB_Consortia::InitData(m_counter); }

bool ConsortiaPlayer::_load_Delay() {
    constexpr int Frames = 10;
    return ++m_counter == Frames;
}

// Waits until the server has told the buildings. Heroes are loaded first, because they stand at buildings.
bool ConsortiaPlayer::_load_Building() {
    if (m_buildings.empty()) return false;
    for (const auto& entry : m_heroEntries) _createHero(entry);
    for (const auto& entry : m_buildings) _create(entry);
    return true;
}

bool ConsortiaPlayer::_load_UI() {
    if (BaseFrame* battle = FrameManager::m_pThis->GetShown("CD_GuildDefendBattleFrame")) battle->Close(true);
    FrameManager::m_pThis->ShowAtBottom(CD_MainFrame::m_pThis);
    for (E_Guide story : {Guide_AllianceShop, Guide_AllianceRecruit, Guide_AllianceHero, Guide_AllianceDefend})
        StepManager::m_pThis->PushGuideDelayCheck(story);
    return true;
}

void ConsortiaPlayer::_loadComplete() {
    _stopLoading();
    // Must be set before UpdateDomainBuilding, which shows no banner until IsLoaded is true.
    m_state = Load_Done;
    // On this return the city already counts as loaded, but the banner, the hero sites and the
    // current home are not set here.
    if (InterludeFrame::m_pThis->CheckIsBack()) return;
    InterludeFrame::m_pThis->PlayEnd(0.3f);
    UpdateDomainBuilding();
    auto* scene = SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map);
    for (const auto& [id, building] : GetBuildingList()) scene->UpdateHeroSiteSpace(building);
    CD_BuildingShopFrame::m_pThis->RefreshBuildNum();
    GameAIManager::Instance()->setCurrHome(this);
}

// ---- entering

void ConsortiaPlayer::GoToDomain(const MSG_RESP_CONSORTIAMYSELF* own) {
    // A missing record, a player without an alliance, one who is already there and one in an
    // attack mode are all turned away without a message.
    if (!own || !own->IsIn() || isHere() || my<Player_Attack>()->GetAttackMode()) return;
    SetUserId(::GetUserId());
    FrameManager::m_pThis->PopToMain();  // what is still open later lies over the Domain
    InterludeFrame::m_pThis->PlayStart(0, nullptr);
    _beginLoading();
    // The answer may take many frames. Meanwhile the loading gets as far as _load_Building and
    // waits there for SetDomainBuildinfo.
    RequestDomainBuildingInfo(own->consortiaId);
    GameLogic::m_pThis->SetGameState(State_AllianceDomain);
}

// Brings back a city that OnEnterBackground stored away. Nothing is asked of the server: heroes
// and buildings come from Player_Domain. When there are no buildings, it returns before the game
// state changes.
bool ConsortiaPlayer::OnEnterForeground() {
    if (m_state != Load_StoredAway || !IsMember()) return false;
    SetUserId(::GetUserId());
    m_heroEntries = my<Player_Domain>()->GetGuildHeroInfo();
    m_buildings = my<Player_Domain>()->GetDomainBuildingData();
    if (m_buildings.empty()) return false;
    GameLogic::m_pThis->SetGameState(State_AllianceDomain);
    _beginLoading();
    constexpr int MostSteps = 1000;
    // Runs the loading steps at once instead of one a frame. The delay takes 10 passes, buildings,
    // screens and completion one each, and the static data as many as it needs. If the limit is
    // reached first, the scheduled _loadGame does the rest frame by frame.
    for (int i = 0; i < MostSteps && m_state == Load_Running; ++i) _loadGame(0);
    return true;
}

// ---- leaving

void ConsortiaPlayer::OnEnterBackground() {
    // A second call must not reach ResetAll: the state would become Load_Idle, and
    // OnEnterForeground would refuse to bring the city back.
    if (m_state == Load_StoredAway) return;
    // Read before ResetAll, which clears the state. A city that was still loading isn't stored
    // away.
    const bool isComplete = IsLoaded();
    ResetAll();
    if (isComplete) m_state = Load_StoredAway;
}

void ConsortiaPlayer::ResetAll() {
    // Comes before _stopLoading, which overwrites Load_Done. The home is set only at the end of
    // loading, so only then is there one to take back.
    if (m_state == Load_Done) GameAIManager::Instance()->setCurrHome(nullptr);
    _stopLoading();  // first, because other code asking for the scene would make a new one
    SceneManager::GetInstance()->DeleteConsortiaScene();
    PlayerBase::ResetAll();
    m_isAwaited = false;
    m_heroEntries.clear();
    m_buildings.clear();
    // The moves hold bare pointers to buildings and must not outlive them. The battle's own data
    // stays, and ClearGuildDefendBattle drops it.
    m_moves.clear();
}

void ConsortiaPlayer::ReturnHome() {
    if (!isHere()) return;
    // Also closes the windows over these screens; otherwise they would reopen the screens at home.
    for (const char* name : {"ConsortiaNewMainFrame", "CD_MainFrame"})
        FrameManager::m_pThis->PopFrame(Screens::Existing(name), true, true);
    ClearGuildDefendBattle();
    GameLogic::m_pThis->SetGameState(State_HomeCity);
}

// A player who leaves the alliance can't stay. A battle for the city ends by itself.
static const OnConsortiaNews s_out({News_Out},
                                   [](const MSG_RESP_CONSORTIACHATBRO&) { GetConsortiaPlayer()->ReturnHome(); });

// The buttons of the selected building depend on who leads the alliance.
static const OnConsortiaNews s_leader({News_Leader}, [](const MSG_RESP_CONSORTIACHATBRO&) {
    if (auto* main = CD_MainFrame::m_pThis.Shown()) main->RefreshTipBtn(false);
});

// Updates the alliance's data that the city shows.
static const OnConsortiaNews s_any({News_Any}, [](const MSG_RESP_CONSORTIACHATBRO&) {
    GetConsortiaPlayer()->SetConsortiaMySelf(GetMainPlayer()->GetConsortiaMySelf());
});

// ---- while the player is there

void ConsortiaPlayer::Update(float seconds) {
    // The scene is asked for only while the player is there, because asking may create it.
    auto* scene = isHere() ? SceneManager::GetInstance()->GetConsortiaScene(ConsortiaScene::Map) : nullptr;
    for (const auto& [id, building] : GetBuildingList()) {
        building->Update(seconds);
        if (!IsLoaded() || !scene) continue;
        // Marking the building idle at once makes this a single request for each finished job.
        // Otherwise one would go out every frame until the server answers.
        if (!building->idle && building->spareTime == 0) {
            building->idle = true;
            RequestDomainCheckBuilding(id);
        }
        scene->UpdateBuildingProgress(building);
    }
    if (!IsLoaded()) return;
    if (auto* research = ConsortiaResearchFrame::m_pThis.Shown()) research->Update(seconds);
    if (auto* main = CD_MainFrame::m_pThis.Shown()) main->Update(seconds);
    if (auto* heroes = CD_HeroFrame::m_pThis.Shown()) heroes->Update(seconds);
}
