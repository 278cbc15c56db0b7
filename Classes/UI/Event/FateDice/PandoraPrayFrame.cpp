/*
 * Shows the dice in the well with their bonuses and suits, lists the player's other dice, and lets
 * one die be prayed with, put in or taken out. m_selection ties this together: _Sel settles it and
 * updates marks and buttons, and the actions read it back, mostly through _selected.
 * PandoraChanged runs _refresh, which redraws the slots, binds the list and then selects again,
 * because _Sel checks the selection against the bound items. _putIn and _takeOut just send
 * requests and leave the drawing to that event.
 */
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/FateRules.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Hero/HeroRecords.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertBigDescFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/AlertType.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Event/FateDice/PandoraAutoPrayFrame.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"
#include "Classes/UI/Event/FateDice/PandoraStoreFrame.h"
#include "Classes/UI/Event/FateDice/PandoraSuitAlertFrame.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

constexpr int Slots = 5, Ash = 179;
constexpr const char *Slot = "#A.A_%d", *Row = "#Num.A_%d", *Suit = "#K_%d", *Buttons = "#Btns";
// The attributes in the order of their rows, by their places in HeroBonus
constexpr std::array Attributes{0, 1, 5, 4, 3, 6, 2};

static const AlertTypes s_alerts({{Alert_Prayer, {.text = 194587}}});

static Player_Pandora& mine() { return *Player_Pandora::m_pThis; }

void PandoraPrayFrame::_initUI() {
    constexpr int Help = 194529;
    Click("#ButtonClose", [this] { Close(false); });
    Click("#Tip_1", [] { AlertBigDescFrame::m_pThis->Show(Help, Phrase::GoodToKnow, true); });
    Click("#Plus", [] { PandoraChangeFrame::m_pThis->Show(true); });
    _bindCheckBoxClick("#CheckBox", {}, false);
    Get<D_ResImage>("#ResImg")->SetResID(Ash);
    for (int n = 1; n <= Slots; ++n)
        Click(
            FormatText(Slot, {n}) + ".Img", [this, n] { _Sel(-n); }, Audio_None);
    ForEach(Row, 1, Attributes.size(), [](D_Canvas& row, int n) {
        // The tag keeps the attribute's index in HeroBonus, so later loops can read bonuses by tag
        // without knowing the row order: row 3 carries 5.
        row.setTag(Attributes[n - 1]);
        row.Get<D_PropertyCanvas>("Img")->SetPropertyPassiveId(Attributes[n - 1]);
    });
    Click("#Btns.Btn_1", &PandoraPrayFrame::_pray);
    Click("#Btns.Btn_2", &PandoraPrayFrame::_putIn);
    Click("#Btns.Btn_3", &PandoraPrayFrame::_takeOut);
    Click("#Btns.Btn_4", [this] {
        Close(false);
        PandoraStoreFrame::m_pThis->Show(PandoraStore_Diamonds);
    });
    m_dice.OnClick(this, [](PandoraPrayFrame* self, const T_ItemCustomData& die) { self->_Sel(i32(die.id)); });
    m_dice.Bind(this, "#ListBoxItems", &PandoraPrayFrame::_fillDie);
    m_dice.SetIgnoreHighlightedClick(false);
}

void PandoraPrayFrame::_initData() {
    constexpr u16 Mist = 642;
    _setCheckBoxSelected("#CheckBox", false);
    m_selection = 0;
    Listen(PandoraChanged, &PandoraPrayFrame::_refresh);
    Listen(ResourceChanged, &PandoraPrayFrame::_refreshRes);
    Get("#A")->ResetEffectTags({Mist});
    // Comes before Refresh, because it hides the N_2 labels that _refreshBtns then shows for the
    // selected die.
    _refreshInfo();
    Refresh(false);
}

void PandoraPrayFrame::Close(bool animated) {
    BaseFrame2::Close(animated);
    // A rehearsal ends with the window, so the next opening shows the real counts.
    m_rehearses = false;
    if (!GetRoot()) return;
    Get("#A")->ResetEffectTags({});
    ForEach(Slot, 1, Slots, [](D_Canvas& slot, int) { slot.Get("Bkg")->ResetEffectTags({}); });
}

