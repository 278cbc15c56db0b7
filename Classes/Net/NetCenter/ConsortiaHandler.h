/*
 * Declares the calls that ask the server about alliances, and lays out the bytes that such
 * questions carry. The calls return nothing: what comes of them arrives later as a separate
 * record, often under the id one above the question's, as 2241 is answered by 2242. In each union,
 * `RECORD` gives the size and the message id, while `AT` and `TEXT` place fields at fixed byte
 * offsets. All parts of a union share the same bytes, so offsets, field widths and fillers must
 * stay exactly as the server expects them.
 */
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

// The ids start at byte 16 and take 8 bytes each, so 126 of them fill the record exactly: 16 + 126
// * 8 = 1024.
union MSG_RESP_CONSORTIA_MEMBERUSERID {
    RECORD(1024, 2323);
    AT(4, i32 count);
    LIST(16, i64, 126, users, count);
};

union MSG_REQUEST_RANKCONSORTIA {
    RECORD(56, 2241);
    AT(16, i32 kind, page);
    TEXT(24, 32, name);
};

union MSG_REQUEST_CONSORTIARECOMMEND {
    RECORD(24, 2377);
    AT(8, u64 me; i32 page);
};

union MSG_REQUEST_CONSORTIAINFO {
    RECORD(24, 2374);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_CONSORTIAPROCLAIM {
    RECORD(20, 2202);
    AT(16, i32 alliance);
};

// The filler keeps `mode` at byte 24: `alliance` takes bytes 16 to 19 and the filler 20 to 23.
union MSG_REQUEST_JOINCONSORTIA {
    RECORD(32, 2228);
    AT(16, i32 alliance; u8 filler20[4], mode);
};

// The numbers follow the two texts: `name` covers bytes 16 to 47 and `notice` 48 to 303, so
// `joinPower` starts at 304 and `needAudit` is the last byte, 309.
union MSG_REQUEST_CREATECONSORTIA {
    RECORD(310, 2204);
    AT(304, u32 joinPower; u8 banner, needAudit);
    TEXT(16, 32, name);
    TEXT(48, 256, notice);
};

// `filler21` reserves the bytes that `notice` lies over, 21 to 276, which puts `needAudit` at 277.
// A change to the notice's length must change both.
union MSG_REQUEST_EDITCONSORTIA {
    RECORD(278, 2210);
    AT(16, u32 joinPower; u8 banner, filler21[256], needAudit);
    TEXT(21, 256, notice);
};

union MSG_REQUEST_EDITCONSORTIANAME {
    RECORD(48, 2307);
    TEXT(16, 32, name);
};

union MSG_REQUEST_CONSORTIAPRESENT {
    RECORD(24, 2212);
    AT(16, i32 kind, amount);
};

union MSG_REQUEST_CONSORTIARECRUIMENTINFO {
    RECORD(32, 2372);
    AT(8, u64 me; i32 alliance, page);
};

// `filler20` moves `cost` to byte 24; without it the two amounts would be read four bytes too
// early.
union MSG_REQUEST_CONSORTIARECRUIMENTPUBLISH {
    RECORD(40, 2370);
    AT(8, u64 me; i32 alliance; u8 filler20[4]; i32 cost, joinPower);
};

// `page` comes before `alliance` here, the reverse of the order in which `RequestConsortiaMember`
// takes them. The answer, 2209, has a `purpose` field too.
union MSG_REQUEST_CONSORTIAMEMBER {
    RECORD(28, 2208);
    AT(16, i32 page, alliance; u16 mode, purpose);
};

// The alliance's id is 8 bytes wide here and starts at byte 8, where the other requests have 4
// bytes for it.
union MSG_REQUEST_CONSORTIAALLMEMBERID {
    RECORD(16, 2322);
    AT(8, i64 alliance);
};

union MSG_REQUEST_CONSORTIADELMEMBER {
    RECORD(24, 2214);
    AT(16, i64 member);
};

union MSG_REQUEST_CONSORTIAGIVEN {
    RECORD(24, 2221);
    AT(16, i64 member);
};

union MSG_REQUEST_CONSORTIASETJOB {
    RECORD(26, 2219);
    AT(16, i64 member; E_ConsortiaPost post; u8 isMember);
};

union MSG_REQUEST_CONSORTIAVOTEINFO {
    RECORD(20, 2275);
    AT(16, i32 page);
};

union MSG_REQUEST_CONSORTIAVOTE {
    RECORD(24, 2277);
    AT(16, i64 member);
};

// The invited player comes first and the sender second, while the other records with `me` begin
// with it.
union MSG_REQUEST_CONSORTIAINVITEPLAYER {
    RECORD(24, 2254);
    AT(8, i64 user; u64 me);
};

union MSG_REQUEST_CONSORTIAAUTHUSER {
    RECORD(20, 2290);
    AT(16, i32 page);
};

union MSG_REQUEST_DEALCONSORTIAAUTHUSER {
    RECORD(28, 2292);
    AT(16, i64 user; u32 accept);
};

union MSG_REQUEST_DOMAINWELFAREINFO {
    RECORD(32, 3516);
    AT(8, u64 me; i32 alliance);
};

// `packet` has 16 bits in the record, but `RequestDomainGainWelfare` takes a `u8`, so it can pass
// ids up to 255.
union MSG_REQUEST_DOMAINGAINWELFARE {
    RECORD(24, 3520);
    AT(8, u64 me; i32 alliance; u16 packet; u8 kind);
};

union MSG_REQUEST_DOMAINREDPACKETINFO {
    RECORD(24, 3517);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_DOMAINREDPACKETRECORD {
    RECORD(24, 3522);
    AT(8, u64 me; i32 alliance; u16 packet);
};

union MSG_REQUEST_DOMAINGUILDSALARYINFO {
    RECORD(20, 2351);
    AT(8, u64 me; i32 alliance);
};

union MSG_REQUEST_DOMAINGUILDSALARYREWARD {
    RECORD(20, 2353);
    AT(8, u64 me; i32 alliance);
};

// `page` stands before `alliance`, unlike in MSG_REQUEST_CONSORTIARECRUIMENTINFO; both are `i32`,
// so the compiler would not notice a swap.
union MSG_REQUEST_DOMAINCHESTRANK {
    RECORD(24, 3524);
    AT(8, u64 me; i32 page, alliance);
};
