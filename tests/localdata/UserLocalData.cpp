/*
 * Tests what is kept for each account about layouts, lineups, chosen teams, heroes and notices, in
 * files and, for some kinds, on the server. The usual path is to change a value, flush its kind,
 * clear the memory and read it again, so that a result can only come from what was stored. The
 * data object is shared by all tests here and is reached through a static pointer. Tests of the
 * server's copy run a whole game and exchange messages with it.
 */
#include "localdata/UserLocalData.h"

#include "Classes/Logic/Hero/Player_LocalTeam.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/LocalTeamHandler.h"
#include "localdata/LocalFileManager.h"
#include "localdata/PushConfig.h"
#include "tests/support/Game.h"
#include "tests/support/Package.h"

using sample::Message;

namespace {

constexpr i64 User = 5;

struct LocalData : testing::Test {
    LocalData() { GetMainPlayer()->SetUserId(User); }
    // Empties the memory but leaves the files alone, which is all that a new start of the game
    // means to these tests.
    void restart() { data->ClearData(); }
    WritableFolder folder;
    UserLocalData* data = UserLocalData::s_pInstance;
};

// Builds a lineup of nine places with the hero in the first and 0 in the others. With hero 0 the
// result is an empty lineup, which other tests use for comparison.
LocalData_Lineup lineupOf(u16 hero) {
    LocalData_Lineup lineup;
    std::string text = "1," + std::to_string(hero) + ";2,0;3,0;4,0;5,0;6,0;7,0;8,0;9,0";
    _strToLineup(text, lineup);
    return lineup;
}

// Lineups are compared by their text.
std::string textOf(const LocalData_Lineup& lineup) {
    std::string text;
    _lineupToStr(lineup, text);
    return text;
}

}  // namespace

TEST_F(LocalData, ComesBackAfterARestart) {
    const BuildingLayout layout{{7, {{}, 7, 1201, 3, 5}}};
    EXPECT_TRUE(data->UpdateLayout(ULD_WORLD_BOSS_ONE, 0, layout));
    EXPECT_TRUE(data->UpdateLocalLineup(ULD_UNCHARTED_TEAM, {lineupOf(11), lineupOf(12), lineupOf(13)}));
    data->SetPTerrTime(1234);
    for (auto kind : {ULD_WORLD_BOSS_ONE, ULD_UNCHARTED_TEAM, ULD_PTERR_TIME}) data->FlushData(kind);

    restart();
    // Shows that the memory is really empty, so the values checked below must come from the files.
    EXPECT_EQ(data->GetPTerrTime(), 0);
    for (auto kind : {ULD_WORLD_BOSS_ONE, ULD_UNCHARTED_TEAM, ULD_PTERR_TIME})
        EXPECT_TRUE(data->LoadUserLocalData(kind)) << kind;
    ASSERT_TRUE(data->GetLayout(ULD_WORLD_BOSS_ONE, 0));
    EXPECT_EQ(data->GetLayout(ULD_WORLD_BOSS_ONE, 0)->at(7).x, 3);
    EXPECT_EQ(textOf(*data->GetLocalLineup(ULD_UNCHARTED_TEAM, 2)), textOf(lineupOf(13)));
    EXPECT_EQ(data->GetPTerrTime(), 1234);

    // The files stay as they are and only the account changes, so loading has to compare the owner
    // stored in them.
    GetMainPlayer()->SetUserId(User + 1);
    restart();
    EXPECT_FALSE(data->LoadUserLocalData(ULD_UNCHARTED_TEAM));  // the file is another account's
}

