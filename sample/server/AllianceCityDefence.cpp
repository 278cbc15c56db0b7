// The defence of an alliance's city. How strong it looks settles whether it holds, and how many monsters dare to come:
// so the battle that the game shows ends as it was told here.
#include "Classes/Net/NetCenter/DomainHandler.h"
#include "sample/server/AllianceCity.h"
#include "sample/server/Beginners.h"
#include "sample/server/Days.h"
#include "sample/server/Presents.h"
#include "sample/server/Rankings.h"
#include "sample/server/Role.h"
#include "sample/server/Videos.h"

using sample::Client;
using sample::Filled;
using sample::Row;
using sample::Server;

namespace {

// Settles attacks on an alliance's city by one comparison: the strength of the city against the
// strength that the attack asks for. The leader's request and the hourly run both go through
// defendCity, which counts the attempt and, if the attack is held, moves city["next"] on. Rewards
// and ranking therefore take next - 1 as the last attack held. The request notes the attack's
// number before that step, picks monsters that fit the result, and stores a report before the
// members are told.
constexpr int FramesPerSecond = 60, FirstWave = 120, BetweenWaves = 600, MostWaves = 8;

// Null when the table has no such attack, which is how the request and the hourly run know that
// there is nothing left to defend against.
Row attackOf(int n) { return sample::findRow(sample::table("ConsortiaDefend"), n); }
int attemptsADay() { return sample::table("Corps")->IntAttribute("BattleNUM"); }

// The count goes back to 0 only when it is asked for on a new day, so read it through this method
// and not straight from the city.
int attemptsToday(Server& server, Json::Value& city) {
    if (hasNewDay(server, city)) city["attempts"] = 0;
    return city["attempts"].asInt();
}

// ---- strength of the city and of the monsters

int strengthOf(Json::Value& city) {
    constexpr int OfHall = 50, OfWall = 1, OfHero = 30;
    int strength = OfHall * sample::highestCityLevel(city, sample::CityHall);
    for (const Json::Value& building : city["buildings"]) {
        const int level = building["level"].asInt();
        if (building["kind"] == sample::CityWall) strength += OfWall * level;
        // A nest that doesn't stand yet has level 0 and adds nothing; the check also keeps a
        // missing row from being read.
        if (building["kind"] == sample::CityNest && level)
            strength += sample::cityLevel(sample::CityNest, level)->IntAttribute("Fighting_Power");
        // An empty post holds 0, which is no hero's id. A hero of level 5 with skill level 2
        // counts 30 * (2 + 5 + 2) = 270, before the bonus of the post's level.
        if (const Json::Value* hero = sample::findCityHero(city, building["hero"].asInt()))
            strength +=
                sample::withBonus(OfHero * (2 + sample::levelOfCityHero(*hero) + sample::skillLevelOfCityHero(*hero)),
                                  sample::number(sample::cityLevel(sample::CityPost, level), "HeroAddin"));
    }
    return strength;
}

// Grows by 30% with each attack and is cut to a whole number: 100 for attack 1, 130 for attack 2,
// 1060 for attack 10.
int strengthFor(int attack) { return int(100 * std::pow(1.3, attack - 1)); }
// Attack 1 has 2 waves, attack 6 has 5, and from attack 12 on it stays at 8.
int wavesOf(int attack) { return std::min(2 + attack / 2, MostWaves); }

// ---- the battle, as the game shows it

void tellBuildings(Client& client, const Json::Value& city) {
    constexpr size_t Room = 60;
    std::vector<const Json::Value*> standing;
    for (const Json::Value& building : city["buildings"])
        if (building["level"].asInt()) standing.push_back(&building);
    // 130 standing buildings go out as 60, 60 and 10; with none, nothing is sent.
    for (size_t first = 0; first < standing.size(); first += Room) {
        Filled<MSG_RESP_GUILD_DEFEND_BUILD> part;
        for (size_t i = first; i < std::min(standing.size(), first + Room); ++i)
            part->buildings(sample::cityBuildingEntry(client.server, *standing[i]));
        client.send(part);
    }
}

// Walks the buildings and not the heroes, so that only heroes with a post appear. The message goes
// out even if there are none.
void tellHeroes(Client& client, Json::Value& city) {
    Filled<MSG_RESP_GUILD_DEFEND_HERO> told;
    for (const Json::Value& building : city["buildings"])
        if (const Json::Value* hero = sample::findCityHero(city, building["hero"].asInt()))
            told->heroes({.id = u16((*hero)["id"].asUInt()),
                          .baseId = u16((*hero)["base"].asUInt()),
                          .level = u8(sample::levelOfCityHero(*hero)),
                          .skillLevel = u8(sample::skillLevelOfCityHero(*hero))});
    client.send(told);
}

// Soldiers in every wave; their leader comes with the last one.
void tellMonsters(Client& client, int attack, bool isHeld) {
    constexpr int Kinds = 6, Swarm = 12;
    constexpr u16 Brute = 641;
    // The result is known already, and the monsters are chosen to fit it. Held attack 6 has 5
    // waves of two groups, each of 1 + 6 / 3 = 3 soldiers of level 1 + 6 / 4 = 2; if it is lost,
    // each group has 12 of level 5.
    const int waves = wavesOf(attack), level = isHeld ? 1 + attack / 4 : 5;
    Filled<MSG_RESP_GUILD_DEFEND_MONSTER_SOLDIER> soldiers;
    for (int number = 0; number < waves; ++number) {
        GuildDefendWave<GuildDefendMonsterSoldier> wave{.frame = u16(FirstWave + BetweenWaves * number)};
        for (int group = 0; group < 2; ++group)
            wave.groups({.id = u16(1 + (number + attack + group) % Kinds),
                         .level = u8(level),
                         .count = u8(isHeld ? 1 + attack / 3 : Swarm)});
        soldiers->waves(wave);
    }
    client.send(soldiers);
    GuildDefendWave<GuildDefendMonsterHero> last{.frame = u16(FirstWave + BetweenWaves * (waves - 1))};
    last.groups({.baseId = Brute, .firstId = 1, .level = u8(isHeld ? attack : 20), .skillLevel = 1, .count = 1});
    Filled<MSG_RESP_GUILD_DEFEND_MONSTER_HERO> leader;
    leader->waves(last);
    client.send(leader);
}

// Members are told one by one, because each has rewards of his own.
void tellDefence(Server& server, const Json::Value& alliance) {
    for (Client* member : sample::membersOnline(server, alliance)) sample::tellAlliance(*member);
}

// The last attack held, or 0 if there is nothing to fetch: no attack was held yet, or the player
// had today's reward. An attack held after he fetched it counts from the next day.
int dailyReward(Client& client, const Json::Value& city) {
    return today(client)["cityReward"].asBool() ? 0 : city["next"].asInt() - 1;
}

}  // namespace

