#pragma once
#include "engine/Std.h"

class D_Canvas;
class D_EditBox;
class D_Paths;

// Turns the pages of a list: by a ready cell (PagePickerCanvas or NumPickerSerchCanvas), or by buttons that the layout
// has in a canvas: FristCanvs, PreCanvs, NextCanvs, LastCanvs (or ButtonMin, ButtonPre, ButtonNext, ButtonMax), and
// CanvasPage.ImgPageSearch for the typed page.
class PageBar {
  public:
    void Bind(D_Paths& screen, const char* path, std::function<void(int page)> turn);  // pages are counted from 0
    void Show(int page, int count);
    int GetPage() const { return m_page; }

  private:
    void _turnTo(int page);
    void _showNumber();

    D_Canvas* m_bar = nullptr;
    D_EditBox* m_box = nullptr;  // where the page's number is typed; null: a label shows it
    std::function<void(int page)> m_turn;
    int m_page = 0, m_count = 1;
};
