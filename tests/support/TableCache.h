#pragma once
#include "engine/Files.h"
#include "tests/support/Package.h"

// Checks a table twice: as read from its file, and without the file, as read from the cache that the first reading has
// left. The first check runs in a process of its own, since a table is read only once.
template <class F>
void CheckParsedAndCached(const char* file, F check) {
    const auto parse = [&] {
        check();
        exit(testing::Test::HasFailure());
    };
    EXPECT_EXIT(parse(), testing::ExitedWithCode(0), "");
    EXPECT_EQ(remove(engine::Files::instance()->fullPath(file).c_str()), 0);
    check();
}
