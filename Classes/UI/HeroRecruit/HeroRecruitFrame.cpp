#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "Classes/UI/HeroRecruit/HeroNewInfiniteHelpFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"
#include "Classes/UI/HeroRecruit/HeroRecruitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr int HeroVideo = 5;
constexpr const char *Cards = "CenterNodes.RecruitListBox", *Infinite = "CenterNodes.InfiniteCanvs";
constexpr const char* SkipCheck = "RightBottomNodes.CheckBtn";
constexpr u16 FirstItem = 2000;

struct HallTab {
    E_HeroFrameRecruitNewTab pool;
    const char* icon;
    int name;  // 0: the server names the pool
};
constexpr HallTab Tabs[] = {
    {Recruit_Infinite, "ui/res/heroRecurit/icon.png", 0}, {Recruit_Limited, "ui/res/hero/hero_RecuritLimit.png", 2472},
    {Recruit_Credit, "icon/Assemble/credit.png", 36540},  {Recruit_Clips, "icon/Assemble/HeroStone.png", Manual_Chips},
    {Recruit_Honour, "icon/Assemble/Honour.png", 34661},
};

static u8 method() { return g_ScreenMarks.heroMethod ? 1 : 0; }

// ---- the screen

void HeroRecruitFrame::_initUI() {
    constexpr float BackdropShift = 130;
    Get("bk")->setPositionX(Get("bk")->getPositionX() + BackdropShift);
    Click("CloseBtn", &HeroRecruitFrame::_goBack);
    Click("HeroRecruiTjBtn", [] { PlatformImpl::getInstance()->TapjoyLink(std::to_string(GetUserId()), 0); });
    Click("CanvasTips.TipsImage", &HeroRecruitFrame::_preview);
    Click("CenterNodes.AdsBtn", &HeroRecruitFrame::_adsBtnFunc);
    Click("TopNodes.Resources1.BtnImg", [this] { HeroDraws::BuyMore(Recruit_Limited, this); });
    for (int box : {1, 2}) Click(FormatText("TopNodes.Resources%d.Icon", {box}), [=, this] { _explain(box); });
    for (u8 form : {0, 1}) Click(FormatText("OptImg%d", {form + 1}), [=, this] { _chooseMethod(form); });
    HeroRecruitHall::BindSkipCheck(*this, SkipCheck);
    for (int place : {0, 1})
        if (D_Canvas* row = Get<D_ListBox>(Cards)->Append())
            row->Click("ItemCanvas", [=, this] { _recruitEvt(place ? 10 : 1); });
    _bindDisplay();
}

void HeroRecruitFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"TabCanvs.TitleLabel", 34670},
                                                     {"SkipBtn.Label", 20},
                                                     {"DisplayInterface.TipsCanvas.Label", 91002},
                                                     {"CenterNodes.InfiniteCanvs.Tip", 38010},
                                                     {"RightBottomNodes.Tips", 2424},
                                                     {"DisplayHero.DisplayCanvas.Tips", 117764}};
    for (const auto& [label, text] : Texts) TextId(label, text);
    WriteTexts(*this, {{"CenterNodes.AdsBtn.AdsTimeLab", 136}, {"HeroRecruiTjBtn.tjLab", Phrase::Free}});
}

bool HeroRecruitFrame::Show(E_HeroFrameRecruitNewTab pool) {
    if (IsShow()) return true;
    if (!HeroRecruitHall::HasAltar()) return false;
    m_pool = pool;
    m_tabs.clear();
    Show();
    RequestHeroInfiniteInfo();
    return true;
}

void HeroRecruitFrame::_initData() {
    Listen(SecondPassed, &HeroRecruitFrame::Update);
    Listen({HeroPoolsChanged, PrivilegesChanged}, &HeroRecruitFrame::_initTabAndMenu);
    Listen({ItemChanged, ResourceChanged, DayBegun}, [this] {
        _updateAllResources();
        if (m_showsHeroes && !IsEffectPlaying()) _showPanel();
        if (!m_showsHeroes) _updateTabSub();
    });
    if (StepManager::m_pThis->IsGuide()) g_ScreenMarks.heroMethod = 0;  // the guide shows heroes, not cards
    HeroRecruitHall::ShowSkipCheck(*this, SkipCheck);
    _clear();
    _showPools();
    RequestHeroACInfo();
    VideoLoadingFrame::Offer(HeroVideo);
}

