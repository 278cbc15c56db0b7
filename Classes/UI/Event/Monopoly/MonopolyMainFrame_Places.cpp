// What the board's places do when the figure stands on them. The server has given the rewards already; here they are
// shown.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyBonuses.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame1.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame2.h"
#include "Classes/UI/Event/Monopoly/MonopolyGridPopFrame3.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// Controls of the main layout at which the pictures of rewards arrive.
constexpr const char *Dumplings = "Item_1.Res", *Challenges = "Item_2.Res", *Duels = "BtnFight";

// Called by _playRoleMoveEnd2 once the figure has stopped; m_place is the place and type its kind.
// Kinds without a case and outside the attributes do nothing.
void MonopolyMainFrame::_land(int type) {
    constexpr int Vanishes = 587;
    const bool waits = type == Grid_Hero || type == Grid_Cards || type == Grid_Double || type == Grid_AllAttributes;
    // Holds automatic dice back until _resume is called. After Grid_Dumplings the next roll is
    // wanted at once; after Grid_Cards m_roll stays at Roll_Landed until the card closes.
    if (waits) m_resumes = false;
    switch (type) {
        case Grid_Start:
            return _showBuffFirstGrid();
        case Grid_Dumplings:
            return _fly(type, m_place, Dumplings);
        case Grid_Stall:
            _playUIEffectUpGrid(m_place);
            _showLevel(m_place, Player_Monopoly::GetGridLevel(m_info, m_place + 1));
            // The picture that flies is the one of Grid_Dumplings, not the stall's own.
            return _fly(Grid_Dumplings, m_place, Dumplings);
        case Grid_Challenge:
            return _fly(type, m_place, Challenges);
        case Grid_Hero:
        case Grid_AllAttributes:
            return _showBuffPopGrid1(type);
        case Grid_Cards:
            return _showBuffPopGrid2();
        case Grid_Gate:
            // The figure jumps to the start without walking. m_place has to change before
            // _initRole, which puts the figure wherever m_place says.
            m_place = 0;
            _stopUIEffect(m_places[0].first);
            _playUIEffect(Vanishes, m_places[0].first);
            _showBuffFirstGrid();
            return _initRole();
        case Grid_Double:
            return _showBuffPopGrid3();
        default:
            if (type >= Grid_FirstAttribute && type <= Grid_LastAttribute) _showBuffAttriGrid(type);
    }
}

// Also shown when the figure passes the start or comes through the gate, so the pictures leave
// from place 0 and not from m_place.
void MonopolyMainFrame::_showBuffFirstGrid() {
    _fly(Grid_Dumplings, 0, Dumplings);
    _fly(Grid_Challenge, 0, Challenges);
    _flyPicture("ui/res/Monopoly/1.png", 0, "CanvasInfo.LabelValue");
}

void MonopolyMainFrame::_showBuffAttriGrid(int type) {
    // m_info was renewed when the roll was answered, so this is already the raised level.
    const int level = Player_Monopoly::GetGridLevel(m_info, m_place + 1);
    _playUIEffectUpGrid(m_place);
    _fly(type, m_place, Duels);
    _showLevel(m_place, level);
    const T_MonopolyGridLv* info = StaticDB::GetMonopolyGridLvConfig(u16(type), u16(level));
    // The table begins with the first attribute, hence the subtraction; _land makes sure that type
    // lies in the range.
    const BonusLook& look = BoardBonuses[size_t(type - Grid_FirstAttribute)];
    for (const MonopolyBonus bonus : m_last.bonuses())
        if (info && bonus.attribute == look.attribute)
            MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(u32(info->TextID)), {look.Write(bonus.value)}));
}

// The window closes by itself if the dice roll on automatically.
void MonopolyMainFrame::_showBuffPopGrid1(int type) {
    constexpr float ToReadIt = 3;
    if (type == Grid_AllAttributes)
        for (int i = 0; i < MonopolyPlaces; ++i) {
            const int other = StaticDB::GetMonopolyGridsConfig(u32(i));
            if (other >= Grid_FirstAttribute && other <= Grid_LastAttribute) _raise(i);
        }
    MonopolyGridPopFrame1::m_pThis->Show(type, m_last.popUpLevel);
    // With single rolls the window stays until the player closes it, and _playRoleMoveEnd2 ends
    // the roll.
    if (!m_isAuto) return;
    D_Control* board = Get("Map");
    // The timer runs on the board because _stopWalk stops the board's actions too, so a refresh or
    // closing the screen cancels it. An earlier timer is dropped first, or the dice would resume
    // twice.
    board->stopAllActions();
    board->runAction(act::sequence({act::delay(ToReadIt), act::call([this] {
                                        // The player may have closed the window before the three
                                        // seconds are over; the dice still go on from here.
                                        if (auto* shown = MonopolyGridPopFrame1::m_pThis.Shown()) shown->Close(false);
                                        _resume();
                                    })}));
}

