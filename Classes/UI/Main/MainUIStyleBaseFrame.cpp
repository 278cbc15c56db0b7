/*
 * Holds the main screen's behaviour that doesn't depend on a particular look: it fills in names
 * and numbers, reacts when other screens cover or uncover it, and plays the change of a nobility
 * rank. InitShow sets everything up and ends with a first Update, which later calls repeat to keep
 * countdowns and tips current. Many of the refreshes called here are virtual, so a derived look
 * supplies them. m_host is the frame on the stack of screens that this look belongs to, and
 * m_entriesChanged puts off a new arrangement of the entries until the next Update.
 */
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Battle.h"
#include "Classes/DBC/StaticDB_NewPlayer.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/FriendHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/NoticeEmailFrame.h"
#include "Classes/UI/Profile/NobilityGiftFrame.h"
#include "Classes/UI/Profile/PlayerSummaryFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "engine/Action.h"
#include "platform/OfferWall.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr int TownCenterForLayouts = 6;  // level of the town centre from which the city's layout can be edited

// For refreshes that make sense only while the screen is open. InitShow brings things up to date
// when it opens again, so what is skipped here isn't lost.
bool MainUIStyleBaseFrame::_isHostShown() const { return _isBuilt() && m_host && m_host->IsShow(); }

// A look or a frame may have ended while the player was away.
static void takeOffLostHead() {
    auto* profile = my<Player_Profile>();
    const HeadInfo worn = profile->GetHeadInfo();
    // The default look and frame are never checked, since they are what the player falls back to.
    // Without this exception, a default that isn't listed as owned would be requested again at
    // each showing.
    const u16 avatar = StaticDB::GetDefaultAvatarHeroID(), frame = StaticDB::GetDefaultAvatarFrameID();
    if (worn.avatar != avatar && !profile->IsAvalidAvatar(worn.avatar)) RequestChangeAvatar(avatar);
    if (worn.frame != frame && !profile->IsAvalidAvatarFrame(worn.frame)) RequestChangeAvatarFrame(frame);
}

void MainUIStyleBaseFrame::InitShow() {
    // Subscribes even if the layout isn't built yet. This reaches the derived class's version,
    // which guards against doing it twice.
    _addListeners();
    if (!_isBuilt()) return;
    Text("#ForceCanvs.NameLabel", GetMainPlayer()->GetName());
    // The city centre can be missing, and then both the edit button and the bonus for new players
    // are left as they are.
    if (const Building* center = GetMainPlayer()->GetCityCenter()) {
        Grey("#EditHomeCanvas", center->level < TownCenterForLayouts);
        _refreshNewPlayerAddition();
    }
    _refreshHiddenBtnCanvasTip(WorldBossMgr::m_pThis->GetActivityState() == 1);
    _showCompletedNow();
    _refreshBPBtnTip();
    _refreshLimitUISet();
    _refreshMainTask(false);
    UpdatePlayerInfoData(Update_Buildings, false);
    UpdatePlayerInfoData(Update_BattlePower, false);
    ResetControl();
    _updateNobilityIcon();
    _refreshAvatar();
    takeOffLostHead();
    ShopFrame::m_pThis->RefreshBuildNum(true);
    // The chat opens only if nothing lies on top of the main screen, otherwise it would cover that
    // screen.
    if (FrameManager::m_pThis->GetTopFrame() == m_host) ChatFrame::m_pThis->Show();

    constexpr u32 PowerThatNeedsName = 500;
    // The name is checked only once the player has 500 battle power and the guide's own step for
    // naming is finished, so that the two don't meet.
    if (GetMainPlayer()->GetBattlePower() >= PowerThatNeedsName && _isHostShown() &&
        StepManager::m_pThis->IsGuideFinish(Guide_NameYourself))
        my<Player_Wealth>()->CheckName();
    // Fills in times and tips at once instead of leaving them blank until the next update. The
    // call is virtual, so a derived Update runs here, before the derived InitShow has done the
    // rest of its work.
    Update(0);
}

// InitShow calls _showCompletedNow directly; only this command from outside has to check that the
// screen is open.
void MainUIStyleBaseFrame::OnCMD_ShowCompleted() {
    if (_isHostShown()) _showCompletedNow();
}

