#include "Classes/Logic/Player/PlayerMsgCache.h"

void PlayerMsgCache::Save(const MsgHead* message) {
    auto buffer = std::make_unique<Buffer>();
    std::memcpy(buffer->bytes.data(), message, std::clamp<size_t>(message->length, sizeof *message, 1024));
    m_saved.push_back(std::move(buffer));
}

// Whoever takes it may save it again, or forget them all.
void PlayerMsgCache::ProcessMsg() {
    if (m_saved.empty()) return;
    const std::unique_ptr<Buffer> oldest = std::move(m_saved.front());
    m_saved.pop_front();
    MsgHead head;
    std::memcpy(&head, oldest->bytes.data(), sizeof head);
    if (const auto found = m_handles.find(head.id); found != m_handles.end()) found->second(*oldest);
}
