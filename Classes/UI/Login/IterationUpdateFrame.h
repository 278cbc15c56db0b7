#pragma once
#include "Classes/UI/Common/FormBase2.h"

// Tells that this version is too old, and leads to the store.
class IterationUpdateFrame : public FormBase2 {
  public:
    static inline Single<IterationUpdateFrame> m_pThis;
    IterationUpdateFrame() : FormBase2("IterationUpdate.xml", Frame_Centred | Frame_ShownOnTop) {}
    using FormBase2::Show;
    void Show(const std::string& updateUrl, const std::string& serviceUrl);

  private:
    void _initUI() override;
    void _initData() override;
    void _update();
    void _askService();
    std::string m_updateUrl, m_serviceUrl;
};
