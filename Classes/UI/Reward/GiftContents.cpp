/*
 * Translates the content of gifts into cells for a list of rewards. GiftCell converts one entry of
 * the gift table, while GiftContents joins the separate lists of a message into a single one, kind
 * after kind, in a fixed order. Both use petCell, since a pet's cell carries another id than the
 * gift does.
 */
#include "Classes/UI/Reward/GiftContents.h"

#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Net/NetCenter/ItemGift.h"

// The cell gets the id of the pet's hero, by which the details and the lights look it up. A pet
// without a row or without a hero gives id 0, and the count is kept.
static T_ItemCustomData petCell(u16 pet, i32 count) {
    const T_PetInfo* info = StaticDB::GetPetInfo(pet);
    return {.id = info && info->hero ? info->hero->Id : 0u, .count = count, .kind = ItemCell_Pet};
}

T_ItemCustomData GiftCell(const T_GiftItem& content) {
    constexpr std::pair<E_GiftKind, ItemCellKind> Cells[] = {
        {GiftKind_Hero, ItemCell_Hero},     {GiftKind_Item, ItemCell_Item},
        {GiftKind_PetEgg, ItemCell_PetEgg}, {GiftKind_HeroSoul, ItemCell_HeroSoul},
        {GiftKind_Equip, ItemCell_Equip},   {GiftKind_HolyChip, ItemCell_HolyChip},
        {GiftKind_Holy, ItemCell_Holy}};
    // Pets come before the table below, because their id has to be translated as well as their
    // kind.
    if (content.kind == GiftKind_Pet) return petCell(content.id, content.count);
    for (const auto& [kind, cell] : Cells)
        if (kind == content.kind) return {.id = content.id, .count = content.count, .kind = cell};
    // A kind that isn't in the table counts as a resource. Its type is derived from the kind
    // alone, and content.id plays no part.
    return {.id = ItemGiftTypeChangeResType(content.kind), .count = content.count, .kind = ItemCell_Res};
}

std::vector<T_ItemCustomData> GiftContents(const MSG_RESP_GETITEM_GIFT& message) {
    std::vector<T_ItemCustomData> all;
    const auto add = [&](i32 kind, u32 id, i32 count) { all.push_back({.id = id, .count = count, .kind = kind}); };
    for (const ItemInfo& item : message.items()) add(ItemCell_Item, item.id, item.count);
    // Heroes, like the equipment below, come without a count: each entry becomes a cell of its own
    // with count 1, so two equal heroes give two cells.
    for (const MSG_RESP_HEROINFO_TEMPEX& hero : message.heroes()) add(ItemCell_Hero, hero.baseId, 1);
    for (const auto& resource : message.resources()) {
        const u16 type = ItemGiftTypeChangeResType(resource.type);
        // A resource type that has no translation yields 0 and is shown as money.
        add(ItemCell_Res, type ? type : u16{ResourceType::Money}, resource.amount);
    }
    for (const ItemInfo& egg : message.eggs()) add(ItemCell_PetEgg, egg.id, egg.count);
    for (const ItemInfo& soul : message.souls()) add(ItemCell_HeroSoul, soul.id, soul.count);
    for (const ItemInfo& pet : message.pets()) all.push_back(petCell(pet.id, pet.count));
    for (u16 piece : message.equipment()) add(ItemCell_Equip, piece, 1);
    for (const ItemInfo& chip : message.holyChips()) add(ItemCell_HolyChip, chip.id, chip.count);
    for (const ItemInfo& holy : message.holies()) add(ItemCell_Holy, holy.id, holy.count);
    return all;
}
