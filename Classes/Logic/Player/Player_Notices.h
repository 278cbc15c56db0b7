#pragma once
#include "Classes/Logic/Player/My.h"

union MSG_UVOR_DO_DEL_NOTICE_REQ;
union MSG_UVOR_DO_SEND_NOTICE_REQ;
union MsgNoticeInfo;

// What the operators let run over the screen, each text so many times within a span of time.
class Player_Notices {
  public:
    const MsgNoticeInfo* PickNoticeInfo();  // that runs now; null: none
    void NoticeInfoPlayEnd(i32 id);         // one pass
    void NoticeInfoPlayDel(i32 id);
    void _noticeUpdate();
    void Server_RespNotice(MSG_UVOR_DO_SEND_NOTICE_REQ* message);
    void Server_RespDelNotice(MSG_UVOR_DO_DEL_NOTICE_REQ* message);
};
