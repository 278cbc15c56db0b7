// Season Battles, a tournament from the enrolment to the rewards within an hour. The referee fights a bracket when a
// player first looks at it.
//
// player["tournament"]: {season, session, points, battles: [won, ...], refreshes, rival, bets}, anew with each season
//   bets: {division: {position: of the player, bags: [their numbers]}}
// player["tournamentTeams"]: [[hero, cell, team], ...]
// player["tournamentPass"]: {owned, session: that he is enrolled in by itself, day: of the last gift}
// state["tournament"]: {first: season, settled: the last one, honours: {"season,session": groups},
//   brackets: {season: {seed of the bracket: for each place {user, teams: [their heroes]}, or null for a robot}}}
#pragma once
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "sample/server/Referee.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

namespace sample::tournament {

constexpr size_t Rounds = 3, MostHeroes = 6, Places = 16, Matches = 15;
constexpr int Divisions = 2, Groups = 16, RealGroups = 4;  // in the other groups all are made of straw
constexpr int Finals = 200;                                // in place of a group

enum Stage {
    Enrolment = 1,
    Preliminaries = 50,
    Counting = 51,
    GroupLineUps = 101,
    FirstOfGroups = 102,
    FinalLineUps = 151,
    Bets = 153,
    FirstOfFinals = 154,
    Settled = 200,
};
extern const Season season;
i64 number(Server& server);  // from 1

using Team = std::vector<std::string>;  // heroes as the referee has them
struct Entrant {
    i64 user = 0;  // below 0: a robot, whose name is the number of a text
    std::string name{};
    HeadInfo head{};
    u32 power = 0;
    std::array<Team, Rounds> teams{};
    bool isRobot() const { return user < 0; }
};
Entrant entrantOf(Server& server, const std::string& user);
// Heroes whom the player hasn't placed take turns.
std::array<Team, Rounds> teamsOf(const Json::Value& player, const Json::Value& places);
double powerOfHero(const Json::Value& hero);  // as the game counts it

struct Candidate {
    std::string user;
    int points;
};
std::vector<Candidate> candidates(Server& server, int session);  // the best first
Json::Value& own(Client& client);

// A match of a bracket: who fights whom, at which place, and who has won.
struct Match {
    struct Round {
        u32 seed;
        size_t attacker, defender, winner;  // from 0
    };
    size_t first = 0, second = 0, winner = 0;
    std::vector<Round> rounds{};  // none: it is still to come
};
struct Bracket {
    std::array<Entrant, Places> players;
    std::array<Match, Matches> matches;
    std::vector<size_t> best() const;  // places from 0, once all is decided
};
struct Where {
    int session, division, group;
    auto operator<=>(const Where&) const = default;
};
const Bracket& bracket(Server& server, const Where& where);
MsgPVPPlayer playerEntry(Client& client, const Entrant& entrant, size_t position);
std::string prizeOfBag(int number);  // of a bet that is won
bool wins(const Team& attackers, const Team& defenders, i64 attacker, i64 defender, u32 seed);

}  // namespace sample::tournament
