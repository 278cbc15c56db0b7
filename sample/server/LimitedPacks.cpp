// Only for a while: packs for players who lack something. Each comes for some hours, and not again for some days.
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "sample/server/Diary.h"
#include "sample/server/Goals.h"
#include "sample/server/Leftovers.h"
#include "sample/server/Mail.h"
#include "sample/server/Notice.h"
#include "sample/server/Purchases.h"
#include "sample/server/Purse.h"
#include "sample/server/Table.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;
using sample::Task;
using sample::Text;
using enum sample::E_Kind;

namespace {

enum E_Update : u8 { IsNew = 1, RowsChanged };

// player["packs"]: {id: {until, bought: {part}, isOver}}
Json::Value& kept(Client& client, Row pack) { return client.player()["packs"][pack->Attribute("Id")]; }

// Never below 0, as packEntry() sends it unsigned: a pack that ended 90 seconds ago gives 0, not
// -90. A pack without "until" counts as over too.
int secondsLeft(Client& client, Row pack) {
    return int(std::max<i64>(kept(client, pack)["until"].asInt64() - client.server.now(), 0));
}

// Deeds count from the moment when the pack came.
Task taskOf(Row pack, int part, Row row) {
    // The first text has to match the one given to begin() when the pack comes. Part 2 of pack 7
    // is the task "pack7", "2".
    return {"pack" + std::string(pack->Attribute("Id")), std::to_string(part), row->Attribute("Count"),
            row->IntAttribute("Goal")};
}

TriggerGiftSubInfo partEntry(Client& client, Row pack, int part, Row row) {
    enum : u8 { ForDiamonds = 1, ForCredit, ForDeeds };
    const int diamonds = row->IntAttribute("Diamonds"), credit = row->IntAttribute("Credit");
    const bool isBought = kept(client, pack)["bought"].isMember(std::to_string(part));
    // The sum serves as the price because a row is expected to name one currency: Diamonds 0 and
    // Credit 30 give 30, ForCredit. With neither, the row is earned by deeds.
    TriggerGiftSubInfo entry{.price = u32(diamonds + credit),
                             .creditPrice = u16(credit),
                             .rowTag = u8(part),
                             .bought = isBought,
                             .payKind = diamonds ? ForDiamonds
                                        : credit ? ForCredit
                                                 : ForDeeds,
                             .claimed = isBought};
    if (row->Attribute("Count")) {
        entry.target = u32(row->IntAttribute("Goal"));
        entry.progress = u32(reached(client, taskOf(pack, part, row)).progress);
    }
    entry.rewardCount = sample::layGoods(entry.rewards, sample::goods(row->Attribute("Reward")));
    return entry;
}

TriggerGiftInfo packEntry(Client& client, Row pack, E_Update update) {
    TriggerGiftInfo entry{.remainSec = u32(secondsLeft(client, pack)),
                          .giftId = u16(pack->IntAttribute("Id")),
                          .updateKind = update,
                          .name = Text{sample::translated(client, pack->Attribute("Name"))},
                          .desc = Text{sample::translated(client, pack->Attribute("Text"))}};
    for (Row row : pack) {
        // Places count from 0 but parts from 1, as in buy(): the first row lies in rows[0] and is
        // told as part 1.
        const size_t place = entry.rowCount++;
        entry.rows.at(place) = partEntry(client, pack, entry.rowCount, row);
    }
    return entry;
}

void tell(Client& client, Row pack, E_Update update) {
    Filled<MSG_RESP_TRIGGERGIFT_UPDATE> told;
    told->pack = packEntry(client, pack, update);
    client.send(told);
}

template <class F>
void eachOnOffer(Client& client, F visit) {
    // isMember() comes first because kept() would create an entry for a pack that the player never
    // had.
    for (Row pack : sample::table("LimitedPacks"))
        if (client.player()["packs"].isMember(pack->Attribute("Id")) && secondsLeft(client, pack)) visit(pack);
}

void buy(Client& client, int id, int part, bool withDiamonds) {
    enum : u8 { Bought, Gone, Claimed, TooPoor, NoRoom };
    Row pack = sample::findRow(sample::table("LimitedPacks"), id), row = pack ? pack->FirstChildElement() : nullptr;
    // Part 3 takes two steps. A part beyond the last row leaves null here, while 0 or less leaves
    // the first row, so refusal() checks for both.
    for (int i = 1; row && i < part; ++i) row = row->NextSiblingElement();
    // Carries out the whole purchase, not just the checks: it also pays, marks the part and sends
    // the letter. Bought, which is 0, means that nothing stood against it.
    const auto refusal = [&]() -> u8 {
        // An unknown pack has no row either, so the test of row keeps secondsLeft() from getting a
        // null pack.
        if (!row || part < 1 || !secondsLeft(client, pack)) return Gone;
        if (kept(client, pack)["bought"].isMember(std::to_string(part))) return Claimed;
        const int diamonds = row->IntAttribute("Diamonds"), credit = row->IntAttribute("Credit");
        // A row with a diamond price can be bought only by way of PURCHASE, and the others only by
        // the plain request.
        if (withDiamonds != (diamonds > 0)) return Gone;
        if (!sample::hasLetterRoom(client)) return NoRoom;
        if (row->Attribute("Count") && !reached(client, taskOf(pack, part, row)).done) return Gone;
        // Payment is the last check, so that no refusal comes after the money is gone. A row for
        // deeds has no price and asks for 0 here.
        if (!pay(client, diamonds ? Diamonds : Credit, diamonds + credit, false)) return TooPoor;
        kept(client, pack)["bought"][std::to_string(part)] = true;
        sample::send(client.server, client.user,
                     {.title = pack->Attribute("Name"),
                      .body = "This is yours now. Make good use of it.",
                      .goods = row->Attribute("Reward")});
        return Bought;
    };
    const u8 result = refusal();
    client.send(Filled<MSG_RESP_TRIGGERGIFT_BUY>(
        {.pack = u16(id), .row = u8(part), .result = result, .lacksDiamonds = withDiamonds}));
}

void tellAll(Client& client) {
    // Gathered first because the last message has to say that it is the last. With nothing on
    // offer, no message goes out.
    std::vector<Row> packs;
    eachOnOffer(client, [&](Row pack) { packs.push_back(pack); });
    for (Row pack : packs)
        client.send(Filled<MSG_RESP_TRIGGERGIFT_INFO>({.active = true,
                                                       .isComplete = pack == packs.back(),
                                                       .hasPack = true,
                                                       .pack = packEntry(client, pack, RowsChanged)}));
}

}  // namespace

