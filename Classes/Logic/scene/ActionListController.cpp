/*
 * Shows battle events and free effects by playing tracks, lists of steps read from XML. A starting
 * method finds the list and makes one PlayingAction per track; PlayAction then runs through the
 * steps until one has to wait. OnActionEnd goes on when a node has ended, OnFrame when a pause is
 * over or a node is gone, and both find the waiting actions in m_playing. A step of 0 hands the
 * result to m_shown or to the entry in m_freeEnded. Where an attack can't be played, its result is
 * told at once, so its hit points aren't lost.
 */
#include "Classes/Logic/scene/ActionListController.h"

#include "Classes/DBC/Find.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/EffectPlayer.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "engine/Log.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/Report.h"
#include "xml/Tinyxml_loader.h"

using engine::Point;

// ---- files

ActionListController* ActionListController::GetInstance() {
    static auto* controller = new ActionListController;
    return controller;
}

// Values count by their order, not by their names; "z" is the depth of the step after it, which can't be the first.
ActionListController::Track ActionListController::_readTrack(XmlRow row) {
    const std::vector<XmlValue> values = row.values();
    Track track;
    for (size_t i = 0; i < values.size(); ++i) {
        if (!i || std::string_view(values[i].text) != "z") {
            track.push_back({values[i], 0});
        } else if (i + 2 < values.size()) {
            // The values 100, z, 3, 200, 0 give the steps 100, 200 with depth 3, and 0. A z
            // without two values after it ends the track.
            track.push_back({values[i + 2], values[i + 1]});
            i += 2;
        } else {
            break;
        }
    }
    return track;
}

ActionListController::ActionListController() {
    const auto each = [](const char* file, auto&& read) {
        const auto document = Tinyxml_loader::LoadTiXmlCodumentFromData(file);
        const XmlRow root = document ? XmlRow(*document) : XmlRow();
        // A file that can't be read leaves its map empty; the program goes on, and events without
        // a list are handled by the starting methods.
        if (!root) engine::log("%s can't be read", file);
        for (XmlRow row : root) read(row);
    };
    each("xml/act/list.xml", [this](XmlRow row) {
        std::vector<Track>& tracks = m_lists[row("Id")];
        // If an Id comes twice, the later row replaces the earlier one instead of adding to it.
        tracks.clear();
        for (XmlRow track : row) tracks.push_back(_readTrack(track));
    });
    each("xml/act/NodeAction.xml", [this](XmlRow row) {
        m_nodeActions[row("Id")] = {row("act"), row("hurt"), row("dead"), row("collect")};
    });
    each("xml/act/SkillList.xml", [this](XmlRow row) { m_skills[row("Id")] = row("act"); });
}

// ---- starting

bool ActionListController::_isSkipping() const { return m_skips || g_bLowConfig; }

void ActionListController::_tell(const Result& result) {
    // Null is allowed and does nothing: that is how a track without an event, or one that has
    // already told it, passes through.
    if (result && m_shown) m_shown(*result);
}

void ActionListController::_tellFree(int type, void* user) {
    const auto ended = m_freeEnded.find(type);
    if (ended != m_freeEnded.end() && ended->second) ended->second(user);
}

// Nodes are grouped by ids; a group shares the entry of its first id.
const std::vector<ActionListController::Track>* ActionListController::_listOf(INode* node, int variant, int type) {
    const NodeInfo* info = node ? node->GetNodeInfo() : nullptr;
    if (!info) return nullptr;
    constexpr int Variant = 1000000, GroupSize = 10;
    // Variant 2 of node 305 is looked up as 2000305. The loop then goes down to the nearest entry,
    // at most 10 below: with entries 300 and 310, node 307 takes 300 and node 312 takes 310.
    const int id = info->nodeId + variant * Variant;
    for (int i = 0; i <= GroupSize; ++i) {
        const auto entry = m_nodeActions.find(id - i);
        if (entry == m_nodeActions.end()) continue;
        const auto [act, hurt, dead, collect] = entry->second;
        // Indexed by type, so the order has to match the event values from 0 to Event_Collect.
        // Types outside that range look for list 0.
        const int lists[] = {act, hurt, dead, collect};
        return Find(m_lists, type >= 0 && type <= Event_Collect ? lists[type] : 0);
    }
    ReportMissing("xml/act/NodeAction.xml", id);
    return nullptr;
}

