/*
 * Runs the world map from entering it to leaving it and owns its plots, marches, heroes and
 * line-ups. m_phase goes from Outside through Loading to Running, and back to Outside in ResetAll.
 * While loading, _fastUpdate works through the load steps; messages kept in m_cache are handled at
 * the end, when the plots they concern exist. After that two clocks run: _fastUpdate moves marches
 * close to arrival, and Update does the rest.
 */
#include "Classes/Logic/GuildWar/GVGPlayer.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/Tools/Saturate.h"
#include "Classes/Logic/scene/BattlePalacesMap.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/ThornsScene.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/GuildWar/GVGCityProcessFrame.h"
#include "Classes/UI/GuildWar/GVGConsortiaFrame.h"
#include "Classes/UI/GuildWar/GVGExpeditionFrame.h"
#include "Classes/UI/GuildWar/GVGHeroRecoveryFrame.h"
#include "Classes/UI/GuildWar/GVGHeroTeamFrame.h"
#include "Classes/UI/GuildWar/GVGLookFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGMsgInfoFrame.h"
#include "engine/Director.h"
#include "localdata/UserLocalData.h"

// One period of production, in seconds.
constexpr float Hour = 3600;

// The object is created by the first call, which also registers its message handlers.
GVGPlayer* GetGVGPlayer() {
    static GVGPlayer player;
    return &player;
}

static Player_GVG* war() { return Player_GVG::m_pThis; }

// Registered once for the whole run of the program, since the one object outlives each visit to
// the world.
GVGPlayer::GVGPlayer() : PlayerBase(Player_GuildWar) {
    NC::AddListener(SessionResumed, this, &GVGPlayer::_resume);
    m_cache.RegisterHandle(4304, this, &GVGPlayer::Server_RespGVGMapGuildInfo);
    m_cache.RegisterHandle(4325, this, &GVGPlayer::Server_RespGVGMapGuildLotInfo);
    m_cache.RegisterHandle(4305, this, &GVGPlayer::Server_RespGVGMapLotInfo);
    m_cache.RegisterHandle(4306, this, &GVGPlayer::Server_RespGVGMapOtherMarchInfo);
    m_cache.RegisterHandle(4307, this, &GVGPlayer::Server_RespGVGMapMarchInfo);
    m_cache.RegisterHandle(4312, this, &GVGPlayer::Server_RespGVGLotInfo);
    m_cache.RegisterHandle(4336, this, &GVGPlayer::Server_RespGVGSyncData);
    m_cache.RegisterHandle(4337, this, &GVGPlayer::Server_RespGVGSyncGuildData);
    m_cache.RegisterHandle(4349, this, &GVGPlayer::Server_RespGVGMapGuildMemberInfo);
    m_cache.RegisterHandle(4350, this, &GVGPlayer::Server_RespGVGLabelInfo);
    m_cache.RegisterHandle(4367, this, &GVGPlayer::Server_RespThornsMapViewLotInfo);
}

// Everything the server told is dropped: it tells all of it again, and nothing may count twice.
void GVGPlayer::_resume() {
    war()->Resume();
    // The war itself resumes in any phase; only the data below depends on being in the world.
    if (m_phase == Phase_Outside) return;
    m_cache.Clear();  // messages that waited for the loading
    m_askedLots.clear();
    m_isAskingLots = false;
    m_marches.clear();
    m_producing.clear();
    m_pending.clear();
    // The plots survive, so pointers to them stay valid. What they hold back has to go, or old
    // news and marches would be applied after the battle.
    for (auto& [id, lot] : m_lots) lot.ForgetWaiting();
    if (BattlePalacesBaseScene* scene = GetWorldScene()) scene->ClearPaths();
    for (auto& [team, lineup] : m_lineups) lineup.Reset();
    GVGRegion::m_pThis->Reset();  // a server may leave out what it has told since the areas' stamps
    // Comes last, so that the answers meet emptied lists.
    war()->RequestWorld();
}

