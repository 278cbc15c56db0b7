/*
 * The divinity page of the hero screen: it shows which tiers the hero has reached, the stronger of
 * the god and demon sides, and the attributes gained. The static functions decide for the host
 * screen whether the page suits a hero, may open and has news; they are handed over through s_page
 * and take the current hero from HeroMainFrame where none is passed. Clicks lead on to
 * HeroDivinityFrame, and answers from the server come back through _divinityOperate into Refresh.
 */
#include "Classes/UI/HeroDivinity/HeroMainDivinitySubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DivinityHandler.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroDivinity/HeroDivinityFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

constexpr int Tiers = 5;

// Without a row for tier 1 this gives 0.
static int neededTopLevel() {
    const T_DivinityDotInfo* first = StaticDB::GetDivinityInfo(1);
    return first ? first->TopLevel : 0;
}

static bool canBeDivine(const Hero& hero) {
    return !hero.info->UnFight && hero.info->Quality >= Quality_Purple && hero.topLevel >= neededTopLevel();
}

// With tell false it answers silently; with tell true it also shows the player the reason for a
// refusal.
static bool isOpen(bool tell) {
    constexpr int NotHim = 2519, NeedsStars = 2516;
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    if (hero && canBeDivine(*hero)) return true;
    if (!tell) return false;
    const TopLevelInfo* needed = StaticDB::GetTopLevelInfoByLvl(neededTopLevel());
    // The message about stars appears if they are the one thing lacking. A hero who can't fight or
    // has too low a quality gets the general message, as more stars wouldn't help.
    if (hero && !hero->info->UnFight && hero->info->Quality >= Quality_Purple && needed)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NeedsStars), {needed->Lv}));
    else
        ShowMsg(NotHim);
    return false;
}

static bool canRise() {
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    if (!hero || !canBeDivine(*hero)) return false;
    // Level IDs run on from one tier to the next, so the next level is ID + 1, and 1 starts a hero
    // without divinity. Its own tier's TopLevel is checked, which matters when the step crosses
    // into a new tier.
    const T_DivinityLevelInfo* next = StaticDB::GetDivinityLevelInfo(hero->divinity ? hero->divinity->ID + 1 : 1);
    return next && hero->topLevel >= next->tier->TopLevel &&
           std::ranges::all_of(next->Cost, [](const TypeResInfoBig& cost) { return IsPlayerTypeResEnough(&cost); });
}

static const HostPage s_page(MainTab_Divinity, HeroMainDivinitySubFrame::m_pThis,
                             {.hasNews = canRise, .isOpen = isOpen, .suits = [](const Hero& hero) {
                                  // Stricter than isOpen: the hero's Mark must also have a fate
                                  // row.
                                  return canBeDivine(hero) && StaticDB::GetHeroFateInfo(hero.info->Mark);
                              }});

void HeroMainDivinitySubFrame::_initUI() {
    constexpr int About = 195722;
    Click("#Info", [] { AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, About); });
    Click("#BtnJump", [this] { HeroDivinityFrame::m_pThis->Show(GetHero(), HeroDivinityFrame::HighestTier); });
    for (int tier = 1; tier <= Tiers; ++tier)
        Click(FormatText("#A_%d", {tier}), [this, tier] { HeroDivinityFrame::m_pThis->Show(GetHero(), tier); });
    _initTabs();
    auto* rows = Get<D_HeroPropertyListBox>("#PropertyNode");  // all are copies of the first
    rows->Image("CanvasCell.ImageBg", "ui/res/Divinity/list_gary.png");
    rows->Get<D_Label>("CanvasCell.LabelUp")->SetHorizontalAlignment(Text_Left);
}

// Some layouts repeat the hero screen's tabs above the page.
void HeroMainDivinitySubFrame::_initTabs() {
    auto* tabs = dynamic_cast<D_Canvas*>(GetControl("#CanvasTabs"));
    if (!tabs) return;
    for (D_Control* tab : tabs->GetControls()) {
        if (tab->getTag() == MainTab_Divinity) {
            // The page's own tab is marked as chosen and gets no click handler, so a click there
            // doesn't reopen the page.
            _doActionAsTabUI(tabs, tab, true, {});
            continue;
        }
        tab->OnClick([this](D_Control* tab) {
            if (!IsEffectPlaying()) HeroMainFrame::m_pThis->SetMainTab(E_MianTabType(tab->getTag()));
        });
    }
}

void HeroMainDivinitySubFrame::_initData() { Listen(DivinityAnswered, &HeroMainDivinitySubFrame::_divinityOperate); }

void HeroMainDivinitySubFrame::Close(bool animated) {
    // Close may come before the layout is loaded, and then there is no list to clear.
    if (GetRoot()) Get<D_HeroPropertyListBox>("#PropertyNode")->RemoveUpgradeEffect();
    HeroPage::Close(animated);
}

// A cast effect changes the hero only once the player keeps it.
void HeroMainDivinitySubFrame::_divinityOperate(MSG_RESP_DIVINITY_OPERATE* message) {
    if (message->operation != DivinityOperation_Cast) Refresh(true);
}

void HeroMainDivinitySubFrame::Refresh(bool) {
    constexpr u16 Reached = 783, GodHand = 779, DemonHand = 778;
    // Answers can arrive while the page is hidden, so the hero is fetched only when it is shown.
    const Hero* hero = IsShow() ? GetHero() : nullptr;
    if (!hero) return;
    const int tier = hero->divinity ? hero->divinity->tier->DivinityLevel : 0;
    for (int i = 1; i <= Tiers; ++i) {
        auto* emblem = Get<D_Canvas>(FormatText("#A_%d", {i}));
        // Reached tiers glow and open on a click; with tier 2, emblems 1 and 2 do, and 3 to 5 are
        // grey. The empty list removes glows left from a hero shown before.
        emblem->SetTouchEnable(i <= tier);
        emblem->Grey("B", i > tier);
        emblem->ResetEffectTags(i <= tier ? std::vector<u16>{Reached} : std::vector<u16>{});
    }
    const auto [god, demon] = hero->divinityValues;
    // One value above 0 is enough to count as divine. A tie goes to the god's side: 300 and 300
    // show the god's hand.
    const bool isDivine = god || demon, isGod = u32(god) >= u32(demon);
    Visible({{"#N", !isDivine}, {"#Add", isDivine}, {"#Img", isDivine}, {"#PropertyNode", isDivine}});
    if (!isDivine) return;
    Image("#Img", isGod ? "ui/res/Divinity/hand_god.png" : "ui/res/Divinity/hand_demon.png");
    Get("#Img")->ResetEffectTags({isGod ? GodHand : DemonHand});
    // Fills one side. Both sides show their value, but the background marks just the stronger one.
    const auto fill = [this](const char* side, int value, bool rules, DivinityEffect effect) {
        auto* canvas = Get<D_Canvas>(side);
        canvas->Visible("Bg", rules);
        canvas->Text("Label", "+%d", value);
        canvas->Get<D_PropertyCanvas>("IconAttr")->SetPropertyTip(Hero_Attr(Player_Divinity::AttributeOf(effect)));
    };
    fill("#Add.A_1", god, isGod, Divinity_God);
    fill("#Add.A_2", demon, !isGod, Divinity_Demon);
    std::vector<T_HeroProperty> rows;
    Player_Divinity::m_pThis->GetHeroDivinityProperty(hero, rows);
    Get<D_HeroPropertyListBox>("#PropertyNode")->SetDatas(rows, {.showArrow = false});
}
