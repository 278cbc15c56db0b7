/*
 * Fights out a whole battle from a question in JSON, with nobody playing, and answers with a
 * verdict: who won, after how many frames, the deeds and a summary. duel sends State_Racing to the
 * arena's processor and every other state to the common one. Both ways set the seed, bring in the
 * sides, start, and run until IsEnd, while a listener fills the verdict from the battle's
 * callbacks. The processors are single instances that outlive a duel, so each way must put back
 * their listener before its own is gone.
 */
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Arena/SceneArenaInterface.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "battle/BattleMode.h"
#include "battle/Kq_Scene_Addtional.h"
#include "battle/SceneMap.h"
#include "sample/referee/Battles.h"
#include "sample/referee/Summary.h"

static SceneBattleInterface* battles() { return SceneBattleInterface::Instance(); }
static SceneBattleProcessor* battle() { return SceneBattleProcessor::Instance(); }

// Talents strengthen whoever fights: the next battle does it anew. One who lives keeps at least one point.
static int ownHP(const CBaseObject& hero) {
    // Scales what is left to the hero's own maximum: 600 of 1200 with a backupHP of 1000 gives
    // 500. The product is taken in 64 bits because two large ints could overflow, and a maximum of
    // 0 is divided by as 1.
    return std::max(1, int(i64(hero.GetCurrHP()) * hero.backupHP / std::max(hero.GetMaxHP(), 1)));
}

namespace {

// What is left of everybody is told before the battle forgets it.
struct Witness : BattleListener {
    struct Fighter {
        E_Game_Camp_State camp;
        u16 id;
        int most;
    };
    void EndBattle(SceneBattleProcessor& ended) override {
        verdict["frames"] = ended.GetCurrFPS();
        std::array<int, 2> alive{};
        for (const Fighter& fighter : fighters) {
            const CBaseObject* object = ended.policy.GetBattleHero(fighter.camp, fighter.id);
            // Whoever is gone or dead counts 0; ownHP gives at least 1, so more than 0 means
            // alive.
            const int left = object && !object->GetIsDead() ? ownHP(*object) : 0;
            alive[fighter.camp] += left > 0;
            Json::Value& health =
                verdict[fighter.camp == Camp_Attacker ? "attackers" : "defenders"][std::to_string(fighter.id)];
            health.append(left);
            health.append(fighter.most);
        }
        // An end with both sides standing, or neither, is no victory for the attackers.
        verdict["won"] = alive[Camp_Attacker] && !alive[Camp_Defender];
        verdict["summary"] = referee::summaryOf(ended.record);
        ended.EndBattle();
    }
    void BattleTotalStatic(const BattleTotal& total) override { verdict["deeds"] = referee::deedsOf(total); }
    std::vector<Fighter> fighters;
    Json::Value verdict;
};

}  // namespace

static MSG_BATTLE_HERO_INFO recordOf(const std::string& hex) {
    MSG_BATTLE_HERO_INFO record{};
    const std::string bytes = referee::bytesOf(hex);
    // Shorter bytes leave the rest of the record zero; longer ones are cut off at its size.
    std::memcpy(static_cast<void*>(&record), bytes.data(), std::min(bytes.size(), sizeof record));
    return record;
}

// Object 0 addresses the whole camp, another number the one fighter with that key.
static void add(E_Game_Camp_State camp, u16 object, E_AddtionalAttribute attribute, int value, bool isPercentage) {
    Kq_Scene_Addtional addition{};
    addition.object = object;
    addition.camp = u8(camp);
    addition.attribute = attribute;
    addition.objects = object ? Kq_Scene_Addtional::For_Key : Kq_Scene_Addtional::For_All;
    addition.isPercentage = isPercentage;
    addition.value = value;
    battle()->SetSceneAddtional(&addition);
}

