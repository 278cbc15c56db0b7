#include "Classes/Net/NetCenter/PetHandler.h"

#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Net/NetCenter/ByOwner.h"

// ---- eggs

void RequestPetGashaponInfo() { sendQuestion<3400, 8>(); }
void RequestPetGashapon(u8 kind, u8 count) { send<3402, 10>(put<8, u8>(kind), put<9, u8>(count)); }
void RequestPetEggHatchInfo() { sendQuestion<3413, 8>(answeredBy<3415>); }
void RequestPetEggHatch(u16 kind) { send<3414, 10>(put<8, u16>(kind)); }
void RequestPetOpenEgg(int slot, int kind, int way) {
    send<3407, 13>(put<8, u16>(slot), put<10, u16>(kind), put<12, u8>(way));
}
void RequestPetEggUpGrade(int kind, int count, int withCredit) {
    send<3436, 16>(put<8, u16>(kind), put<10, u16>(count), put<12, u8>(withCredit));
}
void RequestPetEggPublishSpeedHelp(u16 egg) { send<3418, 27, 16>(me(), put<26, u8>(egg)); }
void RequestPetEggSpeedHelp(i64 member, u16 egg) {
    send<3420, 30, 24>(me(), put<16, i64>(member), put<28, u8>(egg), answeredBy<3422>);
}
void RequestPetEggSpeedHelpInfo() { sendQuestion<3424, 20, 16>(me()); }

// ---- pets

void RequestPetUpGrade(u16 pet, bool withCredit, u8 kind) {
    send<3409, 12>(put<8, u16>(pet), put<10, u8>(withCredit), put<11, u8>(kind), answeredBy<3412>);
}
void RequestPetSkillUpGrade(u16 pet, const std::vector<u32>& heroes) {
    constexpr size_t Most = 5;
    if (heroes.size() <= Most) send<3410, 36>(put<8, u32>(pet), list<16, u32, Most>(heroes).counted<12, u32>());
}
void RequestPetPossessionHero(u16 pet, u16 hero) { send<3416, 13>(put<8, u32>(pet), put<12, u8>(hero)); }
void RequestSuperPetExchange(u16 pet, u16 crystal, u8 isGuide, u16 count) {
    send<3430, 14>(put<8, u16>(pet), put<10, u16>(crystal), put<12, u8>(isGuide), put<13, u8>(count));
}
void RequestSuperPetRefreshAttr(u16 pet, const std::vector<int>& locked) {
    send<3432, 15>(put<8, u16>(pet), list<11, u8, 4>(locked).counted<10, u8>());
}
void RequestSuperPetRefreshByAds(u16 pet, const std::vector<int>& locked, i8 value) {
    send<3434, 16>(put<8, u16>(pet), list<11, u8, 4>(locked).counted<10, u8>(), put<15, i8>(value));
}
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
