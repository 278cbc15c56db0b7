// Messages of a server that once ended the game, froze it, or made it write outside of its memory.
#include <iostream>

#include "tests/chance/Play.h"

using chance::Play;
using chance::Step;

namespace {

// The numbers are more than labels: the test hands them to Play as the seed, so another number may
// mean another player.
enum Who : u32 { New = 1, Veteran = 2, Leader = 4, Guided = 5 };

// Steps are taken in the order of the list. The name only serves the output, but `who` decides in
// which game the lie is told.
struct Lie {
    const char* name;
    Who who;
    std::vector<Step> steps;
};

std::string garrison() {
    std::string soldiers = "1401 1024 4:03 6:01 8:e903 16:fb";
    // The places run from 20 to 1016 in steps of 4, which makes 250 entries of four bytes. The
    // last one ends at byte 1019, so all of them fit into the 1024 bytes that the message is
    // given.
    for (int at = 20; at < 1020; at += 4) soldiers += ' ' + std::to_string(at) + ":0100ffff";
    return soldiers;
}

// A "say" step holds an id, a length and pieces of bytes, as the deed in Liar.cpp reads them.
// "2209 672 4:03 16:ffffffff01" is message 2209 with 672 bytes, where byte 4 is 3, bytes 16 to 19
// are ff and byte 20 is 1. Numbers have their low byte first: ffffffff is -1 as a signed number of
// four bytes, ffffff7f is the largest one, 2147483647, and 00000080 the smallest. The number
// between a step's name and its text is the pause; with 0 the next step follows without one, which
// matters where two things have to meet.
const Lie s_lies[] = {
    {"MembersOfANegativePage",
     Leader,
     {{"open", 0.5f, "ConsortiaNewDiscountMlistFrame"},
      {"say", 0.5f, "2209 672 4:03 16:ffffffff01 24:03 30:01 32:4d697261 96:4d697261 160:4d697261"}}},
    {"LogOfANegativePage",
     Leader,
     {{"open", 0.3f, "ConsortiaLogFrame"}, {"say", 0, "1011 1008 4:18 16:ffffffff 1002:02"}, {"say", 0, "1011 1008"}}},
    {"RankingOfANegativePage",
     Leader,
     {{"open", 0.3f, "AllianceWelfareRankFrame"},
      {"say", 0, "3525 408 4:ffffffff 16:0808 30:456d 68:42697263"},
      {"say", 0, "3525 408 16:0808 30:456d 68:42697263"}}},
    {"RoundsWithoutEnd",
     Veteran,
     {{"open", 1, "Best3BattleFrame"},
      {"say", 0, "2818 7 4:0102"},
      {"say", 0, "2818 7 4:0103"},
      {"say", 0, "2818 7 4:0104"},
      {"say", 1, "2818 7 4:0105"}}},
    {"MoreSoldiersThanLive", New, {{"say", 1, garrison()}}},
    {"SoldiersOfAnUnknownKind", Veteran, {{"say", 0, "1407 12"}, {"open", 0.1f, "BattleFrame.fights"}}},
    {"CampaignInTheCityAndThenABoss",
     Veteran,
     {{"say", 0, "1804 1024 6:0d 67:05"}, {"say", 0, "2320 73 4:01"}, {"place", 0.1f, "640 360"}}},
    {"RoleWhileHeroesAreGrouped",
     Veteran,
     {{"open", 1, "HeroNewPreferenceFrame"},
      {"say", 0, "507 840 8:e903"},
      {"place", 1, "906 551"},
      {"place", 0.1f, "740 193"}}},
    {"BuildingWithoutRoomIsTaken", Leader, {{"say", 0, "1326 12 4:0b"}, {"drop", 2, ""}, {"home", 1, ""}}},
    {"NoCentre", Leader, {{"say", 0.1f, "1327 6 4:01"}, {"wait", 3, ""}}},
    {"VotesForEver",
     Leader,
     {{"open", 0.1f, "ConsortiaNewVoteFrame"}, {"say", 0, "2276 592 16:ffffff7fffffff7f"}, {"wait", 1, ""}}},
    {"ClockOfAnotherWorld",
     New,
     {{"open", 0.1f, "GoblinEventFrame"}, {"say", 0, "1004 20 8:00000080"}, {"wait", 1, ""}}},
    {"BuildingOutsideTheWorld", Leader, {{"say", 0.1f, "1301 38 4:08 21:fe 23:ff"}}},
    {"GiftsThatTakeEndless",
     Veteran,
     {{"say", 0.1f, "1973 791 375:ff 390:29 788:01"}, {"say", 0.1f, "1973 791 374:04 390:29 788:01"}}},
    {"MoreExperienceThanThereIs", Veteran, {{"say", 0.1f, "1522 300 7:5f 68:01 75:47 79:5f"}}},
    {"SoldiersRaisedToNothing", Leader, {{"say", 0.1f, "1413 8 5:ffff7f"}}},
    {"TimesAndCountsBeyondAllBounds",
     New,
     {{"say", 0, "6629 424 32:ffffff7f"},
      {"say", 0, "6617 540 24:ffffff7f"},
      {"say", 0, "6640 40 4:ffffff7f"},
      {"say", 0.1f, "1112 40 4:00000080"}}},
    {"GiftBeforeTheMapOfADispute", Leader, {{"say", 0.1f, "6003 400 280:0001"}, {"open", 0.3f, "PTReportFrame"}}},
    {"GiftWhileTheSandTableComesUp",
     Leader,
     {{"say", 0, "6003 400 308:ffffff7f"}, {"open", 0.3f, "ST_EventShopFrame"}}},
    {"TowersThatAreLeftWhileAWaveIsAnnounced",
     Veteran,
     {{"open", 0.3f, "TDBattleFrame.three"},
      {"open", 0.3f, "GameFrame.campaigns"},
      {"open", 0.3f, "MsgInfoFrame.over"}}},
    {"TowersOfAnUnknownLevel", Veteran, {{"say", 0, "3935 400"}}},
    {"CitiesWithoutNumber",
     Veteran,
     {{"open", 0.3f, "GVGConsortiaIntegralFrame"},
      {"say", 0.3f, "4325 40 4:04 16:69 18:04 20:f9 22:05 24:31fffefd 28:9101feff"}}},
    {"EggWhileTasksAreGivenOut",
     Leader,
     {{"say", 0, "3408 400 282:01"}, {"open", 0.3f, "EquipTaskDispatchFrame"}, {"close", 0.1f, ""}}},
    {"ItemWhileAChoiceCloses",
     Leader,
     {{"open", 0.3f, "HeroChooseFrame"},
      {"say", 0, "2501 40 4:03 6:6e 4:fe000000"},
      {"touch", 0.3f, "HeroChooseFrame/HeroChooseFrame/CanvasBaseMain/ButtonClose"}}},
    {"BattleWhileAnotherIsReported", Leader, {{"open", 2, "MultiPveReportFrame"}, {"say", 1, "3109 400 134:00"}}},
    {"EggInAPlaceThatIsNotThere",
     Leader,
     {{"say", 0.1f, "3415 24 16:0500 20:ffff"}, {"open", 1, "ConsortiaPetListFrame"}}},
    {"BossWhoseTimeEndsUnseen",
     Leader,
     {{"open", 1, "ACBossFrame"},
      {"open", 1, "BagFrameNew"},
      {"say", 0.1f, "6122 420"},
      {"back", 1, ""},
      {"back", 1, ""}}},
    {"DuelWhileAStoryIsDue",
     Guided,
     {{"say", 0, "3671 400 85:ab 92:1401"},
      {"open", 0.3f, "ShopFrame.scenes"},
      {"touch", 0.3f, "GuideFrameCartoon/GuideFrameCartoon/CloseBtn"},
      {"say", 0.1f, "1767 876"}}},
    {"BuildingThatFightsIsToldAnew",
     Veteran,
     {{"open", 1, "BattleFrame.teamDefend"}, {"say", 2, "2626 1024 5:01 12:0100 14:1e00 16:1e00 19:04"}}},
    {"FriendsBattleWhileATeamDefends",
     Veteran,
     {{"open", 1, "BattleFrame.teamDefend"}, {"say", 0, "1244 28"}, {"say", 1, "1801 8 4:01"}}},
    {"BattleOverWhatAPatrolFound", Leader, {{"open", 2, "TowerDefenseAFKFrame"}, {"say", 1, "3109 400 134:00"}}},
};

}  // namespace

