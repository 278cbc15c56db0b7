/*
 * Moves the player's game forward by the time of a frame. Update advances the server clocks first,
 * then buildings, heroes, features and the scene, and ends with the EachSecond callbacks. UpdateUI
 * serves screens and listeners, and reads the m_serverClock that Update moves. It splits time in
 * two: the full frame, and the part left after the time away is taken off.
 */
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/BattlePass/Player_BattlePass.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/Player_Npc.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Hero/Player_HeroSkin.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Payment/Player_TriggerGift.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Logic/Player/Player_UpgradePlan.h"
#include "Classes/Logic/Task/Player_SevenDay.h"
#include "Classes/Logic/Tools/CountDown.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/Scenes.h"
#include "Classes/UI/Alliance/ConsortiaBossFrame.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/BattlePass/BPRewardFrame.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Event/LuckMall/LuckMallFrame.h"
#include "Classes/UI/Event/Offers/NpActivityFrame.h"
#include "Classes/UI/Event/Optional/OptionalDiscounFrame.h"
#include "Classes/UI/Event/Optional/OptionalFrame.h"
#include "Classes/UI/Payment/PrivilegeFrame.h"
#include "battle/BattleMode.h"
#include "Classes/UI/Profile/PowerRankFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/Shop/ShopFrame.h"
#include "Classes/UI/Smithy/EquipExtraFrame.h"
#include "Classes/UI/System/DownloadAlertFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/PlatformImpl.h"

// The comma fold runs the features from left to right, so the order of the template arguments is
// the order of the updates.
template <class... Features>
static void updateAll(float seconds) {
    (Features::m_pThis->Update(seconds), ...);
}

// Asks existing() before going through m_pThis, so a screen that does not exist is passed over and
// not updated.
template <class... Screens>
static void updateExisting(float seconds) {
    ((Screens::m_pThis.existing() ? Screens::m_pThis->Update(seconds) : void()), ...);
}

// The order matters: the steps raise events and send requests.
void Player::Update(float seconds) {
    // Both clocks stand still until a server time above 0 has been set, so no time is counted up
    // from an unset start.
    if (m_serverTime > 0) {
        m_serverTime += seconds;
        m_serverClock += seconds;
    }
    _buildingUpdate(seconds);
    _soldierUpdate(seconds);
    _prosHouseUpdate(seconds);
    _chatUpdate(seconds);
    _noticeUpdate();
    _giftTaskUpdate(seconds);
    _sceneSkinInfoUpdate(seconds);

    // When the protection runs out, its pending notification is withdrawn and listeners learn that
    // the privileges changed.
    if (CountDown(m_protectTime, seconds)) {
        PlatformImpl::DeleteNotification(Notify_ProtectionEnds, 0);
        NC::Notify(PrivilegesChanged);
    }
    updateExisting<GameFrame>(seconds);
    CountDown(m_dungeonRefreshTime, seconds);
    // With the number at its maximum there is nothing to wait for. This comes after the countdown
    // and overrides what it left, so the wait stays at 0 until the number falls below the maximum.
    if (GetEctypeNum() >= GetEctypeMaxNum()) m_dungeonRefreshTime = 0;
    updateAll<BPRewardFrame>(seconds);
    _updateConsortiaTimes(seconds);
    updateAll<ConsortiaBossFrame>(seconds);
    _updateTaskTimes(seconds);
    updateAll<CItemMgr>(seconds);
    // Needs its time only while it is on screen; Shown() gives null otherwise.
    if (auto* speedUp = BuildUpgradeAddTimeFrame::m_pThis.Shown()) speedUp->Update(seconds);
    _updateEndlessTowerCounters(seconds);

    _heroUpdate(seconds);
    updateAll<Player_Pet>(seconds);
    _updateDomain(seconds);
    updateAll<Player_HeroChampionship, Player_SoulArms>(seconds);
    _updateSignInfo(seconds);
    updateAll<Player_Npc, Player_Camp, Player_Rank, Player_GameSystem>(seconds);
    UpdateHeroTrainTimer(seconds);
    DownloadAlertFrame::m_pThis->Update();
    updateAll<EquipExtraFrame>(seconds);
    _heroRecruitTimeUpdate(seconds);
    updateAll<Player_SevenDay>(seconds);
    updateAll<Player_HeroSkin>(seconds);
    Player_TriggerGift::m_pThis->Update(seconds);
    Player_UpgradePlan::m_pThis->Update(seconds);
    _heroRefreshTalentTimeUpdate(seconds);
    updateAll<Player_BattlePass>(seconds);
    _updateGatherLocks(seconds);
    GetSelfScene()->UpDate(seconds);
    updateAll<PowerRankFrame>(seconds);
    _consortiaRecommondUpdate(seconds);
    _updatePowerWar();
    // Comes last, so these callbacks find the state that all steps above have left for this frame.
    EachSecond::Run(seconds);
}

// A battle that runs faster calls this in each frame.
void Player::UpdateUI(float seconds, float away) {
    // Kept between calls: it gathers full frame times until the next SecondPassed takes them.
    static float s_sinceSecond = 0;
    // Never below 0: a frame of 0.5 with 0.1 away leaves 0.4, and with 2 away it leaves 0.
    const float played = std::max(seconds - away, 0.f);
    s_sinceSecond += seconds;
    // A battle with other players goes on without this one.
    updateExisting<BattleFrame>(BattleMode::Of(GameLogic::m_pThis->GetState()).isShared ? seconds : played);
    // These screens get the full frame, so time away counts for them too, unlike for the listeners
    // of FramePassed below.
    updateAll<LuckMallFrame, OptionalFrame, PrivilegeFrame, CashRewardFrame, NpActivityFrame, OptionalDiscounFrame>(
        seconds);
    NC::Notify(FramePassed, played);
    if (m_clockSecond == 0 || m_clockSecond != m_serverClock) {
        m_clockSecond = static_cast<int>(m_serverClock);
        // The exchange empties the sum while handing it over, so no stretch of time is reported
        // twice. Time away is included.
        NC::Notify(SecondPassed, std::exchange(s_sinceSecond, 0.f));
    }
    EachFrame::Run(played);
}
