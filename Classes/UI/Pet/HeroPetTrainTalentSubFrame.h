#pragma once
#include "Classes/UI/Pet/PetPage.h"

struct T_PetTalent;

// The talent of a great pet: it is drawn, and a good one can be raised.
class HeroPetTrainTalentSubFrame : public PetPage {
  public:
    static inline Single<HeroPetTrainTalentSubFrame> m_pThis;
    HeroPetTrainTalentSubFrame() : PetPage("HeroPetTrainTalentSubFrame.xml") {}
    void Refresh(bool playEffect) override;
    void DisableRefreshBtn();

  private:
    void _initUI() override;
    void _initData() override;
    void _resetButton();
    void _fillTalentInfo(const char* panel, const T_PetTalent& talent);
    void _advance();
    void _draw();
    void _pay();
};
