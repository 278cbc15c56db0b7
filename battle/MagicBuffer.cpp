/*
 * Keeps count of what buffs have done to each object and takes it back when they end. Lookups go
 * through of and stackOf, which hand out a shared empty record for an unknown object, while the
 * erasing methods look entries up with Find and change nothing where there are none. An object's
 * record stays, even when emptied, until ClearObjectBuffer or ClearBuffer. The stacks serve two
 * uses: PushStack and PopStack keep a list of tags under each key, AddStack, DelStack and ModStack
 * a single amount, so a buffer type must keep to one of them.
 */
#include "battle/MagicBuffer.h"

#include "Classes/DBC/Find.h"

// Returns a reference, so the fallback must outlive its use: a static, or a temporary if the
// caller copies the result within the same expression.
static auto& atOr(const auto& map, auto key, const auto& fallback) {
    const auto* value = Find(map, key);
    return value ? *value : fallback;
}

// Takes out one entry at most, so that a value pushed by two buffs still stands after one of them
// ends.
static void eraseFirst(auto& list, auto value) {
    const auto it = std::find(list.begin(), list.end(), value);
    if (it != list.end()) list.erase(it);
}

const MagicBuffer::T_ObjectBufferInfo& MagicBuffer::of(u16 id) const {
    static const T_ObjectBufferInfo none;
    return atOr(m_objects, id, none);
}

const MagicBuffer::Stack& MagicBuffer::stackOf(u16 id, i16 type) const {
    static const Stack none;
    return atOr(of(id).stacks, type, none);
}

// ---- lightning, life lines, protectors

std::set<u16> MagicBuffer::GetLightning(u16 id, u16 skill) const {
    return atOr(of(id).lightning, skill, std::set<u16>{});
}

void MagicBuffer::ClearLightning(u16 id, u16 skill) {
    if (auto* info = Find(m_objects, id)) info->lightning.erase(skill);
}

void MagicBuffer::EraseLifeLine(u16 id, u16 other, bool isOwner) {
    if (auto* info = Find(m_objects, id)) info->lifeLines.erase({other, isOwner});
}

int MagicBuffer::GetLifeLineSize(u16 id) const { return int(of(id).lifeLines.size()); }

std::set<MagicBuffer::LifeLine> MagicBuffer::GetLifeLines(u16 id) const { return of(id).lifeLines; }

void MagicBuffer::EraseRedirection(u16 id, u16 other) {
    if (auto* info = Find(m_objects, id)) eraseFirst(info->redirections, other);
}

// The oldest protector is at the front; once he is erased, the next in age takes over.
u16 MagicBuffer::GetRedirection(u16 id) const {
    const std::vector<u16>& protectors = of(id).redirections;
    return protectors.empty() ? 0 : protectors.front();
}

// ---- killing blows

void MagicBuffer::PushDeadliness(u16 id, i16 charges, u32 tag) {
    T_ObjectBufferInfo& info = m_objects[id];
    info.deadliness[tag] += charges;
    info.deadlinessTotal += charges;
}

// Uses up one charge, from the lowest tag and not from the oldest. With 1 charge under tag 5 and 2
// under tag 9, the total goes from 3 to 2 and tag 5 disappears.
void MagicBuffer::PopDeadliness(u16 id) {
    auto* info = Find(m_objects, id);
    if (!info || !info->deadlinessTotal) return;
    if (!--info->deadlinessTotal) return info->deadliness.clear();
    const auto first = info->deadliness.begin();
    if (first != info->deadliness.end() && --first->second < 1) info->deadliness.erase(first);
}

void MagicBuffer::EraseDeadliness(u16 id, u32 tag) {
    auto* info = Find(m_objects, id);
    const i16* charges = info ? Find(info->deadliness, tag) : nullptr;
    if (!charges) return;
    // The pointer leads into the map, so the charges are subtracted before the erase. The lower
    // bound keeps the unsigned total from wrapping round.
    info->deadlinessTotal = std::max(info->deadlinessTotal - *charges, 0);
    info->deadliness.erase(tag);
}

bool MagicBuffer::GetDeadliness(u16 id) const { return of(id).deadlinessTotal > 0; }

// ---- skills and buffs that buffs lend

bool MagicBuffer::EraseEndowSkill(u16 id, u16 skill) {
    // True needs both: the last buff that lent the skill has ended, and SetEndowFlag had marked
    // the skill.
    auto* info = Find(m_objects, id);
    T_MagicEndowInfo* endowed = info ? Find(info->endowedSkills, skill) : nullptr;
    if (!endowed || --endowed->count > 0) return false;
    const bool wasGranted = endowed->isGranted;
    info->endowedSkills.erase(skill);
    return wasGranted;
}

void MagicBuffer::EraseEndowBuffer(u16 id, u16 buffer) {
    auto* info = Find(m_objects, id);
    i16* count = info ? Find(info->endowedBuffers, buffer) : nullptr;
    if (count && --*count < 1) info->endowedBuffers.erase(buffer);
}

std::map<u16, i16> MagicBuffer::GetEndowBufferList(u16 id) const { return of(id).endowedBuffers; }

// ---- shields and caps

i32 MagicBuffer::EraseHealthShield(u16 id, i32 tag) {
    const i32 left = atOr(of(id).shields, tag, 0);
    if (auto* info = Find(m_objects, id)) info->shields.erase(tag);
    return left;
}

