/*
 * Declares the form that raises one hero's talent: callers open it with a hero, and the server's
 * answer comes in through RespUpgradeTalent. Levels and prices aren't kept here but looked up at
 * each redraw.
 */
#pragma once
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/FormBase2.h"

class Hero;
struct T_SkillInfo;
struct T_TalentUpgradeInfo;
union MSG_RESP_HERO_TALENT_LEVEL_UP;

// Raises a hero's talent to the next level, for items.
class HeroTalentUpgradeFrame : public FormBase2 {
  public:
    static inline Single<HeroTalentUpgradeFrame> m_pThis;
    HeroTalentUpgradeFrame() : FormBase2("HeroTalentUpgradeFrame.xml", Frame_Centred) {}
    virtual void Show(Hero* hero, bool animated);
    void Close(bool animated) override;
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;
    void RespUpgradeTalent(MSG_RESP_HERO_TALENT_LEVEL_UP* message);

  private:
    using FormBase2::Show;
    void _initUI() override;
    void _initData() override;
    void _refresh();
    void _fillLevel(const char* panel, const T_SkillInfo* skill);
    void _onClickButtonUpgrade();
    void _tellMissing(const T_TalentUpgradeInfo& upgrade);

    // Set by Show and not owned; it must stay valid while the form is shown.
    Hero* m_hero = nullptr;
    PendingAnswer m_isWaiting;  // for the server's answer
};
