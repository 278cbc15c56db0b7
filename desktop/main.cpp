/*
 * Runs the desktop game, either for a player or unattended until it reaches a wanted game state,
 * where it can write pictures. main reads the options, then runs one Host or forks a game for each
 * core to share out the pictures. Host::run starts the Java side, the folders, the server, the
 * surface and the game in that order, and a step that fails ends the run with 1. After that play
 * loops over events, frames and the tests for the end until the player leaves, the goal is reached
 * or something fails.
 */
#include <SDL.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <thread>

#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameState.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Folders.h"
#include "desktop/Input.h"
#include "desktop/Options.h"
#include "desktop/PhoneStore.h"
#include "desktop/SampleServices.h"
#include "desktop/Server.h"
#include "desktop/Shots.h"
#include "desktop/Surface.h"
#include "desktop/Videos.h"
#include "desktop/VirtualMachine.h"
#include "desktop/Voices.h"
#include "engine/Audio.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Http.h"
#include "engine/Jni.h"
#include "engine/UserDefaults.h"
#include "platform/NativeEntries.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"

using namespace engine;
using Clock = std::chrono::steady_clock;
namespace fs = std::filesystem;

namespace {

// How long an unattended game may take to reach its goal, with the time to stay added on top.
constexpr std::chrono::seconds Patience(90);

// Owns what one running game needs. The store, the videos and the voices stand behind the surface,
// so they are released before it; the questions of the store and the videos use its window.
class Host {
  public:
    // Only a reference is kept, so the options must outlive the Host.
    explicit Host(const Options& options) : m_options(options) {}
    ~Host();
    int run();

  private:
    int fail(const std::string& reason) const;
    bool startMachine();
    bool prepareFolders();
    bool startServer();
    bool startGame();
    void openStore();
    int play();
    int takeShots();
    bool ask(const char* title, const std::string& question, const char* no, const char* yes);
    bool handleEvents();  // false: the window was closed
    void handleWindow(int event);
    void announceState();
    bool openScreen();  // false: there is no such screen
    bool hasArrived();

