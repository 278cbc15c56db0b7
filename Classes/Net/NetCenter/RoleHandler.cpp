/*
 * Spreads the role record, message 507, over the objects that hold the player's state. The same
 * message also describes other players, so the handler compares the user id and passes foreign
 * records to TakeOtherRole. For the own player, takeOwnRole stops at a ban; otherwise it stores
 * the whole record, then sets resources, progress and modes, enters the game and sets the
 * remaining wealth, in that order. The answers to the creation of a role and the ban record are
 * taken here as well.
 */
#include "Classes/Net/NetCenter/RoleHandler.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Alliance/Player_Welfare.h"
#include "Classes/Logic/Arena/Player_League.h"
#include "Classes/Logic/Arena/Player_Racing.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Bag/Player_ItemShops.h"
#include "Classes/Logic/Battle/Player_Plunder.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Coop/Player_Coop.h"
#include "Classes/Logic/Dispute/Player_PT.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Payment/Player_HeroFund.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/Player_Rank.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/UI/Battle/BattleEntraceFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Coop/TeamDefendFrame.h"
#include "Classes/UI/Main/MainScreenEvents.h"
#include "Classes/UI/Main/SevenDayFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"
#include "localdata/UserLocalData.h"
#include "platform/PlatformImpl.h"
#include "platform/Service.h"
#include "platform/Track.h"

using Role = MSG_DBSERVER_ROLEINFO;

