#pragma once
#include "engine/Action.h"
#include "map/INode.h"

// One picture or frame animation, moved by the script of its status: pulses, fades, shakes, slides, turns.
class EffectNode : public INode {
  public:
    EffectNode();

    void PlayAndStop(int status, int, bool) override { Play(status); }
    void stop() override;
    float MoveTo(float, float x, float y) override;  // turns towards the point
    void ResumeActions() override;
    void setVisible(bool visible) override;
    engine::Sprite* GetTextureBase() override { return m_sprite; }
    void SetPlayStopEvent(Event event) override { m_playStop = event; }
    void update(float dt) override;  // runs delays and fades

  protected:
    void _Play(int status, float, bool, float) override;

  private:
    friend struct ScriptStep;
    struct Fade {
        float opacity = 0, speed = 0;  // opacity from 0 to 255; speed: its change a second
        float low = 0, high = 0;
        int repeat = -1;  // how often the opacity may still fall before the fade ends; -1: endless
        bool runs = false;
    };

    void CreateAction(int status);
    void _showPicture(int status);
    void _startFade(const EffectData& step, bool reverse, int repeat);
    void _fade(float dt);
    void _applyBlend();
    void _count(engine::IntervalAction* action);  // the play ends when all counted actions have ended
    void PlayStopCallback();

    engine::Sprite* m_sprite;
    engine::Point m_baseScale;
    Fade m_fade;
    float m_startDelay = 0;  // -1: the delay is over
    int m_pendingStops = 0;
    Event m_playStop;
};
