/*
 * Lists what each refinement level demands and grants, and marks the levels that one soul arm has
 * reached. Show takes that arm's level into m_reached, _initData hands the static levels to the
 * list binder, and _fillLevel draws a row for each. The progress has to be stored before the form
 * opens, because the rows are coloured by comparing their index with it.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsRefineTipFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/PartAt.h"

// An id for which the player has no soul arm counts as level 0, so no row is marked as reached.
void HeroSoulArmsRefineTipFrame::Show(u16 id, bool animated) {
    const SoulArmsInfoNode* arms = GetMainPlayer()->GetSoulArm(id);
    m_reached = arms ? arms->attributeLevel : 0;
    FormBase2::Show(animated);
}

void HeroSoulArmsRefineTipFrame::_initUI() { m_levels.Bind(this, "#ListBox", &HeroSoulArmsRefineTipFrame::_fillLevel); }

void HeroSoulArmsRefineTipFrame::_initData() {
    std::vector<const SoulArmsAttributeAddInfo*> levels;
    for (const SoulArmsAttributeAddInfo& level : StaticDB::GetSoulArmsAttributeAdds()) levels.push_back(&level);
    m_levels.BindItemDatas(levels);
    _spreadList();
}

// A layout may have a view that scrolls over the whole list.
void HeroSoulArmsRefineTipFrame::_spreadList() {
    auto* view = dynamic_cast<D_ScrollViewEx*>(GetControl("CanvasMain.ScrollView"));
    if (!view) return;
    D_ListBox* list = m_levels.GetListBox();
    const engine::Size size = view->getViewSize();
    // Rows totalling 400 in a view 300 high give a content height of 400 and an offset of 300 -
    // 400 = -100. Rows totalling 200 keep the height at 300 and the offset at 0.
    const float rows = float(list->Count() * list->GetTemplate()->_height()), height = std::max(size.height, rows);
    list->SetEnabled(false);
    list->setContentSize({list->getContentSize().width, rows});
    view->setContentSize({size.width, height});
    Tool_forceDoLayout(view->GetContent(), 0, {.column = true});
    view->AdjustViewOffset({0, size.height - height});
}

void HeroSoulArmsRefineTipFrame::_fillLevel(D_Canvas& row, const SoulArmsAttributeAddInfo* level, int index) {
    constexpr int NeedsAttributes = 117788, OfLevel = 117789;
    constexpr engine::Color Reached{89, 182, 29}, Ahead{126, 90, 44};
    // Indices start at 0: with m_reached at 3, rows 0, 1 and 2 are reached and row 3 is the next
    // goal.
    const bool isReached = index < m_reached;
    row.TextId("LabelProperty", NeedsAttributes, level->NeedNum);
    // The stored quality is one below the displayed number, so 0 reads as 1.
    row.TextId("LabelLevel", OfLevel, level->NeedQuality + 1);
    row.Image("ImageBg", isReached ? "ui/res/SoulArms/horcrux_01.png" : "ui/res/SoulArms/horcrux_02.png");
    row.Get("ImageBg")->setOpacity(isReached ? 255 : 77);

    const std::pair<Hero_Attr, int> bonuses[] = {{Attr_Attack, level->Attack},
                                                 {Attr_Critical, level->Crit},
                                                 {Attr_Dodge, level->Dodge},
                                                 {Attr_HitDamage, level->Hit_DMG},
                                                 {Attr_HP, level->HP},
                                                 {Attr_Accuracy, level->Roquet},
                                                 {Attr_Tenacity, level->Tenacity},
                                                 {Attr_SkillLevels, level->SkillAdd}};
    auto* places = row.Get<D_Canvas>("CanvasRight.CanvasProperties");
    for (D_Control* place : places->GetControls()) place->setVisible(false);
    size_t used = 0;
    for (const auto& [attribute, value] : bonuses) {
        // A zero bonus takes no place, so the shown ones leave no gap: with only Attack and HP
        // set, they fill places 0 and 1. Once the places run out, later entries of the table are
        // left out.
        if (!value || used == places->GetControls().size()) continue;
        auto* place = PartAt<D_Canvas>(places, used++);
        place->setVisible(true);
        place->Get<D_PropertyCanvas>("PropertyIcon")->SetPropertyTip(attribute);
        place->Text("Label", "+%d", value);
        place->Get<D_Label>("Label")->SetColor(isReached ? Reached : Ahead);
    }
    CentreRow(places, 6);
}
