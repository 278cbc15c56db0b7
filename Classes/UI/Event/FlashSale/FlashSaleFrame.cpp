/*
 * Shows goods that are sold for tokens and sends purchases and requests for another selection. The
 * records behind m_info and m_goods are updated by their owner before it calls in here, so the
 * answer handlers only redraw and tell the outcome. The list is bound to places, and _fillGoods
 * looks up the goods at that place. A click leads to _buy, which checks what stands in the way and
 * then lets the player choose a count. _update follows the clock and asks for new goods when their
 * time is up.
 */
#include "Classes/UI/Event/FlashSale/FlashSaleFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Shop/TellLack.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/Lacking.h"

enum { SoldOut = 1989, NoneLeft = 1988, IsClosed = 1987 };

// The smaller of the player's share and the stock: 5 left for the player and 3 in stock give 3. It
// is 0 both without tokens and when neither of the two is limited.
int FlashSale_GroupInfo::Most(int balance) const {
    const bool isFree = left == NoLimit && stockLeft == -1;
    return isFree || !balance ? 0 : std::min(std::abs(i16(left)), std::abs(int(stockLeft)));
}

void FlashSaleFrame::Show(const MSG_RESP_AC_TAG_FLASHSALE_INFO* info,
                          const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* goods) {
    // Both pointers are set before opening, because _initData reads m_info.
    m_info = info;
    m_goods = goods;
    Show();
    Text("Name", info->name());
}

void FlashSaleFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("Main.Btn", [this] { RequestFlashSaleRefresh(m_info->activity); });
    m_cells.Bind(this, "Main.List", &FlashSaleFrame::_fillGoods);
    // The notes above the cells show only where goods lie.
    D_Canvas* row = m_cells.GetListBox()->GetTemplate();
    // Looks for A_10, A_20 and so on, and ends at the first one the template lacks.
    for (int n = 1; D_Control* note = row->FindControl(FormatText("A_%d0", {n})); ++n) note->setVisible(false);
    HideLeftovers({"#CanvasModel"});
}

void FlashSaleFrame::_initData() {
    Listen(FramePassed, &FlashSaleFrame::_update);
    m_cells.RemoveAll(true);
    Refresh(m_info->activity);
    _update(0);
}

void FlashSaleFrame::Refresh(int activity) {
    // Answers may come for another event or while the window is closed; m_info is only read once
    // it is shown.
    if (!IsShow() || activity != m_info->activity) return;
    Text("Main.Num", "%d", int(m_info->balance));
    std::vector<int> places;
    for (int i = 0; i < std::min<int>(m_goods->count, 20); ++i) places.push_back(i);
    D_ListBox* list = m_cells.GetListBox();
    // Rounds up: 7 goods at 3 to a row take (7 + 2) / 3 = 3 rows. The binder is then told whether
    // the number of rows has stayed the same.
    const int rows = (int(places.size()) + list->CellsPerRow() - 1) / list->CellsPerRow();
    m_cells.BindItemDatas(places, rows == list->Count());
}

void FlashSaleFrame::_update(float) {
    enum { OpensIn = 1991, ChangesIn = 36636 };
    if (!IsShow()) return;
    const auto* hub = ActivityExNewFrame::m_pThis.get();
    // The hub keeps two times for the event: until its end under its number, and until the next
    // change under the negative number.
    const u32 seconds = hub->GetAcTime(m_info->activity), next = hub->GetAcTime(-m_info->activity);
    if (!seconds) return FrameManager::m_pThis->EndScreen(this);
    Text("T_2", FormatTimeLeft(seconds));
    if (!next) {  // asks again only after a long wait, because each answer brings other goods
        constexpr u32 LongestAnswer = 5;
        RequestFlashSaleRefresh(m_info->activity);
        // Stands in as the next time until the answer comes. Without it, next would stay 0 and the
        // request would go out again with the following frames.
        NC::Notify(EventNextTold, u8(m_info->activity), LongestAnswer);
    }
    TextId("Main.T_1", m_goods->opensIn ? OpensIn : ChangesIn, FormatTimeLeft(next));
    Enable("Main.Btn", !m_goods->opensIn);
}

