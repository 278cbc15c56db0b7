// The wars of the alliances and of the nations. They take turns, each within half an hour: some minutes to sign up,
// then the fighting. A dozen alliances march, take plots and lose them, whether anybody plays or not. What happens is
// kept while the server runs; one that starts anew begins the war anew.
#pragma once
#include "sample/server/Server.h"

namespace sample::war {

enum E_Kind { Alliances, Nations };
enum E_March : u8 { Return, Attack, Garrison };
enum E_Resource { Food = 1, Water, Stone, Area = 100 };
enum E_State : u8 { Normal = 0, GivenUp = 1, Protected = 2, Held = 4 };
constexpr i64 Harvest = 720;  // seconds after its beginning: when the hour is full, once a war

struct Lot {
    int owner = 0, level = 1, stone = 0;
    u8 nation = 0, home = 0;
    std::vector<std::pair<std::string, int>> troops;  // line-ups that hold it, by user and number
    i64 safeUntil = 0, changed = 0, abandoned = 0;    // abandoned: when it will be; 0: it stays
    std::string lord{};                               // who leads the line-ups that are entrusted to it
    i64 heldUntil = 0;                                // a nation's seat is its new holder's only then; 0: it is settled
};

struct March {
    int id = 0, alliance = 0, team = 0;
    std::string user{};  // "": nobody plays him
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
    std::vector<std::string> heroes{};  // as the referee has them
    std::vector<int> strengths{};
    std::set<int> fallen{};  // by hero
};
struct Battle {
    u32 id = 0, seed = 0;
    i64 time = 0;
    int lot = 0, hp = 0;
    bool isWon = false;  // by the attacker
    u8 reason = 0;       // why it wasn't fought; 0: it was
    Half attacker{}, defender{};
};

// Said by somebody, or news: then the name is what they are about.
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
    i64 number = -1, begin = 0, at = 0;  // at: it has been caught up with until then
    std::map<int, Side> sides;           // by alliance
    std::map<int, Lot> lots;             // those that somebody holds or held
    std::vector<March> marches;
    int lastMarch = 0;
    std::map<std::string, std::map<int, Fighter>> fighters;  // by user and hero
    std::map<std::string, std::map<int, Team>> teams;
    std::set<std::string> visitors;  // who is looking at it
    std::vector<Battle> battles;     // the last ones, in which somebody played
    std::vector<Line> lines;
    std::map<int, std::map<int, std::string>> marks;  // by alliance and plot
    std::map<std::string, int> points;                // by user
    std::map<int, i64> transfers;                     // when an alliance may hand over the next city
    bool isSettled = false;                           // its prizes are known
    std::mt19937 dice;
};

// ---- the map

// Its plots are numbered row by row from 1.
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

int cityAt(E_Kind kind, int lot);  // 0: nothing that can be held
int attributeOf(E_Kind kind, int city, const char* attribute);
int attributeOfPair(E_Kind kind, int city, const char* attribute, int key);
int cityOf(const World& world, int lot);  // as it has been built up
int typeOf(E_Kind kind, int city);
bool isNational(E_Kind kind, int lot);  // capitals and gates belong to a nation, never to an alliance
int secondsOf(E_Kind kind, int from, int to, bool isOutward);
struct Way {
    std::vector<int> stops{};     // gates may lie between; empty: there is no way
    int water = 0, strength = 0;  // that it takes of each hero
};
Way wayTo(const World& world, int alliance, int from, int to);
int scoreOf(const World& world, int alliance, bool imperial);  // what its plots, or its imperial cities, are worth
int limitOf(const World& world, int alliance);                 // of the plots that it may hold
bool hasRoom(const World& world, int alliance, int lot);       // for one more; capitals and gates take none
int distanceLimit();
bool isOurs(const World& world, int alliance, int lot);  // capitals and gates: its nation's

// ---- the war
int status(const Server& server, E_Kind kind);  // as the client knows it
i64 left(const Server& server, E_Kind kind);
bool isOn(const Server& server, E_Kind kind);
World* present(Server& server);                                          // as of the last look; null between wars
World* running(Server& server);                                          // the same, caught up
std::array<i64, 3> protection(const World& world);                       // of towns, capitals, and the rest: seconds
bool isSafe(const World& world, int lot);                                // nobody can take it now
const std::map<int, Fighter>& fightersOf(World& world, Client& client);  // his strongest heroes, in three line-ups
void send(Server& server, World& world, March march);                    // it begins now
void take(World& world, int lot, int alliance);                          // 0: nobody has it any more

// Who fights in the next war, or in the present one: {heroes: [...]}; empty before he has signed up.
Json::Value& enlisted(Client& client, E_Kind kind);
i64 numberOf(const Server& server, E_Kind kind);

// From one run of the server to the next
Json::Value stored(World& world);
World restored(Json::Value stored);

}  // namespace sample::war
