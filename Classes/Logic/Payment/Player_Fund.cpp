/*
 * Keeps the player's funds in a list of this source file, which a full answer replaces and a sync
 * changes in place; both then send OffersChanged. Each fund counts its claimed stages twice, once
 * for all players and once for buyers, and the queries compare these counts with the stages in the
 * static table or with those reached.
 */
#include "Classes/Logic/Payment/Player_Fund.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Fund.h"
#include "Classes/Logic/Game/CmdMgr.h"
#include "Classes/Logic/Payment/OfferEvents.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/FundHandler.h"
#include "Classes/UI/Payment/GiftFundPage.h"

// Instantiated here, so a data member added to Player_Fund fails the static_assert of my() in this
// file.
template Player_Fund* my();

static std::vector<Fund> s_funds;

// The paid stages count even before the fund is bought: with 10 stages, claimed 10 and claimedPaid
// 0, the fund stays in the list.
static bool hasMore(const Fund& fund) {
    const int stages = StaticDB::GetFundeRewardSize(fund.id);
    return fund.claimed < stages || fund.claimedPaid < stages;
}

std::optional<Fund> Player_Fund::GetSingleFundData(int id) {
    for (const Fund& fund : s_funds)
        if (fund.id == id) return fund;
    return std::nullopt;
}

std::vector<int> Player_Fund::GetFundTopList() {
    std::vector<int> ids;
    for (const Fund& fund : s_funds)
        if (hasMore(fund)) ids.push_back(fund.id);
    return ids;
}

bool Player_Fund::HasFund(int id) { return std::ranges::count(GetFundTopList(), id); }
bool Player_Fund::IsShowFundType() { return std::ranges::any_of(s_funds, hasMore); }
bool Player_Fund::IsShowFundRed() {
    return std::ranges::any_of(s_funds, [](const Fund& fund) {
        return fund.claimed < fund.reached || (fund.isBought && fund.claimedPaid < fund.reached);
    });
}
void Player_Fund::ClearFunds() { s_funds.clear(); }

void Player_Fund::Server_RespFundInfo(const MSG_RESP_FUND_INFO* message) {
    s_funds.clear();
    for (const Fund fund : message->funds()) s_funds.push_back(fund);
    NC::Notify(OffersChanged);
}

// A fund that isn't in the list yet is ignored; only the full answer adds funds.
void Player_Fund::Server_RespFundSync(const MSG_RESP_FUND_SYNC* message) {
    const Fund changed = message->fund;
    for (Fund& fund : s_funds)
        if (fund.id == changed.id) fund = changed;
    GiftFundPage::m_pThis->RefrshReward();
    NC::Notify(OffersChanged);
}

// Only tells the result. The claimed counts change with a sync or a full answer.
void Player_Fund::Server_RespFundReward(const MSG_RESP_FUND_REWARD* message) {
    enum { Given, TooEarly = 2, NoRoom = 5 };
    ToastFor(message->result, {{Given, message->isPurchase ? Phrase::Exchanged : Phrase::IsYours},
                               {TooEarly, Phrase::NothingToClaim},
                               {NoRoom, Phrase::MailboxFull}});
}
