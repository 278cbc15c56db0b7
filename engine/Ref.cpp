#include "engine/Ref.h"

#include "engine/Scheduler.h"

namespace engine {

Ref::~Ref() {
    if (m_calls) Scheduler::unscheduleAll(this);
    if (m_link) m_link->object = nullptr;
}

// Never destroyed, since objects may still be autoreleased while the process ends.
static std::vector<Ref*>& autoreleased() {
    static auto* objects = new std::vector<Ref*>;
    return *objects;
}

void autoreleaseLater(Ref* object) { autoreleased().push_back(object); }

void drainAutoreleased() {
    static std::vector<Ref*> due;  // objects that are autoreleased meanwhile wait for the next frame
    due.swap(autoreleased());
    for (Ref* object : due) object->release();
    due.clear();
}

}  // namespace engine
