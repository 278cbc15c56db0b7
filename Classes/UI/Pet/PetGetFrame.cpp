/*
 * Reveals the pets from opened eggs, one egg at a time. GoShowOpenEgg turns a server message into
 * an Egg and queues it in m_waiting; _showNext moves the oldest into m_egg and opens or refills
 * the window. _initData clears the traces of the last egg and lets the new one appear, _openBox
 * sends its pets to their places, and _updateBottomBtns then offers the way on. m_isShowing makes
 * later eggs wait until the player goes on or the window closes.
 */
#include "Classes/UI/Pet/PetGetFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Pet/PetReveal.h"
#include "Classes/UI/Reward/TipPopFrame.h"
#include "battle/BattleMode.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

constexpr const char *Box = "BoxCa", *Grid = "AllItem", *Continue = "BottomCanvas.ContinueBtn",
                     *Exit = "BottomCanvas.ExitBtn";

// A pet missing from the tables counts as quality 0, so it sorts before the known ones and gets no
// effects.
static int qualityOf(u16 pet) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(pet);
    return info ? info->Quality : 0;
}

void PetGetFrame::GoShowOpenEgg(const MSG_RESP_PET_OPEN_EGG* message) {
    // the player has begun a battle since his request
    if (BattleMode::IsBattle(GameLogic::m_pThis->GetState())) return;
    Egg egg{message->kind, {}};
    // Spreads each entry into single pets: a count of 3 gives the same id three times. One entry
    // adds at most as many as there are cells, however large its count.
    for (const auto [pet, count] : message->pets())
        egg.pets.insert(egg.pets.end(), std::min<size_t>(count, Cells), pet);
    std::ranges::stable_sort(egg.pets, {}, qualityOf);
    m_waiting.push_back(std::move(egg));
    if (!m_isShowing) _showNext();
}

void PetGetFrame::Show() {
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->Pause();
    PetHatcheryFrame::m_pThis->Close(false);
    BaseFrame::Show();
}

// The box is stopped first, since its pending calls would open the egg or bring the buttons after
// the window has gone. Eggs still waiting are dropped, and the hatchery, which Show closed,
// returns.
void PetGetFrame::Close(bool animated) {
    if (!IsShow()) return;
    Get(Box)->stopAllActions();
    _stopUIEffect(Box);
    m_isShowing = false;
    m_waiting.clear();
    BaseFrame::Close(animated);
    PetHatcheryFrame::m_pThis->Show();
}

void PetGetFrame::_initUI() {
    D_Control* box = Get(Box);
    PivotAtMiddle(*box);
    // Read after the pivot has been moved, because the later moves and scalings start from this
    // position. The same order holds for the cells below.
    m_boxHome = box->getPosition();
    Get<D_Canvas>(Grid)->ForEach("Item_%d", 1, Cells, [this](D_Canvas& cell, int n) {
        const size_t index = size_t(n - 1);
        m_cells[index] = &cell;
        PivotAtMiddle(cell);
        m_homes[index] = cell.getPosition();
        const auto explain = [this, index](D_Control*) {
            // m_egg changes while the callback stays, so the index is checked at the time of the
            // tap.
            if (index >= m_egg.pets.size()) return;
            SetPopFrame(TipPopFrame::m_pThis);
            TipPopFrame::m_pThis->Show(TipPop_Pet, m_egg.pets[index], 0);
        };
        cell.OnClick(explain, Audio_None);
    });
    // Index 0 is the button for the next egg and 1 the exit. The places are noted before
    // _updateBottomBtns first moves the buttons.
    for (size_t i = 0; i < m_buttons.size(); ++i) m_buttons[i] = Get(i ? Exit : Continue)->getPositionX();
    Click(Continue, [this] { _continue(); });
    Click(Exit, [this] { _leave(); });
    BindPetReveal(*this, "Chick");
}

void PetGetFrame::_setText() {
    constexpr int Next = 34767;
    TextId("BottomCanvas.ExitBtn.Label", Phrase::Ok);
    TextId("BottomCanvas.ContinueBtn.Label", Next);
}

// ---- one egg after the other

void PetGetFrame::_showNext() {
    // Needs at least one waiting egg: GoShowOpenEgg has just added one, and _leave checks.
    m_egg = std::move(m_waiting.front());
    m_waiting.pop_front();
    m_isShowing = true;
    IsShow() ? _fillAnew() : Show();
}

