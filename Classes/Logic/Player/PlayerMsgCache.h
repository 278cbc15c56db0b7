#pragma once
#include "Classes/Net/Record.h"

// Keeps messages that a mode's map can't take yet, and hands them on one by one in the order in which they came.
//   m_cache.RegisterHandle(2139, this, &PuzzlePlayer::Server_RespUpdateAdvancedEvent);
//   if (!CanMsgExcute()) return m_cache.Save(&message->head);
//   m_end = m_cache.ToldAt() + message->seconds;  // from the arrival, however long the message has waited
class PlayerMsgCache {
  public:
    template <class Owner, class C, class Message>
    void RegisterHandle(u32 id, Owner* owner, void (C::*handle)(Message*)) {
        m_handles.try_emplace(id, [=](const Buffer& buffer) {
            (owner->*handle)(reinterpret_cast<Message*>(const_cast<u8*>(buffer.bytes.data())));
        });
    }
    void Save(const MsgHead* message);
    void ProcessMsg();  // hands on the oldest message; without a handler it is dropped
    void Clear() { m_saved.clear(); }
    bool IsEmpty() const { return m_saved.empty(); }
    size_t GetCount() const { return m_saved.size(); }
    i64 ToldAt() const;  // when the message that is being handled came

  private:
    struct alignas(8) Buffer {
        std::array<u8, 1024> bytes{};  // room for the largest message
        i64 came = 0;
    };
    std::deque<std::unique_ptr<Buffer>> m_saved;
    std::map<u32, std::function<void(const Buffer&)>> m_handles;
    i64 m_came = 0;  // when the present message came; 0: none is being handled
};
