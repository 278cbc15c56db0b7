/*
 * Runs the Sand Table map from entering to leaving. OnEnterForeground asks the server and lets
 * _build raise the ground once the level is known; _open then makes the map ready and shows the
 * hero, the finds and the screen. Update retries _build, hands on waiting messages, drops what has
 * expired and redraws. Messages are held back while CanMsgExcute is false, which m_isReady,
 * m_isMoving and m_newPlots decide together with the scene. Going to the background keeps the
 * scene and the plots, whereas OnExit takes them down.
 */
#include "Classes/Logic/SandTable/PuzzlePlayer.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/STMainFrame.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"

PuzzlePlayer* PuzzlePlayer::Instance() {
    static PuzzlePlayer player;
    return &player;
}

PuzzlePlayer::PuzzlePlayer() : PlayerBase(Player_SandTable) {
    using Self = PuzzlePlayer;
    // A zeroed ChestInfo would name plot 0, the real plot in the middle; -1 means that there is no
    // chest.
    m_chest.plot = -1;
    // Pairs each message number with its handler, so that the cache can hand a saved message back
    // to it.
    m_cache.RegisterHandle(1527, this, &Self::Server_RespSetHeroLineup);
    m_cache.RegisterHandle(2113, this, &Self::Server_RespSandTableInfo);
    m_cache.RegisterHandle(2116, this, &Self::Server_RespSandTableBuildInfo);
    m_cache.RegisterHandle(2117, this, &Self::Server_RespSandTableEvent);
    m_cache.RegisterHandle(2118, this, &Self::Server_RespSandTableEctype);
    m_cache.RegisterHandle(2102, this, &Self::Server_RespSandTablePvpField);
    m_cache.RegisterHandle(2139, this, &Self::Server_RespUpdateAdvancedEvent);
    m_cache.RegisterHandle(2137, this, &Self::Server_RespEventTrigger);
    m_cache.RegisterHandle(2138, this, &Self::Server_RespUpdateChestInfo);
    m_cache.RegisterHandle(2140, this, &Self::Server_RespUpdateShopInfo);
    m_cache.RegisterHandle(2122, this, &Self::Server_RespSandTableBattleResult);
    m_cache.RegisterHandle(2169, this, &Self::Server_RespSandTableossReward);
    NC::AddListener(BossHpChanged, this, &Self::_refreshBossHp);
    NC::AddListener(SessionResumed, this, [this] {  // the answer may be lost, and the screen still waits for the plots
        // Clearing m_isAsked lets _request ask again. Once plots stand the flag is left alone,
        // because the answer has come.
        if (m_fields.empty() && std::exchange(m_isAsked, false)) OnEnterForeground();
    });
}

void PuzzlePlayer::ResetAll() {
    // Cleared before OnExit, which hands out the messages that still wait; they would otherwise be
    // handled in the middle of the reset.
    m_cache.Clear();
    OnExit();
    PlayerBase::ResetAll();
    SetExp(0);
    SetLevel(0);
    m_fields.clear();
    m_isAsked = m_canQuickUp = m_newsWait = false;
    m_openUI = OpenUI_None;
    m_picked = m_fixedPlot = -1;
    m_heroPlot = m_shownLevel = m_stamina = m_boughtStamina = m_battleBuff = m_battleSpell = m_attacks = 0;
    m_staminaTime = m_chestEnd = m_shopEnd = m_attackTime = 0;
    m_builds.clear();
    m_events.clear();
    m_monsters.clear();
    m_pvpFields.clear();
    m_owners.clear();
    m_chest = {};
    m_chest.plot = -1;
    m_shop.clear();
    m_boss = {};
    m_allies.clear();
    m_friends.clear();
    m_friendsMore.clear();
}

// ---- entering and leaving

void PuzzlePlayer::_request() {
    // Repeats InitData until it reports that it is done, before the boss version is read for the
    // request.
    for (int step = 0; !StaticDB_ST::InitData(step);) continue;
    // The main request goes out once until m_isAsked is cleared, the one for the PvP fields on
    // every call.
    if (!std::exchange(m_isAsked, true)) RequestSandTableInfo(StaticDB_ST::GetBossVersion());
    RequestSandTablePvpField(0);
}

