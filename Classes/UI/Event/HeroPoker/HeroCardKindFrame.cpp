/*
 * Shows the deck, the poker hands and the hero cards on three tabs. _tabClick draws what is
 * already known and then asks the server for hero cards, or for the deck if none is held; the
 * answer arrives as MiniGameChanged, and _hear draws again without moving the hands or heroes
 * list. An upgrade shuts out further ones through m_isRaising until such news comes, and leaves
 * the old level in m_upgraded, by which _fillHand knows that it has to play the effect.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"
#include "uitoolkit/D_Canvas.h"

// One int holds either kind: 300 is suit 3, 3 is point 3, and 0 means no filter. Points end at 13,
// so the two can't meet.
constexpr int Suit = 100;  // filters: a suit by this number, or a point

static const T_MiniGame_HeroCard& table() { return StaticDB::GetMiniGameHeroCardInfo(); }
static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }

void HeroCardKindFrame::_initUI() {
    _bindTabClick("#CanvasTabs", &HeroCardKindFrame::_tabClick);
    Click("#ALL", [this] { _filterBy(0); });
    m_filters.Bind(this, "#List_Top", &HeroCardKindFrame::_fillFilter);
    m_deck.Bind(this, "#List_1", &HeroCardKindFrame::_fillCard);
    m_deck.OnClick(this, [](HeroCardKindFrame*, const DeckCard& card) {
        HeroCardInfoFrame::m_pThis->Show(card.info->ID, Card_Common);
    });
    m_hands.Bind(this, "#List_2", &HeroCardKindFrame::_fillHand);
    m_heroes.Bind(this, "#List_3", &HeroCardKindFrame::_fillHero);
    m_heroes.OnClick(this,
                     [](HeroCardKindFrame*, HeroCard card) { HeroCardInfoFrame::m_pThis->Show(card->ID, Card_Hero); });
}

void HeroCardKindFrame::_initData() {
    Listen(MiniGameChanged, [this](E_ACTIVITY_TYPEID activity) {
        if (activity == Activity_HeroCards) _hear();
    });
    // An upgrade left over from an earlier showing must neither block the buttons nor play its
    // effect now.
    m_upgraded.clear();
    m_isRaising = false;
}

void HeroCardKindFrame::Show(E_Tab tab) {
    Show(true);
    // Goes through a tab click, so that opening on a tab and tapping it take the same path.
    if (IsShow()) _triggerTabClick(FormatText("#CanvasTabs.Tab%d", {int(tab)}));
}

void HeroCardKindFrame::_tabClick(D_Control* tab) {
    m_tab = tab->getTag();
    m_filter = 0;
    _refresh(false);
    // Hero cards are asked for on each visit, the deck only while its library is empty.
    if (m_tab == Tab_Heroes) RequestMiniGameHeroCardInfo();
    if (m_tab == Tab_Deck && player().GetHeroPokerGame().Library().empty()) RequestMiniGameHeroCardDeckInfo();
}

void HeroCardKindFrame::_hear() {
    // Cleared before the test, so it happens even if the window is hidden. Any news of this
    // activity does it, not just the answer to an upgrade.
    m_isRaising = false;
    if (IsShow()) _refresh(true);
}

void HeroCardKindFrame::_refresh(bool keepOffset) {
    Visible({{"#M_1", m_tab == Tab_Deck}, {"#M_2", m_tab == Tab_Hands}, {"#M_3", m_tab == Tab_Heroes}});
    if (m_tab == Tab_Deck) return _refreshDeck();
    if (m_tab == Tab_Hands) {
        std::vector<Hand> hands;  // the best hands have the lowest numbers
        // Inserting at the front turns the table's order round: 1, 2, 3 is listed as 3, 2, 1.
        for (const auto& [id, hand] : table().patterns) hands.insert(hands.begin(), &hand);
        return m_hands.BindItemDatas(hands, keepOffset);
    }
    std::vector<HeroCard> heroes;
    for (const auto& [id, card] : table().heroCards) heroes.push_back(&card);
    m_heroes.BindItemDatas(heroes, keepOffset);
}

// ---- the deck

void HeroCardKindFrame::_refreshDeck() {
    constexpr int Suits = 4, Points = 13;
    std::vector<int> filters;
    for (int suit = 1; suit <= Suits; ++suit) filters.push_back(suit * Suit);
    for (int point = 1; point <= Points; ++point) filters.push_back(point);
    m_filters.BindItemDatas(filters, true);
    Visible({{"#ALL.S", !m_filter}, {"#ALL.N", m_filter != 0}});

    std::vector<DeckCard> cards;
    for (const HeroPokerLibraryCard& card : player().GetHeroPokerGame().Library()) {
        const auto* info = Find(table().commonCards, card.kind);
        // A card of suit 2 and point 5 passes with filter 0, 5 or 200.
        if (info && (!m_filter || info->CardPoint == m_filter || info->CardSuit * Suit == m_filter))
            cards.push_back({info, card.pile == Pile_Draw});
    }
    // Being stable, the sort leaves cards with the same ID in the order of the library.
    std::ranges::stable_sort(cards, {}, [](const DeckCard& card) { return card.info->ID; });
    m_deck.BindItemDatas(cards);
}

void HeroCardKindFrame::_filterBy(int filter) {
    m_filter = filter;
    // This binds the filter buttons again as well, which moves the mark to the chosen one.
    _refreshDeck();
}

void HeroCardKindFrame::_fillFilter(D_Canvas& button, int filter) {
    button.Visible({{"N", true}, {"S", filter == m_filter}});
    filter < Suit ? button.Image("N", "ui/res/HeroCard/N_%d.png", filter)
                  : button.Image("N", "ui/res/HeroCard/T_%d.png", filter / Suit);
    button.OnClick([this, filter](D_Control*) { _filterBy(filter); });
}

void HeroCardKindFrame::_fillCard(D_Canvas& cell, const DeckCard& card) {
    cell.Get<D_HeroCardItem>("Card")->SetData_Num(card.info);
    // Cards outside the draw pile stay in the list, but grey.
    cell.Grey("Card", !card.isInDeck);
}

// ---- the hands

void HeroCardKindFrame::_fillHand(D_Canvas& cell, Hand hand) {
    constexpr int Raised = 805;
    const MsgHeroPokerPatternLevel reached = player().GetHeroPokerLevelInfo(hand->ID);
    const auto* level = Nth(hand->levels, reached.level);
    if (!level) return;
    // Levels count from 1, so with five levels, level 5 is the last and can't be raised.
    const bool isHighest = reached.level == hand->levels.size();
    const int coins = player().GetHeroCardInfo().stock.coins;
    cell.TextId("Name", hand->NameText);
    cell.Image("T", "ui/res/HeroCard/p_%d.png", hand->CardImg);
    cell.Text("Lvl", "Lv%d", reached.level);
    cell.Text("N", "%d", reached.played);
    cell.Text("N_1", "%d", level->TypeMults);
    cell.Text("N_2", "%d", level->TypeChips);
    cell.Visible({{"Btn.B", !isHighest}, {"Btn.L", isHighest}});
    // The price of the next step stands with the present level, not with the one it leads to.
    cell.Price("Btn.B.Num", level->UpgradeCost, coins);
    cell.Enable("Btn", !isHighest && coins >= level->UpgradeCost);
    cell.Click("Btn", [this, hand](D_Control*) { _upgrade(hand); });
    cell.Click("Info",
               [hand](D_Control*) { AlertSimpleDescFrame::m_pThis->Show(Phrase::GoodToKnow, hand->DescriptionText); });
    const auto before = m_upgraded.find(hand->ID);
    // If level 2 was noted and news still say 2, the note stays for later news. At 3 it is erased,
    // so the effect plays once and not at each later filling.
    if (before == m_upgraded.end() || before->second >= reached.level) return;
    m_upgraded.erase(before);
    cell.PlayUIEffect(Raised);
}

void HeroCardKindFrame::_upgrade(Hand hand) {
    // The exchange tests and sets in one step: a second tap before the next news sends nothing.
    if (std::exchange(m_isRaising, true)) return;
    // The level is noted before the request goes out, as the one to compare with when news arrive.
    m_upgraded[hand->ID] = player().GetHeroPokerLevelInfo(hand->ID).level;
    RequestMiniGameHeroCardUpgrade(hand->ID);
}

// ---- hero cards

void HeroCardKindFrame::_fillHero(D_Canvas& cell, HeroCard card) {
    const auto owned = player().GetHeroPokerInfo().heroes();
    bool isOwned = false;
    // The card stays grey unless its id is found among the player's heroes.
    for (u8 id : owned) isOwned |= id == card->ID;
    cell.Image("Img", "ui/res/HeroCard/HeroCard/%d.png", card->CardImg);
    cell.Grey("Img", !isOwned);
}
