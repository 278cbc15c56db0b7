/*
 * Loads the alarm's events into a map by EventID, with the items of an event in a map of their own
 * by Type. The loader hands the children of an event row to readItem, which turns the lists of
 * numbers into rewards and prices. The getters reach the data through the DataFile object, and an
 * item is found by way of its event.
 */
#include "Classes/DBC/StaticDB_Emergency.h"

#include "Classes/DBC/Table.h"
#include "engine/Log.h"

static i32 s_might;
static std::map<i32, T_Emergency> s_events;

static void append(std::vector<u16>& list, XmlValue numbers) {
    for (i32 number : std::vector<i32>(numbers)) list.push_back(u16(number));
}

// `count` decides the layout, not the numbers found: three are kind, id and amount, two are kind
// and amount, so "5 100" read with 2 gives kind 5, id 0, amount 100. A wrong count is logged, and
// reading goes on.
static TypeResInfoBig read(XmlValue numbers, size_t count) {
    const size_t found = std::vector<i32>(numbers).size();
    if (found != count) engine::log("kq_data/Emergency.xml: %zu numbers in place of %zu", found, count);
    TypeResInfoBig goods{};
    goods.kind = u16(numbers[0]);
    if (count == 3) goods.id = u16(numbers[1]);
    goods.amount = u32(numbers[count - 1]);
    return goods;
}

static void readItem(XmlRow row, T_Emergency& event) {
    T_EmergencyItem& item = event.items[row("Type")];
    item.Type = row("Type");
    item.MonsterID = row("MonsterID");
    // Cost and the rewards are optional; an absent one leaves the field as it is, which is empty
    // in a new item.
    if (row.has("Cost")) item.Cost = read(row("Cost"), 2);
    if (row.has("Reward1")) append(item.Reward1, row("Reward1"));
    if (row.has("Reward2")) append(item.Reward2, row("Reward2"));
    if (row.has("Reward3")) item.Reward3 = read(row("Reward3"), 3);
    if (row.has("Reward4")) item.Reward4 = read(row("Reward4"), 3);
}

static DataFile _loadEmergencyConfig("kq_data/Emergency.xml", [](XmlRow root) {
    s_might = root("Might");
    for (XmlRow row : root) {
        T_Emergency& event = s_events[row("EventID")];
        event.TextID = row("TextID");
        event.HomeownerRW = row("HomeownerRW");
        event.TenantRW = row("TenantRW");
        for (XmlRow item : row) readItem(item, event);
    }
});

i32 StaticDB::GetEmergencyMight() { return _loadEmergencyConfig(s_might); }
const T_Emergency* StaticDB::GetEmergency(i32 event) { return Find(_loadEmergencyConfig(s_events), event); }
const T_EmergencyItem* StaticDB::GetEmergencyItem(i32 event, u8 type) {
    const T_Emergency* found = GetEmergency(event);
    return found ? Find(found->items, type) : nullptr;
}
