// What the player owns, through requests to the stand-in server and its answers.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/Net/NetCenter/SoldierHandler.h"
#include "sample/server/Opponents.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

constexpr int Barracks = 3, Militia = 1;
enum Item : u16 { Purse = 1, Notes = 111, Wick = 121 };
enum Use { PlainUse, HeroExp };

// Entering is left to each test, so that it can change the server's player first. After a request,
// answer() lets enough time pass for the server to reply.
struct PlayerOnline : testing::Test {
    void enter() { game.enterCity(); }
    void answer() { game.run(0.6f); }
    Json::Value& hero(int base, int exp) {
        Json::Value& heroes = game.player()["heroes"];
        Json::Value& hero = heroes.append(Json::objectValue);
        // The list has grown already, so its size is the new hero's number: before enter() the
        // first one added is 1, the second 2. Numbers stay unique only as long as nobody has been
        // removed.
        hero["id"] = heroes.size();
        hero["base"] = base;
        hero["exp"] = exp;
        return hero;
    }
    Hero* heroOf(int id) { return player->GetHeroById(id); }
    // The game has no list at all for a house without ready soldiers, and a list may lack this
    // kind. Both count as 0.
    int ready(int soldier) {
        const auto* all = player->GetCompleteSoldier(Barracks);
        return all && all->contains(soldier) ? all->at(soldier) : 0;
    }
    int count(u16 item) { return CItemMgr::m_pThis->GetItemNumByID(item); }

    Game game;
    Player* player = my<Player>();
};

}  // namespace

TEST_F(PlayerOnline, AHeroLearnsFromOthers) {
    enter();
    const u32 teachers[] = {5, 6};
    ASSERT_TRUE(heroOf(5) && heroOf(6));
    RequestUpgradeHero(1, teachers, 2);
    answer();
    EXPECT_EQ(heroOf(1)->skillExp, 150);  // each teacher is worth 50, and another form of the same hero twice as much
    EXPECT_EQ(heroOf(5), nullptr);
    EXPECT_EQ(heroOf(6), nullptr);
    // The same request again must neither teach a second time nor fail over heroes who no longer
    // exist.
    RequestUpgradeHero(1, teachers, 2);  // the teachers are gone
    answer();
    EXPECT_EQ(heroOf(1)->skillExp, 150);
}

TEST_F(PlayerOnline, HisPowerGrowsWithHisHeroesAtOnce) {
    enter();
    const u32 before = player->GetBattlePower();
    // Changes only the server's data, without a request, so the game has to be told of it by
    // itself.
    game.player()["heroes"][0]["exp"] = 100'000;
    game.run(2);
    EXPECT_GT(player->GetBattlePower(), before);
    // Game and server work out the power separately, and both must come to the same number.
    EXPECT_EQ(player->GetBattlePower(), u32(sample::battlePower(game.player())));
}

TEST_F(PlayerOnline, HisPowerGrowsWithAllThatHisHeroesAndHousesGet) {
    enter();
    Json::Value parts;
    std::istringstream kept(R"({
        "artifacts": {"101": {"level": 2}}, "buildingSkins": {"levels": {"201": 2}}, "petAlbum": 2,
        "equipment": {"1": {"base": 1005, "refine": 2, "hero": 1}}, "fates": {"1": 2}, "skins": {"1": {"level": 2}},
        "soulArms": {"1": {"level": 2}}, "talent": 15, "topLevel": 2})");
    kept >> parts;
    // Every part is added on top of those before it. Objects and petAlbum belong to the player,
    // the plain numbers talent and topLevel to his first hero. As the power is measured anew in
    // each round, a part that counts for nothing is named by its failure.
    for (const std::string& part : parts.getMemberNames()) {
        const int before = sample::battlePower(game.player());
        (parts[part].isObject() || part == "petAlbum" ? game.player() : game.player()["heroes"][0])[part] = parts[part];
        EXPECT_GT(sample::battlePower(game.player()), before) << part;
    }
}

TEST_F(PlayerOnline, HeroesArePromotedAtTheirHighestLevel) {
    hero(11, 0);
    hero(11, 1'000'000);
    enter();
    const int money = player->GetMoney();
    // The first hero has learned nothing and is refused; the second is at his highest level and
    // rises from form 11 to 12. Only he is paid for, so 2000 are gone and not 4000.
    RequestUpgradeHeroStar(1);
    RequestUpgradeHeroStar(2);
    answer();
    EXPECT_EQ(heroOf(1)->info->Id, 11);
    EXPECT_EQ(heroOf(2)->info->Id, 12);
    EXPECT_EQ(heroOf(2)->level, heroOf(2)->info->MaxLvl) << "he had learned more than his first star could show";
    EXPECT_EQ(player->GetMoney(), money - 2000);
}

