#pragma once
#include "Classes/UI/Common/BaseFrame.h"

namespace engine {
class Sprite;
}

// Clouds that close over the screen, let the scene change behind them, and part again.
class InterludeCloudFrame : public BaseFrame {
  public:
    static inline Single<InterludeCloudFrame> m_pThis;
    InterludeCloudFrame() : BaseFrame("interlude_cloud.xml") {}
    void PlayStart(engine::Handler<void()> covered);  // covered: called once the clouds hide everything
    void PlayEnd();                                   // if the clouds are still closing, they part right afterwards
    bool IsPlayingStart() const { return IsShow() && m_state == Closing; }
    void Close(bool animated) override;

  private:
    enum State { Idle, Closing, Covered, Parting };
    struct Cloud {
        engine::Sprite* group = nullptr;
        engine::Point outside, inside;
    };

    void _initUI() override;
    void _initData() override;
    void _fly(bool closing);
    void _stop();
    void _playStartCallback();
    void _playEndCallback();

    std::array<Cloud, 8> m_clouds;
    State m_state = Idle;
    bool m_endPending = false;
    engine::Handler<void()> m_covered;
};