TEST_F(LocalData, RefusesWhatDoesNotFit) {
    const BuildingLayout layout{{1, {}}};
    EXPECT_FALSE(data->LoadUserLocalData(ULD_COUNT));
    // The place 3 is refused while 2 is accepted at the end of this test, so a home layout has the
    // places 0 to 2.
    EXPECT_FALSE(data->UpdateLayout(ULD_HOME_LAYOUT, 3, layout));
    EXPECT_FALSE(data->UpdateLayout(ULD_SAND_TABLE_TEAM, 0, layout));
    EXPECT_EQ(data->GetLayout(ULD_HOME_LAYOUT, 0), nullptr);
    // This kind takes exactly the three lineups that other tests give it. Two are refused as a
    // whole, while the next line fails because of its kind and not its number.
    EXPECT_FALSE(data->UpdateLocalLineup(ULD_BEST3, {lineupOf(1), lineupOf(2)}));
    EXPECT_FALSE(data->UpdateLocalLineup(ULD_CLEAN_HERO, {lineupOf(1), lineupOf(2), lineupOf(3)}));
    EXPECT_EQ(data->GetLocalLineup(ULD_BEST3, 3), nullptr);
    // An index out of range is dropped without a report, and the getter still gives 0.
    data->SetCampDungeonTeamIndex(3);
    EXPECT_EQ(data->GetCampDungeonTeamIndex(), 0);

    // Only place 2 is set, yet the count becomes 3, because places 0 and 1 must exist before it.
    EXPECT_TRUE(data->UpdateLayout(ULD_HOME_LAYOUT, 2, layout));  // fills the empty place before it
    EXPECT_EQ(data->GetLayoutNum(ULD_HOME_LAYOUT), 3);
}

// A new hero may get the id of a hero who is gone.
TEST_F(LocalData, AHeroWhoIsGoneLeavesAllLineups) {
    data->UpdateLocalLineup(ULD_UNCHARTED_TEAM, {lineupOf(11), lineupOf(12), lineupOf(11)});
    data->FlushData(ULD_UNCHARTED_TEAM);
    // These numbers equal the hero ids above on purpose. Here they name cards, so forgetting hero
    // 11 must not touch them.
    data->unearthlyHeroes = {{11, 12}};
    // The field was set directly, without an update method, so the mark that there is something to
    // save has to be set by hand.
    data->bChanged[ULD_UNEARTHLY] = true;
    data->FlushData(ULD_UNEARTHLY);
    // Memory is cleared before and after ForgetHero. The first time makes it work on lineups that
    // only the file holds, the second proves that the change was stored without a separate flush.
    restart();
    data->ForgetHero(11);
    restart();
    data->LoadUserLocalData(ULD_UNCHARTED_TEAM);
    data->LoadUserLocalData(ULD_UNEARTHLY);
    EXPECT_EQ(textOf(*data->GetLocalLineup(ULD_UNCHARTED_TEAM, 0)), textOf(lineupOf(0)));
    EXPECT_EQ(textOf(*data->GetLocalLineup(ULD_UNCHARTED_TEAM, 1)), textOf(lineupOf(12)));
    EXPECT_EQ(data->unearthlyHeroes.heroIds, (std::vector<i32>{11, 12})) << "those are cards";
}

TEST_F(LocalData, AnIndexFromAFileStaysInItsRange) {
    folder.write("WorldBossOne.tmp", "<L><U UserId='5' HomeLayoutIndex='7'><B BuildingPos='1,2,3,4;'/></U></L>");
    // Nothing was loaded beforehand, so the getter reads the file itself. The stored 7 becomes 0,
    // and the kind is marked as changed so that the corrected index can be saved. The layout
    // beside it survives.
    EXPECT_EQ(data->GetWorldBossOneIndex(), 0);
    EXPECT_TRUE(data->bChanged[ULD_WORLD_BOSS_ONE]);
    EXPECT_EQ(data->GetLayoutNum(ULD_WORLD_BOSS_ONE), 1);
}

// The player chooses a team before the game has read its file. Reading the file must not undo the choice.
TEST_F(LocalData, AChosenTeamIsKept) {
    // No getter or load comes before this, so the file hasn't been read when the choice is made
    // and flushed.
    data->SetCampDungeonTeamIndex(2);
    data->FlushData(ULD_CAMP_DUNGEON_TEAM);
    restart();
    EXPECT_EQ(data->GetCampDungeonTeamIndex(), 2);
    data->SetCampDungeonTeamIndex(1);
    data->FlushData(ULD_CAMP_DUNGEON_TEAM);
    restart();
    EXPECT_EQ(data->GetCampDungeonTeamIndex(), 1);
}

