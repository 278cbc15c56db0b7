#pragma once
#include <jni.h>

#include <chrono>

#include "desktop/PhoneStore.h"
#include "desktop/Server.h"
#include "desktop/Surface.h"
#include "desktop/Videos.h"
#include "desktop/Voices.h"

struct Options;
union SDL_Event;

// What is a phone to the game: the window, and the application layer of a desktop around it. It meets the game by the
// entries of platform/NativeEntries.h alone, as a phone does; the compiler finds no other headers of the game here.
class Host {
  public:
    // Looks at the game after each frame, in this state. An exit code ends the program.
    using Watch = std::function<std::optional<int>(int state)>;

    explicit Host(const Options& options);
    ~Host();
    int run(const Watch& watch);

  private:
    int fail(const std::string& reason) const;
    bool startMachine();
    bool prepareFolders();
    bool startGame();
    void openServices(const std::string& payments);
    int play(const Watch& watch);
    void beforeFrame(float seconds);
    bool ask(const char* title, const std::string& question, const char* no, const char* yes);
    bool handleEvents();  // false: the window was closed
    void handleWindow(int event);
    void pause();
    void resume();

    using Clock = std::chrono::steady_clock;

    const Options& m_options;
    std::string m_session, m_package;  // a folder that is deleted in the end, and in it the content
    std::string m_data, m_own;         // the folder of all players of the machine, and this player's
    std::optional<Server> m_server;
    Surface m_surface;
    std::optional<PhoneStore> m_store;
    std::optional<Videos> m_videos;
    std::optional<Voices> m_voices;
    JNIEnv* m_java = nullptr;
    jclass m_helper = nullptr, m_renderer = nullptr;
    jfieldID m_interval = nullptr;
    bool m_isPaused = true;    // until the game has started
    Clock::time_point m_last;  // the last frame
};
