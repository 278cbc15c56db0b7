// The undead boss: a player calls him once in an event, and he is somebody else each time.
#include "sample/server/LineUps.h"
#include "sample/server/WorldBosses.h"

using sample::Client;
using sample::Message;

namespace {

using Eight = std::array<u16, 8>;
constexpr Eight Heroes{13, 23, 33, 43, 53, 63, 73}, SoulArms{1, 6, 11, 16, 21, 26, 31, 36},
    Talents{13, 23, 33, 43, 14, 24, 34, 44}, Runes{4303, 4403, 4503, 4305, 4405, 4505, 4307, 4407},
    MoreRunes{4103, 4203, 4603, 4105, 4205, 4605, 4107, 4207};

constexpr int Worth = 400;  // of one that is beaten

u16 drawn(const Eight& all) {
    const size_t count = size_t(std::ranges::count_if(all, [](u16 id) { return id; }));
    return all[sample::dice()() % count];
}

Json::Value& called(Client& client) { return sample::worldBosses(client)["undead"]; }

}  // namespace

void sample::tellCandidates(Message& info) {
    constexpr size_t First = 236;
    size_t at = First;
    for (const Eight& all : {Heroes, SoulArms, Talents, Runes, MoreRunes})
        for (u16 id : all) info.set<u16>(std::exchange(at, at + 2), id);
}

void sample::callUndead(Client& client) {
    Json::Value& boss = called(client);
    if (!boss.isNull() || !isEventOpen(client.server) || isBeaten(client.server, Boss_Undead)) return;
    boss["hero"] = drawn(Heroes);
    boss["soulArms"] = drawn(SoulArms);
    boss["talent"] = drawn(Talents);
    boss["rune"] = drawn(Runes);
    boss["moreRunes"] = drawn(MoreRunes);
}

bool sample::hasCalledUndead(Client& client) { return !called(client).isNull(); }

void sample::tellUndead(Client& client, Message& message, size_t at) {
    constexpr u16 Level = 30, SkillLevel = 5;
    const Json::Value& boss = called(client);
    if (boss.isNull()) return;
    message.set<u16>(at, u16(boss["hero"].asUInt())).set<u16>(at + 2, Level).set<u16>(at + 6, SkillLevel);
    message.set<u16>(at + 8, u16(boss["talent"].asUInt())).set<u16>(at + 10, u16(boss["rune"].asUInt()));
    message.set<u16>(at + 12, u16(boss["moreRunes"].asUInt())).set<u16>(at + 14, u16(boss["soulArms"].asUInt()));
    message.set<u32>(at + 44, Worth);
}

// One result for each battle that has begun, and no more than a minute is worth.
ANSWER(3327) {
    constexpr int Undead = 2, MostFalls = 12;
    Json::Value& state = sample::worldBosses(client);
    if (state["battle"] != Undead) return;
    state.removeMember("battle");
    const i64 full = std::max(request.get<i32>(20), 1), left = std::clamp<i64>(request.get<i32>(16), 0, full);
    const int falls = std::min<int>(request.get<u16>(28), MostFalls);
    const i64 points = falls * Worth + (full - left) * Worth / full;
    const std::string boss = std::to_string(sample::Boss_Undead);
    state["last"][boss] = Json::Int64(points);
    client.send(Message(3317, 24)
                    .set<u16>(4, u16(falls))
                    .set<u16>(6, u16(falls))
                    .set<u8>(16, Undead)
                    .set<u8>(17, request.get<u8>(30))
                    .set<u32>(20, u32(points)));
    sample::wearDown(client, sample::Boss_Undead, points);
}
