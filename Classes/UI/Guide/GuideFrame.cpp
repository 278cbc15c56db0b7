/*
 * Plays a guide story row by row above the other screens: it lights a target, points a hand at it,
 * lets a speaker talk and takes the player's touches. Begin loads the rows and schedules _tick,
 * which tries _begin each frame until _tell can show the row; a touch or the row's own condition
 * then leads to _turn. A row's callbacks may end or replace the story, so m_tale and m_row are
 * compared with saved copies after its deeds. Close, _finish and Pause go through _leave, which
 * undoes what Begin set up.
 */
#include "Classes/UI/Guide/GuideFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/FirstSteps.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideHand.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// Speakers and m_heights are indexed by GUIDE_NPC_TYPE, so the order here must match its values:
// none, left, right.
constexpr const char *Ground = "CanvasBkg",
                     *Speakers[] = {"CanvasStep_NPC_None", "CanvasStep_NPC_L", "CanvasStep_NPC_R"};
constexpr const char *SkipButton = ".SkipCanvs", *Box = ".ContentCanvs";
constexpr int TouchPriority = -222, OwnFinger = 9;

IGuideFrame::IGuideFrame(std::string layout) : BaseFrame(std::move(layout)) {
    m_layer = PlayerGuide::m_pThis->GetTopLayer();
}

static void lockCity(bool lock) {
    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    if (city && city->GetMapLayer()) city->GetMapLayer()->SetOffsetStatus(lock);
}

void GuideFrame::_initUI() {
    constexpr int AboveScreens = 9000;
    GetRoot()->ZOrder(AboveScreens);
    // The heights from the layout are kept because _speak moves a text beside its target and later
    // needs the way back. Clearing first keeps the indexes right if this runs again.
    m_heights.clear();
    for (const std::string speaker : Speakers) {
        m_heights.push_back(Get(speaker + Box)->getPositionY());
        Get(speaker + SkipButton)->SetEvtPriority(TouchPriority - 1);
        Click(speaker + SkipButton, [this] { Close(false); });
    }
}

void GuideFrame::_setText() {
    constexpr int Skip = 20;
    for (const std::string speaker : Speakers) TextId(speaker + SkipButton + ".Label", Skip);
}

// ---- a story

void GuideFrame::Begin(E_Guide story) {
    m_story = story;
    m_tale = GuideStory::Get(story);
    m_rows = m_tale->retells ? m_tale->retells() : m_tale->rows;
    m_row = 0;
    m_hasBegun = false;
    m_waited = 0;
    m_press = Press_None;
    m_speaker = GUIDE_NPC_NONE;
    Show();
    for (const std::string speaker : Speakers) Visible(speaker + SkipButton, false);
    // A story without rows ends here, before the city is locked and touches are taken.
    if (m_rows.empty()) return Close(false);
    _clear();
    lockCity(true);
    Director::instance()->touches().add(this, TouchPriority, true);
    GetRoot()->GetRoot()->schedule({this, &GuideFrame::_tick});
    _tick(0);
}

void GuideFrame::_leave() {
    // This makes a second call harmless: Close calls _leave after GiveUp, which may have closed
    // the frame already.
    if (!IsShow()) return;
    _clear();
    GetRoot()->GetRoot()->unschedule({this, &GuideFrame::_tick});
    Director::instance()->touches().remove(this);
    lockCity(false);
    const GuideTale* tale = std::exchange(m_tale, nullptr);
    IGuideFrame::Close(false);
    if (tale && tale->ends) tale->ends();
}

void GuideFrame::Close(bool) {
    if (!IsShow()) return;
    // A story without isDone, or whose isDone says yes, counts as finished. Otherwise its step is
    // given up.
    if (!m_tale || !m_tale->isDone || m_tale->isDone()) return _finish();
    StepManager::m_pThis->GiveUp();
    _leave();  // if it was shown without its turn
    StepManager::m_pThis->checkStep(true);
}

void GuideFrame::_finish() {
    if (!IsShow()) return;
    // Both are saved first, because _leave empties m_tale and its ends callback may begin another
    // story.
    const E_Guide story = m_story;
    const GuideTale* tale = m_tale;
    _leave();
    StepManager::m_pThis->FinishGuide(story);
    if (tale && tale->finished) tale->finished();
}

