// What festivals take and give in exchanges.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Pet.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroChips.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ItemHandler.h"

// Amounts are i32 and can't exceed this, so a reward with this much room is never refused.
constexpr i64 Unlimited = INT32_MAX;

// What the server tells of an item replaces what a refused exchange would give back.
PlayerFestival::PlayerFestival() {
    // The server's count already includes whatever a pending exchange did, so giving back that
    // item later would count it twice. Changes made by _add are left out: if two exchanges each
    // take 5 of an item, the second would otherwise erase the 5 noted for the first.
    NC::AddListener(ItemChanged, this, [this](u16 item) {
        if (m_isAdding) return;
        for (auto& taken : m_taken) taken.erase(item);
    });
}

// ---- offers

std::optional<FestivalOffer> PlayerFestival::GetFestivalExchange(int festival, u16 offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = IsOpen() ? GetFestivalInfo(festival) : nullptr;
    if (info)
        for (const FestivalOffer one : info->offers())
            if (one.id == offer) return one;
    return {};
}

// An offer not yet used and one that can't be found both give 0.
int PlayerFestival::GetFestivalExchangeNum(int festival, u16 offer) const {
    const MSG_RESP_FESTIVAL_INFO* info = IsOpen() ? GetFestivalInfo(festival) : nullptr;
    if (info)
        for (const FestivalCount count : info->taken())
            if (count.offer == offer) return count.times;
    return 0;
}

bool PlayerFestival::IsFestivalItemValid(int item) const {
    // Festivals that take heroes are passed over, even if an offer there names the item as a cost.
    for (const MSG_RESP_FESTIVAL_INFO* info : GetOpen())
        for (const FestivalOffer offer : info->offers())
            for (const TypeResInfoBig& cost : offer.Costs(false))
                if (!info->TakesHeroes() && cost.kind == GoodsKind::Item && cost.id == item) return true;
    return false;
}

// ---- what the player has, and has room for

i64 PlayerFestival::GetFestivalResNum(const TypeResInfoBig& goods) {
    return goods.kind == GoodsKind::HeroSoul ? my<Player_HeroChips>()->GetHeroManualChip(goods.id)
                                             : GetResNumByRewardType(goods);
}

// Follows the id to the pet's mark, to the player's pet and to its cards; a gap anywhere means 0
// cards.
static i64 cardsOfPet(u16 id) {
    const T_PetInfo* info = StaticDB::GetPetInfo(id);
    const Hero* pet = info ? GetMainPlayer()->GetPetDateByMarkId(info->Mark) : nullptr;
    const auto* held = pet ? GetMainPlayer()->GetPetInfoById(pet->baseId) : nullptr;
    return held ? held->cards : 0;
}

// 0 says that the goods aren't a plain resource, and callers then measure the room in another way.
static u16 resourceOf(const TypeResInfoBig& goods) {
    constexpr int Others[] = {GoodsKind::Item, GoodsKind::HeroSoul, GoodsKind::Hero, GoodsKind::Pet,
                              GoodsKind::Equipment};
    return std::ranges::count(Others, int{goods.kind}) ? 0 : RewardTypeChangeResType(goods.kind);
}

i64 PlayerFestival::GetRoom(const TypeResInfoBig& reward) {
    constexpr i64 MostCards = 50'000;
    // Never below 0: 50,300 cards held against 50,000 leave room for 0, not -300.
    const auto upTo = [](i64 most, i64 held) { return std::max<i64>(most - held, 0); };
    if (reward.kind == GoodsKind::Item) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.id);
        return item ? upTo(item->StackNum, GetFestivalResNum(reward)) : Unlimited;
    }
    if (reward.kind == GoodsKind::HeroSoul) return upTo(MostCards, GetFestivalResNum(reward));
    if (reward.kind == GoodsKind::Pet) return upTo(MostCards, cardsOfPet(reward.id));
    // The number is already the free room, so nothing is subtracted and upTo only keeps it from
    // being negative.
    if (reward.kind == GoodsKind::Equipment) return upTo(my<Player_Equipment>()->GetEquipmentRoom(), 0);
    const u16 type = resourceOf(reward);
    return type ? GetPlayerResFullNum(type) : Unlimited;
}

bool PlayerFestival::HasRoom(const std::vector<TypeResInfoBig>& rewards, int full) {
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards) {
        if (reward.kind == GoodsKind::Item) {
            // Items are collected and checked together at the end, since they share one bag and
            // might fit singly but not as a bunch. The count is cut to 65,535 to fit its u16.
            items.push_back({reward.id, u16(std::min<i32>(reward.amount, UINT16_MAX))});
            continue;
        }
        const bool isCards = reward.kind == GoodsKind::HeroSoul || reward.kind == GoodsKind::Pet;
        const int text = isCards                               ? Phrase::StoresFull
                         : reward.kind == GoodsKind::Equipment ? Phrase::NoEquipRoom
                                                               : full;
        const u16 type = resourceOf(reward);
        const bool isFull = type ? IsPlayerResFull(type, reward.amount) : GetRoom(reward) < reward.amount;
        // Stops at the first reward without room, so the player gets one message and not several.
        if (Refuse(isFull, text)) return false;
    }
    const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items);
    if (error) CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    return !error;
}

// ---- an exchange

bool PlayerFestival::MyRequestFestivalExchange(int festival, u16 id, u16 times, const std::vector<i32>& heroes) {
    const std::optional<FestivalOffer> offer = GetFestivalExchange(festival, id);
    if (!offer || !times) return false;
    // A limit of 0 means none. With a limit of 5 and 3 exchanges made, 2 more pass and 3 more are
    // refused.
    if (offer->limit && GetFestivalExchangeNum(festival, id) + times > offer->limit) return false;
    std::vector<TypeResInfoBig> costs = offer->Costs(GetFestivalInfo(festival)->TakesHeroes());
    std::vector<TypeResInfoBig> rewards = offer->Rewards();
    // Multiplied as i64 and then cut: 100,000 times 30,000 would overflow an i32, and becomes
    // 2,147,483,647.
    for (auto* goods : {&costs, &rewards})
        for (TypeResInfoBig& one : *goods) one.amount = i32(std::min<i64>(i64{one.amount} * times, INT32_MAX));
    if (!std::ranges::all_of(costs, IsEnoughCoin) || !HasRoom(rewards, Phrase::StoresFull)) return false;
    // Nothing has been taken up to here, so a request that can't be sent leaves the bag as it was.
    if (!RequestFestivalExchange(festival, id, times, heroes)) return false;
    // Only items are taken ahead of the answer. The map adds up an item that is named in several
    // costs.
    std::map<u16, int> taken;
    for (const TypeResInfoBig& cost : costs)
        if (cost.kind == GoodsKind::Item) taken[cost.id] += cost.amount;
    for (const auto& [item, count] : taken) _add(item, -count);
    // Pushed even when it's empty, as with costs in resources alone: each answer removes one
    // entry, and a missing one would shift all later refunds.
    m_taken.push_back(std::move(taken));
    return true;
}

void PlayerFestival::_add(u16 item, int count) {
    MSG_RESP_UPDATE_ITEM update{};
    update.item = item;
    // UpdateOneItem gets the new total and not the difference, kept within u16: 65,000 held and
    // 1,000 more give 65,535.
    update.count = u16(std::clamp(CItemMgr::m_pThis->GetItemNumByID(item) + count, 0, int{UINT16_MAX}));
    // Tells the listener from the constructor that this change is our own and not the server's.
    m_isAdding = true;
    CItemMgr::m_pThis->UpdateOneItem(&update, true);
    m_isAdding = false;
}
