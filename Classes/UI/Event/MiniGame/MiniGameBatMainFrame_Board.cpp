/*
 * Draws a board of cards with a perch and three columns, and plays the moves that change them.
 * m_board holds the state and changes first; the pictures follow it with flights and slides.
 * _playNext takes moves from m_moves while m_isBusy is false. A flight sets that flag, and its
 * landing callback clears it and calls _playNext again, so the queue goes on where it stopped.
 * Images are recycled: m_images has those on the board by card key, m_spare the unused ones,
 * m_flying the copies that travel above the board.
 */
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/PartAt.h"

using namespace engine;

constexpr const char* OnPerch = "CanvasMain.CanvasSlot.Image0";
constexpr float Slide = 0.05f;  // seconds in which a card on the perch moves by a place

static std::string picture(u8 kind, bool isCovered = false) {
    return FormatText(isCovered ? "ui/res/Bat/card_%d_g.png" : "ui/res/Bat/card_%d.png", {kind});
}

void MiniGameBatMainFrame::_clearBoard() {
    D_Control* body = Get("CanvasMain.CanvasBody");
    // Stopping the actions here and on the flying copies also drops their callbacks, which would
    // have cleared m_isBusy, so the flag is reset by hand further down.
    body->stopAllActions();
    body->setRotation(0);
    for (D_Image* copy : m_flying) {
        copy->stopAllActions();
        copy->setVisible(false);
    }
    for (const auto& [key, image] : m_images) {
        image->stopAllActions();
        image->setVisible(false);
        m_spare.push_back(image);
    }
    m_images.clear();
    // The board is emptied before _showPerch and _showColumns run, because both draw what m_board
    // holds.
    m_board.Clear();
    m_moves.clear();
    m_taps.clear();
    m_isBusy = m_isStirring = false;
    _showPerch();
    _showColumns();
    _showCleared(false);
}

void MiniGameBatMainFrame::_deal() {
    _clearBoard();
    m_board.Deal(Player_MiniGame::m_pThis->GetBatCards());
    m_board.PutAside(Player_MiniGame::m_pThis->GetBatInfo());
    for (const auto& [key, card] : m_board.GetCards()) _placeCard(card);
    const int level = Player_MiniGame::m_pThis->GetBatCurLevel();
    TextId("CanvasMain.Label", 165017, level);
    _showPerch();
    _showColumns();
    _checkGameOver();
    Visible("#ButtonSweep", level > StaticDB::GetMiniGameBatInfo().UnlockSweep && !m_board.IsEmpty());
}

// ---- where cards lie: a board of 12 by 7, in half cards

struct PileLook {
    int upTo, column, row, gap;  // gap: to the side; 0: upwards
};
// Must stay sorted by upTo, because the first entry that reaches the card's x is taken: x 84 and
// 85 find column 1, row 9, while x 86 finds column 2, row 10.
constexpr PileLook Piles[] = {{83, 0, 10, 0},    {85, 1, 9, 0},   {87, 2, 10, 0}, {89, 5, 12, 14},
                              {91, 17, 12, -14}, {93, 20, 10, 0}, {95, 21, 9, 0}, {97, 22, 10, 0}};

static Point positionOf(const BatBoard& board, const BatBoard::Card& card, Size body, Size print, float scale) {
    const Size unit{body.width / 12, body.height / 7};
    const auto* pile = std::ranges::find_if(Piles, [&](const PileLook& one) { return card.info.x <= one.upTo; });
    int column = card.info.x, row = card.info.y;
    Point shift;
    if (card.IsInPile()) {
        // The place in the pile moves a card by 14 times scale. At scale 1, place 2 lies 28 to the
        // right in the pile up to 89, 28 to the left in the one up to 91, and 28 higher where the
        // gap is 0. An x above 97 has no entry and keeps the card's own column and row.
        const float below = float(board.PlaceInPile(card.info)) * scale;
        const int gap = pile == std::end(Piles) ? 0 : pile->gap;
        shift = gap ? Point(below * float(gap), 0) : Point(0, below * 14);
        if (pile != std::end(Piles)) column = pile->column, row = pile->row;
    }
    // The print is centred across its place. In a body 1200 wide a place is 100 wide, so column 5
    // begins at 250 and a print 120 wide starts at 240.
    const float x = float(column) * unit.width / 2 - (print.width - unit.width) / 2 + shift.x;
    const float down = float(row) * unit.height / 2 - (print.height - unit.height) / 2 - shift.y;
    const float y = body.height - down - unit.height;
    // Prints at the edge are pushed back into the body. std::clamp needs bounds in order, so a
    // print must not be larger than the body.
    return {std::clamp(x, 0.0f, body.width - print.width), std::clamp(y, 0.0f, body.height - print.height)};
}

