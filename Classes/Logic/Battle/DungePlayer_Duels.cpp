// Duels of other modes: the server tells both line-ups in the records that most modes share.
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/InfinityRealm/Player_InfinityRealm.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/TorchScene.h"
#include "Classes/Net/NetCenter/GVGReportHandler.h"
#include "Classes/Net/NetCenter/MonopolyHandler.h"
#include "Classes/UI/GuildWar/GVGBattleReportFrame.h"
#include "battle/BattleMode.h"
#include "battle/Kq_Scene_Addtional.h"

// A line-up arrives in several messages: the first clears the old battle and the map, each adds
// its heroes through _placeDuelist, and the last calls enterState. Heroes gather in m_attackHeroes
// and m_defendHeroes, and their pets in m_attendants, so a reset between the messages would lose
// one side. The infinity realm enters its heroes into the battle at once, whereas the War of
// Alliances keeps the records in GVGReport until DoGVGBattleHeroEnter is called for a side.
constexpr int Map_Duel = 8;

Hero* DungePlayer::_placeDuelist(const MSG_BATTLE_HERO_INFO& record, E_Game_Camp_State camp, E_Game_State mode) {
    constexpr u16 Place = 15;
    constexpr u8 DefendersPlaces = 10;
    const bool attacks = camp == Camp_Attacker;
    // Both camps share one table of places, with the defenders ten further on: place 3 is cell 3
    // for an attacker and cell 13 for a defender. The cell is looked up first, so no hero is
    // created for a place that the mode doesn't have.
    const T_Positon* cell = BattleMode::Of(mode).placeOf(u8((record.place & Place) + (attacks ? 0 : DefendersPlaces)));
    Hero* hero = cell ? BattleHeroToHero(record) : nullptr;
    if (!hero) return nullptr;
    // The position is computed from the region that is set up now, so the map has to be prepared
    // before the first hero is placed.
    const Kq_Point_ at = SceneBattleProcessor::Instance()->region.stage.GetMapPositionByCell(cell->x, cell->y, true);
    hero->SetPos(u16(at.x), u16(at.y));
    (attacks ? m_attackHeroes : m_defendHeroes).push_back(hero);
    if (hero->pet) m_attendants.push_back(hero->pet);
    return hero;
}

// Only the seed of the record matters here; the other fields stay zero. With the same seed and the
// same line-ups the battle can repeat what the server has reckoned.
void DungePlayer::_repeatBattle(u32 seed, u8 spellAoeLine) {
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = seed;
    SceneBattleInterface::Instance()->SetBattleMode(&key);
    n_SpellAoeLineCalc = spellAoeLine;
}

// Called with the last message only, since the scene should open when both line-ups are complete.
static void enterState(E_Game_State state) {
    GameStateMgr::m_pThis->PushGameState(state);
    SceneManager::GetInstance()->GetTorchScene(Map_Duel)->ShowMapNode(0);
}

// ---- the long journey

void DungePlayer::Server_RespAcMonopolyBattleBegin(MSG_RESP_MONOPOLY_BATTLE_BEGIN* message) {
    if (message->result) return;
    // Only part 1 clears, and the later parts add to it, so they have to come in order. If there
    // is just one part, it both clears and enters the state.
    if (message->part == 1) {
        ResetAll();
        SetUserId(message->opponent);
        SetName(message->opponentName().c_str());
        SceneBattleProcessor::Instance()->EndBattle();
        _clearRound(Map_Duel);
    }
    for (const MSG_BATTLE_HERO_INFO& hero : message->heroes())
        _placeDuelist(hero, message->attacks == 1 ? Camp_Attacker : Camp_Defender, State_BoardGameBattle);
    if (message->part == message->parts) enterState(State_BoardGameBattle);
}

// ---- the infinity realm

