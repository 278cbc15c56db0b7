// Those who came to the older hall: one card after the other, and new heroes of rank alone on the screen.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHonor.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/HeroRecruit/HeroRecruitFrame.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

namespace act = engine::act;

// Plays out the result of a draw. _take clears the previous draw, gives the heroes their cells and
// switches the screen over; then _playRecruitHero and _chkRecruitHero call each other, one card
// per round, until m_revealed reaches the number of newcomers and _endReveal finishes. An
// announced hero interrupts this chain by filling the screen, and _leaveHero resumes it, while
// _skip fills the remaining cards at once. Cells and stage are part of the layout and used again
// for the next draw, so their actions and effects must be stopped in between. The last part prices
// the buttons for another draw.
constexpr const char *Rows = "DisplayInterface.HeroLotteryListBox",
                     *Middle = "DisplayInterface.RecruitRoot.RecruitInfo2";
// Ten cards fill five list rows of two. Other draws use three fixed places outside the list, and
// _take leaves out heroes beyond either limit.
constexpr int PerRow = 2, MostInRows = 10, MostAlone = 3;
// A macro, so that it can be joined to string literals: HERO "HeroIcon" becomes
// "DisplayHero.DisplayCanvas.HeroIcon".
#define HERO "DisplayHero.DisplayCanvas."

void HeroRecruitFrame::_bindDisplay() {
    Click("SkipBtn", [this] {
        PlayClickSound();  // by itself no button sounds while heroes appear
        _skip();
    });
    // Bound without a sound because _leaveHero ignores presses while the hero is entering, and
    // plays the click itself once it accepts one.
    Click("DisplayHero", &HeroRecruitFrame::_leaveHero, Audio_None);
    Click("DisplayInterface.OneCanvas.Btn", [this] { _recruitEvt(1); });
    Click("DisplayInterface.TwoCanvas.Btn1", [this] { _recruitEvt(1); });
    Click("DisplayInterface.TwoCanvas.Btn2", [this] { _recruitEvt(10); });
    // m_isTen is read at the press and not at binding, so the button draws the same number that
    // _showPanel has priced.
    Click("DisplayInterface.TenCanvas.Btn", [this] { _recruitEvt(m_isTen ? 10 : 1); });
    // The table of the infinite recruitment has a screen of its own.
    HideLeftovers({"DisplayInterface.ThreeCanvas", "DisplayInterface.RomBtn", "DisplayInterface.Img1",
                   "DisplayInterface.Img2", "DisplayInterface.ImgBG"});
    // The 10 / 2 = 5 rows are made once and stay. _clear only hides their cells, and _take relies
    // on every row being there.
    for (int row = 0; row < MostInRows / PerRow; ++row) Get<D_ListBox>(Rows)->Append();
    // Remembered before _take first moves this place, as each later position is computed from it.
    m_middleHeight = Get(Middle)->getPositionY();
}

// Must run before new cells are handed out: it empties the list, resets the count and hides all
// places, whichever kind of draw used them.
void HeroRecruitFrame::_clear() {
    for (const Newcomer& newcomer : m_newcomers) {
        newcomer.cell->StopUIEffect();
        // A card's pending sequence ends in _chkRecruitHero. Left running, it would count a hero
        // of the next draw as revealed.
        newcomer.cell->stopAllActions();
    }
    m_newcomers.clear();
    m_revealed = 0;
    SetEffectPlaying(false);
    _hideHero();
    for (int i = 1; i <= MostAlone; ++i) Visible(FormatText("DisplayInterface.RecruitRoot.RecruitInfo%d", {i}), false);
    for (int row = 0; row < Get<D_ListBox>(Rows)->Count(); ++row)
        Get<D_ListBox>(Rows)->Data(row)->Visible({{"HeroCanvs_1", false}, {"HeroCanvs_2", false}});
}

// Either the pools show, or those who came.
void HeroRecruitFrame::_showHeroes(bool shows) {
    m_showsHeroes = shows;
    Visible({{"DisplayBG", shows}, {"DisplayInterface", shows}});
    for (const char* part :
         {"CenterNodes", "TabCanvs", "CanvasTips", "#CanvasHints", "OptImg1", "OptImg2", "HeroRecruiTjBtn"})
        Visible(part, !shows);
}

void HeroRecruitFrame::SetEffectPlaying(bool playing) {
    HeroRecruitHall::SetEffectPlaying(playing);
    // A single hero gets no skip button. The count is read here, so the list must be filled before
    // playing is switched on.
    Visible("SkipBtn", playing && m_newcomers.size() != 1);
    for (const char* part : {"CloseBtn", "RightBottomNodes.CheckBtn", "RightBottomNodes.Tips"}) Visible(part, !playing);
}

