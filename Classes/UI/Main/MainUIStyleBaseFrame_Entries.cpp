/*
 * Decides which entries the main screen shows and keeps their countdowns, red marks, glows and
 * counters current. The refresh methods ask the player's data and the feature switches, pass the
 * result to _showEntry and then update the entry's details; most do nothing while the host is
 * hidden, and _refreshLimitUISet brings a group of them up to date together. _showEntry sets
 * m_entriesChanged when visibility really changes. State such as m_sevenDayGain and m_magics is
 * kept even when nothing can be drawn, so a later refresh can still show it.
 */
#include "Classes/DBC/StaticDB_BattlePass.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/Logic/Event/HolidayGift/Player_HolidayGift.h"
#include "Classes/Logic/Friends/Player_Frd.h"
#include "Classes/Logic/Mail/Player_Email.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Friends/FriendFrame.h"
#include "Classes/UI/Guide/GuideFrameMagicUnLock.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Payment/FirstChargeFrame.h"
#include "Classes/UI/Payment/GiftBagFrame.h"
#include "uitoolkit/D_Canvas.h"

static bool IsUIOpen(GameFeatureUIType screen) { return Player_Power::m_pThis->CheckFeatureUIOpen(screen, false); }

// Rounds up so that a running countdown does not read zero early: 59.2 seconds are shown as 60.
// Negative times become 0 before the cast, since a negative float can't be turned into an unsigned
// number.
static std::string CountDown(float seconds) { return FormatTimeLeft(u32(std::ceil(std::max(seconds, 0.f)))); }

void MainUIStyleBaseFrame::_showEntry(const char* path, bool visible) {
    D_Control* entry = GetControl(path);
    // Layouts may lack an entry, which is no error here. An unchanged entry returns early too, so
    // that m_entriesChanged stands for real changes only.
    if (!entry || entry->isVisible() == visible) return;
    entry->setVisible(visible);
    m_entriesChanged = true;
}

void MainUIStyleBaseFrame::_refreshLimitUISet() {
    // The methods below repeat this test because events also call them one by one.
    if (!_isHostShown()) return;
    _refreshPrivilege();
    _refreshFirstCharge();
    _refreshCalenderCanvas();
    _refreshGiftBag();
    _refreshSevenDay();
    _refreshMainTaskCanvas();
    _refreshNewActivityEx();
    _refreshBagRedTips();
    _refreshHeroFund();
    _refreshHelicopterPlan();
}

// ---- offers and events

void MainUIStyleBaseFrame::_refreshSevenDay() {
    if (!_isHostShown()) return;
    const bool visible = Player_SevenDay::m_pThis->HasSevenDayEvent() && IsUIOpen(Entry_SevenDay);
    _showEntry("#SevenDayCanvas", visible);
    // Applies the reward state remembered from the last event, which may have come while the host
    // was hidden.
    if (visible) _showSevenDayGainTip(m_sevenDayGain);
    _refreshGlow("#SevenDayCanvas");
}

void MainUIStyleBaseFrame::_refreshSevenDayTime() {
    constexpr int Days = 7;
    constexpr float Day = 86400;
    D_Control* entry = GetControl("#SevenDayCanvas");
    auto& event = *Player_SevenDay::m_pThis;  // the server only tells when this day ends
    // The whole days still to come are added to the rest of today. On day 5 with 3600 seconds left
    // that is 2 * 86400 + 3600 = 176400 seconds. On day 7 only the rest of the day counts, and a
    // day beyond 7 is held at 0 instead of subtracting time.
    if (entry && entry->isVisible())
        Text("#SevenDayCanvas.TimeLabel",
             CountDown(float(std::max(Days - event.GetSevenDay(), 0)) * Day + event.GetSevenDayTime()));
}

void MainUIStyleBaseFrame::_showSevenDayGainTip(bool gain) {
    // Remembered before the test, so news for a hidden screen is not lost; _refreshSevenDay passes
    // the value in again.
    m_sevenDayGain = gain;
    if (_isHostShown()) _refreshRedTip("#SevenDayCanvas", gain);
}

