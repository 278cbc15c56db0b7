#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"

class D_NumPickerCanvas;

// Lets the player choose an amount.
class AlertSimpNumUseForm : public AlertSimpleEmptyFrame {
  public:
    static inline Single<AlertSimpNumUseForm> m_pThis;
    AlertSimpNumUseForm() : AlertSimpleEmptyFrame("AlertSimpNumUseForm.xml") {}

    // Called with true and 0 when the amount has changed, true and 1 when it is confirmed, false when the dialog
    // closes. GetReturnValue() is the amount.
    using Answer = std::function<void(bool confirmed, int code)>;
    using AlertSimpleEmptyFrame::Show;
    void Show(int most, Answer answer, bool = true);
    void Close(bool animated) override;

    void SetResID(int resource);
    void SetLabelNum(int number) { _showNumber("#CanvasItem.Label1", number); }
    void SetResID2(int resource);  // a second resource beside the first; 0: none
    void SetLabelNum2(int number);

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _confirm();
    void _showNumber(const char* path, int number);

    D_NumPickerCanvas* m_picker = nullptr;
    Answer m_answer;
};
