/*
 * Runs the gift bag window: tabs on the left, the chosen tab's page beside them, and a few icons
 * and buttons around. Once the gift data is complete, _initData builds the tabs from the player's
 * offers and selects the one in m_tab; _selMark then shows that tab's page and either fills it or
 * picks an offer. The offer's id is kept in m_mark, and Update, _info and RefreshMark look the
 * offer up again by it instead of holding a pointer. Pages register themselves in GiftPage::All
 * and are bound in _initUI, each with its own entry in m_menus for a second row of tabs.
 */
#include "Classes/UI/Payment/GiftBagFrame.h"

#include "Classes/Auth/AuthManager.h"
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/CellIn.h"
#include "Classes/UI/Payment/GiftSubscriptionPage.h"
#include "Classes/UI/Payment/GiftVideoPage.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "platform/OfferWall.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "uitoolkit/D_Label.h"

constexpr const char* Content = "#CanvasMain.CanvasContent";

// ---- opening

void GiftBagFrame::Show(int tab) {
    constexpr int BagWasOpened = 12;
    // Stored first, because _initData looks for m_tab when it selects a tab. An open window is
    // only filled again; the gift request and the shop check go with a real opening.
    m_tab = tab;
    if (IsShow()) return _fillAnew();
    RequestTriggerGiftLack(0, BagWasOpened);
    FormBase::Show(true);
    GameLogic::m_pThis->CheckShopInfoInfo();
}

void GiftBagFrame::InitFirstData() {
    // This window and the two pages are static objects that outlive a login, so what they hold of
    // one account is cleared by hand.
    m_hasMembership = m_hasMembershipNews = false;
    GiftSubscriptionPage::m_pThis->InitFirstData();
    GiftVideoPage::m_pThis->SetAllAdsListInfo(nullptr);
}

void GiftBagFrame::_initUI() {
    // Several tabs may share one page object, as the bargains and credit tabs do. _bindPage enters
    // each page in m_menus, so contains() keeps a shared page from being bound twice.
    for (const auto& [tab, page] : GiftPage::All())
        if (!m_menus.contains(page())) _bindPage(*page());
    m_tabs.OnClick(this, &GiftBagFrame::_selMark);
    m_tabs.SetIgnoreHighlightedClick(false);  // a tap on the open tab leads to its first offer
    m_tabs.OnUpdate(this, &GiftBagFrame::_drawNews);
    m_tabs.OnHighlight(this, &GiftBagFrame::_lightTab<true>, &GiftBagFrame::_lightTab<false>);
    m_tabs.Bind(this, "#CanvasMain.CanvasLeft.GiftListBox", &GiftBagFrame::_fillTab);
    Click("#CanvasMain.CanvasContent.FirstCanvas.Pre", [this] { _changeTopMenu(-1); });
    Click("#CanvasMain.CanvasContent.FirstCanvas.Next", [this] { _changeTopMenu(1); });
    Click("#CanvasMain.FreeGift", &GiftBagFrame::_riceiveFreeGift);
    Click("#HeroImg", [this] { AlertFrame::m_pThis->Show(Alert_GiftBagHelp, {}, this); });
    Click("#FreeGemImg", [] { ShopFrame::m_pThis->TapjoyFunc(); });
    Click("#CanvasMain.MvpCanvas", [] { PlatformImpl::BuyItemThird(AuthManager::m_pThis->m_accessKey); });
    Click("#PrimeMemberShip", [this] {
        PlatformImpl::onShowPrimeMemberShip();
        // Opening the page counts as having seen its news: the red image goes, while
        // m_hasMembership keeps the icon.
        PrimeMemberShipState(m_hasMembership, false);
    });
    Click("#CanvasMain.ChatCanvas", [] {
        PlatformImpl* platform = PlatformImpl::getInstance();
        const bool hasPage = g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English || g_Lang == Lang_Persian;
        hasPage ? platform->BrowserToJump(g_strPayLiveChatUrl, true)
                : platform->OpenGrowserSkip(g_strSubmitBugUrl, true);
    });
}

static void drawTab(D_Canvas& tab, bool isChosen) {
    D_Canvas& item = CellIn(tab, "Item");
    item.Image("Bk", isChosen ? "ui/res/SevenDay/tipbk_select.png" : "ui/res/SevenDay/tipbk.png");
    item.Get<D_Label>("Label")->SetColor(isChosen ? engine::Color{255, 235, 187} : engine::Color{92, 54, 23});
}