void PetGetFrame::_initData() {
    constexpr u16 Rays = 13;
    constexpr float Up = 100;
    using namespace act;
    ShowPetReveal(*this, "Chick");
    RequestPetGashaponInfo();
    Listen(SessionResumed, [] { RequestPetEggHatchInfo(); });  // an answer may be lost
    for (const char* button : {Continue, Exit}) {
        Visible(button, false);
        // _continue switches the touch of its button off, so it has to be switched on again for
        // the new egg.
        Get(button)->SetTouchEnable(true);
    }
    for (D_Canvas* cell : m_cells) {
        cell->stopAllActions();
        cell->StopUIEffect();
        cell->Get("ImgPetHead")->StopUIEffect();
        cell->Get("ImgPetHead")->stopAllActions();
        // A fade that was cut short leaves the picture half transparent, and the quick way lands
        // the cells without a fade that would repair it.
        cell->Get("ImgPetHead")->setOpacity(255);
        cell->setVisible(false);
        cell->SetTouchEnable(false);
    }
    Visible({{Box, true}, {Grid, false}});
    D_Control* box = Get(Box);
    const Point raised = m_boxHome + Point(0, float(GetFixedPos(int(Up))));
    box->stopAllActions();
    _stopUIEffect(Box);
    _stopUIEffect("BoxCa.EffectCa");
    Image("BoxCa.ImgEgg", Player_Pet::GetPetEggResourse(m_egg.kind));
    // The quick way puts the box straight into the state in which the animation below would leave
    // it: raised and at 0.8 of its size.
    if (IsPetRevealQuick()) {
        box->setScale(0.8f);
        box->setPosition(raised);
        return _openBox();
    }
    box->setScale(0.2f);
    box->setPosition(m_boxHome);
    _playUIEffect(Rays, Box);
    AudioManager::m_pThis->PlayEffect(1041);
    // The egg opens after 0.12 + 0.1 + 0.78 + 0.28 = 1.28 seconds.
    box->runAction(sequence({scaleTo(0.12f, 1.15f), scaleTo(0.1f, 0.9f), delay(0.78f),
                             together({moveTo(0.28f, raised), scaleTo(0.28f, 0.8f)}), call([this] { _openBox(); })}));
}

// The pets fly out of the egg, one by one.
void PetGetFrame::_openBox() {
    constexpr u16 Opened = 120;
    constexpr float Each = 0.2f, Flight = 0.22f;
    using namespace act;
    const size_t count = std::min(m_egg.pets.size(), Cells);
    // The cells are filled while still hidden; _land or the show step of the flight reveals them.
    for (size_t i = 0; i < count; ++i) _fillCell(i);
    Visible(Grid);
    if (IsPetRevealQuick()) {
        for (size_t i = 0; i < count; ++i) _land(i);
        AudioManager::m_pThis->PlayEffect(1042);
        return _updateBottomBtns();
    }
    _playUIEffect(Opened, "BoxCa.EffectCa");
    const D_Control* grid = Get(Grid);
    for (size_t i = 0; i < count; ++i) {
        D_Canvas* cell = m_cells[i];
        cell->setPosition({float(grid->_width() / 2), float(grid->_height() + GetFixedPos(10))});
        cell->setScale(0.3f);
        cell->setRotation(-180);
        D_Control* head = cell->Get("ImgPetHead");
        head->setOpacity(0);
        head->runAction(sequence({delay(Each * float(i)), fadeTo(Flight, 255)}));
        // Pet i starts after 0.2 * i seconds and flies for 0.22, so the third one lands at 0.62.
        // _land then sets the final state and permits the touch.
        cell->runAction(
            sequence({delay(Each * float(i)), show(),
                      together({rotateTo(Flight, 0), moveTo(Flight, _placeOf(i)), scaleTo(Flight, 1)}), call([this, i] {
                          _land(i);
                          AudioManager::m_pThis->PlayEffect(1042);
                      })}));
    }
    // With three pets the buttons come after 0.8 seconds, when the last has landed at 0.62. The
    // wait runs on the box, so stopping the box cancels it.
    Get(Box)->runAction(sequence({delay(Each * float(count + 1)), call([this] { _updateBottomBtns(); })}));
}

