/*
 * Holds the dungeons of the server's last message, which replaces the whole list and refreshes the
 * screen; a login empties it.
 */
#include "Classes/Logic/Battle/Player_ChallengeDungen.h"

#include "Classes/DBC/StaticDB_ChallengeDungen.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"

RESP(1827, ChallengeDugenInfo, Player_ChallengeDungen);

static const AtLogin s_clear([] { Player_ChallengeDungen::m_pThis->Clear(); });

bool Player_ChallengeDungen::IsOpen() const {
    // An empty list closes the mode whatever the stages say. With OpenDungeID 10, the player must
    // be able to attack 11.
    return !m_dungens.empty() &&
           GetMainPlayer()->IsCanAtkDungens(u16(StaticDB::GetChallengeDungenSettings().OpenDungeID + 1));
}

const ChallengeDugenInfo* Player_ChallengeDungen::Find(i32 id) const {
    // The result points into the vector, so don't keep it beyond the next message or Clear.
    const auto found =
        std::ranges::find_if(m_dungens, [id](const ChallengeDugenInfo& dungen) { return dungen.id == id; });
    return found == m_dungens.end() ? nullptr : &*found;
}

void Player_ChallengeDungen::Server_RespChallengeDugenInfo(const MSG_RESP_CHALLENGE_INFO* message) {
    m_dungens.clear();
    for (const ChallengeDugenInfo& dungen : message->dungens())
        if (dungen.id > 0) m_dungens.push_back(dungen);
    DungenMainNewFrame::Instance()->Refresh(true);
}
