/*
 * Keeps the running sums, factors, counters and state bits that buffs change on one battle object,
 * and turns them into the numbers that damage, healing and movement use. The modifying methods
 * store raw values, and most readers clamp or cap only what they return, so that a buff's end can
 * undo its start exactly. States go through a counter for each bit: SetObjectState raises it, and
 * UnSetObjectState clears the bit once the counter is used up.
 */
#include "battle/T_ObjectSpellInfo.h"

#include <bit>

#include "engine/Log.h"

// ---- states

struct BufferState {
    u8 type, bit;
};
// Pairs a buffer type with its bit in eObjectState. Types must stay below 128, the size of the
// table built from this, and bits below 48, the number of state counters.
static constexpr BufferState s_bufferStates[] = {
    {3, 2},   {4, 6},   {16, 14}, {17, 7},  {18, 4},  {19, 15}, {25, 10}, {26, 11},  {27, 16}, {28, 17},
    {30, 5},  {32, 20}, {33, 21}, {34, 22}, {35, 25}, {36, 1},  {37, 8},  {38, 3},   {39, 12}, {40, 13},
    {41, 9},  {43, 24}, {46, 26}, {47, 18}, {48, 19}, {49, 23}, {51, 27}, {56, 28},  {57, 29}, {58, 30},
    {61, 31}, {65, 0},  {66, 32}, {67, 33}, {68, 35}, {69, 36}, {70, 37}, {114, 34},
};

static constexpr auto s_statesByType = [] {
    std::array<u64, 128> states{};
    for (const BufferState& state : s_bufferStates) states[state.type] = 1ull << state.bit;
    return states;
}();

// Type 65 gives 1 << 0, Buff_Stunned. Types outside the table or without an entry give Buff_None,
// which callers must not pass on to SetObjectState unless they mean to clear everything.
eObjectState StateOfBuffer(int type) {
    return type >= 0 && type < int(s_statesByType.size()) ? eObjectState(s_statesByType[type]) : Buff_None;
}

// The | 1 makes an empty state yield 0 instead of -1. With several bits set, only the highest one
// picks the counter.
u8 T_ObjectSpellInfo::GetLog2(eObjectState state) {
    const int highest = std::bit_width(u64(state) | 1) - 1;
    return highest < 48 ? highest : 0;
}

void T_ObjectSpellInfo::PushBufferStack(eObjectState state) {
    u8& count = m_stateCounts[GetLog2(state)];
    // A full counter stays at 255, since wrapping to 0 would make the next pop report the state as
    // ended.
    if (count < 255) {
        ++count;
        return;
    }
    const auto type = std::find(s_statesByType.begin(), s_statesByType.end(), state);
    engine::log("buffer:%d num:%d", type == s_statesByType.end() ? 0 : int(type - s_statesByType.begin()), count);
}

bool T_ObjectSpellInfo::PopBufferStack(eObjectState state) {
    u8& count = m_stateCounts[GetLog2(state)];
    // An empty counter also answers true, without being decremented below 0.
    return !count || !--count;
}

void T_ObjectSpellInfo::SetObjectState(eObjectState state) {
    // Buff_None is a reset: it drops all states and their counters together, which must stay in
    // step.
    if (!state) {
        states = 0;
        return ClearBufferStack();
    }
    states |= state;
    PushBufferStack(state);
}

void T_ObjectSpellInfo::UnSetObjectState(eObjectState state) {
    // Is() comes first, so ending a state that isn't set leaves its counter alone.
    if (Is(state) && PopBufferStack(state)) states &= ~state;
}

// ---- factors

static i64 scaleUp(i64 factor, i64 by) {
    // The product of a factor and a multiplier has 32 binary places. Half a unit is added before
    // 16 of them are shifted away, in unsigned arithmetic so that an overflow wraps.
    const i64 product = ScaledBy(factor, by, 1);
    return i64(u64(product) + u64(product < 0 ? -32768 : 32768)) >> 16;
}

// Adding multiplies by 1 + value/100; removing expects the opposite value and divides by the same
// number. A buff of 20 turns 65536 into 78643, and its end, called with -20, divides by 78643 and
// gives 65536 again.
bool T_ObjectSpellInfo::CalcBufferPlus(eBufferPlus index, i16 value, bool add) {
    if (!value) return false;
    i64 percent = value;
    if (percent == (add ? -100 : 100)) percent += add ? -1 : 1;  // a factor of 0 couldn't be taken back
    const i64 part = percent * One / 100;
    u8& count = m_plusCounts[index];
    // Of several buffs that take everything, only the first makes the factor negative.
    if (add) {
        i64 by = One + part;
        if (by < 0 && count++) by = -by;
        m_plus[index] = scaleUp(m_plus[index], by);
    } else {
        i64 by = One - part;
        // The mirror of the count above: only the last of these buffs to end divides by a negative
        // number and so restores the sign.
        if (by < 0 && count && --count) by = -by;
        if (by) m_plus[index] = ScaledBy(m_plus[index], One, by);
    }
    return true;
}

