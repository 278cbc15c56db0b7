// The Bone King: a player calls him once in an event, and each time another hero comes.
#include "sample/server/WorldBosses.h"

using sample::Client;

namespace {

using Eight = std::array<u16, 8>;
// Draws a boss for each player and describes him to the client. The lists are both what the client
// is shown as candidates and what callUndead draws from. The draw is saved as ids in the player's
// state, and undeadEntry builds the boss from these each time, so he stays the same however often
// he is sent.
constexpr Eight Heroes{13, 23, 33, 43, 53, 63, 73}, SoulArms{1, 6, 11, 16, 21, 26, 31, 36},
    Talents{13, 23, 33, 43, 14, 24, 34, 44}, Runes{4303, 4403, 4503, 4305, 4405, 4505, 4307, 4407},
    MoreRunes{4103, 4203, 4603, 4105, 4205, 4605, 4107, 4207};

// Zeros count as empty places and must stand at the end: Heroes has seven ids and a zero, so the
// remainder is 0 to 6. A list needs at least one id, or the division is by zero.
u16 drawn(const Eight& all) {
    const size_t count = size_t(std::ranges::count_if(all, [](u16 id) { return id; }));
    return all[sample::dice()() % count];
}

Json::Value& called(Client& client) { return sample::worldBosses(client)["undead"]; }

}  // namespace

void sample::fillCandidates(MSG_RESP_WORLDBOSS_INFO& info) {
    info.summonHeroIds = Heroes;
    info.summonSoulArmsSkillIds = SoulArms;
    info.summonTalentIds = Talents;
    info.summonRune1Ids = Runes;
    info.summonRune2Ids = MoreRunes;
}

void sample::callUndead(Client& client) {
    Json::Value& boss = called(client);
    // A boss already called is never drawn again; these refusals are silent and leave the state as
    // it was.
    if (!boss.isNull() || !isEventOpen(client.server) || isBeaten(client.server, Boss_Undead)) return;
    boss["hero"] = drawn(Heroes);
    boss["soulArms"] = drawn(SoulArms);
    boss["talent"] = drawn(Talents);
    boss["rune"] = drawn(Runes);
    boss["moreRunes"] = drawn(MoreRunes);
}

bool sample::hasCalledUndead(Client& client) { return !called(client).isNull(); }

WB_UndeadBoss sample::undeadEntry(Client& client) {
    const Json::Value& boss = called(client);
    // Without a call the entry is all zeros, and sendUndead would send it like that.
    if (boss.isNull()) return {};
    return {.heroId = u16(boss["hero"].asUInt()),
            .level = 30,
            .skillLevel = 5,
            .talentId = u16(boss["talent"].asUInt()),
            .runeIds = {u16(boss["rune"].asUInt()), u16(boss["moreRunes"].asUInt())},
            .soulArmsId = u16(boss["soulArms"].asUInt()),
            .score = UndeadWorth};
}

void sample::sendUndead(Client& client) {
    constexpr i32 Middle = 33;
    client.send(Filled<MSG_RESP_WORLDBOSS_UNDEAD_BATTLE_BOSS>({.boss = undeadEntry(client), .x = Middle, .y = Middle}));
}
