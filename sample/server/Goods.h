// Rewards and costs of any kind, as tables name them: "kind,id,amount;kind,id,amount".
//
//   give(client, {GoodsKind::Item, 112, 3});  // three of item 112
//   give(client, goods(row->Attribute("Reward")));
//   if (!take(client, goods(row->Attribute("Cost")))) return;
//
// What is neither a resource nor an item enters itself beside its feature:
//   GOODS(12) { return addHero(client, goods.id); }
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "sample/server/Server.h"

namespace sample {

struct Goods {
    int kind, id, amount;
    // An entry for any list of rewards: told->rewards(goods).
    template <class Entry>
    requires requires(Entry entry) { entry.kind, entry.id; }
    operator Entry() const {
        Entry entry{};
        entry.kind = decltype(entry.kind)(kind);
        entry.id = decltype(entry.id)(id);
        if constexpr (requires { entry.amount; })
            entry.amount = decltype(entry.amount)(amount);
        else
            entry.count = decltype(entry.count)(amount);
        return entry;
    }
};

std::vector<Goods> goods(const char* text);  // null: none
inline Goods goods(const TypeResInfoBig& one) { return {one.kind, one.id, one.amount}; }
inline Goods goods(const ItemInfo& items) { return {GoodsKind::Item, items.id, items.count}; }
template <class Entry>
std::vector<Goods> goods(const std::vector<Entry>& entries) {
    std::vector<Goods> all;
    for (const Entry& entry : entries) all.push_back(goods(entry));
    return all;
}
bool has(Client& client, const Goods& goods);
bool give(Client& client, const Goods& goods);  // false: the kind is unknown, or there is no room
void give(Client& client, const std::vector<Goods>& goods);
bool take(Client& client, const std::vector<Goods>& goods);     // takes all goods or none
bool pay(Client& client, const Goods& price, bool withCredit);  // credit may make up for a resource
// Takes all goods or none. Credit may make up for coins or crystal, if only one of the two is short.
bool pay(Client& client, std::vector<Goods> prices, bool withCredit);

// For records whose list of rewards doesn't count itself. Returns the number of rewards.
template <class Entry, size_t Room>
u8 layGoods(std::array<Entry, Room>& entries, const std::vector<Goods>& goods) {
    u8 count = 0;
    for (const Goods& one : goods) entries.at(count++) = one;
    return count;
}

using Giver = bool (*)(Client& client, const Goods& goods);
std::map<int, Giver>& givers();  // by kind

}  // namespace sample

#define GOODS(Kind)                                                                     \
    static bool give##Kind(sample::Client& client, const sample::Goods& goods);         \
    static const bool gives##Kind = sample::enlist(sample::givers(), Kind, give##Kind); \
    static bool give##Kind([[maybe_unused]] sample::Client& client, [[maybe_unused]] const sample::Goods& goods)
