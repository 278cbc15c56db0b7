/*
 * Plays bouts of a card game and keeps their score. BoutStart clears the last bout, applies boss
 * effects and hero cards, and fills the draw pile from the library; cards then go to the hand and
 * from there to the played or forgone ones. At each stage _run lets the hero cards act in their
 * order through a PokerHeroAgent, which carries the cards and formation at hand. SetBaseNum has to
 * come before BoutStart, which copies its numbers.
 */
#include "Classes/Logic/Event/HeroPoker/PokerBalatro.h"

#include "Classes/Logic/Event/HeroPoker/PokerHeroAgent.h"

// ---- a game

void PokerBalatro::GameStart() {
    m_heroCards.clear();
    _boutReset();
}

void PokerBalatro::SetBaseNum(u8 slots, u8 plays, u8 discards) {
    // 0 keeps the slots as they are, whereas plays and discards are taken over even if 0.
    if (slots) m_slots = slots;
    m_boutPlays = m_basePlays = plays;
    m_boutDiscards = m_baseDiscards = discards;
}

// ---- a bout

void PokerBalatro::_boutReset() {
    // Hero cards, library, base numbers and boss effects outlast this reset.
    m_rules.Clear();
    m_cards.clear();
    m_drawPile.clear();
    m_hand.clear();
    m_forgone.clear();
    m_played.clear();
    m_bonusPlays = m_bonusDiscards = m_playsLeft = m_discardsLeft = m_bonus = m_cash = 0;
    m_target = m_score = m_chips = 0;
    m_mult = 0;
}

void PokerBalatro::BoutStart(i16 key, i64 target) {
    _boutReset();
    // The same seed and key repeat the same random numbers for a bout.
    SetRandomSeed(m_seed + u32(key));
    m_formation.BoutStart();
    m_target = target;
    m_boutPlays = m_basePlays;
    m_boutDiscards = m_baseDiscards;
    PokerHeroAgent agent(*this);
    // Boss effects are used up here, so they hold for one bout, and they act before any hero card.
    for (const T_Poker_Function& effect : std::exchange(m_bossEffects, {})) agent.CallFunctions(effect);
    for (E_Poker_Condition pass : {When_BoutStarts, When_BoutStarts2, When_BoutStarts3, When_BoutStarts4})
        _run(agent, pass);
    for (const Poker_PokerCard& card : m_library) {
        m_cards[card.id] = card;
        m_drawPile.insert(card.id);
    }
    // Read after the passes above, which can change the bonuses. With 4 plays and a bonus of -5
    // one play remains, while discards may drop to 0.
    m_discardsLeft = std::max(m_boutDiscards + m_bonusDiscards, 0);
    m_playsLeft = std::max(m_boutPlays + m_bonusPlays, 1);
}

void PokerBalatro::BoutEnd() {
    PokerHeroAgent agent(*this);
    _run(agent, When_BoutEnds);
}

void PokerBalatro::DealPokerCard(const std::vector<u8>& ids) {
    for (u8 id : ids) {
        if (!id) continue;
        // A card that isn't in the draw pile ends the deal; those dealt before it stay in the
        // hand.
        if (!m_drawPile.erase(id)) return;
        m_hand.insert(id);
    }
}

void PokerBalatro::SetForgoCardList(const std::vector<u8>& ids) {
    m_forgone = ids;
    for (u8 id : ids) m_drawPile.erase(id);
}
void PokerBalatro::SetPlayCardList(const std::vector<u8>& ids) {
    m_played = ids;
    for (u8 id : ids) m_drawPile.erase(id);
}
void PokerBalatro::SetGameInfo(int plays, int discards) {
    m_playsLeft = plays;
    m_discardsLeft = discards;
}

const Poker_PokerCard* PokerBalatro::GetPokerCard(u8 id) const {
    return m_hand.contains(id) ? &m_cards.at(id) : nullptr;
}

void PokerBalatro::_leaveHand(const PokerIds& ids, std::vector<u8>& to) {
    // Only cards really held are noted, so empty places and repeated ids add nothing.
    for (u8 id : ids)
        if (m_hand.erase(id)) to.push_back(id);
}

// A card that was destroyed in this run takes no further part.
void PokerBalatro::_run(PokerHeroAgent& agent, E_Poker_Condition timing) {
    for (Poker_HeroCard& card : m_heroCards)
        if (card.id && !card.isDestroyed) agent.CallHeroCard(card, timing);
}

