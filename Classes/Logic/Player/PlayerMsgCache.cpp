/*
 * Copies messages into buffers and replays them with the time of their arrival. Save stamps a
 * buffer with ToldAt, and ProcessMsg makes that stamp the present one while the handler runs, so a
 * message that is saved again keeps its first time.
 */
#include "Classes/Logic/Player/PlayerMsgCache.h"

#include "Classes/Logic/Player/ServerTime.h"

i64 PlayerMsgCache::ToldAt() const { return m_came ? m_came : ServerNow(); }

void PlayerMsgCache::Save(const MsgHead* message) {
    auto buffer = std::make_unique<Buffer>();
    // Copies at least a whole head and at most the 1024 bytes of the buffer, whatever length says.
    std::memcpy(buffer->bytes.data(), message, std::clamp<size_t>(message->length, sizeof *message, 1024));
    buffer->came = ToldAt();
    m_saved.push_back(std::move(buffer));
}

// The handler may save the message again, or clear the cache.
void PlayerMsgCache::ProcessMsg() {
    if (m_saved.empty()) return;
    const std::unique_ptr<Buffer> oldest = std::move(m_saved.front());
    m_saved.pop_front();
    MsgHead head;
    std::memcpy(&head, oldest->bytes.data(), sizeof head);
    const i64 before = std::exchange(m_came, oldest->came);
    if (const auto found = m_handles.find(head.id); found != m_handles.end()) found->second(*oldest);
    m_came = before;
}
