/*
 * Shows the two camps during enrolment and lets the player join one or pay to change.
 * PowerWarChanged leads to _refresh, which updates both panels or closes the screen once enrolment
 * is over, and SecondPassed updates the clock. The opening runs on its own timers: _playAction
 * slides and fades the parts in, and _playOver adds the lasting effects. It relies on _setText
 * having stored the pictures' places and on _refresh having set the winner's mark.
 */
#include "Classes/UI/PowerWar/PW_VsFrame.h"

#include "Classes/DBC/StaticDB_Corps.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/PowerWar/PW_MainFrame.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PowerWarScreens.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

namespace act = engine::act;

constexpr const char *Left = "Main.C.L", *Right = "Main.C.R";

static Player_PowerWar* war() { return Player_PowerWar::m_pThis; }
static bool isOpen() { return war()->GetStage() == PowerWar_Enrolling; }

void PW_VsFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("Tip", ExplainPowerWar);
    Click("Rank", [] { PW_RankFrame::m_pThis->Show(true); });
}

// The language's direction of reading has moved the pictures. Their places are kept until they slide in.
void PW_VsFrame::_setText() {
    for (const char* picture : {Left, Right})
        if (D_Control* control = Get(picture)) control->setTag(int(control->getPositionX()));
}

void PW_VsFrame::_initData() {
    Listen(PowerWarChanged, &PW_VsFrame::_refresh);
    Listen(SecondPassed, &PW_VsFrame::_updateTime);
    // Runs before the opening, because _playOver plays the winner's effect on the mark that is
    // visible by then.
    _refresh();
    _playAction();
}

// The war may have begun while another screen covered this one.
void PW_VsFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    _refresh();
}

// Before the war the main screen behind this one has nothing to show, so it closes, too.
void PW_VsFrame::Close(bool animated) {
    if (!IsShow()) return;
    if (PayAlertFrame* payment = PayAlertFrame::m_pThis.Shown()) payment->Close(false);
    BaseFrame2::Close(animated);
    // When _refresh closes this screen because enrolment has ended, isOpen is false and the main
    // screen stays.
    if (isOpen()) PW_MainFrame::m_pThis->Close(false);
}

void PW_VsFrame::_refresh() {
    if (!IsShow()) return;
    if (!isOpen()) return Close(false);
    _updateTime();
    const int winner = war()->GetInfo().lastWinner;
    Visible({{"#Img_L", winner == 1}, {"#Img_R", winner == 2}});
    // The shares are left alone unless the first entry really is side 1. The second label is the
    // remainder, so the two add up to 100: a share of 62 gives 62% and 38%.
    if (const PowerWarSide left = war()->GetSides()[0]; left.side == 1) {
        constexpr int All = 100;
        Get<D_ProgressEx>("#P")->SetMaximum(All);
        Get<D_ProgressEx>("#P")->SetContentValue(left.share);
        Text("#L_A", "%d%%", int(left.share));
        Text("#L_B", "%d%%", All - left.share);
    }
    _refreshSide(*Get<D_Canvas>("#D_L"), 1);
    _refreshSide(*Get<D_Canvas>("#D_R"), 2);
}

void PW_VsFrame::_refreshSide(D_Canvas& panel, int side) {
    constexpr int Join = 192007, Joined = 192008;
    constexpr u16 Gleam = 527;
    const bool isOwn = war()->GetCamp() == side;
    panel.TextId("Btn.Label", isOwn ? Joined : Join);
    // The player's own side can't be chosen again. This also enables the other button after _apply
    // has disabled both.
    panel.Enable("Btn", !isOwn);
    panel.Click("Btn", [this, side] { _apply(side); });
    const auto* alliance = GetMainPlayer()->GetConsortiaMySelf();
    const T_CorpsBannerInfo* banner = alliance ? StaticDB::GetCorpsBannerInfo(alliance->bannerId) : nullptr;
    // Sides count from 1 and the array from 0, so side 2 reads entry 1.
    const int allies = war()->GetSides()[size_t(side) - 1].allies;
    // The flag is the banner of the player's own alliance on both panels, so without an alliance
    // or a known banner neither the flag nor the number appears.
    const bool hasAllies = war()->GetInfo().hasAllies >= 1 && banner && allies;
    panel.Visible({{"ImgFlag", hasAllies}, {"Num", hasAllies}});
    if (!hasAllies) return;
    panel.Image("ImgFlag", banner->ImageIcon);
    panel.Get("ImgFlag")->ResetEffectTags(banner->Cash >= 1 ? std::vector<u16>{Gleam} : std::vector<u16>{});
    panel.Text("Num", "%d", allies);
}