void PuzzlePlayer::OnEnterForeground() {
    if (GameLogic::m_pThis->GetState() != State_SandTable) return;
    // Has to be worked out before m_scene is set, since afterwards a missing scene could no longer
    // be noticed.
    const bool isNew = !m_scene || m_fields.empty();
    m_scene = SceneManager::GetInstance()->GetPuzzleScene();
    if (isNew) {
        _request();
        return _build();
    }
    _open();
}

// Its buttons would do nothing while new ground comes up.
static void showButtons(bool visible) {
    if (auto* screen = STMainFrame::m_pThis.Shown()) screen->GetRoot()->GetRoot()->setVisible(visible);
}

// Also does what had to wait while the player was away.
void PuzzlePlayer::_open() {
    // Taken before _showNewLevel, which may add plots of its own and then shows the alert for
    // them. Only plots left over from before start to grow at the end of this method.
    const bool hasMissedPlots = !m_newPlots.empty();
    // _showAll and _showNewLevel return at once while this is false, so it comes first.
    m_isReady = true;
    _bind();
    _placeHero();
    _showAll();
    STMainFrame::m_pThis->Show();
    showButtons(!m_isGrowing);
    // The wish is cleared as it is read, so the boss screen opens for one return to the map only.
    if (std::exchange(m_openUI, OpenUI_None) == OpenUI_Boss) OpenSandTableBoss();
    _showNewLevel();
    if (hasMissedPlots && !STAlertFrame::m_pThis.Shown()) PlayUpgradeSTL();
}

static bool hasGround(const T_STL_PLOT& plot) { return plot.Id < PuzzleMapRegion::Plots && plot.ImgId; }

// Nothing can be shown before the server has told the player's level. Then the ground comes up, beginning with that of
// the first level, what stands on it, kind by kind, and at last the hero.
void PuzzlePlayer::_build() {
    // Update calls this again and again until a level is there. After that, the fields added below
    // make further calls return here.
    if (!m_scene || !m_fields.empty() || !GetLevel()) return;
    GameAIManager::Instance()->setCurrHome(nullptr);
    m_shownLevel = GetLevel();
    // Two passes over the same rows: a plot that needs level 3 is skipped in the first and added
    // in the second.
    for (const bool isFirst : {true, false})
        for (const T_STL_PLOT* plot : StaticDB_ST::GetSTLPlots(m_shownLevel)) {
            if (!hasGround(*plot) || (plot->NeedLv <= 1) != isFirst) continue;
            _addField(*plot);
            m_scene->AddPuzzle(plot->Id, plot->ImgId, true, true);
        }
    m_scene->WhenShown([this] {
        if (m_isReady) return;  // the player has left the map, and come back
        _bind();
        for (int kind = SandTableField::Building; kind <= SandTableField::Function; ++kind)
            for (const auto& [id, field] : m_fields)
                if (field->GetKind() == kind) field->Refresh();
        m_scene->WhenShown([this] {
            if (m_isReady) return;
            // Set before _open, because _reach reads it there to light the first rings one after
            // another.
            m_spreads = true;
            m_scene->LookAt(m_heroPlot, 0.5f);
            _open();  // may lead home, when it closes a store's message
        });
    });
}

SandTableField& PuzzlePlayer::_addField(const T_STL_PLOT& plot) {
    // The slot is filled only if it is new, so a second call for the same plot returns the same
    // field. PlayUpgradeSTL relies on this when it adds the ground and later the house.
    std::unique_ptr<SandTableField>& field = m_fields[plot.Id];
    if (!field) field = std::make_unique<SandTableField>(plot);
    m_region.AddPuzzle(plot.Id, true);
    return *field;
}

void PuzzlePlayer::_bind() {
    for (const auto& [id, field] : m_fields) {
        if (field->GetKind() == field->Building) field->SetBuild(Find(m_builds, id));
        const auto* held = field->GetKind() == field->PvpField ? Find(m_pvpFields, id) : nullptr;
        if (held) field->SetPvpField(held);  // the server may have told only of new fields
        if (field->GetKind() == field->Event) field->SetEvent(Find(m_events, id));
        if (field->GetKind() == field->Monsters) field->SetEvent(Find(m_monsters, id));
    }
}

