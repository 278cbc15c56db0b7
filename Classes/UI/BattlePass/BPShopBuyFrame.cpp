/*
 * Lets the player pick a number of one kind of goods and carries that choice through to the
 * request. Show keeps the goods in m_goods; _initData starts the count at 1 and has _refresh bring
 * in the shop's present values, bound the picker and show the price. The picker's callback keeps
 * m_count and the shown price in step. _buy closes the window and passes the totals on for
 * confirmation, after which RequestBuy still reads m_goods and m_count, so both must keep their
 * values after closing.
 */
#include "Classes/UI/BattlePass/BPShopBuyFrame.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Gift.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ItemHandler.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "uitoolkit/D_Label.h"

void BPShopBuyFrame::Show(const BPShopItemInfo& goods) {
    m_goods = goods;
    AlertSimpleEmptyFrame::Show(true);
}

void BPShopBuyFrame::_initUI() {
    if (GetControl("CanvasInfo.ButtonClose")) Click("CanvasInfo.ButtonClose", [this] { Close(false); });
    Click("CanvasMain.ButtonBuy", &BPShopBuyFrame::_buy);
    Click("#View", [this] { ItemInfoPopFrame::m_pThis->Show(ItemInfoPop_Gift, m_goods.item, -1, {}); });
    Get<D_Label>("CanvasMain.LabelItemDes")->SetVerticalAlignment(Text_Top);
    auto* picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    picker->SetIsUseEditBox(true, 5);
    picker->SetCallback([this](int count) {
        m_count = count;
        _showPrice();
    });
}

// The smallest of up to four bounds. With a stack of 99 and 90 held, 9 more fit; 100 points at 20
// each pay for 5; a limit of 4 with 1 bought leaves 3, so the result is 3. A price or limit of
// zero sets no bound, which also avoids dividing by a zero price. The result is at least 1, so 1
// does not mean that one can be bought.
int BPShopBuyFrame::_most() const {
    const auto* item = StaticDB::GetItemDBInfo(m_goods.item);
    int most = item ? item->StackNum - CItemMgr::m_pThis->GetItemNumByID(m_goods.item) : 0;
    if (m_goods.points) most = std::min(most, my<Player_Wealth>()->GetBPShopIntegral() / m_goods.points);
    if (m_goods.diamonds) most = std::min(most, int(GetMainPlayer()->GetDiamond()) / m_goods.diamonds);
    if (m_goods.limit) most = std::min(most, m_goods.limit - m_goods.bought);
    return std::max(most, 1);
}

void BPShopBuyFrame::_initData() {
    constexpr int PassPoints = 187;
    Listen(ResourceChanged, [this](E_PlayerResType type) {  // others would scroll the description back to its top
        if (int(type) == PassPoints || int(type) == ResourceType::Diamonds) _refresh();
    });
    SetTitleId(Phrase::Buy);
    // Must come before _refresh, which hands m_count to the picker.
    m_count = 1;
    _refresh();
}

void BPShopBuyFrame::_refresh() {
    const auto& shop = Player_BattlePass::m_pThis->GetBPShopGoods();
    // Finds the goods again by key, as the number bought can have changed. The item and the limit
    // stay as Show got them, and goods that are not found keep all their values.
    if (const BPShopItemInfo* now = First(shop, &BPShopItemInfo::key, m_goods.key))
        m_goods = {m_goods.item, m_goods.limit, now->bought, now->kind, now->key, now->points, now->diamonds};
    if (const auto* item = StaticDB::GetItemDBInfo(m_goods.item)) {
        const T_GiftInfo* gift = CItemMgr::GetGiftInfo(item->GiftId);
        Visible("#View", gift && gift->IsViewable());
        Text("CanvasMain.LabelItemName", GetTextInfo(item->NameId));
        Text("CanvasMain.LabelItemNum", "%d/%d", CItemMgr::m_pThis->GetItemNumByID(m_goods.item), item->StackNum);
        if (D_Control* caption = GetControl("CanvasMain.LabelItemNumDes"))
            PlaceAfter(caption, Get("CanvasMain.LabelItemNum"), 10);
        ScrollText("CanvasMain.LabelItemDes", CItemMgr::GetItemDesc(m_goods.item, 1));
    }
    auto* cell = Get<D_ItemNewCanvas>("CanvasMain.ItemNewCanvas");
    cell->SetTypeResInfoBig({m_goods.kind, m_goods.item, 1});
    cell->ShowCountDown();
    // _most needs the m_goods renewed above, and its floor of 1 keeps the cast to u32 from
    // wrapping.
    m_count = int(Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas")->SetPicker(u32(_most()), u32(m_count), 1));
    _showPrice();
}

void BPShopBuyFrame::_showPrice() {
    Visible({{"#A_1", m_goods.points > 0}, {"#A_2", m_goods.diamonds > 0}});
    const int points = my<Player_Wealth>()->GetBPShopIntegral(), diamonds = int(GetMainPlayer()->GetDiamond());
    Price("#A_1.Num", m_goods.points * m_count, points);
    Price("#A_2.Num", m_goods.diamonds * m_count, diamonds);
    // Compares with the price of a single piece, whatever the count; _buy compares with the total.
    Grey("CanvasMain.ButtonBuy", points < m_goods.points || diamonds < m_goods.diamonds);
    if (GetControl("CanvasMain.Prices")) PlaceRow(Get<D_Canvas>("CanvasMain.Prices"), Gaps_Around);
}

void BPShopBuyFrame::_buy() {
    // Takes the count from the picker itself, before the window closes.
    m_count = int(Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas")->GetValue());
    Close(false);
    const bool canPay = my<Player_Wealth>()->GetBPShopIntegral() >= m_goods.points * m_count &&
                        int(GetMainPlayer()->GetDiamond()) >= m_goods.diamonds * m_count;
    if (Refuse(!canPay, Phrase::MoreThanHeld) || CItemMgr::m_pThis->CheckItemIsFull(m_goods.item, m_count)) return;
    ItemBatchSecondFrame::m_pThis->ComfireAllanceBuy(PropsShop_BattlePass, m_goods.points * m_count,
                                                     m_goods.diamonds * m_count, [this] { RequestBuy(); });
}

void BPShopBuyFrame::RequestBuy() {
    constexpr u8 PassShop = 4;
    RequestBuyShopItemPublic(m_goods.key, u16(m_count), PassShop);
}