// Saving that choice must keep what else the file says, of this account and of others.
TEST_F(LocalData, AChoiceLeavesTheRestOfTheFile) {
    const std::string old = "<L><U UserId='5'><B BuildingPos='1,2,3,4;'/></U><U UserId='6' Heros='7' ver='3'/></L>";
    for (const char* name : {"WorldBossOne.tmp", "campd.tmp", "af.tmp", "Unearthly.tmp"}) folder.write(name, old);
    // These values are set without reading the files first. A flush that wrote only what is in
    // memory would lose the layout of account 5 and the whole entry of account 6.
    data->SetWorldBossOneIndex(2);
    data->SetCampDungeonTeamIndex(1);
    data->SetAFEventRecord(9);
    data->unearthlyHeroes = {{11}};
    data->bChanged[ULD_UNEARTHLY] = true;
    for (auto kind : {ULD_WORLD_BOSS_ONE, ULD_CAMP_DUNGEON_TEAM, ULD_AF_EVENT, ULD_UNEARTHLY}) data->FlushData(kind);

    restart();
    EXPECT_EQ(data->GetWorldBossOneIndex(), 2);
    EXPECT_EQ(data->GetLayoutNum(ULD_WORLD_BOSS_ONE), 1);
    // The file was written with single quotes and a semicolon at the end. The text looked for has
    // neither, so it was saved anew rather than left untouched.
    EXPECT_NE(folder.read("campd.tmp").find("BuildingPos=\"1,2,3,4\""), std::string::npos);
    EXPECT_NE(folder.read("af.tmp").find("ver=\"3\""), std::string::npos);
    EXPECT_NE(folder.read("Unearthly.tmp").find("Heros=\"7\""), std::string::npos);
}

static Message savedTeam(E_UserLocalDataType kind, const std::string& text) {
    // Makes the message with which the server hands over a saved team, as a single piece that is
    // also the last. The length counts a closing zero and has to fit into one byte, so the text
    // may have at most 254 bytes.
    sample::Filled<MSG_REQUEST_UPDATE_LOCAL_TEAM> saved(
        {.user = GetUserId(), .kind = u16(kind), .part = 1, .piece = 1, .last = 1, .textLength = u8(text.size() + 1)});
    text.copy(saved->letters.data(), saved->letters.size());
    return saved;
}

TEST(LocalDataOnTheServer, WinsOverTheFile) {
    Game game;
    game.enterCity();
    UserLocalData* data = UserLocalData::s_pInstance;
    data->UpdateLocalLineup(ULD_BEST3, {lineupOf(11), lineupOf(12), lineupOf(13)});
    game.requests();
    data->FlushData(ULD_BEST3);
    game.run(0.5f);
    std::vector<std::string> sent;
    for (const Message& request : game.requests())
        if (const auto saved = request.as<MSG_REQUEST_UPDATE_LOCAL_TEAM>();
            request.id() == 1086 && saved.kind == ULD_BEST3)
            sent.push_back((std::to_string(saved.part) + ":").append(saved.text()));
    // Parts are counted from 1 in the messages, while the lineups in memory are counted from 0.
    EXPECT_EQ(sent,
              (std::vector{"1:" + textOf(lineupOf(11)), "2:" + textOf(lineupOf(12)), "3:" + textOf(lineupOf(13))}));

    const std::string other = textOf(lineupOf(99));
    // The server's first part now has hero 99 where 11 was flushed. After the memory is cleared,
    // loading must give 99.
    game.receive(savedTeam(ULD_BEST3, other));
    data->ClearData();
    EXPECT_TRUE(data->LoadUserLocalData(ULD_BEST3));
    EXPECT_EQ(textOf(*data->GetLocalLineup(ULD_BEST3, 0)), other);
}

