/*
 * Draws the training camp's places from the player's trainings, each as idle, running or done. For
 * an idle place the chooser edits m_chosen directly; on confirmation the entries are sent, and
 * they are cleared when Effect_Training arrives. SecondPassed moves the bars and turns a place to
 * done when its time is up. A press on the finished place's button asks for the hero, and
 * HeroTrainingRewarded then starts the turning card, which ends by redrawing the place.
 */
#include "Classes/UI/Hero/HeroNewTrainFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroTrain.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_HeroTrain.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/HeroHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Hero/HeroNewTrainAlertFrame.h"
#include "Classes/UI/Hero/HeroNewTrainChooseFrame.h"
#include "Classes/UI/Hero/HeroTrainTabs.h"
#include "Classes/UI/Hero/HostPage.h"
#include "engine/Action.h"
#include "map/MaskNode.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"

static std::map<u8, i32>& trainings() { return my<Player_HeroTrain>()->GetHeroTrains(); }  // seconds left, by place

// This object is built during static initialisation, so the lambda puts off the look at the
// player's data until somebody asks.
static const HostPage s_page(Train_Heroes, HeroNewTrainFrame::m_pThis,
                             {.hasNews = [] { return my<Player_HeroTrain>()->GetHeroTrainIsComplete(); }});

D_Canvas& HeroNewTrainFrame::_canvas(int place) {
    // The number becomes part of the path and the result is dereferenced, so callers pass 1 to
    // Places.
    return *Get<D_Canvas>(FormatText("CanvasMain.CanvasBody.Canvas%d", {place}));
}

void HeroNewTrainFrame::_initUI() {
    for (int place = 1; place <= Places; ++place) {
        _canvas(place).Click("CanvasAddHero.CanvasSelected", [this, place] { _onClickCanvasSelected(place); });
        _canvas(place).Click("CanvasAddHero.ButtonTrain", [this, place] { _onClickButtonTrain(place); });
        _canvas(place).Click("CanvasCompleted.ButtonGet", [this, place] { _onClickButtonGet(place); });
    }
}

void HeroNewTrainFrame::_initData() {
    m_place = 0;
    m_chosen = {};
    ShowTrainTabs(*this, Train_Heroes);
    Refresh(false);
    Listen(SecondPassed, &HeroNewTrainFrame::_updateSecond);
    Listen(HeroEffectTold, &HeroNewTrainFrame::_onMsgTrain);
    Listen(HeroTrainingRewarded, &HeroNewTrainFrame::_onMsgGetReward);
}

void HeroNewTrainFrame::Refresh(bool) {
    for (int place = 1; place <= Places; ++place) _refreshItem(place);
}

// ---- a place: heroes may go in, are there, or come out

// A light rises behind a mask, and a line marks its level.
static void raiseLights(D_ProgressEx& bar) {
    constexpr u16 Light = 473, Line = 475;
    constexpr float Way = 380;
    if (!bar.GetMaximum()) return;
    // This runs each second, so the effects are started only if neither of them has a tag yet.
    if (bar.getEffectTag(0) < 0 && bar.getEffectTag(1) < 0) bar.PlayUIEffect({Light, Line});
    const float share = float(bar.GetCurrentValue()) / float(bar.GetMaximum());
    auto* effects = UIEffectPlayer::GetInstance();
    if (auto* light = dynamic_cast<MaskNode*>(effects->getChild(bar.getEffectTag(0)))) {
        if (light->GetStencilNode()) light->GetStencilNode()->setContentSize(bar.getContentSize());
        // The light travels from -190 to 190: after a quarter of the time it stands at 380 * 0.25
        // - 190 = -95.
        if (light->GetChildNode()) light->GetChildNode()->setPositionY(Way * share - Way / 2);
    }
    if (engine::Node* line = effects->getChild(bar.getEffectTag(1))) line->setPositionY(float(bar._height()) * share);
}