TEST_F(PlayerOnline, AwakeningTakesAnotherHeroAndItems) {
    hero(13, 1'000'000);
    hero(31, 0);  // serves at a house, as the first hero does
    hero(11, 0);
    game.player()["redEssence"] = 500;
    enter();
    // The braces set all fields to zero, so the first request names no hero to give up and must
    // change nothing.
    MSG_REQUEST_HERO_AWAKE request{};
    request.hero = 1;
    RequestHeroAwake(&request);  // no other hero is given up for it
    answer();
    EXPECT_EQ(heroOf(1)->info->Id, 13);
    request.heroCount = 1;
    // Number 3 is the last hero added above, who has no post. He is spent, and so are the wicks.
    request.heroes[0] = 3;
    RequestHeroAwake(&request);
    answer();
    EXPECT_EQ(heroOf(1)->info->Id, 14);
    EXPECT_EQ(heroOf(3), nullptr);
    EXPECT_EQ(count(Wick), 0);
}

TEST_F(PlayerOnline, SoldiersAreTrainedOneAfterAnother) {
    enter();
    const int crystal = player->GetCrystal();
    player->CreatSoldier(Barracks, Militia, 3, 0);
    player->CreatSoldier(Barracks, Militia, 200, 0);  // there is no room for so many soldiers
    answer();
    // Three soldiers at 15 crystal each cost 45. The order for 200 is refused as a whole and takes
    // nothing.
    EXPECT_EQ(player->GetCrystal(), crystal - 3 * 15);
    ASSERT_TRUE(player->GetBuildSoldierList(Barracks));
    EXPECT_EQ(player->GetBuildSoldierList(Barracks)->at(0).count, 3);
    game.run(10);
    EXPECT_EQ(ready(Militia), 1);
    // One of the two who still wait is called off and his 15 come back, which leaves 30 paid.
    player->CancelSoldier(Barracks, Militia);
    answer();
    EXPECT_EQ(player->GetCrystal(), crystal - 2 * 15);
    // Speeding up finishes the last one in training: with the one who was ready that makes 2. The
    // list of the house is then gone, not just empty.
    EXPECT_TRUE(player->SpeedSoldier(Barracks));
    answer();
    EXPECT_EQ(ready(Militia), 2);
    EXPECT_EQ(player->GetBuildSoldierList(Barracks), nullptr);
    RequestDeleteSoldier(Barracks, Militia);
    answer();
    EXPECT_EQ(ready(Militia), 1);
}

// As long as the yard is full, nobody's training begins.
TEST_F(PlayerOnline, AWaitingSoldierTakesHisTimeOnceThereIsRoom) {
    constexpr int Room = 20, Training = 10;
    // The yard is full from the start, so the soldier ordered below can't begin.
    game.player()["troops"][std::to_string(Barracks)]["ready"][std::to_string(Militia)] = Room;
    enter();
    player->CreatSoldier(Barracks, Militia, 1, 0);
    // Three training times pass without a newcomer. They must not be counted in his favour later.
    game.run(3 * Training);
    EXPECT_EQ(ready(Militia), Room);
    RequestDeleteSoldier(Barracks, Militia);
    answer();
    // After half his time the count is still 19. Had the waiting been counted, he would be ready
    // at once. With the next ten seconds his own time is over.
    game.run(Training / 2);
    EXPECT_EQ(ready(Militia), Room - 1);
    game.run(Training);
    EXPECT_EQ(ready(Militia), Room);
}

TEST_F(PlayerOnline, OneKindOfSoldierIsImprovedAtATime) {
    enter();
    player->UpgradeSoldier(Militia);
    // The second kind is refused while the first is being improved, and the first must go on
    // undisturbed.
    player->UpgradeSoldier(Militia + 1);
    answer();
    EXPECT_EQ(player->GetUpgradeSoldierId(), Militia);
    EXPECT_EQ(player->GetSoldierLevel(Militia), 1);
    player->SpeedUpgradeSoldier();
    answer();
    // -1 means that no kind is being improved.
    EXPECT_EQ(player->GetUpgradeSoldierId(), -1);
    EXPECT_EQ(player->GetSoldierLevel(Militia), 2);
}

TEST_F(PlayerOnline, ItemsAreCountedAsTheyAreUsedAndSold) {
    enter();
    ASSERT_EQ(count(Notes), 20);
    const ItemInfo notes{Notes, 3}, purses{Purse, 1}, tooMany{Purse, 9};
    RequestUseItem(1, HeroExp, &notes, 1);
    answer();
    EXPECT_EQ(count(Notes), 17);
    // Three notes of 100 each.
    EXPECT_EQ(heroOf(1)->exp, 300);
    const int before = count(Purse);
    // More purses are asked for than there are, and the request is refused as a whole: not even
    // those he has are used.
    RequestUseItem(0, PlainUse, &tooMany, 1);
    answer();
    EXPECT_EQ(count(Purse), before);
    RequestUseItem(0, PlainUse, &purses, 1);
    RequestSellItem(Purse, 1);
    answer();
    EXPECT_EQ(count(Purse), before - 2);
}

