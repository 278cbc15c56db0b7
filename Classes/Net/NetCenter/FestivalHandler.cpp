/*
 * Reads a festival's offers out of their fixed places into lists, sends exchanges and passes the
 * answers to PlayerFestival.
 */
#include "Classes/Net/NetCenter/FestivalHandler.h"

#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Net/Message.h"

// Only goods of these kinds need an id.
static bool counts(const FestivalGoods& goods) {
    constexpr int WithId[] = {5, 11, 12, 13};
    // With id 0, an amount of 10 counts for kind 1 but not for kind 5.
    return goods.amount && (goods.id || !std::ranges::count(WithId, int(goods.kind)));
}

static std::vector<TypeResInfoBig> listOf(const std::array<FestivalGoods, 5>& goods) {
    std::vector<TypeResInfoBig> list;
    for (const FestivalGoods& one : goods) {
        // The first empty place ends the list, so goods behind a gap are not read.
        if (!counts(one)) break;
        list.push_back({one.kind, one.id, one.amount});
    }
    return list;
}

std::vector<FestivalHeroInfo> FestivalOffer::Heroes() const {
    std::vector<FestivalHeroInfo> wanted;
    // Empty places are skipped here, so a hero in the second place alone is still found.
    for (const FestivalHeroInfo& hero : heroes)
        if (hero.code) wanted.push_back(hero);
    return wanted;
}

std::vector<TypeResInfoBig> FestivalOffer::Costs(bool takesHeroes) const {
    // Goods are waived only if both hero places are filled; with one hero they still count.
    return takesHeroes && Heroes().size() == heroes.size() ? std::vector<TypeResInfoBig>() : listOf(costs);
}

std::vector<TypeResInfoBig> FestivalOffer::Rewards() const { return listOf(rewards); }

void RequestFestivalInfo() { sendQuestion<1660, 17>(); }
bool RequestFestivalExchange(int festival, u16 offer, u16 times, const std::vector<i32>& heroes) {
    MSG_REQUEST_FESTIVALEXCHANGE request{.offer = offer, .times = times, .festival = u8(festival)};
    request.heroes(heroes);
    return send(request);
}

RESP(1661, FestivalInfo, PlayerFestival);
RESP(1663, FestivalExchange, PlayerFestival);
RESP(1664, FestivalBattleItem, PlayerFestival);
