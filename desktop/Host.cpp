/*
 * Runs the game in a desktop window, with a Java virtual machine inside the process and native
 * objects in place of a phone's services. The start goes step by step, and each step leaves what
 * the next ones need: the Java classes, the folders, the server's port, the package and the
 * surface. After that a single loop handles events, advances the game, lets the caller's watch
 * decide about the end, and shows the picture. Window events and dialogs steer that loop through
 * one shared pause flag. Failures on the way become a message and an exit code.
 */
#include "desktop/Host.h"

#include <SDL.h>
#include <json/json.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "Folders.h"
#include "desktop/Input.h"
#include "desktop/Options.h"
#include "desktop/SamplePackage.h"
#include "desktop/TextFile.h"
#include "desktop/VirtualMachine.h"
#include "platform/NativeEntries.h"

namespace fs = std::filesystem;

// Static, because the Java callback below gets no pointer to the host. The loop in play looks at
// it once a round.
static bool s_isOver = false;  // the player has left the game
static void exitGame(JNIEnv*, jclass) { s_isOver = true; }

Host::Host(const Options& options) : m_options(options) {}

Host::~Host() {
    // Does nothing if the game never started, since the flag is true from the beginning.
    pause();
    if (m_surface.window()) SDL_HideWindow(m_surface.window());  // the server may take a moment to end
    // The server ends before the session's folder is deleted, because in an unattended run without
    // a data folder of its own it works inside that folder.
    m_server.reset();
    std::error_code ignored;
    fs::remove_all(m_session, ignored);
}

// Always returns 1, so that callers can report and leave in one statement.
int Host::fail(const std::string& reason) const {
    fprintf(stderr, "play: %s\n", reason.c_str());
    return 1;
}

int Host::run(const Watch& watch) {
    if (!startMachine()) return fail("the Java side does not start");
    if (!prepareFolders()) return fail("cannot write to " + m_data);
    int port = 0;
    // Content given by the player comes without a local server: the port stays 0, and m_server
    // stays empty.
    if (m_options.content.empty()) {
        const char* manner = m_options.isUnattended() ? "busy" : "guide";
        const std::string folder = m_data + "/server";
        port = m_server.emplace().start(BUILD_DIR "/bin/server", folder, manner);
        // A port of 0 means failure. The access test only picks the more helpful message.
        if (!port && access(folder.c_str(), W_OK)) return fail("cannot write to " + folder);
        if (!port) return fail("the stand-in server does not start");
    }
    const std::string content = m_options.content.empty() ? BUILD_DIR "/content" : fs::absolute(m_options.content);
    if (m_options.language && !hasLanguage(content, m_options.language))
        return fail(content + "/font/lang.xml has no language " + std::to_string(m_options.language));
    if (!makePackage(m_package, content, port, m_options.language)) return fail("cannot write to " + m_package);
    if (!m_surface.open(m_options.width, m_options.height, m_options.needsNoDisplay()))
        return fail(std::string("no surface to draw on: ") + SDL_GetError());
    if (!startGame()) return fail("the Java side does not start");
    return play(watch);
}

// ---- start

bool Host::startMachine() {
    // Each step runs only if the one before succeeded, so m_interval alone tells whether
    // everything was found. A failed lookup leaves a Java exception, which is printed here.
    m_java = startVirtualMachine(BUILD_DIR "/java", BUILD_DIR "/bin", !m_options.isUnattended());
    m_helper = m_java ? m_java->FindClass("com/InvokeHelper") : nullptr;
    m_renderer = m_helper ? m_java->FindClass("com/GameRenderer") : nullptr;
    m_interval = m_renderer ? m_java->GetStaticFieldID(m_renderer, "interval", "F") : nullptr;
    if (m_java && !m_interval) m_java->ExceptionDescribe();
    return m_interval;
}

