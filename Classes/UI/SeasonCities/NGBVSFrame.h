#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Introduces the opponents of the day's season battle, once a day.
class NGBVSFrame : public BaseFrame {
  public:
    static inline Single<NGBVSFrame> m_pThis;
    NGBVSFrame() : BaseFrame("NGBVsFrame.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _EntranceAnimation();
    void _openFrame();

    std::map<D_Control*, engine::Point> m_places;  // where the layout placed the controls
};
