/*
 * Builds the requests about alliances, from finding or founding one to its members, tasks, domain
 * and boss, and stores the player's own alliance record when it arrives. Requests that must name
 * the player's alliance take its id from the main player through myAlliance, so they depend on
 * that record being there. Texts pass through fit before they enter a message. Where different
 * messages can answer a request, their ids are listed with it.
 */
#include "Classes/Net/NetCenter/ConsortiaHandler.h"

#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/RankHandler.h"

// Looked up anew for each request instead of being kept, so that a change of alliance takes effect
// at once.
static i32 myAlliance() { return GetMainPlayer()->GetConsortiaMySelf()->consortiaId; }

// Cuts a text to its room in the message, but never within a character.
static std::string fit(std::string text, size_t room) {
    // One byte stays free for the closing zero: with a room of 32, a name of 40 bytes is cut to
    // 31, or fewer if the cut falls within a character. The room must be at least 1, because 0 - 1
    // wraps around to a huge size and nothing would be cut.
    text.resize(std::min(text.size(), room - 1));
    CutInvalidUTF8Tail(text);
    return text;
}

void RequestRankConsortia(int page, int kind, const std::string& name) {
    MSG_REQUEST_RANKCONSORTIA request{.kind = kind, .page = page};
    request.name(fit(name, 32));
    sendQuestion(request);
}
void RequestConsortiaRecommend(int page) { sendQuestion(MSG_REQUEST_CONSORTIARECOMMEND{.page = page}); }
void RequestConsortiaGuildRecommend() { sendOperationQuestion<2382>(22); }
void RequestConsortiaInfo(int alliance) {
    sendQuestion(MSG_REQUEST_CONSORTIAINFO{.alliance = alliance}, answeredBy<2375, 2229>);
}
void RequestConsortiaProclaim(int alliance) { send(MSG_REQUEST_CONSORTIAPROCLAIM{.alliance = alliance}); }
void RequestJoinConsortia(int alliance, int mode) {
    send(MSG_REQUEST_JOINCONSORTIA{.alliance = alliance, .mode = u8(mode)}, answeredBy<2229, 2205>);
}
void RequestConsortiaQuickJoin() { send(Mine<2379, 20>{}); }
void RequestCreateConsortia(const std::string& name, const std::string& notice, int banner, u32 joinPower,
                            bool needAudit) {
    MSG_REQUEST_CREATECONSORTIA request{.joinPower = joinPower, .banner = u8(banner), .needAudit = needAudit};
    request.name(fit(name, 32));
    request.notice(fit(notice, 256));
    send(request, answeredBy<2205, 2229>);
}

void RequestConsortiaMySelf() { sendQuestion(Mine<2206, 16>{}); }
void RequestConsortiaCheckIn() { send(Mine<2309, 16>{}); }
void RequsetConsortiaLog(int page) {
    // The log has no request of its own: it is asked for as type 24 of the ranking request.
    constexpr int Log = 24;
    sendQuestion(MSG_REQUEST_PLAYERRANK{.type = Log, .page = page}, freely<1011>);
}
// Carries no name, since a new name goes out separately through RequestEditConsortiaName.
void RequestEditConsortia(u32 joinPower, int banner, const std::string& notice, bool needAudit) {
    MSG_REQUEST_EDITCONSORTIA request{.joinPower = joinPower, .banner = u8(banner), .needAudit = needAudit};
    request.notice(fit(notice, 256));
    send(request);
}
void RequestEditConsortiaName(const std::string& name) {
    MSG_REQUEST_EDITCONSORTIANAME request{};
    request.name(fit(name, 32));
    send(request, answeredBy<2308, 2211>);
}
void RequestConsortiaPresent(int kind, int amount) {
    send(MSG_REQUEST_CONSORTIAPRESENT{.kind = kind, .amount = amount}, answeredBy<2213, 2257>);
}
void RequestConsortiaRecruiMentInfo(int page) {
    sendQuestion(MSG_REQUEST_CONSORTIARECRUIMENTINFO{.alliance = myAlliance(), .page = page});
}
void RequestConsortiaRecruiMentPublish(int cost, int joinPower) {
    send(MSG_REQUEST_CONSORTIARECRUIMENTPUBLISH{.alliance = myAlliance(), .cost = cost, .joinPower = joinPower},
         answeredBy<2371, 2211>);
}

