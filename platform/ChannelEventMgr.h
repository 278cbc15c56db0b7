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
//   static const EventHook s_guide(4326, 4374, [](int step) { ... });  // step: 0 for the first event
class EventHook {
  public:
    using Track = void (*)(int event);
    EventHook(u32 first, u32 last, Track track);
    EventHook(u32 event, Track track) : EventHook(event, event, track) {}

    // What the event that is being heard carries. Null: it was raised without that.
    template <class T>
    static const T* Argument(u32 position) {
        try {
            return &NC::GetCurrentArg<T>(position);
        } catch (const std::exception&) {
            return nullptr;
        }
    }
    static std::string User();                     // "userid:77"
    static std::string KeyOf(const char* name);    // under which the device remembers what it has told of this user
    static bool IsFirst(const std::string& name);  // true once for each user
    static void Send(const std::string& name, int channel);  // with the user alone
};
