/*
 * Keeps the state of the hero card game and passes the server's answers on to the rules in
 * PokerInterface and to the screens. m_poker holds what lasts beyond a game, such as stock, hand
 * levels and pass, while m_pokerGame is the game in progress. Before a play or a shop choice is
 * taken over, the current game is saved in m_oldPokerGame, so the state before and after the move
 * are both at hand. Handlers store the data first, then update the rules and call the screen last.
 * Several refusals only unlock the table.
 */
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/HeroPoker/PokerInterface.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Player/Player_Wealth.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardResultFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"

static const T_MiniGame_HeroCard& table() { return StaticDB::GetMiniGameHeroCardInfo(); }

// ---- stored data

void Player_MiniGame::_keepHeroPokerStock(const HeroPokerStock& stock) {
    m_poker.stock = stock;
    // The wait is turned into server time in the stored copy only. Each call must therefore be
    // given a stock fresh from the server; feeding m_poker.stock back in would add the time twice.
    m_poker.stock.nextPower += u32(ServerNow()) + 1;
    for (const auto& [reward, amount] : {std::pair<int, i32>(Reward_PokerPower, stock.power),
                                         {Reward_PokerCoins, stock.coins},
                                         {Reward_PokerRethrows, stock.rethrows}})
        my<Player_Wealth>()->SetOtherResNum(RewardTypeChangeResType(reward), amount);
}

// Replaces the entry of a hand or appends a new one. Pattern 0 stands for no hand and is ignored.
void Player_MiniGame::_keepHeroPokerLevel(const MsgHeroPokerPatternLevel& level) {
    if (!level.pattern) return;
    // Only the used part of the array is searched, and a count larger than the array is cut to its
    // size.
    auto* end = m_poker.patterns + std::min<size_t>(m_poker.patternCount, std::size(m_poker.patterns));
    auto* entry = std::ranges::find(m_poker.patterns, end, level.pattern, &MsgHeroPokerPatternLevel::pattern);
    // The array is full and the hand isn't in it. Without this return the assignment below would
    // write past the end. With room left, a new hand at count 3 goes to index 3 and the count
    // becomes 4.
    if (entry == std::end(m_poker.patterns)) return;
    if (entry == end) ++m_poker.patternCount;
    *entry = level;
}

// Takes over a game and copies its state and points to m_poker, where the registered pass is read.
// Without a current blind, m_pokerBlind keeps its last value.
void Player_MiniGame::_takeHeroPokerGame(const MsgHeroPokerGame& game) {
    m_pokerGame = game;
    m_poker.state = game.state;
    m_poker.pass.points = game.points;
    if (const HeroPokerBlind* blind = game.CurrentBlind()) m_pokerBlind = blind->id;  // also for a resumed game
}

// A hand the server hasn't listed counts as level 1 and never played, so callers needn't handle a
// missing entry.
MsgHeroPokerPatternLevel Player_MiniGame::GetHeroPokerLevelInfo(int pattern) const {
    for (const MsgHeroPokerPatternLevel& entry : MsgHeroPokerGame::first(m_poker.patterns, m_poker.patternCount))
        if (entry.pattern == pattern) return entry;
    return {.pattern = u8(pattern), .level = 1, .played = 0};
}

// Multiplies the blind's health by the boss's factor, for example 300 * 2 = 600. An unknown blind
// or boss gives 0.
i64 Player_MiniGame::GetHeroCardCurBlindBossHp(int blind, int boss) {
    const auto* level = Find(table().levels, u8(blind));
    const auto* info = Find(table().bosses, u8(boss));
    return level && info ? level->Health() * info->Factor() : 0;
}

// Shows the red dot when the player's coins can raise the highest hand that isn't complete yet.
void Player_MiniGame::_reflashHeroCardRed() {
    const T_MiniGame_HeroCardPartternLvl* next = nullptr;
    int highest = 0;
    for (const auto& [id, pattern] : table().patterns) {
        const int level = GetHeroPokerLevelInfo(id).level;
        // Complete hands are passed over however high they are, and of several hands at the same
        // level the first one stays chosen.
        if (level <= highest || level >= int(pattern.levels.size())) continue;
        // Levels count from 1 and positions from 0, so the current level is the position of the
        // next one: a hand at level 3 finds the fourth entry.
        next = Nth(pattern.levels, size_t(level));
        highest = level;
    }
    // next stays null when each hand is complete, and the dot is then switched off.
    _setCommonRedTip(Activity_HeroCards, Reward_Own, next && m_poker.stock.coins >= next->UpgradeCost);
}

// ---- messages of the server

