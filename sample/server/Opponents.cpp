/*
 * Builds whole cities for opponents and works out the strength of cities and heroes. found is the
 * entrance: it lists the places, asks the tables how many buildings the city centre allows, builds
 * them, and puts heroes on their sites and soldiers into barracks. All chance comes from one
 * generator, drawn from in a fixed order, so an added or moved draw changes every city that
 * follows from a seed. The results are plain entries in the player's data, which hitPoints,
 * battlePower and levelOfHero read later.
 */
#include "sample/server/Opponents.h"

#include <random>

#include "sample/server/City.h"
#include "sample/server/Heroes.h"
#include "sample/server/Table.h"

using sample::Row;
using sample::Strength;

namespace {

struct Place {
    int x, y;
};

// The cells of the city centre (0) and of the rings around it. Between the rings there is room for a hedge.
int cellOf(int ring) {
    constexpr int Middle = 31, Pitch = 10, Hedge = 2;
    // Ring 1 gives 41 and ring 3 gives 61; ring -1 gives 23 instead of 21, which moves the
    // negative side two cells towards the centre.
    return Middle + Pitch * ring + (ring < 0 ? Hedge : 0);
}

// The places of buildings, ring by ring; within a ring the city's own dice decide.
std::vector<Place> places(std::mt19937& dice) {
    std::vector<Place> all;
    for (int ring = 1; ring <= 3; ++ring) {
        // Only the part from here on is shuffled, so inner rings always fill before outer ones.
        // The rings have 8, 16 and 24 places, 48 together.
        const size_t first = all.size();
        for (int i = -ring; i <= ring; ++i)
            for (int j = -ring; j <= ring; ++j)
                if (std::max(std::abs(i), std::abs(j)) == ring) all.push_back({cellOf(i), cellOf(j)});
        std::shuffle(all.begin() + first, all.end(), dice);
    }
    return all;
}

// A hedge grows from its four corners, so that a small city has gates. When it has closed around the inner ring, the
// next one begins around the second ring.
Place wallPlace(int n) {
    // Four sides of 14 pieces, two cells apart: from 20 to 48 are 28 cells. Pieces 0 to 3 are the
    // corners (20,20), (48,20), (48,48) and (20,48), and piece 4 follows at (22,20). From piece 56
    // on the same steps run along the outer square from 10 to 58; from 112 on they would repeat.
    constexpr int Inner = 4 * 14;
    const int first = n < Inner ? 20 : 10, last = n < Inner ? 48 : 58;
    const int step = 2 * (n % Inner / 4);
    switch (n % 4) {
        case 0:
            return {first + step, first};
        case 1:
            return {last, first + step};
        case 2:
            return {last - step, last};
        default:
            return {first, last - step};
    }
}

// In the outer hedge, which never gets so long.
Place trapPlace(int n) {
    // Pieces of the outer hedge reach at most 26 cells from their corner, on the first side up to
    // 36, so 44 is free there. There are four gaps, and n starts again after them.
    constexpr Place Gaps[] = {{44, 10}, {24, 58}, {58, 44}, {10, 24}};
    return Gaps[size_t(n) % std::size(Gaps)];
}

// How many buildings of each kind a city centre of this level allows.
std::map<int, int> allowed(int centre) {
    // Each level's row states totals, so a higher level replaces the number of a lower one. The
    // rows must be in rising order, as the loop ends at the first level above the centre's.
    std::map<int, int> most;
    Row info = sample::findRow(sample::table("Building"), Base_City);
    for (Row level = info->FirstChildElement(); level && level->IntAttribute("Lvl") <= centre;
         level = level->NextSiblingElement())
        for (const auto& [base, count] : sample::pairsOf(level, "Number_Of_Buildings")) most[base] = count;
    return most;
}

int levels(int base) { return int(sample::rowsOf(sample::findRow(sample::table("Building"), base)).size()); }

// A new world has thousands of buildings, whose fields share their names instead of keeping two copies of each.
Json::StaticString operator""_key(const char* name, size_t) { return Json::StaticString(name); }

Json::Value& build(Json::Value& player, int base, int level, Place at) {
    Json::Value& building = player["buildings"].append(Json::objectValue);
    // The entry is already in the list, so its size is the new id and ids count from 1.
    building["id"_key] = player["buildings"].size();
    building["base"_key] = base;
    // A level rolled as 0 becomes 1, and one above the table becomes its highest. The inner max
    // keeps clamp's upper bound from falling below 1 when a building has no level rows.
    building["level"_key] = std::clamp(level, 1, std::max(levels(base), 1));
    building["x"_key] = at.x;
    building["y"_key] = at.y;
    building["done"_key] = Json::Int64(0);
    building["since"_key] = Json::Int64(0);
    return building;
}

void post(Json::Value& player, Json::Value& building, const Strength& strength, std::mt19937& dice) {
    constexpr int Families[] = {11, 21, 31, 41, 51, 61, 71};
    Json::Value& hero = player["heroes"].append(Json::objectValue);
    hero["id"_key] = player["heroes"].size();
    // Centres up to level 2 give 0, levels 3 and 4 give 1, and higher ones 2. It is added to the
    // family's number: 31 becomes 32 for a centre of level 3.
    const int stars = std::clamp((strength.centre - 1) / 2, 0, 2);
    const auto isTaken = [&](int family) {
        // The new hero is in the list already, but has no base yet and reads as 0, so he does not
        // block himself.
        return std::ranges::any_of(player["heroes"],
                                   [=](const Json::Value& other) { return other["base"].asInt() == family + stars; });
    };
    size_t family = dice() % std::size(Families);
    // Moves on from the rolled family to the next free one, at most six times. Only when all seven
    // are taken does a hero appear twice.
    for (size_t tried = 1; tried < std::size(Families) && isTaken(Families[family]); ++tried)
        family = (family + 1) % std::size(Families);
    hero["base"_key] = Families[family] + stars;
    hero["exp"_key] = sample::expOfLevel(strength.heroes);
    hero["skillExp"_key] = 0;
    building["hero"_key] = hero["id"_key];
}

void garrison(Json::Value& player, const Json::Value& barracks, const Strength& strength, std::mt19937& dice) {
    // The level must have a row in the table, which build has seen to by its clamp.
    Row level =
        sample::findRow(sample::findRow(sample::table("Building"), Base_Barracks), barracks["level"].asInt(), "Lvl");
    const int room = level->IntAttribute("Soldiers_Total_Number") * strength.fill / 100;
    // Kinds run from 1 up to the level of the barracks, with 6 as the highest.
    const int kind = 1 + int(dice() % std::clamp(barracks["level"].asInt(), 1, 6));
    const int space = sample::findRow(sample::table("Soldier"), kind)->IntAttribute("Space");
    // Takes as many as fit, but at least one: 40 soldiers' room at a fill of 50 leaves 20, and a
    // kind that needs 3 gets 6. The key is the building's id, so the barracks must be built first.
    player["troops"][barracks["id"].asString()]["ready"][std::to_string(kind)] = std::max(room / space, 1);
    // Depends on the centre alone, so two barracks with the same kind write the same level: a
    // centre of level 5 gives 3.
    player["soldierLevels"][std::to_string(kind)] = std::clamp((strength.centre + 1) / 2, 1, 5);
}

}  // namespace

