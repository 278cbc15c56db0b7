// The defence of an alliance's city. How strong it looks settles whether it holds, and how many monsters dare to come:
// so the battle that the game shows ends as it was told here.
#include "sample/server/AllianceCity.h"
#include "sample/server/Days.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"

using sample::Client;
using sample::Message;
using sample::Row;
using sample::Server;

namespace {

constexpr int FramesPerSecond = 60, FirstWave = 120, BetweenWaves = 600, MostWaves = 8;

Row attackOf(int n) { return sample::findRow(sample::table("ConsortiaDefend"), n); }
int attemptsADay() { return sample::table("Corps")->IntAttribute("BattleNUM"); }

int attemptsToday(Server& server, Json::Value& city) {
    if (hasNewDay(server, city)) city["attempts"] = 0;
    return city["attempts"].asInt();
}

// ---- who is stronger

int strengthOf(Json::Value& city) {
    constexpr int OfHall = 50, OfHero = 30;
    int strength = OfHall * sample::highestCityLevel(city, sample::CityHall);
    for (const Json::Value& building : city["buildings"]) {
        const int level = building["level"].asInt();
        if (building["kind"] == sample::CityNest && level)
            strength += sample::cityLevel(sample::CityNest, level)->IntAttribute("Fighting_Power");
        if (const Json::Value* hero = sample::findCityHero(city, building["hero"].asInt()))
            strength += OfHero * (2 + sample::levelOfCityHero(*hero) + sample::skillLevelOfCityHero(*hero));
    }
    return strength;
}

int strengthFor(int attack) { return int(100 * std::pow(1.3, attack - 1)); }
int wavesOf(int attack) { return std::min(2 + attack / 2, MostWaves); }

// ---- what the game shows of it

void tellBuildings(Client& client, const Json::Value& city) {
    constexpr size_t Room = 60, First = 16, Size = 16;
    std::vector<const Json::Value*> standing;
    for (const Json::Value& building : city["buildings"])
        if (building["level"].asInt()) standing.push_back(&building);
    for (size_t first = 0; first < standing.size(); first += Room) {
        const size_t count = std::min(standing.size() - first, Room);
        Message message(3553, 976);
        for (size_t i = 0; i < count; ++i)
            sample::writeCityBuilding(client.server, message, First + Size * i, *standing[first + i]);
        client.send(message.set<i16>(6, i16(count)));
    }
}

void tellHeroes(Client& client, Json::Value& city) {
    constexpr size_t First = 16, Size = 10, Most = 10;
    Message message(3554, 120);
    size_t count = 0;
    for (const Json::Value& building : city["buildings"]) {
        const Json::Value* hero = sample::findCityHero(city, building["hero"].asInt());
        if (!hero || count == Most) continue;
        const size_t at = First + Size * count++;
        message.set<u16>(at, u16((*hero)["id"].asUInt())).set<u16>(at + 2, u16((*hero)["base"].asUInt()));
        message.set<u8>(at + 8, u8(sample::levelOfCityHero(*hero)));
        message.set<u8>(at + 9, u8(sample::skillLevelOfCityHero(*hero)));
    }
    client.send(message.set<i16>(4, i16(count)));
}

// Soldiers in every wave; with the last one comes who leads them.
void tellMonsters(Client& client, int attack, bool isHeld) {
    constexpr size_t First = 6, SoldierWave = 44, Soldier = 4;
    constexpr int Kinds = 6, Swarm = 12;
    constexpr u16 Brute = 641;
    const int waves = wavesOf(attack), level = isHeld ? 1 + attack / 4 : 5;
    Message soldiers(3555, 358), leader(3556, 838);
    for (int wave = 0; wave < waves; ++wave) {
        const size_t at = First + SoldierWave * size_t(wave);
        soldiers.set<u16>(at, u16(FirstWave + BetweenWaves * wave)).set<u8>(at + 2, 2);
        for (size_t group = 0; group < 2; ++group) {
            const size_t to = at + 4 + Soldier * group;
            soldiers.set<u16>(to, u16(1 + (wave + attack + int(group)) % Kinds)).set<u8>(to + 2, u8(level));
            soldiers.set<u8>(to + 3, u8(isHeld ? 1 + attack / 3 : Swarm));
        }
    }
    client.send(soldiers.set<u8>(4, u8(waves)));
    leader.set<u8>(4, 1).set<u16>(First, u16(FirstWave + BetweenWaves * (waves - 1))).set<u8>(First + 2, 1);
    leader.set<u16>(First + 4, Brute).set<u16>(First + 8, 1).set<u8>(First + 10, u8(isHeld ? attack : 20));
    client.send(leader.set<u8>(First + 11, 1).set<u8>(First + 12, 1));
}

// Each member has his own rewards, so they are told one by one.
void tellDefence(Server& server, const Json::Value& alliance) {
    for (Client* member : sample::membersOnline(server, alliance)) sample::tellAlliance(*member);
}

int dailyReward(Client& client, const Json::Value& city) {
    return today(client)["cityReward"].asBool() ? 0 : city["next"].asInt() - 1;
}

}  // namespace

