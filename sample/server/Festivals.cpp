// Festivals: each hour has its own. Goods and heroes are exchanged there, and battles bring the goods that they take.
#include "Classes/Net/NetCenter/FestivalHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

const sample::Season s_season({{0, 7}});
// meets() only asks whether a kind lies below ByQuality: those kinds want a certain hero, the rest
// any hero of a quality.
enum E_Kind { ByName = 11, ByQuality = 21 };

Row table() { return sample::table("Festivals"); }

// The reference leads into the player's own data, and exchange() writes the new count through it.
// An entry that doesn't exist yet reads as 0. The key is the offer's Id alone, so Ids must differ
// between festivals too.
Json::Value& taken(Client& client, Row offer) {
    return s_season.kept(client.server, client.player()["festivals"])["taken"][offer->Attribute("Id")];
}

// ---- telling

std::array<FestivalGoods, 5> goodsEntries(const char* text) {
    std::array<FestivalGoods, 5> entries{};
    sample::layGoods(entries, sample::goods(text));
    return entries;
}

FestivalOffer offerEntry(Row offer) {
    FestivalOffer entry{.costs = goodsEntries(offer->Attribute("Costs")),
                        .rewards = goodsEntries(offer->Attribute("Rewards")),
                        .limit = u16(offer->IntAttribute("Limit")),
                        .id = u16(offer->IntAttribute("Id"))};
    const std::vector<int> heroes = sample::numbersOf(offer, "Heroes");
    // Three numbers make one hero, and an incomplete rest is dropped: of seven numbers, two heroes
    // are read. More heroes than the entry has room for make at() throw.
    for (size_t i = 0; i + 2 < heroes.size(); i += 3)
        entry.heroes.at(i / 3) = {.code = u16(heroes[i]), .level = u8(heroes[i + 1]), .skillLevel = u8(heroes[i + 2])};
    return entry;
}

void tell(Client& client) {
    constexpr u8 Open = 3;
    const std::vector<int> guides = sample::numbersOf(table(), "Guides");
    const std::vector<Row> festivals = sample::rowsOf(table());
    for (size_t i = 0; i < festivals.size(); ++i) {
        Row festival = festivals[i];
        Filled<MSG_RESP_FESTIVAL_INFO> told;
        // The guides take turns by season: with three of them, season 7 gets guides[1]. The list
        // must not be empty here, as its size is the divisor.
        if (client.server.guides) told->version = guides[size_t(s_season.number(client.server)) % guides.size()];
        told->seconds = u32(s_season.left(client.server));
        told->festival = told->order = u8(festival->IntAttribute("Id"));
        told->status = Open;
        told->kind = u8(festival->IntAttribute("Kind"));
        told->total = u8(festivals.size());
        told->place = u8(i + 1);
        told->title = festival->IntAttribute("Title");
        told->picture = u32(festival->IntAttribute("Picture"));
        told->text = festival->IntAttribute("Text");
        for (Row offer : festival) {
            told->offers(offerEntry(offer));
            told->taken({.offer = u16(offer->IntAttribute("Id")), .times = u16(taken(client, offer).asUInt())});
        }
        client.send(told);
    }
}

// ---- exchanges

bool meets(Client& client, int id, const int* wish, int kind) {
    constexpr int Awakening = 1000;
    const Json::Value* hero = sample::findHero(client, id);
    Row info = hero ? sample::infoOfHero(*hero) : nullptr;
    // Without a hero there is no info either, so the missing hero is never dereferenced.
    if (!info || !sample::canGiveUp(client, *hero)) return false;
    // For kinds by quality, wish[0] packs the quality above bit 7 and the awakening into bits 4 to
    // 7: 0x320 is quality 3, awakening 2. By name it is a hero's row instead, and awake is
    // replaced below.
    int awake = wish[0] >> 4 & 15;
    if (kind < ByQuality) {
        Row wanted = sample::findRow(sample::table("Hero"), wish[0]);
        if (!wanted || info->IntAttribute("Mark") != wanted->IntAttribute("Mark")) return false;
        awake = wanted->IntAttribute("Awake");
    } else if (info->IntAttribute("Quality") != wish[0] >> 8) {
        return false;
    }
    // One awakening outweighs any level below 1000: level 5 awakened twice (2005) satisfies a wish
    // for level 180 awakened once (1180). The skill level must suffice by itself.
    return sample::levelOfHero(*hero) + Awakening * info->IntAttribute("Awake") >= wish[1] + Awakening * awake &&
           sample::skillLevelOf(*hero) >= wish[2];
}