// Some modes have hero records of their own. From these the game adds the bonuses of fate, protector and peak level by
// itself, or takes all bonuses from a report.
static Hero* heroOf(const MSG_BATTLE_HERO_INFO& record, E_Game_State state) {
    const bool hasLevels =
        state == State_ChampionshipWatch || state == State_BestOfThree || state == State_TerritoryWatch;
    Hero* hero = BattleHeroToHero(record);
    if (hero && hasLevels) SetHeroData(*hero, record);
    if (hero && state == State_GuildWarReport) hero->add[Add_SuperPet] = {};
    return hero;
}

// As the modes' own messages bring a side in.
static void enter(E_Game_Camp_State camp, const Json::Value& side, E_Game_State state, Witness& witness) {
    constexpr u8 Place = 15, DefendersPlaces = 10;
    const BattleRules& mode = BattleMode::Of(state);
    const bool isWatched = mode.opponent == Opponent_Watched;  // there they look another way
    const u8 fromLeft = isWatched ? 6 : 3, fromRight = isWatched ? 2 : 7;
    battles()->ReSetTeamId(side["owner"].asInt64());
    std::vector<Hero*> heroes;
    for (const Json::Value& entry : side["heroes"]) {
        const MSG_BATTLE_HERO_INFO record = recordOf(entry.asString());
        const Json::Value& health = side["health"][std::to_string(record.id)];
        // Health that is given as 0 means that he has fallen before, so he stays out. Without
        // health he comes in as his record has him.
        if (!health.isNull() && !health[0].asInt()) continue;
        // The low four bits are the place within the side, and the defenders' places lie ten
        // further on: 3 stays 3 for an attacker and becomes 13 for a defender. Without a cell for
        // it, no Hero is made.
        const T_Positon* cell =
            mode.placeOf(u8((record.place & Place) + (camp == Camp_Defender ? DefendersPlaces : 0)));
        Hero* hero = cell ? heroOf(record, state) : nullptr;
        if (!hero) continue;
        heroes.push_back(hero);
        const Kq_Point_ at = battle()->region.stage.GetMapPositionByCell(cell->x, cell->y, true);
        const CBaseSoldier* object = camp == Camp_Attacker ? battles()->PushAttackerHero(hero, at, fromLeft)
                                                           : battles()->PushDefenderHeroWithPos(hero, at, fromRight);
        if (!object) continue;
        // The battle's key, not the record's id, finds him again in GetBattleHero and names him in
        // the verdict. His most stays 0 until duel fills it in after the start.
        witness.fighters.push_back({camp, object->key, 0});
        if (health.isNull()) continue;
        add(camp, object->key, Set_HP, health[0].asInt(), false);
        add(camp, object->key, Set_MaxHP, health[1].asInt(), false);
    }
    battles()->PushProtector(camp, side["owner"].asInt64(), heroes);
    if (const int bonus = side["bonus"].asInt()) add(camp, 0, Add_ToAll, bonus, true);
}

// Casts each spell at its first level and at point zero; unknown ids and spells without levels are
// passed over.
static void cast(E_Game_Camp_State camp, const Json::Value& spells) {
    for (const Json::Value& id : spells) {
        const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(id.asUInt()));
        if (!magic || magic->levels.empty()) continue;
        const Kq_Point_ nowhere{};
        battle()->PlayerOperationInit();
        battle()->magic.CastMagicFromPlayer(nullptr, magic->levels[0].SkillID, &nowhere, u8(camp), 0);
    }
}

// ---- the arena has a battle of its own

// A changed game could claim that its heroes begin before the defenders' hall. Then they begin at their road's start.
static Kq_Point_ startOn(u8 road, Kq_Point_ claimed) {
    constexpr int ArenaMap = 6, Margin = 4;
    const u8 attackers = SceneArenaProcessor::GetArenaPlayer(Camp_Attacker);
    const SceneMap::Cell* start = SceneMap::Instance()->GetArenaCell(ArenaMap, attackers, road);
    if (!start) return {};
    SceneStage stage;
    stage.SetAreaInfo(SceneMap::Instance()->GetAreaInfo(ArenaMap));
    // The start reaches w cells from its corner in both directions, with Margin added on either
    // side: from 10 with a w of 3, cells 6 to 16 pass.
    const auto isThere = [start](int cell, int first) {
        return cell >= first - Margin && cell < first + start->w + Margin;
    };
    const Kq_Point_ cell = stage.GetCellPosition(claimed);
    return isThere(cell.x, start->x) && isThere(cell.y, start->y)
               ? claimed
               : stage.GetMapPositionByCell(start->x, start->y, true);
}

