// Many battles begin with the heroes that the player takes along. player["lineUps"]: {game state: [heroes]}
#include "sample/server/LineUps.h"

#include "Classes/Net/NetCenter/ProtectorHandler.h"
#include "sample/server/Heroes.h"
#include "sample/server/Table.h"

ANSWER(MSG_REQUEST_PROTECTORLINEUP) {
    constexpr u32 States = 200;
    // The number becomes a key in the saved player, so this bound also limits how many line-ups
    // one player can store.
    if (request.battle >= States) return;
    Json::Value heroes(Json::arrayValue);
    // Zeros are skipped and a repeated hero counts once, at his first place: 5, 0, 7, 5 is kept as
    // 5, 7.
    for (i32 hero : request.heroes())
        if (hero && !std::ranges::count(heroes, Json::Value(hero))) heroes.append(hero);
    client.player()["lineUps"][std::to_string(request.battle)] = heroes;
}

std::vector<int> sample::sentLineUp(Client& client, int state, size_t most) {
    std::vector<int> heroes;
    for (const Json::Value& hero : client.player()["lineUps"][std::to_string(state)])
        if (heroes.size() < most) heroes.push_back(hero.asInt());
    return heroes;
}

std::optional<Json::Value> sample::readTeams(Client& client, const std::vector<PvpPlace>& heroes) {
    constexpr size_t Rounds = 3, MostHeroes = 6;
    Json::Value all(Json::arrayValue);
    std::set<int> marks;
    std::set<std::pair<int, int>> cells;
    std::array<size_t, Rounds> sizes{};
    for (const auto& [id, cell, team] : heroes) {
        const Json::Value* hero = heroOf(client.player(), id);
        Row info = hero ? infoOfHero(*hero) : nullptr;
        // The order matters: team is known to be 1 to 3 before it serves as an index into sizes. A
        // cell may be used once per team, so cell 5 in teams 1 and 2 is fine, but a Mark may come
        // only once across all three teams.
        if (!info || number(info, "UnFight") || cell < 1 || cell > 9 || team < 1 || team > int(Rounds) ||
            !cells.insert({team, cell}).second || !marks.insert(number(info, "Mark")).second ||
            ++sizes[size_t(team) - 1] > MostHeroes)
            return {};
        Json::Value& place = all.append(Json::arrayValue);
        for (int value : {int(id), int(cell), int(team)}) place.append(value);
    }
    // A size still at 0 means an empty team: sizes of 6, 6 and 0 give nothing.
    return std::ranges::count(sizes, 0u) ? std::nullopt : std::optional(all);
}
