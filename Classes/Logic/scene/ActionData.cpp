#include "Classes/Logic/scene/ActionData.h"

#include <memory_resource>

// Hundreds of events are made each second, so their memory is reused.
std::shared_ptr<ActionData> ActionData::make() {
    static auto* memory = new std::pmr::unsynchronized_pool_resource;
    return std::allocate_shared<ActionData>(std::pmr::polymorphic_allocator<ActionData>(memory));
}
