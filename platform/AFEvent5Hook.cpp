// Tracking of the main screen's buttons, and of a player's first steps in the game.
#include "platform/ApplicationLayer.h"
#include "platform/ChannelEventMgr.h"
#include "platform/Track.h"

// For the clicks only: a milestone calls android_TrackingAFEvent itself and names no channel.
constexpr int Channel = 1;

namespace {

// Ties an event without data to a fixed name and sends it at each touch. The hook keeps only the
// pointer to the name, so the text must live as long as the hook, as a literal does.
struct Click : EventHook {
    Click(const NC::Event<>& event, const char* name) : EventHook(event, [=] { Send(name, Channel); }) {}
};
// Ties an event that brings a text to a milestone's name. The inner function given to
// ChannelEventMgr holds its own copy of the finished data, because text is a reference that may be
// gone if the function runs after the event.
struct Milestone : EventHook {
    Milestone(const NC::Event<std::string>& event, const char* name)
        : EventHook(event, [=](const std::string& text) {
              // The user, the separator and the text share this length: a user part of 10 leaves
              // 244 for the text, and the rest is cut off.
              constexpr size_t Longest = 255;
              ChannelEventMgr::getInstance()->Send(
                  [=, data = (User() + '&' + text).substr(0, Longest)] { android_TrackingAFEvent(name, data); });
          }) {}
};

// Each row keeps its hook for as long as the program runs. The names are sent exactly as they
// stand, so correcting a spelling here would make it a different event for whoever counts them.
const Click s_clicks[] = {
    {Track::TouchedNobility, "NobilityFrameClick"},
    {Track::TouchedPrivileges, "PrivilegeFrameClick"},
    {Track::TouchedTasks, "TaskCollectionFrameClick"},
    {Track::TouchedEventHub, "ActivityEXFrameClick"},
    {Track::TouchedFirstCharge, "FristChargeFrameClick"},
    {Track::TouchedBattlePass, "BattlePassFrameClick"},
    {Track::TouchedBag, "BagEntranceFrameClick"},
    {Track::TouchedBattleHall, "FightEntranceFrameClick"},
    {Track::TouchedHeroHall, "HeroEntranceFrmaeClick"},
    {Track::TouchedMoney, "GoldResTipsInfoClick"},
    {Track::TouchedResourceList, "ResAggregateClick"},
    {Track::TouchedCrystal, "CrystalResTipsInfoClick"},
    {Track::TouchedMoreResources, "ResAddClick"},
    {Track::TouchedMoreCredit, "CashAddClick"},
    {Track::TouchedMoreDiamonds, "DiamondAddClick"},
    {Track::TouchedMoreProtection, "DefenseTimeAddClick"},
    {Track::TouchedBuilders, "BuildingQueueClick"},
    {Track::TouchedOffers, "GiftBatFrameClick"},
    {Track::TouchedCalendar, "CashRewardFrameClick"},
    {Track::TouchedRunningModes, "ActiveArraryBtnClick"},
    {Track::TouchedMail, "EmailFrameClick"},
    {Track::TouchedShop, "ShopFrameClick"},
    {Track::TouchedMoreSettings, "MoreSettingBtnClick"},
    {Track::TouchedFriends, "ContactsFrameClick"},
    {Track::TouchedChat, "ChatFrameClick"},
    {Track::TouchedChatSettings, "ChatSettingFrameClick"},
    {Track::TouchedUnearthlyModes, "MainUnearthlyIconClick"},
    {Track::TouchedUnearthlyBox, "GuideUnearthlyBoxClick"},
    {Track::TouchedUnearthlyChallenge, "GuideUnearthlyChallage"},
    {Track::TouchedUnearthlyFormation, "GuideUnearthlyFormation"},
    {Track::TouchedUnearthlyStart, "GuideUnearthlyStartBattle"},
    {Track::TouchedUnearthlySwitch, "GuideUnearthlySwitchCard"},
    {Track::TouchedUnearthlyCard, "GuideUnearthlyPlaceCard"},
    {Track::TouchedSettings, "MainSettingBtnClick"},
    {Track::TouchedHeroManual, "MainHeromanualBtnClick"},
    {Track::TouchedMoreButtons, "MainLeftBottomBtnClick"},
    {Track::TouchedEquipmentSale, "EquipmentSaleBtnClick"},
    {Track::TouchedSwitch, "SwitchBtnClick"},
    {Track::AllianceCityEntered, "GotoConsortiaDomainClick"},
    {Track::AllianceCityTouched, "MainUIConsortiaDomainClick"},
    {Track::CityHeroLevelTouched, "CDHeroSiteUpgradeExpClick"},
    {Track::CityHeroSkillTouched, "CDHeroSiteUpgradeSkillClick"},
};
const EventHook s_muted(Track::TouchedChatMuted, [] {  // sent once
    constexpr const char* Muted = "ChatMutedClick";
    // IsFirst gets the same name that is sent, so a changed name would count as new.
    if (EventHook::IsFirst(Muted)) EventHook::Send(Muted, Channel);
});
// These events carry a text, which Milestone needs; an event without one belongs in the list of
// clicks.
const Milestone s_milestones[] = {
    {Track::AfNobility, "af_achieve_level"},           {Track::AfAccount, "af_complete_registration"},
    {Track::AfTutorial, "af_complete_tutorial"},       {Track::AfCredit, "af_spend_credits"},
    {Track::AfAchievement, "af_unlocked_achievement"},
};

}  // namespace
