/*
 * Plays the server's announcements one at a time. Server_RespNotice stores them, _noticeUpdate
 * chooses one that is due and has it drawn, and NoticeInfoPlayEnd counts a finished run and
 * chooses the next. The functions share s_notices and s_current; the latter holds an id and not a
 * pointer, since adding and erasing move the notices within the vector.
 */
#include "Classes/Logic/Player/Player_Notices.h"

#include "Classes/Logic/Friends/MsgNoticeInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

template Player_Notices* my();

union MSG_UVOR_DO_SEND_NOTICE_REQ {
    RECORD(632, 5014);
    AT(8, MsgNoticeInfo notice);
};
union MSG_UVOR_DO_DEL_NOTICE_REQ {
    RECORD(20, 5018);
    AT(16, i32 id);
};

static std::vector<MsgNoticeInfo> s_notices;
static std::optional<i32> s_current;  // id of the announcement that runs now

static auto find(i32 id) {
    return std::ranges::find_if(s_notices, [=](const MsgNoticeInfo& notice) { return notice.id == id; });
}
static bool isOpen(const MsgNoticeInfo& notice) { return notice.start <= ServerNow() && ServerNow() <= notice.end; }
// A lastPlay of 0 means that the notice hasn't run yet and is due at once. With lastPlay 1000 and
// interval 60 it is due again from 1060 on.
static bool isDue(const MsgNoticeInfo& notice) {
    return isOpen(notice) && (!notice.lastPlay || ServerNow() >= notice.lastPlay + notice.interval);
}

const MsgNoticeInfo* Player_Notices::PickNoticeInfo() {
    const auto current = s_current ? find(*s_current) : s_notices.end();
    return current == s_notices.end() ? nullptr : &*current;
}

// Chooses the first announcement that is due, beginning at `from` and going round.
static bool choose(size_t from) {
    s_current.reset();
    for (size_t i = 0; i < s_notices.size(); ++i) {
        MsgNoticeInfo& notice = s_notices[(from + i) % s_notices.size()];
        if (!isDue(notice)) continue;
        // Stamped when a run begins, so the interval counts from start to start.
        notice.lastPlay = u32(ServerNow());
        s_current = i32{notice.id};
        return true;
    }
    return false;
}

void Player_Notices::_noticeUpdate() {
    // Without the server's time no span can be judged.
    if (!ServerNow() || s_notices.empty()) return;
    if (const MsgNoticeInfo* current = PickNoticeInfo()) {
        // The label may have been made anew meanwhile.
        if (isOpen(*current)) return MsgInfoFrame::m_pThis->ReFlashBulletin();
        // The id is passed by value, which matters because the erasure invalidates current.
        NoticeInfoPlayDel(current->id);
    }
    if (choose(0)) MsgInfoFrame::m_pThis->ReFlashBulletin();
}

void Player_Notices::NoticeInfoPlayEnd(i32 id) {
    const auto ended = find(id);
    size_t next = 0;
    if (ended != s_notices.end()) {
        // If index 1 of three ends, next is 2. If that was its last run, it is erased and next
        // returns to 1, where its successor now stands. A next beyond the end wraps round in
        // choose.
        next = ended - s_notices.begin() + 1;
        // A notice with a negative number plays until its time is over.
        if (ended->plays > 0 && --ended->plays == 0) s_notices.erase(s_notices.begin() + --next);
    }
    choose(next);
}

void Player_Notices::NoticeInfoPlayDel(i32 id) {
    if (s_current == id) s_current.reset();
    const auto notice = find(id);
    if (notice != s_notices.end()) s_notices.erase(notice);
}

void Player_Notices::Server_RespNotice(MSG_UVOR_DO_SEND_NOTICE_REQ* message) {
    MsgNoticeInfo notice = message->notice;
    if (notice.plays == 0 || notice.text().empty()) return;
    notice.lastPlay = 0;
    // A notice that is sent again replaces the old one and starts afresh.
    std::erase_if(s_notices, [&](const MsgNoticeInfo& known) { return known.id == notice.id; });  // from before a login
    s_notices.push_back(notice);
    _noticeUpdate();
}

void Player_Notices::Server_RespDelNotice(MSG_UVOR_DO_DEL_NOTICE_REQ* message) {
    NoticeInfoPlayDel(message->id);
    _noticeUpdate();
}

RESP(5014, Notice, Player_Notices);
RESP(5018, DelNotice, Player_Notices);