void MainUIStyleBaseFrame::_refreshGiftBag() {
    if (!_isHostShown()) return;
    Player* player = my<Player>();
    const bool offers = player->HasGiftActivity() && IsUIOpen(Entry_GiftTasks);
    // Either source is enough for the entry, but each needs its own feature switch. The newer
    // entry below additionally needs a gift activity.
    const bool visible = offers || (player->HasGiftBag() && IsUIOpen(Entry_GiftBag));
    _showEntry("#GiftBagCanvas", visible);
    _showEntry("#NewGiftBagCanvas", visible && player->HasGiftActivity());
    _refreshGlow("#GiftBagCanvas");
    if (!visible) {
        // With nothing left to offer, windows that are still open are closed along with the entry.
        if (GiftBagFrame::m_pThis.Shown()) GiftBagFrame::m_pThis->Close(true);
        if (NpActivityFrame::m_pThis.Shown()) NpActivityFrame::m_pThis->Close(true);
        return;
    }
    Image("#GiftBagCanvas.Image", "icon/GiftEntrance/%d.png", player->GetGiftEntranceIcon());
    D_Control* mark = GetControl("#GiftBagCanvas.ImgRed");  // some layouts tell rewards from offers
    if (mark) mark->setVisible(player->HasGiftReward());
    // _refreshRedTip reports whether the newer entry took the mark. If that entry is absent or did
    // not take it, the mark for waiting offers falls back to the gift bag.
    const bool waits = offers && NpActivityFrame::m_pThis->IsRed(),
               isShown = GetControl("#NewGiftBagCanvas") && _refreshRedTip("#NewGiftBagCanvas", waits);
    // A gift reward uses this red tip only in layouts without the separate mark. With a mark, a
    // reward and no waiting offers, the tip stays off and the mark alone shows.
    _refreshRedTip("#GiftBagCanvas", (!isShown && waits) || (!mark && player->HasGiftReward()));
}

void MainUIStyleBaseFrame::_refreshFirstCharge() {
    if (!_isHostShown()) return;
    _showEntry("#FcCanvas", FirstChargeFrame::m_pThis->IsOpen() && IsUIOpen(Entry_FirstCharge));
    _refreshGlow("#FcCanvas");
}

void MainUIStyleBaseFrame::_refreshCalenderCanvas() {
    if (!_isHostShown()) return;
    _showEntry("#CalendarBtn", IsUIOpen(Entry_Calendar));
    _refreshGlow("#CalendarBtn");
}

void MainUIStyleBaseFrame::_refreshHelicopterPlan() {
    if (!_isHostShown()) return;
    _showEntry("#HelicopterPlan", IsUIOpen(Entry_UpgradePlan) && Player_UpgradePlan::m_pThis->IsShowUpgrade());
    _refreshGlow("#HelicopterPlan");
}

void MainUIStyleBaseFrame::_refreshHeroFund() {
    if (!_isHostShown()) return;
    const float time = Player_HeroFund::m_pThis->GetHeroFundTime();
    // Truncation hides the entry during the last second: 0.6 becomes 0 and is hidden, while 1.5 is
    // visible and shown as 2 seconds.
    const bool visible = int(time) > 0 && IsUIOpen(Entry_HeroFund);
    _showEntry("#HeroFund", visible);
    _refreshGlow("#HeroFund");
    if (visible) Text("#HeroFund.TimeLabel", CountDown(time));
}

void MainUIStyleBaseFrame::_refreshHolidayGift() {
    if (!_isHostShown()) return;
    const Player_HolidayGift::Holiday* holiday = Player_HolidayGift::m_pThis->GetCurHolidayGiftInfo();
    const float time = float(Player_HolidayGift::m_pThis->GetCurHolidayGiftTime());
    const bool visible = time > 0 && IsUIOpen(Entry_HolidayGift);
    _showEntry("#HolidayGiftCanvas", visible);
    _refreshGlow("#HolidayGiftCanvas");
    // The holiday is read only past this point, when time is left; before that the pointer must
    // not be relied on.
    if (!visible) return;
    Image("#HolidayGiftCanvas.Image", "ui/res/HolidayGift/icon_%d.png", int(holiday->info.icon));
    Text("#HolidayGiftCanvas.TimeLabel", CountDown(time));
}

