/*
 * Holds what the server has told about the endless journey and answers the screens' questions from
 * it. The data lies in one static struct and not in the class, so every Player_Journey object
 * reads and writes the same state. The full info message replaces the lists and deadlines; the
 * smaller messages patch single runes, tasks or the figures of the run. Handlers store first and
 * notify afterwards, so that listeners can read the new values back through the getters.
 */
#include "Classes/Logic/Journey/Player_Journey.h"

#include <numeric>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/BattlePass/PassTasks.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player_Timers.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/UI/Journey/EndlessJourneyReportFrame.h"
#include "Classes/UI/Towers/TowerDefenseMainFrame.h"

constexpr int Failed = 972200;

static struct {
    MSG_RESP_GCS_EL_INFO info{};
    std::vector<ExtBattleTask> tasks;
    i64 phaseEnd = 0, groupEnd = 0, seasonEnd = 0;
    MSG_RESP_GCS_BATTLE_DATA_EX stage{};
} s_state;

// Assigning a whole new struct resets info, tasks, deadlines and stage together, so a field added
// to s_state needs no reset of its own.
static const AtLogin s_clear([] { s_state = {}; });

const MSG_RESP_GCS_EL_INFO& Player_Journey::GetInfo() { return s_state.info; }
void Player_Journey::SetPlaces(const Places& places) { s_state.info.places = places; }
const MSG_RESP_GCS_BATTLE_DATA_EX& Player_Journey::GetEndlessBattleEx() { return s_state.stage; }
i64 Player_Journey::GetPhaseEnd() { return s_state.phaseEnd; }
i64 Player_Journey::GetGroupEnd() { return s_state.groupEnd; }
i64 Player_Journey::GetSeasonEnd() { return s_state.seasonEnd; }

// Run types count from 1: type 1 gives AllJourneys itself and type 3 gives AllJourneys + 2. Type 0
// and types above 3 give 0, no run.
int Player_Journey::GetRunEntrance() {
    constexpr u8 Entrances = 3;
    const u8 type = s_state.info.runType;
    return type >= 1 && type <= Entrances ? T_TDInstace::AllJourneys + type - 1 : 0;
}

// ---- runes and spells

int Player_Journey::GetEndlessRuneLvById(int rune) {
    return rune >= 0 && rune < Runes ? s_state.info.runeLevels[size_t(rune)] : 0;
}

int Player_Journey::GetEndlessRuneTotal() {
    const auto levels = s_state.info.runeLevels;
    return std::accumulate(levels.begin(), levels.end(), 0);
}

int Player_Journey::GetSpellRoom(int spell) {
    const auto& spells = s_state.info.spells;
    // Spells count from 1 here but the array from 0, so spell 1 reads entry 0. An unknown spell
    // has no room, and a count above the limit gives 0 rather than a negative number.
    return spell >= 1 && spell <= int(spells.size()) ? std::max(Rules::MostJourneySpells - spells[size_t(spell) - 1], 0)
                                                     : 0;
}

void Player_Journey::UsrEndlessMagic(int place) {
    auto& spells = s_state.info.spells;
    // The place counts from 0, unlike the spell number in GetSpellRoom. A count of zero stays
    // zero. The next server message with spell counts overwrites this local deduction.
    if (place >= 0 && place < int(spells.size()) && spells[size_t(place)]) --spells[size_t(place)];
}

void Player_Journey::Server_RespGCSRuneUp(const MSG_RESP_GCS_RUNE_UP* m) {
    if (m->result) ShowMsg(Failed);
    if (!m->result && m->rune < Runes) s_state.info.runeLevels[m->rune] = m->level;
    // A refusal is announced too, as rune 0, so that a listener waiting for the answer hears of
    // it.
    NC::Notify(JourneyRuneRaised, m->result ? 0 : int(m->rune));
}

