/*
 * Fills the sea with swimmers, moves them and settles what a touch of the hook does.
 * _createElements picks what lives in which row, and _create gives it a canvas, a picture and a
 * place. During the game _updateFishes swims the fish and shows what is near the view, while
 * _checkCollision turns a touch into _bump on the way down or _catch on the way up. The sign of
 * m_speed decides between the two, and the position of m_world links the sea's coordinates to
 * those of the hook. Both maps are keyed by row, so a swimmer has to stay near its row for a touch
 * to be found.
 */
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Event/Fishing/FishCard.h"
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

using namespace engine;

constexpr int RareStars = 4;  // a fish with at least so many stars shines

static bool draw() { return randomBetweenInt(100, 0) > 50; }
// Takes the size from the Y scale, which stays positive, so that repeated calls cannot shrink or
// distort the picture. The Y scale must therefore be set first.
static void flip(Node& picture) { picture.setScaleX(draw() ? -picture.getScaleY() : picture.getScaleY()); }

// ---- the fish of the sea

void MiniGameFishingFrame::_createElements(int deepest) {
    m_elements->RemoveAll();
    Get<D_Canvas>("CanvasUI.CanvasHook.Canvas")->RemoveAll();
    const int rowCount = m_deepest / m_interval;
    StaticDB::FishingRows rows;
    for (const auto& [type, swimmers] : {std::pair(Fish_Sundries, &m_sundries), std::pair(Fish_Fish, &m_fishes)}) {
        std::vector<u8> forced;
        for (const FishCount one : m_start.forced()) {
            const auto found = StaticDB::GetMiniGameFishingInfo().elements.find(u8(one.element));
            if (found == StaticDB::GetMiniGameFishingInfo().elements.end() || found->second->FishType != type) continue;
            // With 10 rows and 8 forced entries so far, a count of 5 adds 2. A negative count adds
            // none.
            const int room = std::max(rowCount - int(forced.size()), 0);  // no more than there are rows
            forced.insert(forced.end(), size_t(std::clamp(one.count, 0, room)), found->first);
        }
        StaticDB::FillFishingElements(rows, forced, u8(m_start.sea + 1), m_start.map, type, u32(deepest), 1000);
        _create(*swimmers, rows);
    }
    // _create leaves the trace at 0, so without this call no fish would react on the way down.
    _initFishTraceDistance();
}

void MiniGameFishingFrame::_create(Swimmers& swimmers, const StaticDB::FishingRows& rows) {
    swimmers.clear();
    const auto about = [](int middle, int room) {  // a random place in the fish's room
        const int half = std::max(room / 2, 1);
        return float(middle + randomBetweenInt(half, -half));
    };
    for (const auto& [row, element] : rows) {
        const int width = element->W ? int(GetFixedSize(element->W)) : 100;
        const int height = element->H ? int(GetFixedSize(element->H)) : 30;
        auto* canvas = autorelease(new D_Canvas(width, height));  // what the hook touches, however large the picture is
        auto* picture = autorelease(new D_Image(width, height));
        picture->SetSizeMode(Size_Natural);
        canvas->setVisible(false);
        // The minus sign keeps a fish and a sundry of the same row apart, even in row 0: "0" and
        // "-0".
        m_elements->Append(canvas, FormatText(element->FishType == Fish_Fish ? "%d" : "-%d", {row}));
        canvas->Append(picture, "Image");
        picture->setAnchor({0.5f, 0.5f});
        // ImgResMult counts in tenths: 15 makes the picture one and a half times as large.
        picture->setScale(float(element->ImgResMult) * 0.1f * GetFixedSize(1));
        picture->SetImage(FishPicture(*element));
        flip(*picture);
        _shine(*element, *canvas);
        const float y = about(m_front->_height() / 2, m_front->_height() - height);
        // Keeps the canvas inside its row. With a surface of 1000, an interval of 400 and a width
        // of 100, row 2 spans 1800 to 2200, and the middle falls between 1850 and 2150.
        const float x = about(m_surface + row * m_interval + m_interval / 2, m_interval - width);
        canvas->setPosition(x - float(width) / 2, y - float(height) / 2);
        swimmers[row] = {.element = element, .canvas = canvas, .picture = picture, .height = y, .sinks = !draw()};
    }
}

void MiniGameFishingFrame::_shine(const T_MiniGame_FishingElement& fish, D_Control& place) {
    enum { Shine = 793, Splendour = 794 };
    if (fish.FishType != Fish_Fish || fish.Star < RareStars) return;
    const int handle = place.PlayUIEffect(fish.Star == RareStars ? Shine : Splendour);
    // EffectScale counts in tenths too, and 0 falls back on the picture's scale. Dividing by the
    // scale of the place cancels it: 1.5 on a place scaled by 0.5 is set as 3.
    const float tenths = float(fish.EffectScale ? fish.EffectScale : fish.ImgResMult);
    if (Node* effect = UIEffectPlayer::GetInstance()->getChild(handle))
        effect->setScale(tenths * 0.1f / place.getScaleY());
}

