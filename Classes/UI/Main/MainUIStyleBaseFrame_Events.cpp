/*
 * Connects the main screen to the game's events and cuts the connection again. _addListeners pairs
 * an event with the method that handles it, and the data sent with the event becomes that method's
 * arguments. m_heard lists what is registered: it keeps a second call from registering twice and
 * tells RemoveListeners what to undo. Handlers can run before the screen is built or while its
 * host is hidden, so they have to check that for themselves.
 */
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/City/CityEvents.h"
#include "Classes/Logic/Friends/FriendEvents.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Task/TaskEvents.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"
#include "Classes/UI/Main/SevenDayFrame.h"

// The main screen follows these events even while it is hidden or covered.
void MainUIStyleBaseFrame::_addListeners() {
    using Hud = MainUIStyleBaseFrame;
    // A filled list means the events are already heard. Registering again would run handlers twice
    // for one event.
    if (!m_heard.empty()) return;
    _hear(ChatLinesArrived, &Hud::PushChat);
    _hear(PlayerNameChanged, &Hud::_setPlayerName);
    _hear(ButtonEffectOver, &Hud::_unsetBtnFuncEffect);
    _hear(BuildableCountTold, &Hud::_setShopNum);
    // Spells are collected even if the notice can't be drawn yet.
    _hear(SpellUnlocked, &Hud::_unlockMagic);
    _hear(SevenDaysChanged, &Hud::_refreshSevenDay);
    _hear(SevenDaysRewardTold, &Hud::_showSevenDayGainTip);
    // Also sent by the main screen's own offer button after it opened the offers.
    _hear(OffersChanged, &Hud::_refreshGiftBag);
    _hear(EventHubChanged, &Hud::_refreshNewActivityEx);
    _hear(HolidayGiftChanged, &Hud::_refreshHolidayGift);
    _hear(BattleHallWanted, &Hud::_showAttack);
    _hear(HeroHallWanted, &Hud::_showHeroBtn);
    _hear(TipsCleared, &Hud::_clearTip);
    _hear(AttackWanted, &Hud::TriggerAttackButton);
    _hear(TipChanged, &Hud::RefreshTip);
    _hear(MainScreenCompleted, &Hud::OnCMD_ShowCompleted);
    _hear(NobilityChanged, &Hud::_updateNobilityIcon);
    _hear(CityMapTouched, &Hud::_onClickMap);
    _hear(CityCenterRisen, &Hud::_showEditButton);
    _hear(HeroManualChanged, &Hud::_refreshHeroManual);
    _hear(LimitedPackChanged, &Hud::_refreshLimPack);
    _hear(LimitedPackArrived, &Hud::_showLimPack);
    _hear(BattlePassChanged, &Hud::_refreshBPBtnTip);
    _hear(BattleCansChanged, &Hud::_refreshBattleCans);
    _hear(PrivilegesChanged, &Hud::_refreshPrivilege);
    // Refreshes a whole group of entries, as one unlocked feature can affect several of them.
    _hear(UnlockedButtonsChanged, &Hud::_refreshLimitUISet);
    _hear(FirstChargeChanged, &Hud::_refreshFirstCharge);
    _hear(MainTaskChanged, &Hud::_refreshMainTask);
    _hear(MainTasksChanged, &Hud::_refreshMainTaskListBox);
    _hear(MainTaskDone, &Hud::_playMainTaskEffect);
    // The event hub button sends false when its window opens; true makes the task list usable
    // again.
    _hear(TaskBoxEnabled, &Hud::_setTaskBoxEnabled);
    _hear(TaskNewsTold, &Hud::_setMainTipVisible);
    _hear(NewPlayerBonusChanged, &Hud::_refreshNewPlayerAddition);
    _hear(FirstChargeClosed, &Hud::_firstChargeCloseAction);
    _hear(MainScreenToComplete, &Hud::_setShowComplete);
    _hear(FoldEverything, &Hud::_unexpandAll);
    _hear(HeroButtonTouched, &Hud::_onClickHeroBtnCanvas);
    _hear(BuildingButtonsHidden, &Hud::HideTipBtn);
    _hear(AvatarChanged, &Hud::_refreshAvatar);
    _hear(BuildingButtonsChanged, &Hud::_refreshTipBtn);
    _hear(HiddenButtonsChanged, &Hud::_refreshHiddenBtnCanvasTip);
    _hear(AllianceRecommended, &Hud::_showConsortiaRecommend);
    _hear(AllianceChanged, &Hud::_hideConsortiaRecommend);  // only members hear it
    _hear(HeroFundChanged, &Hud::_refreshHeroFund);
    // the server tells this while the game is loading, before the event is heard
    m_sevenDayGain = SevenDayFrame::m_pThis->HasReward();
}

void MainUIStyleBaseFrame::RemoveListeners() {
    // The list is emptied before the loop starts, so a second call finds nothing to remove and
    // _addListeners can register afresh later. This must happen before the frame is destroyed, as
    // the events know it by its address.
    for (NC::AnyEvent event : std::exchange(m_heard, {})) NC::RemoveListener(event, this);
}
