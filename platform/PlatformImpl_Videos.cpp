// Advertising videos, and what the player gets for watching one at each placement.
#include "Classes/Net/NetCenter/EquipmentHandler.h"
#include "Classes/Net/NetCenter/HolyHandler.h"
#include "Classes/Net/NetCenter/ResourceHandler.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"
#include "Classes/Net/NetCenter/TowerDefenseHandler.h"
#include "Classes/UI/Building/BuildUpgradeAddTimeFrame.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirGiftFrame.h"
#include "Classes/UI/Event/Forge/ForgeGiftFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCommonGiftFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyGiftFrame.h"
#include "Classes/UI/Friends/FrdLoveDialFrame.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"
#include "Classes/UI/Journey/EndlessJourneyTaskFrame.h"
#include "Classes/UI/Payment/GiftVideoPage.h"
#include "Classes/UI/Pet/PetHatcheryFrame.h"
#include "Classes/UI/Reward/CashRewardFrame.h"
#include "Classes/UI/System/VideoLoadingFrame.h"
#include "Classes/UI/System/WatchVideoFrame.h"
#include "Classes/UI/Task/TaskCollectionFrame.h"
#include "platform/OfferWall.h"
#include "platform/PlatformImpl.h"

// Placements 21 to 26 come here, six entries of the table for one frame.
static void grantMiniGameGift() { MiniGameCommonGiftFrame::m_pThis->RequestByAds(); }
// Serves placements 18 and 19. The frame is asked for the task when the video has ended, not when
// it began.
static void grantJourneyTask() { RequestELTaskGetReward(EndlessJourneyTaskFrame::m_pThis->GetTaskId(), 2); }

// The forge and the board game share a placement.
static void grantPack() {
    // The return keeps the forge from asking too: one video makes one request, and the board game
    // goes first while it is the one watching.
    if (MonopolyGiftFrame::m_pThis->IsWatching()) return MonopolyGiftFrame::m_pThis->RequestByAds();
    ForgeGiftFrame::m_pThis->RequestByAds();
}

// clang-format off
static void (*const s_rewards[])() = {  // by placement
    nullptr,
    [] { WatchVideoFrame::m_pThis->onVideoRewardByAds(); },
    [] { FrdLoveDialFrame::m_pThis->OnEnterShowAdsRewardStatus(); },
    [] { CashRewardFrame::m_pThis->adsSignReward(); },
    [] { GiftVideoPage::m_pThis->RefreshAdsState(true); },
    [] { HeroRecruitNewFrame::m_pThis->CreateHeroByCredit(10); },
    [] { RequestCreateEquipMent(5, true); },
    [] { RequestHolyDrawLottery(9, 1, 0, 1); },
    [] { BuildUpgradeAddTimeFrame::m_pThis->Server_RequestAdsUpGradeBuild(); },
    [] { RequesGainCashAward(100, 1); },
    [] { RequestSandTableSpNumByAds(); },
    [] { TaskCollectionFrame::m_pThis->SetFinishedByAds(), TaskCollectionFrame::m_pThis->DoQuickFinishTaskByAds(); },
    [] { PetHatcheryFrame::m_pThis->RequestPetOpenEggByAds(); },
    [] { RequestTDDailyReward(3, 0); },
    [] { RequestBuyStrength(1, 0); },
    [] { RequestTDAFKReward(2, 1); },
    grantPack,
    [] { RequestBuyStrength(1, 1); },
    grantJourneyTask, grantJourneyTask,
    [] { VazeriVizuruvirGiftFrame::m_pThis->RequestByAds(); },
    grantMiniGameGift, grantMiniGameGift, grantMiniGameGift, grantMiniGameGift, grantMiniGameGift, grantMiniGameGift,
};
// clang-format on
static_assert(std::size(s_rewards) == 27);

// The placement is the index into s_rewards: 5 runs CreateHeroByCredit(10), 16 lets grantPack
// choose. The order of the table therefore mustn't change, and a placement added at its end must
// also raise the number in the static_assert.
void PlatformImpl::onRewardedVideoAdShowFinished(int placement) {
    // Entry 0 is a null pointer, so the range begins at 1; 0, 27 or a negative number grants
    // nothing.
    if (placement >= 1 && placement < int(std::size(s_rewards))) s_rewards[placement]();
    // Outside the condition, so that the loading frame closes for an unknown placement as well.
    VideoLoadingFrame::m_pThis->closeFrame();
}

// Grants nothing: the table is reached through onRewardedVideoAdShowFinished, and this way ends
// with the frame's closing for a timeout.
void PlatformImpl::AdmobvideoClosed() { VideoLoadingFrame::m_pThis->timeOutCloseFrame(); }

// Passes the status on unchanged and gives back what the free function answers.
int PlatformImpl::OnPlacementContentStatusCallback(int status) { return OnPlacementContentStatus(status); }