namespace {

void setResources(const Role& role) {
    Player* player = my<Player>();
    player->SetCredit(role.credit);
    player->SetDiamond(role.diamond);
    // Money and crystal are put in place by their Set methods at login, while a later change by
    // message 1006 goes through UpdateMoney and UpdateCrystal.
    player->SetMoney(role.money);
    player->SetHonorPoint(role.honorPoint);
    player->SetCrystal(role.crystal);
    player->SetRunesMoney(role.runesMoney);
    player->SetExp(role.exp);
    player->SetMutetime(role.muteTime);
    player->SetLogoutTime(role.logoutTime);
    player->SetServerTimeLong(role.serverTime);
    player->SetServerClock(role.serverClock);
}

void setProgress(const Role& role) {
    Player* player = my<Player>();
    // The record counts levels from 0: a 0 is level 1 and a 29 is level 30.
    player->SetLevel(role.levelLessOne + 1);
    player->SetBattlePower(role.battlePower);
    player->SetProtectEndTime(role.protectEndTime);
    player->SetDeathSoldierCount(role.deadSoldiers);
    player->SetHeroClip(role.heroClip);
    player->SetEctypeNum(role.dungeonAttempts);
    player->SetEctypeRefreshTime(role.dungeonRefreshTime);
    player->SetHeroRecruitHonorNum(role.recruitHonor);
    player->SetHeroRecruitFreeTime(role.recruitFreeTime);
    player->SetHeroRefreshTalentFreeTime(role.talentFreeTime);
    player->SetRefreshedTalent(role.heroTalent);
    player->SetUnlockedHeroGridNum(role.unlockedHeroGrids);
    player->SetBuildingQueueExtra(role.payState);
    player->SetCashReward(role.cashReward, role.cashRewardValue);
    player->SetSignVideos(role.signInPage);
    player->SetWatchVideoNum(role.watchVideo);
    Player_Plunder::m_pThis->SetProgress(int(role.plunders), role.plunderGifts);
    Player_HeroFund::m_pThis->SetHeroFundTime(role.heroFund);
    Player_ItemShops::m_pThis->SetOpen(role.itemShops);
    player->SetConsortiaWealth(role.consortiaWealth);
    player->SetShopStauts(role.shopStatus);
    // The record tells the races used, the player object keeps those left of five: 2 used leave 3.
    // More than 5 used give 0, not a negative number.
    my<Player_Racing>()->SetRacingNum(std::max(5 - role.racingUsed, 0));
    player->SetConsortiaCheckIn(role.consortiaCheckIn);
    // This method adds to today's donation, so it gets the difference between the record's total
    // and the one already held. With 300 held and 500 in the record it adds 200, and a repeated
    // record adds 0.
    player->AddTodayDonation(int(role.allianceDonation) - player->GetTodayDonation());
    Player_Welfare::m_pThis->SetDailyActivityReward(role.dailyActivityReward);
    player->SetGuildDonation(role.heroDonation, role.heroDonationTime);
    player->SetGuildDefendLevel(role.guildDefend);
    player->setHeroAdsDrawNum(role.heroAdsDraws);
    Player_Pet::m_pThis->SetEggVideos(role.petHatchAds);
    player->SetSnatchGiftChip(role.snatchGiftChip);
    player->SetSpeedUpVideoNum(role.buildingAds);
    player->UpdateAdsNum(Ads_Credit, role.adsCreditState);
    player->UpdateAdsNum(Ads_Energy, role.actionEnergyAds);
    // From here on the counters go by number. 11 to 15 come from the neighbouring bytes 771 to
    // 775, 17 from byte 813, and there is no 16.
    player->UpdateAdsNum(11, role.at771);
    player->UpdateAdsNum(12, role.at772);
    player->UpdateAdsNum(13, role.ads13);
    player->UpdateAdsNum(14, role.ads14);
    player->UpdateAdsNum(15, role.ads15);
    player->UpdateAdsNum(17, role.ads17);
    player->SetRegisterTime(role.registerTime);
    player->SetBPShopIntegral(role.battlePassIntegral);
    my<Player_PT>()->SetPTDanScore(role.ladderScore);
    my<Player_PT>()->SetPTHeroGripEndTime(role.heroGripEndTime);
    Player_Pandora::m_pThis->SetGreedAsh(role.greedAsh);
    Player_Pandora::m_pThis->SetGreedChip(role.greedChip);
}

// The loading waits for the answer. If the platform layer can't ask, the game does.
void checkConsent(const Role& role) {
    PlatformImpl* platform = PlatformImpl::getInstance();
    // The guardian check goes first: in these editions the version notice isn't looked at, even
    // when it is 1.
    if (Service::isEdition("guardianEditions")) {
        // The platform layer is called in either case and learns from this flag whether
        // verification is needed. State 2 is the one that needs none.
        const bool isNeeded = role.guardianState != 2;
        if (!platform->setCheckAsapState.callIfPresent(isNeeded))
            platform->onGuardianVerificationResult(isNeeded, false, false);
    } else if (role.versionNotice == 1) {
        if (!platform->setCheckEUProtocolState.callIfPresent(true)) platform->onEUProtocolResult(true, true);
    }
}

void reportLoginDays(int days) {
    constexpr std::array Reported{2, 3, 4, 5, 6, 7, 14, 30, 60, 90, 120, 150, 180};
    // Just the exact days count: 7 is reported, 8 to 13 are not. Nothing here remembers a report,
    // so a second role record on the same day reports it again.
    if (std::ranges::count(Reported, days) > 0) NC::Notify(Track::ReturnDay, days);
}

void setModes(const Role& role) {
    Player* player = my<Player>();
    Player_League::m_pThis->TakeRole(role);
    Player_Rank::m_pThis->SetWorships({role.powerWorships, role.racingWorships, role.topRaceWorships});
    player->SetNobilityLvId(role.nobilityLevel);
    player->SetNobilityGainAward(role.nobilityAward);
    player->SetGVGNobilityLvId(role.guildWarNobilityLevel);
    // The record carries the buffs as raw bytes. They are put into a message 3514 built on the
    // spot, so that they take the same method as the message itself. With a count of 0 that method
    // isn't called.
    if (role.domainBuffs) {
        MSG_RESP_DOMAIN_BUFFERINFO buffs{};
        // Copies all 32 bytes, whatever the count; the count set next tells how many of the four
        // places are in use.
        std::ranges::copy(role.domainBuffData, buffs.data.begin());
        buffs.count = role.domainBuffs;
        player->Server_RespDomainBufferInfo(&buffs);
    }
    TeamDefendFrame* teamDefend = TeamDefendFrame::m_pThis;
    Player_Coop* coop = Player_Coop::m_pThis;
    coop->SetEntries(Coop_Dungeon, true, role.teamDungeonEntries);
    coop->SetEntries(Coop_Defence, true, role.teamDefendEntries);
    coop->SetClaimed(Coop_Dungeon, role.teamDungeonRewards);
    coop->SetClaimed(Coop_Defence, role.teamDefendRewards);
    teamDefend->SetTeamDefendLevelUp(role.teamDefendLevelUp, role.teamDefendLevelUpValue);
    for (const Role::TeamDefendLevel& entry : role.teamDefendLevels())
        teamDefend->SetTeamDefendLevel(entry.building, entry.level);
}

void enterGame(const Role& role) {
    UserLocalData* saved = UserLocalData::s_pInstance;
    saved->ShowHeroPreferences();
    GameLogic::m_pThis->RegisterLoad(Load_End, nullptr, 0);
    GetMainPlayer()->SetLogined(true);
    SevenDayFrame::m_pThis->ResetAll();
    NC::Notify(MainScreenReset);
    // The guide's state is wider than 64 bits and comes in two halves, which lie far apart in the
    // record.
    StepManager::m_pThis->SetGuide(BigNumber(role.guideLow, role.guideHigh), role.guideFlag, role.guideValue);
    // A value below 1 means there is nothing to present. Otherwise the notice is built here, head
    // included, as if message 1039 had arrived, and Player_Notify handles it the usual way.
    if (role.presentation >= 1) {
        MSG_RESP_PRESENTATIONNOTIFY notice{};
        notice.head = {notice.kLength, 1039};
        notice.kind = role.presentationKind;
        notice.value = role.presentation;
        my<Player_Notify>()->Server_RespPresentationNotify(&notice);
    }
    g_WeakNetSwitch = role.weakNetSwitch;
    saved->LoadUserLocalData(ULD_HOME_LAYOUT);
}

void setWealth(const Role& role) {
    Player* player = my<Player>();
    CItemMgr* items = CItemMgr::m_pThis;
    items->RespItemUseLimit(role.itemUseLimit);
    items->SetItemShopRefreshCreditNum(11, role.shopRefreshCredit);
    items->RespItemUseTimes(role.itemUseTimes);
    items->SetCashGoodInfo(34, role.cashGood34);
    items->SetExtraGrids(role.items460);
    items->SetReputationTime(role.reputationTime);
    items->SetEmblemTime(role.emblemTime);
    player->SetMeritWealth(role.meritWealth);
    player->SetBlueEssence(role.blueEssence);
    player->SetRedEssence(role.redEssence);
    player->SetReputation(role.reputation);
    player->SetReputationDay(role.reputationDay);
    player->SetReputationNobilityID(role.reputationNobility);
    player->SetConsumptiveScore(role.consumptiveScore);
    player->SetGuildIntegral(role.guildIntegral);
    player->SetVictoryBadge(role.victoryBadge);
    Player_Power::m_pThis->SetNobilityGiftFlag(role.nobilityGifts, role.nobilityGifts2);
    Player_Camp::m_pThis->SetNextFloors(role.camp508, role.camp704);
    int index = 0;
    // A reward's place in the list, counted from 0, is its index in the camp.
    for (const RewardResInfo& reward : role.campRewards()) Player_Camp::m_pThis->SetDailyReward(index++, reward);
    // The old entries must go first, because the loop below pushes new ones and a second login
    // would otherwise add to those of the first.
    Player_HeroTrial::m_pThis->Clear();
    for (const HeroInvadeData& invaders : role.heroInvades()) Player_HeroTrial::m_pThis->PushHeroInvade(invaders);
    player->InitChatList();
    player->SetHeadInfo(role.headInfo);
    player->SetPayCredit(role.payCredit);
    player->SetFreeCredit(role.freeCredit);
    player->SetBeastTrapNum(role.beastTraps);
    player->SetPortalNum(role.portals);
    player->SetMagicLiquidNum(role.magicLiquid);
    player->SetAdGrassNum(role.adGrass);
}

void takeOwnRole(const Role& role) {
    // A banned player is sent back to the login state, and nothing of the record is stored.
    if (role.banState != 0) {
        AlertFrame::m_pThis->Show(Alert_Banned, true);
        // State 2 shows text 124 and state 3 text 125. State 1 sets no tip.
        if (role.banState >= 2) AlertFrame::m_pThis->SetTip(GetTextInfo(122 + role.banState));
        GameLogic::m_pThis->SetGameState(State_Login);
        return;
    }
    if (!role.chatOpen) g_bTmpOldVersion = true;
    Player* player = my<Player>();
    // The record is kept whole as well as spread by the setters, since some fields, such as the
    // cash shop's marks, have no setter in the functions below. It is stored first, so the calls
    // that follow can already read it.
    player->GetRole() = role;
    player->SetName(role.name().c_str());
    PlatformImpl::getInstance()->AdxChannelInfo(static_cast<int>(role.user));
    // Takes no arguments, so the record and the name have to be in place before it.
    PlatformImpl::getInstance()->SetUserDetails();
    setResources(role);
    // The mini game's end isn't in the role record but in the state of function 53. Without such a
    // state the end time is left alone.
    if (const MsgFunctionState* miniGame = BattleEntraceFrame::m_pThis->GetFuncState(53))
        Player_MiniGame::m_pThis->SetActivityEndTime(Activity_HeroCards, miniGame->seconds);
    setProgress(role);
    checkConsent(role);
    reportLoginDays(role.loginDays);
    setModes(role);
    enterGame(role);
    // Comes after enterGame has announced the main screen's reset. A listener that reads these
    // values at once may still find the old ones, although the stored record is new.
    setWealth(role);
}

}  // namespace

