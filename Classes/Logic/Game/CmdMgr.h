// The event bus, between parts that do not know each other. An event is a constant beside the feature that raises it,
// with the types of what it carries:
//   inline constexpr NC::Event<u16> ItemChanged{4217};
//   NC::Notify(ItemChanged, item.id);
//   NC::AddListener(ItemChanged, this, &LeagueNewFrame::_refreshButtons);  // takes its first arguments, or none
//   NC::RemoveListener(ItemChanged, this);
// While an event is delivered, events raised by its listeners wait, and removed listeners stay until the outermost
// delivery has ended.
#pragma once
#include "engine/Std.h"

namespace NC {

// An event without its arguments.
struct AnyEvent {
    u32 id = 0;
    auto operator<=>(const AnyEvent&) const = default;
};

template <class... Arguments>
struct Event : AnyEvent {
    constexpr Event() = default;  // an event that nobody hears
    constexpr explicit Event(u32 id) : AnyEvent{id} {}
};

// Its data stand in the source file, because hundreds of screens include this header.
class CmdMgr {
  public:
    using Listener = std::function<void(const std::any& arguments)>;

    static CmdMgr& GetInstance();
    void AddListener(AnyEvent event, const void* owner, Listener listener);
    // Removes the owner's first listener of the event, or all listeners of the event without an owner. {}: all
    // listeners of an owner who is being deleted.
    void RemoveListener(AnyEvent event, const void* owner);
    void Notify(AnyEvent event, std::any arguments);
    int CountListeners() const;
};

template <class... Arguments>
void Notify(const Event<Arguments...>& event, std::type_identity_t<Arguments>... arguments) {
    CmdMgr::GetInstance().Notify(event, std::tuple<Arguments...>(std::move(arguments)...));
}

// ---- a listener is a member function or a lambda

template <class Carried, class Taken>
inline constexpr bool BeginsWith = false;
template <class... Carried, class... Taken>
requires(sizeof...(Taken) <=
         sizeof...(Carried)) inline constexpr bool BeginsWith<std::tuple<Carried...>, std::tuple<Taken...>> =
    []<size_t... I>(std::index_sequence<I...>) {
    return (std::is_same_v<std::tuple_element_t<I, std::tuple<Carried...>>, Taken> && ...);
}
(std::index_sequence_for<Taken...>{});

template <class... Arguments, class Result, class... Parameters>
CmdMgr::Listener Hearing(const Event<Arguments...>&, std::function<Result(Parameters...)> call) {
    static_assert(BeginsWith<std::tuple<Arguments...>, std::tuple<std::decay_t<Parameters>...>>,
                  "a listener takes the event's first arguments, of the same types");
    return [call = std::move(call)](const std::any& arguments) {
        [&]<size_t... I>(std::index_sequence<I...>) {
            call(std::get<I>(std::any_cast<const std::tuple<Arguments...>&>(arguments))...);
        }
        (std::index_sequence_for<Parameters...>{});
    };
}
template <class Result>
CmdMgr::Listener Hearing(AnyEvent, std::function<Result()> call) {
    return [call = std::move(call)](const std::any&) { call(); };
}

template <class AnEvent, class F>
void AddListener(const AnEvent& event, const void* owner, F call) {
    CmdMgr::GetInstance().AddListener(event, owner, Hearing(event, std::function(std::move(call))));
}
template <class AnEvent, class Owner, class Result, class C, class... Parameters>
void AddListener(const AnEvent& event, Owner* owner, Result (C::*method)(Parameters...)) {
    AddListener(event, static_cast<const void*>(owner),
                [object = static_cast<C*>(owner), method](Parameters... arguments) {
                    (object->*method)(std::forward<Parameters>(arguments)...);
                });
}
template <class Owner, class F>
void AddListener(std::initializer_list<AnyEvent> events, Owner* owner, F call) {
    for (AnyEvent event : events) AddListener(event, owner, call);
}

inline void RemoveListener(AnyEvent event, const void* owner) { CmdMgr::GetInstance().RemoveListener(event, owner); }

}  // namespace NC
