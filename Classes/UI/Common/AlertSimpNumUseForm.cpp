/*
 * Couples a number picker to a dialog that reports through one callback. Show sets the picker to 1
 * and stores the answer; a changed number goes through _refresh, which keeps it in m_returnValue,
 * updates the label and calls the answer. Confirming and closing both take the answer out of
 * m_answer first, so its final call comes only once.
 */
#include "Classes/UI/Common/AlertSimpNumUseForm.h"

#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_NumPickerCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"

void AlertSimpNumUseForm::_initUI() {
    Click("CanvasMain.Button", &AlertSimpNumUseForm::_confirm);
    // A touch anywhere ends typing, and the typed number counts.
    Click("CanvasMain.CanvasTouch", &AlertSimpNumUseForm::_refresh);
    if (D_Control* area = Get("CanvasMain.CanvasTouch")) area->SetSwallowsTouches(false);
    m_picker = Get<D_NumPickerCanvas>("CanvasMain.NumPickerCanvas");
    if (m_picker) m_picker->SetCallback([this](int) { _refresh(); });
}

void AlertSimpNumUseForm::_initData() {
    Visible({{"#CanvasItem.Image2", false}, {"#CanvasItem.Label2", false}, {"#CanvasItem.Canvas", false}});
}

void AlertSimpNumUseForm::Show(int most, Answer answer, bool) {
    FrameManager::m_pThis->PopFrame(this, false, true);  // the dialog that this one replaces closes without an answer
    Show(true);
    SetTitleId(68);
    // Stored only now, because a Close on the way here would empty m_answer and call it with
    // false.
    m_answer = std::move(answer);
    if (m_picker) m_picker->SetPicker(most, 1, 1);
    _refresh();
}

void AlertSimpNumUseForm::Close(bool animated) {
    // Emptied first and called last, so an answer that opens this dialog again can store a new one
    // that this Close doesn't wipe.
    const Answer answer = std::exchange(m_answer, {});
    AlertSimpleEmptyFrame::Close(animated);
    if (answer) answer(false, 0);
}

void AlertSimpNumUseForm::_confirm() {
    _refresh();  // a number may have been typed
    // Taken out before Close, which would otherwise report false and 0 as well.
    const Answer answer = std::exchange(m_answer, {});
    Close(false);
    if (answer) answer(true, 1);
}

void AlertSimpNumUseForm::_refresh() {
    if (!m_picker) return;
    const int number = int(m_picker->GetValue());
    // The exchange stores the new number and yields the old one, so a touch that changes nothing
    // ends here without calling the answer.
    if (number == std::exchange(m_returnValue, number)) return;
    SetLabelNum(number);
    if (m_answer) m_answer(true, 0);
}

// ---- the item or resource

void AlertSimpNumUseForm::_showNumber(const char* path, int number) {
    auto* label = Get<D_Label>(path);
    if (!label) return;
    label->SetText(number, true);
    CentreRow(label->GetCanvas(), 5);
}

void AlertSimpNumUseForm::SetResID(int resource) {
    if (auto* picture = Get<D_ResImage>("#CanvasItem.Image1")) picture->SetResID(resource);
}

void AlertSimpNumUseForm::SetResID2(int resource) {
    auto* picture = Get<D_ResImage>("#CanvasItem.Image2");
    if (!picture) return;
    Visible({{"#CanvasItem.Canvas", resource}, {"#CanvasItem.Image2", resource}});
    if (resource) return picture->SetResID(resource);
    Visible("#CanvasItem.Label2", false);
    CentreRow(picture->GetCanvas(), 5);
}

void AlertSimpNumUseForm::SetLabelNum2(int number) {
    Visible("#CanvasItem.Label2", number);
    _showNumber("#CanvasItem.Label2", number);
}
