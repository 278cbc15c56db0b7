// Timed events at their largest: boards that move as a whole, rewards that fly, long lists of prizes and goods.
#include "Classes/DBC/StaticDB_DreamLand.h"
#include "Classes/DBC/StaticDB_PoolSetting.h"
#include "Classes/Logic/Event/Dragons/Player_Evolution.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/Net/NetCenter/EvolutionHandler.h"
#include "Classes/UI/Event/Dragons/VazeriVizuruvirFrame.h"
#include "Classes/UI/Event/EventShopFrame.h"
#include "Classes/UI/Event/Lottery/TruntableFrame.h"
#include "Classes/UI/Event/Lottery/WishTreeRewardFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "Classes/UI/Event/Monopoly/MonopolyRewardInfoFrame.h"
#include "bench/InGame.h"

using sample::Message;

namespace {

// The turntable's light, and ten prizes that fly. Limit: 16 ms a frame.
void turntable(benchmark::State& state) {
    constexpr int Turntable = 20, Hits = 10;
    Game& game = enterCity();
    RequestAcTag(2, Turntable, 0);
    // Half a second of game time passes between the request and the opening of the frame.
    game.run(0.5f);
    TruntableFrame::m_pThis->Show();
    Message answer(6060, 244);
    answer.set<u8>(6, Turntable).set<u8>(144, Hits);
    // Bytes 145 to 154 get the odd numbers 1, 3 and so on up to 19, so the ten hits all differ.
    for (size_t hit = 0; hit < Hits; ++hit) answer.set<u8>(145 + hit, u8(2 * hit + 1));
    for (auto _ : state) {
        game.receive(answer);
        countFrames(state, game, 600, [] {});
    }
    TruntableFrame::m_pThis->Close(false);
}

// The world tree's choice of 120 wishes. Limit: 100 ms.
void wishes(benchmark::State& state) {
    constexpr int Tree = 127;
    constexpr size_t Groups = 3, InGroup = 40;
    Game& game = enterCity();
    RequestAcTag(2, Tree, 0);
    game.run(0.5f);
    Message groups(6152, 984);
    groups.set<u8>(5, Groups);
    for (size_t group = 0; group < Groups; ++group) {
        // Each group takes 322 bytes: 40 wishes of 8 bytes, then its count and its number. The
        // second group starts at 338, and its two last bytes are at 658 and 659. The third ends at
        // 982, within the message's 984.
        const size_t at = 16 + 322 * group;
        // A wish fills seven of its eight bytes. Its third field runs from 1 to 40 and starts
        // again in each group, so only the group's number tells equal wishes apart.
        for (size_t wish = 0; wish < InGroup; ++wish)
            groups.set<u16>(at + 8 * wish, 1)
                .set<u16>(at + 8 * wish + 2, 112)
                .set<u16>(at + 8 * wish + 4, u16(wish + 1))
                .set<u8>(at + 8 * wish + 6, 5);
        groups.set<u8>(at + 320, InGroup).set<u8>(at + 321, u8(group + 1));
    }
    game.receive(groups);
    game.run(0.2f);
    countOpening(
        state, game, [] { WishTreeRewardFrame::m_pThis->Show(true); },
        [] { WishTreeRewardFrame::m_pThis->Close(false); });
}

// The hatching: a swipe that moves and pairs all dragons of the board, and brings new ones. Limit: 16 ms a frame.
void dragons(benchmark::State& state) {
    Game& game = enterCity();
    Message board(6564, 212);
    board.set<u32>(4, 90'000).set<u16>(18, 50).set<u8>(58, 1);
    // The 16 cells get 1, 2, 3 and 4 in runs of four, so equal values lie next to each other: cell
    // 5 holds 1 + 5 / 4 = 2.
    for (size_t i = 0; i < 16; ++i) board.set<i8>(140 + i, i8(1 + i / 4));
    game.receive(board);
    game.run(0.5f);
    VazeriVizuruvirFrame::m_pThis->Show();
    for (auto _ : state) {
        // Each iteration sends the same board again, since the swipe of the one before has changed
        // it. The second that follows is not counted among the frames.
        game.receive(board);
        game.run(1);
        game.drag(Finger::middle(game.control("VazeriVizuruvirFrame", "#CanvasUseMian.CanvasBox")), {-90, 0});
        countFrames(state, game, 60, [] {});
    }
    VazeriVizuruvirFrame::m_pThis->Close(false);
}

// The events' shop with 100 goods. Limit: 100 ms.
void shop(benchmark::State& state) {
    constexpr int DreamLand = 181;
    Game& game = enterCity();
    RequestAcTag(2, DreamLand, 0);
    game.run(0.5f);
    // The list belongs to the shared configuration, so the added goods stay after this bench. The
    // test of the size keeps another call from adding more.
    auto& goods = const_cast<std::vector<T_WorldTreeShopData>&>(StaticDB::GetDreamLandConfig().shop);
    while (goods.size() < 100) {
        // Repeats the first six goods in turn, so the list must hold at least six at the start. At
        // size 7, the good at index 1 is copied and gets ID 8.
        goods.push_back(T_WorldTreeShopData(goods[goods.size() % 6]));
        goods.back().ID = u16(goods.size());
    }
    countOpening(
        state, game, [] { EventShopFrame::m_pThis->Show(Shop_DreamLand); },
        [] { EventShopFrame::m_pThis->Close(false); });
}

// The long journey: the figure walks while 20 rewards fly. Limit: 16 ms a frame.
void walk(benchmark::State& state) {
    Game& game = enterCity();
    RequestAcTag(2, 175, 0);
    // Waits for an end time other than zero, the sign that the event's data has arrived, before
    // the board is shown.
    game.runUntil([] { return Player_Monopoly::m_pThis->GetEndTime(); });
    MonopolyMainFrame* board = MonopolyMainFrame::m_pThis;
    board->Show(2, 175);
    game.run(1);
    UIEffectPlayer* effects = UIEffectPlayer::GetInstance();
    for (auto _ : state) {
        game.receive(Message(6546, 296).set<u8>(25, 1).set<u8>(26, 6).set<u8>(27, 12).set<u8>(28, 13));
        game.run(3);
        // All flights are started before the counting begins, so the counted frames have the 20 of
        // them together. PlayEffect returns the number by which AddTexture finds the flight again.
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

// The relics' lottery with 200 prizes. Limit: 100 ms.
void prizes(benchmark::State& state) {
    Game& game = enterCity();
    auto& pools = const_cast<std::vector<i32>&>(StaticDB::GetMonopolyConfig().HolySpirit);
    auto& pool = const_cast<T_HolyBonusPool&>(*StaticDB::GetHeroHolyBonusPools(u16(pools[0])));
    // Runs until the size is reached, not a certain id, because an id that the pool already has is
    // overwritten and adds nothing. The third value cycles through 111 to 118: id 7 gives 118, and
    // id 8 gives 111 again.
    for (u16 id = 1; pool.rewards.size() < 200; ++id) pool.rewards[id] = {id, 5, u16(111 + id % 8), 1, 1};
    // Only the pool that was just filled remains listed. This too changes shared configuration and
    // lasts beyond the bench.
    pools.resize(1);
    countOpening(
        state, game, [] { MonopolyRewardInfoFrame::m_pThis->Show(true); },
        [] { MonopolyRewardInfoFrame::m_pThis->Close(false); });
}

// A single iteration is enough here, since it already spans 600 frames.
BENCHMARK(turntable)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(wishes)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(dragons)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(shop)->Iterations(5)->Unit(benchmark::kMillisecond);
BENCHMARK(walk)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(prizes)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
