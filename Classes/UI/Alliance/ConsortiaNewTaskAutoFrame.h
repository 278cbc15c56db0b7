#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/BaseFrame.h"

// The result of an automatic run: a list of what was won, and a list of what it cost.
class ConsortiaNewTaskAutoFrame : public BaseFrame {
  public:
    static inline Single<ConsortiaNewTaskAutoFrame> m_pThis;
    ConsortiaNewTaskAutoFrame() : BaseFrame("ItemInfoPop2New.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(const std::string& title, int wonText, const std::vector<TypeResInfoBig>& won, int spentText,
              const std::vector<TypeResInfoBig>& spent);
    void Show(int title, int wonText, const std::vector<TypeResInfoBig>& won, int spentText,
              const std::vector<TypeResInfoBig>& spent);

  private:
    void _initUI() override;
};
