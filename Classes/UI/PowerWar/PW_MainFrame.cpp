/*
 * Keeps the map of the war in step with Player_PowerWar. The screen has a place only while players
 * enrol or the war runs; in other stages _refresh closes it. Show asks the server for news and
 * offers the choice of sides, and afterwards PowerWarChanged redraws the screen while SecondPassed
 * renews only the time. ShowFrame handles the return from another screen and has to start the
 * map's movement again.
 */
#include "Classes/UI/PowerWar/PW_MainFrame.h"

#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/PowerWar/Player_PowerWar.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/PowerWar/PW_RankFrame.h"
#include "Classes/UI/PowerWar/PW_SelFrame.h"
#include "Classes/UI/PowerWar/PW_VsFrame.h"
#include "Classes/UI/PowerWar/PowerWarScreens.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

// Sides count from 1, so side 1 is Groups[0], on the left.
constexpr std::array Groups{"#L", "#R"};

static Player_PowerWar* war() { return Player_PowerWar::m_pThis; }

void PW_MainFrame::_initUI() {
    Click("Close", [this] { Close(false); });
    Click("Tip", ExplainPowerWar);
    Click("Rank", [] { PW_RankFrame::m_pThis->Show(true); });
}

// While players choose their sides, PW_VsFrame lies over this screen.
static void offerSides() {
    // Checks the screen and the stage itself, so it can be called after every change of the war.
    if (PW_MainFrame::m_pThis.Shown() && war()->GetStage() == PowerWar_Enrolling) PW_VsFrame::m_pThis->Show();
}

void PW_MainFrame::Show() {
    RequestPWInfo();  // needed even if no war is known, because nobody else asks the server
    BaseFrame2::Show();
    // The screen may have closed itself while opening, if the stage doesn't fit; the chat must not
    // appear then.
    if (!IsShow()) return;
    ChatFrame::m_pThis->Withdraw();
    ChatFrame::m_pThis->Show();
    offerSides();
}

void PW_MainFrame::ShowFrame() {
    BaseFrame2::ShowFrame();
    // Who comes back from a battle after its war finds an empty map, which the choice of sides opens anew.
    const bool isChoosing = FrameManager::m_pThis->GetFrameIndex(PW_VsFrame::m_pThis) >= 0;
    if (war()->GetStage() != PowerWar_Running && !isChoosing) return Close(false);
    _refresh();
    if (IsShow()) _playMap();  // the screen above has stopped it
}

void PW_MainFrame::_initData() {
    Listen(PowerWarChanged, [this] {
        // Comes first because it may close the screen, and then offerSides does nothing.
        _refresh();
        offerSides();
    });
    Listen(SecondPassed, &PW_MainFrame::_updateTime);
    Listen(SessionResumed, [] { RequestPWInfo(); });  // messages may have been lost meanwhile
    _refresh();
    _playMap();
}

void PW_MainFrame::Close(bool animated) {
    if (!IsShow()) return;
    for (const char* group : Groups) _stopUIEffect(std::string(group) + ".A1");
    ChatFrame::m_pThis->Withdraw();
    BaseFrame2::Close(animated);
    NC::Notify(BuildingButtonsChanged, false);
}

void PW_MainFrame::_refresh() {
    constexpr int Grade = 192016;
    constexpr u16 OwnCastle = 603;
    if (!IsShow()) return;
    const int stage = war()->GetStage();
    if (stage != PowerWar_Enrolling && stage != PowerWar_Running) return Close(false);
    const bool runs = stage == PowerWar_Running;
    // While sides are chosen these controls are hidden, the button that closes the screen
    // included.
    Visible({{"Close", runs}, {"Rank", runs}, {"Main.C", runs}, {"#T", runs}, {"Main.t", runs}});
    _updateTime();
    const auto sides = war()->GetSides();
    const i64 first = sides[0].score;
    // the second score follows in the direction of reading
    IsArial() ? Text("#N_1", ":%lld", first) : Text("#N_1", "%lld:", first);
    Text("#N_2", "%lld", i64(sides[1].score));
    TextId("#J", Grade, u32(war()->GetInfo().grade));
    _refreshCastles();
    // Only the player's side gets the tag, and the other gets an empty list. Without a side the
    // camp is 0, which matches neither.
    for (int side : {1, 2})
        Get(std::string(Groups[size_t(side) - 1]) + ".A1")
            ->ResetEffectTags(side == war()->GetCamp() ? std::vector{OwnCastle} : std::vector<u16>{});
}

// A player without a side can't attack.
void PW_MainFrame::_refreshCastles() {
    const bool fights = war()->GetCamp() && war()->GetStage() == PowerWar_Running;
    const auto sides = war()->GetSides();
    for (int side : {1, 2}) {
        const auto castles = sides[size_t(side) - 1].castles;
        Get<D_Canvas>(Groups[size_t(side) - 1])->ForEach("A%d", 1, int(castles.size()), [&](D_Canvas& canvas, int) {
            // The tag that the layout gives a canvas is the castle's id, so the order of the
            // canvases doesn't matter.
            const auto castle =
                std::ranges::find_if(castles, [&](const PowerWarCastle& one) { return one.id == canvas.getTag(); });
            const bool stands = castle != castles.end() && castle->stands;
            // Until the player can fight, all castles of the layout are visible. After that a
            // fallen or unlisted one disappears, and only standing castles of the other side take
            // touches.
            canvas.setVisible(!fights || stands);
            canvas.SetTouchEnable(fights && stands && side != war()->GetCamp());
            canvas.OnClick([](D_Control* castle) { PW_SelFrame::m_pThis->ShowCastle(u8(castle->getTag())); });
        });
    }
}

void PW_MainFrame::_updateTime() {
    if (war()->GetStage() == PowerWar_Running) Text("#T", PowerWarTimeLeft());
}

// Clouds and castles rise and sink a little.
void PW_MainFrame::_playMap() {
    _playMapAction("Main.Map.Bg.a5", 3.5f);
    _playMapAction("Main.Map.Bg.a1", 3.5f);
    _playMapAction("Main.Map.Bg.a2", 2.5f);
    _playMapAction("Main.Map.Bg.a3", 3);
    _playMapAction("#L", 2.5f);
    _playMapAction("#R", 3);
}

void PW_MainFrame::_playMapAction(const char* path, float seconds) {
    namespace act = engine::act;
    constexpr float Way = 5;
    D_Control* control = Get(path);
    if (!control) return;
    control->stopAllActions();
    // The tag keeps the resting height from the first call. Later calls may find the control in
    // mid-movement, and starting from there would shift it a little each time: one that rests at
    // 240 and was stopped at 244 still swings between 235 and 245.
    if (control->getTag() <= 0) control->setTag(int(control->getPositionY()));  // the control's height in the layout
    const float x = control->getPositionX(), y = float(control->getTag());
    // The time holds for one direction, so 3.5 seconds make a full swing of 7.
    control->runAction(
        act::forever(act::sequence({act::moveTo(seconds, {x, y + Way}), act::moveTo(seconds, {x, y - Way})})));
}
