/*
 * Keeps the listeners by event id and calls them synchronously when an event is raised. All state
 * is in one Bus: while a list is being walked, new events and removals are only noted there, and
 * deliver works them off afterwards. So nothing is erased from a list that is in use.
 */
#include "Classes/Logic/Game/CmdMgr.h"

namespace NC {
namespace {

struct Entry {
    // Serves only for comparison and is not dereferenced here.
    const void* owner;
    // Shared, so that deliver can hold on to a function while its entry is replaced or moved.
    std::shared_ptr<const CmdMgr::Listener> call;
};
struct Raised {
    AnyEvent event;
    std::any arguments;
};
struct Removal {
    AnyEvent event;
    const void* owner;
};

struct Bus {
    Raised current;
    bool dispatching = false;
    std::vector<Removal> removals;
    std::vector<Raised> queued;
    std::unordered_map<u32, std::vector<Entry>> listeners;
};

Bus& bus() {
    static Bus bus;
    return bus;
}

// Delivers the current event, then the noted removals, then the queued events. Events raised by a
// queued event come before the rest of the queue: if A raises B and C, and B raises D, the order
// is A, B, D, C.
void deliver() {
    Bus& b = bus();
    const auto found = b.listeners.find(b.current.event.id);
    if (found == b.listeners.end()) return;

    b.dispatching = true;
    const auto& list = found->second;  // map entries don't move while listeners add events of their own
    // The count is taken once, so listeners added during the delivery don't hear this event.
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        const auto call = list[i].call;  // copied, because the list may grow during the call
        (*call)(b.current.arguments);
    }
    b.dispatching = false;

    // Removals come first, so that a removed listener doesn't hear the queued events. Both lists
    // are taken out by exchange, because the nested deliver fills and empties the members again.
    for (const Removal& removal : std::exchange(b.removals, {})) RemoveListener(removal.event, removal.owner);
    for (Raised& raised : std::exchange(b.queued, {})) {
        b.current = std::move(raised);
        deliver();
    }
}

}  // namespace

CmdMgr& CmdMgr::GetInstance() {
    static CmdMgr manager;
    return manager;
}

void CmdMgr::AddListener(AnyEvent event, const void* owner, Listener listener) {
    bus().listeners[event.id].push_back({owner, std::make_shared<const Listener>(std::move(listener))});
}

// The owner is being deleted: none of its listeners is called again, not even for the event that is being delivered.
static void removeAll(const void* owner) {
    static const auto Nothing = std::make_shared<const CmdMgr::Listener>([](const std::any&) {});
    for (auto& [id, list] : bus().listeners) {
        if (!bus().dispatching) {
            std::erase_if(list, [=](const Entry& entry) { return entry.owner == owner; });
            continue;
        }
        for (Entry& entry : list) {
            if (entry.owner != owner) continue;
            // The entry keeps its place, so the index in deliver stays right. Each replaced entry
            // notes one removal, and each removal later erases one placeholder.
            entry = {&Nothing, Nothing};
            bus().removals.push_back({{id}, &Nothing});
        }
    }
}

void CmdMgr::RemoveListener(AnyEvent event, const void* owner) {
    if (!event.id) return removeAll(owner);
    if (bus().dispatching) return bus().removals.push_back({event, owner});
    const auto found = bus().listeners.find(event.id);
    if (found == bus().listeners.end()) return;
    auto& list = found->second;
    if (!owner) return list.clear();
    // New entries go to the end, so the first match is the oldest: a listener that is removed and
    // added again during a delivery keeps its new entry.
    const auto entry = std::ranges::find(list, owner, &Entry::owner);
    if (entry != list.end()) list.erase(entry);
}

void CmdMgr::Notify(AnyEvent event, std::any arguments) {
    if (bus().dispatching) return bus().queued.push_back({event, std::move(arguments)});
    bus().current = {event, std::move(arguments)};
    deliver();
}

// During a delivery this still counts entries whose removal is only noted.
int CmdMgr::CountListeners() const {
    size_t count = 0;
    for (const auto& [id, list] : bus().listeners) count += list.size();
    return static_cast<int>(count);
}

}  // namespace NC
