/*
 * Shows a shelf of up to six goods with one common discount, and sends the requests to buy, to
 * change the goods or to draw the discount again. The data isn't owned: m_info points to the
 * message that ActivityExLuckMallSubFrame keeps and updates before it calls the Server_ methods
 * here, which therefore mostly redraw. Buttons are disabled when a request goes out and come back
 * through _showDiscount and _setRolling, so an answer to a refresh has to reach these even if it
 * failed. Coins and countdowns come from ActivityExNewFrame.
 */
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpRewardFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/ItemIn.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/CoinPurse.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/Lacking.h"

constexpr int Places = 6;

int LuckMallFrame::GetCoins() const { return ActivityExNewFrame::m_pThis->GetCoins(); }

// Keeps the pointer, not a copy, and sets it before the window opens, because _initData reads it.
void LuckMallFrame::Show(const MSG_RESP_AC_TAG_LUCKMALL_INFO* info) {
    m_info = info;
    Show();
}

void LuckMallFrame::_initUI() {
    WriteTexts(*Get<D_Canvas>("FormCanvas"), {{"LeftCanvas.Btn.Label", 34158},
                                              {"RightCanvas.Btn.Label", 34158},
                                              {"RightCanvas.BtnFree.Label", 36529},
                                              {"RightCanvas.DiscountLabel", 1920}});
    Get<D_ListBox>("FormCanvas.RightCanvas.DiscountCanvas.ListBox")->Build(1);
    Click("BackBtn", [this] { Close(false); });
    TouchOutside("BackBtn");
    Click("CloseBtn", [] { FrameManager::m_pThis->PopToMain(); });
    Click("FormCanvas.CanvasCoin.ImgAdd", [this] { OpenCoinPurse(this); });
    Click("FormCanvas.BtnMore",
          [this] { SmashEggRewardFrame::m_pThis->Show(m_prizes.Rewards(), SmashEggRewardFrame::Of_LuckMall); });
    // The price 0 lets the free draw pass the check for coins in _refresh.
    Click("FormCanvas.RightCanvas.BtnFree", [this] { _refresh(LuckMall_FreeDiscount, 0); });
    Click("FormCanvas.RightCanvas.Btn", [this] { _refresh(LuckMall_Discount, m_info->discountPrice); });
    Click("FormCanvas.LeftCanvas.Btn", [this] { _refresh(LuckMall_Goods, m_info->goodsPrice); });
    HideLeftovers({"#CanvasModel"});
}

void LuckMallFrame::_initData() {
    Listen(SessionResumed,
           [this] { RequestAcTag(Events_Markets, m_info->activity, 0); });  // an answer may have been lost
    // Prices in credit are drawn according to whether the player can pay them, so they have to
    // follow his credit.
    Listen(CreditChanged, [this] { _showGoods(); });
    // -1 stands for no goods opened, so that a purchase answer doesn't close a popup on account of
    // an earlier visit.
    m_openGoods = -1;
    EndFlights(m_flights);
    _showGoods();
    _showPrices();
    _showDiscount(false);
    // Fills in the times and picks the right draw button at once, without waiting for the next
    // tick.
    Update(0);
}

void LuckMallFrame::Reflash() {
    if (IsShow()) _fillAnew();
}

// Picks between the two draw buttons: while the free draw is still to come, its countdown and the
// paid button show; at 0 the free button takes their place. A state other than 0 hides both times.
void LuckMallFrame::Update(float) {
    constexpr int FreeIn = 1922;
    if (!IsShow() || !m_info) return;
    auto& form = *Get<D_Canvas>("FormCanvas");
    const auto* hub = ActivityExNewFrame::m_pThis.get();
    const u32 seconds = hub->GetAcTime(m_info->activity), free = hub->GetAcTime(-m_info->activity);
    form.Visible({{"Time", !m_info->state}, {"RightCanvas.FreeTime", !m_info->state && free}});
    form.Visible({{"RightCanvas.BtnFree", !free}, {"RightCanvas.Btn", free}});
    form.Text("Time", FormatTimeLeft(seconds));
    form.TextId("RightCanvas.FreeTime", FreeIn, FormatTimeLeft(free));
}

