/*
 * Shows the marks of running offers as tabs, with their gifts beside them and two shops as further
 * tabs. Choosing a tab draws what is already known and asks the server for the mark's gifts; the
 * answer is stored in m_gifts and drawn again. m_tab names the open tab and kindOf derives the
 * page from it. Update counts down m_times and asks for new offers when one runs out. Marks and
 * gifts are also kept while the screen is closed, because IsRed reads them.
 */
#include "Classes/UI/Event/Offers/NpActivityFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Task/Player_GiftTask.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/UnusedScreens.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "platform/Track.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Content = "CanvasMain.CanvasContent";
constexpr int CashShopTitle = 1677, DiamondShopTitle = 160275;

// The kinds of marks: a single great offer, offers for diamonds, offers for starlight, or gifts for something that the
// player did.
enum E_NpKind { Np_Single, Np_Diamonds, Np_Credit, Np_Given };
// The order must match E_NpKind, whose values are used as indexes.
constexpr const char* Pages[] = {"ChargeCanvas", "LimitCanvas", "GemCanvas", "DiamondCanvas"};  // by kind
// The ranges leave out their lower bound: 20 is still a single offer, 21 to 30 are for diamonds,
// 31 to 40 for starlight and 41 to 50 are given. Any other number counts as single too.
static E_NpKind kindOf(int mark) {
    return mark > 20 && mark <= 30   ? Np_Diamonds
           : mark > 30 && mark <= 40 ? Np_Credit
           : mark > 40 && mark <= 50 ? Np_Given
                                     : Np_Single;
}
constexpr int LastSold = 40;  // offers of higher marks can't be bought
static bool isDone(const NP_GiftInfo& gift) { return gift.progress >= gift.goal; }
// A limit of 0 counts as 1, so such a gift is claimed after being taken once.
static bool isClaimed(const NP_GiftInfo& gift) { return gift.bought >= std::max<int>(gift.limit, 1); }

void NpActivityFrame::Show(int shop) {
    constexpr int Shops[] = {AnyTab, CashShop, DiamondShop};
    if (!my<Player_GiftTask>()->HasGiftActivity()) return;
    RequestNpMarkInfo();
    // Anything but 1 or 2 means no particular tab; a negative number becomes a huge size_t and
    // fails the test as well. The wish is kept in m_asked too, because the tabs may be drawn, and
    // another one selected, before the new marks arrive.
    m_asked = m_tab = size_t(shop) < std::size(Shops) ? Shops[shop] : AnyTab;
    IsShow() ? _initMarkList() : FormBase::Show(true);
}

void NpActivityFrame::Clear() {
    m_marks.clear();
    m_gifts.clear();
    m_times.clear();
    if (IsShow()) Close(false);
}

void NpActivityFrame::_initUI() {
    m_cash.Bind(*this, Content);
    m_diamonds.Bind(*this, Content);
    m_tabs.OnClick(this, &NpActivityFrame::_selItem);
    m_tabs.SetIgnoreHighlightedClick(false);  // a tap on the open tab leads back from its explanation
    m_tabs.OnHighlight(this, &NpActivityFrame::_lightTab<true>, &NpActivityFrame::_lightTab<false>);
    m_tabs.Bind(this, "CanvasMain.CanvasLeft.GiftListBox", &NpActivityFrame::_fillTab);
    // Only these kinds have lists. A single offer fills a page of its own.
    for (int kind : {Np_Diamonds, Np_Credit, Np_Given})
        m_rows[kind].Bind(this, FormatText("%s.%s.ListBox", {Content, Pages[kind]}), &NpActivityFrame::_fillGift);
    // The explanation takes the place of the content. Its button swaps them back, and so does
    // _initGiftInfo.
    Click("CanvasMain.CanvasContent.InfoImg", [this] {
        if (const NP_MarkInfo* mark = _mark()) Text("CanvasMain.InfoCanvas.Label", mark->Text());
        Visible({{"CanvasMain.InfoCanvas", true}, {Content, false}});
    });
    Click("CanvasMain.InfoCanvas.Btn", [this] { Visible({{"CanvasMain.InfoCanvas", false}, {Content, true}}); });
}

