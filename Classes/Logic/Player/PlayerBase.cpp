/*
 * Holds the part of a player that all kinds share: the empty records it starts with, the reset,
 * and setters for profile, alliance and nobility. Most setters store the value first and then pass
 * on what follows from it, such as a new rank, hero attributes or the alliance's banner. The kind
 * given at construction decides how far that goes: many events are sent only for Player_User,
 * while an opponent's battle power is graded against the signed-in player's. ResetAll writes
 * several fields directly instead of through their setters, so that it announces nothing for them.
 */
#include "Classes/Logic/Player/PlayerBase.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_DefensiveBattle.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/City/Goblin.h"
#include "Classes/Logic/CityDefence/Player_Defence.h"
#include "Classes/Logic/Friends/Player_Chat.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/Reminder.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroTrial.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/AllianceBanner.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "Classes/UI/GuildWar/GVGNobilityFrame.h"
#include "Classes/UI/Profile/PlayerChooseHeroFrame.h"
#include "localdata/PushConfig.h"

// Makes a record that is empty except for its head, so that getters can hand it out before any
// message has arrived. The head is written last, because emptying the record would wipe it.
template <class Record>
static std::unique_ptr<Record> emptyRecord(u16 id) {
    auto record = std::make_unique<Record>();
    *record = {};
    record->head = {Record::kLength, id};
    return record;
}

PlayerBase::PlayerBase(PlayerKind kind)
    : m_kind(kind),
      m_profile(emptyRecord<MSG_RESP_PLAYER_PROFILE>(1077)),
      m_alliance(emptyRecord<MSG_RESP_CONSORTIAMYSELF>(2207)) {
    // Holds until the record is next assigned as a whole, in ResetAll or SetConsortiaMySelf.
    m_alliance->needAudit = 1;
}

// Defined here because the header only declares the message unions, and unique_ptr needs their
// full types to delete them.
PlayerBase::~PlayerBase() = default;

void PlayerBase::ResetAll() {
    _initWealth();
    m_powerGrade = 0;
    m_nobilityGiftPrompt = false;
    // Dropped before the buildings and heroes are set up anew below, so that it can't point at an
    // object that is gone.
    m_pickedUp = nullptr;
    _clearSoldierLevels();
    _clearPreferLists();

    _initBuilding();
    _initHero();
    _initDungens();
    _initSoldier();
    _initPet();
    _initSoulArms();
    _initArtifact();
    // Attributes that another account has drawn.
    for (E_ArtifactType type : {Artifact_Red, Artifact_Purple}) DeletArtifactPreData(type);
    m_goblins.clear();
    m_bindHeroLevels.clear();

    *m_alliance = {};
    // The signed-in player's alliance is marked as awaited until a message brings it; other kinds
    // start as being in none.
    m_alliance->consortiaId =
        m_kind == Player_User ? MSG_RESP_CONSORTIAMYSELF::Awaited : MSG_RESP_CONSORTIAMYSELF::None;
    m_nobilityAward = 1;
    // With power 0, the next SetBattlePower compares against the rank for 0, and the highest value
    // starts over.
    m_battlePower = m_highestBattlePower = 0;
}

// ---- profile

void PlayerBase::SetUserId(i64 id) {
    // Must come before the id changes, while GetUserId still returns the owner of the chats. Going
    // from -1 to 42 or from 42 to 42 saves nothing; going from 42 to 43 saves the chats of 42.
    if (m_kind == Player_User && m_userId >= 1 && m_userId != id) my<Player_Chat>()->SaveChatList();
    m_userId = id;
    PushConfig::LoadPushConfiData();
}

void PlayerBase::SetName(const char* name) { m_name = PlainText(name); }

const T_NobilityInfo* PlayerBase::GetNobilibyInfo() const {
    return StaticDB::GetNobilityInfoByBattlePower(m_battlePower);
}

