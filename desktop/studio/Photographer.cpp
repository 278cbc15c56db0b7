/*
 * Carries out a developer's orders on a running game and turns the outcome into an exit code. look
 * is called after each frame and returns nothing until the wanted state is reached; then it writes
 * one picture, or takeShots opens, pictures and closes screen after screen, running the frames
 * itself. share instead starts one game per core, each taking its part of the list, and waits for
 * them all. The games meet only in the folder, where the sheet is put together from the files.
 */
#include "desktop/studio/Photographer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <thread>

#include "Classes/Logic/Game/GameState.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Folders.h"
#include "desktop/Options.h"
#include "desktop/studio/Shots.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "engine/Format.h"
#include "engine/Gl.h"

using namespace engine;
namespace fs = std::filesystem;

// Returns 1, so a caller can return it as the exit code or add it to a count of failures.
static int fail(const std::string& reason) {
    fprintf(stderr, "play: %s\n", reason.c_str());
    return 1;
}

// Only a reference to the options is kept, so they must outlive this object.
Photographer::Photographer(const Options& options) : m_options(options) { gl::offscreen = options.needsNoDisplay(); }

static std::string whyClosed(const std::string& picture) {
    const bool isScreen = Screens::Get(picture.substr(0, picture.find('.')));
    return isScreen ? picture + " does not open" : "no screen is called " + picture;
}

std::optional<int> Photographer::look(int state) {
    constexpr std::chrono::seconds Patience(90);
    const bool showsScreens = !m_options.open.empty() || !m_options.shots.empty();
    // exchange hands back the old flag, so this happens once. As it comes last in the condition,
    // the flag isn't spent while no screen is wanted.
    if (showsScreens && !std::exchange(m_isAllOpen, true)) shots::openAllFeatures();
    // The flag is tested after the state, so frames before the home city don't use up the one
    // attempt.
    if (!m_options.open.empty() && state == State_HomeCity && !std::exchange(m_isOpened, true))
        if (!shots::open(m_options.open)) return fail(whyClosed(m_options.open));
    if (!m_options.isUnattended()) return {};
    if (hasArrived(state)) {
        if (!m_options.shots.empty()) return takeShots();
        // Without a file name, reaching the state is all that was asked, and the exit code is 0.
        if (m_options.shot.empty() || shots::picture().write(m_options.shot)) return 0;
        return fail("cannot write " + m_options.shot);
    }
    // The time to stay is added to the patience: with a stay of 10 s, the game gives up 100 s
    // after this object was made.
    if (Clock::now() - m_start > Patience + std::chrono::seconds(m_options.stay))
        return fail("still in game state " + std::to_string(state) + " after " + std::to_string(Patience.count()) +
                    " s");
    return {};
}

// True once the wanted game state is reached and the time to stay is over. Before a picture, the game also waits until
// screens have moved in and lists are filled.
bool Photographer::hasArrived(int state) {
    constexpr std::chrono::milliseconds ToOpen(500);
    const int goal = m_options.until >= 0 ? m_options.until : int(State_HomeCity);
    // The arrival is noted once and stays, even if the game leaves the state again. State_None as
    // the goal counts as reached at once.
    if (!m_arrival && (state == goal || goal == State_None)) m_arrival = Clock::now();
    if (!m_arrival) return false;
    // Without this pause an unattended game would spin through its frames during the stay.
    std::this_thread::sleep_for(std::chrono::duration<double>(Director::instance()->getAnimationInterval()));
    const bool isMoving = goal != State_None && !m_options.shot.empty();
    return Clock::now() - *m_arrival >= std::chrono::seconds(m_options.stay) + ToOpen * int(isMoving);
}

