#include "desktop/Host.h"
#include "desktop/Options.h"
#include "desktop/studio/Photographer.h"

static int play(const Options& options) {
    Photographer photographer(options);
    return Host(options).run([&](int state) { return photographer.look(state); });
}

int main(int count, char** arguments) {
    Options options;
    if (const std::optional<int> exitCode = options.read(count, arguments)) return *exitCode;
    if (const std::optional<int> exitCode = Photographer::share(options, count, arguments)) return *exitCode;
    const int exitCode = play(options);
    // The game's threads may still be at work. A phone ends its process in the same way.
    fflush(nullptr);
    std::_Exit(exitCode);
}
