// Best of Three and the arena with 250 heroes. The teams must open within 100 ms. A frame must take less than 16 ms,
// both while the teams' wheel turns and in an arena battle of twelve heroes with pets.
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Arena/RacingNewFrame.h"
#include "battle/CBaseSoldier.h"
#include "battle/SceneArenaProcessor.h"
#include "bench/Crowd.h"
#include "bench/Measure.h"
#include "localdata/UserLocalData.h"
#include "tests/support/Game.h"

namespace {

// Measures three scenes in one shared game whose player owns 250 heroes, each with a pet. Crowd
// enters the city, replaces the player's heroes and sets three teams of five; the first two
// benches then open the team screen and turn its wheel. The duel goes through the real screens as
// far as the attack, but supplies the data of both sides itself, so that the battle has the same
// twelve heroes each time.
constexpr int Heroes = 250, Marks = 30;
constexpr u16 Ram = 40001;

// Gives 11, 21 and so on up to 301 and then begins again, so 30 and 0 both give 11.
u16 kind(int n) { return u16(11 + n % Marks * 10); }

struct Crowd {
    Crowd() {
        game.enterCity();
        GetMainPlayer()->GetHeroList().clear();
        addHeroes(Heroes, 1);
        for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) hero->SetPetInfo(MakePet(*hero, Ram, 1));
        Best3Teams teams{};
        // Deals the heroes to the teams in turn. For i = 7, team 1 already has two, so hero 8 gets
        // cell 3 as its third member. The cell must be set before the count goes up.
        for (u8 i = 0; i < 15; ++i) {
            Best3Lineup& team = teams[i % 3u];
            team.heroes[team.count].cell = u8(team.count + 1);
            team.heroes[team.count++].id = u8(i + 1);
        }
        isSet = my<Player_Best3>()->SetBest3Lineup(&teams, true);
    }
    static Crowd& get() {  // one for all benches, since the game is built of singletons
        static Crowd* crowd = new Crowd;
        return *crowd;
    }
    Game game;
    bool isSet = false;
};

void frames(benchmark::State& state, Game& game, int count) {
    std::vector<double> spent;
    for (int i = 0; i < count; ++i) spent.push_back(seconds([&] { game.step(); }));
    tellFrames(state, std::move(spent));
}

void openTeams(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    // The library then runs no iteration of the loop below.
    if (!crowd.isSet) state.SkipWithError("The teams are refused.");
    for (auto _ : state) {
        Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0);
        crowd.game.step();
        state.PauseTiming();
        Best3TeamFrame::m_pThis->Close(false);
        state.ResumeTiming();
    }
}

void turnWheel(benchmark::State& state) {
    Crowd& crowd = Crowd::get();
    Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0);
    crowd.game.run(0.5f);
    for (auto _ : state) {
        crowd.game.tap("Best3TeamFrame", "#BtnLeftRotate");
        frames(state, crowd.game, 60);
    }
    Best3TeamFrame::m_pThis->Close(false);
}

// Makes the message for one side: six heroes of different kinds, all at level 19 with the same
// pet, spread over three places, two in each. The records follow one another from byte 24 on.
MSG_RESP_BATTLE_HERO_DATA side(bool attacks) {
    MSG_RESP_BATTLE_HERO_DATA side{};
    side.isFirst = !attacks;
    side.attacks = attacks;
    side.count = 6;
    for (u16 i = 0; i < side.count; ++i) {
        MSG_BATTLE_HERO_INFO hero{};
        hero.id = u16(i + 1);
        hero.baseId = kind(i);
        hero.place = i % 3;
        hero.level = 19;
        hero.pet = Ram;
        std::memcpy(side.bytes + 24 + i * sizeof hero, &hero, sizeof hero);
    }
    return side;
}

void duel(benchmark::State& state) {
    Game& game = Crowd::get().game;
    UserLocalData::s_pInstance->LoadUserLocalData(ULD_RACING);
    LocalData_Racing& places = UserLocalData::s_pInstance->GetRacingHeroInfo();
    places.firstLineup = {1, 2, 3, 4, 5, 6};
    places.attackers = {1, 2, 3, 4, 5, 6};
    places.sites = {0, 1, 2, 0, 1, 2};
    auto* racing = my<Player_Racing>();
    RacingNewFrame::m_pThis->DoRequest();
    // The first enemy is read right after this, so the list must have arrived.
    game.runUntil([&] { return racing->GetRacingInfo().enemyCount > 0; });
    racing->RacingBattle(racing->GetRacingInfo().enemies()[0].user);
    const auto has = [](E_ARANA_STATUS status) {
        // Shown() is asked first, so that the frame's status is read only when the frame is there.
        return [=] { return ArenaFrame::m_pThis.Shown() && ArenaFrame::m_pThis->GetStatus() == status; };
    };
    if (!game.runUntil(has(Arena_Attack))) return state.SkipWithError("The arena stays closed.");
    game.run(0.5f);
    // Both sides must be handed over before the battle begins below.
    for (bool attacks : {false, true}) {
        const MSG_RESP_BATTLE_HERO_DATA heroes = side(attacks);
        ArenaFrame::m_pThis->Server_RespRacingBattleData(&heroes);
    }
    ArenaFrame::m_pThis->RespRacingBegin();
    int pets = 0;
    for (u8 camp : {Camp_Attacker, Camp_Defender})
        for (CBaseObject* hero : SceneArenaProcessor::Instance()->policy.GetHeroList(camp))
            pets += static_cast<CBaseSoldier*>(hero)->link != nullptr;
    // Six heroes a side, each linked to a pet, make twelve. With fewer, the frames would be
    // cheaper and the result would mislead.
    if (pets != 12) return state.SkipWithError("Somebody is missing.");
    for (auto _ : state) frames(state, game, 600);
}

BENCHMARK(openTeams)->Unit(benchmark::kMillisecond);
BENCHMARK(turnWheel)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(duel)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
