// The map shows what a battle has decided, even if the effect for it is missing.
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/scene/ActionListController.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"

TEST(MissingEffects, AreSkippedWhateverTheirKind) {
    // Kinds 0 to 41 get a node each. Unknown gets an action list, but no node that it could show.
    constexpr int First = 1000, Unknown = 99, LastKind = 41;
    World world;
    std::string nodes, lists;
    // Adds the action list for a kind and returns its id, which then also numbers the node. Kind
    // 3, for example, has list 1003, and this plays node 1003.
    const auto list = [&](int kind) {
        const std::string id = std::to_string(First + kind);
        lists += "<L Id=\"" + id + "\"><T a=\"" + id + "\" b=\"" + id + "\" c=\"0\"/></L>";
        return id;
    };
    // Nothing here writes a file named "gone", so the effect of each of these nodes can't be
    // loaded.
    for (int kind = 0; kind <= LastKind; ++kind)
        nodes += "<Node Id=\"" + list(kind) + "\"><L Id=\"1\" Type=\"" + std::to_string(kind) +
                 "\" FileName=\"gone\"/></Node>";
    list(Unknown);
    world.package.write(
        "xml/node/NodeList.xml",
        R"(<N NodeScaleBase="1"><Node Id="300"><L Id="1" Type="3" FileName="300.role"/></Node>)" + nodes + "</N>");
    world.package.write("xml/act/list.xml", "<Lists>" + lists + "</Lists>");

    SceneManager::GetInstance()->GetSelfScene();
    std::vector<INode*> units;
    for (float x : {400.f, 500.f}) {
        units.push_back(NodeManager::GetInstance()->GetNode(300, 1));
        units.back()->setPosition(x, 500);
        world.map()->AddNode(units.back(), nullptr, NormalMap::Layer_Ground, 100, 0);
    }
    struct {
        // Collects the amounts that come back when actions end. As `strike` puts the kind into the
        // amount, the set tells whose result has arrived.
        void shown(ActionData& data) { results.insert(data.amount); }
        std::set<int> results;
    } screen;
    ActionListController* lists_ = ActionListController::GetInstance();
    lists_->SetPlayEndEvent({&screen, &decltype(screen)::shown});
    const auto strike = [&](int kind) {
        // The event is shared because it has to outlast this call: its result is looked for only
        // after the frames below.
        const auto event = std::make_shared<ActionData>();
        event->source = units[0];
        event->target = units[1];
        event->position = units[1]->getPosition();
        event->amount = kind;
        lists_->PlayNodeAction(units[0], event, ActionListController::PlayList + First + kind);
    };
    for (int kind = 0; kind <= LastKind; ++kind) strike(kind);
    strike(Unknown);
    world.frames(3);
    // The result has to arrive for each kind by itself. A kind that dropped its event along with
    // the missing effect would leave the map behind the battle.
    for (int kind = 0; kind <= LastKind; ++kind) EXPECT_TRUE(screen.results.contains(kind)) << "kind " << kind;
    EXPECT_TRUE(screen.results.contains(Unknown));
}