void DungePlayer::Server_RespIRBattle(const MSG_RESP_IR_BATTLE_RESULT* message) {
    const E_Game_Camp_State camp = message->attacks == 1 ? Camp_Attacker : Camp_Defender;
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    if (message->isFirst == 1) {
        // Cleared with the first message and set further down only by a nonzero value, so a later
        // message with zero doesn't wipe out what an earlier one has told.
        Player_InfinityRealm::m_pThis->battleValue = 0;
        ResetAll();
        _repeatBattle(message->seed, 0);
        SceneBattleProcessor::Instance()->EndBattle();
        _clearRound(Map_Duel);
    }
    battles->ReSetTeamId(message->team);
    const auto heroes = message->heroes();
    for (size_t i = 0; i < heroes.size(); ++i) {
        const MsgGeneralData health = message->health[i];
        // Entry i of the health belongs to hero i. A defender with 0 of 900 has fallen before and
        // is left out; with 0 of 0 there is no health to go by, and he is placed. Attackers are
        // placed in either case.
        const bool hasFallen = camp == Camp_Defender && health.maxHP >= 1 && !health.hp;
        Hero* hero = hasFallen ? nullptr : _placeDuelist(heroes[i], camp, State_InfinityRealmBattle);
        if (!hero) continue;
        camp == Camp_Attacker ? SceneBattleBridge::Instance()->PushIRAttackHero(hero)
                              : SceneBattleBridge::Instance()->PushIRDefendHero(hero, &health);
    }
    battles->PushProtector(camp, message->team, camp == Camp_Attacker ? m_attackHeroes : m_defendHeroes);
    if (message->bonus) {
        // The bonus is a percentage on all attributes, for this message's camp alone.
        Kq_Scene_Addtional addition{};
        addition.camp = u8(camp);
        addition.attribute = Add_ToAll;
        addition.objects = Kq_Scene_Addtional::For_All;
        addition.isPercentage = true;
        addition.value = message->bonus;
        SceneBattleProcessor::Instance()->SetSceneAddtional(&addition);
    }
    if (message->value) Player_InfinityRealm::m_pThis->battleValue = message->value;
    if (message->isLast) enterState(State_InfinityRealmBattle);
}

// ---- replays of the War of Alliances

static MSG_BATTLE_HERO_INFO recordOf(const GVGHero& entry) {
    MSG_BATTLE_HERO_INFO record{};
    // Both records begin alike; the fields below differ.
    static_assert(offsetof(GVGHero, superPetAttributes) == offsetof(MSG_BATTLE_HERO_INFO, superPetAttributes));
    // Copies the common beginning in one go and stops before GVGHero's add. What follows lies at
    // other offsets in the two records, so it has to be assigned field by field.
    std::memcpy(static_cast<void*>(&record), &entry, offsetof(GVGHero, add));
    record.place = entry.place;
    record.site = 0;
    record.pet = entry.pet;
    record.petTalent = entry.petTalent;
    record.petAdd = entry.petAdd;
    return record;
}

void DungePlayer::Server_RespGVGBattleReposrtInfo(const MSG_RESP_GVG_BATTLE_REPORT_INFO* message) {
    const E_Game_State state = GameLogic::m_pThis->GetState();
    GVGReport& report = GVGReport::Shown();
    // Closing the report's window cancels the replay for good: messages that still arrive fail the
    // next check, even if the window is opened again meanwhile, until a replay is awaited anew.
    if (!GVGBattleReportFrame::m_pThis.Shown()) report.isAwaited = false;  // the player has opened something else
    if (!report.isAwaited || (state != State_GuildWarWorld && state != State_NationsWorld)) return;
    // There are two messages, one for each side. The one that isn't last clears the battle and
    // sets the seed; the last must leave all that alone and only add its side.
    if (!message->isLast) {
        ResetAll();
        SetUserId(message->opponent);
        SceneBattleProcessor::Instance()->EndBattle();
        _repeatBattle(message->seed, message->spellAoeLine);
        _clearRound(Map_Duel);
    }
    const E_Game_Camp_State camp = message->attacks == 1 ? Camp_Attacker : Camp_Defender;
    std::vector<GVGHero>& side = camp == Camp_Attacker ? report.attackers : report.defenders;
    // The records are kept in the report because DoGVGBattleHeroEnter needs them again when the
    // heroes join the battle.
    side = AllOf(message->heroes());
    for (const GVGHero& entry : side) {
        const Hero* hero = _placeDuelist(recordOf(entry), camp, State_GuildWarReport);
        if (hero && hero->pet) hero->pet->id = entry.pet;
    }
    if (camp == Camp_Attacker) report.userDefends = message->userDefends;  // only the attackers' message tells it
    if (!message->isLast) return;
    report.isAwaited = false;
    enterState(State_GuildWarReport);
}

void DungePlayer::DoGVGBattleHeroEnter(int side) {
    const GVGReport& report = GVGReport::Shown();
    const bool attacks = side == Camp_Attacker;
    // The user owns the attackers unless he defends: if userDefends is true, the attackers belong
    // to the opponent and the defenders to the user; if false, it is the other way round.
    const i64 owner = attacks != report.userDefends ? ::GetUserId() : GetUserId();
    const std::vector<Hero*>& heroes = attacks ? m_attackHeroes : m_defendHeroes;
    const auto push = attacks ? &SceneBattleBridge::PushGVGAttackHero : &SceneBattleBridge::PushGVGDefendHero;
    // Matched by id and not by index, because records whose hero couldn't be placed are missing
    // from the hero list, and the two would no longer run in step.
    for (Hero* hero : heroes)
        for (const GVGHero& record : attacks ? report.attackers : report.defenders)
            if (record.id == hero->id) (SceneBattleBridge::Instance()->*push)(hero, &record, owner);
    SceneBattleInterface::Instance()->PushProtector(attacks ? Camp_Attacker : Camp_Defender, owner, heroes);
}
