/*
 * Runs the whole game inside a test, on a clock that moves only when the test steps it. Without a
 * port, the game gets a server of its own in the same process; with one, it visits a server
 * elsewhere and has no access to that server's state. Everything advances through step(), on which
 * run(), runUntil() and the taps build. Screens and controls are found by name, and what the
 * player sent is read from the server's record.
 */
#include "tests/support/Game.h"

#include <chrono>
#include <filesystem>
#include <thread>

#include "Classes/AppDelegate.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/DeviceClock.h"
#include "Classes/Net/Awaited.h"
#include "Classes/Net/CNetClient.h"
#include "Classes/Net/CurlClient.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Folders.h"
#include "desktop/SamplePackage.h"
#include "desktop/studio/Shots.h"
#include "engine/Files.h"
#include "engine/Http.h"
#include "sample/server/Fault.h"
#include "sample/server/GuildWar.h"
#include "sample/server/Newcomers.h"
#include "sample/server/Referee.h"
#include "sample/server/SlowLine.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

using engine::Director;

// Shared by the game, its own server and the slow line, so that they agree on the time.
static engine::TimeStamp s_now{1'600'000'000, 0};

static void advance(double seconds) {
    // Whole seconds are carried over: 999,990 microseconds and a frame of 33,333 make one second
    // and 33,323 microseconds.
    const i64 microseconds = s_now.microseconds + std::llround(seconds * 1e6);
    s_now = {s_now.seconds + microseconds / 1'000'000, static_cast<i32>(microseconds % 1'000'000)};
}

// What takes a while is read before the tests' processes part.
void loadForAllGames() {
    sample::Referee::load();
    sample::war::cityAt(sample::war::Alliances, 1);  // the large map
}

Game::Game(int port, Features features) : m_folder((std::filesystem::temp_directory_path() / "game.XXXXXX").string()) {
    // Replaces the X's in the string itself, so m_folder is the real path from here on.
    EXPECT_TRUE(mkdtemp(m_folder.data()));
    if (port) {
        // A visitor needs another device than the double's usual one, or he would share the
        // account of a player who uses that.
        platform.answers["getMacAddressEx"] = std::string("device-2");
    } else {
        server = std::make_unique<sample::Server>(m_folder + "/server");
        server->isKept = false;  // without saving, which took a third of a test's time
        server->isNoting = true;
        server->now = [] { return s_now.seconds; };
        sample::SlowLine::now = [] { return double(s_now.seconds) + s_now.microseconds / 1e6; };
        sample::dice().seed(1);  // so that a test has the same result each time
        sample::g_longestStorm = 60;
        sample::g_fillsBags = true;
        shots::beside = [this] { server->step(); };
        server->state["chatter"]["next"] = 1e12;  // keeps the neighbours from chatting
        server->state["lastUser"] = 1000;         // the player is 1001
        sample::Fault::found = [](u16 request, const char* what) {
            ADD_FAILURE() << "request " << request << ": " << what;
        };
        // Reports a request whose expected answer failed to come although the server said
        // something else to it. If the server said nothing at all, this stays silent.
        Awaited::missed = [this](const MsgHead& request) {
            if (const std::vector<u16>& answers = server->said[request.id]; !answers.empty())
                ADD_FAILURE() << "request " << request.id << " was answered by " << testing::PrintToString(answers)
                              << ", but its sender names another answer, so its button was dead until a sign of life";
        };
    }
    const std::string package = m_folder + "/content";
    // The package names the port to connect to, so the server has to exist by now.
    EXPECT_TRUE(makePackage(package, BUILD_DIR "/content", port ? port : server->port()));
    engine::Files::instance()->setPackage(package);
    std::filesystem::create_directory(m_folder + "/data");
    engine::Files::instance()->setWritable(m_folder + "/data");

    // Both clocks are set before the launch, so that the game doesn't start with the real time.
    Director::instance()->setClock([] { return s_now; });
    Uptime = [] { return s_now; };
    Director::instance()->setSurface({1280, 720}, false);
    (new AppDelegate)->applicationDidFinishLaunching();
    // The entry InitCompleted sets this flag when Java calls it; here no Java does.
    g_bFileUtilsInit = true;
    GameLogic::m_pThis->Velkit_Inited();
    if (features == Features::All) shots::openAllFeatures();
    if (server) battles.emplace();
}

Game::~Game() {
    // The hook holds a pointer to this game, so it has to go before the game does.
    shots::beside = {};
    engine::HttpClient::instance()->stop();
    std::filesystem::remove_all(m_folder);
}

// Transfers over HTTP take real time, and so do the answers to a visitor, whose server has a clock of its own. If the
// game ran a minute in a moment meanwhile, it would take them for lost.
static void keepTime(bool isVisitor) {
    const bool isTransferring = engine::HttpClient::instance()->isBusy() || CurlClient::isBusy();
    // A visitor's frame takes at least 5 ms, so with frames of 1/30 second his clock runs at most
    // about seven times as fast as the real one. Without a visitor or a transfer there is no wait.
    if (isVisitor || isTransferring) std::this_thread::sleep_for(std::chrono::milliseconds(isVisitor ? 5 : 2));
}

// The server works before the frame, so it deals with what the game sent in earlier frames, and
// its answers can be read in this one. The battles are looked at last, in the state that the frame
// left.
void Game::step(float seconds) {
    keepTime(!server);
    if (server) server->step();
    advance(seconds);
    Director::instance()->frame(seconds);
    if (battles) battles->look();
}

// Takes the messages that greet the player in the city: the client reads only a few in each frame.
static void takeMessages(Game& game) {
    constexpr int Most = 60;  // frames
    // Steps of no length leave the clock alone, so reading the greetings uses up none of the time
    // that a test asks for. The limit ends the loop if messages keep coming.
    for (int frame = 0; frame < Most && g_pNetClient && g_pNetClient->GetMsgCount(); ++frame) game.step(0);
}

void Game::run(float seconds) {
    takeMessages(*this);
    constexpr float Frame = 1 / 30.0f;
    // The last frame is cut to what is left: 0.05 seconds make one frame of 1/30 and one of about
    // 1/60.
    for (float left = seconds; left > 0; left -= Frame) step(std::min(left, Frame));
}

// Limits the real time, since transfers over HTTP take real time.
bool Game::runUntil(const std::function<bool()>& condition) {
    const auto start = std::chrono::steady_clock::now();
    // The condition is checked first, so nothing is stepped if it already holds.
    while (!condition()) {
        if (std::chrono::steady_clock::now() - start > std::chrono::seconds(100))
            return false;  // long enough for a busy machine
        step();
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

E_Game_State Game::state() { return GameLogic::m_pThis->GetState(); }

// Looks the account up by the device that the double names now. It needs a server of its own, so a
// visitor can't use it. The result is a reference, so a test can change the account in place.
Json::Value& Game::player() { return server->account(std::get<std::string>(platform.answers["getMacAddressEx"])); }

// The player must be online. One step delivers the message, and further ones without time follow
// while messages wait in the client.
void Game::receive(const sample::Message& message) {
    ASSERT_TRUE(server->player());
    server->player()->send(message);
    step();
    takeMessages(*this);
}

std::vector<sample::Message> Game::requests() {
    constexpr u16 AboutRecording = 4605;
    // Lets the server take in what is still on its way, so that the last requests aren't missing.
    server->step();
    std::erase_if(server->requests, [](const sample::Message& request) { return request.id() == AboutRecording; });
    return std::exchange(server->requests, {});
}

// Empties the same record as requests(), so a request is told by one of the two, not by both.
std::vector<u16> Game::sent() {
    std::vector<u16> ids;
    for (const sample::Message& request : requests()) ids.push_back(request.id());
    return ids;
}

std::vector<std::string> Game::screens() {
    std::vector<std::string> names;
    for (const BaseFrame* screen : FrameManager::m_pThis->GetShowFrames())
        if (screen->IsShow()) names.push_back(Screens::ClassName(typeid(*screen)));
    return names;
}

// Some screens share a layout, so their classes' names tell them apart.
D_Control* Game::control(const std::string& screen, std::string_view path) {
    // A frame found by its layout's name is the fallback; a shown screen whose class has the name
    // wins.
    D_Paths* place = D_UI::m_pThis->GetFrame(screen);
    for (BaseFrame* shown : FrameManager::m_pThis->GetShowFrames())
        if (Screens::ClassName(typeid(*shown)) == screen) place = shown;
    // Each turn enters one list: "CanvasHero.ListBoxHero[2].CanvasCell1" leads to entry 2 of the
    // list and leaves "CanvasCell1". The path must go on after the bracket. If a list is missing,
    // the result is null.
    for (size_t bracket; place && (bracket = path.find('[')) != path.npos;) {
        const auto* list = dynamic_cast<D_ListBox*>(place->GetControl(path.substr(0, bracket)));
        place = list ? list->Data(std::stoi(std::string(path.substr(bracket + 1)))) : nullptr;
        path.remove_prefix(path.find(']') + strlen("]."));
    }
    return place ? place->GetControl(path) : nullptr;
}

std::string Game::text(const std::string& screen, std::string_view path) {
    const auto* label = dynamic_cast<D_Label*>(control(screen, path));
    EXPECT_TRUE(label) << "no label " << path << " in " << screen;
    return label ? label->GetText() : "";
}

// Touches the middle of the control through the dispatcher, as a player would, and steps once so
// that the game can react.
void Game::tap(const std::string& screen, std::string_view path) {
    const D_Control* target = control(screen, path);
    ASSERT_TRUE(target && target->IsVisibleEx()) << path << " isn't shown in " << screen;
    tap(target);
    step();
}

void Game::tap(const std::string& screen, std::string_view path, float then) {
    // A failed assertion leaves just the function it stands in, so without this check the game
    // would run on after a failed tap.
    ASSERT_NO_FATAL_FAILURE(tap(screen, path));
    run(then);
}

// Triggers the click directly, without a touch, so unlike tap() it also works on a control that is
// hidden or covered.
void Game::click(const std::string& screen, std::string_view path) {
    D_Control* target = control(screen, path);
    ASSERT_TRUE(target) << path << " isn't in " << screen;
    target->TriggerClick();
    run(0.3f);
}
