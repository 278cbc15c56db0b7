#pragma once
#include "Classes/Net/NetCenter/ConsortiaRecord.h"

// ---- finding an alliance and joining it
void RequestRankConsortia(int page, int kind, const std::string& name);  // E_ConsortiaList
void RequestConsortiaRecommend(int page);
void RequestConsortiaGuildRecommend();
void RequestConsortiaInfo(int alliance);
void RequestConsortiaProclaim(int alliance);
void RequestJoinConsortia(int alliance, int mode);
void RequestConsortiaQuickJoin();
void RequestCreateConsortia(const std::string& name, const std::string& notice, int banner, u32 joinPower,
                            bool needAudit);

// ---- the player's own alliance
void RequestConsortiaMySelf();
void RequestConsortiaCheckIn();
void RequsetConsortiaLog(int page);
void RequestEditConsortia(u32 joinPower, int banner, const std::string& notice, bool needAudit);
void RequestEditConsortiaName(const std::string& name);
void RequestConsortiaPresent(int kind, int amount);  // kind 1: hero shards, 2: items
void RequestConsortiaRecruiMentInfo(int page);
void RequestConsortiaRecruiMentPublish(int cost, int joinPower);

// ---- the alliance's members
void RequestConsortiaMember(int alliance, int page, int mode, int purpose);
void RequestConsortiaAllMemberId(int alliance);
void RequestConsortiaDelMember(i64 member);  // the player's own id: he leaves the alliance
void RequestConsortiaGiven(i64 member);      // hands the leadership to this member
void RequestConsortiaSetJob(i64 member, E_ConsortiaPost post);
void RequestConsortiaVoteInfo(int page);
void RequestConsortiaVote(i64 member);
void RequestConsortiaInvitePlayer(i64 user);
void RequestConsortiaAuthUser(int page);
void RequestDealConsortiaAuthUser(i64 user, bool accept);  // 0: everybody who asked

// ---- what the alliance does together
void RequestConsortiaDoTask(int task, int value);  // value: what is handed in
void RequestConsortiaGetTaskReward();
void RequestConsortiaTaskRefresh();
enum E_TechRequest { Tech_BuyLevel = 0, Tech_Donate = 1, Tech_Publish = 2 };
void RequestConsortiaTechSkillUpgrade(E_TechRequest kind, int skill);
enum E_BargainRequest { Bargain_Haggle = 1, Bargain_Buy = 2, Bargain_Look = 3 };
void RequestConsortiaGuildBargain(E_BargainRequest kind);
void RequestDomainWelfareInfo();
void RequestDomainGainWelfare(u8 packet, u8 kind);  // kind 0: all chests; 1: a packet
void RequestDomainRedPacketInfo();
void RequestDomainRedPacketRecord(u8 packet);
void RequestDomainPersonalReward(u8 box);
void RequestDomainGuildSalaryInfo();
void RequestDomainGuildSalaryReward();
void RequestDomainChestRank(u8 page);

void RequestConsortiaBossInfo();
void RequestConsortiaBossReward();

union MSG_RESP_CONSORTIA_MEMBERUSERID {
    RECORD(1024, 2323);
    AT(4, i32 count);
    LIST(16, i64, 126, users, count);
};