// The screens that open after the login are over, so the main screen shows what had to wait for them.
void MainUIStyleBaseFrame::_showCompletedNow() {
    // Stopping the animation also drops its callback, which would have announced the waiting
    // achievements. The next line announces them instead.
    _stopNobilityChange();
    NC::Notify(AchievementsToPlay);
    for (E_GameFrame_TipType tip : {Tip_Mail, Tip_Calendar, Tip_Friends}) RefreshTip(tip, -1);
    m_showCompleted = true;
    _refreshUnlockMagic();
    _checkNoticeEmail();
    RequestFriendStatus(Status_Friends);
    _showLimPack();
    _refreshBattleCans();
}

void MainUIStyleBaseFrame::_checkNoticeEmail() {
    // The notice waits while another pop-up is open, so that it doesn't lie over it.
    if (!FrameManager::m_pThis->IsShowPop()) NoticeEmailFrame::m_pThis->Show();
}

void MainUIStyleBaseFrame::SetText() {
    if (!_isBuilt()) return;
    _writeAnew();
    TextId("#NameLineHeight", 1);
    // Not every layout has to contain this control, so it is looked up first.
    if (GetControl("#TvCanvas")) Visible("#TvCanvas", IsLiveWebcastOpen());
    Text("#ProduceCanvas.NumLabel", "%d", StaticDB::GetHeroRevivCash());
}

// The elapsed time isn't used: what is shown here is worked out afresh at each call, so a skipped
// update does no harm.
void MainUIStyleBaseFrame::Update(float) {
    if (!_isBuilt()) return;
    // However many entries changed since the last update, they are arranged once. The flag is
    // cleared first, so a change made during the arrangement counts for the next update.
    if (std::exchange(m_entriesChanged, false)) _refreshUISetPos();
    _changeDownloadButton();
    Text("#ServerTimeLabel", FormateDateTime(ServerTimeOfDay(), false));
    my<Player_Invitations>()->ClearTimeOutInvitationNotifys();
    RefreshTip(Tip_Friends, -1);
    RefreshTip(Tip_Invitations, -1);
    _checkShowTaskHand();
    _refreshHeroManual();
    _refreshHolidayGift();
    _refreshSevenDayTime();
    _refreshActivitiesTime();
    _refreshConsortiaJoinCD();
    // The cast gives null if nothing is picked up or if it isn't a building. The price is then
    // written anew only while the button to finish at once is among those on offer.
    auto* picked = dynamic_cast<Building*>(GetMainPlayer()->GetPickedUp());
    if (picked && std::ranges::count(m_functions, Btn_FinishNow)) _showSpeedUpPrice(picked);
}

void MainUIStyleBaseFrame::ResetControl() {
    if (!_isBuilt()) return;
    Visible("#ShowSettingMoreBtnCanvas", false);
    _hideTipBtn(false);
}

void MainUIStyleBaseFrame::ResetAll() {
    if (!_isBuilt()) return;
    // The effects must be stopped before the map is cleared, because afterwards nothing would lead
    // to them any more.
    for (auto& [function, effect] : m_highlights) _stopHighlight(effect);
    m_highlights.clear();
    m_dismissed.clear();
    m_functions.clear();
    m_magics.clear();
    if (GetControl("#MagicCanvas")) Visible("#MagicCanvas", false);
    Text("#ButtomTitleLabel", "");
    for (const char* path : {"#AttackImg", "#MainTaskCanvas.Image", "#FcCanvas", "#CalendarBtn"}) _stopUIEffect(path);
}

// Handles two kinds of change and ignores the others. The flag isn't used.
void MainUIStyleBaseFrame::UpdatePlayerInfoData(E_UpdatePlayerType kind, bool) {
    if (!_isBuilt()) return;
    Player* player = my<Player>();
    if (kind == Update_BattlePower) Text("#ForceLabel", "%d", player->GetBattlePower());
    if (kind != Update_Buildings) return;
    const int most = player->GetBuildingQueueMax();
    // Shows free places out of all: with 3 places and 1 in use it reads "2/3". If more are in use
    // than the maximum allows, it shows 0 and not a negative number.
    Text("#FarmerCanvs.Label", "%d/%d", std::max(most - player->GetBuildingQueueNum(), 0), most);
}

