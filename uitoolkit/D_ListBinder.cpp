/*
 * Ties the items of a list to the cells in its rows and passes taps, highlights and page requests
 * on to handlers. _bindList counts the cells of the template row; _refresh then lets the list box
 * build rows, and that calls _refreshBindListBox back to bind or hide each cell. An item's index
 * is row * m_cellsPerRow + place, with the place kept in the cell's tag. The items belong to the
 * derived class, which is asked through _count, _remember and _isRemembered. _bindList has to come
 * first, since nothing is built while m_cellsPerRow is 0.
 */
#include "uitoolkit/D_ListBinder.h"

#include "engine/Format.h"
#include "uitoolkit/RowCells.h"

using namespace engine;

// The name that all controls of a row share before their numbers, pictures aside; empty if they have none in common.
static std::string commonName(const D_Canvas& row) {
    // "Item1" and "Item2" give "Item". A control without a number, or with another name before it,
    // makes the result empty.
    std::string common;
    for (const D_Control* control : row.GetControls()) {
        if (control->GetKind() == Kind_Image) continue;
        const std::string& name = control->GetName();
        const std::string plain = name.substr(0, name.find_last_not_of("0123456789") + 1);
        if (plain == name || (!common.empty() && plain != common)) return "";
        common = plain;
    }
    return common;
}

static std::vector<D_Canvas*> numbered(D_Canvas& row, const std::string& name) {
    std::vector<D_Canvas*> cells;
    // Numbering may start at 0 or 1. The first gap, or a control that isn't a canvas, ends the
    // search.
    for (int n = row.GetControl(name + "0") ? 0 : 1;; ++n) {
        auto* cell = dynamic_cast<D_Canvas*>(row.GetControl(name + std::to_string(n)));
        if (!cell) return cells;
        cells.push_back(cell);
    }
}

// The canvas that stands for its row, with nothing but grounds and lines beside it. Screens look for pictures beside
// other cells by their names.
static D_Canvas* onlyCanvas(const D_Canvas& row) {
    constexpr std::string_view Cells[] = {"CanvasCell", "ItemCanvas",  "ItemCanvs",
                                          "CanvasItem", "TitleCanvas", "ListRow"};
    D_Canvas* only = nullptr;
    bool hasNamedPicture = false;
    for (D_Control* control : row.GetControls()) {
        if (control->GetKind() == Kind_Image) {
            hasNamedPicture |= !control->GetName().empty();
            continue;
        }
        // A second control that isn't a picture, or one that isn't a canvas, means that no canvas
        // stands for the row.
        if (only || !(only = dynamic_cast<D_Canvas*>(control))) return nullptr;
    }
    return only && hasNamedPicture && !std::ranges::count(Cells, only->GetName()) ? nullptr : only;
}

// In place of "CanvasCell1" and so on, a layout may have canvases of another name, which may lie in a canvas of their
// own, or a single one.
std::vector<D_Canvas*> CellsOf(D_Canvas* row) {
    // The result is empty only for a null row or one without controls. Otherwise there is at least
    // one cell, if need be the row itself.
    if (!row || row->GetControls().empty()) return {};
    if (const auto cells = numbered(*row, "CanvasCell"); !cells.empty()) return cells;
    D_Canvas* only = onlyCanvas(*row);
    for (D_Canvas* holder : {row, only}) {
        const std::string name = holder ? commonName(*holder) : "";
        if (name.empty()) continue;
        // A single numbered canvas isn't enough here, since its number alone doesn't make the row
        // one of several cells.
        if (const auto cells = numbered(*holder, name); cells.size() > 1) return cells;
    }
    return {only ? only : row};
}

static D_Canvas* cellOf(D_Canvas* row, int place) {
    // Places count from 0 and names from 1, so place 2 is "CanvasCell3". Only rows with other
    // names need the longer search.
    if (auto* cell = row ? row->GetControl(format("CanvasCell%d", place + 1)) : nullptr)
        return dynamic_cast<D_Canvas*>(cell);
    const auto cells = CellsOf(row);
    return size_t(place) < cells.size() ? cells[size_t(place)] : nullptr;
}

static void hide(D_Canvas* cell) {
    cell->SetTouchEnable(false);
    cell->setVisible(false);
}

static D_Control* markIn(D_Canvas& cell) {
    for (const char* name : {"CanvasSelected", "Sel", "Item.Sel"})
        if (D_Control* mark = cell.GetControl(name)) return mark;
    return nullptr;
}

// Returns true only so that it fits the handler type.
static bool showSelected(D_Canvas& cell, bool selected) {
    if (D_Control* mark = markIn(cell)) mark->setVisible(selected);
    return true;
}

