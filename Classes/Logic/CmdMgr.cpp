/*
 * Delivers events by id to listeners, in the order in which they were added. Notify makes one
 * event current and runs its listeners, which read its arguments through CurrentArg. While they
 * run, new events and removals are put aside; _deliver works them off after the loop, removals
 * first.
 */
#include "Classes/Logic/CmdMgr.h"

#include <stdexcept>

#include "engine/Log.h"

namespace NC {

CmdMgr& CmdMgr::GetInstance() {
    static CmdMgr bus;
    return bus;
}

void CmdMgr::AddListener(u32 id, const void* owner, Listener listener) {
    m_listeners[id].push_back({owner, std::make_shared<const Listener>(std::move(listener))});
}

void CmdMgr::RemoveListener(u32 id, const void* owner) {
    // The list mustn't shrink under the loop in _deliver, so a listener removed during an event
    // may still hear that event.
    if (m_dispatching) return m_removals.push_back({id, owner});
    const auto found = m_listeners.find(id);
    if (found == m_listeners.end()) return;
    auto& list = found->second;
    if (!owner) return list.clear();
    // One call drops one entry: an owner who was added twice keeps the second.
    const auto entry = std::ranges::find(list, owner, &Entry::owner);
    if (entry != list.end()) list.erase(entry);
}

void CmdMgr::Notify(EventId event, CmdInfo arguments) {
    if (m_dispatching) return m_queued.push_back({event, std::move(arguments)});
    m_current = {event, std::move(arguments)};
    _deliver();
}

void CmdMgr::_deliver() {
    const auto found = m_listeners.find(m_current.event.id);
    if (found == m_listeners.end()) return;

    m_dispatching = true;
    const auto& list = found->second;  // stays where it is while listeners add events of their own
    // The count is taken once, so listeners added during an event don't hear it.
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        const auto call = list[i].call;  // the list may grow meanwhile
        (*call)();
    }
    m_dispatching = false;

    for (const Removal& removal : std::exchange(m_removals, {})) RemoveListener(removal.id, removal.owner);
    // What a queued event raises comes before the rest of the queue: if A raises B and C, and B
    // raises D, the order is B, D, C.
    for (Event& event : std::exchange(m_queued, {})) {
        m_current = std::move(event);
        _deliver();
    }
}

const std::any& CmdMgr::CurrentArg(u32 position, const std::type_info& type) const {
    const auto& [event, arguments] = m_current;
    // Positions count from 1.
    if (position > arguments.size()) {
        engine::log("event %u, raised in %s:%u: a listener wants argument %u of %zu", event.id, event.where.file_name(),
                    event.where.line(), position, arguments.size());
        throw std::out_of_range("event argument");
    }
    const std::any& argument = arguments[position - 1];
    // The type must match exactly: an int doesn't pass for a u32.
    if (argument.type() != type) {
        engine::log("event %u, raised in %s:%u: argument %u is %s, a listener wants %s", event.id,
                    event.where.file_name(), event.where.line(), position, argument.type().name(), type.name());
        throw std::bad_any_cast();
    }
    return argument;
}

int CmdMgr::CountListeners() const {
    size_t count = 0;
    for (const auto& [id, list] : m_listeners) count += list.size();
    return static_cast<int>(count);
}

}  // namespace NC
