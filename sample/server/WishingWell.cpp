// The wishing well. A theme lasts ten minutes, and the box needs two to ripen.
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/WishingWellHandler.h"
#include "sample/server/Activities.h"
#include "sample/server/Draws.h"
#include "sample/server/Items.h"
#include "sample/server/Lotteries.h"
#include "sample/server/Notice.h"
#include "sample/server/Presents.h"
#include "sample/server/Seasons.h"

using sample::Client;
using sample::Filled;
using sample::Goods;
using sample::Row;

namespace {

// OwnChoice is compared with theme numbers and Soul with a wish's Type, so their equal values are
// unrelated.
constexpr int BoxPlaces = 5, OwnChoice = 3, Soul = 3;
constexpr i64 Ripens = 120;
const sample::Season s_themes({{1, 1}, {2, 1}, {OwnChoice, 1}}, 600);

Row table() { return sample::table("WishingWell"); }
Row chances() { return sample::table("WishingWellChances"); }
int themeId(Client& client) { return s_themes.phase(client.server); }
Row theme(Client& client) { return sample::findRow(table(), themeId(client)); }

// player["well"]: {ripe: when, box: [{type, id, count}], today: {day, wishes}}
Json::Value& state(Client& client) { return client.player()["well"]; }
Json::Value& box(Client& client) { return state(client)["box"]; }
Json::Value& wishes(Client& client) { return s_themes.keptToday(client.server, state(client)["today"])["wishes"]; }
// Zero stands for an empty box as well as a ripe one, which is why isRipe also asks whether
// anything is inside. A time that has passed is held at 0, or it would wrap in u32.
u32 ripeIn(Client& client) {
    return box(client).empty() ? 0 : u32(std::max<i64>(state(client)["ripe"].asInt64() - client.server.now(), 0));
}
bool isRipe(Client& client) { return !box(client).empty() && !ripeIn(client); }

// The first wish of a theme uncovers one more to wish for, and the second another.
bool isShown(Client& client, Row wish) {
    // In the OwnChoice theme all is shown at once. Elsewhere, with ItemNum 3, two wishes made
    // raise the last position shown to 5.
    return themeId(client) == OwnChoice ||
           sample::positionOf(wish) <= sample::number(theme(client), "ItemNum") + wishes(client).asInt();
}

// The argument counts the wishes already made: 0 makes the next one free, 1 costs SecondTime, and
// anything above costs ThirdTime.
int priceOf(int wishes) { return wishes == 0 ? 0 : sample::number(table(), wishes == 1 ? "SecondTime" : "ThirdTime"); }

void tellTheme(Client& client) {
    Row row = theme(client);
    const i64 left = s_themes.phaseLeft(client.server), end = client.server.now() + left;
    Filled<MSG_RESP_WISHING_WELL_THEME> told({.ripeIn = ripeIn(client)});
    told->seconds = u32(left);
    const int leading = sample::number(row, "Leading");
    for (Row item : row) {
        const u16 mark = u16(sample::number(item, "Mark"));
        // The first Leading items go into one list and the rest into the other until both hold ten
        // together: with Leading 3, seven may follow, and later items are not told.
        if (told->leadingCount < leading)
            told->leading.at(told->leadingCount++) = mark;
        else if (told->leadingCount + told->followingCount < 10)
            told->following[told->followingCount++] = mark;
    }
    told->theme = u8(themeId(client));
    told->wishes = u8(wishes(client).asUInt());
    told->title(sample::translated(client, row->Attribute("Title")));
    told->subtitle(sample::translated(client, row->Attribute("Subtitle")));
    told->begin = u32(client.server.now() - 1);
    told->end = u32(end);
    for (const Json::Value& one : box(client))
        told->box.at(told->boxCount++) = {
            .id = u16(one["id"].asUInt()), .type = u16(one["type"].asUInt()), .count = u16(one["count"].asUInt())};
    told->owner = std::stoll(client.user);
    client.send(told);
}

// Finds the stack of the same thing or adds one without a count, and gives null when the box
// already has BoxPlaces different things. Adding changes the box, so call it only once the wish is
// otherwise granted.
Json::Value* placeFor(Client& client, int type, int id) {
    for (Json::Value& one : box(client))
        if (one["type"] == type && one["id"] == id) return &one;
    if (box(client).size() >= BoxPlaces) return nullptr;
    Json::Value& added = box(client).append(Json::objectValue);
    added["type"] = type;
    added["id"] = id;
    return &added;
}

}  // namespace