bool areGiven(Client& client, const std::vector<int>& heroes, Row offer, int kind) {
    const std::vector<int> wishes = sample::numbersOf(offer, "Heroes");
    // A hero named twice would otherwise pay for two wishes. The order matters as well, since each
    // hero is held only against the wish at the same place.
    if (heroes.size() != wishes.size() / 3 || std::set(heroes.begin(), heroes.end()).size() != heroes.size())
        return false;
    for (size_t i = 0; i < heroes.size(); ++i)
        if (!meets(client, heroes[i], &wishes[3 * i], kind)) return false;
    return true;
}

std::vector<Goods> times(const char* text, int count) {
    std::vector<Goods> goods = sample::goods(text);
    // Multiplied in 64 bits and then capped: 50,000 times 50,000 would overflow an int.
    for (Goods& one : goods) one.amount = int(std::min<i64>(i64{one.amount} * count, INT32_MAX));
    return goods;
}

// The client receives these numbers as they are, so their order must stay.
enum E_Result : u8 { Done, TooLittle, LimitReached, Over, NoRoom };

E_Result exchange(Client& client, Row festival, Row offer, int count, const std::vector<int>& heroes) {
    // A missing festival comes with a missing offer, so this also guards the use of festival
    // below.
    if (!offer || count < 1) return Over;
    const int limit = offer->IntAttribute("Limit"), before = taken(client, offer).asInt();
    // A limit of 0 means none. Nothing is granted in part: with limit 5 and 3 taken, asking for 3
    // more is refused.
    if (limit && before + count > limit) return LimitReached;
    // The heroes sent cover a single exchange.
    if (!heroes.empty() && count > 1) return TooLittle;
    if (!areGiven(client, heroes, offer, festival->IntAttribute("Kind"))) return TooLittle;
    const std::vector<Goods> rewards = times(offer->Attribute("Rewards"), count);
    if (!sample::hasRoom(client, rewards)) return NoRoom;
    // The last step that can refuse. Heroes go and rewards come only after it, so a refusal costs
    // no hero.
    if (!take(client, times(offer->Attribute("Costs"), count))) return TooLittle;
    for (const int hero : heroes) sample::removeHero(client, hero);
    give(client, rewards);
    // The count is told as u16: without the cap, 65536 would show as 0.
    taken(client, offer) = std::min(before + count, int{UINT16_MAX});
    return Done;
}

}  // namespace

ENTER(festivals) { tell(client); }
ANSWER(1660) { tell(client); }

ANSWER(MSG_REQUEST_FESTIVALEXCHANGE) {
    const std::vector<int> heroes = AllOf(request.heroes());
    const u16 id = request.offer;
    Row festival = sample::findRow(table(), request.festival);
    Row offer = festival ? sample::findRow(festival, id) : nullptr;
    const E_Result result = exchange(client, festival, offer, request.times, heroes);
    Filled<MSG_RESP_FESTIVAL_EXCHANGE> answer({.result = result, .festival = request.festival, .offer = id});
    // Only now is the offer certain to exist, and taken() reads its Id.
    if (result == Done) {
        answer->times = u16(taken(client, offer).asUInt());
        for (const int hero : heroes) answer->heroes(hero);
    }
    client.send(answer);
}

HEARS(festivals) {
    // A finished battle reports this deed only if it earned a star.
    if (deed != "fight.won" || !client.server.guides) return;
    const int item = table()->IntAttribute("Find");
    sample::giveItem(client, item, count);
    Filled<MSG_RESP_FESTIVAL_BATTLE_ITEM> told({.item = u16(item), .count = u16(count)});
    told->isFound = true;
    client.send(told);
}
