#pragma once
#include "Classes/UI/Common/FormBase.h"

// A few advertising videos a day, each of which brings some starlight.
class WatchVideoFrame : public FormBase {
  public:
    static inline Single<WatchVideoFrame> m_pThis;
    WatchVideoFrame() : FormBase("WatchVideoNew.xml", Frame_Centred | Frame_ShadeCloses) {}
    void onVideoRewardByAds();  // after a video was watched
    void onAdsBtnRefreshState(bool enable);

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _btnClickEvt();
    void _showTip(D_Control* control);
};