void NpActivityFrame::_setText() {
    constexpr int Back = 34669;
    TextId("CanvasMain.ContentLoading.Label", Phrase::Loading);
    TextId("CanvasMain.InfoCanvas.Btn.Label", Back);
}

void NpActivityFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
    NC::Notify(Track::NewOffersClosed);
    NC::Notify(OffersChanged);  // claimed gifts need no red dot any more
}

void NpActivityFrame::_initData() {
    Listen(SessionResumed, [] { RequestNpMarkInfo(); });  // an answer may be lost
    _initMarkList();
}

// ---- tabs

void NpActivityFrame::_initMarkList() {
    std::vector<Tab> tabs;
    for (const NP_MarkInfo& mark : m_marks) tabs.push_back({mark.id, mark.Title(), mark.isHot == 1});
    if (g_bShowGemBuy) {
        tabs.push_back({CashShop, GetTextInfo(CashShopTitle)});
        tabs.push_back({DiamondShop, GetTextInfo(DiamondShopTitle)});
    }
    // Without tabs none can be selected, so the content is brought up to date directly.
    if (tabs.empty()) _initGiftInfo();  // the last offers are over
    // If the wanted tab is gone, the first one is chosen. The index is worked out before the tabs
    // are moved into the list.
    const auto chosen = std::ranges::find(tabs, m_tab, &Tab::id);
    const int index = chosen == tabs.end() ? 0 : int(chosen - tabs.begin());
    m_tabs.BindAndSelect(std::move(tabs), index);
    m_tabs.GetListBox()->AdjustViewAtIndex(index);
}

template <bool On>
void NpActivityFrame::_lightTab(D_Canvas& cell, const Tab&) {
    constexpr engine::Color Chosen{255, 255, 255}, Other{104, 157, 212};
    cell.Visible("Item.Sel", On);
    cell.Get<D_Label>("Item.Label")->SetColor(On ? Chosen : Other);
}

void NpActivityFrame::_fillTab(D_Canvas& cell, const Tab& tab) {
    _lightTab<false>(cell, tab);
    cell.Text("Item.Label", tab.title);
    cell.Visible("Hot", tab.isHot);
}

// Returns null when no mark has the number of the open tab, for example once its offers have
// ended.
const NP_MarkInfo* NpActivityFrame::_mark() const {
    const auto mark = std::ranges::find(m_marks, m_tab, [](const NP_MarkInfo& mark) { return int(mark.id); });
    return mark == m_marks.end() ? nullptr : &*mark;
}

void NpActivityFrame::_selItem(const Tab& tab) {
    m_tab = tab.id;
    // Known offers appear at once, without waiting for the answer to the request below.
    _initGiftInfo();
    refreshCashShop();
    refreshDiamondShop();
    if (_mark()) RequestNpGiftInfo(m_tab);
}

// ---- the offers of a mark

void NpActivityFrame::_initGiftInfo() {
    const NP_MarkInfo* mark = _mark();
    const std::vector<NP_GiftInfo>& gifts = m_gifts[m_tab];
    // A mark is known once its gifts have come. Until then the loading sign shows, except in the
    // shops, which need no gifts from here.
    const bool isKnown = mark && !gifts.empty(), isShop = m_tab == CashShop || m_tab == DiamondShop;
    const E_NpKind kind = kindOf(m_tab);
    Visible({{"CanvasMain.ContentLoading", !isKnown && !isShop},
             {"CanvasMain.InfoCanvas", false},
             {Content, isKnown || isShop}});
    auto& content = *Get<D_Canvas>(Content);
    content.Visible({{"Title", true}, {"InfoImg", mark}, {"ShopCanvas", isShop}});
    for (int page = Np_Single; page <= Np_Given; ++page) content.Visible(Pages[page], isKnown && page == kind);
    if (isShop) content.TextId("Title.Label", m_tab == CashShop ? CashShopTitle : DiamondShopTitle);
    // The shops and marks that are still loading end here, as what follows needs a mark and at
    // least one gift.
    if (!isKnown) return;
    content.Text("Title.Label", mark->Title());
    if (kind == Np_Single) {
        _showOffer(gifts.front());
    } else {
        std::vector<int> ids;
        for (const NP_GiftInfo& gift : gifts) ids.push_back(gift.id);
        // The second argument tells the list whether the ids are the same as before, as they are
        // after a purchase.
        m_rows[kind].BindItemDatas(ids, m_rows[kind].GetItems() == ids);
    }
    _updateTimeUI();
}

