#pragma once
#include "Classes/UI/Hero/HeroSkillExpUpgradeSubFrame.h"

// Raises the hero's skill with other heroes, whom the player gives up.
class HeroSkillHeroUpgradeSubFrame : public HeroSkillExpUpgradeSubFrame {
  public:
    static inline Single<HeroSkillHeroUpgradeSubFrame> m_pThis;
    explicit HeroSkillHeroUpgradeSubFrame(std::string layout = "HeroSkillHeroUpgradeSubFrame.xml")
        : HeroSkillExpUpgradeSubFrame(std::move(layout)) {
        m_question = E_AlertSimpleType{4};
        m_questionText = 1821;
        m_isPatient = true;
    }

    // ---- for the guide
    D_Canvas* GetGuideItem();  // the first hero who is only there to be given up; null: there is none
    void ChooseGuideItem();
    void GuideBtnSubmit(D_Control* button);

  protected:
    void _beginUI() override;
    std::vector<HeroFood> _getFoods() override;
    std::vector<size_t> _getAutoOrder() override { return _listOrder(); }
    void _fillFood(D_Canvas& cell, const HeroFood& food, bool isChosen) override;
    bool _isPrecious(const HeroFood& food) override;
    void _onClickFood(size_t index) override;
    void _eatItems() override;
    void _playTargetEffect(u16 effect) override;

  private:
    size_t _guideFood() const;
};
