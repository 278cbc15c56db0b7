/*
 * Shows one pet and puts the page for the current tab under it. Each Show sets either the player's
 * pet or a bare description and clears the other, and most later choices depend on whether m_pPet
 * is null. _refresh redraws the pet and then the page, while a click on a tab changes only the
 * page. While an effect plays, clicks on tabs, arrows and the close button are ignored; _refresh
 * and Close end that state.
 */
#include "Classes/UI/Pet/HeroPetTrainFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Common/Cells/D_PetCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Pet/HeroPetTrainAidSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainPetInfoPropertySubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainPetInfoSkillSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainPropertyFrame.h"
#include "Classes/UI/Pet/HeroPetTrainSkillExpUpgradeSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainSkillHeroUpgradeSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainSkillSuperSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainTalentSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainUpgradeNormalSubFrame.h"
#include "Classes/UI/Pet/HeroPetTrainUpgradeSuperSubFrame.h"
#include "Classes/UI/Pet/PetPage.h"
#include "uitoolkit/D_Frame.h"

constexpr const char* Tabs = "FormBaseMain.CanvasTabs";
constexpr int NoTalent = 113129;

// ---- opening and closing

void HeroPetTrainFrame::Show(Hero* pet, E_HeroPetTrain_Tab tab, bool animated) {
    // A pet without info is refused, because _fillPet reads the info unchecked; the form then
    // keeps what it showed before.
    if (!pet || !pet->info) return;
    m_pPet = pet;
    m_pPetInfo = nullptr;
    _open(tab, animated);
}

void HeroPetTrainFrame::Show(const T_PetInfo* info, E_HeroPetTrain_Tab tab, bool animated) {
    // The hero entry must exist, since _fillPet takes the name and the kind of pet from it.
    if (!info || !info->hero) return;
    m_pPet = nullptr;
    m_pPetInfo = info;
    _open(tab, animated);
}

void HeroPetTrainFrame::_open(E_HeroPetTrain_Tab tab, bool animated) {
    // Read before Show changes it: a form that was already open needs its own refresh, while a
    // newly opened one is filled by _initData.
    const bool wasShown = IsShow();
    m_curTab = tab;
    // The old page belongs to the former pet or tab, so it is closed before the new one is chosen.
    m_page.Close();
    FormBase2::Show(animated);
    if (wasShown) _refresh(false);
    _markTab();
}

void HeroPetTrainFrame::_initUI() {
    _bindTabClick(Tabs, &HeroPetTrainFrame::_onClickTab);
    Click("#ButtonPre", &HeroPetTrainFrame::_onClickButtonOtherHero);
    Click("#ButtonNext", &HeroPetTrainFrame::_onClickButtonOtherHero);
    Click("#CanvasHeroAid", [this] {
        // Goes through the tab's own click, so that the tab and the page change together.
        if (!IsEffectPlaying() && m_curTab != PetTrain_Aid) Get("#TabAid")->TriggerClick();
    });
    Click("#ButtonProperty", [this] { HeroPetTrainPropertyFrame::m_pThis->Show(m_pPet); });
    Click("#ButtonManual",
          [this] { ManualFrane::m_pThis->Show(Manual_PetTalents, m_pPet ? m_pPet->talentId : -1, false, -1); });
}

void HeroPetTrainFrame::_initData() {
    _refresh(false);
    Listen(HeroChanged, &HeroPetTrainFrame::_refresh);
    Listen(HeroEffectTold, &HeroPetTrainFrame::_playMSGEffect);
}

void HeroPetTrainFrame::_closeClickEvt(D_Control* control) {
    if (!IsEffectPlaying()) FormBase2::_closeClickEvt(control);
}

void HeroPetTrainFrame::Close(bool animated) {
    // Ends the effect state, so that the next opening doesn't start with its clicks ignored.
    SetEffectPlaying(false);
    m_page.Close();
    FormBase2::Close(animated);
}