// It travels in pieces of 999 bytes.
TEST(LocalDataOnTheServer, KeepsEachLetterOfALongText) {
    constexpr int Kind = 10;
    Game game;
    game.enterCity();
    std::string names = "1,";
    // Each round adds a letter of 2 bytes and one of 3, so the text has 2 + 700 * 5 = 3502 bytes
    // and needs four pieces. A cut after 1998 bytes would fall inside a letter, since (1998 - 2) %
    // 5 is 1.
    for (int i = 0; i < 700; ++i) names += "\u0645\u20ac";
    RequestUpdateLocalTeam(Kind, 1, names.c_str());
    RequestLocalTeam(Kind);
    const auto kept = [] { return my<Player_LocalTeam>()->GetStrTeamData(Kind); };
    ASSERT_TRUE(game.runUntil([&] { return kept() && !kept()->empty(); }));
    EXPECT_EQ(*kept(), names);
}

// The server's copy of the team comes only when the team's screen opens.
TEST(LocalDataOnTheServer, AHeroWhoIsGoneLeavesWhatIsStillToCome) {
    Game game;
    game.enterCity();
    UserLocalData* data = UserLocalData::s_pInstance;
    // The hero is forgotten before the server's list arrives, so his id has to be remembered and
    // taken out when the list is loaded.
    data->ForgetHero(91);
    std::string text;
    _heroToStr({{91, 92}}, text);
    game.receive(savedTeam(ULD_LEAGUE_HERO, text));
    game.step();
    data->LoadUserLocalData(ULD_LEAGUE_HERO);
    EXPECT_EQ(data->leagueHeroes.heroIds, std::vector<i32>{92});
}

TEST_F(LocalData, NoticesAreOffUntilTheyAreWanted) {
    EXPECT_TRUE(PushConfig::GetPushConfigState(Push_FreeRecruitment));
    EXPECT_FALSE(PushConfig::GetPushConfigState(Push_StoreFull));
    EXPECT_FALSE(PushConfig::GetPushConfigState(E_PushConfigType(1)));
    PushConfig::UpdatePushConfigOpen(Push_StoreFull, true);
    // A pending notice turns the state to false, but only for the account it belongs to: the next
    // account still gets true, and going back gives false again.
    PushConfig::UpdatePushConfigPush(Push_FreeRecruitment, true);  // one notice is pending
    GetMainPlayer()->SetUserId(User + 1);
    EXPECT_TRUE(PushConfig::GetPushConfigState(Push_FreeRecruitment));
    GetMainPlayer()->SetUserId(User);
    EXPECT_FALSE(PushConfig::GetPushConfigState(Push_FreeRecruitment));
    EXPECT_TRUE(PushConfig::GetPushConfigState(Push_StoreFull));
}

TEST_F(LocalData, OldFilesGainTheNewKindsOfNotices) {
    LocalFileManager* files = LocalFileManager::s_pInstance;
    // The stored list has three kinds, one of them switched on. Loading has to add the missing
    // four without resetting that one.
    files->UpdatePushConfigData(User, {{{Push_GuildWarSeason}, {Push_GuildWarBattle, true}, {Push_Territory}}});
    files->SavePushConfigData();
    PushConfig::LoadPushConfiData();
    std::vector<int> kinds;
    // The file is read once more before the kinds are collected. The new ones stand among the old
    // in a fixed order and aren't simply added at the end.
    files->LoadPushConfigData();
    for (const PushConfigInfo& info : files->getPushConfigData(User)->vecInfo) kinds.push_back(int(info.nType));
    EXPECT_EQ(kinds, (std::vector<int>{Push_SpellUpgraded, Push_SoldierUpgraded, Push_GuildWarSeason,
                                       Push_GuildWarBattle, Push_ThornsSeason, Push_ThornsBattle, Push_Territory}));
    EXPECT_TRUE(PushConfig::GetPushConfigState(Push_GuildWarBattle));
}