void GuideFrame::Pause() {
    if (!IsShow()) return;
    // Rows count from 0: with pauseFinishesFrom at 3, a pause in row 3 finishes the story and one
    // in row 2 doesn't. This is read before _leave empties m_tale.
    const bool finishes = m_tale && m_row >= m_tale->pauseFinishesFrom;
    const E_Guide story = m_story;
    _leave();
    if (finishes) StepManager::m_pThis->FinishGuide(story);
}

void GuideFrame::_turn(GuideTurn turn) {
    if (!m_tale) return;
    if (turn == Guide_End) return _finish();
    ++m_row;
    m_hasBegun = false;
    m_waited = 0;
    _clear();
    // Running past the last row goes through Close, so isDone is asked, whereas Guide_End finishes
    // without asking.
    if (m_row >= m_rows.size()) Close(false);
}

// ---- a row

static bool isThere(const Node& target) {
    const auto* control = dynamic_cast<const D_Control*>(&target);
    // A node without a parent has been taken off its screen. Controls must be visible as well; for
    // other nodes the parent is enough.
    return target.getParent() && (!control || control->IsVisibleEx());
}

// Runs each frame: a row begins when its time has come, and is shown when its target is there.
void GuideFrame::_tick(float seconds) {
    constexpr float Patience = 12;
    m_delay = std::max(m_delay - seconds, 0.f);
    if (AlertFrame::m_pThis.Shown()) return void(StepManager::m_pThis->Pause());  // the alert needs an answer first
    if (m_press != Press_None) return _press();
    // m_hasBegun stays true, so when the target returns the row is told again without a second
    // call of begins.
    if (m_isTold && m_target && !isThere(*m_target)) m_isTold = false;  // the target has gone, but may come back
    // The loop runs at least once, because before starts off different, and goes on while the row
    // changes. If rows 4 and 5 pass and row 6 is told, that takes three rounds in one frame.
    for (size_t before = m_row + 1; m_tale && before != m_row;) {       // rows without a text pass at once
        before = m_row;
        const GuideRow& row = m_rows[m_row];
        // until is asked before begins, so a row whose aim is already reached passes without its
        // begins. A told row can end here, too.
        if (row.until && row.until())
            _turn();
        else if (!m_isTold)
            _begin();
    }
    if (!m_tale || m_isTold) return;
    // This clock stands still while a row is told. Past 12 seconds the step is given up even
    // without a touch.
    m_waited += seconds;
    if (m_waited > Patience) StepManager::m_pThis->GiveUp();
}

void GuideFrame::_begin() {
    const GuideRow& row = m_rows[m_row];
    if (!m_hasBegun) {
        if (row.waits && !row.waits()) return;
        const GuideDeed begins = row.begins;  // a copy, because another story may replace the rows
        // begins may turn the row or start another story; going on after that would apply this
        // row's result to the wrong one.
        const std::pair here(m_tale, m_row);
        const GuideTurn turn = begins();
        if (here != std::pair(m_tale, m_row)) return;  // the callback has ended this row
        if (turn == Guide_End) return _finish();
        m_hasBegun = true;
    }
    constexpr float Making = 1;  // some controls are made when their screen shows
    Node* target = row.at.Find();
    if (row.at && !target) {
        // While IsMissing is false the start moves along with m_waited, so the difference stays 0.
        // If it turns true after 2 seconds, the row goes on without its target at 3.
        m_missingSince = row.at.IsMissing() ? std::min(m_missingSince, m_waited) : m_waited;
        if (m_waited - m_missingSince < Making) return;
    }
    for (const auto& event : row.tells) NC::Notify(event);
    if (!row.says && !target && !row.touch) {  // the next rows need what a touch does
        m_speaker = GUIDE_NPC_NONE;            // after a scene the same speaker swings in again
        return _turn();
    }
    _tell(target);
}

// A bare hand leads to a control that is seen in its own shape.
static GuideFocusShape shapeOf(const GuideRow& row, const Node& target) {
    // An explicit shape wins, then a text means the rectangle. Without either, a map node gets a
    // circle and any other target a cutout.
    if (row.shape || row.says) return row.shape.value_or(GUIDE_FOCUS_RECT);
    return dynamic_cast<const INode*>(&target) ? GUIDE_FOCUS_CIRCLE : GUIDE_FOCUS_CUTOUT;
}