// The caller names the alliance, so the list isn't bound to the player's own.
void RequestConsortiaMember(int alliance, int page, int mode, int purpose) {
    sendQuestion(
        MSG_REQUEST_CONSORTIAMEMBER{.page = page, .alliance = alliance, .mode = u16(mode), .purpose = u16(purpose)});
}
void RequestConsortiaAllMemberId(int alliance) { sendQuestion(MSG_REQUEST_CONSORTIAALLMEMBERID{.alliance = alliance}); }
void RequestConsortiaDelMember(i64 member) { send(MSG_REQUEST_CONSORTIADELMEMBER{.member = member}); }
void RequestConsortiaGiven(i64 member) { send(MSG_REQUEST_CONSORTIAGIVEN{.member = member}, answeredBy<2215, 2257>); }
void RequestConsortiaSetJob(i64 member, E_ConsortiaPost post) {
    // The post goes out twice: as itself, and as a flag that is set only for a plain member. Both
    // come from the same argument, so they can't disagree.
    send(MSG_REQUEST_CONSORTIASETJOB{.member = member, .post = post, .isMember = post == Post_Member},
         answeredBy<2220, 2215>);
}
void RequestConsortiaVoteInfo(int page) { sendQuestion(MSG_REQUEST_CONSORTIAVOTEINFO{.page = page}); }
void RequestConsortiaVote(i64 member) { send(MSG_REQUEST_CONSORTIAVOTE{.member = member}); }
void RequestConsortiaInvitePlayer(i64 user) { send(MSG_REQUEST_CONSORTIAINVITEPLAYER{.user = user}); }
void RequestConsortiaAuthUser(int page) { sendQuestion(MSG_REQUEST_CONSORTIAAUTHUSER{.page = page}); }
// Accepting and refusing an applicant are the same message and differ only in the flag.
void RequestDealConsortiaAuthUser(i64 user, bool accept) {
    send(MSG_REQUEST_DEALCONSORTIAAUTHUSER{.user = user, .accept = accept}, answeredBy<2293, 2211>);
}

// In sendOperation, the template argument is the id of the awaited answer, the first argument is
// the number of the operation, and the rest are its values.
void RequestConsortiaDoTask(int task, int value) { sendOperation<2385>(25, task, value); }
void RequestConsortiaGetTaskReward() { sendOperation<2386>(26); }
void RequestConsortiaTaskRefresh() { sendOperation<2387>(27); }
void RequestConsortiaTechSkillUpgrade(E_TechRequest kind, int skill) { sendOperation<2383>(24, kind, skill); }
// One operation serves the different kinds of bargain request, so three possible answers are
// listed.
void RequestConsortiaGuildBargain(E_BargainRequest kind) { sendOperation<2355, 2356, 2357>(53, kind); }
void RequestDomainWelfareInfo() {
    sendQuestion(MSG_REQUEST_DOMAINWELFAREINFO{.alliance = myAlliance()}, answeredBy<3518>);
}
void RequestDomainGainWelfare(u8 packet, u8 kind) {
    send(MSG_REQUEST_DOMAINGAINWELFARE{.alliance = myAlliance(), .packet = packet, .kind = kind});
}
void RequestDomainRedPacketInfo() {
    sendQuestion(MSG_REQUEST_DOMAINREDPACKETINFO{.alliance = myAlliance()}, answeredBy<3519>);
}
void RequestDomainRedPacketRecord(u8 packet) {
    sendQuestion(MSG_REQUEST_DOMAINREDPACKETRECORD{.alliance = myAlliance(), .packet = packet});
}
// Goes out as an operation with only the box, whereas the domain requests around it name the
// alliance.
void RequestDomainPersonalReward(u8 box) { sendOperation<3565>(19, box); }
void RequestDomainGuildSalaryInfo() { sendQuestion(MSG_REQUEST_DOMAINGUILDSALARYINFO{.alliance = myAlliance()}); }
void RequestDomainGuildSalaryReward() { send(MSG_REQUEST_DOMAINGUILDSALARYREWARD{.alliance = myAlliance()}); }
void RequestDomainChestRank(u8 page) {
    sendQuestion(MSG_REQUEST_DOMAINCHESTRANK{.page = page, .alliance = myAlliance()});
}

// Neither boss request carries values: only the id and the length of the message are given.
void RequestConsortiaBossInfo() { sendQuestion<2313, 20>(); }
void RequestConsortiaBossReward() { send<2317, 20>(); }

// Bound to the message id and not to RequestConsortiaMySelf, so it stores the record whenever 2207
// arrives.
HANDLER(2207, RespConsortiaMyself, MSG_RESP_CONSORTIAMYSELF) { GetMainPlayer()->SetConsortiaMySelf(m); }