const ActionListController::Track* ActionListController::GetActionList(INode* node, int type) {
    const std::vector<Track>* list = _listOf(node, 0, type);
    return list && !list->empty() ? &list->front() : nullptr;
}

// A step with the value 0 is the moment at which the event takes effect.
static bool hasResult(const ActionListController::Track& track) {
    return std::ranges::count(track, 0, &ActionListController::ActionInfo::value) > 0;
}

// A blow that lands several times is heard each time, but costs hit points only once.
static ActionListController::Result withoutAmount(const ActionListController::Result& event) {
    if (!event) return nullptr;
    // The new event starts with an amount of 0, and source, others and next are left out, so these
    // come with the first blow alone.
    const auto later = ActionData::make();
    later->target = event->target.get();
    later->kind = event->kind;
    later->hit = event->hit;
    return later;
}

void ActionListController::_startTracks(INode* node, const std::vector<Track>& list, const Result& event, int type) {
    bool isGiven = false;
    for (const Track& track : list) {
        auto playing = std::make_shared<PlayingAction>();
        playing->actor = node;
        // Points into m_lists, which the constructor fills. Changing a list while its tracks play
        // would leave this pointer dangling.
        playing->track = &track;
        playing->type = type;
        if (event) {
            playing->data.target = event->target.get();
            playing->data.source = event->source.get();
            playing->data.value = event->value;
            playing->data.position = event->position;
            playing->data.cell = event->cell;
            playing->data.direction = event->direction;
            playing->data.sourceDies = event->sourceDies;
        }
        if (INode* target = playing->data.target) playing->depth = target->depth;
        // The exchange returns false once, so the first track with a 0 step gets the event itself
        // and later ones a copy without hit points. It has to be set before PlayAction, which may
        // reach that step at once.
        if (hasResult(track)) playing->result = std::exchange(isGiven, true) ? withoutAmount(event) : event;
        PlayAction(playing);
    }
    // No track has a 0 step, so nothing would tell the event later.
    if (!isGiven && type == Event_Attack) _tell(event);
}

void ActionListController::PlayNodeAction(INode* node, Result event, int type) {
    // A type above PlayList names a list directly and counts as an attack: PlayList + 12 plays
    // list 12.
    const bool isAttack = type == Event_Attack || type > PlayList;
    const std::vector<Track>* list = nullptr;
    if (!_isSkipping()) {
        const auto direct = m_lists.find(type - PlayList);
        list = type <= PlayList          ? _listOf(node, event->variant, type)
               : direct == m_lists.end() ? nullptr
                                         : &direct->second;
    }
    if (list) return _startTracks(node, *list, event, isAttack ? Event_Attack : type);
    // Without a list an attack still has to take effect, though nothing is seen. Other types have
    // no result to tell and are dropped.
    if (isAttack) _tell(event);
}

void ActionListController::PlaySkillAction(INode* node, int skill, Result event) {
    const auto id = m_skills.find(skill);
    if (id == m_skills.end()) ReportMissing("xml/act/SkillList.xml", skill);
    const auto list = id == m_skills.end() ? m_lists.end() : m_lists.find(id->second);
    // The end of m_lists also stands for an unknown skill, so one test covers both cases.
    if (_isSkipping() || list == m_lists.end()) return _tell(event);
    if (event) return _startTracks(node, list->second, event, Event_Attack);
    // Without an event the list plays at the node itself, which then can't be null. As Event_Skill
    // its 0 step goes to _tellFree and not to m_shown.
    const auto own = ActionData::make();
    own->target = node;
    own->position = node->getPosition();
    _startTracks(node, list->second, own, Event_Skill);
}