void GuideFrame::_tell(Node* target) {
    constexpr float ReadingTime = 1.1f;
    const GuideRow& row = m_rows[m_row];
    const GUIDE_NPC_TYPE side = row.npc.value_or(row.at ? GUIDE_NPC_NONE : GUIDE_NPC_LEFT);
    // _clear resets m_isTold and m_delay and puts the last building back, so it must run before
    // they are set. It leaves m_speaker alone, which _speak still compares.
    _clear();
    StepManager::m_pThis->OfferOtherAccount(m_story);
    m_isTold = true;
    m_waited = 0;
    if (target) {
        const u8 darkness = row.isDusk ? PlayerGuide::Dusk : PlayerGuide::Dark;
        PlayerGuide::m_pThis->Light(*target, shapeOf(row, *target), darkness, row.rise, row.scale);
        if (!row.isShown) _hint(MiddleOf(*target), row.turn);
        if (row.isFramed) _frame(*target);
    }
    if (row.hint) _hint(row.hint(), row.turn);
    // With m_target empty, _isHit accepts a touch anywhere, although the target is still lit.
    m_target = row.isShown || row.takesAnyTouch ? nullptr : target;
    if (auto* building = dynamic_cast<INode*>(m_target.get())) {  // a neighbour's bubble would cover it
        m_targetZ = building->getZ();
        building->setZ(INT_MAX);
    }
    // Rows that only show or tell something ignore touches for 1.1 seconds, so a quick tap can't
    // pass them unread; a target to press answers at once.
    m_delay = row.isShown || (row.says && !target) ? ReadingTime : 0;
    if (row.says || _mayBeSkipped()) _speak(side, row, target);
    m_speaker = side;
}

// The first steps build the city, so they can't be skipped. The player may skip later ones.
bool GuideFrame::_mayBeSkipped() const {
    return !IsFirstStep(m_story) || (m_row < m_rows.size() && m_rows[m_row].mayBeSkipped);
}

void GuideFrame::FitFrame(D_Canvas& box) {
    constexpr float Margins = 80, Middle = 60;
    const float scale = D_UI::m_pThis->GetFixedScale(),
                text = box.Get<D_Label>("TxtLabel")->getFontContentSize().height;
    D_Control* frame = box.Get("FrameBkg");
    frame->setContentSize({float(frame->_width()), text + Margins * scale});
    // The position sinks by half of what the text grows. With scale 1, a text 100 high gives a
    // frame of 180 at 10, and one of 140 gives 220 at -10.
    frame->setPositionY(Middle * scale - text / 2);
}

// The button to skip stays in its corner, unless a target at the lower edge is there, or its hand.
static bool isInCorner(const Node* target, const D_Control& skip) {
    if (!target || MiddleOf(*target).y >= D_UI::GetScreenSize().height / 4) return false;
    const float width = std::abs(target->toWorld({target->getContentSize().width, 0}).x - target->toWorld({}).x);
    const float beside = (width + float(skip._width())) / 2 + GuideHand::Reach();
    return std::abs(MiddleOf(*target).x - MiddleOf(skip).x) < beside;
}

// The lower edge of a text that stands above a target in the window's lower half, or else below it.
static float besideTarget(const Node& target, float text) {
    const float scale = D_UI::m_pThis->GetFixedScale(), height = D_UI::GetScreenSize().height;
    const float middle = MiddleOf(target).y, reach = target.getContentSize().height / 2;
    // With scale 1, a screen 640 high, a text of 200 and a target 80 high, a middle at 500 puts
    // the text at 240 and a middle at 100 puts it at 180. The limits keep it on the screen.
    if (middle > height / 2 + 1) return std::max(middle - reach - text - 20 * scale, 0.f);
    return std::min(middle + reach + 40 * scale, height - text - 20 * scale);
}

static void fadeIn(Node& shown) {
    shown.stopAllActions();
    shown.setOpacity(0);
    shown.runAction(act::fadeIn(0.2f));
}

// The text swings in from the speaker's side.
static void swingIn(D_Canvas& box, bool fromLeft) {
    constexpr float Turned = 37, Small = 0.2f, Seconds = 0.2f;
    box.setAnchor({fromLeft ? 0.f : 1.f, 0.5f});
    box.setRotation(fromLeft ? -Turned : Turned);
    box.setScale(Small);
    box.runAction(act::together({act::rotateTo(Seconds, 0), act::scaleTo(Seconds, 1)}));
}