void PlayerBase::SetBattlePower(u32 power) {
    // Reads m_battlePower anew at each call, so it gives the old rank here and the new one after
    // the assignment. Having no rank counts as 0, so reaching the first one is a rise.
    const auto rank = [this] { return GetNobilibyInfo() ? GetNobilibyInfo()->index : u8(0); };
    const u8 before = rank();
    m_battlePower = power;
    // Values that arrive before the login is complete don't count as a change of rank.
    if (m_kind == Player_User && m_logined) _announceRank(before, rank());
    if (m_kind == Player_Opponent) {
        // Equal power gives grade 5. An opponent with 3000 against 2000 gets 7.5, cut to 7, and
        // from four times the player's power on the grade stays 20. Dividing by 0 gives infinity
        // or NaN, which fail the comparison and so never reach the cast.
        const float grade = static_cast<float>(power) / GetMainPlayer()->GetBattlePower() * 5;
        // The comparison also covers a player without battle power.
        m_powerGrade = grade < 20 ? static_cast<u32>(grade) : 20;
    }
    m_highestBattlePower = std::max(m_highestBattlePower, power);
    // Comes last, so that screens read the new power, rank and highest value together.
    UpdatePlayerData(Update_BattlePower);
}

// Runs at each change of power after login, so the last branch covers an unchanged rank as well as
// a fall.
void PlayerBase::_announceRank(u8 before, u8 now) {
    if (now > before) {
        NC::Notify(NobilityRisen, static_cast<char>(now));
        // Only a rise by exactly one rank prompts: from 3 to 4 it does, from 3 to 5 it doesn't.
        // The |= keeps an earlier prompt that TakeNobilityGiftPrompt hasn't fetched yet.
        if (GameLogic::m_pThis->GetState() != State_Loading && now == before + 1)
            m_nobilityGiftPrompt |= !Player_Power::m_pThis->IsNobilityGiftPurchased(now);
    } else {
        NC::Notify(NobilityChanged);
    }
    // Before the home map exists there is nothing in the city to update.
    if (GetSelfScene()->GetMapLayer()) {
        GetSelfScene()->UpdateAllTip();
        GetSelfScene()->UpdateHeroAltar();
        GetSelfScene()->UpDateSmithyTask();
    }
    NC::Notify(UnlockedButtonsChanged);
}

void PlayerBase::SetProtectEndTime(u32 seconds) {
    m_protectTime = static_cast<float>(seconds);
    // An update by 0 seconds shows the new time at once without moving any clock on.
    if (auto* hud = GameFrame::m_pThis.Shown()) hud->Update(0);
    NC::Notify(PrivilegesChanged);
    RemindWhenOver(Notify_ProtectionEnds, 0, seconds, GetTextInfo(31649));
}

void PlayerBase::SetShowHeroList(MSG_RESP_PLAYER_PROFILE_HERO* message) {
    // A refusal leaves the profile as it was and the frame open.
    if (Refuse(message->result, Phrase::CantBeDone)) return;
    auto& profile = *GetMainPlayer()->m_profile;
    // Emptied first, so that a shorter list leaves no heroes of the old one behind. The profile is
    // the signed-in player's, whichever object the method is called on.
    profile.heroIds = {};
    profile.heroes = {};
    for (size_t i = 0; i < message->heroIds().size(); ++i) {
        profile.heroIds[i] = message->heroIds()[i];
        profile.heroes[i] = message->heroes()[i];
    }
    profile.heroCount = message->heroIds().size();
    PlayerChooseHeroFrame::m_pThis->Close(true);
}

// ---- alliance

void PlayerBase::SetConsortiaMySelf(MSG_RESP_CONSORTIAMYSELF* message) {
    *m_alliance = *message;
    // The boss was copied with the message, but only this call works out when its phase ends. The
    // banner comes after it, since it is drawn from the stored record.
    SetConsortiaMySelfBoss(message->boss);
    UpdateConsortiaBuilding();
}

