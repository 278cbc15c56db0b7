/*
 * Plays the server's answers as pictures that fly between boxes, targets and buttons. The source
 * box is emptied when a dish sets off, and the goal is copied from the record when the picture
 * lands, so m_board follows what the player sees. A picture is taken from m_idle or cloned,
 * belongs to m_flying as a dish or to m_rewards as a reward, and goes back to m_idle at its end.
 * _stopAllEffect cuts all this short without running the landings.
 */
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Event/MiniGame/CurveBy.h"
#include "Classes/UI/Event/MiniGame/MiniGameCarnFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

// The player's record, which can be ahead of m_board while pictures fly.
static const MSG_RESP_AC_CARNIVAL_INFO& record() { return Player_MiniGame::m_pThis->GetCarnivalInfo(); }

// ---- pictures that fly. They are kept for the next time.

D_Image* MiniGameCarnFrame::_getFlyImage(const std::string& file, const D_Control& from) {
    auto* pattern = Get<D_Image>("#E_A");
    D_Image* image = nullptr;
    if (m_idle.empty()) {
        image = static_cast<D_Image*>(pattern->Clone());
        // With no idle picture, all clones are in the two containers, so their sizes add up to an
        // unused number: 2 dishes and 5 rewards in the air give N_7.
        pattern->GetCanvas()->Append(image, FormatText("N_%d", {m_flying.size() + m_rewards.size()}));
    } else {
        image = m_idle.back();
        m_idle.pop_back();
    }
    image->SetImage(file);
    image->setVisible(true);
    image->setPosition(_cornerOf(from));
    return image;
}

Point MiniGameCarnFrame::_cornerOf(const D_Control& control) {
    // Goes through world coordinates, because the control and the pictures have different parents.
    return Get("#E_A")->getParent()->toNode(control.toWorld({}));
}

void MiniGameCarnFrame::_flyDish(const std::optional<Flight>& flight, u16 dish, const D_Control& from,
                                 const D_Control& to, float seconds, float pause) {
    D_Image* image = _getFlyImage(FormatText("ui/res/Carn/Icon/%d.png", {dish}), from);
    // Without a flight the picture just vanishes on landing; _playServe uses this for the second
    // dish.
    m_flying[image] = flight;
    Point goal = _cornerOf(to);
    if (&to == Get("#Del"))  // into its middle
        goal += Point(float((to._width() - image->_width()) / 2), float((to._height() - image->_height()) / 2));
    image->runAction(
        act::sequence({act::moveTo(seconds, goal), act::delay(pause), act::call([this, image] { _flyEnd(image); })}));
}

void MiniGameCarnFrame::_leave(int box) {
    _dishIn(box)->setVisible(false);
    // From here on the board counts the box as the record has it, though the picture is still on
    // its way.
    m_board.CopyCell(record(), box);
    if (box == m_selected && !m_board[box].dish) _selItem(None);  // chosen while the answer was on its way
}

// ---- the server's answers

void MiniGameCarnFrame::_playOpt(const Flight& flight) {
    const D_Canvas& box = *_dishIn(flight.first);
    // The new dish isn't in m_board yet, so its number comes from the record; the box itself is
    // refreshed on landing.
    if (flight.change == Carnival_Added)
        return _flyDish(flight, record().cells[flight.first].dish, *Get("#Add"), box, 0.3f);
    // Must be read before _leave overwrites the cell.
    const u16 dish = m_board[flight.first].dish;
    if (flight.change == Carnival_Served) {
        _playServe(flight);
    } else {
        const bool isDeleted = flight.change == Carnival_Deleted;
        _flyDish(flight, dish, box, isDeleted ? *Get("#Del") : *_dishIn(flight.second), isDeleted ? 0.5f : 0.2f,
                 isDeleted ? 0.15f : 0);
        _leave(flight.first);
        if (isDeleted) _playDelete();
    }
    _selItem(m_selected);
}

void MiniGameCarnFrame::_playDelete() {
    D_Control* light = Get("#Del.a1");
    // An earlier run may have been cut off while the light was scaled, hence the reset to 1.
    light->stopAllActions();
    light->setScale(1);
    // The wait of 0.5 seconds matches the dish's flight to "#Del". With both scalings m_isDeleting
    // stays set for 0.9 seconds.
    light->runAction(
        act::sequence({act::delay(0.5f), act::scaleTo(0.2f, 1.2f), act::scaleTo(0.2f, 1), act::call([this] {
                           m_isDeleting = false;
                           _selItem(m_selected);
                       })}));
    m_isDeleting = true;
}

void MiniGameCarnFrame::_playServe(const Flight& flight) {
    const int boxes[] = {flight.first, flight.second};
    for (size_t i = 0; i < flight.target.count; ++i) {
        if (boxes[i] == None) continue;
        // A dish still moving into this box has to land before it can set off again.
        _stopFly(boxes[i]);
        // Only the first dish carries the flight, so the rewards fly once although two dishes may
        // land.
        _flyDish(i ? std::nullopt : std::optional(flight), flight.target.dishes[i], *_dishIn(boxes[i]),
                 *Get(FormatText("#ListA.A%d.A.A%d.Img", {flight.row, i + 1})), 0.5f);
        _leave(boxes[i]);
    }
}