void HeroRecruitFrame::_take(const Recruits& recruits) {
    constexpr float AboveTheHint = 80;
    _clear();
    // A ten that brought only one hero is shown like a single draw, in the middle place, and the
    // next offer in the limited pool is then for one as well.
    m_isTen = recruits.isTen && recruits.size() > 1;
    const int count = std::min(int(recruits.size()), m_isTen ? MostInRows : MostAlone);
    for (int i = 0; i < count; ++i) {
        const Recruit& recruit = recruits.all()[size_t(i)];
        // In a ten, the hero with index 5 goes to row 5 / 2 = 2, cell 5 % 2 + 1 = 2. Otherwise the
        // places fill from the first, except that a lone hero takes the second, which is the
        // middle one.
        auto* cell =
            m_isTen
                ? Get<D_ListBox>(Rows)->Data(i / PerRow)->Get<D_Canvas>(FormatText("HeroCanvs_%d", {i % PerRow + 1}))
                : Get<D_Canvas>(FormatText("DisplayInterface.RecruitRoot.RecruitInfo%d", {count == 1 ? 2 : i + 1}));
        m_newcomers.push_back({cell, recruit, StaticDB::GetHeroInfo(recruit.hero)});
    }
    // Set from the stored height and not from the current one, so the 80 for the hint doesn't add
    // up over several draws and is gone again after a draw without honour.
    Get(Middle)->setPositionY(m_middleHeight + (recruits.isForHonour ? AboveTheHint : 0));
    _showHeroes(true);
    _hidePanels();
    Visible(Rows, m_isTen);
}

// Even with the skip box ticked, playing is switched on first and _skip ends it, so both ways
// finish through _endReveal.
void HeroRecruitFrame::RespRecruitHero(const Recruits& recruits) {
    _take(recruits);
    SetEffectPlaying(true);
    if (!g_ScreenMarks.heroSkip) return _playRecruitHero();
    PlayClickSound();
    _skip();
}

// Builds a result on the spot instead of asking for a draw, and therefore does nothing unless the
// player already owns the hero. With one entry it lands in the middle place, and _skip shows it
// without the sequence.
void HeroRecruitFrame::GuideRecruitHero() {
    constexpr u16 FirstHero = 201, HeroesArrive = 8;
    const auto& heroes = GetMainPlayer()->GetHeroList();
    if (!IsShow() || std::ranges::none_of(heroes, [](const auto& hero) { return hero.second->info->Id == FirstHero; }))
        return;
    Recruits recruits;
    recruits.add(FirstHero);
    _take(recruits);
    _skip();
    // Has to follow _skip, whose end makes both controls visible. Here they remain only if the
    // skip is on.
    Visible({{"RightBottomNodes.CheckBtn", g_ScreenMarks.heroSkip}, {"RightBottomNodes.Tips", g_ScreenMarks.heroSkip}});
    AudioManager::m_pThis->PlayEffect(HeroesArrive);
}

// ---- one after the other

void HeroRecruitFrame::_playRecruitHero() {
    // Stops the chain if the reveal has ended in the meantime.
    if (!IsEffectPlaying()) return;
    if (m_revealed == m_newcomers.size()) return _endReveal();
    const Newcomer& newcomer = m_newcomers[m_revealed];
    _showHeroGetItem(newcomer);
    // _showHeroGetItem leaves the card fully opaque with no action running, so hiding it and
    // starting the fade must come after. Each card takes 0.1 + 0.1 + 0.1 = 0.3 seconds before the
    // next step.
    newcomer.cell->setOpacity(0);
    newcomer.cell->runAction(act::sequence(
        {act::delay(0.1f), act::fadeIn(0.1f), act::delay(0.1f), act::call([this] { _chkRecruitHero(); })}));
}

void HeroRecruitFrame::_showHeroGetItem(const Newcomer& newcomer) {
    const auto& [cell, recruit, info] = newcomer;
    cell->setVisible(true);
    cell->HideLeftovers({"Sel"});
    cell->Get<D_HeroNewCanvas>("HeroNewCanvas")->SetHeroInfo(info);
    cell->TextId("LabelName", info->NameID);
    // Soul stones show only if the recruit brought some; zero hides their canvas.
    cell->Visible("SoulStoneCanvs", recruit.souls);
    cell->Text("SoulStoneCanvs.Label", "%d", recruit.souls);
    // Lets the fade of the card reach its children too, since it is the card's own opacity that is
    // animated.
    cell->SetRecursiveCascadeOpacityEnabled(true);
    // Matters for _skip: the card that is just fading in isn't counted yet, so it is filled again
    // here, and this ends its fade together with the call at its end.
    cell->stopAllActions();
    cell->setOpacity(255);
}

