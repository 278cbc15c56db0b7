// The ladder, against the stand-in server.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Racing.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Arena/SceneArenaInterface.h"
#include "Classes/Logic/Battle/Player_BattleStatic.h"
#include "Classes/Logic/City/Building.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/Bubble.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "Classes/UI/Common/Cells/D_RacingRankCellCanvas.h"
#include "localdata/UserLocalData.h"
#include "tests/support/ArenaTeam.h"
#include "tests/support/CellUi.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"
#include "uitoolkit/D_ProgressEx.h"

namespace {

// Plays the ladder through the client's own screens against the sample server, so a test can
// compare what the client knows (racing) with what the server keeps (game.server->state and
// game.player()). A duel goes through prepare, begin, fightOut and finish in that order, and fight
// does the whole of it. ask fetches the ladder anew for the client. Tests move the server's time
// through m_now and decide who wins through arm.
struct Ladder : testing::Test {
    void SetUp() override {
        // Heroes and clock are in place before enterCity, so the client's first view of the player
        // has them already.
        arm(game.player(), 0);
        // The server reads m_now through this whenever it needs the time, so a test moves the time
        // by changing m_now. It stands still while the game runs.
        game.server->now = [this] { return m_now; };
        game.enterCity();
        ask();
    }
    void ask() {
        RequestRacingInfo(Racing_Show);
        // Gives the answer time to come in before a test reads racing.
        game.run(0.5f);
    }
    // The heroes are fixed here, and tests vary just the experience: 0 for a weak side, 500'000
    // for a strong one. The :: is needed, as this member hides the free function of the same name.
    static void arm(Json::Value& player, int exp) { ::arm(player, {1, 4, 6, 7}, exp); }
    // Ranks count from 1 and the order from 0, so the one above rank r is at r - 2: for rank 5
    // that is index 3, whose rank is 4. The player must not be first, or the index would be -1.
    // The rank is the client's and the order the server's, so the two must agree when this is
    // called.
    std::string above() { return game.server->state["ladder"]["order"][racing->GetRacingRank() - 2].asString(); }
    // Fights a duel, as a player whose line-up is set already.
    void fight(const std::string& foe, bool isFriend = false) {
        begin(foe, isFriend);
        finish();
    }
    // Leads up to the moment before the start: the line-up is stored and the arena entered, but
    // the battle is not on. A failed ASSERT in here leaves just this function and not the test
    // that called it, so the steps after it still run.
    void prepare(const std::string& foe, bool isFriend = false) {
        // Forgets the heroes' deeds of an earlier duel, since isToldWhatHeroesDid takes any entry
        // as news.
        Player_BattleStatic::m_pThis->Clear();
        UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
        LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
        places = {};
        // The three lists run in parallel, with one entry per hero. The site comes from the length
        // before the push, so four heroes get 0, 1, 2 and 0.
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
            places.firstLineup.push_back(id);
            places.sites.push_back(i32(places.sites.size() % 3));
            places.attackers.push_back(u8(id));
        }
        isFriend ? RequestRacingFriendBattle(std::stoll(foe)) : racing->RacingBattle(std::stoll(foe));
        ASSERT_TRUE(game.enter(isFriend ? State_FriendRacing : State_Racing));
        game.run(0.5f);
        ASSERT_EQ(ArenaFrame::m_pThis->GetStatus(), isFriend ? Arena_Friend : Arena_Attack);
        if (!isFriend) return;
        EXPECT_FALSE(game.control("ArenaFrame", "CanvasHero.ListBoxHero[0].CanvasCell1.ImageOK")->isVisible())
            << "the places on the ladder don't count here";
        // A duel with a friend doesn't use the places stored above, so the heroes have to be put
        // down in the arena.
        placeInArena(game);
    }
    // Needs the battle to be on half a second after the tap. Tests whose start is held up or goes
    // unanswered call prepare and tap for themselves, as the status check would fail here.
    void begin(const std::string& foe, bool isFriend = false) {
        prepare(foe, isFriend);
        game.tap("ArenaFrame", "CanvasStart");
        game.run(0.5f);
        ASSERT_EQ(ArenaFrame::m_pThis->GetStatus(), Arena_Battle);
    }
    void fightOut() {
        constexpr int Longest = 240;  // seconds
        // Stops as soon as the status is no longer Arena_Battle, so a second call passes straight
        // through once the result is there. That lets a test call fightOut, look around and then
        // call finish. The limit keeps a battle without an end from hanging the test.
        for (int seconds = 0; seconds < Longest && ArenaFrame::m_pThis->GetStatus() == Arena_Battle; ++seconds)
            game.run(1);
        ASSERT_EQ(ArenaFrame::m_pThis->GetStatus(), Arena_Result);
    }
    bool isToldWhatHeroesDid() {
        return game.runUntil([] { return !Player_BattleStatic::m_pThis->GetOwn().empty(); });
    }
    void finish() {
        fightOut();
        game.run(0.5f);
        // This exit is tapped on the result, so fightOut has to come first.
        game.tap("ArenaFrame", "CanvasWinFlag.CanvasReportExit");
        ASSERT_TRUE(game.enter(State_HomeCity));
        game.run(1);
    }
    int rankOf(const std::string& user) {
        const Json::Value& order = game.server->state["ladder"]["order"];
        // The order keeps users as strings, so the search compares strings. Adding 1 turns the
        // index into a rank. A user who isn't on the ladder gets the number of entries plus one,
        // not an error.
        return int(std::ranges::find(order, Json::Value(user)) - order.begin()) + 1;
    }

