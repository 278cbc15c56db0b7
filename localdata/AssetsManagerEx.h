#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"
#include "engine/Std.h"

// The downloaded resource package.
class AssetsManagerEx {
  public:
    static inline Single<AssetsManagerEx> m_pThis;
    std::string getVersion() { return Unbuilt("AssetsManagerEx::getVersion"); }
    void setVersion(const std::string&) { Unbuilt("AssetsManagerEx::setVersion"); }
};