ENTER(limitedPacks) { tellAll(client); }

// The client reports what the player lacks. The matching pack comes, unless it was there lately.
ANSWER(MSG_REQUEST_TRIGGERGIFTLACK) {
    Row packs = sample::table("LimitedPacks");
    const int lack = request.lack, pause = packs->IntAttribute("Pause") * 86400;
    Row pack = sample::findRow(packs, lack, "Lack");
    if (!pack) return;
    Json::Value& offer = kept(client, pack);
    // The pause, given in days, counts from the end of the offer. With 24 hours and a pause of 3
    // days, a pack that came at second 0 ends at 86400 and can return from 345600 on. Until then
    // repeated reports change nothing, so they can't prolong an offer.
    if (offer["until"].asInt64() && client.server.now() < offer["until"].asInt64() + pause) return;
    // A fresh record also drops "bought" and "isOver": all parts can be had again, and the end of
    // this offer will be handled by the tick once more.
    offer = Json::objectValue;
    offer["until"] = Json::Int64(client.server.now() + pack->IntAttribute("Hours") * 3600);
    // The end time and the count of deeds have to be set before tell(), which reads both.
    sample::begin(client, "pack" + std::string(pack->Attribute("Id")));
    tell(client, pack, IsNew);
}

ANSWER(MSG_REQUEST_TRIGGERGIFTBUY) { buy(client, request.pack, request.button, false); }
PURCHASE(26) { buy(client, request.id, request.part, true); }

// What his deeds have earned in a pack that is over comes by letter.
TICK(limitedPacks) {
    for (Row pack : sample::table("LimitedPacks")) {
        if (!client.player()["packs"].isMember(pack->Attribute("Id")) || secondsLeft(client, pack)) continue;
        // Sets the mark and looks at its old value in one step, so only the first tick after the
        // end gets past this line.
        if (std::exchange(kept(client, pack)["isOver"], true).asBool()) continue;
        sample::Heaps left;
        int part = 0;
        for (Row row : pack) {
            // Counts every row, even those without deeds, so that the numbers agree with the ones
            // under which buy() keeps its marks.
            const bool isTaken = kept(client, pack)["bought"].isMember(std::to_string(++part));
            // Parts already claimed went out with their own letter. Rows without a Count leave
            // nothing behind if they weren't bought.
            if (!isTaken && row->Attribute("Count") && reached(client, taskOf(pack, part, row)).done)
                left += row->Attribute("Reward");
        }
        sample::sendLeft(client, pack->Attribute("Name"), left);
    }
}

HEARS(limitedPacks) {
    // The return leaves only the visit to this pack: a pack with several rows for the deed is told
    // once, and the next packs still get their turn.
    eachOnOffer(client, [&](Row pack) {
        for (Row row : pack)
            if (row->Attribute("Count") && deed == row->Attribute("Count")) return tell(client, pack, RowsChanged);
    });
}