bool HeroPetTrainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    // Only the level tab is refreshed on return, and only when this form is really the top one.
    if (FrameManager::m_pThis->GetTopFrame() == this && m_curTab == PetTrain_Level) _refresh(false);
    return rises;
}

// ---- the pet

bool HeroPetTrainFrame::_lacksTalent() const { return !m_pPet || !m_pPet->talentId; }

void HeroPetTrainFrame::_refresh(bool changed) {
    if (!IsShow()) return;
    SetEffectPlaying(false);
    const bool isSuper = m_pPet && Player_Pet::IsSuperPet(m_pPet->info);
    for (const char* control : {"#TabAid", "#ButtonPre", "#ButtonNext", "#CanvasHeroAid"}) Visible(control, m_pPet);
    Visible("#TabTalent", isSuper);
    Grey("#TabTalent", _lacksTalent());
    // The arrows can lead from a pet with a talent to one without. The tab must change before
    // _showCurSubFrame, which would otherwise only show a message and leave the old page.
    if (m_curTab == PetTrain_Talent && _lacksTalent()) {
        m_curTab = PetTrain_Level;
        _markTab();
    }
    _fillPet();
    if (m_pPet) StepManager::m_pThis->checkDelayStep();
    _showCurSubFrame(changed);
}

void HeroPetTrainFrame::_fillPet() {
    const T_HeroInfo& info = m_pPet ? *m_pPet->info : *m_pPetInfo->hero;
    auto* head = Get<D_PetCanvas>("#PetCanvas");
    m_pPet ? head->SetPet(m_pPet, true) : head->SetPet(m_pPetInfo->Id, true);
    TextId("#LabelName", info.NameID);
    Image("#ImagePetBg", "ui/res/HeroNew/pet_banner%d.png", Player_Pet::IsSuperPet(&info) ? 2 : 1);
    // The rest concerns the hero whom the pet accompanies, and a pet that is only described has
    // none.
    if (!m_pPet) return;
    auto* aided = Get<D_HeroNewCanvas>("#HeroNewCanvas");
    Hero* hero = GetMainPlayer()->GetPossessionHeroByPetId(m_pPet->baseId);
    aided->StopUIEffect();
    aided->setVisible(hero);
    if (hero) aided->SetHero(hero);
}

// Shows the next or former pet, in a circle.
void HeroPetTrainFrame::_onClickButtonOtherHero(D_Control* button) {
    if (IsEffectPlaying()) return;
    std::vector<Hero*> pets;
    // Pets without info are left out, because the refresh below reads it.
    for (const auto& [id, pet] : GetMainPlayer()->GetPetList())
        if (pet->info) pets.push_back(pet);
    std::ranges::stable_sort(pets, SortPets);
    const auto shown = std::ranges::find(pets, m_pPet);
    if (shown == pets.end()) return;
    // One step back is written as size - 1 steps forward, which keeps the unsigned sum from going
    // below zero. With 5 pets, back from 0 gives (0 + 4) % 5 = 4, and forward from 4 gives (4 + 1)
    // % 5 = 0.
    const size_t step = button->getTag() == 1 ? pets.size() - 1 : 1;
    m_pPet = pets[(size_t(shown - pets.begin()) + step) % pets.size()];
    _refresh(false);
}

void HeroPetTrainFrame::_playMSGEffect(u16 effect) {
    // The local HeroChanged is an effect number and hides the event of the same name that
    // _initData listens to.
    constexpr u16 LevelChanged = 19, HeroChanged = 20, LevelLight = 459, HeroLight = 460;
    if (!IsShow() || (effect != LevelChanged && effect != HeroChanged)) return;
    const char* control = effect == LevelChanged ? "CanvasMain.CanvasPet" : "#HeroNewCanvas";
    _stopUIEffect(control);
    // A hidden control gets no effect, as when the pet has just left its hero.
    if (Get(control)->isVisible()) _playUIEffect(effect == LevelChanged ? LevelLight : HeroLight, control);
}

