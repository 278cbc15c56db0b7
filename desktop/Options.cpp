#include "desktop/Options.h"

#include <charconv>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

bool readNumber(std::string_view text, int& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

bool readSize(std::string_view text, int& width, int& height) {
    size_t x = text.find('x');
    return x != text.npos && readNumber(text.substr(0, x), width) && readNumber(text.substr(x + 1), height) &&
           width >= 64 && height >= 64 && width <= 8192 && height <= 8192;
}

bool isName(const std::string& text) {
    return std::ranges::all_of(text, [](u8 c) { return isalnum(c); });
}

struct Option {
    const char *name, *value, *help;
    const char* (*take)(Options& options, const std::string& value);  // returns what is wrong with the value
};

constexpr const char* right = nullptr;

// clang-format off
const Option Known[] = {
    {"--shot", "FILE.png", "play without a display until the home city is shown, save its picture and end",
     [](Options& o, const std::string& value) { o.shot = value; return right; }},
    {"--shots", "DIR", "the same for every screen, one after the other, with one sheet of all of them",
     [](Options& o, const std::string& value) { o.shots = value; return right; }},
    {"--only", "NAME", "with --shots: the screens alone whose names begin so (A,B: or so)",
     [](Options& o, const std::string& value) { o.only = value; return right; }},
    {"--share", "I/N", "with --shots: the Ith of N pictures, and so on; otherwise as many games take them as there are cores",
     [](Options& o, const std::string& value) { return sscanf(value.c_str(), "%d/%d", &o.share, &o.shares) == 2 && 0 < o.share && o.share <= o.shares ? right : "not a share like 1/8"; }},
    {"--cut-out", "L,R", "as many pixels are cut out of the display at its left and at its right",
     [](Options& o, const std::string& value) { return sscanf(value.c_str(), "%d,%d", &o.cutOutLeft, &o.cutOutRight) == 2 ? right : "not two numbers like 80,0"; }},
    {"--film", "SECONDS", "with --shots: ten pictures a second, for that long, of what moves",
     [](Options& o, const std::string& value) { return readNumber(value, o.film) ? right : "not a number"; }},
    {"--until", "N", "end as soon as game state N is entered (0: the first frame is drawn)",
     [](Options& o, const std::string& value) { return readNumber(value, o.until) ? right : "not a number"; }},
    {"--stay", "SECONDS", "keep playing that long before --shot takes its picture",
     [](Options& o, const std::string& value) { return readNumber(value, o.stay) ? right : "not a number"; }},
    {"--open", "CLASS", "show the screen of this name once the home city is shown, also those that nothing in the game opens",
     [](Options& o, const std::string& value) { o.open = value; return right; }},
    {"--content", "DIR", "another content folder, whose config.xml names the servers; starts no server here (README.md tells how to use the stand-in one)",
     [](Options& o, const std::string& value) { o.content = value; return fs::is_directory(value) ? right : "no such folder"; }},
    {"--data", "DIR", "where the game keeps its files (otherwise ~/.local/share/home-city, or a new folder for --shot)",
     [](Options& o, const std::string& value) { o.data = value; return right; }},
    {"--player", "NAME", "play as somebody else on the same server, also in a second window",
     [](Options& o, const std::string& value) { o.player = value; return isName(value) ? right : "letters and digits only"; }},
    {"--language", "N", "the number of a new player's language (2: English, 15: Arabic)",
     [](Options& o, const std::string& value) { return readNumber(value, o.language) && o.language < 256 ? right : "not a language's number"; }},
    {"--size", "WxH", "the window's size (otherwise 1024x768)",
     [](Options& o, const std::string& value) { return readSize(value, o.width, o.height) ? right : "not a size like 1024x768"; }},
};
// clang-format on

void printHelp() {
    printf("Usage: ./play [OPTION]...\nPlays the game against a server of its own on this machine.\n\n");
    for (const Option& option : Known)
        printf("  %-19s %s\n", (std::string(option.name) + " " + option.value).c_str(), option.help);
    printf("  %-19s %s\n", "--help", "show this");
    printf(
        "\nThe mouse is the finger, its wheel pinches, Esc is the back key, the arrow keys tilt the device.\n"
        "Each game state that is entered prints a line. Exit codes: 0 done, 1 the game did not get there, 2 wrong "
        "option.\n");
}

}  // namespace

std::optional<int> Options::read(int count, char** arguments) {
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--help" || name == "-h") {
            printHelp();
            return 0;
        }
        auto option = std::find_if(std::begin(Known), std::end(Known), [&](auto& known) { return name == known.name; });
        if (option == std::end(Known)) {
            fprintf(stderr, "play: unknown option %s (see --help)\n", name.c_str());
            return 2;
        }
        const std::string value = ++i < count ? arguments[i] : "";
        if (const char* wrong = value.empty() ? "the value is missing" : option->take(*this, value)) {
            fprintf(stderr, "play: %s %s: %s\n", option->name, value.c_str(), wrong);
            return 2;
        }
    }
    if (shots.empty() && (!only.empty() || film || shares)) {
        fprintf(stderr, "play: --only, --share and --film need --shots DIR\n");
        return 2;
    }
    return {};
}