sample::Attack sample::defendCity(Server& server, Json::Value& alliance) {
    Json::Value& city = allianceCity(server, alliance);
    const int attack = city["next"].asInt(), strength = strengthOf(city), needed = strengthFor(attack);
    // Seconds until the last wave comes, by the same frames that tellMonsters sends: for attack 6
    // (120 + 600 * 4) / 60 = 42.
    const int waves = (FirstWave + BetweenWaves * (wavesOf(attack) - 1)) / FramesPerSecond;
    // The last fight is shorter the stronger the city is, but takes at least 5 seconds: twice the
    // needed strength gives 15. A city without strength counts as 1 here, to avoid a division by
    // zero.
    const Attack result{strength >= needed, waves + std::max(30 * needed / std::max(strength, 1), 5)};
    // Lost attempts count too, so this comes before the early return.
    city["attempts"] = attemptsToday(server, city) + 1;
    if (!result.isHeld) return result;
    city["next"] = attack + 1;
    city["seconds"] = result.seconds;
    return result;
}

ALLIANCE(city_defence) {
    Json::Value& city = sample::allianceCity(client.server, alliance);
    record.domain = {.defenceLevel = u16(city["next"].asUInt()),
                     .rewardLevel = u16(dailyReward(client, city)),
                     .challengesToday = u16(attemptsToday(client.server, city)),
                     .reportLevel = u16(city["report"]["level"].asUInt()),
                     .reportTime = city["report"]["when"].asInt(),
                     .replayId = city["report"]["video"].asInt()};
}

