#pragma once
#include "Classes/UI/Common/FormBase2.h"

class Hero;

// The attributes that a great pet gives its hero, and their sources.
class HeroPetTrainPropertyFrame : public FormBase2 {
  public:
    static inline Single<HeroPetTrainPropertyFrame> m_pThis;
    HeroPetTrainPropertyFrame() : FormBase2("HeroPetTrainPropertyFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* pet);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;

    Hero* m_pPet = nullptr;
};
