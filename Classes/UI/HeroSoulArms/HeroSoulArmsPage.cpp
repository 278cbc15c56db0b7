#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"

#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsInfoAlertFrame.h"
#include "uitoolkit/D_Canvas.h"

i32 SoulArmsValueOf(const Hero& hero, Hero_Attr attribute) {
    const int place = attribute <= Attr_HP ? 1 - attribute : attribute - 2;  // in the order of HeroBonus
    return i32(hero.add[Add_SoulArms][place]);
}

Hero* HeroSoulArmsPage::_hero() { return HeroSoulArmsFrame::m_pThis->GetHero(); }

const SoulArmsInfoNode* HeroSoulArmsPage::_arms() {
    const Hero* hero = _hero();
    return hero ? hero->soulArms : nullptr;
}

bool HeroSoulArmsPage::_canSubmit() {
    const D_Control* button = Get("#ButtonSubmit");
    return button->isVisible() && button->IsTouchEnable();
}

void HeroSoulArmsPage::_onClickButtonInfo(D_Control*) {
    PlayClickSound();
    if (const SoulArmsInfoNode* arms = _arms()) HeroSoulArmsInfoAlertFrame::m_pThis->Show(arms->id, true);
}
