// Shows a layer of the infinity realm. The player's actions stand in InfinityRealmExploreFrame_Actions.cpp.
#include "Classes/UI/InfinityRealm/InfinityRealmExploreFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PvpHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/InfinityRealm/InfinityRealmMiniGameFrame.h"
#include "Classes/UI/InfinityRealm/RealmParts.h"
#include "localdata/UserSettings.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

// The layout has the pictures boss0 to boss4.
constexpr int Bosses = 5;

static Player_InfinityRealm* realm() { return Player_InfinityRealm::m_pThis; }
static const MSG_RESP_IR_SEASON_INFO& season() { return realm()->GetSeason(); }

void InfinityRealmExploreFrame::Show(int layer) {
    // Set before Show, because _initData takes the background and the name from it.
    m_layer = layer;
    BaseFrame2::Show();
}

void InfinityRealmExploreFrame::_initData() {
    // No wait or animation of an earlier visit may carry over into this one.
    m_isWaiting = m_isPlaying = m_isLate = false;
    Get("#SenceImage")->stopAllActions();  // the player may have left a search that took long
    // The screen keeps its own copy of the event. What it shows can therefore differ for a while
    // from what the season already holds.
    m_event = season().event;
    Listen(SecondPassed, &InfinityRealmExploreFrame::_update);
    Listen(RealmChanged, &InfinityRealmExploreFrame::_refresh);
    Listen(SessionResumed, [] { RequestPvpSeasonInfo(1); });  // the answer may be lost, and the screen still waits
    _setCheckBoxSelected("#CheckCanvas.CheckBtn", m_bInfinitySkipCheck);
    Image("#SenceImage", "ui/res/InfinityRealm/Demon_bg%d.jpg", m_layer);
    TextId("#TopLeft.NameLabel", NameOfRealmLayer(m_layer));
    _refresh();
    // Fills in the times now instead of a second later.
    _update(0);
    const T_InfinityEvent* event = _event();
    // Both calls above can end the screen, so it must still be shown before the card game opens on
    // top.
    if (IsShow() && event && event->LittleType == RealmEvent_Cards) InfinityRealmMiniGameFrame::m_pThis->Show(true);
}

// While a full screen covers the layer, it misses all changes, and its animation breaks off.
bool InfinityRealmExploreFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    // The state must be read before the base class runs, since that call may make the screen
    // visible again.
    const bool wasShown = IsShow(), rises = BaseFrame2::RiseToTop(above, popped);
    if (wasShown) return rises;
    // Clears the flag and keeps its old value, which is needed twice below.
    const bool wasPlaying = std::exchange(m_isPlaying, false);
    m_isLate = false;
    if (wasPlaying) Get("#SenceImage")->stopAllActions();
    _refresh();
    // The broken animation can't present its rewards any more, so they are shown here.
    if (wasPlaying) realm()->ShowRewardInfo();
    return rises;
}

const T_InfinityEvent* InfinityRealmExploreFrame::_event() const {
    return StaticDB::GetInfinityRealmEventInfo(m_event);
}

void InfinityRealmExploreFrame::_refresh() {
    _refreshEventInfo();
    // Asks again, as _refreshEventInfo ends the screen when the player has no team.
    if (IsShow()) _refreshRedTip("#CanvasBottom.BtnFormation", realm()->HasApplicants());
}

void InfinityRealmExploreFrame::_update(float) {
    if (!IsShow()) return;
    // When the season settles, the player is sent out, except while IsExploring() still holds.
    if (season().phase == Player_InfinityRealm::Phase_Settling && !IsExploring())
        return FrameManager::m_pThis->EndScreen(this);
    const u32 stamina = season().staminaSeconds, pause = season().attackPause;
    Visible("#TopRight.CanvasPhysical.LabelTime", stamina > 0);
    Text("#TopRight.CanvasPhysical.LabelTime", FormatTimeWith2Unit(stamina, false));
    Text("#Time", FormatTimeWith2Unit(season().phaseSeconds, false));
    // During the pause after an attack the button takes no touches, turns grey and shows the
    // seconds left.
    Get("#CanvasCenter.CanvasAtk.BtnAtk")->SetTouchEnable(!pause);
    Grey("#CanvasCenter.CanvasAtk.BtnAtk.I", pause > 0);
    Visible("#CanvasCenter.CanvasAtk.BtnAtk.LabelTime", pause > 0);
    if (D_Control* text = GetControl("#CanvasCenter.CanvasAtk.BtnAtk.Text")) {  // makes room for the time below it
        constexpr int Room = 8;
        // The tag stores the text's original height, and a negative tag means nothing is stored
        // yet. Without it the text would move on by another 8 every second. From 100 it goes to
        // 108 at scale 1 during a pause and returns to 100 afterwards. The layout must not use
        // this tag for anything else.
        if (text->getTag() < 0) text->setTag(int(text->getPositionY()));
        text->setPositionY(float(text->getTag()) + (pause ? GetFixedSize(Room) : 0));
    }
    Text("#CanvasCenter.CanvasAtk.BtnAtk.LabelTime", FormatTimeWith2Unit(pause, false));
    _updateShop();
}

