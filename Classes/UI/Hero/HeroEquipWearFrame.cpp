/*
 * Offers the player's unworn pieces for one slot and sends the request to wear the chosen one.
 * Show has to store slot and hero before the frame opens, because _initData filters by the slot
 * and _wear uses the hero. The list holds ids, and the piece is looked up again for each cell and
 * each inspection. The button in a cell and the one in EquipInfoFrame both end in _wear.
 */
#include "Classes/UI/Hero/HeroEquipWearFrame.h"

#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"
#include "Classes/UI/Smithy/EquipmentView.h"

void HeroEquipWearFrame::Show(int slot, Hero* hero) {
    m_slot = slot;
    m_hero = hero;
    Show(true);
}

void HeroEquipWearFrame::_initUI() {
    m_pieces.Bind(this, "#ListEquip", &HeroEquipWearFrame::_fillPiece);
    m_pieces.OnClick(this, &HeroEquipWearFrame::_inspect);
    m_pieces.SetIgnoreHighlightedClick(false);
    m_pieces.GetListBox()->SetUseLazyMode(true);
}

void HeroEquipWearFrame::_initData() {
    std::vector<const EquipmentDataInfo*> pieces;
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments())
        if (!piece.hero && piece.GetSlot() == m_slot) pieces.push_back(&piece);
    std::ranges::sort(pieces, [](auto* a, auto* b) { return SortEquipment{}(*a, *b); });
    std::vector<int> ids;
    for (const EquipmentDataInfo* piece : pieces) ids.push_back(piece->id);
    Visible({{"#CanvsN", ids.empty()}, {"#ListEquip", !ids.empty()}});
    m_pieces.BindItemDatas(ids);
}

void HeroEquipWearFrame::_fillPiece(D_Canvas& cell, int id) {
    // If the piece has left the bag meanwhile, the cell's picture isn't filled, but its button is
    // still set up.
    if (const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(id))
        EquipmentView::FillCell(cell, *piece);
    constexpr int Wear = 160456;
    WriteTexts(cell, {{"BtnWear.Label", Wear}});
    cell.Click("BtnWear", [this, id] { _wear(id); });
    // Not every layout has this control. It is bound without a sound because _inspect plays the
    // click sound itself.
    if (cell.GetControl("EquipTouch"))
        cell.Click(
            "EquipTouch", [this, id] { _inspect(id); }, Audio_None);
}

bool HeroEquipWearFrame::_inspect(int id) {
    PlayClickSound();
    if (const EquipmentDataInfo* piece = my<Player_Equipment>()->GetEquipmentData(id)) {
        EquipInfoFrame::m_pThis->Show(*piece, m_hero, EquipInfoFrame::Button_Wear);
        EquipInfoFrame::m_pThis->SetCallback([this, id] { _wear(id); });
    }
    return false;
}

// Needs a hero that isn't null from Show. The frame closes at once and doesn't wait for the
// answer.
void HeroEquipWearFrame::_wear(int id) {
    RequestEquipmentPutor(m_hero->id, {id}, false);
    Close(true);
}
