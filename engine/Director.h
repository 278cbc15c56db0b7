#pragma once
#include "engine/Action.h"
#include "engine/Renderer.h"

namespace engine {

class Scene : public Node {
  public:
    static Scene* create();
};

// The game's side of start, background and foreground. Its constructor makes it the running application.
class Application {
  public:
    Application();
    virtual ~Application();
    virtual bool applicationDidFinishLaunching() = 0;
    virtual void applicationDidEnterBackground() = 0;
    virtual void applicationWillEnterForeground() = 0;
    static Application* instance();
};

// Seconds and microseconds since 1970.
struct TimeStamp {
    i64 seconds = 0;
    i32 microseconds = 0;
    bool operator==(const TimeStamp&) const = default;
    double operator-(const TimeStamp& earlier) const {  // milliseconds
        return (seconds - earlier.seconds) * 1000.0 + (microseconds - earlier.microseconds) / 1000.0;
    }
};

// The main loop: each frame first the callbacks, then the actions, then the drawing.
class Director {
  public:
    static Director* instance();

    // ---- called by the application layer
    // canDraw: a new OpenGL context is current on this thread. Pictures that an earlier one had are loaded again.
    void setSurface(Size size, bool canDraw);
    bool hasSurface() const { return m_size.width > 0; }
    void frame(float dt);  // one turn of the main loop; does nothing while stopped

    // ---- called by the game
    Size getWinSize() const { return m_size; }
    void runWithScene(Scene* scene);
    Scene* getRunningScene() const { return m_scene; }
    void setAnimationInterval(double seconds);  // the application layer draws that often
    double getAnimationInterval() const { return m_interval; }
    void setShowStatistics(bool show);  // frames a second and draw calls, in the lower left corner
    void pause() { m_paused = true; }
    void resume() { m_paused = false; }
    void stopAnimation();  // the OpenGL context may be lost until the animation starts again
    void startAnimation();
    void end() { m_ended = true; }  // asks the application layer to close the game
    bool isEnded() const { return m_ended; }

    Scheduler& scheduler() { return m_scheduler; }
    ActionManager& actions() { return m_actions; }
    TouchDispatcher& touches() { return m_touches; }
    KeyDispatcher& keys() { return m_keys; }
    Renderer& renderer() { return m_renderer; }

    // The clock; tests put their own in its place.
    TimeStamp now() const { return m_clock(); }
    void setClock(TimeStamp (*clock)()) { m_clock = clock; }

  private:
    Director();
    Size m_size;
    Ptr<Scene> m_scene;
    double m_interval = 1 / 30.0;
    Ptr<Node> m_statistics;
    bool m_paused = false, m_animating = true, m_ended = false, m_wasAway = false;
    Scheduler m_scheduler;
    ActionManager m_actions;
    TouchDispatcher m_touches;
    KeyDispatcher m_keys;
    Renderer m_renderer;
    TimeStamp (*m_clock)();
};

}  // namespace engine
