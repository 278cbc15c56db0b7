/*
 * Runs the screen about one hero: arrows to the next hero, a row of page buttons, and tabs whose
 * views replace the basics. The Show methods store hero, info, page and tab, and _fill then draws
 * from those fields. m_hero is null for a hero that the player lacks, and then m_info alone says
 * whom to show. _refresh is the common way to redraw: it checks that the hero still exists,
 * updates the shared parts, and hands on to the open tab or page. The codex entrances install
 * browsers that take over the arrows.
 */
#include "Classes/UI/Hero/HeroMainFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroFate.h"
#include "Classes/DBC/StaticDB_HeroManual.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/Tabs.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Smithy/EquipRefineTipFrame.h"
#include "engine/Action.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_Canvas.h"

constexpr int FirstButton = Refresh_Property, LastButton = Refresh_Rune;

static const HostPage<E_MianRefreshType>* find(E_MianRefreshType type) {
    return HostPage<E_MianRefreshType>::Find(type);
}

// Searches by address, because a consumed hero may have been deleted.
static bool isHis(const Hero* hero) {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), [&](const auto& entry) { return entry.second == hero; });
}

// Whether an effect plays is asked at the click, not here. The choice between the two calls is
// made at compile time, so a handler may take the control or leave it out.
template <class F>
void HeroMainFrame::_bind(const char* path, F click) {
    Click(path, [this, click](D_Control* control) {
        if (IsEffectPlaying()) return;
        if constexpr (std::is_invocable_v<F, HeroMainFrame*, D_Control*>)
            std::invoke(click, this, control);
        else
            std::invoke(click, this);
    });
}

void HeroMainFrame::_initUI() {
    for (int i = FirstButton; i <= LastButton; ++i) {
        const std::string path = FormatText("#BtnBasics%d", {i});
        // BasicsBtnClick turns this tag back into the page's type, so the button numbers must
        // follow E_MianRefreshType.
        Get(path)->setTag(i);
        m_places[i] = Get(path)->getPositionX();
        Visible(path + ".ImgSel", false);
        // Silent, because BasicsBtnClick plays the sound itself once it has let the click through.
        Click(path, &HeroMainFrame::BasicsBtnClick, Audio_None);
    }
    for (const char* tab : {"#BtnInfo", "#BtnSkin", "#BtnFate", "#BtnDivinity"}) _bind(tab, &HeroMainFrame::_tabClick);
    for (const auto& [arrow, way] : {std::pair{"#BtnLast", 1}, {"#BtnNext", 2}}) {
        Get(arrow)->setTag(way);  // tells the browsers which way to turn
        _bind(arrow, &HeroMainFrame::_onClickButtonOtherHero);
    }
    _bind("#BtnClose", [](HeroMainFrame* self) {
        self->_stopUIEffect("#BtnBasics2");
        self->Close(false);
    });
    _bind("#BtnUpgraded",
          [](HeroMainFrame* self) { HeroUpgradeFrame::m_pThis->Show(self->m_hero, Upgrade_Level, true); });
    _bind("#BtnAwake", [](HeroMainFrame* self) { HeroUpgradeFrame::m_pThis->Show(self->m_hero, Upgrade_Awake, true); });
    _bind("#BtnStrategy",
          [](HeroMainFrame*) { PlatformImpl::getInstance()->BrowserToJump(g_strHeroCollocation, false); });
    _bind("#BtnAssistant", [](HeroMainFrame* self) { HeroAidFrame::m_pThis->Show(self->m_hero, true); });
    _bind("#BtnLock", &HeroMainFrame::_onClickBtnLock);
    _bind("#BtnBackstory", &HeroMainFrame::_showStory);
    Click("#BtnUnfix", &HeroMainFrame::_takeAllOff);
    Click("#BtnPutOn", &HeroMainFrame::_putOnBest);
    Click("#EquipRefine", [this] {
        // m_hero can be used unchecked, since _refreshEquipInfo hides this control when there is
        // no owned hero.
        const T_EquipRefineSame* same = m_hero->GetEquipRefineSame();
        EquipRefineTipFrame::m_pThis->Show(same ? same->Lv : u8(0));
    });
    Visible("#BtnStrategy", !g_strHeroCollocation.empty());
}