void NpActivityFrame::_showOffer(const NP_GiftInfo& gift) {
    auto& page = *Get<D_Canvas>(std::string(Content) + ".ChargeCanvas");
    page.Visible({{"TipInfo", gift.bonus}, {"ImgC.Img", !gift.Url().empty()}});
    page.Text("TipInfo.Num", "%d%%", int(gift.bonus));
    if (page.GetControl("Text")) page.Text("Text", gift.Title());
    m_pictures->Show(page.Get<D_Image>("ImgC.Img"), gift.Url());
    page.Rewards("Item_%d", gift.Rewards());
    UnframeRewards(page);
    page.Text("Btn.Label", "%d", int(gift.diamonds));
    page.HideLeftovers({"Btn.PcIdCash"});
    // The button keeps the id and not the gift, since the stored list may be refilled before the
    // tap.
    page.Click("Btn", [this, id = int(gift.id)] { _click(id); });
}

void NpActivityFrame::_fillGift(D_Canvas& row, int id) {
    const NP_GiftInfo* gift = _getGiftInfo(id);
    if (!gift) return;
    row.Rewards("Item_%d", gift->Rewards());
    UnframeRewards(row);
    kindOf(m_tab) == Np_Given ? _fillGiven(row, *gift) : _fillSold(row, *gift);
}

// With a limit of 3 and 1 bought, 2 are left. At 0 the button of an offer for starlight
// disappears, while one for diamonds keeps its button and _click refuses the purchase.
void NpActivityFrame::_fillSold(D_Canvas& row, const NP_GiftInfo& gift) {
    constexpr int MayBeBought = 47024;
    const bool isForCredit = kindOf(m_tab) == Np_Credit;
    const int left = gift.limit - gift.bought;
    row.Text("Title.Label", gift.Title());
    row.Text("Title.CanvasTime.Time", _timeOf(gift.id));
    const bool hasLimit = isForCredit || gift.limit;  // without one, an offer for starlight has ended
    row.Visible({{"Bkg", !gift.Url().empty()}, {"Btn", !isForCredit || left > 0}, {"Tip", hasLimit}});
    m_pictures->Show(row.Get<D_Image>("Bkg"), gift.Url());
    row.TextId("Tip", MayBeBought, left);
    // For offers in starlight, goal holds the price.
    row.Text("Btn.Label", "%d", int(isForCredit ? gift.goal : gift.diamonds));
    row.HideLeftovers({"Btn.PcIdCash"});
    row.Click("Btn", [this, id = int(gift.id)] { _click(id); });
}

// An unfinished gift shows its progress, such as 3/5. A finished one shows the button until it is
// claimed, and then the tick if the row has one.
void NpActivityFrame::_fillGiven(D_Canvas& row, const NP_GiftInfo& gift) {
    constexpr int SoFar = 38031;
    const bool canClaim = isDone(gift) && !isClaimed(gift);
    row.Visible({{"Flag", !isDone(gift)}, {"Label", !isDone(gift)}, {"Btn", canClaim}});
    if (D_Control* tick = row.GetControl("ImgOk")) tick->setVisible(isClaimed(gift));
    row.TextId("Label", SoFar);
    row.Text("Flag.Num", "%d/%d", int(gift.progress), int(gift.goal));
    row.TextId("Btn.Label", Phrase::Claim);
    row.Click("Btn", [id = int(gift.id)] { RequestNpGiftGain(id); });
}

