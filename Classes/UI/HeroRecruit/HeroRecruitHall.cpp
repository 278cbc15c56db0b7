/*
 * Holds what the recruitment halls have in common: the tabs of the open pools, the choice between
 * heroes and cards, the video offer and the box that skips the reveal. A hall passes the names of
 * its controls in m_look and overrides steps such as _changeTab and _fillTab. _beginUI binds the
 * controls, _beginData fills them, and RiseToTop refreshes them when the hall is uncovered. The
 * chosen pool, s_tab, is static and so outlasts a single opening, while method and skip box live
 * in g_ScreenMarks and are saved to the local file at each change.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_ListBox.h"

// Describes one tab. State, icon and title are functions because they depend on data that can
// change while the game runs; they are asked again at every _updateTab.
struct PoolTab {
    E_HeroFrameRecruitNewTab pool;
    bool (*isOpen)();
    std::string (*icon)();
    int name;                          // id of a text; unused if there is a `title`
    std::string (*title)() = nullptr;  // a name from the server
};

static bool isUIOpen(GameFeatureUIType screen) { return Player_Power::m_pThis->CheckFeatureUIOpen(screen, false); }

// The order here is the order of the tabs, and the first open one is where InitTabAndMenu falls
// back to. A pool passed to _offers needs a row, as the result of the search is used at once.
// Credit, clips and honour are open at any time; the others depend on their events.
static const PoolTab Tabs[] = {
    {Recruit_Infinite,
     [] { return my<Player_HeroInfinite>()->GetHeroInfiniteInfo().open == 1 && isUIOpen(Entry_EndlessDraws); },
     [] { return std::string("icon/Assemble/crystal_2.png"); }, 0,
     [] { return my<Player_HeroInfinite>()->GetHeroInfiniteInfo().title(); }},
    {Recruit_Limited, [] { return my<Player_HeroPools>()->IsHeroRecruitLimit() && isUIOpen(Entry_LimitedDraws); },
     [] { return std::string("icon/Assemble/HeroMoney.png"); }, 2472},
    {Recruit_Credit, [] { return true; }, [] { return std::string("icon/Assemble/credit.png"); }, 36540},
    {Recruit_Clips, [] { return true; }, [] { return std::string("icon/Assemble/HeroStone.png"); }, Manual_Chips},
    {Recruit_Honour, [] { return true; }, [] { return std::string("icon/Assemble/Honour.png"); }, 34661},
    {Recruit_Extraction, [] { return !my<Player_HeroPools>()->GetHeroExtraAtion().closed; },
     [] { return HeroDraws::IconOf(HeroDraws::ExtractionCurrency()); }, 0,
     [] { return my<Player_HeroPools>()->GetHeroExtraAtion().title(); }},
};

// An altar of level 0 counts as none.
bool HeroRecruitHall::HasAltar() {
    const Building* altar = GetMainPlayer()->GetBuildingByBaseId(Base_Altar);
    return !Refuse(!altar || !altar->level, Phrase::NoAltar);
}

void HeroRecruitHall::_beginUI() {
    BaseFrame::_beginUI();
    Click(m_look.close, [this] { _goBack(); });
    // The method is captured by value, so each option keeps its own number after the loop.
    for (u8 method : {0, 1}) Click(_option(method), [=, this] { _chooseMethod(method); });
    Click(m_look.preview, [this] { _preview(); });
    Click(m_look.video, [this] { _adsBtnFunc(); });
    Click("#HeroRecruiTjBtn", [] { PlatformImpl::getInstance()->TapjoyLink(std::to_string(GetUserId()), 0); });
    BindSkipCheck(*this, m_look.skipCheck);
    if (GetControl("#BtnExchange"))  // the older hall has a tab for it
        Click("#BtnExchange", [] { ManualFrane::m_pThis->ShowClipExchange(Manual_Chips, -1); });
}

// Opens with the pool in s_tab, the one chosen last. Tabs and page are built anew whenever the
// privileges change.
void HeroRecruitHall::_beginData() {
    constexpr u16 Feast = 33;
    BaseFrame::_beginData();
    Listen(PrivilegesChanged, [this] {  // one lowers the prices
        _updateTab();
        _updateTabSub();
    });
    // A plain hall leaves the music alone, here as well as in Close.
    if (!m_look.isPlain) AudioManager::m_pThis->PlayBackground(Feast, true);
    _changeTab(s_tab);
    _updateStorageMode();
    ShowSkipCheck(*this, m_look.skipCheck);
    Visible("#HeroRecruiTjBtn", IsTapjoyFlag() && g_bTapJoy);
}

// The altar's news stay while the player has coins for a draw. The hall's music plays on while another screen covers
// the hall, and ends when the player leaves.
void HeroRecruitHall::Close(bool animated) {
    if (!IsShow()) return;
    auto* pools = my<Player_HeroPools>();
    // One draw from the limited pool is the measure, whichever pool is open.
    const bool canDraw = HeroDraws::PriceOf(Recruit_Limited, 1).CanPay();
    if (pools->IsHeroRecruitLimitBuild() && !canDraw) pools->SetIsHeroRecruitLimitBuild(0);
    BaseFrame::Close(animated);
    // Asked only after the base has closed the frame: an index of -1 then means that it has left
    // the manager's list, and not merely been covered.
    const bool hasLeft = FrameManager::m_pThis->GetFrameIndex(this) == -1;
    // The scene's music returns only in the home city.
    if (!m_look.isPlain && hasLeft && GameLogic::m_pThis->GetState() == State_HomeCity)
        AudioManager::m_pThis->PlaySceneSkinBackground();
}

// Refreshes a hall that comes back into view. The skip mark is shared by all screens that use the
// box, so it may have changed meanwhile. The base's answer is passed on untouched.
bool HeroRecruitHall::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame::RiseToTop(above, popped);
    if (!IsShow()) return rises;
    _updateTabSub();
    ShowSkipCheck(*this, m_look.skipCheck);
    return rises;
}

// ---- the pools

bool HeroRecruitHall::_offers(E_HeroFrameRecruitNewTab pool) const {
    // Clips have a row in the table but no tab by default; a hall that wants one overrides this.
    return pool != Recruit_Clips && std::ranges::find(Tabs, pool, &PoolTab::pool)->isOpen();
}

// Rebuilds the rows only when the set of open pools changes and otherwise refreshes them in place.
// If the limited pool closes, for instance, the remaining rows are built and bound again.
void HeroRecruitHall::_updateTab() {
    auto* list = Get<D_ListBox>("#TabListBox");
    std::vector<const PoolTab*> open;
    for (const PoolTab& tab : Tabs)
        if (_offers(tab.pool)) open.push_back(&tab);
    // The pointers lead into the static table, so comparing them compares the pools and their
    // order. The count also catches a list that no longer has its rows.
    if (open != m_tabs || list->Count() != int(open.size())) {
        list->Build(int(open.size()));
        for (size_t row = 0; row < open.size(); ++row) _bindTab(*list, int(row), open[row]->pool);
        m_tabs = open;
    }
    for (size_t row = 0; row < open.size(); ++row) {
        auto& cell = *list->Data(int(row))->Get<D_Canvas>("ItemCanvas");
        const PoolTab& tab = *open[row];
        cell.Image("Img", tab.icon());
        tab.title ? cell.Text("GainsLabel", tab.title()) : cell.TextId("GainsLabel", tab.name);
        cell.Visible("BkSelImg", tab.pool == s_tab);
        HeroDraws::ShowPrivilege(cell, tab.pool == Recruit_Credit);
        _fillTab(cell, tab.pool);
    }
}

// The row keeps the pool it was bound to, which is why _updateTab must bind again after every
// rebuild.
void HeroRecruitHall::_bindTab(D_ListBox& list, int row, E_HeroFrameRecruitNewTab tab) {
    list.Data(row)->Get("ItemCanvas")->SetTouchEnable(true);
    list.Data(row)->Click("ItemCanvas", [=, this, &list] {
        const bool hasEnded = _isTimed() && _timeLeft() <= 0;  // the hall is about to leave the pool by itself
        // No change of pool while a draw is under way.
        if (list.IsClicked() && !hasEnded && !my<Player_HeroRecruit>()->IsRecruiting()) _changeTab(tab);
    });
}

// Moves to the first open tab if the chosen pool has closed. _changeTab runs even if the pool
// stays the same, so that its page is refreshed. The guide must not be disturbed by this.
void HeroRecruitHall::InitTabAndMenu() {
    if (!IsShow() || StepManager::m_pThis->IsGuide()) return;
    _updateTab();
    const bool isOpen = std::ranges::any_of(m_tabs, [](const PoolTab* tab) { return tab->pool == s_tab; });
    // Taking the front needs at least one open tab; in the table, the credit pool is open at any
    // time.
    _changeTab(isOpen ? s_tab : m_tabs.front()->pool);
}

// Any pool but the infinite one gets the limited pool's time, so the result means something only
// if _isTimed() holds.
float HeroRecruitHall::_timeLeft() {
    return s_tab == Recruit_Infinite ? my<Player_HeroInfinite>()->GetHeroInfiniteTime()
                                     : my<Player_HeroPools>()->GetHeroLimitTime();
}

void HeroRecruitHall::_leaveClosedPool() {
    // Credit is a pool that can't close. Only the choice changes here; tabs and page must be
    // redrawn by the caller.
    s_tab = Recruit_Credit;
    ShowMsg(Phrase::HasEnded);
}

// ---- heroes or cards

std::string HeroRecruitHall::_option(u8 method) const { return FormatText(m_look.option, {method + 1}); }

// Any method but 0 counts as 1, which in a layout with "OptImg%d" marks OptImg2. The chosen option
// takes no touch, so it can't be chosen twice.
void HeroRecruitHall::_updateStorageMode() {
    for (u8 method : {0, 1}) {
        const bool isChosen = method == (g_ScreenMarks.heroMethod ? 1 : 0);
        auto* option = Get<D_Canvas>(_option(method));
        option->SetTouchEnable(!isChosen);
        for (const char* mark : {"Chk", "chk", "light"})  // each hall has its own
            if (D_Control* shown = option->GetControl(mark)) shown->setVisible(isChosen);
    }
}

// 0 stands for heroes, 1 for cards. Saves and tells the player, but updates no control.
void HeroRecruitHall::KeepMethod(u8 method) {
    constexpr int AsHeroes = 34471, AsCards = 34466;
    g_ScreenMarks.heroMethod = method;
    SaveLocalFile();
    ShowMsg(method ? AsCards : AsHeroes);
}

void HeroRecruitHall::_chooseMethod(u8 method) {
    constexpr u16 Chosen = 675, ChosenSound = 1075;
    // Stored first, because _updateStorageMode reads the saved mark and not the argument.
    KeepMethod(method);
    _updateStorageMode();
    _updateTabSub();
    if (m_look.isPlain) return;
    // Both effects are stopped so that only the chosen option keeps one.
    for (u8 option : {0, 1}) _stopUIEffect(_option(option));
    _playUIEffect(Chosen, _option(method));
    AudioManager::m_pThis->PlayEffect(ChosenSound);
}

// ---- heroes for a video

void HeroRecruitHall::_refreshAdsState() {
    // The video is offered in the credit pool alone, and only while the player's data allow it.
    const bool offers = s_tab == Recruit_Credit && my<Player_HeroRecruit>()->IsAdsHeroNumFlag();
    Visible(m_look.video, offers);
    Enable(m_look.video, offers);
}

void HeroRecruitHall::_adsBtnFunc() {
    if (!HeroDraws::HasRoom(Recruit_Credit, 1, this)) return;
    // Switched off before the video screen opens, so a second press can't ask for another one. The
    // callback then sets the button by the state of that moment.
    Enable(m_look.video, false);
    VideoLoadingFrame::m_pThis->showAdsLoadFrame(HeroVideo, [this] { _refreshAdsState(); });
}

// ---- the box that skips the reveal

void HeroRecruitHall::BindSkipCheck(D_Paths& screen, const char* box) {
    // The handler keeps the pointer `box` and not a copy of the text, so the string must live as
    // long as the screen; a literal does.
    screen.Click(box, [&screen, box] {
        g_ScreenMarks.heroSkip = !g_ScreenMarks.heroSkip;
        SaveLocalFile();
        ShowSkipCheck(screen, box);
    });
}

void HeroRecruitHall::ShowSkipCheck(D_Paths& screen, const char* box) {
    // The tick is a child of the box: "RightBottomNodes.CheckBtn" leads to
    // "RightBottomNodes.CheckBtn.Chk".
    screen.Visible(box + std::string(".Chk"), g_ScreenMarks.heroSkip);
}
