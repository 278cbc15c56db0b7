/*
 * Hands touches and keys to registered delegates, which may come and go while an event runs.
 * began() offers a finger along the sorted entries and notes each claim as a bit; tell() passes
 * later events to the claimants alone. Removal just clears an entry's delegate, and while
 * m_running is above 0 nothing is swept or sorted, so that indices and references in the running
 * loops stay good. The next event tidies up first.
 */
#include "engine/Touch.h"

#include "engine/Ref.h"

namespace engine {

TouchDispatcher::Entry* TouchDispatcher::find(const TouchDelegate* delegate) const {
    const auto place = m_places.find(delegate);
    return place == m_places.end() ? nullptr : place->second;
}

// The slot of a lifted finger still has its old id, so down must be checked too.
TouchDispatcher::Finger* TouchDispatcher::find(int id) {
    for (Finger& finger : m_fingers)
        if (finger.down && finger.touch.id == id) return &finger;
    return nullptr;
}

// Adding a delegate again keeps its entry and claims, but counts as the latest among equal
// priorities.
void TouchDispatcher::add(TouchDelegate* delegate, int priority, bool swallows) {
    Entry* entry = find(delegate);
    if (!entry) {
        auto unused = m_unused.empty() ? std::make_unique<Entry>() : std::move(m_unused.back());
        // The moved-from null pointer is still in m_unused, so this test agrees with the one
        // above.
        if (!m_unused.empty()) m_unused.pop_back();
        entry = m_entries.emplace_back(std::move(unused)).get();
        *entry = {delegate, dynamic_cast<Ref*>(delegate)};
        m_places[delegate] = entry;
    }
    entry->priority = priority;
    entry->swallows = swallows;
    entry->order = ++m_order;
    m_isSorted = false;
}

void TouchDispatcher::remove(TouchDelegate* delegate) {
    Entry* entry = find(delegate);
    if (!entry) return;
    m_places.erase(delegate);
    entry->delegate = nullptr;
    // Sweeping waits until over a quarter is removed, which keeps mass removal cheap: with 8
    // entries the third removal sweeps.
    if (++m_removed > m_entries.size() / 4 && !m_running) sweep();
}

bool TouchDispatcher::has(const TouchDelegate* delegate) const { return find(delegate); }

void TouchDispatcher::sweep() {
    if (!std::exchange(m_removed, 0)) return;
    size_t kept = 0;
    // Moves live entries forward in their order and collects the removed ones at the end, for
    // add() to use again.
    for (auto& entry : m_entries)
        if (entry->delegate) std::swap(m_entries[kept++], entry);
    std::move(m_entries.begin() + std::ptrdiff_t(kept), m_entries.end(), std::back_inserter(m_unused));
    m_entries.resize(kept);
}

// Entries aren't removed during an event, so that their places stay valid.
void TouchDispatcher::tidy() {
    if (m_running) return;
    sweep();
    if (std::exchange(m_isSorted, true)) return;
    std::sort(m_entries.begin(), m_entries.end(), [](const auto& a, const auto& b) {
        return a->priority != b->priority ? a->priority < b->priority : a->order > b->order;
    });
}

void TouchDispatcher::began(int id, Point location) {
    // The id is still down, so its end was missed: the old claimants are told before the finger
    // starts anew.
    if (find(id)) cancelled(id, location);
    const auto finger = std::find_if(m_fingers.begin(), m_fingers.end(), [](const Finger& f) { return !f.down; });
    // When all ten slots are taken, the finger is ignored, and its later events find no slot.
    if (finger == m_fingers.end()) return;
    *finger = {{id, location, location, location}, true};

    tidy();
    // A count and not a flag, since a delegate may set off another event from within this one.
    ++m_running;
    const size_t count = m_entries.size();  // delegates that are added meanwhile get the next finger
    for (size_t i = 0; i < count; ++i) {
        Entry& entry = *m_entries[i];
        TouchDelegate* delegate = entry.delegate;
        if (!delegate) continue;
        Busy busy(entry.object);
        if (!delegate->onTouchBegan(&finger->touch)) continue;
        // The delegate may have registered again while it was asked.
        if (Entry* present = find(delegate)) present->claimed |= 1u << (finger - m_fingers.begin());
        // The entry is still there even if the delegate removed itself, as nothing is swept during
        // the event.
        if (entry.swallows) break;
    }
    --m_running;
}

void TouchDispatcher::tell(int id, Point location, Event event) {
    Finger* finger = find(id);
    if (!finger) return;
    finger->touch.previous = finger->touch.location;
    finger->touch.location = location;

    const u32 bit = 1u << (finger - m_fingers.data());
    const bool isLast = event != &TouchDelegate::onTouchMoved;
    tidy();
    ++m_running;
    for (size_t i = 0; i < m_entries.size(); ++i) {
        Entry& entry = *m_entries[i];
        if (!entry.delegate || !(entry.claimed & bit)) continue;
        // The claim goes before the call, so that the slot's next finger doesn't inherit it.
        if (isLast) entry.claimed &= ~bit;
        Busy busy(entry.object);
        (entry.delegate->*event)(&finger->touch);
    }
    --m_running;
    if (isLast) finger->down = false;
}

void TouchDispatcher::moved(int id, Point location) { tell(id, location, &TouchDelegate::onTouchMoved); }
void TouchDispatcher::ended(int id, Point location) { tell(id, location, &TouchDelegate::onTouchEnded); }
void TouchDispatcher::cancelled(int id, Point location) { tell(id, location, &TouchDelegate::onTouchCancelled); }

void KeyDispatcher::add(KeyDelegate* delegate) {
    // Prevents duplicates and moves a delegate that is added again to the end.
    remove(delegate);
    m_delegates.push_back(delegate);
}

void KeyDispatcher::remove(KeyDelegate* delegate) { std::erase(m_delegates, delegate); }

void KeyDispatcher::tell(void (KeyDelegate::*key)()) {
    // Goes through a copy, so that delegates may change the list. Those added meanwhile aren't
    // called, and the search skips those removed meanwhile.
    for (KeyDelegate* delegate : std::vector(m_delegates))
        if (std::find(m_delegates.begin(), m_delegates.end(), delegate) != m_delegates.end()) (delegate->*key)();
}

}  // namespace engine