    const Options& m_options;
    std::string m_data;
    bool m_dataIsTemporary = false;
    std::optional<Server> m_server;
    Surface m_surface;
    Ptr<PhoneStore> m_store;
    Ptr<Videos> m_videos;
    Ptr<Voices> m_voices;
    JNIEnv* m_java = nullptr;
    // Local references: they stay valid because this thread never returns to Java, and they may be
    // used in this thread alone.
    jclass m_helper = nullptr, m_renderer = nullptr;
    jmethodID m_getState = nullptr;
    jfieldID m_interval = nullptr;
    bool m_isPaused = false;
    // The state that was announced last; announceState prints only when it changes.
    int m_state = State_None;
    bool m_isOpened = false;
    // When the goal was first reached. It is set once, so leaving that state again doesn't restart
    // the wait.
    std::optional<Clock::time_point> m_arrival;
};

// This also runs when a step of the start has failed, so the server may be empty here. It is ended
// before its folder goes with m_data. Only a folder made by mkdtemp is removed; one that was named
// in the options stays.
Host::~Host() {
    HttpClient::instance()->stop();
    Audio::instance()->end();
    UserDefaults::instance()->flush();
    m_server.reset();
    if (m_dataIsTemporary) fs::remove_all(m_data);
}

// Returns 1, so a caller can hand it on as the exit code, and takeShots can add it to its count.
int Host::fail(const std::string& reason) const {
    fprintf(stderr, "play: %s\n", reason.c_str());
    return 1;
}

int Host::run() {
    if (!startMachine()) return fail("the Java side does not start");
    // The folders are passed on as Java strings, so the machine has to run by now. The server in
    // turn keeps its files under m_data, which is set here.
    if (!prepareFolders()) return fail("cannot write to " + m_data);
    // No server is started when the options name a content folder; m_server then stays empty.
    if (m_options.content.empty() && !startServer()) return fail("the stand-in server does not start");
    if (!m_surface.open(m_options.width, m_options.height, m_options.needsNoDisplay()))
        return fail(std::string("no surface to draw on: ") + SDL_GetError());
    if (!startGame()) return fail("the Java side does not start");
    return play();
}

bool Host::prepareFolders() {
    m_data = m_options.data;
    if (m_data.empty() && m_options.isUnattended()) {
        m_data = (fs::temp_directory_path() / "home-city.XXXXXX").string();
        // mkdtemp writes the real name over the six X in m_data itself. If it fails it returns
        // null, the flag stays false, and the destructor removes nothing.
        m_dataIsTemporary = mkdtemp(m_data.data());
    } else if (m_data.empty()) {
        const char* home = getenv("HOME");
        m_data = std::string(home ? home : ".") + "/.local/share/home-city";
    }
    m_data = fs::absolute(m_data).string();
    // A player called "ann" gets m_data/players/ann, while the server's files stay in
    // m_data/server for all players of this data folder.
    const std::string own = m_options.player.empty() ? m_data : m_data + "/players/" + m_options.player;
    std::error_code error;
    // With an error code this doesn't throw. Whether it worked is seen at the end, where the
    // folder must exist and be writable.
    fs::create_directories(own, error);
    const std::string content =
        m_options.content.empty() ? BUILD_DIR "/content" : fs::absolute(m_options.content).string();
    renderer::setFolders(jni::toJava(m_java, content), jni::toJava(m_java, own));
    return access(own.c_str(), W_OK) == 0;
}

bool Host::startServer() {
    // The server picks up its work on a port that is known only after the start; zero means that
    // it failed. The services are pointed there afterwards.
    const int port = m_server.emplace().start(BUILD_DIR "/bin/server", m_data + "/server",
                                              m_options.isUnattended() ? "busy" : "guide");
    if (!port) return false;
    return pointServicesAt(port, Files::instance()->getWritablePath() + "/session/");
}

bool Host::startMachine() {
    m_java = startVirtualMachine(BUILD_DIR "/java", BUILD_DIR "/bin", !m_options.isUnattended());
    // Each lookup runs only if the one before found something, because JNI allows hardly any call
    // while an exception is pending. So a null m_interval tells of a failure at any step.
    m_helper = m_java ? m_java->FindClass("com/InvokeHelper") : nullptr;
    m_getState = m_helper ? m_java->GetStaticMethodID(m_helper, "GetState", "()I") : nullptr;
    m_renderer = m_getState ? m_java->FindClass("com/GameRenderer") : nullptr;
    m_interval = m_renderer ? m_java->GetStaticFieldID(m_renderer, "interval", "F") : nullptr;
    // Without a machine there is no exception to print.
    if (m_java && !m_interval) m_java->ExceptionDescribe();
    return m_interval;
}

bool Host::startGame() {
    g_Lang = u8(m_options.language);
    constexpr const char* Start = "(IIILjava/lang/String;Ljava/lang/String;)V";
    jmethodID start = m_java->GetStaticMethodID(m_helper, "start", Start);
    const std::vector<std::string> accounts = Service::getTexts("accountServices");
    const jstring accountService = jni::toJava(m_java, accounts.empty() ? "" : accounts.front());
    const jstring policies = jni::toJava(m_java, Service::getText("policiesPage"));
    // If the method isn't found, its exception is still pending, so the one check below covers
    // both a missing method and a failed start.
    if (start)
        m_java->CallStaticVoidMethod(m_helper, start, m_options.width, m_options.height, m_options.language,
                                     accountService, policies);
    if (!m_java->ExceptionCheck()) return openStore(), true;
    m_java->ExceptionDescribe();
    return false;
}

// Drops taps and keys from while a dialog of the store was open: they might buy more.
static void forgetTaps() { SDL_FlushEvents(SDL_KEYDOWN, SDL_MOUSEWHEEL); }

// Answers no while pictures are taken.
bool Host::ask(const char* title, const std::string& question, const char* no, const char* yes) {
    // Escape gives 0 and Return gives 1. Only 1 counts as yes, so a box that is closed without a
    // button means no.
    const SDL_MessageBoxButtonData buttons[] = {{SDL_MESSAGEBOX_BUTTON_ESCAPEKEY_DEFAULT, 0, no},
                                                {SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, 1, yes}};
    const SDL_MessageBoxData box = {SDL_MESSAGEBOX_INFORMATION,
                                    m_surface.window(),
                                    title,
                                    question.c_str(),
                                    int(std::size(buttons)),
                                    buttons,
                                    nullptr};
    int answer = 0;
    // Unattended, no box is opened at all, since nobody could close it and the game would stand
    // still.
    const bool isAnswered = !m_options.isUnattended() && SDL_ShowMessageBox(&box, &answer) == 0;
    forgetTaps();
    return isAnswered && answer == 1;
}

void Host::openStore() {
    const auto buys = [this](const std::string& offer) { return ask("Store (no real money)", offer, "Cancel", "Buy"); };
    const auto tell = [this](const std::string& message) {
        // A message needs no answer, so unattended it is just dropped.
        if (m_options.isUnattended()) return;
        SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_INFORMATION, "Store (no real money)", message.c_str(),
                                 m_surface.window());
        forgetTaps();
    };
    m_store = Ptr<PhoneStore>::take(new PhoneStore(Service::getText("paymentService"), buys, tell));
    PhoneStore::serve(m_java, m_helper, m_store);
    m_store->resume();
    m_videos = Ptr<Videos>::take(
        new Videos([this] { return ask("Video", "On a phone a short video plays now.", "Close it", "Watch it"); }));
    Videos::serve(m_java, m_helper, m_videos);
    m_voices = Ptr<Voices>::take(new Voices([](const std::string& clip, int seconds) {
        my<Player_Chat>()->SendVoiceChat({clip.begin(), clip.end()}, seconds);
    }));
    Voices::serve(m_java, m_helper, m_voices);
}

