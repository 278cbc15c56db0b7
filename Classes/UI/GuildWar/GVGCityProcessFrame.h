#pragma once
#include "Classes/UI/Common/FormBase.h"

// The times from which the cities of each class can be attacked.
class GVGCityProcessFrame : public FormBase {
  public:
    static inline Single<GVGCityProcessFrame> m_pThis;
    GVGCityProcessFrame() : FormBase("GVGCityProcessNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void RefreshTimeAndState();

  private:
    void _initUI() override;
    void _initData() override;
};
