#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

class D_Frame;

// The switch between a layout and its mirrored variant for the right-to-left language. It moves a screen's controls
// after a change of language. That is a new login, so only those of the login itself, of alerts and of the gift bag
// live through one. The variants stand in "arab/" and "left/" beside the layouts.
class D_LayoutSwitch {
  public:
    static inline Single<D_LayoutSwitch> m_This;
    static D_LayoutSwitch* Instance() { return m_This; }
    // True: all controls but lists stand where the layout has them, also under the display's cut-out.
    bool SwitchLayout(const std::string& file, D_Frame* frame);

  private:
    bool m_switches = false;
};
