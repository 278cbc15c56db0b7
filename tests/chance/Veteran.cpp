/*
 * Turns the server's record of the player into that of somebody who has played long: goods, a
 * city, troops, heroes, items, pets, equipment and campaign stars go straight into its JSON. The
 * kinds come from the server's tables and the amounts largely from the dice. The alliance is a
 * separate call, because it needs a connected client.
 */
#include "tests/chance/Veteran.h"

#include "sample/server/Alliance.h"
#include "sample/server/Table.h"
#include "tests/support/Game.h"

using sample::Row;

namespace {

constexpr int Centre = 1, Barracks = 3, Wall = 34;

// At least 1, because the result is the bound of a throw of the dice.
int levelsOf(Row building) { return std::max(int(sample::rowsOf(building).size()), 1); }

void build(Json::Value& player, i64 since, int base, int level, int x, int y) {
    Json::Value& building = player["buildings"].append(Json::objectValue);
    // Counted after the append, so the numbers begin with 1.
    building["id"] = player["buildings"].size();
    building["base"] = base;
    building["level"] = level;
    building["x"] = x;
    building["y"] = y;
    building["done"] = Json::Int64(0);
    building["since"] = Json::Int64(since);
}

// Builds one building of each kind, around the city centre.
void buildCity(Json::Value& player, i64 since, chance::Dice& dice) {
    constexpr int Middle = 29, Apart = 6, Reach = 4, Wild = 3;
    std::vector<std::pair<int, int>> places;
    for (int x = -Reach; x <= Reach; ++x)
        for (int y = -Reach; y <= Reach; ++y) places.push_back({Middle + x * Apart, Middle + y * Apart});
    // Nearest to the middle first, so places[0] is the middle itself. The stable sort keeps
    // equally distant places in the order of the loops, so a seed builds the same city with any
    // standard library.
    std::ranges::stable_sort(places, {}, [](const auto& at) {
        const int x = at.first - Middle, y = at.second - Middle;
        return x * x + y * y;
    });
    size_t place = 1;
    for (Row row : sample::table("Building")) {
        const int base = row->IntAttribute("Id"), highest = levelsOf(row);
        if (row->IntAttribute("Type") == Wild || base == Wall) continue;
        // The counter begins at 1, as place 0 is kept for the centre. std::min keeps the index
        // valid if the table has more rows than the 81 places.
        const auto [x, y] = base == Centre ? places[0] : places[std::min(place++, places.size() - 1)];
        if (place < places.size()) build(player, since, base, dice.hits(70) ? highest : 1 + dice.below(highest), x, y);
    }
    // The walls stand at x = 58, beyond the grid, whose highest x is 29 + 4 * 6 = 53.
    for (int i = 0; i < 8; ++i) build(player, since, Wall, 1 + dice.below(8), 58, 28 + 2 * i);
}

// Visits a row, then what is inside it, then its next sibling. Null ends it, so an empty table is
// no special case.
void eachRow(Row row, const std::function<void(Row)>& act) {
    for (; row; row = row->NextSiblingElement()) {
        act(row);
        eachRow(row->FirstChildElement(), act);
    }
}

}  // namespace

void chance::makeVeteran(Game& game, Dice& dice) {
    constexpr int Plenty = 500'000'000, MostHeroes = 60, FirstPet = 40'001, MostPieces = 60;
    Json::Value& player = game.player();
    for (const char* kind :
         {"money", "crystal", "credit", "honour", "heroClips", "allianceWealth", "merit", "blueEssence", "redEssence",
          "loyalty", "alliancePoints", "victoryBadges", "reputation", "runeMoney", "diamonds", "passPoints"})
        player[kind] = Plenty;
    player["heroPlaces"] = 90;
    player["bagPlaces"] = 400;
    player["builders"] = 3;
    buildCity(player, game.server->now() - 36'000, dice);
    // Comes after buildCity(), since troops are filed under the ids that it gave.
    for (const Json::Value& building : player["buildings"])
        if (building["base"] == Barracks)
            for (const char* soldier : {"1", "2", "3", "4"})
                player["troops"][building["id"].asString()]["ready"][soldier] = 10;
    eachRow(sample::table("Hero")->FirstChildElement(), [&](Row row) {
        // The dice are thrown before the Id is compared. Swapping the two would change all later
        // throws, and so what a seed stands for.
        if (player["heroes"].size() >= MostHeroes || !dice.hits(25) || row->IntAttribute("Id") >= FirstPet) return;
        Json::Value& hero = player["heroes"].append(Json::objectValue);
        hero["id"] = player["heroes"].size();
        hero["base"] = row->IntAttribute("Id");
        hero["exp"] = dice.hits(50) ? 0 : dice.below(2'000'000);
    });
    eachRow(sample::table("KQitem")->FirstChildElement(), [&](Row row) {
        if (row->Attribute("Id")) player["items"][row->Attribute("Id")] = 20 + dice.below(900);
    });
    eachRow(sample::table("Pet")->FirstChildElement(), [&](Row row) {
        if (!row->Attribute("Id") || !dice.hits(60)) return;
        Json::Value& pet = player["pets"][row->Attribute("Id")];
        pet["level"] = 1 + dice.below(30);
        pet["cards"] = dice.below(900);
    });
    eachRow(sample::table("EquipBase")->FirstChildElement(), [&](Row row) {
        const char* id = row->Attribute("ID") ? row->Attribute("ID") : row->Attribute("Id");
        // A row with children is a group and not a piece, so only the innermost rows are taken.
        if (!id || row->FirstChildElement() || player["equipment"].size() >= MostPieces) return;
        Json::Value& piece = player["equipment"][std::to_string(player["equipment"].size() + 1)];
        piece["base"] = atoi(id);
        piece["exp"] = piece["stars"] = piece["progress"] = 0;
    });
    for (int stage = 1, last = dice.below(60); stage <= last; ++stage)
        player["campaign"]["stars"][std::to_string(stage)] = 1 + dice.below(3);
}

void chance::joinAlliance(Game& game, bool leads) {
    sample::Client& client = *game.server->player();
    // Takes the first alliance, so there must be at least one. The player is admitted before he
    // may lead, and the client is told last, when both are done.
    Json::Value& alliance = *sample::alliances(client.server).begin();
    alliance["wealth"] = 5'000'000;
    sample::admit(client.server, alliance, client.user);
    if (leads) sample::lead(client.server, alliance, client.user);
    sample::tellAlliance(client);
}
