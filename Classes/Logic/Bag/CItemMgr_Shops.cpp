// The goods of the currency shops, and what the player has bought there.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"
#include "Classes/UI/Shop/ItemShopConsumptiveSub.h"
#include "Classes/UI/Shop/ItemShopMeritSub.h"
#include "Classes/UI/Shop/ItemShopReputationSub.h"
#include "Classes/UI/Shop/ItemShopVictorBadgeSub.h"
#include "Classes/UI/Shop/ShopFrame.h"

// These numbers go out with purchase requests and are compared with the shop in the answers, so
// they must not be renumbered on this side alone.
enum { PublicShop_Emblem = 1, PublicShop_Reputation = 2, PublicShop_Dice = 3, PublicShop_Fourth = 4 };

// ---- requests

void CItemMgr::ReqRefreshShopItem(PROPS_SHOP_TYPE shop) {
    // Other shops have no refresh, and asking for one does nothing.
    if (shop == PropsShop_Merit) RequestRefreshShopItem();
    if (shop == PropsShop_Score) RequestRefreshBest3ShopItem();
}

void CItemMgr::ReqBuyShopItem(PROPS_SHOP_TYPE shop, int goods, int count) {
    constexpr std::pair<PROPS_SHOP_TYPE, u8> Public[] = {{PropsShop_Emblem, PublicShop_Emblem},
                                                         {PropsShop_Reputation, PublicShop_Reputation},
                                                         {PropsShop_Dice, PublicShop_Dice}};
    // This request carries no count, so one call stands for one purchase.
    if (shop == PropsShop_Merit) return RequestBuyShopItem(u16(goods));
    if (shop == PropsShop_Score) return RequestBuyBest3ShopItem(u16(goods), u16(count));
    // A shop missing from the table sends nothing.
    for (const auto& [kind, number] : Public)
        if (kind == shop) RequestBuyShopItemPublic(u16(goods), u16(count), number);
}

// ---- the shelves

int CItemMgr::GetRefreshCreditNum(PROPS_SHOP_TYPE shop) const { return ValueOf(m_refreshes, shop); }
int CItemMgr::GetCashGoodBought(u16 id) const { return ValueOf(m_cashPurchases, id); }

// The emblem shelf comes from the static table, the others from the server's answers. The result
// is a copy, so changes to it don't reach m_shopItems.
std::vector<ShopItem> CItemMgr::GetShopItems(PROPS_SHOP_TYPE shop) const {
    return shop == PropsShop_Emblem ? StaticDB::GetEmblemItems() : ValueOf(m_shopItems, shop);
}

// Looks for the slot number stored in the item, not for its position in the list, and returns
// nothing if no item has it.
std::optional<ShopItem> CItemMgr::GetShopItemByIndex(PROPS_SHOP_TYPE shop, int slot) const {
    for (const ShopItem& item : GetShopItems(shop))
        if (item.slot == slot) return item;
    return {};
}

// Gives the slot of the first match, which GetShopItemByIndex accepts, or -1 if the item isn't on
// the shelf.
int CItemMgr::GetShopItemIndexByID(PROPS_SHOP_TYPE shop, u16 id) const {
    for (const ShopItem& item : GetShopItems(shop))
        if (item.item == id) return item.slot;
    return -1;
}

void CItemMgr::SetShopItemBought(PROPS_SHOP_TYPE shop, int slot) {
    for (ShopItem& item : m_shopItems[shop])
        if (item.slot == slot) item.bought = IsShopPropsNumLimit(shop);
    if (shop == PropsShop_Merit) ItemShopReputationSub::m_pThis->UpdatePlayReputation();
}

// The source of amount and price depends on the shop: score goods have a table, emblem goods have
// an amount of 1, and merit goods use the item's own row. Other shops, and goods not found, give
// an empty result.
std::optional<T_Goods_Info> CItemMgr::GetGoodsDBInfo(PROPS_SHOP_TYPE shop, u16 item) {
    if (shop == PropsShop_Score) return StaticDB::GetScoreGoods(item);
    if (shop == PropsShop_Emblem) {
        const T_Reputation_Good_Info* goods = GetEmblemGoodInfoByItemId(item);
        return goods ? std::optional(T_Goods_Info{1, goods->Value}) : std::nullopt;
    }
    const T_ItemInfo* row = shop == PropsShop_Merit ? GetItemDBInfo(item) : nullptr;
    return row ? std::optional(T_Goods_Info{u8(row->ShopNum), row->ShopValue}) : std::nullopt;
}

// A shop without an entry counts as limited, so SetShopItemBought marks its goods as bought.
bool CItemMgr::IsShopPropsNumLimit(PROPS_SHOP_TYPE shop) { return StaticDB::IsShopLimited(shop).value_or(true); }

const T_Reputation_Good_Info* CItemMgr::GetEmblemGoodInfoByItemId(u16 item) {
    for (const T_Reputation_Good_Info& goods : StaticDB::GetEmblemGoods())
        if (goods.ItemID.id == item) return &goods;
    return nullptr;
}

const T_Reputation_Good_Info* CItemMgr::GetReputationGoodsDBInfoByItem(u16 item) {
    // The kind is compared too, because an id alone could also belong to goods that aren't items.
    for (const T_Reputation_Good_Info& goods : StaticDB::GetReputationGoods())
        if (goods.ItemID.kind == GoodsKind::Item && goods.ItemID.id == item) return &goods;
    return nullptr;
}

const T_Consortia_Good_Info* CItemMgr::GetConsortiaGoodInfo(u16 id) {
    const auto& goods = StaticDB::GetConsortiaGoods();
    return Find(goods, id);
}

