#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class Hero;
class INode;
class TDBaseScene;
struct T_TowerDefenceNodeInfo;

enum E_TDBattleStatus : int {
    TDBattle_Prepare,  // until the player places his first hero, or the time is over
    TDBattle_Fight,
    TDBattle_Finishing,  // waits for the result
    TDBattle_Over,
};

// The screen over a battle of the Ramparts. The player places his heroes on their sites; each wave is announced where
// its road begins.
class TDBattleFrame : public BaseFrame {
  public:
    static inline Single<TDBattleFrame> m_pThis;
    TDBattleFrame() : BaseFrame("TDBattleNew.xml", Frame_Centred) {}
    void Close(bool animated) override;
    void Update(float seconds);
    void SetStatus(E_TDBattleStatus status);
    void RequestFinishBattle();
    void SendHero(int kind, int column, int row, INode*);  // sends the chosen hero to the touched floor
    static void Leave();                                   // leads back to the screen of the Ramparts

  private:
    void _initUI() override;
    void _initData() override;

    void _finish(E_TDBattleStatus before);
    void _end();
    void _showClock();
    void _showInfo();

    // ---- the heroes
    void _listHeroes();
    void _fillHero(D_Canvas& cell, Hero* hero);
    void _select(D_Canvas* cell);
    void _selectNext();
    void SetHeroPos(Hero& hero, u16 site, int column, int row);

    // ---- the waves
    struct Tip {
        const T_TowerDefenceNodeInfo* wave;
        int start, duration;  // milliseconds
        bool isBoss;
        engine::Weak<D_Canvas> shown{};
        bool isStarted = false;
    };
    void _announce();
    void _updateTips(float);
    void _start(Tip& tip);
    void _stop(Tip& tip);
    void _showBoss(const T_TowerDefenceNodeInfo& wave);
    void _hideBoss();
    void _clearTips();

    E_TDBattleStatus m_status = TDBattle_Prepare;
    float m_left = 0;  // seconds
    bool m_isBegun = false;
    D_Canvas* m_selected = nullptr;
    std::set<u16> m_sites;  // sites where heroes stand
    std::vector<Tip> m_tips;
};