void Player_MiniGame::Server_RespMiniGameHeroCardEnter(MSG_RESP_HEROPOKER_ENTER* message) {
    enum { Refused = 1, Closed = 36245 };
    constexpr u16 HeroCard = 80;
    constexpr u8 Coins = 3;
    if (Refuse(message->result == Refused, Closed) || message->result) return;
    const i64 end = GetActivityEndTime(Activity_HeroCards);  // kept, because the battle hall tells the end
    m_poker = *message;
    // Must come after the copy above, which would otherwise overwrite the converted power time
    // with the raw wait.
    _keepHeroPokerStock(message->stock);
    // Register expects the time left, so the saved end is turned back into a duration.
    Register(Activity_HeroCards, end - ServerNow(),
             {.flags = &m_poker.flags, .pass = &m_poker.pass, .gifts = Gifts(m_poker.gifts, m_poker.giftCount)});
    _reflashHeroCardRed();
    std::vector<TypeResInfoBig> news;
    for (const HeroPokerNews entry : message->news())
        for (const HeroPokerReward& one : entry.rewards) {
            if (!one.value) continue;
            // Coins carry their value as an amount, other rewards as an id: 50 coins become {80,
            // 0, 50}, and card 12 becomes {80, 12, 0}.
            const bool isCoins = one.kind == Coins;
            news.push_back({HeroCard, isCoins ? u16(0) : u16(one.value), isCoins ? i32(one.value) : 0});
        }
    HeroCardGetFrame::m_pThis->Show(news);
    NC::Notify(MiniGameChanged, Activity_HeroCards);
}

void Player_MiniGame::Server_RespMiniGameHeroCardStart(MSG_RESP_HEROPOKER_GAME_START* message) {
    if (message->result) return HeroCardPlayFrame::m_pThis->Unlock();
    // Ends animations on an open table, because their cards no longer exist.
    FrameManager::m_pThis->EndScreen(HeroCardPlayFrame::m_pThis.existing());
    _takeHeroPokerGame(message->game);
    _keepHeroPokerStock(message->game.stock);
    for (const MsgHeroPokerPatternLevel level : message->patterns()) _keepHeroPokerLevel(level);
    NC::Notify(MiniGameChanged, Activity_HeroCards);
    // The data is already stored at this point, so only the opening of screens is skipped.
    if (GameLogic::m_pThis->GetState() != State_HomeCity)  // the request came from a screen that a battle covers
        return FrameManager::m_pThis->EndScreen(HeroCardSelectLevelFrame::m_pThis.existing());
    // The answer to giving up or finishing a game: no table opens, and the result is shown only if
    // the game was settled.
    if (message->way == Start_End) {
        FrameManager::m_pThis->EndScreen(HeroCardSelectLevelFrame::m_pThis.existing());
        if (message->isSettled == 1) HeroCardResultFrame::m_pThis->Show(Poker_GameOver, message->settlement, {});
        return;
    }
    // The rules get their seed before either of the screens below opens.
    PokerInterface::m_This->StartGame(message->seed);
    if (m_pokerGame.state == Poker_Choosing) return HeroCardSelectLevelFrame::m_pThis->Show(false);
    // Whatever was saved before belongs to an earlier table and mustn't pass for the state before
    // this game's first move.
    m_oldPokerGame = {};
    if (m_pokerGame.state != Poker_None) HeroCardPlayFrame::m_pThis->Show();
}

void Player_MiniGame::Server_RespMiniGameHeroCardGameSelectBlindID(MSG_RESP_HEROPOKER_SELECT_BLINDID* message) {
    if (message->result) return;
    _takeHeroPokerGame(message->game);
    // Set after the game is taken over, so the blind named in the message wins over the one found
    // in the game.
    m_pokerBlind = message->blind;
    m_oldPokerGame = {};
    PokerInterface::m_This->LoadLibrary();
    PokerInterface::m_This->LoadHeroCards();
    HeroCardSelectLevelFrame::m_pThis->Close(false);
    HeroCardPlayFrame::m_pThis->Show();
}

void Player_MiniGame::Server_RespMiniGameHeroCardPlay(MSG_RESP_HEROPOKER_CARD_PLAYDISCARD* message) {
    if (message->result) return HeroCardPlayFrame::m_pThis->Unlock();
    // Has to be saved before the next line replaces the current game.
    m_oldPokerGame = m_pokerGame;
    _takeHeroPokerGame(message->game);
    _keepHeroPokerLevel(message->pattern);
    // The stock is taken from a play only when it ends the game by winning or losing.
    if (message->end == Poker_GameWon || message->end == Poker_GameOver) _keepHeroPokerStock(message->game.stock);
    PokerInterface& rules = *PokerInterface::m_This;
    // The rules make the move only while the round goes on; the flag is true for a discard.
    if (message->end == Poker_GoesOn) rules.Move(message->move == Move_Discard);
    rules.LoadCash();
    rules.LoadHeroCards();
    HeroCardPlayFrame::m_pThis->Server_RespMiniGameHeroCardPlay(message);
}

