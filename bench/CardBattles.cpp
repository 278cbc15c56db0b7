// The Battle of Cards with 100 soldiers a side who live long, and the collection with 150 cards.
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Stage.h"
#include "Classes/UI/CardBattle/UnearthlyCardFrame.h"
#include "bench/InGame.h"
#include "engine/Director.h"
#include "sample/server/Message.h"

using sample::Message;

namespace {

// Times two separate things: how fast the collection opens with 150 cards, and how long single
// frames of a crowded battle take at two speeds. The battle is set up once by meet() and then
// carried on, so the run at speed 4 finds the armies already engaged. Its frames are timed one by
// one and handed to tellFrames, as an average would hide slow ones.
constexpr int Soldiers = 100, Frames = 600, Cards = 150;

void collection(benchmark::State& state) {
    Game& game = enterCity();
    // Changes the game's own table, which keeps the added cards for the rest of the program.
    auto& all = const_cast<std::map<u16, T_UnearthlyCard>&>(StaticDB::GetUnearthlyCards());
    // emplace leaves an existing ID alone, so the loop goes by the size of the table and not by a
    // count of insertions. When it is full, a repeated call adds nothing.
    for (u16 id = 1000; all.size() < Cards; ++id) {
        T_UnearthlyCard card = all.begin()->second;
        card.ID = id;
        all.emplace(id, card);
    }
    for (auto _ : state) {
        UnearthlyCardFrame::m_pThis->Show();
        game.step();
        state.PauseTiming();
        UnearthlyCardFrame::m_pThis->Close(false);
        state.ResumeTiming();
    }
}
BENCHMARK(collection)->Name("a collection of 150 cards opens")->Iterations(20)->Unit(benchmark::kMillisecond);

void meet(Game& game) {
    game.receive(Message(3674, 76).set<u32>(8, 105));
    game.enter(State_CardBattle);
    SweepBattleProcessor& battle = *SweepBattleProcessor::Instance();
    for (int i = 0; i < Soldiers; ++i)
        for (u8 camp : {Camp_Defender, Camp_Attacker}) {
            const int aside = 120 + i % 10 * 60;
            // The two camps mirror each other around x = 2700 in ten columns and ten rows. For i =
            // 23, aside is 120 + 3 * 60 = 300, so the soldiers stand at x = 2400 and x = 3000,
            // both at y = 1390.
            const Kq_Hero_Position at{i16(2700 + (camp ? -aside : aside)), i16(1300 + i / 10 * 45), camp, 2, 0, 0};
            SweepBattleInterface::Instance()->CreateSoldier(battle, u16(i % 6 + 1), 1, at);
        }
    for (const ObjectList* objects : {&battle.region.GetBuildingList(), &battle.region.GetSoldiersList()})
        for (CBaseObject* object : *objects) {
            // The maximum must rise first, because the current health is then set from it.
            object->SetMaxHP_A(object->GetMaxHP() * 1000);
            object->SetCurrHP(object->GetMaxHP());
        }
    game.run(10);
}

void fights(benchmark::State& state) {
    static Game& game = enterCity();  // static, so that the battle goes on when the next speed is measured
    if (game.state() != State_CardBattle) meet(game);
    Stage::m_pThis->SetSpeedUp(int(state.range(0)), false);
    game.run(1);
    std::vector<double> spent;
    spent.reserve(Frames);
    for (auto _ : state)
        for (int frame = 0; frame < Frames; ++frame)
            spent.push_back(seconds([] { engine::Director::instance()->frame(1 / 60.f); }));
    const ObjectList& soldiers = SweepBattleProcessor::Instance()->region.GetSoldiersList();
    state.counters["soldiers"] = double(soldiers.size());
    state.counters["of them fight"] = double(std::ranges::count_if(soldiers, [](auto* one) { return one->target; }));
    tellFrames(state, std::move(spent));
}
BENCHMARK(fights)
    ->Name("100 soldiers a side")
    ->ArgName("speed")
    ->Arg(1)
    ->Arg(4)
    ->Iterations(1)
    ->Unit(benchmark::kMillisecond);

}  // namespace
