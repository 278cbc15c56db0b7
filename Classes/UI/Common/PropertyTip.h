#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Geometry.h"
#include "engine/Log.h"

// The small window that explains a property.
class PropertyTip {
  public:
    static inline Single<PropertyTip> m_pThis;
    void ShowByStr(engine::Point, const char*) { Unbuilt("PropertyTip::ShowByStr"); }
    void EndShowFrame() { Unbuilt("PropertyTip::EndShowFrame"); }
};
