// Texts and pictures over the world's plots.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/GuildWar/GVGPlayer.h"
#include "Classes/Logic/GuildWar/Player_GVG.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Logic/scene/BattlePalacesBaseScene.h"
#include "Classes/UI/GuildWar/GVGMainFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"

using engine::Node;
using engine::Point;
using engine::Sprite;

// Builds what is drawn over the plots of the guild war's map, such as names, owners' colours,
// fights, fences and countdowns, and keeps the countdowns running. A public call gets an empty
// node from _mark, which puts it into a layer, records it in m_marks and decides whether it shows;
// small helpers then fill it. Names take a detour: callers change a stored Sign, and the mark is
// redrawn from it when something differs. UpdateTime later finds the time labels by their tag,
// rewrites them and drops marks whose time is up. While m_layers[0] is null, these calls create
// nothing.
constexpr int TimeTag = 1, IconTag = 2;
constexpr engine::Color Ours{78, 228, 255}, Enemies{253, 110, 120};

// Sets the same scale on both axes, so a caller that wants a mirrored or stretched picture calls
// setScaleX on the returned sprite afterwards.
static Sprite* add(Node* mark, Sprite* picture, Point at, float scale = 1) {
    picture->setPosition(at);
    picture->setScale(scale);
    mark->addChild(picture);
    return picture;
}

static Sprite* add(Node* mark, const std::string& frame, Point at, float scale = 1) {
    return add(mark, Sprite::createWithFrameName(frame), at, scale);
}

static engine::TextLabel* write(Node* mark, const std::string& text, float size, Point at,
                                engine::Color color = {255, 255, 255}) {
    auto* label = engine::TextLabel::create(text, size);
    label->setPosition(at);
    label->setColor(color);
    mark->addChild(label);
    return label;
}

// Negative values are clamped before the cast; -1 as u32 would be 4294967295 and show as an
// enormous time.
static std::string timeOf(int seconds) { return FormateTime(u32(std::max(seconds, 0)), Time_Seconds, true); }

static void addTime(Node* mark, int seconds, Point at, float scale, engine::Color color = {255, 255, 255}) {
    auto* label = engine::BitmapLabel::create(timeOf(seconds), "font/font_1.fnt");
    // The mark then stays without a time; setTime and placeTime look the label up by its tag and
    // cope with its absence.
    if (!label) return;
    label->setAnchor({0.5f, 0.5f});
    label->setPosition(at);
    label->setScale(scale);
    label->setColor(color);
    mark->addChild(label, 1, TimeTag);
}

static std::string occupiedFor(int seconds) {
    constexpr u32 Occupied = 133247;
    return GetTextInfo(Occupied) + ("\n" + timeOf(seconds));
}

// An icon and the time, side by side in the middle.
static void placeTime(Node& mark) {
    // With an icon 40 wide and a time 100 wide at scale 0.5, left is -(40 + 10 + 50) / 2 = -50, so
    // the icon's centre goes to -30 and the time's to 25. The icon's width is taken unscaled, so
    // it has to be added at scale 1.
    constexpr float Gap = 10;
    Node *icon = mark.getChildByTag(IconTag), *time = mark.getChildByTag(TimeTag);
    // A shield has no child with IconTag, so its time stays where addTime put it.
    if (!icon || !time) return;
    const float width = icon->getContentSize().width, text = time->getContentSize().width * time->getScale();
    const float left = -(width + Gap + text) / 2;
    icon->setPosition(left + width / 2, icon->getPosition().y);
    time->setPosition(left + width + Gap + text / 2, time->getPosition().y);
}

// The label's class tells the kind of countdown: a TextLabel holds the two lines of a contested
// plot, a BitmapLabel a bare time. The latter is placed again because its width changes with its
// digits.
static void setTime(Node& mark, int seconds) {
    Node* label = mark.getChildByTag(TimeTag);
    if (auto* text = dynamic_cast<engine::TextLabel*>(label)) return text->setText(occupiedFor(seconds));
    if (auto* time = dynamic_cast<engine::BitmapLabel*>(label)) time->setText(timeOf(seconds));
    placeTime(mark);
}

// ---- one mark of each kind for a plot