// ---- goods

void LuckMallFrame::_showGoods() {
    // Cards count from 1 and goods from 0, so Item_1 shows goods[0]. Cards beyond the count are
    // hidden before their goods are used.
    Get<D_Canvas>("FormCanvas.LeftCanvas")->ForEach("Item_%d", 1, Places, [this](D_Canvas& card, int n) {
        const AC_LuckMallGoods goods = m_info->goods[size_t(n - 1)];
        card.setVisible(n <= m_info->count);
        if (n > m_info->count) return;
        const int price = goods.GetPrice(m_info->discount);
        D_ItemNewCanvas& item = ItemIn(*card.Get<D_Canvas>("Item"));
        item.SetTypeResInfoBig({goods.kind, goods.id, goods.count}, goods.count > 0);
        item.SetClickEnabled(false);  // a tap opens the goods
        Unframe(item);
        card.Grey("Item", goods.isBought);
        for (const char* picture : {"sell_1.Img", "sell_2.Img"})
            card.Image(picture, goods.IsForCredit() ? "ui/res/cash_cangray.png" : "ui/res/ActivityEx/coin.png");
        card.Text("sell_1.Num", "%d", i64(goods.price));
        // The first number is the full price, this one the price after the discount, compared with
        // the purse that the goods are paid from.
        ShowPrice(card, "sell_2.Num", price, goods.IsForCredit() ? GetMainPlayer()->GetCredit() : GetCoins(),
                  {.enough = {0, 0, 0}});
        if (D_Control* tick = card.GetControl("ImgOk")) tick->setVisible(goods.isBought);
        // Captures the place and not the goods, so a tap reads whatever the shelf holds at that
        // moment.
        card.Get("Item")->OnClick([this, n](D_Control*) { _openGoods(size_t(n - 1)); });
        card.Get("Item")->SetTouchEnable(!goods.isBought);
    });
}

// The index is remembered for items alone, since theirs is the popup that the answer to a purchase
// has to close.
void LuckMallFrame::_openGoods(size_t place) {
    const AC_LuckMallGoods goods = m_info->goods[place];
    if (goods.kind != GoodsKind::Item) return _offer(goods);
    m_openGoods = goods.index;
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(
        ItemInfoPop_LuckMall, goods.id, goods.count,
        {goods.currency, goods.GetPrice(m_info->discount), goods.isBought, m_info->activity, goods.index});
}

// Goods that aren't items have no window of their own, so a dialog asks about them.
void LuckMallFrame::_offer(const AC_LuckMallGoods& goods) {
    enum { Question = 919749 };
    constexpr u32 Credit = 3, Coins = 37;
    const int price = goods.GetPrice(m_info->discount);
    const bool isForCredit = goods.IsForCredit();
    const T_ItemCustomData cost{.id = isForCredit ? Credit : Coins, .kind = ItemCell_Res};
    AlertSimpRewardFrame* question = AlertSimpRewardFrame::m_pThis;
    // Everything about the goods is captured by value, because the reference points to a local
    // copy of the caller that is gone when the player answers. Credit and coins are read at the
    // answer, so what he gained or spent meanwhile counts.
    question->Show(Phrase::BuyNow, Question, [=, this, activity = int(m_info->activity), index = int(goods.index)] {
        // Too little credit leads to an alert, too few coins to a toast; the purchase starts if
        // neither applies.
        if (isForCredit && price > GetMainPlayer()->GetCredit())
            AlertFrame::m_pThis->Show(Alert_NoCredit, true);
        else if (!Refuse(!isForCredit && price > GetCoins(), Phrase::TooFewCoins))
            BuyGoods(activity, index);
    });
    question->SetItems({{goods.kind, goods.id, goods.count}});
    question->SetButtonOKVisible(false);
    question->SetButtonIconVisible(true);
    question->SetButtonIconText(std::to_string(price), &cost);
}