void sample::found(Json::Value& player, const Strength& strength, u32 seed) {
    constexpr int Heads[] = {11, 21, 31, 41};  // avatars that everybody may use
    std::mt19937 dice(seed);
    player["avatar"] = Heads[seed % std::size(Heads)];
    // Anything the player had before is dropped, so found is for a new city, not for changing one.
    player["buildings"] = player["heroes"] = Json::Value(Json::arrayValue);
    player["troops"] = player["soldierLevels"] = Json::Value(Json::objectValue);
    build(player, Base_City, strength.centre, {cellOf(0), cellOf(0)});
    for (const char* camp : {"1", "2", "3", "4", "5"}) {
        constexpr int Protected = 3;  // the city centre's level from which camps have protectors
        // Levels 3, 4 and 5 give 3, 5 and 7, and lower ones 0. Stars begin later: a centre of
        // level 8 gives 2, and up to level 6 there are none.
        player["camps"][camp]["protector"] = strength.centre < Protected ? 0 : 2 * strength.centre - Protected;
        player["camps"][camp]["stars"] = std::max(strength.centre - 2 * Protected, 0);
    }
    const std::vector<Place> free = places(dice);
    size_t next = 0;
    // The map goes by rising base number, so lower numbers get the places nearer to the centre.
    for (const auto& [base, most] : allowed(strength.centre)) {
        if (base == Base_City || base == Base_Arena) continue;  // an arena has no use here
        // Only walls are thinned out by fill; of other kinds the city has all that are allowed.
        const int count = base == Base_Wall ? most * strength.fill / 100 : most;
        for (int i = 0; i < count; ++i) {
            const bool isSmall = base == Base_Wall || base == Base_Firecracker;
            // Once the 48 places are used up, the city is finished as it stands. Walls and
            // firecrackers take none of them.
            if (!isSmall && next == free.size()) return;
            // Either the centre's level or one below; build lifts a 0 to 1.
            const int level = strength.centre - int(dice() % 2);
            const Place place = base == Base_Wall ? wallPlace(i) : isSmall ? trapPlace(i) : free[next++];
            Json::Value& building = build(player, base, level, place);
            // A fill of 30 puts heroes on the first three sites and leaves the others empty.
            if (base == Base_HeroSite && i < strength.fill / 10) post(player, building, strength, dice);
            if (base == Base_Barracks) garrison(player, building, strength, dice);
        }
    }
}