void HeroNewTrainFrame::_refreshItem(int place) {
    if (!IsShow() || place < 1) return;
    constexpr u16 Works = 471, Glow = 474;
    const auto training = trainings().find(u8(place));
    // A place that isn't in the map is idle; one with 0 or fewer seconds left is done and waits
    // for its hero to be taken.
    const bool isIdle = training == trainings().end(), isDone = !isIdle && training->second <= 0;
    const T_HeroTrain* needs = StaticDB::GetHeroTrain(place);
    D_Canvas& canvas = _canvas(place);
    canvas.Visible({{"CanvasAddHero", isIdle},
                    {"CanvasTraining", !isIdle && !isDone},
                    {"CanvasCompleted", isDone},
                    {"CanvasHead", !isDone}});
    for (const char* part : {"#Progress%d", "#LabelCountdown%d"})
        Visible(FormatText(part, {place}), !isIdle && !isDone);
    D_Control* ground = canvas.Get("ImageBg");
    // Stops the effect of the former state; a done place gets neither Works nor Glow back.
    ground->StopUIEffect();
    canvas.Image("ImageBg", isDone ? "ui/res/HeroNew/hero_bg02.png" : "ui/res/HeroNew/hero_bg01.png");
    D_Control* head = canvas.Get("CanvasHead");
    head->StopUIEffect();
    const bool isBright = !isIdle || (needs && m_chosen[place - 1].size() == needs->HeroCondition.count);
    canvas.Image("CanvasHead.ImageHead",
                 FormatText(isBright ? "ui/res/HeroNew/hero_0%d_h.png" : "ui/res/HeroNew/hero_0%d.png", {place}));
    // Puts back what _onMsgGetReward changed on the card, so the next finished training finds its
    // button again.
    canvas.Visible({{"CanvasCompleted.ButtonGet", true},
                    {"CanvasCompleted.ImageHeroCard", false},
                    {"CanvasCompleted.ImageHero", false}});
    canvas.Enable("CanvasCompleted.ButtonGet");
    if (!isIdle && !isDone) head->PlayUIEffect(Works);
    if (isBright && !isDone) ground->PlayUIEffect(Glow);
    if (!needs) return;
    if (isIdle) _fillIdle(canvas, place, *needs);
    auto* bar = Get<D_ProgressEx>(FormatText("#Progress%d", {place}));
    bar->StopUIEffect();
    bar->SetDirection(Progress_Lower);
    // _updateSecond reckons from the bar's maximum, so this is set before it. That method may call
    // back here for a place whose time has just run out; the calls end because CanvasCompleted is
    // made visible above.
    bar->SetMaximum(needs->TimeCondition);
    _updateSecond(0);
}

void HeroNewTrainFrame::_fillIdle(D_Canvas& canvas, int place, const T_HeroTrain& needs) {
    const int needed = needs.HeroCondition.count, held = CItemMgr::m_pThis->GetItemNumByID(needs.ResourcesCondition.id);
    const bool isFull = int(m_chosen[place - 1].size()) == needed;
    auto* cost = canvas.Get<D_ItemNewCanvas>("CanvasAddHero.CanvasItem.ItemNewCanvas");
    cost->SetItem(needs.ResourcesCondition.id, {.count = needs.ResourcesCondition.count, .ownedCount = held});
    cost->SetPlusVisible(false);
    canvas.Visible(
        {{"CanvasAddHero.CanvasSelected.ImageOk", isFull}, {"CanvasAddHero.CanvasSelected.ImageAdd", !isFull}});
    // A choice counts whole or not at all: with 5 needed the label shows 0/5 or 5/5.
    canvas.Text("CanvasAddHero.CanvasSelected.Label", "%d/%d", isFull ? needed : 0, needed);
    ShowLacking(canvas, "CanvasAddHero.CanvasSelected.Label", !isFull, {{255, 38, 38}});
    // Training needs both the full choice and enough of the resource: 19 held of 20 keeps the
    // button off.
    canvas.Enable("CanvasAddHero.ButtonTrain", isFull && held >= needs.ResourcesCondition.count);
}

void HeroNewTrainFrame::_updateSecond(float) {
    if (!IsShow()) return;
    for (const auto& [place, seconds] : trainings()) {
        if (place < 1 || place > Places) continue;
        D_Canvas& canvas = _canvas(place);
        if (seconds <= 0) {
            // The redraw happens when the time runs out; after that CanvasCompleted is visible,
            // and the place isn't drawn anew each second.
            if (!canvas.Get("CanvasCompleted")->isVisible()) _refreshItem(place);
            continue;
        }
        auto* bar = Get<D_ProgressEx>(FormatText("#Progress%d", {place}));
        // The bar holds the time gone by: of 3600 seconds with 900 left it shows 2700.
        bar->SetContentValue(bar->GetMaximum() - seconds);
        raiseLights(*bar);
        Text(FormatText("#LabelCountdown%d", {place}), FormatTimeWith2Unit(u32(seconds), false));
    }
}

// ---- heroes who go in

static void sayNeedsCamp(const T_HeroTrain& needs) {
    constexpr int Camp = 10003;
    MsgInfoFrame::m_pThis->ShowMsg(
        FormatText(GetTextInfo(Phrase::NeedsLevel), {GetTextInfo(Camp), needs.BuildingLevel}));
}