void InfinityRealmExploreFrame::_updateShop() {
    // Needs both goods and time left.
    Visible("#BtnShop", season().goodsCount && season().shopSeconds);
    Text("#BtnShop.Label", FormatTimeWith2Unit(season().shopSeconds, false));
}

// ---- the find

void InfinityRealmExploreFrame::_refreshEventInfo() {
    // While the screen is busy the old find stays; the change has to be picked up by a later
    // refresh.
    if (_isBusy() || !IsShow()) return;
    if (!realm()->HasTeam()) return FrameManager::m_pThis->EndScreen(this);
    const T_InfinityEvent* event = _event();
    _showEntrance(event);
    _showActions(event);
    _showBosses();
    _showLabels();
    _updateShop();
    _showNotice();
}

// Meant for the three kinds of monsters only: whatever is neither Monster nor Elite gets the
// boss's picture.
const char* InfinityRealmExploreFrame::_pictureOf(const T_InfinityEvent& event) {
    return event.LittleType == RealmEvent_Monster ? "ImgMonster"
           : event.LittleType == RealmEvent_Elite ? "ImgElite"
                                                  : "ImgBoss";
}

void InfinityRealmExploreFrame::_showEntrance(const T_InfinityEvent* event) {
    enum { StatueShines = 750, FlagWaves = 754, FindShines = 759 };
    constexpr u8 Opaque = 255;
    auto& entrance = *Get<D_Canvas>("#CanvasEntrace");
    for (D_Control* child : entrance.GetControls()) {
        // Each child of the canvas carries the event type it stands for as its tag. Without an
        // event all of them are hidden.
        const bool isIt = event && child->getTag() == event->LittleType;
        child->setVisible(isIt);
        // Stops the old effect first, so that repeated refreshes don't pile effects up on one
        // picture.
        _stopUIEffect(child);
        if (isIt && event->LittleType == RealmEvent_Find) _playUIEffect(FindShines, child);
        if (isIt && event->LittleType == RealmEvent_Statue) _playUIEffect(StatueShines, child);
    }
    if (!event) return;
    if (event->LittleType == RealmEvent_Player) {
        const MSG_IR_EVENT_STATE& opponent = season().encounter;
        // Puts the parts back to full opacity, in case an animation has left them faded.
        for (const char* part : {"CanvasPvp.ImgFalg", "CanvasPvp.CanvasInfo"})
            Tool_SetOpacity(entrance.Get(part), Opaque);
        _playUIEffect(FlagWaves, entrance.Get("CanvasPvp.ImgFalg"));
        entrance.Get<D_AvatarCanvas>("CanvasPvp.CanvasInfo.Avatar")->SetAvatar(HeadInfo(opponent.head));
        entrance.Text("CanvasPvp.CanvasInfo.LabelName", RealmName(opponent.name).Plain());
    }
    // Relies on the numeric order of the event types: those above RealmEvent_Boss don't take their
    // picture from the table.
    if (event->LittleType > RealmEvent_Boss) return;
    D_Control* picture = entrance.Get(_pictureOf(*event));
    const float scale = GetFixedSize(1);
    const auto [width, height] = event->PictureSize;
    picture->setContentSize({float(width) * scale, float(height) * scale});
    entrance.Image(_pictureOf(*event), event->Picture);
    picture->setOpacity(Opaque);
    PlayBreathingAnim(picture);
    // Placed from the canvas height, less the picture's own height and its offset. A canvas of
    // 600, an offset of 50 and a picture of 300 at scale 1 give 250.
    picture->setPositionY(float(entrance._height() - event->PictureHigh) - float(height) * scale);
}

