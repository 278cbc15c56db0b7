/*
 * Supplies entries and texts to ManualEntriesFrame and keeps its default _find, so a link's number
 * is itself the entry's id.
 */
#pragma once
#include "Classes/UI/Manual/ManualEntriesFrame.h"

// All skills that soul arms can have.
class ManualSoulArmsListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualSoulArmsListFrame> m_pThis;
    ManualSoulArmsListFrame() : ManualEntriesFrame("ManualSoulArmsListFrame.xml") {}

  private:
    std::vector<Entry> _list(int group) override;
    Story _tell(int id, int level) override;
};
