/*
 * Shows one kind of soldier: its picture, its strengths beside those of the next level, and the
 * button that starts or finishes an upgrade. Show sets m_soldier before the window opens, and the
 * arrows change it; _refresh then fills the window from the tables for that soldier. Changes to
 * soldiers or resources lead to the same refresh, while SecondPassed updates just a running
 * upgrade. Pressing a strength or an armour cell shows a tip until the press ends.
 */
#include "Classes/UI/Hero/HeroNewTrainSoldierDetailFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Soldier.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/City/Player_Soldier.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/SoldierPicture.h"
#include "Classes/UI/Common/CellsWith.h"
#include "Classes/UI/Hero/SoldierUpgradePrice.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "battle/ParaManager.h"
#include "uitoolkit/D_UI.h"
#include "uitoolkit/Lacking.h"

// A type number is added to these to get its name: attack type 3 is text 60103, armour 2 is text
// 60107.
constexpr int AttackNames = 60100, ArmourNames = 60105;
constexpr const char* Attack = "#CanvasSoldier.CanvasAttack";

// A value below 0 means that no upgrade is running; otherwise it is the soldier's id.
static int upgraded() { return my<Player_Soldier>()->GetUpgradeSoldierId(); }
static int levelOf(const T_SoldierInfo& soldier) { return GetMainPlayer()->GetSoldierLevel(soldier.Id); }

void HeroNewTrainSoldierDetailFrame::Show(int soldier, bool viewOnly, bool animated) {
    // Both are set first, as _initData draws from them.
    m_soldier = soldier;
    m_viewOnly = viewOnly;
    FormBase2::Show(animated);
}

void HeroNewTrainSoldierDetailFrame::_initUI() {
    Click("#ButtonUpgrade", &HeroNewTrainSoldierDetailFrame::_onClickButtonUpgrade);
    Click("#CanvasSoldier.ButtonPre", [this] { _turn(-1); });
    Click("#CanvasSoldier.ButtonNext", [this] { _turn(1); });
    for (const char* path : {Attack, "#CanvasSoldier.CanvasDefense"}) _tellWhileHeld(Get(path));
    // The inner Canvas is what gets pressed; the cell around it carries the armour's number, which
    // _showTip reads.
    for (D_Canvas* item : CellsWith(*Get<D_Canvas>("#CanvasItems"), "Canvas")) _tellWhileHeld(item->Get("Canvas"));
}

void HeroNewTrainSoldierDetailFrame::_initData() {
    Visible("CanvasPop", false);
    Listen(SecondPassed, &HeroNewTrainSoldierDetailFrame::_updateSecond);
    // Resources are among the reasons to refresh, because the price is shown against the money the
    // player holds.
    Listen({SoldiersChanged, ResourceChanged}, [this] { _refresh(); });
    _refresh();
}

// ---- the strengths of the soldiers

void HeroNewTrainSoldierDetailFrame::_refresh() {
    const T_SoldierInfo* soldier = IsShow() ? StaticDB::GetSoldierInfo(u16(m_soldier)) : nullptr;
    if (!soldier) return;
    Image("#CanvasSoldier.Image", SoldierPicture(*soldier));
    TextId("#CanvasSoldier.LabelName", soldier->NameId);
    Image("#CanvasSoldier.CanvasAttack.Image", "ui/res/soldier/attack_type_%d.png", soldier->Attack_Type);
    Image("#CanvasSoldier.CanvasDefense.Image", "ui/res/soldier/denfense_type_%d.png", soldier->Defense_Type);
    for (D_Canvas* item : CellsWith(*Get<D_Canvas>("#CanvasItems"), "Canvas"))  // their tags are kinds of armour
        item->Text("Label", "%d%%", ParaManager::GetAttackRatio(soldier->Attack_Type, u8(item->getTag())));
    _fillButtons(*soldier);
    _fillStrength(*soldier);
    _fillInfos(*soldier);
}

