/*
 * Lays out the role record, message 507, and the smaller messages around it. Fields are placed by
 * their byte offset, so their order in the code is free, but a changed offset or type reads the
 * wrong bytes. Gaps between offsets are bytes without a name here. The domain buffs and the
 * presentation notice can come within the role record or as messages of their own, so their
 * layouts must fit both ways.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/Player_Profile.h"

// A player's data, which the game server sends at his login, or when his city is visited or attacked. Features read the
// own player's data from the player object.
union MSG_DBSERVER_ROLEINFO {
    // Two bytes each, so the six rows take 364 to 375 and end right before consumptiveScore.
    struct WIRE TeamDefendLevel {
        u8 building, level;
    };

    RECORD(840, 507);
    AT(8, i64 user);
    TEXT(24, 32, name);
    AT(60, u32 credit);
    AT(64, u32 money);
    AT(68, u32 honorPoint);
    AT(72, u32 crystal);
    AT(76, u32 exp);
    AT(80, u32 muteTime);
    AT(84, u32 logoutTime);
    // 10000 is the whole and 2500 a quarter.
    AT(92, u16 plunderScale);  // in ten-thousandths
    AT(94, u16 battleReports);
    AT(97, u8 levelLessOne);
    // 0: not banned. Any other value stops the login.
    AT(98, u8 banState);
    AT(100, u32 battlePower);
    AT(104, u8 shopStatus);
    AT(105, u8 payState);
    AT(106, u8 unlockedHeroGrids);
    AT(107, u8 racingUsed);
    AT(112, u32 heroClip);
    AT(116, u32 protectEndTime);
    AT(120, u16 deadSoldiers);
    AT(122, u8 dungeonAttempts);
    AT(124, u32 dungeonRefreshTime);
    AT(128, u32 recruitHonor);
    AT(144, u32 serverTime);
    AT(152, u32 cashReward);
    AT(160, u32 at160);
    AT(168, u32 consortiaWealth);
    AT(202, u8 at202);
    AT(204, u32 at204);
    AT(208, i32 guideValue);
    AT(216, u8 nobilityAward);
    AT(218, u8 presentationKind);
    AT(219, u8 weakNetSwitch);
    AT(220, u32 registerTime);
    AT(224, i32 presentation);
    AT(278, u16 loginDays);
    AT(289, u8 itemUseLimit);
    AT(290, u8 leagueNumber);
    AT(291, u8 leagueRefreshes);
    AT(296, u32 leaguePoints);
    AT(308, u32 meritWealth);
    AT(312, u8 shopRefreshCredit);
    AT(315, u8 itemUseTimes);
    AT(326, u16 powerWorships);
    AT(336, i32 serverClock);
    AT(344, u32 blueEssence);
    AT(348, u32 redEssence);
    AT(353, u8 teamDefendLevelUp);
    AT(354, u16 racingWorships);
    AT(360, u32 teamDefendLevelUpValue);
    ROWS(364, TeamDefendLevel, 6, teamDefendLevels, 6);
    AT(376, u32 consumptiveScore);
    // How many buffs of 8 bytes are filled in the 32 bytes after it, which have room for four.
    AT(423, u8 domainBuffs);
    AT(424, u8 domainBuffData[32]);
    AT(460, u16 items460);
    AT(462, u16 cashGood34);
    AT(464, u32 recruitFreeTime);
    AT(476, u8 consortiaCheckIn);
    AT(478, u16 heroTalent);
    AT(488, u64 nobilityGifts);
    AT(500, i32 talentFreeTime);
    AT(508, u16 camp508);
    AT(510, u16 campRewardCount);
    LIST(512, RewardResInfo, 5, campRewards, campRewardCount);
    // The lower half of the guide's state; guideHigh, at 648, is the upper one.
    AT(552, i64 guideLow);
    AT(560, u32 versionNotice);
    AT(564, u8 heroBattleRefresh);
    AT(566, u8 watchVideo);
    AT(567, u8 chatOpen);
    ROWS(568, HeroInvadeData, 2, heroInvades, 2);
    AT(596, u32 teamDungeonRewards);
    AT(600, u32 teamDefendRewards);
    AT(610, u16 heroDonation);
    AT(612, u32 guildIntegral);
    AT(616, i32 heroDonationTime);
    AT(620, u32 allianceDonation);
    AT(624, u16 guildDefend);
    AT(626, u16 topRaceWorships);
    AT(632, u32 victoryBadge);
    AT(636, u8 teamDungeonEntries);
    AT(637, u8 teamDefendEntries);
    // Three bytes in a row, at 638, 639 and 640.
    AT(638, u8 leagueSwept, leagueBoxes, leagueBest);
    AT(641, u8 signInPage);
    AT(642, u8 loveDialAds);
    AT(644, u8 nobilityLevel);
    AT(646, u8 heroAdsDraws);
    AT(647, u8 at647);
    AT(648, i64 guideHigh);
    AT(675, u8 at675);
    AT(676, u8 at676);
    AT(677, u8 guildWarNobilityLevel);
    AT(679, u8 buildingAds);
    AT(680, u32 reputation);
    AT(684, i32 reputationTime);
    AT(688, u32 reputationDay);
    // Also set to 1 in the stored record once the server has answered the request for the rating's
    // reward.
    AT(692, u8 rated);
    AT(693, u8 reputationNobility);
    AT(695, u8 adsCreditState);
    AT(696, u32 runesMoney);
    AT(700, u32 plunders);
    AT(704, u16 camp704);
    AT(706, u8 plunderGifts);
    AT(708, u8 itemShops);
    AT(709, u8 actionEnergyAds);
    AT(710, u8 isModel);
    AT(711, u8 petHatchAds);
    AT(712, u32 battleHall);
    AT(717, u8 featureFlags);  // bit 0: no offer wall, bit 1: no rewarded videos
    AT(720, HeadInfo headInfo);
    AT(724, u32 freeCredit);
    AT(728, u32 payCredit);
    AT(734, u16 cashShopMarks);
    AT(736, u32 activityCalendar);
    AT(744, u32 emblemTime);
    AT(752, u16 snatchGiftChip);
    AT(754, u8 dailyGiftSnatches);
    // 2: no verification is needed.
    AT(755, u8 guardianState);
    AT(756, u32 diamond);
    // Replaced in the stored record by each message 1007.
    AT(760, u16 diamondShopMarks);
    AT(768, std::array<u8, 3> dailyActivityReward);
    AT(771, u8 at771);
    AT(772, u8 at772);
    AT(773, u8 ads13);
    AT(774, u8 ads14);
    AT(775, u8 ads15);
    // Handed on together with nobilityGifts, at 488.
    AT(776, u64 nobilityGifts2);
    AT(784, u32 heroFund);
    AT(788, u8 guideFlag);
    AT(804, u32 greedAsh);
    AT(808, u32 greedChip);
    AT(812, u8 pandoraFlag);
    AT(813, u8 ads17);
    AT(816, u32 battlePassIntegral);
    AT(820, u16 beastTraps);
    AT(822, u16 portals);
    AT(824, u16 magicLiquid);
    AT(826, u16 adGrass);
    AT(828, u32 cashRewardValue);
    AT(832, u32 ladderScore);
    // The last four bytes, 836 to 839, which complete the record's 840.
    AT(836, u32 heroGripEndTime);
};

// The data and the buffs are two views of the same 32 bytes: four buffs of 8. The role record's
// raw copy is written through the first and can be read through the second. The count comes after
// them, at 36.
union MSG_RESP_DOMAIN_BUFFERINFO {
    struct WIRE Buff {
        i32 id, seconds;
    };
    RECORD(37, 3514);
    AT(4, std::array<u8, 32> data);
    AT(36, u8 count);
    LIST(4, Buff, 4, buffs, count);
};

// Also filled in by the client itself at login, from the presentation fields of the role record.
union MSG_RESP_PRESENTATIONNOTIFY {
    RECORD(16, 1039);
    AT(4, u32 kind);
    AT(8, i32 value, hero);
};

// Gets each role record whose user isn't the player himself.
void TakeOtherRole(const MSG_DBSERVER_ROLEINFO& role);

// No field is named, but the record is copied whole, so its length still matters.
union BanRecord {
    RECORD(288, 5012);
};

union MSG_RESP_CREATEROLE {
    RECORD(52, 1001);
    // 0: the role exists now, and the name below is the player's.
    AT(16, u8 result);
    TEXT(20, 32, name);
};