static const PayTypes s_payments({{PayAlert_BuyInLuckMall,
                                   {.pay = [](auto& order) { RequestAcLuckMallBuy(order[1], order[2]); },
                                    .showsCaller = true}}});

// Two codes mean success; 100 also brings a new shelf and discount.
enum { Bought = 0, NoRoom = 5, BoughtWithNewGoods = 100 };

// Bought goods fly to the mailbox. This comes before the new goods are shown.
void LuckMallFrame::SendToMail(const MSG_RESP_AC_LUCKMALLL_BUY& bought) {
    const bool isBought = bought.result == Bought || bought.result == BoughtWithNewGoods;
    if (!IsShow() || !isBought || bought.activity != m_info->activity) return;
    // Limited by the cards as well as by the count, since there is no card beyond the sixth to fly
    // from.
    for (int place = 0; place < std::min<int>(m_info->count, Places); ++place) {
        const AC_LuckMallGoods goods = m_info->goods[size_t(place)];
        if (goods.index != bought.index) continue;
        D_Control* item = Get(FormatText("FormCanvas.LeftCanvas.Item_%d.Item", {place + 1}));
        const std::vector<int> flight =
            FlyToMail(Get("FormCanvas"), {{item, {goods.kind, goods.id, goods.count}}}, {.size = 0.2f});
        // The flights are remembered so that reopening the window or refreshing the goods can end
        // them early.
        m_flights.insert(m_flights.end(), flight.begin(), flight.end());
    }
}

// Runs after the shared data has been updated, so drawing again is enough to mark the goods as
// bought or to show the new shelf.
void LuckMallFrame::Server_RespAcLuckMallBuy(const MSG_RESP_AC_LUCKMALLL_BUY* message) {
    if (!IsShow() || message->activity != m_info->activity) return;
    ToastFor(message->result, {{NoRoom, Phrase::MailboxFull}});
    if (message->result != Bought && message->result != BoughtWithNewGoods) return;
    // A popup opened for other goods stays open.
    if (m_openGoods == message->index) ItemInfoPopFrame::m_pThis->Close(false);
    // A new shelf comes with its own discount, so the digits roll; otherwise the discount hasn't
    // changed.
    if (message->result == BoughtWithNewGoods) _showDiscount(true);
    _showGoods();
    _showPrices();
}

// ---- drawing the discount, and other goods

void LuckMallFrame::_showPrices() {
    constexpr int Most = 1921;
    auto& form = *Get<D_Canvas>("FormCanvas");
    form.Text("CanvasCoin.Num", "%d", GetCoins());
    // The width of the number changes with the coins, so the button is placed again after each new
    // text.
    PlaceAfter(form.Get("CanvasCoin.Num"), form.Get("CanvasCoin.ImgAdd"), 5);
    form.Price("LeftCanvas.Btn.Num", m_info->goodsPrice, GetCoins());
    form.Price("RightCanvas.Btn.Num", m_info->discountPrice, GetCoins());
    form.TextId("RightCanvas.MaxDiscount", Most, int(m_info->mostDiscount));
    if (!IsArial()) PlaceAfter(form.Get("RightCanvas.DiscountLabel"), form.Get("RightCanvas.MaxDiscount"), 2);
}

// They are the only row of a list, which cuts off what rolls out of it.
D_Canvas& LuckMallFrame::_digits() { return *Get<D_ListBox>("FormCanvas.RightCanvas.DiscountCanvas.ListBox")->Data(0); }

