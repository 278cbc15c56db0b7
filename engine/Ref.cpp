#include "engine/Ref.h"

#include "engine/Scheduler.h"

namespace engine {

Ref::~Ref() {
    if (m_calls) Scheduler::unscheduleAll(this);
    if (m_link) m_link->object = nullptr;
}

// Outlives all that may still be handed out while the process ends.
static std::vector<Ref*>& autoreleased() {
    static auto* objects = new std::vector<Ref*>;
    return *objects;
}

void autoreleaseLater(Ref* object) { autoreleased().push_back(object); }

void drainAutoreleased() {
    static std::vector<Ref*> due;  // what is handed out while objects die waits for the next frame
    due.swap(autoreleased());
    for (Ref* object : due) object->release();
    due.clear();
}

}  // namespace engine