// ---- the pages

// The page that raises the skill with heroes belongs to the skill's tab.
void HeroPetTrainFrame::_markTab() {
    // Tags are one above the enum: PetTrain_Skill is 1 and has tag 2, and PetTrain_SkillByHeroes,
    // which is 3, is marked on tag 2 as well.
    const int tag = (m_curTab == PetTrain_SkillByHeroes ? PetTrain_Skill : m_curTab) + 1;
    auto* tabs = Get<D_Canvas>(Tabs);
    for (D_Control* tab : tabs->GetControls())
        if (tab->getTag() == tag) {
            _doActionAsTabUI(tabs, tab, true, {});
            break;
        }
}

// The order of the tests counts. Aid and talent have one page for all pets; then come pets that
// are only described, then great ones, and what is left is a normal pet of the player.
BaseSubFrame* HeroPetTrainFrame::_choosePage() const {
    const bool isSkill = m_curTab == PetTrain_Skill || m_curTab == PetTrain_SkillByHeroes;
    if (m_curTab == PetTrain_Aid) return HeroPetTrainAidSubFrame::m_pThis;
    if (m_curTab == PetTrain_Talent) return HeroPetTrainTalentSubFrame::m_pThis;
    if (!m_pPet && isSkill) return HeroPetTrainPetInfoSkillSubFrame::m_pThis;
    if (!m_pPet) return HeroPetTrainPetInfoPropertySubFrame::m_pThis;
    if (Player_Pet::IsSuperPet(m_pPet->info)) {
        if (isSkill) return HeroPetTrainSkillSuperSubFrame::m_pThis;
        return HeroPetTrainUpgradeSuperSubFrame::m_pThis;
    }
    if (m_curTab == PetTrain_Skill) return HeroPetTrainSkillExpUpgradeSubFrame::m_pThis;
    // PetTrain_Skill has already returned, so this is the page that uses heroes.
    if (isSkill) return HeroPetTrainSkillHeroUpgradeSubFrame::m_pThis;
    return HeroPetTrainUpgradeNormalSubFrame::m_pThis;
}

void HeroPetTrainFrame::_showCurSubFrame(bool changed) {
    // GuideShowTab comes here without a check of its own; _refresh and _onClickTab have dealt with
    // a missing talent before.
    if (m_curTab == PetTrain_Talent && _lacksTalent()) return ShowMsg(NoTalent);
    BaseSubFrame* page = _choosePage();
    m_page.Show(this, "#CanvasSub", page, changed);
    const bool feeds = page == HeroPetTrainSkillExpUpgradeSubFrame::m_pThis.existing() ||
                       page == HeroPetTrainSkillHeroUpgradeSubFrame::m_pThis.existing();
    // The two pages that raise a normal pet's skill stand at their own anchor, set after Show and
    // only if the page has a root.
    if (feeds && page->GetRoot()) page->GetRoot()->SetPosition(Get("CanvasSkillAnchor")->getPosition());
    Visible({{"#ButtonProperty", m_pPet && Player_Pet::IsSuperPet(m_pPet->info) && m_curTab != PetTrain_Talent},
             {"#ButtonManual", m_pPet && m_curTab == PetTrain_Talent}});
}

void HeroPetTrainFrame::_onClickTab(D_Control* tab) {
    if (IsEffectPlaying()) return;
    if (tab->getTag() - 1 == PetTrain_Talent && _lacksTalent()) {
        // m_curTab hasn't changed, so this puts the mark back on the tab whose page is still
        // shown.
        _markTab();
        return ShowMsg(NoTalent);
    }
    m_curTab = E_HeroPetTrain_Tab(tab->getTag() - 1);
    _showCurSubFrame(false);
}

// Unlike a click, this isn't held up by a playing effect, and it has to mark the tab itself.
void HeroPetTrainFrame::GuideShowTab(E_HeroPetTrain_Tab tab) {
    m_curTab = tab;
    _showCurSubFrame(false);
    _markTab();
}
