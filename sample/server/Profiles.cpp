// Players' cards.
#include "sample/server/AllianceFolk.h"
#include "sample/server/Opponents.h"

ANSWER(1078) {
    constexpr size_t Heroes = 108, HeroSize = 68, Shown = 6;
    const std::string user = std::to_string(request.get<i64>(16));
    const Json::Value* known = sample::settle(client.server, user);
    if (!known) return;
    const Json::Value& player = *known;
    std::set<int> kinds;
    for (const Json::Value& hero : player["heroes"]) kinds.insert(hero["base"].asInt());
    sample::Message card(1079, 516);
    card.set<i64>(24, std::stoll(user)).set<u32>(36, u32(sample::battlePower(player)));
    card.text(40, 31, player.get("name", "Traveller").asString()).set<u16>(106, u16(kinds.size()));
    u8 shown = 0;
    for (const Json::Value& hero : player["heroes"]) {
        if (shown == Shown) break;
        const size_t at = Heroes + HeroSize * shown++;
        card.set<u16>(at, u16(hero["base"].asUInt())).set<u8>(at + 2, u8(sample::levelOfHero(hero)));
    }
    client.send(card.set<u8>(9, shown));
}
