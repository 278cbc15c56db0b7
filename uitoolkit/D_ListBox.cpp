/*
 * Shows a scrolling list whose rows are copies of one template row. The table view holds and
 * recycles the rows, and an inner canvas lays two edge shades over it. Build makes or reuses the
 * rows and then hands ranges of them to a fill handler: over several frames, or in lazy mode as
 * they come into sight. A row's visibility tells whether it has been filled, so other code must
 * not change it lightly. The template has to be set before rows are built, since their size and
 * cells come from it.
 */
#include "uitoolkit/D_ListBox.h"

#include "engine/Director.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/RowCells.h"

using namespace engine;

constexpr float ShadeLength = 50;     // in design points
constexpr float ShadeOverlap = 0.5f;  // so that no line of the rows shows beside a shade
constexpr float FirstLook = 0.005f;

// A canvas that stands in a row, maybe alone: then it is the cell. Some screens look for "Item.Title" in a cell, others
// for "Title", and layouts name the item or the cell so: "Item", or "Item2" if the row has more.
class RowCanvas : public D_Canvas {
  public:
    using D_Canvas::D_Canvas;
    // Its own parts come first; only if none matches does the canvas answer to its own name.
    // "Item2" is found as "Item2" and as "Item".
    D_Control* GetControl(std::string_view path) override {
        D_Control* part = D_Canvas::GetControl(path);
        return part || !_isNamed(path) ? part : this;
    }

  private:
    bool _isNamed(std::string_view name) const {
        const std::string& own = GetName();
        // The check for an empty name matters for a canvas named by digits alone, whose name
        // without them is empty.
        return !name.empty() && (name == own || name == own.substr(0, own.find_last_not_of("0123456789") + 1));
    }
};

// The table is given m_inner, so the class must declare m_inner before m_table: members are set up
// in the order of their declaration.
D_ListBox::D_ListBox(int width, int height, bool vertical)
    : D_Control(Kind_ListBox, width, height),
      m_vertical(vertical),
      m_inner(autorelease(new D_Canvas(width, height))),
      m_table(autorelease(new D_TableView(Size(width, height), vertical, m_inner))) {
    m_inner->addChild(m_table);
    for (D_Image*& shade : m_shades) {
        shade = autorelease(new D_Image(0, 0));
        shade->SetImage(vertical ? "ui/res/control/listbox_up.png" : "ui/res/control/listbox_right.png");
        m_inner->Append(shade, "");
    }
    _placeShades();
    addChild(m_inner);
    m_table->AppendEvent(Evt_IntoSight, {this, &D_ListBox::_intoSight});
    m_table->AppendEvent(Evt_OutOfSight, {this, &D_ListBox::_outOfSight});
}

// The copy gets the template and the settings; the rows aren't copied and have to be built again.
D_Control* D_ListBox::Clone() {
    auto* copy = autorelease(new D_ListBox(_width(), _height(), m_vertical));
    copy->AttributeClone(this);
    if (m_template) copy->SetTemplate(static_cast<D_Canvas*>(m_template->Clone()));
    copy->m_cellSpace = m_cellSpace;
    return copy;
}

// Both ends of the list have the same picture, one of them mirrored.
void D_ListBox::_placeShades() {
    const int length = int(ShadeLength * D_UI::m_pThis->GetFixedScale());
    for (D_Image* shade : m_shades)
        shade->setContentSize(m_vertical ? Size(_width(), length) : Size(length, _height()));
    // In a vertical list 400 high, at a scale of 1, the upper shade starts at 400 - 50 + 0.5 =
    // 350.5 and the lower one at -0.5.
    const float end = (m_vertical ? _height() : _width()) - length + ShadeOverlap;
    m_shades[0]->setPosition(m_vertical ? 0 : -ShadeOverlap, m_vertical ? end : 0);
    m_shades[1]->setPosition(m_vertical ? 0 : end, m_vertical ? -ShadeOverlap : 0);
    m_vertical ? m_shades[1]->setRotationX(180) : m_shades[0]->setRotationY(180);
}

