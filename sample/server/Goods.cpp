/*
 * Turns "kind,id,amount" lists into goods and moves them in and out of a player's possession.
 * Items and resources are handled here; other kinds go through the map of givers, which the GOODS
 * macro fills. Taking is giving negative amounts, done after has() has confirmed the whole cost,
 * so a cost that falls short changes nothing.
 */
#include "sample/server/Goods.h"

#include "Classes/Logic/Tools/Prices.h"
#include "sample/server/Items.h"
#include "sample/server/Purse.h"

namespace sample {

std::map<int, Giver>& givers() {
    // A local static is built at the first call, so GOODS lines in other files can enlist while
    // statics are still being initialized.
    static std::map<int, Giver> all;
    return all;
}

std::vector<Goods> goods(const char* text) {
    std::vector<Goods> all;
    std::istringstream entries(text ? text : "");
    // Entries that don't yield three numbers are dropped: "3,0,50;;7,1" gives one.
    for (std::string entry; std::getline(entries, entry, ';');)
        if (Goods one{}; sscanf(entry.c_str(), "%d,%d,%d", &one.kind, &one.id, &one.amount) == 3) all.push_back(one);
    return all;
}

static const Resource* resourceOf(const Goods& goods) {
    const auto found = std::ranges::find(resources(), goods.kind, &Resource::reward);
    return goods.kind && found != resources().end() ? &*found : nullptr;
}

bool has(Client& client, const Goods& goods) {
    // Without this, a negative cost would pass and take() would add goods.
    if (goods.amount < 0) return false;
    if (goods.kind == GoodsKind::Item) return countOfItem(client, goods.id) >= goods.amount;
    const Resource* resource = resourceOf(goods);
    return resource && amount(client, resource->kind) >= goods.amount;
}

bool give(Client& client, const Goods& goods) {
    if (goods.kind == GoodsKind::Item) {
        giveItem(client, goods.id, goods.amount);
        return true;
    }
    if (const Resource* resource = resourceOf(goods)) {
        change(client, resource->kind, goods.amount);
        return true;
    }
    const auto giver = givers().find(goods.kind);
    return giver != givers().end() && giver->second(client, goods);
}

void give(Client& client, const std::vector<Goods>& goods) {
    for (const Goods& one : goods) give(client, one);
}

bool take(Client& client, const std::vector<Goods>& goods) {
    std::map<std::pair<int, int>, int> sums;  // a cost may name one thing twice
    // Holding 5, a cost of 3 and 3 would pass entry by entry; the sum of 6 fails.
    for (const Goods& one : goods) sums[{one.kind, one.id}] += one.amount;
    for (const auto& [what, amount] : sums)
        if (!has(client, {what.first, what.second, amount})) return false;
    for (const Goods& one : goods) give(client, {one.kind, one.id, -one.amount});
    return true;
}

bool pay(Client& client, const Goods& price, bool withCredit) {
    const Resource* resource = resourceOf(price);
    return resource ? pay(client, resource->kind, price.amount, withCredit) : take(client, {price});
}

bool pay(Client& client, std::vector<Goods> prices, bool withCredit) {
    const auto lack = std::ranges::find_if(prices, [&](const Goods& price) { return !has(client, price); });
    if (withCredit && lack != prices.end() && (lack->kind == GoodsKind::Money || lack->kind == GoodsKind::Crystal)) {
        // With 60 coins held and a price of 100, the price drops to 60 and credit is added for the
        // missing 40. A second shortage makes take() fail.
        const int held = amount(client, resourceOf(*lack)->kind), missing = lack->amount - held;
        lack->amount = held;
        prices.push_back({GoodsKind::Credit, 0, Prices::OfResources(missing)});
    }
    return take(client, prices);
}

}  // namespace sample