// ---- opening

void HeroMainFrame::Show(Hero* hero, E_MianRefreshType type, E_MianTabType tab) {
    if (hero) _show(hero, hero->info, type, tab);
}

void HeroMainFrame::Show(const T_HeroInfo* info, E_MianRefreshType type, E_MianTabType tab) {
    if (info) _show(nullptr, info, type, tab);
}

// Without a built altar only a message appears, and the fields keep their old values. Otherwise
// they are set before the base class shows the screen, because _initData fills it from them. A
// screen that was already open doesn't rely on _initData and is filled here. The old tab's view is
// closed first, so that _refresh opens a new one for the new hero.
void HeroMainFrame::_show(Hero* hero, const T_HeroInfo* info, E_MianRefreshType type, E_MianTabType tab) {
    const Building* altar = GetMainPlayer()->GetBuildingByBaseId(Base_Altar);
    if (!altar || !altar->level) return ShowMsg(Phrase::NoAltar);
    m_hero = hero;
    m_info = info;
    m_refreshType = type;
    m_tab = tab;
    _closeTab();
    const bool wasShown = IsShow();
    BaseFrame2::Show();
    if (wasShown) _fill();
    _markTab(tab);
}

bool HeroMainFrame::HasTabs() { return Get("#CanvasTabs")->isVisible(); }

void HeroMainFrame::_initData() {
    Listen(HeroChanged, &HeroMainFrame::_refresh);
    Listen(DivinityAnswered, [this] { _refreshHeroInfo(); });  // for the red dot on the tab
    Listen(HeroPageWanted, &HeroMainFrame::_selectBtn);
    Listen(HeroPictureWanted, &HeroMainFrame::_refreshHeroImage);
    Listen(HeroInfoWanted, &HeroMainFrame::SetHeroInfo);
    Listen(HeroEffectTold, &HeroMainFrame::_playSoulArmsSubEffect);
    _fill();
}

// Refresh_Same keeps the page that _show has just put into m_refreshType.
void HeroMainFrame::_fill() {
    _resetFrame();
    _refresh(false);
    _selectBtn(Refresh_Same);
}

// Undoes what the codex entrances change: title, arrows, tabs and browsers. That is why they make
// their changes after Show and not before it.
void HeroMainFrame::_resetFrame() {
    constexpr int Title = 34713;
    TextId("#NameLabel", Title);
    Visible({{"#BtnLast", true}, {"#BtnNext", true}, {"#CanvasTabs", true}});
    _enableArrows(true);
    Enable("#BtnSkin");
    m_browser = nullptr;
    m_skinBrowser = nullptr;
    // Kept for the skin tab, because ShowFromManualSkin sets the skin before it calls Show.
    if (m_tab != MainTab_Skin) m_skin = nullptr;
}

bool HeroMainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // Read before the base class is called, which may make the screen visible again.
    const bool wasHidden = !IsShow();
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (wasHidden)
        _refresh(true);  // while it was covered, the screen heard of no changes
    else if (_isTop())
        _refreshHorPosInfo();
    return rises;
}

// Switches an open screen to another hero without the full reset of _fill, and opens the screen if
// it isn't shown. A null hero changes nothing.
void HeroMainFrame::Refreshselect(Hero* hero, E_MianRefreshType type, E_MianTabType tab) {
    if (!hero) return;
    if (!IsShow()) return Show(hero, type, tab);
    m_hero = hero;
    _enableArrows(true);
    Enable("#BtnSkin");
    _takeInfo();
    _markTab(tab);
    _setMainTab(tab);
    _selectBtn(type);
}

// ---- filling

void HeroMainFrame::_takeInfo() {
    if (m_hero) m_info = m_hero->info;
}

