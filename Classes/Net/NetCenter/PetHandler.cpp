/*
 * Sends the requests about eggs and pets and routes their answers. Arguments are narrowed to the
 * sizes of the record's fields, and the requests for help with an egg also carry a sequence number
 * at a byte offset given here. Answers on the nest, super pets, album and contract go to
 * Player_Pet; those on a pet's growth, its hero and the help with eggs go to Player. The pet list
 * 3405 is first sorted by its owner.
 */
#include "Classes/Net/NetCenter/PetHandler.h"

#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Net/NetCenter/ByOwner.h"

// ---- eggs

void RequestPetGashaponInfo() { sendQuestion<3400, 8>(); }
void RequestPetGashapon(u8 kind, u8 count) { send(MSG_REQUEST_PETGASHAPON{.kind = kind, .count = count}); }
void RequestPetEggHatchInfo() { sendQuestion<3413, 8>(answeredBy<3415>); }
void RequestPetEggHatch(u16 kind) { send(MSG_REQUEST_PETEGGHATCH{.kind = kind}); }
// Slot -1 becomes 65535 in the u16 field; that is how an egg outside the nest goes out.
void RequestPetOpenEgg(int slot, int kind, int way) {
    send(MSG_REQUEST_PETOPENEGG{.slot = u16(slot), .kind = u16(kind), .way = u8(way)});
}
void RequestPetEggUpGrade(int kind, int count, int withCredit) {
    send(MSG_REQUEST_PETEGGUPGRADE{.kind = u16(kind), .count = u16(count), .withCredit = u8(withCredit)});
}

// 16 is the offset of `sequence` in this record and has to change with it. In the next request it
// is 24, because `member` stands before it.
void RequestPetEggPublishSpeedHelp(u16 egg) {
    sendWithSequenceAt(16, MSG_REQUEST_PETEGGPUBLISHSPEEDHELP{.egg = u8(egg)});
}
void RequestPetEggSpeedHelp(i64 member, u16 egg) {
    sendWithSequenceAt(24, MSG_REQUEST_PETEGGSPEEDHELP{.member = member, .egg = u8(egg)}, answeredBy<3422>);
}
// The empty braces name no answer; they are there to reach the last argument, which makes this a
// question.
void RequestPetEggSpeedHelpInfo() { sendWithSequenceAt(16, MSG_REQUEST_PETEGGSPEEDHELPINFO{}, {}, Way::Question); }

// ---- pets

void RequestPetUpGrade(u16 pet, bool withCredit, u8 kind) {
    send(MSG_REQUEST_PETUPGRADE{.pet = pet, .withCredit = withCredit, .kind = kind}, answeredBy<3412>);
}
// The record has room for five heroes. A longer list sends nothing at all and the caller isn't
// told, so callers have to keep to the limit themselves.
void RequestPetSkillUpGrade(u16 pet, const std::vector<u32>& heroes) {
    constexpr size_t Most = 5;
    if (heroes.size() > Most) return;
    MSG_REQUEST_PETSKILLUPGRADE request{.pet = pet};
    request.heroes(heroes);
    send(request);
}
void RequestPetPossessionHero(u16 pet, u16 hero) { send(MSG_REQUEST_PETPOSSESSIONHERO{.pet = pet, .hero = u8(hero)}); }
void RequestSuperPetExchange(u16 pet, u16 crystal, u8 isGuide, u16 count) {
    send(MSG_REQUEST_SUPERPETEXCHANGE{.pet = pet, .crystal = crystal, .isGuide = isGuide, .count = u8(count)});
}
void RequestSuperPetRefreshAttr(u16 pet, const std::vector<int>& locked) {
    MSG_REQUEST_SUPERPETREFRESHATTR request{.pet = pet};
    request.locked(locked);
    send(request);
}
void RequestSuperPetRefreshByAds(u16 pet, const std::vector<int>& locked, i8 value) {
    MSG_REQUEST_SUPERPETREFRESHBYADS request{.pet = pet, .value = value};
    request.locked(locked);
    send(request);
}
// 3435 is the number of the answer, not of a request: album and contract go out as general
// operations, 28 and 42, and just their results have records here.
void RequestPetAlbum(int all) { sendOperation<3435>(28, 0, all); }
void RequestPetUpgradeContract() { sendOperation<3438>(42); }

// ---- answers

RESP(3401, PetGashaponAndEggInfo, Player_Pet);
RESP(3403, PetGashapon, Player_Pet);
RESP(3404, UpdatePetEggInfo, Player_Pet);
RESP(3408, PetOpenEgg, Player_Pet);
RESP(3415, PetEggHatchInfo, Player_Pet);
RESP(3431, SuperPetExchange, Player_Pet);
RESP(3433, SuperPetRefreshAttr, Player_Pet);
RESP_TO(3435, RespPetAlbum, Player_Pet, Server_ResPetAlbum);
RESP_TO(3437, RespPetEggUpGrade, Player_Pet, Server_ResPetEggTrain);
RESP(3438, PetUpgradeContract, Player_Pet);

HANDLER(3405, RespPetInfo, MSG_RESP_PETINFO) {
    PlayerBase* owner = GetMainPlayer();
    // The same record brings the pets of a visited player. Without this test they would be given
    // to the main player as his own.
    if (m->owner != GetUserId()) owner = GetChoosePlayer();
    owner->Server_RespPetInfo(m);
}
RESP(3406, UpdatePetInfo, Player);
RESP(3411, PetSkillUpGrade, Player);
RESP(3412, PetUpGrade, Player);
RESP(3417, PetPossessionHero, Player);
RESP(3429, PetSkillUpGradeByCard, Player);
RESP_TO(3419, RespPetEggPublishSpeedHelp, Player, Server_RespRespPetEggPublishSpeedHelp);
RESP_TO(3422, RespPetEggSelfSpeedHelp, Player, Server_RespPetEggSelfSpeedHelp);
RESP_TO(3423, RespPetEggSpeedHelp, Player, Server_RespPetEggSpeedHelp);
RESP_TO(3425, RespPetEggSpeedHelpInfo, Player, RespPetEggSpeedHelpInfo);
