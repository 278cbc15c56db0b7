/*
 * Hands the server's battle messages to the game mode they are meant for. The answer with the
 * battle's seed names that mode in `bridge`, and giveKey passes the whole record to the mode's
 * single instance. Upload answers are routed by the same field, but for two modes only; the
 * endless tower's own battle answer needs no such choice.
 */
#include "Classes/Logic/Arena/SceneArenaInterface.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Ramparts/TowerDefenceInterface.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Net/Message.h"

enum E_BattleBridge : u8 { Bridge_Scene = 1, Bridge_Arena, Bridge_TowerDefence, Bridge_Sweep, Bridge_EndlessTower };

static void giveKey(const MSG_RESP_BATTLE_OPERATION* m) {
    switch (m->bridge) {
        case Bridge_Scene:
            return SceneBattleInterface::Instance()->SetBattleMode(m);
        case Bridge_Arena:
            return SceneArenaInterface::Instance()->SetBattleMode(m);
        case Bridge_TowerDefence:
            return TowerDefenceInterface::Instance()->SetBattleMode(m);
        case Bridge_Sweep:
            return SweepBattleInterface::Instance()->SetBattleMode(m);
        case Bridge_EndlessTower:
            return EndlessTowerInterface::Instance()->SetBattleMode(m);
        // A bridge of 0 or above 5 belongs to no mode, so its key is dropped.
        default:
            return;
    }
}

HANDLER(4602, RespBattleKey, MSG_RESP_BATTLE_OPERATION) {
    constexpr int FirstBattles = 31;  // the guide's step
    // Mode 0 is reported with an empty message once step 31 is finished; no answer is expected.
    if (!m->mode && StepManager::m_pThis->IsGuideFinish(BigNumber::Bit(FirstBattles))) send<1959, 8>(unanswered);
    giveKey(m);
    // Set for any bridge, even one that giveKey drops.
    n_SpellAoeLineCalc = m->spellAoeLine;
}

HANDLER(4606, RespBattleUpLoad, MSG_RESP_BATTLE_UPLOAD) {
    if (m->bridge == Bridge_Scene) SceneBattleInterface::Instance()->RespUpLoad(m);
    if (m->bridge == Bridge_Arena) SceneArenaInterface::Instance()->RespUpLoad(m);
}

RESP_TO(4612, RespTowerBattle, EndlessTowerInterface, RespTowerBattle);