void D_ListBox::SetShowEdgeShade(bool show) {
    m_showEdgeShade = show;
    for (D_Image* shade : m_shades) shade->setVisible(show);
}

bool D_ListBox::SetTemplate(D_Canvas* row) {
    // A template with controls can't be replaced, since rows may have been copied from it. An
    // empty one, such as GetTemplate makes, can.
    if (!row || (m_template && !m_template->GetControls().empty())) return false;
    m_template = row;
    if (row->GetControls().size() == 1) _spreadCell();
    row->SetShowTextured(false);
    m_table->SetItemSize(row->_width(), row->_height());
    return true;
}

// Repeats a row's only cell as often as it fits. In a vertical list the cells stand side by side, from the right if the
// layout places the cell there. In other lists they stand one below the other.
void D_ListBox::_spreadCell() {
    // Take a row 320 wide with a cell 100 wide at x = 5. Three cells fit, the margin is 5 and the
    // step is 100 + (320 - 10 - 300) / 2 = 105, which puts them at 5, 110 and 215.
    D_Control* cell = m_template->GetControls()[0];
    const int row = m_vertical ? m_template->_width() : m_template->_height();
    const int length = m_vertical ? cell->_width() : cell->_height();
    int count = length > 0 ? row / length : 0;
    // The space only decides how many cells fit. With 15 between them, three cells would need 330
    // of 320, so two remain, and the step then spreads these over the whole row.
    if (m_cellSpace && count * length + (count - 1) * m_cellSpace > row) --count;
    if (count < 2) return;
    const float first = m_vertical ? cell->getPositionX() : cell->getPositionY();
    // Lists that aren't vertical count from the top, where y is largest. In vertical ones the cell
    // must also lie nearer to the right edge than to the left.
    const bool isFromFarEnd = !m_vertical || (cell->layout.anchorEdges & 2 && row - length - first < first);
    const int margin = int(isFromFarEnd ? row - first - length : first);
    const int step = length + std::max((row - 2 * margin - count * length) / (count - 1), 0);
    const std::string name = cell->GetName();
    for (int i = 1; i < count; ++i) {
        D_Control* copy = cell->Clone();
        // If the cell can't be cloned, the row keeps it alone and under its old name.
        if (!copy) return;
        const int way = margin + i * step, place = isFromFarEnd ? row - length - way : way;
        m_vertical ? copy->setPositionX(place) : copy->setPositionY(place);
        m_template->Append(copy, name + std::to_string(i + 1));
    }
    // The cells are now called "Item1", "Item2" and so on, the pattern by which CellsOf finds
    // them. A cell that wasn't repeated keeps its plain name.
    cell->SetName(name + "1");
}

void D_ListBox::SetUseLazyMode(bool lazy) {
    m_lazy = lazy;
    m_table->SetHandsOnRows(lazy);
}

// Changes the size of the rows, not that of the visible area, which setContentSize sets.
void D_ListBox::SetViewSize(Size rowSize) {
    m_table->SetItemSize(rowSize);
    m_table->UpdateContentSizeEx(true);
}

// Gives a row its cells, or sets the cells back to the template's state. New cells get textures only if they are seen.
void D_ListBox::_equip(D_Canvas* row) {
    if (!row->GetControls().empty()) return _resetSub(row, m_template);
    // The former value is put back afterwards, so that a row equipped in the middle of a larger
    // build doesn't end the flag for the rest of it.
    const bool outer = std::exchange(g_bUiInit, true);
    for (D_Control* control : m_template->GetControls()) _appendSub(row, control);
    g_bUiInit = outer;
    row->reloadTexture();
}

D_Canvas* D_ListBox::_newRow(D_Canvas* row) {
    if (!row) return nullptr;
    row->SetShowTextured(false);
    row->SetTouchEnable(m_template->IsTouchEnable());
    row->SetZoomEnable(m_template->IsZoomEnable());
    return row;
}

