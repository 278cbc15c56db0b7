/*
 * Supplies entries and texts to ManualEntriesFrame, and overrides _find because a link brings a
 * skill while entries are told by type.
 */
#pragma once
#include "Classes/UI/Manual/ManualEntriesFrame.h"

// All talents that pets can have.
class ManualPetTalentListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualPetTalentListFrame> m_pThis;
    ManualPetTalentListFrame() : ManualEntriesFrame("ManualPetTalentListFrame.xml") {}

  private:
    std::vector<Entry> _list(int group) override;
    int _find(int skill) override;
    Story _tell(int type, int level) override;
};
