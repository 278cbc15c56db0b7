#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_EditBox;
class D_Paths;

enum E_PageBar : int {
    PageBar_OpenEnds = 1,   // at both ends the buttons ask for the same page again; otherwise they are grey there
    PageBar_ZeroIsOne = 2,  // whoever types no number gets the first page; otherwise nothing happens
    PageBar_FromShown = 4,  // a tap counts from the page that is shown, even if another is on its way, and past the
                            // ends nothing is asked for
};

// Turns the pages of a list: by a ready cell (PagePickerCanvas or NumPickerSerchCanvas), or by buttons that the layout
// has in a canvas: FristCanvs, PreCanvs, NextCanvs, LastCanvs (or ButtonMin, ButtonPre, ButtonNext, ButtonMax), and
// CanvasPage.ImgPageSearch for the typed page.
class PageBar {
  public:
    void Bind(D_Paths& screen, const char* path, std::function<void(int page)> turn,
              int traits = 0);  // pages count from 0
    void Show(int page, int count);
    int GetPage() const { return m_page; }

  private:
    void _turnTo(int page);
    void _search(int page);
    void _showNumber();

    D_Canvas* m_bar = nullptr;
    D_EditBox* m_box = nullptr;  // where the page's number is typed; null: a label shows it
    std::function<void(int page)> m_turn;
    int m_page = 0, m_count = 1, m_traits = 0;
};
