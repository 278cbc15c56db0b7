#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

// What is new, or the terms, before the game starts.
class NoticeVersionFrame : public BaseFrame {
  public:
    static inline Single<NoticeVersionFrame> m_pThis;
    void setEUProtocol(bool, bool) { Unbuilt("NoticeVersionFrame::setEUProtocol"); }
    bool checkShow() {
        Unbuilt("NoticeVersionFrame::checkShow");
        return true;
    }
    void checkShowEUNormal(const std::string&, const std::string&, const std::string&, const std::string&) {
        Unbuilt("NoticeVersionFrame::checkShowEUNormal");
    }
};
