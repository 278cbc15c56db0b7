/*
 * Keeps the pool of cards that a player can still get in a run, and makes boxes from it. Reset()
 * comes first, then RegisterHero() for each hero, then EffectFilter(), which needs the registered
 * heroes and races. A lord box only offers copies, and GetEffectCard() applies the chosen one to
 * the pool; an award box applies its cards at once. When a hero's stars are used up and his effect
 * is taken, his awakening card joins the pool. Overflow cards fill in when the pool has nothing to
 * give.
 */
#include "battle/EndlessEffect.h"

#include "battle/EndlessTowerConfig.h"
#include "battle/SceneStage.h"

void EndlessEffect::Reset() {
    m_pool.clear();
    m_overflow.clear();
    m_awakings.clear();
    m_heroes.clear();
    m_races.clear();
    m_taken = 0;
    m_effectsLeft = MostEffects;
    m_isClosed = false;
}

// ---- before the battle

void EndlessEffect::RegisterHero(u16 hero, u8 race, int starGroup, u8 starType, int awakeMark) {
    constexpr int Others = 2;  // the star that he begins with, and the one that awakens him
    m_heroes.insert(hero);
    m_races.insert(race);
    m_awakings[hero] = {u16(starGroup), awakeMark};
    const int stars = EndlessTowerConfig::GetTowerStarNum(starGroup, starType);
    // Level starts at 1 for the star he has, and the count is what can still be drawn: six stars
    // give a count of 4.
    if (stars > Others) m_pool.push_back({u16(starGroup), Card_Star, 1, hero, u8(stars - Others), 0});
}

void EndlessEffect::EffectFilter() {
    const auto isHere = [](const std::set<i32>& set) { return [&set](i32 id) { return set.contains(id); }; };
    for (const auto& [mark, levels] : EndlessTowerConfig::GetTowerEffects()) {
        const T_TowerEffectInfo& first = *levels.front();
        // An effect is one entry, at level 0 with its number of levels as the count. Overflow rows
        // each become an entry, whoever takes part.
        if (first.type == T_TowerEffectInfo::Type_Card && first.fits(isHere(m_heroes), isHere(m_races)))
            m_pool.push_back({u16(mark), Card_Effect, 0, 0, u8(levels.size()), 0});
        for (const T_TowerEffectInfo* effect : levels)
            if (effect->type == T_TowerEffectInfo::Type_Overflow ||
                effect->type == T_TowerEffectInfo::Type_OverflowSkill)
                m_overflow.push_back({u16(mark), Card_Overflow, 0, 0, 1, 0});
    }
    m_races.clear();
}

// ---- boxes

// An index that was drawn before costs another draw. The draws count, so this can't be changed.
void EndlessEffect::draw(size_t count, const EffectCards& pool, EffectCards& cards) {
    std::set<int> drawn;
    // The limit by pool size is needed, as a larger count could never be reached with distinct
    // indices.
    while (drawn.size() < std::min(count, pool.size())) {
        const int index = m_stage.randGet(int(pool.size()));
        if (!drawn.insert(index).second) continue;
        KqEffectCard card = pool[size_t(index)];
        // The card shows the level that it would bring. The pool itself stays as it is until the
        // card is taken.
        ++card.level;
        card.index = u8(index);
        cards.push_back(card);
    }
}

EffectCards EndlessEffect::MakeLordBox(u8 count) {
    // Once enough effects are at their last level and no hero waits for his awakening, the pool is
    // closed for good and boxes hold overflow cards.
    if (!m_effectsLeft && m_awakings.empty() && !m_isClosed) {
        m_isClosed = true;
        m_pool.clear();
    } else if (m_taken == MostEffects) {
        // The player has started as many different effects as allowed, so those still at level 0
        // leave before the draw. Resetting the counter keeps this from running for every box.
        m_taken = 0;
        purge(true);
    }
    EffectCards cards;
    draw(count, m_pool.empty() ? m_overflow : m_pool, cards);
    return cards;
}

int EndlessEffect::cardNum() {
    constexpr int Usual = 3;
    const std::vector<u8>& sums = EndlessTowerConfig::GetCardNumChances();
    const int chance = m_stage.randGet(100);
    // The chances are running sums. With 20, 70 and 100, a roll of 19 gives one card and a roll of
    // 20 gives two.
    const auto found = std::ranges::find_if(sums, [=](u8 sum) { return sum > chance; });
    return found == sums.end() ? Usual : int(found - sums.begin()) + 1;
}

