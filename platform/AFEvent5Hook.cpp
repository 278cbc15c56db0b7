// Clicks on the main screen's buttons, and what marks a player's way into the game.
#include "platform/ApplicationLayer.h"
#include "platform/ChannelEventMgr.h"

constexpr int Channel = 1;

static const char* const s_clicks[] = {
    "NobilityFrameClick",
    "PrivilegeFrameClick",
    "TaskCollectionFrameClick",
    "ActivityEXFrameClick",
    "FristChargeFrameClick",
    "BattlePassFrameClick",
    "BagEntranceFrameClick",
    "FightEntranceFrameClick",
    "HeroEntranceFrmaeClick",
    "GoldResTipsInfoClick",
    "ResAggregateClick",
    "CrystalResTipsInfoClick",
    "ResAddClick",
    "CashAddClick",
    "DiamondAddClick",
    "DefenseTimeAddClick",
    "BuildingQueueClick",
    "GiftBatFrameClick",
    "CashRewardFrameClick",
    "ActiveArraryBtnClick",
    "EmailFrameClick",
    "ShopFrameClick",
    "MoreSettingBtnClick",
    "ContactsFrameClick",
    "ChatFrameClick",
    "ChatSettingFrameClick",
    "MainUnearthlyIconClick",
    "GuideUnearthlyBoxClick",
    "GuideUnearthlyChallage",
    "GuideUnearthlyFormation",
    "GuideUnearthlyStartBattle",
    "GuideUnearthlySwitchCard",
    "GuideUnearthlyPlaceCard",
    "ChatMutedClick",
    "MainSettingBtnClick",
    "MainHeromanualBtnClick",
    "MainLeftBottomBtnClick",
    "EquipmentSaleBtnClick",
    "SwitchBtnClick",
};
static const char* const s_milestones[] = {"af_achieve_level", "af_complete_registration", "af_complete_tutorial",
                                           "af_spend_credits", "af_unlocked_achievement"};
static const char* const s_allianceClicks[] = {"GotoConsortiaDomainClick", "MainUIConsortiaDomainClick",
                                               "CDHeroSiteUpgradeExpClick", "CDHeroSiteUpgradeSkillClick"};

static const EventHook s_hooks[] = {
    {4169, 4207,
     [](int click) {
         constexpr int Muted = 33;  // told once
         if (click != Muted || EventHook::IsFirst(s_clicks[click])) EventHook::Send(s_clicks[click], Channel);
     }},
    {4208, 4212,
     [](int milestone) {
         constexpr size_t Longest = 255;
         const auto* text = EventHook::Argument<std::string>(1);
         if (!text) return;
         ChannelEventMgr::getInstance()->Send([=, data = (EventHook::User() + '&' + *text).substr(0, Longest)] {
             android_TrackingAFEvent(s_milestones[milestone], data);
         });
     }},
    {4213, 4216, [](int click) { EventHook::Send(s_allianceClicks[click], Channel); }},
};
static_assert(std::size(s_clicks) == 4207 - 4169 + 1);
