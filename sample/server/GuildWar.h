// The wars of the alliances and of the nations. They take turns, each within half an hour: some minutes to sign up,
// then the fighting. A dozen alliances march, take plots and lose them, whether anybody plays or not. A war goes on
// when its server starts anew.
#pragma once
#include "sample/server/Server.h"

namespace sample::war {

enum E_Kind { Alliances, Nations };
enum E_March : u8 { Return, Attack, Garrison };
enum E_Resource { Food = 1, Water, Stone, Area = 100 };
enum E_State : u8 { Normal = 0, GivenUp = 1, Protected = 2, Held = 4 };
constexpr i64 Harvest = 720;  // seconds after a war's beginning when its only harvest comes

struct Lot {
    int owner = 0, level = 1, stone = 0;
    u8 nation = 0, home = 0;
    std::vector<std::pair<std::string, int>> troops;  // line-ups that hold the plot, by user and number
    i64 safeUntil = 0, changed = 0, abandoned = 0;    // abandoned: when the plot will be given up; 0: never
    std::string lord{};                               // the leader of the line-ups entrusted to the plot
    i64 heldUntil = 0;                                // when a nation's seat becomes its new holder's; 0: it is settled
};

struct March {
    int id = 0, alliance = 0, team = 0;
    std::string user{};  // "": a member whom nobody plays
    E_March type = Attack;
    int from = 0, to = 0;
    std::array<int, 2> gates{};
    i64 end = 0;
};

struct Fighter {
    int team = 0, place = 0, strength = 0;
    i64 restUntil = 0;
};

struct Side {  // an alliance
    int camp = 0;
    std::map<int, int> resources;
    std::vector<int> lots;
};

struct Team {
    int at = 0, alliance = 0;
    bool isAway = false, isEntrusted = false;
};

// One half of a battle: a player's line-up, or guards.
struct Half {
    std::string user{}, name{};
    int alliance = 0;
    std::vector<std::string> heroes{};  // in the referee's form
    std::vector<int> strengths{};
    std::set<int> fallen{};  // by hero
};
struct Battle {
    u32 id = 0, seed = 0;
    i64 time = 0;
    int lot = 0, hp = 0;
    bool isWon = false;  // true: the attacker has won
    u8 reason = 0;       // why there was no battle; 0: there was one
    Half attacker{}, defender{};
};

// A line of chat, or news, whose `name` tells what they are about.
enum E_Channel : u8 { ToEverybody, ToAlliance, News, Recent, BeforeGates, OwnSide };
enum E_News : u8 { News_Attacked, News_Lost, News_Built, News_Taken, News_GivenUp, News_CityAttacked, News_CityFallen };
struct Line {
    E_Channel channel{};
    int alliance = 0;
    u8 kind = 0, type = 0;  // kind: a text, an emoji or a place
    std::string user{}, name{}, text{};
    i64 time = 0;
};

struct World {
    E_Kind kind = Alliances;
    i64 number = -1, begin = 0, at = 0;  // at: the time up to which the war has been played
    std::map<int, Side> sides;           // by alliance
    std::map<int, Lot> lots;             // plots that have or had an owner
    std::vector<March> marches;
    int lastMarch = 0;
    std::map<std::string, std::map<int, Fighter>> fighters;  // by user and hero
    std::map<std::string, std::map<int, Team>> teams;
    std::set<std::string> visitors;  // players who look at the world now
    std::set<std::string> entered;   // those who ever did, who have a share in the prizes
    std::vector<Battle> battles;     // the last battles in which a player took part
    std::vector<Line> lines;
    std::map<int, std::map<int, std::string>> marks;  // by alliance and plot
    std::map<std::string, int> points;                // by user
    std::map<int, i64> transfers;                     // when an alliance may hand over the next city
    bool isSettled = false;                           // the prizes are paid
    std::mt19937 dice;
};

// ---- the map

// The map's plots are numbered row by row from 1.
struct Grid {
    int size;
    std::pair<int, int> xy(int lot) const { return {(lot - 1) % size, (lot - 1) / size}; }
    int at(int x, int y) const { return x < 0 || y < 0 || x >= size || y >= size ? 0 : x + y * size + 1; }
    bool has(int lot) const { return lot >= 1 && lot <= size * size; }
    bool areNear(int a, int b, int reach) const {
        const auto [ax, ay] = xy(a);
        const auto [bx, by] = xy(b);
        return std::abs(ax - bx) <= reach && std::abs(ay - by) <= reach;
    }
};
constexpr Grid gridOf(E_Kind kind) { return {kind == Nations ? 220 : 180}; }

int cityAt(E_Kind kind, int lot);  // 0: the plot can't be held
int attributeOf(E_Kind kind, int city, const char* attribute);
int attributeOfPair(E_Kind kind, int city, const char* attribute, int key);
int cityOf(const World& world, int lot);  // the city at its present level
int typeOf(E_Kind kind, int city);
bool isNational(E_Kind kind, int lot);  // capitals and gates belong to a nation, never to an alliance
int secondsOf(E_Kind kind, int from, int to, bool isOutward);
struct Way {
    std::vector<int> stops{};     // the start, gates between, and the end; empty: no way
    int water = 0, strength = 0;  // costs of the way, for each hero
};
Way wayTo(const World& world, int alliance, int from, int to);
int scoreOf(const World& world, int alliance, bool imperial);  // value of the alliance's plots, or imperial cities
int limitOf(const World& world, int alliance);                 // the most plots that the alliance may hold
bool hasRoom(const World& world, int alliance, int lot);       // capitals and gates need no room
int distanceLimit();
bool isOurs(const World& world, int alliance, int lot);  // capitals and gates: if the alliance's nation has them

// ---- the war
int status(const Server& server, E_Kind kind);  // by the client's numbers
i64 left(const Server& server, E_Kind kind);
bool isOn(const Server& server, E_Kind kind);
World* present(Server& server);                                          // as it was last played; null between wars
World* running(Server& server);                                          // the present war, played up to now
std::array<i64, 3> protection(const World& world);                       // of towns, capitals, and the rest: seconds
bool isSafe(const World& world, int lot);                                // true while nobody can take the plot
const std::map<int, Fighter>& fightersOf(World& world, Client& client);  // the strongest heroes, in three line-ups
void send(Server& server, World& world, March march);                    // the march begins now
void take(World& world, int lot, int alliance);                          // alliance 0: the plot has no owner any more

// The player's heroes for the next war, or for the present one: {heroes: [...]}; empty before he has signed up.
Json::Value& enlisted(Client& client, E_Kind kind);
i64 numberOf(const Server& server, E_Kind kind);

// A war as it is kept between two runs of the server.
Json::Value stored(World& world);
World restored(Json::Value stored);

}  // namespace sample::war
