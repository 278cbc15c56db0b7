/*
 * Serves the Infinity Realm from three XML files: layers by battle power, the libraries that
 * events draw on, and crystals. A layer is looked up through the brackets that a battle power
 * reaches. Event libraries are looked up by their id. The Prepare and Push functions append to the
 * caller's list without clearing it, so results of several calls can be joined.
 */
#include "Classes/DBC/StaticDB_InfinityRealm.h"

using Goods = Table<&T_InfinityRealmShop::ID>;

static T_InfinityRealmConfig s_config;
// Descending order matters: a walk meets the highest bracket that the player reaches before the
// lower ones.
static std::map<int, Table<&T_InfinityRealmInfo::Layer>, std::greater<>> s_brackets;  // by battle power
static Table<&T_InfinityEvent::EventID> s_events;
static Table<&T_InfinityRealmBuff::ID> s_buffs;
static std::map<int, Goods> s_shops;
// Holds the goods of all shops together, for lookups that don't know the library.
static Goods s_goods;
static std::map<int, std::vector<TypeResInfoBig>> s_rewards;
static Table<&T_InfinityRealmCrystal::ID> s_crystals;

// The last of several entries counts.
template <class T>
static T lastOf(XmlEntries entries) {
    const std::vector<T> all = entries;
    // An empty attribute yields a default value, so back() is not called on an empty list.
    return all.empty() ? T{} : all.back();
}

RealmSize T_InfinityEvent::sizeOf(XmlValue text) { return lastOf<RealmSize>(text.from(2)); }
RealmPrice T_InfinityRealmShop::valueOf(XmlValue text) { return lastOf<RealmPrice>(text.from(1)); }
TypeResInfoBig T_InfinityRealmShop::itemOf(XmlValue text) { return lastOf<TypeResInfoBig>(text.from(1)); }

TypeResInfoBig T_InfinityRealmInfo::dropOf(XmlRow row) {
    constexpr u16 TeamPoints = 212;
    // A row without Drop yields an empty resource instead of one with amount 0.
    return row.has("Drop") ? TypeResInfoBig{TeamPoints, 0, row("Drop")} : TypeResInfoBig{};
}

// ---- layers

static DataFile _loadInfinityRealm("kq_data/InfinityRealm.xml", [](XmlRow root) {
    s_config = Read<T_InfinityRealmConfig>(root);
    for (XmlRow bracket : root) {
        Table<&T_InfinityRealmInfo::Layer> layers;
        for (XmlRow row : bracket) {
            T_InfinityRealmInfo& layer = layers.add(Read<T_InfinityRealmInfo>(row));
            // The row is read twice: into the layer's own events, for questions about that layer,
            // and into s_events, for lookups by EventID alone.
            layer.events.read(row);
            s_events.read(row);
        }
        // A second bracket with the same battle power replaces the first as a whole.
        s_brackets.insert_or_assign(int(bracket("Fighting")), std::move(layers));
    }
});

const T_InfinityRealmConfig& StaticDB::GetInfinityRealmConfig() { return _loadInfinityRealm(s_config); }
const T_InfinityEvent* StaticDB::GetInfinityRealmEventInfo(int event) { return _loadInfinityRealm(s_events)[event]; }

// With brackets 500, 300 and 100, a battle power of 350 reaches 300 and 100. A negative bracket
// suits nobody.
static bool isFor(int bracket, int fighting) { return bracket >= 0 && bracket <= fighting; }

const T_InfinityRealmInfo* StaticDB::GetInfinityRealmInfo(int fighting, int layer) {
    // If the highest reached bracket lacks the layer, the search goes on to lower ones.
    for (const auto& [bracket, layers] : _loadInfinityRealm(s_brackets))
        if (const T_InfinityRealmInfo* info = isFor(bracket, fighting) ? layers[layer] : nullptr) return info;
    return nullptr;
}

void StaticDB::PrepareLayerEvents(int fighting, int layer, std::vector<const T_InfinityEvent*>& out) {
    const auto& brackets = _loadInfinityRealm(s_brackets);
    // Here the highest reached bracket alone counts: if it lacks the layer, nothing is appended,
    // even when a lower bracket has it.
    const auto own = std::ranges::find_if(brackets, [=](const auto& one) { return isFor(one.first, fighting); });
    const T_InfinityRealmInfo* info = own == brackets.end() ? nullptr : own->second[layer];
    if (!info) return;
    for (const auto& [id, event] : info->events) out.push_back(&event);
}