void GiftBagFrame::_bindPage(GiftPage& page) {
    page.Bind(*this, Content);
    page.SetVisible(false);  // until its tab is chosen, a frame after the window is shown
    // Creates the page's entry before the early returns below, since _initUI takes the entry as
    // the sign that the page is bound. The reference stays valid because a map doesn't move its
    // elements when others are added.
    D_ListBox_Binder<int>& menu = m_menus[&page];
    if (!page.Has(GiftPage::WithOffers)) return;
    page.Click("Info", [this] { _info(); });
    if (!page.GetControl("MarkList")) return;
    const auto draw = [](bool isChosen) {
        return [isChosen](GiftPage*, D_Canvas& cell, int) { drawTab(cell, isChosen); };
    };
    menu.OnHighlight(&page, draw(true), draw(false));
    menu.OnClick(this, &GiftBagFrame::_selTopMenu);
    menu.SetIgnoreHighlightedClick(false);  // a tap on the open offer leads to its first gift
    menu.Bind(&page, "MarkList", [this](GiftPage*, D_Canvas& cell, int mark) { _fillOffer(cell, mark); });
}

void GiftBagFrame::_setText() {
    constexpr int OtherStore = 47029, Support = 34083;
    m_firstIcon = Get("#FreeGemImg")->getPositionX();
    TextId("#CanvsLoading.Label", Phrase::Loading);
    TextId("#CanvasMain.MvpCanvas.Label", OtherStore);
    TextId("#CanvasMain.ChatCanvas.Label", Support);
    const bool hasOwnPicture = g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English;
    if (!hasOwnPicture && GetControl("#CanvasMain.ChatCanvas.Image"))
        Image("#CanvasMain.ChatCanvas.Image", "ui/res/chat_de.png");
    TextId("#CanvasMain.FreeGift.Label", Phrase::Free);
    TextId("#FreeGemImg.effLab", Phrase::Free);
}

void GiftBagFrame::_initData() {
    const bool isComplete = my<Player_GiftTask>()->IsGiftInfoComplete();
    Visible({{"#CanvasMain", isComplete}, {"#CanvsLoading", !isComplete}});
    // Nothing below runs on half-received gift data; only the loading canvas shows until the
    // window is filled again.
    if (!isComplete) return;
    _refreshGiftLeftIcons();
    _refreshStores();
    refreshFreeGift();
    std::vector<Tab> tabs = _collectTabs();
    // m_tab may be 0 or a tab that is no longer offered; the first tab is chosen then. The index
    // is worked out before the list is moved away, since found points into it.
    const auto found = std::ranges::find(tabs, m_tab, &Tab::id);
    const int chosen = found == tabs.end() ? 0 : int(found - tabs.begin());
    m_tabs.BindAndSelect(std::move(tabs), chosen);
    m_tabs.GetListBox()->AdjustViewAtIndex(chosen, false, Adjust_Center);
}

void GiftBagFrame::Refresh() {
    if (IsShow()) _fillAnew();
}

void GiftBagFrame::RefreshMark(const std::vector<int>& marks) {
    if (!IsShow() || !m_page || marks.empty()) return;
    // These pages leave m_mark at 0, so they can't be matched against the changed offers; two of
    // them are refilled whatever the marks are.
    if (!m_page->Has(GiftPage::WithOffers)) {
        if (m_tab == GiftTab_Weeks || m_tab == GiftTab_Subscription) m_page->Fill();  // other pages keep their place
        return;
    }
    const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(m_mark);
    if (offer && std::ranges::count(marks, m_mark)) m_page->ShowOffer(*offer);
}

// ---- tabs

static int tabOf(int mark) {
    // One tab can hold several offers, because most go by their kind. Week and month share a tab,
    // the subscription and daily offers use their own mark as the tab id, and spending offers with
    // a mark above Mark_Subscription get tab 13 instead of the tab of their kind.
    constexpr int LaterSpent = 13;
    if (mark == Mark_Week || mark == Mark_Month) return GiftTab_Weeks;
    if (mark == Mark_Subscription || IsDaily(mark)) return mark;
    return mark > Mark_Subscription && KindOf(mark) == Gift_Spent ? LaterSpent : KindOf(mark);
}

// A tab takes the position of its first offer in the player's list, and later offers of the same
// tab only add their marks. Offers of tabs A, B, A give A with order 1 and two marks, then B with
// order 2. The fund has order 0 and so leads, while videos and shops keep the default 255 and
// normally come last, sorted by id.
std::vector<GiftBagFrame::Tab> GiftBagFrame::_collectTabs() const {
    Player* player = my<Player>();
    std::vector<Tab> tabs;
    if (GiftVideoPage::m_pThis->IsOffered()) tabs.push_back({GiftTab_Videos});
    if (g_bShowGemBuy) tabs.insert(tabs.end(), {{GiftTab_CashShop}, {GiftTab_DiamondShop}});
    if (player->IsShowFundType()) tabs.push_back({GiftTab_Fund, true, 0});
    int order = 0;
    for (const T_GetGiftTaskCommentInfo& offer : player->GetGiftTaskComments()) {
        const int mark = offer.offer.mark, id = tabOf(mark);
        ++order;
        if (mark == Mark_Subscription) {
            const GiftTask* task = player->GetGiftTask(player->GetSubscription().task);
            if (!task || !(IsSubscribeFlag() || task->isOpen == 1)) continue;
        }
        auto tab = std::ranges::find(tabs, id, &Tab::id);
        if (tab == tabs.end()) tab = tabs.insert(tabs.end(), {id, false, order});
        tab->isHot |= offer.offer.isHot;
        tab->marks.push_back(mark);
    }
    std::ranges::sort(tabs, {}, [](const Tab& tab) { return std::tuple(tab.order, !tab.isHot, tab.id); });
    return tabs;
}