void PuzzlePlayer::_showAll() {
    if (!m_scene || !m_isReady) return;
    const bool hasChest = m_chest.plot >= 0 && TimeLeft(m_chestEnd);
    for (const auto& [id, field] : m_fields) {
        // The fixed event wins if the chest lies on the same plot. Nothing takes away a find that
        // has expired or moved.
        if (field->HasRoomForFinds())
            field->SetAdvancedEvent(id == m_fixedPlot                ? field->FixedEvent
                                    : hasChest && id == m_chest.plot ? field->Chest
                                                                     : field->Nothing);
        field->Refresh();
    }
    // _placeHero gives up when it gets no figure, so it is tried again with each redraw.
    if (!m_marker) _placeHero();
    _reach();
}

// The plots in the hero's reach light up around the hero: ring by ring when the map opens or energy comes, otherwise at
// once.
void PuzzlePlayer::_reach() {
    using namespace engine::act;
    constexpr int Spreading = 2118;
    if (!m_newPlots.empty()) return;  // they come up first
    const float pause = m_spreads ? 0.1f : 0;
    std::set<int> reached;
    std::vector<engine::IntervalAction*> rings;
    // Stamina is the number of steps: with 3 there are up to four rings, the first being the
    // hero's own plot.
    for (std::vector<int>& ring : m_region.FindArea(m_heroPlot, m_stamina)) {
        reached.insert(ring.begin(), ring.end());
        // Keeps only plots that still have to light up; `reached` has already noted the whole ring
        // for the darkening below.
        std::erase_if(ring, [this](int plot) { return !GetField(plot) || GetField(plot)->CanReach(); });
        if (ring.empty()) continue;
        // The ring is copied, because the loop's vector is gone when the action runs. The fields
        // are looked up again then, as they may have been removed meanwhile.
        rings.push_back(call([this, ring] {
            for (int plot : ring)
                if (SandTableField* field = GetField(plot)) field->SetCanReach(true);
        }));
        // With a pause of 0.1 the third ring to light up follows 0.2 seconds after the first.
        rings.push_back(delay(pause));
    }
    for (const auto& [id, field] : m_fields)
        if (!reached.contains(id)) field->SetCanReach(false);
    NormalMap* map = m_scene->GetMapLayer();
    // An older run could light plots that are now out of reach. What it had not lit yet is part of
    // the new sequence, since those plots still can't be reached by their own flag.
    map->stopActionByTag(Spreading);
    if (!rings.empty()) map->runAction(sequence(rings))->setTag(Spreading);
}

// Hands on all waiting messages, because they are older than those that come next.
static void handOut(PlayerMsgCache& cache) {
    // The count is taken once: a handler may save its message again, and a loop until the cache is
    // empty might not end.
    for (size_t waiting = cache.GetCount(); waiting; --waiting) cache.ProcessMsg();
}

void PuzzlePlayer::OnEnterBackground() {
    _stopMove();
    // False before the messages are handed out, so that Server_RespSetHeroLineup drops its message
    // instead of saving it again.
    m_isReady = false;
    FrameManager::m_pThis->PopFrame(STMainFrame::m_pThis.Shown(), false, true);
    FrameManager::m_pThis->PopFrame(STAlertFrame::m_pThis.Shown(), false, true);
    handOut(m_cache);
}

void PuzzlePlayer::OnExit() {
    if (!m_scene) return;
    _stopMove();
    m_path.clear();
    m_newPlots.clear();
    m_isGrowing = false;
    m_sweepNext = m_picked = -1;
    m_isReady = false;
    // The map finds the node by the marker's address, so it has to go before the marker is freed.
    // The same holds for the buildings and their fields below.
    m_scene->GetMapLayer()->RemoveNodeByData(m_marker.get());
    m_marker = nullptr;
    for (const auto& [id, field] : m_fields) {
        m_scene->RemoveBuilding(field.get());
        field->Forget();
    }
    m_fields.clear();
    m_region.ClearRegionInfo();
    m_scene = nullptr;
    SceneManager::GetInstance()->DeletePuzzleScene();
    // Comes last, when m_scene is null and CanMsgExcute therefore false, so the handlers meet a
    // map that is completely gone.
    handOut(m_cache);
}

