/*
 * Leads the player through the alliances' war over forts, with m_world as the state on which the
 * rest depends. GotoTerritoryWorld asks the server for entry, while TerritoryLoader calls Load in
 * each frame until the entry answer, the map, its tiles and the line-ups are there. World_Loading
 * then becomes World_OnMap, which changes to World_Away while the line-ups are open. Update counts
 * the rounds and marches down, and server messages change the forts that the map shows.
 * _clearTerritoryWorld sets World_None, so code that wants World_Over must set it afterwards.
 */
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/AllianceCity/CD_MainFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"
#include "Classes/UI/Forts/TerritoryFormationFrame.h"
#include "Classes/UI/Forts/TerritoryFrame.h"
#include "Classes/UI/Forts/TerritoryHelpFrame.h"
#include "Classes/UI/Forts/TerritoryItemInfoFrame.h"
#include "Classes/UI/Forts/TerritoryRankNewFrame.h"
#include "Classes/UI/Forts/TerritoryRankRewardFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "engine/Director.h"
#include "engine/Sprite.h"
#include "localdata/PushConfig.h"

constexpr float RoundLength = 1800, Fade = 0.3f;

static const AtLogin s_clear([] { *ConsortiaTerritoryMgr::m_pThis = {}; });
static const AtResume s_resume([] { ConsortiaTerritoryMgr::m_pThis->Resume(); });
static const OnConsortiaNews s_out({News_Out}, [](const auto&) { ConsortiaTerritoryMgr::m_pThis->LeaveAlliance(); });
static const EachSecond s_update([](float seconds) { ConsortiaTerritoryMgr::m_pThis->Update(seconds); });

// Runs a loading step in each frame, behind the curtain.
struct TerritoryLoader : engine::Ref {
    void Start() { engine::Director::instance()->scheduler().schedule(this, {this, &TerritoryLoader::Step}); }
    void Step(float) {
        // Load returns true while it wants another frame. False ends the loading, whether it is
        // done or given up.
        if (!ConsortiaTerritoryMgr::m_pThis->Load())
            engine::Director::instance()->scheduler().unschedule(this, {this, &TerritoryLoader::Step});
    }
};
static Single<TerritoryLoader> s_loader;

u32 ConsortiaTerritoryMgr::GetConsortiaID() const {
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer() ? GetMainPlayer()->GetConsortiaMySelf() : nullptr;
    return alliance && alliance->IsIn() ? u32(alliance->consortiaId) : 0;
}

// ---- time

void ConsortiaTerritoryMgr::MyRequestTerritoryTime() {
    // Only one request is under way at a time: m_asksTime stays set until the answer comes.
    if (!std::exchange(m_asksTime, true)) RequestTerritoryTime();
}

void ConsortiaTerritoryMgr::Server_RespTerritoryTime(const MSG_RESP_TERRITORY_TIME* message) {
    constexpr int Opens = 38929, Begins = 38931;
    m_asksTime = false;
    m_time = *message;
    m_countdown = float(std::max<u32>(m_time.seconds, 1));
    if (m_time.stage == Territory_None) PushConfig::UpdatePushConfigPush(Push_Territory, false);
    if (m_time.stage == Territory_Enrolling) PushMessage(Push_Territory, Opens, true);
    if (m_time.stage == Territory_Running) PushMessage(Push_TerritoryEnd, Begins, true);
}

void ConsortiaTerritoryMgr::Update(float seconds) {
    if (!GetConsortiaID() || !m_time.isThere) return;
    m_countdown = std::max(m_countdown - seconds, 0.f);
    if (_isRunning()) _updateWorld(seconds);
}

