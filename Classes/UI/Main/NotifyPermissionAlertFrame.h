#pragma once
#include "Classes/UI/Common/AlertSimpleFrame.h"

// Explains why notices are useful, before the system asks whether the game may send them.
class NotifyPermissionAlertFrame : public AlertSimpleFrame {
  public:
    static inline Single<NotifyPermissionAlertFrame> m_pThis;
    NotifyPermissionAlertFrame() : AlertSimpleFrame("NotifyPermissionAlertFrame.xml") {}
    void Show(const std::string& title, const std::string& content, const std::string& left, const std::string& right,
              bool animated = true);

  private:
    void _initUI() override;
    void _answer(bool allowed);
};

void AskToPostNotices();  // once on each device
