#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// A resource's description, and how much of it the player has.
class MainUIResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<MainUIResTipInfoPopFrame> m_pThis;
    MainUIResTipInfoPopFrame() : BaseFrame("MainUIResTipInfoPopNew.xml", Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int type);
    void ShowNewTDEXPTip() { Show(99); }
    void ShowAsResurrection();  // describes the resurrections in the War for the Forts

  private:
    void _initUI() override;
    void _showGems(bool shows);
    void _showAmount(const std::string& amount);
    engine::Rect m_contentPlace;  // the content's place in the layout
};