    // Members are built in the order they are declared, so game has to stay before racing, which
    // is looked up when game exists.
    Game game;
    Player_Racing* racing = my<Player_Racing>();
    // Whole days since 1970 plus 36000 seconds, so the time of day is exactly 36000, which
    // WhatIsRefusedChangesNothing counts on. The sum is worked out as int: day 20000 fits, but
    // from day 24855 on it would overflow.
    i64 m_now = 86400 * 20000 + 36000;  // ten in the morning
};

}  // namespace

TEST_F(Ladder, AwardsBeginAtTheirRankAndTheLadderRestsBetweenTwoMinutes) {
    const RacingConfig& config = StaticDB::GetRacingConfig();
    // The config counts in minutes and IsRacingOpen in seconds, hence the * 60. Both ends belong
    // to the rest: it is closed at the two seconds themselves and open one second before the first
    // and one after the last.
    for (const auto& [second, isOpen] : std::map<int, bool>{{0, true},
                                                            {config.StartingTime * 60 - 1, true},
                                                            {config.StartingTime * 60, false},
                                                            {config.EndTime * 60, false},
                                                            {config.EndTime * 60 + 1, true}})
        EXPECT_EQ(Player_Racing::IsRacingOpen(second), isOpen) << second;
    // Ranks begin at 1, so looking up 0 gives null and not the first row.
    EXPECT_FALSE(StaticDB::GetRacingAward(0) || StaticDB::GetRacingEachPrize(0, true));
    EXPECT_EQ(StaticDB::GetRacingAward(10)->RankPrizeId, 4);
    // The flag leads the same rank to a different row: rank 12 gets row 11 with false and row 4
    // with true.
    EXPECT_EQ(StaticDB::GetRacingEachPrize(12, false)->EachId, 11);
    EXPECT_EQ(StaticDB::GetRacingEachPrize(12, true)->EachId, 4);
    EXPECT_EQ(StaticDB::GetRacingEachPrize(1, true)->EachId, 1);
}

