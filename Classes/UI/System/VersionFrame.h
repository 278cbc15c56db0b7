#pragma once
#include "Classes/UI/Common/BaseFrame.h"

// The progress of the version check, and the update that follows from it.
class VersionFrame : public BaseFrame {
  public:
    static inline Single<VersionFrame> m_pThis;
    VersionFrame() : BaseFrame("Version.xml", Frame_Centred) {}
    void Fresh();

  private:
    void _initUI() override;
    void _initData() override;
    void _showButton(const char* text, bool isOpen);
    void _goOn();
};
