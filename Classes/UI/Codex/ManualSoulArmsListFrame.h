/*
 * Supplies the base page with soul arms entries and with the story of one entry at one level,
 * through two overrides.
 */
#pragma once
#include "Classes/UI/Codex/ManualEntriesFrame.h"

// The codex's page of soul arms' skills.
class ManualSoulArmsListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualSoulArmsListFrame> m_pThis;
    ManualSoulArmsListFrame() : ManualEntriesFrame("ManualSoulArmsListFrame.xml") {}

  private:
    std::vector<Entry> _list(int group) override;
    Story _tell(int id, int level) override;
};