sample::Attack sample::defendCity(Server& server, Json::Value& alliance) {
    Json::Value& city = allianceCity(server, alliance);
    const int attack = city["next"].asInt(), strength = strengthOf(city), needed = strengthFor(attack);
    const int waves = (FirstWave + BetweenWaves * (wavesOf(attack) - 1)) / FramesPerSecond;
    const Attack result{strength >= needed, waves + std::max(30 * needed / std::max(strength, 1), 5)};
    city["attempts"] = attemptsToday(server, city) + 1;
    if (!result.isHeld) return result;
    city["next"] = attack + 1;
    city["seconds"] = result.seconds;
    return result;
}

ALLIANCE(city_defence) {
    Json::Value& city = sample::allianceCity(client.server, alliance);
    record.set<u16>(488, u16(city["next"].asUInt())).set<u16>(490, u16(dailyReward(client, city)));
    record.set<u16>(492, u16(attemptsToday(client.server, city))).set<u16>(494, u16(city["report"]["level"].asUInt()));
    record.set<i32>(496, city["report"]["when"].asInt()).set<i32>(500, city["report"]["video"].asInt());
}

ANSWER(3551) {
    const auto refuse = [&] { client.send(Message(3552, 40).set<u8>(32, 1)); };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance || !sample::leads(client)) return refuse();
    Json::Value& city = sample::allianceCity(client.server, *alliance);
    const int attack = city["next"].asInt();
    if (request.get<i32>(24) != attack || !attackOf(attack)) return refuse();
    if (attemptsToday(client.server, city) >= attemptsADay()) return refuse();

    tellBuildings(client, city);
    tellHeroes(client, city);
    const sample::Attack result = sample::defendCity(client.server, *alliance);
    tellMonsters(client, attack, result.isHeld);
    client.send(Message(3559, 40).set<u8>(32, result.isHeld));
    Json::Value& reports = client.server.state["reports"];
    sample::addTo(reports);
    city["report"]["level"] = attack;
    city["report"]["when"] = Json::Int64(client.server.now());
    city["report"]["video"] = reports;
    tellDefence(client.server, *alliance);
    client.send(Message(3552, 40).set<u32>(20, u32(client.server.now())).set<u32>(24, reports.asUInt()));
}

ANSWER(3557) {
    enum : u8 { Daily = 0, First = 1 };
    const int level = request.get<i32>(8);
    const u8 kind = request.get<u8>(12);
    Json::Value* alliance = sample::allianceOf(client);
    const Json::Value* city = alliance ? &sample::allianceCity(client.server, *alliance) : nullptr;
    Json::Value& rewarded = client.player()["defended"];
    const bool isDue = city && (kind == Daily ? level && level == dailyReward(client, *city)
                                              : level == rewarded.asInt() + 1 && level < (*city)["next"].asInt());
    const Row attack = isDue ? attackOf(level) : nullptr;
    if (attack) {
        sample::award(client, sample::goods(attack->Attribute(kind == Daily ? "Everyday1" : "Reward")));
        if (kind == Daily)
            today(client)["cityReward"] = true;
        else
            rewarded = level;
    }
    client.send(Message(3558, 44).set<i32>(4, level).set<u8>(40, kind).set<u8>(41, !attack));
}

ROLE(city_defence) { role.guildDefend = u16(client.player()["defended"].asUInt()); }

RANKING(9) {
    std::vector<sample::Ranked> all;
    for (Json::Value& alliance : sample::alliances(client.server)) {
        const Json::Value& city = sample::allianceCity(client.server, alliance);
        const i64 seconds = city.get("seconds", 60).asInt64();
        sample::Ranked& one = all.emplace_back();
        one.secondName = alliance["name"].asString();
        one.value = i32(1000 * seconds);
        one.secondValue = city["next"].asInt() - 1;
    }
    std::ranges::sort(all, [](const auto& a, const auto& b) {
        return std::pair(-a.secondValue, a.value) < std::pair(-b.secondValue, b.value);
    });
    return all;
}

// Other leaders open the gate once the city is strong enough.
HOURLY(defence) {
    Json::Value& city = sample::allianceCity(server, alliance);
    const int attack = city["next"].asInt();
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || !attackOf(attack)) return;
    if (strengthOf(city) < strengthFor(attack)) return;
    sample::defendCity(server, alliance);
    tellDefence(server, alliance);
}