// While a prayer is answered, no die is marked.
bool PandoraPrayFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // The base handles the change first; then _refreshSel asks isAnswering whether the tip window
    // is still shown.
    const bool rises = BaseFrame2::RiseToTop(above, popped);
    if (popped == PandoraPrayTipFrame::m_pThis.existing()) _refreshSel();
    return rises;
}
bool PandoraPrayFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    const bool falls = BaseFrame2::FallToBottom(above, pushed);
    if (pushed == PandoraPrayTipFrame::m_pThis.existing()) _refreshSel();
    return falls;
}

void PandoraPrayFrame::Refresh(bool keepScroll) {
    if (!IsShow()) return;
    _refreshListBox(keepScroll);
    _Sel(m_selection);
}

void PandoraPrayFrame::_refresh() {
    if (!IsShow()) return;
    _refreshInfo();
    Refresh(true);
}

void PandoraPrayFrame::Rehearse(bool on) {
    m_rehearses = on;
    Refresh(false);
}

// ---- dice in the well

void PandoraPrayFrame::_refreshInfo() {
    constexpr u16 Arrives = 641;
    ForEach(Slot, 1, Slots, [this](D_Canvas& slot, int n) {
        const T_PandoraDice* die = StaticDB::GetPandoraDice(mine().GetSlots()[n - 1]);
        slot.Image("Bkg", "ui/res/Pand/frame01.png");
        slot.Visible("Img", die);
        if (die) slot.Image("Img", die->GetIcon());
        // The exchange clears the flag even if the slot turns out empty, so an arrival plays its
        // effect once at most and not on later refreshes.
        if (std::exchange(m_fresh[n - 1], false) && die) _playUIEffect(Arrives, slot.Get("Img"));
    });
    HeroBonus bonus;
    mine().GetAddAttrAll(bonus.data());
    ForEach(Row, 1, Attributes.size(), [&](D_Canvas& row, int) {
        row.Text("N_1", "+%d", bonus[row.getTag()]);
        row.Visible("N_2", false);
    });
    Text("#Sum", "%d", mine().GetLevelSum());
    _refreshSuits();
}

void PandoraPrayFrame::_refreshSuits() {
    constexpr int Incomplete = 128018;
    const auto complete = mine().GetPandoraSuit();
    // Box 1 stands for suits of 3 pieces, box 2 for suits of 5.
    for (const auto& [n, pieces] : {std::pair{1, 3}, {2, 5}}) {
        const auto found = std::ranges::find(complete, pieces, &T_PandoraSuit::Pieces);
        const bool isReached = found != complete.end();
        // Until a suit of this size is complete, a row from the table serves as a grey preview
        // without a level. If there's no such row either, the box is hidden.
        const T_PandoraSuit* suit = isReached ? *found : StaticDB::GetPandoraSuitByNum(1, pieces);
        auto& box = *Get<D_Canvas>(FormatText(Suit, {n}));
        box.setVisible(suit);
        if (!suit) continue;
        box.Image("Img", suit->Icon);
        box.Grey("Img", !isReached);
        box.Click("Img", [suit] { PandoraSuitAlertFrame::m_pThis->Show(suit, true); });
        box.Visible("Lv", isReached);
        box.Text("Lv", "Lv%d", suit->Suit);
        box.TextId("Name", isReached ? suit->NameId : Incomplete);
        ShowLacking(box, "Name", !isReached, {{255, 38, 38}});
    }
}

// ---- the player's other dice

