// The battles of single modes: what is asked of the server, and when.
#include "Classes/Logic/Battle/BossReports.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/NetCenter/DefensiveBattleHandler.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "localdata/UserLocalData.h"
#include "tests/support/Game.h"

using sample::Filled;
using sample::Message;

namespace {

// Enters the city and forgets the requests of the login, so that a test sees just those of its own
// attacks. The members depend on their order: the game must exist before the player is looked up.
struct ModeBattles : testing::Test {
    void SetUp() override {
        game.enterCity();
        game.sent();
        own = int(player->GetHeroList().begin()->first);
    }
    // Lets the game run briefly, so that requests get out, and returns the ids that belong to
    // launching a battle, in the order they were sent. Other traffic, such as regular polling, is
    // dropped. Asking also empties the list, so a second call tells just what came since.
    std::vector<u16> asked() {
        game.run(0.1f);
        std::vector<u16> ids = game.sent();
        std::erase_if(ids, [](u16 id) { return id != 4207 && (id < 1000 || !std::ranges::count(Launches, id)); });
        return ids;
    }
    // A battle whose only defender is the mode's boss
    static CBaseSoldier* beginWithBoss(E_Game_State state) {
        // The region and the defender must be in place before the battle starts. The boss belongs
        // to the battle, so the returned pointer is good no longer than that.
        SceneBattleProcessor* battle = SceneBattleProcessor::Instance();
        battle->InitRegionInfo(7);
        Kq_Hero_Data data{};
        data.baseId = 11;
        data.id = BossId;
        data.level = data.skillLevel = 1;
        CBaseSoldier* boss = battle->PushDefenderHero(data, nullptr);
        battle->StartBattle(state);
        return boss;
    }
    static constexpr int BossId = 5;
    static constexpr std::array<u16, 9> Launches{1045, 1816, 1852, 1870, 2107, 2120, 2150, 2319, 3934};
    Game game;
    Player* player = my<Player>();
    // The id of a hero the user really has, known once the city has been entered.
    int own = 0;
};

}  // namespace

TEST_F(ModeBattles, AreAskedForWithTheirSavedLineUps) {
    UserLocalData* saved = UserLocalData::s_pInstance;
    // Makes one attack and checks both sides of it, the mode the player now waits in and the
    // requests that went out. The mode is put back at the end, or the next attack would be turned
    // away as a second one.
    const auto launch = [&](auto attack, std::vector<u16> requests, E_PendingBattle pending) {
        attack();
        EXPECT_EQ(player->GetAttackMode(), pending);
        EXPECT_EQ(asked(), requests);
        player->SetAttackMode(Pending_None);
    };
    // No line-up has been saved for these two modes yet, so they ask for nothing.
    player->AttackCampBoss();
    player->AttackTDBattle(3);
    EXPECT_TRUE(asked().empty()) << "nobody would fight";

    // Hero 200 is not in the user's list. The attack must strike him from the saved line-up itself
    // and still go out with the other one.
    saved->campBossHeroes.heroIds = saved->towerHeroes.heroIds = {own, 200};
    launch([&] { player->AttackCampBoss(); }, {4207, 1870}, Pending_CampBoss);
    EXPECT_EQ(saved->campBossHeroes.heroIds, std::vector<i32>{own}) << "he has no such hero";
    launch([&] { player->AttackTDBattle(3); }, {4207, 3934}, Pending_TowerDefence);
    launch([&] { player->AttackLeague(false); }, {4207, 1045}, Pending_League);
    launch([&] { player->EnterConsortiaBoss(); }, {4207, 2319}, Pending_AllianceBoss);
    // From here on the modes send their launch alone, without 4207 before it.
    launch([&] { player->AttackDefensiveBattle(7); }, {1852}, Pending_DefensiveBattle);
    launch([&] { player->AttackSandTableMonster(2); }, {2120}, Pending_SandTableMonster);
    launch([&] { player->AttackSandTablePlayer(9001, 2); }, {2107}, Pending_Player);

    player->AttackSandTableBoss(0, 1, {own});
    EXPECT_TRUE(asked().empty()) << "not from the city";
    // Three attacks in a row leave two ids, 4207 and 1045, which both belong to the first. The
    // other two find a battle pending and send nothing.
    player->AttackLeague(false);
    player->AttackLeague(false);
    player->AttackSandTableMonster(2);
    EXPECT_EQ(asked().size(), 2) << "one at a time";
}

TEST_F(ModeBattles, MayBeRefused) {
    UserLocalData::s_pInstance->campBossHeroes.heroIds = {own};
    player->AttackCampBoss();
    // The 1 at offset 4 is a refusal. It must free the player for another attack at once.
    game.receive(Message(1871, 52).set<u8>(4, 1));
    EXPECT_EQ(player->GetAttackMode(), Pending_None);
    player->AttackLeague(false);
    // Here the refusal is the -1 at offset 16. The screen between city and battle must go away
    // too, or the player would be stuck before it.
    game.receive(Message(1046, 24).set<i64>(16, -1));
    game.run(1);
    EXPECT_EQ(player->GetAttackMode(), Pending_None);
    EXPECT_FALSE(InterludeFrame::m_pThis->IsShow());
    EXPECT_EQ(Game::state(), State_HomeCity);

    player->SetAttackMode(Pending_Player);
    game.receive(Message(1067, 518).set<u8>(6, 1));  // the fallen heroes can't be woken for the attack
    EXPECT_EQ(player->GetAttackMode(), Pending_None);
}

