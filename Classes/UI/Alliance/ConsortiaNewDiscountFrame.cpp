/*
 * Runs the window where members haggle over the day's gift and buy it. The shared state is the
 * bargain record in the player's alliance data: replies to haggling and buying write to it, and
 * _refreshBargainData redraws the window from it. A single button haggles or buys, as mayBuy
 * decides. After a successful haggle the new price is drawn only when the hammer strikes in the
 * animation, and m_shownPrice keeps the price drawn last, so that the old one can flash up beside
 * it. Opening asks the server for the present state, and _update ends the screen once CheckShow
 * fails.
 */
#include "Classes/UI/Alliance/ConsortiaNewDiscountFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewDiscountMlistFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

namespace act = engine::act;

// Bought is tested as a bit, while mayBuy compares whole values: a state of 3 would count as
// bought, but not as ready to buy.
enum E_BargainState : u8 { Bargain_Open = 0, Bargain_MayBuy = 1, Bargain_Bought = 2 };
// Seconds from the start of the server's day.
constexpr int Opens = 300;

RESP(2355, Guild_Bargain, ConsortiaNewDiscountFrame);
RESP(2356, Guild_BargainBuy, ConsortiaNewDiscountFrame);
RESP(2357, Guild_BargainList, ConsortiaNewDiscountFrame);

// The request to buy leaves from this callback; the click on the button only opens the payment.
static const PayTypes s_payments({
    {PayAlert_BargainInAlliance,
     {.message = SayOfOrder(115035, PriceInCredit),
      .alwaysAsks = true,
      .pay = [](auto&) { RequestConsortiaGuildBargain(Bargain_Buy); }}},
});

static const OnConsortiaNews s_news({News_Bargain}, [](const auto& news) {
    if (auto* screen = ConsortiaNewDiscountFrame::m_pThis.Shown())
        screen->Server_RespConsortiaChatBro({news.bargainer, news.bargained});
});

static ConsortiaBargainInfo& bargain() { return GetMainPlayer()->GetConsortiaMySelf()->bargain; }
// A player who hasn't haggled yet may buy as well once all the haggling is used up: state 0 with a
// count of 30 out of 30 leaves nothing to lower.
static bool mayBuy() {
    const ConsortiaBargainInfo today = bargain();
    return today.state == Bargain_MayBuy || (today.state == Bargain_Open && today.count == today.most);
}
static void tellAmount(u32 amount) {
    constexpr int Haggled = 115036;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Haggled), {amount}));
}

// At second 120 of the day the wait is 300 - 120 = 180, so the player is told and the result is
// false; from second 300 on it is true and silent. That silence lets _update call it on each
// frame.
bool ConsortiaNewDiscountFrame::CheckShow() {
    constexpr int OpensIn = 122022;
    const int wait = Opens - ServerTimeOfDay();
    if (wait <= 0) return true;
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(OpensIn), {FormateTime(u32(wait), Time_Seconds, true)}));
    return false;
}

void ConsortiaNewDiscountFrame::Show() {
    if (!CheckShow()) return;
    BaseFrame2::Show();
    // Emptied before the request, so that entries from the last visit don't mix with the new ones.
    m_log.BindItemDatas({});
    RequestConsortiaGuildBargain(Bargain_Look);
}

void ConsortiaNewDiscountFrame::Close(bool animated) {
    // The stars twinkle in an endless loop, which has to be ended here.
    if (IsShow()) _playStarsAction(false);
    BaseFrame2::Close(animated);
}

void ConsortiaNewDiscountFrame::_initUI() {
    constexpr int AboutBargains = 115009, PayOffers = 1;
    Click("#Close", [this] { Close(false); });
    Click("#BtnBuy", &ConsortiaNewDiscountFrame::_onClickBuy);
    Click("#Tag", [] { ConsortiaNewDiscountMlistFrame::m_pThis->Show(true); });
    Click("#Res.Plus", [] { my<Player_GiftTask>()->DoRequestGiftTaskInfo(PayOffers); });
    Click("#BtnInfo", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, AboutBargains, {}, true); });
    m_log.Bind(this, "#List", [](auto*, D_Canvas& cell, const MsgGuildBargainLog& entry) {
        cell.Text("Name", PlainText(TextOf(entry.name)));
        cell.Text("Num", "%d", entry.num);
    });
}

