#pragma once
#include "Classes/UI/Common/FormBase.h"

// Letters that open by themselves, one after the other.
class NoticeEmailFrame : public FormBase {
  public:
    static inline Single<NoticeEmailFrame> m_pThis;
    NoticeEmailFrame() : FormBase("NoticeEmail.xml", Frame_Centred | Frame_Mutex) {}
    void Show() override;

  private:
    void _initUI() override;
    void _initData() override;
    void _showContent();
};
