#pragma once
#include "engine/Files.h"
#include "tests/support/Package.h"

// Checks a table as it comes from its file and then, without the file, from the cache that reading it has left. The
// first happens in a process of its own, for a table is read only once.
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
