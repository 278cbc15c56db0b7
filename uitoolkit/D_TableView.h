#pragma once
#include "engine/ScrollView.h"
#include "uitoolkit/D_Control.h"

// The scrolling rows of a list box. Only the rows in sight stand in the scene and hold textures.
class D_TableView : public engine::ScrollView, public engine::ScrollViewDelegate {
  public:
    using Rows = std::vector<engine::Ptr<D_Canvas>>;
    bool InitWithViewSize(engine::Size size);
    ~D_TableView() override;
    void SetCanvas(D_Canvas* host) { m_host = host; }
    bool SetItemSize(int width, int height);  // once
    bool SetItemSize(engine::Size size);
    void SetTableViewVFillOrder(D_TableViewVFillOrder order);
    void SetTableViewHFillOrder(D_TableViewHFillOrder order);
    D_TableViewVFillOrder GetTableViewVFillOrder() const { return m_vFillOrder; }
    D_TableViewHFillOrder GetTableViewHFillOrder() const { return m_hFillOrder; }
    void SetEnabled(bool enabled);
    void SetScrollEnabled(bool enabled) { m_scrollEnabled = enabled; }
    void SetScrollViewDidScrollCallback(std::function<void(D_TableView*)> done) { m_didScroll = std::move(done); }
    void SetScrollOutCallBack(std::function<void()> pulled) { m_scrollOut = std::move(pulled); }  // past its top
    void AppendEvent(D_UI_EvtType kind, D_Handler handler);  // Evt_IntoSight, Evt_OutOfSight

    // ---- rows
    D_Canvas* AppendItem(bool reset, bool atFront);
    D_Canvas* AppendItemEx();  // while building
    D_Canvas* GetFreeItem(bool atFront);
    D_Canvas* GetItem(int index) const;
    int GetItemIndex(const D_Canvas* row) const;  // -1: not a row
    const Rows& GetItems() const { return m_rows; }
    const Rows& GetFreeItems() const { return m_freeRows; }
    int GetFirstInSight() const { return m_first; }
    int GetLastInSight() const { return m_last; }
    void RemoveItem(int index);
    void RemoveAllItem();
    void reloadData();
    void UpdateCellAtIndex(int index);
    void IsOnBuild(bool building) { m_building = building; }

    // ---- scrolling
    void UpdateContentSizeEx(bool reset);  // reset: back to row 0
    void UpdateContentSize();
    void ReflashOffset(bool reset);
    void AdjustViewAtIndex(int index, bool animated, D_TableViewAdjust adjust);
    engine::Point minOffset() const;
    engine::Point maxOffset() const;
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
    bool _canTouch();
    bool _fits() const;
    engine::Size _contentSize() const;
    engine::Point _offsetFromIndex(int index) const;
    int _indexFromOffset(engine::Point offset, bool up) const;
    void _updateView(int first, int last);
    bool _checkOutCell();
    void _intoSight(D_Canvas* row);
    void _outOfSight(D_Canvas* row);
    void _detach(D_Canvas* row);
    void _free(D_Canvas* row);

    engine::Size m_itemSize;
    Rows m_rows, m_freeRows;
    bool m_clicked = false, m_enabled = true, m_scrollEnabled = true, m_building = false;
    D_TableViewVFillOrder m_vFillOrder = Fill_FromTop;
    D_TableViewHFillOrder m_hFillOrder = Fill_FromLeft;
    D_Canvas* m_host = nullptr;
    int m_first = 0, m_last = 0;
    std::vector<D_Handler> m_intoSight, m_outOfSight;
    engine::Point m_dragStart;
    std::function<void(D_TableView*)> m_didScroll;
    std::function<void()> m_scrollOut;
};
