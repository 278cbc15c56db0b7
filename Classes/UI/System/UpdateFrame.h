#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// The update screen.
class UpdateFrame : public BaseFrame {
  public:
    static inline Single<UpdateFrame> m_pThis;
    void InitPackageUrl(const std::string&, const std::string&, const std::string&) {
        Unbuilt("UpdateFrame::InitPackageUrl");
    }
    void ReLoad() { Unbuilt("UpdateFrame::ReLoad"); }
};
