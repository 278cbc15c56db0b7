/*
 * Shows which hero a soul arm belongs to, in a small window without an OK button. Show stores the
 * id first, because _initData looks up the soul arm and its awakened hero from it.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsHeroAlertFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "uitoolkit/D_Image.h"

void HeroSoulArmsHeroAlertFrame::Show(u16 arms, bool animated) {
    m_arms = arms;
    AlertSimpleFrame::Show(animated);
}

void HeroSoulArmsHeroAlertFrame::_initData() {
    constexpr int Title = 117749;
    SetButtonOKVisible(false);
    SetTitleId(Title);
    const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(m_arms);
    const T_HeroInfo* hero =
        info && !info->OpenNeed.empty() ? StaticDB::GetAwakeHeroInfo(info->OpenNeed.front()) : nullptr;
    // The hero pointer serves as the condition: for an unknown soul arm or hero all four controls
    // are hidden and only the title remains.
    Visible({{"#HeroNewCanvas", hero}, {"#ImageQuality", hero}, {"#LabelName", hero}, {"#ImageCamp", hero}});
    if (!hero) return;
    Get<D_HeroNewCanvas>("#HeroNewCanvas")->SetHero(hero);
    Image("#ImageQuality", "ui/res/HeroNew/deco%d.png", hero->Quality);
    TextId("#LabelName", hero->NameID);
    SetHeroCamp(Get<D_Image>("#ImageCamp"), hero);
}
