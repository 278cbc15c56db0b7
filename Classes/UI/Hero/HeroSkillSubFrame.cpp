/*
 * Shows the skill of the current hero with its level, description and exp bar, and offers to
 * upgrade or reset it. The static HostPage ties the page to Refresh_Skill and to draw(), which
 * paints the page's button. draw() takes its hero from HeroMainFrame, while the page asks its own
 * GetHero(); both find the skill through the hero's skill id and stop early if there is none.
 */
#include "Classes/UI/Hero/HeroSkillSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

// The page's button shows the skill itself.
static void draw(D_Canvas& button) {
    Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const T_SkillInfo* skill = hero ? StaticDB::GetSkillInfo(hero->GetSkillId()) : nullptr;
    button.Visible("LabelLv", skill);
    if (!skill) return;
    button.Image("ImgSkillIcon", "icon/skillnew/%s.png", skill->Icon.data());
    button.Text("LabelLv", "Lv %d", skill->Lvl);
}

static const HostPage s_page(Refresh_Skill, HeroSkillSubFrame::m_pThis, {.draw = draw});

void HeroSkillSubFrame::_initUI() {
    Click("#ButtonUpgrade", [this] { HeroUpgradeFrame::m_pThis->Show(GetHero(), Upgrade_Skill, true); });
    Click("#Reset", &HeroSkillSubFrame::_reset);
}

void HeroSkillSubFrame::Refresh(bool) {
    Hero* hero = IsShow() ? GetHero() : nullptr;
    if (!hero) return;
    // Set before the skill lookup, so the button follows the exp even if no skill is found.
    Visible("#Reset", hero->skillExp);
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    if (!skill) return;
    const u16 id = hero->info->Id;
    const int level = hero->skillLevel, highest = StaticDB::GetHeroSkillLevel(id, UINT32_MAX);
    // The highest level has no next step, so the bar keeps the requirement of the level before.
    // With a highest level of 5, level 3 asks for 3 and level 5 asks for 4; a level below 2 is
    // passed as it is, so level 1 never turns into 0.
    const int maximum = int(StaticDB::GetHeroSkillUpgradeExp(id, u8(level < 2 || level < highest ? level : level - 1)));
    Visible("#ButtonUpgrade", !hero->info->UnFight);
    if (GetControl("#ImageSkill")) Image("#ImageSkill", "icon/skillnew/%s.png", skill->Icon.data());
    TextId("#LabelTitle", skill->NameId);
    if (GetControl("#LabelLevel")) Text("#LabelLevel", "%d/%d", level, highest);
    auto* bar = Get<D_ProgressEx>("CanvasMain.CanvasProgress.Progress");
    bar->SetMaximum(maximum);
    bar->SetContentValue(hero->skillExp);
    Text("CanvasMain.CanvasProgress.Label", "%d/%d", hero->skillExp, maximum);
    ScrollText("CanvasMain.CanvasDesc.LabelDesc", GetTextInfo(int(skill->TextId)));
}

void HeroSkillSubFrame::_reset() {
    constexpr int Forget = 2526, Red = 3;
    AlertSimpleFrame* question = AlertSimpleFrame::m_pThis;
    // The id is copied when the question opens, so the answer concerns that hero even if another
    // is chosen meanwhile.
    question->Show(Phrase::Notice, Forget, [hero = GetHero()->id] { RequestResetHeroSkill(u32(hero)); });
    question->SetButtonOKTextId(Phrase::Reset);
    question->SetButtonOKImage(Red);
    question->SetContentTextColor({255, 0, 0});
}
