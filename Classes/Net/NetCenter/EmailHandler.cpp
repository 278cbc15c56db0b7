#include "Classes/Net/NetCenter/EmailHandler.h"

#include "Classes/Logic/Mail/Player_NoticeEmail.h"
#include "Classes/Net/Message.h"

// An empty mailbox isn't told of, so the button that opens it stays free.
void RequestEmailInfo(int page) { sendQuestion(MSG_REQUEST_EMAILINFO{.page = page}, freely<1103>); }
void RequestDeleteEmailInfo(int kind, int notice) {
    send(MSG_REQUEST_DELETEEMAILINFO{.notice = notice, .kind = u8(kind)}, unanswered);
}
void RequestReadEmail(int mail) { send(MSG_REQUEST_READEMAIL{.mail = mail}); }
void RequestEmailGoods(int mail, int kind) { send(MSG_REQUEST_EMAILGOODS{.mail = mail, .kind = u8(kind)}); }
void RequestGoodsEmailInfo() { sendQuestion<1117, 8>(freely<1118>); }
void RequestAuto_EmailGoods(int kind) { send(MSG_REQUEST_AUTO_EMAILGOODS{.kind = u8(kind)}); }
void RequestLinkEmailInfo() { sendQuestion<1140, 8>(freely<1141>); }

RESP(1103, EmailInfo, Player_Email);
RESP(1106, ReadEmail, Player_Email);
RESP(1108, GoodsEmail, Player_Email);
RESP(1112, NewEmailNotice, Player_Email);
RESP(1116, NoticeEmail, Player_NoticeEmail);
RESP(1118, GoodsEmailInfo, Player_Email);
RESP_TO(1133, RespAuto_EmailGoods, Player_Email, Server_RespAutoEmailGoods);
RESP(1141, LinkEmail, Player_Email);
RESP(1142, DeleteEmail, Player_Email);

// Battles are shown again from their videos: what the server tells of their steps isn't needed.
HANDLER(2055, RespReplay_Spell) {}
HANDLER(2056, RespReplay_Magic) {}
HANDLER(2057, RespReplay_Command) {}