void HeroRecruitFrame::_showHeroItemEffect(const Newcomer& newcomer) {
    constexpr int First = 237, OfTheBest = 298;
    const int quality = newcomer.info->Quality;
    // The red quality has an effect of its own; for the others the number follows the quality, so
    // quality 3 gives 237 + 3 = 240.
    newcomer.cell->PlayUIEffect(quality == Quality_Red ? OfTheBest : First + quality);
    newcomer.cell->setEffectTag(Tool_setEquipEffectPlayEX(newcomer.cell, quality + 2), 1);
}

void HeroRecruitFrame::_chkRecruitHero() {
    if (!IsEffectPlaying() || m_revealed == m_newcomers.size()) return;
    // Counted before the hero may fill the screen. _leaveHero then goes on with the next card, and
    // _skip doesn't fill this one a second time.
    const Newcomer& newcomer = m_newcomers[m_revealed++];
    _showHeroItemEffect(newcomer);
    const bool isShown = newcomer.info->Quality <= Quality_Red && IsAnnounced(newcomer.recruit);
    isShown ? _showRecruitHero(*newcomer.info) : _playRecruitHero();
}

// Fills the cards from m_revealed on, effects included, but shows none of their heroes on the full
// screen.
void HeroRecruitFrame::_skip() {
    _hideHero();
    for (; m_revealed < m_newcomers.size(); ++m_revealed) {
        _showHeroGetItem(m_newcomers[m_revealed]);
        _showHeroItemEffect(m_newcomers[m_revealed]);
    }
    _endReveal();
}

void HeroRecruitFrame::_endReveal() {
    SetEffectPlaying(false);
    _updateTabSub();
}

// ---- a new hero of rank

static void enter(D_Control* control, float after, engine::act::List way) {
    control->stopAllActions();
    control->runAction(act::sequence({act::delay(after), act::together(way)}));
}

static void fadeIn(D_Control* control, float after, float seconds) {
    control->setOpacity(0);
    enter(control, after, {act::fadeIn(seconds)});
}

static void popIn(D_Control* control, float after, float seconds) {
    control->setScale(0);
    enter(control, after, {act::scaleTo(seconds, 1)});
}

// Stages the entrance in steps: ground at 0 seconds, picture at 0.1, name at 0.2, skill and tips
// at 0.3. Until m_isHeroEntering is cleared at 0.4, _leaveHero ignores presses.
void HeroRecruitFrame::_showRecruitHero(const T_HeroInfo& hero) {
    constexpr u16 OfPurple = 345, OfRed = 346;
    constexpr float AllIsThere = 0.4f;
    m_isHeroEntering = true;
    auto& stage = *Get<D_Canvas>("DisplayHero.DisplayCanvas");
    Visible("DisplayHero");
    D_Control *ground = stage.Get("Bkg"), *picture = stage.Get("HeroIcon"), *camp = stage.Get("CampBkg");
    ground->setOpacity(0);
    ground->setScaleY(0.4f);
    enter(ground, 0, {act::fadeIn(0.1f), act::scaleTo(0.1f, 1)});
    stage.Image("HeroIcon", GetHeroPortrait(hero));
    picture->setOpacity(0);
    // Slides in from 50 to the left of the stored position. Starting from m_heroX and not from the
    // current place keeps him from drifting when an entrance was cut short.
    picture->setPositionX(m_heroX - 50);
    enter(picture, 0.1f, {act::fadeIn(0.1f), act::moveTo(0.1f, {m_heroX, picture->getPositionY()})});
    stage.runAction(act::sequence({act::delay(0.2f), act::call([this, picture, isRed = hero.Quality == Quality_Red] {
                                       // _hideHero clears the flag but doesn't stop the stage's
                                       // actions, so this check keeps the effect from starting on
                                       // a hero skipped within the first 0.2 seconds.
                                       if (m_isHeroEntering) picture->PlayUIEffect(isRed ? OfRed : OfPurple);
                                   })}));
    stage.TextId("Name", hero.NameID);
    popIn(stage.Get("Name"), 0.2f, 0.2f);
    stage.Visible({{"NameBG", true}, {"Tips", true}});
    fadeIn(stage.Get("NameBG"), 0.2f, 0.2f);

    // The camp's picture appears only if the player's protector level for the hero's race isn't
    // zero; race 2 loads bg2.png.
    const bool hasCamp = my<Player_HeroCamps>()->GetProtectorLvl(hero.Race);
    stage.Visible("CampBkg", hasCamp);
    if (hasCamp) stage.Image("CampBkg", "ui/res/heroRecurit/bg%d.png", hero.Race);
    camp->setOpacity(0);
    camp->setScale(1.5f);
    enter(camp, 0, {act::fadeIn(0.1f), act::scaleTo(0.1f, 1)});

    const T_SkillInfo* skill = StaticDB::GetSkillInfo(u16(hero.Skill1), 1);
    stage.Visible("SkillName", skill);
    if (skill) stage.TextId("SkillName", skill->NameId);
    popIn(stage.Get("SkillName"), 0.3f, 0.3f);
    // Without a skill the text is emptied, or that of the hero shown before would remain.
    ScrollText(HERO "SkillInfo", skill ? GetTextInfo(int(skill->TextId)) : "");
    popIn(stage.Get("ScrollSkillInfo"), 0.3f, 0.1f);
    fadeIn(stage.Get("Tips"), 0.3f, 0.3f);
    fadeIn(stage.Get("UpSign"), 0.3f, 0.3f);
    popIn(stage.Get("DownSign"), 0.3f, 0.1f);
    stage.runAction(act::sequence({act::delay(AllIsThere), act::call([this] { m_isHeroEntering = false; })}));
}

