#pragma once
#include "Classes/UI/Hero/HeroExpUpgradeSubFrame.h"

// Raises the hero's skill with items that teach, or with cards of other heroes.
class HeroSkillExpUpgradeSubFrame : public HeroExpUpgradeSubFrame {
  public:
    static inline Single<HeroSkillExpUpgradeSubFrame> m_pThis;
    explicit HeroSkillExpUpgradeSubFrame(std::string layout = "HeroSkillExpUpgradeSubFrame.xml")
        : HeroExpUpgradeSubFrame(std::move(layout)) {
        m_purpose = ItemUse_HeroSkillExp;
        m_question = E_AlertSimpleType{3};
    }
    void GetSortedHeroes(std::vector<Hero*>& heroes) override;

  protected:
    void _beginUI() override;
    void _refresh(bool keepOffset) override;
    std::vector<HeroFood> _getFoods() override;
    i64 _calcNeedExpToMaxLevel() override;
    std::vector<size_t> _getAutoOrder() override;
    void _showExp(int add) override;
    void _refreshProperties(bool) override {}
    void _playTargetEffect(u16 effect) override;
    int _expOfHero(const struct T_HeroInfo& teacher) const;  // another form of the same hero gives twice as much

  private:
    void _onClickCanvasSkill();
};
