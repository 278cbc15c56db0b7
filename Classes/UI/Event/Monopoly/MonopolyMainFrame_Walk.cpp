// A roll of the dice, from the request to the place on which the figure stops.
#include "Classes/DBC/StaticDB_Monopoly.h"
#include "Classes/Logic/Event/Monopoly/Player_Monopoly.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Event/Monopoly/MonopolyMainFrame.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// The control that carries the figure across the board, and the canvas in which the die is thrown.
constexpr const char *Root = "Map.RoleRoot", *Die = "CanvasShakeDice.CanvasEffectShakeDice";

// The board is a ring: the last place, MonopolyPlaces - 1, is followed by 0.
static int after(int place) { return (place + 1) % MonopolyPlaces; }

// ---- course of a roll

// One step of the roll's course each second.
void MonopolyMainFrame::_goOn() {
    // Called from Update. Only three stages are moved on here; the others wait for the server, an
    // action or a window.
    if (m_roll == Roll_Wanted) {
        // Automatic dice come back here after every roll, so this is where a series ends when the
        // last die is spent.
        if (!m_info.freeRolls && !m_info.dice) return EndRolls();
        // The stage changes before the request goes out, so the next update cannot send it again.
        m_roll = Roll_Asked;
        RequestAcMonopolyShakeDice(m_info.freeRolls ? Roll_Free : Roll_Die);
    } else if (m_roll == Roll_Shown) {
        // Set before the call, because a roll of no steps reaches Roll_Walked inside it; the other
        // way round that would be overwritten and the roll would hang.
        m_roll = Roll_Walking;
        _playRoleMoving();
    } else if (m_roll == Roll_Walked) {
        _playRoleMoveEnd2();
    }
}

void MonopolyMainFrame::AwaitRoll() {
    if (!IsShow()) return;
    _refreshBtnState(false);
    // Goes straight to Roll_Asked, past Roll_Wanted, because _goOn would otherwise send a second
    // roll.
    m_roll = Roll_Asked;
}

void MonopolyMainFrame::EndRolls() {
    m_isAuto = false;
    m_roll = Roll_None;
    if (IsShow()) _refreshBtnState(true);
}

// The window of a place has closed: the dice roll on, unless the player has stopped them meanwhile.
void MonopolyMainFrame::_resume() {
    // The check box clears m_isAuto, also while a window is open.
    if (!m_isAuto) return EndRolls();
    m_resumes = true;
    m_roll = Roll_Wanted;
}

void MonopolyMainFrame::Server_RespAcMonopolyShakeDice(const MSG_RESP_MONOPOLY_ROLL& roll) {
    // A hidden screen ignores the answer; ShowFrame takes over the player's goods when it returns.
    if (!IsShow()) return;
    if (roll.result) return EndRolls();
    // Ten rolls at once are not played out: the figure is put on its final place and all numbers
    // are redrawn.
    if (roll.kind == Roll_Ten) {
        m_info = Player_Monopoly::m_pThis->GetMonopolyInfo();
        m_place = std::clamp(m_info.place - 1, 0, MonopolyPlaces - 1);
        _refreshDiceLabel();
        _refreshResItems();
        _refreshRoundLabel();
        _refreshMapItemLv();
        _initRole();
        return EndRolls();
    }
    m_last = roll;
    m_steps = roll.steps;
    // The comparison yields 1 or 0, so 3 becomes 2 and 0 stays 0 instead of going below.
    if (roll.kind == Roll_Free) m_info.freeRolls -= m_info.freeRolls > 0;
    if (roll.kind == Roll_Die) m_info.dice -= m_info.dice > 0;
    if (roll.kind == Roll_Lucky) m_info.luckyDice -= m_info.luckyDice > 0;
    _refreshDiceLabel();  // the place's reward is shown once the figure is there
    m_roll = Roll_Dice;
    _playShakeDiceBegin();
    // Copied only after the dice label is drawn, so the label shows the die spent but not yet the
    // reward. From here on m_info.place is the place where the roll ends, while m_place still
    // follows the figure.
    m_info = Player_Monopoly::m_pThis->GetMonopolyInfo();
}

// Automatic dice show their result at once.
void MonopolyMainFrame::_playShakeDiceBegin() {
    constexpr int FirstEffect = 593, FirstNode = 22174, LastFrame = 9;
    // Faces 1 to 6 become 0 to 5: a 4 plays effect 596, or node 22177 for automatic dice. Any
    // other number shows the first face.
    const int face = m_last.face >= 1 && m_last.face <= 6 ? m_last.face - 1 : 0;
    auto* die = Get<D_Canvas>(Die);
    _stopWalk();  // the walk of an earlier roll
    // Must follow _stopWalk, which hides this canvas.
    Visible({{"CanvasShakeDice", true}, {"CanvasShakeDice.ImgDouble", false}});
    die->removeAllChildren();
    if (!m_isAuto) {
        _playUIEffect(FirstEffect + face, die);
    } else if (INode* node = NodeManager::GetInstance()->GetNode(FirstNode + face, 1)) {
        node->setScale(node->getScaleX() * D_UI::m_pThis->GetFixedScale(Screen_1334x750));
        node->setPosition(50, 50);
        die->addChild(node);
        node->Play(0);
        UIEffectPlayer::GetInstance()->PlayStopCurFrameId(node, LastFrame);
    }
    // The timer runs even if no picture could be made, since it alone leads to Roll_Shown. The
    // result comes after 0.5 or 1.4 seconds, and the die disappears after 0.8 or 2.4; the figure
    // may set off before that.
    die->runAction(
        act::sequence({act::delay(m_isAuto ? 0.5f : 1.4f), act::call([this] {
                           m_roll = Roll_Shown;
                           // Face and steps differ when the roll was changed, as with a face of 3
                           // and 6 steps.
                           Visible("CanvasShakeDice.ImgDouble", m_last.face != m_last.steps);
                       }),
                       act::delay(m_isAuto ? 0.3f : 1), act::call([this] { Visible("CanvasShakeDice", false); })}));
}

