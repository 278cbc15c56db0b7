/*
 * Runs the window as a whole: opening it, switching its tabs and driving its clocks. _setFrameTab
 * is the hub: it records the tab in m_tab, shows its page and fills it, while Refresh redraws the
 * recorded tab without switching. Show and the start of a new day also ask the server for the
 * state of the features, and Server_RespFunctionState puts the answer into the advice rows. Update
 * ticks once the window is shown.
 */
#include "Classes/UI/Reward/CashRewardFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/Player_ResRecovery.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Task/Player_CashReward.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr int SignInVideo = 3;

// The tab number is also the suffix of its button, so CashReward_Recovery, which is 3, belongs to
// CanvasTab_3. A new tab needs a row here, and its filling in _setFrameTab.
static constexpr struct {
    E_CashRewardFrameTab tab;
    const char* page;
    int title;
} Pages[] = {{CashReward_SignIn, "MainCanvas.CanvasSignInfo", 34212},
             {CashReward_Activity, "MainCanvas.CanvasActivity", 2301},
             {CashReward_Recovery, "MainCanvas.CanvasResRecovery", 34952},
             {CashReward_Strong, "MainCanvas.CanvasStrong", 34929}};

// m_tab is set before the window opens, because _initData and _initDailyData take the tab from it.
void CashRewardFrame::Show(int tab) {
    const bool wasShown = IsShow();
    m_tab = E_CashRewardFrameTab(tab);
    Show(true);
    if (wasShown) _setFrameTab(m_tab);  // the guide of the open window leads to signing in
    RequestFunctionState();
}

void CashRewardFrame::ShowFrame() {
    if (IsShow() && !m_closing) return;
    FormBase::ShowFrame();
    if (IsShow()) Listen(DayBegun, &CashRewardFrame::_initDailyData);
    Refresh();
}

void CashRewardFrame::DealReqSign() {
    ShowFrame();
    Refresh();
}

void CashRewardFrame::_initUI() {
    for (const auto& page : Pages)
        Click(FormatText("MainCanvas.MenuList.CanvasTab_%d", {int(page.tab)}), [=, this] { _setFrameTab(page.tab); });
    HideLeftovers({"MainCanvas.MenuList.CanvasTab_2.ImgTip", "MainCanvas.MenuList.CanvasTab_4.ImgTip"});
    _initSignIn();
    _initStrongView();
}

void CashRewardFrame::_setText() {
    constexpr int NothingMissed = 2101, HowItWorks = 2102;
    // This has to be read while tab 4 isn't chosen: _setFrameTab moves the dot of the chosen tab
    // to 0, which would then be stored as the home of the others.
    if (m_readingSide.IsNew()) m_tipHome = Get("MainCanvas.MenuList.CanvasTab_4.ImgTip")->getPositionX();
    TextId("MainCanvas.CanvasResRecovery.NullInfoCanvs.TipLabel", NothingMissed);
    TextId("MainCanvas.CanvasResRecovery.TipClew.Label", HowItWorks);
    TextId("MainCanvas.CanvasActivity.Canvas.BallBtn.Label", 2306);
    TextId("MainCanvas.CanvasActivity.Canvas.Btn.Label", Phrase::Exchange);
}

void CashRewardFrame::_initData() {
    _setFrameTab(m_tab);
    VideoLoadingFrame::Offer(SignInVideo);
    Listen(DayBegun, &CashRewardFrame::_initDailyData);
}

void CashRewardFrame::_initDailyData() {
    _setFrameTab(m_tab);
    RequestFunctionState();
}

void CashRewardFrame::_setFrameTab(E_CashRewardFrameTab tab) {
    constexpr int GuidedFrom = 2000;
    m_tab = tab;
    _showPopTip(false);
    if (tab == CashReward_Activity) {
        RequestFunctionState();
        // When the check says no, the pages, buttons and title stay as they are and just the dots
        // are updated.
        if (!my<Player_Wealth>()->CheckBattlePower(GuidedFrom)) return _refreshTip();
    }
    // Show takes a plain int, so the tab may have no row in Pages. Then no page is switched,
    // though the buttons are all drawn as not chosen.
    const bool isPage = std::ranges::count(Pages, tab, [](const auto& page) { return page.tab; }) > 0;
    for (const auto& page : Pages) {
        auto& button = *Get<D_Canvas>(FormatText("MainCanvas.MenuList.CanvasTab_%d", {int(page.tab)}));
        const bool isShown = page.tab == tab;
        if (isPage) Visible(page.page, isShown);
        // A picture is visible when its flag equals the state of the button: the chosen one gets
        // ImgSelected and iconImg, the others Img and iconHit.
        for (const auto& [part, isForShown] :
             {std::pair{"ImgSelected", true}, {"Img", false}, {"iconImg", true}, {"iconHit", false}})
            if (D_Control* picture = button.GetControl(part)) picture->setVisible(isForShown == isShown);
        if (D_Control* tip = button.GetControl("ImgTip")) tip->setPositionX(isShown ? 0 : m_tipHome);
        if (isShown) TextId("MainCanvas.titleLabel", page.title);
    }
    // The request goes out first, and the page is drawn at once from what is known so far. The
    // answer needs a redraw of its own.
    if (tab == CashReward_SignIn) my<Player_CashReward>()->MyReqSignInfo();
    if (tab == CashReward_SignIn) _refreshSignInfo();
    if (tab == CashReward_Activity) _showGuide();
    if (tab == CashReward_Recovery) _refreshPage3();
    if (tab == CashReward_Strong) _selType(GuideHelp_Strength);
    _refreshTip();
}

// The two advice tabs aren't rebuilt here. They ask for new states, and the answer rebinds the
// rows that are already there.
void CashRewardFrame::Refresh() {
    if (!IsShow()) return;
    if (m_tab == CashReward_SignIn) _refreshSignInfo();
    if (m_tab == CashReward_Recovery) _refreshPage3();
    if (m_tab == CashReward_Activity || m_tab == CashReward_Strong) {
        _showPopTip(false);
        RequestFunctionState();
    }
    _refreshTip();
}

void CashRewardFrame::_refreshTip() {
    Visible("MainCanvas.MenuList.CanvasTab_1.ImgTip", my<Player_CashReward>()->GetSignRewardNum() > 0);
    Visible("MainCanvas.MenuList.CanvasTab_3.ImgTip", my<Player_ResRecovery>()->GetResRecoveryCount() > 0);
}

void CashRewardFrame::Update(float seconds) {
    if (!IsShow()) return;
    if (m_tab == CashReward_SignIn) _updateSignRewardTime();
    // Runs on every tab, so that the opening times keep counting while another page is in front.
    _updateNewTime(seconds);
}
