/*
 * Loads the forge event into one static object, section by section, and answers lookups in it. The
 * order of sections matters: prices are added to items that must already have been read.
 */
#include "Classes/DBC/StaticDB_Forge.h"

#include "Classes/DBC/Table.h"

static T_Forge s_forge;

static void readPrices(XmlRow row) {
    // The ID here is the item's place in the list, counted from 1, and not its own ID. Places
    // outside the list are skipped.
    const size_t place = size_t(i32(row("ID")));
    if (place < 1 || place > s_forge.items.size()) return;
    T_ForgeItem& item = s_forge.items[place - 1];
    item.P1 = row("P1");
    for (XmlRow range : row) item.prices.push_back(range("PriceRange")[1]);
}

static void readRow(int section, XmlRow row) {
    enum { Settings = 1, Gifts, Shop, Tasks, Ranks, Items, Prices };
    switch (section) {
        case Settings:
            s_forge.TaskLimit = row("TaskLimit");
            s_forge.Price = u16(row("Price")[1]);
            return;
        case Gifts:
            return void(s_forge.gifts.push_back(Read<T_ForgeGift>(row)));
        case Shop:
            s_forge.shop.push_back(Read<T_WorldTreeShopData>(row));
            s_forge.shop.back().Num = row("P1");
            return;
        case Tasks:
            for (XmlRow task : row) s_forge.tasks.insert_or_assign(u16(task("TaskID")), Read<T_ForgeTask>(task));
            return;
        case Ranks:
            // Inserting at the front turns the order of the file around, which GetForgeRank relies
            // on.
            return void(s_forge.ranks.insert(s_forge.ranks.begin(), Read<T_ForgeRank>(row)));
        case Items:
            if (i32(row("ID"))) s_forge.items.push_back(Read<T_ForgeItem>(row));
            return;
        case Prices:
            return readPrices(row);
    }
}

static DataFile _loadForgeConfig("kq_data/Forge.xml", [](XmlRow root) {
    // The sections append to lists, so a second read has to start from empty ones.
    s_forge = {};
    for (XmlRow section : root)
        for (XmlRow row : section) readRow(section("Type"), row);
});

int T_ForgeItem::GetRangeOf(i32 price) const {
    // With ends {100, 200, 300}, a price of 150 falls into range 2. A price above the last end
    // gives 1, as does an empty list.
    const auto range = std::ranges::find_if(prices, [=](i32 end) { return end >= price; });
    return range == prices.end() ? 1 : int(range - prices.begin()) + 1;
}

const T_Forge& StaticDB::GetForgeConfig() { return _loadForgeConfig(s_forge); }

const T_ForgeItem* StaticDB::GetForgeItem(u16 id) { return id ? First(GetForgeConfig().items, &T_ForgeItem::ID, i32(id)) : nullptr; }

const T_ForgeTask* StaticDB::GetForgeTask(u16 id) { return Find(GetForgeConfig().tasks, id); }

const T_ForgeRank* StaticDB::GetForgeRank(u32 place) {
    const auto& ranks = GetForgeConfig().ranks;
    // With ranks stored as 11, 4, 1, place 7 passes over 11 and gets the reward that begins at 4.
    const auto rank = std::ranges::find_if(ranks, [=](const T_ForgeRank& rank) { return u32(rank.P1) <= place; });
    return rank == ranks.end() ? nullptr : &*rank;
}
