// The alliance's boss, from the hall of battles to the rewards.
#include "Classes/DBC/StaticDB_ConsortiaBoss.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/ConsortiaBossRecords.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "localdata/UserLocalData.h"
#include "sample/server/Alliance.h"
#include "sample/server/Fights.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"
#include "tests/Logic/Fight.h"
#include "uitoolkit/D_Control.h"

using sample::Message;

namespace {

// SetUp joins alliance 2, waits until its boss has a state and opens his window, from which the
// fights are entered. The two helpers look at the same boss from two sides: own() is what the
// client was told, boss() the record on the server.
struct AllianceBoss : Fight {
    void SetUp() override {
        constexpr int HearthAndHome = 2;
        Fight::SetUp();
        RequestJoinConsortia(HearthAndHome, 0);
        ASSERT_TRUE(game.runUntil([] { return own().IsIn() && own().boss.state; }));
        game.run(0.5f);
        ConsortiaBossFrame::m_pThis->Show();
        game.run(0.5f);
        ASSERT_TRUE(ConsortiaBossFrame::m_pThis->IsShow());
    }
    static MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }
    Json::Value& boss() { return (*sample::allianceOf(*game.server->player()))["boss"]; }
};

}  // namespace

TEST_F(AllianceBoss, IsWornDownByHeroesWhoAreRewardedAsShown) {
    std::vector<i32>& team = UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO);
    team.clear();
    for (const auto& [id, hero] : player->GetHeroList()) team.push_back(id);
    const T_ConsortiaBoss& shown = *StaticDB::GetConsortiaBossInfoById(own().boss.boss);
    const int attempts = own().boss.attempts, lost = boss()["lost"].asInt();
    const i64 merit = player->GetMeritWealth();
    ASSERT_GT(attempts, 0);
    game.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter");
    ASSERT_TRUE(game.enter(State_AllianceBoss));
    const i64 most = GetDungePlayer()->GetBossHPs().begin()->second;
    EXPECT_GT(most, 0);
    player->Beginbattle();
    sendHeroes(int(player->GetHeroList().size()));
    // Twenty seconds in steps of a tenth, in which the heroes fight.
    for (int step = 0; step < 200; ++step) game.run(0.1f);
    RequestAttackConsortiaBossHp(INT32_MAX);  // more damage than anybody can do: a lie
    player->FinishAttack(0);
    // A spent attempt in the client's data tells that the server has settled the fight.
    ASSERT_TRUE(game.runUntil([&] { return own().boss.attempts == attempts - 1; }));
    EXPECT_GT(GetDungePlayer()->GetBossAttackHP(), 0);
    // The server has taken off what the heroes really did; the claim of INT32_MAX didn't count.
    EXPECT_EQ(boss()["lost"].asInt() - lost, GetDungePlayer()->GetBossAttackHP());
    EXPECT_EQ(player->GetMeritWealth() - merit, shown.R2.front().amount);
}

TEST_F(AllianceBoss, IsFoughtByHeroesAlone) {
    game.battles.reset();  // the referee lets no soldiers in
    UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {game.player()["heroes"][0]["id"].asInt()};
    const int lost = boss()["lost"].asInt();
    game.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter");
    ASSERT_TRUE(game.enter(State_AllianceBoss));
    // The team has a hero, but he isn't sent: these are soldiers, and twelve seconds of them must
    // leave the boss unhurt.
    send(60);
    for (int step = 0; step < 120; ++step) game.run(0.1f);
    player->FinishAttack(0);
    // The server's fight must be closed first; otherwise the comparison could come before anything
    // was settled.
    ASSERT_TRUE(game.runUntil([this] { return game.player()["fight"].isNull(); }));
    EXPECT_EQ(boss()["lost"].asInt(), lost);
}

TEST_F(AllianceBoss, IsFoughtWithLentSpellsThatLeaveThePlayersOwnAlone) {
    constexpr int Own = 1;  // the alliance lends this one, too
    // The spell is entered on the server and told to the client by message 1606, so both agree
    // that he owns it.
    game.player()["spells"]["made"].append(Own);
    game.server->player()->send(Message(1606, 8).set<i32>(4, Own));
    UserLocalData::s_pInstance->GetHeroIds(ULD_BOSS_HERO) = {game.player()["heroes"][0]["id"].asInt()};
    game.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.CanvasEnter");
    ASSERT_TRUE(game.enter(State_AllianceBoss));
    // The spell can be tapped once the interlude has gone.
    ASSERT_TRUE(game.runUntil([] { return !InterludeFrame::m_pThis->IsShow(); }));
    // Passes a fatal failure within tap on to this test, which would otherwise go on.
    ASSERT_NO_FATAL_FAILURE(game.tap("BattleFrame", "CanvasMagic.ListBoxMagic[0].ImgMagic"));
    // The spell's number is its key there: "1" is Own. When it appears, the cast has reached the
    // server.
    ASSERT_TRUE(game.runUntil([this] { return game.player()["fight"]["spells"].isMember("1"); }));
    game.run(0.5f);
    // One spell on both sides: neither spent by the cast nor doubled by the loan.
    EXPECT_EQ(player->GetMagicProps(), std::vector<i32>{Own});
    EXPECT_EQ(game.player()["spells"]["made"].size(), 1u);
}

