#include "tests/support/Sanitizers.h"

#include <gtest/gtest.h>

// The address sanitizer misreads thread-local memory of libraries that are opened late, such as graphics drivers: its
// leak check then crashes by chance.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }

// Java gives its memory back only with the process.
extern "C" const char* __lsan_default_suppressions() { return "leak:libjvm.so\n"; }

// Only an overflow lets the test go on.
extern "C" void __ubsan_on_report() {
    if (!sanitizers::allowOverflow) ADD_FAILURE() << "undefined behaviour";
}