// ---- the figure

Point MonopolyMainFrame::_centreOf(int place) {
    const D_Canvas* canvas = m_places[size_t(place)].canvas;
    const D_Control* root = Get(Root);
    if (!canvas) return root->getPosition();  // a place that the layout lacks leaves the figure where it is
    const Size size = canvas->getContentSize(), own = root->getContentSize();
    // Gives the position at which the figure's control is centred on the place: a place 100 wide
    // and a control 60 wide make an offset of 20. Both lie in "Map", so their positions can be
    // compared.
    return canvas->getPosition() + Point((size.width - own.width) / 2, (size.height - own.height) / 2);
}

INode* MonopolyMainFrame::_role() {
    constexpr float Larger = 1.25f, ShadowSize = 0.5f;
    const int id = StaticDB::GetMonopolyConfig().RoleID;
    D_Control* root = Get(Root);
    // The figure is made once and found again by its tag; null if no node can be had for the id.
    if (Node* role = root->getChildByTag(id)) return dynamic_cast<INode*>(role);
    INode* role = NodeManager::GetInstance()->GetNode(id, 1);
    if (!role) return nullptr;
    const float scale = D_UI::m_pThis->GetFixedScale();
    const Point middle(float(root->_width()) / 2, float(root->_height()) / 2);
    Sprite* shadow = Sprite::create("map/Shadow.png.pvr.ccz", Rect(Point(298, 270), Size(149, 108)));
    shadow->setScale(ShadowSize * scale);
    shadow->setPosition(middle);
    // Added before the figure at the same depth, so the shadow is drawn beneath it.
    root->addChild(shadow);
    role->PlayWithoutMap();
    role->setScale(Larger * scale * role->getScale());
    role->setPosition(middle);
    root->addChild(role, 0, id);
    return role;
}

// Turns the figure towards the next place.
void MonopolyMainFrame::_face(int action) {
    // Looks from m_place, so m_place must be up to date before the call.
    const Point from = _centreOf(m_place), to = _centreOf(after(m_place));
    ActionPlayer::GetInstance()->PlayAction(_role(), action, ActionPlayer::GetDir(from.x, from.y, to.x, to.y), 0, true);
}

void MonopolyMainFrame::_initRole() {
    D_Control* root = Get(Root);
    // A move still running would pull the figure away from the position set next.
    root->stopAllActions();
    root->setPosition(_centreOf(m_place));
    _face(Action_Stand);
}

void MonopolyMainFrame::_stopWalk() {
    // Without a loaded layout there is nothing to stop, and the paths below could not be found.
    if (!GetRoot()) return;
    // Stops the walk, the die's timer and the timer of an open window. m_roll is not touched, so a
    // caller that gives up the roll also needs EndRolls.
    for (const char* moving : {Root, Die, "Map"}) Get(moving)->stopAllActions();
    _stopUIEffect(Die);
    Visible("CanvasShakeDice", false);
}

// The figure walks from place to place, and rests for a moment at the start.
void MonopolyMainFrame::_playRoleMoving() {
    constexpr float Seconds = 0.53f;
    // This method and _playRoleMoveEnd call each other until no steps are left: 3 steps make three
    // moves of 0.53 seconds. The next update then lands the figure.
    if (m_steps < 1) {
        _face(Action_Stand);
        m_roll = Roll_Walked;
        return;
    }
    // Counted on departure, so on arrival at the last place m_steps is already 0.
    --m_steps;
    _face(Action_Move);
    D_Control* root = Get(Root);
    root->stopAllActions();
    root->runAction(
        act::sequence({act::moveTo(Seconds, _centreOf(after(m_place))), act::call([this] { _playRoleMoveEnd(); })}));
}

void MonopolyMainFrame::_playRoleMoveEnd() {
    constexpr float Rest = 0.8f;
    m_place = after(m_place);
    // The pause and the reward at the start are for passing it only. If the walk ends there, _land
    // shows the reward, and it would appear twice.
    if (!m_steps || StaticDB::GetMonopolyGridsConfig(u32(m_place)) != Grid_Start) return _playRoleMoving();
    _face(Action_Stand);
    Get(Root)->runAction(act::sequence({act::delay(Rest), act::call([this] { _playRoleMoving(); })}));
    _showBuffFirstGrid();
}

void MonopolyMainFrame::_playRoleMoveEnd2() {
    enum { Landed = 584, AtTheStart = 590 };
    // Set before _land, which may call _resume and so set Roll_Wanted; later it would undo that.
    m_roll = Roll_Landed;
    const int type = StaticDB::GetMonopolyGridsConfig(u32(m_place));
    if (type) {
        D_Canvas* landing = m_places[size_t(m_place)].landing;
        _stopUIEffect(landing);
        _playUIEffect(type == Grid_Start ? AtTheStart : Landed, landing);
        _land(type);
    }
    // Compared only after _land, since the gate has moved the figure by then; earlier, the jump
    // would look like an error and the gate would never be shown. Index 4 agrees with the server's
    // place 5, and a place of 0 is ignored.
    if (m_place != m_info.place - 1 && m_info.place) {  // the server has the figure elsewhere
        m_place = std::clamp(m_info.place - 1, 0, MonopolyPlaces - 1);
        _initRole();
    }
    if (!m_isAuto)
        EndRolls();
    else if (m_resumes)
        m_roll = Roll_Wanted;
}