// Sets the present level beside the next: at level 4 it reads rows 4 and 5. Without a next row the
// marker Maximum stands in for the number. Without a present row the list stays as it was.
void HeroNewTrainSoldierDetailFrame::_fillStrength(const T_SoldierInfo& soldier) {
    constexpr Hero_Attr Crystal{66};
    const int level = levelOf(soldier);
    const T_SoldierLvlInfo *now = StaticDB::GetSoldierLvlInfo(soldier.Id, u8(level)),
                           *next = StaticDB::GetSoldierLvlInfo(soldier.Id, u8(level + 1));
    if (!now) return;
    const auto row = [&](Hero_Attr attribute, i32 T_SoldierLvlInfo::*value) {
        return T_HeroProperty{
            .attr = attribute, .value = now->*value, .next = next ? next->*value : T_HeroProperty::Maximum};
    };
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")
        ->SetDatas({{.attr = Attr_LevelIcon, .value = level, .next = next ? level + 1 : T_HeroProperty::Maximum},
                    row(Attr_Attack, &T_SoldierLvlInfo::Attack),
                    row(Attr_HP, &T_SoldierLvlInfo::HP),
                    row(Crystal, &T_SoldierLvlInfo::BuildCrystal)});
}

void HeroNewTrainSoldierDetailFrame::_fillInfos(const T_SoldierInfo& soldier) {
    constexpr int Favourites = 60121, Targets = 60130;
    const int level = levelOf(soldier);
    const T_SoldierLvlInfo* now = StaticDB::GetSoldierLvlInfo(soldier.Id, u8(level));
    if (!now) return;
    // The texts for these kinds follow one another: favourite 2 gives 60121 + 2 = 60123.
    TextId("#CanvasInfo.CanvasCell1.Label", Favourites + soldier.Attack_Favorite);
    TextId("#CanvasInfo.CanvasCell2.Label", Targets + soldier.Attack_Target);
    Text("#CanvasInfo.CanvasCell3.Label", "%d", soldier.Space);
    Text("#CanvasInfo.CanvasCell4.Label", "%ds", now->BuildTime);
    Text("#CanvasInfo.CanvasCell5.Label", "%d", soldier.Move_Speed);
    Text("#CanvasInfo.CanvasCell6.Label", FormateTime(u32(now->UpgradeTime), Time_Seconds, true));
    // With 10 levels the time shows up to level 9. It is hidden as well while this soldier is
    // being upgraded, when the button has its own countdown.
    Visible("#CanvasInfo.CanvasCell6", size_t(level) < soldier.levels.size() && upgraded() != soldier.Id);
}

// ---- the soldiers' next level, or the reason why there is none

void HeroNewTrainSoldierDetailFrame::_fillButtons(const T_SoldierInfo& soldier) {
    constexpr int AnotherIsTrained = 60543, NextLevel = 914891, Finish = 914123;
    const int level = levelOf(soldier);
    const bool isHighest = size_t(level) >= soldier.levels.size(), isUpgraded = upgraded() == soldier.Id;
    const SoldierDepend* missing = isHighest ? nullptr : my<Player_Soldier>()->CheckSoldierDepend(&soldier);
    const bool isOther = !isHighest && !missing && upgraded() >= 0 && !isUpgraded;
    const bool canUpgrade = !isHighest && !missing && !isOther && !m_viewOnly;
    Visible({{"#LabelMax", isHighest}, {"#LabelHint", missing || isOther}, {"#ButtonUpgrade", canUpgrade}});
    if (isOther) TextId("#LabelHint", AnotherIsTrained);
    if (const T_SoldierInfo* needed = missing ? StaticDB::GetSoldierInfo(u16(missing->id)) : nullptr)
        TextId("#LabelHint", Phrase::NeedsLevel, GetTextInfo(needed->NameId), missing->level);
    if (!canUpgrade) return;
    Visible("#ButtonUpgrade.LabelCD", isUpgraded);
    if (GetControl("#ButtonUpgrade.Name")) TextId("#ButtonUpgrade.Name", isUpgraded ? Finish : NextLevel);
    Image("#ButtonUpgrade.Canvas.ImageIcon", isUpgraded ? "icon/Assemble/credit.png" : "icon/Assemble/money.png");
    if (isUpgraded) return _updateSecond(0);
    const T_SoldierLvlInfo* now = StaticDB::GetSoldierLvlInfo(soldier.Id, u8(level));
    if (now)
        ShowPrice(*this, "#ButtonUpgrade.Canvas.Label", now->UpgradeMoney, GetMainPlayer()->GetMoney(),
                  {{255, 38, 38}, {245, 249, 255}});
    CentreRow(Get<D_Canvas>("#ButtonUpgrade.Canvas"), 4);
}

void HeroNewTrainSoldierDetailFrame::_updateSecond(float) {
    // The upgrade may belong to a soldier the player has turned away from; its countdown must stay
    // off the present one's button.
    if (IsShow() && upgraded() == m_soldier)
        ShowSoldierUpgrade(*this, "#ButtonUpgrade.LabelCD", "#ButtonUpgrade.Canvas.Label");
}