// Searches the gifts of all marks, not just the open one. The pointer leads into m_gifts, so it
// must not be kept once a list there changes.
NP_GiftInfo* NpActivityFrame::_getGiftInfo(int id) {
    for (auto& [mark, gifts] : m_gifts)
        for (NP_GiftInfo& gift : gifts)
            if (gift.id == id) return &gift;
    return nullptr;
}

void NpActivityFrame::_click(int id) {
    constexpr int LastSingle = 20;
    const NP_GiftInfo* gift = _getGiftInfo(id);
    // The checks run in this order, so the mailbox is looked at only if the offer isn't sold out.
    // A limit of 0 means no limit here, unlike in isClaimed.
    if (!gift || m_tab > LastSold || Refuse(gift->limit && gift->bought >= gift->limit, Phrase::SoldOut) ||
        !Player_Email::m_pThis->ChecktGoodsEmailCount(gift->rewardCount, Phrase::NoRoom))
        return;
    // Starlight is paid by way of PayAlertFrame, which gets the id as the order's parameter. For
    // diamonds, marks up to 20 are bought as single offers and those from 21 on as ordinary ones.
    if (kindOf(m_tab) == Np_Credit)
        PayAlertFrame::m_pThis->DoPay(Pay_Credit, int(gift->goal), PayAlert_BuyOffer, {id}, this);
    else
        BuyForDiamonds(int(gift->diamonds), m_tab > LastSingle ? Diamonds_Offer : Diamonds_SingleOffer, id);
}

// The one parameter, order[0], is the offer's id that _click handed over.
static const PayTypes s_payments(
    {{PayAlert_BuyOffer,
      {.parameters = 1, .pay = [](auto& order) { RequestNpGiftBuy(order[0]); }, .showsCaller = true}}});

// Looks through all marks with given gifts, whichever tab is open. It can therefore only be right
// once their lists have been asked for, which Server_RespNpMarkInfo does.
bool NpActivityFrame::IsRed() const {
    for (const auto& [mark, gifts] : m_gifts)
        if (kindOf(mark) == Np_Given &&
            std::ranges::any_of(gifts, [](const auto& gift) { return isDone(gift) && !isClaimed(gift); }))
            return true;
    return false;
}

// ---- time

// When an offer's time is over, the screen asks for others, and asks again every few seconds until they come.
void NpActivityFrame::Update(float seconds) {
    constexpr float Pause = 3;
    bool asks = false;
    // An offer with 0.5 s left falls to -0.5 after a tick of 1 s and asks at once. It then stays
    // quiet through -1.5 and -2.5; at -3.5 it is set back to -0.1 and asks again. Only gifts of
    // the open tab cause a request.
    for (auto& [gift, left] : m_times) {
        const bool wasOpen = left >= 0;
        left -= seconds;
        if (left > 0 || (!wasOpen && left >= -Pause)) continue;
        if (!wasOpen) left = -0.1;
        asks |= std::ranges::any_of(m_gifts[m_tab], [id = gift](const NP_GiftInfo& info) { return info.id == id; });
    }
    // The clocks above run on while the screen is closed, so the times are still right when it
    // opens.
    if (!IsShow()) return;
    if (asks) RequestNpGiftInfo(m_tab);
    _updateTimeUI();
}

std::string NpActivityFrame::_timeOf(int gift) {
    // Times below zero, which Update uses for its pause, are shown as zero.
    const u32 seconds = u32(std::max(m_times[gift], 0.));
    return FormatTimeLeft(seconds);
}

// What is sold in a list has a time each.
void NpActivityFrame::_updateTimeUI() {
    const std::vector<NP_GiftInfo>& gifts = m_gifts[m_tab];
    const E_NpKind kind = kindOf(m_tab);
    if (gifts.empty()) return;
    // These pages have a single clock, which follows their first gift.
    if (kind == Np_Single || kind == Np_Given)
        return Text(FormatText("%s.%s.CanvasTime.Time", {Content, Pages[kind]}), _timeOf(gifts.front().id));
    const auto& rows = m_rows[kind];
    for (int i = 0; i < rows.Count(); ++i)
        if (D_Canvas* row = rows.GetCellByIndex(i))
            row->Text("Title.CanvasTime.Time", _timeOf(rows.GetItemCellData(i)));
}

