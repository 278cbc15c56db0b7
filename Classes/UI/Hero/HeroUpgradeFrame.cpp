/*
 * Keeps the hero being raised, shows his card and opens the page that fits his next step. Answers
 * from the server and the end of the card's light both go through Refresh to _refresh, where
 * _choosePage decides anew, so one page can give way to another without a click. m_page is the
 * single open page, and m_kind limits which ones come into question. Pages share the window's
 * effect flag and its automatic flag, which hold back browsing while they are set.
 */
#include "Classes/UI/Hero/HeroUpgradeFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Hero/HeroExpUpgradeSubFrame.h"
#include "Classes/UI/Hero/HeroNewAwakeSubFrame.h"
#include "Classes/UI/Hero/HeroNewPromotionSubFrame.h"
#include "Classes/UI/Hero/HeroQuickUpSubFrame.h"
#include "Classes/UI/Hero/HeroSkillExpUpgradeSubFrame.h"
#include "Classes/UI/Hero/HeroSkillHeroUpgradeSubFrame.h"
#include "Classes/UI/Hero/HeroTopLevelExpSubFrame.h"
#include "Classes/UI/Hero/HeroTopLevelQuickUpSubFrame.h"
#include "Classes/UI/Hero/HeroTopLevelSubFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Image.h"

constexpr const char* Card = "CanvasMain.CanvasHero";

// ---- opening and closing

void HeroUpgradeFrame::Show(Hero* hero, E_HeroUpgrade kind, bool animated) {
    if (!hero) return;
    // Taken before the base call changes it. In a window that was already open, the page closed
    // here has to be opened again for the new hero, which Refresh does.
    const bool wasShown = IsShow();
    m_hero = hero;
    m_kind = kind;
    _closePage();
    FormBase2::Show(animated);
    if (wasShown && IsShow()) Refresh();
}

void HeroUpgradeFrame::_beginUI() {
    FormBase2::_beginUI();
    Click("CanvasMain.CanvasHero.ButtonPre", [this] { _browse(-1); });
    Click("CanvasMain.CanvasHero.ButtonNext", [this] { _browse(1); });
}

void HeroUpgradeFrame::_beginData() {
    FormBase2::_beginData();
    Listen(HeroAnswered, &HeroUpgradeFrame::Refresh);
    Listen(HeroEffectTold, &HeroUpgradeFrame::_playUpdateAction);
    _refresh(false);
}

void HeroUpgradeFrame::_closeClickEvt(D_Control* control) {
    if (!IsEffectPlaying()) FormBase2::_closeClickEvt(control);
}

void HeroUpgradeFrame::Close(bool animated) {
    if (GetRoot()) {
        _stopUIEffect(Card);
        Get(Card)->stopAllActions();
    }
    SetEffectPlaying(false);
    // The window is a single lasting object: a flag left on would make the top level page start
    // raising the next hero by itself.
    m_isAutomatic = false;
    _closePage();
    FormBase2::Close(animated);
}

bool HeroUpgradeFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool wasHidden = !IsShow();
    const bool rises = FormBase2::RiseToTop(above, popped);
    if (wasHidden) Refresh();  // while it was covered, the window heard of no changes
    return rises;
}

void HeroUpgradeFrame::_closePage() {
    // m_page is emptied before the page closes, so that nothing called from Close finds a page
    // that is on its way out.
    if (m_page) std::exchange(m_page, nullptr)->Close(true);
}

// ---- the page