void MainUIStyleBaseFrame::_showLimPack() {
    if (!_isHostShown()) return;
    // Serves the arrival of a pack and leaves the time label alone; _refreshLimPack shows the
    // entry by the same rule and writes the time as well.
    _showEntry("#LimPackCanvas", !Player_TriggerGift::m_pThis->GetOffers().empty() && IsUIOpen(Entry_LimPack));
    _refreshGlow("#LimPackCanvas");
}

void MainUIStyleBaseFrame::_refreshLimPack() {
    if (!_isHostShown()) return;
    _showEntry("#LimPackCanvas", !Player_TriggerGift::m_pThis->GetOffers().empty() && IsUIOpen(Entry_LimPack));
    _refreshGlow("#LimPackCanvas");
    const float time = Player_TriggerGift::m_pThis->GetTime();
    // An expired time clears the label rather than showing a zero.
    Text("#LimPackCanvas.TimeLabel", time > 0 ? CountDown(time) : "");
}

void MainUIStyleBaseFrame::_refreshPrivilege() {
    if (!_isHostShown()) return;
    _showEntry("#PrivilegeCanvas", my<Player_Privilege>()->ChkPrivilegeIsOpen() && IsUIOpen(Entry_Privileges));
    Text("#PrivilegeCanvas.Label", "%d", my<Player_Privilege>()->GetPrivilegeOpenCount());
}

void MainUIStyleBaseFrame::_refreshBattleCans() {
    if (!_isHostShown()) return;
    // The first level's data must exist, and the power must reach the limit.
    // _onClickBattlePassCanvas tests the limit again, as power can change after the button was
    // shown.
    const bool visible =
        StaticDB::GetBPLvInfo(1) && int(GetMainPlayer()->GetBattlePower()) >= StaticDB::GetBattlePassGSLimit();
    _showEntry("#BattlePassCanvas", visible);
    if (visible) _refreshBPBtnTip();
    // The buttons are arranged after visibility is settled.
    _refreshUISetPos();
    _refreshGlow("#BattlePassCanvas");
}

void MainUIStyleBaseFrame::_refreshNewPlayerAddition() {
    const Building* center = GetMainPlayer()->GetCityCenter();
    if (!_isBuilt() || !center) return;
    const auto* addition = StaticDB::GetNewPlayerAdditionInfoByCenterCityLevel(center->level);
    // A city center level without an addition gives null and hides the entry.
    _showEntry("#NewPlayerAdditionCanvas", addition && addition->Show);
}

// ---- unlocked spells

void MainUIStyleBaseFrame::_unlockMagic(u32 magic) {
    // A spell announced twice is listed once. The list grows even while the screen isn't built,
    // and the notice catches up at the next refresh.
    if (!std::ranges::count(m_magics, magic)) m_magics.push_back(magic);
    _refreshUnlockMagic();
}

void MainUIStyleBaseFrame::_onClickMagic(D_Control* notice) {
    // The tag must be read before the refresh, which overwrites it with the next spell. With
    // spells 7 and 9 waiting, a tap removes 7, the notice is tagged 9, and the guide still opens
    // for 7.
    const int magic = notice->getTag();
    std::erase(m_magics, u32(magic));
    _refreshUnlockMagic();
    GuideFrameMagicUnLock::m_pThis->Show(magic);
}