// keep is passed on to the tab's view; the basics don't use it.
void HeroMainFrame::_refresh(bool keep) {
    if (!IsShow()) return;
    // Also lets the buttons work again that _playSoulArmsSubEffect put to rest.
    SetEffectPlaying(false);
    // Has to come before _takeInfo, which would read from a hero that may have been deleted.
    // _browse compares only the address, finds it gone and goes to the first hero in the list.
    if (m_hero && !isHis(m_hero)) return _browse(1);
    _takeInfo();
    _refreshHeroInfo();
    _refreshEquipInfo();
    _initHeroLock();
    _refreshHorPosInfo();
    const bool isBasics = m_tab == MainTab_Basics;
    Visible("CanvasMain.CanvasBasics", isBasics);
    if (!isBasics) {
        if (m_tabPage) return m_tabPage->Refresh(keep);
        // Reached when the tab is set but its view isn't open yet, as after _show. _setMainTab
        // opens the view and calls _refresh again, which then ends at the line above. A tab
        // without a page turns into the basics there, so the second call doesn't come back here.
        return _setMainTab(m_tab);
    }
    _closeTab();
    _refreshButtons();
    _refreshHeroLvInfo();
    _refreshCanvasUpgrades();
    _refreshSelBtn();
    if (m_page) m_page->Refresh();
}

// Shows other info while m_hero stays the same. For an owned hero this lasts until the next
// _refresh, where _takeInfo puts the hero's own info back.
void HeroMainFrame::SetHeroInfo(const T_HeroInfo* info) {
    if (!IsShow()) return;
    m_info = info;
    _refreshHeroInfo();
    _refreshEquipInfo();
    _initHeroLock();
    _refreshHorPosInfo();
    // m_hero is tested first; with no owned hero the skin tab and the arrows are both disabled.
    Enable("#BtnSkin", m_hero && StaticDB::HasHeroSkin(m_info->Mark));
    _enableArrows(m_hero);
}

// Goes by the owned hero even while SetHeroInfo has other info on show. 0 means that there is
// neither.
int HeroMainFrame::GetHeroMarkId() const {
    const T_HeroInfo* info = m_hero ? m_hero->info : m_info;
    return info ? info->Mark : 0;
}

// ---- the pages of the basics

void HeroMainFrame::BasicsBtnClick(D_Control* button) {
    if (IsEffectPlaying() || !button) return;
    PlayClickSound();
    _selectBtn(E_MianRefreshType(button->getTag()));
}

void HeroMainFrame::_selectBtn(E_MianRefreshType type) {
    if (!IsShow()) return;
    // m_refreshType isn't touched here, so the basics return to the same page when the tab is
    // left.
    if (type > Refresh_Equip) return _showBaseSubFrame(type);  // a tab's view; the page below it stays open
    if (type != Refresh_Same) m_refreshType = type;
    _clearBtnSelectImg();
    if (m_refreshType >= FirstButton && m_refreshType <= LastButton)
        m_button = GetControl(FormatText("#BtnBasics%d", {int(m_refreshType)}));
    _refreshSelBtn();
    _showBaseSubFrame(m_refreshType);
    _showUpgrades();
}

void HeroMainFrame::_showUpgrades() {
    const bool isEquipment = m_refreshType == Refresh_Equip;
    Visible({{"#CanvasUpgrades", !isEquipment}, {"#CanvasEquipWear", isEquipment}});
    _refreshCanvasUpgrades();
}

void HeroMainFrame::_showBaseSubFrame(E_MianRefreshType type) {
    // Triggers the tab's own button, so that _tabClick makes its usual checks.
    if (type == Refresh_FateTab) return Get("#BtnFate")->TriggerClick();
    if (type == Refresh_SkinTab) return Get("#BtnSkin")->TriggerClick();
    // m_page is already null when Close runs, so nothing called from there can reach the closing
    // page through it.
    if (m_page) std::exchange(m_page, nullptr)->Close(false);
    const HostPage<E_MianRefreshType>* page = find(type);
    // A type without a page falls back to the artifact. If the artifact has no page either, it
    // stops here; otherwise the two methods would call each other without end.
    if (!page) return type == Refresh_Artifact ? void() : _selectBtn(Refresh_Artifact);
    m_page = page->Get();
    m_page->ShowTo(this, "#SubNode");
    if (type == Refresh_Rune && Player_Power::m_pThis->IsFeatureOpen(Feature_Runes))
        StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroRunes);
}