static D_Image* cardLike(const D_Control* other) { return autorelease(new D_Image(other->_width(), other->_height())); }

Point MiniGameBatMainFrame::_homeOf(const BatBoard::Card& card) {
    return positionOf(m_board, card, Get("CanvasMain.CanvasBody")->getContentSize(),
                      Get("CanvasMain.CanvasCard")->getContentSize(), GetFixedSize(100) / 100);
}

void MiniGameBatMainFrame::_placeCard(const BatBoard::Card& card) {
    constexpr int AboveAll = 1'000'000;  // above all other cards
    auto* body = Get<D_Canvas>("CanvasMain.CanvasBody");
    D_Image* image = nullptr;
    if (m_spare.empty()) {
        image = cardLike(Get(OnPerch));
        body->Append(image, FormatText("Image%d", {body->GetControls().size()}));
    } else {
        image = m_spare.back();
        m_spare.pop_back();
    }
    const int key = card.info.Key();
    m_images[key] = image;
    image->stopAllActions();
    image->setVisible(true);
    image->SetZoomEnable(false);
    image->setPosition(_homeOf(card));
    // A spare image still has the z order and the click handler of the card it showed last, so
    // both are set anew.
    image->setZ(key + (card.IsInPile() ? AboveAll : 0));
    image->OnClick([this, key](D_Control*) { _tapCard(key); });
    _showCard(card);
}

// Cards under others are dim, and cards in a pile stay hidden.
void MiniGameBatMainFrame::_showCard(const BatBoard::Card& card) {
    D_Image* image = m_images[card.info.Key()];
    // For kind 7, a free card shows card_7.png and a covered one on the board card_7_g.png. A
    // covered one in a pile shows card_0_g.png, which does not give its kind away.
    const bool isHidden = !card.IsFree() && card.IsInPile();
    image->SetImage(picture(isHidden ? 0 : card.info.kind, !card.IsFree()));
    image->SetTouchEnable(card.IsFree());
}

// The cards fly apart in two steps while the board turns, and come back with other kinds.
void MiniGameBatMainFrame::_stir() {
    constexpr float Turning = 1.5f, Back = 0.2f, Farther = 1.4f;
    auto* body = Get<D_Canvas>("CanvasMain.CanvasBody");
    const Point middle(float(body->_width() / 2), float(body->_height() / 2));
    const float radius = float(body->_height()) / 2 - GetFixedSize(120);
    // At most 13 spots lie on the circle, and the cards go round them in turn: with 30 cards, the
    // 1st, 14th and 27th share a spot and differ just by their random shift.
    const size_t places = std::clamp<size_t>(m_images.size(), 2, 13);
    size_t place = 0;
    m_isBusy = true;
    m_isStirring = false;
    // Waiting taps were meant for the kinds that the cards are about to lose.
    m_taps.clear();
    m_board.Stir(Player_MiniGame::m_pThis->GetBatCards());  // cards taken meanwhile have their new kinds
    for (const auto& [key, card] : m_board.GetCards()) {
        D_Image* image = m_images[key];
        const float angle = float(place++ % places) * 2 * float(M_PI) / float(places);
        const Point away = Point(std::cos(angle), std::sin(angle)) * radius;
        const Point shift(float(randomBetweenInt(20, -20) - image->_width() / 2),
                          float(randomBetweenInt(20, -20) - image->_height() / 2));
        image->stopAllActions();  // the cards may still be flying from the last time
        // The way out takes 0.3 + 0.2 + 1 = 1.5 seconds, the same as Turning, so the pictures
        // change when the cards are farthest out, before the last 0.2 seconds home. Whoever
        // changes one of these times must change Turning as well.
        image->runAction(
            act::sequence({act::moveTo(0.3f, middle + away + shift), act::delay(0.2f),
                           act::moveTo(1, middle + (away + shift) * Farther), act::moveTo(Back, _homeOf(card))}));
    }
    body->stopAllActions();
    // A turn that was cut short would otherwise leave the body at an angle.
    body->setRotation(0);
    body->runAction(act::rotateBy(1.6f, 720));
    body->runAction(act::sequence({act::delay(Turning), act::call([this] {
                                       for (const auto& [key, card] : m_board.GetCards()) _showCard(card);
                                       m_isBusy = false;
                                       _playNext();
                                   })}));
}

