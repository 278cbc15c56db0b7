// The boss of the Sand Table, the friends who help against it, and the spells of its battles.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Hero/HeroTeamFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "Classes/UI/SandTable/STAlertFrame.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/ST_BossNewFrame.h"
#include "battle/IBaseProcessor.h"
#include "map/INode.h"

// RESP builds the handler's name from the message's name, while RESP_TO names it outright where
// the two differ: 2146 goes to Server_RespAttackBossNum.
RESP_TO(2146, RespAddAttackBossNum, PuzzlePlayer, Server_RespAttackBossNum);
RESP_TO(2147, RespUpdateSandTableBossInfo, PuzzlePlayer, Server_RespUpdateBossInfo);
RESP(2149, BossInviteFirend, PuzzlePlayer);
RESP(2169, SandTableossReward, PuzzlePlayer);

// Newer bosses leave boxes to open when they fall.
bool PuzzlePlayer::HasBoss() const { return m_boss.id && (m_boss.hp || IsNewBoss()) && TimeLeft(m_boss.end); }

// Replaces the whole record of the boss. The seconds left become a moment on the server's clock,
// which HasBoss later measures with TimeLeft. Line-ups of friends survive an update about the same
// boss.
void PuzzlePlayer::Server_RespUpdateBossInfo(MSG_RESP_UPDATESANDTABLEBOSSINFO* message) {
    // Both ends of the range below must come from one array, so the skills are copied out first.
    // At most ten are taken, even if slots says more.
    const std::array<u16, 10> skills = message->skills;
    if (m_boss.id != message->boss) {  // friends may have changed their line-ups
        m_friends.clear();
        m_friendsMore.clear();
    }
    m_boss = {.id = message->boss,
              .maxHP = message->maxHP,
              .hp = message->hp,
              .points = message->points,
              .end = ServerNow() + message->seconds,
              .skills = {skills.begin(), skills.begin() + std::min<i64>(message->slots, i64(skills.size()))},
              .boxes = message->boxes};
    NC::Notify(SandTableBossChanged);
}

// Attacks beyond MostAttacks are cut off, and the seconds until recovery become a moment.
void PuzzlePlayer::Server_RespAttackBossNum(MSG_RESP_ADDATTACKBOSSNUM* message) {
    m_attacks = std::min<int>(message->attacks, MostAttacks);
    m_attackTime = ServerNow() + message->recovery;
    NC::Notify(SandTableBossChanged);
}

void PuzzlePlayer::Server_RespBossInviteFirend(MSG_RESP_SANDTABLEBOSSATTACKFRIENDINFO* message) {
    m_allies.clear();
    for (const InvitedFriend& ally : message->friends())
        m_allies.push_back({PlainText(TextOf(ally.name)), ally.user, ally.power,
                            ally.wait ? ServerNow() + ally.wait : 0, ally.avatar});
    // An ally who needs no rest has 0 here and so comes first. The stable sort leaves allies with
    // equal times in the order the server sent.
    std::ranges::stable_sort(m_allies, {}, &Ally::restsUntil);
    if (auto* screen = ST_BossFrame::m_pThis.Shown()) screen->RefreshFriend();
}

// Counts the attack here without waiting for a message, and not below zero. A friendId of 0 or
// less means that no friend took part, so nobody has to rest.
void PuzzlePlayer::ConfirmAttackBoss(i64 friendId) {
    m_attacks = std::max(m_attacks - 1, 0);
    for (Ally& ally : m_allies)
        if (friendId > 0 && ally.user == friendId) ally.restsUntil = ServerNow() + Rules::AllysRest;
    // The ally who now rests has to move behind those who are ready.
    std::ranges::stable_sort(m_allies, {}, &Ally::restsUntil);
    if (auto* screen = ST_BossFrame::m_pThis.Shown()) screen->RefreshFriend();
}

void PuzzlePlayer::_refreshBossHp(int left, int most) {
    // The fields are unsigned: a left of -1 would turn into more than four billion hit points.
    if (left < 0 || most <= 0) return;
    m_boss.hp = u32(left);
    m_boss.maxHP = u32(most);
}

void PuzzlePlayer::Server_RespSandTableBattleResult(MSG_RESP_SAND_TABLE_BATTLE_RESULT* message) {
    if (!CanMsgExcute()) return m_cache.Save(&message->head);
    STAlertFrame::m_pThis->ShowBossReward(*message);
}

