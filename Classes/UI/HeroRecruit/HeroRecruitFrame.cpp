/*
 * Runs the recruitment hall, where the player picks a pool by its tab and draws from it.
 * _changeTab stores the tab in s_tab, arranges the options around it, and has _updateTabSub fill
 * the cards or the infinite pools. Update then adds the countdown. Changes in the bag or the
 * resources go through the same two methods, so both test whether the window is open and whether
 * m_showsHeroes has put new heroes in place of the cards. A click on a card leads through
 * _recruitEvt to a draw or, for clips, to an exchange.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Event/Lottery/SmashEggRewardFrame.h"
#include "Classes/UI/HeroRecruit/HeroNewInfiniteHelpFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitPreviewFrame.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *Cards = "CenterNodes.RecruitListBox", *Infinite = "CenterNodes.InfiniteCanvs";
// Icon tags from this number on are item ids, which _explain shows in the item window; smaller
// ones go to _IconClick.
constexpr u16 FirstItem = 2000;

// 0 stands for heroes and 1 for cards. The value is an index into the texts of lookOf and a part
// of the picture names, so it must stay 0 or 1.
static u8 method() { return g_ScreenMarks.heroMethod ? 1 : 0; }

// ---- the screen

void HeroRecruitFrame::_initUI() {
    constexpr float BackdropShift = 130;
    // The shift is added to the present position, so a second run would move the backdrop again.
    Get("bk")->setPositionX(Get("bk")->getPositionX() + BackdropShift);
    Click("TopNodes.Resources1.BtnImg", [this] { HeroDraws::BuyMore(Recruit_Limited, this); });
    for (int box : {1, 2}) Click(FormatText("TopNodes.Resources%d.Icon", {box}), [=, this] { _explain(box); });
    // The two rows are made once and serve every pool but the infinite one: the first draws one
    // hero, the second ten.
    for (int place : {0, 1})
        if (D_Canvas* row = Get<D_ListBox>(Cards)->Append())
            row->Click("ItemCanvas", [=, this] { _recruitEvt(place ? 10 : 1); });
    HideLeftovers({"CenterNodes.AdsBtn.AdsNumCanvas"});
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
    m_heroX = Get("DisplayHero.DisplayCanvas.HeroIcon")->getPositionX();
    WriteTexts(*this, {{"CenterNodes.AdsBtn.AdsTimeLab", 136}, {"HeroRecruiTjBtn.tjLab", Phrase::Free}});
}

// False means only that there is no altar. If the hall is already open it answers true but keeps
// its tab. s_tab is set before Show, so that whatever runs on opening sees the wanted pool.
bool HeroRecruitFrame::Show(E_HeroFrameRecruitNewTab pool) {
    if (IsShow()) return true;
    if (!HasAltar()) return false;
    s_tab = pool;
    Show();
    RequestHeroInfiniteInfo();
    return true;
}

// Also leads back from those who came.
void HeroRecruitFrame::_beginData() {
    if (StepManager::m_pThis->GetCurrent() == Guide_HeroAltar) g_ScreenMarks.heroMethod = 0;  // shows heroes, not cards
    _clear();
    _showHeroes(false);
    HeroRecruitHall::_beginData();
}

void HeroRecruitFrame::_initData() {
    Listen(SecondPassed, &HeroRecruitFrame::Update);
    Listen(HeroPoolsChanged, [this] {
        // While new heroes cover the cards the tabs stay as they are; _beginData sets the hall up
        // again on the way back.
        if (m_showsHeroes) return;
        Update(0);  // first, so that the player reads that his pool has closed
        InitTabAndMenu();
    });
    Listen({ItemChanged, ResourceChanged, DayBegun}, [this] {
        _updateTabSub();
        Update(0);  // the cards begin without their countdown
    });
    RequestHeroACInfo();
    VideoLoadingFrame::Offer(HeroVideo);
}

void HeroRecruitFrame::Close(bool) {
    // A running effect blocks closing, so _clear can't cut it off. The argument is ignored, and
    // the hall closes without animation.
    if (!IsShow() || IsEffectPlaying()) return;
    _clear();
    HeroRecruitHall::Close(false);
}

// One step back: from the new heroes to the cards, from the cards out of the hall.
void HeroRecruitFrame::_goBack() {
    if (IsEffectPlaying()) return;
    m_showsHeroes ? _beginData() : Close(false);
}

void HeroRecruitFrame::GuideClose() {
    if (IsShow()) _goBack();
}

D_Control* HeroRecruitFrame::GetFirstCard() {
    return IsShow() ? Get<D_ListBox>(Cards)->Data(0)->GetControl("ItemCanvas") : nullptr;
}

// ---- the tabs

bool HeroRecruitFrame::_offers(E_HeroFrameRecruitNewTab pool) const {
    // These three are offered even during the guide. The extraction pool never is, and the others
    // need both the end of the guide and the consent of the base class.
    if (pool == Recruit_Credit || pool == Recruit_Clips || pool == Recruit_Honour) return true;
    return pool != Recruit_Extraction && !StepManager::m_pThis->IsGuide() && HeroRecruitHall::_offers(pool);
}

void HeroRecruitFrame::_fillTab(D_Canvas& cell, E_HeroFrameRecruitNewTab pool) {
    if (pool == Recruit_Infinite) cell.Image("Img", "ui/res/heroRecurit/icon.png");
    if (pool == Recruit_Limited) cell.Image("Img", "ui/res/hero/hero_RecuritLimit.png");
    if (pool == Recruit_Credit) HeroDraws::LightPrivilege(cell);
    cell.Visible(
        {{"Img1", pool == Recruit_Clips}, {"BkImg", pool != Recruit_Infinite}, {"BkImg1", pool == Recruit_Infinite}});
}

void HeroRecruitFrame::_changeTab(E_HeroFrameRecruitNewTab pool) {
    s_tab = pool == Recruit_Extraction ? Recruit_Credit : pool;  // the newer halls' alone
    _updateTab();
    // The infinite recruitment asks for heroes or cards only when a draw is taken, so the two
    // options are hidden for it.
    const bool hasMethods = s_tab != Recruit_Infinite;
    Visible({{"CenterNodes.CanvasTips", s_tab == Recruit_Credit},
             {"CanvasTips", s_tab == Recruit_Limited || s_tab == Recruit_Credit},
             {"#CanvasHints", s_tab == Recruit_Limited},
             {"OptImg1", hasMethods},
             {"OptImg2", hasMethods}});
    D_Control *first = Get("OptImg1"), *offers = Get("HeroRecruiTjBtn");  // the offers stand behind the options
    // Without the options, the offers move to the place of the first one. Where IsArial holds, the
    // difference in width is added: an option 100 wide and offers 60 wide give a shift of 40.
    if (hasMethods)
        PlaceAfter(Get("OptImg2"), offers, 0);
    else
        offers->setPositionX(first->getPositionX() + (IsArial() ? float(first->_width() - offers->_width()) : 0));
    _updateTabSub();
    Update(0);
}

// ---- the cards of a pool

static void place(D_Control& list, int x, float scale) {
    list.setScale(scale);
    const float left = float(GetFixedPos(x));
    // Where IsArial holds, the gap is measured from the other side: a canvas 1000 wide, a list 400
    // wide and a gap of 200 put the list at 1000 - 400 - 200 = 400.
    list.setPositionX(IsArial() ? float(list.GetCanvas()->_width() - list._width()) - left : left);
}

void HeroRecruitFrame::_updateTabSub() {
    if (!IsShow()) return;
    _updateAllResources();
    // While heroes are shown only their panel is refreshed, and not during an effect, when it
    // would appear too soon.
    if (m_showsHeroes) return IsEffectPlaying() ? void() : _showPanel();
    _refreshAdsState();
    Visible({{Infinite, s_tab == Recruit_Infinite}, {Cards, s_tab != Recruit_Infinite}});
    if (s_tab == Recruit_Infinite) return _updateInfiniteList();
    constexpr int MoreOften = 2471, ReputationOfHeroes = 160278, ReputationOfCards = 160279;
    if (s_tab == Recruit_Limited) TextId("#CanvasHints.Tip", MoreOften);
    TextId("CenterNodes.CanvasTips.LabelTip", method() ? ReputationOfCards : ReputationOfHeroes);
    // The honour pool has a single card, so the list moves further in, takes its full size and
    // hides its second row.
    const bool isAlone = s_tab == Recruit_Honour;
    auto* list = Get<D_ListBox>(Cards);
    isAlone ? place(*list, 495, 1) : place(*list, 325, 0.97f);
    for (int n : {0, 1}) {
        const bool isShown = !n || !isAlone;
        list->Data(n)->setVisible(isShown);
        if (isShown) _fillCard(*list->Data(n)->Get<D_Canvas>("ItemCanvas"), n);
    }
}

// The caption stays empty for the limited, clips and honour pools; only the texts at the end of
// lookOf fill it.
struct CardLook {
    std::string picture, title, caption = {};
};

// Picks picture and texts by pool, place and method. Pools not named in a test get the ordinary
// texts at the end, where freeHeroes counts for the first card alone.
static CardLook lookOf(E_HeroFrameRecruitNewTab pool, bool isSecond, int freeHeroes) {
    constexpr int Heroes = 2470, Reputation = 34497, ReputationOfTen = 34498, Honour = 34661;
    constexpr int One[] = {34499, 34501}, Ten[] = {34500, 34502}, ReputationOfOne = 3;
    const u8 form = method();
    const auto picture = [=](const char* name) { return FormatText("ui/res/hero/hero_%s_%d.png", {name, form}); };
    // The last digit of the picture is 1 for the first card and 0 for the second, so the second
    // card with method 1 is hero_limit_1_0.png.
    if (pool == Recruit_Limited)
        return {FormatText("ui/res/hero/hero_limit_%d_%d.png", {form, isSecond ? 0 : 1}),
                FormatText(GetTextInfo(Heroes), {isSecond ? 10 : 1})};
    if (pool == Recruit_Clips)
        return isSecond ? CardLook{picture("card"), GetTextInfo(Manual_ChipHeroes)}
                        : CardLook{picture("clip"), GetTextInfo(Manual_Chips)};
    if (pool == Recruit_Honour) return {picture("honor"), GetTextInfo(Honour)};
    if (isSecond) return {picture("mul"), GetTextInfo(Ten[form]), GetTextInfo(ReputationOfTen)};
    // A free draw may bring several heroes, and the reputation grows with them: 2 free heroes
    // promise 3 * 2 = 6.
    return {picture("once"), FormatText(GetTextInfo(One[form]), {freeHeroes}),
            FormatText(GetTextInfo(Reputation), {ReputationOfOne * freeHeroes})};
}

void HeroRecruitFrame::_fillCard(D_Canvas& card, int place) {
    const DrawPrice price = HeroDraws::PriceOf(s_tab, place ? 10 : 1);
    // The number of free heroes matters only while the draw is free; a paid first card stands for
    // one hero.
    const CardLook look = lookOf(s_tab, place, price.isFree ? my<Player_HeroRecruit>()->GetFreeHeroCount() : 1);
    card.SetTouchEnable(true);
    // A price without a currency shows neither the cash nor the free button.
    card.Visible({{"CashCanvs", !price.isFree && price.currency}, {"BtnFreeCanvs", price.isFree}, {"InfoImg", false}});
    card.TextId("BtnFreeCanvs.Label", Phrase::Free);
    card.Image("ImgCanvs.Img", look.picture);
    card.Text("ImgCanvs.GainsLabel", look.caption);
    card.Text("TitleCanvs.Label", look.title);
    card.Get("TitleCanvs.Label")->setPositionY(GetFixedSize(method() ? 30 : 15));
    card.Visible("Time", false);
    // The rest needs a currency for its icons. A free card returns here too, with its cash part
    // already hidden.
    if (price.isFree || !price.currency) return;
    const HeroDraws::CurrencyIcons& icons = HeroDraws::IconsOf(price.currency);
    card.Image("CashCanvs.CashImg", icons.card);
    card.Get("CashCanvs.CashImg")->setScale(icons.cardSize);
    card.Price("CashCanvs.Label", price.amount, price.held);
}

void HeroRecruitFrame::_recruitEvt(int heroes) {
    if (IsEffectPlaying()) return;
    // Clips are not drawn but exchanged in the codex, where the second card leads to the heroes
    // and the first to the clips.
    if (s_tab != Recruit_Clips) return void(HeroDraws::Request(s_tab, heroes, this));
    ManualFrane::m_pThis->ShowClipExchange(heroes > 1 ? Manual_ChipHeroes : Manual_Chips, -1);
}

// ---- the pools of the infinite recruitment

// Runes show their level.
static void showItem(D_Canvas& place, const T_ItemInfo& item) {
    const bool isRune = item.kind == ItemKind_Posy || item.kind == ItemKind_Rune;
    place.Visible({{"Icon", !isRune}, {"PosyItem", isRune}});
    place.Image(isRune ? "PosyItem.Img" : "Icon", item.icon.data());
    if (!isRune) return;
    const T_EquipmentLvlInfo* level = StaticDB::GetConsumeItemInfo(item.Id);
    // Only an item of the kind ItemKind_Rune whose owner has no RunesType gets the background.
    // Without level info the level and its picture are hidden as well.
    const bool isPlain = level && level->owner && !level->owner->RunesType;
    place.Visible({{"PosyItem.LvlLabel", level},
                   {"PosyItem.LvlImg", level},
                   {"PosyItem.Bkg", item.kind == ItemKind_Rune && isPlain}});
    if (level) place.Text("PosyItem.LvlLabel", "%d", level->level);
}

// Two stand in a row; what fills less than three rows comes to the middle.
static void fillItems(D_Canvas& card, const HeroInfinitePool& pool) {
    constexpr int Rows = 3, ValuesInRow = 4;  // an item and its count are two values
    const std::vector<TypeResInfoBig> items = ItemsOf(pool);
    // Rounds up to whole rows. For example, 8 values are 4 items and give (8 + 3) / 4 = 2 rows;
    // one row is free, so the block moves by half an item's height. An empty pool is not moved.
    const int rows = (pool.valueCount + ValuesInRow - 1) / ValuesInRow;
    const int freeRows = rows ? std::max(Rows - rows, 0) : 0;
    card.Get("Canvas_2")->setPositionY(-(freeRows * card.Get("Canvas_2.Item_1")->_height() / 2));
    // The card has six places, enough for three rows. Those beyond the pool's items are hidden, so
    // nothing remains from a pool shown earlier.
    card.ForEach("Canvas_2.Item_%d", 1, 6, [&](D_Canvas& place, int n) {
        const bool isUsed = n <= int(items.size());
        place.setVisible(isUsed);
        if (!isUsed) return;
        const TypeResInfoBig item = items[size_t(n - 1)];
        const T_ItemInfo* info = StaticDB::GetItemDBInfo(item.id);
        place.setVisible(info);
        if (info) showItem(place, *info);
        place.Text("Num", "%d", item.amount);
        // The handler keeps its own copy of the item, because the list above is gone by the time
        // of a click.
        place.OnClick([item](D_Control*) { ShowRewardPopInfo(item, HeroRecruitFrame::m_pThis, ItemInfoPop_Item); });
    });
}

static void fillPool(D_Canvas& card, const HeroInfinitePool& pool, bool isChosen) {
    constexpr int GoOn = 36148, TenGuests = 38023;
    // Relies on the order of the enum: every kind from InfinitePool_Items on shows items instead
    // of the guests.
    const bool hasItems = pool.kind >= InfinitePool_Items;
    // The button shows one of three things: credit for a gift, diamonds for the other paid kinds,
    // or a plain label. Once a pool is chosen no price is shown for any kind, and the label says
    // to go on.
    const bool isFree = pool.kind == InfinitePool_Free, isGift = pool.kind == InfinitePool_Gift && !isChosen;
    const bool isPaid = !isChosen && !isFree && !isGift;
    card.Visible({{"InfoCanvs", !hasItems},
                  {"Canvas_1", !hasItems},
                  {"Canvas_2", hasItems},
                  {"BtnCanvs.CashCanvs", isGift},
                  {"BtnCanvs.Label2", !isGift && !isPaid},
                  {"BtnCanvs.DiamondCanvas.Label", isPaid},
                  {"BtnCanvs.DiamondCanvas.Icon", isPaid}});
    card.Image("Img", "ui/res/heroRecurit/%s.png", hasItems ? "c" : isFree ? "a" : "b");
    card.Image("BtnCanvs.Bkg", isFree ? "ui/res/heroRecurit/btn_a.png" : "ui/res/heroRecurit/btn_b.png");
    card.TextId("Canvas_1.Lb_1", TenGuests);
    card.Text("Canvas_1.Lb_2", TitleOf(pool));
    const bool hasHeroes = pool.kind == InfinitePool_Heroes;
    card.Get<D_Label>("Canvas_1.Lb_1")
        ->SetColor(hasHeroes ? engine::Color{255, 221, 83} : engine::Color{138, 204, 255});
    card.Get<D_Label>("Canvas_1.Lb_2")
        ->SetColor(hasHeroes ? engine::Color{241, 106, 84} : engine::Color{117, 164, 229});
    if (hasItems) fillItems(card, pool);
    card.TextId("BtnCanvs.Label2", isChosen ? GoOn : Phrase::Free);
    // Both prices are written for every kind; the visibility set above decides which one the
    // player sees.
    card.Price("BtnCanvs.CashCanvs.Label", pool.creditPrice, GetMainPlayer()->GetCredit());
    card.Text("BtnCanvs.DiamondCanvas.Label", "%d", pool.diamondPrice);
    CentreRow(card.Get<D_Canvas>("BtnCanvs.DiamondCanvas"), 8);
}

void HeroRecruitFrame::_updateInfiniteList() {
    const MSG_RESP_HEROINFINITE_INFO& offer = my<Player_HeroInfinite>()->GetHeroInfiniteInfo();
    // Before the offer is open there is nothing to fill in, and the list is left as it was.
    if (!offer.open) return;
    auto* list = Get<D_ListBox>("CenterNodes.InfiniteCanvs.ListBox");
    const int count = PoolsToShow();
    // Always two rows, even for a single pool. The second is then hidden, so the count may change
    // between refreshes without building the list again.
    if (list->Count() != 2) list->Build(2);
    list->setVisible(true);
    Visible("CenterNodes.InfiniteCanvs.Tip", count != 1);
    count == 1 ? place(*list, 520, 1) : place(*list, 350, 0.96f);
    for (int n : {0, 1}) {
        list->Data(n)->setVisible(n < count);
        if (n >= count) continue;
        auto& card = *list->Data(n)->Get<D_Canvas>("ItemCanvas");
        card.SetTouchEnable(true);
        card.OnClick([=, this](D_Control*) { ChoosePool(size_t(n), this); });
        // The corner for information opens the rules, while the rest of the card chooses the pool.
        // Both pass the index n, which counts in the order of offer.pools.
        card.Click("InfoCanvs", [=] { HeroNewInfiniteHelpFrame::m_pThis->Show(n, true); });
        fillPool(card, offer.pools[size_t(n)], offer.chosen);
    }
}

// ---- what the player has

void HeroRecruitFrame::_updateResources(int box, E_DrawCurrency currency) {
    auto& held = *Get<D_Canvas>(FormatText("TopNodes.Resources%d", {box}));
    // A currency of 0 hides the whole box; _updateAllResources passes it for pools without a first
    // box.
    held.setVisible(currency);
    if (!currency) return;
    held.Text("NumLabel", "%d", HeroDraws::HeldOf(currency));
    held.Image("Icon", HeroDraws::IconsOf(currency).held);
    // The tag remembers what the icon stands for, and _explain reads it on a click.
    held.Get("Icon")->setTag(currency);
}

// The first box holds what a limited or credit draw costs at the moment, so it can change with the
// price. The second holds clips or honour on their own tabs and reputation on all others.
void HeroRecruitFrame::_updateAllResources() {
    const bool isLimited = s_tab == Recruit_Limited, isCredit = s_tab == Recruit_Credit;
    // Coins can be bought only for the limited pool, and only while it has a price for them. The
    // button below is also hidden during the guide.
    const bool sellsCoins = isLimited && my<Player_HeroPools>()->GetHeroACInfo().coinPrice;
    _updateResources(1, isLimited || isCredit ? HeroDraws::PriceOf(s_tab, 1).currency : E_DrawCurrency{});
    _updateResources(2, s_tab == Recruit_Clips    ? Draw_HeroClips
                        : s_tab == Recruit_Honour ? Draw_Honour
                                                  : Draw_Reputation);
    Visible("TopNodes.Resources1.BtnImg", sellsCoins && !StepManager::m_pThis->IsGuide());
}

void HeroRecruitFrame::_explain(int box) {
    D_Control* icon = Get(FormatText("TopNodes.Resources%d.Icon", {box}));
    if (icon->getTag() < FirstItem) return _IconClick(icon);
    SetPopFrame(ItemInfoPopFrame::m_pThis);
    // For items the tag serves twice: as the id to show and as the currency whose amount is looked
    // up.
    ItemInfoPopFrame::m_pThis->Show(u16(icon->getTag()), HeroDraws::HeldOf(E_DrawCurrency(icon->getTag())));
}

void HeroRecruitFrame::_preview() {
    // Only two tabs have a preview: credit has a window of its own, and the limited pool lists its
    // rewards in the reward window. On other tabs nothing opens.
    if (s_tab == Recruit_Credit) HeroRecruitPreviewFrame::m_pThis->Show();
    if (s_tab != Recruit_Limited) return;
    std::vector<TypeResInfoBig> rewards;
    for (const PoolReward& reward : my<Player_HeroPools>()->GetHeroACInfo().rewards())
        rewards.push_back({reward.kind, reward.id, reward.amount});
    SmashEggRewardFrame::m_pThis->Show(rewards);
}

// ---- time

void HeroRecruitFrame::Update(float) {
    if (!IsShow() || m_showsHeroes || StepManager::m_pThis->IsGuide()) return;
    constexpr int Burns = 34976;
    // A timed pool counts down to its end and the credit pool to the next free draw; the rest have
    // no countdown.
    const bool isTimed = _isTimed();
    if (!isTimed && s_tab != Recruit_Credit) return;
    const float left = isTimed ? _timeLeft() : my<Player_HeroRecruit>()->GetHeroRecruitFreeTime();
    // Three labels serve the countdown: one for the infinite pools, one in the hints for other
    // timed pools, and one on the first card for credit.
    auto* label = s_tab == Recruit_Infinite ? Get<D_Label>("CenterNodes.InfiniteCanvs.Time")
                  : isTimed                 ? Get<D_Label>("#CanvasHints.Time")
                                            : Get<D_ListBox>(Cards)->Data(0)->Get<D_Label>("ItemCanvas.Time");
    // Must be read before the label is hidden below. A label still visible with no time left means
    // that the time ran out since the last tick, so the message comes once and not every second.
    const bool hasEnded = isTimed && left <= 0 && label->isVisible();
    const bool offersVideo = !isTimed && Get("CenterNodes.AdsBtn")->isVisible();
    // The button for ads takes the place of the credit countdown, except for players for whom
    // IsBattlePassVIP holds. Timed pools are not affected.
    label->setVisible(left > 0 && (!offersVideo || Player_GameSystem::m_pThis->IsBattlePassVIP()));
    if (left > 0)
        label->SetText(FormatText(GetTextInfo(isTimed ? Burns : Phrase::FreeIn), {FormatTimeLeft(u32(left))}));
    if (!hasEnded) return;
    ShowMsg(Phrase::HasEnded);
    // The tabs are set up again because the pool that has just ended may no longer be offered.
    InitTabAndMenu();
}