// Runs again when the hook turns, so a fish that used up its distance on the way down can react
// once more on the way up. Move types below 2 get 0 and do not react.
void MiniGameFishingFrame::_initFishTraceDistance() {
    for (auto& [row, fish] : m_fishes)
        fish.trace = fish.element->MoveType >= 2 ? float(_convertCM2PX(fish.element->TraceDistance)) : 0;
}

// ---- how fish swim

void MiniGameFishingFrame::_updateFishes(float dt) {
    constexpr int Behind = 1, RareBehind = 7;
    const int passed = int(-m_world->getPositionX()) - m_surface;
    // With an interval of 400, a view of 1200 and 2000 pixels passed, first is 5 and last is 10.
    // Rows 4 to 9 are shown then, and rare fish from row -2 on.
    const int first = passed / m_interval, last = (m_front->_width() + passed) / m_interval + 2;
    const auto show = [=](int row, const Swimmer& swimmer, int behind) {
        const bool isNear = row < last && row >= first - behind;
        if (swimmer.canvas->isVisible() != isNear) swimmer.canvas->setVisible(isNear);
        return isNear;
    };
    for (const auto& [row, thing] : m_sundries) show(row, thing, Behind);
    for (auto& [row, fish] : m_fishes) {
        // Hidden fish swim too, so their height stays current for the tips. Only the canvas waits
        // until it is near the view.
        _swim(fish, dt);
        if (show(row, fish, fish.element->Star >= RareStars ? RareBehind : Behind))
            fish.canvas->setPositionY(fish.height - float(fish.canvas->_height()) / 2);
    }
}

// Tells whether the hook is close enough ahead of the fish. With a range of 200 and a fish from
// 500 to 600, the hook's middle counts from 300 to just before 600 on the way down, and from just
// after 500 to 700 on the way up.
bool MiniGameFishingFrame::_notices(const Swimmer& fish) const {
    if (fish.element->MoveType < 2 || fish.trace <= 0 || !m_speed || !fish.canvas->isVisible()) return false;
    const float hook = m_hook->getPositionX() + float(m_hook->_width()) * 0.5f;
    const float place = m_world->getPositionX() + fish.canvas->getPositionX();
    const float range = float(_convertCM2PX(fish.element->WarningRange));
    return m_speed < 0 ? hook < place + float(fish.canvas->_width()) && hook + range >= place
                       : hook > place && hook - range <= place;
}

// Moves one fish up or down for a frame. A fish that notices the hook swims at ChangeSpeed. Of
// these, move type 3 heads for the hook's height and stops there, while the others keep their
// course between bottom and top.
void MiniGameFishingFrame::_swim(Swimmer& fish, float dt) const {
    constexpr int Hunts = 3;
    const bool reacts = _notices(fish);
    const float top = float(m_front->_height()), before = fish.height;
    const float step = float(_convertCM2PX(reacts ? fish.element->ChangeSpeed : fish.element->YSpeed)) * dt;
    if (reacts && fish.element->MoveType == Hunts) {
        const float hook = m_hook->getPositionY() + float(m_hook->_height()) * 0.5f;
        fish.sinks = fish.height > hook;
        fish.height = fish.sinks ? std::max(fish.height - step, hook) : std::min(fish.height + step, hook);
    } else {
        fish.height = std::clamp(fish.height + (fish.sinks ? -step : step), 0.f, top);
        if (fish.height == (fish.sinks ? 0 : top)) {
            fish.sinks = !fish.sinks;
            flip(*fish.picture);
        }
    }
    // Charges the distance really swum, so a hunter that is level with the hook spends nothing. At
    // 0 or below, _notices turns false and the fish goes back to YSpeed.
    if (reacts) fish.trace -= std::abs(fish.height - before);
}

// ---- touches of the hook

Rect MiniGameFishingFrame::_hookRect() const { return {m_hook->getPosition(), m_hook->getContentSize()}; }

