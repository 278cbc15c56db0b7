// Binds items to a list box whose rows hold one or more cells, named "CanvasCell1", "CanvasCell2" and so on:
//   m_tasks.Bind(this, "#ListTask", &TaskFrame::_fillTask);  // void _fillTask(D_Canvas& cell, const Task& task)
//   m_tasks.OnClick(this, &TaskFrame::_choose);              // void _choose(const Task& task)
//   m_tasks.BindItemDatas(tasks);
// A handler takes as many of (cell, item, index) as it needs. If a cell has a "CanvasSelected", this shows while the
// cell is highlighted.
#pragma once
#include "uitoolkit/D_ListBinder.h"

template <class T>
class D_ListBox_Binder : public D_ListBinder {
  public:
    ~D_ListBox_Binder() override { _release(); }

    template <class Owner, class F>
    void Bind(Owner* owner, std::string_view path, F fill) {
        m_calls[Fill] = _call(owner, fill);
        _bindList(owner->template Get<D_ListBox>(path));
    }
    template <class Owner, class F>
    void OnClick(Owner* owner, F click) {  // a handler that returns false leaves the highlight where it is
        m_calls[ClickCell] = _call(owner, click);
    }
    template <class Owner, class F>
    void OnUpdate(Owner* owner, F update) {  // runs after each fill, and alone in UpdateItemCell
        m_calls[Update] = _call(owner, update);
    }
    template <class Owner, class F>
    void OnHighlight(Owner* owner, F on, F off) {
        m_calls[HighlightOn] = _call(owner, on);
        m_calls[HighlightOff] = _call(owner, off);
    }
    void OnRelease(std::function<void(std::vector<T>& items)> release) { m_release = std::move(release); }
    void BindDeleteDatasCallback() {  // for items that are pointers: the binder owns what they point to
        m_release = [](std::vector<T>& items) {
            for (T item : items) delete item;
        };
    }

    // Swaps the new items with the old ones, which the caller gets in `items`.
    void BindItemDatas(std::vector<T>& items, bool keepOffset = false, int frames = 1, bool rehighlight = false) {
        _rememberHighlighted(rehighlight);
        _release();
        m_items.swap(items);
        _refresh(keepOffset, frames);
    }
    void BindItemDatas(std::vector<T>&& items, bool keepOffset = false, int frames = 1, bool rehighlight = false) {
        BindItemDatas(items, keepOffset, frames, rehighlight);
    }
    // The item at `select` is clicked as soon as its cell is bound.
    void BindAndSelect(std::vector<T> items, int select) {
        _release();
        m_items.swap(items);
        HighlightItemCell(-1);
        if (select >= 0 && select < _count()) _remember(select);
        _refresh(false, 1);
    }
    const std::vector<T>& GetItems() const { return m_items; }
    T GetItemCellData(int index) const { return m_items.at(index); }
    void AppendCell(T item, bool scrollToEnd = true, bool animated = true) {
        m_items.push_back(std::move(item));
        _appendCell(scrollToEnd, animated);
    }

    // ---- lists whose items come page by page
    void OnAddIn(std::function<void(int page)> request, int pageSize = 10) {
        m_addIn = std::move(request);
        m_pageSize = pageSize;
        m_listBox->AppendEvent(Evt_IntoSight, {this, &D_ListBox_Binder::_onAddIn});
    }
    // Puts a page in its place. If `total` is above 0, items beyond it are removed.
    void BindItemDatasOnAddIn(const std::vector<T>& page, int pageIndex, int total = 0);

  private:
    int _count() const override { return int(m_items.size()); }
    void _remember(int index) override {
        m_remembered = m_items[index];
        m_remembering = true;
    }
    bool _isRemembered(int index) const override { return m_remembered == m_items[index]; }
    void _release() {
        if (m_release && !m_items.empty()) m_release(m_items);
    }
    template <class Owner, class F>
    Call _call(Owner* owner, F method);

    std::vector<T> m_items;
    std::optional<T> m_remembered;
    std::function<void(std::vector<T>&)> m_release;
};

template <class T>
template <class Owner, class F>
D_ListBinder::Call D_ListBox_Binder<T>::_call(Owner* owner, F method) {
    return [this, owner, method](D_Canvas& cell, int index) {
        auto call = [&](auto&&... arguments) {
            if constexpr (std::is_void_v<std::invoke_result_t<F, Owner*, decltype(arguments)...>>) {
                std::invoke(method, owner, arguments...);
                return true;
            } else {
                return bool(std::invoke(method, owner, arguments...));
            }
        };
        T& item = m_items[index];
        if constexpr (std::is_invocable_v<F, Owner*, D_Canvas&, T&, int>)
            return call(cell, item, index);
        else if constexpr (std::is_invocable_v<F, Owner*, D_Canvas&, T&>)
            return call(cell, item);
        else
            return call(item);
    };
}

template <class T>
void D_ListBox_Binder<T>::BindItemDatasOnAddIn(const std::vector<T>& page, int pageIndex, int total) {
    if (pageIndex == 0 && page.empty() && !m_items.empty()) {
        RemoveAll(true);
        _release();
        m_items.clear();
        return;
    }
    i64 place = i64{pageIndex} * m_pageSize;
    if (place < 0) return;  // the server sends the pages
    if (m_page == -1) m_page = pageIndex;
    m_merging = true;
    for (const T& item : page) {
        if (place < _count()) {
            D_Canvas* cell = GetCellByIndex(place);
            if (cell && !(m_items[place] == item)) cell->EndTouches();
            m_items[place] = item;
            UpdateItemCell(cell);
        } else {
            AppendCell(item, false);
        }
        ++place;
    }
    if (total > 0 && total < _count()) {
        std::vector<T> cut(m_items.begin() + total, m_items.end());
        m_items.resize(total);
        _cutRows();
        if (m_release) m_release(cut);
    }
    m_merging = false;
}
