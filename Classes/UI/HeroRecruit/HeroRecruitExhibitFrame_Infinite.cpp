// The infinite recruitment: the player draws ten heroes again and again, keeps one draw, and takes one.
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/FormationAlertFrame.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSaveFrame.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSelectFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "Classes/UI/HeroRecruit/InfinitePools.h"
#include "engine/Action.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_Canvas.h"

namespace act = engine::act;

constexpr const char *Draw = "CanvasBase.ThreeCanvas.Btn0", *Take = "CanvasBase.ThreeCanvas.Btn1",
                     *Save = "CanvasBase.ThreeCanvas.Btn2";
constexpr const char* Saved = "CanvasBase.BtnRom";

static const MSG_RESP_HEROINFINITE_INFO& offer() { return my<Player_HeroInfinite>()->GetHeroInfiniteInfo(); }

// Empty places have the id 0 and are left out. The mark for ten is set by hand, so that _take uses
// the two rows.
static Recruits lastDraw() {
    Recruits recruits;
    recruits.isTen = true;
    for (u16 hero : TenHeroes(offer().drawn))
        if (hero) recruits.add(hero);
    return recruits;
}

// The order matters. _take clears m_revealing and sets m_pool from the open tab, so both are set
// after it; and _skip does nothing unless m_revealing is true.
void HeroRecruitExhibitFrame::ShowInfinite() {
    Show();
    _take(lastDraw());
    m_pool = Recruit_Infinite;  // the player may have left that tab
    m_revealing = true;
    _skip();
}

// Answers both a draw and a save. A save leaves the heroes on the screen and only updates the
// buttons; a new draw replaces them, with or without the reveal.
void HeroRecruitExhibitFrame::Server_RespHeroInfiniteChoose(bool isSaved) {
    constexpr u16 IsKept = 676;
    if (!isSaved) {
        if (g_ScreenMarks.heroSkip) return ShowInfinite();
        RespRecruitHero(lastDraw());
        // Set after the call, because _take has just written the open tab into it. The panel reads
        // it only when the delayed reveal ends.
        m_pool = Recruit_Infinite;
        return;
    }
    _reflashSaveBtn();
    _playUIEffect(IsKept, Saved);
}

void HeroRecruitExhibitFrame::_showInfinite() {
    const HeroInfinitePool pool = offer().pools[0];
    const bool isLimited = pool.kind == InfinitePool_Free;
    Visible({{"CanvasBase.ThreeCanvas", true}, {Saved, true}, {"CanvasBase.ThreeCanvas.Label", isLimited}});
    for (const char* button : {Draw, Take, Save, Saved}) Get(button)->SetTouchEnable(true);
    // With 10 draws in total and 4 used, the label gets 6 and 10.
    TextId("CanvasBase.ThreeCanvas.Label", 38022, pool.totalDraws - pool.usedDraws, pool.totalDraws);
    _reflashSaveBtn();
    _reflashInfiniteBtn();
    Update(0);
}

// Only the free kind has a limit; the other kinds can be drawn from without end as far as this
// window knows.
static bool hasDrawsLeft() {
    const HeroInfinitePool pool = offer().pools[0];
    return pool.kind != InfinitePool_Free || pool.usedDraws < pool.totalDraws;
}

void HeroRecruitExhibitFrame::_reflashInfiniteBtn() {
    Grey(Draw, !hasDrawsLeft());
    // Undoes the disabling in _drawInfinite. A grey button needs touches too, or its click could
    // not show the refusal.
    Get(Draw)->SetTouchEnable(true);
    Grey(Take, false);
}

void HeroRecruitExhibitFrame::_reflashSaveBtn() {
    // Fresh means drawn but not yet saved. Then there is no saved draw to look at, and the save
    // button stays usable.
    const bool isFresh = offer().drawState == InfiniteDraw_Drawn;
    _stopUIEffect(Saved);
    Grey(Saved, isFresh);
    TextId("CanvasBase.ThreeCanvas.Btn2.Label", isFresh ? 38011 : 38012);
    // Once a draw was saved, the button is grey while the last draw equals it place by place, as
    // it does right after saving.
    Grey(Save, !isFresh && TenHeroes(offer().drawn) == TenHeroes(offer().saved));
}

// Whether the ten heroes can still be taken when the time is over the server decides.
void HeroRecruitExhibitFrame::Update(float) {
    // The tick reaches this window for the other pools too, whose panels have no countdown.
    if (m_pool != Recruit_Infinite) return;
    const float left = my<Player_HeroInfinite>()->GetHeroInfiniteTime();
    Visible("#CanvasTime", left > 0);
    if (left > 0) TextId("#CanvasTime.LabelTime", 34976, FormatTimeLeft(u32(left)));
}

// ---- the buttons. A grey button tells why it is grey.

static void choose(E_InfiniteOperation operation) { ChooseInfinite(offer().pools[0].id, operation); }

void HeroRecruitExhibitFrame::_drawInfinite() {
    if (Refuse(!hasDrawsLeft(), Phrase::ThatWasAll)) return;
    choose(Infinite_Draw);
    Enable(Draw, false);
    // If the draw arrives within the second, _clear cancels this timer, and _showInfinite enables
    // the button after the reveal.
    _after(1, [this] { _reflashInfiniteBtn(); });  // the answer may be late
}

void HeroRecruitExhibitFrame::_saveInfinite() {
    constexpr int IsSaved = 38024;
    if (Refuse(Get(Save)->IsGray(), IsSaved)) return;
    // Only a save that would replace an earlier one asks the player first.
    if (offer().drawState != InfiniteDraw_Saved) return choose(Infinite_Save);
    FormationAlertFrame* alert = FormationAlertFrame::m_pThis;
    SetPopFrame(alert);
    alert->Show(Formation_Recruit2, true);
    alert->setAlertCallBack([](int) { choose(Infinite_Save); });
}

void HeroRecruitExhibitFrame::_takeInfinite() {
    HeroInfiniteSelectFrame* select = HeroInfiniteSelectFrame::m_pThis;
    SetPopFrame(select);
    select->Show(Infinite_LastDraw, this);
}

void HeroRecruitExhibitFrame::_showSaved() {
    constexpr int NothingSaved = 38015;
    if (!Refuse(Get(Saved)->IsGray(), NothingSaved)) HeroInfiniteSaveFrame::m_pThis->Show(true);
}

// The heroes nod and leave; cards fly into the bag.
void HeroRecruitExhibitFrame::Server_RespHeroInfiniteGetReward(bool intoBag) {
    constexpr u16 IntoTheBag = 1074;
    if (!IsShow()) return;
    _hidePanels();
    for (const Place& place : m_places) {
        if (intoBag) place.cell->StopUIEffect();
        place.cell->runAction(act::sequence({act::scaleBy(0.3f, 1.08f), act::scaleBy(0.2f, 0.75f)}));
        if (intoBag) ActionPlayer::GetInstance()->FreeActionBagNode(place.cell, {0, 0}, 0.5f);
    }
    if (intoBag) AudioManager::m_pThis->PlayEffect(IntoTheBag);
    // The two scalings take 0.3 + 0.2 = 0.5 seconds, so even the shorter wait outlasts them.
    // Closing earlier would let _clear stop them.
    _after(intoBag ? 2.0f : 0.7f, [this] {
        RequestHeroInfiniteInfo();
        Close(false);
    });
}
