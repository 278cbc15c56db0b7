// Mini-games at their largest: boards, prizes, fish and cards.
#include "Classes/Logic/Event/MiniGame/CarnivalBoard.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Net/NetCenter/ActivityHandler.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameBatMainFrame.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "bench/InGame.h"
#include "uitoolkit/D_Canvas.h"

using sample::Message;

namespace {

// Asks for the activity and runs the game until its data is there. The request uses the number and
// the wait uses the type, so both must mean the same event.
Game& enter(int activity, E_ACTIVITY_TYPEID type) {
    Game& game = enterCity();
    RequestAcTag(2, activity, 0);
    game.runUntil([=] { return Player_MiniGame::m_pThis->GetBPData(type); });
    return game;
}

// The bats' perch: 300 cards in ten layers, from the last message to the frame that shows them. Limit: 100 ms.
void bats(benchmark::State& state) {
    // 252 cards of 4 bytes after a head of 16 make a message of 1,024 bytes. The 300 cards thus
    // need two messages, with 252 and 48.
    constexpr int Cards = 300, InOne = 252;
    Game& game = enter(183, Activity_Bat);
    MiniGameBatMainFrame::m_pThis->Show();
    game.run(2);
    std::vector<Message> messages;
    for (int from = 0; from < Cards; from += InOne) {
        const int count = std::min(InOne, Cards - from);
        Message& message = messages.emplace_back(6641, u16(16 + 4 * count));
        // Byte 6 marks the first message of a deal and byte 7 the last, so the first carries 1 and
        // 0 and the second 0 and 1.
        message.set<u8>(4, 1).set<u8>(5, u8(count)).set<u8>(6, !from).set<u8>(7, from + count == Cards);
        for (int i = 0; i < count; ++i) {
            // Six cards in a row, five rows in a layer, two units apart. Odd layers are shifted by
            // one both ways, so they lie across the even ones. Card 100 is in layer 4 at place 10,
            // thus at 10, 2.
            const int card = from + i, layer = 1 + card / 30, place = card % 30;
            message.set<u8>(16 + 4 * size_t(i), u8(1 + card % 12)).set<u8>(17 + 4 * size_t(i), u8(layer));
            message.set<u8>(18 + 4 * size_t(i), u8(2 + place % 6 * 2 + layer % 2));
            message.set<u8>(19 + 4 * size_t(i), u8(place / 6 * 2 + layer % 2));
        }
    }
    double slowest = 0;
    for (auto _ : state) {
        for (const Message& message : messages) game.receive(message);
        // Steps at least once, then until all cards are there. Each frame is timed by itself and
        // the slowest is kept. The step after the loop covers the frame that shows the cards.
        for (bool stands = false; !stands; stands = Player_MiniGame::m_pThis->GetBatCards().size() == Cards)
            slowest = std::max(slowest, seconds([&] { game.step(); }));
        slowest = std::max(slowest, seconds([&] { game.step(); }));
        // Sends the opening message alone, so that the next round does not find all 300 cards
        // there from the start.
        game.receive(messages[0]);
        game.run(0.5f);
    }
    state.counters["ms until it stands"] = 1000 * slowest;
}

// Counts the controls that have running actions on the canvas that also holds #E_A.
int flying() {
    const auto& all =
        dynamic_cast<D_Canvas*>(MiniGameCarnFrame::m_pThis->GetControl("#E_A")->GetCanvas())->GetControls();
    return int(std::ranges::count_if(all, [](const D_Control* each) { return each->runningActions() > 0; }));
}

// The lantern feast: twenty dishes fly to guests, and ten pictures of rewards for every two dishes. Limit: 16 ms a
// frame.
void feast(benchmark::State& state) {
    Game& game = enter(179, Activity_Carnival);
    Message record(6617, 540);
    record.set<i32>(4, 90'000).set<u8>(18, 1).set<u16>(20, 9);
    record.set<u16>(288, 1).set<u16>(290, 1).set<u8>(292, 2).set<u8>(293, 7).set<u8>(294, 5).set<u16>(296, 30);
    // A dish of 0 empties the box. The record is kept and sent again and again, so boxes emptied
    // earlier stay empty.
    const auto fill = [&](size_t box, u16 dish) { record.set<u16>(324 + 4 * box, dish); };
    for (size_t box = 0; box < CarnivalBoard::Boxes; ++box) fill(box, 1);
    game.receive(record);
    game.run(0.2f);
    MiniGameCarnFrame::m_pThis->Show();
    game.run(1);

    int most = 0;
    for (auto _ : state) {
        // Each message serves two neighbouring boxes and names them by row and column, seven to a
        // row: boxes 6 and 7 are 0, 6 and 1, 0. All ten messages are received before the frames
        // are counted, so that the flights overlap.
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

// The long line: 500 fish swim along it. Limit: 16 ms a frame.
void dive(benchmark::State& state) {
    Game& game = enter(184, Activity_Fishing);
    // The table is changed in place and stays so for the benches that follow. The elements'
    // greatest depth is set above the line's 230,000, so it ends no kind along the way.
    auto& table = const_cast<T_MiniGame_Fishing&>(StaticDB::GetMiniGameFishingInfo());
    table.gear[Gear_Line][1].Params = 230'000;
    for (T_MiniGame_FishingElement& element : table.all) element.MaxDepth = 300'000;
    MSG_RESP_AC_DIVE_FISH_OPERATE start{};
    // lineLevel 1 matches the gear entry that was changed above.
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

// The long line's book with 200 kinds of fish. Limit: 100 ms.
void book(benchmark::State& state) {
    Game& game = enter(184, Activity_Fishing);
    auto& table = const_cast<T_MiniGame_Fishing&>(StaticDB::GetMiniGameFishingInfo());
    // Adds 190 copies of element 1 under the ids 40 to 229, which fit into the one byte of Param.
    // The table keeps the address of each copy, so this relies on table.all not moving its entries
    // when it grows.
    for (int id = 40; id < 230; ++id) {
        T_MiniGame_FishingElement& copy = table.all.emplace_back(*table.elements[1]);
        copy.Param = u8(id);
        table.elements[u8(id)] = &copy;
    }
    countOpening(
        state, game, [] { MiniGameFishingKindFrame::m_pThis->Show(true); },
        [] { MiniGameFishingKindFrame::m_pThis->Close(false); });
}

// A game of hero cards as the server sends it: eight cards in hand, five hero cards.
Message pokerGame(u16 id, u16 length, int cards) {
    // The deck starts at byte 112 with 4 bytes a card, and the hero cards at 522, so at most 102
    // cards fit between them. The length must reach past byte 622.
    Message message(id, length);
    message.set<u8>(24, Poker_Playing).set<u8>(25, 4).set<u8>(26, 4).set<u8>(27, 3).set<u8>(28, 3);
    message.set<u8>(29, 5).set<u8>(30, 8).set<u8>(31, u8(cards));
    for (u8 i = 0; i < 8; ++i) message.set<u8>(32 + 4 * size_t(i), u8(i + 1)).set<u8>(33 + 4 * size_t(i), u8(i + 1));
    // Ids go on rising while the second byte starts again after 52: the 53rd card has id 53 and a
    // 1.
    for (int i = 0; i < cards; ++i)
        message.set<u8>(112 + 4 * size_t(i), u8(i + 1)).set<u8>(113 + 4 * size_t(i), u8(1 + i % 52));
    for (u8 i = 0; i < 5; ++i) message.set<u8>(522 + 12 * size_t(i), u8(i + 1));
    return message.set<u8>(620, 1).set<u8>(621, 1).set<u8>(622, 1);
}

Game& enterPoker(int cards) {
    // The same message as after a hand, but marked as a resumed game.
    Game& game = enterCity();
    game.receive(pokerGame(6703, 764, cards).set<u8>(5, Start_Resume));
    game.run(1);
    return game;
}

// Hero cards: a hand of five, with five hero cards. Limit: 16 ms a frame.
void hand(benchmark::State& state) {
    Game& game = enterPoker(52);
    countFrames(state, game, 30, [] {});
    for (auto _ : state) {
        for (u8 id = 1; id <= 5; ++id)
            game.tap("HeroCardPlayFrame", "CanvasBottom.Canvas1.CanvasCard.CardItem_" + std::to_string(id));
        Message answer = pokerGame(6707, 700, 52);
        answer.set<i32>(688, 5000).set<i32>(692, 400);
        // The hand was 1 to 8 and the taps chose 1 to 5. The new one is 6 to 13: three cards stay
        // and five are new.
        for (u8 i = 0; i < 8; ++i) answer.set<u8>(32 + 4 * size_t(i), u8(6 + i));
        game.receive(answer);
        countFrames(state, game, 240, [] {});
    }
    HeroCardPlayFrame::m_pThis->Close(false);
}

// Hero cards: a deck of 100 cards. Limit: 100 ms.
void deck(benchmark::State& state) {
    Game& game = enterPoker(100);
    countOpening(
        state, game, [] { HeroCardKindFrame::m_pThis->Show(HeroCardKindFrame::Tab_Deck); },
        [] { HeroCardKindFrame::m_pThis->Close(false); });
}

BENCHMARK(bats)->Iterations(5)->Unit(benchmark::kMillisecond);
// One round only, because it empties boxes 0 to 19 and nothing fills them again.
BENCHMARK(feast)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(dive)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(book)->Iterations(5)->Unit(benchmark::kMillisecond);
// One round only, because the taps need cards 1 to 5, which the answer takes out of the hand.
BENCHMARK(hand)->Iterations(1)->Unit(benchmark::kMillisecond);
BENCHMARK(deck)->Iterations(5)->Unit(benchmark::kMillisecond);

}  // namespace
