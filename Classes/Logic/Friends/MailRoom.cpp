/*
 * Leaves the check to Player_Email, which gets MailIsFull along with the count.
 */
#include "Classes/Logic/Friends/MailRoom.h"

#include "Classes/Logic/Friends/Player_Email.h"

bool HasMailRoom(int letters) {
    constexpr int MailIsFull = 121007;
    return Player_Email::m_pThis->ChecktGoodsEmailCount(letters, MailIsFull);
}
