// The undead boss: a player calls him once in an event, and he is somebody else each time.
#include "sample/server/WorldBosses.h"

using sample::Client;
using sample::Message;

namespace {

using Eight = std::array<u16, 8>;
constexpr Eight Heroes{13, 23, 33, 43, 53, 63, 73}, SoulArms{1, 6, 11, 16, 21, 26, 31, 36},
    Talents{13, 23, 33, 43, 14, 24, 34, 44}, Runes{4303, 4403, 4503, 4305, 4405, 4505, 4307, 4407},
    MoreRunes{4103, 4203, 4603, 4105, 4205, 4605, 4107, 4207};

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
    message.set<u32>(at + 44, UndeadWorth);
}

void sample::sendUndead(Client& client) {
    constexpr i32 Middle = 33;
    Message boss(3326, 60);
    tellUndead(client, boss, 4);
    client.send(boss.set<i32>(52, Middle).set<i32>(56, Middle));
}
