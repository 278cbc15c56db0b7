/*
 * Shows the soul arm that a hero carries, or offers one that he could get, as a page of the hero
 * screen. Refresh picks one of the views: the arm's values, an offer, or the reason why there is
 * none. Accepting the offer sends a request; the activation effect then runs from playActivity
 * through playActivityEnd to playEnd, and refreshes are held back meanwhile. The offered arm's id
 * travels in the tag of #ButtonActivity, which both the click and the flight read.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsPage.h"
#include "engine/Action.h"
#include "uitoolkit/D_UI.h"

// Only a hero without a soul arm can have news here, and only if he could get one.
static bool canHaveOne() {
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    return hero && !hero->soulArms && Player_SoulArms::m_pThis->CanGetSoulArmsForHero(hero->info);
}

// The button shows the arm itself, or else one of two lock pictures, depending on whether the hero
// is awake.
static void draw(D_Canvas& button) {
    const Hero* hero = HeroMainFrame::m_pThis->GetHero();
    const SoulArmsInfoNode* arms = hero ? hero->soulArms : nullptr;
    button.Visible({{"SoulArmsCanvas", arms}, {"ImageLock", !arms}});
    if (arms) return button.Get<D_SoulArmsCanvas>("SoulArmsCanvas")->SetSoulArms(arms->id, true);
    const bool isAwake = hero && hero->info->Awake;
    button.Image("ImageLock", isAwake ? "ui/res/HeroNew/hq_back_02.png" : "ui/res/HeroNew/hq_back_01.png");
}

// Constructing this object passes the page to its host, along with the checks that the host needs
// for the button.
static const HostPage s_page(Refresh_SoulArms, HeroSoulArmsSubFrame::m_pThis, {.hasNews = canHaveOne, .draw = draw});

void HeroSoulArmsSubFrame::_initUI() {
    Click("#ButtonActivity", &HeroSoulArmsSubFrame::_onClickButtonActivity);
    Click("#ButtonOpen", [this] {
        if (!IsEffectPlaying()) HeroSoulArmsFrame::m_pThis->Show(GetHero(), SoulArms_LevelTab, true);
    });
}

void HeroSoulArmsSubFrame::_initData() {
    Listen(HeroEffectTold, &HeroSoulArmsSubFrame::playActivity);
    Listen({HeroAnswered, SessionResumed}, [this] {  // after a refusal, too, or if the answer may be lost
        // A refresh would clear the playing state and rebuild the view under the running effect.
        if (!IsEffectPlaying()) Refresh(true);
    });
}

void HeroSoulArmsSubFrame::Close(bool animated) {
    if (GetRoot()) Get("#SoulArmsCanvas")->stopAllActions();
    // Stopping the actions means that the end of the effect may never be reached, so the closing
    // itself releases both this page and the hero screen.
    if (IsEffectPlaying()) _setPlaying(false);
    HeroPage::Close(animated);
}

// ---- the soul arm that the hero carries

void HeroSoulArmsSubFrame::Refresh(bool) {
    constexpr int OnlyGreatOnes = 117702, WakeHimFirst = 117703;
    const Hero* hero = GetHero();
    if (!IsShow() || !hero) return;
    SetEffectPlaying(false);
    // All views are hidden first, and the method chosen below shows the one it needs.
    for (D_Control* view : Get<D_Canvas>("#CanvasBody")->GetControls()) view->setVisible(false);
    if (hero->soulArms) return _showArms(*hero);
    // The hero's kind is checked before his awakening, so that a hero who can never carry a soul
    // arm isn't told to awaken.
    if (!hero->info || hero->info->UnFight || hero->info->Quality < Quality_Purple) return _showNone(OnlyGreatOnes);
    hero->info->Awake ? _showOffer() : _showNone(WakeHimFirst);
}

void HeroSoulArmsSubFrame::_showNone(int reason) {
    Visible("#CanvasEmpty");
    TextId("#CanvasEmpty.Label", reason);
}

void HeroSoulArmsSubFrame::_showArms(const Hero& hero) {
    constexpr int NoSkill = 117759;
    Visible("#CanvasNormal");
    std::vector<T_HeroProperty> rows;
    // Attack and HP lead the list, and the other attributes follow in the order of
    // SoulArmsAttributes.
    const auto add = [&](Hero_Attr attribute) {
        rows.push_back({.attr = attribute, .add = SoulArmsValueOf(hero, attribute)});
    };
    add(Attr_Attack);
    add(Attr_HP);
    for (Hero_Attr attribute : SoulArmsAttributes) add(attribute);
    Get<D_HeroPropertyListBox>("#ListBoxProperty")
        ->SetDatas(rows, {.hideCurrent = true, .showArrow = false, .stripeParity = 1});

    const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(hero.soulArms);
    Get<D_TalentCanvas>("#CanvasSkill.SoulArmsSkillCanvas")->SetSoulArmsSkill(hero.soulArms->id, true, false);
    Visible("#CanvasSkill.CanvasLabels.LabelSkillName", skill);
    if (skill) TextId("#CanvasSkill.CanvasLabels.LabelSkillName", skill->NameId);
    // Without a working skill the name is hidden, and a fixed text takes the place of the
    // description.
    const char* text = GetTextInfo(skill ? skill->TextId : NoSkill);
    // A layout with its own soul arms view gets the text there; others scroll it in the label.
    if (HasSoulArmsView(*this)) return FillSoulArmsView(*this, text);
    ScrollText("#CanvasSkill.CanvasLabels.LabelSkillDesc", text);
}

// ---- the soul arm that the hero could carry

void HeroSoulArmsSubFrame::_showOffer() {
    constexpr int OnlyGreatOnes = 117702;
    Visible("#CanvasActivity");
    const auto& all = StaticDB::GetSoulArmsBaseInfos();
    const auto fits = [this](const auto& entry) {
        return Player_SoulArms::m_pThis->CanGetSoulArmsWithHero(&entry.second, GetHero()->info);
    };
    // If several soul arms fit the hero, the first in the container's order is offered.
    const auto found = std::ranges::find_if(all, fits);
    Visible({{"#SoulArmsCanvas", found != all.end()}, {"#LabelName", found != all.end()}});
    Enable("#ButtonActivity", found != all.end());
    // The tag keeps the id for the click and for the flight's picture; 0 means that nothing is
    // offered.
    Get("#ButtonActivity")->setTag(found == all.end() ? 0 : found->first);
    if (found == all.end()) return _showNone(OnlyGreatOnes);
    Get<D_SoulArmsCanvas>("#SoulArmsCanvas")->SetSoulArms(&found->second, false);
    TextId("#LabelName", found->second.NameId);
}

void HeroSoulArmsSubFrame::_onClickButtonActivity(D_Control* button) {
    const SoulArmsBaseInfo* arms = StaticDB::GetSoulArmsBaseInfo(u16(button->getTag()));
    if (IsEffectPlaying() || !arms || !GetHero()->info) return;
    if (Refuse(!Player_SoulArms::m_pThis->IsSoulArmsHallBuilding(), Phrase::NoArmoury)) return;
    // A free soul arm only has to be given to the hero, while one that can be activated is
    // activated first. In any other state the click does nothing.
    const SoulArmsStatus status = Player_SoulArms::m_pThis->GetSoulArmsStatus(arms);
    if (status != SoulArms_Free && status != SoulArms_CanActivate) return;
    if (status == SoulArms_Free)
        RequestEquipSoulArms(u16(GetHero()->info->Mark), arms->ID);
    else
        RequestActivateSoulArms(arms->ID);
}

// ---- a new soul arm lights up, and flies to the hero's button

void HeroSoulArmsSubFrame::_setPlaying(bool playing) {
    // The page and the hero screen are marked together, so that both know about the effect.
    SetEffectPlaying(playing);
    HeroMainFrame::m_pThis->SetIsPlaying(playing);
}

void HeroSoulArmsSubFrame::playActivity(u16 effect) {
    constexpr u16 Glow = 451;
    if (effect != Effect_SoulArmsActivated || !IsShow()) return;
    _setPlaying(true);
    _stopUIEffect("#SoulArmsCanvas");
    _playUIEffect(Glow, "#SoulArmsCanvas");
    D_Control* arms = Get("#SoulArmsCanvas");
    // An earlier countdown is dropped, so that the flight starts once, a second after the latest
    // effect.
    arms->stopAllActions();
    arms->runAction(engine::act::sequence({engine::act::delay(1), engine::act::call([this] { playActivityEnd(); })}));
}

void HeroSoulArmsSubFrame::playActivityEnd() {
    constexpr int Flight = 449;
    HeroMainFrame* screen = HeroMainFrame::m_pThis;
    auto* effects = UIEffectPlayer::GetInstance();
    const int flight =
        effects->PlayEffect(Flight, screen->Get("CanvasMain")->getParent(), GetControl("#SoulArmsCanvas"),
                            {this, &HeroSoulArmsSubFrame::playEnd}, 0, screen->GetControl("#BtnBasics2"));
    // A negative number means that no flight started, so the end is called directly; otherwise the
    // page would stay blocked.
    if (flight < 0) return playEnd(flight);
    const SoulArmsBaseInfo* arms = StaticDB::GetSoulArmsBaseInfo(u16(Get("#ButtonActivity")->getTag()));
    // The picture flies at half the interface's scale: a scale of 1.2 gives 0.6.
    if (arms) effects->AddTexture(flight, arms->Image, 0.5f * D_UI::m_pThis->GetFixedScale());
}

void HeroSoulArmsSubFrame::playEnd(int) {
    SetEffectPlaying(false);
    // If the page was closed during the flight, only its playing state is cleared and nothing more
    // is told.
    if (IsShow()) TellHeroEffect(Effect_SoulArms);
}
