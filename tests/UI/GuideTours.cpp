// The stories about what a city has later. Each leads from what begins it to its last row.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Alliance/ConsortiaNewMainFrame.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "Classes/UI/SeasonCities/NGBBattlefieldFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Newcomers.h"
#include "tests/UI/Guided.h"
#include "tests/support/Heroes.h"
#include "tests/support/Line.h"

namespace {

// Plays guide stories from their first row to their last, one test for each Tour in the tables at
// the end. settle() shapes the player's record on the sample server, logs in again so that the
// client reads it, and then sets what lives in the client alone. The test then takes turns between
// starting the story and obeying the guide's hand until the story counts as known. What a tour
// needs in the record must be there before the second login; the walk into the alliance's city
// comes last, because it needs the client's alliance data.
struct Tour {
    const char* name;
    E_Guide story;
    int lacks = 0;            // a building that he hasn't got yet
    const char* opens = "";   // the screen on which the story ends
    void (*act)() = nullptr;  // what he does, unless the story comes by itself
    bool isMember = false;    // of an alliance
    // Given to the client's player after the login. The ramparts ask for a tour with 20000, the
    // second post for one with 4000.
    int power = 9000;
    void (*has)(Json::Value& player) = nullptr;  // what he needs besides
    bool isInDomain = false;                     // he leads an alliance, and is in its city
    int second = 0;                              // of an hour: when a war is on; 0: any time
};
// GoogleTest finds this function by its name and argument, and prints the tour's name in messages
// instead of the bytes of the struct.
void PrintTo(const Tour& tour, std::ostream* out) { *out << tour.name; }

// Guide already derives from testing::Test, so the parameter comes through WithParamInterface;
// TestWithParam would bring in a second Test base.
class GuideTour : public Guide, public testing::WithParamInterface<Tour> {
  protected:
    // The city has one of each building, but for what the story wants to be built. Its player knows all other stories.
    void settle(const Tour& tour) {
        constexpr int Plenty = 5'000'000, FirstTree = 101;
        game.server->guides = tour.lacks == Base_Altar;  // then he has the first heroes
        // Moves the server's clock to the wanted second of an hour and lets it run on from there.
        // The captures are made before the assignment, so clock is the old function and not this
        // one calling itself. With second = 400, a call 5 seconds later gives a full hour plus
        // 405.
        if (tour.second)
            game.server->now = [clock = game.server->now, start = game.server->now(), second = tour.second] {
                constexpr i64 Hour = 3600;
                return 480'012 * Hour + second + clock() - start;
            };
        game.enterCity();
        Json::Value& player = game.player();
        for (const char* kind : {"money", "crystal", "credit", "honour"}) player[kind] = Plenty;
        player["builders"] = 3;
        // The buildings that stay are copied into a new array, so that nothing is erased from the
        // list while the loop walks through it.
        Json::Value kept(Json::arrayValue);
        for (Json::Value& building : player["buildings"]) {
            const int base = building["base"].asInt();
            // Bases from 101 on are dropped, which clears the ground for the rows of buildings
            // placed below.
            if (base >= FirstTree || base == tour.lacks) continue;
            if (base == Base_City || base == Base_Tower) building["level"] = base == Base_City ? 20 : 5;
            // The post stays but stands empty, so that a story can put a hero there.
            if (base == Base_HeroSite) building["hero"] = 0;
            kept.append(building);
        }
        player["buildings"] = kept;
        // place counts the buildings that are really set down, so a lacking one leaves no gap. The
        // first six stand at y 5 with x 4, 13, 22, 31, 40 and 49; the seventh has place 6 and
        // begins the second row at x 4, y 52.
        for (int place = 0;
             int base : {Base_Arena, Base_SpellRoom, Base_TrainingGreen, Base_AllianceHall, Base_Smithy,
                         Base_Storehouse, Base_Well, Base_Totem, Base_PetHouse, Base_Armoury, Base_HeroCamp}) {
            if (base == tour.lacks) continue;
            Json::Value& building = player["buildings"].append(Json::objectValue);
            // The ids differ from each other as long as the list above names no base twice.
            building["id"] = 900 + base;
            building["base"] = base;
            building["level"] = 1;
            building["x"] = 4 + place % 6 * 9;
            // place may rise only here, after x was reckoned from it.
            building["y"] = place++ < 6 ? 5 : 52;
        }
        // Every story but the tour's own is marked as known, so that no other one starts in
        // between. The record keeps this set of bits as two integers, one for each half.
        BigNumber known;
        for (const auto& [id, tale] : GuideStory::GetAll())
            if (id != tour.story) known |= BitOf(id);
        for (int half : {0, 1}) player["guide"][half] = Json::Int64(known.GetPartOfNumber(half));
        sample::Client& client = *game.server->player();
        // Leading an alliance needs membership first, so isInDomain admits him too and a tour
        // needn't set both.
        if (tour.isMember || tour.isInDomain)
            sample::admit(client.server, *sample::alliances(client.server).begin(), client.user);
        if (tour.isInDomain) {
            Json::Value& alliance = *sample::allianceOf(client);
            sample::lead(client.server, alliance, client.user);
            // This hero goes into the record of the alliance's city, not into the player's own
            // list.
            addHero(sample::allianceCity(client.server, alliance), 601, 0);
        }
        if (tour.story == Guide_SoulArms) sample::lendAwakened(client, 1);
        // Comes after the general settings, so that a tour can overrule them: isNew puts the
        // levels 20 and 5 from above back to 1.
        if (tour.has) tour.has(player);
        // The client entered the city before the record was changed. The new login makes it read
        // the record again.
        logInAgain(game);
        game.run(2);
        // Name and power are set on the client's player, so they have to wait until the login has
        // filled it.
        GetMainPlayer()->SetName("Alba");
        GetMainPlayer()->SetBattlePower(u32(tour.power));
        if (tour.isInDomain) enterDomain();
    }
    void enterDomain() {
        GetConsortiaPlayer()->GoToDomain(GetConsortiaPlayer()->GetConsortiaMySelf());
        // A failed assertion leaves this function alone, not the test. The test would then go on
        // outside the domain and fail at its end.
        ASSERT_TRUE(game.runUntil([] { return GetConsortiaPlayer()->IsLoaded(); }));
        game.run(0.5f);
    }
};

void openHall() { HeroEntranceFrame::m_pThis->Show(Entrance_Heroes, Train_Heroes); }

// He has one hero, at the end of what this form can learn.
template <int Base, int Level>
void hasHero(Json::Value& player) {
    player["heroes"] = Json::Value(Json::arrayValue);
    // Gives the experience that completes the level before, so that the hero stands at Level:
    // hasHero<13, 60> asks for level 59 of base 13. Base and Level are template arguments because
    // Tour::has is a plain function pointer and can't carry values along.
    addHero(player, Base, int(StaticDB::GetHeroUpgradeExp(Base, u8(Level - 1))));
}

// He is weak, and has an empty post beside another one.
void isNew(Json::Value& player) {
    hasHero<11, 2>(player);
    // Takes every building to level 1, the city and the tower included.
    for (Json::Value& building : player["buildings"]) building["level"] = 1;
}

}  // namespace