void ConsortiaNewDiscountFrame::_initData() {
    // An animation cut short by leaving would otherwise go on to its strike and its message.
    Get("CanvasShade")->stopAllActions();
    Visible({{"CanvasShade", false}, {"#N_3", false}});
    Get("#N_2")->setScale(1);  // the player may have left while a new price was growing
    // Set before the first drawing, which therefore sees no change of price and flashes nothing.
    m_shownPrice = int(bargain().price);
    _refreshBargainData();
    // Writes the remaining time at once instead of leaving it to the next frame.
    _update();
    Listen(FramePassed, [this] { _update(); });
    Listen(ResourceChanged, [this] { _refreshRes(); });
    Listen(AllianceChanged, [this] { _refreshBargainData(); });  // other members have bargained meanwhile
    _playStarsAction(true);
}

void ConsortiaNewDiscountFrame::_update() {
    if (!IsShow()) return;
    // When the server's day turns, the time of day starts again at 0 and the wait is back at 300,
    // so an open window is closed.
    if (!CheckShow()) return FrameManager::m_pThis->EndScreen(this);
    Text("#Time", FormateTime(u32(ServerDayLeft()), Time_Seconds, true));
}

void ConsortiaNewDiscountFrame::_refreshBargainData() {
    constexpr int Count = 115011, Haggle = 115012;
    if (!IsShow()) return;
    const ConsortiaBargainInfo today = bargain();
    ForEach("CanvasMain.A%d", 1, 4, [&](D_Canvas& cell, int n) {
        // The cells are named from 1 and the gifts counted from 0. A gift of kind 0 is an unused
        // place, and its cell is hidden.
        const TypeResInfoBig gift = today.gifts[n - 1];
        cell.setVisible(gift.kind);
        if (gift.kind) cell.Get<D_ItemNewCanvas>("B")->SetTypeResInfoBig(gift);
    });
    TextId("#Num", Count, today.count, today.most);
    Text("#N_1", "%d", today.fullPrice);
    Text("#N_2", "%d", today.price);
    Text("#N_4", "%d", today.price);
    const float price = Get<D_Label>("#N_1")->getFontContentSize().width + GetFixedSize(5);
    D_Control* line = Get("#N_L");
    line->setAnchor({0, 0});  // it grows to the right
    // Stretches the line across the full price: for a text that is 60 wide with its margin, a line
    // of 20 gets the scale 3. The lower limit of 1 avoids a division by zero.
    line->setScaleX(price / float(std::max(line->_width(), 1)));
    const bool isCheaper = today.count;
    // Before anyone has haggled only #N_4 shows the price. Afterwards the full price stands under
    // the line, with the present one in #N_2.
    Visible({{"#N_1", isCheaper}, {"#N_2", isCheaper}, {"#N_L", isCheaper}, {"#N_4", !isCheaper}});
    // The old price flashes only while the shade of the animation is up; other changes of price
    // are just redrawn. m_shownPrice may be overwritten only after this comparison.
    if (isCheaper && Get("CanvasShade")->isVisible() && int(today.price) != m_shownPrice) _flashOldPrice(m_shownPrice);
    m_shownPrice = int(today.price);

    const bool isBought = today.state & Bargain_Bought;
    Get("#BtnBuy")->SetTouchEnable(!isBought);
    Grey("#BtnBuy.Image", isBought);
    Visible({{"#BtnBuy.D", isBought}, {"#BtnBuy.Label", !isBought}});
    Text("#BtnBuy.D.N", "%d", today.bought);
    // _onClickBuy asks mayBuy too, so the label and the effect of the click agree.
    TextId("#BtnBuy.Label", mayBuy() ? Phrase::BuyNow : Haggle);
    _refreshRes();
}

// The old price stays for 0.5 s. The new one starts almost invisibly small, waits 0.2 s and grows
// for 0.3 s, so it reaches full size just as the old one disappears.
void ConsortiaNewDiscountFrame::_flashOldPrice(int before) {
    Text("#N_3", "%d", before);
    Visible("#N_3");
    Get("#N_3")->stopAllActions();
    Get("#N_3")->runAction(act::sequence({act::delay(0.5f), act::hide()}));
    Get("#N_2")->setScale(0.00001f);
    Get("#N_2")->runAction(act::sequence({act::delay(0.2f), act::scaleTo(0.3f, 1)}));
}

void ConsortiaNewDiscountFrame::_refreshRes() {
    if (!IsShow()) return;
    const u32 held = GetMainPlayer()->GetCredit();
    Text("#Res.Num", "%d", held);
    // Credit matters only when the button buys; haggling is never marked as too dear.
    const bool isTooDear = mayBuy() && held < bargain().price;
    ShowLacking(*this, "#BtnBuy.Label", isTooDear);
}

