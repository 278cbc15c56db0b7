/*
 * Describes one card and lets the player leaf through, move or sell the cards of his own row. Show
 * and ShowOwned set the card, its kind and its place before _open draws them; place -1 hides the
 * buttons that belong to the row. Moves and sales are sent by place, so both ask _placeOfCard
 * where the card lies now, and both are refused on the day of rest.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Event/HeroPoker/CardsRest.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"

static const T_MiniGame_HeroCard& table() { return StaticDB::GetMiniGameHeroCardInfo(); }
static std::vector<u8> owned() { return HeroCardPlayFrame::m_pThis->GetHeroCards(); }

void HeroCardInfoFrame::_initUI() {
    Click("#BtnOk", [this] { Close(false); });
    Click("#BtnLast", [this] { _turnTo(m_place - 1); });
    Click("#BtnNext", [this] { _turnTo(m_place + 1); });
    Click("#BtnLeft", [this] { _move(-1); });
    Click("#BtnRight", [this] { _move(1); });
    Click("#BtnSell", &HeroCardInfoFrame::_sell);
    HideLeftovers({"#BtnUse"});
}

void HeroCardInfoFrame::Show(u8 card, E_HeroCardKind kind) {
    m_card = card;
    m_kind = kind;
    m_place = -1;
    _open();
}

void HeroCardInfoFrame::ShowOwned(int place) {
    if (place < 0 || place >= int(owned().size())) return;
    m_kind = Card_Hero;
    m_place = place;
    m_card = owned()[size_t(place)];
    _open();
}

void HeroCardInfoFrame::_open() {
    Show(true);
    SetTitleId(Phrase::WhatItIs);
    _refresh();
}

void HeroCardInfoFrame::_refresh() {
    constexpr const char *Box = "CanvasMain.I_1", *About = "#LabelDes";
    Get<D_HeroCardItem>("#Card")->SetCardId(m_card, m_kind);
    _refreshBtn();
    // The same number is looked up in both tables, and m_kind decides which result counts.
    const auto* common = Find(table().commonCards, m_card);
    const auto* hero = Find(table().heroCards, m_card);
    if (m_kind == Card_Hero && hero) {
        Image(Box, Tool_GetIconBoxBKG(hero->Rare));
        TextId("#LabelName", hero->NameText);
        ScrollText(About, Describe(m_card, m_kind));
        Text("#BtnSell.LabelPrice", "%d", hero->Cost);
    } else if (m_kind != Card_Hero && common) {
        Image(Box, Tool_GetIconBoxBKG(1));
        TextId("#LabelName", common->NameText);
        ScrollText(About, Describe(m_card, m_kind));
    }
}

// Describes a hero card with its present number if it lies in the player's row, otherwise with its first number.
std::string HeroCardInfoFrame::Describe(u8 card, E_HeroCardKind kind) {
    enum { Whole = 1, Hundredths };
    constexpr int WishedPoint = 36;
    constexpr std::pair<int, const char*> Faces[] = {{1, "A"}, {11, "J"}, {12, "Q"}, {13, "K"}};
    if (kind != Card_Hero) {
        const auto* common = Find(table().commonCards, card);
        return common ? GetTextInfo(common->DescriptionText) : "";
    }
    const auto* hero = Find(table().heroCards, card);
    if (!hero) return "";
    int number = hero->BaseValue;
    for (const HeroPokerHeroCard& held : Player_MiniGame::m_pThis->GetHeroPokerGame().Heroes())
        if (held.id == card) number = held.number;
    const std::string format = GetTextInfo(hero->DescriptionText);
    if (card == WishedPoint) {
        // This card's number is the point of a playing card: 12 is written as Q, while 7 stays 7.
        const auto* face = std::ranges::find(Faces, number, &std::pair<int, const char*>::first);
        return FormatText(format, {face == std::end(Faces) ? std::to_string(number) : face->second});
    }
    // The number is kept in hundredths. 250 becomes 2 here, by integer division, and 2.5 in the
    // next case.
    if (hero->ParamType == Whole) return FormatText(format, {number / 100});
    if (hero->ParamType == Hundredths) return FormatText(format, {number / 100.0});
    return FormatText(format, {});
}

// ---- cards of the player's row

void HeroCardInfoFrame::_refreshBtn() {
    // With m_place at -1, hasNext is true as soon as the row holds any card, so #BtnNext needs
    // isOwned as well.
    const bool isOwned = m_place >= 0, hasNext = m_place + 1 < int(owned().size());
    Visible({{"#BtnOk", !isOwned},
             {"#BtnSell", isOwned},
             {"#BtnLeft", isOwned},
             {"#BtnRight", isOwned},
             {"#BtnLast", m_place > 0},
             {"#BtnNext", isOwned && hasNext}});
    Enable("#BtnLeft", m_place > 0);
    Enable("#BtnRight", hasNext);
}

void HeroCardInfoFrame::_turnTo(int place) {
    if (place < 0 || place >= int(owned().size())) return;
    m_place = place;
    m_card = owned()[size_t(place)];
    _refresh();
}

// m_place, unless the server has refused to move the card there. The player may own two of a kind.
int HeroCardInfoFrame::_placeOfCard() const {
    const auto row = owned();
    // The cast turns -1 into a huge number, so one comparison covers both ends. The remembered
    // place is tried first because a plain search would always find the first of two equal cards.
    if (size_t(m_place) < row.size() && row[size_t(m_place)] == m_card) return m_place;
    // A card that is no longer in the row gives the row's size, one past the last place.
    return int(std::ranges::find(row, m_card) - row.begin());
}

void HeroCardInfoFrame::_move(int by) {
    const int place = _placeOfCard(), next = place + by;
    // Testing the larger of the two also stops a card that has gone. In a row of five its place is
    // 5, and a step left would give 4, which alone would look valid.
    if (DoCardsRest() || next < 0 || std::max(place, next) >= int(owned().size())) return;
    HeroCardPlayFrame::m_pThis->Lock();  // for all but further moves
    NC::Notify(HeroCardMoved, place, by);
    // Follows the move at once, without waiting for the server; _placeOfCard makes up for a
    // refusal later.
    m_place = next;
    _refreshBtn();
}

void HeroCardInfoFrame::_sell() {
    // The day of rest is tested first, so that a refused sale does not take the lock.
    if (DoCardsRest() || !HeroCardPlayFrame::m_pThis->Lock()) return;
    MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS request{};
    request.isSale = 1;
    request.sold = u8(_placeOfCard());
    RequestMiniGameHeroCardAdjustPos(request);
    Close(false);
}
