// Two players fight: the relics and city looks of both count, also for the referee.
#include "Classes/Logic/Hero/Player_Holy.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/SlowLine.h"
#include "tests/UI/BattlesByTouch.h"
#include "tests/support/Friend.h"

namespace {

// Returns the first of the defender's fortifications with base id 1, or null if he has none. That
// is why the test asserts it before it reads the skill.
const CBaseBuilding* hall() {
    constexpr int Hall = 1;
    for (const CBaseObject* building : SceneBattleProcessor::Instance()->policy.GetFortification(Camp_Defender))
        if (building->baseId == Hall) return static_cast<const CBaseBuilding*>(building);
    return nullptr;
}

// Looks at the attacker's troops and heroes alone. The usual value of 10'000 doesn't count; one
// below it is enough.
bool isAnyoneWeakened() {
    constexpr int Usual = 10'000;
    const auto isWeak = [](const CBaseObject* object) { return object->spell.GetEnhanceAttack() < Usual; };
    SceneBattlePolicy& policy = SceneBattleProcessor::Instance()->policy;
    return std::ranges::any_of(policy.GetHumanList(Camp_Attacker), isWeak) ||
           std::ranges::any_of(policy.GetHeroList(Camp_Attacker), isWeak);
}

// The value kept is the sum of the castings: 7 * 40 = 280 for the player, 4 * 100 = 400 for the
// other. The fight must still count them as 7 and 4 percent, so it goes by the castings and not by
// this sum.
void castHelmet(Json::Value& player, int castings, int each) {  // of his first hero, for health
    constexpr int Helmet = 1005, Health = 1;
    Json::Value& piece = player["equipment"]["1"];
    piece["base"] = Helmet;
    piece["hero"] = 1;
    Json::Value& cast = piece["casts"][0];
    cast["entry"] = Health;
    cast["level"] = castings;
    cast["value"] = castings * each;
}
// Gives 0 when the referee has no castings for the user's hero 1, and also when the list of types
// is anything but this single one.
int moreHealth(i64 user) {  // in percent
    constexpr u8 MostHitPoints = 13;
    const SrtHolyFoundryInfo* casts = SceneBattleProcessor::Instance()->operation.GetHolyFoundry(user, 1);
    return casts && casts->types == std::vector{MostHitPoints} ? casts->values[0] : 0;
}

}  // namespace

TEST_F(BattlesByTouch, RelicsCastingsAndLooksOfBothSidesCount) {
    constexpr int Cold = 211;
    game.player()["relicsWelcomed"] = true;
    game.player()["holyRelics"]["1"]["level"] = 3;
    castHelmet(game.player(), 7, 40);  // before a casting brought a whole percent
    ASSERT_NO_FATAL_FAILURE(enter());
    const Friend other(game, "Robin");
    Json::Value& his = game.server->player(other.user());
    // All that he owns is written before the attack starts, since the battle is made from it.
    castHelmet(his, 4, 100);
    his["protected"] = 0;
    his["diary"]["city.robbed"] = 1;  // beginners are left in peace
    his["holyRelics"]["1"]["level"] = 1;
    his["buildingSkins"]["levels"]["201"] = 2;
    // Takes the first skill of the frosty looks.
    for (int choice : {2, 0}) his["buildingSkins"]["talent"].append(choice);

    ASSERT_TRUE(player->CheckBattle());
    player->AttackPlayer(std::stoll(other.user()), Entrance_None, false);
    ASSERT_NO_FATAL_FAILURE(arrive(State_AttackCity));
    ASSERT_TRUE(hall());
    EXPECT_EQ(hall()->skill, Cold);
    ASSERT_NO_FATAL_FAILURE(sendAll());
    const BattleBonus& bonus = SceneBattleProcessor::Instance()->operation;
    const int theirs = bonus.GetHolySpiritAttribute(std::stoll(other.user())).hp;
    EXPECT_EQ(theirs, 60);
    // Both own the same relic, on level 3 here and level 1 there, so mixed up sides would fail
    // this.
    EXPECT_GT(bonus.GetHolySpiritAttribute(player->GetUserId()).hp, theirs);
    EXPECT_EQ(moreHealth(player->GetUserId()), 7);
    EXPECT_EQ(moreHealth(std::stoll(other.user())), 4);
    std::string seen;
    bool wasWeakened = false;
    // The condition is checked again and again while the battle runs. It keeps the last damage
    // text, because the battle's screen is gone once the report shows, and it gathers the
    // weakening with |=, because that may have passed by then.
    ASSERT_TRUE(game.runUntil([&] {
        if (isShown("BattleFrame")) seen = game.text("BattleFrame", "CanvasDamage.LabelDamage");
        wasWeakened |= isAnyoneWeakened();
        return isShown("BattleReportFrame");
    }));
    EXPECT_TRUE(wasWeakened) << "the cold around the hall";
    EXPECT_EQ(seen, std::to_string(Player_Attack::GetWinFlag(player->GetFinishedBattle()->result).percent) + "%");
}

TEST_F(BattlesByTouch, RelicsOfARaidThatHeTurnsBackFromCountInNoOther) {
    game.player()["relicsWelcomed"] = true;
    game.player()["holyRelics"]["1"]["level"] = 3;
    ASSERT_NO_FATAL_FAILURE(enter());
    sample::SlowLine::seconds = 8;
    player->AttackPlayer(-1, Entrance_None, false);
    // He turns back after 7 seconds, one less than the line takes.
    game.run(7);
    game.tap("InterludeFrame", "CanvasBack");
    ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
    sample::SlowLine::seconds = 0;
    ASSERT_EQ(Game::state(), State_HomeCity);

    // Prepares a next battle by hand on the same processor. The level 3 relic of the raid he left
    // must add nothing to it.
    SceneBattleProcessor* next = SceneBattleProcessor::Instance();
    next->EndBattle();
    Player_Holy::m_pThis->SetHolyBattleData(next);
    EXPECT_EQ(next->operation.GetHolySpiritAttribute(player->GetUserId()).hp, 0);
}
