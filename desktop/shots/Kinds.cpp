// A display node of each kind, while it plays.
#include "Classes/Logic/Game/Screens.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "desktop/studio/Shots.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/Label.h"
#include "map/EllipseMoveNode.h"
#include "map/NodeManager.h"
#include "map/TrajectoryNode.h"
#include "map/TrajectoryNode2.h"
#include "uitoolkit/D_UI.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::Point;
using engine::Size;

namespace {

constexpr int Columns = 6;
constexpr float Reach = 46, Zoom = 1.4f;  // Reach: from a cell's middle to each side; Zoom: against the size on a map

// The catalogue's first node of each kind. Only effects are searched: buildings, people and lights are named here.
std::map<std::string, int> examples() {
    // The first four ids are taken as they are, while FirstEffect is the lower bound for the
    // search through the catalogue.
    constexpr int Tower = 8, Hero = 10011, Light = 21346, Picture = 40080, FirstEffect = 42010;
    // The map is sorted by class name, and show walks it in order, so the cells of the picture are
    // in alphabetical order too.
    std::map<std::string, int> ids;
    const auto add = [&](int id) {
        // An id without a node is skipped. typeid looks through the pointer at the real class of
        // the node, and try_emplace keeps the id that came first: a second node of the same class
        // changes nothing.
        if (const INode* node = NodeManager::GetInstance()->GetNode(id, 1))
            ids.try_emplace(Screens::ClassName(typeid(*node)), id);
    };
    // These go in before the catalogue is read, so they stay the examples of their classes even if
    // an effect has the same class.
    for (int id : {Tower, Hero, Light, Picture}) add(id);
    const auto catalogue = Tinyxml_loader::LoadTiXmlCodumentFromData("xml/node/NodeList.xml");
    // Without a catalogue the loop gets an empty row, and the named nodes are left. The order of
    // the rows decides which effect stands for a class, not the smallest id.
    for (XmlRow node : catalogue ? XmlRow(*catalogue) : XmlRow())
        if (i32(node("Id")) >= FirstEffect) add(node("Id"));
    return ids;
}

// Starts a node in the way its kind needs. The two trajectory kinds have their own calls and
// return early, so the statuses, the flight and the shrinking below don't apply to them.
void play(INode* node) {
    constexpr int Flies = 1, Turns = 2;
    if (auto* circle = dynamic_cast<TrajectoryNode*>(node)) return circle->PlayWidthRadius(1.2f, Reach * 0.7f, true);
    if (auto* edge = dynamic_cast<TrajectoryNode2*>(node)) return edge->PlayWidthRect(0, 1.6f * Reach, Reach, true, 0);
    // Status 1 is tried only if the node still has no status, which is -1, after status 0.
    for (int status : {0, 1})
        if (node->statusId == -1) node->Play(status);
    if (node->moveType == Flies || node->moveType == Turns) node->MoveTo(1, Reach, node->getPositionY());
    const Size size = node->getContentSize() * node->getScale();
    const float longer = std::max(size.width, size.height);
    // Shrinks a node that is larger than its cell allows and leaves smaller ones alone. The limit
    // is 2 * 46 = 92: a node that measures 184 on its longer side gets half its scale.
    if (longer > 2 * Reach) node->setScale(node->getScale() * 2 * Reach / longer);
}

// Flying nodes start so late that the picture still shows them on their way.
void addNode(engine::Node* cell, int id) {
    constexpr float ShotsStart = 0.37f;
    // The ids come from examples, which keeps an id only after GetNode has given a node for it.
    // That is why the result is used here without a test.
    INode* node = NodeManager::GetInstance()->GetNode(id, 1);
    node->PlayWithoutMap();
    cell->addChild(node);
    // Other nodes play at once in the middle of the cell. Those with moveType 1 begin at the left
    // side, and play later sends them to the right side, 92 units away.
    if (node->moveType != 1) return play(node);
    node->setPosition(-Reach, 0);
    // The wait runs on the cell, and the call holds a bare pointer to the node, so the node has to
    // stay in the cell until then. The gallery closes after 0.7 seconds, which leaves about 0.33
    // for the flight.
    cell->runAction(act::sequence({act::delay(ShotsStart), act::call([node] { play(node); })}));
}

void addOrbit(engine::Node* cell) {
    auto* card = engine::Sprite::create("icon/skillnew/magic1.png");
    card->setAnchor({0, 0});  // the anchor of controls
    // With the anchor in the lower left corner, moving the card back by half its size centres it:
    // a card of 80 by 80 goes to (-40, -40).
    card->setPosition(Point(card->getContentSize().width, card->getContentSize().height) / -2);
    cell->addChild(card);
    auto* orbit = engine::autorelease(new EllipseMoveNode);
    orbit->init({.animation = 21700,
                 .period = 1,
                 .periodVar = 0.1f,
                 .spawnInterval = 0.1f,
                 .trailInterval = 0.03f,
                 .trailLife = 0.3f,
                 .trailLifeVar = 0.1f,
                 .trailSpeedY = 0,
                 .trailSpeedYVar = 12,
                 .trailSpeedX = 0,
                 .trailSpeedXVar = 12,
                 .spin = 90,
                 .thickness = 9,
                 .scale = 0.4f,
                 .scaleVar = 0.1f,
                 .color = {255, 214, 130},
                 .colorVar = {0, 30, 60},
                 .mode = 2,
                 .zOffset = 1});
    cell->addChild(orbit);
    orbit->PlayWhitTarget(card, 4, 1, 1);
}

engine::Node* addCell(engine::Node* gallery, const std::string& name, int number, Size size) {
    const float top = engine::Director::instance()->getWinSize().height;
    auto* cell = engine::Node::create();
    // Cells run from left to right and from the top down. With 6 columns, number 8 is in column 2
    // and row 1, so its middle is 2.5 widths from the left and 1.5 heights below the top. The
    // division of the numbers is a whole one, before the half is added.
    cell->setPosition(size.width * (number % Columns + 0.5f), top - size.height * (number / Columns + 0.5f));
    gallery->addChild(cell);
    auto* label = engine::TextLabel::create(name, 14);
    // The label hangs in the gallery and not in the cell, or Zoom would enlarge it as well. It
    // sits 10 above the lower edge of the cell.
    label->setPosition(cell->getPosition() + Point(0, 10 - size.height / 2));
    gallery->addChild(label, 1);
    cell->setScale(Zoom);
    return cell;
}

void show() {
    constexpr int OverAll = 9'999'999;
    constexpr float UntilClosed = 0.7f;
    const Size window = engine::Director::instance()->getWinSize();
    auto* gallery = engine::Node::create();
    auto* ground = engine::ColorRect::create({74, 92, 84}, 255, window);
    gallery->addChild(ground, -1);
    const auto ids = examples();
    // One cell more, for EllipseMoveNode, which the catalogue lacks.
    const int rows = int(ids.size() + Columns) / Columns;
    // The rows fill the height of the window, however many there are. 11 kinds and the orbit fit
    // into (11 + 6) / 6 = 2 rows; with 12 kinds the orbit is the thirteenth cell and opens a
    // third.
    const Size cell(window.width / Columns, window.height / rows);
    int number = 0;
    for (const auto& [name, id] : ids) addNode(addCell(gallery, name, number++, cell), id);
    // After the loop number equals the count of kinds, so the orbit takes the next free cell.
    addOrbit(addCell(gallery, "EllipseMoveNode", number, cell));
    // The gallery takes itself away, so whoever opens a window later doesn't find it lying on top.
    gallery->runAction(act::sequence({act::delay(UntilClosed), act::removeSelf()}));
    MsgInfoFrame::m_pThis->Show();
    D_UI::m_pThis->GetUILayer()->addChild(gallery, OverAll);
}

}  // namespace

static const Shot s_kinds("MsgInfoFrame.kinds", show);