TEST_F(Ladder, WhoeverBeatsTheOneAboveTakesHisRank) {
    const int rank = racing->GetRacingRank();
    // above needs somebody above the player.
    ASSERT_GT(rank, 1);
    EXPECT_EQ(racing->GetRacingInfo().enemies().size(), 5u);
    EXPECT_EQ(racing->GetRacingNum(), StaticDB::GetRacingConfig().MaxNum);

    const std::string foe = above();
    // The foe is far stronger now, so the first duel is lost and must leave the rank as it was.
    arm(game.server->player(foe), 500'000);
    fight(foe);
    EXPECT_EQ(racing->GetRacingRank(), rank);

    // Read after the lost duel, so the difference further down is what the won one brought.
    const int honour = GetMainPlayer()->GetHonorPoint();
    arm(game.player(), 500'000);
    arm(game.server->player(foe), 0);
    begin(foe);
    game.run(0.5f);
    const auto* hall = game.control("ArenaFrame", "CanvasTop.CanvasPlayer_2.Progress");
    // The cast to a reference throws if the control is of another type, so the test fails there
    // and doesn't read a wrong object.
    EXPECT_GT(dynamic_cast<const D_ProgressEx&>(*hall).GetCurrentValue(), 1) << "shown in the second duel, too";
    finish();
    EXPECT_EQ(racing->GetRacingRank(), rank - 1);
    EXPECT_EQ(rankOf(foe), rank);
    // The prize goes by the rank held before the win. The player already stands one higher when
    // this is checked.
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, StaticDB::GetRacingEachPrize(rank, false)->EachPrize.won);
    ask();
    // The lost duel took an attempt as well as the won one.
    EXPECT_EQ(racing->GetRacingNum(), StaticDB::GetRacingConfig().MaxNum - 2);
    const auto reports = racing->GetRacingInfo().reports();
    ASSERT_EQ(reports.size(), 2u);
    // The newest report comes first: the win with a change of 1, then the defeat with 0.
    EXPECT_EQ(std::pair(reports[0].won, reports[0].change), std::pair(u8(1), 1));
    EXPECT_EQ(std::pair(reports[1].won, reports[1].change), std::pair(u8(0), 0));
}

// Their videos are files by number alone.
TEST_F(Ladder, DuelsAndRaidsNeverShareANumber) {
    // The next number follows the higher of the two old counters: 3 and 7 give 8, where 3 alone
    // would lead to 4, which an older video may have.
    game.server->state["reports"] = 3;
    game.server->state["ladder"]["videos"] = 7;  // of a world from before they were counted together
    begin(above());
    EXPECT_EQ(game.player()["racing"]["fight"]["video"], 8);
    // The handler is called directly, without the client. It draws from the same count as the duel
    // before it, so it gets 9.
    sample::answers().at(1017)(*game.server->player(), sample::Filled<MSG_REQUEST_BATTLEPLAYER>({.user = -1}));
    EXPECT_EQ(game.player()["report"], 9);
}

// A duel that never ended would protect its player from attacks for ever.
TEST_F(Ladder, WhoeverWentAwayInADuelCanBeAttacked) {
    const std::string foe = above();
    // Leaves the foe with a duel of his own, begun at this very moment. The checks are inside
    // prepare and begin, which fail unless the battle gets going all the same.
    game.server->player(foe)["racing"]["fight"]["begun"] = Json::Int64(m_now);
    begin(foe);
}

TEST_F(Ladder, ADuelThatNeverEndsProtectsForAWhile) {
    const i64 own = std::stoll(game.server->player()->user);
    const std::string foe = above();
    begin(foe);
    game.server->with(foe, [&](sample::Client& other) {
        // Puts the player on offer to the other one, or the request would be refused for that
        // reason and not for the running duel.
        other.player()["racing"]["foes"].append(std::to_string(own));
        const auto attacks = [&] {
            sample::answers().at(1760)(other, sample::Filled<MSG_REQUEST_RACINGBATTLE>({.opponent = own}));
            // A request that is granted leaves a fight in the attacker's own record, and a refused
            // one leaves null there.
            return !other.player()["racing"]["fight"].isNull();
        };
        EXPECT_FALSE(attacks());
        // Nothing but the clock moves here. The player's duel is still unfinished, so it is the
        // 300 seconds that end his protection.
        m_now += 300;
        EXPECT_TRUE(attacks());
    });
}

// Both players can watch the duel. The one who was attacked stands on the right.
TEST_F(Ladder, ADuelIsSeenAgainAsItWas) {
    const std::string foe = above();
    arm(game.player(), 500'000);
    arm(game.server->player(foe), 0);
    begin(foe);
    fightOut();
    EXPECT_TRUE(isToldWhatHeroesDid());
    finish();
    ask();
    ASSERT_GT(racing->GetRacingInfo().reports()[0].video, 0u);
    game.tap("RacingNewFrame", "ButtonReport");
    game.run(0.5f);
    game.tap("RacingAlertReplayFrame", "CanvasMain.CanvasCell1.ButtonPlay");
    ASSERT_TRUE(game.enter(State_RacingVideo));
    const auto hall = [&](int player) {
        const std::string path = FormatText("CanvasTop.CanvasPlayer_%d.Progress", {player});
        return static_cast<D_ProgressEx*>(game.control("ArenaFrame", path))->GetCurrentValue();
    };
    game.run(1);
    EXPECT_GT(hall(2), 1);
    // fightOut won't do here, as it stops at any status other than Arena_Battle. This loop waits
    // for the result, whatever the status is while a video runs.
    for (int seconds = 0; seconds < 240 && ArenaFrame::m_pThis->GetStatus() != Arena_Result; ++seconds) game.run(1);
    ASSERT_EQ(ArenaFrame::m_pThis->GetStatus(), Arena_Result);
    // The player attacked and so stands on the left as number 1. He won the duel, and the video
    // has to end the same way.
    EXPECT_LT(hall(2), hall(1)) << "the other hall fell";
    EXPECT_TRUE(isToldWhatHeroesDid()) << "by the video";
    // arm gives four heroes, so the last row has index 3.
    const std::string last = "CanvasWinFlag.CanvasRight.ListBoxBattle[3].CanvasCell1";
    EXPECT_TRUE(game.control("ArenaFrame", last)->isVisible()) << "all four were there";
    // Taken before the exit and compared at home, as seeing a duel again must not cost an attempt.
    const int attempts = game.player()["racing"]["left"].asInt();
    game.tap("ArenaFrame", "CanvasWinFlag.CanvasReportExit");
    ASSERT_TRUE(game.enter(State_HomeCity));
    EXPECT_EQ(game.player()["racing"]["left"].asInt(), attempts);
}

TEST_F(Ladder, ADuelWhoseLineFellSilentCountsOnce) {
    const int rank = racing->GetRacingRank();
    const std::string foe = above();
    arm(game.player(), 500'000);
    arm(game.server->player(foe), 0);
    begin(foe);
    game.run(2);
    // The silence begins in the middle of the duel and lasts twelve seconds. Whatever is sent
    // again because of it, the server must book one attempt and one report.
    game.server->isSilent = true;
    game.run(12);
    game.server->isSilent = false;
    finish();
    // Waits for the new rank, as the news may come later than the way home.
    EXPECT_TRUE(game.runUntil([&] { return racing->GetRacingRank() == rank - 1; }));
    EXPECT_EQ(game.player()["racing"]["left"].asInt(), StaticDB::GetRacingConfig().MaxNum - 1);
    EXPECT_EQ(game.player()["racing"]["reports"].size(), 1u);
}

TEST_F(Ladder, ABeginningThatWasLostIsToldAgain) {
    prepare(above());
    // The usual handler does its work first, so the duel is begun and paid for on the server. Then
    // the server falls silent, and the client doesn't hear of it.
    game.server->answer(1762, [this](sample::Client& client, const sample::Message& request) {
        sample::answers().at(1762)(client, request);
        game.server->isSilent = true;
    });
    game.tap("ArenaFrame", "CanvasStart");
    outlastSilence(game);
    EXPECT_TRUE(game.runUntil([] { return ArenaFrame::m_pThis->GetStatus() == Arena_Battle; }));
    // The start that is told again must belong to the duel already begun. A second one would leave
    // MaxNum - 2.
    EXPECT_EQ(game.player()["racing"]["left"].asInt(), StaticDB::GetRacingConfig().MaxNum - 1);
}

TEST_F(Ladder, WhoHearsNothingOfHisDuelComesHome) {
    prepare(above());
    // Without a handler the start goes unanswered and has no effect on the server, which is why no
    // attempt is missing below.
    game.server->answer(1762, nullptr);
    const std::string heroes = game.text("ArenaFrame", "LabelHeroNum");
    game.tap("ArenaFrame", "CanvasStart");
    game.tap("ArenaFrame", "CanvasRest");
    EXPECT_EQ(game.text("ArenaFrame", "LabelHeroNum"), heroes) << "they have set out";
    // The test taps no exit here: the client has to give up waiting and go home by itself.
    ASSERT_TRUE(game.enter(State_HomeCity));
    ask();
    EXPECT_TRUE(game.player()["racing"]["fight"].isNull());
    EXPECT_EQ(racing->GetRacingNum(), StaticDB::GetRacingConfig().MaxNum);
}

// The player comes home when the line is lost, and may try again.
TEST_F(Ladder, ADuelWhoseLineWasLostIsOver) {
    const int rank = racing->GetRacingRank();
    const std::string foe = above();
    arm(game.player(), 500'000);
    arm(game.server->player(foe), 0);
    begin(foe);
    game.run(2);
    reconnect(game);
    game.run(2);
    EXPECT_TRUE(game.player()["racing"]["reports"].empty());
    RacingNewFrame::m_pThis->DoRequest();
    ASSERT_TRUE(game.runUntil([] { return RacingNewFrame::m_pThis.Shown(); }));
    EXPECT_EQ(racing->GetRacingRank(), rank);
    // The attempt was taken at the start and doesn't come back with the lost line, though there is
    // no report and no change of rank.
    EXPECT_EQ(racing->GetRacingNum(), StaticDB::GetRacingConfig().MaxNum - 1);
    // The rank is unchanged, so this is the same foe, and both are still armed as above. The
    // second try is therefore won.
    fight(above());
    EXPECT_EQ(racing->GetRacingRank(), rank - 1);
}

TEST_F(Ladder, TheArenaCallsForNoMoreFightsIfTheRestBeganDuringADuel) {
    constexpr u32 Arena = 900;
    game.receive(sample::Filled<MSG_RESP_CREATEBUILD>({.baseId = Base_Arena, .id = Arena, .x = 37, .y = 43}));
    const auto calls = [] {
        // An arena without a bubble and one whose bubble is hidden both count as not calling.
        const D_Canvas* sign = Bubble::Find(GetMainPlayer()->GetBuilding(Arena)->node, Bubble_Full);
        return sign && sign->isVisible();
    };
    game.run(1.5f);
    EXPECT_TRUE(calls());
    begin(above());
    fightOut();
    // Sets the client's clock to the first second of the rest. The server's clock stays at ten in
    // the morning.
    my<Player>()->SetServerClock(StaticDB::GetRacingConfig().StartingTime * 60);
    game.run(1.5f);
    finish();
    EXPECT_FALSE(calls());
}

TEST_F(Ladder, WhatIsRefusedChangesNothing) {
    const auto begins = [&](i64 foe) {
        RequestRacingBattle(foe);
        game.run(0.5f);
        // The opponent tells whether the duel was granted. The refusals are tried before the one
        // that succeeds, so an earlier success can't pass for a later one.
        return racing->GetOpponent().user == foe;
    };
    EXPECT_FALSE(begins(std::stoll(game.server->player()->user))) << "he isn't on offer";
    const i64 foe = std::stoll(above());
    // m_now is 36000 seconds into its day, so this lands exactly on StartingTime * 60, the first
    // second of the rest. The same amount is taken off again afterwards.
    m_now += StaticDB::GetRacingConfig().StartingTime * 60 - 36000;
    EXPECT_FALSE(begins(foe)) << "it rests";
    m_now -= StaticDB::GetRacingConfig().StartingTime * 60 - 36000;
    game.player()["racing"]["left"] = 0;
    EXPECT_FALSE(begins(foe)) << "no attempt is left";
    // After AddTime seconds one attempt is back, and the request that was just refused goes
    // through.
    m_now += StaticDB::GetRacingConfig().AddTime;
    EXPECT_TRUE(begins(foe)) << "one has come back";
}

TEST_F(Ladder, AnAttemptComesBackWhileHeLooksOn) {
    Json::Value& own = game.player()["racing"];
    own["left"] = 0;
    // The attempt is due two seconds from now. The server's clock stands still, so the count is
    // still 0 after the half second below, and adding 60 leaves that moment 58 seconds behind.
    own["since"] = Json::Int64(m_now - StaticDB::GetRacingConfig().AddTime + 2);
    RacingNewFrame::m_pThis->DoRequest();
    ASSERT_TRUE(game.runUntil([] { return RacingNewFrame::m_pThis.Shown(); }));
    game.run(0.5f);
    EXPECT_EQ(racing->GetRacingNum(), 0);
    m_now += 60;
    // The test itself asks for nothing here, so the news has to come while the frame is open.
    EXPECT_TRUE(game.runUntil([this] { return racing->GetRacingNum() == 1; }));
}

TEST_F(Ladder, TheDefenceTakesOwnHeroesOnceEach) {
    const int own = game.player()["heroes"][0]["id"].asInt(), other = game.player()["heroes"][1]["id"].asInt();
    MSG_REQUEST_NEW_RACING_SAVE_DEFEND_LINEUP request{};
    // Four entries go out: one hero twice, a number that isn't among his heroes, and a second
    // hero. Two of them remain in the team.
    for (int hero : {own, own, 999, other}) request.Add({u16(hero), 0, 1, 0, 0});
    RequestUpdateRacingHero(request);
    game.run(0.5f);
    EXPECT_EQ(game.player()["racing"]["team"].size(), 2u);
    // This lookup goes by the hero's Mark, not by the id that the request carried.
    EXPECT_TRUE(racing->GetRacingHeroPetInfo(GetMainPlayer()->GetHeroById(own)->info->Mark));
    EXPECT_FALSE(racing->GetRacingHeroPetInfo(9999));
}

TEST_F(Ladder, WhatTheServerDoesNotTellOfADuelIsKnownFromTheLadder) {
    // The usual answer is replaced by a bare 1763 in which no field is set. The duel must still
    // run to its end, and the opponents must still be known after it.
    game.server->answer(1762,
                        [](sample::Client& client, const sample::Message&) { client.send(sample::Message(1763, 8)); });
    fight(above());
    EXPECT_EQ(racing->GetRacingInfo().enemies().size(), 5u);
}

TEST_F(Ladder, RanksArePaidOnceADay) {
    const int rank = racing->GetRacingRank();
    const int honour = GetMainPlayer()->GetHonorPoint();
    // Leads from 36000 to 79200 seconds into the same day, which is ten in the evening.
    m_now += 43200;  // past the evening's rest
    game.run(1);
    EXPECT_EQ(racing->GetRewardRank(), rank);
    int due = 0;
    for (const TypeResInfoBig& reward : StaticDB::GetRacingAward(rank)->RankPrize)
        due += reward.kind == 3 ? reward.amount : 0;
    // Without this check an award that holds no honour, which is kind 3, would let the next line
    // pass with 0 on both sides.
    EXPECT_GT(due, 0);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, due);
    // Two more seconds of the same evening must not pay again.
    game.run(2);
    EXPECT_EQ(GetMainPlayer()->GetHonorPoint() - honour, due);
}

TEST_F(Ladder, FacesAreKnownOfOpponentsAndOfThoseInDuelsSeenAgain) {
    for (const NewRacingEnemyInfo& enemy : racing->GetRacingInfo().enemies()) {
        const PlayerHeadInfo* known = my<Player>()->GetPlayerHeadInfo(enemy.user);
        ASSERT_TRUE(known);
        EXPECT_EQ(i32(known->power), i32(enemy.power));
    }
    fight(above());
    ask();
    ASSERT_FALSE(racing->GetRacingInfo().reports().empty());
    // The face is looked up by the number of the report's video.
    EXPECT_TRUE(my<Player>()->GetPlayerHeadInfoByReportId(racing->GetRacingInfo().reports()[0].video));
}

TEST_F(Ladder, FriendsFightForFun) {
    const int rank = racing->GetRacingRank();
    begin(above(), true);
    fightOut();
    EXPECT_TRUE(isToldWhatHeroesDid());
    finish();
    ask();
    EXPECT_EQ(racing->GetRacingRank(), rank);
    EXPECT_EQ(racing->GetRacingNum(), StaticDB::GetRacingConfig().MaxNum);
    EXPECT_TRUE(racing->GetRacingInfo().reports().empty());
}

TEST_F(Ladder, WhoDoesNotBeginInTimeIsSentWithWhomHeHas) {
    // prepare isn't used here, as it would set up the heroes. This test sends a single one.
    RequestRacingFriendBattle(std::stoll(above()));
    ASSERT_TRUE(game.enter(State_FriendRacing));
    game.run(1);
    game.tap("ArenaFrame", "CanvasHero.ListBoxHero[0].CanvasCell1");
    const ArenaScene* scene = SceneManager::GetInstance()->GetArenaScene(6);
    ArenaFrame::m_pThis->SendHero(500, 600, scene->GetCellTypeInfoByCamp(0, 1));
    // CanvasStart isn't tapped. The time for placing heroes runs out within these 32 seconds, and
    // the battle begins with the one hero.
    game.run(32);
    EXPECT_EQ(ArenaFrame::m_pThis->GetStatus(), Arena_Battle);
}

TEST_F(Ladder, TheServerLearnsWhenAndWhereHeroesBegin) {
    constexpr u8 Arena = 2;
    game.receive(sample::Message(4602, 12).set<u32>(4, 99).set<u8>(8, 1).set<u8>(10, Arena));
    game.step();
    SceneArenaInterface* battles = SceneArenaInterface::Instance();
    SceneBattleRecord& record = SceneArenaProcessor::Instance()->record;
    record.SetWriteable(true);
    SceneArenaInterface::Side own{GetUserId(), 5000}, other{9001, 5000};
    // The player's heroes fill both sides: the first two go to his own and the remaining two to
    // the other.
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList())
        (own.fighters.size() < 2 ? own : other).fighters.push_back({hero, 0, {300, 400}});
    battles->StartBattle(State_Racing, own, other);
    battles->AddFPS();
    // Drops what was sent so far, so that the batch found below comes from the call that follows.
    game.requests();
    battles->SendRequestOperation(true);
    game.run(0.3f);
    const std::vector<sample::Message> sent = game.requests();
    const auto batch = std::ranges::find(sent, 4603, &sample::Message::id);
    ASSERT_NE(batch, sent.end());
    EXPECT_EQ(batch->get<u8>(31), 2) << "operations";
    EXPECT_EQ(batch->get<u32>(8), 1u) << "they came in the first frame";
    // The operations start at byte 32 and take 8 bytes each, so this is byte 6 of the second one,
    // byte 46 of the message.
    EXPECT_EQ(batch->get<u8>(32 + 8 + 6), 0x10) << "the last of it";

    std::map<int, int> placed;
    for (const auto& [kind, bytes] : record.events) {
        if (kind != Event_Hero || (bytes[7] != RecordHero_Attacker && bytes[7] != RecordHero_Defender)) continue;
        u16 place[2];
        std::memcpy(place, &bytes[12], sizeof place);
        // Adds 1 if both coordinates are set and 0 if not, so a hero recorded without a place
        // leaves the sum short. The coordinates are copied out, as the bytes need not be aligned
        // for u16.
        placed[bytes[7]] += place[0] && place[1];
    }
    EXPECT_EQ(placed,
              (std::map<int, int>{{RecordHero_Defender, int(other.fighters.size())}, {RecordHero_Attacker, 2}}));
    // The battle was started by hand above, so it is ended by hand, too.
    battles->BreakOff();
}

TEST_F(Ladder, DefendersAreSetUpOnTheMap) {
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    UserLocalData::s_pInstance->GetRacingHeroInfo().secondLineup = {1, 2};
    GameLogic::m_pThis->SetGameState(State_RacingFromSettings);
    ASSERT_TRUE(game.runUntil([] { return ArenaFrame::m_pThis.Shown() != nullptr; }));
    game.run(1);
    EXPECT_TRUE(game.control("ArenaFrame", "LabelTip")->isVisible()) << "how heroes are placed";
    game.tap("ArenaFrame", "CanvasHero.ListBoxHero[0].CanvasCell1");
    const ArenaScene* scene = SceneManager::GetInstance()->GetArenaScene(6);
    // The chosen hero is sent to a cell of either side, yet the saved team has one entry, so one
    // of the two has no effect.
    for (int side : {0, 1}) ArenaFrame::m_pThis->SendHero(1700, 600, scene->GetCellTypeInfoByCamp(side, 2));
    const D_Control* save = game.control("ArenaFrame", "CanvasCheck");
    EXPECT_TRUE(save->IsTouchEnable());
    game.tap("ArenaFrame", "CanvasCheck");
    game.run(0.5f);
    EXPECT_FALSE(save->IsTouchEnable()) << "nothing has changed since";
    const Json::Value& team = game.player()["racing"]["team"];
    ASSERT_EQ(team.size(), 1u);
    // The site is the second number given to GetCellTypeInfoByCamp.
    EXPECT_EQ(team[0]["site"].asInt(), 2);
    game.tap("ArenaFrame", "CloseImg");
    EXPECT_TRUE(game.enter(State_HomeCity));
}

// A row tells what its place is paid, or why the player's own place gets nothing.
TEST(LadderRow, TellsWhatItsPlaceIsPaid) {
    CellUi<D_RacingRankCellCanvas> ui("RacingRankCellCanvas.xml", "", 880, 84);
    const auto shows = [&](int rank, bool isOwn) {
        ui->SetData({.rank = rank, .user = 9010, .name = "Wick", .isOwn = isOwn});
        // The pay comes first and the reason second. In each case below exactly one of the two is
        // shown.
        return std::pair(ui.part("CanvasMain.Item0")->isVisible(), ui.part("CanvasMain.LabelTip")->isVisible());
    };
    my<Player>()->SetServerClock(36000);
    EXPECT_EQ(shows(3, false), std::pair(true, false));
    EXPECT_EQ(shows(3, true), std::pair(true, false));
    EXPECT_EQ(shows(0, true), std::pair(false, true)) << "he has none yet";
    // From this second on the ladder is closed, which changes the player's own row but not that of
    // somebody else.
    my<Player>()->SetServerClock(StaticDB::GetRacingConfig().StartingTime * 60);
    EXPECT_EQ(shows(3, true), std::pair(false, true)) << "it rests";
    EXPECT_EQ(shows(3, false), std::pair(true, false));
}
