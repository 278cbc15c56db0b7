/*
 * Shows one building of the map, either with its present state or with what an upgrade brings, and
 * carries out the attack or upgrade behind its single button. ShowField sets the plot and the
 * mode, and both _refresh and _act branch on that mode. No field pointer is kept between calls:
 * each refresh or tap starts from the plot number. Changes of the table or of red essence run
 * _refresh again, so prices and button states follow them.
 */
#include "Classes/UI/SandTable/STMainInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/SandTable/STMainFrame.h"

// Plot and mode are stored before the window is shown, because _initData draws from them straight
// away.
void STMainInfoFrame::ShowField(int plot, bool upgrades) {
    m_plot = plot;
    m_upgrades = upgrades;
    FormBase2::Show(true);
}

void STMainInfoFrame::Close(bool animated) {
    FormBase2::Close(animated);
    // The main screen hides its plot buttons while a pop-up is shown, so it is asked to place them
    // again, after the base class has begun to close this one.
    if (auto* main = STMainFrame::m_pThis.Shown()) main->RefreshTipBtn(false);
}

void STMainInfoFrame::_initUI() { Click("#ButtonUpgrade", &STMainInfoFrame::_act); }

void STMainInfoFrame::_initData() {
    Listen({SandTableChanged, RedEssenceChanged}, &STMainInfoFrame::_refresh);
    _refresh();
}

// The player may have left and reopened the map meanwhile, so everything is looked up again.
void STMainInfoFrame::_refresh() {
    constexpr int Gatherer = 20312;
    constexpr float Size = 0.3f;
    const SandTableField* field = GetPuzzlePlayer()->GetField(m_plot);
    const T_STL_BuildInfo* building = field ? field->GetBuilding() : nullptr;
    PuzzleScene* scene = GetPuzzlePlayer()->GetScene();
    // A plot without a building or level, or a map without a scene, ends the refresh before
    // anything is changed.
    if (!IsShow() || !building || !scene || !field->GetLevel()) return;
    TextId("#LabelTitle", building->NameId);
    TextId("#LabelDesc", building->TextId);
    // A building without a second picture gets the gatherer; other kinds of plot keep the zero.
    const int own = field->GetPlot().ImgId2, picture = !own && field->GetKind() == field->Building ? Gatherer : own;
    ShowNode(GetControl("#CanvasField"), scene->GetPuzzle(field->GetPlot().ImgId, picture, field->GetLevel()->level),
             Size);
    const bool isPvp = field->GetKind() == field->PvpField;
    // The attack and the upgrade share the button area, so it is shown for a player's field in
    // both modes, and for an ordinary building only when upgrading.
    Visible({{"CanvasMain.CanvasPlayer", isPvp},
             {"CanvasMain.CanvasItems", isPvp || m_upgrades},
             {"CanvasMain.CanvasItems.CanvasRes", m_upgrades},
             {"CanvasMain.CanvasItems.CanvasSrRes", !m_upgrades},
             {"CanvasMain.CanvasButtons", isPvp || m_upgrades}});
    if (isPvp) _showOwner(*field);
    m_upgrades ? _showUpgrade(*field) : _showInfo(*field);
}

void STMainInfoFrame::_showOwner(const SandTableField& field) {
    auto* avatar = Get<D_AvatarCanvas>("CanvasMain.CanvasPlayer.AvatarCanvas");
    // Owner 0 stands for a field without data. Details that haven't been stored yet give an empty
    // name and portrait, while the player's own name needs no such lookup.
    const i64 owner = field.GetPvpField() ? field.GetPvpField()->owner : 0;
    const SandTableOwnerInfo* info = GetPuzzlePlayer()->GetSandTableOwnerInfo(owner);
    if (field.IsOwer()) {
        avatar->SetAvatar(nullptr);
        Text("CanvasMain.CanvasPlayer.Label", GetMainPlayer()->GetName());
    } else {
        avatar->SetAvatar(info ? info->avatar : HeadInfo{});
        Text("CanvasMain.CanvasPlayer.Label", info ? info->name : "");
    }
    avatar->SetTouchUserId(owner);
}

// Without a next value the row shows the present one alone, as the information mode needs; the
// upgrade mode passes both.
static T_HeroPropertyEx row(const char* icon, int text, i64 value, i64 next = T_HeroProperty::None,
                            std::string suffix = {}) {
    T_HeroPropertyEx row;
    row.icon = icon;
    row.tipTextId = text;
    row.value = i32(value);
    row.next = i32(next);
    row.suffix = std::move(suffix);
    return row;
}
constexpr const char *Star = "ui/res/soldier/Lv1.png", *Store = "icon/Assemble/BlueCrystal.png",
                     *Yield = "ui/res/smain/output.png";
enum { LevelName = 31766, StoreText = 1003, YieldText = 125001 };

