/*
 * Fills three pedestals with the best players of one ranking and plays their entrance. Each page
 * enters itself in s_pages under its type, where Of finds it. _initData requests the players and
 * hides the pedestals; onRespCelebrityInfo then fills them from Player_Rank, and _playAction makes
 * them visible.
 */
#include "Classes/UI/Profile/CelebritySubFrame.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

constexpr int Places = 3;
// The parts that _playAction animates. Close stops their actions by this list, so a part added
// there belongs here, too.
constexpr const char* Animated[] = {"CanvasHand", "ImgBottom", "ImgBgName", "LabelName", "LabelValue", "BtnShowInfo"};

CelebritySubFrame::CelebritySubFrame(const char* layout, TYPE_CELEBRITY type)
    : BaseSubFrame(layout, Frame_Centred), m_type(type) {
    s_pages[type] = this;
}

CelebritySubFrame::~CelebritySubFrame() {
    // Another page of the same type may have taken the entry since, and must not lose it.
    if (s_pages[m_type] == this) s_pages[m_type] = nullptr;
}

// The type is used as an index without a check, so it must be below Celebrity_Kinds.
CelebritySubFrame* CelebritySubFrame::Of(int type) { return s_pages[type]; }

D_Canvas& CelebritySubFrame::_pedestal(int place) {
    return *Get<D_Canvas>(FormatText("CanvasMain.CanvasBody.Canvas%d", {place}));
}

void CelebritySubFrame::_initUI() {
    Click(
        "#BtnRank", [this] { _onClickRank(); }, m_type == Celebrity_TopRace ? Audio_None : Audio_Click);
    for (int place = 1; place <= Places; ++place)
        _pedestal(place).Click("BtnShowInfo",
                               [=, this] { Player_Rank::m_pThis->MyRequestWorshipCelebrity(m_type, place); });
}

void CelebritySubFrame::_initData() {
    RequestCelebrityInfo();
    for (int place = 1; place <= Places; ++place) {
        _pedestal(place).stopAllActions();
        _pedestal(place).setVisible(false);
    }
}

void CelebritySubFrame::Close(bool animated) {
    // Without a root there are no pedestals to look up, so the loop is skipped and only the base
    // class closes.
    for (int place = 1; GetRoot() && place <= Places; ++place) {
        _pedestal(place).StopUIEffect();
        for (const char* part : Animated) _pedestal(place).Get(part)->stopAllActions();
    }
    BaseSubFrame::Close(animated);
}

void CelebritySubFrame::onRespCelebrityInfo(bool play) {
    if (!GetRoot()) return;
    for (int place = 1; place <= Places; ++place) _fill(place);
    // With play false just the contents change. Pedestals hidden by _initData stay hidden, because
    // _playAction is what shows them.
    if (play && IsShow()) _playAction();
}

void CelebritySubFrame::_fill(int place) {
    constexpr int Value = 126011;
    const Celebrity* one = Player_Rank::m_pThis->GetCelebrityPlayerInfo(m_type, place);
    D_Canvas& pedestal = _pedestal(place);
    auto* avatar = pedestal.Get<D_AvatarCanvas>("CanvasHand");
    if (!one) {  // a new season may have nobody there yet
        avatar->SetUnknow();
        for (const char* label : {"LabelName", "LabelValue"}) pedestal.Text(label, "");
        return pedestal.Visible("BtnShowInfo", false);
    }
    avatar->SetAvatar(HeadInfo(one->head));
    // A negative id becomes 0, while an id such as 25 is kept.
    avatar->SetTouchUserId(std::max<i64>(one->user, 0));
    pedestal.TextId("LabelValue", Value, u32(one->value));
    pedestal.Text("LabelName", one->Name().empty() ? "???" : one->Name());
    // Players can't salute themselves. For the others the button turns grey once this ranking has
    // been saluted.
    pedestal.Visible("BtnShowInfo", one->user != GetUserId());
    pedestal.Grey("BtnShowInfo", Player_Rank::m_pThis->IsWorshipped(m_type));
}

// ---- how the players come in

static void appear(D_Control& control, float wait, float seconds, float from) {
    // An entrance still running would go on changing opacity and scale beside the new one.
    control.stopAllActions();
    // The parts have children, such as those of the avatar, which must fade together with them.
    control.setCascadeOpacity(true);
    control.setOpacity(0);
    control.setScale(from);
    control.runAction(
        act::sequence({act::delay(wait), act::together({act::fadeIn(seconds), act::scaleTo(seconds, 1)})}));
}

void CelebritySubFrame::_playAction() {
    constexpr int Light = 544;
    for (int place = 1; place <= Places; ++place) {
        D_Canvas& pedestal = _pedestal(place);
        pedestal.setVisible(true);
        _playUIEffect(Light, &pedestal);
        // The portrait shrinks from 1.3 to its normal size between 0.15 and 0.35 seconds. The name
        // and value follow from 0.3 to 0.4, and the button ends the entrance at 0.6.
        appear(*pedestal.Get("CanvasHand"), 0.15f, 0.2f, 1.3f);
        appear(*pedestal.Get("ImgBottom"), 0.15f, 0.2f, 1);
        for (const char* part : {"ImgBgName", "LabelName", "LabelValue"})
            appear(*pedestal.Get(part), 0.3f, 0.1f, 0.95f);
        appear(*pedestal.Get("BtnShowInfo"), 0.5f, 0.1f, 1);
    }
}
