/*
 * Links covering and covered cards once at the deal, then loosens the links as cards are taken.
 * Taken cards land on the perch next to their own kind, which gives RemoveThree the neighbours it
 * looks for. A move that can't be made returns nothing and leaves everything as it was.
 */
#include "Classes/Logic/Event/MiniGame/BatBoard.h"

#include "Classes/DBC/Find.h"

static std::vector<u8> untilZero(std::span<const u8> kinds) { return {kinds.begin(), std::ranges::find(kinds, u8(0))}; }

void BatBoard::Deal(const std::vector<MsgSheepCardInfo>& cards) {
    m_cards.clear();
    for (const MsgSheepCardInfo& info : cards) m_cards[info.Key()].info = info;
    // Starts after all cards are stored, since the search looks them up by key.
    for (auto& [key, card] : m_cards) _cover(card);
}

// Looks down through the layers, straight and then to the four corners. Cards below a found card are covered by that
// card, so the search ends there.
void BatBoard::_cover(Card& card) {
    const auto link = [&](int layer, int x, int y) {
        // Places outside 0 to 99 are rejected before the casts, which would turn -1 into 255.
        Card* lower = x < 0 || x > 99 || y < 0 || y > 99
                          ? nullptr
                          : Find(m_cards, MsgSheepCardInfo{0, u8(layer), u8(x), u8(y)}.Key());
        if (!lower) return false;
        card.covers.insert(lower->info.Key());
        lower->coveredBy.insert(card.info.Key());
        return true;
    };
    std::vector<std::pair<int, int>> corners = {{-1, -1}, {1, -1}, {-1, 1}, {1, 1}};
    const int x = card.info.x, y = card.info.y;
    // A hit at a corner ends the search for that corner, while one straight below ends it all. If
    // a card on layer 3 has one corner hit on layer 2, three corners are left for layer 1.
    for (int layer = card.info.layer - 1; layer >= 1 && !corners.empty(); --layer) {
        if (link(layer, x, y)) return;
        std::erase_if(corners, [&](const auto& corner) { return link(layer, x + corner.first, y + corner.second); });
    }
}

void BatBoard::PutAside(const MSG_RESP_AC_TAG_SHEEP_INFO& record) {
    m_perch = untilZero(record.slotCards);
    for (size_t i = 0; i < m_columns.size(); ++i) m_columns[i] = untilZero(record.outCards[i]);
}

void BatBoard::Stir(const std::vector<MsgSheepCardInfo>& cards) {
    // Places and links stay as they are, and unknown keys are passed over.
    for (const MsgSheepCardInfo& info : cards)
        if (Card* card = Find(m_cards, info.Key())) card->info.kind = info.kind;
}

int BatBoard::PlaceInPile(const MsgSheepCardInfo& card) const {
    int below = 0;
    for (MsgSheepCardInfo lower = card; lower.layer > 1;) {
        --lower.layer;
        // Gaps don't count: from layer 4, cards on layers 3 and 1 give 2.
        below += m_cards.contains(lower.Key());
    }
    return below;
}

bool BatBoard::IsEmpty() const {
    return m_cards.empty() && m_perch.empty() && std::ranges::all_of(m_columns, &std::vector<u8>::empty);
}

// ---- moves

// Puts the card after the cards of its kind, or else at the end.
std::optional<size_t> BatBoard::_land(u8 kind, size_t room) {
    auto place = std::ranges::find(m_perch, kind);
    while (place != m_perch.end() && *place == kind) ++place;
    if (m_perch.size() >= room) return std::nullopt;
    // On a perch of 2, 2, 5 another 2 lands at index 2, and a 7 at index 3. The index is taken
    // first because the insertion invalidates the iterator.
    const auto index = place - m_perch.begin();
    m_perch.insert(place, kind);
    return size_t(index);
}

std::optional<size_t> BatBoard::Take(int key, size_t room) {
    const auto card = m_cards.find(key);
    if (card == m_cards.end()) return std::nullopt;
    const auto place = _land(card->second.info.kind, room);
    if (!place) return std::nullopt;
    for (int lower : card->second.covers)
        if (Card* freed = Find(m_cards, lower)) freed->coveredBy.erase(key);
    m_cards.erase(card);
    return place;
}

std::optional<size_t> BatBoard::TakeBack(size_t column, size_t room) {
    if (column >= m_columns.size() || m_columns[column].empty()) return std::nullopt;
    const auto place = _land(m_columns[column].back(), room);
    if (place) m_columns[column].pop_back();
    return place;
}

std::optional<size_t> BatBoard::RemoveThree() {
    // One call removes one trio: 4, 7, 7, 7 returns 1 and leaves the 4.
    for (size_t i = 0; i + 2 < m_perch.size(); ++i) {
        if (!m_perch[i] || m_perch[i] != m_perch[i + 1] || m_perch[i] != m_perch[i + 2]) continue;
        m_perch.erase(m_perch.begin() + i64(i), m_perch.begin() + i64(i) + 3);
        return i;
    }
    return std::nullopt;
}

void BatBoard::MoveAside() {
    for (std::vector<u8>& column : m_columns) {
        if (m_perch.empty()) return;
        // A perch of 2, 2, 5, 6 gives 2, 2 and 5 to the columns and keeps the 6.
        column.push_back(m_perch.front());
        m_perch.erase(m_perch.begin());
    }
}
