#include "Classes/Logic/Player_Rank.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/NetCenter/ProfileHandler.h"
#include "Classes/UI/Mail/EmailFrame.h"
#include "Classes/UI/Profile/PlayerAvatarFrame.h"
#include "Classes/UI/Profile/PlayerBackAlertFrame.h"
#include "Classes/UI/Profile/PlayerSearchFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/Profile/PowerRankFrame.h"
#include "Classes/UI/Profile/RankEntranceFrame.h"
#include "desktop/Shots.h"
#include "uitoolkit/D_Control.h"

constexpr i64 Neighbour = 9001;

static const Shot s_battles("EmailFrame.battles", [] { EmailFrame::m_pThis->ShowBattles(); });
static const Shot s_card("PlayerSummaryFrame", [] {
    RequestPlayerInformation(Neighbour);
    shots::waitFor([] { return PlayerSummaryFrame::m_pThis->IsShow(); });
});
static const Shot s_frames("PlayerAvatarFrame.frames", [] { PlayerAvatarFrame::m_pThis->Show(Avatar_Frames, false); });
static const Shot s_found("PlayerSearchFrame", [] {
    PlayerSearchFrame::m_pThis->Show(false);
    RequestSearchUser(Search_Id, "", Neighbour);
});
static const Shot s_back("PlayerBackAlertFrame", [] {
    MSG_RESP_PUSHUSER_REWARD message{};
    const std::string_view title = "The lamp is still burning",
                           comment = "You were away for a while. This was kept for you.";
    title.copy(reinterpret_cast<char*>(message.bytes) + 16, 127);
    comment.copy(reinterpret_cast<char*>(message.bytes) + 144, 255);
    for (const PushReward& reward : {PushReward{100, 0, 10, {}}, {10, 21, 5, {}}, {5, 112, 5, {}}})
        memcpy(message.bytes + 400 + sizeof reward * message.count++, &reward, sizeof reward);
    PlayerBackAlertFrame::m_pThis->Server_RespPushReward(&message);
    PlayerBackAlertFrame::m_pThis->CheckToShow();
});
static const Shot s_hall("RankEntranceFrame", [] {
    RankEntranceFrame::m_pThis->Show(Rank_Power);
    shots::waitFor([] { return Player_Rank::m_pThis->GetCelebrityPlayerInfo(Celebrity_Power, 1); });
    shots::play(1);
});
static const Shot s_ranking("PowerRankFrame", [] {
    PowerRankFrame::m_pThis->Show(false);
    shots::waitFor([] { return PowerRankFrame::m_pThis->GetControl("CanvasMain.ListViewItems")->isVisible(); });
});