static std::string nameOf(int tab) {
    switch (tab) {
        case GiftTab_CashShop:
            return GetTextInfo(1677);
        case GiftTab_DiamondShop:
            return GetTextInfo(160275);
        case GiftTab_Fund:
            return GetTextInfo(2290);
        case GiftTab_Videos:
            return GiftVideoPage::m_pThis->GetTitle();
        default:
            return my<Player_GiftTask>()->GetGiftTaskMainText(tab);
    }
}

template <bool On>
void GiftBagFrame::_lightTab(D_Canvas& cell, const Tab&) {
    constexpr engine::Color Chosen{255, 255, 255}, Other{124, 207, 255};
    cell.Visible("Item.Sel", On);
    cell.Get<D_Label>("Item.Label")->SetColor(On ? Chosen : Other);
}

void GiftBagFrame::_fillTab(D_Canvas& cell, const Tab& tab) {
    // The lit state comes from the highlight handlers set in _initUI, so a newly filled cell
    // starts as not chosen.
    _lightTab<false>(cell, tab);
    cell.Text("Item.Label", nameOf(tab.id));
    cell.Visible("Hot", tab.isHot);
}

void GiftBagFrame::_drawNews(D_Canvas& cell, const Tab& tab) {
    cell.Visible("Red", (tab.id == GiftTab_Fund && my<Player_Fund>()->IsShowFundRed()) ||
                            (tab.id == GiftTab_Videos && GiftVideoPage::m_pThis->HasNews()));
}

void GiftBagFrame::RefreshNews() {
    for (int i = 0; IsShow() && i < m_tabs.Count(); ++i) m_tabs.UpdateItemCell(m_tabs.GetCellByIndex(i));
}

// Some layouts have a picture for each kind of deed; tab 7 shares that of tab 6.
static void showPicture(GiftPage& page, int tab) {
    if (page.GetControl("Bkg")) page.Image("Bkg", "ui/res/giftbag/%d.png", tab == 7 ? 6 : tab);
}

void GiftBagFrame::_selMark(const Tab& tab) {
    m_mark = 0;  // its first offer shows
    m_tab = tab.id;
    m_page = &GiftPage::Of(tab.id);
    // The other pages are hidden. Comparing page objects and not tab ids keeps a shared page
    // visible when the loop reaches its other tab.
    for (const auto& [id, page] : GiftPage::All()) page()->SetVisible(page() == m_page);
    const bool hasOffers = m_page->Has(GiftPage::WithOffers);
    Get<D_Canvas>(Content)->Visible("Bkg", m_page->Has(GiftPage::OnGround));
    if (m_page == &GiftPage::Of(GiftTab_Any)) showPicture(*m_page, tab.id);
    if (!hasOffers) return m_page->Fill();
    const bool hasMore = tab.marks.size() > 1;
    Get<D_Canvas>(Content)->Visible({{"FirstCanvas.Pre", hasMore}, {"FirstCanvas.Next", hasMore}});
    // With a list, selecting entry 0 leads to _selTopMenu through the click handler; without one
    // the call is made directly. A tab with no offers leaves m_mark at 0.
    if (m_page->GetControl("MarkList"))
        m_menus[m_page].BindAndSelect(tab.marks, 0);
    else if (!tab.marks.empty())
        _selTopMenu(tab.marks.front());
}

// ---- offers that share a tab

void GiftBagFrame::_fillOffer(D_Canvas& cell, int mark) {
    const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(mark);
    D_Canvas& item = CellIn(cell, "Item");
    drawTab(cell, false);
    item.Text("Label", offer ? offer->offer.Title() : "");
    (item.GetControl("Hot") ? item : cell).Visible("Hot", offer && offer->offer.isHot == 1);
}

void GiftBagFrame::_selTopMenu(int mark) {
    m_mark = mark;
    if (const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(mark))
        m_page->ShowOffer(*offer);
    // Shows the new offer's time left at once, or hides the old one if the offer is gone.
    Update(0);
}