static void blink(D_Control& picture) {
    picture.stopAllActions();
    picture.setOpacity(255);
    // After half a second at full strength the picture drops to 0 once, and from then on swings
    // between 255 and 100.
    picture.runAction(act::sequence(
        {act::delay(0.5f), act::call([&picture] {
             picture.setOpacity(0);
             picture.runAction(act::forever(act::sequence({act::fadeTo(1, 255), act::fadeTo(0.6f, 100)})));
         })}));
}

void GuideFrame::_speak(GUIDE_NPC_TYPE side, const GuideRow& row, const Node* target) {
    const bool isSame = side != GUIDE_NPC_NONE && side == m_speaker;
    auto& speaker = *Get<D_Canvas>(Speakers[side]);
    speaker.setVisible(true);
    if (speaker.GetControl("NpcImg")) _showPortrait(speaker, row.portrait);
    if (D_Control* ground = speaker.GetControl("NpcBk")) ground->setVisible(!m_target);  // it may cover the target
    auto& box = *speaker.Get<D_Canvas>("ContentCanvs");
    box.setVisible(row.says);
    if (row.says) {
        box.TextId("TxtLabel", row.says);
        // The text must be set first, since FitFrame measures it, and _offerSkip afterwards reads
        // the position that the frame gets here.
        FitFrame(box);
    }
    _offerSkip(speaker, target);
    if (!row.says) return;
    box.setPositionY(target ? besideTarget(*target, float(box._height())) : m_heights[side]);
    if (isSame) return;
    box.SetRecursiveCascadeOpacityEnabled(true);
    // fadeIn stops all actions of the box, so it must come before swingIn or it would cancel the
    // swing.
    fadeIn(box);
    if (side == GUIDE_NPC_NONE) return;
    swingIn(box, (side == GUIDE_NPC_LEFT) != IsArial());
    fadeIn(*speaker.Get("NpcImg"));
}

void GuideFrame::_offerSkip(D_Canvas& speaker, const Node* target) {
    const float scale = D_UI::m_pThis->GetFixedScale(), gap = 30 * scale, height = D_UI::GetScreenSize().height;
    const bool isNobody = !speaker.GetControl("NpcImg");
    const float beside = isNobody ? gap : speaker.Get("ContentCanvs.FrameBkg")->getPositionY() + 2 * gap;
    D_Control *skip = speaker.Get("SkipCanvs"), *picture = speaker.GetControl("SkipCanvs.Img");
    // This must be asked before setVisible below, as only a button that was hidden until now
    // starts to blink.
    if (picture && !isNobody && _mayBeSkipped() && !skip->isVisible()) blink(*picture);
    skip->setVisible(_mayBeSkipped());
    skip->setPositionY(isInCorner(target, *skip) ? height - gap - float(skip->_height()) : beside);
}

void GuideFrame::_showPortrait(D_Canvas& speaker, int portrait) {
    speaker.Visible({{"PetImg", portrait == Portrait_Pet},
                     {"BossImg", portrait == Portrait_Boss},
                     {"NpcImg", portrait != Portrait_Pet && portrait != Portrait_Boss}});
    // Positive numbers are looked up as heroes. If none is found, the keeper or goblin picture
    // stays.
    const T_HeroInfo* hero = portrait > 0 ? StaticDB::GetHeroInfo(u16(portrait)) : nullptr;
    speaker.Image("NpcImg", portrait == Portrait_Goblin ? "ui/res/npc/goblin.png" : "ui/res/npc/keeper.png");
    if (hero)
        speaker.Image("NpcImg", FormatText("icon/%s/%s.png",
                                           {portrait < Portrait_FirstPet ? "hero" : "pet", hero->Icon_a.data()}));
}

void GuideFrame::_hint(Point tip, int turn) {
    constexpr int Mirrored = 90;  // the hand comes from the lower right, so it turns the other way from the lower left
    auto& ground = *Get<D_Canvas>(Ground);
    INode* hand = GuideHand(tip).Show(ground, ground.toNode(tip));
    // When IsArial is true, a turn of 30 becomes 60; a turn of 0 leaves the hand as it is.
    if (hand && turn) hand->setRotation(float(IsArial() ? Mirrored - turn : turn));
}

