#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// Turns the bus's marketing events into tracking calls. They carry the user's number and what he did, and no secret.
// Without his consent none leaves the device; until he has answered they are held back.
class ChannelEventMgr {
  public:
    static ChannelEventMgr* getInstance();  // from its first use on they are heard
    void Send(std::function<void()> call);
    void SendHeld();  // he has answered

  private:
    ChannelEventMgr();
    std::vector<std::function<void()>> m_held;
};

// What one tracking service hears of. Each file beside this one has its own:
//   static const EventHook s_day(Track::ReturnDay, [](int day) { ... });
class EventHook {
  public:
    template <class... Arguments>
    EventHook(const NC::Event<Arguments...>& event, std::type_identity_t<std::function<void(Arguments...)>> track) {
        _add([=](const void* owner) {
            NC::AddListener(event, owner, std::function([=](Arguments... arguments) {
                                if (_mayTrack()) track(std::move(arguments)...);
                            }));
        });
    }

    static std::string User();                     // "userid:77"
    static std::string KeyOf(const char* name);    // under which the device remembers what it has told of this user
    static bool IsFirst(const std::string& name);  // true once for each user
    static void Send(const std::string& name, int channel);  // with the user alone

  private:
    static void _add(std::function<void(const void* owner)> listen);
    static bool _mayTrack();
};