void MiniGameFishingFrame::_checkCollision() {
    // Going down, touches count at exactly the slow speed, so the fast dive, the braking and the
    // turn do no harm. Going up, they count at any speed.
    if (m_speed <= 0 && m_speed != -m_slow) return;
    const Rect hook = _hookRect();
    const float passed = -m_world->getPositionX();
    // The hook can overlap the rows beside its own, hence the search from row - 1 to row + 1. A
    // surface of 1000, an interval of 400, 2600 passed and a hook's middle at 200 give row 4.
    const int row = int((passed - float(m_surface) + hook.midX()) / float(m_interval));
    for (Swimmers* swimmers : {&m_sundries, &m_fishes})
        for (int near = row - 1; near <= row + 1; ++near) {
            // The loop counts rows and holds no iterator from one round to the next, so erasing a
            // caught swimmer does not disturb it.
            const auto found = swimmers->find(near);
            if (found == swimmers->end()) continue;
            Swimmer& swimmer = found->second;
            const Rect place(swimmer.canvas->getPosition() - Point(passed, 0), swimmer.canvas->getContentSize());
            if (!hook.intersects(place)) continue;
            if (m_speed < 0)
                _bump(swimmer);
            else if (_catch(swimmer))
                swimmers->erase(found);
        }
}

// The hook overlaps a swimmer for many frames, but isBumped lets it cost just one protection.
void MiniGameFishingFrame::_bump(Swimmer& swimmer) {
    if (std::exchange(swimmer.isBumped, true)) return;
    _refreshItemProtect(true);
    if (!draw()) swimmer.sinks = !swimmer.sinks;
}

// Returns false and leaves the swimmer in the sea if it does not fit: with a load of 9 out of 10,
// one that needs 2 is refused. One that needs 0 is taken even when the hook is full. After true,
// canvas and picture are gone from the sea, so the caller must erase the entry.
bool MiniGameFishingFrame::_catch(const Swimmer& swimmer) {
    const int room = swimmer.element->HookCount;
    if (room && m_load + room > m_capacity) return false;
    m_load += room;
    m_caught.push_back(swimmer.element->Param);
    _refreshItemFishHook();

    const bool isFish = swimmer.element->FishType == Fish_Fish;
    auto* held = Get<D_Canvas>("CanvasUI.CanvasHook.Canvas");
    if (isFish && swimmer.element->Star >= RareStars) {  // its light stays upright
        auto* light = autorelease(new D_Canvas(held->_width(), held->_height()));
        held->Append(light, FormatText("eff%d", {m_caught.size()}));
        _shine(*swimmer.element, *light);
    }
    // The original goes away with its canvas below, so the hook holds a copy.
    auto* picture = static_cast<D_Image*>(swimmer.picture->Clone());
    held->Append(picture, FormatText("%d", {m_caught.size()}));
    picture->setAnchor({0.5f, 0.5f});
    picture->setScaleX(swimmer.picture->getScaleX());
    picture->setScaleY(swimmer.picture->getScaleY());
    picture->setPosition(float(held->_width() - picture->_width()) / 2,
                         float(held->_height() - picture->_height()) / 2);
    picture->setRotation(float(isFish ? randomBetweenInt(45, -45) : randomBetweenInt(30, -30)));
    picture->setVisible(true);
    if (isFish) {  // a caught fish wriggles
        const int wide = randomBetweenInt(30, -30), little = wide / 3 * 2;
        std::vector<IntervalAction*> steps;
        // Each group of four turns adds up to 0, so the endless wriggle does not drift. A wide of
        // 30 swings to 30 and -30, then to 20 and -20, and rests for 0.05 to 0.2 seconds.
        for (const auto& [by, seconds] : {std::pair(wide, 0.2f), std::pair(little, 0.1f)})
            for (int way : {1, -1, -1, 1}) steps.push_back(act::rotateBy(seconds, float(by * way)));
        steps.push_back(act::delay(float(randomBetweenInt(20, 5)) * 0.01f));
        picture->runAction(act::forever(act::sequence(steps)));
    }
    swimmer.canvas->StopUIEffect();
    m_elements->RemoveControl(swimmer.canvas);
    return true;
}

void MiniGameFishingFrame::_refreshItemProtect(bool use) {
    // A touch beyond the last protection is not counted, which keeps the label from falling below
    // 0. Dark_Up lets the darkness lift on the way back, as the hook will not reach its lower end.
    if (use && _isProtectOver()) {
        m_hook->Get("ImageEffect")->setVisible(false);
        if (m_dark->isVisible()) m_darkness = Dark_Up;
        return;
    }
    if (use) {
        ++m_usedProtections;
        D_Control* flash = Get("#ImageEffect");
        // A hide() left over from the last flash would otherwise cut this one short.
        flash->stopAllActions();
        flash->setVisible(true);
        flash->setOpacity(76);
        flash->runAction(act::sequence({act::fadeTo(0, 0), act::hide()}));
    }
    Text("CanvasTop.CanvasItem1.Label", "%d/%d", m_protections - m_usedProtections, m_protections);
}

void MiniGameFishingFrame::_refreshItemFishHook() { Text("CanvasTop.CanvasItem2.Label", "%d/%d", m_load, m_capacity); }