HANDLER(507, RespRoleInfo, MSG_DBSERVER_ROLEINFO) {
    // The id alone tells the two uses apart, so the player's own id must be known before his first
    // role record arrives.
    if (m->user == GetMainPlayer()->GetUserId())
        takeOwnRole(*m);
    else
        TakeOtherRole(*m);
}

HANDLER(1001, RespCreateRole, MSG_RESP_CREATEROLE) {
    switch (m->result) {
        case 0:
            // The name stored is the one in the server's answer. It is set before the notice goes
            // out, so listeners find the new name.
            GetMainPlayer()->SetName(m->name().c_str());
            CreateRoleFrame::m_pThis->Close(true);
            NC::Notify(PlayerNameChanged, m->name());
            NC::Notify(AchievementsToPlay);
            return;
        case 4:
            return MsgInfoFrame::m_pThis->ShowMsgWithTextID(552);
        case 5:
            return MsgInfoFrame::m_pThis->ShowMsgWithTextID(553);
        // The results 4 and 5 have texts of their own; all other failures share this one, and the
        // creation screen stays open.
        default:
            return MsgInfoFrame::m_pThis->ShowMsgWithTextID(71);
    }
}

HANDLER(5012, RespBanRole, BanRecord) { my<Player_Role>()->GetBanRecord() = *m; }
