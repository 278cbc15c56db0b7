/*
 * Sends the requests about soul arms and hands the answers to Player_SoulArms. Simple requests are
 * built here from their arguments; for upgrades with items, advances and repeated skill draws, the
 * caller passes a record already filled. The full list is the exception among the answers, as it
 * may belong to another player.
 */
#include "Classes/Net/NetCenter/SoulArmsHandler.h"

#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Net/NetCenter/ByOwner.h"

void RequestSoulArmsInfo() { send<3750, 8>(); }
void RequestActivateSoulArms(u16 arms) { send(MSG_REQUEST_ACTIVATESOULARMS{.arms = arms}); }
void RequestEquipSoulArms(u16 mark, u16 arms) { send(MSG_REQUEST_EQUIPSOULARMS{.mark = mark, .arms = arms}); }

// Sends no items or points; the overload for automatic upgrades takes them in a record of the
// caller.
void RequestUpgradeSoulArms(int arms, u8 kind, u8 automatic, u8 level) {
    send(MSG_REQUEST_UPGRADE_SOULARMS{.arms = u16(arms), .kind = kind, .level = level, .automatic = automatic});
}
void RequestAutoUpgradeSoulArms(MSG_REQUEST_UPGRADE_SOULARMS& request) {
    // Changes the caller's own record, so the mark remains set if it is used again.
    request.automatic = 1;
    send(request);
}
void RequestAdvanceSoulArms(MSG_REQUEST_ADVANCE_SOULARMS& request) { send(request); }

void RequestSoulArmsRefreshAttribute(int arms, int kind, int count, const std::vector<int>& locked) {
    MSG_REQUEST_SOULARMSREFRESHATTRIBUTE request{.arms = u16(arms), .kind = u8(kind)};
    // The count is held between 0 and the size of the vector, since first() must not reach beyond
    // the span: a count of 5 with three entries takes 3, and -1 takes none.
    request.locked(std::span(locked).first(size_t(std::clamp<int>(count, 0, int(locked.size())))));
    send(request);
}
void RequestSoulArmsRefreshAttributeByItem(int arms, u16 item) {
    // The kind is fixed, as only this way of refreshing names an item.
    send(MSG_REQUEST_SOULARMSREFRESHATTRIBUTE{.arms = u16(arms), .item = item, .kind = SoulArmsRefresh_TopByItem});
}
void RequestSoularmsActiveTopAttribute(int arms) {
    // The answer is the one that an ordinary refresh gets.
    send(MSG_REQUEST_SOULARMSACTIVETOPATTRIBUTE{.arms = u16(arms)}, answeredBy<3762>);
}

void RequestSoulArmsResetSkill(int arms, int reset) {
    send(MSG_REQUEST_SOULARMSRESETSKILL{.arms = u16(arms), .reset = u8(reset)});
}
void RequestSoulArmsResetSkillSkip(MSG_REQUEST_SOULARMS_REFRESH_SKILL_SKIP* request) { send(*request); }

// The armoury marks soul arms that can be activated.
HANDLER(3751, RespSoulArmsInfo, MSG_RESP_SOULARMS_INFO) {
    // Lists of other owners go to the chosen player and end here, so they leave the user's own
    // marks alone.
    if (m->owner != GetUserId()) return GetChoosePlayer()->Server_RespSoulArmsInfo(m);
    GetMainPlayer()->Server_RespSoulArmsInfo(m);
    // Comes after the list is stored, so that the marks are renewed with the new soul arms in
    // place.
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
