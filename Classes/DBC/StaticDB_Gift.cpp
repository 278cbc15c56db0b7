/*
 * Reads gifts and their contents into a map by gift id, and builds a second map from hero id to
 * the item that stands for the hero. The getters reach both maps through their DataFile. Each gift
 * row passes through readGift, which merges repeated ids into one entry. GetItemMatchHero searches
 * the hero map the other way round, from item to hero, and hands the id it finds to GetHeroInfo.
 */
#include "Classes/DBC/StaticDB_Gift.h"

#include "Classes/DBC/KeptNumber.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/Table.h"

// ---- gifts. A gift that is listed twice has the contents of both entries.

static std::map<u16, T_GiftInfo> s_gifts;

static const char* idAttribute(i32 kind) {
    constexpr std::pair<E_GiftKind, const char*> Own[] = {
        {GiftKind_Hero, "HeroId"}, {GiftKind_PetEgg, "EggId"}, {GiftKind_HeroSoul, "SoulId"}, {GiftKind_Pet, "PetId"}};
    const auto* found = std::ranges::find(Own, kind, &std::pair<E_GiftKind, const char*>::first);
    return found == std::end(Own) ? "ItemId" : found->second;
}

static void readGift(XmlRow row, KeptNumber& number) {
    const u16 id = u16(number(row, "GiftId"));
    if (!id) return;
    T_GiftInfo& gift = s_gifts[id];
    gift.GiftId = id;
    gift.Whether = number(row, "Whether");
    // Set only if the row has the attribute, so a second entry of a gift can leave these out
    // without wiping the values of the first.
    for (const auto& [attribute, member] : {std::pair{"Unchanged", &T_GiftInfo::Unchanged},
                                            {"Change", &T_GiftInfo::Change},
                                            {"Herospace", &T_GiftInfo::Herospace},
                                            {"Eggspace", &T_GiftInfo::Eggspace},
                                            {"EquipSpace", &T_GiftInfo::EquipSpace},
                                            {"GiftNum", &T_GiftInfo::GiftNum}})
        if (row.has(attribute)) gift.*member = row(attribute);
    gift.Openbag = number(row, "Openbag") == 1;
    gift.Tiptype = u8(number(row, "Tiptype"));
    for (XmlRow content : row) {
        T_GiftItem item{};
        item.kind = number(content, "GiftType");
        // The kind has to be read before the id because it picks the attribute: kind 5 reads
        // HeroId, kind 6 reads ItemId.
        item.id = u16(number(content, idAttribute(item.kind)));
        item.count = u16(number(content, "Num"));
        item.probability = u16(number(content, "Probability"));
        // Contents with 30 and 70 give 100; a repeated gift goes on adding to the same sum.
        gift.probability += item.probability;
        gift.items.push_back(item);
    }
}

static DataFile _loadGifts("kq_data/KQgift.xml", [](XmlRow root) {
    KeptNumber number;
    for (XmlRow row : root) readGift(row, number);
});

const T_GiftInfo* StaticDB::GetGiftInfo(u16 id) {
    const auto& gifts = _loadGifts(s_gifts);
    const auto found = gifts.find(id);
    return id && found != gifts.end() ? &found->second : nullptr;
}

// ---- heroes as items

static std::map<u16, u16> s_heroItems;
static DataFile _loadHeroItems("kq_data/HeroMatchProps.xml", [](XmlRow root) {
    KeptNumber hero, item;
    for (XmlRow row : root) {
        const u16 id = u16(hero(row, "Id"));
        s_heroItems[id] = u16(item(row, "PropsId"));
    }
});

const std::map<u16, u16>& StaticDB::GetHeroItems() { return _loadHeroItems(s_heroItems); }

const T_HeroInfo* StaticDB::GetItemMatchHero(u16 item) {
    const auto& items = GetHeroItems();
    // The map is sorted by hero id, so a search from its end meets the highest matching id first.
    const auto last =
        std::find_if(items.rbegin(), items.rend(), [&](const auto& entry) { return entry.second == item; });
    return last == items.rend() ? nullptr : GetHeroInfo(last->first);
}