void STMainInfoFrame::_showUpgrade(const SandTableField& field) {
    constexpr int Raise = 34349;
    const T_STL_BuildLvlInfo *now = field.GetLevel(), *next = field.GetNextLevel();
    Enable("#ButtonUpgrade", next && !field.GetUpgradeLeft());
    TextId("#ButtonUpgrade.Label", Raise);
    // At the highest level the button has just been disabled and there is nothing to compare, so
    // the list and the price aren't filled.
    if (!next) return;
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")
        ->SetExDatas({row(Star, LevelName, now->level, next->level),
                      row(Store, StoreText, now->Resources_Stored, next->Resources_Stored),
                      row(Yield, YieldText, now->Resource_Productivity, next->Resource_Productivity)});
    const i32 held = i32(my<Player_Wealth>()->GetRedEssence());
    Get<D_ItemNewCanvas>("#ItemNewCanvas")
        ->SetRes({.id = ResourceType::RedEssence, .count = i32(next->cost), .ownedCount = held});
    // Too little essence greys the button but leaves it enabled. With 300 held and a cost of 500
    // the tap still reaches _upgrade, which handles the shortage.
    Grey("#ButtonUpgrade", field.GetUpgradeLeft() || held < i32(next->cost));  // a tap leads to supplies
}

void STMainInfoFrame::_showInfo(const SandTableField& field) {
    constexpr int Own = 34324, Attack = 34323;
    const T_STL_BuildLvlInfo* now = field.GetLevel();
    // The amount in store is the value and the capacity its suffix, so 120 of 500 reads as 120
    // followed by /500.
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")
        ->SetExDatas({row(Star, LevelName, now->level),
                      row(Store, StoreText, field.GetStorage(), T_HeroProperty::None,
                          "/" + std::to_string(now->Resources_Stored)),
                      row(Yield, YieldText, now->Resource_Productivity)});
    // The rest deals with holding and attacking, which only a player's field has.
    if (!field.GetPvpField()) return;
    const int protection = field.GetProtectionLeft();
    // A held time of zero swaps the time for the canvas that says otherwise. The row is centred
    // after the text is set, since its width depends on it.
    Get("#LabelTime")->GetCanvas()->setVisible(field.GetHeld());
    Visible("#CanvasNot", !field.GetHeld());
    Text("#LabelTime", FormateTime(u32(field.GetHeld()), Time_Seconds, false));
    CentreRow(Get("#LabelTime")->GetCanvas(), 5);
    // An attack needs a foreign field, no protection left and the hero standing on this very plot.
    // Protection also wins the label: while it lasts, its countdown replaces both texts, even on
    // the player's own field.
    Enable("#ButtonUpgrade", !field.IsOwer() && !protection && GetPuzzlePlayer()->GetHeroPlot() == m_plot);
    protection ? Text("#ButtonUpgrade.Label", FormateTime(u32(protection), Time_Seconds, false))
               : TextId("#ButtonUpgrade.Label", field.IsOwer() ? Own : Attack);
}

void STMainInfoFrame::_act() {
    SandTableField* field = GetPuzzlePlayer()->GetField(m_plot);
    if (!field) return;
    if (m_upgrades) return _upgrade(*field);
    // This repeats only the tests for a field and a team; ownership, protection and the hero's
    // place are left to the button's state.
    if (!field->GetPvpField() || Refuse(!CHeroTeamMgr::m_pThis->GetEnableHeroTeamId(), CHeroTeamMgr::NobodyFights))
        return;
    my<Player_ModeBattles>()->AttackSandTablePlayer(field->GetPvpField()->id, 0);
}

// Level, running upgrade and price are tested again, as the plot may have changed since the button
// was drawn.
void STMainInfoFrame::_upgrade(SandTableField& field) {
    constexpr int RedEssenceText = 34357;
    constexpr u16 Built = 159;
    const T_STL_BuildLvlInfo* next = field.GetNextLevel();
    if (!next || field.GetUpgradeLeft()) return;
    if (my<Player_Wealth>()->GetRedEssence() < next->cost) {
        // Supplies are offered first. The plain message is the fallback for when that call returns
        // false.
        if (!Player_Res::AlertSupplyWithItem({{ResourceType::RedEssence, i32(next->cost)}}))
            MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::NotEnough), {GetTextInfo(RedEssenceText)}));
        return;
    }
    // A player's field is named by its own id together with the plot, an ordinary building by the
    // plot alone.
    if (field.GetPvpField())
        RequestUpdatePvpField(field.GetPvpField()->id, m_plot);
    else
        RequestUpgradeSandTableBuilding(m_plot);
    // Sound and closing follow the request at once, without waiting for an answer.
    AudioManager::m_pThis->PlayEffect(Built, false);
    Close(true);
}
