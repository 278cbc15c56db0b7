#pragma once
#include "Classes/UI/Battle/SendingBattleFrame.h"
#include "map/INode.h"

class NormalMap;

// The battle against the Bone King. A vortex opens where he falls. Balls of energy drift into it, and the player
// gathers as many as he can.
class WorldBossUndeadBattleFrame : public SendingBattleFrame {
  public:
    static inline Single<WorldBossUndeadBattleFrame> m_pThis;
    WorldBossUndeadBattleFrame() : SendingBattleFrame("WorldBossUndeadBattle.xml", 0, {.isPadded = true}) {}
    void Close(bool animated) override;
    void Update(float seconds) override;
    bool SendSoldier(int* x, int* y);
    int IsHeroDead() { return IsShow() ? GetLastFallen() : 0; }

    // ---- the vortex, called by the battle; places on the map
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
        float left = 0;     // seconds until the vortex closes; 0: there is none
        float cooling = 0;  // seconds until the next vortex may open
        float zoom = 1;     // the map's zoom before the vortex
        engine::Ptr<INode> node;
    } m_vortex;
    std::vector<D_Control*> m_balls;  // controls with the tag 0 are free; others show the ball of that number
    std::vector<int> m_effects;       // effects of bursting balls
    engine::Point m_touchStart;
    bool m_isSwipe = false;
};