void PW_VsFrame::_updateTime() {
    if (isOpen()) Text("#T", PowerWarTimeLeft());
}

// The first choice is free. The buttons are disabled until its answer, because a second choice would be a change of
// sides, paid without a question.
void PW_VsFrame::_apply(int side) {
    // A player with a camp pays to change. The side travels with the payment question as its
    // parameter.
    if (war()->GetCamp())
        return PayAlertFrame::m_pThis->DoPay(Pay_Credit, war()->GetChangePrice(), PayAlert_ApplyForPowerWar, {side});
    for (const char* button : {"#D_L.Btn", "#D_R.Btn"}) Enable(button, false);
    RequestPWApply(u8(side));
}

// ---- the opening

void PW_VsFrame::_playAction() {
    constexpr int Clash = 564;
    constexpr float Met = 0.7f;
    // The value is a direction along x: -1 starts a picture to the left of its place and 1 to the
    // right. The two pictures get opposite signs and so meet in the middle.
    const int before = IsArial() ? 1 : -1;  // the side where reading begins
    _slideIn(Left, before);
    _slideIn(Right, -before);
    _playUIEffect(Clash, "Main.C.VS");
    for (const char* part : {"Main.C.VS.b", "Main.C.VS.a"}) _fadeIn(part, 1.1f, 0.2f);
    for (const char* part : {"Main.D", "Title", "Close", "Tip", "Rank"}) _fadeIn(part, Met, 0.5f);
    for (const char* picture : {Left, Right}) _stopUIEffect(std::string(picture) + ".Name");
    // Must follow the _fadeIn of Main.D, whose stopAllActions would cancel this timer. The names'
    // effects thus start at 0.7 seconds, long after the slide of 0.3.
    Get("Main.D")->runAction(act::sequence({act::delay(Met), act::call([this] { _playOver(); })}));
}

void PW_VsFrame::_slideIn(const char* path, int from) {
    constexpr float Seconds = 0.3f;
    D_Control* picture = Get(path);
    const float home = float(picture->getTag()), y = picture->getPositionY();
    picture->stopAllActions();
    // The start is one picture width from home. With home 300, width 400 and from -1, the picture
    // moves from -100 to 300. Home comes from the tag, so a slide that was cut short doesn't shift
    // it.
    picture->setPosition({home + float(from * picture->_width()), y});
    picture->runAction(act::moveTo(Seconds, {home, y}));
}

void PW_VsFrame::_fadeIn(const char* path, float delay, float seconds) {
    constexpr u8 Opaque = 255;
    D_Control* control = Get(path);
    control->stopAllActions();
    // Makes the children fade with their parent, which would otherwise leave them visible.
    control->SetRecursiveCascadeOpacityEnabled(true);
    control->setOpacity(0);
    control->runAction(act::sequence({act::delay(delay), act::fadeTo(seconds, Opaque)}));
}

void PW_VsFrame::_playOver() {
    constexpr int LeftName = 565, RightName = 566, Winner = 567;
    _playUIEffect(LeftName, "Main.C.L.Name");
    _playUIEffect(RightName, "Main.C.R.Name");
    for (const char* mark : {"#Img_L", "#Img_R"}) {
        // Stopped first, so that a mark that is hidden now doesn't keep the effect of an earlier
        // opening.
        _stopUIEffect(mark);
        if (Get(mark)->isVisible()) _playUIEffect(Winner, mark);
    }
}
