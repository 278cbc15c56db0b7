#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Hero/HeroPage.h"

// The talents of the shown hero: one is active, and great heroes have room for a second.
class HeroTalentSubFrame : public HeroPage {
  public:
    static inline Single<HeroTalentSubFrame> m_pThis;
    HeroTalentSubFrame() : HeroPage("HeroTalentSubFrame.xml") {}
    void Refresh(bool keep) override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _fillCell(const char* path, u16 talent);
    void _onClickTalent(const char* path);

    PendingAnswer m_isWaiting;  // for the server's answer
};