// All lies to the same kind of player are told in one game.
struct LieTest : testing::TestWithParam<Who> {};

// One game is started for each kind of player, and its lies follow each other in the table's
// order. A lie therefore meets whatever the earlier ones have changed, and moving an entry can
// change what it tests.
TEST_P(LieTest, DoesNoHarm) {
    Play play(GetParam());
    play.game.battles.reset();  // the referee isn't told what the server makes up
    for (const Lie& lie : s_lies) {
        if (lie.who != GetParam()) continue;
        // Adds the lie's name to failures that are reported during this turn of the loop.
        SCOPED_TRACE(lie.name);
        // The name is printed as well, and endl flushes it at once, so that it can be read even if
        // the game ends or hangs before a failure could be reported.
        std::cout << lie.name << std::endl;
        for (const Step& step : lie.steps) play.take(step);
        // Asked before the way home, while the game is still in the state that the lie has brought
        // about.
        play.expectAWayOn();
        // Going home and closing what is open gives the next lie a similar start. An entry whose
        // first step opens a screen relies on this.
        play.take({"home", 0.5f, ""});
        play.take({"close", 0.5f, ""});
    }
}

// A kind of player must be listed here to get a game: lies for another one would be skipped by the
// loop without any failure. It needs a name of its own below too, because the last branch takes
// whatever is left, and googletest wants each name just once.
INSTANTIATE_TEST_SUITE_P(Told, LieTest, testing::Values(New, Veteran, Leader, Guided), [](const auto& who) {
    return who.param == New       ? "ANewcomer"
           : who.param == Veteran ? "AVeteran"
           : who.param == Leader  ? "ALeader"
                                  : "AGuidedNewcomer";
});
