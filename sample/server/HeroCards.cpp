// Heroes come for chips, or when their cards are used.
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

USE(101) {
    constexpr int AtOnce = 10;
    if (count > AtOnce || sample::heroPlaces(client) < count) return false;
    const int card = item->IntAttribute("Id");
    sample::Message answer(2506, 606);
    answer.set<u16>(4, u16(card)).set<u16>(6, u16(sample::countOfItem(client, card) - count)).set<i16>(10, i16(count));
    for (int i = 0; i < count; ++i)
        sample::writeHero(client, answer, 56 + 24 * i, sample::addHero(client, item->IntAttribute("Data")));
    client.send(answer);
    return true;
}

// ---- heroes for generic chips

static sample::Row offerOf(int hero) {
    using namespace sample;
    for (Row kind : table("ExchangeChip"))
        if (Row offer = findRow(kind, hero, "ID")) return offer;
    return nullptr;
}

// One, as himself or as a card
ANSWER(1510) {
    const int hero = request.get<i32>(8);
    sample::Row offer = offerOf(hero);
    if (!offer || !sample::heroPlaces(client)) return;
    if (!pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum"), false)) return;
    const Json::Value& added = sample::addHero(client, hero);
    client.send(sample::Message(1511, 16)
                    .set<u32>(4, added["id"].asUInt())
                    .set<u32>(8, added["base"].asUInt())
                    .set<u32>(12, u32(sample::talentOf(added))));
}

ANSWER(1540) {
    enum : u8 { Done, Refused };
    const int card = sample::cardOf(request.get<i32>(8));
    sample::Row offer = offerOf(request.get<i32>(8));
    const bool isPaid = offer && sample::roomForItem(client, card) &&
                        pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum"), false);
    if (isPaid) sample::giveItem(client, card, 1);
    client.send(sample::Message(1541, 5).set<u8>(4, isPaid ? Done : Refused));
}

ANSWER(1548) {
    constexpr int AtOnce = 80;
    const bool asCards = request.get<u8>(8);
    const int hero = request.get<i32>(12), count = request.get<i32>(16);
    sample::Row offer = offerOf(hero);
    const int room = asCards ? sample::roomForItem(client, sample::cardOf(hero)) : sample::heroPlaces(client);
    sample::Message answer(1549, 969);
    if (!offer || count < 1 || count > std::min(room, AtOnce)) return client.send(answer);
    if (!pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum") * count, false)) return client.send(answer);
    if (asCards) {
        sample::giveItem(client, sample::cardOf(hero), count);
    } else {
        answer.set<i32>(4, count);
        for (int i = 0; i < count; ++i) {
            const Json::Value& added = sample::addHero(client, hero);
            answer.set<u32>(8 + 12 * i, added["id"].asUInt()).set<u32>(12 + 12 * i, added["base"].asUInt());
            answer.set<i32>(16 + 12 * i, sample::talentOf(added));
        }
    }
    client.send(answer.set<u8>(968, 1));
}

// ---- what a hero's soul stones buy, as his page in the codex says

ANSWER(1554) {
    enum : u8 { Done, TooFew, NoRoom };
    const int hero = request.get<u16>(8), count = request.get<u16>(10);
    sample::Row page = sample::findRow(sample::table("HeroManual"), hero);
    if (!page || count < 1) return;
    const int price = page->IntAttribute("ExchangeNum") * count, item = page->IntAttribute("Item");
    const bool isPaid = price > 0 && price <= client.player()["souls"][std::to_string(hero)].asInt();
    const u8 result = !isPaid ? TooFew : sample::roomForItem(client, item) < count ? NoRoom : Done;
    if (result == Done) {
        sample::giveSouls(client, hero, -price);
        sample::giveItem(client, item, count);
    }
    client.send(sample::Message(1555, 5).set<u8>(4, result));
}