// Never leaves the caller without a template: if none was set, an empty one is made, which
// SetTemplate may still replace.
D_Canvas* D_ListBox::GetTemplate() {
    if (!m_template) SetTemplate(autorelease(new D_Canvas(1, 1)));
    return m_template;
}

int D_ListBox::CellsPerRow() { return std::max(int(CellsOf(GetTemplate()).size()), 1); }

D_Canvas* D_ListBox::Append(bool reset, bool atFront) {
    GetTemplate();
    // A row that was removed before is taken first. It keeps its background and cells, and _equip
    // then only resets them.
    D_Canvas* row = m_table->GetFreeItem(atFront);
    if (row) {
        m_table->ReflashOffset(reset);
    } else {
        row = _newRow(m_table->AppendItem(reset, atFront));
        if (!row) return nullptr;
        row->_copyBackground(m_template);
    }
    _equip(row);
    if (m_table->IsInSight(GetItemPos(row))) row->SetShowTextured(true);
    // In lazy mode the row stays hidden, which marks it as unfilled.
    row->setVisible(!m_lazy);
    return row;
}

void D_ListBox::RemoveAll() {
    m_table->stopScrolling();
    m_table->RemoveAllItem();
}

// Returns false if there is nothing to build: no rows, or a template without width or height. Rows
// in use are kept, surplus ones removed and lacking ones added; without a fill handler the list is
// finished on return.
bool D_ListBox::Build(int count, bool keepOffset, Point offset, Fill fill, int frames) {
    GetTemplate();
    const Size row = m_table->GetItemSize();
    if (!row.width || !row.height) return false;
    // Stops an earlier build that is still under way, or its handler would go on filling the new
    // rows.
    unschedule({this, &D_ListBox::_onFrame});
    m_fill = nullptr;
    m_frames = m_filled = 0;
    if (count <= 0) {
        RemoveAll();
        return false;
    }
    // Must be read before rows come or go, since the content's size changes with them.
    const float distance = keepOffset ? m_table->GetDistance(offset) : 0;
    // A list 400 high with rows of 90 gives 4 + 1 = 5, so that a partly visible row counts too.
    const int screenful = int(m_vertical ? _height() / row.height : _width() / row.width) + 1;
    m_table->stopScrolling();
    m_table->IsOnBuild(true);
    while (Count() > count) m_table->RemoveItem(Count() - 1);
    bool isNew = false;
    for (int i = 0; i < count; ++i) {
        D_Canvas* row = i < Count() ? Data(i) : m_table->GetFreeItem(false);
        const bool isUsed = row;
        if (!row) row = _newRow(m_table->AppendItemEx());
        isNew |= !isUsed;
        const bool hasCells = !row->GetControls().empty();
        // Lazy rows get their cells when they come into sight. Otherwise old cells are reset now
        // and new ones made for the first screenful, or for all rows if the offset is kept, as any
        // of them may then be in view.
        if (!fill || (!m_lazy && (hasCells || keepOffset || i < screenful))) _equip(row);
        // Rows used again in a list that isn't lazy aren't hidden here, so they don't flicker
        // during a refresh.
        if (!fill || m_lazy || !isUsed) row->setVisible(!fill);  // hidden until the row is filled
    }
    m_table->IsOnBuild(false);
    m_table->UpdateContentSizeEx(true);
    if (keepOffset) m_table->ScrollTo(distance);
    if (!fill) return true;
    m_fill = fill;
    // At least 1, because _onFrame takes 0 as finished and _fillNext divides by it.
    m_frames = std::max(frames, 1);
    if (m_lazy)
        schedule({this, &D_ListBox::_onFrame}, 0, 0, FirstLook);
    else
        schedule({this, &D_ListBox::_onFrame});
    // If each row existed before, the first fill happens at once, so that old contents aren't
    // shown for another frame.
    if (!isNew) _onFrame(0);
    return true;
}

