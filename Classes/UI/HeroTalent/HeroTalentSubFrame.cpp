#include "Classes/UI/HeroTalent/HeroTalentSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_HeroTalent.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroTalent/HeroTalentFrame.h"
#include "Classes/UI/HeroTalent/HeroTalentUpgradeFrame.h"

// The page's button shows the active talent.
static void draw(D_Canvas& button) {
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const T_SkillInfo* talent = hero ? StaticDB::GetSkillInfo(hero->GetTalentSkillId()) : nullptr;
    button.Visible({{"ImgSkillIcon", talent}, {"LabelLv", talent}});
    if (!talent) return;
    button.Image("ImgSkillIcon", "icon/skillnew/%s.png", talent->Icon.data());
    button.Text("LabelLv", "Lv %d", talent->Lvl);
}

static const HostPage s_page(Refresh_Talent, HeroTalentSubFrame::m_pThis,
                             {.hasNews = [] { return my<Player_HeroTalent>()->IsHeroRefreshTalentFree(); },
                              .draw = draw});

constexpr const char *First = "#CanvasTalents.TalentCanvas1", *Second = "#CanvasTalents.TalentCanvas2";
constexpr const char* Shining[] = {"#CanvasTalents.TalentCanvas1.Image", "#CanvasTalents.TalentCanvas2.Image",
                                   "#CanvasDesc"};

void HeroTalentSubFrame::_initUI() {
    Click("#ButtonReplace", [this] { HeroTalentFrame::m_pThis->Show(GetHero(), true); });
    Click("#ButtonUpgrade", [this] { HeroTalentUpgradeFrame::m_pThis->Show(GetHero(), true); });
    for (const char* cell : {First, Second})
        Click(
            cell, [this, cell] { _onClickTalent(cell); }, Audio_None);
}

void HeroTalentSubFrame::Close(bool animated) {
    if (GetRoot())
        for (const char* control : Shining) _stopUIEffect(control);
    HeroPage::Close(animated);
}

// The talent with the lower id comes first.
void HeroTalentSubFrame::Refresh(bool) {
    const Hero* hero = GetHero();
    if (!IsShow() || !hero || !hero->info) return;
    m_isWaiting = false;
    const bool hasSecond = hero->info->Quality >= Quality_Purple;
    const u16 active = hero->talentId, other = hasSecond ? hero->talentId2 : u16(0);
    const bool swaps = other && other < active;
    Visible(Second, hasSecond);
    _fillCell(First, swaps ? other : active);
    if (hasSecond) _fillCell(Second, swaps ? active : other);
    _refreshRedTip("#CanvasTalents", hasSecond && Get<D_TalentCanvas>(Second)->GetState() == Talent_CanOpen);
    const std::vector<D_Control*> cells{Get(First), Get(Second)};  // without the red dot
    Tool_forceDoLayout(Get<D_Canvas>("#CanvasTalents"), 0, {.fromFarEnd = IsArial(), .controls = &cells});
    if (!hasSecond) cells[0]->setPositionX(float(cells[0]->_width() / 2));

    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetTalentSkillId());
    Text("#CanvasDesc.LabelName", skill ? GetTextInfo(skill->NameId) : "");
    ScrollText("#CanvasDesc.LabelDesc", skill ? GetTextInfo(int(skill->TextId)) : "");
    Visible("#ButtonUpgrade", StaticDB::GetTalentUpgradeInfo(active));
    PlaceRow(Get("#ButtonReplace")->GetCanvas(), Gaps_Between);
}

void HeroTalentSubFrame::_fillCell(const char* path, u16 talent) {
    auto* cell = Get<D_TalentCanvas>(path);
    cell->SetTalent(talent, talent && talent == GetHero()->talentId);
    cell->SetState(u16(GetHero()->info->Mark));
}

void HeroTalentSubFrame::_onClickTalent(const char* path) {
    constexpr int NoSkins = 2003, NeedsSkin = 2002, OnTrial = 119013;
    constexpr u16 Touched = 428, Told = 419;
    constexpr float LightHeight = 223;
    enum { OpenSecond, Switch };
    auto* cell = Get<D_TalentCanvas>(path);
    const TalentState state = cell->GetState();
    if (m_isWaiting || !GetHero()) return;
    PlayClickSound();
    for (const char* control : Shining) _stopUIEffect(control);
    if (cell->IsSelected()) return;
    if (state == Talent_NoSkins) return ShowMsg(NoSkins);
    if (state == Talent_NeedsSkin) return ShowMsg(NeedsSkin);
    _playUIEffect(Touched, std::string(path) + ".Image");
    _playUIEffect(Told, "#CanvasDesc");
    const D_Control* text = Get("#CanvasDesc");
    if (engine::Node* light = UIEffectPlayer::GetInstance()->getChild(text->getEffectTag(0)))
        light->setScaleY(float(text->_height()) / LightHeight);
    if (state == Talent_OnTrial) return ShowMsg(OnTrial);
    m_isWaiting = true;
    RequestActiveTalentSkill(u32(GetHero()->id), state == Talent_Held ? Switch : OpenSecond);
}
