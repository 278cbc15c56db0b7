#pragma once
#include "Classes/Net/NetCenter/EndlessTowerHandler.h"
#include "Classes/UI/Journey/JourneyPanel.h"
#include "battle/EndlessTowerListener.h"
#include "engine/Geometry.h"

class BaseFrame;
class D_Canvas;
class D_Control;
struct T_TDInstace;

namespace engine {
class Node;
}  // namespace engine

// The controls over a battle of the Towers of the pass. Its clocks follow the battle's time: they stop while another
// screen is open, and run with the battle's speed.
class TowerBattlePanel {
  public:
    explicit TowerBattlePanel(BaseFrame& screen) : journey(screen), m_screen(screen) {}
    void Bind();

    void Begin(const T_TDInstace& instance, const MSG_RESP_GCS_BATTLE_DATA& data);
    void Update();                   // each frame
    void EndBattle(bool isLeft);     // isLeft: the player has left the battle. The server answers with the report.
    void Stop(bool goesOn = false);  // ends without a report; goesOn: the next stage of a journey keeps the speed
    bool IsFighting() const { return m_instance; }
    bool IsJourney() const;
    JourneyPanel journey;
    const EffectCards& GetCards() const { return m_cards; }  // cards that the battle has brought
    void KeepCards();
    using Fighter = MSG_RESP_GCS_BATTLE_DATA::Fighter;
    const std::vector<Fighter>& GetFighters() const { return m_fighters; }

    // ---- called by the battle
    void UpdateWave(int wave);
    void UpdateMonNum(int number);
    void UpdateLordExp(int exp, int level);  // level 0: only the experience has changed
    void UpdateBattleBox(int boxes);
    void ShowSuperBoss(int seconds);
    // combination: tells which waves the stage has
    void UpdateCombination(int combination) { m_state.combination = combination; }

    // ---- rewards that fly to the buttons; `from` is a cell of the field
    void PlayBoxFly(Kq_Point_ from);
    void PlayRuneFly(Kq_Point_ from, int rune);
    void PlayScoreFly(Kq_Point_ from, int score);
    void PlayItemFly(Kq_Point_ from, const std::vector<KqTowerAwardInfo>& awards);
    void FlyToHeroes(D_Canvas* card, engine::Point from);  // from: a point of the screen

  private:
    struct State {
        int wave = 0, monsters = 0, calls = 0, combination = 0;
        i64 callReady = 0, bossLeaves = 0;  // in milliseconds of the battle; 0: none
        bool isOver = false;
    };

    void _hideNews();
    void _setSpeed(int speed);
    void _askToLeave();
    bool _mayCall();
    void _callWave();
    int _callsLeft() const;
    i64 _nextWave() const;  // in milliseconds of the battle; 0: none
    void _announceCall(int boss, int text, float seconds);
    void _showTime(i64 now);
    void _showCall(i64 now);
    void _warn(i64 now);
    void _announce(int wave);
    void _announceBosses(int wave);
    void _fly(engine::Node* thing, engine::Point from, D_Control* to, float scale);
    void _leap(const std::string& picture, Kq_Point_ from, const char* to, float scale, std::function<void()> arrive);

    BaseFrame& m_screen;
    const T_TDInstace* m_instance = nullptr;
    State m_state;
    int m_speed = 1, m_nextSpeed = 1;
    int m_moreCalls = 0;  // further calls, thanks to a talent
    std::vector<Fighter> m_fighters;
    EffectCards m_cards;
    engine::Node* m_flights = nullptr;
};
