#include "Classes/Logic/Game/CmdMgr.h"

#include <stdexcept>

#include "engine/Log.h"

namespace NC {
namespace {

struct Entry {
    const void* owner;
    std::shared_ptr<const CmdMgr::Listener> call;
};
struct Event {
    EventId event;
    CmdInfo arguments;
};
struct Removal {
    u32 id;
    const void* owner;
};

struct Bus {
    Event current{0, {}};
    bool dispatching = false;
    std::vector<Removal> removals;
    std::vector<Event> queued;
    std::unordered_map<u32, std::vector<Entry>> listeners;
};

Bus& bus() {
    static Bus bus;
    return bus;
}

void deliver() {
    Bus& b = bus();
    const auto found = b.listeners.find(b.current.event.id);
    if (found == b.listeners.end()) return;

    b.dispatching = true;
    const auto& list = found->second;  // stays where it is while listeners add events of their own
    for (size_t i = 0, count = list.size(); i < count; ++i) {
        const auto call = list[i].call;  // the list may grow meanwhile
        (*call)();
    }
    b.dispatching = false;

    for (const Removal& removal : std::exchange(b.removals, {})) RemoveListener(removal.id, removal.owner);
    for (Event& event : std::exchange(b.queued, {})) {
        b.current = std::move(event);
        deliver();
    }
}

}  // namespace

CmdMgr& CmdMgr::GetInstance() {
    static CmdMgr manager;
    return manager;
}

void CmdMgr::AddListener(u32 id, const void* owner, Listener listener) {
    bus().listeners[id].push_back({owner, std::make_shared<const Listener>(std::move(listener))});
}

// He is being deleted: none of his listeners is called again, not even in this delivery.
static void removeAll(const void* owner) {
    static const auto Nothing = std::make_shared<const CmdMgr::Listener>([] {});
    for (auto& [id, list] : bus().listeners) {
        if (!bus().dispatching) {
            std::erase_if(list, [=](const Entry& entry) { return entry.owner == owner; });
            continue;
        }
        for (Entry& entry : list) {
            if (entry.owner != owner) continue;
            entry = {&Nothing, Nothing};
            bus().removals.push_back({id, &Nothing});
        }
    }
}

void CmdMgr::RemoveListener(u32 id, const void* owner) {
    if (!id) return removeAll(owner);
    if (bus().dispatching) return bus().removals.push_back({id, owner});
    const auto found = bus().listeners.find(id);
    if (found == bus().listeners.end()) return;
    auto& list = found->second;
    if (!owner) return list.clear();
    const auto entry = std::ranges::find(list, owner, &Entry::owner);
    if (entry != list.end()) list.erase(entry);
}

void CmdMgr::Notify(EventId event, CmdInfo arguments) {
    if (bus().dispatching) return bus().queued.push_back({event, std::move(arguments)});
    bus().current = {event, std::move(arguments)};
    deliver();
}

const std::any& CmdMgr::CurrentArg(u32 position, const std::type_info& type) const {
    const auto& [event, arguments] = bus().current;
    if (position > arguments.size()) {
        engine::log("event %u, raised in %s:%u: a listener wants argument %u of %zu", event.id, event.where.file_name(),
                    event.where.line(), position, arguments.size());
        throw std::out_of_range("event argument");
    }
    const std::any& argument = arguments[position - 1];
    if (argument.type() != type) {
        engine::log("event %u, raised in %s:%u: argument %u is %s, a listener wants %s", event.id,
                    event.where.file_name(), event.where.line(), position, argument.type().name(), type.name());
        throw std::bad_any_cast();
    }
    return argument;
}

int CmdMgr::CountListeners() const {
    size_t count = 0;
    for (const auto& [id, list] : bus().listeners) count += list.size();
    return static_cast<int>(count);
}

}  // namespace NC
