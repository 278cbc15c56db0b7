#include "engine/Ref.h"

#include "engine/Scheduler.h"

namespace engine {

Ref::~Ref() {
    if (m_calls) Scheduler::unscheduleAll(this);
}

static constinit std::vector<Ref*> s_autoreleased;

void autoreleaseLater(Ref* object) { s_autoreleased.push_back(object); }

void drainAutoreleased() {
    static std::vector<Ref*> due;  // what is handed out while objects die waits for the next frame
    due.swap(s_autoreleased);
    for (Ref* object : due) object->release();
    due.clear();
}

}  // namespace engine
