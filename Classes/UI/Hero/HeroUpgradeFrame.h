#pragma once
#include "Classes/UI/Common/FormBase2.h"

class Hero;
class HeroUpgradeBaseSubFrame;

enum E_HeroUpgrade : int {
    Upgrade_Level = 0,
    Upgrade_Awake = 1,
    Upgrade_Skill = 2,
    Upgrade_SkillByHeroes = 3,
    Upgrade_Quick = 4,
};

// The window in which a hero grows: his card, and beside it the page for his next step. From the highest level of a
// star the window goes on to his promotion by itself, and from his last star to the top levels.
class HeroUpgradeFrame : public FormBase2 {
  public:
    static inline Single<HeroUpgradeFrame> m_pThis;
    explicit HeroUpgradeFrame(std::string layout = "HeroUpgradeFrame.xml")
        : FormBase2(std::move(layout), Frame_Centred | Frame_ShownOnTop) {}
    virtual void Show(Hero* hero, E_HeroUpgrade kind, bool animated);
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void Refresh();
    bool KeyBackClick() override { return IsEffectPlaying(); }

    // True while a page raises the hero step by step, without asking the player again.
    void SetAutoUpgradeEnabled(bool enabled) { m_isAutomatic = enabled; }
    bool IsAutoUpgradeEnabled() const { return m_isAutomatic; }

  protected:
    using FormBase2::Show;
    void _beginUI() override;
    void _beginData() override;
    void _closeClickEvt(D_Control* control) override;
    virtual void _showCurSubFrame(bool keepOffset);
    virtual void _refresh(bool keepOffset);
    virtual void _getSortedHeroes(std::vector<Hero*>& heroes);

    Hero* m_hero = nullptr;

  private:
    void _browse(int step);
    void _playUpdateAction(u16 effect);
    void _closePage();
    HeroUpgradeBaseSubFrame* _choosePage() const;

    HeroUpgradeBaseSubFrame* m_page = nullptr;
    E_HeroUpgrade m_kind = Upgrade_Level;
    bool m_isAutomatic = false;
};
