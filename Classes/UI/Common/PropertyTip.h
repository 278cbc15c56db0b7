#pragma once
#include "Classes/UI/Common/BaseTipFrame.h"
#include "engine/Geometry.h"

enum Hero_Attr : int;

// The small window that names a hero's attribute while the player presses its icon.
class PropertyTip : public BaseTipFrame {
  public:
    static inline Single<PropertyTip> m_pThis;
    PropertyTip() : BaseTipFrame("PropretyTip.xml") {}
    using BaseTipFrame::Show;
    void Show(engine::Point at, Hero_Attr attribute);
    void ShowByStr(engine::Point at, const std::string& text);
    void EndShowFrame();
};
