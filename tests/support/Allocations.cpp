/*
 * Counts the heap allocations made while some work runs, as the growth of one counter. With the
 * address sanitizer a hook on malloc raises the counter, otherwise the replaced operator new does.
 */
#include "tests/support/Allocations.h"

static int s_allocations = 0;

#ifdef __SANITIZE_ADDRESS__
extern "C" int __sanitizer_install_malloc_and_free_hooks(void (*)(const volatile void*, size_t),
                                                         void (*)(const volatile void*));
static const int s_hook = __sanitizer_install_malloc_and_free_hooks(
    [](const volatile void*, size_t) { ++s_allocations; }, [](const volatile void*) {});
#else
void* operator new(size_t size) {
    ++s_allocations;
    if (void* memory = malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { free(memory); }
void operator delete(void* memory, size_t) noexcept { free(memory); }
#endif

int allocationsDuring(const std::function<void()>& work) {
    const int before = s_allocations;
    work();
    // The counter is never reset, so measurements can be nested.
    return s_allocations - before;
}