void HeroRecruitFrame::Close(bool) {
    if (!IsShow() || IsEffectPlaying()) return;
    HeroRecruitHall::EndNews();
    _clear();
    BaseFrame::Close(false);
}

bool HeroRecruitFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame::RiseToTop(above, popped);
    if (IsShow() && !m_showsHeroes) _updateTabSub();
    return rises;
}

void HeroRecruitFrame::_goBack() {
    if (IsEffectPlaying()) return;
    if (!m_showsHeroes) return Close(true);
    _clear();
    _showPools();
}

void HeroRecruitFrame::GuideClose() {
    if (IsShow()) _goBack();
}

D_Control* HeroRecruitFrame::GetFirstCard() {
    return IsShow() ? Get<D_ListBox>(Cards)->Data(0)->GetControl("ItemCanvas") : nullptr;
}

void HeroRecruitFrame::_showPools() {
    m_showsHeroes = false;
    Visible({{"DisplayBG", false},
             {"DisplayInterface", false},
             {"DisplayHero", false},
             {"SkipBtn", false},
             {"TabCanvs", true},
             {"CloseBtn", true},
             {"RightBottomNodes.CheckBtn", true},
             {"RightBottomNodes.Tips", true}});
    _changeTab(m_pool);
}

// ---- the tabs

std::vector<E_HeroFrameRecruitNewTab> HeroRecruitFrame::_pools() const {
    if (StepManager::m_pThis->IsGuide()) return {Recruit_Credit, Recruit_Clips, Recruit_Honour};
    std::vector<E_HeroFrameRecruitNewTab> pools;
    for (const HallTab& tab : Tabs)
        if (tab.pool == Recruit_Clips || HeroRecruitHall::IsOpen(tab.pool)) pools.push_back(tab.pool);
    return pools;
}

// After other pools have opened, or one has closed.
void HeroRecruitFrame::_initTabAndMenu() {
    if (!IsShow() || StepManager::m_pThis->IsGuide()) return;
    _updateTab();
    if (m_showsHeroes) return;
    const bool isOpen = std::ranges::count(m_tabs, m_pool);
    _changeTab(isOpen || m_tabs.empty() ? m_pool : m_tabs.front());
}

void HeroRecruitFrame::_updateTab() {
    auto* list = Get<D_ListBox>("TabCanvs.TabListBox");
    if (const auto pools = _pools(); pools != m_tabs || list->Count() != int(pools.size())) {
        m_tabs = pools;
        list->Build(int(pools.size()));
        for (size_t row = 0; row < pools.size(); ++row) {
            list->Data(int(row))->Get("ItemCanvas")->SetTouchEnable(true);
            list->Data(int(row))->Click("ItemCanvas", [=, this, pool = pools[row]] {
                if (list->IsClicked() && !m_showsHeroes) _changeTab(pool);
            });
        }
    }
    for (size_t row = 0; row < m_tabs.size(); ++row) {
        const HallTab& tab = *std::ranges::find(Tabs, m_tabs[row], &HallTab::pool);
        auto& cell = *list->Data(int(row))->Get<D_Canvas>("ItemCanvas");
        cell.Image("Img", tab.icon);
        tab.name ? cell.TextId("GainsLabel", tab.name)
                 : cell.Text("GainsLabel", my<Player_HeroInfinite>()->GetHeroInfiniteInfo().title());
        cell.Visible({{"Img1", tab.pool == Recruit_Clips},
                      {"BkImg", tab.pool != Recruit_Infinite},
                      {"BkImg1", tab.pool == Recruit_Infinite},
                      {"BkSelImg", tab.pool == m_pool}});
        HeroDraws::ShowPrivilege(cell, tab.pool == Recruit_Credit);
    }
}

void HeroRecruitFrame::_changeTab(E_HeroFrameRecruitNewTab pool) {
    m_pool = pool;
    _updateTab();
    const bool hasMethods = pool != Recruit_Infinite;
    Visible({{"CenterNodes.CanvasTips", pool == Recruit_Credit},
             {"CanvasTips", pool == Recruit_Limited || pool == Recruit_Credit},
             {"#CanvasHints", pool == Recruit_Limited},
             {"OptImg1", hasMethods},
             {"OptImg2", hasMethods},
             {"HeroRecruiTjBtn", IsTapjoyFlag() && g_bTapJoy}});
    _updateStorageMode();
    _updateTabSub();
    Update(0);
}