void ActionListController::_playOwn(INode* node, E_NodeEvent type, int value) {
    const NodeInfo* info = node ? node->GetNodeInfo() : nullptr;
    if (!info) return;
    NormalMap* map = SceneManager::GetInstance()->GetCurMap();
    // Moves the event down by half a cell height per unit of base width: with a width of 3 and a
    // half height of 16, y is 48 lower, besides offsetY. Without a map just the offset counts.
    const float down = map ? info->baseWidth * map->GetAreaInfo(0).halfCellHeight() : 0;
    const auto event = ActionData::make();
    event->target = node;
    event->value = value;
    event->position = node->getPosition() - Point(info->offsetX, info->offsetY + down);
    PlayNodeAction(node, event, type);
}

void ActionListController::PlayFreeAction(int id, float x, float y, int depth, int type, void* user) {
    const auto list = m_lists.find(id);
    if (list == m_lists.end()) ReportMissing("xml/act/list.xml", id);
    if (_isSkipping() || list == m_lists.end()) {
        // Who waits for the end of the action is told even if nothing is played, or the wait would
        // not end.
        if (user) _tellFree(type, user);
        return;
    }
    for (const Track& track : list->second) {
        auto playing = std::make_shared<PlayingAction>();
        playing->track = &track;
        playing->type = type;
        playing->depth = depth;
        // The first track with a 0 step takes user over and the others get null. If it is still
        // set after the loop, no track will report the end, so that is done there.
        if (hasResult(track)) playing->user = std::exchange(user, nullptr);
        playing->data.position = Point(x, y);
        PlayAction(playing);
    }
    if (user) _tellFree(type, user);
}

// ---- playing

void ActionListController::PlayAction(const Playing& playing) {
    constexpr int LongestPause = 9999;
    // Runs on until a step has to wait. Above 0 is a node, 0 the moment of effect, -1 to -9999 a
    // pause in milliseconds, so -250 waits 0.25 seconds, and anything lower an effect, so -10005
    // plays effect 10005.
    while (playing->step < playing->track->size()) {
        const auto [value, z] = (*playing->track)[playing->step];
        if (value > 0) {
            INode* node = NodeManager::GetInstance()->GetNode(value, 1);
            // If there is no node or no map, the step is passed over, so the track still reaches
            // its result.
            if (node && SceneManager::GetInstance()->GetCurMap()) return _playNode(playing, node);
        } else if (value == 0) {
            playing->isShown = playing->type == Event_Attack;
            // The exchange leaves null behind, so a second 0 step in the same track doesn't count
            // the hit points again.
            playing->isShown ? _tell(std::exchange(playing->result, nullptr)) : _tellFree(playing->type, playing->user);
        } else if (value >= -LongestPause) {
            playing->pause = -value / 1000.f;
            // The step stays on the pause; OnFrame moves past it when the time is over.
            m_playing.push_back(playing);
            return;
        } else {
            EffectPlayer::GetInstance()->Play(playing->isShown ? nullptr : playing->data.target.get(), -value);
        }
        ++playing->step;
    }
}

// Sets the line from the actor's weapon to a point on the target, once for all nodes of a track.
void ActionListController::_layLine(PlayingAction& playing) {
    if (std::exchange(playing.hasLine, true)) return;
    INode *actor = playing.actor, *target = playing.data.target;
    if (!actor) return;
    int x = 0, y = 0;
    playing.from = actor->getPosition();
    if (actor->GetAttackPoint(x, y))
        playing.from += Point(x, y);
    else if (actor->isVisible())
        playing.from.y += actor->getContentSize().height / 2 * NodeScale::base;
    // Without a target, or with the actor as its own target, the line has no length and the shift
    // below is left out.
    playing.to = !target || target == actor ? playing.from : target->getPosition();
    const NodeInfo* info = target && target != actor ? target->GetNodeInfo() : nullptr;
    if (!info || !info->baseWidth) return;
    const AreaInfo& area = SceneManager::GetInstance()->GetCurMap()->GetAreaInfo(0);
    const Point line = playing.to - playing.from;
    // The factor lies between -1 and 1, so the point moves by up to half the base width: for a
    // width of 4, from -2 to 2 half cells.
    const float aside = info->baseWidth * 0.5f * (rand() % 2001 / 1000.f - 1);
    // The end moves along the line, so its direction stays: on a line of 100 by 50, 10 in x goes
    // with 5 in y. Dividing by the longer side keeps the divisor from being 0; the second branch
    // tests for a line without length.
    if (std::abs(line.x) > std::abs(line.y)) {
        const float dx = aside * area.halfCellWidth();
        playing.to += Point(dx, line.y / line.x * dx);
    } else if (line.y != 0) {
        const float dy = aside * area.halfCellHeight();
        playing.to += Point(line.x / line.y * dy, dy);
    }
}

