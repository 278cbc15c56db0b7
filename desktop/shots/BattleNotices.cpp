/*
 * Pictures the battle notices: two invented attacks are packed into a server message, which goes
 * through the player's handler before the frame is shown.
 */
#include "Classes/UI/Battle/BattleNoticeFrame.h"
#include "desktop/studio/Shots.h"

static const Shot s_notices("BattleNoticeFrame", [] {
    MSG_RESP_BATTLEEMAILNOTICE message{};
    for (const auto& [name, power, hours] : {std::tuple("Wenna", 310, 1), {"Old Harrow", 1240, 7}}) {
        BattleNotice notice{};
        std::string_view(name).copy(notice.name.data(), notice.name.size() - 1);
        notice.power = power;
        notice.secondsAgo = hours * 3600;
        // The old count places the record, so the second lands directly behind the first.
        memcpy(message.bytes + 8 + sizeof notice * message.count++, &notice, sizeof notice);
    }
    Player_BattleNotice::m_pThis->Server_RespBattleEmailNotice(&message);
    BattleNoticeFrame::m_pThis->Show();
});