void D_ListBox::_onFrame(float) {
    if (!m_frames || !m_fill) return;
    // Has to be noted before filling, which moves m_filled.
    const bool isFirst = m_filled == 0;
    m_lazy ? _fillInSight() : _fillNext();
    if (!isFirst && !m_lazy) return;
    // The handler is taken out before it is called, so it runs once and may itself set another. It
    // gets the number of rows filled so far, or in lazy mode the number of all rows.
    if (const auto built = std::exchange(m_firstBuild, nullptr)) built(m_lazy ? Count() : m_filled);
}

// Fills rows that have cells first: a screenful of a new list, or all rows of an old one. The others follow over some
// frames.
void D_ListBox::_fillNext() {
    const int count = Count(), from = m_filled;
    // The first call makes no cells and relies on those from Build. After that, 100 rows over 20
    // frames allow 5 rows without cells per call; rows that have cells aren't counted.
    int toEquip = from ? std::max(count / m_frames, 1) : 0;
    while (m_filled < count) {
        D_Canvas* row = Data(m_filled);
        if (row->GetControls().empty()) {
            if (toEquip-- <= 0) break;
            _equip(row);
        }
        if (!row->isVisible()) {
            row->SetShowTextured(false);  // the row's pictures are built once it is filled
            row->setVisible(true);
        }
        ++m_filled;
    }
    // The range is kept in locals and the timer stopped before the handler runs, since the handler
    // may start another build, whose state and timer must survive.
    const int to = m_filled;
    if (to >= count) {
        m_frames = 0;
        unschedule({this, &D_ListBox::_onFrame});
    }
    if (to > from) m_fill(from, to);
    for (int i = from; i < to; ++i)
        if (Data(i) && m_table->IsInSight(i)) Data(i)->SetShowTextured(true);
}

// Rows are hidden until they are filled.
void D_ListBox::_fillInSight() {
    // These values make an empty range, so the handler isn't called if each row in sight is
    // already visible.
    int from = Count(), to = 0;
    for (int i = m_table->GetFirstInSight(); i <= m_table->GetLastInSight(); ++i) {
        D_Canvas* row = Data(i);
        if (!row || row->isVisible()) continue;
        _equip(row);
        row->setVisible(true);
        from = std::min(from, i);
        to = i + 1;
    }
    m_filled = std::max(m_filled, to);
    if (from < to) m_fill(from, to);
}

void D_ListBox::_intoSight(D_Control* row) {
    // m_frames stays above 0 in lazy mode, so _onFrame can go on filling for as long as the list
    // is scrolled.
    if (m_lazy && !row->isVisible()) _onFrame(0);
}

void D_ListBox::_outOfSight(D_Control* row) {
    // Hiding marks the row as unfilled, so it is reset and filled afresh when it comes back.
    if (m_lazy) row->setVisible(false);
}

// Copies one control of the template into a row, with all that lies in it. Canvases are rebuilt
// child by child instead of cloned, so that the same choices apply at each depth.
void D_ListBox::_appendSub(D_Canvas* row, D_Control* source) {
    const int width = source->_width(), height = source->_height();
    D_Control* copy = nullptr;
    switch (source->GetKind()) {
        case Kind_EditBox:
        case Kind_ListBox:
        case Kind_ScrollViewEx:
        case Kind_Slider:
            // Controls of these kinds are left out of the rows, so a fill handler won't find them
            // there.
            return;
        case Kind_Canvas:
        case Kind_Custom: {
            auto* canvas = static_cast<D_Canvas*>(source);
            const auto* custom = dynamic_cast<D_Custom*>(source);
            auto* holder = custom
                               ? D_CustomCache::Instance()->GetCustomForList(custom->GetTemplateName(), width, height)
                           : source->GetCanvas() == m_template ? autorelease<D_Canvas>(new RowCanvas(width, height))
                                                               : autorelease(new D_Canvas(width, height));
            for (D_Control* control : canvas->GetControls()) _appendSub(holder, control);
            copy = holder;
            break;
        }
        default:
            copy = source->Clone();
    }
    if (!copy) return;
    copy->AttributeClone(source);
    copy->setScale(source->getScale());
    copy->_copyOwnEvents(source);
    copy->setVisible(source->isVisible());
    row->Append(copy, source->GetName());
}

