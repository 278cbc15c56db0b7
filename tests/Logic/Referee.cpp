// The stand-in server's referee against the battles that the game shows.
#include "sample/server/Referee.h"

#include "Classes/Logic/Battle/SceneBattleBridge.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/Net/NetCenter/InfinityRealmHandler.h"
#include "battle/BattleMode.h"
#include "sample/server/Opponents.h"
#include "tests/support/Game.h"
#include "tests/support/Heroes.h"

using sample::Duel;
using sample::Healths;
using sample::LineUp;
using sample::Verdict;

namespace {

// The first two amounts grow with the strength: 6 gives {6, 60, 100}.
Json::Value player(u32 seed, int strength) {
    Json::Value made;
    sample::found(made, {strength, 10 * strength, 100}, seed);
    return made;
}

LineUp five(u32 seed, int strength, i64 owner) {
    return sample::lineUp(player(seed, strength), owner, {1, 2, 3, 4, 5});
}

// The players come from the fixed seeds 7 and 8, so the seed given here changes the course of the
// battle but not who fights. The map keeps its default.
Duel duel(u32 seed, int attackers = 6, int defenders = 6) {
    return {.state = State_BoardGameBattle,
            .seed = seed,
            .attackers = five(7, attackers, 1001),
            .defenders = five(8, defenders, 1002)};
}

int standing(const Healths& side) {
    return int(std::ranges::count_if(side, [](const auto& hero) { return hero.second.left > 0; }));
}

// Notes the hit points of the heroes who are left when a battle ends, by camp.
struct Watcher : BattleListener {
    void EndBattle(SceneBattleProcessor& battle) override {
        frames = battle.GetCurrFPS();
        // The camps serve as indices into left, so they have to be 0 and 1. Hit points are
        // converted from the maximum in battle to backupHP: 300 of 1200 with a backupHP of 1000
        // are noted as 250. The product is taken in 64 bits, since it may exceed an int.
        for (u8 camp : {Camp_Defender, Camp_Attacker})
            for (const CBaseObject* hero : battle.policy.GetHeroList(camp))
                if (!hero->GetIsDead())
                    left[camp][hero->key] = int(i64(hero->GetCurrHP()) * hero->backupHP / hero->GetMaxHP());
        // Comes last, after the frames and the heroes have been read from the battle that it ends.
        battle.EndBattle();
    }
    int frames = 0;
    // By camp, then by the hero's key. The fallen have no entry, and a lookup with [] gives 0 for
    // them, which is what a verdict says of them.
    std::array<std::map<int, int>, 2> left;
};

// Shows the duel in the game, as the messages of its mode do.
void show(const Duel& duel, Watcher& watcher) {
    SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
    SceneBattleInterface* battles = SceneBattleInterface::Instance();
    // The processor is shared by all battles, so whatever an earlier one left has to end first.
    battle->EndBattle();
    MSG_RESP_BATTLE_OPERATION key{};
    key.seed = duel.seed;
    battles->SetBattleMode(&key);
    battle->InitRegionInfo(duel.map);
    // The defenders are placed first, then the attackers; each side's team is set before its
    // heroes are pushed.
    for (bool attacks : {false, true}) {
        const LineUp& side = attacks ? duel.attackers : duel.defenders;
        battles->ReSetTeamId(side.owner);
        std::vector<Hero*> heroes;
        for (const std::string& bytes : side.heroes) {
            MSG_BATTLE_HERO_INFO record;
            // Copied rather than cast, because the bytes of a string needn't be aligned for the
            // record. They have to hold at least one whole record.
            std::memcpy(static_cast<void*>(&record), bytes.data(), sizeof record);
            // Both sides share one table, with the defenders' cells 10 further on: place 3 is
            // entry 3 for an attacker and 13 for a defender.
            const T_Positon* cell = StaticDB::GetBest3BattlePos(u8(record.place + (attacks ? 0 : 10)));
            ASSERT_TRUE(cell);
            Hero* hero = heroes.emplace_back(BattleHeroToHero(record));
            const Kq_Point_ at = battle->region.stage.GetMapPositionByCell(cell->x, cell->y, true);
            hero->SetPos(u16(at.x), u16(at.y));
            const MsgGeneralData fresh{};
            attacks ? SceneBattleBridge::Instance()->PushIRAttackHero(hero)
                    : SceneBattleBridge::Instance()->PushIRDefendHero(hero, &fresh);
        }
        battles->PushProtector(attacks ? Camp_Attacker : Camp_Defender, side.owner, heroes);
    }
    battles->Start(E_Game_State(duel.state));
    // Set after Start() and before the first frame, so that the end of the battle reaches the
    // watcher.
    battle->listener = &watcher;
    while (!battle->IsEnd()) battle->Run();
    // The watcher belongs to the caller and will be gone, while the processor lives on, so the
    // usual listener has to return.
    battle->listener = battles;
}

}  // namespace

TEST(Referee, DecidesWhatTheGameShows) {
    Game game;
    game.enterCity();
    std::set<bool> results;
    for (u32 seed : {1, 2, 3}) {
        // Against defenders of strength 7 the attackers have 6, 7 and 8, so the weaker, the equal
        // and the stronger side each attack once.
        const Duel fight = duel(seed, 5 + int(seed), 7);
        const Verdict verdict = sample::decide(fight);
        // Makes sure that there was a fight to compare; two battles that end at once would agree
        // too easily.
        ASSERT_GT(verdict.frames, 30);
        Watcher shown;
        show(fight, shown);
        EXPECT_EQ(verdict.frames, shown.frames);
        for (u8 camp : {Camp_Defender, Camp_Attacker})
            for (const auto& [hero, health] : camp == Camp_Attacker ? verdict.attackers : verdict.defenders)
                EXPECT_EQ(health.left, shown.left[camp][hero]) << "seed " << seed << ", hero " << hero;
        results.insert(verdict.won);
    }
}

