// The home map with more and more nodes, a third of them moving. Measures a frame in which no node is added.
#include <benchmark/benchmark.h>

#include "Folders.h"
#include "bench/Measure.h"
#include "engine/Director.h"
#include "engine/Files.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"

using engine::Director, engine::Point;

namespace {

constexpr int HomeMap = 7;
constexpr int Buildings[] = {1, 2, 3, 4, 5}, Heroes[] = {10011, 10021, 10031};

std::map<int64_t, double> s_best;  // seconds a frame, by the number of nodes

// Sets the nodes in rows of 50, 40 apart, with 25 between rows: node 120 is in column 20 of row 2,
// at 1500, 550. Of every ten nodes the first three are heroes.
std::vector<INode*> fill(NormalMap& map, int count) {
    std::vector<INode*> nodes;
    constexpr int Columns = 50;
    for (int i = 0; i < count; ++i) {
        const bool moves = i % 10 < 3;
        INode* node = NodeManager::GetInstance()->GetNode(moves ? Heroes[i % 3] : Buildings[i % 5], 1);
        node->setPosition(700 + i % Columns * 40, 500 + i / Columns * 25);
        map.AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
        node->Play(0);
        nodes.push_back(node);
    }
    return nodes;
}

void frames(benchmark::State& state) {
    engine::Files::instance()->setPackage(BUILD_DIR "/content/");
    Director& director = *Director::instance();
    director.setSurface(engine::Size(2800, 1600), false);
    director.runWithScene(engine::Scene::create());
    const auto map =
        engine::Ptr<NormalMap>::take(MapManager::GetInstance()->GetMap(HomeMap, MapManager::Map_Modifyable, true));
    director.getRunningScene()->addChild(map);
    map->SetZoomScale(0, 0);  // zoomed out completely
    map->CameraMoveTo(map->GetMapWidth() / 2, map->GetMapHeight() / 2, 0);
    const std::vector<INode*> nodes = fill(*map, int(state.range(0)));
    for (int i = 0; i < 120; ++i) director.frame(1 / 30.f);  // by then every picture has been shown once

    // Read after the warm-up, so loading pictures for the first time does not count as an
    // allocation of a frame.
    const size_t before = g_allocations;
    // The entry starts at 1 second, which the first faster frame replaces. It outlives this call,
    // so when the library runs the same count again, the best time carries on. The minimum leaves
    // out frames that something disturbed.
    double& best = s_best.try_emplace(state.range(0), 1).first->second;
    for (auto _ : state) best = std::min(best, seconds([&] { director.frame(1 / 30.f); }));
    state.counters["allocations"] = double(g_allocations - before) / double(state.iterations());
    state.counters["in view"] =
        double(std::count_if(nodes.begin(), nodes.end(), [&](INode* node) { return map->IsInScene(node); }));
    state.counters["draw calls"] = director.renderer().drawCalls();
    // 2,000 nodes are compared with 1,000, so the smaller count must be registered first. A result
    // near 2 means that the time grows in step with the nodes. The check keeps operator[] from
    // adding an entry of 0 to divide by.
    if (s_best.contains(state.range(0) / 2)) state.counters["times half the nodes"] = best / s_best[state.range(0) / 2];
    director.runWithScene(engine::Scene::create());
}

BENCHMARK(frames)->Name("map of nodes")->Arg(1000)->Arg(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
