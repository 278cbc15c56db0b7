#pragma once
#include "Classes/Logic/Game/GameState.h"
#include "Classes/Logic/Tools/Single.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "engine/Touch.h"

class IBaseProcessor;

extern engine::TimeStamp TimeNow;  // refreshed when a heartbeat starts

// The one node of the one scene. Its heartbeat drives the game.
class Stage : public engine::Node, public engine::KeyDelegate, public engine::TouchDelegate {
  public:
    static inline Single<Stage> m_pThis;
    Stage();

    void LoadGame();    // polls GameLogic::LoadGame until the home city is entered
    void UpdateGame();  // puts a downloaded update's files in place, one each half second

    // ---- connection
    void SetConnected(bool connected);  // starts again if there is no login within 5 seconds
    void SetRequestActive() { _noteActivity(); }
    // asks the server for a sign of life; if none comes within some seconds, the connection counts as silent
    void CheckAlive();
    void SetServerTime(u32 serverTime, u32 value);
    void SetListenNet(bool listen) { m_listenNet = listen; }

    // ---- battles
    // frames: number of steps that may still run
    void SetBattleFrameCount(int frames) { m_battleFrames = frames + 33; }
    int GetBattleFrameCount() const { return m_battleFrames; }
    void ReSetBattleFrameCount() { m_battleFrames = Unlimited; }
    void ResetAITime() { m_battleCarry = 0; }
    void SetSpeedUp(int factor, bool save);
    int GetSpeedUp(bool load);
    bool IsSpeedUpConfig() const;  // true if the present battle's screen offers the speed setting
    void PlayInterludeFrame(bool running) { m_interlude = running; }

    void CheckNotify(bool request);  // asks for the guide check

    // The new map takes the old one's place behind a transition; then the callback runs.
    void ReplaceMap(engine::Node* map, engine::Handler<void()> done);

    void onEnter() override;
    void onExit() override;
    bool onTouchBegan(engine::Touch* touch) override;
    void onTouchMoved(engine::Touch* touch) override;
    void onBackKey() override;

  private:
    static constexpr int Unlimited = -9999;

    void _loadGame(float);
    void _updateGame(float);
    void _stopLoadGame();
    void _resetAllTime();
    void _noteActivity();

    void _repositionSprite(float dt);  // the heartbeat
    bool _waitsForMakerLogin();
    bool _isBlockedByAlert();
    bool _logsInAgain();
    bool _isLoginStuck();
    bool _watchConnection(double gap);
    double _updateEachSecond();
    void _updatePlayer(float seconds);
    void _keepAlive();
    void _checkGuide();
    void _countDownReconnect();
    void _restartTimers();
    void _finishFrame(float dt);

    void _updateBattle(float dt, double sinceUpdate);
    void _stepBattle(E_Game_State state, float dt);
    int _getAITime(float dt);
    int _stepsOf(int currentFrame, float dt);
    bool _mayStepBattle() const { return m_battleFrames > 0 || m_battleFrames == Unlimited; }
    void _stepSceneBattle(IBaseProcessor* processor);
    void _stepMultiPve(IBaseProcessor* processor);

    void _finishReplaceMap();

    bool m_listenNet = false, m_loading = false, m_updating = false, m_interlude = false;
    bool m_keepAlivePending = false, m_reloadPending = false, m_loginPending = false;
    bool m_guideCheckPending = false;
    int m_guideCheckFrames = 0;
    engine::TimeStamp m_playerTime, m_frameTime, m_connectTime, m_activityTime, m_aiTime, m_touchTime;

    int m_battleFrames = Unlimited;
    double m_battleCarry = 0;  // seconds that did not fill a step
    int m_speedUp = 1, m_savedSpeedUp = 0;

    engine::Handler<void()> m_mapReplaced;
};
