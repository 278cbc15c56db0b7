/*
 * Checks the conditions of a hero card at one moment of the game and carries out the effects of
 * those that hold. The caller first describes the move in the public fields, such as `played`,
 * `scoring` and `current`, and has SeeHand fill `held`. Effects write straight into PokerBalatro,
 * so each call builds on the results of earlier ones: adding 4 and then doubling differs from the
 * reverse. Chances draw from the game's one generator, which makes the order of checks part of the
 * result.
 */
#include "Classes/Logic/Event/HeroPoker/PokerHeroAgent.h"

void PokerHeroAgent::CallHeroCard(Poker_HeroCard& card, E_Poker_Condition timing) {
    enum { ByChance, ByValue };
    m_card = &card;
    for (size_t i = 0; i < card.conditions.size(); ++i) {
        // The timing is compared first because _holds may draw a random number, and a draw at the
        // wrong moment would shift the later ones.
        if (card.conditions[i].timing != timing || !_holds(card.conditions[i])) continue;
        // Effects act at once: function 5 with -1 takes the card's number from 1 to 0, and a
        // following effect for value 0 then runs in the same call. The list is copied so that the
        // loop doesn't depend on the entry, which function 61 rewrites.
        for (const T_Poker_Function& effect : std::vector(card.conditions[i].effects))
            if (effect.condition == ByChance  ? _chance(effect.value)
                : effect.condition == ByValue ? card.baseValue == effect.value
                                              : false)
                CallFunctions(effect);
    }
}

void PokerHeroAgent::SeeHand() {
    held.clear();
    for (u8 id : m_rules.GetHand()) {
        const Poker_PokerCard* card = m_rules.GetPokerCard(id);
        // `played` has to be set before, or selected cards that are still in hand count as held.
        if (!played || !std::ranges::count(*played, card)) held.push_back(card);
    }
}

// ---- conditions

// Both sides must draw the same numbers, so nothing is drawn for certain chances.
bool PokerHeroAgent::_chance(int in) {
    const int raised = m_rules.GetPublicBuffer(Rule_Chance);
    // With `in` at 4 and the rule at 2, draws of 0 and 1 succeed: two in four.
    return in < 2 || m_rules.m_random.randGet(in) < (raised ? raised : 1);
}

bool PokerHeroAgent::_hasSuit(const Poker_PokerCard& card, const Poker_CardCondition& suits) const {
    return suits.has(card.suit) || suits.has(card.Twin(m_rules.GetPublicBuffer(Rule_SuitPairs)));
}

// A wild card stands for a missing suit.
bool PokerHeroAgent::_coversSuits(const Poker_CardCondition& suits) const {
    const bool pairs = m_rules.GetPublicBuffer(Rule_SuitPairs);
    if (!played) return !suits.size();
    // If suits 1, 2 and 3 are wanted and suits 1, 2 and a wild card are played, one suit is
    // missing and the wild card covers it. With suits paired, one card of suit 1 meets both 1 and
    // 2.
    int missing = int(suits.size());
    for (size_t i = 0; i < suits.size(); ++i)
        missing -= std::ranges::any_of(*played, [&, suit = suits.parameters[i]](const Poker_PokerCard* card) {
            return !card->IsWild() && (card->suit == suit || card->Twin(pairs) == suit);
        });
    return missing <= std::ranges::count_if(*played, &Poker_PokerCard::IsWild);
}

int PokerHeroAgent::_faces() const {
    if (!played) return 0;
    return m_rules.GetPublicBuffer(Rule_AllFaces) ? int(played->size())
                                                  : int(std::ranges::count_if(*played, &Poker_PokerCard::IsFace));
}

bool PokerHeroAgent::_scoresFace() const {
    if (m_rules.GetPublicBuffer(Rule_AllFaces)) return true;
    for (size_t place = 0; played && place < played->size(); ++place)
        if (Scores(place) && (*played)[place]->IsFace()) return true;
    return false;
}

bool PokerHeroAgent::_holds(const T_Poker_CardCondition& condition) {
    const Poker_CardCondition& list = condition.parameters;
    const int value = condition.value;
    // With a list, `value` is just the variant's number and isn't compared; without one it is the
    // wanted number itself.
    const auto isListed = [&](int number) { return list.size() ? list.has(number) : number == value; };
    switch (condition.condition) {
        case 0:
            return _chance(value);
        case 1:
        case 21:
            return current && list.has(current->point);
        case 2:
            return current && _hasSuit(*current, list);
        case 3:
            return isListed(formation);
        case 4:
            // Holds for an empty `held` as well.
            return played && std::ranges::all_of(held, [&](const Poker_PokerCard* card) {
                       return card->IsWild() || _hasSuit(*card, list);
                   });
        case 5:
            return m_card->baseValue == value;
        case 6:
            return isFirstOfItsKind;
        case 7:
            return m_rules.m_discardsLeft == value;
        case 8:
            return played && isListed(int(played->size()));
        case 9:
            // Holds while the whole allowance is left, bonus included; a negative sum counts as 0.
            return m_rules.m_discardsLeft == std::max(m_rules.m_boutDiscards + m_rules.m_bonusDiscards, 0);
        case 10:
            return _faces() >= value;
        case 11:
            return _scoresFace();
        case 12:
            return !_scoresFace();
        case 13:
            return played && std::ranges::any_of(*played, [&](const Poker_PokerCard* card) {
                       // Cards are listed as point times 10 plus suit, so the king of suit 2 is
                       // 132. A wild card is tried in all four suits.
                       for (int suit = 1; suit <= 4; ++suit)
                           if ((card->IsWild() || card->suit == suit) && list.has(card->point * 10 + suit)) return true;
                       return false;
                   });
        case 14:
            return _coversSuits(list);
        default:
            return false;
    }
}

