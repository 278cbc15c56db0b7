/*
 * Runs a drop-down of values for a list that its owner fills. Bind stores the owner's callbacks
 * and must come before the rest; Offer builds a row for each value, sizes the ground behind them
 * and chooses the first value. A tap on a row closes the menu and asks the owner through m_choose,
 * and only a yes moves the mark and redraws the button. m_rows and m_values run in parallel, so an
 * index into one serves for the other.
 */
#include "Classes/UI/Bag/FilterMenu.h"

#include "uitoolkit/D_ScrollViewEx.h"

void FilterMenu::Bind(D_Paths& screen, const Names& names, D_ListBox* narrowed, Draw draw, Choose choose) {
    m_screen = &screen;
    m_names = names;
    m_narrowed = narrowed;
    m_draw = std::move(draw);
    m_choose = std::move(choose);
    screen.Click(names.button, [this] { Open(!m_screen->Get(m_names.panel)->isVisible()); });
    // Without a mask the panel itself takes the tap that closes the menu.
    screen.Click(
        screen.GetControl(names.mask) ? names.mask : names.panel, [this] { Open(false); }, Audio_None);
}

// ---- rows

static D_Canvas* cellOf(D_Canvas* row) {
    for (const char* name : {"CanvasCell1", "CanvasSel"})
        if (auto* cell = dynamic_cast<D_Canvas*>(row->GetControl(name))) return cell;
    // Rows without an inner canvas are drawn and clicked as a whole.
    return row;
}

static std::vector<D_Canvas*> rowsOf(D_ListBox& list, size_t count) {
    std::vector<D_Canvas*> rows;
    list.Build(int(count));
    for (int i = 0; i < list.Count(); ++i) rows.push_back(cellOf(list.Data(i)));
    return rows;
}

// Copies of the first cell, the first value on top.
static std::vector<D_Canvas*> rowsOf(D_ScrollViewEx& view, size_t count) {
    auto* like = view.Get<D_Canvas>("CanvasCell0");
    std::vector<D_Canvas*> rows;
    // Clones of an earlier offer stay in the view and are found again by name. Hiding them all
    // first keeps leftovers out of sight when fewer values come.
    for (const auto& row : view.GetContent()->GetControls()) row->setVisible(false);
    for (size_t i = 0; i < count; ++i) {
        const std::string name = FormatText("CanvasCell%d", {i + 1});
        if (!view.GetControl(name)) view.GetContent()->Append(like->Clone(), name);
        auto* row = rows.emplace_back(view.Get<D_Canvas>(name));
        // Positions count from the bottom: of three rows 40 high, the first stands at 80 and the
        // last at 0.
        row->setPositionY(float(like->_height() * int(count - i - 1)));
        row->setVisible(true);
    }
    view.setContentSize({view.getViewSize().width, float(like->_height() * int(count))});
    return rows;
}

// The canvas that holds the list: some panels cover the screen, and have the menu in a canvas of their own.
static D_Canvas* holderIn(D_Canvas* panel) {
    D_Canvas* found = nullptr;
    for (const auto& control : panel->GetControls()) {
        if (dynamic_cast<D_ListBox*>(control.get()) || dynamic_cast<D_ScrollViewEx*>(control.get())) return panel;
        // An inner find is only remembered, because a list directly in this panel, even a later
        // one, takes precedence.
        if (auto* inner = dynamic_cast<D_Canvas*>(control.get()); inner && !found) found = holderIn(inner);
    }
    return found;
}

// The rows' height and the list's edges within the panel.
FilterMenu::Rows FilterMenu::_makeRows(size_t count) {
    const D_Canvas* holder = holderIn(m_screen->Get<D_Canvas>(m_names.panel));
    if (!holder) return {};
    for (const auto& control : holder->GetControls()) {
        const float bottom = control->getPositionY();
        if (auto* list = dynamic_cast<D_ListBox*>(control.get())) {
            m_rows = rowsOf(*list, count);
            return {float(list->GetTemplate()->_height() * int(count)), bottom, bottom + float(list->_height())};
        }
        if (auto* view = dynamic_cast<D_ScrollViewEx*>(control.get())) {
            m_rows = rowsOf(*view, count);
            return {view->GetContent()->getContentSize().height, bottom, bottom + view->getViewSize().height};
        }
    }
    return {};
}

