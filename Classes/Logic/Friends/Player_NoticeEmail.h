/*
 * Queues letters as plain strings in one shared object; GetNoticeEmails hands out the queue
 * itself, so its users can also remove what was read.
 */
#pragma once
#include <deque>

#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_NOTICEEMAIL;

// Letters that the server wants read at once.
class Player_NoticeEmail {
  public:
    static inline Single<Player_NoticeEmail> m_pThis;
    std::deque<std::string>& GetNoticeEmails() { return m_letters; }
    void Server_RespNoticeEmail(const MSG_RESP_NOTICEEMAIL* message);

  private:
    std::deque<std::string> m_letters;
};
