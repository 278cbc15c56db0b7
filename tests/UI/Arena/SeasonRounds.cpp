// Battles of the Season of Cities and the Season tournament: three rounds, whose heroes and results come from the
// server.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/SeasonBattleHandler.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "sample/server/Referee.h"
#include "tests/support/Game.h"

using sample::Message;

namespace {

// Plays battles of three rounds in which this code speaks for the server, handing packets built by
// hand to game.receive(). attack() sends both sides of the three rounds and fightForABuilding()
// sends two teams and a result, after which the game fights the rounds by itself. The tests follow
// them through SceneBattleProcessor, whose gameState is zero when no battle runs. Between the
// rounds of an attack the next seed and the outcome must be sent, or the battle has nothing to go
// on with. The last test saves a defence by touches.
struct SeasonRounds : testing::Test {
    void SetUp() override {
        for (int mark : {1, 4, 6, 7}) {
            Json::Value& hero = game.player()["heroes"].append(Json::objectValue);
            // The new hero is in the list already when its size is read, so the ids run from 1 to
            // 4.
            hero["id"] = game.player()["heroes"].size();
            // The base follows from the mark: mark 4 gives 47.
            hero["base"] = 10 * mark + 7;
        }
        game.enterCity();
    }
    static std::string hero(int id, int level, int place) { return sample::monster(17, id, level, 1, place); }
    // Writes the packed hero over as many bytes of the message as he has, so its length and later
    // offsets stay the same, and sets the counter at the offset count to one hero.
    static Message withHero(Message message, size_t first, size_t count, const std::string& hero) {
        message.bytes().replace(first, hero.size(), hero);
        return message.set<u8>(count, 1);
    }
    void seed() { game.receive(Message(4602, 12).set<u32>(4, 5).set<u8>(10, 1)); }
    // Fights three rounds. In each round that the player is to win, the player's hero is the stronger one.
    void attack(std::array<bool, 3> wins) {
        // The seed goes ahead of the sides. Later rounds need a new one each, which the test
        // sends.
        seed();
        u8 number = 0;
        for (u8 round = 1; round <= 3; ++round)
            for (bool attacks : {false, true}) {
                // The hero has level 60 where attacks equals the wish for this round, else 1. For
                // a round to be lost, the defender gets 60 and the attacker, who is the player,
                // gets 1. The hero's id is the round, so a test can tell which round it sees.
                Message side(4384, 606);
                side.set<u8>(5, round).set<u8>(6, 6).set<u8>(604, attacks).set<u8>(605, ++number).text(8, 40, "Wick");
                game.receive(withHero(side, 48, 600, hero(round, attacks == wins[round - 1u] ? 60 : 1, 2)));
            }
    }
    void fightForABuilding() {
        for (i64 user : {i64(GetUserId()), i64(9002)}) {
            // A head of 28 bytes and three heroes of 92 each, which begin at 28, 120 and 212.
            Message team(4423, 28 + 3 * 92);
            // The place holds the round in its upper four bits and the cell in the lower ones: 18,
            // 34 and 50 for cell 2 in rounds 1 to 3.
            for (size_t round = 0; round < 3; ++round)
                team.bytes().replace(28 + 92 * round, 92, hero(int(round) + 1, 10, int(round + 1) << 4 | 2));
            game.receive(team.set<i64>(16, user).set<u8>(24, 1).set<u8>(26, 3));
        }
        // The result follows both teams. The name fills its last 40 bytes, from 96 to 136.
        Message result(4422, 136);
        result.set<i64>(8, GetUserId()).set<i64>(16, 9002).set<u32>(28, 5).set<u8>(37, 5);
        game.receive(result.text(96, 40, "Moth"));
        ASSERT_TRUE(game.enter(State_NgbBuildingBattle));
        ASSERT_TRUE(fights());
    }
    bool fights() {
        return game.runUntil([] { return SceneBattleProcessor::Instance()->gameState != 0; });
    }
    // gameState is zero before a battle too, so fights() has to be awaited first, or this returns
    // at once.
    bool isOver() {
        return game.runUntil([] { return SceneBattleProcessor::Instance()->gameState == 0; });
    }
    bool isShown(const char* screen) {
        return game.runUntil([&] { return std::ranges::count(game.screens(), screen) > 0; });
    }
    std::array<int, 2> heroesLeft() {
        std::array<int, 2> left{};
        for (u8 camp : {Camp_Defender, Camp_Attacker})
            left[camp] = int(SceneBattleProcessor::Instance()->policy.GetHeroList(camp).size());
        return left;
    }

