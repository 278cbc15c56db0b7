#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Log.h"

enum E_AnnounceType : int { Announce_Maintenance = 1, Announce_Update = 2, Announce_RequiredUpdate = 3 };

// Notices of maintenance and updates before the login.
class AnnounceFrame : public BaseFrame {
  public:
    static inline Single<AnnounceFrame> m_pThis;
    using BaseFrame::Show;
    void Show(E_AnnounceType) { Unbuilt("AnnounceFrame::Show"); }
    void SetAnnounce(const std::string&) { Unbuilt("AnnounceFrame::SetAnnounce"); }
};
