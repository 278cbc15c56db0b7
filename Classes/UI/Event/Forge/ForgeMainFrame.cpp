/*
 * Draws the places where weapons are made and turns a click on one into what its state asks for:
 * choosing a weapon, finishing it at once or collecting it. The state lies in
 * ActivityExForgeSubFrame; Refresh redraws the screen from it, and _update moves the countdowns
 * every second. m_works marks the places whose weapon was unfinished when last drawn, so that the
 * tick touches no others. Once the event no longer runs, the screen closes.
 */
#include "Classes/UI/Event/Forge/ForgeMainFrame.h"

#include "Classes/DBC/StaticDB_Forge.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Forge/ActivityExForgeSubFrame.h"
#include "Classes/UI/Event/Forge/ForgeGiftFrame.h"
#include "Classes/UI/Event/Forge/ForgeRankFrame.h"
#include "Classes/UI/Event/Forge/ForgeSelFrame.h"
#include "Classes/UI/Event/Forge/ForgeTaskFrame.h"
#include "Classes/UI/Event/Forge/ForgeWeaponRecoveryFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"

constexpr int Resources = 3;
constexpr u16 Hammers = 159;

static ActivityExForgeSubFrame& forge() { return *ActivityExForgeSubFrame::m_pThis.get(); }

void ForgeMainFrame::_initUI() {
    const auto showTasks = [] { ForgeTaskFrame::m_pThis->Show(true); };
    const auto sell = [] { ForgeWeaponRecoveryFrame::m_pThis->Show(true); };
    Click("Close", [this] { Close(false); });
    Click("#Store", [] { EventShopFrame::m_pThis->Show(Shop_Forge); });
    Click("#Task", showTasks);
    Click("#Rank", [] { ForgeRankFrame::m_pThis->Show(true); });
    Click("GiftBag", [] { ForgeGiftFrame::m_pThis->Show(true); });
    Click("Sell", sell);
    // The links go by the position of a bar, while its resource comes from the layout's picture,
    // so a new order in the layout needs one here, too.
    Click("Item_1.Plus", showTasks);
    Click("Item_2.Plus", showTasks);
    Click("Item_3.Plus", sell);
    for (int place = 0; place < ForgePlaces; ++place)
        _place(place).OnClick([this, place](D_Control*) { _click(place); });
    HideLeftovers({"Model"});
}

D_Canvas& ForgeMainFrame::_place(int place) { return *Get<D_Canvas>(FormatText("Items.A_%d", {place + 1})); }

// The base class comes first, because _isOpen does nothing for a hidden screen. If the event is
// over, the screen is closed again at once.
void ForgeMainFrame::Show() {
    BaseFrame2::Show();
    _isOpen();
}

void ForgeMainFrame::_initData() {
    Listen(SecondPassed, &ForgeMainFrame::_update);
    Listen(ForgeTasksMarked, [this](bool isMarked) { _refreshRedTip("#Task", isMarked); });
    Listen(SessionResumed,
           [] { RequestAcTag(Events_Markets, forge().GetForgeInfo().activity, 0); });  // an answer may be lost
    Refresh();
}

bool ForgeMainFrame::_isOpen() {
    if (!IsShow()) return false;
    if (!forge().IsRunning()) FrameManager::m_pThis->EndScreen(this);
    return forge().IsRunning();
}

void ForgeMainFrame::Refresh() {
    if (!_isOpen()) return;
    for (int place = 0; place < ForgePlaces; ++place) _refreshPlace(place);
    ForEach("Item_%d", 1, Resources, [](D_Canvas& bar, int) {
        bar.Text("Num", "%d", GetResNumByResType(bar.Get<D_ResImage>("Res")->GetResID(), false));
    });
    _refreshRedTip("#Task", forge().GetForgeInfo().hasTask == 1);
    // The choice of a weapon may stand open over this screen, and its counts of materials come
    // from the same state.
    ForgeSelFrame::m_pThis->Refresh();
    _update(0);
}