TEST(Referee, TheStrongerSideWinsAndItsSurvivorsGoOnWithWhatIsLeft) {
    Duel fight = duel(5, 9, 3);
    const Verdict first = sample::decide(fight);
    EXPECT_TRUE(first.won);
    EXPECT_EQ(standing(first.defenders), 0);
    EXPECT_EQ(first.attackers.size(), 5u);
    // The same seed and map with the sides exchanged: now the weak attack, and lose. It's the
    // strength that decides, not the side.
    EXPECT_FALSE(sample::decide({fight.state, fight.map, 5, fight.defenders, fight.attackers}).won);

    // The survivors enter the next duel with the health they have left, against defenders who are
    // fresh. One of the five is declared fallen, so four take part.
    fight.attackers.health = first.attackers;
    fight.attackers.health.begin()->second.left = 0;
    const Verdict second = sample::decide(fight);
    EXPECT_EQ(second.attackers.size(), 4u) << "who has fallen stays away";
    // What was lost lowers left but not most; otherwise wounds would shrink a hero's maximum from
    // duel to duel.
    for (const auto& [hero, health] : second.attackers) EXPECT_EQ(health.most, first.attackers.at(hero).most);
}

// A changed game may claim that its heroes begin before the other hall.
TEST(Referee, NobodyBeginsADuelOnTheOthersGround) {
    const auto framesFrom = [](int x, int y) {
        const auto three = [](u32 seed, i64 owner) { return sample::lineUp(player(seed, 6), owner, {1, 2, 3}); };
        Duel fight{.state = State_Racing, .seed = 1, .attackers = three(7, 1001), .defenders = three(8, 1002)};
        // All three attackers claim the same spot. Equal numbers of frames for two very different
        // spots show that the claim has no influence on the duel.
        fight.attackers.places.assign(fight.attackers.heroes.size(), {x, y});
        return sample::decide(fight).frames;
    };
    EXPECT_EQ(framesFrom(1856, 592), framesFrom(0, 0));
}

// The hero's pet and equipment take part.
TEST(Referee, AHeroFightsAsHisOwnerSeesHim) {
    constexpr int Maren = 14, Ram = 40001;
    Game game;
    // This is the server's record of the player. It's filled before enterCity(), so that the game
    // gets the hero with all that belongs to him.
    Json::Value& own = game.player();
    own["heroes"] = Json::Value(Json::arrayValue);
    addHero(own, Maren, 5000)["skillExp"] = 800;
    Json::Value& pet = own["pets"][std::to_string(Ram)];
    pet["hero"] = 1;
    pet["level"] = 7;
    pet["skillExp"] = 900;
    Json::Value& arms = own["soulArms"]["1"];
    arms["level"] = 20;
    arms["skill"] = 1;
    game.enterCity();
    game.run(1);
    MSG_BATTLE_HERO_INFO record;
    // Entry 0 of the array is the hero with id 1, the one whom the pet names as its hero and whom
    // GetHeroById(1) finds.
    const std::string bytes = sample::battleHero(own, own["heroes"][0], 0);
    std::memcpy(static_cast<void*>(&record), bytes.data(), sizeof record);
    const Hero *sent = BattleHeroToHero(record), *seen = GetMainPlayer()->GetHeroById(1);
    ASSERT_TRUE(sent->pet && seen->pet);
    // These guard the comparison below: two heroes without skills would be equal as well and prove
    // nothing.
    EXPECT_GT(seen->pet->skillLevel, 1);
    EXPECT_TRUE(seen->soulArmsSkill);
    const auto fighter = [](const Hero& hero) {
        // Reads through the pet, so both heroes must have one; the assertion above sees to that.
        return std::tuple(hero.level, hero.skillLevel, hero.soulArmsSkill, hero.pet->level, hero.pet->skillLevel);
    };
    EXPECT_EQ(fighter(*sent), fighter(*seen));
}

// A great pet with a contract gets a share of its hero's attributes.
TEST(Referee, AGreatPetFightsByItsContract) {
    constexpr int Maren = 14, Stag = 40009;
    Game game;
    Json::Value& own = game.player();
    own["heroes"] = Json::Value(Json::arrayValue);
    addHero(own, Maren, 5000);
    own["pets"][std::to_string(Stag)]["hero"] = 1;
    own["pets"][std::to_string(Stag)]["level"] = 1;
    own["petContract"] = 5;
    game.enterCity();
    game.run(1);
    std::array<u32, 4> shares{};
    // The game works out the shares from its own view of the hero; the server's record must carry
    // the same four numbers.
    Player_Pet::GetPetContractAttr(shares.data(), GetMainPlayer()->GetHeroById(1));
    // Without a contract in effect both sides could agree on zeros.
    ASSERT_GT(shares[0], 0u);
    MSG_BATTLE_HERO_INFO record;
    const std::string bytes = sample::battleHero(own, own["heroes"][0], 0);
    std::memcpy(static_cast<void*>(&record), bytes.data(), sizeof record);
    EXPECT_EQ(std::array(record.petAdd), shares);
}
