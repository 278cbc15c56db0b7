// Events that only the marketing services hear (platform/ChannelEventMgr.h). Some services want the same event twice.
#pragma once
#include "Classes/Logic/Game/CmdMgr.h"

namespace Track {

// The number in braces is the event's id, and the types in angle brackets are what goes with it,
// here a text. The ids have gaps, but GuideMark and ServerGoal compute theirs in the same range,
// so the number for a new event must be checked against both.
inline constexpr NC::Event<std::string> FbNobility{4000};
inline constexpr NC::Event<std::string> FbTutorial{4002};
inline constexpr NC::Event<float, int> FbPurchase{4003};
// A float and a text, where FbPurchase has a float and an int: the types belong to the event, and
// whoever sends it must keep to them and their order.
inline constexpr NC::Event<float, std::string> FbCredit{4004};
inline constexpr NC::Event<std::string> FbAchievement{4005};
inline constexpr NC::Event<> FbBuilding{4006};
inline constexpr NC::Event<> FbAlliance{4007};
inline constexpr NC::Event<> FbSignIn{4008};
inline constexpr NC::Event<std::string> FbBounty{4009};
inline constexpr NC::Event<std::string> FbAccount{4012};
inline constexpr NC::Event<std::string> FbHeroLevels{4013};
inline constexpr NC::Event<> CentreGoal4{4014};
inline constexpr NC::Event<> AltarBuilt{4015};
inline constexpr NC::Event<> PetHouseBuilt{4016};
inline constexpr NC::Event<> ThirdDungeonWon{4017};
inline constexpr NC::Event<> ArenaBuilt{4018};
inline constexpr NC::Event<> FirstStepsClaimed{4019};
inline constexpr NC::Event<> Achievement12{4020};
inline constexpr NC::Event<> BountyBoardRepaired{4021};
inline constexpr NC::Event<> Achievement13{4022};
inline constexpr NC::Event<> Achievement51{4023};
inline constexpr NC::Event<> DungeonStars24{4024};
inline constexpr NC::Event<> Achievement43{4027};
inline constexpr NC::Event<> Achievement18{4028};
// ServerGoal(1) makes this id too, as 4029 + 1. Its goals 2, 4 and 12 likewise meet
// DungeonStars60, Achievement20 and CalendarOpened, so a new id for one of these would part it
// from the server's number.
inline constexpr NC::Event<> Achievement29{4030};
inline constexpr NC::Event<> DungeonStars60{4031};
inline constexpr NC::Event<> Achievement20{4033};
inline constexpr NC::Event<> CalendarOpened{4041};
inline constexpr NC::Event<std::string> GrowthTopicChosen{4042};
inline constexpr NC::Event<std::string> GrowthWayTaken{4043};
inline constexpr NC::Event<> CentreLevel3{4044};
inline constexpr NC::Event<> PetBound{4045};
inline constexpr NC::Event<> SecondStageSeen{4047};
inline constexpr NC::Event<> ThirdStageSeen{4048};
inline constexpr NC::Event<> EventHubOpened{4049};
inline constexpr NC::Event<> OffersOpened{4050};
inline constexpr NC::Event<> TaskLedToCentre{4051};
inline constexpr NC::Event<> SevenDaysOpened{4052};
inline constexpr NC::Event<> SevenDaysClaimed{4053};
inline constexpr NC::Event<> SevenDaysClosed{4056};
inline constexpr NC::Event<std::string> ChapterClaimed{4057};
inline constexpr NC::Event<> MainTaskOpened{4058};
inline constexpr NC::Event<> TasksClosed{4059};
inline constexpr NC::Event<> NewOffersOpened{4060};
inline constexpr NC::Event<> NewOffersClosed{4061};
inline constexpr NC::Event<> BeginnerSawBounties{4065};
inline constexpr NC::Event<> AchievementsSeen{4066};
inline constexpr NC::Event<> FirstChargeOpened{4067};
inline constexpr NC::Event<> AllianceBossOpened{4068};
inline constexpr NC::Event<> AllianceBattleOpened{4069};
inline constexpr NC::Event<> GuildWarOpened{4070};
inline constexpr NC::Event<> HolyFireOpened{4071};
inline constexpr NC::Event<> TowerDefenceOpened{4072};
inline constexpr NC::Event<> WorldBossOpened{4073};
inline constexpr NC::Event<> TopRaceOpened{4074};
inline constexpr NC::Event<> RedChallengeOpened{4077};
inline constexpr NC::Event<> CampBossOpened{4078};
inline constexpr NC::Event<> PurchaseBegun{4079};
inline constexpr NC::Event<> CartoonSeen{4080};
inline constexpr NC::Event<> ElevenTasksDone{4083};
inline constexpr NC::Event<> FiftyTasksDone{4084};
// GuideMark counts from this id, but its marks begin at 1: the first is 4088, and this event stays
// apart from them.
inline constexpr NC::Event<int, std::string> VideoStep{4087};
// Marks 1 to 81 of GuideMark fill 4088 to 4168; mark 82 would come out as this event. From here to
// CityHeroSkillTouched, 4216, the ids follow each other without a gap.
inline constexpr NC::Event<> TouchedNobility{4169};
inline constexpr NC::Event<> TouchedPrivileges{4170};
inline constexpr NC::Event<> TouchedTasks{4171};
inline constexpr NC::Event<> TouchedEventHub{4172};
inline constexpr NC::Event<> TouchedFirstCharge{4173};
inline constexpr NC::Event<> TouchedBattlePass{4174};
inline constexpr NC::Event<> TouchedBag{4175};
inline constexpr NC::Event<> TouchedBattleHall{4176};
inline constexpr NC::Event<> TouchedHeroHall{4177};
inline constexpr NC::Event<> TouchedMoney{4178};
inline constexpr NC::Event<> TouchedResourceList{4179};
inline constexpr NC::Event<> TouchedCrystal{4180};
inline constexpr NC::Event<> TouchedMoreResources{4181};
inline constexpr NC::Event<> TouchedMoreCredit{4182};
inline constexpr NC::Event<> TouchedMoreDiamonds{4183};
inline constexpr NC::Event<> TouchedMoreProtection{4184};
inline constexpr NC::Event<> TouchedBuilders{4185};
inline constexpr NC::Event<> TouchedOffers{4186};
inline constexpr NC::Event<> TouchedCalendar{4187};
inline constexpr NC::Event<> TouchedRunningModes{4188};
inline constexpr NC::Event<> TouchedMail{4189};
inline constexpr NC::Event<> TouchedShop{4190};
inline constexpr NC::Event<> TouchedMoreSettings{4191};
inline constexpr NC::Event<> TouchedFriends{4192};
inline constexpr NC::Event<> TouchedChat{4193};
inline constexpr NC::Event<> TouchedChatSettings{4194};
inline constexpr NC::Event<> TouchedUnearthlyModes{4195};
inline constexpr NC::Event<> TouchedUnearthlyBox{4196};
inline constexpr NC::Event<> TouchedUnearthlyChallenge{4197};
inline constexpr NC::Event<> TouchedUnearthlyFormation{4198};
inline constexpr NC::Event<> TouchedUnearthlyStart{4199};
inline constexpr NC::Event<> TouchedUnearthlySwitch{4200};
inline constexpr NC::Event<> TouchedUnearthlyCard{4201};
inline constexpr NC::Event<> TouchedChatMuted{4202};
inline constexpr NC::Event<> TouchedSettings{4203};
inline constexpr NC::Event<> TouchedHeroManual{4204};
inline constexpr NC::Event<> TouchedMoreButtons{4205};
inline constexpr NC::Event<> TouchedEquipmentSale{4206};
inline constexpr NC::Event<> TouchedSwitch{4207};
// This and the four after it have counterparts among the Fb events under other ids, so sending one
// doesn't send the other. AfCredit takes a text alone, where FbCredit has a float before it.
inline constexpr NC::Event<std::string> AfNobility{4208};
inline constexpr NC::Event<std::string> AfAccount{4209};
inline constexpr NC::Event<std::string> AfTutorial{4210};
inline constexpr NC::Event<std::string> AfCredit{4211};
inline constexpr NC::Event<std::string> AfAchievement{4212};
inline constexpr NC::Event<> AllianceCityEntered{4213};
inline constexpr NC::Event<> AllianceCityTouched{4214};
inline constexpr NC::Event<> CityHeroLevelTouched{4215};
inline constexpr NC::Event<> CityHeroSkillTouched{4216};
// The named events leave out 4217 to 4222, but ServerGoal(188) to ServerGoal(193) would make those
// ids.
inline constexpr NC::Event<int> ReturnDay{4223};
// From here to CentreGoal14 the ids are also those of ServerGoal(195) to ServerGoal(202): 4029 +
// 195 = 4224 and 4029 + 202 = 4231. Achievement43Goal and Achievement12Goal are events apart from
// Achievement43 and Achievement12, which have the ids 4027 and 4020.
inline constexpr NC::Event<> ArenaGoal{4224};
inline constexpr NC::Event<> CentreGoal6{4225};
inline constexpr NC::Event<> BountyBoardGoal{4226};
inline constexpr NC::Event<> FifthDungeonGoal{4227};
inline constexpr NC::Event<> Achievement43Goal{4228};
inline constexpr NC::Event<> Achievement12Goal{4229};
inline constexpr NC::Event<> CentreGoal10{4230};
inline constexpr NC::Event<> CentreGoal14{4231};

// The steps of the guide in groups, as the services number them.
constexpr std::array GuideGroups{10, 5, 14, 9, 6, 5};
// The base for GuideStep. GuideGroups holds 49 steps in all, which take the ids 4326 to 4374; a
// group that grows moves the ids of the groups after it.
inline constexpr NC::Event<> FirstGuideStep{4326};
// Adds the lengths of the groups before this one. GuideStep(3, 2) gives 2 + 5 + 10 = 17, and so
// the id 4326 + 17 - 1 = 4342. The group must be at least 1, because 0 would be counted down past
// zero and read outside GuideGroups. The step isn't checked against its group: GuideStep(1, 11) is
// the same event as GuideStep(2, 1), 4336.
constexpr NC::Event<> GuideStep(int group, int step) {  // both from 1
    while (--group) step += GuideGroups[size_t(group) - 1];
    // Steps count from 1, hence the 1 taken off: GuideStep(1, 1) is FirstGuideStep itself.
    return NC::Event<>(FirstGuideStep.id + u32(step) - 1);
}
// An older numbering of the guide's steps, from 1.
constexpr NC::Event<> GuideMark(int mark) { return NC::Event<>(4087 + u32(mark)); }

// Events that the server asks to be sent, by the server's number.
constexpr NC::Event<> ServerGoal(int goal) { return NC::Event<>(4029 + u32(goal)); }

}  // namespace Track
