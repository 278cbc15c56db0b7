#pragma once
#include "Classes/UI/HeroTalent/HeroTalentAlertFrame.h"

union MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP;

// Follows a run of draws for a soul arm's skill.
class HeroSoulArmsSkillAlertFrame : public HeroTalentAlertFrame {
  public:
    static inline Single<HeroSoulArmsSkillAlertFrame> m_pThis;
    void Server_RespSoulArmsRefreshSkip(MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP* message);

  private:
    void _setText() override;
    int _title() const override { return 2094; }
    std::string _levelText(int level) const override;
};