void MiniGameCarnFrame::_flyEnd(D_Image* image) {
    // The entry is taken out first and the picture made idle, so _flyRewards below can use it
    // again at once.
    const auto flight = m_flying.extract(image).mapped();
    image->setVisible(false);
    m_idle.push_back(image);
    if (!flight) return;
    switch (flight->change) {
        case Carnival_Merged:
            _showMerged(flight->second);
            break;
        case Carnival_Added:
            _refreshBoxItem(flight->first, true);
            break;
        case Carnival_Deleted:
            _selItem(m_selected);
            break;
        case Carnival_Served:
            _refreshBoxItem(flight->first, true);
            _refreshBoxItem(flight->second, true);
            // Returns early because _flyRewards sees to the targets itself.
            return _flyRewards(*flight);
        default:
            // For the other changes, such as a move, second is the goal box.
            _refreshBoxItem(flight->second, true);
    }
    _refreshDishTarget();
}

// Boxes beside merged dishes may open.
void MiniGameCarnFrame::_showMerged(int box) {
    constexpr int Opened = 738, Merged = 739, Side = CarnivalSide;
    // Must be read before the refresh, which replaces the cell.
    const bool wasCovered = m_board[box].state != Cell_Open;
    _refreshBoxItem(box, true);
    if (box >= Side) _refreshBoxItem(box - Side, true);
    if (box + Side < CarnivalBoard::Boxes) _refreshBoxItem(box + Side, true);
    // The row's ends have no neighbour on that side. With a side of 7, box 13 closes its row: 14 %
    // 7 is 0, so box 14 in the next row is left alone.
    if (box % Side) _refreshBoxItem(box - 1, true);
    if ((box + 1) % Side) _refreshBoxItem(box + 1, true);
    _playUIEffect(wasCovered && m_board[box].state == Cell_Open ? Opened : Merged, _dishIn(box)->GetCanvas());
}

// If a dish is still flying into the box, it arrives at once.
void MiniGameCarnFrame::_stopFly(int box) {
    const auto move = std::ranges::find_if(m_flying, [=](const auto& flying) {
        return flying.second && flying.second->change == Carnival_Moved && flying.second->second == box;
    });
    if (move == m_flying.end()) return;
    D_Image* image = move->first;
    // Otherwise the queued call would run _flyEnd a second time, for a picture that has no entry
    // in m_flying any more.
    image->stopAllActions();
    _flyEnd(image);
}

// ---- rewards of a target

void MiniGameCarnFrame::_flyRewards(const Flight& flight) {
    const auto fly = [&](int amount, const char* reward, const char* to, float seconds) {
        const auto* from = Get<D_Image>(FormatText("#ListA.A%d.%s", {flight.row, reward}));
        if (!amount || !from) return;
        // Five pictures for each reward, whatever its amount; an amount of 0 sends none.
        for (float offset : {30.f, 60.f, -30.f, -60.f, 0.f}) _flyOneToTarget(*from, offset, *Get(to), seconds);
    };
    fly(flight.target.firstReward, "R1", "#BtnBp", 0.5f);
    fly(flight.target.secondReward, "R2", "#ResT", 0.3f);
    _syncDishTarget();  // unless a dish still flies
}

// The reward hops aside first.
void MiniGameCarnFrame::_flyOneToTarget(const D_Image& reward, float offset, const D_Control& to, float seconds) {
    constexpr float Hop = 0.35f;
    constexpr int EnergyCame = 740;
    const auto random = [](int least, int most) { return float(randomBetweenInt(most + 1, least)); };
    D_Image* image = _getFlyImage(reward.GetImageName(), reward);
    m_rewards.push_back(image);
    const Point end{offset + random(-15, 14), random(-20, 9)};
    // With an offset of 60 and random parts of 0, the curve's points are (27, 120), (45, 30) and
    // (60, 0).
    const Point first{0.45f * end.x, 120 + random(-10, 9)}, second{0.75f * end.x, 30 + random(-10, 9)};
    // Of the five pictures only the one with offset 0 plays the effect, so it comes once.
    const bool isEnergy = !offset && &to == Get("#ResT");
    image->runAction(act::sequence(
        {CurveBy(image, Hop, first, second, end), act::moveTo(seconds, _cornerOf(to)), act::call([=, this] {
             if (isEnergy) _playUIEffect(EnergyCame, "#ResT");
             _flyEndTarget(image);
         })}));
}

void MiniGameCarnFrame::_flyEndTarget(D_Image* image) {
    image->setVisible(false);
    // A picture must not be in m_rewards and m_idle together, or it could be handed out twice and
    // its name count would be wrong.
    std::erase(m_rewards, image);
    m_idle.push_back(image);
    _syncDishTarget();  // once the last reward has landed
}

void MiniGameCarnFrame::_stopAllEffect() {
    // Dishes join the rewards so that one loop stops both. Their landings don't run, so the caller
    // has to redraw the boxes, as _copyAll does.
    for (const auto& [image, flight] : m_flying) m_rewards.push_back(image);
    m_flying.clear();
    for (D_Image* image : m_rewards) {
        image->stopAllActions();
        image->setVisible(false);
    }
    m_idle.insert(m_idle.end(), m_rewards.begin(), m_rewards.end());
    m_rewards.clear();
    // Cleared by hand, since the light's action that would clear it is stopped below.
    m_isDeleting = false;
    if (!GetRoot()) return;
    _stopUIEffect("#ResT");
    Get("#Del.a1")->stopAllActions();
}
