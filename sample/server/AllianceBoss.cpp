// The Alliance Boss: one a day at most, each stronger than the last. Members wear the boss down together until
// midnight; then the boss has all hit points again. All who are members when the boss falls get a share.
// alliance["boss"] is {id, day, lost: hit points, falls: [when each fell]}, a member's ["boss"] {full: when the member
// has all attempts again, taken: up to which boss}.
#include "Classes/Logic/Tools/Percent.h"
#include "Classes/Net/NetCenter/CampBossHandler.h"
#include "Classes/Net/NetCenter/ConsortiaBossRecords.h"
#include "sample/server/Alliance.h"
#include "sample/server/AllianceSkills.h"
#include "sample/server/Days.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Functions.h"
#include "sample/server/Items.h"
#include "sample/server/Leftovers.h"
#include "sample/server/LineUps.h"
#include "sample/server/Presents.h"
#include "sample/server/Purse.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Server;

namespace {

// Recovery is how many seconds one attempt takes to come back.
constexpr i64 Day = 86400, Recovery = 2 * 3600;
enum E_State : u8 { Pauses = 1, Over = 2, Awake = 3 };

Row rowOf(int id) { return sample::findRow(sample::table("ConsortiaBoss"), id); }
// Needs an id that has a row in the table. bossOf sees to that, so callers get the boss from there
// first.
int hpOf(const Json::Value& boss) { return rowOf(boss["id"].asInt())->IntAttribute("HP"); }
int fallen(const Json::Value& boss) { return int(boss["falls"].size()); }
// Bosses fall in the order of their ids, one entry each: boss 4 is awake while falls has three
// entries and beaten once it has the fourth.
bool isBeaten(const Json::Value& boss) { return fallen(boss) >= boss["id"].asInt(); }

// The last boss whose share the member has taken, or who fell before the member joined the alliance.
int taken(const Json::Value& boss, const Json::Value& member) {
    // For a member who joined after three falls this gives 3, so treasure starts at boss 4
    // although the member has taken nothing yet.
    const auto earlier = std::ranges::count_if(
        boss["falls"], [&](const Json::Value& when) { return when.asInt64() < member["joined"].asInt64(); });
    return std::max(int(earlier), member["boss"]["taken"].asInt());
}

std::string treasure(const Json::Value& boss, const Json::Value& member) {
    std::string all;
    // With 2 taken and 4 fallen this joins the R0 of bosses 3 and 4 with a semicolon. Ids without
    // a row in the table are skipped.
    for (int id = taken(boss, member) + 1; id <= fallen(boss); ++id)
        if (Row row = rowOf(id)) all += (all.empty() ? "" : ";") + std::string(row->Attribute("R0"));
    return all;
}

// The first boss follows the last one. Shares that nobody has fetched come by letter.
void startAgain(Server& server, Json::Value& alliance) {
    for (const std::string& user : alliance["members"].getMemberNames()) {
        // The letters have to go out before "taken" and "falls" are cleared, since treasure works
        // out from both what is still owed.
        if (sample::isPlayed(server, user)) server.with(user, [](Client& client) { sendLeft(client, "allianceBoss"); });
        alliance["members"][user]["boss"].removeMember("taken");
    }
    alliance["boss"]["falls"] = Json::Value(Json::arrayValue);
    alliance["boss"]["id"] = 1;
}

// Everything that reads or hits the boss should come through here, because the change of day
// happens on the first call after midnight and not by a timer. The reference stays good through
// startAgain, which changes the fields in place.
Json::Value& bossOf(Server& server, Json::Value& alliance) {
    Json::Value& boss = alliance["boss"];
    if (boss.isNull()) boss["id"] = 1;
    if (!rowOf(boss["id"].asInt())) {  // a new table has fewer bosses
        startAgain(server, alliance);
        boss["lost"] = 0;
    }
    if (!hasNewDay(server, boss)) return boss;
    // A boss who survived the day keeps the id and is only healed. Only a beaten one makes way for
    // the next, or for the first when the table has no next row.
    boss["lost"] = 0;
    if (!isBeaten(boss)) return boss;
    if (rowOf(boss["id"].asInt() + 1))
        sample::addTo(boss["id"]);
    else
        startAgain(server, alliance);
    return boss;
}

// In a table of ten bosses, a beaten boss 4 gives Pauses, as boss 5 comes at midnight, and a
// beaten boss 10 gives Over.
u8 stateOf(const Json::Value& boss) { return !isBeaten(boss) ? Awake : rowOf(boss["id"].asInt() + 1) ? Pauses : Over; }

void hit(Server& server, Json::Value& alliance, i64 damage) {
    Json::Value& boss = bossOf(server, alliance);
    if (isBeaten(boss)) return;
    const i64 left = hpOf(boss) - boss["lost"].asInt64();
    // Damage counts only up to the hit points left: with 1000 in all, 900 lost and a hit of 250,
    // lost becomes 1000. Negative damage counts as none.
    boss["lost"] = int(boss["lost"].asInt64() + std::clamp<i64>(damage, 0, left));
    if (damage < left) return;
    // The time is kept because taken compares it with the time a member joined. This entry is also
    // what makes the boss beaten.
    boss["falls"].append(Json::Int64(server.now()));
    announce(server, alliance, sample::News_BossCloses, sample::leaderOf(alliance));
}

// ---- attempts come back one by one

int most() { return sample::table("ConsortiaBoss")->IntAttribute("Num"); }
// Attempts aren't stored as a number. The one time "full" says it all, and a time in the past
// means that none is missing.
i64 untilFull(Client& client) {
    return std::max<i64>(sample::memberOf(client)["boss"]["full"].asInt64() - client.server.now(), 0);
}
// Each begun recovery counts as a missing attempt: three hours until full are 10800 seconds, which
// round up to two missing.
int attempts(Client& client) { return most() - int((untilFull(client) + Recovery - 1) / Recovery); }
// Moves "full" by two hours per attempt: with three hours to go, using one makes five, and a count
// of -1 makes one. It doesn't check that an attempt is left; callers do that where it matters.
void useAttempts(Client& client, int count) {
    sample::memberOf(client)["boss"]["full"] =
        Json::Int64(client.server.now() + std::max<i64>(untilFull(client) + count * Recovery, 0));
}

ConsortiaBossInfo bossEntry(Client& client, Json::Value& alliance) {
    const Json::Value& boss = bossOf(client.server, alliance);
    // The hit points go out in ten-thousandths, rounded up, so that a living boss with 1 of
    // 1000000 left still shows 1 and not 0. The wider type keeps the product from overflowing.
    const int hp = hpOf(boss), left = isBeaten(boss) ? 0 : hp - boss["lost"].asInt();
    // This is the time to the next attempt, not to all of them. At exactly four hours until full
    // the remainder is 0, yet the wait is a whole Recovery; only when nothing is missing is 0
    // sent.
    const i64 wait = untilFull(client) % Recovery;
    return {.phaseTime = u32(Day - client.server.now() % Day),
            .attemptTime = u32(wait || !untilFull(client) ? wait : Recovery),
            .hp = u16((i64(left) * 10000 + hp - 1) / hp),
            .taken = u8(taken(boss, sample::memberOf(client))),
            .earned = u8(fallen(boss)),
            .boss = u8(boss["id"].asUInt()),
            .state = stateOf(boss),
            .attempts = u8(attempts(client))};
}

void tell(Client& client) {
    if (Json::Value* alliance = sample::allianceOf(client))
        client.send(Filled<MSG_RESP_GUILD_BOSS_INFO>({.boss = bossEntry(client, *alliance)}));
}

}  // namespace