// ---- the cards of a pool

static void place(D_Control& list, int x, float scale) {
    list.setScale(scale);
    const float left = float(GetFixedPos(x));
    list.setPositionX(IsArial() ? float(list.GetCanvas()->_width() - list._width()) - left : left);
}

void HeroRecruitFrame::_updateTabSub() {
    if (!IsShow() || m_pool == Recruit_None) return;
    _updateAllResources();
    _refreshAdsState();
    Visible({{Infinite, m_pool == Recruit_Infinite}, {Cards, m_pool != Recruit_Infinite}});
    if (m_pool == Recruit_Infinite) return _updateInfiniteList();
    constexpr int MoreOften = 2471, ReputationOfHeroes = 160278, ReputationOfCards = 160279;
    if (m_pool == Recruit_Limited) TextId("#CanvasHints.Tip", MoreOften);
    TextId("CenterNodes.CanvasTips.LabelTip", method() ? ReputationOfCards : ReputationOfHeroes);
    const bool isAlone = m_pool == Recruit_Honour;
    auto* list = Get<D_ListBox>(Cards);
    isAlone ? place(*list, 495, 1) : place(*list, 325, 0.97f);
    for (int n : {0, 1}) {
        const bool isShown = !n || !isAlone;
        list->Data(n)->setVisible(isShown);
        if (isShown) _fillCard(*list->Data(n)->Get<D_Canvas>("ItemCanvas"), n);
    }
}

struct CardLook {
    std::string picture, title, caption = {};
};

static CardLook lookOf(E_HeroFrameRecruitNewTab pool, bool isSecond, int freeHeroes) {
    constexpr int Heroes = 2470, Reputation = 34497, ReputationOfTen = 34498, Honour = 34661;
    constexpr int One[] = {34499, 34501}, Ten[] = {34500, 34502}, ReputationOfOne = 3;
    const u8 form = method();
    const auto picture = [=](const char* name) { return FormatText("ui/res/hero/hero_%s_%d.png", {name, form}); };
    if (pool == Recruit_Limited)
        return {FormatText("ui/res/hero/hero_limit_%d_%d.png", {form, isSecond ? 0 : 1}),
                FormatText(GetTextInfo(Heroes), {isSecond ? 10 : 1})};
    if (pool == Recruit_Clips)
        return isSecond ? CardLook{picture("card"), GetTextInfo(Manual_ChipHeroes)}
                        : CardLook{picture("clip"), GetTextInfo(Manual_Chips)};
    if (pool == Recruit_Honour) return {picture("honor"), GetTextInfo(Honour)};
    if (isSecond) return {picture("mul"), GetTextInfo(Ten[form]), GetTextInfo(ReputationOfTen)};
    return {picture("once"), FormatText(GetTextInfo(One[form]), {freeHeroes}),
            FormatText(GetTextInfo(Reputation), {ReputationOfOne * freeHeroes})};
}

void HeroRecruitFrame::_fillCard(D_Canvas& card, int place) {
    const DrawPrice price = HeroDraws::PriceOf(m_pool, place ? 10 : 1);
    const CardLook look = lookOf(m_pool, place, price.isFree ? my<Player_HeroRecruit>()->GetFreeHeroCount() : 1);
    card.SetTouchEnable(true);
    card.Visible({{"CashCanvs", !price.isFree && price.currency}, {"BtnFreeCanvs", price.isFree}, {"InfoImg", false}});
    card.TextId("BtnFreeCanvs.Label", Phrase::Free);
    card.Image("ImgCanvs.Img", look.picture);
    card.Text("ImgCanvs.GainsLabel", look.caption);
    card.Text("TitleCanvs.Label", look.title);
    card.Get("TitleCanvs.Label")->setPositionY(GetFixedSize(method() ? 30 : 15));
    card.Visible("Time", false);
    if (price.isFree || !price.currency) return;
    const HeroDraws::CurrencyIcons& icons = HeroDraws::IconsOf(price.currency);
    card.Image("CashCanvs.CashImg", icons.card);
    card.Get("CashCanvs.CashImg")->setScale(icons.cardSize);
    card.Price("CashCanvs.Label", price.amount, price.held);
}

