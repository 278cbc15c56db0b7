/*
 * Holds the item table, the steps of the bag, the exchange lists and the item settings, and fills
 * them in one of two ways. readItems sorts the rows of the XML file into the tables and then
 * writes them out as a binary copy; _readItemData fills the same tables from that copy. Both add
 * through the same helpers, so a bag step reaches the item manager either way. The getters load
 * through _loadItemInfo, except GetItemExChangeList, which sees only what an earlier load has
 * left.
 */
#include "Classes/DBC/StaticDB_Item.h"

#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/Table.h"
#include "Classes/DBC/TableCache.h"
#include "Classes/Logic/Bag/CItemMgr.h"

constexpr char kCache[] = "kq_data/KQitem.data";

using Exchange = std::vector<T_ItemExChange>;

static StaticDB::ItemSettings s_settings;
static Table<&T_ItemInfo::Id> s_items;
static std::deque<T_BagGridInfo> s_bagSteps;  // a deque, because the item manager keeps pointers to the steps
static std::map<u16, Exchange> s_exchanges;

static std::array<char, 32> iconPath(const std::string& icon, u8 kind) {
    const char* folder = "bag";
    // Only these two kinds ask the rune table for the folder; an icon with no rune there, or with
    // RunesType 0, falls to Posy.
    if (kind == 3 || kind == 5) {
        const T_EquipmentInfo* rune = StaticDB::GetRunesInfoByIconId(KqPublic::Number(icon.c_str()));
        folder = rune && rune->RunesType ? "Runes" : "Posy";
    }
    std::array<char, 32> path{};
    // snprintf cuts a path that is too long and still ends it with a zero. In the Runes folder the
    // fixed parts take 15 of the 31 usable characters, so 16 remain for the icon's name.
    snprintf(path.data(), path.size(), "icon/%s/%s.png", folder, icon.c_str());
    return path;
}

static void addItem(XmlRow row) {
    T_ItemInfo& item = s_items.add(Read<T_ItemInfo>(row));
    // The kind must already be read, because it decides the folder. Without an Icon the path stays
    // empty.
    if (row.has("Icon")) item.icon = iconPath(row("Icon"), item.kind);
}

// Each item of the list except the first can be exchanged for the items before it.
static void addExchange(const Exchange& list) {
    // The whole list is stored under each of these ids: for items A, B, C both B and C get A, B,
    // C. A list with fewer than two entries adds nothing, and a later list replaces an earlier one
    // for the same id.
    for (size_t i = 1; i < list.size(); ++i) s_exchanges[list[i].id] = list;
}

static void addBagStep(const T_BagGridInfo& step) {
    CItemMgr::m_pThis->AddItemGridInfo(&s_bagSteps.emplace_back(step));
}

static void _saveItemData() {
    std::string data(AsBytes(s_settings));
    data += AsBytes(u32(s_items.size()));
    for (const auto& [id, item] : s_items) data += AsBytes(item);
    data += AsBytes(u32(s_bagSteps.size()));
    for (const T_BagGridInfo& step : s_bagSteps) data += AsBytes(step);
    data += AsBytes(u32(s_exchanges.size()));
    for (const auto& [id, list] : s_exchanges) {
        data += AsBytes(u32(list.size()));
        // The fields go out one by one, the count widened to 32 bits, so that the padding of
        // T_ItemExChange stays out of the file. _readItemData must take them in the same order and
        // widths.
        for (const T_ItemExChange& item : list) (data += AsBytes(item.id)) += AsBytes(u32(item.count));
    }
    WriteCache(kCache, data);
}

// Reads the whole copy, or nothing if its counts are wrong.
static bool _readItemData() {
    const std::string data = ReadCache(kCache);
    ByteReader bytes(data);
    const auto settings = bytes.take<StaticDB::ItemSettings>();
    std::vector<T_ItemInfo> items;
    std::vector<T_BagGridInfo> steps;
    std::vector<Exchange> exchanges;
    // The check for missing bytes ends the loop early when a damaged count promises more records
    // than the data holds.
    for (u32 left = bytes.take<u32>(); left && !bytes.isShort(); --left) items.push_back(bytes.take<T_ItemInfo>());
    for (u32 left = bytes.take<u32>(); left && !bytes.isShort(); --left) steps.push_back(bytes.take<T_BagGridInfo>());
    for (u32 left = bytes.take<u32>(); left && !bytes.isShort(); --left) {
        Exchange& list = exchanges.emplace_back();
        for (u32 entries = bytes.take<u32>(); entries && !bytes.isShort(); --entries) {
            const auto id = bytes.take<i32>();
            list.push_back({id, u16(bytes.take<u32>())});
        }
    }
    // Up to here only local lists were filled, so a false result leaves the shared tables as they
    // were.
    if (bytes.isShort()) return false;
    s_settings = settings;
    // The path comes from raw bytes; a zero in its last place makes it end within the array.
    for (const T_ItemInfo& item : items) s_items.add(item).icon.back() = 0;
    std::ranges::for_each(steps, addBagStep);
    std::ranges::for_each(exchanges, addExchange);
    return true;
}

static bool readItems(XmlRow root) {
    if (!root) return false;
    s_settings = Read<StaticDB::ItemSettings>(root);
    // The group's TypeId decides what its rows are; groups with other numbers are skipped.
    for (XmlRow group : root)
        for (XmlRow row : group) switch (u8(group("TypeId"))) {
                case 0 ... 6:
                    addItem(row);
                    break;
                case 98:
                    addExchange(row("Item").from(1));
                    break;
                case 99:
                    addBagStep(Read<T_BagGridInfo>(row));
                    break;
            }
    // The copy is written only after all groups are in the tables, since it is made from them.
    _saveItemData();
    return true;
}

static DataFile _loadItemInfo("kq_data/KQitem.xml", readItems, _readItemData);

const T_ItemInfo* StaticDB::GetItemDBInfo(u16 id) { return _loadItemInfo(s_items)[id]; }
const std::map<u16, T_ItemInfo>& StaticDB::GetItemDBInfos() { return _loadItemInfo(s_items); }

const std::vector<T_ItemExChange>* StaticDB::GetItemExChangeList(u16 id) { return Find(s_exchanges, id); }

const StaticDB::ItemSettings& StaticDB::GetItemSettings() { return _loadItemInfo(s_settings); }