int Photographer::takeShots() {
    constexpr float ToOpen = 0.5f, ToClose = 0.33f, OfMessages = 3;  // seconds
    constexpr int FilmPictures = 10;
    const fs::path folder = fs::absolute(m_options.shots);
    int missing = 0;
    std::error_code failure;
    if (fs::create_directories(folder, failure); failure) return fail("cannot write to " + m_options.shots);
    shots::play(OfMessages);  // messages of the start fade out
    const std::vector<std::string> pictures = shots::pictures(m_options.only);
    // Shares count from 1. Share 2 of 8 takes the pictures at 1, 9, 17 and so on, so no two games
    // take the same one. The step is at least 1, or a run without shares would never move on.
    for (size_t next = m_options.share - 1; next < pictures.size(); next += std::max(m_options.shares, 1)) {
        const std::string& screen = pictures[next];
        shots::hearAnswers();                // those to the picture before would change this one
        FrameManager::m_pThis->PopToMain();  // whoever joins the last picture's room opens it again
        shots::open(screen);
        shots::hearAnswers();
        shots::play(ToOpen);
        if (Director::instance()->isEnded()) return fail("the game ended before " + screen);
        if (!shots::isOpen(screen)) {
            // A screen that doesn't open is counted and the run goes on, while a file that can't
            // be written ends it.
            missing += fail(screen + " does not open");
            FrameManager::m_pThis->PopToMain();  // it may have opened the screen around it
            continue;
        }
        Shot::Row row = shots::row(screen);
        // A film of 2 s makes 20 pictures, 0.1 s apart. Screens that don't move keep their single
        // picture.
        if (row.count > 1 && m_options.film) row = {m_options.film * FilmPictures, 1.f / FilmPictures};
        for (int i = 1; i <= row.count; ++i) {
            const std::string name = row.count > 1 ? format("%s.%03d", screen.c_str(), i) : screen;
            const Image picture = shots::picture();
            if (!picture.write(folder / (name + ".png"))) return fail("cannot write to " + m_options.shots);
            printf("%s\n", name.c_str());
            if (i < row.count) shots::play(row.seconds);
        }
        shots::close(screen);
        FrameManager::m_pThis->PopToMain();  // screens left on the stack would show in the next pictures
        shots::play(ToClose);
    }
    // One share has only part of the pictures, and a film has more than the table's row says,
    // which is what saveSheet goes by.
    const bool hasSheet = m_options.shares <= 1 && !m_options.film;
    if (hasSheet && !shots::saveSheet(folder, m_options.only)) return fail("no such screen");
    return missing > 0;
}

std::optional<int> Photographer::share(const Options& options, int count, char** arguments) {
    const bool isLong =
        !options.shots.empty() && options.only.empty() && options.content.empty() && options.data.empty();
    // A game that was given a share must not share again, or each would start further games.
    if (!isLong || options.shares) return {};
    std::error_code failure;
    if (fs::create_directories(options.shots, failure); failure) return fail("cannot write to " + options.shots);
    const int games = int(std::max(1u, std::thread::hardware_concurrency()));
    for (int i = 1; i <= games; ++i) {
        if (fork()) continue;
        std::vector<char*> all(arguments, arguments + count);
        // The texts have to live until execv, which takes pointers to them and needs a null
        // pointer at the end of the list.
        std::string name = "--share", share = format("%d/%d", i, games);
        all.insert(all.end(), {name.data(), share.data(), nullptr});
        execv("/proc/self/exe", all.data());
        // Reached only if execv fails. _exit leaves without the cleanup that belongs to the parent
        // process.
        _exit(127);
    }
    int failures = 0;
    // wait returns -1 once no child is left. A game that crashed counts as failed, just like one
    // with an exit code other than 0.
    for (int status; wait(&status) > 0;) failures += status != 0;
    // saveSheet lists screens by their layout files, so this process needs the package too, though
    // it takes no pictures itself.
    Files::instance()->setPackage(BUILD_DIR "/content");
    const bool isSaved = shots::saveSheet(fs::absolute(options.shots), options.only);
    return failures || !isSaved;
}