void D_ListBinder::_bindList(D_ListBox* listBox) {
    m_listBox = listBox;
    D_Canvas* row = listBox ? listBox->GetTemplate() : nullptr;
    m_cellsPerRow = int(CellsOf(row).size());
    if (!m_cellsPerRow || !markIn(*cellOf(row, 0))) return;
    // Only empty slots get these defaults, so a handler that was set before the list was bound
    // stays.
    if (!m_calls[HighlightOn]) m_calls[HighlightOn] = [](D_Canvas& cell, int) { return showSelected(cell, true); };
    if (!m_calls[HighlightOff]) m_calls[HighlightOff] = [](D_Canvas& cell, int) { return showSelected(cell, false); };
}

D_Canvas* D_ListBinder::GetCellByIndex(int index) const {
    if (index < 0 || index >= _count() || !m_cellsPerRow) return nullptr;
    // With three cells per row, index 7 is place 1 of row 2.
    return cellOf(m_listBox->Data(index / m_cellsPerRow), index % m_cellsPerRow);
}

int D_ListBinder::_indexOf(const D_Control* cell) const {
    int row = -1;
    // Climbs from the control through its canvases until one of them is a row of the list. If none
    // is, row stays -1.
    for (const D_Control* at = cell; at && row < 0; at = at->GetCanvas())
        row = m_listBox->GetItemPos(dynamic_cast<const D_Canvas*>(at));
    // With a single cell per row the tag isn't read, because the tapped control may then be an
    // untagged part of the row.
    return m_cellsPerRow > 1 ? m_cellsPerRow * row + std::max(cell->getTag(), 0) : row;
}

void D_ListBinder::_call(Slot slot, D_Canvas* cell, int index) {
    // Takes a null cell, an empty slot or an index without an item and does nothing, so callers
    // pass on what GetCellByIndex returns unchecked.
    if (cell && m_calls[slot] && index >= 0 && index < _count()) m_calls[slot](*cell, index);
}

void D_ListBinder::UpdateItemCell(D_Canvas* cell) {
    if (cell) _call(m_calls[Update] ? Update : Fill, cell, _indexOf(cell));
}

void D_ListBinder::_refreshBindListBox(int from, int to) {
    for (int row = from; row < to; ++row)
        for (int place = 0; place < m_cellsPerRow; ++place) {
            // With 7 items and three cells per row, row 2 binds index 6 and hides the cells for 7
            // and 8.
            const int index = row * m_cellsPerRow + place;
            D_Canvas* cell = cellOf(m_listBox->Data(row), place);
            if (!cell) continue;
            // The tag must be set before the cell is bound, since a remembered item is clicked
            // during binding and _indexOf then reads it.
            cell->setTag(place);
            if (index < _count())
                _bindCell(cell, index);
            else
                hide(cell);
        }
}

// What takes the taps on a cell. Where this is the row itself, the layout may leave them to a part of it.
static D_Control* touchedIn(D_Canvas* cell, const D_Canvas* row) {
    if (cell != row || cell->IsTouchEnable()) return cell;
    const auto& parts = cell->GetControls();
    const auto part = std::ranges::find_if(parts, [](const D_Control* part) { return part->IsTouchEnable(); });
    return part == parts.end() ? cell : part->get();
}

void D_ListBinder::_bindCell(D_Canvas* cell, int index) {
    D_Canvas* row = m_listBox->Data(index / m_cellsPerRow);
    // An earlier, shorter list may have hidden the cell. A row's own visibility is left to the
    // list box, which uses it to tell filled rows from unfilled ones.
    if (cell != row) cell->setVisible(true);
    cell->GetCanvas()->setTag(index / m_cellsPerRow);
    showSelected(*cell, false);
    _call(Fill, cell, index);
    _call(Update, cell, index);
    if (m_calls[ClickCell])
        touchedIn(cell, row)->AppendEvent(Evt_Click, {this, &D_ListBinder::_onClickBindCell}, Audio_Click);
    if (m_remembering) {
        if (!_isRemembered(index)) return;
        // Ends the remembering, so that no later cell is clicked, and clears the highlight, so
        // that the click isn't ignored as a repeated one.
        HighlightItemCell(-1);
        _onClickBindCell(cell);
    } else if (index == m_highlighted) {
        // Reached when the highlighted item's row is filled again, such as after it was scrolled
        // out of a lazy list.
        _call(HighlightOn, cell, index);
    }
}

void D_ListBinder::_onClickBindCell(D_Control* cell) {
    const int index = _indexOf(cell);
    if (!m_calls[ClickCell] || index < 0 || index >= _count()) return;
    if (m_ignoreHighlighted && index == m_highlighted) return;
    m_clicked = index;
    // The handler gets the item's cell, even if a part of it was tapped. Only if it returns true
    // does the highlight move here.
    if (m_calls[ClickCell](*GetCellByIndex(index), index)) HighlightItemCell(index);
}

void D_ListBinder::Click(int index) {
    if (D_Canvas* cell = GetCellByIndex(index)) _onClickBindCell(cell);
}

