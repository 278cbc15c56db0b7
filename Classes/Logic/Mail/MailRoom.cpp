/*
 * Asks the mailbox for room, with one fixed text for refusals.
 */
#include "Classes/Logic/Mail/MailRoom.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Mail/Player_Email.h"

bool HasMailRoom(int letters) { return Player_Email::m_pThis->ChecktGoodsEmailCount(letters, Phrase::MailboxFull); }
