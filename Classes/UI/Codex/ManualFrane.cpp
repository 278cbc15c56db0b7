/*
 * Opens the codex on a tab and puts that tab's page into the frame. Both public ways of opening go
 * through _open, which stores the tab, focus and sub-tab before the frame is shown or filled anew.
 * _initData then offers the tabs, and the column's callback _showPage looks up the HostPage of the
 * chosen tab and hosts it. The exchange tabs for chips form a set of their own, apart from the
 * codex's tabs.
 */
#include "Classes/UI/Codex/ManualFrane.h"

#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"
#include "localdata/UserSettings.h"

using Page = HostPage<ManualTab>;

static std::vector<int> tabsOf(bool isExchange, bool limited) {
    if (isExchange) return {Manual_Chips, Manual_ChipHeroes};
    if (limited) return {Manual_Heroes, Manual_TalentRunes, Manual_SoulArms};
    return {Manual_Heroes, Manual_HeroSkins, Manual_TalentRunes, Manual_PetTalents,
            Manual_Relics, Manual_SoulArms,  Manual_BuildSkins};
}

static bool isExchange(int tab) { return tab == Manual_Chips || tab == Manual_ChipHeroes; }

// The result of Find is used unchecked, so each tab in tabsOf needs a registered HostPage. A page
// without a hasNews function has no news.
static bool hasNews(int tab) {
    const Page* page = Page::Find(ManualTab(tab));
    return page->hasNews && page->hasNews();
}

void ManualFrane::Show(int tab, int focus, bool limited, int subTab) {
    const std::vector<int> tabs = tabsOf(false, limited);
    m_limited = limited;
    // Used when the wanted tab is not offered: with limited set, Manual_Relics gives way to the
    // first of the three tabs with news, or to Manual_Heroes if none has any.
    const auto news = std::ranges::find_if(tabs, hasNews);
    const bool isOffered = std::ranges::count(tabs, tab);
    _open(isOffered ? tab : news == tabs.end() ? tabs.front() : *news, focus, subTab);
}

void ManualFrane::ShowClipExchange(int tab, int focus) { _open(tab, focus, m_subTab); }

void ManualFrane::_open(int tab, int focus, int subTab) {
    m_tab = tab;
    m_focus = focus;
    m_subTab = subTab;
    m_page.Close();
    IsShow() ? _fillAnew() : Show();
}

void ManualFrane::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    m_tabs.Bind(
        *this, [this](int tab, bool again) { _showPage(tab, again); },
        [](D_Canvas& cell, int tab, bool isCurrent) { cell.Visible("CanvasRedTip", !isCurrent && hasNews(tab)); });
    for (int mode : {0, 1})
        Click(
            FormatText("#OptCanvas.OptImg%d", {mode + 1}),
            [this, mode] {
                HeroRecruitHall::KeepMethod(u8(mode));
                _updateStorageMode();
            },
            Audio_None);
}

void ManualFrane::_initData() {
    constexpr int Codex = 946018, ForChips = 930032;
    if (GetControl("LabelTitle")) TextId("LabelTitle", isExchange(m_tab) ? ForChips : Codex);
    m_tabs.Offer(tabsOf(isExchange(m_tab), m_limited), m_tab);
    Visible("#OptCanvas", isExchange(m_tab));
    _updateStorageMode();
}

void ManualFrane::_showPage(int tab, bool again) {
    m_tab = tab;
    if (!again) Visible("#OptCanvas", tab == Manual_Chips);  // at first both tabs for chips have it
    m_page.Show(this, "CanvasSubFrame", Page::Find(ManualTab(tab))->Get(), again);
    // Cleared after the page is shown, so that it can still read them, while a tab chosen later
    // finds -1.
    m_focus = m_subTab = -1;
}

// Shows whether new heroes come as heroes or as cards.
void ManualFrane::_updateStorageMode() {
    for (int mode : {0, 1}) {
        auto* option = Get<D_Canvas>(FormatText("#OptCanvas.OptImg%d", {mode + 1}));
        const bool isChosen = g_ScreenMarks.heroMethod == mode;
        option->SetTouchEnable(!isChosen);
        option->Visible({{"Chk", isChosen}, {"ImgLine", isChosen}});
    }
}
