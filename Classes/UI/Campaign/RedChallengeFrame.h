#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

class Hero;
struct T_HeroInfo;
union MSG_RESP_RED_CHALLENGE_REFRESH;

enum E_RedChallengeFrameTab : int { RedChallenge_Main, RedChallenge_Team };

// The Red Challenge: bosses that the player fights one after the other, each with a hero of his choice.
class RedChallengeFrame : public FormBase2 {
  public:
    static inline Single<RedChallengeFrame> m_pThis;
    RedChallengeFrame() : FormBase2("RedChallengeNewFrame.xml", Frame_Centred) {}
    void ShowFrame() override;
    void Refresh();
    void Update();  // each second
    void RespRedChallengeRefresh(const MSG_RESP_RED_CHALLENGE_REFRESH* message);
    std::vector<int> GetHeroes() const;  // the chosen hero, or none
    void SetHero(int hero) { m_hero = hero; }

  private:
    void _initUI() override;
    void _closeClickEvt(D_Control* control) override;
    void _setText() override;
    void _initData() override;
    void _changeTab(E_RedChallengeFrameTab tab);

    // ---- the boss
    void _updateBoss();
    void _updateLevels();
    void _updateBottom();
    void _fillBoss(D_Canvas& panel);
    D_Canvas* _skillsOf(D_Canvas& panel);
    void _fillLevel(D_Canvas& cell, int level);
    void _challenge();
    void _exchangeBoss();
    void _renewBoss();
    void _buyAttempt();

    // ---- the hero who fights him
    void _updateTeam();
    void _updateChosen();
    void _showSkills(Hero& hero);
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _choose(Hero* hero);
    void _start();

    E_RedChallengeFrameTab m_tab = RedChallenge_Main;
    int m_hero = 0;  // 0: no hero is chosen
    D_ListBox_Binder<int> m_levels;
    D_ListBox_Binder<Hero*> m_heroes;
};

namespace RedChallenge {

// Shows the figure, name, camp and stars of the boss or of the hero who fights him.
void ShowFighter(D_Canvas& panel, const T_HeroInfo& info, int level);

}  // namespace RedChallenge
