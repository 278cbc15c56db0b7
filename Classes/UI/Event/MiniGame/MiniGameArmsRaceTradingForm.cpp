/*
 * Runs the market with its two tabs, one for the offers of others and one for the player's own.
 * Opening a tab sends a request, and the matching Server_Resp method fills the list when the
 * answer comes. Both lists hold pointers into m_offers and m_orders rather than copies, so these
 * vectors must not grow or be replaced without binding the rows anew. What the player does goes
 * out as a request, mostly after a dialog, and the lists change only with the server's answers.
 */
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceTradingForm.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRaceItemExchangeForm.h"
#include "Classes/UI/Event/MiniGame/MiniGameArmsRacePublishForm.h"
#include "uitoolkit/D_ResImage.h"

// Limits the player's own offers and also sets the number of rows in that list, free places
// included.
constexpr size_t MostOrders = 3;

// A window that a full screen covers comes back as it was, so it takes its offers meanwhile.
static bool isOpen(const BaseFrame* market) { return FrameManager::m_pThis->GetFrameIndex(market) >= 0; }

// Tells how many chips of this kind the player holds, or 0 if the kind isn't in his list.
static int heldOf(u8 chip) {
    const MSG_RESP_AC_ARMSRACE_INFO& info = Player_MiniGame::m_pThis->GetArmsRaceInfo();
    // The count comes with the message, so it is capped at the size of the array to keep the
    // search within bounds.
    const std::span chips(info.chips, std::min<size_t>(info.chipCount, std::size(info.chips)));
    const auto held = std::ranges::find_if(chips, [=](const ArmsRaceChip& one) { return one.id == chip; });
    return held == chips.end() ? 0 : held->count;
}

static void showChips(D_Canvas& cell, u8 offered, u8 wanted) {
    cell.Get<D_ResImage>("Image1")->SetResID(Player_MiniGame::ConvertArmsRaceChipID2ResID(offered));
    cell.Get<D_ResImage>("Image2")->SetResID(Player_MiniGame::ConvertArmsRaceChipID2ResID(wanted));
}

void MiniGameArmsRaceTradingForm::_initUI() {
    using Self = MiniGameArmsRaceTradingForm;
    _bindTabClick("CanvasMain.CanvasTabs", &Self::_open);
    Click("#CanvasSub1.ButtonRefresh", &Self::_reload);
    Click("#CanvasSub2.ButtonPublish", &Self::_publish);
    m_market.Bind(this, "#CanvasSub1.ListBox", &Self::_fillOffer);
    // Rows needn't have a cell in this mode, which is why the update of a single offer checks for
    // one.
    m_market.GetListBox()->SetUseLazyMode(true);
    m_own.Bind(this, "#CanvasSub2.ListBox", &Self::_fillOwn);
}

void MiniGameArmsRaceTradingForm::_initData() {
    Listen(SecondPassed, &MiniGameArmsRaceTradingForm::_refreshButtonRefresh);
}

void MiniGameArmsRaceTradingForm::Show(bool animated) {
    FormBase2::Show(animated);
    // A simulated tap opens the first tab, so that _open sends its request as it does for a real
    // one.
    _triggerTabClick("CanvasMain.CanvasTabs.Tab1");
}

// The rows are pointers into this form's vectors; both lists let go of them before the form
// closes.
void MiniGameArmsRaceTradingForm::_doClose() {
    m_market.BindItemDatas({});
    m_own.BindItemDatas({});
    FormBase2::_doClose();
}

void MiniGameArmsRaceTradingForm::_open(D_Control* tab) {
    const bool isMarket = tab->getTag() == Tab_Market;
    Visible({{"#CanvasSub1", isMarket}, {"#CanvasSub2", !isMarket}});
    // Orders share one request, told apart by the operation; listing needs no order number, so the
    // rest is 0.
    if (!isMarket) return RequestMiniGameArmsRaceOrder(0, Order_List, 0, 0, 0);
    // Old offers vanish at once instead of staying open to taps until the answer comes.
    m_market.BindItemDatas({});
    _refreshButtonRefresh();
    RequestMiniGameArmsRaceTradeInfo(false);
}

// ---- the market

void MiniGameArmsRaceTradingForm::_reload() {
    constexpr int Seconds = 5;
    m_market.BindItemDatas({});
    // Has to be set before the button is refreshed below, or the button would stay enabled until
    // the next second passes.
    m_nextReload = ServerNow() + Seconds;
    RequestMiniGameArmsRaceTradeInfo(true);
    _refreshButtonRefresh();
}

void MiniGameArmsRaceTradingForm::_refreshButtonRefresh() {
    constexpr int Refresh = 34158;
    // Runs each second while the form listens. With 3 seconds left the button is disabled and its
    // label gets a second line with 3s; at 0 the plain label returns.
    const i64 left = TimeLeft(m_nextReload);
    Enable("#CanvasSub1.ButtonRefresh", !left);
    left ? Text("#CanvasSub1.ButtonRefresh.Label", "%s\n%ds", GetTextInfo(Refresh), left)
         : TextId("#CanvasSub1.ButtonRefresh.Label", Refresh);
}

void MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceTradeInfo(const std::vector<ArmsRaceTradeInfo>& offers) {
    if (!isOpen(this)) return;
    std::vector<const ArmsRaceTradeInfo*> rows;
    // The copy comes first, because the rows point into m_offers and not into the answer, which
    // may be gone when a cell is filled.
    m_offers = offers;
    for (const ArmsRaceTradeInfo& offer : m_offers) rows.push_back(&offer);
    Visible("#CanvasSub1.CanvasEmpty", rows.empty());
    m_market.HighlightItemCell(-1);
    m_market.BindItemDatas(std::move(rows));
}

