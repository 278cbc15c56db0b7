#pragma once
#include <functional>
#include <vector>

class D_Canvas;
class D_Control;
class D_Label;

// The buttons for the selected building: they rise from the screen's lower edge one after the other, and sink again.
// They are placed as if all were as wide as the first one.
class ButtonRow {
  public:
    // row: the canvas that holds the buttons; line: a label with one line of text, for the height of a line
    // height: how much higher the buttons stand than usual
    void Bind(D_Canvas* row, D_Label* line, int screenWidth, int height = 0);
    void Show(std::vector<D_Canvas*> buttons, bool animate, std::function<void()> arrived);
    void Hide(bool animate, std::function<void()> gone);
    const std::vector<D_Canvas*>& GetButtons() const { return m_buttons; }

  private:
    void _arrive(D_Canvas* button, const std::function<void()>& arrived);
    void _alignName(D_Canvas* button) const;
    D_Canvas* m_row = nullptr;
    D_Label* m_line = nullptr;
    int m_width = 0, m_height = 0;
    std::vector<D_Canvas*> m_buttons, m_leaving;
};
