#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

// The bridge from the game's marketing events to tracking calls. These carry the player's number and what he did, but
// no secret. Without his consent no event leaves the device; until he has answered, events are held back.
class ChannelEventMgr {
  public:
    static ChannelEventMgr* getInstance();  // events are heard from the first call on
    void Send(std::function<void()> call);
    void SendHeld();  // called when the player has answered

  private:
    ChannelEventMgr();
    std::vector<std::function<void()>> m_held;
};

// The events that one tracking service gets. Each service has a file beside this one, with hooks of its own:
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

    static std::string User();  // "userid:77"
    // The key under which the device remembers what was sent for this player.
    static std::string KeyOf(const char* name);
    static bool IsFirst(const std::string& name);            // true once for each player
    static void Send(const std::string& name, int channel);  // sends only the player's number

  private:
    static void _add(std::function<void(const void* owner)> listen);
    static bool _mayTrack();
};