void PuzzlePlayer::ReturnHome() {
    if (auto* screen = STMainFrame::m_pThis.Shown()) screen->Close(false);
    if (GameLogic::m_pThis->GetState() == State_SandTable) GameStateMgr::GoHome();
}

// ---- once a second

void PuzzlePlayer::Update(float) {
    _build();
    // CanMsgExcute is asked before each message, because handling one may make the map busy for
    // the next.
    for (size_t waiting = m_cache.GetCount(); waiting && CanMsgExcute(); --waiting)
        m_cache.ProcessMsg();  // some messages are saved again
    // During a walk only the redraw is done; the test below then ends the update, so finds don't
    // expire until the hero has arrived.
    if (m_isMoving) _showAll();
    if (!CanMsgExcute()) return;
    if (!TimeLeft(m_chestEnd)) m_chest.plot = -1;
    if (!TimeLeft(m_shopEnd)) m_shop.clear();
    _showAll();
    if (m_sweepNext >= 0) _sweep();
    if (!STMainFrame::m_pThis.Shown()) return;
    NC::Notify(SandTableChanged);
}

// Null for a plot without a field, also for -1, which GetPicked passes when nothing is picked.
SandTableField* PuzzlePlayer::GetField(int plot) {
    const auto found = m_fields.find(plot);
    return found == m_fields.end() ? nullptr : found->second.get();
}

// ---- a new level

void PuzzlePlayer::_showNewLevel() {
    constexpr int Usual = 1, AfterMoreLevels = 16;
    if (!m_isReady || m_shownLevel >= GetLevel()) return;
    // From shown level 3 to level 5, the plots that need 4 or 5 are queued and grow 16 times as
    // fast; from 3 to 4 they grow at the usual speed. The queue holds back messages until
    // PlayUpgradeSTL empties it.
    for (const T_STL_PLOT* plot : StaticDB_ST::GetSTLPlots(GetLevel()))
        if (plot->NeedLv > m_shownLevel && hasGround(*plot)) m_newPlots.push_back(plot);
    m_growth = GetLevel() > m_shownLevel + 1 ? AfterMoreLevels : Usual;
    m_shownLevel = GetLevel();
    if (!m_newPlots.empty()) STAlertFrame::m_pThis->ShowSTLvlUp();
}

// Plot by plot, each with a look at it. After more than one level the view stays where it is.
void PuzzlePlayer::PlayUpgradeSTL() {
    // Seconds from the beginning of a plot's turn. A plot with a house gets its ground at 0.8 and
    // its house at 1.1, when the next turn begins. At growth 16 that turn takes about 0.07
    // seconds.
    constexpr float Look = 0.5f, Ground = 0.8f, House = 1.1f, Way = 0.4f;
    if (m_newPlots.empty() || m_isGrowing || !m_scene || GameLogic::m_pThis->GetState() != State_SandTable) return;
    m_isGrowing = true;
    showButtons(false);
    float begin = 0;
    const auto at = [&](float seconds, std::function<void()> step) {
        m_scene->After((begin + seconds) / float(m_growth), std::move(step));
    };
    for (const T_STL_PLOT* plot : m_newPlots) {
        const bool hasHouse = plot->Type >= SandTableField::Function;
        if (m_growth == 1) at(Look, [this, plot] { m_scene->LookAt(plot->Id, Way); });
        // The field is added only when its time comes, so the hero can't walk over ground that
        // hasn't appeared.
        at(Ground, [this, plot] {
            _addField(*plot).SetCanReach(true);  // so that it comes in colour
            m_scene->AddPuzzle(plot->Id, plot->ImgId, false, true);
        });
        if (hasHouse) at(House, [this, plot] { _addField(*plot).Refresh(); });
        begin += hasHouse ? House : Ground;
    }
    // `begin` is now the sum of the turns, so this step falls at the end of the last one.
    at(0, [this] {
        m_isGrowing = m_spreads = false;
        showButtons(true);
        const auto isHeld = [](const T_STL_PLOT* plot) { return plot->Type == SandTableField::PvpField; };
        // Emptying m_newPlots has to precede Update, or CanMsgExcute would stay false and the
        // waiting messages would not be handled.
        if (std::ranges::any_of(std::exchange(m_newPlots, {}), isHeld)) RequestSandTablePvpField(1);
        _bind();
        Update(0);
    });
}

