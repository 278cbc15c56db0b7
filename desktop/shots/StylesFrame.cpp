// All pieces that layouts take by Style, in one window. A change to one of them changes every screen.
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

namespace {

class StylesFrame : public FormBase {
  public:
    static inline Single<StylesFrame> m_pThis;
    StylesFrame() : FormBase("StylesFrame.xml", Frame_Centred) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _fillTask(D_Canvas& cell, int task);
    D_ListBox_Binder<int> m_tasks;
};

void StylesFrame::_initUI() {
    // The empty handler means that a click on a tab switches the tab and runs no code of this
    // frame.
    _bindTabClick("Tabs", {});
    m_tasks.Bind(this, "#ListTask", &StylesFrame::_fillTask);
}

void StylesFrame::_initData() {
    SetTitle("All styles");
    Text("Tabs.Tab1.CanvasTabTitle.Label", "Heroes");
    Text("Tabs.Tab2.CanvasTabTitle.Label", "Equipment");
    Text("Tabs.Tab3.CanvasTabTitle.Label", "Runes");
    // Relies on the tabs having been bound in _initUI.
    _triggerTabClick("Tabs", 1);
    // The numbers are not ids of real tasks: _fillTask derives the whole row from them.
    m_tasks.BindItemDatas({1, 2, 3});
    // Each name serves both as the control to look up and as the text on it.
    for (const char* button : {"Gold", "Green", "Blue", "Red"}) Text(std::string(button) + ".Label", button);
    Text("Price.Label", "Buy");
    Price("Price.LabelPrice", 1280, 900);
    Text("Empty.Label", "There is nothing here yet.");
}

// Covers the three states of a row. Task 1 reads 5/5 with a button that can be pressed, task 2
// reads 7/10 with a disabled button, and task 3 reads 15/15 with the image in place of the button.
void StylesFrame::_fillTask(D_Canvas& cell, int task) {
    cell.Text("LabelDes", "Win %d battles in the arena", task * 5);
    cell.Text("LabelCount", "%d/%d", task == 2 ? 7 : task * 5, task * 5);
    cell.Visible({{"BtnGet", task < 3}, {"ImgGet", task == 3}});
    cell.Enable("BtnGet", task == 1);
    cell.Text("BtnGet.Label", "Claim");
}

}  // namespace
