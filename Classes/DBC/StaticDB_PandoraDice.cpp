/*
 * Loads the dice with their suits from one XML file and the shops from another, and looks up
 * single entries in them. In both files the data lies inside the root's first child, so the loops
 * start there. The header's types read most of their fields themselves; the loaders add what needs
 * other tables, filter the dice and sort the goods.
 */
#include "Classes/DBC/StaticDB_PandoraDice.h"

#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Tools/FormatText.h"

constexpr int Suits = 3;  // the type of the group that lists suits; other groups list dice

static Table<&T_PandoraDice::Id> s_dice;
static std::vector<T_PandoraSuit> s_suits;
static StaticDB::PandoraGuideDice s_guideDice{};
static DataFile _loadPandoraDice("kq_data/PandoraDice.xml", [](XmlRow root) {
    s_guideDice = {root.begin()("Result")[0], root.begin()("Result")[1]};
    for (XmlRow group : root.begin())
        for (XmlRow row : group) {
            if (int(group("Type")) == Suits) {
                s_suits.push_back(Read<T_PandoraSuit>(row));
                continue;
            }
            const auto die = Read<T_PandoraDice>(row);
            // Keeps a die only if its number and its group agree: prayer dice up to LastPrayerDie,
            // other dice above it. A prayer die with a higher number is left out.
            if ((die.Id <= LastPrayerDie) == (die.Type == Dice_Prayer)) s_dice.addFirst(die);
        }
});

static std::vector<T_PandoraStoreSub> s_shops;
static int s_buyPrice = 0;
static DataFile _loadPandoraStore("kq_data/PandoraStore.xml", [](XmlRow root) {
    s_buyPrice = root.begin()("BuyPrice");
    for (XmlRow row : root.begin()) {
        auto& shop = s_shops.emplace_back(Read<T_PandoraStoreSub>(row));
        // Read can't fill this field, because it comes from another table.
        shop.currency = StaticDB::GetPlayerResInfo(row("CurrencyID"));
        // Goods with equal Sort keep their order from the file.
        std::ranges::stable_sort(shop.items, {}, &T_PandoraStoreItem::Sort);
    }
});

std::string T_PandoraDice::GetIcon() const {
    // The two series differ by a leading 0: level 4 gives 4.png for the first and 04.png for the
    // second.
    return FormatText(Id <= LastPrayerDie ? "icon/pand/%d.png" : "icon/pand/0%d.png", {Level});
}

const T_PandoraDice* StaticDB::GetPandoraDice(int id) { return id ? _loadPandoraDice(s_dice)[id] : nullptr; }
StaticDB::PandoraGuideDice StaticDB::GetPandoraGuideDice() { return _loadPandoraDice(s_guideDice); }
const std::vector<T_PandoraSuit>& StaticDB::GetPandoraSuits() { return _loadPandoraDice(s_suits); }

const T_PandoraSuit* StaticDB::GetPandoraSuitByNum(int suit, int pieces) {
    constexpr int Fewest = 3;
    // The number of dice has to match a row exactly. With rows for 3 and 5, asking for 4 gives
    // null and not the bonus for 3.
    for (const T_PandoraSuit& one : GetPandoraSuits())
        if (pieces >= Fewest && one.Suit == suit && one.Pieces == pieces) return &one;
    return nullptr;
}

const T_PandoraStoreItem* StaticDB::GetPandoraStoreItem(int id) {
    // Shops are searched in file order, so an ID used in two shops would give the goods of the
    // first.
    for (const T_PandoraStoreSub& shop : _loadPandoraStore(s_shops))
        if (const T_PandoraStoreItem* goods = First(shop.items, &T_PandoraStoreItem::ID, id)) return goods;
    return nullptr;
}
const T_PandoraStoreSub* StaticDB::GetPandoraStoreSub(int type) {
    return First(_loadPandoraStore(s_shops), &T_PandoraStoreSub::Storetype, type);
}
int StaticDB::GetPandoraBuyPrice() { return _loadPandoraStore(s_buyPrice); }
