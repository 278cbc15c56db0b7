#pragma once
#include "Classes/UI/Common/FormBase.h"

// Presents a spell that the player can make from now on.
class GuideFrameMagicUnLock : public FormBase {
  public:
    static inline Single<GuideFrameMagicUnLock> m_pThis;
    GuideFrameMagicUnLock() : FormBase("GuideMagicUnLock.xml", Frame_Centred | Frame_Mutex) {}
    void Show(int magic);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
};
