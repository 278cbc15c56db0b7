// Monsters that attack in waves while the player defends.
#include "Classes/DBC/StaticDB_WorldBoss.h"
#include "Classes/Logic/Alliance/ConsortiaPlayer.h"
#include "Classes/Logic/Battle/MonsterAttack.h"
#include "Classes/Logic/Battle/MonsterRush.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/WorldBoss/WorldBossOneBattleFrame.h"

constexpr i16 OwnId = -1;
constexpr int Nobody = -1;

// The order of these calls must stay: they take the battle's random numbers.
static Kq_Point_ send(SceneBattleProcessor* battle, const MonsterRush& rush) {
    // Drawn once and before anything else, so that all groups of the rush gather around the same
    // place. Even a rush without groups takes this draw.
    const Kq_Point_ center = battle->region.GetRandPos();
    for (const auto& group : rush.soldiers) monsters::send(group.baseId, group.level, group.count, center);
    for (const auto& group : rush.heroes) {
        SceneBattleInterface::Instance()->ReSetTeamId(Nobody);
        for (int i = 0; i < group.count; ++i) {
            // Ids run on within a group: with firstId 20 and a count of 3, the heroes are 20, 21
            // and 22. A break ends only this group; the next one is still tried.
            Hero* hero =
                monsters::makeHero(group.baseId, group.firstId + i, group.level, group.skillLevel, group.talent);
            if (!hero || !monsters::send(hero, center, OwnId)) break;  // the field is full
        }
    }
    return center;
}

// The first wave that isn't over; null: all are. Waves can be skipped, because battles only ask every few frames.
template <class Wave, class Frame>
static const Wave* nextOf(const std::vector<Wave>& waves, Frame Wave::*at, int frame) {
    // Relies on waves in ascending order of frames. With waves at 100 and 200, frame 150 finds the
    // one at 200, frame 200 finds it again, and frame 201 finds none.
    const auto next = std::ranges::find_if(waves, [&](const Wave& wave) { return wave.*at >= frame; });
    return next == waves.end() ? nullptr : &*next;
}

// True means that no wave is left. The frame of the last wave itself still gives false, because
// that wave is only starting then.
bool SceneBattleInterface::CheckTeamDefendFrame(int frame) {
    const MonsterRush* next = nextOf(TeamDefendFrame::m_pThis->GetMonsterRushes(), &MonsterRush::frame, frame);
    if (next && next->frame == frame) send(battle(), *next);
    return !next;
}

bool SceneBattleInterface::CheckGuildDefendFrame(int frame) {
    const MonsterRush* next = nextOf(GetConsortiaPlayer()->GetMonsterRushes(), &MonsterRush::frame, frame);
    // Unlike in team defence, the camera goes to the centre that the rush was sent to.
    if (next && next->frame == frame) monsters::lookAt(send(battle(), *next));
    return !next;
}

// ---- the legions of World Boss

static void send(const LegionInfo::Hero& kind, Kq_Point_ center) {
    WorldBossOneBattleFrame* screen = WorldBossOneBattleFrame::m_pThis;
    Hero* hero = monsters::makeHero(kind.baseId, kind.baseId, kind.level, kind.skillLevel, kind.talent);
    if (!hero) return;
    const int id = screen->GetNextMonster();
    // The screen lists only monsters that the battle has taken, under the id they fight with. One
    // that never entered would otherwise count as beaten when the damage is added up.
    if (const CBaseSoldier* object = monsters::send(hero, center, i16(id))) screen->AddMonster(id, object->GetMaxHP());
}

// All kinds come in equal numbers; the remainder is drawn at random.
static void send(SceneBattleProcessor* battle, const LegionInfo& legion) {
    // With 10 monsters of 3 kinds, each kind sends three and one more is drawn. Without kinds the
    // first loop has no rounds, so its division is never reached, and the remainder is set to 0.
    const size_t kinds = legion.monsters.size();
    const Kq_Point_ center = battle->region.GetRandPos();
    SceneBattleInterface::Instance()->ReSetTeamId(Nobody);
    for (const auto& kind : legion.monsters)
        for (size_t i = 0; i < legion.MonsterNum / kinds; ++i) send(kind, center);
    // Each draw is independent, so the same kind can come more than once.
    for (size_t rest = kinds ? legion.MonsterNum % kinds : 0; rest; --rest)
        send(legion.monsters[u16(battle->GetRandCheck(0)) % kinds], center);
    SceneBattleInterface::Instance()->AddLegionAttackData();
    monsters::lookAt(center);
}

bool SceneBattleInterface::CheckWBLegionMonsterFrame(int frame) {
    constexpr int Rest = 480, Step = 6;  // frames
    const std::vector<LegionInfo>& legions = StaticDB::GetLegionInfos();
    WorldBossOneBattleFrame* screen = WorldBossOneBattleFrame::m_pThis;
    if (legions.empty()) return true;
    if (frame > legions.back().Frame) {
        // Counts down from the last wave: if that came at frame 1000, frame 1006 shows 474. The
        // attack is finished when the count is exactly -6, here at frame 1486, so a check has to
        // fall on that frame.
        const int left = Rest + legions.back().Frame - frame;
        screen->SetMonsterTime(left);
        if (left == -Step) my<Player_Attack>()->FinishAttack(0);
        return true;
    }
    const LegionInfo* next = nextOf(legions, &LegionInfo::Frame, frame);
    if (!next || next->Frame != frame) return false;
    screen->setLabelBattleId(next->WaveNum);
    // The time until the following wave plus one step: with waves at 600 and 900, frame 600 shows
    // 306. The last wave has no successor to read; its countdown starts with the next check.
    if (next != &legions.back()) screen->SetMonsterTime(next[1].Frame - frame + Step);
    send(battle(), *next);
    return false;
}

// A monster that is no longer there counts with all its hit points.
void SceneBattleInterface::GetWBLegionAttackHP() {
    i64 damage = 0;
    // Adds up what each listed monster has lost: one with 200 of 500 left and one of 300 that is
    // gone make 600.
    for (const auto& [id, most] : WorldBossOneBattleFrame::m_pThis->GetMonsters()) {
        const CBaseObject* object = battle()->policy.GetBattleHero(Camp_Attacker, u16(id));
        damage += most - (object ? object->GetCurrHP() : 0);
    }
    WorldBossMgr::m_pThis->MyRequestWorldBossLegionAttackHP(damage);
}
