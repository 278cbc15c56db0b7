#pragma once
#include "Classes/Net/Record.h"

// Messages that a mode's map can't take yet: kept whole, and handed on one by one in the order in which they came.
//   m_cache.RegisterHandle(2139, this, &PuzzlePlayer::Server_RespUpdateAdvancedEvent);
//   if (!CanMsgExcute()) return m_cache.Save(&message->head);
//   m_end = m_cache.ToldAt() + message->seconds;  // however long it has waited
class PlayerMsgCache {
  public:
    template <class Owner, class C, class Message>
    void RegisterHandle(u32 id, Owner* owner, void (C::*handle)(Message*)) {
        m_handles.try_emplace(id, [=](const Buffer& buffer) {
            (owner->*handle)(reinterpret_cast<Message*>(const_cast<u8*>(buffer.bytes.data())));
        });
    }
    void Save(const MsgHead* message);
    void ProcessMsg();  // the oldest one; nobody takes it: it is gone
    void Clear() { m_saved.clear(); }
    bool IsEmpty() const { return m_saved.empty(); }
    size_t GetCount() const { return m_saved.size(); }
    i64 ToldAt() const;  // when the message came that is being handled

  private:
    struct alignas(8) Buffer {
        std::array<u8, 1024> bytes{};  // the largest message
        i64 came = 0;
    };
    std::deque<std::unique_ptr<Buffer>> m_saved;
    std::map<u32, std::function<void(const Buffer&)>> m_handles;
    i64 m_came = 0;  // of the one that is being handed on; 0: none is
};
