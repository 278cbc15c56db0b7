/*
 * Shows the alliance banners in two lists, those with a Cash below 1 apart from the rest, and
 * returns the ID of the one clicked. Show fills both lists from the static table and highlights
 * the given banner; a click in _fill stores the ID in m_returnValue and closes the window.
 */
#include "Classes/UI/Alliance/ConsortiaNewFlagsFrame.h"

#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"

void ConsortiaNewFlagsFrame::_initUI() {
    m_priced.Bind(this, "#ListBox", &ConsortiaNewFlagsFrame::_fill);
    m_free.Bind(this, "#ListBoxFree", &ConsortiaNewFlagsFrame::_fill);
    for (auto* list : {m_priced.GetListBox(), m_free.GetListBox()}) list->SetScrollEnabled(false);
}

// Mirrored layouts don't reach into views that scroll.
void ConsortiaNewFlagsFrame::_setText() {
    auto* view = Get<D_ScrollViewEx>("CanvasMain.ScrollView");
    for (const char* title : {"T1", "T2"})
        if (auto* label = dynamic_cast<D_Label*>(view->GetControl(title)))
            label->SetHorizontalAlignment(IsArial() ? Text_Right : Text_Left);
    // Sorting the current places first makes a repeated call give the same result. Places 10, 110
    // and 210 go to the cells in this order, or as 210, 110 and 10 when IsArial() holds.
    for (auto* list : {m_priced.GetListBox(), m_free.GetListBox()}) {
        const auto& cells = list->GetTemplate()->GetControls();
        std::vector<float> places;
        for (D_Control* cell : cells) places.push_back(cell->getPositionX());
        std::ranges::sort(places);
        if (IsArial()) std::ranges::reverse(places);
        for (size_t i = 0; i < cells.size(); ++i) cells[i]->setPositionX(places[i]);
    }
}

void ConsortiaNewFlagsFrame::Show(int banner, bool animated) {
    FormBase2::Show(animated);
    const bool isFirst = !m_priced.Count() && !m_free.Count();
    // Without a valid banner a later call keeps the earlier return value.
    if (banner >= 1 || isFirst) m_returnValue = banner;
    std::vector<Banner> priced, free;
    // The lists and click handlers keep addresses of table entries, so these must stay in place.
    for (const T_CorpsBannerInfo& banner : StaticDB::GetCorpsBanners())
        (banner.Cash < 1 ? free : priced).push_back(&banner);
    m_priced.BindItemDatas(priced);
    m_free.BindItemDatas(free);
    for (auto* list : {m_priced.GetListBox(), m_free.GetListBox()}) list->CallOnFrame();
    _highlight(m_priced, banner);
    _highlight(m_free, banner);
    auto* view = Get<D_ScrollViewEx>("CanvasMain.ScrollView");
    view->AdjustViewOffset({0, float(int(view->getViewSize().height) - int(view->getContentSize().height))});
}

void ConsortiaNewFlagsFrame::_highlight(D_ListBox_Binder<Banner>& list, int banner) {
    const auto& banners = list.GetItems();
    const auto found = std::ranges::find(banners, banner, &T_CorpsBannerInfo::ID);
    // A banner that is in the other list gives -1 here, so no stale highlight stays behind.
    list.HighlightItemCell(found == banners.end() ? -1 : int(found - banners.begin()));
}

void ConsortiaNewFlagsFrame::_fill(D_Canvas& cell, Banner banner) {
    ShowBanner(cell, "Image", banner->ID);
    cell.OnClick(
        [this, banner](D_Control* clicked) {
            if (clicked->IsMoved()) return;  // a drag scrolls the view around the lists
            m_returnValue = banner->ID;
            Close(true);
        },
        Audio_Click);
}
