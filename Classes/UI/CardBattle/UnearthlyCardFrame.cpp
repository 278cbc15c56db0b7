/*
 * Lists the cards of one tab in a scroll view, the owned ones above and the missing ones in grey
 * below. Opening the frame, tapping another tab and the UnearthlyChanged event lead to _setTab,
 * which collects the cards, lays out the rows and lets _bindItem fill the cells in use. m_shown
 * holds the cards in the order of the cells, and the arrows of the card page walk through it, so
 * list and cells must be rebuilt together.
 */
#include "Classes/UI/CardBattle/UnearthlyCardFrame.h"

#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "Classes/UI/CardBattle/UnearthlyInfoFrame.h"
#include "Classes/UI/CardBattle/UnearthlyMainFrame.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/PartAt.h"

constexpr const char* Items = "Main.Items";

void UnearthlyCardFrame::_initUI() {
    Click("Close", [this] {
        Close(false);
        UnearthlyMainFrame::m_pThis->Show();
    });
    ForEach("#Tab_%d", CardTab_All, CardTab_Spells, [this](D_Canvas& tab, int n) {
        tab.OnClick([this, n](D_Control*) {
            if (n != m_tab) _setTab(n);
        });
    });
}

void UnearthlyCardFrame::_setText() { Get<D_ScrollViewEx>(Items)->TextId("Tip.Label", 34836); }

void UnearthlyCardFrame::_initData() {
    Listen(UnearthlyChanged, [this] { _setTab(m_tab); });
    _setTab(CardTab_All);
}

// Places the rows below one another, with a line of text above the cards that the player lacks. A row's first card is
// in the last cell of the layout.
void UnearthlyCardFrame::_setTab(int tab) {
    constexpr size_t PerRow = 6;
    constexpr float Border = 20, Gap = 22, UnderTip = 30, OverTip = 50;
    m_tab = tab;
    CardCell::ShowTabs(*this, tab);
    const std::vector<T_Unearthly_CardData> own = CardCell::CardsOf(tab);
    std::vector<const T_UnearthlyCard*> others;
    for (const auto& [id, card] : StaticDB::GetUnearthlyCards())
        if (CardCell::IsInTab(card, tab) && !Player_Unearthly::m_pThis->GetCard(id)) others.push_back(&card);
    // The highest quality comes first; cards of equal quality keep the order of the table, because
    // the sort is stable.
    std::ranges::stable_sort(others, std::ranges::greater(), &T_UnearthlyCard::Quality);
    m_shown.clear();
    for (const T_Unearthly_CardData& card : own) m_shown.push_back(card.card);
    // The first missing card is therefore at index own.size(), which the lower rows count on.
    m_shown.insert(m_shown.end(), others.begin(), others.end());

    auto* view = Get<D_ScrollViewEx>(Items);
    // Rows stay in the view when the tab changes, so a short list would otherwise show leftovers
    // of a longer one.
    for (D_Control* control : view->GetContent()->GetControls()) control->setVisible(false);
    const float scale = D_UI::m_pThis->GetFixedScale();
    // Each group is rounded up to whole rows: 8 owned and 7 missing cards give (8 + 5) / 6 = 2 and
    // (7 + 5) / 6 = 2, so 4 rows.
    const size_t ownRows = (own.size() + PerRow - 1) / PerRow, rows = ownRows + (others.size() + PerRow - 1) / PerRow;
    D_Control* tip = view->Get("Tip");
    const float height = float(_row(0)._height()), ownStep = height + Gap * scale,
                line = others.empty() ? 0 : float(tip->_height()) + (UnderTip + OverTip) * scale;
    // Positions count from the bottom, so y starts at the full height and sinks row by row, until
    // only the border is left.
    float y = Border * scale + line + float(ownRows) * ownStep + float(rows - ownRows) * height;
    view->setContentSize({view->getContentSize().width, y});
    for (size_t n = 0; n < rows; ++n) {
        if (n == ownRows) {
            y -= line;
            tip->setPositionY(y + UnderTip * scale);
            tip->setVisible(true);
        }
        D_Canvas& row = _row(n);
        row.setPositionY(y -= n < ownRows ? ownStep : height);
        row.setVisible(true);
        const size_t first = n < ownRows ? n * PerRow : own.size() + (n - ownRows) * PerRow;
        // An owned row ends at own.size(), so missing cards don't run into it: with 8 owned cards
        // the second row shows cards 6 and 7 and hides four cells.
        const size_t end = n < ownRows ? own.size() : m_shown.size();
        for (size_t i = 0; i < PerRow; ++i) {
            auto& cell = *PartAt<D_Canvas>(&row, PerRow - 1 - i);
            cell.setVisible(first + i < end);
            if (first + i < end) _bindItem(cell, *m_shown[first + i], n < ownRows ? &own[first + i] : nullptr);
        }
    }
}

D_Canvas& UnearthlyCardFrame::_row(size_t n) {
    auto* view = Get<D_ScrollViewEx>(Items);
    const std::string name = FormatText("R_%d", {n});
    // Rows are cloned from R_0 when first needed and found by name afterwards.
    D_Control* row = view->GetControl(name);
    if (!row) {
        row = view->Get("R_0")->Clone();
        view->GetContent()->Append(row, name);
    }
    return static_cast<D_Canvas&>(*row);
}

void UnearthlyCardFrame::_bindItem(D_Canvas& cell, const T_UnearthlyCard& card, const T_Unearthly_CardData* own) {
    // A cell serves different cards over time, so the click handler reads the ID from the tag when
    // it is tapped.
    cell.setTag(card.ID);
    cell.OnClick([this](D_Control* cell) {
        SetPopFrame(UnearthlyInfoFrame::m_pThis);
        UnearthlyInfoFrame::m_pThis->Show(u16(cell->getTag()));
    });
    CardCell::Fill(cell, card);
    CardCell::SetGrey(cell, !own);
    cell.Visible({{"Lvl", own}, {"LImg", own}, {"B", own}});
    if (!own) return;
    CardCell::ShowLevel(cell, *own);
    CardCell::ShowProgress(*cell.Get<D_Canvas>("B"), *own, "Label");
}