// ---- purchases

int CItemMgr::GetReputationItemByID(u32 goods) const { return ValueOf(m_reputationPurchases, goods); }
int CItemMgr::GetEmblemItemByID(u32 goods) const { return ValueOf(m_emblemPurchases, goods); }

void CItemMgr::_sortDBEmblemByResp() {
    // Filled once, with pointers into the static table, so its rows must stay where they are.
    if (m_emblemGoods.empty())
        for (const T_Reputation_Good_Info& goods : StaticDB::GetEmblemGoods()) m_emblemGoods.push_back(&goods);
    // Moves sold-out goods behind the others; a LimitNum of 0 means no limit. It starts from the
    // present order, not the table's: if B of A, B, C sells out, the list becomes A, C, B, and
    // when A follows, C, A, B.
    std::ranges::stable_partition(m_emblemGoods, [this](const T_Reputation_Good_Info* goods) {
        return !goods->LimitNum || GetEmblemItemByID(goods->ID) < goods->LimitNum;
    });
}

// Sorts on the first call only; later the answers below keep the order current. The caller gets a
// reference to the list itself, so a purchase can reorder it while it is being used.
const std::vector<const T_Reputation_Good_Info*>& CItemMgr::GetEmblemShopInfo() {
    if (m_emblemGoods.empty()) _sortDBEmblemByResp();
    return m_emblemGoods;
}

// ---- answers

static std::vector<ShopItem> shelfOf(const RecordList<ShopItem>& goods) {
    // Copies the records, so the shelf doesn't depend on the message.
    std::vector<ShopItem> shelf;
    for (const ShopItem& item : goods) shelf.push_back(item);
    return shelf;
}

void CItemMgr::RespShopItemInfo(const MSG_RESP_SHOPITEMINFO* message) {
    // Both shelves are replaced as a whole, before the two frames are told to update.
    m_shopItems[PropsShop_Merit] = shelfOf(message->goods());
    m_shopItems[PropsShop_Score] = shelfOf(message->scoreGoods());
    m_refreshes[PropsShop_Merit] = message->refreshes;
    ItemShopReputationSub::m_pThis->UpdatePlayReputation();
    ItemShopConsumptiveSub::m_pThis->UpdatePlayReputation();
}

void CItemMgr::RespShopEmblemInfo(const MSG_RESP_SHOP_REPUTATION_INFO* message) {
    // The units here are totals, so they are assigned and not added. The goods are sorted
    // afterwards, as some may now have reached their limit.
    for (const ReputationShopData& purchase : message->purchases()) m_emblemPurchases[purchase.goods] = purchase.units;
    _sortDBEmblemByResp();
}

void CItemMgr::RespShopReputationInfo(const MSG_RESP_SHOP_REPUTATION_INFO* message) {
    // Cleared first, so that goods missing from the message count as not bought.
    m_reputationPurchases.clear();
    for (const ReputationShopData& purchase : message->purchases())
        m_reputationPurchases[purchase.goods] = purchase.units;
}

void CItemMgr::RespBuyShopItemEx(const MSG_RESP_BUY_SHOPITEMEX* message) {
    // A refused purchase leaves the recorded number unchanged.
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    SetCashGoodInfo(message->goods, message->bought);
    if (message->goods == ItemId_Horn) ShopFrame::m_pThis->RespBuyShopItemEx(ItemId_Horn);
}

static void buyDice(const MSG_RESP_BUY_SHOP_ITEM_PUBLIC& purchase) {
    constexpr int Exchange = 1, Bought = 34565;
    const T_PandoraStoreItem* goods = StaticDB::GetPandoraStoreItem(purchase.goods);
    // Unknown goods end here, without a message or a change to the recorded number.
    if (!goods) return;
    ShowMsg(goods->Storetype == Exchange ? Phrase::Exchanged : Bought);
    Player_Pandora::m_pThis->SetShopNum(purchase.goods, purchase.units);
    PandoraStoreFrame::m_pThis->Refresh();
}

void CItemMgr::RespBuyShopItemPublic(const MSG_RESP_BUY_SHOP_ITEM_PUBLIC* message) {
    enum { Bought = 0, TooDear = 3 };
    // A successful dice purchase leaves early because buyDice shows its own text; going on would
    // show a second one. A failed one continues to the messages below.
    if (message->result == Bought && message->shop == PublicShop_Dice) return buyDice(*message);
    ToastFor(message->result, {{Bought, 115125}, {TooDear, Phrase::MoreThanHeld}});
    if (message->result != Bought) return;
    if (message->shop == PublicShop_Emblem) {
        // Adds to the record, since the units are taken as those of this purchase, unlike the
        // totals in RespShopEmblemInfo. Goods bought for the first time start from 0.
        m_emblemPurchases[message->goods] += message->units;
        // Must follow the new count, which may have sold the goods out, and precede the frame's
        // update, so that the list is already in order.
        _sortDBEmblemByResp();
        ItemShopVictorBadgeSub::m_pThis->UpdatePlayReputation();
    } else if (message->shop == PublicShop_Reputation) {
        m_reputationPurchases[message->goods] += message->units;
        ItemShopMeritSub::m_pThis->UpdatePlayReputation();
        NC::Notify(ResourceChanged, E_PlayerResType(56));
    } else if (message->shop == PublicShop_Fourth) {
        // These purchases are kept by Player_BattlePass, not in this class's own records.
        Player_BattlePass::m_pThis->AddShopPurchase(message->goods, message->units);
    }
}