    Game game;
};

}  // namespace

TEST_F(SeasonRounds, TheServerLeadsThroughTheRounds) {
    attack({true, false, true});
    ASSERT_TRUE(game.enter(State_SeasonBattle));
    EXPECT_EQ(game.text("Best3BattleFrame", "LeftCanvs.NameLabel"), "Wick");
    for (u8 round = 1; round <= 2; ++round) {
        ASSERT_TRUE(fights());
        EXPECT_EQ(SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Attacker).front()->key, round);
        // Fetches and drops what was sent so far, so that the count below covers the end of this
        // round alone.
        game.sent();
        ASSERT_TRUE(isOver());
        game.run(1);
        EXPECT_EQ(std::ranges::count(game.sent(), 1019), 1) << "the server is told once";
        seed();
        // Byte 4 tells whether the round was won, here the first but not the second as attack()
        // was told, and byte 5 names the next round.
        game.receive(Message(2818, 7).set<u8>(4, round == 1).set<u8>(5, u8(round + 1)));
    }
    ASSERT_TRUE(fights());
    // The final result arrives while the third round is still being fought, and the report must
    // come all the same. Of the 25 points 20 belong to any victory, so the label shows 5.
    game.receive(Message(4385, 16).set<u8>(4, 1).set<u8>(6, 1).set<u8>(7, 25));
    ASSERT_TRUE(isShown("Best3BattleReportFrame"));
    EXPECT_EQ(game.text("Best3BattleReportFrame", "PvpReward.LabelDelta"), "5") << "above what a victory brings";
    game.tap("Best3BattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_HomeCity));
}

// A server may end the second round before it sends the result.
TEST_F(SeasonRounds, TwoVictoriesDecideItWhenTheResultComesLater) {
    // The result comes shortly after the second round or long after it. In the meantime the game
    // has been told of round 3 and must not begin it.
    for (int seconds : {1, 10}) {
        SCOPED_TRACE(seconds);
        attack({true, true, true});
        ASSERT_TRUE(game.enter(State_SeasonBattle));
        for (u8 round = 1; round <= 2; ++round) {
            ASSERT_TRUE(fights());
            ASSERT_TRUE(isOver());
            game.run(1);
            game.receive(Message(2818, 7).set<u8>(4, 1).set<u8>(5, u8(round + 1)));
        }
        game.run(float(seconds));
        EXPECT_EQ(SceneBattleProcessor::Instance()->gameState, 0) << "no third round begins";
        game.receive(Message(4385, 16).set<u8>(4, 1).set<u8>(5, 1).set<u8>(7, 25));
        ASSERT_TRUE(isShown("Best3BattleReportFrame"));
        EXPECT_TRUE(game.control("Best3BattleFrame", "LeftCanvs.CupImg1")->IsGray()) << "nor has anybody won it";
        game.tap("Best3BattleReportFrame", "ExitBtn");
        // Back in the city, so that the second pass starts from the same place as the first.
        ASSERT_TRUE(game.enter(State_HomeCity));
    }
}

TEST_F(SeasonRounds, ARoundIsSeenAgain) {
    for (bool attacks : {false, true}) {
        Message side(4381, 628);
        // The attacker is Fern with the stronger hero, the defender Moth. Neither is the player,
        // who only watches.
        side.set<u32>(4, 5).set<i64>(8, attacks ? 9001 : 9002).text(32, 32, attacks ? "Fern" : "Moth");
        side.set<u8>(617, 1).set<u8>(622, attacks).set<u8>(623, attacks);
        game.receive(withHero(side, 64, 620, hero(1, attacks ? 60 : 1, 2)));
    }
    ASSERT_TRUE(game.enter(State_PvpReport));
    EXPECT_EQ(game.text("Best3BattleFrame", "RightCanvs.NameLabel"), "Fern");
    game.sent();
    ASSERT_TRUE(isShown("Best3BattleReportFrame"));
    // A battle seen again has its result already, so the message that ends a real round must not
    // go out.
    EXPECT_EQ(std::ranges::count(game.sent(), 1019), 0) << "nobody is told";
    game.tap("Best3BattleReportFrame", "ExitBtn");
    EXPECT_TRUE(game.enter(State_HomeCity));
}

