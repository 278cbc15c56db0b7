#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Describes a resource, an item or a battle spell.
class ResTipInfoPopFrame : public BaseFrame {
  public:
    static inline Single<ResTipInfoPopFrame> m_pThis;
    ResTipInfoPopFrame() : BaseFrame("ResTipInfoPopNew.xml", Frame_Centred | Frame_Mutex) {}
    using BaseFrame::Show;
    void Show(int resourceType);  // opens MainUIResTipInfoPopFrame
    void ShowItem(int item);
    void ShowPveMagicInfo(int magic);

  private:
    void _initUI() override;
    void _fill(const char* name, const char* text, const std::string& picture);
};