void HeroNewTrainFrame::_onClickCanvasSelected(int place) {
    const T_HeroTrain* needs = StaticDB::GetHeroTrain(place);
    if (!needs) return;
    m_place = place;
    // The chooser writes into this list through a pointer; the array is a member, so the list
    // stays put while the chooser is open. A complete choice is offered again for changes, a
    // partial one starts over.
    std::vector<int>& chosen = m_chosen[place - 1];
    if (chosen.size() != needs->HeroCondition.count) chosen.clear();
    HeroNewTrainChooseFrame::m_pThis->Show(place, &chosen, true);
}

bool HeroNewTrainFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseSubFrame::RiseToTop(above, popped);
    const HeroNewTrainChooseFrame* choice = HeroNewTrainChooseFrame::m_pThis;
    if (above != choice || popped != choice || !m_place) return rises;
    // The chooser has already edited the list, so there is no earlier choice to return to. Leaving
    // it without a return value of 1 empties the place.
    if (choice->GetReturnValue() != 1) m_chosen[m_place - 1].clear();
    _refreshItem(m_place);
    return rises;
}

void HeroNewTrainFrame::_onClickButtonTrain(int place) {
    constexpr int Begin = 60606;
    const T_HeroTrain* needs = StaticDB::GetHeroTrain(place);
    if (!needs) return;
    HeroNewTrainAlertFrame::m_pThis->Show(Phrase::Notice, Begin, [this, place] {
        m_place = place;
        std::vector<u16> heroes, cards;
        // The sign tells the two kinds apart: 12 goes out as hero 12, -305 as card 305. m_chosen
        // is kept until _onMsgTrain hears of success, so a refused request leaves the choice in
        // place.
        for (int entry : m_chosen[place - 1]) (entry > 0 ? heroes : cards).push_back(u16(std::abs(entry)));
        RequestHeroTrain(u16(place), heroes, cards);
    });
    HeroNewTrainAlertFrame::m_pThis->SetCountDownTime(u32(needs->TimeCondition));
}

void HeroNewTrainFrame::_onMsgTrain(u16 effect) {
    const T_HeroTrain* needs = StaticDB::GetHeroTrain(m_place);
    // Comes before the IsShow check, so the player is told even if the window has been closed.
    // m_place is the place last acted on.
    if (effect == Effect_CampTooLow && needs) sayNeedsCamp(*needs);
    if (effect != Effect_Training || !IsShow()) return;
    for (const auto& [place, seconds] : trainings())  // the player may be choosing heroes for another place by now
        if (place >= 1 && place <= Places) m_chosen[place - 1].clear();
    Refresh(false);
}

// ---- the hero who comes out

void HeroNewTrainFrame::_onClickButtonGet(int place) {
    if (!HasMailRoom()) return;
    const auto training = trainings().find(u8(place));
    if (training == trainings().end() || training->second > 0) return;
    // Stops a second press while the answer is on its way.
    _canvas(place).Get("CanvasCompleted.ButtonGet")->SetTouchEnable(false);
    my<Player_HeroTrain>()->TakeHero(u8(place));
}

// The card turns around and shows the new hero.
void HeroNewTrainFrame::_onMsgGetReward(u16 item, u8 place) {
    constexpr u16 Light = 472;
    ShowMsg(Phrase::YoursNow);
    if (!IsShow() || place < 1 || place > Places) return;
    auto* card = _canvas(place).Get<D_Canvas>("CanvasCompleted");
    const T_HeroInfo* hero = CItemMgr::GetItemMatchHeroDBInfo(item);
    card->Visible("ButtonGet", false);
    if (hero) {
        card->Image("ImageHeroCard", "ui/res/common/hero_bk_%d.png", hero->Quality);
        card->Image("ImageHero", "icon/heronew/%s_m.png", hero->Icon_a.data());
    }
    card->StopUIEffect();
    card->PlayUIEffect(Light);
    card->stopAllActions();
    using namespace engine::act;
    // The width shrinks to 0 in 0.15 s, and the pictures change while the card can't be seen. It
    // widens again, stays for 1.5 s, and _refreshItem then draws the place's present state.
    // Without a matching hero the pictures stay hidden.
    card->runAction(sequence({scaleTo(0.15f, 0, 1), call([card, hero] {
                                  card->Visible({{"ImageHeroCard", hero}, {"ImageHero", hero}});
                              }),
                              scaleTo(0.15f, 1, 1), delay(1.5f), call([this, place] {
                                  m_chosen[place - 1].clear();
                                  _refreshItem(place);
                              })}));
}
