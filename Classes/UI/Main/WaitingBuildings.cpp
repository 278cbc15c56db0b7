/*
 * Brings a list into line with the kinds of building that wait in an editor. Rows are reused by
 * position, and each row's item keeps the key of its kind as its tag, which serves both to spot a
 * change and to tell which kind was tapped.
 */
#include "Classes/UI/Main/WaitingBuildings.h"

#include "Classes/DBC/StaticDB_BuildSkin.h"
#include "Classes/Logic/City/EditPlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/UI/Common/NodePicture.h"
#include "uitoolkit/D_ListBox.h"

static int PictureLevel(const BuildingNode& kind) {
    const T_BuildSkinLvlInfo* skin = GetMainPlayer()->GetBuildSkinBindInfo(kind.baseId);
    // The looks of a skin are numbered in hundreds by TypeMark: mark 3 at level 5 gives 300 + 5 -
    // 100 = 205, while mark 1 gives plain 5.
    return skin ? skin->skin->type->TypeMark * 100 + kind.level - 100 : kind.level;
}

// A row's picture is only created when the row changes to another kind of building.
void ShowWaitingBuildings(D_ListBox& list, EditPlayer& editor, const std::function<void()>& onTap) {
    constexpr int Raised = 15;
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // buildings of the Holy Fire have no levels
    const bool isHolyFire = state == State_Editing || state == State_HolyFireEditing;
    const std::vector<BuildingNode> kinds = editor.GetWaitingBuildings();
    while (list.Count() > int(kinds.size())) list.Remove(list.Count() - 1);
    for (size_t i = 0; i < kinds.size(); ++i) {
        const BuildingNode& kind = kinds[i];
        D_Canvas* row = int(i) < list.Count() ? list.Data(int(i)) : list.Append();
        auto& item = *row->Get<D_Canvas>("ItemCanvas");
        item.Text("LabelNum", "x%d", int(kind.buildings.size()));
        item.Text("LvNum", isHolyFire ? "" : FormatText("Lv%d", {kind.level}));
        item.setPositionY(kind.key() == editor.GetSelectedKind() ? Raised : 0);
        // The count, level and height above can change for the same kind, so they are set before
        // this shortcut.
        if (item.getTag() == kind.key()) continue;
        item.setTag(kind.key());
        const int picture = state == State_WorldBossActivity ? kind.level : PictureLevel(kind);
        ShowNode(item.GetControl("ImgSoldier"), ActionPlayer::GetNodeWithShadow(kind.baseId, picture), 0.3f);
        // The handler keeps a reference to the editor, which must outlive the row. A second tap on
        // the chosen kind passes 0 to drop the choice.
        item.OnClick([&editor, onTap](D_Control* cell) {
            if (onTap) onTap();
            const bool isSelected = cell->getTag() == editor.GetSelectedKind();
            editor.SelectKind(isSelected ? 0 : cell->getTag());
        });
    }
}
