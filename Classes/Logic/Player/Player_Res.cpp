/*
 * Answers how much of a resource the player holds, whether more fits and whether a price can be
 * paid. Tables of PlayerResource rows register themselves at start-up, and resourceOf finds the
 * row whose rules say whether to use its own getters, no limit, or the general store in
 * Player_Wealth. Functions for rewards first translate the reward's kind with
 * RewardTypeChangeResType, after setting apart kinds with stores of their own, such as items. The
 * last part finds items that can supply what is missing and opens the window that offers them.
 */
#include "Classes/Logic/Player/Player_Res.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Payment/PayInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Payment/PayType.h"
#include "Classes/UI/Shop/SupplyResFrame.h"

namespace {

constexpr u32 Unlimited = UINT32_MAX;

// Calls a getter of the signed-in player.
template <auto Getter>
i64 of() {
    // Turns a member function into a plain one that a table row can store. The player is looked up
    // at each call, not when the table is built.
    return (my<Player>()->*Getter)();
}

using enum PlayerResource::Rule;

template <i64 Amount>
constexpr auto upTo = PlayerResource::UpTo<Amount>;

// Resources that belong to no feature
// clang-format off
const PlayerResources s_common({
    {.type = 1,   .held = of<&PlayerBase::GetMoney>, .cap = of<&PlayerBase::GetMaxMoney>},
    {.type = 2,   .held = of<&PlayerBase::GetCrystal>, .cap = of<&PlayerBase::GetMaxCrystal>},
    {.type = 3,   .held = of<&PlayerBase::GetCredit>, .full = Free, .room = Free},
    {.type = 4,   .held = of<&PlayerBase::GetHonorPoint>},
    {.type = 5,   .held = of<&PlayerBase::GetHeroClip>, .full = Free, .room = Free},
    {.type = 6,   .held = of<&Player::GetMeritWealth>, .cap = upTo<5'000'000>},
    {.type = 7,   .held = of<&Player::GetBlueEssence>},
    {.type = 8,   .held = of<&Player::GetRedEssence>},
    {.type = 9,   .held = of<&Player::GetConsumptiveScore>, .cap = upTo<10'000'000>},
    {.type = 13,  .held = of<&PlayerBase::GetDungensStarSum>, .full = Free, .room = Other, .pay = Other},
    {.type = 19,  .held = of<&Player::GetConsortiaWealth>, .full = Free, .room = Other, .pay = Other},
    {.type = 51,  .held = of<&Player::GetGuildIntegral>, .full = Free, .room = Free},
    {.type = 55,  .held = of<&Player::GetVictoryBadge>, .room = Other, .pay = Other},
    {.type = 56,  .held = of<&Player::GetReputation>},
    {.type = 136, .held = of<&Player::GetRunesMoney>, .full = Free, .room = Other, .pay = Other},
    {.type = 141, .held = of<&Player::GetSnatchGiftChip>, .full = Other, .room = Other, .pay = Other},
    {.type = 142, .held = of<&PlayerBase::GetDiamond>, .full = Free, .room = Other},
});
// clang-format on

const PlayerResource& resourceOf(u16 type) {
    // Stands in for types without a row, so callers needn't test for null: its three rules all
    // lead to Player_Wealth.
    static const PlayerResource other{.type = 0, .full = Other, .room = Other, .pay = Other};
    const PlayerResource* found = Find(PlayerResources::All(), type);
    return found ? *found : other;
}

i64 otherHeld(u16 type) { return my<Player_Wealth>()->GetOtherResNum(type); }
bool isOther(u16 type) { return my<Player_Wealth>()->HasOtherRes(type); }
constexpr i64 OtherCap = 65'000;

// Relies on the order of the kinds: those numbered from HeroSoul to Pet are beings, not amounts of
// a resource.
bool isBeing(int rewardType) { return rewardType >= GoodsKind::HeroSoul && rewardType <= GoodsKind::Pet; }

}  // namespace

static auto& registered() {
    // The map is made at first use, because tables in other source files may register before this
    // file's own statics are set up.
    static std::map<u16, PlayerResource> all;
    return all;
}
PlayerResources::PlayerResources(std::initializer_list<PlayerResource> resources) {
    // emplace keeps the first row for a type; a later table can't replace it.
    for (const PlayerResource& resource : resources) registered().emplace(resource.type, resource);
}
const std::map<u16, PlayerResource>& PlayerResources::All() { return registered(); }

std::string GetResIco(u16 type) {
    const auto* row = StaticDB::GetPlayerResInfo(type);
    return row ? row->Icon : "";
}

// ---- functions that take the player's resource type

