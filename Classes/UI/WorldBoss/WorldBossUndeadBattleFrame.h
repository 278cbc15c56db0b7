#pragma once
#include "Classes/UI/Battle/SendingBattleFrame.h"
#include "map/INode.h"

class NormalMap;

// The battle with the undead boss. Wherever he falls a vortex opens. Balls of energy drift into it, and the user
// gathers what he can of them.
class WorldBossUndeadBattleFrame : public SendingBattleFrame {
  public:
    static inline Single<WorldBossUndeadBattleFrame> m_pThis;
    WorldBossUndeadBattleFrame() : SendingBattleFrame("WorldBossUndeadBattle.xml") {}
    void Close(bool animated) override;
    void Update(float seconds) override;
    bool SendSoldier(int* x, int* y);
    int IsHeroDead() { return IsShow() ? GetLastFallen() : 0; }

    // ---- what the battle tells of the vortex; places on the map
    void CreateVortex(int x, int y);
    void DestroyVortex();
    void CreateEnergyBall(int ball, int speed, int x, int y);
    void ChangeBallColor(int ball, int color);
    void DestroyEnergyBall(int ball, int x, int y, int color, int reason);
    void UpdateEnergy(int energy, int camp);

  private:
    void _initUI() override;
    void _beginData() override;
    void _onFight() override;
    void _leave() override;
    void _initSides();

    // ---- the vortex
    static NormalMap* _map();
    void _beginVortex();
    void _endVortex();
    void _changeView(bool isVortex);
    void _growVortex();
    void _removeVortex();
    void _showCooling(bool animated);
    void _hideCooling();

    // ---- its balls
    D_Control* _ballOf(int ball);
    void _touchBegins(int state, int x, int y, D_Control* control);
    void _touchMoves(int state, int x, int y, D_Control* control);
    void _collect(D_Control* ball);
    void _burst(D_Control* ball, int color, int reason, engine::Point collector);
    bool _flightEnds(INode* node);
    void _clearBalls();

    struct Vortex {
        engine::Point place, onScreen;
        float left = 0;     // seconds that it stays; 0: there is none
        float cooling = 0;  // until the next one may open
        float zoom = 1;     // of the map, before
        engine::Ptr<INode> node;
    } m_vortex;
    std::vector<D_Control*> m_balls;  // whose tag is 0 are free; others show the ball of that number
    std::vector<int> m_effects;       // of bursts
    engine::Point m_touchStart;
    bool m_isSwipe = false;
};
