// The stories about what a city has later. Each leads from what begins it to its last row.
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Hero/HeroEntranceFrame.h"
#include "sample/server/Alliance.h"
#include "sample/server/Newcomers.h"
#include "tests/UI/Guided.h"
#include "tests/support/Line.h"

namespace {

struct Tour {
    const char* name;
    E_Guide story;
    int lacks = 0;            // a building that he hasn't got yet
    const char* opens = "";   // the screen on which the story ends
    void (*act)() = nullptr;  // what he does, unless the story comes by itself
    bool isMember = false;    // of an alliance
    int power = 9000;
};
void PrintTo(const Tour& tour, std::ostream* out) { *out << tour.name; }

class GuideTour : public Guide, public testing::WithParamInterface<Tour> {
  protected:
    // The city has one of each building, but for what the story wants to be built. Its player knows all other stories.
    void settle(const Tour& tour) {
        constexpr int Plenty = 5'000'000, FirstTree = 101;
        game.server->guides = tour.lacks == Base_Altar;  // then he has the first heroes
        game.enterCity();
        Json::Value& player = game.player();
        for (const char* kind : {"money", "crystal", "credit", "honour"}) player[kind] = Plenty;
        player["builders"] = 3;
        Json::Value kept(Json::arrayValue);
        for (Json::Value& building : player["buildings"]) {
            const int base = building["base"].asInt();
            if (base >= FirstTree || base == tour.lacks) continue;
            if (base == Base_City || base == Base_Tower) building["level"] = base == Base_City ? 20 : 5;
            if (base == Base_HeroSite) building["hero"] = 0;
            kept.append(building);
        }
        player["buildings"] = kept;
        for (int place = 0;
             int base : {Base_Arena, Base_SpellRoom, Base_TrainingGreen, Base_AllianceHall, Base_Smithy,
                         Base_Storehouse, Base_Well, Base_Totem, Base_PetHouse, Base_Armoury, Base_HeroCamp}) {
            if (base == tour.lacks) continue;
            Json::Value& building = player["buildings"].append(Json::objectValue);
            building["id"] = 900 + base;
            building["base"] = base;
            building["level"] = 1;
            building["x"] = 4 + place % 6 * 9;
            building["y"] = place++ < 6 ? 5 : 52;
        }
        BigNumber known;
        for (const auto& [id, tale] : GuideStory::GetAll())
            if (id != tour.story) known |= BitOf(id);
        for (int half : {0, 1}) player["guide"][half] = Json::Int64(known.GetPartOfNumber(half));
        if (tour.isMember) {
            sample::Client& client = *game.server->player();
            sample::admit(client.server, *sample::alliances(client.server).begin(), client.user);
        }
        if (tour.story == Guide_SoulArms) sample::lendAwakened(*game.server->player(), 1);
        logInAgain(game);
        game.run(2);
        GetMainPlayer()->SetName("Alba");
        GetMainPlayer()->SetBattlePower(u32(tour.power));
    }
};

}  // namespace

TEST_P(GuideTour, LeadsToItsEnd) {
    const Tour& tour = GetParam();
    StepManager* guide = StepManager::m_pThis;
    settle(tour);
    for (int i = 0; i < 720 && !knows(tour.story); ++i) {
        if (i % 20 == 0 && !guide->IsGuide()) {  // at first a letter may have come between
            if (tour.act) tour.act();
            guide->CheckGuideByFormShow(tour.story);
        }
        obey();
        game.run(0.25f);
    }
    ASSERT_TRUE(knows(tour.story)) << where();
    const size_t rows = GuideStory::Get(tour.story)->rows.size();
    EXPECT_GE(GuideFrame::m_pThis->GetRow() + 1, int(rows)) << "it was broken off";
    game.run(1);
    if (*tour.opens) {
        EXPECT_TRUE(std::ranges::count(game.screens(), tour.opens)) << where();
    }
}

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