// ---- moves that the server has confirmed, one after the other

void MiniGameBatMainFrame::_playNext() {
    // A move that starts no flight leaves m_isBusy false, and the next one follows at once. A
    // flight ends the loop until it lands.
    while (!m_isBusy && !m_moves.empty()) {
        const auto [operation, value] = m_moves.front();
        m_moves.pop_front();
        _play(operation, value);
    }
    if (m_isBusy) return;
    std::erase_if(m_taps, [this](int key) { return !m_board.GetCards().contains(key); });  // the second of two taps
    // Taps wait until no confirmed move is left, and one is handed on per call.
    if (!m_taps.empty()) {
        const int key = m_taps.front();
        m_taps.pop_front();
        _tapCard(key);
    }
    _checkGameOver();
}

void MiniGameBatMainFrame::_play(u8 operation, u32 value) {
    if (operation == Bat_MoveOut) return _moveAside();
    if (operation == Bat_TakeBack) {
        // Columns count from 1 here. A value of 0 wraps round to a huge number and is turned away
        // by the check below, just like 4.
        const size_t column = value - 1;
        if (column >= 3 || m_board.GetColumn(column).empty()) return;
        const u8 kind = m_board.GetColumn(column).back();
        if (const auto place = m_board.TakeBack(column, _room()))
            _flyToPerch(*Get(FormatText("CanvasMain.CanvasOut.Image%d", {value})), kind, *place, 0.08f);
        return _showColumns();
    }
    const auto card = m_board.GetCards().find(int(value));
    if (operation != Bat_Pick || card == m_board.GetCards().end()) return;
    // Copied before Take, since the kind and the covered cards are still needed once the card has
    // left the board.
    const BatBoard::Card taken = card->second;
    const auto place = m_board.Take(int(value), _room());
    if (!place) return;
    D_Image* image = m_images[int(value)];
    m_images.erase(int(value));
    // Though already among the spares, the image still marks where the flight begins. _fly takes
    // its copies from m_flying, so the image is not reused before it is hidden below.
    m_spare.push_back(image);
    _flyToPerch(*image, taken.info.kind, *place, 0.15f);
    image->setVisible(false);
    // Cards that lay under the taken one may be free now and are drawn again; those already gone
    // from the board are skipped.
    for (int lower : taken.covers)
        if (const auto freed = m_board.GetCards().find(lower); freed != m_board.GetCards().end())
            _showCard(freed->second);
}

void MiniGameBatMainFrame::_flyToPerch(D_Control& from, u8 kind, size_t place, float seconds) {
    // The board already has the new card at its place. If it lands at place 1 of a perch that had
    // three cards, the images at 2 and 3 start at 1 and 2, wait 0.15 - 0.05 = 0.1 seconds, and
    // slide right just in time for the landing. The target is hidden afterwards, because
    // _showPerch makes it visible.
    _showPerch(place + 1, -1, seconds - Slide);
    D_Control* target = Get(FormatText("CanvasMain.CanvasSlot.Image%d", {place}));
    target->setVisible(false);
    _fly(from, kind, *target, seconds, [this] { _landed(); });
}

void MiniGameBatMainFrame::_fly(D_Control& from, u8 kind, D_Control& to, float seconds, std::function<void()> landed) {
    auto* effects = Get<D_Canvas>("CanvasEffect");
    // An invisible copy counts as idle; a new one is made when none is.
    const auto idle = std::ranges::find_if(m_flying, [](const D_Image* copy) { return !copy->isVisible(); });
    D_Image* copy = idle == m_flying.end() ? nullptr : *idle;
    if (!copy) {
        copy = m_flying.emplace_back(cardLike(m_flying.empty() ? Get(OnPerch) : m_flying[0]));
        effects->Append(copy, FormatText("Image%d", {m_flying.size()}));
    }
    m_isBusy = true;
    copy->SetImage(picture(kind));
    copy->setVisible(true);
    copy->setPosition(effects->toNode(from.toWorld({})));
    // The copy is hidden before the callback runs, so a flight that the callback starts can use it
    // again. The callback must clear m_isBusy, or the queue stands still.
    copy->runAction(act::sequence({act::moveTo(seconds, effects->toNode(to.getParent()->toWorld(to.getPosition()))),
                                   act::hide(), act::call(landed)}));
}