int sample::hitPoints(const Json::Value& building) {
    constexpr int Fortress = 0, Defence = 1;
    const int base = building["base"].asInt();
    Row info = findRow(table("Building"), base);
    const int type = info ? info->IntAttribute("Type") : -1;
    // Walls and all types but the two named above count as 0, and so does a building or level that
    // the tables lack.
    if (base == Base_Wall || (type != Fortress && type != Defence)) return 0;
    Row level = findRow(info, building["level"].asInt(), "Lvl");
    return level ? level->IntAttribute("Defense_Hp") : 0;
}

std::map<std::string, sample::PowerOf>& sample::powers() {
    static std::map<std::string, PowerOf> all;
    return all;
}

int sample::battlePower(const Json::Value& player) {
    constexpr int OfHeroLevel = 20;
    int power = 0;
    // Other parts of the server enlist here what they add to the power; buildings and heroes are
    // added below.
    for (const auto& [name, powerOf] : powers()) power += powerOf(player);
    for (const Json::Value& building : player["buildings"])
        if (Row level = findRow(findRow(table("Building"), building["base"].asInt()), building["level"].asInt(), "Lvl"))
            power += level->IntAttribute("Fighting_Power");
    for (const Json::Value& hero : player["heroes"]) {
        Row info = findRow(table("Hero"), hero["base"].asInt());
        // A hero of level 10 with 3 stars adds 20 * 10 * 3 = 600. One who is not in the table
        // counts as having one star.
        power += OfHeroLevel * levelOfHero(hero) * (info ? info->IntAttribute("Star") : 1);
    }
    return power;
}

int sample::nobilityOf(int power) {
    int level = 0;
    // Counts the ranks reached, so it is one more than a rank counted from 0: with Mights of 0,
    // 100 and 500, a power of 300 gives 2.
    for (Row row : table("Rank")) level += number(row, "Might") <= power;
    return level;
}

// The experience for each of a hero's levels, from the second one on
static std::vector<int> experiences() {
    std::vector<int> all;
    for (Row row : sample::table("HeroLevels")) all.push_back(row->IntAttribute("Exp"));
    return all;
}

int sample::levelOfHero(const Json::Value& hero) {
    static const std::vector<int> levels = experiences();
    // Counts the thresholds that are reached, and reaching one exactly is enough: with 100 and
    // 300, an exp of 99 gives level 1, 100 gives 2 and 300 gives 3. The thresholds must rise, as
    // the search is binary.
    const int level = 1 + int(std::ranges::upper_bound(levels, hero["exp"].asInt()) - levels.begin());
    Row info = infoOfHero(hero);
    return info ? std::min(level, info->IntAttribute("MaxLvl")) : level;
}

// The reverse of levelOfHero: row 1 belongs to level 2, so level 4 takes two steps to row 3.
// Levels below 2 need no experience, and levels beyond the table get that of the last row.
int sample::expOfLevel(int level) {
    Row row = table("HeroLevels")->FirstChildElement();
    if (level < 2) return 0;
    while (--level > 1 && row->NextSiblingElement()) row = row->NextSiblingElement();
    return row->IntAttribute("Exp");
}