LEFTOVERS(allianceBoss, "Alliance Boss") {
    // Reads the boss directly and not through bossOf: startAgain has these letters sent while the
    // id may still lack a row, and bossOf would then start again within itself.
    left += treasure((*sample::allianceOf(client))["boss"], sample::memberOf(client)).c_str();
}

ALLIANCE(boss) {
    record.boss = bossEntry(client, alliance);
    record.bossOpen = record.boss.state == Awake;
}

// Members whom this server plays do two thirds of a day's work, so that a player has to help.
HOURLY(boss) {
    constexpr int Dozen = 12, PerMille = 28;
    // More than twelve fighters don't hit harder. Twelve take 28 thousandths of the full hit
    // points an hour: of 1000000 that is 28000, and 672000 in 24 hours. Six take half as much.
    const i64 fighters = std::min<i64>(i64(folk(server, alliance).size()), Dozen);
    hit(server, alliance, hpOf(bossOf(server, alliance)) * fighters * PerMille / (Dozen * 1000));
}

ANSWER(2313) { tell(client); }

ANSWER(2317) {
    enum : u8 { Taken, Nothing, NoRoom };
    const auto answer = [&](u8 result) { client.send(Filled<MSG_RESP_GUILD_BOSS_REWARD>({.result = result})); };
    Json::Value* alliance = sample::allianceOf(client);
    // bossOf comes first, so a restart that is due sends old shares by letter before the rest is
    // worked out here, and none is given twice.
    const std::string due = alliance ? treasure(bossOf(client.server, *alliance), sample::memberOf(client)) : "";
    const std::vector<Goods> rewards = sample::goods(due.c_str());
    if (due.empty() || !hasRoom(client, rewards)) return answer(due.empty() ? Nothing : NoRoom);
    // All shares due are fetched together. Without room the member gets none and "taken" stays, so
    // they can be fetched later.
    sample::memberOf(client)["boss"]["taken"] = fallen((*alliance)["boss"]);
    sample::give(client, rewards);
    answer(Taken);
}

