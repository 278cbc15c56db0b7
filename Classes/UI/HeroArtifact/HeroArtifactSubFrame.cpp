/*
 * Fills the hero view's artifact page and paints the button that stands for it. Refresh picks
 * between the view of an existing artifact and the empty view, then fills the attributes, the
 * level and the attack and HP values from the static tables. Clicks open the tip, draw and upgrade
 * frames for the hero shown. The button's draw function takes its hero from HeroMainFrame and uses
 * nothing of the page itself.
 */
#include "Classes/UI/HeroArtifact/HeroArtifactSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/UI/Common/Cells/D_PropertyCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroArtifact/ArtifactSlot.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactTipFrame.h"
#include "Classes/UI/HeroArtifact/HeroArtifactUpgradeFrame.h"
#include "uitoolkit/D_Canvas.h"

// The page's button shows the artifact with its level and stars. From the sixth star on the row begins again, in
// another colour.
static void draw(D_Canvas& button) {
    constexpr int Row = 5;
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const ArtifactData* artifact = hero ? hero->artifact : nullptr;
    button.Visible({{"ArtifactLabel", artifact}, {"StarCanvas", artifact}});
    if (!artifact) return button.Image("ArtifactIcon", "ui/res/HeroNew/hq_back_01.png");
    const bool isRed = ArtifactTypeOf(hero->info->Quality) == Artifact_Red;
    button.Image("ArtifactIcon", isRed ? "ui/res/hero/aritfacticon.png" : "ui/res/hero/aritfacticonpurple.png");
    button.Text("ArtifactLabel", "Lv%d", artifact->level);
    // Stars count from 1 within a row: star 5 gives (5 - 1) % 5 + 1 = 5 and star 7 gives 2.
    // Without a star it is 0.
    const int shown = artifact->star ? (artifact->star - 1) % Row + 1 : 0;
    // The second row has look 3 for both types, so star 7 shows two pictures of look 3. In the
    // first row the type decides.
    const int look = artifact->star > Row ? 3 : isRed ? 2 : 1;
    for (int i = 0; i < Row; ++i) {
        const std::string star = FormatText("StarCanvas.ImgStar_%d", {i});
        // At star 0 one picture stays visible and is greyed below, so that the row isn't empty.
        button.Visible(star, i < std::max(shown, 1));
        button.Image(star, "ui/res/hero/ArtifactStar_%d.png", look);
        button.Grey(star, !shown);
    }
}

static const HostPage s_page(Refresh_Artifact, HeroArtifactSubFrame::m_pThis, {.draw = draw});

void HeroArtifactSubFrame::_initUI() {
    Click("#BtnTip", [this] {
        SetPopFrame(HeroArtifactTipFrame::m_pThis);
        HeroArtifactTipFrame::m_pThis->Show(GetHero(), ArtifactTip_Draws);
    });
    Click("#FreshCanvas.BtnFresh", [this] { HeroArtifactRefreshFrame::m_pThis->Show(GetHero()->id); });
    Click("#BtnCanvas.BtnUpGrade",
          [this] { HeroArtifactUpgradeFrame::m_pThis->Show(GetHero()->id, ArtifactUp_Level); });
    Click("#BtnCanvas.BtnUpStar", [this] { HeroArtifactUpgradeFrame::m_pThis->Show(GetHero()->id, ArtifactUp_Star); });
}

void HeroArtifactSubFrame::Refresh(bool) {
    constexpr int FreshAt = 2068;
    // A hidden page, or one without a hero, keeps its old contents. The code below reads the hero
    // freely after this check.
    const Hero* hero = IsShow() ? GetHero() : nullptr;
    if (!hero) return;
    const ArtifactData* artifact = hero->artifact;
    Visible({{"#CanvasMain", artifact}, {"#TopArrt", artifact}, {"#CanvasEmpty", !artifact}});
    // _fillAttributes dereferences the artifact, so the empty case has to leave here.
    if (!artifact) return _fillEmpty();
    StepManager::m_pThis->CheckGuideByFormShow(Guide_HeroArtifact);

    const E_ArtifactType type = StaticDB::GetArtifactTypeByID(artifact->id);
    const int freshFrom = StaticDB::GetArtifactRules(type).ClearCon;
    // The next star's row in the table decides: where there is none, TipCanvas takes the place of
    // the buttons.
    const bool canGrow = StaticDB::GetHerArtifactStarInfo(artifact->star + 1, type);
    Image("#ArtifactBg", GetArtifactPicture(type));
    Visible({{"#FreshCanvas", artifact->level >= freshFrom},
             {"#LocakTipCanvas", artifact->level < freshFrom},
             {"#BtnCanvas", canGrow},
             {"#TipCanvas", !canGrow}});
    TextId("#LocakTipCanvas.LabelTip", FreshAt, freshFrom);
    _fillAttributes();
    // The label is looked up first, so a layout without it works, too.
    if (GetControl("#LabelLevel")) TextId("#LabelLevel", Phrase::Lv, artifact->level);
    Get<D_PropertyCanvas>("#BtnAtt")->SetPropertyTip(Attr_Attack);
    Get<D_PropertyCanvas>("#BtnHp")->SetPropertyTip(Attr_HP);
    if (const T_Artifact* level = StaticDB::GetArtifactByLevel(type, artifact->level)) {
        Text("#AtkNumLabel", "%d", level->Attack);
        Text("#HpNumLabel", "%d", level->Hp);
    }
}

// Purple heroes have to be awakened before they get an artifact.
void HeroArtifactSubFrame::_fillEmpty() {
    constexpr int WhenItWakes = 917412;
    const T_ArtifactRules& rules = StaticDB::GetArtifactRules(Artifact_Purple);
    if (GetControl("#CanvasEmpty.Label")) TextId("#CanvasEmpty.Label", WhenItWakes, rules.Awake, rules.Star);
}

void HeroArtifactSubFrame::_fillAttributes() {
    const ArtifactData& artifact = *GetHero()->artifact;
    const int places = StaticDB::GetArtifactRules(StaticDB::GetArtifactTypeByID(artifact.id)).ClearNum;
    // A slot is drawn, locked or absent. With ClearNum 2 and one attribute, slot 0 shows the
    // attribute, slot 1 the lock and slot 2 neither.
    for (int i = 0; i < 3; ++i) {
        const bool isDrawn = i < int(artifact.GetAttributes().size());
        auto* slot = Get<D_Canvas>(FormatText("#AttributeCanvs%d", {i}));
        slot->setVisible(isDrawn);
        Visible(FormatText("#AttributeLockCanvs%d", {i}), !isDrawn && i < places);
        if (!isDrawn) continue;
        FillArtifactSlot(*slot, artifact, artifact.attributes[i]);
        slot->Visible("AttrubuteValue", false);  // a ring shows the value instead
    }
}
