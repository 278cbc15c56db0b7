/*
 * Builds a small map world from texts and one-coloured pictures that the constructor writes into a
 * package, with a running scene to hold it. The map is loaded on the first call of map() and kept;
 * house() and drag() go through map() and so load it too. Touches are given in points of the map
 * and turned into points of the scene before they reach the dispatcher. Log lines are captured
 * from the constructor to the destructor.
 */
#include "tests/support/World.h"

#include "engine/Log.h"
#include "map/ActionManager.h"
#include "map/MapManager.h"
#include "map/NodeManager.h"
#include "tests/support/Canvas.h"

using engine::Director;
using engine::Point;

static std::vector<std::string> s_log;

// Nodes 400 and 401 name files that the constructor doesn't write, for tests of what is missing.
// Node 100 has levels 1 and 3 but no 2, and both levels get the same House text; level 3 differs
// by its scale.
static constexpr const char* Nodes = R"(<Nodes NodeScaleBase="1">
    <Node Id="100">
        <Level Id="1" Type="0" FileName="100.xml"/>
        <Level Id="3" Type="0" FileName="100_3.xml" scale="2"/>
    </Node>
    <Node Id="200"><Level Id="1" Type="0" FileName="200.xml"/></Node>
    <Node Id="300"><Level Id="1" Type="3" FileName="300.role"/></Node>
    <Node Id="400"><Level Id="1" Type="0" FileName="missing.xml"/></Node>
    <Node Id="401"><Level Id="1" Type="6" FileName="none.xml"/></Node>
    <Node Id="2001"><Level Id="1" Type="24" FileName="200.xml"/></Node>
    <Node Id="12341"><Level Id="1" Type="0" FileName="200.xml"/></Node>
</Nodes>)";

// Status 0 has its four pictures in the package, status 1 has none.
static constexpr const char* House = R"(<Node>
    <Statuses>
        <Status Id="0" FrameCount="4" Delay="100" FileName="animation/100/0_%d.png"/>
        <Status Id="1" FrameCount="1" Delay="100" FileName="animation/100/1_%d.png" MoveX="5"/>
    </Statuses>
    <base width="2" height="2" offsetX="0" offsetY="10" Road="1"/>
    <attack><Point Id="2" x="12" y="30"/></attack>
</Node>)";

static constexpr const char* Bird =
    R"(<Node><Statuses><Status Id="0" FrameCount="2" Delay="100" FileName="animation/200/0_%d.png"/></Statuses></Node>)";

// Map 3's file is written in the constructor and breaks off inside a tag.
static constexpr const char* Maps = R"(<Maps>
    <Map Id="1" Type="0" Name="meadow" FileName="xml/map/1.xml"/>
    <Map Id="2" Type="1" Name="pieces" FileName="xml/map/2.xml"/>
    <Map Id="3" Type="1" Name="broken" FileName="xml/map/3.xml"/>
</Maps>)";

// The second picture is 10 wide and high, so it ends at 1990 + 10 = 2000 and 1190 + 10 = 1200,
// twice the area's position of (1000, 600).
static constexpr const char* Meadow = R"(<Map>
    <Images><Image FileName="map/ground.png" x="0" y="0"/><Image FileName="map/ground.png" x="1990" y="1190"/></Images>
    <Areas><Area Id="0" MapBaseType="1" MapBaseScale="1" CellX="40" CellY="40" CellWidth="32" CellHeight="16"
        PositionX="1000" PositionY="600"/></Areas>
    <Nodes><Node NodeId="200" LevelId="1" x="300" y="500" LayerId="2"/></Nodes>
</Map>)";

// Seven by three blocks of 100 make the 700 x 300 of the map. The package holds none of these
// block pictures.
static constexpr const char* Pieces = R"(<Map>
    <Images MapWidth="700" MapHeigth="300" SceneWidth="1024" MaxZoom="1.5" MaxScale="2" FileName="map/%d_%d.png"
        width="7" height="3" BlockWidth="100" BlockHeight="100" ScaleX="1" ScaleY="1"/>
    <Areas/>
</Map>)";