HeroUpgradeBaseSubFrame* HeroUpgradeFrame::_choosePage() const {
    if (m_kind == Upgrade_Awake) return HeroNewAwakeSubFrame::m_pThis;
    if (m_kind == Upgrade_Skill) return HeroSkillExpUpgradeSubFrame::m_pThis;
    if (m_kind == Upgrade_SkillByHeroes) return HeroSkillHeroUpgradeSubFrame::m_pThis;
    // Kinds beyond Upgrade_Quick have no page here; _showCurSubFrame then leaves the page area as
    // it is.
    if (m_kind > Upgrade_Quick) return nullptr;

    const bool isQuick = m_kind == Upgrade_Quick;
    // Promotion goes before the remaining choices, even for Upgrade_Quick. A hero at his highest
    // level without a NextID falls through to the lines below.
    if (m_hero->level == m_hero->info->MaxLvl && m_hero->info->NextID) return HeroNewPromotionSubFrame::m_pThis;
    if (!m_hero->IsCanPeakLevel()) {
        if (isQuick) return HeroQuickUpSubFrame::m_pThis;
        return HeroExpUpgradeSubFrame::m_pThis;
    }
    // If the next level needs 500 exp, a hero with 499 gets the exp page and one with 500 the page
    // that takes the level. Without a next level he gets the latter too, which then says that the
    // highest level is reached.
    const TopLevelInfo* next = StaticDB::GetTopLevelInfoByLvl(m_hero->topLevel + 1);
    if (next && isQuick) return HeroTopLevelQuickUpSubFrame::m_pThis;
    if (next && u32(m_hero->topExp) < next->NeedExp) return HeroTopLevelExpSubFrame::m_pThis;
    return HeroTopLevelSubFrame::m_pThis;
}

void HeroUpgradeFrame::_showCurSubFrame(bool keepOffset) {
    Visible({{"CanvasMain.CanvasHero.ButtonPre", m_kind != Upgrade_Quick},
             {"CanvasMain.CanvasHero.ButtonNext", m_kind != Upgrade_Quick}});
    HeroUpgradeBaseSubFrame* page = _choosePage();
    if (!page) return;
    // The hero must be set before the page is shown, as its _beginData already fills it from him.
    // The same page is only refreshed, which lets it keep its scroll offset.
    page->SetHero(m_hero);
    if (page == m_page) return page->Refresh(keepOffset);
    _closePage();
    m_page = page;
    page->ShowTo(this, "CanvasSub");
}

// ---- the hero

void HeroUpgradeFrame::Refresh() {
    if (!IsShow()) return;
    // The action stopped below would have cleared this flag when it ended, so it has to be cleared
    // here.
    SetEffectPlaying(false);
    Get(Card)->stopAllActions();  // the end of the effect would fill the card once more
    _refresh(true);
}

void HeroUpgradeFrame::_refresh(bool keepOffset) {
    if (!IsShow() || !m_hero || !m_hero->info) return;
    if (GetMainPlayer()->GetHeroById(m_hero->id) != m_hero) return Close(true);  // another hero has consumed this one
    const T_HeroInfo& info = *m_hero->info;
    auto* card = Get<D_Canvas>(Card);
    card->Image("ImageQuality", "ui/res/HeroNew/deco%d.png", info.Quality);
    card->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHero(m_hero);
    card->TextId("LabelName", info.NameID);
    SetHeroCamp(card->Get<D_Image>("ImageCamp"), &info);
    _showCurSubFrame(keepOffset);
}

void HeroUpgradeFrame::_getSortedHeroes(std::vector<Hero*>& heroes) {
    if (m_page) m_page->GetSortedHeroes(heroes);
}

void HeroUpgradeFrame::_browse(int step) {
    if (IsEffectPlaying() || m_isAutomatic) return;
    std::vector<Hero*> heroes;
    _getSortedHeroes(heroes);
    const auto shown = std::ranges::find(heroes, m_hero);
    // Adding the size keeps the index from falling below 0: with 5 heroes, a step of -1 from the
    // first gives (0 - 1 + 5) % 5 = 4, the last. A hero who isn't in the list stays, and an empty
    // list never reaches the division.
    if (shown != heroes.end()) m_hero = heroes[(shown - heroes.begin() + step + heroes.size()) % heroes.size()];
    _refresh(false);
}

// Something about the hero has risen: his card lights up, then the window is filled anew.
void HeroUpgradeFrame::_playUpdateAction(u16 effect) {
    constexpr u16 Light = 426;
    if (effect != Effect_Card || !IsShow()) return;
    // Blocks clicks until Refresh ends the light after 1.3 seconds, or sooner if an answer brings
    // a refresh before that.
    SetEffectPlaying(true);
    _stopUIEffect(Card);
    _playUIEffect(Light, Card);
    D_Control* card = Get(Card);
    card->stopAllActions();
    card->runAction(engine::act::sequence({engine::act::delay(1.3f), engine::act::call([this] { Refresh(); })}));
}