// Unlike _resume this also destroys the plots, so m_picked, which points to one of them, is reset
// along with them. The phase is left to the callers.
void GVGPlayer::_clear() {
    m_picked = nullptr;
    m_hasSeason = false;
    m_campTime = 0;
    m_production.Clear();
    m_protection = {};
    m_resources.clear();
    m_producing.clear();
    m_pending.clear();
    m_guilds.clear();
    m_members.clear();
    m_labels.clear();
    m_tasks.clear();
    m_applied.clear();
    m_sceneCounts = {};
    m_askedLots.clear();
    m_isAskingLots = false;
    m_lookLines.clear();
    m_marches.clear();
    m_lineups.clear();
    m_heroes.clear();
    m_lots.clear();
    m_cities.clear();
    m_nationCapitals.clear();
    m_cache.Clear();
    GVGRegion::m_pThis->Reset();
}

// Called by the game's state when the player comes home.
void GVGPlayer::ResetAll() {
    // May also be called outside the world; then there is no timer to stop and no scene to delete.
    if (m_phase != Phase_Outside) {
        PlayerBase::ResetAll();
        engine::Director::instance()->scheduler().unschedule(this, {this, &GVGPlayer::_fastUpdate});
        SceneManager* scenes = SceneManager::GetInstance();
        scenes->DeleteThornsScene();  // both, because after a new login nobody knows which world it was
        scenes->DeleteBattlePalacesScene();
    }
    if (auto* notice = GVGMsgInfoFrame::m_pThis.Shown()) notice->Close(false);
    // From here on GetWorldScene returns null, so nothing reaches for the deleted scenes while the
    // data is cleared.
    m_phase = Phase_Outside;
    _clear();
    war()->LeftWorld();
}

// Only leaves the game state; the data is cleared by ResetAll.
void GVGPlayer::ReturnHome() {
    FrameManager::m_pThis->CloseAllFrame();
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state == State_GuildWarWorld || state == State_NationsWorld) GameStateMgr::m_pThis->PopGameState(state);
}

// Null outside the world. Callers also test the result inside it, since the scene may not exist.
BattlePalacesBaseScene* GVGPlayer::GetWorldScene() const {
    if (m_phase == Phase_Outside) return nullptr;
    SceneManager* scenes = SceneManager::GetInstance();
    if (war()->IsGVGThorns()) return scenes->GetThornsScene();
    return scenes->GetBattlePalacesScene();
}

// ---- loading

void GVGPlayer::OnEnterForeground() {
    // A call while the world is loading or running is ignored, which also keeps the timer from
    // being scheduled twice.
    if (m_phase != Phase_Outside) return;
    _clear();
    m_phase = Phase_Loading;
    m_step = 0;
    m_progress = 0;
    engine::Director::instance()->scheduler().schedule(this, {this, &GVGPlayer::_fastUpdate});
}

const std::vector<GVGPlayer::LoadStep>& GVGPlayer::_steps() {
    // The order matters: the tables come first because plots read them when they are created, and
    // the map comes before the plots, which draw into its scene.
    static const std::vector<LoadStep> steps = {&GVGPlayer::_load_StaticDB, &GVGPlayer::_load_Init,
                                                &GVGPlayer::_load_Map, &GVGPlayer::_load_Puzzle, &GVGPlayer::_load_UI};
    return steps;
}

// Does one call per frame. A step that returns false is called again in the next frame with the
// same progress; true moves on and sets the progress back to 0. Completion follows in the frame
// after the last step.
void GVGPlayer::_load() {
    if (m_step == _steps().size()) return _loadComplete();
    if (!(this->*_steps()[m_step])(m_progress)) return;
    ++m_step;
    m_progress = 0;
}

bool GVGPlayer::_load_StaticDB(int& progress) { return war()->GetDB(GVG_Present)->InitData(progress); }

// Takes only heroes that the player has, that have table data and that may fight. A hero already
// in the list keeps its object and is only updated.
void GVGPlayer::_takeHeroes(const std::vector<GVG_HERO_LINE_UP>& entries) {
    for (const GVG_HERO_LINE_UP& entry : entries) {
        const Hero* hero = GetMainPlayer()->GetHeroById(entry.hero);
        if (hero && hero->info && !hero->info->UnFight)
            m_heroes.try_emplace(entry.hero, entry).first->second.SyncData(entry);
    }
}

