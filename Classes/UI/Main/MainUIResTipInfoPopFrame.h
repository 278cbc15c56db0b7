#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What a resource is, and how much of it the user has.
class MainUIResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<MainUIResTipInfoPopFrame> m_pThis;
    MainUIResTipInfoPopFrame() : BaseFrame("MainUIResTipInfoPopNew.xml", Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int type);
    void ShowNewTDEXPTip() { Show(99); }
    void ShowAsResurrection();  // in the war for territories

  private:
    void _initUI() override;
    void _showGems(bool shows);
    void _showAmount(const std::string& amount);
    engine::Rect m_contentPlace;  // as the layout has it
};