// ---- the hero

constexpr u16 Wanderer = 739;  // whoever walks over the sand table goes as he does

// Without a team the wanderer walks, if the table knows him. Otherwise it is the hero whom
// SortHero puts first among those not stationed, taken from the team if there is one.
int PuzzlePlayer::_heroHead() const {
    const CHeroTeamMgr::Team* team = CHeroTeamMgr::m_pThis->GetHeroTeamInfo(1);
    const bool hasTeam = team && !CHeroTeamMgr::m_pThis->IsTeamEmpty(*team);
    if (!hasTeam && StaticDB::GetHeroInfo(Wanderer)) return Wanderer;
    std::vector<const Hero*> heroes;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        if (hero->siteType != Site_Stationed && (!hasTeam || std::ranges::count(*team, int(id))))
            heroes.push_back(hero);
    return heroes.empty() ? Wanderer : (*std::ranges::min_element(heroes, SortHero))->baseId;
}

// The hero shines with the found spell until the next battle.
static void light(INode* figure, int buff) {
    constexpr std::pair<int, int> Lights[] = {{35, 335}, {36, 336}};  // by spell
    // A BuffType of 35 plays effect 335. Without a row for the buff nothing shines.
    const T_ST_BattleBuff* found = StaticDB_ST::GetSTBattleBuffInfo(u32(buff));
    for (const auto& [spell, effect] : Lights)
        if (found && found->BuffType == spell) UIEffectPlayer::GetInstance()->PlayEffect(effect, figure);
}

void PuzzlePlayer::_placeHero() {
    constexpr int Ring = 20328;
    constexpr float Haste = 3, Usual = 220;
    if (!m_scene || m_isMoving) return;
    ActionPlayer* playback = ActionPlayer::GetInstance();
    INode* figure = playback->GetHeroNodeByHeroBaseId(_heroHead(), false);
    // Returning before the old marker is touched keeps the hero who already stands on the map.
    if (!figure) return;
    if (INode* ring = NodeManager::GetInstance()->GetNode(Ring, 1)) {
        ring->Play(0);
        ring->PlayWithoutMap();
        ring->setScale(ring->getScale() * 0.6f);
        figure->addChild(ring, -1);
    }
    light(figure, m_battleBuff);
    // The old figure leaves the map before its marker is replaced, and with that freed, in the
    // next line.
    if (m_marker) m_scene->GetMapLayer()->RemoveNodeByData(m_marker.get());
    m_marker = std::make_unique<GameObject>();
    const T_HeroInfo* wanderer = StaticDB::GetHeroInfo(Wanderer);
    // The wanderer's way of moving counts for whoever is shown, at three times his speed; without
    // his row, type 1 and speed 220 serve.
    playback->Enter(m_scene->GetMapLayer(), figure, m_marker.get(), m_scene->GetCellPosition(m_heroPlot), rand() % 8,
                    wanderer ? wanderer->Move_Type : 1, wanderer ? wanderer->Move_Speed * Haste : Usual);
    // The event belongs to the figure, so each new figure needs it again, or the end of its steps
    // would go unnoticed.
    figure->SetMoveEndEvent({this, &PuzzlePlayer::_onRoleMoveEnd});
}

void PuzzlePlayer::Server_RespSetHeroLineup(MSG_RESP_SETHEROLINEUP* message) {
    if (!m_isReady) return;  // the hero is placed again when the map is shown
    // A hero on the move can't be exchanged, as _placeHero returns during a walk. The saved
    // message comes back through Update.
    CanMsgExcute() ? _placeHero() : m_cache.Save(&message->head);
}
