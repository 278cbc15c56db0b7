// Runs each test in a process of its own, since the game is built of singletons: tests PATTERN AT-ONCE. The processes
// are forked from one that has loaded the program, since loading takes longer than most tests. With options such as
// --gtest_filter all tests run in this process.
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>
#include <regex>
#include <thread>

#include "tests/support/Sanitizers.h"

extern "C" int __lsan_do_recoverable_leak_check() __attribute__((weak));  // only with sanitizers
void loadForAllGames() __attribute__((weak));                             // only with the stand-in server

// Tests needn't survive a power cut, and waiting for the disk would take some milliseconds for each saved file.
extern "C" int fsync(int) { return 0; }

using Clock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

namespace {

constexpr Seconds Longest{300};
constexpr const char* Durations = "durations";  // a file in the working folder with the durations of the last runs

struct Running {
    std::string name;
    FILE* said;
    Clock::time_point since;
};

std::vector<std::string> testsLike(const std::regex& pattern) {
    std::vector<std::string> names;
    const auto* all = testing::UnitTest::GetInstance();
    for (int s = 0; s < all->total_test_suite_count(); ++s) {
        const auto* suite = all->GetTestSuite(s);
        for (int t = 0; t < suite->total_test_count(); ++t) {
            const std::string name = std::string(suite->name()) + "." + suite->GetTestInfo(t)->name();
            if (name.find("DISABLED_") == name.npos && std::regex_search(name, pattern)) names.push_back(name);
        }
    }
    return names;
}

// Ends the process without clearing up, which would take a second.
[[noreturn]] void leave(int status) {
    fflush(nullptr);
    if (__lsan_do_recoverable_leak_check) status |= __lsan_do_recoverable_leak_check();
    _exit(status);
}

std::pair<pid_t, Running> start(const std::string& name) {
    FILE* said = tmpfile();
    fflush(nullptr);
    const pid_t child = fork();
    if (child == 0) {
        setpgid(0, 0);
        dup2(fileno(said), STDOUT_FILENO);
        dup2(fileno(said), STDERR_FILENO);
        testing::GTEST_FLAG(filter) = name;
        leave(RUN_ALL_TESTS());
    }
    return {child, {name, said, Clock::now()}};
}

void tell(FILE* said) {
    rewind(said);
    char text[65536];
    while (const size_t size = fread(text, 1, sizeof text, said)) fwrite(text, 1, size, stdout);
}

int runEach(const std::string& pattern, size_t atOnce) {
    std::map<std::string, double> durations;
    std::ifstream known(Durations);
    for (std::string name, seconds; getline(known, name, '\t') && getline(known, seconds);)
        durations[name] = stod(seconds);
    known.close();

    std::vector<std::string> names = testsLike(std::regex(pattern));
    std::ranges::reverse(names);  // without durations the last tests start first, since they are long
    // The longest tests start first, and with them new ones.
    std::ranges::stable_sort(names, std::greater(), [&](const std::string& name) {
        return durations.contains(name) ? durations[name] : Longest.count();
    });

    if (__lsan_do_recoverable_leak_check) quickenLeakChecks();
    if (loadForAllGames) loadForAllGames();
    std::map<pid_t, Running> running;
    std::vector<std::string> failed;
    for (size_t next = 0; next < names.size() || !running.empty();) {
        while (next < names.size() && running.size() < atOnce) running.insert(start(names[next++]));
        int status = 0;
        const pid_t ended = waitpid(-1, &status, WNOHANG);
        if (ended <= 0) {
            for (const auto& [child, test] : running)
                if (Clock::now() - test.since > Longest) kill(-child, SIGKILL);
            usleep(2000);
            continue;
        }
        const auto found = running.find(ended);
        if (found == running.end()) continue;
        const Running test = found->second;
        running.erase(found);
        durations[test.name] = Seconds(Clock::now() - test.since).count();
        if (status) {
            failed.push_back(test.name);
            tell(test.said);
            printf("FAILED after %.1f s: %s\n", durations[test.name], test.name.data());
            fflush(stdout);
        }
        fclose(test.said);
    }

    std::ofstream kept(Durations);
    for (const auto& [name, seconds] : durations) kept << name << '\t' << seconds << '\n';
    for (const std::string& name : failed) printf("FAILED: %s\n", name.data());
    printf("%zu passed, %zu failed\n", names.size() - failed.size(), failed.size());
    return names.empty() || !failed.empty();
}

}  // namespace

int main(int count, char** arguments) {
    setenv("SDL_AUDIODRIVER", "none", false);  // no sound, since looking for a device takes a while in each test
    const bool isHere = count > 1 && std::string_view(arguments[1]).starts_with("--gtest");
    testing::InitGoogleTest(&count, arguments);
    if (isHere) return RUN_ALL_TESTS();
    leave(runEach(count > 1 ? arguments[1] : "", count > 2 ? std::max(1, atoi(arguments[2])) : 1));
}