// One turn handles the events, draws a frame with the time since the last one, looks at the game
// state and shows the picture. Closing the window is a normal end for a player, but a failure for
// an unattended game, which hasn't reached its goal by then.
int Host::play() {
    const auto start = Clock::now();
    auto last = start;
    auto checked = start;
    while (!Director::instance()->isEnded()) {
        if (!handleEvents()) return m_options.isUnattended() ? fail("closed") : 0;
        const auto now = Clock::now();
        // The server is looked after once a second and not at each frame.
        if (m_server && now - checked > std::chrono::seconds(1)) {
            m_server->keepRunning();
            checked = now;
        }
        if (!m_isPaused) {
            renderer::frame(std::chrono::duration<float>(now - last).count());
            last = now;
        }
        announceState();
        if (!openScreen()) return fail("no screen is called " + m_options.open);
        if (m_options.isUnattended() && hasArrived()) {
            // A folder for many pictures goes before a single picture; takeShots then decides the
            // exit code.
            if (!m_options.shots.empty()) return takeShots();
            // If no picture is wanted, arriving is a success in itself, and nothing is written.
            if (m_options.shot.empty() || m_surface.picture().write(m_options.shot)) return 0;
            return fail("cannot write " + m_options.shot);
        }
        // With 10 s to stay, the game is given up after 100 s.
        if (m_options.isUnattended() && now - start > Patience + std::chrono::seconds(m_options.stay))
            return fail("still in game state " + std::to_string(m_state) + " after " +
                        std::to_string(Patience.count()) + " s");
        m_surface.show();
        // Without a player to watch, the game runs as fast as the machine can.
        if (!m_options.isUnattended() || m_arrival)
            std::this_thread::sleep_until(
                now + std::chrono::duration<double>(m_java->GetStaticFloatField(m_renderer, m_interval)));
    }
    // A game that ends by itself before the goal has failed if it was unattended.
    return m_options.isUnattended() ? fail("the game ended in game state " + std::to_string(m_state)) : 0;
}