void MainUIStyleBaseFrame::_refreshUnlockMagic() {
    D_Control* entry = _isBuilt() ? GetControl("#MagicCanvas") : nullptr;
    if (!entry) return;
    entry->setVisible(!m_magics.empty());
    // The oldest waiting spell is shown first. An empty list leaves here with the notice hidden.
    const T_MagicInfo* magic = m_magics.empty() ? nullptr : StaticDB::GetMagicInfo(u16(m_magics.front()));
    if (!magic) return;
    Image("#MagicCanvas.ImgMagic", magic->ImageIcon);
    entry->setTag(int(m_magics.front()));
}

// ---- the player

void MainUIStyleBaseFrame::_refreshAvatar() {
    if (auto* head = _isBuilt() ? dynamic_cast<D_AvatarCanvas*>(GetControl("#CanvasAvatar")) : nullptr)
        head->SetAvatar(nullptr);
}

void MainUIStyleBaseFrame::_clearTip(char kind) {
    D_Control* tip = _isBuilt() ? GetControl("#CanvasTip") : nullptr;
    // Tags are compared as unsigned bytes, because char may be signed: a kind of -56 has to match
    // tag 200. A tip of another kind is left standing.
    if (tip && tip->getTag() == u8(kind)) tip->removeAllChildren();
}

// ---- counters

void MainUIStyleBaseFrame::RefreshTip(E_GameFrame_TipType type, int count) {
    // Updates the number on an entry. For mail, friends and invitations the given count is ignored
    // and counted anew, so callers need not know it; the calendar counts for itself when given -1.
    if (!_isHostShown()) return;
    Player* player = my<Player>();
    const char* path = nullptr;
    switch (type) {
        case Tip_Mail:
            path = "#EmailCanvas";
            count = Player_Email::m_pThis->GetNewEmailCount();
            break;
        case Tip_Calendar:
            path = "#CalendarBtn";
            if (count == -1) count = player->GetSignRewardNum() + player->GetResRecoveryCount();
            // This picture stands in for the number and shows only when nothing is waiting.
            if (GetControl("#CalendarBtn.TipImg")) Visible("#CalendarBtn.TipImg", count == 0);
            break;
        // Applications and gifts of friendship share an entry, so either type updates their sum: 2
        // applications and 3 gifts show 5.
        case Tip_Friends:
        case Tip_FriendLove:
            path = "#RoomCanvas";
            count = FriendFrame::m_pThis->GetApplicationCount() + Player_Frd::m_pThis->GetCanReceiveFrdLoveNum();
            break;
        case Tip_Invitations:
            path = "#FightingInviteBtn";
            count = player->GetInvitationNum();
            // The invitation button itself disappears when no invitation is left.
            Visible(path, count >= 1);
            break;
        default:
            return;
    }
    auto* entry = dynamic_cast<D_Canvas*>(GetControl(path));
    if (!entry) return;
    // Entries without a number field get a red tip instead. The cast to void drops the result, as
    // this method returns none.
    if (!entry->GetControl("NumCanvas")) return void(_refreshRedTip(entry, count, 0));
    entry->Visible("NumCanvas", count >= 1);
    entry->Text("NumCanvas.NameLabel", "%d", count);
}

// ---- the wait before the player may join another alliance

void MainUIStyleBaseFrame::_refreshConsortiaJoinCD() {
    const auto button = m_buttons.find(Btn_JoinAlliance);
    // The button is registered by _beginUI and stays hidden until a building offers it, so there
    // is often nothing to do.
    if (button == m_buttons.end() || !button->second->isVisible()) return;
    const float wait = my<Player_Timers>()->GetTimers().consortiaJoin;
    // In some layouts the button that founds an alliance tells the time, too.
    for (D_Canvas* told : {button->second, dynamic_cast<D_Canvas*>(GetControl("#ButtomCanvas.ConCreateBtn"))}) {
        // The second button is null in layouts that lack it, and either may come without a
        // countdown field.
        if (!told || !told->GetControl("CanvasCD")) continue;
        told->Visible("CanvasCD", wait > 0);
        // The wait is held at 0 before the cast, since it may have run below zero.
        told->Text("CanvasCD.Label", FormatTimeWith2Unit(u32(std::max(wait, 0.f)), false));
    }
}