TEST_F(PlayerOnline, AnswersRaiseTheirEvents) {
    constexpr NC::AnyEvent Events[] = {HeroListChanged, HeroChanged, HeroAnswered, HeroEffectTold, SoldiersChanged};
    std::vector<NC::AnyEvent> heard;
    // The address of heard names the owner of the listeners. They must be removed under it before
    // the function ends, since they write into a local vector. Each one captures its own event by
    // value.
    for (NC::AnyEvent event : Events) NC::AddListener(event, &heard, [&heard, event] { heard.push_back(event); });
    enter();
    const u32 teacher = 5;
    const std::pair<std::function<void()>, std::vector<NC::AnyEvent>> cases[] = {
        {[&] { RequestUpgradeHero(1, &teacher, 1); }, {HeroChanged, HeroEffectTold}},
        {[] { RequestAddHeroGrid(2); }, {HeroListChanged}},
        {[&] { player->UpgradeSoldier(Militia); }, {SoldiersChanged}},
    };
    for (const auto& [request, events] : cases) {
        // Drops what entering the city or the case before has raised. The comparison then demands
        // exactly these events, in this order and without any extra ones.
        heard.clear();
        request();
        answer();
        EXPECT_EQ(heard, events);
    }
    for (NC::AnyEvent event : Events) NC::RemoveListener(event, &heard);
}

// A battle that runs faster updates the screens in each frame.
TEST_F(PlayerOnline, ASecondIsASecondInAFastBattle) {
    enter();
    float passed = 0;
    NC::AddListener(SecondPassed, &passed, [&](float seconds) { passed += seconds; });
    // 600 frames of a sixtieth are ten seconds, and Update is called ten times with one second
    // each. If both calls moved the clock, about 20 would be heard.
    for (int frame = 0; frame < 600; ++frame) {
        if (frame % 60 == 0) my<Player>()->Update(1);
        my<Player>()->UpdateUI(1 / 60.f);
    }
    NC::RemoveListener(SecondPassed, &passed);
    // Seconds may be told in whole steps, so one more or less at the edges is allowed.
    EXPECT_NEAR(passed, 10, 1.1f);
}

// The server sends an answer twice, or about another player, or about nobody.
TEST_F(PlayerOnline, StrayAnswersChangeNothing) {
    enter();
    const size_t heroes = player->GetHeroList().size();
    const i64 stranger = player->GetUserId() + 1;
    // The user in this message is one number above the player's own, so it must not touch his
    // heroes.
    game.receive(Message(1559, 984).set<i16>(4, 1).set<i64>(8, stranger).set<u16>(38, 21).set<u8>(46, 99));
    game.receive(Message(1507, 52).set<u32>(28, 777).set<u16>(42, 11).set<u8>(50, 99));
    game.receive(Message(1507, 52).set<u32>(4, 5).set<u32>(8, 98).set<u8>(50, 99));
    // The hero would be spent on himself.
    game.receive(Message(1509, 36).set<u32>(4, 1).set<u32>(8, 11).set<u32>(12, 1).set<u32>(16, 1));
    EXPECT_EQ(player->GetHeroList().size(), heroes);
    player->CreatSoldier(Barracks, Militia, 1, 0);
    game.run(11);
    ASSERT_EQ(ready(Militia), 1);
    // The soldier is ready and nobody else is in training. Another message about him must not make
    // a second one.
    game.receive(Message(1406, 12).set<i32>(4, Barracks).set<i32>(8, Militia));
    // The player has no house 99, so this must neither add a soldier nor create a list.
    game.receive(Message(1417, 12).set<i32>(4, 99).set<i32>(8, Militia));
    EXPECT_EQ(ready(Militia), 1);
    EXPECT_EQ(player->GetBuildSoldierList(Barracks), nullptr);
}

TEST_F(PlayerOnline, NothingIsLeftForTheNextUser) {
    constexpr u16 Essence = 224;
    enter();
    // Fills some of each kind of data first, so that Init() has something to clear: another
    // resource, a soldier in training, and the heroes, houses and items that came with entering.
    player->SetOtherResNum(Essence, 5);
    player->CreatSoldier(Barracks, Militia, 1, 0);
    answer();
    player->Init();
    EXPECT_TRUE(player->GetHeroList().empty() && player->GetBuildingList().empty());
    EXPECT_TRUE(CItemMgr::m_pThis->GetBag().empty());
    EXPECT_FALSE(player->GetBuildSoldierList(Barracks));
    EXPECT_FALSE(player->HasOtherRes(Essence));
    // One sum checks three values, which works because none of them goes below 0.
    EXPECT_EQ(player->GetMoney() + player->GetMaxMoney() + player->GetHeroGridCount(), 0);
}