void GiftBagFrame::_changeTopMenu(int by) {
    D_ListBox_Binder<int>& menu = m_menus[m_page];
    const int count = menu.Count();
    // Adding count keeps the sum from going negative: with 4 offers, going back from 0 gives (0 -
    // 1 + 4) % 4 = 3, and going on from 3 gives 0. The check for an empty list also prevents a
    // division by zero.
    if (count) menu.Click((menu.GetHighlighted() + by + count) % count);
}

void GiftBagFrame::_info() {
    const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(m_mark);
    if (!offer) return;
    const MSG_RESP_GIFTTASKDETAILCOMMENT* detail =
        IsDaily(m_mark) ? my<Player_GiftTask>()->GetGiftTaskDetailComment(m_mark) : nullptr;
    AlertSimpleDescFrame::m_pThis->Show(offer->offer.Title(), detail ? detail->text() : offer->offer.Description());
}

void GiftBagFrame::Update(float) {
    constexpr float Long = 30 * 86400;
    if (!IsShow() || !m_page) return;
    auto* tabs = m_tabs.GetListBox();
    // The arrow shows while the last tab is out of sight. With no tabs there is no last index, so
    // it is left alone.
    if (tabs->Count()) Visible("#CanvasMain.CanvasLeft.LeftArrow", !tabs->GetTableView()->IsInSight(tabs->Count() - 1));
    m_page->Update();
    const T_GetGiftTaskCommentInfo* offer = my<Player_GiftTask>()->GetGiftTaskComment(m_mark);
    if (!m_page->Has(GiftPage::WithOffers)) return;
    // An offer that can't be found counts as 0 seconds, which hides the time. It is also hidden
    // from 30 days up, that is from 2,592,000 seconds.
    const double seconds = offer ? offer->seconds : 0;
    m_page->Visible("Time", seconds > 0 && seconds < Long);
    m_page->Text("Time", FormatTimeLeft(u32(seconds)));
}

// ---- free gift and subscription

void GiftBagFrame::refreshFreeGift() {
    constexpr u16 Shine = 380;
    if (!IsShow()) return;
    const bool isOffered = my<Player_GiftTask>()->HasFreeGift();
    Visible("#CanvasMain.FreeGift", isOffered);
    Get("#CanvasMain.FreeGift.Icon")->ResetEffectTags(isOffered ? std::vector{Shine} : std::vector<u16>{});
}

void GiftBagFrame::_riceiveFreeGift() {
    if (!HasMailRoom(0)) return;
    if (!Refuse(!my<Player_GiftTask>()->HasFreeGift(), Phrase::AlreadyCollected)) RequestBuyGift(0);
}

void GiftBagFrame::PrimeMemberShipState(bool available, bool hasNews) {
    // Both flags are set before the notice goes out, so a listener that asks HasMembershipNews
    // gets the new answer.
    m_hasMembership = available;
    m_hasMembershipNews = hasNews;
    NC::Notify(OffersChanged);
    if (IsShow()) _refreshGiftLeftIcons();
}

void GiftBagFrame::_refreshStores() {
    constexpr u32 Strong = 5000;
    // These languages rule the store button out everywhere but in the US. Other players outside
    // the US need a listed edition or enough battle power: 4999 hides the button and 5000 shows
    // it. g_bCashShowFlag is needed in each case.
    const bool speaksOther = g_Lang == Lang_TraditionalChinese || g_Lang == Lang_English || g_Lang == Lang_Chinese;
    const bool isKnown = Service::isEdition("editionsWithOtherStore") || GetMainPlayer()->GetBattlePower() >= Strong;
    const bool isAmerican = PlatformImpl::GetClientRegin() == "US";
    Visible({{"#CanvasMain.MvpCanvas", g_bCashShowFlag && (isAmerican || (!speaksOther && isKnown))},
             {"#CanvasMain.ChatCanvas", !IsArial() && !Service::isEdition("editionsWithoutPaymentSupport")}});
}

void GiftBagFrame::_refreshGiftLeftIcons() {
    constexpr int Step = 80;
    // Has to come before the loop, which places only the icons that are visible by then.
    Visible({{"#FreeGemImg", g_bTapJoy && IsTapjoyFlag()},
             {"#PrimeMemberShip", g_bPrimeMemberShipFlag && m_hasMembership},
             {"#PrimeMemberShip.RedImage", m_hasMembershipNews},
             {"#HeroImg", IsHeroPropWebShowOpen()}});
    // Hidden icons take no place, so the row has no gaps: with #FreeGemImg hidden, the other two
    // get offsets of 0 and 80 before GetFixedPos. When IsArial() holds, the row runs to the left.
    int place = 0;
    for (const char* icon : {"#FreeGemImg", "#PrimeMemberShip", "#HeroImg"})
        if (D_Control* control = Get(icon); control->isVisible())
            control->setPositionX(m_firstIcon + float(GetFixedPos(Step * place++) * (IsArial() ? -1 : 1)));
}
