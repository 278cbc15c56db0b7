#pragma once
#include "uitoolkit/D_ListBox.h"

// A menu that opens under a button and narrows a list. The button shows the chosen value, each row of the menu another:
//   m_levels.Bind(*this, {}, m_runes.GetListBox(), draw, [this](int level) { return _chooseLevel(level); });
//   m_levels.Offer({0, 1, 2, 3});
class FilterMenu {
  public:
    struct Names {
        const char *button = "#BtnFilterMenu", *panel = "#CanvasFliterMenu",
                   *mask = "#CanvasMask";       // takes the taps beside the menu; some layouts have none
        const char* chosen = "CanvasSelected";  // shows in the row of the chosen value
    };
    using Draw = std::function<void(D_Canvas& place, int value)>;
    using Choose = std::function<bool(int value)>;  // false: the list would be empty, so the last choice stays
    // The panel holds a list, or a scroll view with the row "CanvasCell0", and perhaps a ground as high as the rows.
    void Bind(D_Paths& screen, const Names& names, D_ListBox* narrowed, Draw draw, Choose choose);
    void Offer(std::vector<int> values);  // chooses the first value
    void Set(int value);
    int Get() const { return m_value; }
    void Refresh();  // after the possible values have changed
    void ShowCount(size_t count);
    void Open(bool open);

  private:
    struct Rows {
        float height = 0, bottom = 0, top = 0;
    };
    Rows _makeRows(size_t count);
    void _click(int value);

    D_Paths* m_screen = nullptr;
    Names m_names;
    D_ListBox* m_narrowed = nullptr;
    std::vector<int> m_values;
    std::vector<D_Canvas*> m_rows;
    Draw m_draw;
    Choose m_choose;
    int m_value = 0;
};