void PokerBalatro::ForgoPokerCard(const PokerIds& ids) {
    if (m_discardsLeft < 1) return;
    --m_discardsLeft;
    PokerHeroAgent agent(*this);
    // The cards are looked up before _leaveHand, because GetPokerCard knows only those in the
    // hand.
    PokerHeroAgent::Cards& gone = agent.played.emplace();
    for (u8 id : ids)
        if (const Poker_PokerCard* card = GetPokerCard(id)) gone.push_back(card);
    _leaveHand(ids, m_forgone);
    agent.SeeHand();
    _run(agent, When_Discarded);
    // Walks over a copy, so a hero card that changes agent.played can't upset the loop.
    for (const Poker_PokerCard* card : PokerHeroAgent::Cards(gone)) {
        agent.current = card;
        _run(agent, When_CardDiscarded);
    }
}

// Uses up a play and moves the cards, without score or hero cards.
bool PokerBalatro::PlayPokerCard_C(const PokerIds& ids) {
    if (m_playsLeft < 1 || !ids[0]) return false;
    --m_playsLeft;
    _leaveHand(ids, m_played);
    return true;
}

bool PokerBalatro::PlayPokerCard(const PokerIds& ids,
                                 const std::function<Poker_CardFormation(ePokerCardFormation)>& valuesOf) {
    constexpr int Hundredths = 100;
    if (m_playsLeft < 1 || !ids[0]) return false;
    PokerHeroAgent agent(*this);
    // An invalid formation returns before anything is counted, so it costs no play.
    agent.formation = m_formation.GetCardFormation(ids, *this, agent.scoring);
    if (agent.formation == Hand_None) return false;
    agent.values = valuesOf(agent.formation);
    const PokerHeroAgent::Cards& played = agent.played.emplace();
    for (size_t place = 0; place < ids.size() && ids[place]; ++place) agent.played->push_back(GetPokerCard(ids[place]));
    agent.SeeHand();

    m_chips = agent.values.chips;
    m_mult = agent.values.mult;
    for (size_t place = 0; place < played.size(); ++place)
        if (agent.Scores(place)) m_chips += played[place]->Chips();
    // From here on chips count in hundredths: 20 of the formation and 7 of the cards make 2,700.
    // The score divides by 100 again, so a mult of 1.5 gives 40.5, cut to 40.
    m_chips *= Hundredths;
    // Has to be asked before Count, which records this very play.
    agent.isFirstOfItsKind = !m_formation.WasPlayed(agent.formation);
    m_formation.Count(agent.formation);
    --m_playsLeft;

    _run(agent, When_Played);
    for (size_t place = 0; place < played.size(); ++place) {
        if (!agent.Scores(place)) continue;
        agent.current = played[place];
        _run(agent, When_CardPlayed);
    }
    for (const Poker_PokerCard* card : agent.held) {
        agent.current = card;
        _run(agent, When_CardHeld);
    }
    agent.current = nullptr;
    _run(agent, When_Scored);
    m_score += i64(m_mult * double(m_chips / Hundredths));
    // Cards leave last, as the passes above still work with the hand as it was.
    _leaveHand(ids, m_played);
    return true;
}

// ---- hero cards

bool PokerBalatro::BuyHeroCard(const Poker_HeroCard& card) {
    if (m_heroCards.size() >= m_slots) return false;
    m_heroCards.push_back(card);
    return true;
}

bool PokerBalatro::AdjustHeroCard(size_t one, size_t other) {
    if (one == other || std::max(one, other) >= m_heroCards.size()) return false;
    std::swap(m_heroCards[one], m_heroCards[other]);
    return true;
}

bool PokerBalatro::SellHeroCard(size_t index) {
    if (index >= m_heroCards.size()) return false;
    // The card acts on its sale while it still has its place; erasing comes after.
    PokerHeroAgent(*this).CallHeroCard(m_heroCards[index], When_Sold);
    m_heroCards.erase(m_heroCards.begin() + i64(index));
    return true;
}

// Destroyed cards are only marked during a run, since erasing them there would break the loop in
// _run. Until this call they still fill a slot.
void PokerBalatro::PopDestroyedHeroCards() { std::erase_if(m_heroCards, std::mem_fn(&Poker_HeroCard::isDestroyed)); }

ePokerCardFormation PokerBalatro::TestCardFormation(const std::vector<u8>& ids, u8& scoring) const {
    // Unused places stay 0, which marks the end of the cards. The bout itself isn't changed.
    PokerIds places{};
    scoring = 0;
    if (ids.empty() || ids.size() > places.size()) return Hand_None;
    std::ranges::copy(ids, places.begin());
    return m_formation.GetCardFormation(places, *this, scoring);
}