void PandoraPrayFrame::_refreshListBox(bool keepScroll) {
    std::map<int, int> counts = mine().GetDice();
    if (m_rehearses) {
        // Takes the guide's prayer back in the display: one more of the die it spends, one fewer
        // of the die it wins. If the player holds 0 and 1 of them, the counts become 1 and 0, and
        // the second die is left out below.
        const auto [prayed, won] = StaticDB::GetPandoraGuideDice();
        counts = {{prayed, mine().GetDicNum(prayed) + 1}, {won, mine().GetDicNum(won) - 1}};
    }
    std::vector<T_ItemCustomData> dice;
    for (const auto& [kind, count] : counts)
        if (count > 0 && StaticDB::GetPandoraDice(kind))
            dice.push_back({.id = u32(kind), .count = count, .maxCount = count, .kind = ItemCell_PandoraDice});
    // Sorts downwards by id less 100 times Type, so within a type higher ids lead. Id 7 of Type 1
    // scores -93 and id 8 of Type 2 scores -192, so 7 stands first.
    std::ranges::sort(dice, std::greater(), [](const T_ItemCustomData& die) {
        return i32(die.id) - 100 * StaticDB::GetPandoraDice(i32(die.id))->Type;
    });
    Visible("#CanvasEmpty", dice.empty());
    // With no dice to list, a selected kind such as 4 becomes 0, while a slot such as -2 stays
    // selected.
    if (dice.empty()) m_selection = std::min(m_selection, 0);
    m_dice.BindItemDatas(dice, keepScroll);
}

static bool isAnswering() { return PandoraPrayTipFrame::m_pThis.Shown(); }

void PandoraPrayFrame::_fillDie(D_Canvas& cell, const T_ItemCustomData& die) {
    auto* item = cell.Get<D_ItemNewCanvas>("Item");
    item->SetPandoraDice(die);
    item->SetClickEnabled(false);
    cell.Visible("S", i32(die.id) == m_selection && !isAnswering());
}

// Repaints the marks without binding the list again. An index without a cell is skipped; _fillDie
// sets the mark when a cell is filled.
void PandoraPrayFrame::_refreshSel() {
    for (int i = 0; i < m_dice.Count(); ++i)
        if (D_Canvas* cell = m_dice.GetCellByIndex(i))
            cell->Visible("S", i32(m_dice.GetItems()[i].id) == m_selection && !isAnswering());
}

// Turns any value into a valid selection. A slot without a die falls back to 0; 0 or a kind that
// isn't listed becomes the first listed die, or 0 if the list is empty. So -3 with slot 3 empty
// and die 8 first in the list ends as 8.
void PandoraPrayFrame::_Sel(int value) {
    constexpr u16 Chosen = 659;
    if (!IsShow()) return;
    ForEach(Slot, 1, Slots, [&](D_Canvas& slot, int n) {
        const bool isChosen = value == -n && mine().GetSlots()[n - 1] > 0;
        slot.Get("Bkg")->ResetEffectTags(isChosen ? std::vector<u16>{Chosen} : std::vector<u16>{});
        if (value == -n && !isChosen) value = 0;
    });
    const auto& dice = m_dice.GetItems();
    const bool isHeld = std::ranges::count(dice, u32(value), &T_ItemCustomData::id) > 0;
    if (value >= 0 && !isHeld) value = dice.empty() ? 0 : i32(dice.front().id);
    m_selection = value;
    _refreshSel();
    _refreshBtns();
}

// Slot n is stored as -n, so -1 reads index 0 and -5 reads index 4. The result can be null, which
// callers have to check.
const T_PandoraDice* PandoraPrayFrame::_selected() const {
    return StaticDB::GetPandoraDice(m_selection < 0 ? mine().GetSlots()[-m_selection - 1] : m_selection);
}

// ---- buttons for the chosen die