void EndlessEffect::award(size_t count, std::vector<KqEffectCard*> candidates, EffectCards& cards) {
    while (cards.size() < count && !candidates.empty()) {
        // An entry can be chosen again while its count lasts. The candidates point into the pool,
        // so it mustn't grow or shrink during this loop; entries that reach 0 stay there for
        // purge().
        const auto chosen = candidates.begin() + m_stage.randGet(int(candidates.size()));
        KqEffectCard& entry = **chosen;
        ++entry.level;
        --entry.count;
        cards.push_back(entry);
        if (!entry.count) candidates.erase(chosen);
    }
}

EffectCards EndlessEffect::MakeAwardBox() {
    std::vector<KqEffectCard*> awakenings, upgrades;
    for (KqEffectCard& entry : m_pool) {
        if (entry.type == Card_Awakening)
            awakenings.push_back(&entry);
        else if (entry.level)
            upgrades.push_back(&entry);
    }
    const auto count = size_t(cardNum());
    EffectCards cards;
    // Both calls fill the same list up to `count`, so awakenings go first and upgrades get only
    // the places left.
    award(count, std::move(awakenings), cards);
    award(count, std::move(upgrades), cards);
    if (!cards.empty()) purge(false);
    if (cards.size() < count) draw(count - cards.size(), m_overflow, cards);
    return cards;
}

// ---- cards that were taken

void EndlessEffect::GetEffectCard(KqEffectCard& card) {
    const auto isSame = [&](const KqEffectCard& entry) {
        return entry.type == card.type && entry.id == card.id && entry.hero == card.hero;
    };
    if (card.type == Card_Overflow) return;
    // The pool may have changed since the card was drawn, so its index is trusted only if the same
    // card is still there. A card that is gone has no effect.
    if (card.index >= m_pool.size() || !isSame(m_pool[card.index])) {
        const auto found = std::ranges::find_if(m_pool, isSame);
        if (found == m_pool.end()) return;
        card.index = u8(found - m_pool.begin());
    }
    if (card.type == Card_Effect) {
        // Counts an effect only when its first level is taken.
        m_taken += !m_pool[card.index].level;
        for (auto& [hero, awaking] : m_awakings) {
            if (awaking.mark != card.id) continue;
            awaking.isMarkTaken = true;
            // If the stars were finished earlier, this effect was the last thing missing.
            if (awaking.state == Awaking_Starred) offerAwaking(hero, awaking);
        }
    }
    // Fetched only now, because offerAwaking() may add to the pool and move its entries.
    KqEffectCard& entry = m_pool[card.index];
    ++entry.level;
    if (entry.count > 1) {
        --entry.count;
        return;
    }
    // A copy, since erasing ends the reference and useUp() may add to the pool.
    const KqEffectCard used = entry;
    m_pool.erase(m_pool.begin() + card.index);
    useUp(used);
}

void EndlessEffect::useUp(KqEffectCard entry) {
    if (entry.isHeros()) return addStars(entry.hero, entry.level);
    if (entry.type == Card_Effect && m_effectsLeft) --m_effectsLeft;
}

void EndlessEffect::addStars(u16 hero, u8 level) {
    const auto found = m_awakings.find(hero);
    if (found == m_awakings.end()) return;
    Awaking& awaking = found->second;
    // In this state the card just used was the awakening itself, so the hero is done.
    if (awaking.state == Awaking_Offered) return void(m_awakings.erase(found));
    awaking.state = Awaking_Starred;
    // Six stars end at level 5 here; the awakening card starts from that and brings level 6.
    awaking.level = level;
    if (awaking.isMarkTaken) offerAwaking(hero, awaking);
}

void EndlessEffect::offerAwaking(u16 hero, Awaking& awaking) {
    awaking.state = Awaking_Offered;
    m_pool.push_back({awaking.starGroup, Card_Awakening, awaking.level, hero, 1, 0});
}

// Takes cards away that are used up, and if `neverTaken` also effects that the player never took.
void EndlessEffect::purge(bool neverTaken) {
    // Going backwards keeps the indices ahead valid after an erase. Awakenings that useUp() adds
    // land at the end, behind the loop, and have a count of 1, so they needn't be visited.
    for (size_t i = m_pool.size(); i-- > 0;) {
        const KqEffectCard entry = m_pool[i];
        const bool isUnwanted = neverTaken && entry.type == Card_Effect && !entry.level;
        if (entry.count && !isUnwanted) continue;
        m_pool.erase(m_pool.begin() + long(i));
        if (!entry.count) useUp(entry);
    }
}