ANSWER(MSG_REQUEST_GUILDDEFEND) {
    const auto refuse = [&] { client.send(Filled<MSG_RESP_GUILD_DEFEND>({.refused = true})); };
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance || !sample::leads(client)) return refuse();
    Json::Value& city = sample::allianceCity(client.server, *alliance);
    const int attack = city["next"].asInt();
    // Only the attack that is due can be asked for, so a repeated request for one that was just
    // held is refused.
    if (request.level != attack || !attackOf(attack)) return refuse();
    if (attemptsToday(client.server, city) >= attemptsADay()) return refuse();

    tellBuildings(client, city);
    tellHeroes(client, city);
    const sample::Attack result = sample::defendCity(client.server, *alliance);
    tellMonsters(client, attack, result.isHeld);
    client.send(Filled<MSG_RESP_GUILD_DEFEND_RESULT>({.won = result.isHeld}));
    const int video = newVideo(client);
    city["report"]["level"] = attack;
    city["report"]["when"] = Json::Int64(client.server.now());
    city["report"]["video"] = video;
    tellDefence(client.server, *alliance);
    client.send(Filled<MSG_RESP_GUILD_DEFEND>({.seed = u32(client.server.now()), .video = u32(video)}));
}

ANSWER(MSG_REQUEST_GUILDDEFENDGETREWARD) {
    enum : u8 { Daily = 0, First = 1 };
    const int level = request.level;
    const u8 kind = request.kind;
    Json::Value* alliance = sample::allianceOf(client);
    const Json::Value* city = alliance ? &sample::allianceCity(client.server, *alliance) : nullptr;
    Json::Value& rewarded = client.player()["defended"];
    // First rewards are fetched in order, without gaps: with 3 fetched and next at 6, only 4 is
    // due, then 5, while 6 isn't held yet.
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
    Filled<MSG_RESP_GUILD_DEFEND_GET_REWARD> answer({.kind = kind, .result = !attack});
    answer->level = u32(level);
    client.send(answer);
}

ROLE(city_defence) { role.guildDefend = u16(client.player()["defended"].asUInt()); }

RANKING(9) {
    std::vector<sample::Ranked> all;
    for (Json::Value& alliance : sample::alliances(client.server)) {
        const Json::Value& city = sample::allianceCity(client.server, alliance);
        // An alliance that has held no attack has no time stored and is listed with 60 seconds.
        const i64 seconds = city.get("seconds", 60).asInt64();
        sample::Ranked& one = all.emplace_back();
        one.secondName = alliance["name"].asString();
        one.value = i32(1000 * seconds);
        one.secondValue = city["next"].asInt() - 1;
    }
    std::ranges::sort(all, [](const auto& a, const auto& b) {
        // More attacks held come first, hence the minus; among equals the shorter time wins.
        return std::pair(-a.secondValue, a.value) < std::pair(-b.secondValue, b.value);
    });
    return all;
}

// Other leaders open the gate once the city is strong enough.
HOURLY(defence) {
    Json::Value& city = sample::allianceCity(server, alliance);
    const int attack = city["next"].asInt();
    if (sample::isPlayed(server, sample::leaderOf(alliance)) || !attackOf(attack)) return;
    // Unlike a player's attempt, this one starts only when it will hold, so it never loses and
    // needs no daily limit.
    if (strengthOf(city) < strengthFor(attack)) return;
    sample::defendCity(server, alliance);
    tellDefence(server, alliance);
}