// ---- the tabs

void HeroMainFrame::_tabClick(D_Control* control) {
    const E_MianTabType tab{control->getTag()};
    // When the tab is refused, the old view and its mark both stay.
    if (!_checkMainTab(tab)) return;
    _setMainTab(tab);
    _markTab(tab);
}

void HeroMainFrame::SetMainTab(E_MianTabType tab) {
    if (!IsShow() || !_checkMainTab(tab)) return;
    _setMainTab(tab);
    _markTab(tab);
}

// The basics need an owned hero. Any other tab needs a registered page, and a page without an
// isOpen test counts as open.
bool HeroMainFrame::_checkMainTab(E_MianTabType tab) {
    _takeInfo();
    if (!m_info) return false;
    if (tab == MainTab_Basics) return m_hero;
    const HostPage<E_MianTabType>* page = HostPage<E_MianTabType>::Find(tab);
    return page && (!page->isOpen || page->isOpen(true));
}

void HeroMainFrame::_setMainTab(E_MianTabType tab) {
    // The same tab alone isn't enough to return: _show sets m_tab before any view exists, and the
    // view must still be opened then.
    if (m_tabPage && tab == m_tab) return;
    _closeTab();
    m_tab = tab;
    const HostPage<E_MianTabType>* page = HostPage<E_MianTabType>::Find(tab);
    Visible("CanvasMain.CanvasBasics", !page);
    if (page) {
        m_tabPage = page->Get();
        m_tabPage->ShowTo(this, "#SubMian");
    } else {
        m_tab = MainTab_Basics;
    }
    _refresh(false);
}

void HeroMainFrame::_closeTab() {
    if (m_tabPage) std::exchange(m_tabPage, nullptr)->Close(false);
}

void HeroMainFrame::_markTab(E_MianTabType tab) {
    auto* tabs = Get<D_Canvas>("#CanvasTabs");
    // A tab's value is its place, so MainTab_Divinity, 4, is marked only if the layout has at
    // least five tabs.
    if (size_t(tab) < TabsOf(tabs).size()) _doActionAsTabUI(tabs, TabAt(tabs, size_t(tab)), true, {});
}

// ---- the next hero

void HeroMainFrame::_enableArrows(bool enable) {
    for (const char* arrow : {"#BtnLast", "#BtnNext"}) Enable(arrow, enable);
}

void HeroMainFrame::_onClickButtonOtherHero(D_Control* button) {
    // The skin browser goes first, then the hero browser, then the player's own list. Both
    // browsers are installed after Show was given bare info, so m_hero is null and _takeInfo
    // leaves the m_info chosen here alone.
    if (m_skinBrowser) {
        const T_HeroSkinInfo* next = m_skinBrowser(button, m_skin);
        if (!next) return;
        m_skin = next;
        m_info = StaticDB::GetHeroInfo(StaticDB::GetHeroSoulByHeroMark(next->Mark));
        return _refresh(false);
    }
    if (m_browser) {
        m_info = m_browser(button, m_info);
        return _refresh(true);
    }
    _browse(button == GetControl("#BtnLast") ? -1 : 1);
}

