/*
 * Supplies the entries, here grouped by quality, and their texts to the page logic of
 * ManualEntriesFrame, with set-up of its own in _initUI.
 */
#pragma once
#include "Classes/UI/Manual/ManualEntriesFrame.h"

// All holy relics at their best.
class ManualHolyListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualHolyListFrame> m_pThis;
    ManualHolyListFrame() : ManualEntriesFrame("ManualHolyListFrame.xml") {}

  private:
    void _initUI() override;
    std::vector<Entry> _list(int quality) override;
    Story _tell(int id, int level) override;
};