static i64 itemsGive(u16 type) {
    // The same number that GetItemTypeFromResType returns if no item supplies the resource. 0
    // can't serve for this, as it is a valid item type there.
    constexpr enumITEM_TYPE NoItem{999999};
    constexpr u16 SoulArmsPoints = 11;
    const enumITEM_TYPE supplier = Player_Res::GetItemTypeFromResType(type);
    if (supplier == NoItem) return 0;
    std::vector<ItemInfo> items;
    CItemMgr::m_pThis->GetItemByItemType(supplier, items);
    i64 sum = 0;
    for (const ItemInfo& item : items) {
        const i64 value = StaticDB::GetItemDBInfo(item.id)->Data;
        const int book = type == SoulArmsPoints ? StaticDB::GetSoulArmsBook() : 1;
        // The division comes first, so each item gives whole points: with Data 25 and a book of
        // 10, three items give 3 * 2 = 6, not 7. A book of 0 is skipped to avoid dividing by zero.
        if (book) sum += item.count * (value / book);
    }
    return sum;
}

i64 GetResNumByResType(u16 type, bool withItems) {
    const PlayerResource& resource = resourceOf(type);
    // A row without a getter falls back to Player_Wealth, as a type without a row does.
    return (resource.held ? resource.held() : otherHeld(type)) + (withItems ? itemsGive(type) : 0);
}

bool IsPlayerResFull(u16 type, u32 amount) {
    const PlayerResource& resource = resourceOf(type);
    // An amount of 0 is taken as 1 and so asks whether anything more fits. Merit (type 6) at its
    // cap of 5,000,000 is full, at 4,999,999 it isn't.
    const i64 added = std::max<u32>(amount, 1);
    switch (resource.full) {
        case Own:
            // Getter and cap are called without a test, so a row with the rule Own must have both.
            return resource.held() + added > resource.cap();
        case Free:
            return false;
        default:
            // The general store takes up to 65,000 of a type: with 64,990 held, 10 more fit and 11
            // don't.
            return !isOther(type) || otherHeld(type) + added > OtherCap;
    }
}

u32 GetPlayerResFullNum(u16 type) {
    const PlayerResource& resource = resourceOf(type);
    if (resource.room == Free || (resource.room == Other && !isOther(type))) return Unlimited;
    const i64 room = resource.room == Own ? resource.cap() - resource.held() : OtherCap - otherHeld(type);
    // A holding above its cap gives a negative room, which would become a huge number as u32. With
    // 65,200 of 65,000 held, the answer is 0.
    return static_cast<u32>(std::max<i64>(room, 0));
}

bool IsPlayerResEnough(u16 type, u32 amount) {
    const PlayerResource& resource = resourceOf(type);
    // Even an amount of 0 needs one unit in hand; callers that see 0 as free must test for it
    // themselves, as isShort does.
    const i64 needed = std::max<u32>(amount, 1);
    if (resource.pay == Own) return resource.held() >= needed;
    return !isOther(type) || otherHeld(type) >= needed;
}

// ---- functions that take the type of rewards

i64 GetResNum(int rewardType, int id) {
    // Items and dice are counted by id in their own stores. Beings have no amount and give 0, as
    // does a kind that matches no resource.
    if (rewardType == GoodsKind::Item) return CItemMgr::m_pThis->GetItemNumByID(id);
    if (rewardType == GoodsKind::FateDie) return Player_Pandora::m_pThis->GetDicNum(id);
    const u16 type = isBeing(rewardType) ? 0 : RewardTypeChangeResType(rewardType);
    return type ? GetResNumByResType(type, false) : 0;
}

i64 GetResNumByRewardType(const TypeResInfoBig& reward) { return GetResNum(reward.kind, reward.id); }

bool IsPlayerTypeResEnough(const TypeResInfoBig* cost) {
    // A missing cost and a being both count as not affordable.
    if (!cost || isBeing(cost->kind)) return false;
    if (cost->kind == GoodsKind::Item) return CItemMgr::m_pThis->GetItemNumByID(cost->id) >= cost->amount;
    if (cost->kind == GoodsKind::RelicChip || cost->kind == GoodsKind::Relic) {
        // Relics and their chips are both paid from the amount in the relic's record; without a
        // record they can't be paid.
        const auto* holy = Player_Holy::m_pThis->GetHeroHolyData(cost->id);
        return holy && holy->amount >= static_cast<u32>(cost->amount);
    }
    const u16 type = RewardTypeChangeResType(cost->kind);
    // A kind that translates to no resource can't be paid.
    return type && IsPlayerResEnough(type, cost->amount);
}

bool IsPlayerTypeResEnough(const TypeResInfo* cost) {
    if (!cost) return false;
    const TypeResInfoBig big{static_cast<u16>(cost->kind), static_cast<u16>(cost->id), cost->amount};
    return IsPlayerTypeResEnough(&big);
}

