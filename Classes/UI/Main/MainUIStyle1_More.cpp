// The buttons that fold away, the announced event, the entrance to all events, the strip at the lower edge, and gifts
// in the chat.
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Friends/MAIN_CHAT_ITEM.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/SlotMachineHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyle1.h"
#include "engine/Action.h"
#include "engine/UserDefaults.h"
#include "platform/Track.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

// ---- more buttons

void MainUIStyle1::_onClickButtonMoreButtons() {
    // ImageRight visible means that the buttons are folded away, so this tap unfolds them.
    const bool unfolds = Get("#ButtonMoreButtons.ImageRight")->isVisible();
    // The hero manual appears only with an altar of at least level 1, even when the other buttons
    // unfold.
    const Building* altar = GetMainPlayer()->GetBuildingByBaseId(Base_Altar);
    Visible({{"#SettingsCanvas", unfolds},
             {"#HeroManualCanvas", unfolds && altar && altar->level},
             {"#EditHomeCanvas", unfolds},
             {"#ButtonMoreButtons.ImageRight", !unfolds},
             {"#ButtonMoreButtons.ImageLeft", unfolds}});
    if (unfolds) NC::Notify(Track::TouchedMoreButtons);
    // Follows the change of visibility, so that the column is arranged for the buttons now shown.
    PlaceRow(Get<D_Canvas>("#CanvasLeftBottomButtons"), 10);
}

// ---- the event that the server has announced

void MainUIStyle1::_onClickButtonQuickActivity() {
    enum { SlotMachine = 123, WishingWell = 124 };
    constexpr int Details = 2;
    auto* player = my<Player_QuickActivity>();
    // The id can be stored with a minus sign; the event's number is its absolute value.
    const int activity = std::abs(player->GetQuickActivityMarkId());
    player->AwaitQuickActivity();
    // These two events have requests of their own, and the others share a general one for their
    // details.
    if (activity == SlotMachine) return RequestSlotMachineInfo();
    if (activity == WishingWell) return RequestWishingWellTheme();
    RequestAcTag(Details, activity, 0);
}

// Event 149 has several forms that take turns. A much later end belongs to the next form, which isn't pinned.
void MainUIStyle1::_setQuickActivityCD(u8 activity, u32 seconds) {
    constexpr u8 TakesTurns = 149;
    constexpr u32 Correction = 60;
    auto* player = my<Player_QuickActivity>();
    // The server tells a remaining time, which is turned into a point in time so that it can be
    // stored and compared.
    const u32 pinned = player->GetQuickActivityEndTime(), end = u32(ServerNow()) + seconds;
    // News about another event, or an end that is already known, changes nothing and saves a write
    // to disk.
    if (activity != std::abs(player->GetQuickActivityMarkId()) || end == pinned) return;
    // For event 149 with a pinned end of 1000, a new end of 1030 lies within the 60 seconds and is
    // kept. An end of 5000 gives 0, which makes _refreshQuickActivity hide the button. Other
    // events take over any new end.
    const u32 kept = activity == TakesTurns && end > pinned + Correction ? 0 : end;
    player->SetQuickActivity(player->GetQuickActivityMarkId(), kept, player->GetQuickActivityMode());
    // _initButtonClickTodayDatas reads this value back, so it has to match what the player object
    // was just given.
    UserDefaults::instance()->setInt("QuickActivityEndTime", int(kept));
    UserDefaults::instance()->flush();
}

void MainUIStyle1::_refreshQuickActivity() {
    constexpr int Modes = 10;
    auto* player = my<Player_QuickActivity>();
    const u32 end = player->GetQuickActivityEndTime();
    Visible("#QuickActivityBtn", end);
    // An end of 0 means that nothing is pinned.
    if (!end) return;
    const int activity = std::abs(player->GetQuickActivityMarkId()), mode = player->GetQuickActivityMode();
    Text("#LabelQuickCD", FormatTimeWith2Unit(u32(TimeLeft(end)), false));
    D_Control* button = Get("#QuickActivityBtn");
    // The tag remembers which picture is set, so it is loaded only on a change: event 149 in mode
    // 3 gives 149 * 10 + 3 = 1493. Modes must stay below 10, or two events could share a number.
    // The countdown above is written before this return because it changes all the time.
    if (button->getTag() == activity * Modes + mode) return;
    button->setTag(activity * Modes + mode);
    Image("#QuickActivityBtn.Image", ActivityExNewFrame::PictureOf(activity, mode));
}

// ---- the entrance to all events

void MainUIStyle1::_refreshNewActivityEx() {
    constexpr int Usual = 2;
    if (!_isHostShown()) return;
    // Comes before _refreshGlow, which stops the glow on a hidden entry.
    _showEntry("#NewActivityExCanvas", Player_Power::m_pThis->CheckFeatureUIOpen(Entry_Events, false));
    const int icon = my<Player_GiftTask>()->GetActivityEntranceIcon();
    // An icon of 0 means that none was chosen, and "icon/GiftEntrance/2.png" is used.
    Image("#NewActivityExCanvas.Image", "icon/GiftEntrance/%d.png", icon ? icon : Usual);
    _refreshGlow("#NewActivityExCanvas");
}

// ---- the strip at the lower edge makes room for the buttons of a building

void MainUIStyle1::_setChatCenterView(bool show) {
    constexpr float Seconds = 0.1f;
    constexpr int Strip = 1;  // the chat's strip, as opposed to its panel
    D_Control* strip = _isBuilt() ? GetControl("#CanvasBottom") : nullptr;
    if (!strip) return;
    // A running move is stopped first, and the new one starts from wherever the strip is, without
    // a jump.
    strip->stopAllActions();
    const int height = strip->_height();
    // At a height of 50 and a y of -20 the strip is 0.4 hidden. Showing it then takes 0.04 seconds
    // and hiding it 0.06, so the speed stays the same. The max avoids a division by zero for a
    // strip without height.
    const float hidden = -strip->getPosition().y / float(std::max(height, 1));  // 0: visible, 1: hidden
    // A position outside the usual range would give a negative time, so 0 is the least.
    const float seconds = std::max(show ? hidden * Seconds : (1 - hidden) * Seconds, 0.f),
                goal = show ? 0 : float(-height);
    strip->runAction(act::moveTo(seconds, {strip->getPosition().x, goal}));
    // Listeners get the time and the goal, so they can move along with the strip.
    NC::Notify(ChatStripMoved, Strip, seconds, int(goal));
}

// ---- gifts that somebody left in a chat

void MainUIStyle1::PushChat(const std::vector<MAIN_CHAT_ITEM>* lines, bool) {
    constexpr int Attention = 487;
    if (!lines || !_isBuilt()) return;
    for (const MAIN_CHAT_ITEM& line : *lines) {
        // Lines of other kinds and gifts already taken are passed over. The same goes for gifts
        // that come in while the chat is expanded.
        if (line.kind != ChatLine_SnatchGift || line.gift.isTaken || ChatFrame::m_pThis->IsExpanded()) continue;
        if (!my<Player_Chat>()->MaySnatchGift()) continue;
        // There is one button for all gifts, so if several lines qualify, the last one is on
        // offer.
        m_snatchGift = line.gift;
        Visible("#SnatchGiftCanvas");
        _playUIEffect(Attention, "#SnatchGiftCanvas");
    }
}
