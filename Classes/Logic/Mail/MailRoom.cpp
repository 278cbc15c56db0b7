#include "Classes/Logic/Mail/MailRoom.h"

#include "Classes/Logic/Mail/Player_Email.h"

bool HasMailRoom(int letters) {
    constexpr int MailboxFull = 121007;
    return Player_Email::m_pThis->ChecktGoodsEmailCount(letters, MailboxFull);
}