TEST_F(SeasonRounds, ABuildingIsFoughtForInThreeRoundsOfWhichSomeAreSkipped) {
    fightForABuilding();
    EXPECT_EQ(heroesLeft(), (std::array{1, 1}));
    game.run(7);
    game.tap("Best3BattleFrame", "#BottomCenter.BtnEndOne");
    ASSERT_TRUE(fights()) << "the second round";
    EXPECT_EQ(SceneBattleProcessor::Instance()->policy.GetHeroList(Camp_Attacker).front()->key, 2);
    // Ends the second round and skips the third, so the report comes without another battle.
    game.tap("Best3BattleFrame", "#BottomCenter.BtnEndAll");
    ASSERT_TRUE(isShown("NGBBattleReportFrame"));
    game.run(1);
    game.tap("NGBBattleReportFrame", "#BtnCloss");
    EXPECT_TRUE(game.enter(State_HomeCity));
}

TEST_F(SeasonRounds, ARoundMayEndBelowAnotherScreen) {
    fightForABuilding();
    ShopFrame::m_pThis->Show();
    // The round runs out while the shop covers it. Once the shop is closed, the game must start a
    // battle again instead of standing still.
    ASSERT_TRUE(isOver());
    ShopFrame::m_pThis->Close(false);
    EXPECT_TRUE(fights()) << "it is fought again";
}

// By touches: a hero, then a cell. The wheel of teams is turned by a drag or by its buttons.
TEST_F(SeasonRounds, ADefenceIsSavedOnceTheServerHasConfirmedIt) {
    const char* Screen = "Best3TeamFrame";
    auto* screen = &*Best3TeamFrame::m_pThis;
    screen->ShowNGB(Best3Tab_Edit, nullptr, 0, Best3Save_SeasonDefence);
    game.run(0.5f);
    // Taps the save button and returns how many teams the request held, or 0 if no request was
    // sent.
    const auto sentDefence = [&] {
        game.tap(Screen, "BtnSave");
        game.run(0.5f);
        for (const Message& request : game.requests())
            if (request.id() == 4402) return int(request.as<MSG_REQUEST_NGB_UPDATE_LINE_UP>().count);
        return 0;
    };
    std::vector<Hero*> heroes;  // in the order of the screen's list
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) heroes.push_back(hero);
    // The same order as the screen's, so that row n shows heroes[n]. The stable sort leaves equal
    // heroes as the player's list has them.
    std::ranges::stable_sort(heroes, SortHero);
    std::set<u16> marks;
    int placed = 0;
    const auto* wheel = dynamic_cast<RoundMoveCanvas*>(game.control(Screen, "HeroTeamListCanvas.TeamRound"));
    const auto row = [](int n) { return FormatText("SettingCanvas.ListBoxHero[%d].CanvasCell1", {n}); };
    // n walks through the rows and placed counts the teams filled. Before each step one team at
    // least is empty, so saving must send nothing.
    for (int n = 0; placed < 3; ++n) {
        EXPECT_EQ(sentDefence(), 0) << "a team is empty";
        ASSERT_LT(n, int(heroes.size()));
        // Heroes of the same mark can't serve twice, so a row whose mark is already in the set is
        // passed over.
        if (!marks.insert(heroes[size_t(n)]->info->Mark).second) continue;
        game.tap(Screen, row(n));
        game.tap(dynamic_cast<D_Canvas*>(wheel->GetTopChild())->Get("CellCanvas.Cell0.TouchArea"));
        ++placed;
        // The first turn is a drag to the left, the later ones use the button. Two seconds let the
        // wheel come to rest before its top child is read as the team in front.
        placed == 1 ? game.drag(Finger::middle(wheel), {-200, 0}) : game.tap(Screen, "#BtnRightRotate");
        game.run(2);
    }
    EXPECT_EQ(sentDefence(), 3);
    EXPECT_TRUE(screen->IsToSave()) << "nothing has come back yet";
    Message confirmed(4434, 88);
    confirmed.set<u8>(5, 3);
    // Each team takes four bytes from offset 16 on: the third one writes to 24, 26 and 27.
    for (u8 team = 0; team < 3; ++team)
        confirmed.set<u8>(16 + 4 * team, u8(team + 1)).set<u8>(18 + 4 * team, 5).set<u8>(19 + 4 * team, u8(team + 1));
    game.receive(confirmed);
    // Index 2 is the third team. It holds its one hero only now that the confirmation has arrived.
    EXPECT_EQ(my<Player_NGB>()->GetNGBDefence()[2].count, 1);
}
