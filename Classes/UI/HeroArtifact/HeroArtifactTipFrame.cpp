/*
 * One popup with four views, of which Show's tip argument picks one. _initData derives the
 * artifact type from the hero's quality, makes the chosen part visible and runs its fill method,
 * which reads the static tables for that type. The view that asks has a button as well: _confirm
 * checks the credit, stores whether to ask again and calls
 * HeroArtifactRefreshFrame::RequestRefresh.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactTipFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Artifact.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "uitoolkit/D_ListBox.h"

// Both members are set before the base class shows the frame, because _initData reads them. The
// hero must not be null, as its info is read there.
void HeroArtifactTipFrame::Show(Hero* hero, E_ArtifactTipType tip) {
    m_hero = hero;
    m_tip = tip;
    BaseFrame::Show();
}

void HeroArtifactTipFrame::_initUI() {
    Click("#CloseImg", [this] { Close(false); });
    Click("#BtnOK", &HeroArtifactTipFrame::_confirm);
    _bindCheckBoxClick(
        "#CheckCanvas.CheckBox", [](D_Control*, bool) {}, false);
}

void HeroArtifactTipFrame::_initData() {
    struct Part {
        const char* canvas;
        int title;
        void (HeroArtifactTipFrame::*fill)();
    };
    // The order must match E_ArtifactTipType, since m_tip is the index: ArtifactTip_Levels is 2
    // and picks the third row.
    static constexpr Part Parts[] = {
        {"InfoView.RefiningInfoCanvas", 2070, &HeroArtifactTipFrame::_fillDraws},
        {"InfoView.MaxTipCanvas", 68, &HeroArtifactTipFrame::_fillConfirm},
        {"InfoView.UpgradeInfoCanvas", 2069, &HeroArtifactTipFrame::_fillLevels},
        {"InfoView.StarInfoCanvas", 2420, &HeroArtifactTipFrame::_fillStars},
    };
    // Taken from the hero and not from the artifact, so the tables can be shown for a hero that
    // has none yet.
    m_type = ArtifactTypeOf(m_hero->info->Quality);
    for (const Part& part : Parts) Visible(part.canvas, &part == &Parts[m_tip]);
    TextId("#TitleLabel", Parts[m_tip].title);
    const auto fill = Parts[m_tip].fill;
    (this->*fill)();
}

void HeroArtifactTipFrame::_fillDraws() {
    constexpr int FreshFrom = 2071;
    auto* part = Get<D_Canvas>("InfoView.RefiningInfoCanvas");
    part->TextId("TextTip", FreshFrom, StaticDB::GetArtifactRules(m_type).ClearCon);
    for (int i = 0; i < 7; ++i) {
        // An attribute without a row for this type shows 0 as its highest value.
        const auto* attribute = StaticDB::GetArtifactAttrByType(m_type, i);
        part->Text(FormatText("AttrLab_%d", {i}), "%d", attribute ? attribute->Max : 0);
        part->Get<D_PropertyCanvas>(FormatText("AttrIcon_%d", {i}))->SetPropertyTip(Hero::ConvertToHeroAttr(u8(i)));
    }
}

// ---- the question before attributes are drawn

void HeroArtifactTipFrame::_fillConfirm() {
    constexpr int OverPerfect = 113110, Once = 1674, Repeatedly = 2501;
    const ArtifactPrefreshData* drawn = GetMainPlayer()->GetArtifactPreRefreshData(m_type);
    // The warning about a perfect attribute goes before the plain question with the price.
    // _confirm needs the result later to know which of the two was asked.
    m_isPerfect = Player_Artifact::m_pThis->m_remindPerfect && drawn && drawn->HasPerfect();
    const char* label = "InfoView.MaxTipCanvas.TipLabel";
    if (m_isPerfect)
        TextId(label, OverPerfect);
    else
        TextId(label, HeroArtifactRefreshFrame::m_pThis->IsAutomatic() ? Repeatedly : Once,
               StaticDB::GetArtifactRules(m_type).Gem);
    Visible("#CheckCanvas");
    CentreRow(Get<D_Canvas>("#CheckCanvas"), 0);
}

void HeroArtifactTipFrame::_confirm() {
    // With too little credit nothing is stored or requested, and this popup stays open under the
    // alert.
    if (GetMainPlayer()->GetCredit() < StaticDB::GetArtifactRules(m_type).Gem)
        return AlertFrame::m_pThis->Show(Alert_NoCredit, true);
    Player_Artifact* reminders = Player_Artifact::m_pThis;
    // The tick silences just the question that was shown; the other one keeps its own reminder.
    if (_isCheckBoxSelected("#CheckCanvas.CheckBox"))
        (m_isPerfect ? reminders->m_remindPerfect : reminders->m_remindRefresh) = false;
    HeroArtifactRefreshFrame::m_pThis->RequestRefresh();
    Close(false);
}

// ---- tables

static void fillLevel(D_Canvas& row, const T_Artifact& level) {
    row.Text("LevelLabel", "Lv%d", level.Lv);
    row.Text("AttackNum", "%d", level.Attack);
    row.Text("HpNum", "%d", level.Hp);
}

void HeroArtifactTipFrame::_fillLevels() {
    constexpr int Now = 117723;
    auto* part = Get<D_Canvas>("InfoView.UpgradeInfoCanvas");
    Get<D_PropertyCanvas>("#BtnUpAtt")->SetPropertyTip(Attr_Attack);
    Get<D_PropertyCanvas>("#BtnUpHp")->SetPropertyTip(Attr_HP);
    auto* list = part->Get<D_ListBox>("AllListBox");
    list->Build(StaticDB::GetArtifactMaxLevel(m_type));
    for (int i = 0; i < list->Count(); ++i) {
        auto* row = list->Data(i)->Get<D_Canvas>("LevelCanvs");
        row->Visible("Bkg", i % 2 == 0);
        // Rows count from 0 and levels from 1, so row 0 shows level 1.
        if (const T_Artifact* level = StaticDB::GetArtifactByLevel(m_type, i + 1)) fillLevel(*row, *level);
    }
    // A hero without an artifact has no current level, and the line for it is hidden.
    const T_Artifact* now = m_hero->artifact ? StaticDB::GetArtifactByLevel(m_type, m_hero->artifact->level) : nullptr;
    part->Visible("CurLevelCanvs", now);
    if (!now) return;
    part->TextId("CurLevelCanvs.TipLabel", Now);
    fillLevel(*part->Get<D_Canvas>("CurLevelCanvs"), *now);
}

void HeroArtifactTipFrame::_fillStars() {
    constexpr int Row = 5;
    auto* list = Get<D_ListBox>("InfoView.StarInfoCanvas.AllListBox");
    list->Build(StaticDB::GetTypeStarMax(m_type));
    for (int i = 0; i < list->Count(); ++i) {
        auto* row = list->Data(i)->Get<D_Canvas>("LevelCanvs");
        auto* stars = row->Get<D_Canvas>("StarList");
        for (int n = 0; n < Row; ++n) {
            const std::string star = FormatText("SatrImg_%d", {n});
            // Row i stands for star i + 1. For i = 6, 6 % 5 = 1 leaves places 0 and 1 visible:
            // star 7 is two stars of look 3.
            stars->Visible(star, n <= i % Row);
            stars->Image(star, "ui/res/hero/ArtifactStar_%d.png", i >= Row ? 3 : m_type == Artifact_Red ? 2 : 1);
        }
        Tool_forceDoLayoutCenter(stars, 0);
        const T_ArtifactStar* info = StaticDB::GetHerArtifactStarInfo(i + 1, m_type);
        row->Text("AddtionNum", "+%d%%", info ? info->StarNum.percent : 0);
    }
}