void HeroNewTrainSoldierDetailFrame::_onClickButtonUpgrade() {
    // One button serves both cases: it finishes this soldier's upgrade if that is running, and
    // otherwise starts one. Nothing is started while another soldier's upgrade runs or the level
    // has no row.
    if (upgraded() == m_soldier) return FinishSoldierUpgrade(this);
    const auto* now = StaticDB::GetSoldierLvlInfo(u8(m_soldier), u8(GetMainPlayer()->GetSoldierLevel(m_soldier)));
    if (upgraded() >= 0 || !now) return;
    // If this returns true the click ends here, and DoPay isn't reached.
    if (!Player_Res::AlertSupplyWithItemToType({{Pay_Money, now->UpgradeMoney}}, PayAlert_UpgradeSoldier, {m_soldier}))
        PayAlertFrame::m_pThis->DoPay(Pay_Money, now->UpgradeMoney, PayAlert_UpgradeSoldier, {m_soldier}, this, true);
}

void HeroNewTrainSoldierDetailFrame::_turn(int step) {
    std::vector<int> shown;
    // Gathers the soldiers marked Show; for one that isn't marked, the arrows do nothing.
    for (const auto& [id, soldier] : StaticDB::GetSoldierInfos())
        if (soldier.Show) shown.push_back(id);
    const auto present = std::ranges::find(shown, m_soldier);
    if (present == shown.end()) return;
    // Adding the size keeps the index from going below 0: among 5, one step back from 0 gives (0 -
    // 1 + 5) % 5 = 4, and one forward from 4 gives 10 % 5 = 0.
    m_soldier = shown[(present - shown.begin() + step + shown.size()) % shown.size()];
    _refresh();
}

// ---- tips, while the player presses what they explain

void HeroNewTrainSoldierDetailFrame::_tellWhileHeld(D_Control* control) {
    control->AppendEvent(Evt_Down, {this, &HeroNewTrainSoldierDetailFrame::_showTip});
    // Three events can end the press. Without Evt_MoveOut and Evt_Cancel the tip would stay when
    // the finger slides away.
    for (D_UI_EvtType end : {Evt_Click, Evt_MoveOut, Evt_Cancel})
        control->AppendEvent(end, {this, &HeroNewTrainSoldierDetailFrame::_hideTip});
}

void HeroNewTrainSoldierDetailFrame::_showTip(D_Control* control) {
    constexpr int Attacks = 60134, Defends = 60135;
    const T_SoldierInfo* soldier = StaticDB::GetSoldierInfo(u16(m_soldier));
    if (!soldier) return;
    std::string text;
    if (control->GetCanvas() != Get("#CanvasSoldier")) {  // the tag of the control is the text about this armour
        const int armour = control->GetCanvas()->getTag();
        text = FormatText(
            GetTextInfo(control->getTag()),
            {ParaManager::GetAttackRatio(soldier->Attack_Type, u8(armour)), GetTextInfo(ArmourNames + armour)});
    } else if (control == GetControl(Attack)) {
        text = FormatText(GetTextInfo(Attacks), {GetTextInfo(AttackNames + soldier->Attack_Type)});
    } else {
        text = FormatText(GetTextInfo(Defends), {GetTextInfo(ArmourNames + soldier->Defense_Type)});
    }
    Text("#LabelTip", text);
    Visible("CanvasPop");
    _placeTip(*control);
}

// On the right of what it explains, or on the left at the window's edge.
void HeroNewTrainSoldierDetailFrame::_placeTip(const D_Control& control) {
    D_Canvas& panel = *Get("#LabelTip")->GetCanvas();
    const float gap = GetFixedSize(10), width = float(panel._width());
    // The corner goes through world coordinates, as the panel may have another parent.
    const engine::Point corner = control.getParent()->toWorld(control.getPosition());
    const float right = corner.x + float(control._width()) + gap;
    // A control at x 900, 80 wide, with a gap of 10 and a panel of 300 needs 1290. On a screen of
    // 1280 the panel goes left, to 900 - 10 - 300 = 590.
    const bool hasRoom = right + width <= D_UI::GetScreenSize().width;
    panel.setPosition(panel.getParent()->toNode(
        {hasRoom ? right : corner.x - gap - width, corner.y + float(control._height() - panel._height()) / 2}));
}

void HeroNewTrainSoldierDetailFrame::_hideTip(D_Control*) { Visible("CanvasPop", false); }
