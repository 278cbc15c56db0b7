#pragma once
#include "Classes/UI/Common/FormBase.h"
#include "localdata/LocalFile.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Chooses the notices that the device shows while the game is closed.
class PushConfigFrame : public FormBase {
  public:
    static inline Single<PushConfigFrame> m_pThis;
    PushConfigFrame() : FormBase("PushConfig.xml", Frame_Centred | Frame_Mutex) {}

  private:
    void _initUI() override;
    void _initData() override;
    void _setText() override;
    void _fill(D_Canvas& cell, const PushConfigInfo& kind);

    D_ListBox_Binder<PushConfigInfo> m_kinds;
};
