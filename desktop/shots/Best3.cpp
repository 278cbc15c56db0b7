// Best of Three, with invented opponents and teams.
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Arena/Player_Best3.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonCities/Player_NGB.h"
#include "Classes/UI/Arena/Best3BattleFrame.h"
#include "Classes/UI/Arena/Best3BattleReportFrame.h"
#include "Classes/UI/Arena/Best3RacingFrame.h"
#include "Classes/UI/Arena/Best3TeamFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "desktop/studio/Shots.h"

// Deals the player's own heroes out to three teams in turn, with at most the given number in each.
// A short hero list gives short or empty teams, so callers have to go by each team's count.
static Best3Teams teams(int each, u8 (*cell)(int)) {
    Best3Teams all{};
    int next = 0;
    std::set<u16> marks;
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) {
        // The Mark is tested last, so a hero who can't fight doesn't use it up for another one. A
        // Mark therefore occurs once in all three teams together.
        if (!hero->info || hero->info->UnFight || !marks.insert(hero->info->Mark).second) continue;
        // Heroes 0, 1 and 2 open the teams and hero 3 joins the first again. As the teams grow
        // evenly, a full team is met only once all are full: with five each, from the sixteenth
        // usable hero on.
        Best3Lineup& team = all[size_t(next++ % 3)];
        if (team.count == each) continue;
        Best3Hero& entry = team.heroes[team.count++];
        entry.id = u8(id);
        entry.baseId = hero->baseId;
        entry.exp = hero->exp;
        // The count has already been raised, so the function gets 1 for the first hero: spread
        // puts five heroes on cells 2, 4, 6, 8 and 10.
        entry.cell = cell(team.count);
    }
    return all;
}
static u8 spread(int n) { return u8(2 * n); }

// The common start of most pictures here: it sets the player's line-up first, then delivers the
// opponents as the server would.
static void ring() {
    const Best3Teams own = teams(5, spread);
    my<Player_Best3>()->SetBest3Lineup(&own, false);
    MSG_RESP_BEST3_INFO info{};
    info.user = GetUserId();
    info.rank = 7;
    info.score = 94;
    info.level = 2;
    info.battles = 2;
    info.opponentCount = 5;
    constexpr const char* Names[] = {"Otter of Mill", "Fern of Gate", "Wick of Hill", "Moth of Ford", "Tallow"};
    for (u32 i = 0; i < 5; ++i) {
        Best3Opponent& opponent = info.opponents[i];
        // The users run from 9010 to 9014. The other pictures ask for 9010, so that one must stay
        // in the list.
        opponent.user = 9010 + i;
        // No terminator is copied; the zeroed message supplies it, as long as a name is shorter
        // than its field.
        std::copy_n(Names[i], strlen(Names[i]), opponent.name.begin());
        // The scores fall from 112 to 80 in steps of 8, which puts the player's 94 between the
        // third and the fourth.
        opponent.score = 112 - 8 * i;
        opponent.power = 5400 - 410 * i;
    }
    *GameFrame::m_pThis->GetFunctionState(Function_BestOfThree) = {Function_BestOfThree, 1, 0, 312};
    my<Player_Best3>()->RefreshTiem(312);
    my<Player_Best3>()->Server_RespBest3Info(&info);
}

static void opponent() {
    ring();
    MSG_RESP_BEST3_OPPONENT_LINEUP message{};
    message.teams = teams(5, spread);
    Best3RacingFrame::m_pThis->RefreshOpponentLineup(&message);
    Best3TeamFrame::m_pThis->Show(Best3Tab_Opponent, Best3RacingFrame::m_pThis, 9010);
}

static void city() {
    MSG_RESP_NGB_SEASON_INFO info{};
    info.role = info.attacks = 1;
    my<Player_NGB>()->Server_RespNGBInfo(&info);
    MSG_RESP_NGB_LINE_UP building{};
    building.building = 3;
    building.showsArrows = 1;
    // Six a team here, so spread reaches cell 12.
    const Best3Teams standing = teams(6, spread);
    for (size_t team = 0; team < standing.size(); ++team) {
        MSG_RESP_NGB_LINE_UP::Team& there = building.teams[team];
        there.power = 2100 + 400 * u32(team);
        // The count is both the loop's index and the result, so it ends equal to the number of
        // heroes copied.
        for (; there.count < standing[team].count; ++there.count) {
            const Best3Hero& hero = standing[team].heroes[there.count];
            const Hero* own = shots::need(GetMainPlayer()->GetHeroById(hero.id));
            there.heroes[there.count] = {own->baseId, 0, hero.cell, {}};
        }
    }
    my<Player_NGB>()->Server_RespNGBLinrUp(&building);
    Best3TeamFrame::m_pThis->Show(Best3Tab_City, nullptr, 0);
}

static void fight() {
    ring();
    MSG_RESP_BEST3_BATTLE_OPPONENT_EX start{};
    MSG_RESP_BEST3_BATTLE_OPPONENT others{};
    MSG_RESP_BEST3_BATTLE_WITH_LINEUP own{};
    // Both sides fight with the same teams. The three messages below are delivered in the order of
    // a real start: the opening, the opponents, then the player's own line-up.
    others.teams = own.teams = teams(5, spread);
    own.opponent = 9010;
    GetDungePlayer()->Server_RespBest3BattleOpponentEx(&start);
    GetDungePlayer()->Server_RespBest3BattleOpponent(&others);
    GetDungePlayer()->Server_RespBest3Battle(&own);
    shots::play(2.5f);
}

static const Shot s_shots[] = {
    {"Best3RacingFrame", ring},
    {"Best3TeamFrame", [] { ring(), Best3TeamFrame::m_pThis->Show(Best3Tab_Edit, nullptr, 0); }},
    {"Best3TeamFrame.opponent", opponent},
    {"Best3TeamFrame.order", [] { ring(), Best3TeamFrame::m_pThis->Show(Best3Tab_Attack, nullptr, 9010); }},
    {"Best3TeamFrame.city", city},
    {"Best3BattleFrame", fight},
    {"Best3BattleReportFrame.season",
     [] {
         MSG_RESP_SEASON_BATTLE_RESULT result{};
         result.won = {1, 1, 0};
         result.points = 25;
         Best3BattleReportFrame::m_pThis->ShowPvp(result);
     }},
    {"Best3BattleReportFrame",
     [] {
         MSG_RESP_BEST3_BATTLE_RESULT result{};
         result.won = {1, 0, 1};
         result.score = 34;
         result.reputation = 48;
         Best3BattleReportFrame::m_pThis->Show(1210, 60, result);
     }},
};