// ---- on the stack of screens

void MainUIStyleBaseFrame::Close(bool) {
    if (!_isBuilt()) return;
    GetSelfScene()->TeamButtonClose();
    // Unlike ResetAll, this keeps the entries in the map and stops only their effects.
    for (auto& [function, effect] : m_highlights) _stopHighlight(effect);
    _stopNobilityChange();
    if (D_Control* button = GetControl("#FcCanvas")) {  // it may be shrinking to its place
        button->stopAllActions();
        button->setScale(1);
        // The shrinking may have been cut short away from the button's place, so the next Update
        // arranges the entries again.
        m_entriesChanged = true;
    }
    _clearMainTaskEffect();
    // If the chat lies right above the main screen, it closes, too.
    const auto place = [](const BaseFrame* frame) { return FrameManager::m_pThis->GetFrameIndex(frame); };
    BaseFrame* chat = ChatFrame::m_pThis;
    // With the main screen at 2 and the chat at 3, both close. With another screen between them
    // the chat is at 4 and stays open.
    if (place(chat) >= 0 && place(chat) == place(m_host) + 1) chat->Close(true);
}

bool MainUIStyleBaseFrame::RiseToTop(BaseFrame*, BaseFrame*) {
    if (!_isBuilt()) return true;
    // News that came while another screen was on top may have been skipped, as refreshes check
    // whether the host is shown. These calls make up for it.
    _refreshHiddenBtnCanvasTip(WorldBossMgr::m_pThis->GetActivityState() == 1);
    _refreshTipBtn(false);
    _refreshLimitUISet();
    m_host->UpdatePlayerData();
    // A step of the guide for the battle pass may have been put off until the main screen is on
    // top again.
    if (StepManager::m_pThis->HasDelayStep(Guide_BattlePass)) DoCheckNotify(true);
    return true;
}

bool MainUIStyleBaseFrame::FallToBottom(BaseFrame* above, BaseFrame* pushed) {
    // The recommended alliance stays on display if the covering screen was opened from it, so the
    // player finds it again on return. For other screens it is hidden.
    const bool opensFromIt = m_recommended.showsInfo || dynamic_cast<PlayerSummaryFrame*>(above);
    if (_isBuilt() && !opensFromIt) _hideConsortiaRecommend();
    return BaseFrame::FallToBottom(above, pushed);
}

// ---- a new rank of nobility

void MainUIStyleBaseFrame::PlayNobilityChangeCompleted(i8 level) {
    constexpr int Fireworks = 13;
    auto* canvas = Get<D_Canvas>("#CanvasNobilityPlay");
    const T_NobilityInfo* rank = StaticDB::GetNobilityInfo(level);
    D_Control* badge = GetControl("#ForceCanvs.CanvasNobility.ImageNobility");
    // Checked before anything is changed, so an unknown level or a layout without these controls
    // leaves the screen untouched.
    if (!canvas || !rank || !badge) return;
    // A second change of rank may come during the first one's animation, whose actions and
    // callback must not run on.
    canvas->stopAllActions();
    canvas->setAnchor({0.5f, 0.5f});
    canvas->Image("ImageNobility", rank->Icon);
    canvas->Image("ImageNobilityNum", rank->Icon1);
    canvas->setVisible(true);
    // Lets the pictures inside fade together with the canvas; its opacity alone wouldn't reach
    // them.
    canvas->SetRecursiveCascadeOpacityEnabled(true);
    // Starts invisible, at double size and in the middle of the screen.
    canvas->setOpacity(0);
    canvas->setScale(2);
    canvas->setPosition((GetRoot()->GetWidth() - canvas->_width()) / 2,
                        (GetRoot()->GetHeight() - canvas->_height()) / 2);
    // The flight ends at the badge of the player's rank, so its position is converted to the
    // screen's coordinates.
    const Point target = badge->toWorld({}) - Point(badge->_width() / 2, badge->_height() / 2);
    // Half a second of fading in and half a second of rest are followed by one second of flight,
    // so the callback comes after about two seconds. The shrinking to 0.37 is over halfway through
    // the flight.
    canvas->runAction(
        act::sequence({act::fadeIn(0.5f), act::delay(0.5f),
                       act::together({act::fadeOut(1), act::moveTo(1, target), act::scaleTo(0.5f, 0.37f)}),
                       act::call(this, &MainUIStyleBaseFrame::_playNobilityChangeCallback)}));
    // The id of an earlier effect must be used before the next line replaces it.
    UIEffectPlayer::GetInstance()->StopEffect(m_nobilityEffect);
    m_nobilityEffect = _playUIEffect(Fireworks, canvas);
    StepManager::m_pThis->PushGuideDelayCheck(Guide_Nobility);
}

