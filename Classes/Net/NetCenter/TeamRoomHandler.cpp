/*
 * Handles what the two team modes, dungeon and defence, share: entries, the automatic start and
 * the result of a battle. Each handler first finds out which mode is meant, from the message
 * number, from the screen that is open or from a flag in the record. Then it updates Player_Coop
 * or the screen of that mode.
 */
#include "Classes/Net/NetCenter/TeamRoomHandler.h"

#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Coop/TeamDungeonBattleReportFrame.h"
#include "Classes/UI/Coop/TeamDungeonFrame.h"

void RequestTeamHeroMarkInfo() { sendQuestion<2645, 16>(); }
void RequestRoomBattleAuto(int on, int mode) { send(MSG_REQUEST_ROOMBATTLEAUTO{.on = u8(on), .mode = u8(mode)}); }

namespace {

// When the wait for entries is over, the question whether to use a pass closes.
void takeEntries(E_CoopMode mode, const MSG_RESP_ROOM_ENTRIES& entries) {
    Player_Coop* coop = Player_Coop::m_pThis;
    coop->SetEntries(mode, entries.isElite == 1, entries.count);
    if (entries.isElite != 1) coop->SetWait(mode, entries.seconds);
    if (!entries.seconds) CItemMgr::m_pThis->CloseUseItemAlertFrame(CoopPasses[mode][entries.isElite == 1]);
}

}  // namespace

HANDLER(2641, RespRoomBattleAuto, MSG_RESP_ROOM_BATTLE_AUTO) {
    if (m->result) return;
    // The answer doesn't say which mode it is for, so the open screen decides, the defence first.
    // With neither open it is dropped.
    if (auto* defence = TeamDefendFrame::m_pThis.Shown()) return defence->SetBattleAuto(m->on == 1, m->count);
    if (auto* dungeon = TeamDungeonFrame::m_pThis.Shown()) dungeon->SetBattleAuto(m->on == 1, m->count);
}

HANDLER(2633, RespTeamDungeonEnterNum, MSG_RESP_ROOM_ENTRIES) { takeEntries(Coop_Dungeon, *m); }
HANDLER(2733, RespTeamDefendNum, MSG_RESP_ROOM_ENTRIES) { takeEntries(Coop_Defence, *m); }

HANDLER(2630, RespRoomDungeonResult, MSG_RESP_ROOM_DUNGEON_RESULT) {
    const E_CoopMode mode = m->isDefence ? Coop_Defence : Coop_Dungeon;
    const E_Game_State battle = m->isDefence ? State_TeamDefendBattle : State_TeamDungeon;
    // A resumed connection repeats the last result.
    if (GameLogic::m_pThis->GetState() != battle || TeamDungeonBattleReportFrame::m_pThis.Shown()) return;
    BattleFrame::m_pThis->SetStatus(BattleStatus_Ended);
    // The mode is also the index into the two claimed values, and a lost battle leaves the stored
    // one as it is.
    if (m->won == 1) Player_Coop::m_pThis->SetClaimed(mode, m->claimed[mode]);
    TeamDungeonBattleReportFrame::m_pThis->Show(*m);
}
