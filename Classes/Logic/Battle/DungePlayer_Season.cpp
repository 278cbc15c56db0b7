// Battles of the two seasons: rounds as in Best of Three, with heroes in the records that most modes share.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TorchScene.h"
#include "Classes/Net/NetCenter/NGBHandler.h"
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"

// Plays season battles of up to three rounds on one map. The tournament's records are kept by
// round and camp and the alliances' teams by user, so a later round can be placed without its
// heroes being sent again. Each round is cleared before its heroes are placed, and a change of
// round is ignored unless the matching game state is active. What is stored lasts until newer
// messages replace it or the login clears it.
constexpr int Map_Season = 48;

// Season Battles: the rounds of the tournament, by camp.
static std::array<std::array<MSG_RESP_SEASON_BATTLE_INFO, 2>, 3> s_rounds{};
static std::map<i64, std::vector<MSG_BATTLE_HERO_INFO>> s_teams;  // Season battle of the alliances: teams, by user

static const AtLogin s_clear([] {
    s_rounds = {};
    s_teams.clear();
});

static void enterState(E_Game_State state) {
    GameStateMgr::m_pThis->PushGameState(state);
    SceneManager::GetInstance()->GetTorchScene(Map_Season)->ShowMapNode(0);
}

// ---- Season Battles

const MSG_RESP_SEASON_BATTLE_INFO& DungePlayer::GetPvpSeasonInfo(size_t round) const {
    // round counts from 0 here and has to be below 3.
    return s_rounds[round][Camp_Attacker];
}

void DungePlayer::_placeSeasonRound(size_t round) {
    for (E_Game_Camp_State camp : {Camp_Defender, Camp_Attacker})
        for (const MSG_BATTLE_HERO_INFO& hero : s_rounds[round][camp].heroes()) _placeDuelist(hero, camp);
}

void DungePlayer::Server_RespSeasonBattle(const MSG_RESP_SEASON_BATTLE_INFO* message) {
    if (message->result || message->round < 1 || message->round > s_rounds.size()) return;
    if (message->number == 1) {
        ResetAll();
        SceneBattleProcessor::Instance()->EndBattle();
        // The server replaces the rival at the battle's end.
        const MSG_RESP_PVP_PRELIM_RIVAL& rival = Player_Season::m_pThis->GetRival();
        SetUserId(-1);
        SetName(rival.user ? rival.rival.Name().c_str() : message->opponent().c_str());
        SetHeadInfo(rival.rival.head);
        s_rounds = {};
    }
    // The attacker's record of round 2 goes to [1][1]. The comparison gives 0 or 1, which fits the
    // camps used as indexes elsewhere only while Camp_Defender is 0 and Camp_Attacker is 1.
    s_rounds[message->round - 1u][message->attacks == 1] = *message;
    // Nothing is placed until the last record is there, since an earlier start could leave a camp
    // incomplete.
    if (message->number != message->records) return;
    _clearRound(Map_Season);
    _placeSeasonRound(0);
    enterState(State_SeasonBattle);
}

void DungePlayer::Server_RespSeasonBattleRound(const MSG_RESP_BEST3_BATTLE_ROUND* message) {
    // next counts from 1. A 0 wraps round to the largest size_t and so fails the range check
    // below, just as 4 does.
    const size_t round = size_t(message->next) - 1;
    if (GameLogic::m_pThis->GetState() != State_SeasonBattle || round >= s_rounds.size()) return;
    _changeRound(Map_Season, round);
    _placeSeasonRound(round);
}

// A message that is not the last clears the field before it places its heroes; the last one adds
// its own to them and then opens the state.
void DungePlayer::Server_RespPvpBattleReport(const MSG_RESP_PVP_BATTLE_REPORT* message) {
    if (!message->isLast) {
        ResetAll();
        SceneBattleProcessor::Instance()->EndBattle();
        _repeatBattle(message->seed, message->spellAoeLine);
        _clearRound(Map_Season);
    }
    for (const MSG_BATTLE_HERO_INFO& hero : message->heroes())
        _placeDuelist(hero, message->attacks ? Camp_Attacker : Camp_Defender);
    Best3BattleFrame::m_pThis->ShowBattleReportPvp(message);
    if (message->isLast) enterState(State_PvpReport);
}

// ---- Season battle: the fight for a building

void DungePlayer::SetBattleTeam(const MSG_RESP_NGB_BATTLE_INFO* message) {
    std::vector<MSG_BATTLE_HERO_INFO>& team = s_teams[message->user];
    // A team may come in several messages: the first drops the old team, the others add to it.
    if (message->isFirst) team.clear();
    for (const MSG_BATTLE_HERO_INFO& hero : message->heroes()) team.push_back(hero);
}

void DungePlayer::_placeNGBRound(const MSG_RESP_NGB_ATTACK_BUILDING& message, size_t round) {
    _repeatBattle(message.seed, message.spellAoeLine);
    _clearRound(Map_Season);  // after the seed, which begins the battle's record
    // Bits 4 to 7 of place hold the hero's round, counted from 1: a place of 35 gives 35 >> 4 & 15
    // = 2, so this hero is placed when round is 1. A user without a stored team places nobody.
    for (const auto& [user, camp] : {std::pair(message.attacker, Camp_Attacker), {message.defender, Camp_Defender}})
        for (const MSG_BATTLE_HERO_INFO& hero : s_teams[user])
            if ((hero.place >> 4 & 15u) == round + 1) _placeDuelist(hero, camp);
}

void DungePlayer::Server_RespNGBBattle(const MSG_RESP_NGB_ATTACK_BUILDING* message) {
    ResetAll();
    SceneBattleProcessor::Instance()->EndBattle();
    SetUserId(message->defender);
    SetName(message->name().c_str());
    _placeNGBRound(*message, 0);
    enterState(State_NgbBuildingBattle);
    Best3BattleFrame::m_pThis->ShowBattleReportNGB(message);
}

void DungePlayer::Server_RespNGBBattleRound(const MSG_RESP_NGB_ATTACK_BUILDING* message, size_t round) {
    if (GameLogic::m_pThis->GetState() != State_NgbBuildingBattle || round >= s_rounds.size()) return;
    _changeRound(Map_Season, round);
    _placeNGBRound(*message, round);
}
