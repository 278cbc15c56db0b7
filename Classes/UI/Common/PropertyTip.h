#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The small window that explains a property.
class PropertyTip {
  public:
    static inline Single<PropertyTip> m_pThis;
    void EndShowFrame() { Unbuilt("PropertyTip::EndShowFrame"); }
};
