/*
 * Keeps what the player can claim from the alliance: chests, daily boxes and the salary, together
 * with a flag for members who wait for help. Server answers change these values and the sign over
 * the alliance's hall is refreshed, and then the welfare screen is told if it is shown. Waiting
 * times are stored as the server time at which they end, so nothing has to count them down.
 * Leaving the alliance resets everything.
 */
#include "Classes/Logic/Alliance/Player_Welfare.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/ConsortiaNews.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/Net/Message.h"
#include "Classes/UI/Alliance/AllianceWelfareFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

RESP(3518, DomainGuildChest, Player_Welfare);
HANDLER(3519, RespDomainRedPacket) {}
RESP(3521, DomainGainWelfare, Player_Welfare);
RESP(3527, DomainBroadcast, Player_Welfare);
RESP(3529, WorldServerDomainInfo, Player_Welfare);
RESP(3565, DomainPersonalReward, Player_Welfare);
RESP(2352, DomainGuildSalaryInfo, Player_Welfare);
RESP(2354, DomainGuildSalaryReward, Player_Welfare);

static const AtLogin s_clear([] { Player_Welfare::m_pThis->SetHelpAsked(false); });
// An empty set of boxes holds until the server tells the new day's.
static const EachDay s_newBoxes([] { Player_Welfare::m_pThis->SetDailyActivityReward({}); });

static AllianceWelfareFrame* screen() { return AllianceWelfareFrame::m_pThis.Shown(); }

// Reads the state as it is now, so the flags must be set before the call. Without a hall or
// outside the city there is nothing to mark.
void Player_Welfare::_showAtHall() {
    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    if (Building* hall = GetMainPlayer()->GetBuildingByBaseId(Base_AllianceHall); hall && city)
        city->SetBuildingGainres(hall);
}

void Player_Welfare::SetHasChests(bool has) {
    m_hasChests = has;
    _showAtHall();
}

void Player_Welfare::SetDailyActivityReward(const WelfareBoxes& boxes) {
    m_boxes = boxes;
    _showAtHall();
}

void Player_Welfare::SetHelpAsked(bool asked) {
    m_isHelpAsked = asked;
    _showAtHall();
}

// At server time 1000, a wait of 60 is stored as 1060. GetChestWait works out the rest whenever it
// is asked.
void Player_Welfare::SetChestWait(u32 seconds) { m_nextChest = ServerNow() + seconds; }

u32 Player_Welfare::GetSalaryLock() const {
    constexpr int Hour = 3600;
    // Ten minutes after midnight, 600, the lock has 3000 seconds left, and from 3600 on it is 0.
    // The maximum is taken while the value is still signed, as a negative one would become a huge
    // wait.
    return u32(std::max(Hour - ServerTimeOfDay(), 0));
}

u16 Player_Welfare::GetSalaryResource(u8 kind) {
    constexpr std::array<u16, 6> Resources{0, 6, 9, 4, 3, 56};
    // The kind is the index: 1 gives resource 6 and 5 gives 56. Kinds from 6 on and kind 0 give 0.
    return kind < Resources.size() ? Resources[kind] : 0;
}

bool Player_Welfare::HasRoomForSalary() const {
    constexpr int Unlimited = 4;  // salaries of kinds from this one on have no limit
    // Kind 3 is still checked against the store of resource 4, with the whole amount counted in.
    // Kinds 4 and 5 pass at once.
    return m_salary.kind >= Unlimited || !IsPlayerResFull(GetSalaryResource(m_salary.kind), m_salary.amount);
}

// A player who leaves the alliance loses its chests and salary.
static const OnConsortiaNews s_out({News_Out}, [](const auto&) {
    *Player_Welfare::m_pThis.get() = {};
    // The flag is already false after the reset. The call is made for the hall, whose sign has to
    // go.
    Player_Welfare::m_pThis->SetHasChests(false);
    if (auto* welfare = screen()) welfare->Close(false);
    // The screen can exist without being shown, and it would otherwise keep the chests of the old
    // alliance for its next opening.
    if (auto* welfare = AllianceWelfareFrame::m_pThis.existing()) welfare->ForgetChests();
});

// ---- chests

void Player_Welfare::Server_RespDomainGuildChest(MSG_RESP_DOMAIN_GUILDCHEST* message) {
    SetChestWait(message->wait);
    SetHasChests(message->count > 0);
    if (auto* welfare = screen()) welfare->RespDomainGuildChest(message);
}

void Player_Welfare::Server_RespDomainGainWelfare(MSG_RESP_DOMAIN_GAINWELFARE* message) {
    constexpr int FromPacket = 115037;
    // A packet names its amount in the text. Every other answer, and a refused packet too, gets
    // the toast for its result.
    if (message->result == 0 && message->isPacket)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(FromPacket), {message->amount}));
    else
        ToastFor(message->result, {{0, 34822}, {1, 115040}, {2, 34822}, {3, Phrase::BagFull}, {4, 115054}});
    // A claimed packet leaves the chests as they were. Only a successful claim of another kind
    // takes their mark away.
    if (message->result == 0 && !message->isPacket) SetHasChests(false);
    if (auto* welfare = screen()) welfare->RespDomainGainWelfare();
}

void Player_Welfare::Server_RespDomainBroadcast(MSG_RESP_DOMAIN_BROADCAST* message) {
    SetHasChests(true);
    if (auto* welfare = screen()) welfare->RespDomainBroadcast(message);
}

void Player_Welfare::Server_RespWorldServerDomainInfo(MSG_RESP_WORLDSERVER_DOMAININFO* message) {
    SetHasChests(message->hasChests == 1);
    SetDailyActivityReward(message->boxes);
}

void Player_Welfare::Server_RespDomainPersonalReward(MSG_RESP_DOMAIN_CHEST_REWARD* message) {
    ToastFor(message->result, {{1, 115014}, {2, 34822}, {3, Phrase::BagFull}});
    // On a refusal the boxes keep their state, so they can be claimed again.
    if (message->result) return;
    const TypeResInfoBig reward = message->reward;
    GainRewardPopFrame::m_pThis->Show(std::vector{reward});
    SetDailyActivityReward(message->boxes);
    if (auto* welfare = screen()) welfare->RespDomainPersonalReward();
}

// ---- salaries

void Player_Welfare::Server_RespDomainGuildSalaryInfo(MSG_RESP_GUILD_SALARY_INFO* message) {
    m_salary = *message;
    // A salary of 0 is kept for display but doesn't count as something to claim.
    m_hasSalary = message->amount != 0;
    // The wait means something only for an active salary. Otherwise the end time that was stored
    // earlier stays.
    if (message->isActive) m_nextSalary = ServerNow() + message->wait;
    _showAtHall();
    if (auto* welfare = screen()) welfare->RespDomainGuildSalaryInfo();
}

void Player_Welfare::Server_RespDomainGuildSalaryReward(MSG_RESP_GUILD_SALARY_REWARD* message) {
    if (message->result == 0) {
        // Only the flag falls. The record stays, so GetSalary still tells what the salary was.
        m_hasSalary = false;
        _showAtHall();
    }
    if (auto* welfare = screen()) welfare->RespGuildSalaryReward(message->result == 0);
}
