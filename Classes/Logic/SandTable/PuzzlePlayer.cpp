#include "Classes/Logic/SandTable/PuzzlePlayer.h"

#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "battle/IBaseProcessor.h"
#include "map/INode.h"

const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* PuzzlePlayer::GetFrdLine(i64 user) const {
    return ValueOf(m_friends, user).get();
}
const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* PuzzlePlayer::GetFrdLineEx(i64 user) const {
    return ValueOf(m_friendsMore, user).get();
}

void PuzzlePlayer::Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message) {
    m_friends[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>(*message);
}
void PuzzlePlayer::Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message) {
    m_friendsMore[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>(*message);
}

void PuzzlePlayer::AutoUseSTMagic(engine::Ptr<INode>& caster) {
    constexpr std::array Battles{State_SandTableBoss, State_SandTableBattle, State_SandTableBoss2,
                                 State_BoardGameBattle, State_InfinityRealmBattle};
    if (m_battleSpell <= 0 || !std::ranges::count(Battles, GameLogic::m_pThis->GetState())) return;
    const T_ST_BattleBuff* buff = StaticDB_ST::GetSTBattleBuffInfo(u32(m_battleSpell));
    const T_MagicInfo* magic = buff ? StaticDB::GetMagicInfo(u16(buff->BuffType)) : nullptr;
    m_battleSpell = 0;
    if (magic && !magic->levels.empty())
        BattleScreen::CastFromNowhere(caster, *magic, u16(magic->levels[0].SkillID), Camp_Attacker, 0);
}
