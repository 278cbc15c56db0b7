/*
 * Holds the waiting letters in one shared object. Callers get the queue itself by reference, so
 * they can also take out letters they have shown.
 */
#pragma once
#include <deque>

#include "Classes/Logic/Tools/Single.h"
#include "engine/Std.h"

union MSG_RESP_NOTICEEMAIL;

// Letters that the player has to read at once.
class Player_NoticeEmail {
  public:
    static inline Single<Player_NoticeEmail> m_pThis;
    struct Letter {
        int id;
        std::string text;
    };
    std::deque<Letter>& GetNoticeEmails() { return m_letters; }
    void Server_RespNoticeEmail(const MSG_RESP_NOTICEEMAIL* message);

  private:
    std::deque<Letter> m_letters;
};
