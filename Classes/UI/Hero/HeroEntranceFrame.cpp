#include "Classes/UI/Hero/HeroEntranceFrame.h"

#include "Classes/Logic/AudioManager.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Net/NetCenter/GiftHandler.h"
#include "Classes/UI/Hero/HeroNewPreferenceFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HolyRelic/HolyLotteryFrame.h"
#include "Classes/UI/Pet/HeroNewPetAdditionFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr GameFeatureType HeroTraining{99};

namespace {

struct Tab {
    HeroEntranceTab id;
    bool (*isOpen)();
    int plusText = 0;  // of the button "+"; 0: there is none
    void (*plus)() = nullptr;
};

bool isOpen(int feature) { return Player_Power::m_pThis->IsFeatureOpen(GameFeatureType(feature)); }

bool hasBuilding(u16 baseId) { return GetMainPlayer()->IsBuilt(baseId); }

constexpr Tab Tabs[] = {
    {Entrance_Heroes, [] { return true; }, 2428, [] { HeroNewPreferenceFrame::m_pThis->Show(0, true); }},
    {Entrance_Relics, [] { return isOpen(24); }, 175102, [] { HolyLotteryFrame::m_pThis->Show(); }},
    {Entrance_Pets, [] { return hasBuilding(77); }, 113118, [] { HeroNewPetAdditionFrame::m_pThis->Show(1); }},
    {Entrance_SoulArms, [] { return hasBuilding(78); }},
    {Entrance_Fate, [] { return isOpen(3); }},
    {Entrance_Training, [] { return true; }},
};

const Tab& find(HeroEntranceTab id) { return *std::ranges::find(Tabs, id, &Tab::id); }

bool hasPage(HeroEntranceTab tab) {
    if (tab != Entrance_Training) return HostPage<HeroEntranceTab>::Find(tab);
    return std::ranges::any_of(std::array{Train_Heroes, Train_PetEggs, Train_Soldiers}, HostPage<TrainTab>::Find);
}

template <class Place>
BaseSubFrame* pageOf(Place place) {
    const HostPage<Place>* page = HostPage<Place>::Find(place);
    return page ? page->Get() : nullptr;
}

}  // namespace

void HeroEntranceFrame::Show(HeroEntranceTab tab, TrainTab page) {
    m_tab = tab;
    m_train = page == Train_Soldiers || Player_Power::m_pThis->IsFeatureOpen(HeroTraining) ? page : Train_Soldiers;
    m_page.Close();
    if (IsShow())
        _initData();
    else
        BaseFrame::Show();
    RequestTriggerGiftLack(0, Lack_Heroes);
}

void HeroEntranceFrame::_initUI() {
    BaseFrame::_initUI();
    Click("#ButtonClose", [this] { Close(false); });
    Click("#ButtonPlus", &HeroEntranceFrame::_plus);
    m_tabs.OnClick(this, &HeroEntranceFrame::_clickTab);
    m_tabs.OnUpdate(this, &HeroEntranceFrame::_updateTab);
    m_tabs.OnHighlight(this, &HeroEntranceFrame::_selectTab, &HeroEntranceFrame::_leaveTab);
    m_tabs.Bind(this, "CanvasLeft.ListBoxTabs", &HeroEntranceFrame::_fillTab);
}

void HeroEntranceFrame::_initData() {
    BaseFrame::_initData();
    std::vector<HeroEntranceTab> tabs;
    for (const Tab& tab : Tabs)
        if (hasPage(tab.id) && tab.isOpen()) tabs.push_back(tab.id);
    auto current = std::ranges::find(tabs, m_tab);
    if (current == tabs.end()) current = tabs.begin();
    m_tab = *current;
    const int index = int(current - tabs.begin());
    m_tabs.BindAndSelect(std::move(tabs), index);
    Listen(4298, &HeroEntranceFrame::_refresh);
}

void HeroEntranceFrame::_refresh() {
    if (IsShow()) m_tabs.RefreshByBindedDatas(true, 1, true);
}

// ---- the tabs

void HeroEntranceFrame::_fillTab(D_Canvas& cell, HeroEntranceTab tab) {
    cell.TextId("Label1", tab);
    cell.TextId("Label2", tab);
    _leaveTab(cell, tab);
}

void HeroEntranceFrame::_updateTab(D_Canvas& cell, HeroEntranceTab tab) {
    const HostPage<HeroEntranceTab>* page = HostPage<HeroEntranceTab>::Find(tab);
    bool hasNews = page && page->hasNews && page->hasNews();
    for (TrainTab train : {Train_Heroes, Train_PetEggs, Train_Soldiers}) {
        const HostPage<TrainTab>* training = tab == Entrance_Training ? HostPage<TrainTab>::Find(train) : nullptr;
        hasNews |= training && training->hasNews && training->hasNews();
    }
    cell.Visible("CanvasRedTip", hasNews && !cell.GetControl("ImageSelected")->isVisible());
}

bool HeroEntranceFrame::_clickTab(HeroEntranceTab tab) {
    AudioManager::m_pThis->PlayEffect(158);
    _showTab(tab);
    return true;
}

void HeroEntranceFrame::_selectTab(D_Canvas& cell, HeroEntranceTab) {
    cell.Visible({{"ImageSelected", true}, {"Label1", true}, {"Label2", false}});
    for (int i = 0; i < m_tabs.Count(); ++i) m_tabs.UpdateItemCell(m_tabs.GetCellByIndex(i));
}

void HeroEntranceFrame::_leaveTab(D_Canvas& cell, HeroEntranceTab) {
    cell.Visible({{"ImageSelected", false}, {"Label1", false}, {"Label2", true}});
}

// ---- the page beside them

void HeroEntranceFrame::_showTab(HeroEntranceTab tab) {
    const bool isCurrent = std::exchange(m_tab, tab) == tab;
    _showCurSubFrame(isCurrent);
}

void HeroEntranceFrame::_showCurSubFrame(bool refresh) {
    const Tab& tab = find(m_tab);
    Visible("#ButtonPlus", tab.plus);
    if (tab.plus) {
        TextId("#ButtonPlus.LabelName", tab.plusText);
        for (D_Control* icon : Get<D_Canvas>("#ButtonPlus.CanvasImages")->GetControls())
            icon->setVisible(icon->getTag() == m_tab);
    }
    _embed(m_tab == Entrance_Training ? pageOf(m_train) : pageOf(m_tab), refresh);
}

void HeroEntranceFrame::_embed(BaseSubFrame* page, bool refresh) { m_page.Show(this, "CanvasSubFrame", page, refresh); }

void HeroEntranceFrame::ShowTrain(TrainTab page) {
    if (page == Train_Soldiers || Player_Power::m_pThis->CheckFeatureOpen(HeroTraining)) _embed(pageOf(page), true);
}

void HeroEntranceFrame::_plus() {
    if (const Tab& tab = find(m_tab); tab.plus) tab.plus();
}

// ---- for guides

D_Control* HeroEntranceFrame::GetGuideCanvas(int row) {
    const D_ListBox* list = m_tabs.GetListBox();
    return list && row >= 0 && row < list->Count() ? list->Data(row) : nullptr;
}

void HeroEntranceFrame::GuideShow(HeroEntranceTab tab) {
    if (IsShow() && std::ranges::count(Tabs, tab, &Tab::id)) _showTab(tab);
}
