// Battle of Cards. The first victory at a stage pays and opens the next stage; each victory fills a box, whose cards
// come out when its time is over. player["cards"] is {progress: the highest stage won, cards: {id: {level, copies}},
// boxes: [{grade: victories in it, ready}]}.
#include "Classes/Net/NetCenter/CardBattleHandler.h"
#include "sample/server/City.h"
#include "sample/server/Diary.h"
#include "sample/server/Fights.h"
#include "sample/server/Items.h"
#include "sample/server/Operations.h"
#include "sample/server/Plunder.h"
#include "sample/server/Presents.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Message;
using sample::number;
using sample::Row;

namespace {

// A box takes three victories. BoxTime is in seconds and runs from the first of them.
constexpr int Boxes = 3, FullBox = 3;
constexpr i64 BoxTime = 120;

Row cardRow(int card) { return sample::findRow(sample::table("Unearthly_Card")->FirstChildElement(), card, "ID"); }

Row stageRow(int stage) {
    // Stages lie one level below their chapters, so the chapters are searched in turn.
    for (Row chapter : sample::table("Unearthly"))
        if (Row row = sample::findRow(chapter, stage, "KindId")) return row;
    return nullptr;
}

Json::Value& mine(Client& client) {
    Json::Value& state = client.player()["cards"];
    // The first use hands out the cards that are marked First. An existing record is returned as
    // it is, so a card that is marked later doesn't reach players who already have one.
    if (!state.isNull()) return state;
    for (Row card : sample::table("Unearthly_Card")->FirstChildElement())
        if (number(card, "First")) state["cards"][card->Attribute("ID")]["level"] = 1;
    return state;
}

UCCardInfo cardEntry(int id, const Json::Value& card) {
    return {.card = u16(id), .level = u16(card["level"].asUInt()), .copies = card["copies"].asUInt()};
}

Message info(Client& client) {
    // Read through a const reference: a box that was never begun then reads as empty and isn't
    // added to the record.
    const Json::Value& state = mine(client);
    Filled<MSG_RESP_UNEARTHLY_VRELL_INFO> told({.progress = state["progress"].asUInt()});
    for (int slot = 0; slot < Boxes; ++slot) {
        const Json::Value& box = state["boxes"][slot];
        const i64 left = std::max<i64>(box["ready"].asInt64() - client.server.now(), 0);
        // The client counts the places from 1, the record from 0.
        told->boxes({.slot = u16(slot + 1),
                     .grade = u16(box["grade"].asUInt()),
                     .seconds = box["grade"].asInt() ? u32(left) : 0});
    }
    for (const std::string& id : state["cards"].getMemberNames())
        told->cards(cardEntry(std::stoi(id), state["cards"][id]));
    return told;
}

// ---- boxes

// The place of the box that is being filled, or of the next empty one. 0: all boxes are full.
int fillBox(Client& client) {
    Json::Value& boxes = mine(client)["boxes"];
    // Two passes: a box that was begun goes first, and an empty one is taken only if there is
    // none. Grades 3, 1, 0 raise the second box to 2 and return 2; grades 3, 3, 0 begin the third
    // box and return 3.
    for (bool isBegun : {true, false})
        for (int slot = 0; slot < Boxes; ++slot) {
            Json::Value& box = boxes[slot];
            const int grade = box["grade"].asInt();
            if (grade >= FullBox || isBegun != (grade > 0)) continue;
            // The first victory sets the time. Later ones raise the grade and leave the time
            // alone, even if it is over.
            if (!grade) box["ready"] = Json::Int64(client.server.now() + BoxTime);
            box["grade"] = grade + 1;
            return slot + 1;
        }
    return 0;
}

int drawCard() {
    std::vector<int> ids, chances;
    for (Row card : sample::table("Unearthly_Card")->FirstChildElement()) {
        ids.push_back(number(card, "ID"));
        chances.push_back(number(card, "Chance"));
    }
    // The chances are weights and needn't add up to 100: 1 and 3 mean one draw in four and three
    // in four. The drawn place leads back to the id, so both lists must keep the same order.
    std::discrete_distribution<size_t> any(chances.begin(), chances.end());
    return ids[any(sample::dice())];
}

// ---- battles

bool isOpen(Client& client, Row stage) {
    if (!stage) return false;
    const std::map<int, int> limits = sample::pairsOf(stage, "LimitID");
    // Kind 1 asks for a level of the city, kind 2 for the highest stage won. A kind that the row
    // leaves out counts as 0.
    const auto limit = [&](int kind) { return limits.contains(kind) ? limits.at(kind) : 0; };
    return sample::highestLevel(client.player(), Base_City) >= limit(1) && mine(client)["progress"].asInt() >= limit(2);
}

}  // namespace

ENTER(cards) { client.send(info(client)); }

