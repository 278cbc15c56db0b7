#include "Classes/Net/NetCenter/ConsortiaHandler.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Message.h"

static i32 myAlliance() { return GetMainPlayer()->GetConsortiaMySelf()->consortiaId; }

// Cuts a text to its room in the message, but never within a character.
static std::string fit(std::string text, size_t room) {
    text.resize(std::min(text.size(), room - 1));
    CutInvalidUTF8Tail(text);
    return text;
}

void RequestRankConsortia(int page, int kind, const std::string& name) {
    sendQuestion<2241, 56>(put<16, u32>(kind), put<20, u32>(page), text<24, 32>(fit(name, 32)));
}
void RequestConsortiaRecommend(int page) { sendQuestion<2377, 24>(me(), put<16, i32>(page)); }
void RequestConsortiaGuildRecommend() { sendOperationQuestion<2382>(22); }
void RequestConsortiaInfo(int alliance) {
    sendQuestion<2374, 24>(me(), put<16, i32>(alliance), answeredBy<2375, 2229>);
}
void RequestConsortiaProclaim(int alliance) { send<2202, 20>(put<16, u32>(alliance)); }
void RequestJoinConsortia(int alliance, int mode) {
    send<2228, 32>(put<16, u32>(alliance), put<24, u8>(mode), answeredBy<2229, 2205>);
}
void RequestConsortiaQuickJoin() { send<2379, 20>(me()); }
void RequestCreateConsortia(const std::string& name, const std::string& notice, int banner, u32 joinPower,
                            bool needAudit) {
    send<2204, 310>(text<16, 32>(fit(name, 32)), text<48, 256>(fit(notice, 256)), put<304, u32>(joinPower),
                    put<308, u8>(banner), put<309, u8>(needAudit), answeredBy<2205, 2229>);
}

void RequestConsortiaMySelf() { sendQuestion<2206, 16>(me()); }
void RequestConsortiaCheckIn() { send<2309, 16>(me()); }
void RequsetConsortiaLog(int page) {
    constexpr u32 Log = 24;
    sendQuestion<1010, 32>(me(), put<16, u32>(Log), put<20, u32>(page), freely<1011>);
}
void RequestEditConsortia(u32 joinPower, int banner, const std::string& notice, bool needAudit) {
    send<2210, 278>(put<16, u32>(joinPower), put<20, u8>(banner), text<21, 256>(fit(notice, 256)),
                    put<277, u8>(needAudit));
}
void RequestEditConsortiaName(const std::string& name) {
    send<2307, 48>(text<16, 32>(fit(name, 32)), answeredBy<2308, 2211>);
}
void RequestConsortiaPresent(int kind, int amount) {
    send<2212, 24>(put<16, u32>(kind), put<20, u32>(amount), answeredBy<2213, 2257>);
}
void RequestConsortiaRecruiMentInfo(int page) {
    sendQuestion<2372, 32>(me(), put<16, i32>(myAlliance()), put<20, i32>(page));
}
void RequestConsortiaRecruiMentPublish(int cost, int joinPower) {
    send<2370, 40>(me(), put<16, i32>(myAlliance()), put<24, i32>(cost), put<28, i32>(joinPower),
                   answeredBy<2371, 2211>);
}

void RequestConsortiaMember(int alliance, int page, int mode, int purpose) {
    sendQuestion<2208, 28>(put<16, u32>(page), put<20, u32>(alliance), put<24, u16>(mode), put<26, u16>(purpose));
}
void RequestConsortiaAllMemberId(int alliance) { sendQuestion<2322, 16>(put<8, i64>(alliance)); }
void RequestConsortiaDelMember(i64 member) { send<2214, 24>(put<16, i64>(member)); }
void RequestConsortiaGiven(i64 member) { send<2221, 24>(put<16, i64>(member), answeredBy<2215, 2257>); }
void RequestConsortiaSetJob(i64 member, E_ConsortiaPost post) {
    send<2219, 26>(put<16, i64>(member), put<24, u8>(post), put<25, u8>(post == Post_Member), answeredBy<2220, 2215>);
}
void RequestConsortiaVoteInfo(int page) { sendQuestion<2275, 20>(put<16, u32>(page)); }
void RequestConsortiaVote(i64 member) { send<2277, 24>(put<16, i64>(member)); }
void RequestConsortiaInvitePlayer(i64 user) { send<2254, 24>(put<8, i64>(user), me<16>()); }
void RequestConsortiaAuthUser(int page) { sendQuestion<2290, 20>(put<16, u32>(page)); }
void RequestDealConsortiaAuthUser(i64 user, bool accept) {
    send<2292, 28>(put<16, i64>(user), put<24, u32>(accept), answeredBy<2293, 2211>);
}

void RequestConsortiaDoTask(int task, int value) { sendOperation<2385>(25, task, value); }
void RequestConsortiaGetTaskReward() { sendOperation<2386>(26); }
void RequestConsortiaTaskRefresh() { sendOperation<2387>(27); }
void RequestConsortiaTechSkillUpgrade(E_TechRequest kind, int skill) { sendOperation<2383>(24, kind, skill); }
void RequestConsortiaGuildBargain(E_BargainRequest kind) { sendOperation<2355, 2356, 2357>(53, kind); }
void RequestDomainWelfareInfo() { sendQuestion<3516, 32>(me(), put<16, i32>(myAlliance()), answeredBy<3518>); }
void RequestDomainGainWelfare(u8 packet, u8 kind) {
    send<3520, 24>(me(), put<16, i32>(myAlliance()), put<20, u16>(packet), put<22, u8>(kind));
}
void RequestDomainRedPacketInfo() { sendQuestion<3517, 24>(me(), put<16, i32>(myAlliance()), answeredBy<3519>); }
void RequestDomainRedPacketRecord(u8 packet) {
    sendQuestion<3522, 24>(me(), put<16, i32>(myAlliance()), put<20, u16>(packet));
}
void RequestDomainPersonalReward(u8 box) { sendOperation<3565>(19, box); }
void RequestDomainGuildSalaryInfo() { sendQuestion<2351, 20>(me(), put<16, i32>(myAlliance())); }
void RequestDomainGuildSalaryReward() { send<2353, 20>(me(), put<16, i32>(myAlliance())); }
void RequestDomainChestRank(u8 page) { sendQuestion<3524, 24>(me(), put<16, i32>(page), put<20, i32>(myAlliance())); }

void RequestConsortiaBossInfo() { sendQuestion<2313, 20>(); }
void RequestConsortiaBossReward() { send<2317, 20>(); }

HANDLER(2207, RespConsortiaMyself, MSG_RESP_CONSORTIAMYSELF) { GetMainPlayer()->SetConsortiaMySelf(m); }