// After half a minute the player may ask for another battle. The server holds only the battle that was asked for last.
TEST_F(ModeBattles, ThatAreAnsweredTooLateDontBegin) {
    // With nullptr the server stays silent to these requests, so the test can decide when an
    // answer comes.
    game.server->answer(1800, nullptr);
    game.server->answer(1045, nullptr);
    player->AttackDungen(1, false);
    // Stands for the half minute after which the player is free to ask again.
    player->SetAttackMode(Pending_None);
    player->AttackLeague(false);
    // Calls the usual answer by hand, now that a league battle is pending. The late reply to the
    // dungeon must neither start a battle nor end the wait for the league.
    sample::answers().at(1800)(*game.server->player(), Filled<MSG_REQUEST_ECTYPEINFO>({.dungen = 1}));
    game.run(1);
    EXPECT_EQ(player->GetAttackMode(), Pending_League);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

TEST_F(ModeBattles, ATrialIsAwaitedLikeTheOthers) {
    game.server->answer(1842, nullptr);
    RequestStartHeroBattle(1, 1);
    player->AttackLeague(false);
    EXPECT_TRUE(asked().empty()) << "one at a time";
    // Puts another battle in the trial's place, so the answer to the trial no longer fits what is
    // awaited and must be passed over.
    player->SetAttackMode(Pending_League);
    game.receive(Message(1843, 10));
    game.run(1);
    EXPECT_EQ(Game::state(), State_HomeCity);
}

// A boss may have more hit points in battle than its record says. The report counts in the record's own scale.
TEST_F(ModeBattles, BossesAreReportedAtTheirOwnStrength) {
    GameLogic::m_pThis->SetGameState(State_RedChallenge);
    CBaseSoldier* boss = beginWithBoss(State_RedChallenge);
    ASSERT_TRUE(boss);
    // The battle gives the boss 2000 hit points where the record has 1000, so what is left is
    // halved: 2000 is told as 1000 and 500 as 250. A last single point would come to 0, which
    // would mean he is dead, so it is told as 1.
    for (auto [now, told] : {std::pair(2000, 1000), {500, 250}, {1, 1}}) {
        SCOPED_TRACE(now);
        // The pointer is used again in each round, so the boss must still be among the defenders
        // after the report before.
        ASSERT_TRUE(std::ranges::count(SceneBattleProcessor::Instance()->GetDefendHeroList(), boss));
        boss->bossClass = 1;
        boss->backupHP = 1000;
        boss->SetMaxHP(2000);
        boss->SetCurrHP(now);
        // Forgets the earlier requests, or the search below would find the report of the round
        // before.
        game.sent();
        player->FinishAttack(0);
        game.run(0.5f);
        const std::vector<Message> requests = game.requests();
        const auto report = std::ranges::find(requests, 3637, &Message::id);
        ASSERT_NE(report, requests.end());
        EXPECT_EQ(report->get<u32>(16), u32(told));
        EXPECT_EQ(report->get<u32>(20), 1000u);
        EXPECT_EQ(report->get<u8>(24), 0);
    }
}

// He rises again and again, and his falls are told beside the damage.
TEST_F(ModeBattles, ALeaderWhoLiesThereHasNoWoundsBesidesHisFall) {
    constexpr int Most = 1000;
    CBaseSoldier* leader = beginWithBoss(State_WorldBossLegion);
    ASSERT_TRUE(leader);
    // The leader is given the same id as the boss in the battle, and the same maximum as below, so
    // that damage can be counted from it.
    GetDungePlayer()->SetUserId(BossId);
    GetDungePlayer()->SetBossMaxHP(Most);
    leader->SetMaxHP(Most);
    // With 400 of 1000 left the damage is 600. With 0 left it is 0 and not 1000, because the fall
    // already stands for it.
    for (auto [now, damage] : {std::pair(400, 600), {0, 0}}) {
        SCOPED_TRACE(now);
        leader->SetCurrHP(now);
        game.sent();
        BossReports::WorldBossLeader();
        game.run(0.5f);
        const std::vector<Message> requests = game.requests();
        const auto report = std::ranges::find(requests, 3325, &Message::id);
        ASSERT_NE(report, requests.end());
        EXPECT_EQ(i64{report->as<MSG_REQUEST_WORLDBOSSLEADERATTACKHP>().damage}, damage);
    }
}

TEST_F(ModeBattles, MonstersFindTheUsersCityAsItStands) {
    player->CreateDefensiveBattle(Player_ModeBattles::Defence_Monsters);
    game.run(1);
    EXPECT_EQ(Game::state(), State_DefensiveBattle);
    ChoosePlayer* city = GetChoosePlayer();
    ASSERT_EQ(city->GetBuildingList().size(), player->GetBuildingList().size());
    for (const auto& [id, building] : player->GetBuildingList()) {
        // The defended city is a second player with buildings of its own under the same ids. Level
        // and place must agree with the original, or the monsters would attack another city.
        const Building* copy = city->GetBuilding(id);
        ASSERT_TRUE(copy) << id;
        EXPECT_EQ(std::tie(copy->baseId, copy->level, copy->x, copy->y),
                  std::tie(building->baseId, building->level, building->x, building->y));
    }
    ASSERT_EQ(city->GetHeroList().size(), player->GetHeroList().size());
    Hero* hero = player->GetHeroById(own);
    EXPECT_EQ(city->GetHeroById(own)->GetMaxHP(), hero->GetMaxHP());
    // Equal hit points, but a different object: what happens to the hero in battle must not reach
    // the one at home.
    EXPECT_NE(city->GetHeroById(own), hero);
    EXPECT_EQ(city->GetCompleteSoldiers(), player->GetCompleteSoldiers());
}
