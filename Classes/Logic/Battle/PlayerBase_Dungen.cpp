/*
 * Keeps a player's Campaign progress in maps that the server's answers fill and battle results
 * raise. The stars by stage are the base: they decide which stages are open, feed the sums and
 * trigger the tracking notices. m_passed counts the passed stages by chapter beside m_stars, so
 * whatever adds a stage has to change both. Server_RespPassDungens loads a whole list of stages,
 * while SetDungensStar adds a single result.
 */
#include "Classes/Logic/Battle/PlayerBase_Dungen.h"

#include "Classes/DBC/StaticDB_Dungen.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Campaign/DungenMainNewFrame.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "localdata/PushConfig.h"
#include "platform/Track.h"

// m_passed stays as it is here; _clearPassedDungens empties it. Loading the stages again needs
// both, or stages that are new to m_stars would be counted a second time.
void PlayerBase_Dungen::_initDungens() {
    m_stars.clear();
    m_chests.clear();
    m_dungeonAttempts = 0;
    m_dungeonRefreshTime = 0;
}

// ---- stages

u8 PlayerBase_Dungen::GetDungensStar(u16 id) const {
    const auto found = m_stars.find(id);
    // NeverPassed is 255, so compare with it before using the answer as a number of stars.
    return found == m_stars.end() ? NeverPassed : found->second;
}

int PlayerBase_Dungen::GetDungensStarSum() const {
    int sum = 0;
    for (auto [id, stars] : m_stars) sum += id ? stars : 0;
    return sum;
}

bool PlayerBase_Dungen::_has(const std::map<u16, u8>::value_type& need) const {
    const auto found = m_stars.find(need.first);
    return found != m_stars.end() && found->second >= need.second;
}

bool PlayerBase_Dungen::IsCanAtkDungens(u16 id) const {
    const T_DungenInfo* info = StaticDB::GetDungenInfo(id);
    const auto has = [this](const auto& need) { return _has(need); };
    // An empty LimitID opens the stage at once, since all_of is true for an empty list. An empty
    // LimitID1 opens nothing. Otherwise one fulfilled entry of LimitID1 is enough, even if LimitID
    // fails.
    return info && (std::ranges::all_of(info->LimitID, has) || std::ranges::any_of(info->LimitID1, has));
}

void PlayerBase_Dungen::SetDungensStar(u16 id, u8 stars) {
    const T_DungenInfo* info = id ? StaticDB::GetDungenInfo(id) : nullptr;
    if (!info) return;
    const int before = GetDungensStarSum();
    u8& kept = m_stars.try_emplace(id, 0).first->second;
    // A lost battle leaves an entry with 0 stars, so the first win after it still counts as a new
    // pass. Later wins find kept above 0 and are not counted again.
    if (!kept && stars) {
        ++m_passed[info->KindID];
        if (id == 5) NC::Notify(Track::FifthDungeonGoal);
        if (id == 3) NC::Notify(Track::ThirdDungeonWon);
    }
    kept = std::max(kept, stars);

    const int now = GetDungensStarSum();
    // True just for the result that crosses the mark: from 23 to 25 stars reaches 24, but from 25
    // to 27 does not. The sum before the change is therefore taken at the top.
    const auto reaches = [&](int sum) { return before < sum && now >= sum; };
    if (reaches(24))
        NC::Notify(Track::DungeonStars24);
    else if (reaches(60))
        NC::Notify(Track::DungeonStars60);
}

// ---- chapters

bool PlayerBase_Dungen::IsUnLockDungens(u16 group) const {
    const T_DungenGroup* info = StaticDB::GetDungenGroup(group);
    return info && !info->dungens.empty() && IsCanAtkDungens(info->dungens.front().ID);
}

int PlayerBase_Dungen::GetPassDungensNum(u16 group) const { return ValueOf(m_passed, group); }

int PlayerBase_Dungen::GetPassDungensNumAll(int difficulty) const {
    int sum = 0;
    for (auto [group, passed] : m_passed)
        if (const T_DungenGroup* info = StaticDB::GetDungenGroup(group); info && info->Group == difficulty)
            sum += passed;
    return sum;
}

void PlayerBase_Dungen::GetGroupDungensStar(u16 group, int& earned, int& possible) const {
    earned = possible = 0;
    for (auto [id, stars] : m_stars)
        if (const T_DungenInfo* info = StaticDB::GetDungenInfo(id); info && info->KindID == group) earned += stars;
    // Three stars for each stage, so 10 stages give 30. For an unknown group possible stays 0,
    // which a caller must not divide by.
    if (const T_DungenGroup* info = StaticDB::GetDungenGroup(group))
        possible = 3 * static_cast<int>(info->dungens.size());
}

int PlayerBase_Dungen::GetEctypeRewardIndex(u16 group) const {
    const auto found = m_chests.find(group);
    return found == m_chests.end() ? -1 : found->second;
}

// ---- attempts

int PlayerBase_Dungen::GetEctypeMaxNum() {
    const T_PetAddLvl* pets = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_DungenNum);
    return StaticDB::GetDungenNum() + (pets ? pets->Number2 : 0);
}

// ---- answers

void PlayerBase_Dungen::Server_RespPassDungens(MSG_RESP_PASSECTYPE* message) {
    if (message->kind != 0) return;
    for (auto [id, stars, filler] : message->dungens()) {
        const T_DungenInfo* info = StaticDB::GetDungenInfo(id);
        // The second value is true just for a new stage, so a repeated answer updates the stars
        // without counting the stage twice. Unlike SetDungensStar, this can also lower them.
        if (info && m_stars.insert_or_assign(id, stars).second) ++m_passed[info->KindID];
    }
}

void PlayerBase_Dungen::Server_RespAddEctypeNum(MSG_RESP_ADDECTYPENUM* message) {
    SetEctypeRefreshTime(message->seconds);
    SetEctypeNum(message->attempts);
    // Compares the number that was stored just above, so SetEctypeNum has to come first.
    if (GetEctypeNum() >= GetEctypeMaxNum()) PushMessage(Push_DungeonEntries, 39028, false);
    DungenMainNewFrame::m_pThis->Refresh(true);
}

void PlayerBase_Dungen::Server_RespEctypeSectionReward(MSG_RESP_ECTYPE_SECTION_REWARD* message) {
    // The answer replaces the whole list, so chapters that it doesn't name fall back to -1.
    m_chests.clear();
    for (auto [group, stage] : message->chests()) m_chests[group] = stage;
}

void PlayerBase_Dungen::Server_RespEctypeReward(MSG_RESP_ECTYPE_REWARD* message) {
    constexpr u8 LastStage = 2;
    if (message->result) return DungenMainNewFrame::m_pThis->Refresh(true);  // the chest vanished at the tap
    if (message->stage > LastStage) return;
    GetRewardFrame::m_pThis->GoShowEctypeReward(message);  // before the chest changes, because it compares both
    m_chests[message->group] = message->stage;
}
