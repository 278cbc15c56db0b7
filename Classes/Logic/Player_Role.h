/*
 * Holds one copy of the role data for the whole program and hands it out by reference, so whoever
 * writes through a getter changes what all other callers read. The records are static, so they
 * belong to no object and outlive any Player_Role. The setters below take new values as arguments
 * but leave these records alone: they only pass their own name to Unbuilt.
 */
#pragma once
#include "Classes/Net/NetCenter/RoleHandler.h"
#include "engine/Log.h"

// What the server told of the user's role at the login.
class Player_Role {
  public:
    // The login message itself is the store, so its layout on the wire is also the layout that
    // callers read. Take the result as a reference; a plain auto would copy the whole record, and
    // changes to the copy would be lost.
    static MSG_DBSERVER_ROLEINFO& GetRole() { return s_role; }
    static BanRecord& GetBanRecord() { return s_ban; }
    static PlayerBriefIntro& GetBriefIntro() { return s_intro; }

    // Operations of features that are still to come; each moves to its feature's class.
    void SetRacingNum(u32) { Unbuilt("Player::SetRacingNum"); }
    void SetHeroRecruitHonorNum(u32) { Unbuilt("Player::SetHeroRecruitHonorNum"); }
    void SetHeroRecruitFreeTime(u32) { Unbuilt("Player::SetHeroRecruitFreeTime"); }
    void SetHeroRefreshTalentFreeTime(i32) { Unbuilt("Player::SetHeroRefreshTalentFreeTime"); }
    void setHeroAdsDrawNum(int) { Unbuilt("Player::setHeroAdsDrawNum"); }
    void SetCashReward(u32, u32) { Unbuilt("Player::SetCashReward"); }
    void SetRegisterTime(u32) { Unbuilt("Player::SetRegisterTime"); }
    void SetConsortiaCheckIn(u8) { Unbuilt("Player::SetConsortiaCheckIn"); }
    void SetHeadInfo(u32) { Unbuilt("Player::SetHeadInfo"); }
    void SetFreeCredit(u32) { Unbuilt("Player::SetFreeCredit"); }
    void SetPayCredit(u32) { Unbuilt("Player::SetPayCredit"); }
    void SetDailyGiftSnatchNum(u32) { Unbuilt("Player::SetDailyGiftSnatchNum"); }
    void SetDailyActivityReward(const u8*) { Unbuilt("Player::SetDailyActivityReward"); }
    void UpdateAdsNum(int, int) { Unbuilt("Player::UpdateAdsNum"); }
    void SetBeastTrapNum(int) { Unbuilt("Player::SetBeastTrapNum"); }
    void SetPortalNum(int) { Unbuilt("Player::SetPortalNum"); }
    void SetMagicLiquidNum(int) { Unbuilt("Player::SetMagicLiquidNum"); }
    void SetAdGrassNum(int) { Unbuilt("Player::SetAdGrassNum"); }
    void SetPTDanScore(int) { Unbuilt("Player::SetPTDanScore"); }
    void SetPTHeroGripEndTime(int) { Unbuilt("Player::SetPTHeroGripEndTime"); }
    void SetTeamDungeonEnterNum(int, bool) { Unbuilt("Player::SetTeamDungeonEnterNum"); }
    // HeroInvade is nested in the role message, so a forward declaration of that message wouldn't
    // do here.
    void PushHeroInvade(const MSG_DBSERVER_ROLEINFO::HeroInvade&) { Unbuilt("Player::PushHeroInvade"); }
    void Server_RespDomainBufferInfo(MSG_RESP_DOMAIN_BUFFERINFO*) { Unbuilt("Player::Server_RespDomainBufferInfo"); }
    void Server_RespPresentationNotify(MSG_RESP_PRESENTATIONNOTIFY*) { Unbuilt("Player::Server_RespPresentationNotify"); }
    void InitChatList() { Unbuilt("Player::InitChatList"); }
    void SaveChatList() { Unbuilt("Player::SaveChatList"); }
    void CheckNotify() { Unbuilt("Player::CheckNotify"); }
    void ClearBattleObj() { Unbuilt("Player::ClearBattleObj"); }
    int GetTDInstance() { return Unbuilt("Player::GetTDInstance"); }  // of the new tower defence

  private:
    // Being static inline, the records are defined in this header and still exist once, however
    // many sources include it. They are there before any login, so a getter never has to report
    // that there is no record.
    static inline MSG_DBSERVER_ROLEINFO s_role{};
    static inline BanRecord s_ban{};
    static inline PlayerBriefIntro s_intro{};
};
