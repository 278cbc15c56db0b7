/*
 * Plays the game by steps: the word of a step is looked up in a table of small functions, which
 * touch the screen, press keys or trouble the server, and then the frames of its waiting time are
 * run. The table fills itself while static objects are constructed, so that deeds are known before
 * a test begins. Waiting and logging in set back a counter of processor time, and a signal handler
 * ends the process when that counter runs too far. After the last step, unless the game ended or a
 * check failed, something must still be able to change the game.
 */
#include "tests/chance/Play.h"

#include <sys/time.h>

#include <atomic>
#include <csignal>
#include <fstream>
#include <iostream>
#include <sstream>

#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideFrame.h"
#include "battle/BattleMode.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "platform/NativeEntries.h"
#include "tests/chance/OtherContent.h"
#include "tests/chance/Sight.h"
#include "tests/chance/Veteran.h"
#include "uitoolkit/D_EditBox.h"

using chance::Deed;
using chance::OtherContent;
using chance::Play;
using chance::Spot;
using engine::Director;
using engine::Node;
using engine::Point;

namespace {

constexpr float Frame = 1 / 30.f;

// A static inside the function is constructed at its first use. So a Deed in another file can
// enter itself during static initialisation, whichever file comes first.
std::map<std::string, Deed::Act>& deeds() {
    static std::map<std::string, Deed::Act> all;
    return all;
}

// ---- a frame that never ends

std::atomic<int> s_halves = 0;  // half seconds of processor time since the last frame

// ITIMER_PROF counts the processor time that the process uses, so a game that merely sleeps isn't
// ended. The 31st signal without a reset aborts, after about 15.5 seconds of work.
void watch() {
    constexpr int MostHalves = 30;
    signal(SIGPROF, [](int) {
        if (++s_halves > MostHalves) abort();
    });
    const itimerval half{{0, 500'000}, {0, 500'000}};
    setitimer(ITIMER_PROF, &half, nullptr);
}

Point point(std::istream& rest) {
    Point at;
    rest >> at.x >> at.y;
    return at;
}

// Looks at the screen anew, so a name counts only while its control can be reached. Otherwise
// nothing is returned and the deed touches nothing. Reading up to the next blank is enough,
// because look() puts "_" for blanks in names.
std::optional<Point> find(std::istream& rest) {
    std::string name;
    rest >> name;
    const std::vector<Spot> spots = chance::look().controls;
    const auto spot = std::ranges::find(spots, name, &Spot::name);
    return spot == spots.end() ? std::nullopt : std::optional(spot->middle);
}

// The order matters: the memory warning and the whole absence, a single call of step(), fall
// between going to the background and coming back.
void goAway(Play& play, float seconds) {
    engine::Application::instance()->applicationDidEnterBackground();
    renderer::lowMemory();  // phones like to say that then
    play.game.step(seconds);
    engine::Application::instance()->applicationWillEnterForeground();
}

// Nobody reads this array. Constructing an element enters its deed in the table.
const Deed s_deeds[] = {
    {"wait", [](Play&, std::istream&) {}},
    {"touch",
     [](Play& play, std::istream& rest) {
         const std::optional<Point> at = find(rest);
         int times = 1;
         // If the step ends after the name, the stream is at its end and leaves the 1 as it is.
         // The control is looked up once, so "3" taps the same point three times, even if the
         // control goes away after the first.
         rest >> times;
         while (at && times-- > 0) play.game.tap(*at);
     }},
    {"hold",
     [](Play& play, std::istream& rest) {
         if (const std::optional<Point> at = find(rest)) {
             play.game.press(*at);
             play.wait(1);
             play.game.lift();
         }
     }},
    {"place", [](Play& play, std::istream& rest) { play.game.tap(point(rest)); }},
    {"drag",
     [](Play& play, std::istream& rest) {
         // The start is read in a statement of its own, because C++ doesn't fix the order in which
         // the arguments of a call are evaluated: two reads in one call could swap the ends.
         const Point from = point(rest);
         play.game.drag(from, point(rest), 5);
     }},
    {"back", [](Play&, std::istream&) { Director::instance()->keys().back(); }},
    {"type",
     [](Play&, std::istream& rest) {
         std::string text;
         std::getline(rest >> std::ws, text);
         engine::TextField::insertText(text);
     }},
    {"erase", [](Play&, std::istream&) { engine::TextField::deleteBackward(); }},
    {"silence", [](Play& play, std::istream&) { play.game.server->isSilent = true; }},
    {"lose",
     [](Play& play, std::istream&) {
         // Unlike "drop", this also refuses from now on, until "answer" or expectAWayOn() takes it
         // back.
         play.game.server->disconnect();
         play.game.server->refuses = true;
     }},
    {"drop", [](Play& play, std::istream&) { play.game.server->disconnect(); }},
    {"answer", [](Play& play, std::istream&) { play.game.server->isSilent = play.game.server->refuses = false; }},
    {"away",
     [](Play& play, std::istream& rest) {
         float seconds = 1;
         rest >> seconds;
         goAway(play, seconds);
     }},
    {"midnight",
     [](Play& play, std::istream&) {
         constexpr i64 Day = 86'400, Before = 5;
         // With 50,000 seconds of the day gone, he is away for 86,400 - 5 - 50,000 = 36,395
         // seconds. The wait of 10 seconds that follows then spans the end of the day.
         goAway(play, float(Day - Before - play.game.server->now() % Day));
         play.wait(2 * Before);
     }},
    {"home",
     [](Play& play, std::istream&) {
         AlertFrame::m_pThis->Close(false);
         if (play.isHome()) return;
         play.game.server->pages.clear();  // a changed one may name a server that doesn't exist
         // Changed messages may still wait for the first logins and spoil them. Then an alert shows.
         for (int tries = 0; tries < 3 && !play.isHome(); ++tries) {
             // An alert ends a try as well, since waiting longer behind it would lead nowhere. The
             // login after the loop accepts nothing but the city.
             play.logIn([&] { return play.isHome() || AlertFrame::m_pThis.Shown(); });
             AlertFrame::m_pThis->Close(false);
         }
         if (!play.isHome()) play.logIn([&] { return play.isHome(); });
         EXPECT_TRUE(play.isHome()) << "the city isn't reached";
     }},
};

}  // namespace

