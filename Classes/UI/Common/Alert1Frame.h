#pragma once
#include "Classes/UI/Common/AnyText.h"
#include "Classes/UI/Common/FormBase.h"

// A question with one button. Whatever else closes it means no.
class Alert1Frame : public FormBase {
  public:
    static inline Single<Alert1Frame> m_pThis;
    Alert1Frame() : FormBase("alert1New.xml", Frame_Centred | Frame_Mutex) {}

    using FormBase::Show;
    using Answer = std::function<void(bool confirmed)>;
    // Without a title the window has its usual title; empty lines are hidden.
    void Show(const AnyText& title, const AnyText& info, const AnyText& content, Answer answer, bool showButton);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _setText() override;
    void _doClose() override;
    void _showLine(const char* path, const std::string& text);
    void _finish(bool confirmed);
    Answer m_answer;
};
