// What a player of the mini-games waits for: a large board of the bat game, the carnival when it rains rewards, a sea
// full of fish and the book about them, the board game's figure among what it has won, and all that its lottery holds.
#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Event/Player_Monopoly.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyRewardInfoFrame.h"
#include "Classes/UI/Event/WorldTreeShopFrame.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "tests/support/Game.h"
#include "uitoolkit/D_Canvas.h"

using sample::Message;

namespace {

Game& enterCity() {
    static auto* game = new Game;  // there is one a process
    game->enterCity();
    return *game;
}

Game& enter(int activity, E_ACTIVITY_TYPEID type) {
    Game& game = enterCity();
    RequestAcTag(2, activity, 0);
    game.runUntil([=] { return Player_MiniGame::m_pThis->GetBPData(type); });
    return game;
}

// 300 cards in ten layers, from the last message to the frame that shows them. 100 ms is the limit.
void bats(benchmark::State& state) {
    constexpr int Cards = 300, InOne = 252;
    Game& game = enter(183, Activity_Bat);
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(2);
    std::vector<Message> messages;
    for (int from = 0; from < Cards; from += InOne) {
        const int count = std::min(InOne, Cards - from);
        Message& message = messages.emplace_back(6641, u16(16 + 4 * count));
        message.set<u8>(4, 1).set<u8>(5, u8(count)).set<u8>(6, !from).set<u8>(7, from + count == Cards);
        for (int i = 0; i < count; ++i) {
            const int card = from + i, layer = 1 + card / 30, place = card % 30;
            message.set<u8>(16 + 4 * size_t(i), u8(1 + card % 12)).set<u8>(17 + 4 * size_t(i), u8(layer));
            message.set<u8>(18 + 4 * size_t(i), u8(2 + place % 6 * 2 + layer % 2));
            message.set<u8>(19 + 4 * size_t(i), u8(place / 6 * 2 + layer % 2));
        }
    }
    double slowest = 0;
    for (auto _ : state) {
        for (const Message& message : messages) game.receive(message);
        for (bool stands = false; !stands; stands = Player_MiniGame::m_pThis->GetBatCards().size() == Cards)
            slowest = std::max(slowest, seconds([&] { game.step(); }));
        slowest = std::max(slowest, seconds([&] { game.step(); }));
        game.receive(messages[0]);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

template <class F>
void countFrames(benchmark::State& state, Game& game, int frames, F eachFrame) {
    std::vector<double> spent;
    for (int frame = 0; frame < frames; ++frame) {
        spent.push_back(seconds([&] { game.step(1 / 60.f); }));
        eachFrame();
    }
    std::ranges::sort(spent);
    state.counters["ms a frame"] = 1000 * spent[spent.size() / 2];
    state.counters["ms the slowest of 100"] = 1000 * spent[spent.size() * 99 / 100];
}

int flying() {
    const auto& all =
        dynamic_cast<D_Canvas*>(MiniGameCarnFrame::m_pThis->GetControl("#E_A")->GetCanvas())->GetControls();
    return int(std::ranges::count_if(all, [](const D_Control* each) { return each->runningActions() > 0; }));
}

// Twenty dishes fly to guests, and ten pictures of rewards for each two of them. A frame has 16 ms.
void feast(benchmark::State& state) {
    Game& game = enter(179, Activity_Carnival);
    Message record(6617, 540);
    record.set<i32>(4, 90'000).set<u8>(18, 1).set<u16>(20, 9);
    record.set<u16>(288, 1).set<u16>(290, 1).set<u8>(292, 2).set<u8>(293, 7).set<u8>(294, 5).set<u16>(296, 30);
    const auto fill = [&](size_t box, u16 dish) { record.set<u16>(324 + 4 * box, dish); };
    for (size_t box = 0; box < CarnivalBoard::Boxes; ++box) fill(box, 1);
    game.receive(record);
    game.run(0.2f);
    MiniGameCarnFrame::m_pThis->Show();
    game.run(1);

    int most = 0;
    for (auto _ : state) {
        for (size_t box = 0; box < 20; box += 2) {
            fill(box, 0);
            fill(box + 1, 0);
            record.set<u8>(31, Carnival_Served).set<u8>(536, 7);
            record.set<u8>(532, u8(box / 7)).set<u8>(533, u8(box % 7));
            record.set<u8>(534, u8((box + 1) / 7)).set<u8>(535, u8((box + 1) % 7));
            game.receive(record);
        }
        countFrames(state, game, 120, [&] { most = std::max(most, flying()); });
    }
    state.counters["fly at most"] = most;
}

// A line so long that 500 fish swim along it. A frame has 16 ms.
void dive(benchmark::State& state) {
    Game& game = enter(184, Activity_Fishing);
    auto& table = const_cast<T_MiniGame_Fishing&>(StaticDB::GetMiniGameFishingInfo());
    table.gear[Gear_Line][1].Params = 230'000;
    for (T_MiniGame_FishingElement& element : table.all) element.MaxDepth = 300'000;
    MSG_RESP_AC_DIVE_FISH_OPERATE start{};
    start.map = start.hookLevel = start.lineLevel = start.weightLevel = start.hasTips = 1;
    start.protections = 120;
    for (auto _ : state) {
        MiniGameFishingFrame::m_pThis->Show(&start, false);
        const auto& elements =
            dynamic_cast<D_Canvas&>(*MiniGameFishingFrame::m_pThis->GetControl("#CanvasElements")).GetControls();
        state.counters["fish"] = double(elements.size());
        countFrames(state, game, 60 * 60, [] {});
    }
    MiniGameFishingFrame::m_pThis->Close(false);
}

// The book of 200 kinds. 100 ms is the limit.
void book(benchmark::State& state) {
    Game& game = enter(184, Activity_Fishing);
    auto& table = const_cast<T_MiniGame_Fishing&>(StaticDB::GetMiniGameFishingInfo());
    for (int id = 40; id < 230; ++id) {
        T_MiniGame_FishingElement& copy = table.all.emplace_back(*table.elements[1]);
        copy.Param = u8(id);
        table.elements[u8(id)] = &copy;
    }
    double slowest = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, seconds([&] {
                               MiniGameFishingKindFrame::m_pThis->Show(true);
                               game.step();
                           }));
        MiniGameFishingKindFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

// A game as the server tells it: eight cards in hand, five hero cards.
Message pokerGame(u16 id, u16 length, int cards) {
    Message message(id, length);
    message.set<u8>(24, Poker_Playing).set<u8>(25, 4).set<u8>(26, 4).set<u8>(27, 3).set<u8>(28, 3);
    message.set<u8>(29, 5).set<u8>(30, 8).set<u8>(31, u8(cards));
    for (u8 i = 0; i < 8; ++i) message.set<u8>(32 + 4 * size_t(i), u8(i + 1)).set<u8>(33 + 4 * size_t(i), u8(i + 1));
    for (int i = 0; i < cards; ++i)
        message.set<u8>(112 + 4 * size_t(i), u8(i + 1)).set<u8>(113 + 4 * size_t(i), u8(1 + i % 52));
    for (u8 i = 0; i < 5; ++i) message.set<u8>(522 + 12 * size_t(i), u8(i + 1));
    return message.set<u8>(620, 1).set<u8>(621, 1).set<u8>(622, 1);
}

Game& enterPoker(int cards) {
    Game& game = enterCity();
    game.receive(pokerGame(6703, 764, cards).set<u8>(5, Start_Resume));
    game.run(1);
    return game;
}

// A hand of five with five hero cards. A frame has 16 ms.
void hand(benchmark::State& state) {
    Game& game = enterPoker(52);
    countFrames(state, game, 30, [] {});
    for (auto _ : state) {
        for (u8 id = 1; id <= 5; ++id)
            game.tap("HeroCardPlayFrame", "CanvasBottom.Canvas1.CanvasCard.CardItem_" + std::to_string(id));
        Message answer = pokerGame(6707, 700, 52);
        answer.set<i32>(688, 5000).set<i32>(692, 400);
        for (u8 i = 0; i < 8; ++i) answer.set<u8>(32 + 4 * size_t(i), u8(6 + i));
        game.receive(answer);
        countFrames(state, game, 240, [] {});
    }
    HeroCardPlayFrame::m_pThis->Close(false);
}

// A deck of 100 cards. 100 ms is the limit.
void deck(benchmark::State& state) {
    Game& game = enterPoker(100);
    double slowest = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, seconds([&] {
                               HeroCardKindFrame::m_pThis->Show(HeroCardKindFrame::Tab_Deck);
                               game.step();
                           }));
        HeroCardKindFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

// The figure walks while 20 rewards fly. A frame has 16 ms.
void walk(benchmark::State& state) {
    Game& game = enterCity();
    RequestAcTag(2, 175, 0);
    game.runUntil([] { return Player_Monopoly::m_pThis->GetEndTime(); });
    MonopolyMainFrame* board = MonopolyMainFrame::m_pThis;
    board->Show(2, 175);
    game.run(1);
    UIEffectPlayer* effects = UIEffectPlayer::GetInstance();
    for (auto _ : state) {
        game.receive(Message(6546, 296).set<u8>(25, 1).set<u8>(26, 6).set<u8>(27, 12).set<u8>(28, 13));
        game.run(3);
        for (int i = 1; i <= 20; ++i) {
            const int flight =
                effects->PlayEffect(172, board->Get("CanvasEffect"), board->Get("Map.A_" + std::to_string(i)), {}, 0,
                                    board->Get("BtnFight"));
            effects->AddTexture(flight, "ui/res/Monopoly/dumpling.png", 0.6f);
        }
        countFrames(state, game, 60, [] {});
    }
    board->Close(false);
}

// The relics' lottery with 200 prizes. 100 ms is the limit.
void prizes(benchmark::State& state) {
    Game& game = enterCity();
    auto& pools = const_cast<std::vector<i32>&>(StaticDB::GetMonopolyConfig().HolySpirit);
    auto& pool = const_cast<T_HolyBonusPool&>(*StaticDB::GetHeroHolyBonusPools(u16(pools[0])));
    for (u16 id = 1; pool.rewards.size() < 200; ++id) pool.rewards[id] = {id, 5, u16(111 + id % 8), 1, 1};
    pools.resize(1);
    double slowest = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, seconds([&] {
                               MonopolyRewardInfoFrame::m_pThis->Show(true);
                               game.step();
                           }));
        MonopolyRewardInfoFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

// The events' shop with 100 goods. 100 ms is the limit.
void shop(benchmark::State& state) {
    Game& game = enter(181, Activity_DreamLand);
    auto& goods = const_cast<std::vector<T_WorldTreeShopData>&>(StaticDB::GetDreamLandConfig().shop);
    while (goods.size() < 100) {
        goods.push_back(T_WorldTreeShopData(goods[goods.size() % 6]));
        goods.back().ID = u16(goods.size());
    }
    double slowest = 0;
    for (auto _ : state) {
        slowest = std::max(slowest, seconds([&] {
                               WorldTreeShopFrame::m_pThis->Show(Shop_DreamLand);
                               game.step();
                           }));
        WorldTreeShopFrame::m_pThis->Close(false);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

BENCHMARK(bats)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(feast)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(dive)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(book)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(hand)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(deck)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(walk)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(prizes)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(shop)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
