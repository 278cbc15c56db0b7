// Festivals: each hour has its own. Goods and heroes are exchanged there, and battles bring what they take.
#include "sample/server/Diary.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Opponents.h"
#include "sample/server/Presents.h"
#include "sample/server/Seasons.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Goods;
using sample::Message;
using sample::Row;

namespace {

const sample::Season s_season({{0, 7}});
enum E_Kind { ByName = 11, ByQuality = 21 };

Row table() { return sample::table("Festivals"); }

Json::Value& taken(Client& client, Row offer) {
    return s_season.kept(client.server, client.player()["festivals"])["taken"][offer->Attribute("Id")];
}

// ---- telling

void put(Message& message, size_t at, const std::vector<Goods>& goods) {
    for (const Goods& one : goods) {
        message.set<u16>(at, u16(one.kind)).set<u16>(at + 2, u16(one.id)).set<u16>(at + 4, u16(one.amount));
        at += 6;
    }
}

Message describe(Client& client, Row festival) {
    constexpr int Open = 3;
    const std::vector<int> guides = sample::numbersOf(table(), "Guides");
    Message message(1661, 796);
    if (client.server.guides) message.set<i32>(8, guides[size_t(s_season.number(client.server)) % guides.size()]);
    message.set<u32>(12, u32(s_season.left(client.server)))
        .set<u8>(16, u8(festival->IntAttribute("Id")))
        .set<u8>(17, Open);
    message.set<u8>(20, u8(festival->IntAttribute("Kind"))).set<u8>(23, u8(festival->IntAttribute("Id")));
    message.set<i32>(24, festival->IntAttribute("Title")).set<u32>(28, u32(festival->IntAttribute("Picture")));
    message.set<i32>(32, festival->IntAttribute("Text"));
    u8 count = 0;
    for (Row offer = festival->FirstChildElement(); offer; offer = offer->NextSiblingElement(), ++count) {
        const size_t at = 36 + 72 * size_t(count), used = 756 + 4 * size_t(count);
        const std::vector<int> heroes = sample::numbersOf(offer, "Heroes");
        for (size_t i = 0; i + 2 < heroes.size(); i += 3)
            message.set<u16>(at + i / 3 * 4, u16(heroes[i]))
                .set<u8>(at + i / 3 * 4 + 2, u8(heroes[i + 1]))
                .set<u8>(at + i / 3 * 4 + 3, u8(heroes[i + 2]));
        put(message, at + 8, sample::goods(offer->Attribute("Costs")));
        put(message, at + 38, sample::goods(offer->Attribute("Rewards")));
        const u16 id = u16(offer->IntAttribute("Id"));
        message.set<u16>(at + 68, u16(offer->IntAttribute("Limit"))).set<u16>(at + 70, id);
        message.set<u16>(used, id).set<u16>(used + 2, u16(taken(client, offer).asUInt()));
    }
    return message.set<u8>(18, count).set<u8>(19, count);
}

void tell(Client& client) {
    std::vector<Message> all;
    for (Row row : table()) all.push_back(describe(client, row));
    for (size_t i = 0; i < all.size(); ++i) client.send(all[i].set<u8>(21, u8(all.size())).set<u8>(22, u8(i + 1)));
}

// ---- exchanges

bool meets(Client& client, int id, const int* wish, int kind) {
    constexpr int Awakening = 1000;
    const Json::Value* hero = sample::findHero(client, id);
    Row info = hero ? sample::infoOfHero(*hero) : nullptr;
    if (!info || !sample::canGiveUp(client, *hero)) return false;
    int awake = wish[0] >> 4 & 15;
    if (kind < ByQuality) {
        Row wanted = sample::findRow(sample::table("Hero"), wish[0]);
        if (!wanted || info->IntAttribute("Mark") != wanted->IntAttribute("Mark")) return false;
        awake = wanted->IntAttribute("Awake");
    } else if (info->IntAttribute("Quality") != wish[0] >> 8) {
        return false;
    }
    return sample::levelOfHero(*hero) + Awakening * info->IntAttribute("Awake") >= wish[1] + Awakening * awake &&
           sample::skillLevelOf(*hero) >= wish[2];
}

bool areGiven(Client& client, const std::vector<int>& heroes, Row offer, int kind) {
    const std::vector<int> wishes = sample::numbersOf(offer, "Heroes");
    if (heroes.size() != wishes.size() / 3 || std::set(heroes.begin(), heroes.end()).size() != heroes.size())
        return false;
    for (size_t i = 0; i < heroes.size(); ++i)
        if (!meets(client, heroes[i], &wishes[3 * i], kind)) return false;
    return true;
}

std::vector<Goods> times(const char* text, int count) {
    std::vector<Goods> goods = sample::goods(text);
    for (Goods& one : goods) one.amount = int(std::min<i64>(i64{one.amount} * count, INT32_MAX));
    return goods;
}

enum E_Result : u8 { Done, TooLittle, LimitReached, Over, NoRoom };

E_Result exchange(Client& client, Row festival, Row offer, int count, const std::vector<int>& heroes) {
    if (!offer || count < 1) return Over;
    const int limit = offer->IntAttribute("Limit"), before = taken(client, offer).asInt();
    if (limit && before + count > limit) return LimitReached;
    if (!heroes.empty() && count > 1) return TooLittle;
    if (!areGiven(client, heroes, offer, festival->IntAttribute("Kind"))) return TooLittle;
    const std::vector<Goods> rewards = times(offer->Attribute("Rewards"), count);
    if (!sample::hasRoom(client, rewards)) return NoRoom;
    if (!take(client, times(offer->Attribute("Costs"), count))) return TooLittle;
    for (const int hero : heroes) sample::removeHero(client, hero);
    give(client, rewards);
    taken(client, offer) = std::min(before + count, int{UINT16_MAX});
    return Done;
}

}  // namespace

ENTER(festivals) { tell(client); }
ANSWER(1660) { tell(client); }

ANSWER(1662) {
    std::vector<int> heroes;
    for (int i = 0; i < std::min<int>(request.get<u8>(33), 5); ++i) heroes.push_back(request.get<i32>(8 + 4 * i));
    const u16 id = request.get<u16>(28);
    Row festival = sample::findRow(table(), request.get<u8>(32));
    Row offer = festival ? sample::findRow(festival, id) : nullptr;
    const E_Result result = exchange(client, festival, offer, request.get<u16>(30), heroes);
    Message answer(1663, 32);
    answer.set<u8>(4, result).set<u8>(5, request.get<u8>(32)).set<u16>(8, id);
    if (result == Done) {
        answer.set<u8>(7, u8(heroes.size())).set<u16>(10, u16(taken(client, offer).asUInt()));
        for (size_t i = 0; i < heroes.size(); ++i) answer.set<i32>(12 + 4 * i, heroes[i]);
    }
    client.send(answer);
}

HEARS(festivals) {
    if (deed != "fight.won" || !client.server.guides) return;
    const int item = table()->IntAttribute("Find");
    sample::giveItem(client, item, count);
    client.send(Message(1664, 45).set<u16>(4, u16(item)).set<u16>(6, u16(count)).set<u8>(44, 1));
}