void HeroRecruitFrame::_recruitEvt(int heroes) {
    if (IsEffectPlaying()) return;
    if (m_pool != Recruit_Clips) return void(HeroDraws::Request(m_pool, heroes, this));
    ManualFrane::m_pThis->ShowClipExchange(heroes > 1 ? Manual_ChipHeroes : Manual_Chips, -1);
}

// ---- the pools of the infinite recruitment

static void fillItems(D_Canvas& card, const std::vector<TypeResInfoBig>& items) {
    card.ForEach("Canvas_2.Item_%d", 1, 6, [&](D_Canvas& place, int n) {
        const bool isUsed = n <= int(items.size());
        place.setVisible(isUsed);
        if (!isUsed) return;
        const TypeResInfoBig item = items[size_t(n - 1)];
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(item.id);
        place.setVisible(info);
        place.HideLeftovers({"PosyItem"});
        place.Visible("Icon");
        if (info) place.Image("Icon", info->icon.data());
        place.Text("Num", "%d", item.amount);
        place.OnClick([item](D_Control*) { ItemInfoPopFrame::m_pThis->Show(item.id, item.amount); });
    });
}

void HeroRecruitFrame::_updateInfiniteList() {
    constexpr int GoOn = 36148, TenGuests = 38023;
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    if (!offer.open) return;
    auto* list = Get<D_ListBox>("CenterNodes.InfiniteCanvs.ListBox");
    const int count = offer.chosen ? 1 : offer.poolCount;
    if (list->Count() != 2) list->Build(2);
    Visible("CenterNodes.InfiniteCanvs.Tip", count != 1);
    count == 1 ? place(*list, 520, 1) : place(*list, 350, 0.96f);
    for (int n : {0, 1}) {
        list->Data(n)->setVisible(n < count);
        if (n >= count) continue;
        const HeroInfinitePool pool = offer.pools[size_t(n)];
        const std::vector<TypeResInfoBig> items = ItemsOf(pool);
        const bool isFree = pool.kind == InfinitePool_Free, isGift = pool.kind == InfinitePool_Gift && !offer.chosen;
        const bool isPaid = !offer.chosen && !isFree && !isGift;
        auto& card = *list->Data(n)->Get<D_Canvas>("ItemCanvas");
        card.SetTouchEnable(true);
        card.OnClick([=, this](D_Control*) { ChoosePool(size_t(n), this); });
        card.Click("InfoCanvs", [=] { HeroNewInfiniteHelpFrame::m_pThis->Show(n, true); });
        card.Visible({{"InfoCanvs", items.empty()},
                      {"Canvas_1", items.empty()},
                      {"Canvas_2", !items.empty()},
                      {"BtnCanvs.CashCanvs", isGift},
                      {"BtnCanvs.Label2", !isGift && !isPaid},
                      {"BtnCanvs.DiamondCanvas", isPaid}});
        card.Image("Img", "ui/res/heroRecurit/%s.png", !items.empty() ? "c" : isFree ? "a" : "b");
        card.Image("BtnCanvs.Bkg", isFree ? "ui/res/heroRecurit/btn_a.png" : "ui/res/heroRecurit/btn_b.png");
        card.TextId("Canvas_1.Lb_1", TenGuests);
        card.Text("Canvas_1.Lb_2", TitleOf(pool));
        fillItems(card, items);
        card.TextId("BtnCanvs.Label2", offer.chosen ? GoOn : Phrase::Free);
        card.Price("BtnCanvs.CashCanvs.Label", pool.creditPrice, GetMainPlayer()->GetCredit());
        card.Text("BtnCanvs.DiamondCanvas.Label", "%d", pool.diamondPrice);
    }
}

// ---- what the player has

void HeroRecruitFrame::_updateResources(int box, E_DrawCurrency currency) {
    auto& held = *Get<D_Canvas>(FormatText("TopNodes.Resources%d", {box}));
    held.setVisible(currency);
    if (!currency) return;
    held.Text("NumLabel", "%d", HeroDraws::HeldOf(currency));
    held.Image("Icon", HeroDraws::IconsOf(currency).held);
    held.Get("Icon")->setTag(currency);
}

