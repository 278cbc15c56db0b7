/*
 * Declares the form for one hero, whom callers must name: the inherited Show is private here, so
 * the form can't be opened through this class without going through the overload that stores the
 * hero.
 */
#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;

// Chooses the pet that accompanies a hero.
class HeroPetChooseFrame : public FormBase2 {
  public:
    static inline Single<HeroPetChooseFrame> m_pThis;
    HeroPetChooseFrame() : FormBase2("HeroPetChooseFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, bool animated);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh(bool keepOffset);
    void _fillPet(D_Canvas& cell, Hero* pet);
    void _choose(Hero* pet);
    bool _isWithAnother(const Hero& pet) const;

    Hero* m_pHero = nullptr;
    D_ListBox_Binder<Hero*> m_pets;
};
