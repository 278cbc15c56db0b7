/*
 * Replaces the global operator new and delete to count allocations; g_held adds and subtracts what
 * malloc_usable_size reports, so both sides agree without a stored size.
 */
#include "bench/Measure.h"

#include <malloc.h>

size_t g_allocations = 0, g_largestAllocation = 0, g_held = 0;

void* operator new(size_t size) {
    ++g_allocations;
    g_largestAllocation = std::max(g_largestAllocation, size);
    void* memory = malloc(size);
    if (!memory) throw std::bad_alloc();
    g_held += malloc_usable_size(memory);
    return memory;
}
void operator delete(void* memory) noexcept {
    g_held -= malloc_usable_size(memory);
    free(memory);
}
void operator delete(void* memory, size_t) noexcept { operator delete(memory); }