void ConsortiaTerritoryMgr::_updateWorld(float seconds) {
    m_roundTime -= seconds;
    // When a round before the last runs out, the next one gets its 1800 seconds. After the last
    // the war is over, and m_round becomes Rounds + 1, past each real round.
    if (m_roundTime <= 0 && m_round < Rounds) {
        ++m_round;
        m_roundTime = RoundLength;
        _revive();
    } else if (m_roundTime <= 0) {
        m_roundTime = m_countdown = 0;
        m_world = World_Over;
        m_round = Rounds + 1;
    }
    for (float& march : m_marches) march = std::max(march - seconds, 0.f);
    _checkFortInfoUpdate(seconds);
    // A timer at 0 is switched off. One that runs out here is set to 10 before the check, so that
    // what the check itself may write to it stays.
    if (m_watch.untilCheck > 0 && (m_watch.untilCheck -= seconds) <= 0) {
        m_watch.untilCheck = 10;
        _checkTerritoryBattleStatus();
    }
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->Update(seconds);
    if (auto* heroes = TerritoryFormationFrame::m_pThis.Shown()) heroes->Update(seconds);
}

// ---- coming and going

// The Domain has a main screen of its own, which must be opened again.
static void turnBack() {
    InterludeFrame::m_pThis->PlayEnd(Fade);
    if (GameLogic::m_pThis->GetState() == State_AllianceDomain) CD_MainFrame::m_pThis->Show();
}

void ConsortiaTerritoryMgr::GotoTerritoryWorld() {
    // Without the curtain nobody waits for the answer any more.
    if (m_asksEntry && InterludeFrame::m_pThis.Shown()) return;
    // Clearing sets World_None, so the next call takes the branch that draws the curtain and
    // starts the loader. m_asksEntry is set only after this, since clearing resets it.
    _clearTerritoryWorld();
    OnTYEnterForeground();
    m_asksEntry = true;
    RequestTerritoryEnter();
}

void ConsortiaTerritoryMgr::OnTYEnterForeground() {
    // A world that is loading or on the map needs nothing. World_Over only turns into World_None
    // here, so it takes another call to load the map anew.
    if (m_world == World_None) {
        InterludeFrame::m_pThis->PlayStart(0, nullptr);
        m_world = World_Loading;
        s_loader->Start();
    } else if (m_world == World_Away) {
        m_world = World_OnMap;
        TerritoryFrame::m_pThis->Show();
    } else if (m_world == World_Over) {
        _clearTerritoryWorld();
        _resetWatch();
    }
}

void ConsortiaTerritoryMgr::GotoTerritoryFormation() {
    _resetWatch();  // otherwise the next fight would begin over the line-ups
    if (m_world == World_OnMap) m_world = World_Away;
    GameStateMgr::m_pThis->PushGameState(State_TerritoryFormation);
}

void ConsortiaTerritoryMgr::ExitTerritory() {
    // Clearing leaves World_None, so this way out ends at the check below. Only a war that is over
    // has its screens closed here.
    if (m_world == World_OnMap) {
        RequestTerritoryExit();
        _clearTerritoryWorld();
        _resetWatch();
    }
    if (m_world != World_Over) return;
    _clearTerritoryWorld();
    _resetWatch();
    // Set again because clearing made it World_None, in which OnTYEnterForeground would load the
    // map once more.
    m_world = World_Over;
    const auto close = [](auto* frame, bool animated) {
        if (frame) frame->Close(animated);
    };
    close(TerritoryFormationFrame::m_pThis.Shown(), true);
    close(TerritoryHelpFrame::m_pThis.Shown(), true);
    close(TerritoryRankNewFrame::m_pThis.Shown(), true);
    close(TerritoryRankRewardFrame::m_pThis.Shown(), true);
    close(ItemInfoPopFrame::m_pThis.Shown(), false);
    close(TerritoryFrame::m_pThis.Shown(), true);
    close(TerritoryBattleWatchFrame::m_pThis.Shown(), false);
}

