/*
 * Shows the daily subscription and either claims its gift or starts a purchase. Fill reads the
 * offer through offered() and the player's progress through state(); both look afresh each time
 * and may give null. isOpen of 1 means that the subscription runs, and then refreshBtnCliamState
 * decides over the button and the clock. m_canSubscribe chooses between subscribing and a plain
 * purchase, for the layout as well as in _claim. The explanatory lines go to a bound list or, in
 * layouts with "SubItem", into the rows of a single cell.
 */
#include "Classes/UI/Payment/GiftSubscriptionPage.h"

#include <cmath>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_CashShop.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Payment/PriceText.h"
#include "Classes/UI/System/Links.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/Track.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

static const GiftPage::For s_page(GiftTab_Subscription, GiftSubscriptionPage::m_pThis);

// Ids of texts that get special treatment. A line with Line_Own has no id and brings its own text.
enum E_Line { Line_Own = 0, Line_Terms = 570, Line_Help = 572, Line_Price = 577, Line_Days = 592, Line_PriceToo = 593 };
constexpr int Day = 86400;

static const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* offered() {
    const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(Mark_Subscription);
    return offer && !offer->gifts.empty() ? &offer->gifts.front() : nullptr;
}

static const GiftTask* state() {
    return my<Player_GiftTask>()->GetGiftTask(my<Player_GiftTask>()->GetSubscription().task);
}

static std::string daysLine() {
    constexpr int DayText = 42074, GoesOn = 34941, Margin = 100;
    const GiftTask* task = state();
    // The value is in seconds, and a day that has begun counts in full: 172900 gives 172800 /
    // 86400 + 1 = 3. Without a task the result is 1, so Fill hides the label in that case and
    // drops the line.
    const int days = std::abs((task ? task->value : 0) - Margin) / Day + 1;
    return IsArial() ? FormatText(" %d%s %s:", {days, GetTextInfo(DayText), GetTextInfo(GoesOn)})
                     : FormatText("%s: %d%s", {GetTextInfo(GoesOn), days, GetTextInfo(DayText)});
}

static std::string priceLine(const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP& gift, int product) {
    constexpr int FirstCurrency = 47010;
    const PriceText price = MakePriceText(gift.currency, gift.price, product);
    // An incomplete price lacks its currency, which is put before it from the texts that start at
    // FirstCurrency: currency 2 takes text 47012.
    return price.isComplete ? price.text : GetTextInfo(FirstCurrency + gift.currency) + price.text;
}

static void browse(const T_TextIdInfo& line) {
    // For a link, text holds the address, while the words on screen come from textId.
    if (line.isLink && !line.text.empty()) PlatformImpl::getInstance()->BrowserToJump(line.text, true);
}

void GiftSubscriptionPage::Init() {
    constexpr int Help = 607;
    Click("SubFlagCanvas.SubFreeInfoCanvas", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, Help); });
    Click("SubBtnCanvas", &GiftSubscriptionPage::_claim);
    // Layouts with rows in one cell handle clicks row by row in _showTogether, so the binder stays
    // unbound. Fill must make the same distinction.
    if (_rowsIn(*Get<D_ListBox>("SubListBox")->GetTemplate())) return;
    m_lines.OnClick(this, [](GiftSubscriptionPage*, const T_TextIdInfo& line) { browse(line); });
    m_lines.Bind(this, "SubListBox", &GiftSubscriptionPage::_fillLine);
}

void GiftSubscriptionPage::Fill() {
    constexpr int Title = 31335, Subscribe = 575;
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = offered();
    const GiftTask* task = state();
    if (!gift) return;
    TextId("SubTitle", Title);
    const bool isRunning = task && task->isOpen == 1;
    Rewards("SubReward", gift->Rewards(), {.gap = 16, .centred = true});
    UnframeRewards(*Get<D_Canvas>("SubReward"));
    Visible({{"Time", isRunning},
             {"SubFlagCanvas", m_canSubscribe},
             {"SubGoodsCanvas", !m_canSubscribe},
             {"SubListBox", m_canSubscribe}});
    // Undoes the disabling that refreshBtnCliamState leaves behind after a claim.
    Enable("SubBtnCanvas");
    // Beside the list of lines, if there is one, and always above the time until the next gift. Lists keep their places
    // also where reading begins at the right.
    Get("SubBtnCanvas")->setPositionX(float(GetFixedPos(m_canSubscribe || isRunning ? 440 : 226)));
    Tool_bindPcIdCash(Get<D_Canvas>("SubBtnCanvas"), isRunning ? -1 : gift->value);
    // Has to follow the Visible call above, because it narrows "Time" further: a running
    // subscription shows the clock only once today's gift is claimed.
    if (isRunning)
        refreshBtnCliamState();
    else
        TextId("SubBtnCanvas.SubBtnLab", m_canSubscribe ? Subscribe : Phrase::Buy);
    Visible("SubGoodsCanvas.SubGoodsLab", task && task->value);
    Text("SubGoodsCanvas.SubGoodsLab", daysLine());
    TextId("SubGoodsCanvas.SubGoodsPriceLab", Line_Price, priceLine(*gift, gift->product));
    std::vector<T_TextIdInfo> lines = my<Player_GiftTask>()->GetSubscription().texts;
    // The list is a copy, so erasing leaves the stored subscription whole. The line of days goes
    // when there is no value to count from.
    std::erase_if(lines, [&](const T_TextIdInfo& line) {
        return line.textId == Line_Help || (line.textId == Line_Days && (!task || !task->value));
    });
    _rowsIn(*Get<D_ListBox>("SubListBox")->GetTemplate()) ? _showTogether(lines) : m_lines.BindItemDatas(lines);
}

