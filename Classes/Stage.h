#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Director.h"
#include "engine/Node.h"
#include "engine/Touch.h"

extern engine::TimeStamp TimeNow;  // refreshed when a heartbeat starts

// The one node of the one scene. Its heartbeat drives the game.
class Stage : public engine::Node, public engine::KeyDelegate, public engine::TouchDelegate {
  public:
    static inline Single<Stage> m_pThis;
    Stage();

    void LoadGame();    // polls GameLogic::LoadGame until the home city is entered
    void UpdateGame();  // puts a downloaded update's files in place, one each half second

    void SetConnected(bool connected);
    void SetRequestActive();  // the server showed activity
    void SetServerTime(u32 serverTime, u32 value);
    void SetListenNet(bool listen) { m_listenNet = listen; }

    void SetBattleFrameCount(int frames) { m_battleFrames = frames + 33; }
    int GetBattleFrameCount() const { return m_battleFrames; }
    void ReSetBattleFrameCount() { m_battleFrames = Unlimited; }
    void ResetAITime() { m_battleCarry = 0; }
    void SetSpeedUp(int factor, bool save);
    int GetSpeedUp(bool load);
    bool IsSpeedUpConfig() const;
    void PlayInterludeFrame(bool running) { m_interlude = running; }
    void CheckNotify(bool request);  // asks for the guide check

    // The new map takes the old one's place behind a transition; then the callback runs.
    void ReplaceMap(engine::Node* map, engine::Handler<void()> done);

  private:
    static constexpr int Unlimited = -9999;
    int m_battleFrames = Unlimited;
    bool m_listenNet = false, m_interlude = false;
    double m_battleCarry = 0;
};