OPERATION(2) {
    const int slot = u16(numbers[0]) - 1;
    Json::Value& state = mine(client);
    // The place comes from the client. It is clamped so that this access stays within the boxes,
    // while the test below uses the unclamped one: 0 becomes slot -1, looks at the first box and
    // is refused.
    Json::Value& box = state["boxes"][std::clamp(slot, 0, Boxes - 1)];
    const int grade = box["grade"].asInt();
    if (slot < 0 || slot >= Boxes || !grade || box["ready"].asInt64() > client.server.now())
        return client.send(Filled<MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX>({.result = 1}));
    // The grade was copied above, because this clears it. The place is now free for the next
    // victory.
    box = Json::objectValue;
    Filled<MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX> told({.box = u16(slot + 1)});
    // Grade 1 gives 3 cards, grade 2 gives 5, and a full box gives 7.
    const int count = 2 * grade + 1;
    for (int i = 0; i < count; ++i) {
        const int id = drawCard();
        // A card that the player doesn't own yet reads as null. Its first draw gives it at level
        // 1, and a further draw adds a copy, even within the same box.
        Json::Value& card = state["cards"][std::to_string(id)];
        if (card.isNull())
            card["level"] = 1;
        else
            sample::addTo(card["copies"]);
        told->cards(cardEntry(id, card));
    }
    client.send(told);
    client.send(info(client));
}

OPERATION(3) {
    const int id = numbers[0];
    Json::Value& cards = mine(client)["cards"];
    const std::string key = std::to_string(id);
    // isMember() is asked first, because cards[key] would add an entry for a card that the player
    // doesn't own.
    const int level = cards.isMember(key) ? cards[key]["level"].asInt() : 0;
    Row levels = sample::findRow(sample::table("Unearthly_CardLevel"), number(cardRow(id), "Quality"), "Quality");
    // Without a row for the next level the card can't rise. A row that is found also proves that
    // the card is owned, so the test below reads the copies of an existing entry.
    Row next = level && levels ? sample::findRow(levels, level + 1, "Level") : nullptr;
    if (!next || cards[key]["copies"].asInt() < number(next, "Num"))
        return client.send(Filled<MSG_RESP_UNEARTHLY_VRELL_Upgrade>({.result = 1}));
    // Copies beyond the price are kept: 7 copies at a price of 5 leave 2.
    cards[key]["copies"] = cards[key]["copies"].asInt() - number(next, "Num");
    cards[key]["level"] = level + 1;
    client.send(Filled<MSG_RESP_UNEARTHLY_VRELL_Upgrade>({.card = cardEntry(id, cards[key])}));
    client.send(info(client));
}

ANSWER(MSG_REQUEST_UNEARTHLYBATTLE) {
    enum { Begins, Closed, TooFewCards = 3 };
    const int stage = int(request.kind);
    const Json::Value& own = mine(client)["cards"];
    Filled<MSG_RESP_UNEARTHLY_VRELL_BATTLE> told({.kind = u32(stage)});
    Json::Value taken;
    // Cards that the player doesn't own and cards that are named twice are passed over, so they
    // don't count towards CardLimit. A closed stage is reported before too few cards.
    for (u32 id : request.cards()) {
        const std::string key = std::to_string(id);
        if (!own.isMember(key) || taken.isMember(key)) continue;
        told->cards(cardEntry(int(id), own[key]));
        taken[key] = own[key]["level"];
    }
    const int result = !isOpen(client, stageRow(stage))                                      ? Closed
                       : int(taken.size()) < number(sample::table("Unearthly"), "CardLimit") ? TooFewCards
                                                                                             : Begins;
    told->result = u8(result);
    if (result) return client.send(told);
    startFight(client, "cards", stage, Json::Value(), sample::CardBattle);
    // These are the levels at the start of the battle, held as a copy: an upgrade in the meantime
    // doesn't change them.
    client.player()["fight"]["cards"] = taken;
    client.send(told);
}

FOLLOWED(cards);

// The client's word for the winner only counts where the referee doesn't follow the battle.
ANSWER(MSG_REQUEST_UNEARTHLYBATTLERESULT) {
    if (sample::isFighting(client, "cards") && !sample::isFollowed(client))
        client.player()["fight"]["isWon"] = request.isWon == 1;
}

SHOWN(cards) {
    if (!sample::isFighting(client, "cards")) return false;
    // Both values are read before the fight is removed, since they are gone with it.
    const int stage = client.player()["fight"]["id"].asInt();
    const bool isWon = client.player()["fight"]["isWon"].asBool();
    client.player().removeMember("fight");
    Json::Value& progress = mine(client)["progress"];
    // With progress at 4, winning stage 5 pays and raises it to 5. Winning stage 3 again pays
    // nothing, but still fills a box.
    const bool isFirst = isWon && stage > progress.asInt();
    if (isFirst) {
        progress = stage;
        for (const auto& [item, amount] : sample::pairsOf(stageRow(stage), "NormalReward"))
            award(client, {{GoodsKind::Item, item, amount}});
    }
    // fillBox() changes the boxes while the result is built, so info() has to be called after
    // this. A lost battle doesn't fill a box.
    Filled<MSG_RESP_FINISHBATTLE> result(
        {.exp = isFirst, .money = isWon ? fillBox(client) : 0, .crystal = stage});  // as the result's screen reads it
    result->result = isWon;
    result->plunders = sample::plundersToday(client);
    if (isWon) did(client, "cards.won");
    client.send(info(client));  // the result's screen shows the box as it is now
    client.send(result);
    return true;
}
