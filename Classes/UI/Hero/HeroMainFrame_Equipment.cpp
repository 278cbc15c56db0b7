// The six equipment slots beside the hero. The pages draw them.
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_EquipRefine.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/Player_Equipment.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_Canvas.h"

constexpr int Slots = 6;

void HeroMainFrame::_refreshEquipInfo() {
    const HostPage<E_MianRefreshType>* page = HostPage<E_MianRefreshType>::Find(Refresh_Equip);
    // m_hero is tested before m_info is read. The buttons that take off and put on are hidden
    // along with the slots, so their handlers can rely on m_hero.
    const bool hasSlots = page && m_hero && !m_info->UnFight && m_tab == MainTab_Basics;
    Visible(
        {{"#EquipmentCavas", hasSlots}, {"#EquipRefine", hasSlots}, {"#BtnPutOn", hasSlots}, {"#BtnUnfix", hasSlots}});
    if (!hasSlots) return;
    Get<D_Canvas>("#EquipmentCavas")->ForEach("EquipCanvas_%d", 0, Slots - 1, [&](D_Canvas& slot, int place) {
        // Slots are numbered from 1, so EquipCanvas_0 has tag 1 and EquipCanvas_5 has tag 6.
        // GetSelEquipType returns this tag.
        slot.setTag(place + 1);
        slot.OnClick([this](D_Control* slot) { _equipBtnClick(slot); }, Audio_None);
        if (page->draw) page->draw(slot);
    });
    const T_EquipRefineSame* same = m_hero->GetEquipRefineSame();
    Text("#EquipRefine.Num", "%d", same ? same->Lv : 0);
    Grey("#EquipRefine.Img", !same);
}

// A click on the slot whose page is already open does nothing, not even a sound. If the equipment
// page is open for another slot, it is only refreshed; otherwise it replaces the present page.
void HeroMainFrame::_equipBtnClick(D_Control* slot) {
    if (m_refreshType == Refresh_Equip && slot == m_equipSlot) return;
    PlayClickSound();
    _clearBtnSelectImg();
    m_equipSlot = slot;
    _refreshSelBtn();
    if (m_refreshType == Refresh_Equip && m_page) return m_page->Refresh();
    // Set before _showUpgrades, which reads it to choose between the two panels.
    m_refreshType = Refresh_Equip;
    _showBaseSubFrame(Refresh_Equip);
    _showUpgrades();
}

// With no slot selected yet, it selects the first one, so asking can change the screen. 1 is also
// the answer if that control is missing.
int HeroMainFrame::GetSelEquipType() {
    if (!m_equipSlot) {
        m_equipSlot = GetControl("#EquipmentCavas.EquipCanvas_0");
        _refreshSelBtn();
    }
    return m_equipSlot ? m_equipSlot->getTag() : 1;
}

void HeroMainFrame::_takeAllOff() {
    constexpr int WearsNothing = 160386;
    std::vector<int> worn;
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments())
        if (piece.hero == m_hero->id) worn.push_back(id);
    if (!Refuse(worn.empty(), WearsNothing)) RequestEquipmentPutor(m_hero->id, worn, true);
}

// Puts the best piece into each slot, if it is better than the one that the hero wears there.
void HeroMainFrame::_putOnBest() {
    constexpr int NothingFree = 160387, NothingBetter = 160388;
    // Quality 3, base level 2, one star and level 15 make 3000 + 300 + 15 = 3315. One step of
    // quality weighs as much as ten base levels or stars together. An empty slot scores 0.
    const auto score = [](const EquipmentDataInfo* piece) {
        if (!piece) return 0;
        const T_EquipBaseInfo& info = *piece->info;  // pieces that were raised keep their quality and stars
        return info.EquipQuality * 1000 + (info.EquipLevle + piece->stars) * 100 + piece->level;
    };
    std::array<const EquipmentDataInfo*, Slots> best{};
    for (const auto& [id, piece] : my<Player_Equipment>()->GetEquipments()) {
        const size_t slot = size_t(piece.GetSlot() - 1);
        // Pieces that a hero wears are passed over, so nobody is stripped for this one. A slot
        // number of 0 wraps round to a huge index and fails the size test. On equal scores the
        // piece found first stays.
        if (!piece.hero && slot < best.size() && score(&piece) > score(best[slot])) best[slot] = &piece;
    }
    if (Refuse(std::ranges::count(best, nullptr) == Slots, NothingFree)) return;
    std::vector<int> better;
    for (int slot = 1; slot <= Slots; ++slot)
        if (score(best[size_t(slot - 1)]) > score(m_hero->GetEquipmentData(slot)))
            better.push_back(best[size_t(slot - 1)]->id);
    if (!Refuse(better.empty(), NothingBetter)) RequestEquipmentPutor(m_hero->id, better, false);
}