// The player leaves the forts' battlefield, from any of its screens.
void ConsortiaTerritoryMgr::_leaveBattlefield() {
    for (const char* screen : {"TerritoryFormationFrame", "TerritoryBattleWatchFrame", "TerritoryFrame"})
        FrameManager::m_pThis->PopFrame(Screens::Existing(screen), true, true);
    const E_Game_State state = GameLogic::m_pThis->GetState();
    if (state != State_TerritoryFormation && state != State_TerritoryWatch) return;
    GameStateMgr::m_pThis->PopGameState(state);
    // The map would have opened the main screen, but was itself covered.
    if (GameLogic::m_pThis->GetState() == State_HomeCity) GameFrame::m_pThis->Show();
}

void ConsortiaTerritoryMgr::LeaveAlliance() {
    if (m_world == World_None) return;
    // Checked before _clearTerritoryWorld, which forgets that the loading was under way.
    if (m_world == World_Loading) InterludeFrame::m_pThis->PlayEnd(Fade);
    RequestTerritoryExit();
    _clearTerritoryWorld();
    _resetWatch();
    m_world = World_Over;  // otherwise the map would come back
    _leaveBattlefield();
}

void ConsortiaTerritoryMgr::RespTerritoryEnter(const MSG_RESP_TERRITORY_ENTER* message) {
    enum { NotEnrolled = 1, NoWar = 2 };
    m_asksEntry = false;
    if (!message->result) {
        // While the world is loading, storing the answer is enough: Load waits for its isThere.
        m_entered = *message;
        if (m_world != World_OnMap && m_world != World_Away) return;
        _buildTerritoryData();  // another alliance has entered the war
        if (auto* map = TerritoryFrame::m_pThis.Shown())
            for (const auto& [id, fort] : m_forts) map->RespTerritoryUpdateFort(u8(id));
        return;
    }
    // This also stops the loader, whose next step no longer finds World_Loading.
    _clearTerritoryWorld();
    turnBack();
    NC::Notify(BuildingButtonsChanged, false);
    ToastFor(message->result, {{NotEnrolled, 959703}, {NoWar, 959704}});
}

// Loads the map, then a tile in each frame, and at last the server's data.
bool ConsortiaTerritoryMgr::Load() {
    if (m_world != World_Loading) return false;
    if (!InterludeFrame::m_pThis.Shown()) {  // the curtain has given up, and the player may be elsewhere
        _clearTerritoryWorld();
        turnBack();
        return false;
    }
    if (!m_entered.isThere) return true;
    // A width of 0 means that the map hasn't been read yet or, right after the reading, that it
    // couldn't be.
    if (!m_map.width) {
        m_map = Stronghold::Read(m_entered.map);
        m_loadedTiles = 0;
        if (m_map.width) return true;
        _clearTerritoryWorld();  // without a map the battlefield can't be entered
        turnBack();
        return false;
    }
    if (m_loadedTiles < size_t(m_map.width * m_map.height)) {
        // Counts row by row: with a width of 4, tile 9 is row 2, column 1. The sprite isn't kept;
        // it is made only to load the tile ahead.
        const int row = int(m_loadedTiles) / m_map.width, column = int(m_loadedTiles) % m_map.width;
        engine::Sprite::create(FormatText(m_map.tiles, {row, column}));
        ++m_loadedTiles;
        return true;
    }
    // The line-ups must be there too, as _buildTerritoryData goes through them.
    if (!m_hasLineups) return true;
    _buildTerritoryData();
    m_world = World_OnMap;
    TerritoryFrame::m_pThis->Show();
    InterludeFrame::m_pThis->PlayEnd(Fade);
    TerritoryFrame::m_pThis->CameraMoveToMyCamp();
    for (size_t i = 0; i < m_lineups.size(); ++i)
        if (_isPetChanged(i)) _syncLineup(i);
    return false;
}