ANSWER(MSG_REQUEST_WISHINGWELLTHEME) {
    constexpr u8 WholeText = 3, OfWell = 1;
    Filled<MSG_RESP_AC_CONTENT, 3863> content({.activity = OfWell, .part = WholeText});
    content->text(sample::translated(client, chances()->Attribute("Text")));
    client.send(content);
    tellTheme(client);
}

ANSWER(MSG_REQUEST_WISHINGWELLWISHING) {
    constexpr u8 Refused = 1;
    const int made = wishes(client).asInt(), mark = request.mark;
    // A request made under an earlier theme finds no wish, even if the same mark exists in the
    // present one.
    Row wish = request.theme == u32(themeId(client)) ? sample::findRow(theme(client), mark, "Mark") : nullptr;
    // An unripe box takes more wishes, but a ripe one must be emptied first.
    const bool isOffered =
        wish && isShown(client, wish) && made < sample::number(table(), "TotalTime") && !isRipe(client);
    const int type = sample::number(wish, "Type"), id = sample::number(wish, type == Soul ? "SoulId" : "PropId");
    // The pennies are counted before placeFor, so a wish that can't be paid leaves no empty stack.
    Json::Value* place = isOffered && sample::countOfItem(client, ItemId_WishingPenny) >= priceOf(made)
                             ? placeFor(client, type, id)
                             : nullptr;
    if (!place) return client.send(Filled<MSG_RESP_WISHING>({.result = Refused}));
    sample::takeItem(client, ItemId_WishingPenny, priceOf(made));
    wishes(client) = made + 1;
    const int gifts = sample::number(sample::drawRow(sample::rowsOf(chances(), "Gifts")), "Count");
    const int times = sample::number(sample::drawRow(sample::rowsOf(chances(), "Times")), "Count");
    const int amount = sample::number(wish, "BaseNum");
    // Both draws multiply the wish's BaseNum: 2 with gifts 3 and times 2 adds 12.
    sample::addTo((*place)["count"], amount * gifts * times);
    // Only the first wish in a box starts the clock, since later ones find time left: wishes at 0
    // and 100 seconds are both ripe at 120.
    if (!ripeIn(client)) state(client)["ripe"] = Json::Int64(client.server.now() + Ripens);
    client.send(Filled<MSG_RESP_WISHING>(
        {.gift = {.id = u32(id), .type = u8(type), .amount = u8(amount), .gifts = u8(gifts), .multiplier = u8(times)},
         .ripeIn = ripeIn(client)}));
}

ANSWER(3604) {
    enum : u8 { Taken, Refused };
    std::vector<Goods> goods;
    for (const Json::Value& one : box(client))
        goods.push_back(
            {one["type"] == Soul ? GoodsKind::HeroSoul : GoodsKind::Item, one["id"].asInt(), one["count"].asInt()});
    // Room is asked for the whole box at once, and on a refusal it stays as it is. Emptying it
    // leaves the count of wishes, and so the next price, alone.
    const bool isTaken = isRipe(client) && hasRoom(client, goods);
    if (isTaken) {
        box(client) = Json::arrayValue;
        give(client, goods);
    }
    client.send(Filled<MSG_RESP_WISHING_WELL_REWARDS>({.result = isTaken ? Taken : Refused}));
}