void StaticDB::PrepareEventRewards(int fighting, int layer, int event, std::vector<TypeResInfoBig>& out) {
    for (const auto& [bracket, layers] : _loadInfinityRealm(s_brackets)) {
        const T_InfinityRealmInfo* info = isFor(bracket, fighting) ? layers[layer] : nullptr;
        // Rewards are gathered from every reached bracket, highest first. An event found in the
        // 300 and 100 brackets adds both lists.
        if (const T_InfinityEvent* found = info ? info->events[event] : nullptr)
            out.insert(out.end(), found->Reward1.begin(), found->Reward1.end());
    }
}

// ---- rewards of events

static std::vector<TypeResInfoBig> rewardsOf(XmlRow library) {
    std::vector<TypeResInfoBig> all;
    for (XmlRow row : library) {
        const std::vector<TypeResInfoBig> some = row("ItemID").from(3);
        all.insert(all.end(), some.begin(), some.end());
    }
    return all;
}

static std::vector<TypeResInfoBig> pointsOf(XmlRow library) {
    constexpr u16 Points = 211;
    const XmlRow first = library.begin();
    // ItemID of the first row is an amount here, not an item. Further rows are not looked at, and
    // an empty library gives no reward.
    if (!first || !first.has("ItemID")) return {};
    return {{Points, 0, first("ItemID")}};
}

static DataFile _loadInfinityRealmEvent("kq_data/InfinityRealm_Event.xml", [](XmlRow root) {
    enum { Buffs = 1, Shops, Rewards, Points };
    for (XmlRow group : root) {
        const int type = group("EventType");
        for (XmlRow library : group) {
            const int id = library("LibraryID");
            if (type == Buffs) s_buffs.read(library);
            // Both kinds of rewards share one map, so PushEventReward2 needs no type. Their
            // library ids must not overlap, or the later one replaces the earlier.
            if (type == Rewards) s_rewards[id] = rewardsOf(library);
            if (type == Points) s_rewards[id] = pointsOf(library);
            if (type != Shops) continue;
            s_goods.read(library);
            // The shop is emptied before its goods are read, so a repeated library id leaves the
            // last library's goods.
            s_shops[id].clear();
            s_shops[id].read(library);
        }
    }
});

const T_InfinityRealmBuff* StaticDB::GetInfinityRealBuff(int id) { return _loadInfinityRealmEvent(s_buffs)[id]; }

void StaticDB::PrepareEventBuff(std::vector<const T_InfinityRealmBuff*>& out) {
    for (const auto& [id, buff] : _loadInfinityRealmEvent(s_buffs)) out.push_back(&buff);
}

void StaticDB::PushEventReward2(int library, std::vector<TypeResInfoBig>& out) {
    // An unknown library leaves the list as it was.
    if (const auto* rewards = Find(_loadInfinityRealmEvent(s_rewards), library))
        out.insert(out.end(), rewards->begin(), rewards->end());
}

void StaticDB::PrepareEventShopInfo(int library, std::vector<TypeResInfoBig>& out) {
    if (const Goods* shop = Find(_loadInfinityRealmEvent(s_shops), library))
        for (const auto& [id, goods] : *shop) out.push_back(goods.ItemID);
}

const T_InfinityRealmShop* StaticDB::GetInfinityRealShop(int library, int entry) {
    // Finds the entry within this library only, unlike GetInfinityRealShopItem, which searches the
    // goods of all shops.
    const Goods* shop = Find(_loadInfinityRealmEvent(s_shops), library);
    return shop ? (*shop)[entry] : nullptr;
}

const T_InfinityRealmShop* StaticDB::GetInfinityRealShopItem(int entry) {
    return _loadInfinityRealmEvent(s_goods)[entry];
}

// ---- crystals

static DataFile _loadInfinityRealmCrystal("kq_data/InfinityRealm_Crystal.xml",
                                          [](XmlRow root) { s_crystals.read(root); });

const T_InfinityRealmCrystal* StaticDB::GetInfinityRealmCrystal(int id) {
    return _loadInfinityRealmCrystal(s_crystals)[id];
}