TEST_P(GuideTour, LeadsToItsEnd) {
    const Tour& tour = GetParam();
    StepManager* guide = StepManager::m_pThis;
    settle(tour);
    // At most 720 steps of a quarter second, thus three minutes of game time.
    for (int i = 0; i < 720 && !knows(tour.story); ++i) {
        // Tries again every 20 steps, which is 5 seconds, but not while a story runs: opening a
        // screen then would disturb it.
        if (i % 20 == 0 && !guide->IsGuide()) {  // at first a letter may have come between
            if (tour.act) tour.act();
            guide->CheckGuideByFormShow(tour.story);
        }
        obey();
        game.run(0.25f);
    }
    ASSERT_TRUE(knows(tour.story)) << where();
    // Rows count from 0, so the last of 5 rows is row 4. A story can count as known without having
    // been shown to its end, hence this second check.
    const size_t rows = GuideStory::Get(tour.story)->rows.size();
    EXPECT_GE(GuideFrame::m_pThis->GetRow() + 1, int(rows)) << "it was broken off";
    // Gives the last screen time to open.
    game.run(1);
    if (*tour.opens) {
        EXPECT_TRUE(std::ranges::count(game.screens(), tour.opens)) << where();
    }
}

// The last argument names each test after its tour. Such names must be unique within one suite and
// hold no spaces; "Defence" may come again under Alliances, because the prefix differs.
INSTANTIATE_TEST_SUITE_P(
    Later, GuideTour,
    testing::Values(Tour{"Camp", Guide_BuildingCamp, Base_HeroCamp}, Tour{"Totem", Guide_BuildingTotem, Base_Totem},
                    Tour{"AllianceHall", Guide_BuildingConsortia, Base_AllianceHall},
                    Tour{"Smithy", Guide_EquipBase, Base_Smithy}, Tour{"Forge", Guide_EquipInfo},
                    Tour{"Armoury", Guide_SoulArms, Base_Armoury, "ShopFrame"}, Tour{"Well", Guide_Pandora, Base_Well},
                    Tour{"Prayer", Guide_PandoraPray}, Tour{"League", Guide_League, 0, "HeroTeamSettingForm"},
                    Tour{"Championship", Guide_HeroChampionship}, Tour{"Bosses", Guide_WorldBoss, 0, "WorldBossFrame"},
                    Tour{"Ramparts", Guide_Tower, 0, "TowerDefenceFrame", nullptr, false, 20000},
                    Tour{"Trials", Guide_HeroBattle, 0, "HeroNewBattleFrame"},
                    Tour{"Defence", Guide_DefensiveBattle, 0, "DefensiveBattleNewFrame"},
                    Tour{"Teams", Guide_TeamDungeon, 0, "TeamDungeonFrame"}, Tour{"Join", Guide_JoinConsortia},
                    Tour{"HolyFire", Guide_ConsortiaActivity, 0, "BattleEntraceFrame", nullptr, true},
                    Tour{"Campaign", Guide_DungenSub}, Tour{"Altar", Guide_HeroAltar, Base_Altar},
                    Tour{"Post", Guide_HeroSite}, Tour{"HeroTotem", Guide_HeroTotem, 0, "HeroNewTotemFrame"},
                    Tour{"Fate", Guide_HeroFate}, Tour{"Relics", Guide_HolyRelic},
                    Tour{"Training", Guide_HeroTraining, 0, "",
                         [] { HeroEntranceFrame::m_pThis->Show(Entrance_Training, Train_Soldiers); }},
                    Tour{"Synthesis", Guide_HeroSynthesis}, Tour{"Evolution", Guide_TowerEvolution},
                    Tour{"Protectors", Guide_CampActive}, Tour{"SandTable", Guide_SandTable, 0, "STMainFrame"},
                    Tour{"Best3", Guide_Best3Start}, Tour{"Nobility", Guide_Nobility, 0, "NobilityNewFrame"}),
    [](const auto& tour) { return std::string(tour.param.name); });

