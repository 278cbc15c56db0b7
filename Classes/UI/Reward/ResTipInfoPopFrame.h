#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// What a resource, an item or a battle spell is.
class ResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<ResTipInfoPopFrame> m_pThis;
    ResTipInfoPopFrame() : BaseFrame("ResTipInfoPopNew.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int resourceType);  // on the main screen's own pop-up
    void ShowItem(int item);
    void ShowPveMagicInfo(int magic);

  private:
    void _initUI() override;
    void _fill(const char* name, const char* text, const std::string& picture);
};
