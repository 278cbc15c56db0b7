#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"

class D_Canvas;
struct T_ConsortiaBoss;

enum E_BossAlert_Type { BossAlert_Skill = 0, BossAlert_Reward = 1 };
enum E_Boss_Skill_Type { BossSkill_None = 0, BossSkill_Common, BossSkill_Talent, BossSkill_SoulArms, BossSkill_Rune };

// The Alliance Boss: his skills, his hit points, his rewards, and the way to the battle with him.
class ConsortiaBossFrame : public FormBase {
  public:
    static inline Single<ConsortiaBossFrame> m_pThis;
    ConsortiaBossFrame() : FormBase("ConsortiaBoss.xml", Frame_Centred) {}
    void Show() override { Show(true); }
    void Show(bool animated) override;
    void ShowFrame() override;
    void Reflash();
    void RefreshAlert(E_BossAlert_Type type, E_Boss_Skill_Type skill);
    void DoRequestConsortiaBossInfo();
    void Update(float seconds);
    bool IsPanelShown();
    void HidePanel();
    void SetAddTime(float seconds) { m_fAddTime = seconds; }  // until the player may attack again
    float GetAddTime() const { return m_fAddTime; }

  private:
    void _initUI() override;
    void _initData() override;
    void _doClose() override;
    void _lock(bool locked);
    void _initBossInfo();
    void _initSkill();
    void _initRewardInfo();
    void _initBtn();
    void _refreshSkillAlert(E_Boss_Skill_Type skill);
    void _refreshRewardAlert();
    void _enter();
    void _claim();

    float m_fBossTime = 0, m_fAddTime = 0;
    std::vector<TypeResInfoBig> m_vecAlertRewards;  // rewards that the player can claim
};