// Texts and pictures aren't reset, since the fill handler sets them.
void D_ListBox::_resetSub(D_Canvas* row, D_Canvas* source) {
    const auto reset = [](D_Control* control, D_Control* like) {
        control->stopAllActions();
        control->setScale(like->getScale());
        control->SetTouchEnable(like->IsTouchEnable());
        // The fill handler adds its events at each fill. If the old ones stayed, one tap would
        // call them several times.
        control->RemoveAllEvent();
        control->ClearData();
    };
    // The row itself keeps its position and visibility: the table places it, and its visibility
    // tells whether it is filled.
    reset(row, source);
    for (D_Control* control : row->GetControls()) {
        D_Control* like = source->GetControl(control->GetName());
        // A control that a screen has added to the row has no counterpart in the template and
        // stays as it is.
        if (!like) continue;
        reset(control, like);
        control->setPosition(like->getPosition());
        control->setVisible(like->isVisible());
        if (control->GetBackgroundFile() != like->GetBackgroundFile())
            control->_copyBackground(like);
        else if (!like->GetBackgroundFile().empty())
            control->D_Control::SetGray(false);
        // The cast of like relies on the row having been copied from this template, where the same
        // name means the same kind.
        if (control->GetKind() == Kind_Canvas || control->GetKind() == Kind_Custom)
            _resetSub(static_cast<D_Canvas*>(control), static_cast<D_Canvas*>(like));
    }
}

void D_ListBox::AdjustViewAtIndex(int index, bool animated, D_TableViewAdjust adjust) {
    m_table->stopScrolling();
    m_table->AdjustViewAtIndex(index, animated, adjust);
    // A jump brings other rows into view at once, so they are filled now instead of at the next
    // frame.
    if (!animated) _onFrame(0);
}

void D_ListBox::AppendEvent(D_UI_EvtType kind, D_Handler handler) {
    D_Control::AppendEvent(kind, handler);
    // The table is the one that reports rows coming into and out of sight, so it needs the handler
    // too.
    m_table->AppendEvent(kind, handler);
}

void D_ListBox::ReflashFont() {
    m_table->ReflashFont();
    // Rows made later are copied from the template, so it has to change along with the present
    // ones.
    if (m_template) m_template->ReflashFont();
}

void D_ListBox::SetEnabled(bool enabled) {
    D_Control::SetEnabled(enabled);
    m_inner->SetEnabled(enabled);
    m_table->SetEnabled(enabled);
}

bool D_ListBox::SetCanvas(D_Canvas* canvas) { return D_Control::SetCanvas(canvas) && m_inner->SetCanvas(canvas); }

void D_ListBox::setRectTouch(Rect rect) {
    D_Control::setRectTouch(rect);
    m_inner->setRectTouch(rect);
}

void D_ListBox::setContentSize(Size size) {
    // Must be read while the table still has its old size, or the list would return to another
    // row.
    const float distance = m_table->GetDistance(m_table->getContentOffset());
    D_Control::setContentSize(size);
    m_inner->setContentSize(size);
    m_table->setViewSize(size);
    m_table->ScrollTo(distance);  // the same row stays first
    _placeShades();
    m_table->UpdateContentSizeEx(false);
}

void D_ListBox::setVisible(bool visible) {
    m_inner->setVisible(visible);
    m_table->setVisible(visible);
    D_Control::setVisible(visible);
}

// The call goes on to the inner canvas and the table, but not to the template.
void D_ListBox::releaseTexture() {
    if (!g_TextureAutoRelease) return;
    D_Control::releaseTexture();
    m_inner->releaseTexture();
    m_table->releaseTexture();
}

void D_ListBox::reloadTexture() {
    if (!IsVisibleEx()) return;
    D_Control::reloadTexture();
    m_inner->reloadTexture();
    m_table->reloadTexture();
}
