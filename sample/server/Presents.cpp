/*
 * Hands goods to a player, by bag if they fit and otherwise by letter. A list is treated as a
 * whole: hasRoom decides for all of it, and one item too many sends everything by mail. deliver
 * first makes sure that bag or mailbox has room, while award and present don't ask about the
 * mailbox.
 */
#include "sample/server/Presents.h"

#include "Classes/Net/NetCenter/ItemHandler.h"
#include "sample/server/Equipment.h"
#include "sample/server/Items.h"
#include "sample/server/Mail.h"

bool sample::hasRoom(Client& client, const std::vector<Goods>& goods) {
    // Adding up first matters: two lots of 5 need room for 10, though each alone might fit. Goods
    // of other kinds need no room here.
    std::map<int, int> items;  // some come several times
    int pieces = 0;
    for (const Goods& one : goods) {
        if (one.kind == GoodsKind::Item) items[one.id] += one.amount;
        if (one.kind == GoodsKind::Equipment) pieces += one.amount;
    }
    if (pieces && pieces > equipmentRoom(client)) return false;
    return std::ranges::all_of(items, [&](const auto& item) { return roomForItem(client, item.first) >= item.second; });
}

std::string sample::written(const std::vector<Goods>& goods) {
    std::string text;
    // For example, 3 of id 20 and 1 of id 21, both of kind 1, give "1,20,3;1,21,1".
    for (const Goods& one : goods)
        text += (text.empty() ? "" : ";") + std::to_string(one.kind) + "," + std::to_string(one.id) + "," +
                std::to_string(one.amount);
    return text;
}

bool sample::canAward(Client& client, const std::vector<Goods>& goods) {
    return hasRoom(client, goods) || hasLetterRoom(client, lettersFor(goods.size()));
}

bool sample::deliver(Client& client, const std::vector<Goods>& goods) {
    // Checked before awarding, because the goods themselves take up room.
    const bool fits = canAward(client, goods);
    if (fits) award(client, goods);
    return fits;
}

void sample::award(Client& client, const std::vector<Goods>& goods) {
    if (hasRoom(client, goods)) return give(client, goods);
    send(client.server, client.user,
         {.title = "Your bag was full", .body = "Here is what didn't fit.", .goods = written(goods)});
}

void sample::present(Client& client, const std::vector<Goods>& goods) {
    // Goods that go by letter aren't shown, as the player doesn't have them yet.
    if (!hasRoom(client, goods)) return award(client, goods);
    give(client, goods);
    show(client, goods);
}

void sample::show(Client& client, const std::vector<Goods>& goods) {
    constexpr u8 Alone = 2;
    Filled<MSG_RESP_SHOW_GETREWARD> told({.last = Alone});
    for (const Goods& one : goods) told->rewards(one);
    client.send(told);
}
