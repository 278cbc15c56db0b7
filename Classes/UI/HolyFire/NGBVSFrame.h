#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// Before the first look of a day at the fights: who meets whom.
class NGBVSFrame : public BaseFrame {
  public:
    static inline Single<NGBVSFrame> m_pThis;
    NGBVSFrame() : BaseFrame("NGBVsFrame.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _EntranceAnimation();
    void _openFrame();

    std::map<D_Control*, engine::Point> m_places;  // as the layout has them
};
