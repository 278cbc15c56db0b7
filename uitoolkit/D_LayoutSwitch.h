#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class D_Frame;

// The switch between a layout and its mirrored variant. It moves a screen's controls after a change between the
// right-to-left language and any other. The variants stand in "arab/" and "left/" beside the layouts.
class D_LayoutSwitch {
  public:
    static inline Single<D_LayoutSwitch> m_This;
    static D_LayoutSwitch* Instance() { return m_This; }
    void SwitchLayout(const std::string& file, D_Frame* frame);

  private:
    u8 m_lastLanguage = 0;
    bool m_switches = false;
};