void HeroRecruitFrame::_leaveHero() {
    if (m_isHeroEntering) return;
    PlayClickSound();
    _hideHero();
    _playRecruitHero();
}

// Also called by _clear and _skip when no hero may be on the screen. Clearing the flag here lets a
// hero be dismissed in the middle of his entrance.
void HeroRecruitFrame::_hideHero() {
    m_isHeroEntering = false;
    Visible("DisplayHero", false);
    _stopUIEffect(HERO "HeroIcon");
}

// ---- the next draw

void HeroRecruitFrame::_hidePanels() {
    for (const char* panel : {"OneCanvas", "TwoCanvas", "TenCanvas", "TipsCanvas"})
        Visible(std::string("DisplayInterface.") + panel, false);
}

// Only the limited, credit and honour pools have an offer here; for any other pool all panels stay
// hidden.
void HeroRecruitFrame::_showPanel() {
    constexpr int DrawsOfTheDay = 36541;
    _hidePanels();
    if (s_tab == Recruit_Limited) _fillOffer("TenCanvas", "Btn", "", m_isTen ? 10 : 1);
    if (s_tab == Recruit_Credit) {
        _fillOffer("TwoCanvas", "Btn1", "1", 1);
        _fillOffer("TwoCanvas", "Btn2", "2", 10);
    }
    if (s_tab != Recruit_Honour) return;
    _fillOffer("OneCanvas", "Btn", "", 1);
    Visible("DisplayInterface.TipsCanvas");
    TextId("DisplayInterface.OneCanvas.Tips", DrawsOfTheDay, my<Player_HeroRecruit>()->GetHeroRecruitHonorNum(),
           StaticDB::GetHeroDrawMaxHonorCount());
}

// The price stands beside the button.
void HeroRecruitFrame::_fillOffer(const std::string& panel, const std::string& button, const std::string& place,
                                  int heroes) {
    // `place` is the suffix of the price controls: "2" leads to Icon2 and Label2, an empty one to
    // Icon and Label. A free draw hides both and says so on the button, which otherwise reads X10
    // for ten heroes.
    const DrawPrice price = HeroDraws::PriceOf(s_tab, heroes);
    auto& offer = *Get<D_Canvas>("DisplayInterface." + panel);
    auto& pressed = *offer.Get<D_Canvas>(button);
    offer.setVisible(true);
    pressed.setVisible(true);
    offer.Get("Icon" + place)->setVisible(!price.isFree);
    offer.Get("Label" + place)->setVisible(!price.isFree);
    offer.Image("Icon" + place, HeroDraws::IconsOf(price.currency).held);
    offer.Price("Label" + place, price.amount, price.held);
    price.isFree ? pressed.TextId("Label", Phrase::Free) : pressed.Text("Label", "X%d", heroes);
    pressed.Visible({{"Bkg", true}, {"Label", true}});
    // A draw the player can't pay for stays visible, but grey and without touch.
    pressed.SetTouchEnable(price.CanPay());
    pressed.Grey("Bkg", !price.CanPay());
    // The privilege mark belongs to prices in credits, so a free draw or one paid in another
    // currency goes without.
    if (s_tab == Recruit_Credit) HeroDraws::ShowPrivilege(pressed, !price.isFree && price.currency == Draw_Credit);
}