// Spends the damage on the shields in the order of their tags; what they can't take is dropped
// here. Damage of 60 against shields of 30 and 50 leaves 0 and 20. An emptied shield keeps its
// entry until EraseHealthShield.
void MagicBuffer::ModifyHealthShield(u16 id, i64 damage) {
    auto* info = Find(m_objects, id);
    if (!info || damage <= 0) return;
    for (auto& [tag, shield] : info->shields) {
        const i64 used = std::clamp<i64>(shield, 0, damage);
        shield -= used;
        damage -= used;
    }
}

// Equal limits are counted, so a limit holds until it has been popped as often as it was pushed.
void MagicBuffer::PopDamageTop(u16 id, u16 percent) {
    auto* info = Find(m_objects, id);
    u16* count = info ? Find(info->damageTops, percent) : nullptr;
    if (count && --*count < 1) info->damageTops.erase(percent);
}

u16 MagicBuffer::GetDamageTop(u16 id) const {
    const std::map<u16, u16>& tops = of(id).damageTops;
    return tops.empty() ? 0 : tops.begin()->first;
}

// ---- ignored attributes

bool MagicBuffer::EraseIgnoreAttribute(u16 id, i16 key, i16 tag) {
    auto* info = Find(m_objects, id);
    std::vector<i16>* holders = info ? Find(info->ignoreHolders, key) : nullptr;
    // Without a list nothing holds the attribute, which counts as released.
    if (!holders) return true;
    eraseFirst(*holders, tag);
    if (!holders->empty()) return false;
    info->ignoreHolders.erase(key);
    return true;
}

// Null if no buff holds the attribute; otherwise the pointer is good until the last holder is
// erased or the object is cleared.
const std::vector<i16>* MagicBuffer::GetIgnoreAttribute(u16 id, i16 key) const {
    return Find(of(id).ignoreHolders, key);
}

// ---- stacks

void MagicBuffer::PopStack(u16 id, i16 type, i32 key, i32 value) {
    auto* info = Find(m_objects, id);
    Stack* stack = info ? Find(info->stacks, type) : nullptr;
    std::vector<i32>* values = stack ? Find(*stack, key) : nullptr;
    if (!values) return;
    eraseFirst(*values, value);
    // Emptied keys must go, as GetStackMin and GetStackMax look at the keys alone and would still
    // report them.
    if (values->empty()) stack->erase(key);
    if (stack->empty()) info->stacks.erase(type);
}

i32 MagicBuffer::GetStackFirst(u16 id, i16 type, i32 key) const {
    const std::vector<i32>* values = Find(stackOf(id, type), key);
    return values && !values->empty() ? values->front() : -1;
}

i32 MagicBuffer::GetStackMin(u16 id, i16 type, i32 fallback) const {
    const Stack& stack = stackOf(id, type);
    return stack.empty() ? fallback : stack.begin()->first;
}

i32 MagicBuffer::GetStackMax(u16 id, i16 type, i32 fallback) const {
    const Stack& stack = stackOf(id, type);
    return stack.empty() ? fallback : stack.rbegin()->first;
}

// A key counts once for each holder: key 20 with two holders and key 50 with one make 90.
i64 MagicBuffer::GetStackSum(u16 id, i16 type) const {
    i64 sum = 0;
    for (const auto& [key, values] : stackOf(id, type)) sum += i64(key) * i64(values.size());
    return sum;
}

int MagicBuffer::GetStackCount(u16 id, i16 type) const {
    size_t count = 0;
    for (const auto& [key, values] : stackOf(id, type)) count += values.size();
    return int(count);
}

// The amount lies in the first entry of the list, where repeated calls for a key add to it.
void MagicBuffer::AddStack(u16 id, i16 type, i32 amount, i32 key) {
    std::vector<i32>& left = m_objects[id].stacks[type][key];
    if (left.empty()) left.push_back(0);
    left.front() += amount;
}

i32 MagicBuffer::DelStack(u16 id, i16 type, i32 key) {
    auto* info = Find(m_objects, id);
    Stack* stack = info ? Find(info->stacks, type) : nullptr;
    if (!stack) return 0;
    // GetStackFirst gives -1 for a missing key, which must not pass for an amount.
    const i32 left = std::max(GetStackFirst(id, type, key), 0);
    stack->erase(key);
    return left;
}

i64 MagicBuffer::GetStack(u16 id, i16 type) const {
    i64 sum = 0;
    for (const auto& [key, left] : stackOf(id, type)) sum += left.empty() ? 0 : left.front();
    return sum;
}

// An amount of 40 against 30 under key 1 and 50 under key 2 erases key 1, then takes the other 10
// from key 2, which keeps 40. If the stack holds less than the amount, the rest is dropped.
void MagicBuffer::ModStack(u16 id, i16 type, i32 amount) {
    auto* info = Find(m_objects, id);
    Stack* stack = info ? Find(info->stacks, type) : nullptr;
    while (stack && !stack->empty() && amount >= 1) {
        std::vector<i32>& left = stack->begin()->second;
        const i32 used = left.empty() ? 0 : std::min(left.front(), amount);
        amount -= used;
        if (!left.empty() && left.front() > used) {
            left.front() -= used;
            return;
        }
        stack->erase(stack->begin());
    }
}