bool GVGPlayer::_load_Init(int&) {
    _takeHeroes(war()->GetHeroes());
    for (const auto kind : {ULD_GVG_TEAM_NAME, ULD_GVG_POS, ULD_THORNS_POS})
        UserLocalData::s_pInstance->LoadUserLocalData(kind);
    return true;
}

bool GVGPlayer::_load_Map(int&) {
    BattlePalacesBaseScene* scene = GetWorldScene();
    // Counts as done even without a scene; returning false would repeat this step endlessly.
    if (!scene) return true;
    scene->CreateMaps(GetSelfGuildLotID());
    scene->touched = {this, &GVGPlayer::PickUpMapCell};
    return true;
}

bool GVGPlayer::_load_Puzzle(int&) {
    if (war()->IsGVGThorns()) {
        const StaticDB_Thorns* tables = StaticDB_Thorns::m_pThis;
        for (const auto& [id, land] : tables->GetMapEdit_LandList()) {
            // The end is only a hint for the insertion: it affects speed, not the result.
            const GVGLot& lot = m_lots.emplace_hint(m_lots.end(), id, GVGLot(land))->second;
            if (lot.IsCityType(City_Kingdom, City_Duchy)) m_nationCapitals[tables->GetMapEdit_NationValue(id)] = id;
        }
    } else {
        for (const auto& [id, floor] : StaticDB_GVG::m_pThis->GetFloors())
            m_lots.emplace_hint(m_lots.end(), id, GVGLot(floor));
    }
    // Waits until the plots exist, because a building hands its owner and city to its neighbours.
    // Plots that already have a centre are skipped: they carry the building's city row and would
    // otherwise claim surroundings of their own.
    for (auto& [id, lot] : m_lots)
        if (!lot.GetCentreId()) lot.OccupyPerimeter();
    // Teams are numbered from 1 to Teams, and the number is also the key.
    for (u8 team = 1; team <= Teams; ++team) m_lineups.emplace(team, team).first->second.Init();
    return true;
}

bool GVGPlayer::_load_UI(int&) {
    GVGMainFrame::m_pThis->Show();
    return true;
}

void GVGPlayer::_loadComplete() {
    constexpr float FadeOut = 0.3f;
    m_phase = Phase_Running;
    GameAIManager::Instance()->setCurrHome(nullptr);
    InterludeFrame::m_pThis->PlayEnd(FadeOut);
    RequestGVGTaskInfo();
    // A season that came in during the loading was only noted and is handled now, ahead of the
    // waiting messages.
    if (m_hasSeason) Server_RespSeason(war()->GetSeason(GVG_Present));
    while (!m_cache.IsEmpty()) m_cache.ProcessMsg();
}

// ---- time

void GVGPlayer::_fastUpdate(float seconds) {
    // Once loading is over, this timer only serves the marches in their last seconds.
    if (m_phase != Phase_Loading) return _updateMarches(seconds, true);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // Otherwise the session has ended meanwhile.
    if (state == State_GuildWarWorld || state == State_NationsWorld) _load();
}

// Marches that are about to arrive are updated each frame, others once a second.
void GVGPlayer::_updateMarches(float seconds, bool last) {
    constexpr float Last = 2;
    // Works on a copy, because an arrival erases from m_marches and the plots and line-ups it
    // reaches may change the list as well. The copied pointers also keep each march alive until
    // its turn is over.
    std::vector<std::shared_ptr<GVGMapMarch>> due;
    std::ranges::copy_if(m_marches, std::back_inserter(due),
                         [=](const auto& march) { return (march->left < Last) == last; });
    for (const auto& march : due)
        if (march->Update(seconds)) std::erase(m_marches, march);
}

