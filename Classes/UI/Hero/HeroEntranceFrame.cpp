/*
 * Hosts the hero pages beside a column of tabs, embedding one page at a time. Show stores the
 * wished tab and training page, _initData offers the tabs that are open, and the tab list calls
 * _showTab, which sets up the plus button and embeds the page. Pages are looked up through
 * HostPage by tab or training page, so this code needs no knowledge of their classes. m_train
 * keeps the training page asked for, m_shownTrain the one in view.
 */
#include "Classes/UI/Hero/HeroEntranceFrame.h"

#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "Classes/UI/Relics/HolyLotteryFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

namespace {

struct Tab {
    HeroEntranceTab id;
    bool (*isOpen)();
    int plusText = 0;  // text of the button "+"; 0: no button
    void (*plus)() = nullptr;
};

bool isOpen(GameFeatureType feature) { return Player_Power::m_pThis->IsFeatureOpen(feature); }

bool hasBuilding(u16 baseId) { return my<Player_Building>()->IsBuilt(baseId); }

// Tabs are offered in this order. The conditions are asked whenever _initData runs, so a newly
// opened feature appears the next time.
constexpr Tab Tabs[] = {
    {Entrance_Heroes, [] { return true; }, 2428, [] { HeroNewPreferenceFrame::m_pThis->Show(0, true); }},
    {Entrance_Relics, [] { return isOpen(Feature_Relics); }, 175102, [] { HolyLotteryFrame::m_pThis->Show(); }},
    {Entrance_Pets, [] { return hasBuilding(Base_PetHouse); }, 113118,
     [] { HeroNewPetAdditionFrame::m_pThis->Show(HeroNewPetAdditionFrame::Tab_Album); }},
    {Entrance_SoulArms, [] { return hasBuilding(Base_Armoury); }},
    {Entrance_Fate, [] { return isOpen(Feature_Fates); }},
    {Entrance_Training, [] { return true; }},
};

// The result is dereferenced unchecked, so each id passed here needs a row in Tabs.
const Tab& find(HeroEntranceTab id) { return *std::ranges::find(Tabs, id, &Tab::id); }

bool hasNews(HeroEntranceTab tab) {
    // A page may be unregistered or have no hasNews; both count as no news.
    const auto tells = [](const auto* page) { return page && page->hasNews && page->hasNews(); };
    if (tells(HostPage<HeroEntranceTab>::Find(tab))) return true;
    // The training tab also speaks for its three inner pages, which are registered under TrainTab.
    return tab == Entrance_Training &&
           std::ranges::any_of(std::array{Train_Heroes, Train_PetEggs, Train_Soldiers},
                               [&](TrainTab page) { return tells(HostPage<TrainTab>::Find(page)); });
}

template <class Place>
BaseSubFrame* pageOf(Place place) {
    const HostPage<Place>* page = HostPage<Place>::Find(place);
    return page ? page->Get() : nullptr;
}

}  // namespace

void HeroEntranceFrame::Show(HeroEntranceTab tab, TrainTab page) {
    m_tab = tab;
    // Without the hero training feature, any page but the soldiers' falls back to Train_Soldiers.
    m_train = m_shownTrain =
        page == Train_Soldiers || Player_Power::m_pThis->IsFeatureOpen(Feature_HeroTraining) ? page : Train_Soldiers;
    _enter();
}

void HeroEntranceFrame::_initUI() {
    Click("#ButtonPlus", &HeroEntranceFrame::_plus);
    m_tabs.Bind(
        *this, [this](int tab, bool again) { _showTab(HeroEntranceTab(tab), again); },
        [](D_Canvas& cell, int tab, bool isCurrent) {
            // The current tab shows no red tip, since its page is already in view.
            cell.Visible("CanvasRedTip", !isCurrent && hasNews(HeroEntranceTab(tab)));
        });
}

void HeroEntranceFrame::_initData() {
    // Drops a page that ShowTrain may have picked earlier.
    m_shownTrain = m_train;
    std::vector<int> tabs;
    for (const Tab& tab : Tabs)
        if (tab.isOpen()) tabs.push_back(tab.id);
    m_tabs.Offer(std::move(tabs), m_tab);
    Listen(SecondPassed, [this] { m_tabs.RefreshNews(); });  // a hero's training ends by itself
    Listen(HeroListChanged, [this] {
        if (IsShow()) m_tabs.Refresh();
    });
}

// ---- the page beside the tabs

void HeroEntranceFrame::_showTab(HeroEntranceTab id, bool refresh) {
    m_tab = id;
    // Choosing the tab anew returns to the page asked for; a refresh keeps the one ShowTrain
    // picked.
    if (!refresh) m_shownTrain = m_train;
    const Tab& tab = find(m_tab);
    Visible("#ButtonPlus", tab.plus);
    if (tab.plus) {
        TextId("#ButtonPlus.LabelName", tab.plusText);
        // The layout holds one icon per tab, matched by tag, so the tags must equal the
        // HeroEntranceTab values.
        for (D_Control* icon : Get<D_Canvas>("#ButtonPlus.CanvasImages")->GetControls())
            icon->setVisible(icon->getTag() == m_tab);
    }
    _embed(m_tab == Entrance_Training ? pageOf(m_shownTrain) : pageOf(m_tab), refresh);
}

void HeroEntranceFrame::_embed(BaseSubFrame* page, bool refresh) { m_page.Show(this, "CanvasSubFrame", page, refresh); }

void HeroEntranceFrame::ShowTrain(TrainTab page) {
    // Unlike Show, this leaves the current page in place when the feature is closed.
    if (page != Train_Soldiers && !Player_Power::m_pThis->CheckFeatureOpen(Feature_HeroTraining)) return;
    m_shownTrain = page;
    _embed(pageOf(page), true);
}

void HeroEntranceFrame::_plus() {
    if (const Tab& tab = find(m_tab); tab.plus) tab.plus();
}

D_Control* HeroEntranceFrame::GetGuideCanvas(int tab) { return m_tabs.GetRow(tab); }
