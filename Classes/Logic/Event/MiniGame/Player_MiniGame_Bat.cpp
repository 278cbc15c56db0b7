/*
 * Takes in the server's answers for the mini game registered as Activity_Bat and keeps them in
 * m_bat and m_batCards. The info message replaces m_bat as a whole and registers addresses inside
 * it. Later operation answers therefore write into the same fields instead of building a new
 * record. Cards come in portions and are announced only when the last one is in. Screens hear of
 * changes through NC notifications, sent after the data is stored.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_QuickActivity.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/MiniGameHandler.h"
#include "Classes/UI/Event/MiniGame/ActivityExMiniGameSubFrame.h"

enum { Reward_Revival = 64, Reward_Shuffle, Reward_MoveOut };

static void keepItem(int rewardType, u32 amount) {
    my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(rewardType), int(amount));
}

void Player_MiniGame::Server_RespMiniGameBatInfo(MSG_RESP_AC_TAG_SHEEP_INFO* message) {
    enum { Running = 0, Over = 2, Rewards = 3 };
    m_bat = *message;
    // The hub screen is told before the state is tested, so it also learns of a game that has
    // ended.
    ActivityExMiniGameSubFrame::m_pThis->RespActivityBaseInfo(m_bat.state, m_bat.tabId, m_bat.isSeen,
                                                              u32(m_bat.seconds));
    if (Refuse(m_bat.state == Over, Phrase::HasEnded) || (m_bat.state != Running && m_bat.state != Rewards)) return;
    keepItem(Reward_Revival, m_bat.revivalNum);
    keepItem(Reward_Shuffle, m_bat.shuffleNum);
    keepItem(Reward_MoveOut, m_bat.moveOutNum);
    // Register receives addresses of fields in m_bat, so whoever reads through them sees the
    // values that later operation answers write there.
    Register(Activity_Bat, i64{m_bat.seconds} + 1,
             {.flags = &m_bat.flags,
              .times = &m_bat.playNum,
              .pass = &m_bat.pass,
              .gifts = Gifts(m_bat.gifts, m_bat.giftCount)});
    // The message gives a wait in seconds, which becomes a point in server time. A wait of 30 at
    // server time 1000 is stored as 1031.
    m_bat.nextPlayTime += u32(ServerNow()) + 1;
    if (my<Player_QuickActivity>()->CheckOpenQuickActivity(m_bat.tabId))
        return ActivityExMiniGameSubFrame::OpenActivityMainFrame(m_bat.tabId);
    NC::Notify(MiniGameChanged, Activity_Bat);
}

void Player_MiniGame::Server_RespMiniGameBatCards(MSG_RESP_AC_SHEEP_CARD_INFO* message) {
    // A first portion drops the cards of an earlier deal. The level is read from that portion
    // alone, and a message may be both first and last.
    if (message->isFirst == 1) {
        m_batCards.clear();
        m_batLevel = message->level;
    }
    for (const MsgSheepCardInfo card : message->cards()) m_batCards.push_back(card);
    if (message->isLast == 1) NC::Notify(BatCardsArrived, Activity_Bat);
}

void Player_MiniGame::Server_RespMiniGameBatOperate(MSG_RESP_AC_SHEEP_OPERATE* message) {
    // These two operations leave m_bat as it is even when they succeed; only the notification at
    // the end goes out for them.
    const bool bringsNewCards = message->operation == Bat_Revive || message->operation == Bat_Start;
    if (!message->result && !bringsNewCards) {
        // Snapshot of the eight numbers whose change is worth a MiniGameChanged. A new score,
        // story or waiting time alone doesn't send it.
        const auto shown = [this] {
            return std::array<u32, 8>{m_bat.revivalNum,  m_bat.shuffleNum,  m_bat.moveOutNum, m_bat.freeRevival,
                                      m_bat.freeShuffle, m_bat.freeMoveOut, m_bat.playNum,    m_bat.flags};
        };
        const auto before = shown();
        m_bat.score = message->score;
        m_bat.pass.points = i32(message->score);
        m_bat.resultScore = message->resultScore;
        m_bat.revivalNum = message->revivalNum;
        m_bat.shuffleNum = message->shuffleNum;
        m_bat.moveOutNum = message->moveOutNum;
        m_bat.flags = message->flags;
        m_bat.freeRevival = message->freeRevival;
        m_bat.freeShuffle = message->freeShuffle;
        m_bat.freeMoveOut = message->freeMoveOut;
        m_bat.nextPlayTime = message->nextPlayTime + u32(ServerNow()) + 1;
        m_bat.playNum.value = message->playNum;
        std::ranges::copy(message->storyGot, m_bat.storyGot);
        if (shown() != before) NC::Notify(MiniGameChanged, Activity_Bat);
    }
    // Sent for refusals too, with the result, so a listener can tell both outcomes apart.
    NC::Notify(BatOperated, Activity_Bat, message->result, message->operation, message->value);
}