// ---- answers

void NpActivityFrame::Server_RespNpMarkInfo(const MSG_RESP_NP_MARKINFO* message) {
    // The list comes in parts: the first one empties the old list, each adds its marks, and only
    // the last leads to sorting and drawing. Marks of equal order stay as the server sent them.
    if (message->part == NpPart_First) m_marks.clear();
    for (const NP_MarkInfo mark : message->marks()) m_marks.push_back(mark);
    if (message->part != NpPart_Last) return;
    std::ranges::stable_sort(m_marks, {}, [](const NP_MarkInfo& mark) { return int(mark.order); });
    for (const NP_MarkInfo& mark : m_marks)  // the main screen's red dot asks for these, open or not
        if (kindOf(mark.id) == Np_Given && m_gifts[mark.id].empty()) RequestNpGiftInfo(mark.id);
    if (!IsShow()) return;
    // Gifts of marks that are no longer offered are dropped, but only while the screen is open.
    std::erase_if(m_gifts, [this](const auto& entry) {
        return std::ranges::none_of(m_marks, [&](const NP_MarkInfo& mark) { return mark.id == entry.first; });
    });
    // The wish from Show is used up here, so later answers leave the player on the tab that is
    // open.
    m_tab = std::exchange(m_asked, std::nullopt).value_or(m_tab);
    _initMarkList();
}

void NpActivityFrame::Server_RespNpGiftInfo(const MSG_RESP_NP_GIFTINFO* message) {
    constexpr int SmallDifference = 4;
    std::vector<NP_GiftInfo>& gifts = m_gifts[message->mark];
    if (message->part == NpPart_First) gifts.clear();
    for (const NP_GiftInfo gift : message->gifts()) {
        gifts.push_back(gift);
        // A clock that already runs is corrected only if it is off by 4 s or more, so small delays
        // don't make it jump. At 100.6 s, an answer of 98 changes nothing, since 100 - 98 = 2,
        // while 90 replaces it. A renewed offer with an hour left replaces its expired clock in
        // the same way.
        const auto [time, isNew] = m_times.try_emplace(gift.id, double(gift.seconds));
        if (!isNew && std::abs(i64(time->second) - i32(gift.seconds)) >= SmallDifference)
            time->second = double(gift.seconds);
    }
    if (message->part != NpPart_Last) return;
    std::ranges::stable_sort(gifts, {}, [](const NP_GiftInfo& gift) { return int(gift.order); });
    NoteScreen(this);           // the main screen's red dot asks it, open or not
    NC::Notify(OffersChanged);  // a gift may wait
    // Lists of other marks are only stored; _selItem draws them when their tab is chosen.
    if (IsShow() && m_tab == message->mark) _initGiftInfo();
}

void NpActivityFrame::Server_RespNpGiftBuy(const MSG_RESP_NP_GIFTBUY* message) {
    // Result 1 has two texts, chosen by whether diamonds or starlight ran short. The toast comes
    // before the return below, so failures are told too.
    ToastFor(message->result, {{1, message->lacksDiamonds ? 26 : Phrase::TooLittleCredit}});
    NP_GiftInfo* gift = _getGiftInfo(message->gift);
    if (message->result || !gift) return;
    // gift points into m_gifts, so the new counts are stored there before the page is drawn from
    // them.
    gift->limit = message->limit;
    gift->bought = message->bought;
    if (IsShow()) _initGiftInfo();
}

// Only shows the toast. The progress and claims in m_gifts come with the lists that
// Server_RespNpGiftInfo stores.
void NpActivityFrame::Server_RespNpGiftGain(const MSG_RESP_NP_GIFTGAIN* message) {
    ToastFor(message->result, {{0, Phrase::AlreadyCollected}});
}