void ConsortiaNewDiscountFrame::_onClickBuy() {
    // This has to come first: for state 2 mayBuy is false, so the click would otherwise send a
    // request to haggle.
    if (bargain().state & Bargain_Bought) return;
    if (!mayBuy()) return RequestConsortiaGuildBargain(Bargain_Haggle);
    if (HasMailRoom()) PayAlertFrame::m_pThis->DoPay(Pay_Credit, int(bargain().price), PayAlert_BargainInAlliance, {});
}

void ConsortiaNewDiscountFrame::Server_RespGuild_Bargain(MSG_RESP_GUILD_BARGAIN* message) {
    enum { Done = 0, Refused = 4 };
    constexpr int NotNow = 115044;
    // The state is taken over even from a refusal, whereas the price is stored only on success.
    bargain().state = message->state;
    ToastFor(message->result, {{Refused, NotNow}});
    if (message->result != Done) return;
    bargain().price = message->price;
    // In an open window the amount is told at the end of the animation, otherwise at once.
    IsShow() ? _playBargainAction(int(message->amount)) : tellAmount(message->amount);
}

void ConsortiaNewDiscountFrame::_playBargainAction(int amount) {
    constexpr u16 Hammer = 764;
    D_Control *shade = Get("CanvasShade"), *picture = Get("CanvasShade.Image");
    shade->setVisible(true);
    // Stopping the earlier actions drops a strike or message still pending from a previous run.
    shade->stopAllActions();
    picture->stopAllActions();
    picture->setOpacity(0);
    picture->runAction(act::sequence({act::fadeIn(0.35f), act::delay(1.1f), act::fadeOut(0.35f)}));
    // Runs while the shade is still visible, which _refreshBargainData requires for flashing the
    // old price.
    const auto strike = [this, shade] {
        _playUIEffect(Hammer, shade);
        _refreshBargainData();
    };
    // The strike comes after 0.4 s, the shade goes at 0.4 + 1.35 = 1.75 s, and only then is the
    // amount told, so the message doesn't cover the animation.
    shade->runAction(act::sequence({act::delay(0.4f), act::call(strike), act::delay(1.35f), act::hide(),
                                    act::call([amount] { tellAmount(u32(amount)); })}));
}

void ConsortiaNewDiscountFrame::Server_RespGuild_BargainBuy(MSG_RESP_GUILD_BARGAIN_BUY_GIFT* message) {
    // As with haggling, the state is stored whatever the result; the number bought changes only on
    // success.
    bargain().state = message->state;
    if (message->result) return;
    ShowMsg(Phrase::Bought);
    bargain().bought = message->boughtNum;
    _refreshBargainData();
}

// The server sends the list page by page; the first page begins it anew.
void ConsortiaNewDiscountFrame::Server_RespGuild_BargainList(MSG_RESP_GUILD_BARGAIN_LIST* message) {
    constexpr int First = 1;
    if (!IsShow() || message->result) return;
    // Both 0 and 1 count as the first page; later pages are added below.
    if (message->page <= First) m_log.BindItemDatas({});
    for (const MsgGuildBargainLog entry : message->logs()) m_log.AppendCell(entry, false);
}

// The list may have brought the player's own bargain already.
void ConsortiaNewDiscountFrame::Server_RespConsortiaChatBro(const MsgGuildBargainLog& entry) {
    _refreshBargainData();
    if (!std::ranges::count(m_log.GetItems(), entry)) m_log.AppendCell(entry, false);
}

void ConsortiaNewDiscountFrame::_playStarsAction(bool play) {
    const auto hundredths = [](int most, int least) { return float(randomBetweenInt(most, least)) / 100; };
    for (D_Control* star : Get<D_Canvas>("CanvasMain.CanvasBg.Canvas")->GetControls()) {
        // Old actions go first in either case, so a repeated call never leaves two loops on one
        // star.
        star->stopAllActions();
        if (!play) continue;
        // Each star draws its own times, so they don't twinkle in step: fades of 1 to 2 s and
        // rests of 0.4 to 0.8 s. With 1.5 and 0.6 one round takes 1.5 + 1.5 + 0.6 = 3.6 s.
        const float fade = hundredths(200, 100), rest = hundredths(80, 40);
        star->setOpacity(0);
        const auto twinkle = [=] {
            star->runAction(
                act::forever(act::sequence({act::fadeTo(fade, 255), act::fadeTo(fade, 25), act::delay(rest)})));
        };
        // The loop is started by a callback, so the delay of 0.1 to 1 s happens once and isn't
        // repeated in each round.
        star->runAction(act::sequence({act::delay(hundredths(100, 10)), act::call(twinkle)}));
    }
}
