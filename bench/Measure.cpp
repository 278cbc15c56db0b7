#include "bench/Measure.h"

size_t g_allocations = 0;

void* operator new(size_t size) {
    ++g_allocations;
    return malloc(size);
}
void operator delete(void* memory) noexcept { free(memory); }
void operator delete(void* memory, size_t) noexcept { free(memory); }
