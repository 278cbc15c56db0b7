/*
 * Runs a store page around two pieces of state: the chosen goods and a verdict on them. Choosing
 * goods fills the details and judges them; the verdict then limits the number picker, greys the
 * button and colours the total. Changes in resources, items or the Pandora data lead to a new
 * verdict through _checkAgain, which keeps the picked number. A press on the button goes to
 * _refuse or _order according to the stored verdict, and derived pages change these steps by
 * overriding the virtual methods.
 */
#include "Classes/UI/Event/FateDice/PandoraStorePage.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Bag/ItemBatchSecondFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "engine/Files.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

constexpr i64 MostAtOnce = 65'000;  // a purchase's count has sixteen bits
constexpr const char *Details = "CanvasMain.R", *Picker = "#NP";

static int boughtOf(const T_PandoraStoreItem& goods) { return Player_Pandora::m_pThis->GetShopDiceNum(goods.ID); }
static i64 heldOf(const T_PandoraStoreItem& goods) { return GetResNumByRewardType(goods.GetGoods()); }

void PandoraStorePage::_beginUI() {
    BaseSubFrame::_beginUI();
    Click("#ImageMoney", &PandoraStorePage::_IconClick);
    Click("#Btn", &PandoraStorePage::_buy);
    auto* picker = Get<D_NumPickerCanvas>(Picker);
    constexpr const char* Ground = "ui/res/Pand/Buy_01.png";  // some contents have it
    if (picker->GetControl("ImageBg") && engine::Files::instance()->exists(Ground)) picker->Image("ImageBg", Ground);
    // A new number changes only the total; the verdict doesn't depend on it, so nothing is judged
    // again here.
    picker->SetCallback([this](int) { _refreshRes(); });
    m_list.OnClick(this, &PandoraStorePage::_choose);
    m_list.Bind(this, "CanvasMain.ListViewItems", &PandoraStorePage::_fillGoods);
}

u16 PandoraStorePage::_currency() const {
    const T_PandoraStoreSub* shop = StaticDB::GetPandoraStoreSub(m_shop);
    // 0 stands for a shop that isn't in the table or has no currency.
    return shop && shop->currency ? shop->currency->Id : 0;
}

void PandoraStorePage::_beginData() {
    BaseSubFrame::_beginData();
    Get<D_ResImage>("#ResImg")->SetResID(_currency());
    Get("#ImageMoney")->setTag(_currency());
    Listen({ResourceChanged, PandoraChanged, ItemChanged}, [this] { _checkAgain(); });
    Refresh(false);
}

void PandoraStorePage::Close(bool animated) {
    BaseSubFrame::Close(animated);
    // With no goods chosen, the next Refresh selects the first ones, even if it is asked to keep
    // the choice.
    m_goods = nullptr;
}

void PandoraStorePage::Refresh(bool keep) {
    if (!IsShow()) return;
    _refreshListViewItems(keep);
    _refreshSparInfo();
}

// ---- the goods

void PandoraStorePage::_refreshListViewItems(bool keep) {
    std::vector<const T_PandoraStoreItem*> all;
    if (const T_PandoraStoreSub* shop = StaticDB::GetPandoraStoreSub(m_shop))
        for (const T_PandoraStoreItem& goods : shop->items) all.push_back(&goods);
    // The list gets its data anew while m_goods stays as it is. Otherwise the first goods are
    // chosen, or none if the shop is empty.
    if (keep && m_goods) return m_list.BindItemDatas(all, true, 1, true);
    m_goods = all.empty() ? nullptr : all.front();
    m_list.BindAndSelect(std::move(all), 0);
}

void PandoraStorePage::_fillGoods(D_Canvas& cell, const T_PandoraStoreItem* goods) {
    constexpr int Many = 10'000;
    // A CeilingNumber of 0 means no limit; left has no meaning then, and its label is hidden
    // below. With a limit of 5 and 2 bought, the cell shows "3/5".
    const int bundle = goods->Bundlenumber, left = goods->CeilingNumber - boughtOf(*goods);
    const bool isLimited = goods->CeilingNumber != 0, isSoldOut = goods->CeilingNumber > 0 && left == 0;
    const bool hasBadge = goods->Itemtype == GoodsKind::Diamonds && bundle > 0;
    auto* item = cell.Get<D_ItemNewCanvas>("Item");
    // The cell shows the bundle in one place only: diamonds have it in the "Add" badge, other
    // goods on the item. A count of -1 is passed for a badge or a single piece.
    item->SetPandoraStoreItem(goods->ID, {.count = !hasBadge && bundle > 1 ? bundle : -1});
    item->SetClickEnabled(false);
    if (bundle >= Many) item->Text("LabelNum", SimplifyNumber(u32(bundle)));
    cell.SetGray(isSoldOut);
    cell.Visible(
        {{"Limit", !isLimited}, {"RNum", isLimited}, {"Add", hasBadge}, {"L", isSoldOut}, {"Res", !isSoldOut}});
    cell.Text("RNum", "%d/%d", left, goods->CeilingNumber);
    cell.Text("Add.Num", "%d", bundle);
    const TypeResInfoBig price = goods->GetPrice();
    cell.Get<D_ResImage>("Res.Img")->SetResInfo(&price);
    // Price compares the cost with what the player holds; the text that it writes is then replaced
    // by the shortened number.
    cell.Price("Res.Num", price.amount, GetResNumByRewardType(price));
    cell.Text("Res.Num", SimplifyNumber(u32(price.amount)));
    cell.Grey("CanvasSelected", false);
}

void PandoraStorePage::_choose(const T_PandoraStoreItem* goods) {
    m_goods = goods;
    PlayClickSound();
    _refreshSparInfo();
}

