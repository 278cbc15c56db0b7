/*
 * Captures the log to check that two calls of Unbuilt for one name give 0 and one line.
 */
#include "engine/Log.h"

static std::vector<std::string> s_lines;

TEST(Unbuilt, LogsOnceAndIsNeutral) {
    engine::captureLog([](const char* text) { s_lines.push_back(text); });
    auto count = []() -> int { return Unbuilt("Player::MailCount"); };
    EXPECT_EQ(count() + count(), 0);
    EXPECT_EQ(s_lines, std::vector<std::string>{"not built yet: Player::MailCount"});
}