// Writes the digits first and hides them while the effect plays, so they only need uncovering at
// the end. A discount of 75 gives 7 and 5.
void LuckMallFrame::_showDiscount(bool rolls) {
    constexpr int Roll = 228;
    D_Canvas& digits = _digits();
    // Kept apart from m_info, which already holds the new discount when the next answer arrives
    // here.
    m_shownDiscount = m_info->discount;
    digits.Text("L_1", "%d", m_info->discount / 10);
    digits.Text("L_2", "%d", m_info->discount % 10);
    D_Control *first = digits.Get("Effect_1"), *second = digits.Get("Effect_2");
    for (D_Control* place : {first, second}) _stopUIEffect(place, true);
    // A negative result means that the effect didn't start. Then no callback would come, so the
    // digits and buttons are shown at once. The callback hangs on the first digit alone, so that
    // the end is reported once.
    const bool isRolling = rolls && _playUIEffect(Roll, first, 0, nullptr, {this, &LuckMallFrame::_rolled}) >= 0;
    if (isRolling) _playUIEffect(Roll, second);
    _setRolling(isRolling);
}

// While the digits roll, the player can't draw again or leave.
void LuckMallFrame::_setRolling(bool rolls) {
    auto& form = *Get<D_Canvas>("FormCanvas");
    _digits().Visible({{"L_1", !rolls}, {"L_2", !rolls}});
    for (const char* button : {"RightCanvas.BtnFree", "RightCanvas.Btn"}) form.Enable(button, !rolls);
    // The button for new goods is left as it is during the roll: disabled if its own request
    // started this, and enabled again at the end.
    if (!rolls) form.Enable("LeftCanvas.Btn");
    Get("CloseBtn")->SetTouchEnable(!rolls);
}

// Checks the coins first, then sends the request. Bought goods on the shelf hold back a change of
// goods: an alert opens and nothing is sent from here.
void LuckMallFrame::_refresh(E_LuckMallRefresh kind, int price) {
    if (Refuse(price > GetCoins(), Phrase::TooFewCoins)) return;
    const LuckMallShelf goods = m_info->goods;
    // Entries beyond the count are no goods of this shelf, so their flags must not bring up the
    // alert.
    const auto end = goods.begin() + std::min<int>(m_info->count, int(goods.size()));
    const bool isSomeBought = std::any_of(goods.begin(), end, [](const AC_LuckMallGoods& one) { return one.isBought; });
    if (kind == LuckMall_Goods && isSomeBought) return AlertFrame::m_pThis->Show(Alert_RefreshLuckMall, true);
    if (kind == LuckMall_Goods) return DoRequestAcLuckMallReflash();
    // Both draw buttons are locked until the answer, which prevents a second request; _setRolling
    // unlocks them.
    for (const char* button : {"FormCanvas.RightCanvas.BtnFree", "FormCanvas.RightCanvas.Btn"}) Enable(button, false);
    RequestAcLuckMallReflash(m_info->activity, kind);
}

// Sends the request for new goods without asking about bought ones; _refresh has that check. The
// button stays locked until _setRolling enables it.
void LuckMallFrame::DoRequestAcLuckMallReflash() {
    if (!m_info) return;
    Enable("FormCanvas.LeftCanvas.Btn", false);
    RequestAcLuckMallReflash(m_info->activity, LuckMall_Goods);
}

void LuckMallFrame::Server_RespAcLuckMallReflash(const MSG_RESP_AC_LUCKMALLL_REFRESH* message) {
    if (!IsShow() || message->activity != m_info->activity) return;
    // Cards are about to change, so flights that started from the old goods end first.
    if (!message->result) EndFlights(m_flights);
    // A draw of the discount rolls even if the same number comes out, so the player sees that it
    // took place. New goods roll only with another discount: from 50 to 50 nothing moves. After a
    // failure nothing rolls, but the calls below still unlock the buttons.
    const bool rolls = !message->result && (!message->hasNewGoods || message->discount != m_shownDiscount);
    _showGoods();
    _showPrices();
    _showDiscount(rolls);
    Update(0);
}