// emplace() keeps the first deed of a name; a second one with the same name is dropped silently.
Deed::Deed(const char* what, Act act) { deeds().emplace(what, act); }

// CHANCE_SEED replaces the whole list by one seed. Text that isn't a number gives seed 0.
std::vector<u32> chance::seeds(std::initializer_list<u32> usual) {
    const char* seed = getenv("CHANCE_SEED");
    return seed ? std::vector<u32>{u32(atoi(seed))} : std::vector<u32>(usual);
}

std::string chance::only() {
    const char* screens = getenv("CHANCE_ONLY");
    return screens ? screens : "";
}

// The player is a newcomer, with or without the guide, or a veteran: alone, in an alliance, or its leader. Every fourth
// five of them (15 to 19, 35 to 39 and so on) read from right to left.
Play::Play(u32 seed) : dice(seed) {
    enum { Guided, New, Veteran, Member, Leader, Kinds };
    constexpr u8 Arabic = 15;
    // Seed 17, for example, is a veteran, as 17 % 5 = 2, and reads from right to left, as 17 / 5 =
    // 3 and 3 % 4 = 3.
    const u32 kind = seed % Kinds;
    if (seed / Kinds % 4 == 3) g_Lang = Arabic;
    watch();
    sample::dice().seed(seed);
    game.platform.answers["openBrowserSkip"] = false;  // the platform's browser opens pages, as on a desktop
    if (kind == Guided) game.server->guides = true;
    if (kind >= Veteran) makeVeteran(game, dice);
    // The goods must be given before this, and the alliance joined after it, since joinAlliance()
    // dereferences the player that the server has by then. Each check sets the watch back first.
    EXPECT_TRUE(game.runUntil([this] { return s_halves = 0, isHome(); }));
    if (kind >= Member) joinAlliance(game, kind == Leader);
    wait(1);
}

void Play::wait(float seconds) {
    constexpr float Slow = 0.1f;  // the length of a frame on a weak phone, after the first frames
    constexpr int Fluent = 6, MostFrames = 300;
    // wait(240) takes six frames of 1/30 second and then about 300 of 0.8 seconds, instead of
    // 2,400 of 0.1. wait(0.5) takes the six and three of 0.1. The limit of 0.001 below keeps a
    // rounding rest from costing one more frame.
    const float longest = std::max(seconds / MostFrames, Slow);
    for (int frames = 0; seconds > 0.001f; ++frames) {
        const float length = std::min(seconds, frames < Fluent ? Frame : longest);
        game.step(length);
        seconds -= length;
        s_halves = 0;
    }
    // This happens even after a wait of 0 seconds, so whoever wants to see what a deed sent must
    // look before waiting.
    game.server->requests.clear();
    game.platform.calls.clear();
}