// Opens the wanted screens one after the other, writes their pictures and goes back to the main
// screen each time. A screen that doesn't open is counted and passed over, while a picture that
// can't be written or a game that ends stops everything. The result is 1 if any screen was
// missing.
int Host::takeShots() {
    constexpr float ToOpen = 0.5f, ToClose = 0.33f, OfMessages = 3;  // seconds
    constexpr int FilmPictures = 10;
    const fs::path folder = fs::absolute(m_options.shots);
    int missing = 0;
    fs::create_directories(folder);
    g_biPoneSreenOffset = std::max(m_options.cutOutLeft, m_options.cutOutRight);
    PlatformImpl::getInstance()->SetScreenOffset(m_options.cutOutLeft, m_options.cutOutRight);
    shots::play(OfMessages);  // messages of the start fade out
    const std::vector<std::string> pictures = shots::pictures(m_options.only);
    // Shares count from 1: share 2 of 4 takes the pictures at 1, 5, 9 and so on. A step of zero
    // would never end, so it is at least 1 when the pictures aren't shared.
    for (size_t next = m_options.share - 1; next < pictures.size(); next += std::max(m_options.shares, 1)) {
        const std::string& screen = pictures[next];
        shots::hearAnswers();  // those to the picture before would change this one
        shots::open(screen);
        shots::hearAnswers();
        shots::play(ToOpen);
        if (Director::instance()->isEnded()) return fail("the game ended before " + screen);
        if (!shots::isOpen(screen)) {
            // fail prints the reason and its 1 goes into the count.
            missing += fail(screen + " does not open");
            FrameManager::m_pThis->PopToMain();  // it may have opened the screen around it
            continue;
        }
        Shot::Row row = shots::row(screen);
        // A film replaces the row of a screen that has several pictures: 2 s become 20 pictures,
        // 0.1 s apart. A screen with one picture keeps it.
        if (row.count > 1 && m_options.film) row = {m_options.film * FilmPictures, 1.f / FilmPictures};
        for (int i = 1; i <= row.count; ++i) {
            // Pictures of a row are numbered from .001; a single one has just the name of the
            // screen.
            const std::string name = row.count > 1 ? format("%s.%03d", screen.c_str(), i) : screen;
            const Image picture = m_surface.picture();
            if (!picture.write(folder / (name + ".png"))) return fail("cannot write to " + m_options.shots);
            printf("%s\n", name.c_str());
            // No time passes after the last picture, as nothing more is taken of this screen.
            if (i < row.count) shots::play(row.seconds);
        }
        shots::close(screen);
        FrameManager::m_pThis->PopToMain();  // screens left on the stack would show in the next pictures
        shots::play(ToClose);
    }
    // One of several shares has only some of the pictures, so takeSharedShots makes the sheet when
    // all are done. Films get none.
    const bool hasSheet = m_options.shares <= 1 && !m_options.film;
    if (hasSheet && !shots::saveSheet(folder, m_options.only)) return fail("no such screen");
    return missing > 0;
}

bool Host::handleEvents() {
    for (SDL_Event event; SDL_PollEvent(&event);) {
        if (event.type == SDL_QUIT) return renderer::pause(), false;
        if (event.type == SDL_WINDOWEVENT) handleWindow(event.window.event);
        handleInput(event);
    }
    return true;
}