// The ground hangs from the list's upper edge, and is as high as the rows, but at most as the list. It keeps the margin
// that the layout has above and below.
void FilterMenu::Offer(std::vector<int> values) {
    m_values = std::move(values);
    auto* panel = m_screen->Get<D_Canvas>(m_names.panel);
    if (D_Canvas* holder = holderIn(panel)) panel = holder;
    const auto [rows, bottom, top] = _makeRows(m_values.size());
    // The margin is the smaller of the two gaps, and never negative. In a panel 300 high with the
    // list from 20 to 280 it is 20; three rows of 40 then give a ground 160 high, placed at 140
    // and ending at 300.
    const float margin = std::max(std::min(bottom, float(panel->_height()) - top), 0.f),
                height = std::min(rows, top - bottom) + 2 * margin;
    for (const char* name : {"Ground", "ImgBg", "ImageBg"}) {
        D_Control* ground = panel->GetControl(name);
        if (!ground) continue;
        ground->setContentSize({ground->getContentSize().width, height});
        ground->setPositionY(top + margin - height);
    }
    for (size_t i = 0; i < m_rows.size(); ++i) {
        m_rows[i]->SetTouchEnable(true);
        // The value is captured, not its place, so the click doesn't depend on m_values later.
        m_rows[i]->OnClick([this, value = m_values[i]](D_Control*) { _click(value); });
        for (D_Canvas* place : {m_rows[i], m_rows[i]->GetCanvas()})  // some rows have a line below them
            if (D_Control* line = place ? place->GetControl("ImgLine") : nullptr)
                line->setVisible(i + 1 < m_rows.size());
    }
    Refresh();
    // This doesn't call m_choose, so the owner has to fill its list after an offer. No values at
    // all give 0.
    Set(m_values.empty() ? 0 : m_values.front());
}

void FilterMenu::Refresh() {
    for (size_t i = 0; i < m_rows.size(); ++i) m_draw(*m_rows[i], m_values[i]);
}

// ---- choosing

void FilterMenu::Open(bool open) {
    const std::string button = m_names.button;
    m_screen->Visible(m_names.panel, open);
    if (D_Control* mask = m_screen->GetControl(m_names.mask)) mask->setVisible(open);
    D_Control *arrow = m_screen->GetControl(button + ".ImageArrow"),
              *arrowUp = m_screen->GetControl(button + ".ImageArrow1");
    if (arrowUp) arrowUp->setVisible(open);
    // Two arrows take turns; a single one must stay visible, as it is turned instead.
    if (arrow && arrowUp) arrow->setVisible(!open);
    if (arrow && !arrowUp) arrow->setRotation(open ? 180 : 0);  // the layout has one arrow for both
    // The list is off while the menu is open, so a tap meant for a row can't choose something
    // beneath it.
    if (m_narrowed) m_narrowed->SetEnabled(!open);
}

void FilterMenu::_click(int value) {
    Open(false);
    // The owner may already have called Set in its callback; the second call with the same value
    // changes nothing.
    if (m_choose(value)) Set(value);
}

void FilterMenu::Set(int value) {
    m_value = value;
    Open(false);
    for (size_t i = 0; i < m_rows.size(); ++i) m_rows[i]->Visible(m_names.chosen, m_values[i] == value);
    m_draw(*m_screen->Get<D_Canvas>(m_names.button), value);
}

void FilterMenu::ShowCount(size_t count) {
    const std::string label = std::string(m_names.button) + ".LabelFilterItemCount";
    // A count of 12 shows as "(12)". Without the label the button is drawn anew, but only once
    // there are rows.
    if (m_screen->GetControl(label))
        m_screen->Text(label, "(%d)", count);
    else if (!m_rows.empty())  // the button's own words may tell it
        m_draw(*m_screen->Get<D_Canvas>(m_names.button), m_value);
}
