#pragma once
#include "Classes/UI/Common/FormBase.h"

// The small map of a whole war. A tap on it chooses a place to go to.
class GVGThumbnailFrame : public FormBase {
  public:
    static inline Single<GVGThumbnailFrame> m_pThis;
    GVGThumbnailFrame() : FormBase("GVGThumbnailNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    void SetTouchId(int lot) { m_lot = lot; }  // call it before Show
    void ReflashThumbnail();

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _touch(D_Control* picture);
    void _showPlace();
    void _pin(engine::Point tip);
    void _tellPlace();

    int m_lot = 0;
};