bool Host::prepareFolders() {
    m_session = (fs::temp_directory_path() / "home-city.XXXXXX").string();
    // Replaces the X's inside m_session itself, so the path is valid only from here on.
    if (!mkdtemp(m_session.data())) return false;
    m_package = m_session + "/content";
    const char* home = getenv("HOME");
    // A given folder wins. Otherwise unattended runs write to the session's folder and leave
    // nothing behind, and a player's data goes to the home folder. A player named b then gets
    // players/b below it as m_own.
    m_data = !m_options.data.empty()    ? fs::absolute(m_options.data).string()
             : m_options.isUnattended() ? m_session + "/data"
                                        : std::string(home ? home : ".") + "/.local/share/home-city";
    m_own = m_options.player.empty() ? m_data : m_data + "/players/" + m_options.player;
    std::error_code error;
    fs::create_directories(m_own, error);
    // Creating a folder that already exists is no error, even if it is read-only, hence the second
    // test.
    return !error && access(m_own.c_str(), W_OK) == 0;
}

bool Host::startGame() {
    Json::Value service;
    std::istringstream text(readFile(m_package + "/service.json"));
    // An unreadable file counts as an empty one, and each address is then "".
    if (!Json::parseFromStream(Json::CharReaderBuilder(), text, &service, nullptr)) service = {};
    const auto address = [&](const char* path) {  // "" also where the file has something else
        const Json::Value found = Json::Path(path).resolve(service);
        return found.isString() ? found.asString() : "";
    };
    renderer::setFolders(toJava(m_java, m_package), toJava(m_java, m_own));
    // Comes before the Java side's start, so that calls from there already find the services.
    openServices(address("paymentService"));
    constexpr const char* Start = "(IIILjava/lang/String;Ljava/lang/String;)V";
    // If the method is missing, the lookup leaves an exception pending, so the check below covers
    // this case as well as an exception in the method itself.
    if (jmethodID start = m_java->GetStaticMethodID(m_helper, "start", Start))
        m_java->CallStaticVoidMethod(m_helper, start, m_options.width, m_options.height, m_options.language,
                                     jstring(toJava(m_java, address("accountServices[0]"))),
                                     jstring(toJava(m_java, address("policiesPage"))));
    if (m_java->ExceptionCheck()) return m_java->ExceptionDescribe(), false;
    helper::SetScreenOffset(m_options.cutOutLeft, m_options.cutOutRight);
    // Only from here on do pause and resume have an effect.
    m_isPaused = false;
    m_store->resume();
    return true;
}

// Boxes under X11 have no Arabic letters.
static bool writesAllLetters() { return std::string_view("x11") != SDL_GetCurrentVideoDriver(); }

void Host::openServices(const std::string& payments) {
    answer(m_java, m_helper, "ExitGame", "()V", reinterpret_cast<void*>(exitGame));
    m_store.emplace(
        payments, m_own + "/orders.json",
        [this](const std::string& offer) {
            std::istringstream lines(offer);
            std::string title, question, no, yes;
            // The offer has one text per line, in this order. Missing lines leave their texts
            // empty.
            for (std::string* line : {&title, &question, &no, &yes}) std::getline(lines, *line);
            return ask(title.c_str(), question, no.c_str(), yes.c_str());
        },
        [this](int text) { helper::onShowClientMsg(text, toJava(m_java, "")); }, !writesAllLetters());
    // The pointer leads into the optional member, and the callbacks above hold this. The host must
    // therefore stay in place while Java can call.
    PhoneStore::serve(m_java, m_helper, &*m_store);
    m_videos.emplace([this] { return ask("Video", "On a phone a short video plays now.", "Close it", "Watch it"); });
    Videos::serve(m_java, m_helper, &*m_videos);
    m_voices.emplace([this](const std::string& clip, int seconds) {
        helper::SendVoiceData(bytesToJava(m_java, clip), jint(clip.size()), seconds);
    });
    Voices::serve(m_java, m_helper, &*m_voices);
}

// ---- frames