void PetGetFrame::_fillCell(size_t index) {
    const T_PetInfo* pet = StaticDB::GetPetInfo(m_egg.pets[index]);
    D_Canvas& cell = *m_cells[index];
    const bool isKnown = pet && pet->hero;  // the server may be newer than the tables
    cell.Visible({{"LvlNum", false}, {"ImgPetHead", isKnown}});
    // _land shows this label for unknown pets too, so the name of an earlier pet must be wiped.
    if (!isKnown) return cell.Text("LvlNum", "");
    cell.Image("ImgPetHead", GetHeroPortrait(*pet->hero, "_s"));
    cell.TextId("LvlNum", pet->hero->NameID);
    Player_Pet::SetPetHeaderBkg(cell.Get<D_Image>("bkg"), pet->Id);
}

void PetGetFrame::_land(size_t index) {
    D_Canvas& cell = *m_cells[index];
    cell.setPosition(_placeOf(index));
    cell.setScale(1);
    cell.setRotation(0);
    cell.setVisible(true);
    cell.SetTouchEnable(true);
    cell.Visible("LvlNum");
    if (qualityOf(m_egg.pets[index]) != Quality_Purple) return;
    cell.PlayUIEffect(632);
    cell.Get("ImgPetHead")->PlayUIEffect(633);
}

// A few pets stand between the places in the layout: each in the middle of two of them.
Point PetGetFrame::_placeOf(size_t index) const {
    // The row is chosen by the number of pets, the pair by the index. A single pet stands midway
    // between places 0 and 9; a pair such as {2, 2} means place 2 itself. From seven pets on, the
    // places of the layout are used directly.
    constexpr std::pair<u8, u8> Between[][6] = {{{0, 9}},
                                                {{1, 6}, {3, 8}},
                                                {{0, 6}, {2, 7}, {3, 9}},
                                                {{0, 1}, {2, 2}, {3, 4}, {5, 6}},
                                                {{0, 1}, {2, 2}, {3, 4}, {5, 6}, {7, 7}},
                                                {{0, 1}, {2, 2}, {3, 4}, {5, 6}, {7, 7}, {8, 9}}};
    constexpr size_t Columns = 5;
    const auto home = [this](size_t i) {  // each row begins at the side where reading begins
        // Mirrors the column and keeps the row: place 6 becomes 5 + 5 - 1 - 1 = 8.
        return m_homes[IsArial() ? i / Columns * Columns + Columns - 1 - i % Columns : i];
    };
    const size_t count = m_egg.pets.size();
    if (count > std::size(Between)) return home(index);
    const auto [first, second] = Between[count - 1][index];
    return (home(first) + home(second)) * 0.5f;
}

// ---- buttons after the last pet

// If there is no next egg, the exit stands between both places.
void PetGetFrame::_updateBottomBtns() {
    const bool hasNext = Player_Pet::m_pThis->GetHatchSlotStatus(0) == HatchSlot_Hatched;
    Visible({{Continue, hasNext}, {Exit, true}});
    const auto place = [this](const char* path, float x) {
        D_Control* button = Get(path);
        const float room = button->GetCanvas()->getContentSize().width - button->getContentSize().width;
        // In a mirrored layout the distance is measured from the other side: with 500 of room, 50
        // becomes 450.
        button->setPositionX(IsArial() ? room - x : x);
    };
    const auto [left, right] = m_buttons;
    place(Continue, left);
    place(Exit, hasNext ? right : (left + right) / 2);
}

// Lifts the lock that _continue puts on the button.
void PetGetFrame::AllowNext() { Get(Continue)->SetTouchEnable(true); }

void PetGetFrame::_continue() {
    // The slot may have changed since the buttons were placed, so it is asked again.
    if (Player_Pet::m_pThis->GetHatchSlotStatus(0) != HatchSlot_Hatched) return _leave();
    Get(Continue)->SetTouchEnable(false);
    // Lets GoShowOpenEgg show the answer as soon as it arrives. If other eggs are waiting, the
    // oldest of them comes first.
    m_isShowing = false;
    Player_Pet::m_pThis->MyRequestPetOpenEgg(0, 0, PetOpen_Hatched);
}

// Leaving goes through the waiting eggs first; the window closes once the queue is empty.
void PetGetFrame::_leave() { m_waiting.empty() ? Close(false) : _showNext(); }