// Divides where CalcBufferPlus would subtract, so a slowdown of -50 on the move speed gives 65536
// / 1.5 = 43690, read as 6666, and not one half. With `direction` false a positive value shrinks
// the factor.
bool T_ObjectSpellInfo::CalcBufferSpeed(eBufferPlus index, i16 value, bool add, bool direction) {
    if (!value) return false;
    u8& count = m_plusCounts[index];
    count += add ? 1 : -1;
    // The last buff to end sets the factor to exactly One, which discards the rounding errors of
    // all the steps before.
    if (!add && !count) {
        m_plus[index] = One;
        return true;
    }
    const i64 by = One + std::abs(value) * One / 100;
    m_plus[index] = (value >= 0) == direction ? scaleUp(m_plus[index], by) : ScaledBy(m_plus[index], One, by);
    return true;
}

int T_ObjectSpellInfo::reading(eBufferPlus index) const {
    // A negative factor, left by a buff that takes everything, reads as 0.
    return std::max(i32(ScaledBy(m_plus[index], 10000, 1) >> 16), 0);
}

int T_ObjectSpellInfo::GetBufferPlus(i64* value, eBufferPlus index) const {
    int factor = reading(index);
    // The caps, 5 times for speed and 80 times for attack, apply to the reading only; the stored
    // factor keeps its full size for the buffs still to be taken back.
    if (index == Plus_MoveSpeed) factor = std::min(factor, 50000);
    if (index == Plus_EnhanceAttack) factor = std::min(factor, 800000);
    if (index == Plus_GainMP) factor = i32(i64(factor) * gainScale / 100);
    if (value) *value = ScaledBy(*value, factor, 10000);
    return factor;
}

int T_ObjectSpellInfo::GetEnhanceHP() const {
    // Per ten thousand times per hundred, divided by 10000, leaves percent: a factor of 12000 with
    // enhanceHP 10 gives 12000 * 110 / 10000 = 132.
    return i32(i64(reading(Plus_MaxHP)) * std::max(enhanceHP + 100, 0) / 10000);
}

i64 T_ObjectSpellInfo::GetEnhanceHP(i64 hp) const {
    const int percent = GetEnhanceHP();
    return percent == 100 ? hp : hp * percent / 100;
}

// ---- healing and damage

i64 T_ObjectSpellInfo::GetReboundDamage(i64 damage) {
    const int percent = std::min<int>(*std::max_element(m_rebound.begin(), m_rebound.end()), 100);
    // Asking uses up the bonus for the next hit, so call this once for each hit. The three sources
    // don't add up; the greatest counts.
    m_rebound[0] = 0;
    return ScaledBy(damage, percent);
}

i64 T_ObjectSpellInfo::GetAcceptRebound(i64 damage) const {
    return maxDamage[2] >= 0 && maxDamage[2] < damage ? maxDamage[2] : damage;
}

void T_ObjectSpellInfo::SetRetort(i16 value) {
    // 0 resets the retort; a weaker or negative value leaves it as it is.
    if (!value || value > m_retort) m_retort = u8(value);
}

i64 T_ObjectSpellInfo::GetDamageTop(i64 base, i64 damage) const {
    if (!m_damageTop) return damage;
    const i64 top = base * m_damageTop / 100;
    // With base 1000 and a top of 30 percent, 500 becomes 300 and 200 stays, but a damage of 0
    // also returns 300.
    return top < damage || !damage ? top : damage;
}

void T_ObjectSpellInfo::ModifyMaxDamage_(int bufferType, int value) {
    if (bufferType == 14) maxDamage[0] = value;
    if (bufferType == 44) maxDamage[1] = value;
    if (bufferType == 60) maxDamage[2] = value;
}

i64 T_ObjectSpellInfo::GetRealDamagePer(i64 damage, i16 extra) const {
    const int percent = m_realDamagePer + extra;
    return percent < 1 ? 0 : ScaledBy(damage, std::min(percent, 100));
}

void T_ObjectSpellInfo::ModifyFinalDMG(int value) {
    // A decrease larger than the stored sum stops at 0. The value is negated as i64 because the
    // smallest int has no positive counterpart.
    m_finalDamage = value < 0 && m_finalDamage < -i64(value) ? 0 : u16(m_finalDamage + u32(value));
}

// Adds `value` to each slot whose bit is set in the mask, bit 0 for slot 0; bits past the array
// are ignored.
template <size_t N>
static void addWhere(std::array<i16, N>& values, u16 mask, i16 value) {
    for (size_t i = 0; i < N; ++i)
        if (mask >> i & 1) values[i] += value;
}

void T_ObjectSpellInfo::ModifySourceDMG(u16 mask, i16 value) { addWhere(m_sourceDamage, mask, value); }

int T_ObjectSpellInfo::GetSourceDMG(u16 source) const {
    if (source < 1 || source > 4) return 0;
    const int percent = m_sourceDamage[source - 1];
    return percent >= 1 ? percent + 100 : 0;
}