void PuzzlePlayer::Server_RespSandTableossReward(MSG_RESP_SAND_TABLE_BOSS_REWARD* message) {
    constexpr int BagFull = 3, MakeRoom = 167016;
    // A failed answer ends here, before the wait, so it is not put into the cache. A full bag gets
    // its own hint; other failures pass silently.
    if (Refuse(message->result == BagFull, MakeRoom) || message->result) return;
    if (!CanMsgExcute()) return m_cache.Save(&message->head);
    constexpr int Opened = 38068;
    const std::array<u8, 10> boxes = message->boxes, before = m_boss.boxes;
    const bool hasGone = message->hasGone == 1;  // another boss has come since
    // Counts the boxes opened by this answer. With two open before and five now, it is three. If
    // another boss has come, m_boss.boxes belongs to that one, so nothing is subtracted and the
    // answer's open boxes count in full.
    const i64 opened = std::ranges::count(boxes, 1) - (hasGone ? 0 : std::ranges::count(before, 1));
    // The boxes of a boss that has gone must not overwrite those of the new one.
    if (!hasGone) m_boss.boxes = boxes;
    std::vector<TypeResInfoBig> rewards;
    for (const auto& reward : message->rewards()) rewards.push_back({reward.kind, reward.id, i32(reward.amount)});
    // Runs after the rewards have been looked at, so it holds a copy of hasGone and does not touch
    // the message. The player may have left the map by then, hence the check of the state.
    const auto closed = [=] {
        if (GameLogic::m_pThis->GetState() != State_SandTable) return;
        if (hasGone) return AlertFrame::m_pThis->Show(Alert_RewardLeft, true);
        auto* screen = ST_BossNewFrame::m_pThis.Shown();
        screen ? screen->Enter() : ST_BossNewFrame::m_pThis->Show(true);
    };
    GetRewardFrame::m_pThis->ShowRewards(rewards, GetRewardFrame::Source_SandTableBoss, "", closed,
                                         FormatText(GetTextInfo(Opened), {std::max<i64>(opened, 0)}));
    NC::Notify(SandTableBossChanged);
}

// ---- friends' line-ups

template <class Record>
static const Record* find(const std::map<i64, std::shared_ptr<const Record>>& records, i64 user) {
    // Gives null for a user without a line-up. The pointer is borrowed from the map: a newer
    // line-up of that user or a change of boss can end its life.
    const auto found = records.find(user);
    return found == records.end() ? nullptr : found->second.get();
}
const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* PuzzlePlayer::GetFrdLine(i64 user) const {
    return find(m_friends, user);
}
const MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* PuzzlePlayer::GetFrdLineEx(i64 user) const {
    return find(m_friendsMore, user);
}

// Keeps a copy of the message, which takes the place of an older line-up of the same user. The
// team opens only over the boss screen.
void PuzzlePlayer::Server_RespBossFriendLineUp(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO* message) {
    m_friends[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO>(*message);
    if (auto* screen = ST_BossFrame::m_pThis.Shown()) HeroTeamFrame::m_pThis->ShowFriendTeam(message->user, screen);
}
void PuzzlePlayer::Server_RespBossFriendLineUpEx(MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX* message) {
    m_friendsMore[message->user] = std::make_shared<MSG_RESP_SANDTABLEINVITEFRIENDLINEUPINFO_EX>(*message);
}

// ---- the spell that the player has found

void PuzzlePlayer::AutoUseSTMagic(engine::Ptr<INode>& caster) {
    constexpr std::array Battles{State_SandTableBoss, State_SandTableBattle, State_SandTableBossRaid,
                                 State_BoardGameBattle, State_InfinityRealmBattle};
    // In other states the spell is kept for a later battle.
    if (m_battleSpell <= 0 || !std::ranges::count(Battles, GameLogic::m_pThis->GetState())) return;
    const T_ST_BattleBuff* buff = StaticDB_ST::GetSTBattleBuffInfo(u32(m_battleSpell));
    const T_MagicInfo* magic = buff ? StaticDB::GetMagicInfo(u16(buff->BuffType)) : nullptr;
    // Cleared before the cast and even when no magic is found, so a spell serves one battle only.
    // The lookups above need m_battleSpell and have to come first.
    m_battleSpell = m_battleBuff = 0;
    if (magic && !magic->levels.empty())
        BattleScreen::CastFromNowhere(caster, *magic, u16(magic->levels[0].SkillID), Camp_Attacker, 0);
}
