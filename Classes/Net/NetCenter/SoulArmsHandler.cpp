#include "Classes/Net/NetCenter/SoulArmsHandler.h"

#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Net/NetCenter/ByOwner.h"

void RequestSoulArmsInfo() { send<3750, 8>(); }
void RequestActivateSoulArms(u16 arms) { send<3753, 12>(put<8, u16>(arms)); }
void RequestEquipSoulArms(u16 mark, u16 arms) { send<3755, 12>(put<8, u16>(mark), put<10, u16>(arms)); }

void RequestUpgradeSoulArms(int arms, u8 kind, u8 automatic, u8 level) {
    send<3757, 420>(put<12, u16>(arms), put<14, u8>(kind), put<15, u8>(level), put<16, u8>(automatic));
}
void RequestAutoUpgradeSoulArms(MSG_REQUEST_UPGRADE_SOULARMS& request) {
    request.automatic = 1;
    send<3757>(request);
}
void RequestAdvanceSoulArms(MSG_REQUEST_ADVANCE_SOULARMS& request) { send<3759>(request); }

void RequestSoulArmsRefreshAttribute(int arms, int kind, int count, const std::vector<int>& locked) {
    const std::vector<int> sent(locked.begin(), locked.begin() + std::clamp<int>(count, 0, int(locked.size())));
    send<3761, 21>(put<8, u16>(arms), put<12, u8>(kind), list<14, u8, 7>(sent).counted<13, u8>());
}
void RequestSoulArmsRefreshAttributeByItem(int arms, u16 item) {
    send<3761, 21>(put<8, u16>(arms), put<10, u16>(item), put<12, u8>(SoulArmsRefresh_TopByItem));
}
void RequestSoularmsActiveTopAttribute(int arms) { send<3766, 10>(put<8, u16>(arms), answeredBy<3762>); }

void RequestSoulArmsResetSkill(int arms, int reset) { send<3763, 12>(put<8, u16>(arms), put<10, u8>(reset)); }
void RequestSoulArmsResetSkillSkip(MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP* request) { send<3767>(*request); }

// The armoury marks soul arms that can be activated.
HANDLER(3751, RespSoulArmsInfo, MSG_RESP_SOULARMS_INFO) {
    if (m->owner != GetUserId()) return GetChoosePlayer()->Server_RespSoulArmsInfo(m);
    GetMainPlayer()->Server_RespSoulArmsInfo(m);
    GetMainPlayer()->InitIsNoGetSoulArms();
}
RESP(3752, UpdateSoulArmsInfo, Player_SoulArms);
RESP(3754, ActivateSoulArms, Player_SoulArms);
RESP(3756, EquipSoulArms, Player_SoulArms);
RESP(3758, UpgradeSoulArms, Player_SoulArms);
RESP(3760, AdvanceSoulArms, Player_SoulArms);
RESP(3762, SoulArmsRefreshAttribute, Player_SoulArms);
RESP(3764, SoulArmsResetSkill, Player_SoulArms);
RESP(3765, UseItemSoulArms, Player_SoulArms);
RESP(3768, SoulArmsRefreshSkip, Player_SoulArms);
