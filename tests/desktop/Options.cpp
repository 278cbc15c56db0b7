/*
 * Checks how the command line is read: nullopt lets the program go on, while a number is the code
 * it ends with, 2 for a mistake and 0 for help.
 */
#include "desktop/Options.h"

namespace {

std::optional<int> read(Options& options, std::vector<const char*> arguments) {
    // The reader expects the program's name first, as main() gets it.
    arguments.insert(arguments.begin(), "play");
    return options.read(int(arguments.size()), const_cast<char**>(arguments.data()));
}

TEST(Options, AreTaken) {
    Options options;
    EXPECT_EQ(read(options,
                   {"--shot", "a.png", "--until", "0", "--size", "800x600", "--content", "/tmp", "--open", "TestUI"}),
              std::nullopt);
    EXPECT_EQ(options.open, "TestUI");
    EXPECT_EQ(options.shot, "a.png");
    EXPECT_EQ(options.until, 0);
    EXPECT_EQ(options.width, 800);
    EXPECT_EQ(options.height, 600);
    EXPECT_TRUE(options.isUnattended());
}

TEST(Options, WrongOnesEndTheProgram) {
    // Among them are a value left out, an empty one, a number with a letter behind it and a width
    // of 0.
    const std::vector<const char*> cases[] = {
        {"--sho", "a"},    {"--shot"},          {"--shot", ""},    {"a.png"},
        {"--until", "x"},  {"--until", "-1"},   {"--until", "1x"}, {"--language", "256"},
        {"--size", "800"}, {"--size", "0x600"}, {"--only", "Bag"}, {"--content", "/no/such"}};
    for (auto& arguments : cases) {
        // New for each case, so that nothing taken from one can hide a mistake in the next.
        Options options;
        EXPECT_EQ(read(options, arguments), 2) << arguments[0];
    }
    Options options;
    EXPECT_EQ(read(options, {"--help"}), 0);
}

}  // namespace
