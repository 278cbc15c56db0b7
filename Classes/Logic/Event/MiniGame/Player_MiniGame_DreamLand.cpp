/*
 * Keeps the board, plays and currency of the DreamLand event and answers questions about its grid.
 * The info message replaces m_dreamLand only when its state is zero, then registers the activity
 * and tells the screens which change was made. Rewards come in a separate message, whose mode
 * decides between an item popup, a short text and the general reward popup.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/PlayerResources.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Event/DreamLand/DreamLandIdentifyFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"

// The functions capture nothing and read the player's data when called, so the amounts needn't be
// copied here after each message.
static const PlayerResources s_resources({
    {.type = 224, .held = [] { return i64(Player_MiniGame::m_pThis->GetGameTimes(Activity_DreamLand)); }},
    {.type = 225, .reward = 60, .held = [] { return i64(Player_MiniGame::m_pThis->GetDreamLandInfo().currency); }},
});

// Cells lie row after row in one array, so row 2, column 1 is at 2 * DreamLandColumns + 1.
// Positions outside the board give 0.
int Player_MiniGame::GetDreamLandGridData(int row, int column) const {
    if (row < 0 || row >= DreamLandRows || column < 0 || column >= DreamLandColumns) return 0;
    return m_dreamLand.cells[row * DreamLandColumns + column].content;
}

// Cells belong together when their contents share the same tens: for a kind of 20, contents 20 to
// 29 would count. A square needs four such cells and a wide one six.
bool Player_MiniGame::IsDreamLandGridRewardGetAll(int kind) const {
    const int tens = kind == Dream_Square || kind == Dream_Wide ? kind / 10 : 0;
    const i64 needed = kind == Dream_Square ? 4 : kind == Dream_Wide ? 6 : 1;
    return std::ranges::count_if(m_dreamLand.cells,
                                 [=](const DreamLandCell& cell) { return cell.content / 10 == tens; }) >= needed;
}

void Player_MiniGame::Server_RespMiniGameDreamLandInfo(MSG_RESP_AC_DREAMLAND_INFO* message) {
    enum { Hub = 181 };
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(message->state, Hub, message->isSeen,
                                                              u32(message->seconds));
    // Each nonzero state leaves the stored board untouched.
    if (message->state) {
        ToastFor(message->state, {{2, Phrase::HasEnded}, {14, Phrase::NoRoom}, {16, 195357}, {17, 195353}});
        return NC::Notify(DreamLandChanged, 0);  // screens that wait for an answer need to hear of it
    }
    if (message->change == Dream_Exchange) ShowMsg(Phrase::Bought);
    m_dreamLand = *message;
    Register(Activity_DreamLand, m_dreamLand.seconds,
             {.flags = &m_dreamLand.flags,
              .times = &m_dreamLand.plays,
              .gifts = Gifts(m_dreamLand.gifts, m_dreamLand.giftCount)});
    // Zero is kept as zero; any other wait becomes a point in server time.
    if (m_dreamLand.nextPlay) m_dreamLand.nextPlay += u32(ServerNow()) + 1;
    // Opening the hub doesn't end the handling here; the notification below still follows.
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(Hub)) ActivityExMiniGameSubFrame::OpenActivityMainFrame(Hub);
    NC::Notify(DreamLandChanged, m_dreamLand.change);
    if (m_dreamLand.change == Dream_Exchange) EventShopFrame::m_pThis->Refresh();
}

void Player_MiniGame::Server_RespMiniGameDreamLandRewardInfo(MSG_RESP_DREAMLAND_REWARD_INFO* message) {
    enum { Identified = 5, Claimed, Gift = 8 };
    enum { Shop = 3 };
    constexpr u16 Plays = 59;
    std::vector<TypeResInfoBig> rewards;
    for (const TypeResInfoBig reward : message->rewards())
        if (reward.amount >= 1) rewards.push_back(reward);
    // Tells whether anything besides plays was won. A gift made up only of kind 59 gets the short
    // text without an item popup.
    const bool hasMore = std::ranges::any_of(rewards, [](const auto& reward) { return reward.kind != Plays; });
    if (message->mode == Identified)
        if (auto* screen = DreamLandIdentifyFrame::m_pThis.Shown()) screen->Close(false);
    if (message->mode == Identified || (message->mode == Gift && hasMore))
        ItemInfoPopFrame::m_pThis->Show(rewards, ItemInfoPop_Rewards, Shop);
    if (message->mode == Claimed) return ShowMsg(Phrase::IsYours);
    if (message->mode == Gift) return ShowMsg(Phrase::Exchanged);
    // Identified rewards are left out because the item popup above has already shown them.
    if (message->mode != Identified && !rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
}
