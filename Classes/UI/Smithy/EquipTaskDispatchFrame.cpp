/*
 * Lets the player pick heroes for one task and sends them off. Show stores the slot, the task and
 * the busy heroes, and _beginData builds the window from them with an empty choice. Taps on a
 * listed hero or a taken place go through _choose, which changes m_chosen. _refreshConditions
 * redraws ticks, places and buttons from m_chosen, so it must follow a change of the choice. _send
 * hands over the order and leaves it to EquipStorageFrame to close the window once the server has
 * answered.
 */
#include "Classes/UI/Smithy/EquipTaskDispatchFrame.h"

#include "Classes/DBC/StaticDB_SmithyTask.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/SmithyHandler.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/CellsWith.h"
#include "Classes/UI/Smithy/SmithyHeroes.h"
#include "Classes/UI/Smithy/SmithyTaskPopFrame.h"

EquipTaskDispatchFrame::EquipTaskDispatchFrame()
    : HeroNewFilterListFormBase("EquipTaskDispatchFrame.xml", Frame_Centred | Frame_Mutex),
      m_chosen(SmithyHeroes::Needed) {}

void EquipTaskDispatchFrame::Show(u8 slot, const T_SmithyTaskData& task, const std::set<u32>& busy) {
    m_slot = slot;
    m_task = &task;
    m_busy = busy;
    Show(true);
}

void EquipTaskDispatchFrame::_initUI() {
    Click("#ButtonSend", &EquipTaskDispatchFrame::_send);
    Click("#ButtonOneKey", &EquipTaskDispatchFrame::_chooseAll);
    for (D_Canvas* condition : CellsWith(*Get<D_Canvas>("#CanvasItems"), "ImageOK"))
        condition->OnClick([this](D_Control*) { SmithyTaskPopFrame::m_pThis->Show(m_task->TaskId); });
}

void EquipTaskDispatchFrame::_beginData() {
    m_chosen.Clear();
    HeroNewFilterListFormBase::_beginData();
    Text("#LabelCD", FormatTimeWith2Unit(m_task->TaskTime, false));
    if (GetControl("#LabelName")) TextId("#LabelName", m_task->TaskName);
    if (GetControl("#Rewards")) Rewards("#Rewards", m_task->TaskReward, {.gap = 8});
    for (size_t i = 0; i < SmithyHeroes::Needed; ++i) ShowSmithyCondition(*_condition(i), m_task->TaskTerm.at(i));
    _refreshConditions();
    Listen(HeroChanged, [this] {  // some of the heroes may have been consumed
        // Lost heroes leave the choice first, because _refreshConditions looks up the chosen
        // heroes and dereferences them.
        for (u32 hero : m_chosen.GetAll())
            if (!GetMainPlayer()->GetHeroById(int(hero))) m_chosen.Remove(hero);
        Refresh(true);
        _refreshConditions();
    });
}

// ---- heroes to choose from

void EquipTaskDispatchFrame::_prepareDatas(std::vector<u32>& ids) {
    ids = SmithyHeroes::GetFree(m_busy);
    std::erase_if(ids, [this](u32 id) {
        return !_matches(GetMainPlayer()->GetHeroById(int(id)), {FilterGroup_Quality, FilterGroup_Camp});
    });
}

void EquipTaskDispatchFrame::_initListBox() {
    m_list.OnClick(this, &EquipTaskDispatchFrame::_choose);
    m_list.Bind(this, "#CanvasListBox.ListBox", &EquipTaskDispatchFrame::_fillHero);
    m_list.SetIgnoreHighlightedClick(false);
    m_list.GetListBox()->SetUseLazyMode(true);
}

void EquipTaskDispatchFrame::_fillHero(D_Canvas& cell, u32 id) {
    Hero* hero = GetMainPlayer()->GetHeroById(int(id));
    FillHeroToChoose(this, cell, hero);
    cell.Visible("ImageOK", m_chosen.Has(id));
    const u8 met = SmithyHeroes::MetConditions(*m_task, *hero);
    // Bit n - 1 stands for condition n: a value of 5 is binary 101 and shows Met1 and Met3 but not
    // Met2. The loop ends at the first sign that the layout lacks.
    for (int n = 1; D_Control* sign = cell.GetControl(FormatText("Met%d", {n})); ++n)
        sign->setVisible(met >> (n - 1) & 1);
}

