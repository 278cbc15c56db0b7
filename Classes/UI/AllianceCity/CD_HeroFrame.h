#pragma once
#include "Classes/UI/Common/FormBase.h"

class Hero;
struct TypeResInfo;
union MSG_RESP_GUILD_DONATE;

enum E_CDHeroFrameTab : int { CDHERO_TAB_LIST = 0, CDHERO_TAB_INFO = 1, CDHERO_TAB_DONATE = 2 };
enum E_CDHeroInfoSubTab : int { CDHERO_INFO_SKILL = 0, CDHERO_INFO_ATTR = 1 };
enum E_CDHeroDonateSubTab : int { CDHERO_DONATE_EXP = 0, CDHERO_DONATE_SKILL = 1, CDHERO_DONATE_STAR = 2 };

// The heroes of the alliance's Domain: the list, the page of a hero, and members' donations to him.
class CD_HeroFrame : public FormBase {
  public:
    static inline Single<CD_HeroFrame> m_pThis;
    CD_HeroFrame() : FormBase("cd_hero.xml", Frame_Centred | Frame_Mutex) {}
    void Show(E_CDHeroFrameTab tab);
    void ShowHeroInfo(u16 hero, int view);
    void ShowHeroDonate(u16 hero, int kind);
    void Refresh();
    void Update(float);
    void RespGuildDonate(MSG_RESP_GUILD_DONATE* message);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _doClose() override;
    Hero* _hero() const;  // the shown hero
    void _open(u16 hero, E_CDHeroFrameTab tab);
    void _changeTab(E_CDHeroFrameTab tab);
    void _back();

    void _updateMainHerolist();
    void _updateMainHerolistBoxItem(D_Canvas& cell, Hero* hero);
    std::vector<Hero*> _listed() const;

    // ---- the page of a hero
    struct Progress {
        i64 now = 0, most = 0;
    };
    Progress _getHeroExp() const;
    Progress _getHeroSkillExp() const;
    Progress _getHeroStarExp() const;
    static void _showProgress(D_Canvas& panel, const char* bar, const char* label, Progress progress);
    void _updateInfoCanvas_Base();
    void _showSkill();
    void _showAttributes();
    void _upgrade();
    void _step(int by);

    // ---- donations
    void _showDonateCanvas();
    void _updateDonateHero();
    void _updateDonateProgress();
    void _updateDonate_ChoiceCanvs();
    void _updateDonate_StarCanvs();
    void _updateDonateTime();
    void SetDonateEnable(bool enable);
    void _donateClick(u16 option);
    bool _refuses(Hero* hero, u16 option);  // if so, tells the player why

    E_CDHeroFrameTab m_tab = CDHERO_TAB_LIST;
    E_CDHeroInfoSubTab m_view = CDHERO_INFO_SKILL;
    E_CDHeroDonateSubTab m_kind = CDHERO_DONATE_EXP;
    int m_hero = 0;
    std::vector<int> m_listed;                       // the heroes as the list showed them last
    float m_progressHeight = 0, m_factorHeight = 0;  // heights in the layout
};
