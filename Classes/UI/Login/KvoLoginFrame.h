/*
 * Declares a picture screen that remembers when it was opened, so its owner can ask when to close
 * it.
 */
#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "engine/Director.h"

// The publisher's picture before the login.
class KvoLoginFrame : public BaseFrame {
  public:
    static inline Single<KvoLoginFrame> m_pThis;
    KvoLoginFrame() : BaseFrame("kvologin.xml") {}
    void Show() override;
    bool IsTimeToClose() const;

  private:
    engine::TimeStamp m_shownAt;
};