void HeroRecruitFrame::_updateAllResources() {
    if (!IsShow()) return;
    const bool isLimited = m_pool == Recruit_Limited, isCredit = m_pool == Recruit_Credit;
    const bool sellsCoins = isLimited && my<Player_HeroPools>()->GetHeroACInfo().coinPrice;
    const E_DrawCurrency none{};
    _updateResources(1, isLimited || isCredit ? HeroDraws::PriceOf(m_pool, 1).currency : none);
    _updateResources(2, m_pool == Recruit_None     ? none
                        : m_pool == Recruit_Clips  ? Draw_HeroClips
                        : m_pool == Recruit_Honour ? Draw_Honour
                                                   : Draw_Reputation);
    Visible("TopNodes.Resources1.BtnImg", sellsCoins && !StepManager::m_pThis->IsGuide());
}

void HeroRecruitFrame::_explain(int box) {
    D_Control* icon = Get(FormatText("TopNodes.Resources%d.Icon", {box}));
    if (icon->getTag() < FirstItem) return _IconClick(icon);
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    ItemInfoPopFrame::m_pThis->Show(u16(icon->getTag()), HeroDraws::HeldOf(E_DrawCurrency(icon->getTag())));
}

// ---- heroes or cards

void HeroRecruitFrame::_updateStorageMode() {
    for (u8 form : {0, 1}) {
        auto* option = Get<D_Canvas>(FormatText("OptImg%d", {form + 1}));
        option->SetTouchEnable(form != method());
        option->Visible({{"light", form == method()}, {"chk", form == method()}});
    }
}

void HeroRecruitFrame::_chooseMethod(u8 form) {
    HeroRecruitHall::KeepMethod(form);
    _updateStorageMode();
    _updateTabSub();
}

void HeroRecruitFrame::_preview() {
    if (m_pool == Recruit_Credit) HeroRecruitPreviewFrame::m_pThis->Show();
    if (m_pool != Recruit_Limited) return;
    std::vector<TypeResInfoBig> rewards;
    for (const PoolReward& reward : my<Player_HeroPools>()->GetHeroACInfo().rewards())
        rewards.push_back({reward.kind, reward.id, reward.amount});
    SmashEggRewardFrame::m_pThis->Show(rewards);
}

// ---- draws for a video

void HeroRecruitFrame::_refreshAdsState() {
    const bool offers = m_pool == Recruit_Credit && !m_showsHeroes && my<Player_HeroRecruit>()->IsAdsHeroNumFlag();
    Visible("CenterNodes.AdsBtn", offers);
    Enable("CenterNodes.AdsBtn", offers);
}

void HeroRecruitFrame::_adsBtnFunc() {
    if (!HeroDraws::HasRoom(Recruit_Credit, 1, this)) return;
    Enable("CenterNodes.AdsBtn", false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(HeroVideo, [this] { _refreshAdsState(); });
}

// ---- time

void HeroRecruitFrame::Update(float) {
    if (!IsShow() || m_showsHeroes || StepManager::m_pThis->IsGuide()) return;
    constexpr int Burns = 34976;
    const bool isInfinite = m_pool == Recruit_Infinite, isTimed = isInfinite || m_pool == Recruit_Limited;
    if (!isTimed && m_pool != Recruit_Credit) return;
    const float left = isInfinite ? my<Player_HeroInfinite>()->GetHeroInfiniteTime()
                       : isTimed  ? my<Player_HeroPools>()->GetHeroLimitTime()
                                  : my<Player_HeroRecruit>()->GetHeroRecruitFreeTime();
    auto* label = isInfinite ? Get<D_Label>("CenterNodes.InfiniteCanvs.Time")
                  : isTimed  ? Get<D_Label>("#CanvasHints.Time")
                             : Get<D_ListBox>(Cards)->Data(0)->Get<D_Label>("ItemCanvas.Time");
    const bool hasEnded = isTimed && left <= 0 && label->isVisible();
    label->setVisible(left > 0 &&
                      (isTimed || !Get("CenterNodes.AdsBtn")->isVisible()));  // the video's button lies there
    if (left > 0)
        label->SetText(FormatText(GetTextInfo(isTimed ? Burns : Phrase::FreeIn), {FormatTimeLeft(u32(left))}));
    if (!hasEnded) return;
    ShowMsg(Phrase::HasEnded);
    _initTabAndMenu();
}