static SceneArenaInterface::Side arenaSide(const Json::Value& side) {
    constexpr u16 Site = 15;
    SceneArenaInterface::Side all{side["owner"].asInt64(), side["power"].asInt()};
    Json::ArrayIndex place = 0;
    for (const Json::Value& entry : side["heroes"]) {
        const MSG_BATTLE_HERO_INFO record = recordOf(entry.asString());
        // The places are one flat list of x and y: the third hero reads entries 4 and 5. The index
        // moves on even if no Hero comes of the record, so that those after him keep their own
        // places.
        const i16 x = i16(side["places"][place++].asInt()), y = i16(side["places"][place++].asInt());
        const u8 road = record.place & Site;
        if (Hero* hero = BattleHeroToHero(record)) all.fighters.push_back({hero, road, startOn(road, {x, y})});
    }
    return all;
}

// Here the arena's processor names the winner, and the verdict has no health of single heroes.
static Json::Value arenaDuel(E_Game_State state, const Json::Value& question) {
    struct Clerk : BattleListener {
        void EndBattle(SceneBattleProcessor& ended) override {
            verdict["frames"] = ended.GetCurrFPS();
            verdict["won"] = SceneArenaProcessor::Instance()->GetWinner();
            verdict["summary"] = referee::summaryOf(ended.record);
            ended.EndBattle();
        }
        void BattleTotalStatic(const BattleTotal& total) override { verdict["deeds"] = referee::deedsOf(total); }
        Json::Value verdict;
    } clerk;
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = question["seed"].asUInt();
    SceneArenaInterface* arena = SceneArenaInterface::Instance();
    SceneArenaProcessor::Instance()->record.SetWriteable(true);
    arena->SetBattleMode(&key);
    arena->StartBattle(state, arenaSide(question["attackers"]), arenaSide(question["defenders"]));
    SceneArenaProcessor* battle = SceneArenaProcessor::Instance();
    battle->listener = &clerk;
    while (!battle->IsEnd()) battle->Run();
    // The clerk dies with this function, so the processor mustn't go on pointing to it.
    battle->listener = arena;
    return clerk.verdict;
}

Json::Value referee::duel(const Json::Value& question) {
    const auto state = E_Game_State(question["state"].asInt());
    if (state == State_Racing) return arenaDuel(state, question);
    Witness witness;
    // Ends what went before while the witness isn't listening yet, so that an old battle can't
    // write into this verdict.
    battle()->EndBattle();
    battle()->listener = &witness;
    battle()->record.SetWriteable(true);
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = question["seed"].asUInt();
    battles()->SetBattleMode(&key);
    // Comes before both sides, because enter asks this region for the heroes' positions.
    battle()->InitRegionInfo(question["map"].asInt());
    enter(Camp_Defender, question["defenders"], state, witness);
    enter(Camp_Attacker, question["attackers"], state, witness);
    battles()->SetDefenderBattlePower(0, 0);
    battles()->Start(state);
    // Read after the start, when the heroes can be found in the battle. It is the same backupHP
    // that ownHP scales to, so that left and most can be compared.
    for (Witness::Fighter& fighter : witness.fighters)
        if (const CBaseObject* hero = battle()->policy.GetBattleHero(fighter.camp, fighter.id))
            fighter.most = hero->backupHP;
    // The spells come after the start and before the first frame, the defenders' first.
    cast(Camp_Defender, question["defenders"]["spells"]);
    cast(Camp_Attacker, question["attackers"]["spells"]);
    while (!battle()->IsEnd()) battle()->Run();
    // The witness is a local object too, and its verdict was filled while the battle ran.
    battle()->listener = battles();
    return witness.verdict;
}