int Host::play(const Watch& watch) {
    // Empty at first, so the first round always prints a state, and watch below always has a value
    // to read.
    std::optional<int> state;
    Clock::time_point checked = m_last = Clock::now();
    while (!s_isOver) {
        // A player may close the window at any time, but an unattended run should end by its
        // watch, so there it is a failure.
        if (!handleEvents()) return m_options.isUnattended() ? fail("closed") : 0;
        const auto now = Clock::now();
        if (m_server && now - checked > std::chrono::seconds(1)) {
            m_server->keepRunning();
            checked = now;
        }
        // The time from the start of the last round to the start of this one. The exchange stores
        // the new start in the same step.
        const float seconds = std::chrono::duration<float>(now - std::exchange(m_last, now)).count();
        if (!m_isPaused) {
            beforeFrame(seconds);
            renderer::frame(seconds);
        }
        if (const int present = helper::GetState(); state != present) {
            printf("state %d\n", *(state = present));
            // Lets a program that reads the output through a pipe see the state at once.
            fflush(stdout);
        }
        if (const std::optional<int> exitCode = watch(*state)) return *exitCode;
        m_surface.show();
        // Without a player to watch, the game runs as fast as the machine can.
        const double interval = m_options.isUnattended() ? 0 : m_java->GetStaticFloatField(m_renderer, m_interval);
        // Counts from the start of the round, so the work is part of the interval: with 0.033
        // seconds and 0.010 of work, it sleeps for 0.023. A time already past doesn't wait.
        std::this_thread::sleep_until(now + std::chrono::duration<double>(interval));
    }
    return m_options.isUnattended() ? fail("the game ended in game state " + std::to_string(*state)) : 0;
}

void Host::beforeFrame(float seconds) {
    m_store->beforeFrame(seconds);
    m_videos->beforeFrame();
    m_voices->beforeFrame(seconds);
}

void Host::pause() {
    if (!std::exchange(m_isPaused, true)) renderer::pause();
}

void Host::resume() {
    if (!std::exchange(m_isPaused, false)) return;
    renderer::resume();
    // Otherwise the next frame would get the whole pause as its length.
    m_last = Clock::now();
}

bool Host::handleEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_QUIT) return false;
        if (event.type == SDL_WINDOWEVENT) handleWindow(event.window.event);
        handleInput(event, m_java);
    }
    return true;
}

void Host::handleWindow(int event) {
    int width = 0, height = 0;
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            // Asks for pixels, which can be more than the window's own units on dense screens.
            SDL_GL_GetDrawableSize(m_surface.window(), &width, &height);
            return renderer::resized(width, height);
        case SDL_WINDOWEVENT_MINIMIZED:
            return pause();
        case SDL_WINDOWEVENT_RESTORED:  // also after the window was maximised
            return resume();
    }
}

// ---- dialogs. They cover the game, which pauses as it does on a phone, and taps meanwhile aren't meant for it.

bool Host::ask(const char* title, const std::string& question, const char* no, const char* yes) {
    // Nobody could press a button, and the box would block the run for ever.
    if (m_options.isUnattended()) return false;
    constexpr u32 Escape = SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, Return = SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT;
    const SDL_MessageBoxButtonData buttons[] = {{Escape, 0, no}, {Return, 1, yes}};
    const SDL_MessageBoxData box = {
        SDL_MESSAGEBOX_INFORMATION, m_surface.window(), title, question.c_str(), 2, buttons, nullptr};
    int answer = 0;
    pause();
    const bool isAnswered = SDL_ShowMessageBox(&box, &answer) == 0;
    if (!isAnswered) fail(std::string("no question can be shown, so the answer is no: ") + SDL_GetError());
    SDL_PumpEvents();  // some still wait at the window system
    // Drops keys, text and mouse input only. Window events and the wish to quit lie outside this
    // range and still reach handleEvents.
    SDL_FlushEvents(SDL_KEYDOWN, SDL_MOUSEWHEEL);
    resume();
    // Closing the box without a button gives -1, which counts as no, like button 0.
    return isAnswered && answer == 1;
}
