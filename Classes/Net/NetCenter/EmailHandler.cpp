#include "Classes/Net/NetCenter/EmailHandler.h"

#include "Classes/Logic/Player_NoticeEmail.h"
#include "Classes/Net/Message.h"

void RequestDeleteEmailInfo(E_EmailKind kind) { send<1104, 13>(put<12, u8>(kind)); }

RESP(1116, NoticeEmail, Player_NoticeEmail);
