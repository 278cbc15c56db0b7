#pragma once
#include "Classes/UI/Common/BaseFrame.h"

enum E_AnnounceType : int {
    Announce_Maintenance = 1,
    Announce_Update = 2,
    Announce_RequiredUpdate = 3,
    Announce_Bulletin = 4,
};

// The operators' announcements: maintenance and updates before the login, and the day's news in the city.
class AnnounceFrame : public BaseFrame {
  public:
    static inline Single<AnnounceFrame> m_pThis;
    AnnounceFrame() : BaseFrame("AnnounceFrame.xml") {}
    using BaseFrame::Show;
    void Show(E_AnnounceType kind);
    void SetAnnounce(const std::string& text);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _click(void (*act)());

    E_AnnounceType m_kind = {};
};