// ---- the goods

void FlashSaleFrame::_fillGoods(D_Canvas& cell, int index) {
    constexpr int Gap = 3;
    // A copy, since the click handler below keeps it after this method has returned.
    const FlashSale_GroupInfo goods = m_goods->goods[size_t(index)];
    const bool isLimited = goods.left != FlashSale_GroupInfo::NoLimit, isScarce = goods.stock != -1;
    D_ItemNewCanvas& picture = ItemIn(cell);
    picture.SetTypeResInfoBig({goods.kind, goods.item, goods.amount});
    Unframe(picture);
    cell.Visible("L", isScarce);
    cell.Text("L", "%d/%d", int(goods.stockLeft), int(goods.stock));
    ShowLacking(cell, "L", !goods.stockLeft, {.enough = {160, 76, 29}});
    if (D_Control* endless = cell.GetControl("C")) endless->setVisible(!isScarce);

    // The note belongs to the cell by name, A_10 to A_1, and is found in the canvas around the
    // cell.
    auto& forPlayer = *cell.GetCanvas()->Get<D_Canvas>(cell.GetName() + "0");  // lies above the cell
    forPlayer.setVisible(true);
    // Either the share that is left or the note for none left is visible; the number appears only
    // if there is a limit.
    forPlayer.Visible({{"L_1", goods.left}, {"L_2", isLimited && goods.left}, {"L_3", !goods.left}});
    forPlayer.Text("L_2", "%d", int(goods.left));
    if (D_Control* endless = forPlayer.GetControl("C")) endless->setVisible(!isLimited);
    for (const char* number : {"L_2", "C"})
        if (D_Control* part = forPlayer.GetControl(number)) PlaceAfter(forPlayer.Get("L_1"), part, Gap);
    cell.OnClick([this, goods](D_Control*) { _buy(goods); });
}

void FlashSaleFrame::_buy(const FlashSale_GroupInfo& goods) {
    constexpr u16 Tokens = 139;
    // The order decides which reason the player hears: closed, no tokens, share used up, stock
    // sold out. Only the first that applies is told.
    if (Refuse(m_goods->opensIn, IsClosed)) return;
    if (!m_info->balance) return TellLack(Tokens);
    if (Refuse(!goods.left, NoneLeft) || Refuse(!goods.stockLeft, SoldOut)) return;
    ItemBatchBuyPopFrame* counter = ItemBatchBuyPopFrame::m_pThis;
    SetPopFrame(counter);
    counter->BuyItemEx(PropsShop_FlashSale, {goods.kind, goods.item, goods.amount}, 1, 1, goods.Most(m_info->balance),
                       [=, this](int count) {
                           // One piece costs one token, so the count is compared directly. The
                           // balance is read again here because it may have changed while the
                           // player was choosing.
                           if (m_info->balance < count) return TellLack(Tokens);
                           RequestFlashSaleBuy(m_info->activity, goods.id, count);
                       });
}

// ---- answers

void FlashSaleFrame::Server_RespFlashSaleGroupInfo(const MSG_RESP_AC_TAG_FLASHSALE_GROUPINFO* message) {
    constexpr int NewGoods = 1992;
    if (!IsShow() || message->activity != m_info->activity) return;
    // The new goods are already in m_goods, put there by the caller.
    Refresh(message->activity);
    if (message->isRefreshed) ShowMsg(NewGoods);
}

void FlashSaleFrame::Server_RespFlashSaleBuy(const MSG_RESP_AC_FLASHSALE_BUY* message) {
    if (!IsShow() || message->activity != m_info->activity) return;
    ToastFor(message->result, {{4, NoneLeft}});
    Refresh(message->activity);
    const FlashSale_GroupInfo bought = message->goods;
    // Nothing flies after a refusal. Index i fits both the cells and m_goods, because Refresh
    // binds the places in order.
    for (int i = 0; !message->result && i < m_cells.Count(); ++i)
        if (m_goods->goods[size_t(i)].id == bought.id)
            FlyToMail(Get("Main"), {{m_cells.GetCellByIndex(i), {bought.kind, bought.item, bought.amount}}});
}
