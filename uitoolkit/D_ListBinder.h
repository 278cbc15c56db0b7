#pragma once
#include "uitoolkit/D_ListBox.h"

// The part of a list binder that doesn't depend on the type of its items: see D_ListBox_Binder.
class D_ListBinder {
  public:
    D_ListBinder(const D_ListBinder&) = delete;
    virtual ~D_ListBinder() = default;

    D_ListBox* GetListBox() const { return m_listBox; }
    int Count() const { return _count(); }
    // Builds the list again from its items. A negative number of frames means items / -frames.
    void RefreshByBindedDatas(bool keepOffset = false, int frames = 1, bool rehighlight = false);
    D_Canvas* GetCellByIndex(int index) const;  // null while the cell's row isn't built
    void UpdateItemCell(D_Canvas* cell);
    void HighlightItemCell(int index);  // -1: highlights no cell
    int GetHighlighted() const { return m_highlighted; }
    void Click(int index);  // clicks as if the player had tapped the item's cell
    void SetIgnoreHighlightedClick(bool ignore) { m_ignoreHighlighted = ignore; }
    void Remove(int row);
    void RemoveAll(bool alsoRows = false);  // removes the cells and keeps the items

  protected:
    enum Slot { Fill, Update, ClickCell, Drop, HighlightOn, HighlightOff, Slots };
    using Call = std::function<bool(D_Canvas& cell, int index)>;

    D_ListBinder() = default;
    virtual int _count() const = 0;
    virtual void _remember(int index) = 0;  // notes an item that will be highlighted again once its cell is bound
    virtual bool _isRemembered(int index) const = 0;
    void _bindList(D_ListBox* listBox);
    void _appendCell(bool scrollToEnd, bool animated);  // for the last item
    void _cutRows();                                    // removes rows without items
    void _refresh(bool keepOffset, int frames);
    void _rememberHighlighted(bool rehighlight);
    void _onAddIn(D_Control* row);

    std::array<Call, Slots> m_calls;
    std::function<void(int page)> m_addIn;
    D_ListBox* m_listBox = nullptr;
    int m_cellsPerRow = 0, m_highlighted = -1, m_clicked = -1, m_page = -1, m_pageSize = 10;
    bool m_remembering = false, m_merging = false, m_ignoreHighlighted = true;

  private:
    void _refreshBindListBox(int from, int to);
    void _bindCell(D_Canvas* cell, int index);
    void _onClickBindCell(D_Control* cell);
    int _indexOf(const D_Control* cell) const;
    void _call(Slot slot, D_Canvas* cell, int index);
};
