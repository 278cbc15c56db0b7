#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Std.h"

class D_Canvas;
class D_Control;
class D_Frame;
class D_ListBox;

// Moves a built screen's controls to where the mirrored variant of its layout has them, after a change between the
// right-to-left language and any other.
class D_LayoutSwitch {
  public:
    static inline Single<D_LayoutSwitch> m_This;
    static D_LayoutSwitch* Instance() { return m_This; }
    void SwitchLayout(const std::string& file, D_Frame* frame);

  private:
    using Paths = std::map<std::string, D_Control*>;
    static void _parseCanvas(const std::string& prefix, D_Canvas* canvas, Paths& paths);
    static void _resetLayout(const Paths& variant, D_Frame* frame);
    static void _resetListBox(D_ListBox* variant, D_ListBox* listBox);
    static void _resetCanvas(const Paths& variant, D_Canvas* canvas);
    static void _resetCtrlProperty(D_Control* from, D_Control* to);
    u8 m_lastLanguage = 0;
    bool m_switches = false;
};
