#pragma once
#include "Classes/UI/Codex/ManualEntriesFrame.h"

// The codex's page of relics, at their highest level.
class ManualHolyListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualHolyListFrame> m_pThis;
    ManualHolyListFrame() : ManualEntriesFrame("ManualHolyListFrame.xml") {}
    using ManualEntriesFrame::Refresh;
    void Refresh(bool again) override;

  private:
    void _initUI() override;
    void _setText() override { m_group = -1; }  // the page still tells of its relic in the old language
    std::vector<Entry> _list(int quality) override;
    Story _tell(int id, int level) override;
};