// ---- how many the player can have

int PandoraStorePage::_judgeOf(const T_PandoraStoreItem& goods) {
    const TypeResInfoBig price = goods.GetPrice();
    // Each limit can only lower the result. With 100 held at a price of 30, 3 can be paid for; a
    // limit of 5 with 3 bought leaves 2; a stack of 99 with 90 held and bundles of 5 has room for
    // 1, so the result is 1. The order of the checks decides the verdict: goods that are both too
    // dear and sold out count as TooDear. A price of 0 gives TooDear as well.
    i64 most = price.amount > 0 ? GetResNumByRewardType(price) / price.amount : 0;
    if (most < 1) return TooDear;
    if (goods.CeilingNumber) {
        const int left = goods.CeilingNumber - boughtOf(goods);
        if (left < 1) return SoldOut;
        most = std::min<i64>(most, left);
    }
    const i64 bundle = goods.Bundlenumber, held = heldOf(goods);
    // A bundle of 0 gives no room instead of a division by zero. An item that the table doesn't
    // know has a limit of 0, which ends as NoRoom.
    const auto roomUpTo = [&](i64 limit) { return bundle ? (limit - held) / bundle : 0; };
    if (goods.Itemtype == GoodsKind::Item) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(u16(goods.ItemID));
        most = std::min(most, roomUpTo(item ? item->StackNum : 0));
    } else if (goods.Itemtype == GoodsKind::GreedChips) {
        most = std::min(most, roomUpTo(Rules::MostGreedChips));
    } else if (goods.Itemtype == GoodsKind::FateDie) {
        most = std::min(most, Rules::MostFateDice - held);
    }
    return most < 1 ? int(NoRoom) : int(std::min(most, MostAtOnce));
}

void PandoraStorePage::_judge(int count) {
    // Needs chosen goods. The verdict is stored before _refreshRes, which reads it for the look of
    // the total.
    m_verdict = _judgeOf(*m_goods);
    // A verdict below 1 still gives the picker a top of 1, so the player sees the price of one
    // purchase.
    Get<D_NumPickerCanvas>(Picker)->SetPicker(u32(std::max(m_verdict, 1)), u32(count), 1);
    Grey("#Btn", m_verdict < 1);
    _refreshRes();
}

void PandoraStorePage::_refreshSparInfo() {
    constexpr int YouHave = 194523;
    if (!IsShow()) return;
    Visible(Details, m_goods);
    // Without goods the details are hidden and only the player's balance is brought up to date.
    if (!m_goods) return _refreshRes();
    auto* item = Get<D_ItemNewCanvas>("#Item");
    item->SetPandoraStoreItem(m_goods->ID);
    item->SetQualityVisible(false);
    TextId("#ItemName", m_goods->NameId);
    TextId("#ItemNum", YouHave, heldOf(*m_goods));
    _describe(*m_goods);
    // Newly chosen goods start again at a count of 1.
    _judge(1);
}

// The player may be able to pay now; the number that he has chosen stays.
void PandoraStorePage::_checkAgain() {
    if (!IsShow()) return;
    m_goods ? _judge(int(Get<D_NumPickerCanvas>(Picker)->GetValue())) : _refreshRes();
}

void PandoraStorePage::_refreshRes() {
    if (!IsShow()) return;
    Text("#Num", "%d", GetResNumByResType(_currency(), false));
    if (m_goods)
        _showTotal(*m_goods, std::max(int(Get<D_NumPickerCanvas>(Picker)->GetValue()), 1), m_verdict == TooDear);
}

void PandoraStorePage::_describe(const T_PandoraStoreItem& goods) {
    ScrollText("#Txt", GetTextInfo(goods.TextID));
    const TypeResInfoBig price = goods.GetPrice();
    Get<D_ResImage>("#BtnRes")->SetResInfo(&price);
}

void PandoraStorePage::_showTotal(const T_PandoraStoreItem& goods, int count, bool isTooDear) {
    // Price takes a cost and the amount held. 0 against -1 looks unaffordable, 0 against 0
    // affordable; the 0 itself is overwritten by the total.
    Price("#BtnNum", 0, isTooDear ? -1 : 0);
    Text("#BtnNum", SimplifyNumber(u32(goods.GetPrice().amount * count)));
}

// ---- purchases

void PandoraStorePage::_refuse(const T_PandoraStoreItem&, int verdict) {
    ToastFor(verdict, {{SoldOut, 1988}, {NoRoom, 1947}, {TooDear, 2204}});
}

void PandoraStorePage::_buy() {
    if (!m_goods) return;
    if (m_verdict < 1) return _refuse(*m_goods, m_verdict);
    const int count = int(Get<D_NumPickerCanvas>(Picker)->GetValue());
    const bool isDice = m_goods->Itemtype == GoodsKind::FateDie;
    // The verdict limits the number of dice purchases by the free places without regard to the
    // bundle. With room for 10 dice and bundles of 5, a count of 3 would bring 15, so the whole
    // order is checked here. The sum is made in i64 to keep the product from overflowing an int.
    if (isDice && heldOf(*m_goods) + i64{m_goods->Bundlenumber} * count > Rules::MostFateDice)
        return _refuse(*m_goods, NoRoom);
    _order(*m_goods, count);
}

void PandoraStorePage::_order(const T_PandoraStoreItem& goods, int count) {
    ItemBatchSecondFrame* question = ItemBatchSecondFrame::m_pThis;
    SetPopFrame(question);
    question->secondComfireBuyEx(PropsShop_Dice, goods.ID, goods.GetPrice(), count);
}
