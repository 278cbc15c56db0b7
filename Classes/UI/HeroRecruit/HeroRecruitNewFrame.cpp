/*
 * Runs the hall for the infinite, limited, credit and honour pools, while the extraction is handed
 * to HeroRecruitNew2Frame, which uses the same layout. The chosen pool in s_tab decides the
 * backdrop, the preview and the panel of prices; _changeTab sets it and then redraws all of these.
 * Events about pools, items, resources and the new day refresh the parts they touch, and each
 * second Update moves the countdown and leaves a timed pool that has run out. Draw buttons go
 * through HeroDraws::Request, and draws that a dialog has confirmed come back through
 * CreateHeroByCredit.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/HeroRecruit/HeroRecruitLimitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNew2Frame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecuritInfinitePreviewFrame.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "Classes/UI/Payment/PayType.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Buttons = "#CenterNodes.RecruitCanvas.BtnList", *Pools = "#CenterNodes.InfiniteCanvs.BtnList";
constexpr int Gap = 80;

void HeroRecruitNewFrame::_initUI() {
    HideLeftovers({"#CanvasAllBoxs", "#CenterNodes.CanvasDrawAdvancedHero"});  // the extraction's
    for (int button : {1, 2}) {
        // Passes m_confirmed along, the questions that the player has already answered during this
        // visit.
        Click(FormatText("%s.BtnCanvas%d", {Buttons, button}),
              [=, this] { HeroDraws::Request(s_tab, button == 1 ? 1 : 10, this, m_confirmed); });
        // The buttons count from 1, the pools of the offer from 0.
        Click(FormatText("%s.BtnCanvas%d", {Pools, button}), [=, this] { ChoosePool(size_t(button - 1), this); });
    }
    Click("MainCanvas.TopNodes.Resources1.ImageAdd", [this] { HeroDraws::BuyMore(s_tab, this); });
}

void HeroRecruitNewFrame::Show(E_HeroFrameRecruitNewTab tab) {
    if (IsShow() || !HasAltar()) return;
    // Set before Show(), so that the frame opens on this pool. The requests follow it, so the
    // frame is already up when their answers arrive.
    s_tab = tab;
    Show();
    RequestHeroInfiniteInfo();
    RequestHeroACInfo();
    RequestHeroExtraAtion();
}

void HeroRecruitNewFrame::_beginData() {
    // Confirmations last for one visit: each time the hall opens, its questions are asked again.
    m_confirmed.clear();
    HeroRecruitHall::_beginData();
    Listen(SecondPassed, &HeroRecruitNewFrame::Update);
    Listen(HeroPoolsChanged, [this] {
        Update(0);  // first, so that the player reads that his pool has closed
        InitTabAndMenu();
    });
    // What the player holds and whether he can pay both depend on these, so the whole panel is
    // filled again.
    Listen({ItemChanged, ResourceChanged}, &HeroRecruitNewFrame::_updateTabSub);
    Listen(DayBegun, [this] {
        _updateTabSub();
        _refreshAdsState();
    });
}

// ---- the tabs

void HeroRecruitNewFrame::_changeTab(E_HeroFrameRecruitNewTab tab) {
    // From here on s_tab and tab can differ: for Recruit_Clips s_tab is Recruit_Credit. The tests
    // below that use tab come out the same for both.
    s_tab = tab == Recruit_Clips ? Recruit_Credit : tab;  // the older hall's alone
    if (tab == Recruit_Extraction) {
        Get("#bk")->ResetEffectTags({});
        BaseFrame::Close(false);  // without the hall's Close: its music plays on in the other hall
        return HeroRecruitNew2Frame::m_pThis->Show(tab);
    }
    _updateTab();
    const bool hasPreview = tab != Recruit_Honour;
    Visible("#BtnRewrd", hasPreview);
    // Not every layout has this canvas, so it is looked up first.
    if (D_Control* preview = GetControl("#CanvasReward")) preview->setVisible(hasPreview);
    _changeBg();
    _updateTabSub();
    // Sets the countdown for the new pool at once. If that pool is timed and already over, this
    // call also leaves it.
    Update(0);
}

void HeroRecruitNewFrame::_changeBg() {
    static const std::map<E_HeroFrameRecruitNewTab, std::pair<const char*, std::vector<u16>>> Grounds{
        {Recruit_Infinite, {"1_1", {677}}},
        {Recruit_Limited, {"2", {679}}},
        {Recruit_Credit, {"3", {680}}},
        {Recruit_Honour, {"4", {}}}};
    const auto ground = Grounds.find(s_tab);
    // A pool without an entry, such as the extraction, keeps the backdrop, the choice of heroes or
    // cards and the video button as they stand.
    if (ground == Grounds.end()) return;
    Image("#bk", "ui/res/HeroExtract/bg_%s.jpg", ground->second.first);
    Get("#bk")->ResetEffectTags(ground->second.second);
    Visible("#OptCanvas", s_tab != Recruit_Infinite);
    _refreshAdsState();
}

// The honour pool has no branch here, and _changeTab hides its preview button.
void HeroRecruitNewFrame::_preview() {
    if (s_tab == Recruit_Infinite) HeroRecuritInfinitePreviewFrame::m_pThis->Show(true);
    if (s_tab == Recruit_Limited) HeroRecruitLimitPreviewFrame::m_pThis->Show(Recruit_Limited);
    if (s_tab == Recruit_Credit) HeroRecruitPreviewFrame::m_pThis->Show();
}

void HeroRecruitNewFrame::Update(float) {
    // During a guide nothing moves: the countdown stands still and a pool that has run out isn't
    // left.
    if (!IsShow() || StepManager::m_pThis->IsGuide()) return;
    _updateTab();
    const bool isTimed = _isTimed();
    const float left = _timeLeft();
    if (isTimed && left <= 0) {
        // Sent before _leaveClosedPool, while s_tab still names the pool that ran out. The return
        // then keeps the lines below from using isTimed and left, which belong to the old pool.
        s_tab == Recruit_Infinite ? RequestHeroInfiniteInfo() : RequestHeroACInfo();
        _leaveClosedPool();
        return _fillAnew();
    }
    Visible("#CanvasTime", isTimed);
    if (isTimed) Text("#CanvasTime.LabelTime", FormatTimeLeft(u32(left)));

    // Only the credit pool has a free draw to wait for; for the others 0 hides the label.
    const float untilFree = s_tab == Recruit_Credit ? my<Player_HeroRecruit>()->GetHeroRecruitFreeTime() : 0;
    Visible("#CenterNodes.CanvasAds.LabelFreeTime", untilFree > 0);
    if (untilFree > 0) TextId("#CenterNodes.CanvasAds.LabelFreeTime", Phrase::FreeIn, FormatTimeLeft(u32(untilFree)));
}

// ---- the pool's panel

void HeroRecruitNewFrame::_updateTabSub() {
    // Also called by listeners and not only by _changeTab, so it checks for itself that the hall
    // is open.
    if (!IsShow()) return;
    HeroDraws::ShowHeld(*Get<D_Canvas>("MainCanvas.TopNodes"), s_tab);
    if (s_tab == Recruit_Infinite) return _updateInfiniteList();

    Visible({{"#CenterNodes.InfiniteCanvs", false}, {"#CenterNodes.RecruitCanvas", true}});
    constexpr int ReputationOfOne = 3;
    // Emptied first, because the honour pool has no tip and would otherwise keep that of the pool
    // before.
    Text("#CenterNodes.LabelTip", "");
    if (s_tab == Recruit_Credit) TextId("#CenterNodes.LabelTip", 38096, ReputationOfOne);
    if (s_tab == Recruit_Limited) TextId("#CenterNodes.LabelTip", 2471);
    auto& list = *Get<D_Canvas>(Buttons);
    list.ForEach("BtnCanvas%d", 1, 2,
                 [](D_Canvas& button, int n) { HeroDraws::FillButton(button, s_tab, n == 1 ? 1 : 10); });
    // The honour pool offers single draws only. The row is centred after this, once it is settled
    // which buttons show.
    list.Visible("BtnCanvas2", s_tab != Recruit_Honour);
    CentreRow(&list, Gap);
}

// ---- the infinite recruitment

void HeroRecruitNewFrame::_updateInfiniteList() {
    constexpr int GoOn = 36148;
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    // Without an open offer the panel stays as it was; only the amounts held have been refreshed
    // by _updateTabSub.
    if (!offer.open) return;
    Visible({{"#CenterNodes.InfiniteCanvs", true}, {"#CenterNodes.RecruitCanvas", false}});
    const int count = PoolsToShow();
    TextId("#CenterNodes.LabelTip", count >= 2 ? 38010 : 38023);
    auto& list = *Get<D_Canvas>(Pools);
    list.ForEach("BtnCanvas%d", 1, 2, [&](D_Canvas& button, int n) {
        const HeroInfinitePool pool = offer.pools[size_t(n - 1)];
        // Once a pool has been chosen, neither button shows a price and both read as going on.
        // Before that, a free pool shows the word for free, a gift pool its price in credit and
        // any other paid pool its price in diamonds.
        const bool isPaid = !offer.chosen && pool.kind != InfinitePool_Free, isGift = pool.kind == InfinitePool_Gift;
        // A count of 1 hides the second button.
        button.setVisible(n <= count);
        if (button.GetControl("IconImage"))
            button.Image("IconImage", pool.kind ? "ui/res/btn/btn_blue.png" : "ui/res/btn/btn_nor.png");
        HeroDraws::Caption(button, TitleOf(pool));
        button.Visible({{"CanvasRes", isPaid}, {"LabelFree", !isPaid}});
        button.TextId("LabelFree", offer.chosen ? GoOn : Phrase::Free);
        // The price is filled in even while CanvasRes is hidden, so a pool that becomes paid has
        // it ready.
        isGift ? HeroDraws::SetPrice(button, HeroDraws::IconOf(Draw_Credit), pool.creditPrice,
                                     GetMainPlayer()->GetCredit())
               : HeroDraws::SetPrice(button, HeroDraws::IconOf(Draw_Diamonds), pool.diamondPrice,
                                     GetMainPlayer()->GetDiamond());
    });
    CentreRow(&list, Gap);
}

// ---- draws that a dialog has confirmed

void HeroRecruitNewFrame::CreateHeroByCredit(int confirmed) {
    constexpr E_PayAlertType Alerts[] = {PayAlert_Summon, PayAlert_SummonTen, PayAlert_SummonCard,
                                         PayAlert_SummonTenCards};
    // The range test guards the index: the first four values of E_ConfirmedDraw must stay in the
    // order of Alerts. Confirmed_OneCard is 2 and so picks PayAlert_SummonCard. The answer is
    // remembered even if the draw itself is then stopped below.
    if (confirmed >= Confirmed_One && confirmed <= Confirmed_TenCards) m_confirmed.insert(Alerts[confirmed]);
    auto* recruit = my<Player_HeroRecruit>();
    auto* pools = my<Player_HeroPools>();
    // A draw that is still under way drops this one; it isn't queued.
    if (recruit->IsRecruiting()) return;
    // Room is checked before each draw, by the credit pool's rule unless another pool is named;
    // only the draw for coins names one.
    const auto hasRoom = [this](int heroes, E_HeroFrameRecruitNewTab pool = Recruit_Credit) {
        return HeroDraws::HasRoom(pool, heroes, this);
    };
    // A draw for heroes and its twin for cards share a case, as the calls below don't take that
    // choice. A value outside the enum does nothing.
    switch (confirmed) {
        case Confirmed_One:
        case Confirmed_OneCard:
            return hasRoom(1) ? recruit->CreateHeroByCredit(1) : void();
        case Confirmed_Ten:
        case Confirmed_TenCards:
            return hasRoom(10) ? recruit->CreateHeroByCredit(10) : void();
        case Confirmed_Honour:
        case Confirmed_HonourCard:
            return hasRoom(1) ? recruit->CreateHeroByHonor(1) : void();
        case Confirmed_Coins:
        case Confirmed_CoinsCard:
            // The number of places needed comes from the server's info on the limited pool, not
            // from a fixed 1 or 10.
            return hasRoom(pools->GetHeroACInfo().cardsRoom, Recruit_Limited) ? pools->CreateHeroByHeroMoney() : void();
        case Confirmed_Lottery:
        case Confirmed_LotteryCards:
            return hasRoom(10) ? pools->CreateHeroByHeroLottery() : void();
        case Confirmed_Video:
            return hasRoom(1) ? recruit->DrawHeroByAds() : void();
    }
}