void Player_MiniGame::Server_RespMiniGameHeroCardSelectShop(MSG_RESP_HEROPOKER_SELECT_SHOP* message) {
    enum { HeroCard, PokerCard, Cash };
    enum { NoPlace = 2, RowIsFull = 200120 };
    if (Refuse(message->result == NoPlace, RowIsFull) || message->result) return HeroCardPlayFrame::m_pThis->Unlock();
    m_oldPokerGame = m_pokerGame;
    _takeHeroPokerGame(message->game);
    PokerInterface& rules = *PokerInterface::m_This;
    // A skipped shop has no purchase to apply. The offer is used as an index, so it is checked
    // against the array first.
    if (!message->isSkipped && message->offer < std::size(m_oldPokerGame.offers)) {
        // Read from the saved game, because m_pokerGame already holds the state after the
        // purchase.
        const int kind = m_oldPokerGame.offers[message->offer].kind;
        if (kind == HeroCard) rules.BuyHeroCard();
        if (kind == PokerCard) rules.LoadLibrary();
        if (kind == Cash) rules.LoadCash();
    }
    HeroCardPlayFrame::m_pThis->Server_RespMiniGameHeroCardSelectShop(message);
}

void Player_MiniGame::Server_RespMiniGameHeroCardInfo(MSG_RESP_HEROPOKER_JOKER_INFO* message) {
    m_pokerHeroes = *message;
    NC::Notify(MiniGameChanged, Activity_HeroCards);
}

void Player_MiniGame::Server_RespMiniGameHeroCardUpgrade(MSG_RESP_HEROPOKER_CARDCOMBINATION_UPGRADE* message) {
    if (!message->result) {
        _keepHeroPokerStock(message->stock);
        _keepHeroPokerLevel(message->pattern);
        _reflashHeroCardRed();
    }
    // Sent after a refusal as well, when nothing was stored.
    NC::Notify(MiniGameChanged, Activity_HeroCards);
}

void Player_MiniGame::Server_RespMiniGameHeroCardDeckInfo(MSG_RESP_HEROPOKER_DECK_INFO* message) {
    // The whole array is copied; libraryCount tells how much of it is in use.
    std::ranges::copy(message->library, m_pokerGame.library);
    m_pokerGame.libraryCount = message->count;
    NC::Notify(MiniGameChanged, Activity_HeroCards);
}

void Player_MiniGame::Server_RespMiniGameHeroCardBossReset(MSG_RESP_HEROPOKER_BOSSRETHROW* message) {
    enum { NoneLeft = 1 };
    Refuse(message->result == NoneLeft, Phrase::NothingOfTheKind);
    if (!message->result) {
        _keepHeroPokerStock(message->stock);
        // The running game has its own copy of the stock, so the rethrows are changed there too.
        m_pokerGame.stock.rethrows = message->stock.rethrows;
        m_pokerGame.blinds[2].boss = message->boss;
    }
    // A refusal is passed on as boss 0, so the screen gets an answer either way.
    HeroCardSelectLevelFrame::m_pThis->Server_RespMiniGameHeroCardBossReset(message->result ? u8(0) : message->boss);
}

void Player_MiniGame::Server_RespMiniGameHeroCardAdjustPos(MSG_RESP_HEROPOKER_ADJUST_JOKERPOS* message) {
    if (message->result) return HeroCardPlayFrame::m_pThis->Unlock();
    PokerInterface& rules = *PokerInterface::m_This;
    m_pokerGame.cash = message->cash;
    if (message->isSale) {
        rules.LoadCash();
        rules.SellHeroCard(message->sold);
    } else {
        // Compares the new order with the one still stored, so the heroes may be copied only
        // afterwards. Swapping the outer two of 5, 7, 9 gives 9, 7, 5, and positions 0 and 2 are
        // passed on. If fewer than two places differ, nothing is moved.
        std::vector<size_t> moved;
        for (size_t i = 0; i < std::min<size_t>(message->count, std::size(message->heroes)); ++i)
            if (message->heroes[i].id != m_pokerGame.heroes[i].id) moved.push_back(i);
        if (moved.size() > 1) rules.AdjustHeroCard(moved[0], moved[1]);
    }
    std::ranges::copy(message->heroes, m_pokerGame.heroes);
    m_pokerGame.heroCount = message->count;
    HeroCardPlayFrame::m_pThis->Server_RespMiniGameHeroCardAdjustPos(message);
}
