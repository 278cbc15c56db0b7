#pragma once
#include "Classes/UI/Hero/HeroPage.h"

union MSG_RESP_DIVINITY_OPERATE;

// The divinity of a hero: his tier, and whether he is strong against gods or demons.
class HeroMainDivinitySubFrame : public HeroPage {
  public:
    static inline Single<HeroMainDivinitySubFrame> m_pThis;
    HeroMainDivinitySubFrame() : HeroPage("HeroMainDivinitySubFrame.xml") {}
    void Refresh(bool keep) override;
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _initTabs();
    void _divinityOperate(MSG_RESP_DIVINITY_OPERATE* message);
};