// A soldier's description file: the name, the shadow's size, and groups of five directions.
static std::string soldier() {
    std::string data;
    // Appends the value's bytes as they lie in memory, without padding, so the type of each
    // argument sets the width of its field. Dropping a cast would shift whatever follows. The
    // whole description has 281 bytes: 11 before the groups, 2 x (1 + 5 x 24) for them and 28
    // after them.
    const auto put = [&](auto value) { data.append(reinterpret_cast<const char*>(&value), sizeof value); };
    // The length of the name that follows.
    put(u8(7));
    data += "soldier";
    put(i16(150));
    // The number of groups, which has to match the list in the loop below.
    put(u8(2));
    for (u8 group : {10, 20}) {
        put(group);
        for (u8 direction = 0; direction < 5; ++direction) {
            // Group 10 gets the numbers 10 to 14, group 20 gets 20 to 24.
            put(u8(group + direction));
            put(u8(0));
            put(i16(100));                   // milliseconds a frame
            put(i16(group == 20 ? 50 : 0));  // pixels a second
            // The number of frames, followed by one entry for each.
            put(i16(4));
            for (int frame = 0; frame < 4; ++frame) put(i32(0));
        }
    }
    put(i32(0));
    put(i32(0));
    // One pair for each direction, from (12, 30) to (12, 34), so that a test can tell the
    // directions apart.
    for (i16 direction = 0; direction < 5; ++direction) {
        put(i16(12));
        put(i16(30 + direction));
    }
    return data;
}

World::World() {
    // The list outlives a World, so lines of an earlier test are dropped first.
    s_log.clear();
    engine::captureLog([](const char* line) { s_log.push_back(line); });
    Director::instance()->setSurface({1024, 768}, false);
    Director::instance()->runWithScene(engine::Scene::create());
    package.write("xml/node/NodeList.xml", Nodes);
    package.write("xml/node/100.xml", House);
    package.write("xml/node/100_3.xml", House);
    package.write("xml/node/200.xml", Bird);
    package.write("xml/node/300.role", soldier());
    package.write("xml/map/MapList.xml", Maps);
    package.write("xml/map/1.xml", Meadow);
    package.write("xml/map/2.xml", Pieces);
    package.write("xml/map/3.xml", "<Map><Images");
    const engine::Image dot = picture({"RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR",  //
                                       "RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR", "RRRRRRRRRR"});
    package.write("map/ground.png", dot);
    package.write("map/MoveBase.png", dot);
    // The node files say "0_%d.png", while the pictures are stored with ".pvr.ccz" added. Frames 0
    // to 3 serve the house's FrameCount of 4; the bird uses two of its own.
    for (int frame = 0; frame < 4; ++frame) {
        package.write("animation/100/0_" + std::to_string(frame) + ".png.pvr.ccz", dot);
        package.write("animation/200/0_" + std::to_string(frame) + ".png.pvr.ccz", dot);
    }
    package.write("animation/21117/0_0.png.pvr.ccz", dot);
}

World::~World() {
    // The map is let go before the scene that has it as a child, and the log is captured until
    // both are done.
    m_map = nullptr;
    Director::instance()->runWithScene(nullptr);
    engine::captureLog(nullptr);
}

std::vector<std::string> World::logged() { return std::exchange(s_log, {}); }

ModifyableMap* World::map() {
    if (m_map) return m_map;
    // The cast relies on Map_Modifyable being the kind that is asked for.
    m_map =
        m_map.take(static_cast<ModifyableMap*>(MapManager::GetInstance()->GetMap(1, MapManager::Map_Modifyable, true)));
    Director::instance()->getRunningScene()->addChild(m_map);
    return m_map;
}

INode* World::house(int x, int y) {
    INode* node = NodeManager::GetInstance()->GetNode(100, 1);
    node->Play(0);
    // If the cell refuses the house, the test fails but goes on, and the node is returned all the
    // same.
    EXPECT_TRUE(map()->AddNodeToCell(0, x, y, node, nullptr));
    return node;
}

void World::frames(int count, float seconds) {
    while (count--) Director::instance()->frame(seconds);
}

void World::tap(Point onMap) { drag(onMap, onMap); }

void World::drag(Point from, Point to) {
    const auto screen = [&](Point p) { return map()->GetScenePointByMapPos(p.x, p.y); };
    // Both ends are converted before the finger touches, since a drag may move the map and with it
    // the place of the second point on the screen.
    const Point start = screen(from), end = screen(to);
    engine::TouchDispatcher& touches = Director::instance()->touches();
    touches.began(1, start);
    // For a drag of 100 points the moves are 10 apart, and the tenth is at the end, where the
    // finger then lifts. A tap sends ten moves, too, but on one spot.
    for (int i = 1; i <= 10; ++i) touches.moved(1, start + (end - start) * i / 10);
    touches.ended(1, end);
}