// A mark at each corner, which swings outwards and back.
void GuideFrame::_frame(Node& target) {
    constexpr float Inside = 10, Swing = 8, Seconds = 0.5f;
    auto& ground = *Get<D_Canvas>(Ground);
    const Size size = target.getContentSize();
    for (const Point out : {Point(-1, -1), Point(-1, 1), Point(1, 1), Point(1, -1)}) {
        const Point corner{out.x > 0 ? size.width : 0, out.y > 0 ? size.height : 0};
        Sprite* mark = Sprite::create("ui/res/guide/jiao.png");  // of the upper left corner
        // At the upper left, out is (-1, 1) and both scales are 1; the lower right flips both. A
        // mark starts 10 inside its corner and swings out to 2 inside.
        mark->setScaleX(-out.x);
        mark->setScaleY(out.y);
        mark->setPosition(ground.toNode(target.toWorld(corner)) - out * Inside);
        mark->runAction(
            act::forever(act::sequence({act::moveBy(Seconds, out * Swing), act::moveBy(Seconds, out * -Swing)})));
        ground.addChild(mark);
    }
}

void GuideFrame::_clear() {
    PlayerGuide::m_pThis->SetVisible(false);
    Get<D_Canvas>(Ground)->removeAllChildren();
    for (const char* speaker : Speakers) Visible(speaker, false);
    // The building gets its old place back before m_target is dropped, so a second call has
    // nothing left to restore.
    if (auto* building = dynamic_cast<INode*>(m_target.get())) building->setZ(m_targetZ);
    m_target = nullptr;
    m_isTold = false;
    m_delay = 0;
}

// ---- touches

// The target may never appear. A screen opens within moments, an answer takes a little longer.
bool GuideFrame::_isStuck() const {
    constexpr float ForScreen = 1.5f, ForAnswer = 5;
    if (m_isTold || m_press != Press_None || m_rows[m_row].isWatched) return false;
    // Before the row has begun it may still be waiting for its waits condition, which gets 5
    // seconds. Afterwards only the target is awaited, for 1.5.
    if (m_waited < (m_hasBegun ? ForScreen : ForAnswer)) return false;
    return GameLogic::m_pThis->GetState() == State_HomeCity && !InterludeFrame::m_pThis.Shown();
}

Node* GuideFrame::GetTarget() const { return m_target.get(); }

// A touch a little beside the target counts, too.
bool GuideFrame::_isHit(Point at) const {
    constexpr float Margin = 0.2f, OfMapNodes = 0.5f;
    if (!m_target) return true;
    // The reach is 0.6 of the size for controls and 0.75 for map nodes. A control 100 wide takes
    // touches up to 60 from its middle, 10 past each edge.
    const float reach = (1 + (dynamic_cast<const INode*>(m_target.get()) ? OfMapNodes : Margin)) / 2;
    const Size size = m_target->getContentSize();
    const Point from = m_target->toWorld({0, 0}), to = m_target->toWorld({size.width, size.height}),
                middle = MiddleOf(*m_target);
    return std::abs(at.x - middle.x) <= std::abs(to.x - from.x) * reach &&
           std::abs(at.y - middle.y) <= std::abs(to.y - from.y) * reach;
}

bool GuideFrame::onTouchBegan(Touch* touch) {
    if (touch->id == OwnFinger || AlertFrame::m_pThis.Shown()) return false;
    if (_isStuck()) return StepManager::m_pThis->GiveUp(), false;  // the touch works as without the guide
    // A touch that comes too early or misses the target is taken and dropped, so it can't reach
    // the screens below.
    if (m_press != Press_None || !m_isTold || m_delay > 0 || !_isHit(touch->location)) return true;
    const GuideDeed deed = m_rows[m_row].touch;
    if (m_target && !deed) {
        m_press = Press_Down;
        return true;
    }
    const std::pair here(m_tale, m_row);
    const GuideTurn turn = deed();
    if (here == std::pair(m_tale, m_row)) _turn(turn);  // otherwise the touch itself has continued the story
    return true;
}

// The control under the hand gets a touch of its own: down in one frame, up in the next.
void GuideFrame::_press() {
    TouchDispatcher& touches = Director::instance()->touches();
    if (m_press == Press_Down) {
        // The point is kept because _clear drops m_target before the touch is lifted.
        m_pressed = MiddleOf(*m_target);
        touches.began(OwnFinger, m_pressed);
        m_press = Press_Up;
        return;
    }
    const std::pair here(m_tale, m_row);
    // The press and the told row are cleared before the touch ends, since the control's answer may
    // begin another story, which a later _clear would wipe out.
    m_press = Press_None;
    _clear();
    touches.ended(OwnFinger, m_pressed);
    if (here == std::pair(m_tale, m_row)) _turn();
}