// ---- the battle

ANSWER(2319) {
    enum { Begins, NotNow = 4 };
    constexpr u16 TheHero = 1, Middle = 33;
    constexpr int Battle = 10, MostHeroes = 6;
    // A fight still open is left first, so that an attempt it costs is already missing in the
    // check below.
    leaveFight(client);
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return client.send(Filled<MSG_RESP_GUILD_BOSS_BATTLE>({.result = NotNow}));
    const Json::Value& boss = bossOf(client.server, *alliance);
    Filled<MSG_RESP_GUILD_BOSS_BATTLE> answer(
        {.boss = u8(boss["id"].asUInt()), .result = NotNow, .attempts = u8(attempts(client))});
    if (isBeaten(boss) || attempts(client) < 1) return client.send(answer);
    // The id goes along with the fight, since another boss may be there when it ends. No attempt
    // is used yet; that happens when the fight ends or is left.
    sample::startFight(client, "boss", boss["id"].asInt(), Json::Value());
    sample::fightWith(client, sample::sentLineUp(client, Battle, MostHeroes));
    Row row = rowOf(boss["id"].asInt()), skills = row->FirstChildElement();
    answer->result = Begins;
    // The boss enters with the hit points left at this moment. What others do meanwhile doesn't
    // show in this fight, and hit limits the damage to what is left by then.
    answer->heroes({.id = TheHero,
                    .baseId = u16(row->IntAttribute("Hero")),
                    .talent = u16(skills->IntAttribute("Talent")),
                    .level = u16(row->IntAttribute("Level")),
                    .skillLevel = 1,
                    .soulArms = u16(skills->IntAttribute("SoularmsSkill")),
                    .runes = {u16(skills->IntAttribute("Runes"))},
                    .hp = hpOf(boss) - boss["lost"].asInt(),
                    .maxHP = hpOf(boss),
                    .x = Middle,
                    .y = Middle});
    client.send(answer);
}

ANSWER(MSG_REQUEST_ATTACKCONSORTIABOSSHP) {
    // A later report replaces the earlier one and isn't added to it. The boss loses nothing here,
    // only when the fight ends.
    if (sample::isFighting(client, "boss") && !isFollowed(client))
        client.player()["fight"]["bossDamage"] = Json::Int64(request.damage);
}

LEFT(boss) {
    // Leaving costs the attempt but does the boss no damage.
    if (sample::allianceOf(client)) useAttempts(client, 1);
}

FIGHT(boss) {
    constexpr u8 Won = 0x80;
    constexpr int Points = 14;
    Json::Value* alliance = sample::allianceOf(client);
    if (!alliance) return;
    // A fight begun before midnight may end after it. If the boss had been beaten, the next id is
    // there and the damage is dropped; if not, the same boss has been healed and the damage counts
    // for the new day.
    if (bossOf(client.server, *alliance)["id"].asInt() == outcome.id)
        hit(client.server, *alliance, outcome.bossDamage);  // otherwise another boss has come meanwhile
    useAttempts(client, 1);
    did(client, "boss.fought");
    // R2 is paid for each fight, whether the boss falls or not, while R0 is the share for a fall.
    // The row of the boss fought is used, not that of the present one.
    const std::vector<Goods> rewards = sample::goods(rowOf(outcome.id)->Attribute("R2"));
    sample::award(client, rewards);
    const int bonus = sample::skillBonus(*alliance, 1, "ContributionBonus");
    for (const Goods& reward : rewards)  // the client counts these rewards itself
        if (reward.kind == Points) change(client, sample::AlliancePoints, PercentOf(reward.amount, bonus));
    for (size_t i = 0; i < rewards.size(); ++i) recordIn(result).bossRewards(i, rewards[i]);
    // The flag and the number combine to 228. It is set whenever the present boss is beaten by
    // now, also if another member's hit came first.
    if (isBeaten(bossOf(client.server, *alliance))) recordIn(result).result = Won | 100;
    tell(client);
}

// A whistle gives one attempt back.
USE(137) {
    // With all attempts there, a whistle would change nothing, as useAttempts can't go below zero
    // seconds, so it is refused.
    if (!sample::allianceOf(client) || count != 1 || attempts(client) >= most()) return false;
    useAttempts(client, -1);
    tell(client);
    return true;
}

FUNCTION(Function_AllianceBoss) {
    Json::Value* alliance = sample::allianceOf(client);
    // The entry is off for the rest of the day once the boss is beaten. Otherwise it shows the
    // attempts and the seconds until midnight, when the boss heals.
    if (!alliance || isBeaten(bossOf(client.server, *alliance))) return {.state = 0};
    return {.count = attempts(client), .seconds = Day - client.server.now() % Day};
}
