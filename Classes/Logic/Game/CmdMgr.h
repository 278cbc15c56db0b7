// The event bus: numbered events with up to five typed arguments, between parts that do not know each other.
//   NC::AddListener(4305, this, &HeroFrame::PlayUpgrade);  // its parameters are the event's first arguments
//   NC::Notify(4305, u32(heroId));
//   NC::RemoveListener(4305, this);
// An argument's type is part of the event: a listener must take exactly what was raised. While an event is delivered,
// events raised by its listeners wait, and removed listeners stay until the outermost delivery has ended.
#pragma once
#include "engine/Std.h"

namespace NC {

using CmdInfo = std::vector<std::any>;

// The number of a raised event, and the place that raised it for the diagnostics.
struct EventId {
    u32 id;
    std::source_location where;
    EventId(u32 id, std::source_location where = std::source_location::current()) : id(id), where(where) {}
};

// What it holds stands in its source: hundreds of screens include this header.
class CmdMgr {
  public:
    using Listener = std::function<void()>;

    static CmdMgr& GetInstance();
    void AddListener(u32 id, const void* owner, Listener listener);
    void RemoveListener(u32 id, const void* owner);  // the owner's first one; all of the event without an owner
    void Notify(EventId event, CmdInfo arguments);
    const std::any& CurrentArg(u32 position, const std::type_info& type) const;  // counted from 1
    int CountListeners() const;
};

// An argument of the event that is being delivered.
template <class T>
const T& GetCurrentArg(u32 position) {
    return *std::any_cast<T>(&CmdMgr::GetInstance().CurrentArg(position, typeid(T)));
}

template <class Owner, class Result, class C, class... Parameters>
void AddListener(u32 id, Owner* owner, Result (C::*method)(Parameters...)) {
    CmdMgr::GetInstance().AddListener(id, owner, [owner, method] {
        [&]<size_t... I>(std::index_sequence<I...>) {
            (owner->*method)(GetCurrentArg<std::decay_t<Parameters>>(I + 1)...);
        }
        (std::index_sequence_for<Parameters...>{});
    });
}

inline void AddListener(u32 id, const void* owner, CmdMgr::Listener listener) {
    CmdMgr::GetInstance().AddListener(id, owner, std::move(listener));
}

inline void RemoveListener(u32 id, const void* owner) { CmdMgr::GetInstance().RemoveListener(id, owner); }

template <class... Arguments>
void Notify(EventId event, Arguments... arguments) {
    static_assert(sizeof...(Arguments) <= 5);
    CmdInfo info;
    info.reserve(sizeof...(Arguments));
    (info.emplace_back(std::move(arguments)), ...);
    CmdMgr::GetInstance().Notify(event, std::move(info));
}

}  // namespace NC