Node* BattlePalacesBaseScene::_mark(E_Mark kind, int floor, E_Layer layer, int above) {
    // The former mark has to leave its layer first, or its node would stay there with no entry in
    // m_marks to remove it by.
    _drop(kind, floor);
    Node* mark = Node::create();
    mark->setPosition(_at(floor));
    // Plots lower on the map are drawn in front: y = -300 gives depth 300, y = -200 gives 200.
    // above shifts a mark just before or behind its own plot.
    m_layers[layer]->addChild(mark, int(-_at(floor).y) + above);
    m_marks[kind][floor] = mark;
    _show(kind, floor, mark);
    return mark;
}

// Does nothing if the plot has no such mark, so callers needn't check.
void BattlePalacesBaseScene::_drop(E_Mark kind, int floor) {
    const auto mark = m_marks[kind].extract(floor);
    if (mark) mark.mapped()->removeFromParent();
}

// Frames missing from the cache are skipped, but the time for one frame still comes from count: 15
// frames in 3 seconds get 0.2 each, and if 10 are found the loop lasts 2 seconds.
void BattlePalacesBaseScene::_play(Sprite& sprite, const char* frames, int first, int count, float seconds) {
    std::vector<engine::Ptr<engine::SpriteFrame>> found;
    for (int i = 0; i < count; ++i)
        if (auto* frame = engine::SpriteFrameCache::instance()->find(FormatText(frames, {first + i})))
            found.emplace_back(frame);
    if (found.empty()) return;
    sprite.setFrame(found.front().get());
    // Otherwise a loop started earlier would go on beside the new one and both would set the
    // frame. This also ends other actions of the sprite.
    sprite.stopAllActions();
    sprite.runAction(engine::act::forever(engine::act::animate(found, seconds / float(count))));
}

// Call it before the knight's picture is added, so that the shadow lies beneath him.
void BattlePalacesBaseScene::_addShadow(Node& knight) {
    const engine::Rect onSheet(Point(298, 270), engine::Size(149, 108));
    add(&knight, Sprite::create("map/Shadow.png.pvr.ccz", onSheet), {}, 0.5f);
}

// Hides the plot's name while the panel about the plot is open, and its owner's colour while it is highlighted.
void BattlePalacesBaseScene::_show(E_Mark kind, int floor, Node* mark) {
    const GVGLot* picked = GetGVGPlayer()->GetPickedLot();
    // The frame's m_pThis is used last, after the kind and the picked plot match, so marks of
    // other plots don't need the panel to exist.
    const bool isCovered = (kind == Mark_Sign || kind == Mark_Label) && picked && picked->GetId() == floor &&
                           GVGMainFrame::m_pThis->IsShowOperatorBtn();
    const bool isReplaced = kind == Mark_Manor && floor == m_highlighted;
    const engine::Size size(m_cell.width * 3, m_cell.height * 6);  // names stand high above their plot
    mark->setVisible(!isCovered && !isReplaced && _isInView(mark->getPosition(), size));
}

// ---- names

void BattlePalacesBaseScene::_changeSign(int floor, const std::function<void(Sign&)>& change) {
    if (!m_layers[0]) return;
    // Changed as a copy, so that it can be compared with the stored sign. An update that brings
    // the same values leaves the nodes alone.
    Sign sign = m_signs[floor];
    change(sign);
    if (sign == m_signs[floor]) return;
    m_signs[floor] = sign;
    _drawSign(floor, sign);
}