static Point towards(int direction) {
    // Indexed by the direction value. A value outside 0 to 7 gives no step at all.
    constexpr Point Directions[] = {{0, -1}, {-1, -1}, {-1, 0}, {-1, 1}, {0, 1}, {1, 1}, {1, 0}, {1, -1}};
    return direction >= 0 && direction < 8 ? Directions[direction] : Point();
}

constexpr int Underground = 255;  // a node's road with this value: the node is drawn below everything
static int depthOf(const INode* node, int depth) {
    const NodeInfo* info = node->GetNodeInfo();
    return info && info->road == Underground ? -1 : depth;
}

void ActionListController::_fly(const Playing& playing, INode* node, int layer) {
    constexpr int Turning = 4, TurningAlong = 5, Role = 3;
    INode *actor = playing->actor, *target = playing->data.target;
    const int direction = playing->data.direction;
    const bool isBehind = direction >= Dir_UpLeft && direction <= Dir_UpRight;
    // With the actor at depth 40 and the target at 55, a node that flies upwards gets 39, behind
    // the actor, and another gets 56, in front of both.
    const int front = std::max(actor->depth, target ? target->depth : 0);
    node->depth = depthOf(node, isBehind ? actor->depth - 1 : front + 1);
    // Set before the node is added and moved, so an end that comes at once isn't missed.
    node->SetMoveEndEvent({this, &ActionListController::OnActionEnd});
    SceneManager::GetInstance()->GetCurMap()->AddNode(node, nullptr, layer, 0, 0);
    if (node->GetNodeInfo()->type == Role)
        return ActionPlayer::GetInstance()->MoveTo(node, playing->to.x, playing->to.y, false);
    node->Play(0);
    node->direction = u8(direction);
    Point goal = playing->to;
    // These two don't travel to the target. Their goal is one step from the start, such as x + 1
    // for direction 6. With an attack point, Turning follows the actor's direction, the saved one
    // first; otherwise the direction of the event stays.
    if (node->moveType == Turning || node->moveType == TurningAlong) {
        int x = 0, y = 0;
        if (node->moveType == Turning && actor->GetAttackPoint(x, y))
            node->direction = actor->savedDirection != Dir_None ? actor->savedDirection : actor->direction;
        goal = playing->from + towards(node->direction);
    }
    node->MoveTo(m_speed, goal.x, goal.y);
}

// A node without a picture, such as one whose file is missing, never ends by itself, so it ends at once.
void ActionListController::_playNode(const Playing& playing, INode* node) {
    _showNode(playing, node);
    // The end may already have come inside _showNode, and the track may have moved on to another
    // node; the comparison keeps the step from being ended twice.
    if (playing->node.get() == node && node->statusId == -1) OnActionEnd(node);
}