void ForgeMainFrame::_update(float) {
    if (!IsShow()) return;
    const u32 left = u32(TimeLeft(forge().GetEndTime()));
    if (left) {
        Text("Time", FormatTimeLeft(left));
        for (int place = 0; place < ForgePlaces; ++place)
            if (m_works[size_t(place)]) _refreshTime(place);
        return;
    }
    ActivityExNewFrame::EndEvent(this);
}

// ---- where weapons are made

void ForgeMainFrame::_refreshPlace(int place) {
    D_Canvas& canvas = _place(place);
    const T_ForgeItem* weapon = StaticDB::GetForgeItem(forge().GetForgeInfo().places[size_t(place)].weapon);
    // A place has three states: no known weapon, a weapon with time left, and a finished one that
    // waits to be collected.
    const bool works = weapon && TimeLeft(forge().GetBuildTime(place));
    m_works[size_t(place)] = works;
    canvas.StopUIEffect();
    canvas.Visible({{"e", !weapon}, {"b", weapon}, {"Pro", weapon}, {"Time", works}});
    if (!weapon) return;
    canvas.Image("b", "ui/res/Forge/a%d.png", weapon->ID);
    canvas.Image("Pro.a", works ? "ui/res/Forge/in_progress.png" : "ui/res/Forge/icon_complete.png");
    auto& bar = *canvas.Get<D_ProgressEx>("Pro.P");
    bar.SetContentImage(Img_File, works ? "ui/res/Forge/progress_bar_huang.png" : "ui/res/Forge/progress_bar_lv.png");
    // Time is in minutes and the bar in seconds, so a Time of 30 gives a maximum of 1800. At least
    // one minute is taken, which keeps the maximum above zero.
    bar.SetMaximum(std::max(weapon->Time, 1) * 60);
    // A full bar is right for a finished weapon; for an unfinished one _refreshTime lowers it
    // right away.
    bar.SetContentValue(bar.GetMaximum());
    if (works) return _refreshTime(place);
    _playUIEffect(&canvas, {549, 550});
}

void ForgeMainFrame::_refreshTime(int place) {
    const i64 left = TimeLeft(forge().GetBuildTime(place));
    // The time has just run out. _refreshPlace reads it again, draws the weapon as finished and
    // clears m_works, so later ticks pass this place by and the hub is told once.
    if (!left) {
        _refreshPlace(place);
        return forge().TellFinished();
    }
    D_Canvas& canvas = _place(place);
    auto& bar = *canvas.Get<D_ProgressEx>("Pro.P");
    // With a maximum of 1800 and 300 seconds left the bar stands at 1500. If more time is left
    // than the maximum, it stays at 0.
    bar.SetContentValue(int(std::max<i64>(bar.GetMaximum() - left, 0)));
    canvas.Text("Time", FormateDateTime(int(left), false));
}

// The order of the checks matters: an empty place has no time left either, and would be collected
// if the weapon were not looked at first.
void ForgeMainFrame::_click(int place) {
    constexpr int NoHammer = 2803;
    if (!forge().GetForgeInfo().places[size_t(place)].weapon)
        return ForgeSelFrame::m_pThis->Show(
            [place](int weapon) { RequestAcForgeBuilding(ForgeWork_Begin, place, weapon); });
    if (!TimeLeft(forge().GetBuildTime(place))) return RequestAcForgeBuilding(ForgeWork_Collect, place, 0);
    if (Refuse(!forge().GetForgeInfo().hammers, NoHammer)) return;
    // One hammer finishes the weapon. The payment takes the place from the second parameter, so
    // the order in the braces must stay.
    PayAlertFrame::m_pThis->DoPay(Pay_Resource, 1, PayAlert_BuyForgeBuilding, {Hammers, place}, this);
}

void ForgeMainFrame::Collect(int place, u8 weapon) {
    if (!IsShow() || !StaticDB::GetForgeItem(weapon)) return;
    // A clone flies, so the hidden Model remains as the pattern for the next weapon.
    auto* picture = static_cast<D_Image*>(Get<D_Image>("Model")->Clone());
    picture->SetImage(FormatText("ui/res/Forge/a%d.png", {weapon}));
    Fly(picture, GetRoot()->GetRoot(), _place(place).Get("b"), Get("Sell"));  // over the button, too
}