TEST_F(AllianceBoss, IsDueToAllMembersOnceWhenHeFalls) {
    const T_ConsortiaBoss& shown = *StaticDB::GetConsortiaBossInfoById(own().boss.boss);
    Message result(1020, 724);
    // No fight is played: the settler takes damage of INT64_MAX, and the health has to stop at 0
    // rather than fall below.
    sample::settlers().at("boss")(*game.server->player(), {.id = shown.Id, .bossDamage = INT64_MAX}, result);
    ASSERT_TRUE(game.runUntil([] { return own().boss.earned == 1; }));
    EXPECT_EQ(own().boss.hp, 0);
    EXPECT_TRUE(game.control("ConsortiaBossFrame", "AlertCanvs.Alert.Reward")->isVisible());
    const i64 merit = player->GetMeritWealth();
    game.tap("ConsortiaBossFrame", "AlertCanvs.Alert.Reward.GetBtn");
    game.run(0.5f);
    EXPECT_EQ(player->GetMeritWealth() - merit, shown.R0.front().amount);
    EXPECT_FALSE(ConsortiaBossFrame::m_pThis->IsPanelShown());
    // Asks for the reward a second time, past the closed window; merit must not rise again.
    RequestConsortiaBossReward();
    game.run(0.5f);
    EXPECT_EQ(player->GetMeritWealth() - merit, shown.R0.front().amount);
}

TEST_F(AllianceBoss, ASkillOfTheAllianceAddsToHisPointsAsShown) {
    constexpr int Level = 10, Points = 14;
    sample::Client& client = *game.server->player();
    (*sample::allianceOf(client))["skills"]["1"]["level"] = Level;
    // Both sides have to know the skill: the server reckons the points with its own record, while
    // the window shows the bonus from this one.
    own().tech.skillCount = 1;
    own().tech.skills[0] = {.id = 1, .level = Level};
    ConsortiaBossFrame::m_pThis->Reflash();
    const T_ConsortiaBoss& shown = *StaticDB::GetConsortiaBossInfoById(own().boss.boss);
    ASSERT_EQ(shown.R2.back().kind, Points);
    const std::string shownBonus = game.text("ConsortiaBossFrame", "CanvasMain.RightCanvas.Presonal.Item_2.NumPlus");
    ASSERT_TRUE(shownBonus.starts_with("(+"));
    // Skips "(+"; stoi stops at the first character that isn't a digit, so "(+5)" would give 5.
    const int bonus = std::stoi(shownBonus.substr(2));
    const int before = amount(client, sample::AlliancePoints);
    Message result(1020, 724);
    // Settled without damage: the points for taking part are still due.
    sample::settlers().at("boss")(client, {.id = shown.Id}, result);
    EXPECT_GT(bonus, 0);
    EXPECT_EQ(amount(client, sample::AlliancePoints) - before, shown.R2.back().amount + bonus);
}

// Servers cut the time to whole seconds, so the answer may come a moment too early.
TEST_F(AllianceBoss, IsAskedForAgainUntilAnAttemptIsBack) {
    constexpr int Ask = 2313, Whistle = 3376;
    sample::giveItem(*game.server->player(), Whistle, 1);
    // The answer repeats the client's own data with one attempt and a time of 0, which plays the
    // answer that comes too early.
    game.server->answer(Ask, [](sample::Client& client, const Message&) {
        ConsortiaBossInfo early = own().boss;
        early.attempts = 1;
        early.attemptTime = 0;
        client.send(sample::Filled<MSG_RESP_GUILD_BOSS_INFO>({.boss = early}));
    });
    RequestConsortiaBossInfo();
    game.run(0.5f);
    game.sent();
    game.run(4);
    // The list was emptied after the first request, so these come from the client by itself within
    // four seconds.
    EXPECT_GE(std::ranges::count(game.sent(), Ask), 3);
}

// The boss's answer refreshes the hall of battles, and the hall mustn't ask for the boss again because of that.
TEST_F(AllianceBoss, WhoeverIsRemovedMeanwhileCanGoOn) {
    game.tap("ConsortiaBossFrame", "CanvasMain.RightCanvas.TeamSetBtn");
    game.run(0.5f);
    sample::Client& me = *game.server->player();
    sample::dismiss(*game.server, *sample::allianceOf(me), me.user, sample::Log_Removed, "Fern");
    ASSERT_TRUE(game.runUntil([] { return !own().IsIn(); }));
    game.run(0.5f);
    // Closing the team window uncovers what lay beneath; a negative index means that the boss's
    // window isn't among the frames any more.
    HeroTeamSettingForm::m_pThis->Close(false);
    game.run(0.5f);
    EXPECT_LT(FrameManager::m_pThis->GetFrameIndex(ConsortiaBossFrame::m_pThis), 0)
        << "else it covers the city, unseen";
}

TEST_F(AllianceBoss, IsAskedAboutOnceASecondAtMost) {
    constexpr int Boss = 12;
    constexpr u16 Ask = 2313;
    BattleEntraceFrame* hall = BattleEntraceFrame::m_pThis;
    ConsortiaBossFrame::m_pThis->Close(false);
    player->GetCityCenter()->level = 2;
    hall->Show(EntraceTab_Alliance, false);
    game.run(0.5f);
    D_Control* card = hall->TouchActivity(Boss);
    ASSERT_TRUE(card);
    game.tap(card);
    game.run(0.5f);
    ASSERT_TRUE(game.control("BattleEntraceFrame", "#ActivityBottom.BottomCanvas")->IsVisibleEx());
    game.sent();
    // The boss's answer comes unasked. Nothing runs before the count, so it sees just what the
    // answer itself sets off.
    game.receive(Message(2314, 32).set<u8>(28, own().boss.boss).set<u8>(29, own().boss.state).set<u8>(30, 1));
    EXPECT_EQ(std::ranges::count(game.sent(), Ask), 0);
    EXPECT_TRUE(game.control("BattleEntraceFrame", "#ActivityBottom.BottomCanvas.CanvasTime")->IsVisibleEx());
}