void PandoraPrayFrame::_refreshBtns() {
    constexpr engine::Color More{119, 236, 43}, Less{255, 0, 0};
    const T_PandoraDice* die = _selected();
    const bool isInWell = m_selection < 0, isPrayerDie = die && die->Type == Dice_Prayer,
               canPray = isPrayerDie && !isInWell && die->Level < LastPrayerDie;
    ForEach(Row, 1, Attributes.size(), [&](D_Canvas& row, int) {
        // Previews what the die would add to each bonus if put in, or what the well would lose if
        // it were taken out. Attributes it doesn't raise show nothing.
        const int value = die ? die->GetPassives()[row.getTag()] : 0;
        row.Visible("N_2", value > 0);
        row.Text("N_2", FormatText(isInWell ? "-%d" : "+%d", {value}));
        row.Get<D_Label>("N_2")->SetColor(isInWell ? Less : More);
        PlaceAfter(row.Get("N_1"), row.Get("N_2"), 5);
    });
    Get<D_Canvas>(Buttons)->Visible({{"Btn_1", canPray},
                                     {"Btn_2", die && !isInWell},
                                     {"Btn_3", die && isInWell},
                                     {"Btn_4", !die && m_dice.GetItems().empty()}});
    // GetEmpty is negative when the well has no free slot.
    Enable("#Btns.Btn_2", mine().GetEmpty() >= 0);
    CentreRow(Get<D_Canvas>(Buttons), 5);
    if (IsArial())  // the price stands above the button that asks for it
        Get("#Res")->setPositionX(Get(Buttons)->getPositionX() + Get("#Btns.Btn_1")->getPositionX());
    Visible("#Res", canPray);
    // Layouts differ in which of the two controls they have, so #Auto is looked up first.
    Visible(GetControl("#Auto") ? "#Auto" : "#CheckBox", canPray);
    _refreshRes(E_PlayerResType(Ash));
}

void PandoraPrayFrame::_refreshRes(E_PlayerResType type) {
    if (!IsShow() || int(type) != Ash) return;
    Text("#ResNum", "%d", mine().GetGreedAsh());
    const T_PandoraDice* die = _selected();
    // The balance is updated in any case, but a price is shown just for a die from the list.
    if (!die || m_selection < 0) return;
    const TypeResInfoBig price = die->GetPrice();
    Get<D_ResImage>("#Res.Img")->SetResInfo(&price);
    ShowPrice(*this, "#Res.Num", price.amount, mine().GetGreedAsh(), {{255, 38, 38}});
    CentreRow(Get<D_Canvas>("#Res"), 4);
}

void PandoraPrayFrame::_pray() {
    constexpr int Precious = 5;
    const T_PandoraDice* die = _selected();
    if (!die || m_selection < 0) return;
    if (mine().GetGreedAsh() < die->GetPrice().amount) return PandoraChangeFrame::m_pThis->Show(true);
    // A die of level 4 is prayed with at once; from level 5 on the player has to confirm, unless
    // that alert is set to be skipped.
    if (die->Level < Precious || AlertFrame::m_pThis->IsIgnorCheck(Alert_Prayer)) return _doPray();
    AlertFrame::m_pThis->ShowWithConfirmCheck(Alert_Prayer, {}, this, "", [this] { _doPray(); });
}

void PandoraPrayFrame::_doPray() {
    // Checked again because the confirmation runs this later, when the selection may have changed.
    if (m_selection < 1) return;
    if (_isCheckBoxSelected("#CheckBox")) return PandoraAutoPrayFrame::m_pThis->Show(m_selection, true);
    // Switches the tip window to a single prayer before the answer can come, and clears the counts
    // of an earlier run.
    PandoraPrayTipFrame::m_pThis->SetAuto(false, 0, 0);
    RequestPrayer(m_selection);
}

void PandoraPrayFrame::_putIn() {
    const int slot = mine().GetEmpty();
    if (slot < 0 || m_selection < 1) return;
    // Set before the request, so the refresh that follows the change finds it.
    m_fresh[slot] = true;
    RequestFateSlot(slot, m_selection);
}

void PandoraPrayFrame::_takeOut() {
    constexpr int TooMany = 194580;
    const T_PandoraDice* die = _selected();
    // The die returns to the player's stock, so that stock must be below its limit. Refuse comes
    // last because it needs a valid die.
    if (!die || m_selection >= 0 || Refuse(mine().GetDicNum(die->Id) >= Rules::MostFateDice, TooMany)) return;
    // Kind 0 empties the slot; selection -3 gives slot index 2.
    RequestFateSlot(-m_selection - 1, 0);
}
