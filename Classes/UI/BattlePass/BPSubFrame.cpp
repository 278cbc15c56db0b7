/*
 * Holds the tabs of the season pass and shows one page at a time inside its own canvas. A tap goes
 * through _clickTab and a choice by code through Sel; both set m_tab and let _embed close the
 * other pages before it shows the new one. Refresh updates the marks on the tabs and then the page
 * that m_tab names.
 */
#include "Classes/UI/BattlePass/BPSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/NetCenter/BattlePassHandler.h"
#include "Classes/UI/BattlePass/BPRewardFrame.h"
#include "Classes/UI/BattlePass/BPShopFrame.h"
#include "Classes/UI/BattlePass/BPTaskFrame.h"
#include "Classes/UI/Common/TabPictures.h"
#include "engine/Action.h"

using namespace engine;

static BaseSubFrame* pageOf(E_BPSubShowType tab) {
    switch (tab) {
        case BPTab_Rewards:
            return BPRewardFrame::m_pThis;
        case BPTab_Tasks:
            return BPTaskFrame::m_pThis;
        case BPTab_Shop:
            return BPShopFrame::m_pThis;
        default:
            return nullptr;
    }
}

template <bool On>
void BPSubFrame::_lightTab(D_Canvas& cell, E_BPSubShowType) {
    constexpr TabNames Names{{255, 251, 226}, {127, 87, 59}, true};
    cell.Visible("ImageSelected", On);
    if (D_Control* normal = cell.GetControl("ImageNormal")) normal->setVisible(!On);
    Names(cell, On);
}

void BPSubFrame::_initUI() {
    Click("#ButtonClose", [this] { Close(false); });
    m_tabs.OnClick(this, &BPSubFrame::_clickTab);
    m_tabs.OnUpdate(this, &BPSubFrame::_updateTab);
    m_tabs.OnHighlight(this, &BPSubFrame::_lightTab<true>, &BPSubFrame::_lightTab<false>);
    m_tabs.Bind(this, "CanvasLeft.ListBoxTabs", &BPSubFrame::_fillTab);
}

// The shop gets its tab only if it is open at this moment; Refresh does not add or remove tabs.
void BPSubFrame::_initData() {
    Visible("CanvasLvUp", false);  // closing the pass ends the banner's second
    std::vector<E_BPSubShowType> tabs{BPTab_Rewards, BPTab_Tasks};
    if (Player_BattlePass::m_pThis->IsBPShopOpen()) tabs.push_back(BPTab_Shop);
    m_tab = tabs.front();
    m_tabs.BindAndSelect(std::move(tabs), 0);
}

void BPSubFrame::Show() {
    // Has to come first, because Refresh returns at once while the frame is hidden.
    BaseFrame::Show();
    Refresh();
}

void BPSubFrame::Refresh() {
    if (!IsShow()) return;
    for (int i = 0; i < m_tabs.Count(); ++i) m_tabs.UpdateItemCell(m_tabs.GetCellByIndex(i));
    if (BaseSubFrame* page = pageOf(m_tab)) page->Refresh();
}

void BPSubFrame::Sel(E_BPSubShowType tab) {
    const auto& tabs = m_tabs.GetItems();
    // A tab's value is not its position: the shop has the value 3 but stands at index 2. A tab
    // that is not listed gives -1.
    const auto found = std::ranges::find(tabs, tab);
    if (IsShow()) m_tabs.HighlightItemCell(found == tabs.end() ? -1 : int(found - tabs.begin()));
    // Choosing the present tab again does not embed its page a second time.
    if (std::exchange(m_tab, tab) != tab && IsShow()) _embed(pageOf(tab));
}

// ---- tabs

void BPSubFrame::_fillTab(D_Canvas& cell, E_BPSubShowType tab) {
    cell.TextId("Label", tab == BPTab_Rewards ? 127004 : tab == BPTab_Tasks ? 133011 : Phrase::Exchange);
    _lightTab<false>(cell, tab);
}

void BPSubFrame::_updateTab(D_Canvas& cell, E_BPSubShowType tab) {
    auto* player = Player_BattlePass::m_pThis.get();
    // Rewards are marked while the level reached is above freeLevel: level 7 with freeLevel 5
    // shows the mark, with 7 it does not. The shop has no mark.
    const bool hasLevel = player->GetBPProgress().level > player->GetBPInfo().freeLevel;
    cell.Visible("ImageRed", tab == BPTab_Rewards ? hasLevel : tab == BPTab_Tasks && player->GetBPTaskCompleteNotGet());
}

bool BPSubFrame::_clickTab(E_BPSubShowType tab) {
    m_tab = tab;
    _embed(pageOf(tab));
    return true;
}

// A null page closes all three and shows none. Closing BPTaskFrame also sets it back to its first
// tab.
void BPSubFrame::_embed(BaseSubFrame* page) {
    for (E_BPSubShowType tab : {BPTab_Rewards, BPTab_Tasks, BPTab_Shop})
        if (BaseSubFrame* other = pageOf(tab); other != page) other->Close(true);
    if (!page) return;
    // Comes before Refresh, since a page such as BPTaskFrame ignores Refresh until it is shown.
    page->ShowTo(this, "CanvasSubFrame");
    page->Refresh();
}

// ---- a new level

void BPSubFrame::BPLvUpEffect() {
    if (!IsShow()) return;
    D_Control* banner = Get("CanvasLvUp");
    // Drops the hiding still due from an earlier level. Without this, a level gained 0.6 seconds
    // after another would lose its banner after 0.4 seconds.
    banner->stopAllActions();
    TextId("CanvasLvUp.LabelLvUp", 128054, Player_BattlePass::m_pThis->GetBPProgress().level);
    banner->setVisible(true);
    banner->runAction(act::sequence({act::delay(1), act::hide()}));
}