void PlayerBase::SetConsortiaMySelfBoss(const ConsortiaBossInfo& boss) {
    m_alliance->boss = boss;
    // The message gives the time left, which is turned into a moment: at server time 1000 with 300
    // left, the phase ends at 1300.
    m_allianceBossTime = ServerNow() + boss.phaseTime;
}

void PlayerBase::SetAllianceName(std::string_view name) { m_alliance->SetName(name); }

void PlayerBase::UpdateConsortiaBuilding() {
    constexpr u8 CanBeFought = 3;
    if (!m_allianceBuilding || !m_allianceBuilding->node || !m_allianceBuilding->info) return;
    const bool hasBanner = ShowAllianceBanner(m_allianceBuilding->node, *m_alliance, true);
    // Without a banner there is no boss to challenge, and state 0 makes the comparison below
    // false. For other players the call is made only in that case, so it can only switch the
    // challenge off.
    if (!hasBanner) m_alliance->boss.state = 0;
    if (m_kind == Player_User || !hasBanner)
        GetSelfScene()->UpdateChallengeConsoritaBoss(m_allianceBuilding, m_alliance->boss.state == CanBeFought);
}

// ---- nobility and game modes

void PlayerBase::SetNobilityGainAward(i8 state) {
    // Stored for every kind of player, but only the signed-in player's change concerns the
    // screens.
    m_nobilityAward = state;
    if (m_kind != Player_User) return;
    NC::Notify(TalentsChanged, 2);
    NC::Notify(NobilityChanged);
    NC::Notify(ProfileNewsChanged);
}

void PlayerBase::SetNobilityLvId(u8 id) {
    m_nobilityLevel = id;
    // Fills m_nobilityAdd first, because the loop hands the same values to each hero. This is done
    // for opponents too, whose heroes also get the bonus.
    StaticDB::GetNobilityLvAttrValue(m_nobilityAdd.data(), id, Nobility_Ordinary);
    for (auto [heroId, hero] : m_heroes) hero->SetNobilityAttr(m_nobilityAdd.data());
    if (m_kind == Player_User) NC::Notify(TalentsChanged, 1);
}

void PlayerBase::SetGVGNobilityLvId(u8 id) {
    m_guildWarNobilityLevel = id;
    if (m_kind != Player_User) return;
    if (auto* war = GVGMainFrame::m_pThis.Shown()) war->RefreshNobility();
    if (auto* ranks = GVGNobilityFrame::m_pThis.Shown()) ranks->UpdateNobility();
}

std::string PlayerBase::GetDefensiveBattleName(int battle) const {
    const auto* chapter = StaticDB::GetDefensiveBattleInfoByBattleID(battle);
    if (!chapter) return "";
    // Battles are counted from 1 within their chapter: if a chapter begins at id 101, battle 103
    // is its third.
    return FormatText(GetTextInfo(34174), {chapter->LevelName, battle - chapter->BeginID + 1});
}

// Asks about the signed-in player, not about this object. Power of exactly 1500 is enough, but an
// attempt must be left.
bool PlayerBase::CheckCanEnterDefenviseBattle() const {
    const PlayerBase* user = GetMainPlayer();
    return user->GetBattlePower() >= 1500 && Player_Defence::m_pThis->GetAttempts() > 0;
}

// Like the check above, with a higher limit: power 2000 opens the defensive battles but not these.
bool PlayerBase::CheckCanEnterHeroBattle() const {
    const PlayerBase* user = GetMainPlayer();
    return user->GetBattlePower() >= 3000 && Player_HeroTrial::m_pThis->GetAttempts() > 0;
}

// ---- the object being moved

void PlayerBase::PickUpGameObject(GameObject* object, bool flag) {
    // The object isn't owned, and null clears it. The flag may then keep any value, since
    // IsGroupPickedUp looks at the pointer first.
    m_pickedUp = object;
    m_pickedUpFlag = flag;
}
