// The battles against the world's bosses: a copy of the player's city is attacked, the legion's leader rises again and
// again, and the undead one is fought by a single hero. Each battle brings one result, from the referee's report.
// player["worldBosses"]["layout"]: {building: [x, y, hero ...]}, of the copy
#include "Classes/Net/NetCenter/WorldBossHandler.h"
#include "sample/server/Fights.h"
#include "sample/server/LineUps.h"
#include "sample/server/Table.h"
#include "sample/server/WorldBosses.h"

using sample::Client;
using sample::Filled;

namespace {

enum E_Battle { City, Legion, Undead, Battles };
constexpr int Bosses[] = {sample::Boss_City, sample::Boss_Legion, sample::Boss_Undead};

// The referee's report counts; in some tests the player's.
void report(Client& client, E_Battle battle, i64 damage, int falls = 0) {
    Json::Value& fight = client.player()["fight"];
    if (!sample::isFighting(client, "worldBoss") || isFollowed(client) || fight["id"] != battle) return;
    fight["damage"] = Json::Int64(std::max<i64>(damage, 0));
    fight["falls"] = falls;
}

}  // namespace

// ---- the copy, as the player has laid it out

ANSWER(MSG_REQUEST_WORLDBOSSBUILDINGPOSINFO) {
    Json::Value& layout = sample::worldBosses(client)["layout"];
    if (request.batch == 1) layout = Json::objectValue;
    for (const auto [building, x, y] : request.places()) {
        Json::Value& place = layout[std::to_string(building)] = Json::arrayValue;
        place.append(x);
        place.append(y);
    }
}

ANSWER(MSG_REQUEST_WORLDBOSSBUILDINGBINDHERO) {
    constexpr size_t Place = 2;
    Json::Value& layout = sample::worldBosses(client)["layout"];
    for (const WBBuildingBindHero& binding : request.bindings()) {
        const std::string building = std::to_string(binding.building);
        if (!layout.isMember(building)) continue;
        layout[building].resize(Place);
        for (size_t i = 0; i < std::min<size_t>(binding.count, binding.heroes.size()); ++i)
            layout[building].append(binding.heroes[i]);
    }
}

// ---- from the beginning to the result; a battle that has begun counts, however it ends, but with the server

static void spendOn(Client& client, const Json::Value& fight) {
    if (fight["begun"].asBool()) sample::useAttempt(client, Bosses[fight["id"].asInt()]);
}
ENTER(begunAtBosses) {
    if (sample::isFighting(client, "worldBoss") && isFollowed(client)) spendOn(client, client.player()["fight"]);
}

static std::vector<int> teamFor(Client& client, int battle) {
    constexpr int LegionBattle = 39, UndeadBattle = 76;  // states of the game
    constexpr size_t MostHeroes = 6;
    return battle == City ? std::vector<int>{}
                          : sentLineUp(client, battle == Legion ? LegionBattle : UndeadBattle, MostHeroes);
}

ANSWER(MSG_REQUEST_WORLDBOSSLEGIONSTART) {
    constexpr u8 NotHere = 4;
    const u8 battle = request.battle;
    if (battle >= Battles) return;
    leaveFight(client);
    const auto answer = [&](u8 result) {
        client.send(Filled<MSG_RESP_WORLDBOSS_LEGIONSTART>({.kind = battle, .result = result}));
    };
    Json::Value layout = sample::worldBosses(client)["layout"];
    const std::vector<int> team = teamFor(client, battle);
    const bool isReady = battle == City ? !layout.empty() : battle == Undead ? team.size() == 1 : !team.empty();
    if (!isReady || (battle == Undead && !sample::hasCalledUndead(client))) return answer(NotHere);
    if (const int refusal = sample::canChallenge(client, Bosses[battle])) return answer(u8(refusal));
    startFight(client, "worldBoss", battle, Json::Value());
    sample::tellWorldEvent(client);  // with the leader of the legion
    if (battle == City)
        defendCity(client, layout);
    else
        fightWith(client, team);
    if (battle == Undead) sample::sendUndead(client);
    answer(0);
}

ANSWER(MSG_REQUEST_WORLDBOSSLEGIONATTACKHP) { report(client, City, request.damage); }

ANSWER(MSG_REQUEST_WORLDBOSSLEADERATTACKHP) {
    const int falls = request.revivals, hp = sample::number(sample::worldEvent(4)->FirstChildElement(), "HP");
    report(client, Legion, i64(falls) * hp + request.damage, falls);
}

ANSWER(MSG_REQUEST_WORLDBOSSUNDEADATTACKHP) {
    const i64 full = std::max(request.full, 1), left = std::clamp<i64>(request.left, 0, full);
    const i64 wounds = left ? full - left : 0;  // one who lies there is among the falls
    const int falls = request.bosses;
    report(client, Undead, falls * sample::UndeadWorth + wounds * sample::UndeadWorth / full, falls);
}

FOLLOWED(worldBoss);
LEFT(worldBoss) { sample::useAttempt(client, Bosses[outcome.id]); }
SHOWN(worldBoss) {
    if (!sample::isFighting(client, "worldBoss")) return false;
    const Json::Value fight = sample::takeFight(client);
    const int battle = fight["id"].asInt();
    const i64 damage = fight["damage"].asInt64();
    const u16 falls = u16(fight["falls"].asUInt());
    Filled<MSG_RESP_WORLDBOSS_LEGIONATTACKRESULT> result({.revivals = falls});
    result->kind = u8(battle);
    if (battle == Undead) {
        result->kills = falls;
        result->isHeroDead = !fight["lostHeroes"].empty();
        result->score = u32(damage);
    } else {
        result->damage = damage;
    }
    client.send(result);
    spendOn(client, fight);
    sample::fought(client, Bosses[battle], damage, falls);
    return true;
}
