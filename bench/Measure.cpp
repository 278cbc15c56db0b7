#include "bench/Measure.h"

size_t g_allocations = 0, g_largestAllocation = 0;

void* operator new(size_t size) {
    ++g_allocations;
    g_largestAllocation = std::max(g_largestAllocation, size);
    if (void* memory = malloc(size)) return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { free(memory); }
void operator delete(void* memory, size_t) noexcept { free(memory); }