void BattlePalacesBaseScene::_drawSign(int floor, const Sign& sign) {
    constexpr float NameY = 220, OwnerY = 270, NameSize = 28;
    const bool isNations = Player_GVG::m_pThis->IsGVGThorns();
    Node* mark = _mark(Mark_Sign, floor, Layer_Signs);
    Sprite* ground = add(mark, "Map40uibuildings_name_bg_260_40.png", {0, NameY}, 1.34f);
    auto* name = write(mark, FormatText("%s Lv.%d", {sign.name, sign.level}), NameSize, {0, NameY});
    // Fits the ground to the name, with 30 to spare on both sides; the height keeps the scale
    // 1.34. A name 290 wide on a picture 260 wide gives 350 / 260, about 1.35. The lower limit of
    // 1 avoids a division by zero.
    if (isNations)
        ground->setScaleX((name->getContentSize().width + 60) / std::max(ground->getContentSize().width, 1.f));
    // Negative: the x of the ground's left end, measured from the mark's middle. It has to be read
    // after the ground got its final width.
    const float left = ground->getContentSize().width * ground->getScaleX() / -2;
    if (!sign.icon.empty()) add(mark, Sprite::create(sign.icon), {left - 10, NameY}, 0.5f);
    if (!sign.alliance.empty()) {
        add(mark, sign.isEnemy ? "Map40uienemy4.png" : "Map40uiour4.png", {0, OwnerY}, 1.7f);
        write(mark, sign.alliance, isNations ? 30 : 32, {0, OwnerY}, sign.isEnemy ? Enemies : Ours);
    }
    if (sign.troops < 1) return;
    // With an owner's line the garrison stands halfway between the name at 220 and the owner at
    // 270, else beside the name.
    const float y = sign.alliance.empty() ? 221 : 245;
    const bool isBesideName = isNations && sign.alliance.empty();
    // Since left is negative, 70 - left lies 70 beyond the right end of the ground: for left =
    // -175 it is 245.
    const float x = isBesideName ? 70 - left : 240;
    add(mark, "Map40uidefensebg.png", {x, y}, 1.4f);
    write(mark, std::to_string(sign.troops), NameSize, {x + (isBesideName ? 30.f : 25.f), y});
}

// Keeps the alliance set by CreateGuildName. Both calls write troops, so the later one decides the
// garrison shown.
void BattlePalacesBaseScene::UpdateBuildingsInfoNode(int floor, const std::string& name, int level, int troops) {
    _changeSign(floor, [&](Sign& sign) {
        sign.name = name;
        sign.icon = _signOf(floor);
        sign.level = level;
        sign.troops = troops;
    });
}

void BattlePalacesBaseScene::CreateGuildName(int floor, const std::string& alliance, int troops, bool isEnemy) {
    _changeSign(floor, [&](Sign& sign) {
        sign.alliance = alliance;
        sign.troops = troops;
        sign.isEnemy = isEnemy;
    });
}

void BattlePalacesBaseScene::RemoveGuildName(int floor) {
    // Clears the garrison along with the owner but keeps name, level and icon. The check avoids an
    // empty entry in m_signs for a plot without a sign.
    if (m_signs.contains(floor)) CreateGuildName(floor, "", 0, false);
}

void BattlePalacesBaseScene::SetGuildFloor(int floor, E_Manor manor, const std::string& name, int city) {
    if (!m_layers[0]) return;
    // Must come before CreateManor, which asks _isLarge for the size of the colour's picture.
    _cover(floor);
    m_camps.insert(floor);
    m_isOutdated = true;
    for (auto& [first, area] : std::exchange(m_areas, {})) area.remove();  // they are made anew when next shown
    // The last digit of the city's number is its level: 23 shows as level 3.
    UpdateBuildingsInfoNode(floor, name, city % 10, 0);
    CreateManor(manor, floor);
}

// ---- the owner of a plot

void BattlePalacesBaseScene::CreateManor(E_Manor manor, int floor) {
    // Indexed by E_Manor, so the order must match the enum. Manor_Foreign on a large building
    // gives "Map40effect1enemy03.png", on a single plot "Map40effect1enemy0.png".
    constexpr const char* Names[] = {"our0", "enemy0", "neutral0"};
    if (!m_layers[0]) return;
    const std::string frame = std::string("Map40effect1") + Names[manor] + (_isLarge(floor) ? "3.png" : ".png");
    add(_mark(Mark_Manor, floor, Layer_Colours), frame, {-3, 0}, m_floorScale * m_world.colours);
}

