#pragma once
#include "sample/server/Goods.h"
#include "sample/server/Table.h"

namespace sample {

Row infoOfItem(int item);    // null: there is no such item
bool isTowerItem(int item);  // tower items have a bag of their own
int countOfItem(Client& client, int item);
int roomForItem(Client& client, int item);  // how many more the bag takes
void giveItem(Client& client, int item, int count);
bool takeItem(Client& client, int item, int count);  // false: the player has too few

// What using an item does, by its type. A feature's items stand beside it:
//   USE(55) { return addHeroPlaces(client, count); }
using Use = bool (*)(Client& client, Row item, int count);  // false: not now; then the items are kept
std::map<int, Use>& uses();
inline int worthOf(Row item, int count) {
    return int(std::min<i64>(i64{item->IntAttribute("Data")} * count, INT32_MAX));
}

// What an exchange takes besides the items that it turns into others. A feature's items stand beside it:
//   SURCHARGE(essences) { return isEssence(item) ? goods("5,184,1") : std::vector<Goods>{}; }
using Surcharge = std::vector<Goods> (*)(Row item);
std::map<std::string, Surcharge>& surcharges();  // by name

// Opens gifts. The player gets the choice-th reward on offer, or a drawn one.
constexpr int Dice = -1;
bool openGifts(Client& client, int item, int count,
               int choice = Dice);  // false: there is no room for the rewards

}  // namespace sample

#define USE(Type)                                                                                     \
    static bool use##Type(sample::Client& client, sample::Row item, int count);                       \
    static const bool uses##Type = sample::enlist(sample::uses(), Type, use##Type);                   \
    static bool use##Type([[maybe_unused]] sample::Client& client, [[maybe_unused]] sample::Row item, \
                          [[maybe_unused]] int count)

#define SURCHARGE(Name)                                                                                    \
    static std::vector<sample::Goods> surcharge_##Name(sample::Row item);                                  \
    static const bool hasSurcharge_##Name = sample::enlist(sample::surcharges(), #Name, surcharge_##Name); \
    static std::vector<sample::Goods> surcharge_##Name(sample::Row item)
