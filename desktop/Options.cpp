/*
 * Turns the command line into the fields of Options. read looks up each name in Known and hands
 * the next argument to that entry's take, which stores it and returns nullptr or what is wrong
 * with it. The first mistake ends the reading with exit code 2, --help with 0. Fields that no
 * option sets keep their defaults.
 */
#include "desktop/Options.h"

#include <charconv>
#include <filesystem>

#include "Folders.h"
#include "desktop/TextFile.h"

namespace fs = std::filesystem;

namespace {

// Takes the whole text or fails: in "12a" from_chars stops before the a, so end isn't the text's
// end. A minus is parsed first and refused afterwards, so number may have changed although the
// result is false.
bool readNumber(std::string_view text, int& number) {
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    return error == std::errc() && end == text.data() + text.size() && number >= 0;
}

// "1024x768" is cut at the first x into 1024 and 768. "1024x768x2" fails, since "768x2" isn't a
// number to its end.
bool readSize(std::string_view text, int& width, int& height) {
    size_t x = text.find('x');
    return x != text.npos && readNumber(text.substr(0, x), width) && readNumber(text.substr(x + 1), height) &&
           width >= 64 && height >= 64 && width <= 8192 && height <= 8192;
}

// The u8 matters: isalnum is undefined for negative chars, which bytes beyond ASCII can be.
bool isName(const std::string& text) {
    return std::ranges::all_of(text, [](u8 c) { return isalnum(c); });
}

struct Option {
    const char* name;
    const char* (*take)(Options& options, const std::string& value);  // returns what is wrong with the value
};

// Typed, because a lambda that returns a bare nullptr wouldn't convert to the type of take.
constexpr const char* right = nullptr;

// clang-format off
const Option Known[] = {  // help.txt tells what they do
    {"--shot", [](Options& o, const std::string& value) { o.shot = value; return right; }},
    {"--shots", [](Options& o, const std::string& value) { o.shots = value; return right; }},
    {"--only", [](Options& o, const std::string& value) { o.only = value; return right; }},
    {"--share", [](Options& o, const std::string& value) { return sscanf(value.c_str(), "%d/%d", &o.share, &o.shares) == 2 && 0 < o.share && o.share <= o.shares ? right : "not a share like 1/8"; }},
    {"--cut-out", [](Options& o, const std::string& value) { return sscanf(value.c_str(), "%d,%d", &o.cutOutLeft, &o.cutOutRight) == 2 ? right : "not two numbers like 80,0"; }},
    {"--film", [](Options& o, const std::string& value) { return readNumber(value, o.film) ? right : "not a number"; }},
    {"--until", [](Options& o, const std::string& value) { return readNumber(value, o.until) ? right : "not a number"; }},
    {"--stay", [](Options& o, const std::string& value) { return readNumber(value, o.stay) ? right : "not a number"; }},
    {"--open", [](Options& o, const std::string& value) { o.open = value; return right; }},
    {"--content", [](Options& o, const std::string& value) { o.content = value; return fs::is_directory(value) ? right : "no such folder"; }},
    {"--data", [](Options& o, const std::string& value) { o.data = value; return right; }},
    {"--player", [](Options& o, const std::string& value) { o.player = value; return isName(value) ? right : "letters and digits only"; }},
    {"--language", [](Options& o, const std::string& value) { return readNumber(value, o.language) && o.language < 256 ? right : "not a language's number"; }},
    {"--size", [](Options& o, const std::string& value) { return readSize(value, o.width, o.height) ? right : "not a size like 1024x768"; }},
};
// clang-format on

}  // namespace

std::optional<int> Options::read(int count, char** arguments) {
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--help" || name == "-h") {
            fputs(readFile(SOURCE_DIR "/desktop/help.txt").c_str(), stdout);
            return 0;
        }
        auto option = std::find_if(std::begin(Known), std::end(Known), [&](auto& known) { return name == known.name; });
        if (option == std::end(Known)) {
            fprintf(stderr, "play: unknown option %s (see --help)\n", name.c_str());
            return 2;
        }
        // The next argument is the value even if it looks like an option: "--shot --film" sets
        // shot to "--film". At the end of the line the value is empty, and take isn't called.
        const std::string value = ++i < count ? arguments[i] : "";
        if (const char* wrong = value.empty() ? "the value is missing" : option->take(*this, value)) {
            fprintf(stderr, "play: %s %s: %s\n", option->name, value.c_str(), wrong);
            return 2;
        }
    }
    // Checked after the loop, so that --shots may also stand behind the options that need it.
    if (shots.empty() && (!only.empty() || film || shares)) {
        fprintf(stderr, "play: --only, --share and --film need --shots DIR\n");
        return 2;
    }
    return {};
}