void HeroMainFrame::_browse(int step) {
    const HostPage<E_MianTabType>* tab = HostPage<E_MianTabType>::Find(m_tab);
    std::vector<Hero*> heroes;
    GetMainPlayer()->GetSortedHeroes(heroes);
    // Found out before the filter below, while the list still holds all of the player's sorted
    // heroes.
    const bool isGone = !std::ranges::count(heroes, m_hero);
    // Leaves only heroes that suit the open tab, but keeps the present one even if he doesn't,
    // because the step is counted from his place.
    std::erase_if(heroes, [&](const Hero* hero) { return tab && tab->suits && hero != m_hero && !tab->suits(*hero); });
    if (heroes.empty()) return void(FrameManager::m_pThis->PopFrame(this, true, true));
    const int count = int(heroes.size()), place = int(std::ranges::find(heroes, m_hero) - heroes.begin());
    // Adding count keeps the left side of % from going negative: with five heroes, a step of -1
    // from place 0 gives 4, and a step of 1 from place 4 gives 0. A sole hero stays where he is.
    m_hero = isGone ? heroes.front() : heroes[(place + step + count) % count];
    _takeInfo();
    Enable("#BtnSkin");
    _refresh(false);
    _leaveUnfitPage();
}

// Some pages don't suit every hero.
void HeroMainFrame::_leaveUnfitPage() {
    const bool needsPurple = m_refreshType == Refresh_Artifact || m_refreshType == Refresh_SoulArms;
    // A blue hero reached while the artifact page is open is moved to the skills, but a purple one
    // stays. One who can't fight goes to the skills from any page.
    if (m_info->UnFight || (needsPurple && m_info->Quality < Quality_Purple)) _selectBtn(Refresh_Skill);
}

// ---- from the handbooks

void HeroMainFrame::ShowFromFateHeroes(int mark) {
    Show(StaticDB::GetHeroInfoByMark(u16(mark)), Refresh_Skill, MainTab_Fate);
    // An unknown mark gives null info, which Show ignores, so the screen may not be open.
    if (!IsShow()) return;
    Visible({{"#BtnLast", false}, {"#BtnNext", false}, {"#CanvasTabs", false}});
    const T_HeroFateInfo* fate = StaticDB::GetHeroFateInfo(u16(mark));
    if (const T_HeroFateMapInfo* map = fate ? StaticDB::GetHeroFateMapInfo(fate->Map) : nullptr)
        TextId("#NameLabel", map->NameId);
    // The view was first drawn while the tabs were still visible. Now HasTabs answers false, and a
    // view that asks for it needs another turn.
    if (m_tabPage) m_tabPage->Refresh(true);
}

void HeroMainFrame::ShowFromManualSkin(const T_HeroSkinInfo* skin, const SkinBrowser& browser, bool defaultLook) {
    // Set ahead of Show, so that the first drawing already has it; the browser has to wait,
    // because _resetFrame clears it.
    m_skin = defaultLook ? nullptr : skin;
    Show(StaticDB::GetHeroInfo(StaticDB::GetHeroSoulByHeroMark(skin->Mark)), Refresh_Skill, MainTab_Skin);
    if (!IsShow()) return;
    m_skinBrowser = browser;
    Visible({{"#BtnLast", bool(browser)}, {"#BtnNext", bool(browser)}, {"#CanvasTabs", false}});
}

void HeroMainFrame::ShowFromManualHero(const T_HeroInfo* info, const Browser& browser) {
    Show(info, Refresh_Skill, MainTab_Codex);
    if (!IsShow()) return;
    m_browser = browser;
    Visible({{"#BtnLast", bool(browser)}, {"#BtnNext", bool(browser)}, {"#CanvasTabs", false}});
}

// ---- the activation of a soul arm

void HeroMainFrame::_playSoulArmsSubEffect(u16 kind) {
    constexpr u16 Glow = 452;
    if (kind != Effect_SoulArms || !IsShow()) return;
    SetEffectPlaying(true);
    _stopUIEffect("#BtnBasics2");
    _playUIEffect(Glow, "#BtnBasics2");
    D_Control* button = Get("#BtnBasics2");
    // Drops the refresh still waiting from an earlier activation, which would otherwise cut this
    // one short.
    button->stopAllActions();
    button->runAction(engine::act::sequence({engine::act::delay(1), engine::act::call([this] { _refresh(false); })}));
}
