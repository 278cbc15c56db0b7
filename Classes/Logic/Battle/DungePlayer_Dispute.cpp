// Battles of the Territorial dispute: the server has decided them, and heroes stand on the places of the map.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TerritorialDisputeScene.h"
#include "Classes/Net/NetCenter/PTerritoryHandler.h"
#include "Classes/UI/Dispute/PTBattleFrame.h"
#include "Classes/UI/Dispute/PTLogsFrame.h"

// Heroes are rebuilt from the server's records and either shown on the scene for preparation or
// sent into a battle that runs here by itself. For a battle, _beginDispute clears the last one and
// sets the seed, _disputeSide enters the defenders and then the attackers, and start lets them
// fight. PTBattleFrame gets the outcome from the message and doesn't wait for the local battle to
// find it.
constexpr u16 Place = 15, Places = 10;

// The scene shows the hero until it is left, which is later than the battle's end.
static Hero* keep(const MSG_BATTLE_HERO_INFO& record) {
    Hero* hero = BattleHeroToHero(record);
    if (hero) GameLogic::m_pThis->PushNodeObjectCache(hero);
    // A pet is an object of its own, so keeping the hero doesn't keep the pet, and it needs its
    // own entry.
    if (hero && hero->pet) GameLogic::m_pThis->PushNodeObjectCache(hero->pet);
    return hero;
}

// The lower four bits hold the place, and the remainder brings both camps to the range 0 to 9. A
// place of 3 stays 3, and 13 becomes 3 as well; the camp is told by the bridge's method or by
// AddHero.
static int placeOf(const MSG_BATTLE_HERO_INFO& record) { return (record.place & Place) % Places; }

// Must come before either call of _disputeSide, because ResetAll would otherwise throw away what
// has been entered. The seed goes through _repeatBattle, so that the battle here draws the same
// random numbers as the server's.
void DungePlayer::_beginDispute(i64 opponent, u32 seed, u8 spellAoeLine) {
    ResetAll();
    SetUserId(opponent);
    GameLogic::m_pThis->SetGameState(State_TerritorialAttack);
    SceneBattleProcessor::Instance()->EndBattle();
    _repeatBattle(seed, spellAoeLine);
    SceneBattleProcessor::Instance()->InitRegionInfo(TerritorialDisputeScene::Map);
}

std::vector<Hero*> DungePlayer::_disputeSide(const RecordList<MSG_BATTLE_HERO_INFO>& heroes, i64 owner,
                                             E_Game_Camp_State camp) {
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    SceneBattleBridge* bridge = SceneBattleBridge::Instance();
    std::vector<Hero*> side;
    // The team is set before the heroes are pushed, so that they are entered under their owner.
    battles->ReSetTeamId(owner);
    for (const MSG_BATTLE_HERO_INFO record : heroes) {
        Hero* hero = keep(record);
        if (!hero) continue;
        camp == Camp_Attacker ? bridge->PushPTerritoryAttackHero(hero, placeOf(record))
                              : bridge->PushPTerritoryDefendHero(hero, placeOf(record));
        // Only heroes who could be created are collected. This list gives the protector his heroes
        // and lets the caller pass its own side to the screen.
        side.push_back(hero);
    }
    battles->PushProtector(camp, owner, side);
    return side;
}

// No server follows these duels, so it isn't told of them.
static void start() {
    // Needs both sides in place, as the battle begins with the last call.
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    Player_Holy::m_pThis->SetHolyBattleData(battle);
    Player_Holy::m_pThis->BattleHolyClear();
    SceneBattleInterface::Instance()->SetDefenderBattlePower(0, 0);
    battle->StartBattle(State_TerritorialAttack);
}

void DungePlayer::Server_RespPTerritoryAttackPre(const MSG_RESP_PTERRITORY_ATTACK_PRE* message) {
    ResetAll();
    SetUserId(message->defender);
    GameLogic::m_pThis->SetGameState(State_TerritorialPreparation);
    PTBattleFrame::m_pThis->Prepare(message->cell);
    TerritorialDisputeScene* scene = SceneManager::GetInstance()->GetTerritorialDisputeScene();
    // No battle exists yet: the player's heroes just stand on the scene as attackers, and a record
    // that yields no hero leaves its place empty.
    for (const MSG_BATTLE_HERO_INFO record : message->heroes())
        if (Hero* hero = keep(record)) scene->AddHero(Camp_Attacker, hero, placeOf(record));
}

void DungePlayer::Server_RespPTerritoryAttack(const MSG_RESP_PTERRITORY_ATTACK* message) {
    _beginDispute(message->defender, message->seed, message->spellAoeLine);
    _disputeSide(message->defenders(), message->defender, Camp_Defender);
    // In a fresh attack the user is always the attacker, so this side is the one that the screen
    // shows as his.
    const std::vector<Hero*> own = _disputeSide(message->attackers(), ::GetUserId(), Camp_Attacker);
    start();
    PTBattleFrame::m_pThis->Fight({.hasAttacked = true,
                                   .hasWon = message->hasWon == 1,
                                   .isReplay = false,
                                   .buff = message->buff,
                                   .score = message->score},
                                  own);
}

void DungePlayer::Server_RespPTerritoryAttackReplay(MSG_RESP_PTERRITORY_BATTLE_REPALY* message) {
    const PTerritoryReport* report = PTLogsFrame::m_pThis->GetReportItem(message->report);
    // The answer may come late: it is dropped if the player has left the dispute's map or the log
    // no longer has the report, which is read just below.
    if (message->result || GameLogic::m_pThis->GetState() != State_TerritorialDispute || !report) return;
    const bool hasAttacked = message->attacker == ::GetUserId();
    const int score = report->score;  // copied, because the log closes with the map
    // The opponent is whichever side isn't the user. If user 12 was attacked by 40, hasAttacked is
    // false, the opponent is 40, and the screen gets the defenders as the user's heroes.
    _beginDispute(hasAttacked ? message->defender : message->attacker, message->seed, message->spellAoeLine);
    const std::vector<Hero*> defenders = _disputeSide(message->defenders(), message->defender, Camp_Defender);
    const std::vector<Hero*> attackers = _disputeSide(message->attackers(), message->attacker, Camp_Attacker);
    start();
    PTBattleFrame::m_pThis->Fight({.hasAttacked = hasAttacked,
                                   .hasWon = message->hasWon == 1,
                                   .isReplay = true,
                                   .buff = message->buff,
                                   .score = score},
                                  hasAttacked ? attackers : defenders);
}