void T_ObjectSpellInfo::ModifyTargetTypeDMG(u16 mask, i16 value) {
    constexpr u16 Ordinary = 0x80;
    // Bit 7 goes to slot 0 and bits 0 to 2 to slots 1 to 3, so mask 0x82 changes slots 0 and 2.
    addWhere(m_targetTypeDamage, (mask & 7) << 1 | !!(mask & Ordinary), value);
}

int T_ObjectSpellInfo::GetTargetTypeDMG(u16 type) const {
    return type < 4 && m_targetTypeDamage[type] >= 1 ? m_targetTypeDamage[type] + 100 : 0;
}

void T_ObjectSpellInfo::ModifyTargetRaceDMG(u16 mask, i16 value) { addWhere(m_targetRaceDamage, mask, value); }

int T_ObjectSpellInfo::GetTargetRaceDMG(u16 race) const {
    const int percent = race >= 1 && race <= 5 ? m_targetRaceDamage[race - 1] : 0;
    // Unlike the source and target type bonuses, a negative sum counts here: -30 gives 70.
    return percent && percent > -100 ? percent + 100 : 0;
}

// `add` only decides whether a missing band is created. It doesn't turn the sign, so the end of a
// buff must pass the negated value; a band whose sum reaches 0 is erased.
void T_ObjectSpellInfo::ModifyTargetHP_DMG(i16 low, i16 high, i16 value, bool add) {
    const auto band = std::find_if(m_hpBands.begin(), m_hpBands.end(),
                                   [=](const T_BufPrmInfo& b) { return b.low == low && b.high == high; });
    if (band == m_hpBands.end()) {
        if (add) m_hpBands.push_back({low, high, value});
        return;
    }
    band->bonus += value;
    if (!band->bonus) m_hpBands.erase(band);
}

i16 T_ObjectSpellInfo::GetTargetHP_DMG(i64 hp, i64 maxHP) const {
    constexpr i16 Unchanged = -1;
    // Without a maximum, `hp` is taken to be a percentage already. Both ends of a band are
    // inclusive, and overlapping bands add up.
    const i64 percent = maxHP >= 1 ? hp * 100 / maxHP : hp;
    i16 bonus = 0;
    for (const T_BufPrmInfo& band : m_hpBands)
        if (band.low <= percent && percent <= band.high) bonus += band.bonus;
    if (!bonus) return Unchanged;
    return std::max(bonus + 100, 0);
}

void T_ObjectSpellInfo::SetChangeAttr(u16 mask, i16 value) { addWhere(m_changeAttributes, mask, value); }

int T_ObjectSpellInfo::GetChangeAttr(u8 index) const {
    return index <= 2 ? std::clamp<int>(m_changeAttributes[index], 0, 100) : 0;
}

// ---- ignored attributes

std::optional<i16> T_ObjectSpellInfo::IgnoreKey(int bufferType) {
    // The order matters: an attribute's position is its bit in eIgnoreAttribute, and a cap's
    // position is its index in maxDamage. Type 36, in third place, gives 0x004, and type 60 gives
    // -2.
    static constexpr u8 Attributes[] = {1, 10, 36, 42, 43, 3, 38, 21, 49}, Caps[] = {14, 44, 60};
    const auto attribute = std::find(std::begin(Attributes), std::end(Attributes), bufferType);
    if (attribute != std::end(Attributes)) return 1 << (attribute - Attributes);
    const auto cap = std::find(std::begin(Caps), std::end(Caps), bufferType);
    if (cap != std::end(Caps)) return Caps - cap;
    return {};
}

void T_ObjectSpellInfo::ModifyIgnore(int bufferType, bool on) {
    const std::optional<i16> key = IgnoreKey(bufferType);
    if (!key) return;
    if (*key > 0)
        ModifyIgnoreAttribute(*key, on);
    else
        ModifyIgnoreMaxDamage(1 << -*key, on);
}

void T_ObjectSpellInfo::ModifyIgnoreAttribute(u16 mask, bool on) {
    if (mask != 0xffff) ignore = on ? ignore | mask : ignore & ~mask;
}

void T_ObjectSpellInfo::ModifyIgnoreMaxDamage(u8 mask, bool on) {
    if (mask != 0xff) ignoreMaxDamage = on ? ignoreMaxDamage | mask : ignoreMaxDamage & ~mask;
}

// ---- counters

void T_ObjectSpellInfo::SetInvalidDamage(i8 hits) {
    m_invalidDamage = hits < 0 && -hits > m_invalidDamage ? 0 : m_invalidDamage + hits;
}

bool T_ObjectSpellInfo::GetInvalidDamage() { return m_invalidDamage && m_invalidDamage--; }

// ---- resets

void T_ObjectSpellInfo::clear() {
    // The vector is moved out and back so that its memory survives the reset.
    std::vector<T_BufPrmInfo> bands = std::move(m_hpBands);
    bands.clear();
    *this = {};
    m_hpBands = std::move(bands);
}

void T_ObjectSpellInfo::clear_() {
    // Copies only the base part, which clear() would otherwise reset with the rest.
    const T_ObjectSpellLasting lasting = *this;
    clear();
    static_cast<T_ObjectSpellLasting&>(*this) = lasting;
}