bool IsPlayerRewardTypeResFull(u8 rewardType, u32 amount) {
    // Items are left to the bag's own check in IsPlayerRewardTypeResAndItemFull, and beings fill
    // no store.
    if (rewardType == GoodsKind::Item || isBeing(rewardType)) return false;
    const u16 type = RewardTypeChangeResType(rewardType);
    return type && IsPlayerResFull(type, amount);
}

// Only the common resources count in a list of rewards.
static bool isCommon(int rewardType) {
    constexpr int common[] = {1, 2, 3, 4, 6, 7, 8, 9, 10, 14, 17};
    return std::ranges::count(common, rewardType);
}

bool IsPlayerRewardTypeResFull(const std::vector<TypeResInfoBig>& rewards) {
    const bool full = std::ranges::any_of(rewards, [](const TypeResInfoBig& reward) {
        // isCommon goes first and lets nothing above 17 through, so the cast to u8 loses nothing.
        return isCommon(reward.kind) && IsPlayerRewardTypeResFull(static_cast<u8>(reward.kind), reward.amount);
    });
    if (full) ShowMsg(Phrase::StoresFull);
    return full;
}

bool IsPlayerRewardTypeResAndItemFull(const std::vector<TypeResInfoBig>& rewards) {
    // The stores are checked first and end the function, so the player sees one message, not a
    // second about the bag.
    if (IsPlayerRewardTypeResFull(rewards)) return true;
    std::vector<ItemInfo> items;
    for (const TypeResInfoBig& reward : rewards)
        if (reward.kind == GoodsKind::Item) items.push_back({reward.id, static_cast<u16>(reward.amount)});
    // The items are checked as one batch because they share the bag's space: each could fit alone
    // and the whole still not.
    const ADDITEM_ERROR error = CItemMgr::m_pThis->CheckAddBunchItemToBagValid(items);
    if (error) CItemMgr::m_pThis->ShowAddItemErrorTip(error, nullptr, false);
    return error;
}

// ---- from one numbering to another

namespace {

// What tables and messages call a resource; 0: nothing.
struct Numbers {
    u16 resource;
    int reward, gift = 0, code = 0, index = 0, popUp = 0;
};
// A column that is left out is 0, which means that this numbering doesn't know the resource: {51,
// 14} can be found by reward 14 but not by gift, code, index or pop-up.
constexpr Numbers Numberings[] = {
    {ResourceType::Money, GoodsKind::Money, 1, 1, 1, 1},
    {ResourceType::Crystal, GoodsKind::Crystal, 2, 2, 2, 2},
    {ResourceType::Honour, GoodsKind::Honour, 3, 3, 3, 3},
    {ResourceType::HeroClips, GoodsKind::HeroClips, 4, 4, 4, 4},
    {ResourceType::Merit, GoodsKind::Merit, 7, 5, 5, 7},
    {ResourceType::BlueEssence, GoodsKind::BlueEssence, 8, 6, 6, 8},
    {ResourceType::RedEssence, GoodsKind::RedEssence, 9, 7, 7, 9},
    {9, 9, 11, 8, 8, 11},
    {ResourceType::Credit, GoodsKind::Credit, 16, 10, 10, 16},
    {ResourceType::Reputation, GoodsKind::Reputation, 15, 17},
    {ResourceType::RuneMoney, GoodsKind::RuneMoney},
    {ResourceType::Diamonds, GoodsKind::Diamonds},
    {23, 0, 10},
    {1063, 0, 20},
    {51, 14},
    {55, 15},
    {138, 21},
    {140, 24},
    {19, 25},
    {141, 26},
    {155, 28},
    {158, 30},
    {159, 31},
    {171, 32},
    {172, 33},
    {170, 34},
    {169, 35},
    {224, 59},
};

int resourceBy(int Numbers::*numbering, int number, int none) {
    // 0 is turned away before the search, because it would match the first row that leaves the
    // column empty. For example, gift 11 finds the row of resource 9.
    const auto* found = number ? std::ranges::find(Numberings, number, numbering) : std::end(Numberings);
    return found == std::end(Numberings) ? none : found->resource;
}

struct Pair {
    int from, to;
};

template <size_t N>
int mapped(const Pair (&pairs)[N], int from, int none) {
    const auto* found = std::ranges::find(pairs, from, &Pair::from);
    return found == std::end(pairs) ? none : found->to;
}

}  // namespace