void Host::handleWindow(int event) {
    int width = 0, height = 0;
    switch (event) {
        case SDL_WINDOWEVENT_SIZE_CHANGED:
            // The drawing size in pixels, which on dense displays is larger than the size of the
            // window.
            SDL_GL_GetDrawableSize(m_surface.window(), &width, &height);
            return renderer::resized(width, height);
        case SDL_WINDOWEVENT_MINIMIZED:
            m_isPaused = true;
            return renderer::pause();
        case SDL_WINDOWEVENT_RESTORED:  // also after the window was maximised
            // Resumes only what a minimised window has paused, so pause and resume stay in pairs.
            if (std::exchange(m_isPaused, false)) renderer::resume();
    }
}

void Host::announceState() {
    const int state = m_java->CallStaticIntMethod(m_helper, m_getState);
    if (state == m_state) return;
    m_state = state;
    printf("state %d\n", state);
    // Output into a pipe is held back in a buffer, so without this a waiting program would learn
    // of the state late.
    fflush(stdout);
}

// Returns true as long as there is nothing to do: no screen is wanted, it was opened before, or
// the home city isn't reached yet. The mark is set before the try, so it happens only once.
bool Host::openScreen() {
    if (m_options.open.empty() || m_isOpened || m_state != State_HomeCity) return true;
    m_isOpened = true;
    return shots::open(m_options.open);
}

// True once the wanted game state is reached and the time to stay is over. Before a picture, the game also waits until
// screens have moved in and lists are filled.
bool Host::hasArrived() {
    constexpr int ToOpen = 500;
    // A negative `until` means that none was given, and the home city is the goal. State_None as a
    // goal counts as reached at once.
    const int goal = m_options.until >= 0 ? m_options.until : int(State_HomeCity);
    if (!m_arrival && (m_state == goal || goal == State_None)) m_arrival = Clock::now();
    // With 2 s to stay and a picture to take, the game has arrived 2.5 s after it reached the
    // goal.
    const std::chrono::milliseconds opens(goal == State_None || m_options.shot.empty() ? 0 : ToOpen);
    return m_arrival && Clock::now() - *m_arrival >= std::chrono::seconds(m_options.stay) + opens;
}

}  // namespace

// Pictures of all screens take minutes, so they are shared among as many games as there are cores.
static int takeSharedShots(const Options& options, int count, char** arguments) {
    // The number of cores may be reported as 0 if it isn't known; one game runs then.
    const int games = int(std::max(1u, std::thread::hardware_concurrency()));
    for (int i = 1; i <= games; ++i) {
        // The parent gets the child's number and goes on with the loop; the child gets 0 and
        // becomes a new game. This happens before Host has started a machine or opened a surface.
        if (fork()) continue;
        std::vector<char*> all(arguments, arguments + count);
        std::string name = "--share", share = format("%d/%d", i, games);
        // The same arguments with a share behind them, such as "--share 3/8". execv needs a null
        // pointer at the end of the list.
        all.insert(all.end(), {name.data(), share.data(), nullptr});
        execv("/proc/self/exe", all.data());
        // Reached only if execv has failed. _exit leaves the buffers and exit handlers copied from
        // the parent alone, and the parent counts 127 as a failure.
        _exit(127);
    }
    int failures = 0;
    // wait returns -1 once no child is left, which ends the loop. The status isn't zero after a
    // failed exit code or after a signal.
    for (int status; wait(&status) > 0;) failures += status != 0;
    // No Host has set the folders in this process, so the sheet needs to be told where the content
    // is.
    Files::instance()->setPackage(BUILD_DIR "/content");
    const bool isSaved = shots::saveSheet(fs::absolute(options.shots), options.only);
    return failures || !isSaved;
}

int main(int count, char** arguments) {
    Options options;
    // A value means that the options alone have settled the run, and the game isn't started.
    if (std::optional<int> exitCode = options.read(count, arguments)) return *exitCode;
    // Only the full set with the usual content and data is shared out. A child has its shares set,
    // so it runs a Host and doesn't fork again.
    const bool isLong =
        !options.shots.empty() && options.only.empty() && options.content.empty() && options.data.empty();
    return isLong && !options.shares ? takeSharedShots(options, count, arguments) : Host(options).run();
}