void GVGPlayer::Update(float seconds) {
    // Nothing is counted down before the loading has finished.
    if (m_phase != Phase_Running) return;
    _updateMarches(seconds, false);
    for (auto& [id, lot] : m_lots) lot.Update(seconds);
    for (auto& [id, hero] : m_heroes) hero.Update(seconds);
    GVGRegion::m_pThis->Update(seconds);
    _updateCityRes(seconds);
    _updateCityProcessTime(seconds);
    // While a report is shown the world's time runs on, but its frames are not refreshed.
    if (GameLogic::m_pThis->GetState() == State_GuildWarReport) return;
    GVGMainFrame::m_pThis->Update(seconds);
    GVGExpeditionFrame::m_pThis->Update();
    GVGHeroRecoveryFrame::m_pThis->Update();
    GVGHeroTeamFrame::m_pThis->Update();
    GVGConsortiaFrame::m_pThis->Update();
    GVGLookFrame::m_pThis->Update();
}

void GVGPlayer::_updateCityRes(float seconds) {
    // Goes on only at the moment a running period ends.
    if (m_production.GetRemain() <= 0 || !m_production.IsTimeOut(seconds)) return;
    m_production.Startup(Hour);
    // Cities won during the period wait here and join the producing ones only after the yield has
    // been added below.
    const std::vector<GVGCityInfo> pending = std::exchange(m_pending, {});
    // The sum is made in 64 bits, so it cannot overflow before Saturate limits it.
    for (GVG_RES_TYPE type : {GVGRes_Food, GVGRes_Water, GVGRes_Stone})
        m_resources[type] = Saturate(i64{GetResNum(type)} + GetResAddNum(type));
    for (const GVGCityInfo& made : pending) {
        // A city has one entry: 3 already producing and 2 new ones become a single entry with 5.
        const auto same = std::ranges::find_if(m_producing, [&](const auto& other) { return other.city == made.city; });
        if (same == m_producing.end())
            m_producing.push_back(made);
        else
            same->count = u16(same->count + made.count);
    }
    _updateUIRes();
}

void GVGPlayer::_updateCityProcessTime(float seconds) {
    bool ends = false;
    // The |= makes sure each countdown runs. With || the ones after the first that ends would miss
    // this step.
    for (float& left : m_protection) ends |= CountDown(left, seconds);
    GVGMainFrame::m_pThis->RefreshCityProcessTime();
    GVGCityProcessFrame::m_pThis->RefreshTimeAndState();
    if (!ends) return;
    for (i32 id : m_cities) {
        GVGLot* lot = GetLot(id);
        BattlePalacesBaseScene* scene = GetWorldScene();
        // The effect stays if the plot is protected in its own right, even though the city's time
        // is over.
        if (lot && scene && GetProtection(*lot) <= 0 && lot->GetState() != LotState_Protected)
            scene->RemoveProtectEffect(id);
    }
    if (!war()->IsGVGThorns() || m_protection[2] > 0) return;
    // _occupiedBy answers differently once the gates are open. This may run again when another
    // countdown ends; plots whose occupation is unchanged are then not redrawn, apart from
    // contested ones.
    for (auto& [id, lot] : m_lots)
        if (!lot.GetCentreId()) lot.SyncGuildState();  // the gates are now open
    // SyncGuildState changes only the middle of a building, so the plots around it have to take
    // over its occupation again.
    for (i32 id : m_cities)
        if (GVGLot* lot = GetLot(id); lot && !lot->GetCentreId()) lot->OccupyPerimeter();
}

// ---- the map

void GVGPlayer::PickUpMapCell(int id, int x, int y) {
    GVGLot* lot = GetLot(id);
    // An unknown id leaves the earlier choice in place.
    if (!lot) return;
    m_picked = lot;
    m_pickedPoint = engine::Point(float(x), float(y));
    GVGMainFrame::m_pThis->PickUpMapCell();
}

void GVGPlayer::LocationToLineup(u8 team) {
    const GVGLineup* lineup = GetGVGLineup(team);
    BattlePalacesBaseScene* scene = GetWorldScene();
    if (!lineup || !scene) return;
    // Stopped first, or the view would go on following an earlier march.
    scene->StopFollowKnight();
    if (lineup->IsMoving()) {
        // A moving line-up without a march leaves the view where it is.
        if (lineup->GetMarch()) lineup->GetMarch()->LocationPosition();
    } else if (GetLot(lineup->GetLotId())) {
        scene->LocationFloorId(lineup->GetLotId(), false);
    }
}