void MainUIStyleBaseFrame::_playNobilityChangeCallback() {
    // The id is given up here, so a later _stopNobilityChange doesn't try to stop this effect.
    m_nobilityEffect = -1;
    Visible("#CanvasNobilityPlay", false);
    // Only now does the badge take the new rank's picture, as if the flying one had landed on it.
    _updateNobilityIcon();
    NC::Notify(AchievementsToPlay);
}

// Breaks the animation off without its callback, so the badge isn't updated here. InitShow does
// that itself later on.
void MainUIStyleBaseFrame::_stopNobilityChange() {
    for (const char* path : {"#ImageAchievementPlay", "#CanvasNobilityPlay"}) {
        D_Control* control = GetControl(path);
        if (!control) continue;
        control->setVisible(false);
        control->stopAllActions();
    }
    // The exchange resets the id as it is read, so calling this again stops nothing twice.
    if (m_nobilityEffect != -1) UIEffectPlayer::GetInstance()->StopEffect(std::exchange(m_nobilityEffect, -1));
}

void MainUIStyleBaseFrame::_updateNobilityIcon() {
    const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
    if (!_isHostShown() || !rank) return;
    Image("#ForceCanvs.CanvasNobility.ImageNobility", rank->Icon);
    Image("#ForceCanvs.CanvasNobility.ImageNobilityNum", rank->Icon1);
    // A rank without cash, honor or shards has nothing to collect, so it can't cause the glow on
    // that account.
    const bool hasReward = rank->Cash > 0 || rank->Honor > 0 || rank->Shard > 0;
    const bool isWaiting = !GetMainPlayer()->GetNobilityGainAward() && hasReward;
    // The badge glows for either reason: a reward not yet collected, or the rank's gift not yet
    // bought.
    _playNobilityEffect(isWaiting || !Player_Power::m_pThis->IsNobilityGiftPurchased(rank->index));
    // If the gift screen is open, it is switched to the current rank, so that it doesn't go on
    // showing the previous one.
    if (NobilityGiftFrame::m_pThis.Shown()) NobilityGiftFrame::m_pThis->Show(rank->index);
}

// ---- small events

void MainUIStyleBaseFrame::_setPlayerName(const std::string& name) {
    if (_isBuilt()) Text("#ForceCanvs.NameLabel", name);
}

void MainUIStyleBaseFrame::_showEditButton(bool open) {
    if (_isBuilt()) Grey("#EditHomeCanvas", !open);
}

// The button of the first purchase shrinks to its place, as if the closing screen became the button.
void MainUIStyleBaseFrame::_firstChargeCloseAction() {
    D_Control* button = _isBuilt() ? GetControl("#FcCanvas") : nullptr;
    if (!button || FrameManager::m_pThis->GetFrameIndex(m_host) < 0) return;
    // Arranges the entries first, so that the position read below is the button's final place and
    // not an outdated one.
    _refreshUISetPos();
    // A move already running would otherwise go on towards its own goal alongside the new one.
    button->stopAllActions();
    const Point place = button->getPosition();
    // At a fixed scale of 1, a button whose place is (200, 300) starts from (140, 160) at double
    // size and reaches its place in half a second.
    button->setPosition(place - Point(60, 140) * D_UI::m_pThis->GetFixedScale());
    button->setScale(2);
    button->runAction(act::together({act::moveTo(0.5f, place), act::scaleTo(0.5f, 1)}));
}
