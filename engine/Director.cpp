/*
 * Runs the main loop and holds the state it depends on: surface, running scene, pause and clock.
 * After setSurface() has announced the surface, each frame() delivers what the HTTP client has,
 * steps callbacks and actions, draws if a frame is due and finally drains the autoreleased
 * objects. A pause stops the steps but not the drawing, while stopAnimation() stops the whole turn
 * until startAnimation().
 */
#include "engine/Director.h"

#include <sys/time.h>

#include "engine/Gl.h"
#include "engine/GlName.h"
#include "engine/Http.h"
#include "engine/Jni.h"
#include "engine/Label.h"

namespace engine {

static Application* s_application = nullptr;
Application::Application() { s_application = this; }
Application::~Application() { s_application = nullptr; }
Application* Application::instance() { return s_application; }

Scene* Scene::create() {
    auto* scene = new Scene;
    scene->setContentSize(Director::instance()->getWinSize());
    return autorelease(scene);
}

static TimeStamp systemClock() {
    timeval time;
    gettimeofday(&time, nullptr);
    return {time.tv_sec, static_cast<i32>(time.tv_usec)};
}

Director::Director() : m_clock(systemClock) {}

Director* Director::instance() {
    static auto* director = new Director;  // never destroyed, since objects may use it while the process ends
    return director;
}

void Director::setSurface(Size size, bool canDraw) {
    m_size = size;
    gl::ready = canDraw;
    if (!canDraw) return;
    // This must precede reload(): only when the count has changed do names from the earlier
    // context read as 0, so that their objects are made anew.
    ++gl::contexts;
    TextureCache::instance()->reload();
}

void Director::setAnimationInterval(double seconds) {
    m_interval = seconds;
    jni::tellRenderer("setFrameInterval", "(F)V", {.f = float(seconds)});
}

void Director::stopAnimation() {
    m_animating = false;
    Texture::keepTargets();
}

void Director::startAnimation() {
    m_animating = true;
    m_wasAway = true;
    Texture::restoreTargets();
}

namespace {

class Statistics : public TextLabel {
  public:
    Statistics() {
        init("", 20, {}, Align::Left, Align::Top);
        setAnchor({});
    }
    void update(float dt) override {
        ++m_frames;
        m_elapsed += dt;
        if (m_elapsed < 0.5f) return;
        // 15 frames in 0.5 seconds give 30 fps.
        setText(std::to_string(std::lround(m_frames / m_elapsed)) + " fps, " +
                std::to_string(Director::instance()->renderer().drawCalls()) + " draw calls");
        m_frames = 0;
        m_elapsed = 0;
    }

  private:
    int m_frames = 0;
    float m_elapsed = 0;
};

}  // namespace

void Director::setShowStatistics(bool show) { m_statistics = show ? Ptr<Node>::take(new Statistics) : Ptr<Node>(); }

void Director::runWithScene(Scene* scene) {
    // The old scene leaves while m_scene still holds it; the assignment may let it go.
    if (m_scene) m_scene->onExit();
    m_scene = scene;
    if (m_scene) m_scene->onEnter();
}

// Without a display few frames are drawn, only to find errors in drawing.
static bool isDue() {
    constexpr int Every = 8;
    // Frames 0, 8, 16 and so on are due. With a visible display the count isn't touched.
    return (gl::ready && !gl::offscreen) || gl::unseen++ % Every == 0;
}

void Director::frame(float dt) {
    if (!m_animating || m_ended) return;
    if (std::exchange(m_wasAway, false)) dt = 0;  // the game hasn't gone on meanwhile
    if (!m_paused) {
        HttpClient::instance()->deliver();
        m_scheduler.step(dt);
        m_actions.step(dt);
    }
    TextField::updateKeyboard();
    if (m_scene && isDue()) {
        m_renderer.begin(m_size);
        m_renderer.clear({0, 0, 0, 1});
        m_scene->visit(m_renderer, {});
        if (m_statistics) {
            m_statistics->update(dt);
            m_statistics->visit(m_renderer, {});
        }
        m_renderer.end();
    }
    // Comes last, so that objects made by this frame's callbacks and actions last through its
    // drawing.
    drainAutoreleased();
}

}  // namespace engine