// A war that is shorter than all rounds begins with a later round.
void ConsortiaTerritoryMgr::_buildTerritoryData() {
    // At least a second is left, because _updateWorld takes a round time of 0 as the round's end.
    m_countdown = std::max(m_countdown, 1.f);
    // With 4000 seconds left and three rounds or more, 4000 / 1800 gives 2 whole rounds to follow,
    // so this is round Rounds - 2 with 4000 - 3600 = 400 seconds to go. If more time is left than
    // all rounds take, the clamp gives round 1, which then lasts longer by the surplus.
    m_round = std::clamp(Rounds - int(m_countdown) / int(RoundLength), 1, Rounds);
    m_roundTime = m_countdown - float(Rounds - m_round) * RoundLength;
    // Each fort of the map first gets empty data, then the entry answer fills in those it names.
    // Ids that the map lacks are passed over, as GetTerritoryFort finds only what is in m_forts.
    for (const T_Ty_FortData& fort : m_map.forts) m_forts[fort.id] = {fort.id, 0, 0, 0, 0, 0};
    for (const MsgTerritoryFort fort : m_entered.forts())
        if (MsgTerritoryFort* known = GetTerritoryFort(fort.id)) *known = fort;
    m_flags.clear();
    int flag = 0;
    for (const TerritoryConsortia alliance : m_entered.alliances()) {
        // A camp belongs to its alliance, whatever owner the fort data gave.
        // RespTerritoryUpdateFort keeps to the same rule.
        if (MsgTerritoryFort* camp = GetTerritoryFort(alliance.camp)) camp->owner = alliance.id;
        m_flags[alliance.id] = flag++;
    }
    for (size_t i = 0; i < m_lineups.size(); ++i) _buildLineupStatus(i);
}

// The alliances' flags are kept: the war's result shows them also to players who have left its map.
void ConsortiaTerritoryMgr::_clearTerritoryWorld() {
    m_asksEntry = m_hasLineups = false;
    // m_time and m_countdown stay as well, since they come from Server_RespTerritoryTime and not
    // from the entry. m_watch isn't touched either, so callers that also end the watching call
    // _resetWatch.
    m_world = World_None;
    m_round = 0;
    m_roundTime = m_garrisonTime = 0;
    m_entered = {};
    m_scores = {};
    m_lineups = {};
    m_pets = {};
    m_map = {};
    m_forts.clear();
    m_garrisons.clear();
    m_marches = {};
    m_paths = {};
    m_dead.clear();
}

// ---- forts

MsgTerritoryFort* ConsortiaTerritoryMgr::GetTerritoryFort(int fort) { return Find(m_forts, fort); }

bool ConsortiaTerritoryMgr::IsNeighbourFortCanGoTo(int fort) {
    const MsgTerritoryFort* known = GetTerritoryFort(fort);
    const u32 own = GetConsortiaID();
    // A fort in battle is open only to the alliances that own or attack it, unless its countdown
    // is 0. A fort that isn't known is closed.
    return known && (!known->inBattle || known->owner == own || known->attacker == own || !known->countdown);
}

void ConsortiaTerritoryMgr::RespTerritoryUpdateFort(const MSG_RESP_TERRITORY_UPDATE_FORT* message) {
    const MsgTerritoryFort fort = message->fort;
    // Updates that come before the map is built are dropped.
    MsgTerritoryFort* known = m_world >= World_OnMap ? GetTerritoryFort(fort.id) : nullptr;
    if (!known) return;
    *known = fort;
    if (const auto alliance = GetTyConsortiaByCampFortID(fort.id)) known->owner = alliance->id;
    for (size_t i = 0; i < m_lineups.size(); ++i)
        if (m_lineups[i].count && m_lineups[i].fort == fort.id) _buildLineupStatus(i);
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->RespTerritoryUpdateFort(fort.id);
    if (fort.inBattle || fort.id != m_watch.fort) return;
    m_watch.winner = fort.owner;
    // The deciding fight may not have been fetched yet: only an answer without a fight ends the watching.
    auto* watch = TerritoryBattleWatchFrame::m_pThis.Shown();
    if (watch && m_watch.videos.empty() && watch->GetStatus() == TerritoryBattle_WaitNext)
        _askForVideo(m_watch.last.id);
}