void MonopolyMainFrame::_showBuffPopGrid2() {
    MonopolyGridPopFrame2::m_pThis->Show(m_last.card, m_isAuto, [this] { _closeCard(); });
}

void MonopolyMainFrame::_closeCard() {
    // After a single roll _playRoleMoveEnd2 has set Roll_None already, and there is nothing to
    // resume.
    if (m_roll != Roll_None) _resume();
    // The answer to the roll drew the labels before the card's gain was in m_info; the gain
    // becomes visible only now.
    if (m_last.card == Card_Dice || m_last.card == Card_LuckyDie) _refreshDiceLabel();
    if (m_last.card == Card_Dumplings) _refreshResItems();
    // raised counts from 1 and 0 means no place: 7 stands for m_places[6]. Larger numbers than the
    // board has must not reach the array.
    if (m_last.card != Card_Level || !m_last.raised || m_last.raised > MonopolyPlaces) return;
    const int place = m_last.raised - 1, type = StaticDB::GetMonopolyGridsConfig(u32(place));
    _playUIEffectUpGrid(place);
    if (type != Grid_Stall) _fly(type, place, Duels);
    _showLevel(place, m_last.raisedLevel);
}

void MonopolyMainFrame::_showBuffPopGrid3() {
    constexpr u32 Doubled = 192516;
    // A player who rolls singly gets the window; automatic dice show at most a message and go on
    // at once, since no window will call back.
    if (!m_isAuto)
        return MonopolyGridPopFrame3::m_pThis->Show(m_last.winningFace, [this] {
            if (m_roll != Roll_None) _resume();
            _refreshDiceLabel();
        });
    if (m_last.winningFace) MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Doubled), {int(m_last.winningFace)}));
    _refreshDiceLabel();
    _resume();
}

// ---- pictures of the places

void MonopolyMainFrame::_showLevel(int place, int level) {
    // Places that the layout lacks are skipped, so callers need not check.
    if (D_Canvas* canvas = m_places[size_t(place)].canvas) canvas->Text("label", "Lv %d", level);
}

void MonopolyMainFrame::_raise(int place) {
    constexpr int Rises = 588;
    const Place& at = m_places[size_t(place)];
    if (!at.canvas) return;
    // The old effect is removed first, so the new one does not play on top of it.
    _stopUIEffect(at.first);
    _playUIEffect(Rises, at.first);
}

void MonopolyMainFrame::_playUIEffectUpGrid(int place) {
    constexpr int Shines = 592;
    const Place& at = m_places[size_t(place)];
    if (!at.canvas) return;
    _raise(place);
    _stopUIEffect(at.second);
    _playUIEffect(Shines, at.second);
}

void MonopolyMainFrame::_fly(int type, int from, const char* to) {
    // The scale undoes the fixed scale of the screen: where that is 2, the picture gets 0.5. A
    // kind without a table entry sends nothing.
    if (const T_MonopolyGrideType* info = StaticDB::GetMonopolyGridTypeConfig(u16(type)))
        _flyPicture(info->LatticeIcon, from, to, 1 / D_UI::m_pThis->GetFixedScale(Screen_1334x750));
}

void MonopolyMainFrame::_flyPicture(const std::string& picture, int from, const char* to, float scale) {
    D_Canvas* place = m_places[size_t(from)].canvas;
    if (!place) return;
    // Each flight gets its own copy of the hidden "Model", so several pictures can be under way at
    // once.
    auto* image = static_cast<D_Image*>(Get<D_Image>("Model")->Clone());
    image->SetImage(picture);
    image->setScale(scale);
    const int handle =
        Fly(image, Get("CanvasEffect"), place, Get(to), {.arrived = {this, &MonopolyMainFrame::_playEnd}});
    // Remembered so that Close can stop the flight; a negative handle means there is none to stop.
    if (handle >= 0) m_flights.insert(handle);
}

// A reward counts once it has arrived.
void MonopolyMainFrame::_playEnd(int handle) {
    // The handle goes even if the screen is hidden by now, so that Close never stops a flight that
    // has ended.
    m_flights.erase(handle);
    if (!IsShow()) return;
    _refreshResItems();
    _refreshRoundLabel();
}
