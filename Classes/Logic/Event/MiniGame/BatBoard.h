#pragma once
#include <set>

#include "Classes/Net/NetCenter/MiniGameRecords.h"

// The cards of the bats' perch: a board of layers, the perch where three equal cards vanish, and three columns beside
// it. The server decides every move; this class follows.
class BatBoard {
  public:
    struct Card {
        MsgSheepCardInfo info{};
        std::set<int> covers, coveredBy;  // other cards, by their keys
        bool IsFree() const { return coveredBy.empty(); }
        bool IsInPile() const { return info.x >= 81; }  // piles lie beside the board and show only the top card
    };

    void Deal(const std::vector<MsgSheepCardInfo>& cards);
    void PutAside(const MSG_RESP_AC_TAG_SHEEP_INFO& record);  // sets the perch and the columns, as the server has them
    void Stir(const std::vector<MsgSheepCardInfo>& cards);    // the same places get cards of other kinds
    void Clear() { *this = {}; }

    const std::map<int, Card>& GetCards() const { return m_cards; }
    const std::vector<u8>& GetPerch() const { return m_perch; }
    const std::vector<u8>& GetColumn(size_t column) const { return m_columns[column]; }
    int PlaceInPile(const MsgSheepCardInfo& card) const;  // how many cards lie below this one in its place
    bool IsEmpty() const;                                 // true: no cards are left anywhere

    // ---- moves. A returned number is the place on the perch.
    std::optional<size_t> Take(int key, size_t room);
    std::optional<size_t> TakeBack(size_t column, size_t room);
    std::optional<size_t> RemoveThree();  // the place of the first of three equal cards that have vanished
    void MoveAside();                     // moves up to three cards from the perch, one into each column

  private:
    std::optional<size_t> _land(u8 kind, size_t room);
    void _cover(Card& card);

    std::map<int, Card> m_cards;
    std::vector<u8> m_perch;
    std::array<std::vector<u8>, 3> m_columns;
};
