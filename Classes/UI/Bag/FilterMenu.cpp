#include "Classes/UI/Bag/FilterMenu.h"

void FilterMenu::Bind(D_Paths& screen, const Names& names, D_ListBox* narrowed, Draw draw, Choose choose) {
    m_screen = &screen;
    m_names = names;
    m_narrowed = narrowed;
    m_draw = std::move(draw);
    m_choose = std::move(choose);
    m_rows.OnClick(this, &FilterMenu::_click);
    m_rows.Bind(&screen, names.list, [this](D_Paths*, D_Canvas& row, int& value) { m_draw(row, value); });
    m_rows.SetIgnoreHighlightedClick(false);
    screen.Click(names.button, [this] { Open(!m_screen->Get(m_names.panel)->isVisible()); });
    m_hasMask = screen.GetControl(names.mask);
    screen.Click(
        m_hasMask ? names.mask : names.panel, [this] { Open(false); }, Audio_None);
}

// The panel hangs from its upper edge. It is as high as its rows, but at most as the layout has it.
void FilterMenu::Offer(std::vector<int> values) {
    const int first = values.empty() ? 0 : values.front();
    D_ListBox* list = m_rows.GetListBox();
    auto* panel = m_screen->Get<D_Canvas>(m_names.panel);
    if (!list || !panel) return;
    const float rows = float(list->GetTemplate()->_height() * int(values.size()));
    if (D_Control* ground = panel->GetControl("Ground")) {
        const float height = std::min(rows + 2 * list->getPositionY(), float(panel->_height()));
        ground->setContentSize({ground->getContentSize().width, height});
        ground->setPositionY(panel->_height() - height);
    }
    m_rows.BindItemDatas(values);
    Set(first);
}

void FilterMenu::Open(bool open) {
    m_screen->Visible(m_names.panel, open);
    if (m_hasMask) m_screen->Visible(m_names.mask, open);
    if (m_narrowed) m_narrowed->SetEnabled(!open);
}

bool FilterMenu::_click(int value) {
    Open(false);
    if (!m_choose(value)) return false;
    Set(value);
    return true;
}

void FilterMenu::Set(int value) {
    m_value = value;
    Open(false);
    const auto& values = m_rows.GetItems();
    m_rows.HighlightItemCell(int(std::ranges::find(values, value) - values.begin()));
    if (auto* button = m_screen->Get<D_Canvas>(m_names.button)) m_draw(*button, value);
}

void FilterMenu::Refresh() {
    for (int i = 0; i < m_rows.Count(); ++i) m_rows.UpdateItemCell(m_rows.GetCellByIndex(i));
}

void FilterMenu::ShowCount(size_t count) {
    m_screen->Text(std::string(m_names.button) + ".LabelFilterItemCount", "(%d)", count);
}