// ---- effects

void PokerHeroAgent::CallFunctions(const T_Poker_Function& effect) {
    PokerBalatro& rules = m_rules;
    const int by = effect.parameter;
    // For the multiplier, a parameter of 150 means 1.5; negative ones count as 0.
    const double percent = std::max(by, 0) / 100.0;
    // Without a hero card, changes to the number end in this local and are lost, which spares most
    // cases a check.
    i16 none = 0;
    i16& number = m_card ? m_card->baseValue : none;  // the hero card's number; a boss has none
    switch (effect.function) {
        // ---- chips
        case 1:
            return void(rules.m_chips += by);
        case 6:
            return void(rules.m_chips += number);
        case 25:
            // Chips() gives whole chips, hence the 100: a king normally adds 1000, which is 10
            // chips.
            return void(rules.m_chips += current ? 100 * current->Chips() : 0);
        case 39:
            return void(rules.m_chips += i64(by) * rules.m_cash);
        case 46:
            return void(rules.m_chips += i64(by) * i64(rules.m_forgone.size()));

        // ---- the multiplier
        case 2:
            return void(rules.m_mult += percent);
        case 3:
            // A factor of 0 is taken as 1, so it can't wipe out the multiplier.
            return void(rules.m_mult *= percent > 0 ? percent : 1);
        case 7:
            return void(rules.m_mult += std::max<int>(number, 0) / 100.0);
        case 8:
            return void(rules.m_mult *= number >= 1 ? number / 100.0 : 1);
        case 44:
            // Whole division comes first: cash 17 with number 5 gives 3, so a parameter of 2 adds
            // 6.
            return void(rules.m_mult += double(by) * (rules.m_cash / std::max<int>(number, 1)));
        case 47: {
            int lowest = 0;
            for (const Poker_PokerCard* card : held)
                if (!lowest || card->Chips() < lowest) lowest = card->Chips();
            return void(rules.m_mult += percent * lowest);
        }
        case 52:
            return void(rules.m_mult += percent * double(rules.m_heroCards.size()));
        case 54:
            return void(rules.m_mult += std::max(by * values.level, 0));

        // ---- the hero card itself
        case 4:
            // Only marks the card, so the list of hero cards doesn't change while one of them is
            // being called.
            if (m_card) m_card->isDestroyed = true;
            return;
        case 5:
            return void(number = std::max<i16>(i16(number + by), 0));
        case 15:
            return void(number = i16(by));
        case 61:
            return _redraw(u8(by - 1));

        // ---- money, plays and discards
        case 9:
            return void(rules.m_bonus += number);
        case 10:
            return void(rules.m_bonus += by);
        case 40:
            return void(rules.m_bonus += by * int(rules.m_forgone.size()));
        case 11:
            return void(rules.m_bonusPlays += by);
        case 12:
            return void(rules.m_bonusDiscards += by);
        // Functions 13 and 14 replace the bout's own allowance, while 11 and 12 add to a separate
        // bonus, so neither pair undoes the other.
        case 13:
            return void(rules.m_boutDiscards = u8(by));
        case 14:
            return void(rules.m_boutPlays = u8(by));

        // ---- the bout's rules
        case 28:
            return rules.m_formation.SetRunLength(u8(by));
        case 35:
            return rules.m_formation.SetStraightGap(u8(by));
        case Rule_AllFaces:
        case Rule_SuitPairs:
        case Rule_AllScore:
        case Rule_Chance:
            return rules.m_rules.Add(effect.function, 1);
        case Rule_Count:
            return rules.m_rules.Add(effect.function, by);
        case Rule_DeadSuits:
            // Suit 3 sets bit 2; the bits of earlier effects stay.
            if (by >= 1 && by <= 4) rules.m_rules.SetBit(effect.function, by - 1);
            return;
        default:
            return;
    }
}

// Draws another variant of the card's condition; the card's number tells which.
void PokerHeroAgent::_redraw(int index) {
    if (!m_card || size_t(index) >= m_card->conditions.size()) return;
    T_Poker_CardCondition& condition = m_card->conditions[size_t(index)];
    const int variants = m_rules.m_conditions.Count(condition.condition);
    if (!variants) return;
    // Variants count from 1, and the same one can come up again. `condition` refers to the entry
    // that is changed here, so the next line reads the new parameters.
    m_card->SetCondition(size_t(index), u16(1 + m_rules.m_random.randGet(variants)), m_rules.m_conditions);
    m_card->baseValue = condition.parameters.parameters[0];
}
