/*
 * Declares the page of pets' talents, which hands its base entries by talent type and turns a
 * linked skill into such a type.
 */
#pragma once
#include "Classes/UI/Codex/ManualEntriesFrame.h"

// The codex's page of pets' talents.
class ManualPetTalentListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualPetTalentListFrame> m_pThis;
    ManualPetTalentListFrame() : ManualEntriesFrame("ManualPetTalentListFrame.xml") {}

  private:
    std::vector<Entry> _list(int group) override;
    int _find(int skill) override;
    Story _tell(int type, int level) override;
};