// Some layouts have a single cell with a row for each line. The lines stand upon one another, the first at the bottom.
D_Canvas* GiftSubscriptionPage::_rowsIn(D_Canvas& cell) { return dynamic_cast<D_Canvas*>(cell.GetControl("SubItem")); }

void GiftSubscriptionPage::_showTogether(const std::vector<T_TextIdInfo>& lines) {
    const float gap = float(GetFixedPos(5));
    auto& list = *Get<D_ListBox>("SubListBox");
    // One cell holds all lines, however many there are.
    if (!list.Build(1)) return;  // the layout's row has no size
    D_Canvas& cell = *list.Data(0);
    float height = 0;
    size_t next = 0;
    // Rows are used in order and those left over are hidden. With a gap of 5, rows of 30 and 40
    // stand at 0 and 35, and the cell becomes 80 high, the last gap included.
    for (D_Canvas* row : CanvasesIn(_rowsIn(cell))) {
        row->setVisible(next < lines.size());
        if (next >= lines.size()) continue;
        const T_TextIdInfo& line = lines[next++];
        _fillLine(*row, line);
        row->HideLeftovers({"Label2", "Label3"});
        // The text must be in place before this, and the row's height is read only afterwards, for
        // the label and for the next row's position.
        FitToText(*row);
        D_Control& label = *row->Get("Label");
        label.setContentSize({float(label._width()), float(row->_height())});
        label.setPositionY(0);
        row->setPositionY(height);
        // The line is copied into the click, as the vector belongs to Fill and is gone when the
        // player clicks.
        row->OnClick([line](D_Control*) { browse(line); });
        height += gap + float(row->_height());
    }
    cell.setContentSize({float(cell._width()), height});
    list.SetViewSize(cell.getContentSize());
    // The hint to scroll appears only if the lines are higher than the list.
    if (D_Control* more = GetControl("SlidingCanvas")) more->setVisible(height > float(list._height()));
}

void GiftSubscriptionPage::_fillLine(D_Canvas& row, const T_TextIdInfo& line) {
    constexpr engine::Color Link{68, 137, 206}, Plain{148, 94, 50};
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = offered();
    row.SetTouchEnable(line.isLink);
    row.Get<D_Label>("Label")->SetColor(line.isLink ? Link : Plain);
    // This is the price of the subscription, whose product is gift->value; Fill shows that of the
    // plain purchase, gift->product.
    const std::string price = gift ? priceLine(*gift, gift->value) : "";
    const std::string text = line.textId == Line_Own ? line.text : GetTextInfo(line.textId);
    if (line.textId == Line_Terms && Service::isEdition("editionsWithOtherTerms"))
        row.Text("Label", "%s %s %s", GetTextInfo(34080), GetTextInfo(598), GetTextInfo(34082));
    else if (line.textId == Line_Days)
        row.Text("Label", daysLine());
    else if (line.textId == Line_PriceToo)
        IsArial() ? row.Text("Label", "%s %s", price, text) : row.Text("Label", "%s %s", text, price);
    else
        row.Text("Label", text);
}

// Shows the time until the end of the day.
void GiftSubscriptionPage::Update() {
    // The server's clock modulo a day gives the seconds since its midnight: 90000 gives 3600, so
    // 82800 are left. Only in the first second of a day is a whole day left, which selects
    // Time_Hours.
    const double today = std::fmod(my<Player>()->GetServerClock(), Day);
    const int left = Day - int(today);
    Text("Time", FormateTime(u32(left), left >= Day ? Time_Hours : Time_Minutes, true));
}

void GiftSubscriptionPage::refreshBtnCliamState() {
    // A hidden page can be skipped, since Fill calls this again when the tab is chosen.
    if (!IsShown()) return;
    const bool isClaimed = my<Player_GiftTask>()->GetSubscription().isClaimed;
    Visible("Time", isClaimed);
    TextId("SubBtnCanvas.SubBtnLab", isClaimed ? Phrase::Claimed : Phrase::Claim);
    Enable("SubBtnCanvas", !isClaimed);
    // Sets the clock at once instead of up to a second later.
    Update();
}

void GiftSubscriptionPage::cantSubAndRefreshSubState() {
    m_canSubscribe = false;
    // Redraws only a page on the screen; a hidden one reads the flag at its next Fill.
    Refresh();
}

void GiftSubscriptionPage::_claim() {
    const Subscription& subscription = my<Player_GiftTask>()->GetSubscription();
    const MSG_RESP_GIFTTASK_SUBCOMMENT_TEMP* gift = offered();
    const GiftTask* task = state();
    if (!task || !gift || task->isOpen > 2) return;  // 0 and 2: nothing to claim, so the store opens
    if (task->isOpen == 1) return RequestGainGiftTaskReward(subscription.task);
    // The subscription is ordered by gift->value together with the user's id, the plain purchase
    // by the product of the subscription's data.
    if (m_canSubscribe)
        PlatformImpl::SubscribeItem(std::to_string(gift->value), std::to_string(GetUserId()));
    else
        PlatformImpl::getInstance()->BuyItemEx(u32(subscription.product));
    NC::Notify(Track::PurchaseBegun);
}