void BattlePalacesBaseScene::CreateGuardEffect(int floor, bool isEnemy, const std::string& name) {
    if (!m_layers[0]) return;
    constexpr float BannerY = 140;
    Node* mark = _mark(Mark_Guard, floor, Layer_Knights);
    _addShadow(*mark);
    // The negative x scale mirrors the knight without changing his size.
    add(mark, isEnemy ? "qishi0127.png" : "qishi1127.png", {0, 30}, 0.8f)->setScaleX(-0.8f);
    // A mark of its own, because the banner belongs to the layer of signs while the knight is
    // sorted among the other knights.
    Node* banner = _mark(Mark_Banner, floor, Layer_Signs);
    add(banner, isEnemy ? "Map40uienemy3_260_50.png" : "Map40uiour3_260_50.png", {0, BannerY});
    write(banner, name, 30, {0, BannerY});
}

// ---- events on a plot

void BattlePalacesBaseScene::CreateFightEffect(int floor) {
    // A fight already shown is left alone, so repeated calls don't start its animation over.
    if (!m_layers[0] || m_marks[Mark_Fight].contains(floor)) return;
    _play(*add(_mark(Mark_Fight, floor, Layer_Knights), Sprite::create(), {}), "%d.png", 2118100, 15, m_world.fight);
}

// By the clock, so that all frames blink in step.
static void blink(Sprite& frame) {
    constexpr double Cycle = 2000;
    // The action keeps a plain reference to the sprite that runs it, so it must not be run on
    // another node.
    frame.runAction(engine::act::forever(engine::act::during(1, [&frame](float) {
        // Runs from 0 to 1 within a cycle. The opacity falls from 255 to 0 at the middle and rises
        // again; at 500 of 2000 it is 127.
        const double time = std::fmod(engine::Director::instance()->now() - engine::TimeStamp(), Cycle) / Cycle;
        frame.setOpacity(u8(255 * std::abs(2 * time - 1)));
    })));
}

void BattlePalacesBaseScene::CreateProtectEffect(int floor, bool isEnemy) {
    if (!m_layers[0]) return;
    // A large building gets one animated light; a single plot gets a fence in two halves.
    if (_isLarge(floor)) {
        Sprite* light = add(_mark(Mark_Protection, floor, Layer_Lights), Sprite::create(), {0, 100}, m_world.light);
        return _play(*light, "guangzhao%d.png", 0, 10, 1);
    }
    const std::string frame = m_world.floors + std::string(isEnemy ? "red_frame" : "blue_frame");
    const Point at(m_world.fence.x, m_world.fence.y);
    // The halves enclose what stands on the plot: with the plot at depth 300, the lower one is at
    // 301 and the upper one at 299.
    blink(*add(_mark(Mark_Protection, floor, Layer_Fields, 1), frame + "_down.png", at, m_world.fence.scale));
    blink(*add(_mark(Mark_FarFence, floor, Layer_Fields, -1), frame + "_up.png", at, m_world.fence.scale));
}

void BattlePalacesBaseScene::CreateProtectShieldEffect(int floor) {
    const GVGLot* lot = GetGVGPlayer()->GetLot(floor);
    // Rounded up, so 0.2 seconds still count as 1 and the shield stays until the protection is
    // over. An unknown plot counts as unprotected.
    const int seconds = lot ? int(std::ceil(GetGVGPlayer()->GetProtection(*lot))) : 0;
    // Dropped before the check, so that a call for a plot whose protection has ended removes its
    // shield.
    _drop(Mark_Shield, floor);
    if (seconds < 1 || !m_layers[0]) return;
    Node* mark = _mark(Mark_Shield, floor, Layer_Signs);
    add(mark, Sprite::create("ui/res/flame_defend_gold.png"), {0, 40}, 1.3f);
    add(mark, Sprite::create("ui/res/flame_defend_yinzi.png"), {0, -65}, 1.38f)->setOpacity(200);
    addTime(mark, seconds, {0, -50}, 0.8f, {231, 9, 9});
}

void BattlePalacesBaseScene::CreateAbandonTime(int floor, u32 seconds) {
    constexpr u32 GivenUp = 34160;
    if (!m_layers[0]) return;
    const float y = _isLarge(floor) ? 130 : 60;
    Node* mark = _mark(Mark_Abandoned, floor, Layer_Signs);
    add(mark, "Map40uibuildings_name_bg_200_70.png", {0, y});
    write(mark, GetTextInfo(GivenUp), 26, {0, y + 15}, {255, 175, 164});
    add(mark, "Map40uiabandon.png", {0, y - 15})->setTag(IconTag);
    addTime(mark, int(seconds), {0, y - 15}, 0.5f);
    placeTime(*mark);
    // The end is stored rather than the rest, so missed updates don't delay the countdown: 90
    // seconds from 1000 end at 1090, and at 1030 the label shows 60.
    m_abandonEnds[floor] = u32(ServerNow()) + seconds;
}