void InfinityRealmExploreFrame::_showActions(const T_InfinityEvent* event) {
    // No event counts as type 0, which like everything but fights and surveys leads to the explore
    // button and the check box.
    const int type = event ? event->EventType : 0;
    const bool fights = type == RealmEvent_Fight, surveys = type == RealmEvent_Survey;
    Visible({{"#CanvasCenter.CanvasExplore", !fights && !surveys},
             {"#CanvasCenter.CanvasSurvey", surveys},
             {"#CanvasCenter.CanvasAtk", fights},
             {"#CheckCanvas", !fights && !surveys}});
    if (surveys) TextId("#CanvasCenter.CanvasSurvey.LabelName", event->Name);
    if (!fights) return;
    auto& attack = *Get<D_Canvas>("#CanvasCenter.CanvasAtk");
    const bool isPlayer = event->LittleType == RealmEvent_Player;
    attack.Visible({{"CanvasPve", !isPlayer}, {"BtnKill", !isPlayer}});
    // The strength bar and the kill button exist only for monsters.
    if (isPlayer) return;
    // Picks the background bg1 for monsters, bg2 for the elite and bg3 for bosses.
    const int rank = event->LittleType == RealmEvent_Elite ? 2 : event->LittleType == RealmEvent_Boss ? 3 : 1;
    const i64 held = GetResNum(RealmReward_Kill, 0);
    const float strength = Player_InfinityRealm::StrengthOf(season().encounter, 100);
    _showStrength(strength);
    // Must follow _showStrength, which writes the same label with ordinary rounding. A strength of
    // 0.4 would read 0% there and reads 1% here.
    attack.Text("CanvasPve.LabelProgress", "%.0f%%", std::ceil(strength));  // who still stands never has 0%
    attack.TextId("CanvasPve.LabelName", event->Name);
    attack.Image("CanvasPve.ImageTip", "ui/res/InfinityRealm/bg%d.png", rank);
    attack.Text("BtnKill.LabelCount", "%d/%d", held, event->SkillNum);
    ShowLacking(attack, "BtnKill.LabelCount", held < event->SkillNum, {{255, 38, 38}});
}

void InfinityRealmExploreFrame::_showStrength(float percent) {
    // The bar drops the fraction while the label rounds it: 99.7 fills 99 and reads 100%.
    Get<D_ProgressEx>("#CanvasCenter.CanvasAtk.CanvasPve.Progress")->SetContentValue(int(percent));
    Text("#CanvasCenter.CanvasAtk.CanvasPve.LabelProgress", "%.0f%%", percent);
}

void InfinityRealmExploreFrame::_showBosses() {
    constexpr int Beaten = 195031;
    const T_InfinityRealmInfo* next = realm()->GetLayer(1);
    // When there is no next layer, no bosses need counting and the whole row disappears.
    Visible("#CanvasBoss", next);
    if (!next) return;
    auto& row = *Get<D_Canvas>("#CanvasBoss");
    const int beaten = season().bosses;
    // Caps the count at what is required: 4 beaten of 3 needed reads as 3 and 3.
    row.TextId("Label", Beaten, std::min(next->Requirement, beaten), next->Requirement);
    row.Image("Eme.b", season().layer == 1 ? "icon/heronew/11171_s_1.png" : "icon/hero/579_s_1.png");
    for (int n = 0; n < Bosses; ++n) {
        D_Control* boss = row.Get(FormatText("boss%d", {n}));
        // With 3 required and 1 beaten, boss0 is in colour, boss1 and boss2 are grey, and boss3
        // and boss4 are hidden.
        boss->setVisible(n < next->Requirement);
        boss->SetGray(n >= beaten);
    }
}

void InfinityRealmExploreFrame::_showLabels() {
    enum { Place = 31227 };
    const int cost = RealmSearchCost();
    D_Canvas* price = Get<D_Canvas>("#CanvasCenter.CanvasExplore.CanvasPhysical");
    price->Text("Label", "%d", cost);
    // The price turns red when the stamina doesn't cover it.
    ShowLacking(*price, "Label", i64(season().stamina) < cost, {{255, 38, 38}});
    CentreRow(price, 4);

    ShowRealmStamina(*this, "#TopRight.CanvasPhysical.LabelCount");
    Text("#TopRight.CanvasCount.LabelCount", "%d", i64(season().points));
    const u32 rank = season().rank;
    // Rank 0 stands for no rank.
    Text("#TopRight.CanvasCount.LabelRank",
         rank ? FormatText("%s%d", {GetTextInfo(Place), rank}) : GetTextInfo(Phrase::Unranked));

    // The player's own power is found in the member list by user id, and stays 0 if he isn't in
    // it.
    int power = 0;
    for (const MSG_IR_TEAM_MEMBER& member : season().team.members)
        if (member.user == season().user) power = member.power;
    Text("#CanvasCenter.CanvasPower.Label", "%d", power);
    CentreRow(Get<D_Canvas>("#CanvasCenter.CanvasPower"), 4);

    // Id 0 means no buff. An id missing from the table hides the box just the same.
    const T_InfinityRealmBuff* buff = season().buff.id ? StaticDB::GetInfinityRealBuff(season().buff.id) : nullptr;
    Visible("#CanvasCenter.BuffInfo", buff);
    if (!buff) return;
    Get<D_ResImage>("#CanvasCenter.BuffInfo.a_1")->SetResID(buff->ResID);
    Text("#CanvasCenter.BuffInfo.Label", "%d/%d", int(season().buff.rounds), buff->BuffRound);
}

void InfinityRealmExploreFrame::_showNotice() {
    // As long as the screen and the season both have an event, there is nothing to tell. Otherwise
    // TellRealmNotice is given a callback that pops this screen.
    if (m_event && season().event) return;
    TellRealmNotice([this] { FrameManager::m_pThis->PopFrame(this, false, true); });
}
