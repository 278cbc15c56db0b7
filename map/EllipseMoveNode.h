#pragma once
#include "engine/Sprite.h"

// Lights that circle around a control, in front of it and behind it, and leave a trail. The lights are siblings of the
// control; removing this node removes them, too.
class EllipseMoveNode : public engine::Node {
  public:
    struct Settings {
        int animation;  // the picture's number
        float period, periodVar, spawnInterval;
        float trailInterval, trailLife, trailLifeVar, trailSpeedY, trailSpeedYVar, trailSpeedX, trailSpeedXVar;
        float spin, thickness, scale, scaleVar;
        engine::Color color, colorVar;
        int mode, zOffset;  // mode: 0 upwards, 1 across, 2 by turns
    };
    void init(const Settings& settings) { m_settings = settings; }
    void PlayWhitTarget(engine::Node* target, int count, float scaleX, float scaleY);
    void Stop();
    void update(float dt) override;
    void onEnter() override;
    void onExit() override;

  private:
    struct EllipseMoveData {  // one orbit
        engine::Ptr<engine::SpriteBatch> front, back;
        engine::Ptr<engine::Sprite> light;
        float period, time, halfLength;
        bool isInFront = true;
    };
    struct Spark {
        engine::Ptr<engine::Sprite> sprite;
        engine::Point speed;
        float alpha, fade, shrink;  // fade and shrink: change a second
    };
    void CreateNode();
    void _advance(EllipseMoveData& orbit, float dt);
    void _leaveTrail(const EllipseMoveData& orbit);
    engine::Color _color() const;

    Settings m_settings{};
    engine::Weak<engine::Node> m_target;
    int m_count = 0, m_created = 0;
    float m_uiScale = 1, m_spawnTimer = 0, m_trailTimer = 0;
    std::vector<EllipseMoveData> m_orbits;
    std::vector<Spark> m_sparks;
};
