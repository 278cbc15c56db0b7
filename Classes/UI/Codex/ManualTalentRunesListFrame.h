#pragma once
#include "Classes/UI/Codex/ManualEntriesFrame.h"

// The codex's page of heroes' talents, with the runes of both kinds that give the same skills.
class ManualTalentRunesListFrame : public ManualEntriesFrame {
  public:
    static inline Single<ManualTalentRunesListFrame> m_pThis;
    ManualTalentRunesListFrame() : ManualEntriesFrame("ManualTalentRunesListFrame.xml") {}

  private:
    enum Group : int { Talents = 1, FirstRunes = 2 };
    std::vector<Entry> _list(int group) override;
    int _find(int link) override;
    Story _tell(int id, int level) override;
    int m_group = Talents;
};