// Stories that hang on the level of a hero. Those with openHall begin in the hall of heroes; the
// others are started by CheckGuideByFormShow alone.
INSTANTIATE_TEST_SUITE_P(
    Heroes, GuideTour,
    testing::Values(
        Tour{.name = "Awakening",
             .story = Guide_HeroAwake,
             .opens = "HeroUpgradeFrame",
             .act = openHall,
             .has = hasHero<13, 60>},
        Tour{.name = "Promotion", .story = Guide_HeroPromotion, .act = openHall, .has = hasHero<11, 20>},
        Tour{.name = "Peak", .story = Guide_HeroTopLevel, .opens = "HeroUpgradeFrame", .has = hasHero<17, 200>},
        Tour{.name = "SecondPost",
             .story = Guide_PutHeroOnSite,
             .opens = "HeroNewSiteFrame",
             .power = 4000,
             .has = isNew}),
    [](const auto& tour) { return std::string(tour.param.name); });

// Stories of an alliance, as a member at home or as the leader in its city. The war stories depend
// on the time, so each sets its own second of the hour.
INSTANTIATE_TEST_SUITE_P(
    Alliances, GuideTour,
    testing::Values(
        Tour{.name = "Own",
             .story = Guide_MyConsortia,
             .act = [] { ConsortiaNewMainFrame::m_pThis->Show(); },
             .isMember = true},
        Tour{.name = "Blessing", .story = Guide_ConsortiaBuff, .isInDomain = true},
        Tour{.name = "Shop", .story = Guide_AllianceShop, .opens = "CD_MainFrame", .isInDomain = true},
        Tour{.name = "Recruits", .story = Guide_AllianceRecruit, .opens = "CD_HeroRecruitFrame", .isInDomain = true},
        Tour{.name = "Heroes", .story = Guide_AllianceHero, .opens = "CD_HeroFrame", .isInDomain = true},
        Tour{.name = "Defence", .story = Guide_AllianceDefend, .opens = "InfoHelpFrame", .isInDomain = true},
        Tour{.name = "Enlisting",
             .story = Guide_GuildWarEntry,
             .opens = "GVGNewSelectHeroForm",
             .isMember = true,
             .second = 100},
        Tour{.name = "March", .story = Guide_GuildWar, .opens = "BattleEntraceFrame", .isMember = true, .second = 400},
        Tour{.name = "Border",
             .story = Guide_GuildBorder,
             .act = [] { NGBBattlefieldFrame::m_pThis->Show(); },
             .isMember = true,
             .second = 160}),
    [](const auto& tour) { return std::string(tour.param.name); });

// Stories that begin on a screen which the player opens himself, so act shows it first.
INSTANTIATE_TEST_SUITE_P(
    Modes, GuideTour,
    testing::Values(
        Tour{.name = "Challenges", .story = Guide_RandomDungeon, .act = [] { DungenMainNewFrame::m_pThis->Show(); }},
        Tour{.name = "Bounties",
             .story = Guide_RewardTask,
             .act = [] { TaskCollectionFrame::m_pThis->RefreshCollection(TaskPage_Bounties); }}),
    [](const auto& tour) { return std::string(tour.param.name); });
