/*
 * Moves a soldier along a queue of places, one step a frame, and keeps its skills, talents and
 * second set of attributes. AddMovePoint() fills the queue, Run() uses it up from the front, and
 * ClearPath() empties it on arrival. Slots are reused only after that, so a path holds at most 30
 * places, passed ones included.
 */
#include "battle/CBaseSoldier.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "battle/FixedMath.h"

// ---- walking

static bool isJump(Kq_Point_ point) { return point.x < 0; }

static Kq_Point_ placeOf(Kq_Point_ point) { return {i16(std::abs(point.x)), i16(std::abs(point.y))}; }

void CBaseSoldier::AddMovePoint(int x, int y) {
    // Places beyond the end of the array are dropped.
    if (m_count < m_path.size()) m_path[m_count++] = {i16(x), i16(y)};
    moveState = Move_Walk;
}

void CBaseSoldier::ClearPath() {
    m_next = m_count = 0;
    moveState = Move_None;
}

Kq_Point_ CBaseSoldier::GetMoveTargetCellId() const { return m_count ? placeOf(m_path[m_count - 1]) : NoPoint; }

Kq_Point_ CBaseSoldier::GetNextCellID() const { return m_next < m_count ? placeOf(m_path[m_next]) : NoPoint; }

void CBaseSoldier::Run() {
    if (moveState == Move_Held) return;
    // The state is worked out anew each frame. An object that is rooted or can't act stands still
    // but keeps its path, and goes on later.
    moveState = Move_None;
    if (m_next == m_count || !GetCanMove() || !getAction()) return;
    i64 speed = i16(GetMoveSpeed());
    if (speed < 1) return;

    const bool jumps = isJump(m_path[m_next]);
    const Kq_Point_ place = placeOf(m_path[m_next]);
    moveState = jumps ? Move_Jump : Move_Walk;
    if (jumps) speed *= 3;
    if (IsHero()) SetSelfDir(place.x, place.y);

    using namespace fixedmath;
    const i64 dx = fromInt(place.x) - x, dy = fromInt(place.y) - y;
    // The squares have 32 binary places; shifting them back by 16 before the sum makes it fit
    // root().
    const i64 distance = root(((dy * dy + One / 2) >> 16) + ((dx * dx + One / 2) >> 16));
    // Speed is in hundredths of a map unit: 50 gives half a unit, or 32768.
    const i64 step = speed * One / 100;
    if (distance > step) {
        x += divide(rounded(dx * step), distance);
        y += divide(rounded(dy * step), distance);
        return;
    }
    // Within one step the object is put exactly on the place, so rounding errors don't add up. The
    // rest of the step is lost.
    setPosition(place);
    if (++m_next == m_count) ClearPath();
}

// ---- skills and talents

void CBaseSoldier::SetSkillLevel(u8 level) {
    m_skillLevel = level;
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(baseId);
    const T_SkillInfo* info = hero ? StaticDB::GetSkillInfo(hero->Skill1, level) : nullptr;
    skill = info ? info->Id : 0;
}

static auto secondary(auto& skills, u16 id) { return std::ranges::find(skills, id, &CBaseSoldier::SecondarySkill::id); }

void CBaseSoldier::SetSecondarySkillID(u16 id, i16 level) {
    // An unknown id is ignored. A known one is added even if it is there already, and the
    // functions below then find the first.
    if (const T_SkillInfo* info = StaticDB::GetSkillInfo(id)) secondarySkills.push_back({id, info->Condition, level});
}

bool CBaseSoldier::FindSecondarySkillID(u16 id) const {
    return secondary(secondarySkills, id) != secondarySkills.end();
}

void CBaseSoldier::DelSecondarySkillID(u16 id) {
    const auto found = secondary(secondarySkills, id);
    if (found != secondarySkills.end()) secondarySkills.erase(found);
}

void CBaseSoldier::CoverSecondarySkillID(u16 old, u16 id) {
    const auto found = secondary(secondarySkills, old);
    // Type and level stay those of the old skill.
    if (found != secondarySkills.end()) found->id = id;
}

void CBaseSoldier::SetTalentState(u8 state) {
    if (state <= 8) m_talents = 0;
    // States 9 to 40 fill the 32 bits: state 14 sets bit 5. Higher ones are ignored.
    if (state > 8 && state < 41) m_talents |= 1u << (state - 9);
}

// ---- god-demon

u32 CBaseSoldier::GetGodDemonAttr(i32 index) const {
    const auto found = m_godDemon.find(index);
    // Stored values count only once a type is set.
    return m_godDemonType && found != m_godDemon.end() ? found->second : 0;
}

void CBaseSoldier::SetGodDemonTimer(int seconds) {
    // 30 frames make a second. More than 2184 seconds wouldn't fit into the 16 bits.
    if (m_godDemonType) godDemonTimer = seconds * 30;
}
