/*
 * Shows the album's levels in a list that starts near the present level, with a button that asks
 * before activating. A change of the album rebuilds the list and the button, while a change of
 * items or resources only refreshes the question.
 */
#include "Classes/UI/Pet/HeroPetSpaceManualMore.h"

#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/Lacking.h"

void HeroPetSpaceManualMore::_initUI() {
    constexpr int ActivateUpTo = 113137;
    m_levels.Bind(this, "#ListBox", &HeroPetSpaceManualMore::_fillLevel);
    Click("CanvasMain.Button", [this] { m_question.Ask(this, ActivateUpTo, true); });
}

void HeroPetSpaceManualMore::_initData() {
    Listen(PetAlbumChanged, &HeroPetSpaceManualMore::_refresh);
    Listen({ItemChanged, ResourceChanged}, [this] { m_question.Refresh(); });
    _refresh();
}

void HeroPetSpaceManualMore::_refresh() {
    if (!IsShow()) return;
    std::vector<const T_PetAlbum*> levels;
    for (const auto& [id, level] : StaticDB::GetPetAlbums()) levels.push_back(&level);
    const int present = GetPetAlbumLevel();
    // Rows count from 0, so present level 5 scrolls to row 4; the max keeps level 0 at row 0
    // instead of -1.
    m_levels.GetListBox()->SetFirstBuildCallback(
        [this, present](int) { m_levels.GetListBox()->AdjustViewAtIndex(std::max(present - 1, 0)); });
    m_levels.BindItemDatas(levels);
    const bool hasNext = StaticDB::GetAlbumByLv(present + 1);
    Visible({{"CanvasMain.Button", hasNext}, {"CanvasMain.LabelMax", !hasNext}});
    Enable("CanvasMain.Button", CanActivatePetAlbum());
}

// Shows two bonuses of the level, in green if the level can be activated.
void HeroPetSpaceManualMore::_fillLevel(D_Canvas& cell, const T_PetAlbum* level) {
    constexpr engine::Color Brown{152, 88, 32}, Green{2, 123, 0};
    constexpr u16 Waits = 601;
    // HP, attack, tenacity, hit damage, dodge, accuracy, critical, real damage, resistance
    constexpr std::array<int, 9> Kinds{69, 70, Attr_Tenacity, Attr_HitDamage, 71, 72, Attr_Critical, 73, 74};
    const bool isLocked = GetMainPlayer()->GetPetStarSum() < level->StarTotal;
    // A level is locked with too few stars, waiting with enough stars but above the present level,
    // and otherwise active. Only waiting levels get the green text and the effect.
    const bool isWaiting = !isLocked && level->ID > GetPetAlbumLevel();
    cell.Text("LabelNum", "%d", level->Notes);
    ShowLacking(cell, "LabelNum", isLocked, {{255, 32, 32}});
    cell.Visible({{"Image1", !isLocked}, {"Image2", isLocked}});
    // This place in the bonus table is shared by both cells, so the second goes on where the first
    // stopped. With add = {0, 50, 0, 30} at the start, they show +50 and +30; later bonuses aren't
    // shown.
    size_t kind = 0;
    cell.ForEach("CanvasItem%d", 0, 1, [&](D_Canvas& bonus, int) {
        while (kind < Kinds.size() && level->add[kind] < 1) ++kind;
        bonus.setVisible(kind < Kinds.size());
        if (kind == Kinds.size()) return;
        bonus.Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(Hero_Attr(Kinds[kind]));
        // The step to the next kind comes last, after the property tip has used the same index.
        bonus.Text("Label", "+%d", level->add[kind++]);
        bonus.SetGray(isLocked);
        bonus.Visible("ImgLock", isLocked);
        bonus.Get<D_Label>("Label")->SetColor(isWaiting ? Green : Brown);
        bonus.ResetEffectTags(isWaiting ? std::vector{Waits} : std::vector<u16>());
    });
}
