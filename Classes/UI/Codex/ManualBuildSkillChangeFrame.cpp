/*
 * Lists the skills of the series of building looks, reached or not, and lets the player activate
 * one. _initData flattens them into pairs of mark and side. _select stores the picked pair in
 * m_choice and fills the details, and the buttons act on m_choice. The skills are looked up again
 * from the pair at each step, so a Choice holds no pointers.
 */
#include "Classes/UI/Codex/ManualBuildSkillChangeFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/BuildingHandler.h"
#include "Classes/UI/Codex/BuildSkinSkills.h"
#include "Classes/UI/Codex/ManualBuildSubFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/FrameManager.h"

static const T_SkillInfo* works() { return GetMainPlayer()->GetBuildSkinSkillInfo(nullptr); }

void ManualBuildSkillChangeFrame::_initUI() {
    m_list.Bind(this, "#ListBoxSkills", &ManualBuildSkillChangeFrame::_fillSkill);
    m_list.OnClick(this, &ManualBuildSkillChangeFrame::_select);
    Click("#CanvasButtons.ButtonUse", &ManualBuildSkillChangeFrame::_use);
    for (const char* button : {"#CanvasButtons.ButtonUpgrade", "#CanvasButtons.ButtonUnlock"})
        Click(button, &ManualBuildSkillChangeFrame::_openSeries);
}

void ManualBuildSkillChangeFrame::_initData() {
    constexpr size_t LeastCells = 7;
    std::vector<Choice> choices;
    int chosen = 0;
    for (const T_BuildSkinTypeInfo* type : GetBuildSkinSeries()) {
        const BuildSkinSkills series(type->TypeMark);
        for (int side : {0, 1}) {
            const T_SkillInfo* skill = series.skills[size_t(side)];
            if (!skill) continue;
            // Taken before the push, the size is the index that this skill is about to get. If no
            // listed skill is active, chosen stays 0.
            if (skill == works()) chosen = int(choices.size());
            choices.push_back({type->TypeMark, side});
        }
    }
    // Pads the list to at least 7 cells with default choices, whose mark is 0: 4 skills get 3
    // empty cells, while 10 skills get none.
    choices.resize(std::max(choices.size(), LeastCells));
    m_list.BindAndSelect(std::move(choices), chosen);
    D_ListBox* list = m_list.GetListBox();
    // The view is adjusted by rows, so the cell's index is divided by the cells in a row: with 4
    // in a row, cell 9 lies in row 2.
    list->AdjustViewAtIndex(chosen / list->CellsPerRow(), false, Adjust_Center);
}

void ManualBuildSkillChangeFrame::_fillSkill(D_Canvas& cell, const Choice& choice) {
    if (!choice.mark) return cell.Visible({{"Image", false}, {"Label", false}, {"ImageLock", false}});
    const BuildSkinSkills series(choice.mark);
    // The dereference relies on _initData, which leaves out the sides without a skill; empty cells
    // have returned above.
    const T_SkillInfo& skill = *series.skills[size_t(choice.side)];
    cell.Image("Image", "icon/skill/%s.png", skill.Icon.data());
    cell.Grey("Image", !series.isReached);
    cell.Visible({{"Image", true}, {"Label", true}, {"ImageLock", !series.isReached}});
    cell.TextId("Label", Phrase::ShortLevel, skill.Lvl);
}

// An empty cell is refused before anything is stored, so m_choice and the details stay with the
// last real skill.
bool ManualBuildSkillChangeFrame::_select(const Choice& choice) {
    constexpr int Collect = 9624, InUse = 34797;
    if (!choice.mark) return false;
    m_choice = choice;
    const BuildSkinSkills series(choice.mark);
    const T_SkillInfo* skill = series.skills[size_t(choice.side)];
    TextId("#LabelName", skill->NameId);
    ScrollText("#LabelDesc", GetTextInfo(int(skill->TextId)));
    auto* buttons = Get<D_Canvas>("#CanvasButtons");
    buttons->Visible(
        {{"ButtonUpgrade", series.isReached}, {"ButtonUse", series.isReached}, {"ButtonUnlock", !series.isReached}});
    // Looks for the row after the one that series.row holds. Without one there is nothing more to
    // collect, so the button is disabled and says so.
    const bool hasNext = StaticDB::GetBuildSkinTalenInfoNext(choice.mark, series.row->SkillLv);
    buttons->Enable("ButtonUpgrade", hasNext);
    buttons->TextId("ButtonUpgrade.Label", hasNext ? Collect : Phrase::HighestLevel);
    // The active skill can't be chosen again; its button is disabled and reads as in use.
    buttons->Enable("ButtonUse", skill != works());
    buttons->TextId("ButtonUse.Label", skill == works() ? InUse : Phrase::Use);
    PlaceRow(buttons, Gaps_Between);
    return true;
}

void ManualBuildSkillChangeFrame::_use() {
    RequestBuildSkinSelect(m_choice.mark, m_choice.side);
    Close(false);
}

void ManualBuildSkillChangeFrame::_openSeries() {
    Close(false);
    FrameManager::m_pThis->PopFrame(ManualFrane::m_pThis, true, false);  // a building's window may lie over the codex
    ManualFrane::m_pThis->Show(Manual_BuildSkins, -1, false, -1);
    // The mark is set after the codex has been opened again, because ManualBuildSubFrame::Close
    // resets it to 0 and a mark set earlier could be lost.
    ManualBuildSubFrame::m_pThis->SetCurMarkID(m_choice.mark);
}