void MiniGameBatMainFrame::_landed() {
    m_isBusy = false;
    constexpr int Vanishing = 785;
    const auto gone = m_board.RemoveThree();
    // Images from the first freed place on start three places to the right and close the gap after
    // 0.09 seconds.
    gone ? _showPerch(*gone, 3, 0.09f) : _showPerch();
    for (size_t place = gone.value_or(0); gone && place < *gone + 3; ++place)
        _playUIEffect(Vanishing, PartAt(Get<D_Canvas>("#CanvasSlotEffect"), place));
    _playNext();
}

void MiniGameBatMainFrame::_moveAside() {
    // A copy, because the flights need the old kinds while MoveAside changes the perch.
    const std::vector<u8> perch = m_board.GetPerch();
    const size_t count = std::min<size_t>(perch.size(), 3);
    // The flights start together and take equally long, so the last one alone ends the busy state.
    // With an empty perch no flight starts, m_isBusy stays false and _playNext simply goes on.
    for (size_t i = 0; i < count; ++i)
        _fly(*Get(FormatText("CanvasMain.CanvasSlot.Image%d", {i})), perch[i],
             *Get(FormatText("CanvasMain.CanvasOut.Image%d", {i + 1})), 0.08f, [this, isLast = i + 1 == count] {
                 if (!isLast) return;
                 m_isBusy = false;
                 _showColumns();
                 _playNext();
             });
    m_board.MoveAside();
    // Comes after the flights have read their starting points, since it moves the same images.
    // With five cards, the old places 3 and 4 become 0 and 1 and slide there from 3 and 4.
    _showPerch(0, int(count), 0.08f);
}

// ---- the perch and the counts beside it

void MiniGameBatMainFrame::_showPerch(size_t first, int from, float wait) {
    const std::vector<u8>& perch = m_board.GetPerch();
    for (size_t i = 0; i < m_places.size(); ++i) {
        auto* image = Get<D_Image>(FormatText("CanvasMain.CanvasSlot.Image%d", {i}));
        // A slide may still be running when the next move begins; it is cut short and the image
        // put in its final place first.
        image->stopAllActions();
        image->setPosition(m_places[i]);
        image->setVisible(i < perch.size());
        if (i >= perch.size()) continue;
        image->SetImage(picture(perch[i]));
        // A from of -1 wraps round in size_t and still gives i - 1. For i = 0 the result is huge,
        // so the check below leaves that image at its own place.
        const size_t start = i + size_t(from);
        if (!from || i < first || start >= m_places.size()) continue;
        image->setPosition(m_places[start]);
        image->runAction(act::sequence({act::delay(wait), act::moveTo(Slide, m_places[i])}));
    }
    Visible(Lock, _room() < m_places.size());
}

void MiniGameBatMainFrame::_showColumns() {
    for (size_t i = 0; i < 3; ++i) {
        const std::vector<u8>& column = m_board.GetColumn(i);
        const std::string image = FormatText("CanvasMain.CanvasOut.Image%d", {i + 1});
        Visible(image, !column.empty());
        if (!column.empty()) Image(image, picture(column.back()));
    }
}

void MiniGameBatMainFrame::_showCleared(bool isCleared) {
    Visible({{"CanvasMain.CanvasResult", isCleared}, {"CanvasMain.CanvasSlot", !isCleared}});
    for (const char* ground : {"CanvasMain.ImageBg", "CanvasMain.ImageSlot"})
        if (D_Control* control = GetControl(ground)) control->setVisible(!isCleared);
    Text("CanvasMain.CanvasResult.Label", "%d", Player_MiniGame::m_pThis->GetBatInfo().resultScore);
    // When the board is not cleared the button is left alone, because _deal decides about it after
    // the cards are placed.
    if (isCleared) Visible("#ButtonSweep", false);
}