void D_ListBinder::HighlightItemCell(int index) {
    m_remembering = false;
    const int before = std::exchange(m_highlighted, -1);
    _call(HighlightOff, GetCellByIndex(before), before);
    // Without a HighlightOn handler m_highlighted stays -1, so repeated clicks on the same cell
    // aren't ignored.
    if (index < 0 || index >= _count() || !m_calls[HighlightOn]) return;
    m_highlighted = index;
    _call(HighlightOn, GetCellByIndex(index), index);
}

void D_ListBinder::RemoveAll(bool alsoRows) {
    m_highlighted = m_clicked = m_page = -1;
    m_remembering = false;
    // Drop reaches only cells whose rows are built. The rows stay unless alsoRows is set, so that
    // Build can use them again.
    if (m_calls[Drop])
        for (int i = 0; i < _count(); ++i) _call(Drop, GetCellByIndex(i), i);
    if (alsoRows) m_listBox->RemoveAll();
}

void D_ListBinder::Remove(int row) {
    // Drop has to run before the row goes, because the cells are found through it. The items
    // aren't touched.
    for (int i = row * m_cellsPerRow; i < (row + 1) * m_cellsPerRow; ++i) _call(Drop, GetCellByIndex(i), i);
    m_listBox->Remove(row);
}

void D_ListBinder::_rememberHighlighted(bool rehighlight) {
    if (rehighlight && m_highlighted >= 0 && m_highlighted < _count())
        _remember(m_highlighted);
    else
        HighlightItemCell(-1);
}

void D_ListBinder::RefreshByBindedDatas(bool keepOffset, int frames, bool rehighlight) {
    // Must come before _refresh, where RemoveAll resets m_highlighted.
    if (rehighlight) _rememberHighlighted(true);
    _refresh(keepOffset, frames);
}

void D_ListBinder::_refresh(bool keepOffset, int frames) {
    if (!m_listBox || !m_cellsPerRow) return;
    // RemoveAll clears this flag, but the cells bound by the coming build still need it.
    const bool remembering = m_remembering;
    const Point offset = m_listBox->GetViewOffset();
    RemoveAll();
    m_remembering = remembering;
    // 100 items and -5 give 20 frames. Build raises a result of 0 to 1.
    if (frames < 0) frames = _count() / -frames;
    // The row count is rounded up: 7 items at three per row need (7 + 2) / 3 = 3 rows.
    m_listBox->Build((_count() + m_cellsPerRow - 1) / m_cellsPerRow, keepOffset, offset,
                     {this, &D_ListBinder::_refreshBindListBox}, frames);
}

void D_ListBinder::_appendCell(bool scrollToEnd, bool animated) {
    if (!m_listBox || !m_cellsPerRow) return;
    // The new item must already be counted. Only an item at place 0 starts a row; the others go
    // into cells that were hidden when their row was appended.
    const int index = _count() - 1, place = index % m_cellsPerRow;
    if (place == 0) {
        D_Canvas* row = m_listBox->Append();
        for (int i = 1; i < m_cellsPerRow; ++i)
            if (D_Canvas* empty = cellOf(row, i)) hide(empty);
    }
    if (D_Canvas* cell = GetCellByIndex(index)) {
        // hide() has switched touch off, so the template's setting is brought back.
        cell->SetTouchEnable(cellOf(m_listBox->GetTemplate(), place)->IsTouchEnable());
        cell->setTag(place);
        _bindCell(cell, index);
    }
    if (scrollToEnd) m_listBox->AdjustViewAtIndex(m_listBox->Count(), animated, Adjust_End);
}

void D_ListBinder::_cutRows() {
    if (!m_cellsPerRow) return;
    const int rows = (_count() + m_cellsPerRow - 1) / m_cellsPerRow;
    while (m_listBox->Count() > rows) m_listBox->Remove(m_listBox->Count() - 1);
    // The last row that stays is bound again, so that its cells beyond the last item are hidden.
    _refreshBindListBox(rows - 1, rows);
}

// Asks for the next page when the last row of a page comes into sight, and for the page before at the first row.
void D_ListBinder::_onAddIn(D_Control* row) {
    if (m_merging || !m_addIn) return;
    const D_TableView* table = m_listBox->GetTableView();
    const int index = m_listBox->GetItemPos(static_cast<D_Canvas*>(row));
    if (index == table->GetLastInSight()) {
        // With pages of 10, ten items and m_page at 1, page 1 was asked for but brought nothing.
        // Stepping back to 0 lets the next line ask for it again.
        if (index + 1 == _count() && _count() == m_page * m_pageSize) --m_page;  // this page never came
        if ((index + 1) / m_pageSize > m_page) m_addIn(++m_page);
    } else if (index == table->GetFirstInSight() && m_page >= 1 && m_listBox->GetViewOffset().y <= 0 &&
               index / m_pageSize <= m_page) {
        m_addIn(--m_page);
    }
}