// Updates what is left of one offer without building the list anew, so the other rows stay
// untouched. An offer that isn't listed is ignored.
void MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceTradeInfo(const ArmsRaceTradeInfo& offer) {
    const auto listed = std::ranges::find_if(m_offers, [&](const auto& one) { return one.id == offer.id; });
    if (!isOpen(this) || listed == m_offers.end()) return;
    // The bound row points to this very record, so a cell that is filled later shows the new
    // amount too.
    listed->amount = offer.amount;
    if (D_Canvas* cell = m_market.GetCellByIndex(int(listed - m_offers.begin()))) _fillOffer(*cell, &*listed);
}

void MiniGameArmsRaceTradingForm::_fillOffer(D_Canvas& cell, const ArmsRaceTradeInfo* offer) {
    auto* avatar = cell.Get<D_AvatarCanvas>("AvatarCanvas");
    // The head is a packed 32-bit value; bit_cast compiles only as long as HeadInfo has the same
    // size.
    avatar->SetAvatar(std::bit_cast<HeadInfo>(u32(offer->head)));
    avatar->SetTouchUserId(i64(offer->user));
    cell.Text("LabelName", PlainText(TextOf(offer->name)));
    cell.TextId("LabelNum1", Phrase::Left, u32(offer->amount));
    showChips(cell, offer->offered, offer->wanted);
    cell.Enable("Button", heldOf(offer->wanted) > 0);
    // The handler keeps its own copy of the offer, since m_offers may be replaced before the tap.
    // Filling the cell again after an update also renews that copy.
    cell.Click("Button", [this, offer = *offer] { _take(offer); });
}

void MiniGameArmsRaceTradingForm::_take(const ArmsRaceTradeInfo& offer) {
    // The dialog gets the wanted chip, the amount left in the offer and the amount held; the
    // callback needs just the numbers of user and order, with the count chosen.
    MiniGameArmsRaceItemExchangeForm::m_pThis->ShowRes(Player_MiniGame::ConvertArmsRaceChipID2ResID(offer.wanted),
                                                       int(offer.amount), heldOf(offer.wanted),
                                                       [user = i64(offer.user), order = i64(offer.id)](u32 count) {
                                                           RequestMiniGameArmsRaceOrderExchange(user, order, count);
                                                       });
}

// ---- the player's own offers

void MiniGameArmsRaceTradingForm::Server_RespMiniGameArmsRaceOrder(const MSG_RESP_ARMSRACE_ORDER& answer) {
    // An answer with an error leaves the list as it was.
    if (!isOpen(this) || answer.result) return;
    std::vector<const ArmsRaceOrderInfo*> rows;
    m_orders.clear();
    for (const ArmsRaceOrderInfo order : answer.orders()) m_orders.push_back(order);
    // The pointers are taken in a second loop, because push_back can move the orders already
    // stored.
    for (const ArmsRaceOrderInfo& order : m_orders) rows.push_back(&order);
    Text("#CanvasSub2.ButtonPublish.LabelNum", "(%d/%d)", rows.size(), MostOrders);
    Enable("#CanvasSub2.ButtonPublish", rows.size() < MostOrders);
    // Fills the list up with null pointers, which _fillOwn shows as free places: one order gives
    // one filled row and two free ones. Label and button are set before, while the size still
    // counts real orders.
    rows.resize(MostOrders);
    m_own.BindItemDatas(std::move(rows));
}

void MiniGameArmsRaceTradingForm::_fillOwn(D_Canvas& cell, const ArmsRaceOrderInfo* order) {
    constexpr int Offered = 36634, Got = 1827;
    cell.Visible({{"Canvas", order}, {"CanvasEmpty", !order}});
    // A free place works like the publish button, so it needs no order and ends here.
    if (!order) return cell.Click("CanvasEmpty", [this] { _publish(); });
    auto& row = *cell.Get<D_Canvas>("Canvas");
    auto* avatar = row.Get<D_AvatarCanvas>("AvatarCanvas");
    avatar->SetAvatar(nullptr);
    avatar->SetTouchUserId(GetUserId());
    row.Text("LabelName", GetMainPlayer()->GetName());
    row.Text("LabelNum1", "%s\n%d", GetTextInfo(Offered), i32(order->amount));
    row.Text("LabelNum2", "%s\n%d", GetTextInfo(Got), i32(order->exchanged));
    showChips(row, order->offered, order->wanted);
    row.Enable("Button");
    // Only the number is captured, so the handler doesn't depend on the record in m_orders.
    row.Click("Button", [this, id = i64(order->id)](D_Control* button) { _withdraw(button, id); });
}

void MiniGameArmsRaceTradingForm::_publish() {
    constexpr int NoAlliance = 115061;
    if (!Refuse(!GetMainPlayer()->GetConsortiaMySelf()->IsIn(), NoAlliance))
        MiniGameArmsRacePublishForm::m_pThis->Show(true);
}

void MiniGameArmsRaceTradingForm::_withdraw(D_Control* button, i64 order) {
    constexpr int Sure = 194839;
    if (_isButtonClicked(button, 1)) return;
    _setButtonClicked(button);
    // The order is withdrawn only after the player confirms.
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, Sure,
                                    [order] { RequestMiniGameArmsRaceOrder(order, Order_Withdraw, 0, 0, 0); });
}
