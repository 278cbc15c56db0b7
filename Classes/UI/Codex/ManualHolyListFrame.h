#pragma once
#include "Classes/UI/Codex/ManualEntriesFrame.h"

// The codex's page of relics, at their highest level.
class ManualHolyListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualHolyListFrame> m_pThis;
    ManualHolyListFrame() : ManualEntriesFrame("ManualHolyListFrame.xml") {}

  private:
    void _initUI() override;
    std::vector<Entry> _list(int quality) override;
    Story _tell(int id, int level) override;
};
