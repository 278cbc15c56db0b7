#pragma once
#include "Classes/UI/Hero/HeroSkillExpUpgradeSubFrame.h"
#include "Classes/UI/Hero/HeroSkillHeroUpgradeSubFrame.h"

// Base of the two pages that raise a pet's skill as a hero's is raised. The pet's level limits the skill's.
template <class Page>
class PetSkillPage : public Page {
  public:
    using Page::Page;

  protected:
    void _beginUI() override;
    void _refresh(bool keepOffset) override;
    i64 _calcNeedExpToMaxLevel() override;
    void _showExp(int add) override;
    void _sayFull() override;
    void _playTargetEffect(u16 effect) override;
    void _openOther(int tab);  // opens the page that raises the skill with heroes, or with items

  private:
    void _onClickCanvasSkill();
};

// Raises a pet's skill with items.
class HeroPetTrainSkillExpUpgradeSubFrame : public PetSkillPage<HeroSkillExpUpgradeSubFrame> {
  public:
    static inline Single<HeroPetTrainSkillExpUpgradeSubFrame> m_pThis;
    HeroPetTrainSkillExpUpgradeSubFrame() {
        m_purpose = ItemUse_PetSkillExp;
        m_question = E_AlertSimpleType{5};
    }

  private:
    void _initUI() override;
};