bool EquipTaskDispatchFrame::_choose(u32 hero) {
    PlayClickSound();
    m_chosen.Has(hero) ? m_chosen.Remove(hero) : void(m_chosen.Add(hero));
    _refreshConditions();
    return false;
}

// ---- chosen heroes

// Pictures may lie among the places.
static D_Canvas* placeIn(D_Canvas& row, const char* part, size_t n) {
    // Cells are counted by the part they contain, so pictures don't shift the numbers. If there
    // are too few, the place is sought by name, with n = 0 asking for "place 1".
    const std::vector<D_Canvas*> places = CellsWith(row, part);
    return n < places.size() ? places[n] : row.Get<D_Canvas>(FormatText("place %d", {n + 1}));
}

D_Canvas* EquipTaskDispatchFrame::_condition(size_t place) {
    return placeIn(*Get<D_Canvas>("#CanvasItems"), "ImageOK", place);
}

void EquipTaskDispatchFrame::_refreshConditions() {
    u8 met = 0;
    const std::vector<u32> chosen = m_chosen.GetAll();
    // The heroes meet the conditions together: 001 and 110 give 111, and one hero may meet
    // several.
    for (u32 hero : chosen) met |= SmithyHeroes::MetConditions(*m_task, *GetMainPlayer()->GetHeroById(int(hero)));
    for (size_t i = 0; i < SmithyHeroes::Needed; ++i) {
        _condition(i)->Visible("ImageOK", met >> i & 1);
        _showChosen(*placeIn(*Get<D_Canvas>("#CanvasHeroes"), "HeroNewCanvas", i), i);
    }
    // Ticks are set in the existing cells instead of building the list anew; a cell that isn't
    // there yet gets its tick in _fillHero.
    for (int i = 0; i < m_list.Count(); ++i)
        if (D_Canvas* cell = m_list.GetCellByIndex(i))
            cell->Visible("ImageOK", m_chosen.Has(m_list.GetItems()[size_t(i)]));
    Enable("#ButtonSend", SmithyHeroes::MeetAll(*m_task, chosen));
    Enable("#ButtonOneKey", chosen.size() < SmithyHeroes::Needed);
}

void EquipTaskDispatchFrame::_showChosen(D_Canvas& place, size_t slot) {
    const bool isTaken = !m_chosen.IsEmpty(slot);
    D_Control* head = place.Get("HeroNewCanvas");
    head->setVisible(isTaken);
    head->SetTouchEnable(isTaken);
    if (!isTaken) return;
    const u32 hero = m_chosen[slot];
    FillHeroToChoose(this, place, GetMainPlayer()->GetHeroById(int(hero)));
    // The handler is set anew with the hero now in this place; a tap takes him out again through
    // _choose.
    head->OnClick([this, hero](D_Control*) { _choose(hero); }, Audio_None);
}

void EquipTaskDispatchFrame::_chooseAll() {
    constexpr int NobodyFits = 160399;
    const std::vector<u32>& listed = m_list.GetItems();
    std::vector<u32> chosen;
    if (listed.size() > SmithyHeroes::Needed) chosen = SmithyHeroes::Choose(*m_task, listed);  // three are no choice
    // The old choice goes even if nobody fits. The new heroes are added in the order of the list,
    // not in that of chosen, so the places follow the list.
    m_chosen.Clear();
    for (u32 hero : listed)
        if (std::ranges::count(chosen, hero)) m_chosen.Add(hero);
    _refreshConditions();
    Refuse(chosen.empty(), NobodyFits);
}

void EquipTaskDispatchFrame::_send() {
    const std::vector<u32> chosen = m_chosen.GetAll();
    if (!SmithyHeroes::MeetAll(*m_task, chosen)) return;
    BlacksmithshopTaskImplementInfo order{m_slot, u8(chosen.size()), {}};
    // The ids are sorted up to the end of the copied ones. With heroes 30, 10 and 20 the array
    // starts with 10, 20, 30; sorting all of it would bring empty entries to the front.
    std::sort(order.heroes.begin(), std::ranges::copy(chosen, order.heroes.begin()).out);
    RequestSmithyTaskImplement({order});
}