void BattlePalacesBaseScene::CreateOccupying(int floor) {
    GVGPlayer* world = GetGVGPlayer();
    const GVGLot *lot = world->GetLot(floor), *camp = world->GetLot(world->GetSelfGuildLotID());
    if (!lot || !m_layers[0]) return;
    // Without a camp of the player's own guild the plot counts as foreign and the text is red.
    const bool isOurs = camp && lot->GetLotInfo().holder == camp->GetLotInfo().holder;
    Node* mark = _mark(Mark_Contested, floor, Layer_Signs);
    Sprite* ground = add(mark, Sprite::create("ui/res/CampStar/b6.png"), {0, -100});
    ground->setScaleX(3);
    ground->setScaleY(4);
    const engine::Color color = isOurs ? engine::Color{119, 236, 43} : engine::Color{248, 39, 11};
    // Tagged so that UpdateTime can find and rewrite it.
    write(mark, occupiedFor(int(lot->GetTimeLeft())), 30, {0, -100}, color)->setTag(TimeTag);
}

void BattlePalacesBaseScene::CreateTriangle(int floor) {
    // Keeps a triangle that is already moving from jumping back to its start.
    if (!m_layers[0] || m_marks[Mark_Label].contains(floor)) return;
    const float y = _isLarge(floor) ? 320 : 50;
    Sprite* triangle = add(_mark(Mark_Label, floor, Layer_Signs), "Map40uisj.png", {0, y});
    triangle->runAction(engine::act::forever(
        engine::act::sequence({engine::act::moveTo(0.7f, {0, y + 10}), engine::act::moveTo(0.3f, {0, y - 10})})));
}

// ---- time

// A clock and the time, side by side in the middle above the knight.
void BattlePalacesBaseScene::_showTime(const Path& path) {
    constexpr float Y = 115, Overlap = 12;
    if (!path.time) return;
    // The text is set before its width is measured, as the pair is centred anew for each length of
    // text.
    path.time->setText(timeOf(int(std::ceil(path.march->left))));
    const float clock = path.clock->getContentSize().width,
                text = path.time->getContentSize().width * path.time->getScale();
    const float left = -(clock + text - Overlap) / 2;
    path.clock->setPosition({left + Overlap / 2, Y});
    path.time->setPosition({left + clock, Y});
}

void BattlePalacesBaseScene::UpdateTime() {
    GVGPlayer* world = GetGVGPlayer();
    const auto countDown = [&](E_Mark kind, const std::function<int(int floor)>& left) {
        // Loops over a copy, because _drop erases from the map itself.
        for (const auto& [floor, mark] : std::map(m_marks[kind])) {
            const int seconds = left(floor);
            // A given-up plot still shows zero and goes once the rest is negative; the others go
            // at zero. Hidden marks are dropped in time too, but their text isn't rewritten.
            if (seconds < (kind == Mark_Abandoned ? 0 : 1))
                _drop(kind, floor);
            else if (mark->isVisible())
                setTime(*mark, seconds);
        }
    };
    countDown(Mark_Shield, [&](int floor) {
        const GVGLot* lot = world->GetLot(floor);
        return lot ? int(std::ceil(world->GetProtection(*lot))) : 0;
    });
    countDown(Mark_Contested, [&](int floor) {
        const GVGLot* lot = world->GetLot(floor);
        return lot ? int(lot->GetTimeLeft()) : 0;
    });
    // Widened to i64 first, so that a moment past the end gives -1 rather than a huge unsigned
    // number.
    countDown(Mark_Abandoned, [&](int floor) { return int(i64(m_abandonEnds[floor]) - ServerNow()); });
    for (auto& [id, path] : m_paths)
        if (path.rider->isVisible()) _showTime(path);
}
