// The training camp: heroes of one quality go into its places, and a letter brings the card of a better hero.
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Goods.h"
#include "sample/server/Heroes.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// Trades heroes, cards and a cost for a timer kept under the place number, then trades the
// finished timer for a card sent by letter. Starting runs its checks first, pays last, and only
// then writes the timer and removes the heroes. Collecting needs the timer at zero and frees the
// place. On entry the client gets the seconds left for each occupied place.
constexpr int HeroCards = 4;

// player["trainings"]: by place {quality, done: when}
i32 secondsLeft(Client& client, const Json::Value& training) {
    // Never negative: done at 1000 gives 60 at time 940 and 0 at 1200, so 0 means ready.
    return i32(std::max<i64>(training["done"].asInt64() - client.server.now(), 0));
}

int campLevel(Client& client) {
    constexpr int Camp = 16;
    return sample::highestLevel(client.player(), Camp);
}

// The type stands on the group around the item, not on the item itself.
bool isCard(Row item) { return item && item->Parent()->ToElement()->IntAttribute("TypeId") == HeroCards; }

// Cards of that quality, in the order of the item table
std::vector<int> cardsOf(int quality) {
    // An item's quality number is one above that of its hero: asking for quality 2 collects items
    // of Quality 3.
    std::vector<int> cards;
    for (Row group : sample::table("KQitem"))
        for (Row item : sample::rowsOf(group, "Item"))
            if (isCard(item) && item->IntAttribute("Quality") == quality + 1) cards.push_back(item->IntAttribute("Id"));
    return cards;
}

}  // namespace

ENTER(training) {
    Filled<MSG_RESP_HERO_TRAIN_DB> told;
    const Json::Value& trainings = client.player()["trainings"];
    for (const std::string& place : trainings.getMemberNames())
        told->slots({.slot = std::stoi(place), .seconds = secondsLeft(client, trainings[place])});
    client.send(told);
}

// What the player gives for a training: heroes, and cards in place of others.
struct Trainees {
    // A set, so a hero sent twice counts once: 7, 7, 9 makes two.
    std::set<int> heroes{};
    std::vector<Goods> cards{};
    // Heroes plus the amounts of all cards: two heroes and three of one card make 5.
    int count = 0;
};

static Trainees traineesOf(const MSG_REQUEST_HEROTRAIN& request) {
    Trainees all;
    for (const int hero : request.heroes()) all.heroes.insert(hero);
    all.count = int(all.heroes.size());
    for (const auto [item, count] : request.used()) {
        // Entries without an item or an amount are empty and add nothing.
        if (!item || !count) continue;
        all.cards.push_back({GoodsKind::Item, item, count});
        all.count += count;
    }
    return all;
}

ANSWER(MSG_REQUEST_HEROTRAIN) {
    enum { Begun, WrongHeroes, TooLittle, Taken, CampTooLow };
    const int place = request.slot;
    Row needs = sample::findRow(sample::table("HeroTrain"), place, "Type");
    if (!needs) return;
    int quality = 0, needed = 0;
    Goods cost{};
    // "2,5" asks for five heroes of quality 2, and cards may stand in for some of them.
    sscanf(needs->Attribute("HeroCondition"), "%d,%d", &quality, &needed);
    sscanf(needs->Attribute("ResourcesCondition"), "%d,%d,%d", &cost.kind, &cost.id, &cost.amount);

    const Trainees given = traineesOf(request);
    const auto isFit = [&](int id) {
        const Json::Value* hero = sample::findHero(client, id);
        Row info = hero ? sample::infoOfHero(*hero) : nullptr;
        return info && info->IntAttribute("Quality") == quality && !info->IntAttribute("Awake") &&
               sample::canGiveUp(client, *hero);
    };
    const auto isFitCard = [&](const Goods& goods) {
        Row item = sample::infoOfItem(goods.id);
        return isCard(item) && item->IntAttribute("Quality") == quality + 1;
    };
    Json::Value& trainings = client.player()["trainings"];
    // The order matters: take comes last because it is the step that pays, so a refusal by an
    // earlier check costs nothing.
    const auto refusal = [&] {
        if (campLevel(client) < needs->IntAttribute("BuildingLevel")) return CampTooLow;
        if (trainings.isMember(std::to_string(place))) return Taken;
        if (given.count != needed || !std::ranges::all_of(given.heroes, isFit) ||
            !std::ranges::all_of(given.cards, isFitCard))
            return WrongHeroes;
        // Cost and cards go into one take call, so a single result decides both.
        std::vector<Goods> costs{cost};
        costs.insert(costs.end(), given.cards.begin(), given.cards.end());
        return take(client, costs) ? Begun : TooLittle;
    };
    const int result = refusal(), seconds = needs->IntAttribute("TimeCondition");
    Filled<MSG_RESP_HERO_TRAIN> told({.slot = place, .seconds = seconds});
    told->result = u8(result);
    if (result == Begun) {
        Json::Value& training = trainings[std::to_string(place)];
        training["quality"] = quality;
        training["done"] = Json::Int64(client.server.now() + seconds);
        // Heroes leave only once the training has begun; each id is put in the answer as it goes.
        for (int hero : given.heroes) {
            told->consumed(u16(hero));
            sample::removeHero(client, hero);
        }
    }
    client.send(told);
    if (result == Begun) did(client, "hero.trained");
}

ANSWER(MSG_REQUEST_HEROTRAINREWARD) {
    constexpr u8 NotYet = 2;
    const std::string place = std::to_string(request.slot);
    Json::Value& trainings = client.player()["trainings"];
    // isMember must come first: looking up a missing place would create it, and its empty time
    // would count as finished.
    if (!trainings.isMember(place) || secondsLeft(client, trainings[place]) > 0)
        return client.send(Filled<MSG_RESP_HERO_TRAIN_REWARD>({.result = NotYet}));
    // One quality up from what was given: heroes of quality 2 bring a card for quality 3, whose
    // item has Quality 4.
    const std::vector<int> cards = cardsOf(trainings[place]["quality"].asInt() + 1);
    // The finishing time picks the card, so asking again cannot change it: 1007 with ten cards
    // gives index 7.
    const int card = cards.at(size_t(trainings[place]["done"].asInt64() % i64(cards.size())));
    // Quality and time are read above because this deletes them; the place is then free for a new
    // training.
    trainings.removeMember(place);
    constexpr int FromCamp = 13;
    send(client.server, client.user, {.type = FromCamp, .goods = "5," + std::to_string(card) + ",1"});
    client.send(Filled<MSG_RESP_HERO_TRAIN_REWARD>({.item = u16(card)}));
}