void Player_Journey::Server_RespEndlessMagic(const MSG_RESP_GCS_EL_MAGIC_BUY* m) {
    ShowMsg(m->result ? Failed : Phrase::Exchanged);
    // The purchase goes to the tower interface only. The counts in s_state.info.spells change with
    // Update or the full info.
    if (!m->result) EndlessTowerInterface::Instance()->RequestBuyProp(m->spell, m->count);
    NC::Notify(JourneyChanged);
}

void Player_Journey::Server_RespTalentUpgrade(const MSG_RESP_GCS_LEGACY_UPGRADE* m) {
    if (m->result)
        ShowMsg(Failed);
    else
        my<Player_TowerDefence>()->SetEndlessTalentLv(m->talent, m->level);
    NC::Notify(JourneyTalentRaised, !m->result);
}

// ---- tasks

const std::vector<ExtBattleTask>& Player_Journey::GetTasks() { return s_state.tasks; }

int Player_Journey::GetGCSTaskRedNum() { return CountClaimable(s_state.tasks); }

void Player_Journey::SetGCSELTask(int id) {
    const auto task = std::ranges::find_if(s_state.tasks, [=](const ExtBattleTask& one) { return one.id == id; });
    // An id that isn't in the list changes nothing, but the listeners are notified all the same.
    if (task != s_state.tasks.end()) task->taken = 1;
    NC::Notify(JourneyTasksChanged);
}

void Player_Journey::UpdatGCSELTaskInfo(const MSG_RESP_UPDATEBATTLETASK* m) {
    // While the journey is closed, updates are dropped without a notification and the list stays
    // as it was.
    if (s_state.info.closed) return;
    for (const ExtBattleTask& task : m->tasks()) UpdateTask(s_state.tasks, task);
    NC::Notify(JourneyTasksChanged);
}

// ---- messages of the server

void Player_Journey::Server_RespGCSELInfo(const MSG_RESP_GCS_EL_INFO* m) {
    // This overwrites everything in info, including places set by SetPlaces and spells deducted by
    // UsrEndlessMagic.
    s_state.info = *m;
    s_state.tasks.clear();
    for (const ExtBattleTask& task : m->tasks()) s_state.tasks.push_back(task);
    // The server sends remaining seconds. They are stored as points in server time, so they
    // needn't be counted down: at second 1000, 60 remaining seconds become 1060.
    s_state.phaseEnd = ServerNow() + m->phaseSeconds;
    s_state.groupEnd = ServerNow() + m->groupSeconds;
    s_state.seasonEnd = ServerNow() + m->seasonSeconds;
    // The timers get the remaining seconds as they came, not the end times computed above.
    my<Player_Timers>()->GetTimers().endlessTower = {int(m->phaseSeconds), int(m->groupSeconds)};
    NC::Notify(JourneyChanged);
    NC::Notify(JourneyTasksChanged);
}

void Player_Journey::Server_RespEndlessBattleEx(const MSG_RESP_GCS_BATTLE_DATA_EX* m) { s_state.stage = *m; }

// During a fight the screen shows the present stage, whose report comes first.
static bool isOnStage() {
    const TowerDefenseMainFrame* screen = TowerDefenseMainFrame::m_pThis.existing();
    return screen && screen->battle.IsJourney() && !EndlessJourneyReportFrame::m_pThis.Shown();
}

bool Player_Journey::Update(const MSG_RESP_SYS_GCS_DATA& m) {
    MSG_RESP_GCS_EL_INFO& info = s_state.info;
    // Spells are taken over even during a stage. The other figures wait, because they would change
    // the stage and points under a running fight. Nothing here keeps them after a return of false,
    // so they arrive only with a later call.
    info.spells = m.spells;
    if (isOnStage()) return false;
    info.bestIntegral = m.bestIntegral;
    info.runIntegral = m.runIntegral;
    info.stage = m.stage;
    info.runType = m.runType;
    info.strengthPriceKind = m.strengthPriceKind;
    info.strength = m.strength;
    NC::Notify(JourneyChanged);
    return true;
}
