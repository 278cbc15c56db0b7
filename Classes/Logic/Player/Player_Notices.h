#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_UVOR_DO_DEL_NOTICE_REQ;
union MSG_UVOR_DO_SEND_NOTICE_REQ;
union MsgNoticeInfo;

// Announcements of the operators that run over the screen. Each text runs a number of times within a span of time.
class Player_Notices {
  public:
    const MsgNoticeInfo* PickNoticeInfo();  // the announcement that runs now; null: none
    void NoticeInfoPlayEnd(i32 id);         // the text has run once
    void NoticeInfoPlayDel(i32 id);
    void _noticeUpdate();
    void Server_RespNotice(MSG_UVOR_DO_SEND_NOTICE_REQ* message);
    void Server_RespDelNotice(MSG_UVOR_DO_DEL_NOTICE_REQ* message);
};