u16 RewardTypeChangeResType(int rewardType) {
    // The registered rows come before the list above. Reward 0 skips them, since it can't tell a
    // row apart.
    for (const auto& [type, resource] : PlayerResources::All())
        if (rewardType && resource.reward == rewardType) return type;
    // A kind that neither source lists is moved up by 1000 and accepted if the resource table has
    // such a row: an unlisted 40 becomes 1040, or 0 without the row.
    const int type = resourceBy(&Numbers::reward, rewardType, rewardType + 1000);
    return type < 1000 || StaticDB::GetPlayerResInfo(type) ? type : 0;
}

u16 ItemGiftTypeChangeResType(int giftType) { return resourceBy(&Numbers::gift, giftType, 0); }
u16 GetChangeResType(int code) { return resourceBy(&Numbers::code, code, 0); }
// This and the next conversion fall back to type 1, the player's money, whereas the two above give
// 0 for an unknown number.
u16 Player_Res::ConvertResourcesItem2PlayerResType(int index) { return resourceBy(&Numbers::index, index, 1); }
u16 Player_Res::ConvertPopFrameType2PlayerResType(int kind) { return resourceBy(&Numbers::popUp, kind, 1); }

static bool isShort(const Player_Res::ResItem& need) {
    // The amount must be positive before the cast: a negative one would turn into a huge u32, and
    // 0 would be raised to 1.
    return need.amount > 0 && !IsPlayerResEnough(u16(need.type), u32(need.amount));
}

static bool canBeSupplied(const Player_Res::ResItem& need) {
    std::vector<ItemInfo> items;
    CItemMgr::m_pThis->GetItemByItemType(Player_Res::GetItemTypeFromResType(u16(need.type)), items);
    // CheckUseItemValid gives 0 for a usable item. One such item is enough; whether the items
    // cover the whole shortage isn't tested.
    return std::ranges::any_of(items,
                               [](const ItemInfo& item) { return !CItemMgr::m_pThis->CheckUseItemValid(item.id); });
}

bool Player_Res::IsOwnResItem(const std::vector<ResItem>& needs) {
    return std::ranges::any_of(needs, [](const ResItem& need) { return isShort(need) && canBeSupplied(need); });
}

bool Player_Res::AlertSupplyWithItem(const std::vector<ResItem>& needs, BaseFrame* owner) {
    const bool canOffer = IsOwnResItem(needs);
    // One need that can be supplied opens the window, but it gets the whole list, including needs
    // already met.
    if (canOffer) SupplyResFrame::m_pThis->Show(needs, owner);
    return canOffer;
}

// Missing coins and crystal can also be bought for starlight.
bool Player_Res::AlertSupplyWithItemToType(const std::vector<ResItem>& needs, E_PayAlertType alert,
                                           const std::vector<int>& order, BaseFrame* owner) {
    const bool canOffer = std::ranges::any_of(needs, [](const ResItem& need) {
        // Dungeon stars are compared directly and offered whenever they are short, with no look at
        // items in the bag.
        if (need.type == ResourceType::DungeonStars) return GetMainPlayer()->GetDungensStarSum() < need.amount;
        return isShort(need) && (need.type == Pay_Money || need.type == Pay_Crystal || canBeSupplied(need));
    });
    if (canOffer) SupplyResFrame::m_pThis->Show(needs, owner, alert, order);
    return canOffer;
}

bool Player_Res::AlertSupplyWithPayInfo(const PayInfo& price, const std::vector<int>& order, BaseFrame* owner) {
    // Links price types to resource types, for example price type 6 to resource 4. Other types
    // give 0, and no window opens.
    constexpr Pair pairs[] = {{1, 1}, {2, 2}, {5, 5}, {6, 4}};
    const int resource = mapped(pairs, price.type, 0);
    // A negative remain marks the shortage. The full amount is passed on, not the missing part,
    // because the call below compares it with the holding again: a price of 300 with remain -50
    // asks for 300.
    const bool isShort = price.amount >= 1 && price.remain < 0 && price.exchange >= 1;
    return resource && isShort &&
           AlertSupplyWithItemToType({{resource, price.amount}}, PayAlert_CreateBuilding, order, owner);
}

enumITEM_TYPE Player_Res::GetItemTypeFromResType(u16 type) {
    // Used if the resource's row names no item. Types 11 and 26 map to item type 0, so 0 is a real
    // answer here and 999999 means that there is none.
    constexpr Pair pairs[] = {{1, 4},  {2, 5}, {3, 7},  {4, 3},  {5, 2},    {6, 6},    {7, 60},
                              {8, 61}, {9, 8}, {11, 0}, {26, 0}, {56, 114}, {136, 116}};
    if (const int item = resourceOf(type).item) return enumITEM_TYPE(item);
    return enumITEM_TYPE(mapped(pairs, type, 999999));
}