const FortInfo* ConsortiaTerritoryMgr::GetCheckFortInfo(int fort) const {
    // The pointer leads into m_garrisons, so the next answer or _checkFortInfoUpdate can make it
    // void.
    const auto found = std::ranges::find(m_garrisons, fort, [](FortInfo info) { return int(info.id); });
    return found == m_garrisons.end() ? nullptr : &*found;
}

static void tellGarrison(int fort) {
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->RespFortInfoChange(u8(fort));
}

void ConsortiaTerritoryMgr::RespTerritoryFortInfo(const MSG_RESP_TERRITORY_FORTINFO* message) {
    m_garrisons.clear();
    m_garrisonTime = 5;
    for (const FortInfo info : message->forts()) m_garrisons.push_back(info);
    // Runs over a copy, so the loop holds even if a call changes m_garrisons.
    for (FortInfo info : std::vector(m_garrisons)) tellGarrison(info.id);
}

// Garrisons are shown for a few seconds, or until they are outdated.
void ConsortiaTerritoryMgr::_checkFortInfoUpdate(float seconds) {
    m_garrisonTime = std::max(m_garrisonTime - seconds, 0.f);
    std::vector<int> gone;
    std::erase_if(m_garrisons, [&](FortInfo info) {
        const MsgTerritoryFort* fort = GetTerritoryFort(info.id);
        // Outdated means that the fort is unknown, the 5 seconds are up, a battle has begun but no
        // attackers were told, or it has ended and attackers are still listed.
        const bool isOld = !fort || m_garrisonTime <= 0 || (fort->inBattle == 1 && !info.attackers) ||
                           (!fort->inBattle && info.attackers);
        if (isOld) gone.push_back(info.id);
        return isOld;
    });
    // Told only after the erasing, so that a map which calls GetCheckFortInfo no longer finds the
    // garrison.
    for (int fort : gone) tellGarrison(fort);
}

void ConsortiaTerritoryMgr::Server_RespTerritoryInfo(const MSG_RESP_TERRITORY_BATTLEFIELDINFO* message) {
    m_scores = *message;
    if (auto* map = TerritoryFrame::m_pThis.Shown()) map->RefreshScoreProgress();
    if (auto* dialog = TerritoryItemInfoFrame::m_pThis.Shown()) dialog->Close(true);
}

// ---- alliances

std::optional<TerritoryConsortia> ConsortiaTerritoryMgr::GetTyConsortiaByID(u32 id) const {
    for (const TerritoryConsortia alliance : m_entered.alliances())
        if (alliance.id == id) return alliance;
    return {};
}

std::optional<TerritoryConsortia> ConsortiaTerritoryMgr::GetTyConsortiaByCampFortID(int fort) const {
    for (const TerritoryConsortia alliance : m_entered.alliances())
        if (alliance.camp == fort) return alliance;
    return {};
}

int ConsortiaTerritoryMgr::GetTyConsoritiaFlag(u32 alliance) const {
    constexpr int Nobodys = 4;
    const auto found = m_flags.find(alliance);
    // Alliance 0 is nobody and gets flag 4. One that isn't in m_flags gets 0, the same as the
    // first alliance of the entry answer.
    return !alliance ? Nobodys : found == m_flags.end() ? 0 : found->second;
}

std::string ConsortiaTerritoryMgr::GetTyConsoritiaFlagRes(u32 alliance) const {
    constexpr const char* Colors[] = {"gray", "green", "purple", "blue", "red"};
    // The flag is an index into the five names and must be 0 to 4: flag 2 gives flag_purple.png,
    // nobody's 4 gives flag_red.png.
    return FormatText("ui/res/territory/flag_%s.png", {Colors[GetTyConsoritiaFlag(alliance)]});
}

std::string ConsortiaTerritoryMgr::GetTyConsoritiaFlagArrRes(u32 alliance) const {
    // The pictures count from 1: flag 3 gives Angle04.png, and nobody's 4 wraps round to
    // Angle01.png, like flag 0.
    return FormatText("ui/res/territory/Angle0%d.png", {GetTyConsoritiaFlag(alliance) % 4 + 1});
}
