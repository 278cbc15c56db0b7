#pragma once
#include "uitoolkit/D_ListBox.h"

// What a list binder does whatever its items are: see D_ListBox_Binder.
class D_ListBinder {
  public:
    D_ListBinder(const D_ListBinder&) = delete;
    virtual ~D_ListBinder() = default;

    D_ListBox* GetListBox() const { return m_listBox; }
    int Count() const { return _count(); }
    // Builds the list again from the items held; a negative number of frames means items / -frames.
    void RefreshByBindedDatas(bool keepOffset = false, int frames = 1, bool rehighlight = false);
    D_Canvas* GetCellByIndex(int index) const;  // null while its row is not built
    void UpdateItemCell(D_Canvas* cell);
    void HighlightItemCell(int index);  // -1: none
    int GetHighlighted() const { return m_highlighted; }
    int GetClicked() const { return m_clicked; }
    void Click(int index);  // as if the player had tapped the item's cell
    void SetIgnoreHighlightedClick(bool ignore) { m_ignoreHighlighted = ignore; }
    void Remove(int row);
    void RemoveAll(bool alsoRows = false);  // the items stay

  protected:
    enum Slot { Fill, Update, ClickCell, Drop, HighlightOn, HighlightOff, Slots };
    using Call = std::function<bool(D_Canvas& cell, int index)>;

    D_ListBinder() = default;
    virtual int _count() const = 0;
    virtual void _remember(int index) = 0;  // the item to highlight again once its cell is bound
    virtual bool _isRemembered(int index) const = 0;
    void _bindList(D_ListBox* listBox);
    void _appendCell(bool scrollToEnd, bool animated);  // for the last item
    void _cutRows();                                    // those without items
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
