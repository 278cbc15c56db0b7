/*
 * Drives the rules from the game message and the static tables. A game loads library and hero
 * cards, a bout loads hand, piles and counts, and later changes are worked out by comparing the
 * present message with the previous one. Both messages must therefore be in place before
 * BuyHeroCard or Move is called.
 */
#include "Classes/Logic/Event/HeroPoker/PokerInterface.h"

#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"

static const MsgHeroPokerGame& game() { return Player_MiniGame::m_pThis->GetHeroPokerGame(); }
static const MsgHeroPokerGame& before() { return Player_MiniGame::m_pThis->GetOldHeroPokerGame(); }
static const T_MiniGame_HeroCard& table() { return StaticDB::GetMiniGameHeroCardInfo(); }

// PokerBalatro keeps a reference to these conditions, so they have to outlive this object.
PokerInterface::PokerInterface() : PokerBalatro(StaticDB::GetHeroCardConditions()) {}

static Poker_HeroCard heroCard(const HeroPokerHeroCard& entry) {
    const PokerCardCondition& conditions = StaticDB::GetHeroCardConditions();
    const T_MiniGame_HeroCardElement* info = Find(table().heroCards, entry.id);
    if (!info) return {};
    Poker_HeroCard card{.id = entry.id, .baseValue = i16(info->BaseValue)};
    for (const T_MiniGame_HeroCardElementSkill& skill : info->skills)
        card.PushCardCondition({skill.Timing, skill.Condition1, u16(skill.CondValue1),
                                conditions.GetCardCondition(skill.Condition1, skill.CondValue1)},
                               {u16(skill.CondValue2), skill.Condition2, u8(skill.Effect), skill.EffectValue});
    // Skills with the same timing, condition and value share an entry, so these values count
    // entries, not skills. A 0 keeps the table's variant.
    for (size_t i = 0; i < std::min<size_t>(entry.valueCount, std::size(entry.values)); ++i)
        card.SetCondition(i, u16(entry.values[i]), conditions);
    return card;
}

// ---- a game

void PokerInterface::StartGame(u32 seed) {
    // A seed of 0 leaves the present one in force.
    if (seed) SetRandomSeed(seed);
    GameStart();
    LoadLibrary();
    LoadHeroCards();
}

void PokerInterface::LoadLibrary() {
    constexpr u8 King = 13;
    ClsPokerLibrary();
    // Kinds missing from the table are left out. Points above the king, such as 14, become the
    // ace's 1.
    for (const HeroPokerLibraryCard& card : game().Library())
        if (const T_MiniGame_HeroCardCommon* info = Find(table().commonCards, card.kind))
            SetPokerLibrary(
                {card.id, info->CardPoint > King ? u8(Poker_PokerCard::Ace) : info->CardPoint, info->CardSuit});
}

void PokerInterface::LoadHeroCards() {
    ClsHeroCard();
    for (const HeroPokerHeroCard& entry : game().Heroes()) SetHeroCard(heroCard(entry));
}

void PokerInterface::LoadCash() { SetCash(game().cash); }

void PokerInterface::BuyHeroCard() {
    // Only ids that the previous message didn't have are bought.
    for (const HeroPokerHeroCard& entry : game().Heroes())
        if (!std::ranges::count(before().Heroes(), entry.id, &HeroPokerHeroCard::id))
            PokerBalatro::BuyHeroCard(heroCard(entry));
}

// ---- a bout

static std::vector<u8> pile(E_HeroPokerPile pile) {
    std::vector<u8> ids;
    for (const HeroPokerLibraryCard& card : game().Library())
        if (card.pile == pile) ids.push_back(card.id);
    return ids;
}

void PokerInterface::StartBout() {
    const HeroPokerBlind* blind = game().CurrentBlind();
    const T_MiniGame_HeroCardLevel* level = blind ? Find(table().levels, blind->id) : nullptr;
    if (!level) return;
    if (const T_MiniGame_HeroCardBoss* boss = Find(table().bosses, blind->boss))
        SetBossEffect(boss->Effect, boss->EffectValue);
    SetBaseNum(table().CardNumLmt[0], game().basePlays, game().baseDiscards);
    BoutStart(blind->id, level->Health());
    // From here on the message fills in hand, piles and remaining moves, so a bout already under
    // way can be taken up again.
    std::vector<u8> hand;
    for (const HeroPokerHandCard& card : game().Hand()) hand.push_back(card.id);
    DealPokerCard(hand);
    SetForgoCardList(pile(Pile_Discarded));
    SetPlayCardList(pile(Pile_Played));
    SetGameInfo(game().plays, game().discards);
    LoadCash();
}

static bool isInHand(const MsgHeroPokerGame& game, u8 id) {
    return std::ranges::count(game.Hand(), id, &HeroPokerHandCard::id);
}

PokerIds PokerInterface::_gone() {
    PokerIds ids{};
    size_t count = 0;
    // The ids keep the order of the old hand, five at most; unused places stay 0, which ends the
    // list.
    for (const HeroPokerHandCard& card : before().Hand())
        if (!isInHand(game(), card.id) && count < ids.size()) ids[count++] = card.id;
    return ids;
}

void PokerInterface::Move(bool isDiscard) {
    // With old hand 4, 9, 12 and new hand 9, 20, 31, cards 4 and 12 leave, then 20 and 31 are
    // dealt. Dealing comes last so that the move is made without the new cards in hand.
    isDiscard ? ForgoPokerCard(_gone()) : void(PlayPokerCard_C(_gone()));
    std::vector<u8> dealt;
    for (const HeroPokerHandCard& card : game().Hand())
        if (!isInHand(before(), card.id)) dealt.push_back(card.id);
    DealPokerCard(dealt);
}