void Play::logIn(const std::function<bool()>& isOver) {
    GameLogic::m_pThis->SetConSrvStep(ConSrv_Idle, true);  // as "Try again?" does
    GameLogic::m_pThis->ReloadGame();
    GameLogic::m_pThis->ConnectLoginSrv();
    game.runUntil([&] { return s_halves = 0, isOver(); });
}

void Play::take(const Step& step) {
    // std::endl flushes, so the step is on record even if taking it aborts the process.
    std::cout << "> " << step.what << ' ' << step.after << ' ' << step.rest << std::endl;
    std::istringstream rest(step.rest);
    const auto deed = deeds().find(step.what);
    // ASSERT_NE leaves only this function. run() stops because it asks HasFailure() before the
    // next step.
    ASSERT_NE(deed, deeds().end()) << step.what;
    deed->second(*this, rest);
    wait(step.after);
}

void Play::run(int usual, const std::function<Step()>& choose) {
    const char* file = getenv("CHANCE_STEPS_FROM");
    const char* count = getenv("CHANCE_STEPS");
    const auto isOver = [] { return Director::instance()->isEnded() || testing::Test::HasFailure(); };
    if (file) {
        std::ifstream steps(file);
        Step step;
        while (!isOver() && steps >> step.what >> step.after && std::getline(steps, step.rest)) take(step);
    } else {
        // choose() is called only after the step before was taken and waited for, so it can choose
        // from what the screen shows now. A file of steps takes precedence over the count.
        for (int left = count ? atoi(count) : usual; left > 0 && !isOver(); --left) take(choose());
    }
    if (!isOver()) expectAWayOn();
}

// ---- a game that can't be played on

std::string Play::_situation() {
    std::string all = std::to_string(Game::state());
    for (const std::string& screen : game.screens()) all += " " + screen;
    for (const Spot& spot : look().controls) all += " " + spot.name;
    if (const GuideFrame* guide = GuideFrame::m_pThis.Shown()) all += " at row " + std::to_string(guide->GetRow());
    return all;
}

// Types a name into every edit box.
static void fillIn(Node* node) {
    if (auto* box = dynamic_cast<D_EditBox*>(node)) box->SetText("Mira");
    for (Node* child : std::vector(node->getChildren())) fillIn(child);
}

// The server answers again and the longest wait is over before the situation is noted, so a change
// seen later comes from the taps or the half seconds after them. The first change ends the search.
void Play::expectAWayOn() {
    constexpr float LongestBattle = 240;
    game.server->isSilent = game.server->refuses = false;
    wait(LongestBattle);
    const std::string before = _situation();
    const auto hasChanged = [&] { return Director::instance()->isEnded() || _situation() != before; };
    fillIn(Director::instance()->getRunningScene());
    const engine::Size window = Director::instance()->getWinSize();
    std::vector<Point> places;
    for (const Spot& spot : look().controls) places.push_back(spot.middle);
    // The middles of a grid of five by five, for what look() doesn't list. For i = 7 that is
    // column 2 and row 1: half the width and 0.3 of the height.
    for (int i = 0; i < 25; ++i)
        places.push_back({window.width * (float(i % 5) + 0.5f) / 5, window.height * (float(i / 5) + 0.5f) / 5});
    for (Point place : places) {
        game.tap(place);
        wait(0.5f);
        if (hasChanged()) return;
    }
    // What ends a battle comes from the server. One that it made up is only left by the back key, and so is a window
    // whose frame, which it shares with others, lacks the button.
    const bool isBattle = BattleMode::IsBattle(Game::state()) || BattleMode::Of(Game::state()).isTowers;
    if ((isBattle && game.player()["fight"].isNull()) || !OtherContent::IsWhole()) {
        Director::instance()->keys().back();
        wait(0.5f);
        if (hasChanged()) return;
    }
    // a layout may lack the very button that leads on
    const auto isWhole = [](const BaseFrame* screen) { return OtherContent::IsWhole(screen->GetLayout()); };
    // If no frame is shown, all_of() is true and the failure is reported too.
    if (std::ranges::all_of(FrameManager::m_pThis->GetShowFrames(), isWhole))
        ADD_FAILURE() << "nothing leads anywhere: state " << before;
}
