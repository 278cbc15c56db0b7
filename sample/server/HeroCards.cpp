// Heroes for chips and for cards.
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/Net/NetCenter/ItemGift.h"
#include "sample/server/Draws.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

using sample::Filled;

USE(101) {
    // A larger count is refused whole, not cut down to ten. Every check stands before the first
    // addHero, so a use that returns false has changed nothing.
    constexpr int AtOnce = 10;
    const int card = item->IntAttribute("Id"), hero = sample::heroOfCard(card);
    if (!hero) fprintf(stderr, "server: HeroMatchProps.xml has no hero for card %d\n", card);
    if (!hero || count > AtOnce || sample::heroPlaces(client) < count) return false;
    // The count held is read before this use is subtracted: with 7 cards held and 3 used, left is
    // 4.
    Filled<MSG_RESP_GETITEM_GIFT, 2506> answer(
        {.gift = u16(card), .left = u16(sample::countOfItem(client, card) - count)});
    for (int i = 0; i < count; ++i) answer->heroes(sample::heroEntry(client, sample::addHero(client, hero)));
    client.send(answer);
    return true;
}

// ---- heroes for generic chips

static sample::Row offerOf(int hero) {
    using namespace sample;
    // Offers stand one level down, inside the rows of ExchangeChip. The first with this ID wins,
    // and null tells the callers that there is no such offer.
    for (Row kind : table("ExchangeChip"))
        if (Row offer = findRow(kind, hero, "ID")) return offer;
    return nullptr;
}

// One hero for chips: 1510 brings the hero, 1540 the hero's card.
ANSWER(MSG_REQUEST_EXCHANGEHEROCHIP) {
    const int hero = request.baseId;
    sample::Row offer = offerOf(hero);
    if (!offer || !sample::heroPlaces(client)) return;
    // Payment is the last condition, so no chips are spent on a hero who has no offer or no place.
    // Refusals here end without an answer.
    if (!pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum"), false)) return;
    const Json::Value& added = sample::addHero(client, hero);
    client.send(Filled<MSG_RESP_EXCHANGEHEROCHIP>(
        {.hero = added["id"].asUInt(), .baseId = added["base"].asUInt(), .talent = u32(sample::talentOf(added))}));
}

ANSWER(MSG_REQUEST_EXCHANGEHEROCHIPEX) {
    enum : u8 { Done, Refused };
    const int card = sample::cardOf(request.baseId);
    sample::Row offer = offerOf(request.baseId);
    // The order matters: pay takes the chips, so it runs only once the offer and the room for the
    // card are known.
    const bool isPaid = offer && sample::roomForItem(client, card) &&
                        pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum"), false);
    if (isPaid) sample::giveItem(client, card, 1);
    client.send(Filled<MSG_RESP_EXCHANGEHEROCHIPEX>({.result = isPaid ? Done : Refused}));
}

ANSWER(MSG_REQUEST_BATCHEXCHANGEHEROCHIP) {
    constexpr int AtOnce = 80;  // as many heroes as the answer has room for
    const bool asCards = request.asCards;
    const int hero = request.hero, count = request.count;
    sample::Row offer = offerOf(hero);
    // Cards are bounded by the bag alone. Heroes are bounded by free places and by AtOnce: with
    // 100 places free, room is still 80.
    const int room =
        asCards ? sample::roomForItem(client, sample::cardOf(hero)) : std::min(sample::heroPlaces(client), AtOnce);
    Filled<MSG_RESP_EXCHANGEHEROCHIPEX2> answer;
    // Both refusals send the answer as it was created; succeeded is set only after everything has
    // been handed over.
    if (!offer || count < 1 || count > room) return client.send(answer);
    if (!pay(client, sample::HeroClips, offer->IntAttribute("HeroChipNum") * count, false)) return client.send(answer);
    if (asCards) {
        sample::giveItem(client, sample::cardOf(hero), count);
    } else {
        for (int i = 0; i < count; ++i) {
            const Json::Value& added = sample::addHero(client, hero);
            answer->heroes({.hero = added["id"].asUInt(),
                            .baseId = added["base"].asUInt(),
                            .talent = u32(sample::talentOf(added))});
        }
    }
    answer->succeeded = true;
    client.send(answer);
}

// ---- exchanges for a hero's soul stones, as his page in the codex shows them

ANSWER(MSG_REQUEST_HEROMANUALEXCHANGE) {
    enum : u8 { Done, TooFew, NoRoom };
    const int hero = request.hero, count = request.count;
    sample::Row page = sample::findRow(sample::table("HeroManual"), hero);
    if (!page || count < 1) return;
    const int price = page->IntAttribute("ExchangeNum") * count, item = page->IntAttribute("Item");
    // At 20 stones each, 3 items cost 60, and a player with 59 is refused. A page without
    // ExchangeNum gives price 0, which is refused too instead of giving the item for nothing.
    const bool isPaid = price > 0 && price <= client.player()["souls"][std::to_string(hero)].asInt();
    const u8 result = !isPaid ? TooFew : sample::roomForItem(client, item) < count ? NoRoom : Done;
    if (result == Done) {
        // A negative gift takes the stones away. Both steps wait for Done, so a full bag costs
        // nothing.
        sample::giveSouls(client, hero, -price);
        sample::giveItem(client, item, count);
    }
    client.send(Filled<MSG_RESP_HEROMANUAL_EXCHANGE>({.result = result}));
}
