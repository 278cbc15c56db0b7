#pragma once
#include "uitoolkit/D_ListBox_Binder.h"

// A menu that opens under a button and narrows a list. The button shows the chosen value, each row of the menu another:
//   m_levels.Bind(*this, {}, m_runes.GetListBox(), draw, [this](int level) { return _chooseLevel(level); });
//   m_levels.Offer({0, 1, 2, 3});
class FilterMenu {
  public:
    struct Names {
        const char *button = "#BtnFilterMenu", *panel = "#CanvasFliterMenu", *list = "#CanvasFliterMenu.List",
                   *mask = "#CanvasMask";  // takes the taps beside the menu; without it, the panel covers the screen
    };
    using Draw = std::function<void(D_Canvas& place, int value)>;
    using Choose = std::function<bool(int value)>;  // false: the list would be empty, so the last choice stays
    // The rows lie on the panel's "Ground", if it has one.
    void Bind(D_Paths& screen, const Names& names, D_ListBox* narrowed, Draw draw, Choose choose);
    void Offer(std::vector<int> values);  // chooses the first value
    void Set(int value);
    int Get() const { return m_value; }
    void Refresh();  // after the possible values have changed
    void ShowCount(size_t count);
    void Open(bool open);

  private:
    bool _click(int value);

    D_Paths* m_screen = nullptr;
    Names m_names;
    bool m_hasMask = false;
    D_ListBox* m_narrowed = nullptr;
    D_ListBox_Binder<int> m_rows;
    Draw m_draw;
    Choose m_choose;
    int m_value = 0;
};