void ActionListController::_showNode(const Playing& playing, INode* node) {
    const NodeInfo* info = node->GetNodeInfo();
    NormalMap* map = SceneManager::GetInstance()->GetCurMap();
    int layer = (*playing->track)[playing->step].z;
    // A depth of 0 means that the track names no layer, so the node's own data choose one.
    if (layer == 0 && info) {
        layer = info->road == Underground         ? 0
                : info->outerWidth == Underground ? NormalMap::Layer_Top
                                                  : NormalMap::Keep;
    }
    playing->node = node;
    // Has to be entered before the node plays: OnActionEnd finds the track through this entry and
    // would otherwise just take the node off the map.
    m_playing.push_back(playing);

    const bool isLaid = node->moveType == 1 || (node->moveType >= 3 && node->moveType <= 5);
    if (playing->actor && (isLaid || playing->data.sourceDies)) {
        // Read before _layLine sets the flag. If the source dies, its first node starts at the
        // near end of the line and later ones stand at the far end.
        const bool isFirst = !playing->hasLine;
        _layLine(*playing);
        node->setPosition(playing->data.sourceDies && !isFirst ? playing->to : playing->from);
        // Later nodes of the track that aren't laid on the line read this position and so appear
        // where the line ended.
        playing->data.position = playing->to;
        // Type 3 lies on the line but doesn't fly, so its step ends when its picture has played,
        // not with a movement.
        if (isLaid && node->moveType != 3) return _fly(playing, node, layer);
        node->depth = depthOf(node, playing->actor->depth);
        node->SetPlayStopEvent({this, &ActionListController::OnActionEnd});
        node->Play(0, 0, false);
        return map->AddNode(node, nullptr, layer, 0, 0);
    }

    const bool showsValue = playing->type == Event_Hurt || playing->type == Event_Collect;
    const ActionData& data = playing->data;
    node->SetPlayStopEvent({this, &ActionListController::OnActionEnd});
    node->setPosition(data.position ? *data.position
                      : data.target ? data.target->getPosition()
                                    : map->GetMapPositionByCell(0, data.cell.x, data.cell.y, true));
    node->depth = depthOf(node, playing->depth);
    node->Play(showsValue ? data.value : 0, 0, false);
    map->AddNode(node, nullptr, layer, 0, 0);
}

static void removeFromMap(INode* node) {
    if (NormalMap* map = SceneManager::GetInstance()->GetCurMap()) map->RemoveNode(node);
}

// Steps that repeat the one before play the same node again.
bool ActionListController::OnActionEnd(INode* node) {
    const auto found = std::ranges::find(m_playing, node, [](const Playing& p) { return p->node.get(); });
    if (found == m_playing.end()) {  // the list was dropped when a battle began or ended
        removeFromMap(node);
        return true;
    }
    // This copy keeps the action alive when its entry is erased below.
    const Playing playing = *found;
    const Track& track = *playing->track;
    size_t next = playing->step + 1;
    // The steps 7, 7, 7 play node 7 three times without taking it off the map in between.
    while (next < track.size() && track[next].value == track[playing->step].value) {
        playing->step = next++;
        // Set to -1 to see whether Play starts anything. If it is still -1 afterwards, no end
        // would come, so the loop tries the next repetition.
        node->statusId = -1;
        node->Play(0, 0, false);
        if (node->statusId != -1) return true;
    }
    // The old entry has to go before PlayAction, which adds a new one if the next step has to
    // wait; otherwise the action would be listed twice.
    m_playing.erase(found);
    playing->node = {};
    removeFromMap(node);
    playing->step = next;
    PlayAction(playing);
    return true;
}

void ActionListController::OnFrame(float dt) {
    constexpr float Slow = 0.06f, VerySlow = 0.1f;
    // Two frames in a row of 0.06 seconds or more, or a single one above 0.1, make new actions
    // skip their pictures; a frame below 0.06 ends that. Actions that already play go on.
    m_slowFrames = dt >= Slow ? m_slowFrames + 1 : 0;
    m_skips = dt > VerySlow || m_slowFrames > 1;
    for (size_t i = 0; i < m_playing.size();) {
        const Playing playing = m_playing[i];
        const bool waits = playing->pause > 0;
        if (waits) playing->pause -= dt;
        // The reference is weak and turns empty with its node. The step then counts as ended, or
        // the track would wait forever and its result would be lost.
        const bool isGone = !waits && !playing->node;  // the node has left the map
        if ((waits && playing->pause > 0) || (!waits && !isGone)) {
            ++i;
            continue;
        }
        // The index stays, as the next entry moves into this place. PlayAction may add the action
        // again at the end, where this pass still reaches it, so a new pause already loses dt in
        // this frame.
        m_playing.erase(m_playing.begin() + i);
        ++playing->step;
        PlayAction(playing);
    }
}

void ActionListController::Clear() {
    // Drops the tracks without telling their results. Nodes that are still on the map are taken
    // off by OnActionEnd, which finds no entry for them.
    m_playing.clear();
    m_slowFrames = 0;
    m_skips = false;
}
