#pragma once
#include "engine/ScrollView.h"
#include "uitoolkit/D_Control.h"

// The scrolling rows of a list box. Only the rows in sight stand in the scene and hold textures.
class D_TableView : public engine::ScrollView, public engine::ScrollViewDelegate {
  public:
    using Rows = std::vector<engine::Ptr<D_Canvas>>;

    D_TableView(engine::Size viewSize, bool vertical, D_Canvas* host);
    ~D_TableView() override;
    bool SetItemSize(int width, int height);  // call once
    bool SetItemSize(engine::Size size);
    engine::Size GetItemSize() const { return m_itemSize; }
    void SetTableViewVFillOrder(D_TableViewVFillOrder order);
    void SetTableViewHFillOrder(D_TableViewHFillOrder order);
    D_TableViewVFillOrder GetTableViewVFillOrder() const { return m_vFillOrder; }
    D_TableViewHFillOrder GetTableViewHFillOrder() const { return m_hFillOrder; }
    void SetEnabled(bool enabled);
    void SetScrollEnabled(bool enabled) { m_scrollEnabled = enabled; }
    void SetScrollViewDidScrollCallback(std::function<void(D_TableView*)> done) { m_didScroll = std::move(done); }
    void SetScrollOutCallBack(std::function<void()> pulled) {
        m_scrollOut = std::move(pulled);
    }                                                        // when the player pulls past row 0 at the top
    void AppendEvent(D_UI_EvtType kind, D_Handler handler);  // Evt_IntoSight, Evt_OutOfSight

    // A row that comes into sight without cells takes the cells of a row that has left.
    void SetHandsOnRows(bool handsOn) { m_handsOnRows = handsOn; }

    // ---- rows: those in use, in order, and free ones for later use
    D_Canvas* AppendItem(bool reset, bool atFront);  // null if the rows have no size yet
    D_Canvas* AppendItemEx();                        // for use while the list is built
    D_Canvas* GetFreeItem(bool atFront);
    D_Canvas* GetItem(int index) const;
    int GetItemIndex(const D_Canvas* row) const;  // -1: `row` isn't a row of this list
    const Rows& GetItems() const { return m_rows; }
    const Rows& GetFreeItems() const { return m_freeRows; }
    int GetFirstInSight() const { return m_first; }
    int GetLastInSight() const { return m_last; }
    bool IsInSight(int index) const { return index >= m_first && index <= m_last; }
    void UpdateCellAtIndex(int index) { _enterSight(index, index); }  // puts a row back in its place after an animation
    void RemoveItem(int index);
    void RemoveAllItem();
    void IsOnBuild(bool building) { m_building = building; }  // rows are placed when all of them are there

    // ---- scrolling. Distances count from the edge where row 0 stands.
    void UpdateContentSizeEx(bool reset);  // reset: back to row 0; otherwise the rows in sight stay
    void ReflashOffset(bool reset);        // reset: to row 0 at the top, or else to the last row
    void AdjustViewAtIndex(int index, bool animated, D_TableViewAdjust adjust);
    float GetDistance(engine::Point offset) const;
    void ScrollTo(float distance, bool animated = false);
    void SetClicked(bool clicked) { m_clicked = clicked; }
    bool IsClicked() const { return m_clicked; }  // the last touch was a tap

    void reloadTexture();
    void releaseTexture();
    void ReflashFont();
    void setVisible(bool visible) override;
    void onExit() override;
    void registerWithTouchDispatcher() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onTouchEnded(engine::Touch* touch) override;
    void scrollViewDidScroll(engine::ScrollView*) override;

  private:
    D_Canvas* _newRow(bool atFront);
    void _updateView(int first, int last);
    void _enterSight(int first, int last);
    D_Canvas* _rowInSight(int index);
    void _leaveSight(D_Canvas* row);
    void _free(D_Canvas* row);
    void _tell(const std::vector<D_Handler>& listeners, D_Canvas* row);
    bool _canTouch();
    bool _isVertical() const { return getDirection() != Direction::Horizontal; }
    bool _isFromOrigin() const;  // true if row 0 stands at the container's lower or left edge
    float _rowLength() const { return _isVertical() ? m_itemSize.height : m_itemSize.width; }
    float _viewLength() const { return _isVertical() ? getViewSize().height : getViewSize().width; }
    float _contentLength() const { return _isVertical() ? getContentSize().height : getContentSize().width; }
    engine::Point _offsetFromIndex(int index) const;

    engine::Size m_itemSize;
    Rows m_rows, m_freeRows;
    std::vector<D_Canvas*> m_inSight, m_left;  // m_left: rows that have left the sight but keep their cells
    int m_first = 0, m_last = 0;
    bool m_clicked = false, m_enabled = true, m_scrollEnabled = true, m_building = false, m_handsOnRows = false;
    D_TableViewVFillOrder m_vFillOrder = Fill_FromTop;
    D_TableViewHFillOrder m_hFillOrder = Fill_FromLeft;
    D_Canvas* m_host;
    std::vector<D_Handler> m_intoSight, m_outOfSight;
    engine::Point m_dragStart;
    std::function<void(D_TableView*)> m_didScroll;
    std::function<void()> m_scrollOut;
};
