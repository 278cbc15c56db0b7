#pragma once
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_TableView.h"

class D_Image;

// A scrolling list whose rows are copies of one template row. Screens mostly fill it through a D_ListBox_Binder.
class D_ListBox : public D_Control {
  public:
    using Fill = engine::Handler<void(int from, int to)>;  // fills the rows from `from` up to `to` - 1

    D_ListBox(int width, int height, bool vertical = true);
    D_Control* Clone() override;

    // Call once; if the row holds a single cell, the cell is repeated over the row's length.
    bool SetTemplate(D_Canvas* row);
    D_Canvas* GetTemplate();  // never null: if the layout has none, the rows are empty
    int CellsPerRow();        // at least 1
    void SetCellSpace(int space) { m_cellSpace = space; }
    void SetViewSize(engine::Size rowSize);
    // Only rows in sight have cells. They are filled when they come into sight.
    void SetUseLazyMode(bool lazy);
    void SetFirstBuildCallback(std::function<void(int rows)> built) { m_firstBuild = std::move(built); }

    // Makes `count` rows and fills them over some frames. Without `fill` the caller fills them.
    bool Build(int count, Fill fill = {}, int frames = 1) { return Build(count, false, {}, fill, frames); }
    bool Build(int count, bool keepOffset, engine::Point offset, Fill fill, int frames = 1);
    D_Canvas* Append(bool reset = false, bool atFront = false);  // adds one row
    void Remove(int index) { m_table->RemoveItem(index); }
    void RemoveAll();
    int Count() const { return int(m_table->GetItems().size()); }
    D_Canvas* Data(int index) const { return m_table->GetItem(index); }
    // -1: `row` isn't a row of this list.
    int GetItemPos(const D_Canvas* row) const { return m_table->GetItemIndex(row); }
    const D_TableView::Rows& GetItems() const { return m_table->GetItems(); }
    const D_TableView::Rows& GetFreeItems() const { return m_table->GetFreeItems(); }
    void UpdateCellIntoOfSight(int index) { m_table->UpdateCellAtIndex(index); }
    void CallOnFrame() { _onFrame(0); }  // fills at once what would wait for the next frame

    // ---- scrolling
    bool IsClicked() const { return m_table->IsClicked(); }  // the last touch was a tap
    bool IsMoved() const { return m_table->isTouchMoved(); }
    bool IsVertical() const { return m_vertical; }
    void AdjustViewAtIndex(int index, bool animated = false, D_TableViewAdjust adjust = Adjust_Start);
    engine::Point GetViewOffset() const { return m_table->getContentOffset(); }
    void AdjustViewOffset(engine::Point offset) { m_table->setContentOffset(offset); }
    void SetScrollEnabled(bool enabled) { m_table->SetScrollEnabled(enabled); }
    void SetBounceable(bool bounceable) { m_table->setBounceable(bounceable); }
    D_TableView* GetTableView() const { return m_table; }

    void AppendEvent(D_UI_EvtType kind, D_Handler handler);  // also Evt_IntoSight and Evt_OutOfSight of rows
    void SetShowEdgeShade(bool show);
    bool IsShowEdgeShade() const { return m_showEdgeShade; }
    void ReflashFont();
    void SetEnabled(bool enabled) override;
    bool SetCanvas(D_Canvas* canvas) override;
    void setRectTouch(engine::Rect rect) override;
    void setContentSize(engine::Size size) override;
    void setVisible(bool visible) override;
    void releaseTexture() override;
    void reloadTexture() override;
    bool onTouchBegan(engine::Touch* touch) override { return _isCanTouchBegan(touch); }
    void onTouchEnded(engine::Touch*) override {}

  private:
    void _onFrame(float);
    void _fillNext();
    void _fillInSight();
    void _intoSight(D_Control* row);
    void _outOfSight(D_Control* row);
    D_Canvas* _newRow(D_Canvas* row);
    void _equip(D_Canvas* row);
    void _spreadCell();
    void _placeShades();
    void _appendSub(D_Canvas* row, D_Control* source);
    void _resetSub(D_Canvas* row, D_Canvas* source);

    bool m_vertical, m_showEdgeShade = true, m_lazy = false;
    engine::Ptr<D_Canvas> m_template;
    D_Canvas* m_inner;  // holds the table
    D_TableView* m_table;
    std::array<D_Image*, 2> m_shades;
    int m_cellSpace = 0;
    Fill m_fill;
    int m_frames = 0, m_filled = 0;  // m_frames 0: all rows are filled
    std::function<void(int)> m_firstBuild;
};
