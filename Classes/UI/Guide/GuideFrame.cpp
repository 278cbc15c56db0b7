#include "Classes/UI/Guide/GuideFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/FirstSteps.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/My.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Guide/GuideHand.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "engine/UserDefaults.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr const char *Ground = "CanvasBkg",
                     *Speakers[] = {"CanvasStep_NPC_None", "CanvasStep_NPC_L", "CanvasStep_NPC_R"};
constexpr const char* SkipButton = ".SkipCanvs";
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
    for (const std::string speaker : Speakers) {
        Get(speaker + SkipButton)->SetEvtPriority(TouchPriority - 1);
        Click(speaker + SkipButton, [this] { Close(false); });
    }
}

void GuideFrame::_setText() {
    constexpr int Skip = 20;
    for (const std::string speaker : Speakers) TextId(speaker + SkipButton + ".Label", Skip);
}

// ---- texts that the player has read: a story that was broken off begins anew, but without them

static std::string nameOf(E_Guide story) { return FormatText("%d_%d", {GetUserId(), int(story)}); }

static size_t readRows(E_Guide story) {
    UserDefaults* kept = UserDefaults::instance();
    return kept->getText("GuideStory") == nameOf(story) ? size_t(kept->getInt("GuideRows")) : 0;
}

static void keepRead(E_Guide story, size_t rows) {
    UserDefaults* kept = UserDefaults::instance();
    kept->setText("GuideStory", nameOf(story));
    kept->setInt("GuideRows", int(rows));
    kept->flush();
}

static bool isWord(const GuideRow& row) { return row.says && !row.at && !row.waits && !row.begins && !row.touch; }

// ---- a story

void GuideFrame::Begin(E_Guide story) {
    m_story = story;
    m_tale = GuideStory::Get(story);
    m_rows = m_tale->retells ? m_tale->retells() : m_tale->rows;
    m_row = 0;
    m_read = readRows(story);
    m_hasBegun = false;
    m_waited = 0;
    m_press = Press_None;
    Show();
    if (m_rows.empty()) return Close(false);
    _clear();
    lockCity(true);
    Director::instance()->touches().add(this, TouchPriority, true);
    GetRoot()->GetRoot()->schedule({this, &GuideFrame::_tick});
    _tick(0);
}

void GuideFrame::_leave() {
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
    if (!m_tale || !m_tale->isDone || m_tale->isDone()) return _finish();
    StepManager::m_pThis->GiveUp();
    _leave();  // if it was shown without its turn
    StepManager::m_pThis->checkStep(true);
}

void GuideFrame::_finish() {
    if (!IsShow()) return;
    const E_Guide story = m_story;
    if (readRows(story)) keepRead(story, 0);
    _leave();
    StepManager::m_pThis->FinishGuide(story);
}

void GuideFrame::Pause() {
    if (!IsShow()) return;
    const bool finishes = m_tale && m_row >= m_tale->pauseFinishesFrom;
    const E_Guide story = m_story;
    _leave();
    if (finishes) StepManager::m_pThis->FinishGuide(story);
}

void GuideFrame::_turn(GuideTurn turn) {
    if (!m_tale) return;
    if (turn == Guide_End) return _finish();
    if (m_row >= m_read && isWord(m_rows[m_row])) keepRead(m_story, m_read = m_row + 1);
    ++m_row;
    m_hasBegun = false;
    m_waited = 0;
    _clear();
    if (m_row >= m_rows.size()) Close(false);
}

// ---- a row

static bool isThere(const Node& target) {
    const auto* control = dynamic_cast<const D_Control*>(&target);
    return target.getParent() && (!control || control->IsVisibleEx());
}

// Runs each frame: a row begins when its time has come, and is shown when its target is there.
void GuideFrame::_tick(float seconds) {
    constexpr float Patience = 12;
    m_delay = std::max(m_delay - seconds, 0.f);
    if (AlertFrame::m_pThis.Shown()) return void(StepManager::m_pThis->Pause());  // the alert needs an answer first
    if (m_press != Press_None) return _press();
    if (m_isTold && m_target && !isThere(*m_target)) m_isTold = false;  // the target has gone, but may come back
    for (size_t before = m_row + 1; m_tale && before != m_row;) {       // rows without a text pass at once
        before = m_row;
        const GuideRow& row = m_rows[m_row];
        if ((row.until && row.until()) || (m_row < m_read && isWord(row)))
            _turn();
        else if (!m_isTold)
            _begin();
    }
    if (!m_tale || m_isTold) return;
    m_waited += seconds;
    if (m_waited > Patience) StepManager::m_pThis->GiveUp();
}

void GuideFrame::_begin() {
    const GuideRow& row = m_rows[m_row];
    if (!m_hasBegun) {
        if (row.waits && !row.waits()) return;
        const GuideDeed begins = row.begins;  // a copy, because another story may replace the rows
        const std::pair here(m_tale, m_row);
        const GuideTurn turn = begins();
        if (here != std::pair(m_tale, m_row)) return;  // the callback has ended this row
        if (turn == Guide_End) return _finish();
        m_hasBegun = true;
    }
    constexpr float Making = 1;  // some controls are made when their screen shows
    Node* target = row.at.Find();
    if (row.at && !target) {
        m_missingSince = row.at.IsMissing() ? std::min(m_missingSince, m_waited) : m_waited;
        if (m_waited - m_missingSince < Making) return;
    }
    for (const auto& event : row.tells) NC::Notify(event);
    const bool leadsOn = row.at && row.touch;  // the next rows need what a touch would have done
    if (!row.says && !target && !leadsOn) return _turn();
    _tell(target);
}

void GuideFrame::_tell(Node* target) {
    constexpr float ReadingTime = 1.1f;
    const GuideRow& row = m_rows[m_row];
    const GUIDE_NPC_TYPE side = row.at ? GUIDE_NPC_NONE : row.npc;
    _clear();
    StepManager::m_pThis->OfferOtherAccount(m_story);
    m_isTold = true;
    m_waited = 0;
    if (target) {
        PlayerGuide::m_pThis->Light(*target, row.shape, row.isDusk ? PlayerGuide::Dusk : PlayerGuide::Dark);
        if (!row.isShown) _hint(*target);
        if (row.isFramed) _frame(*target);
    }
    m_target = row.isShown ? nullptr : target;
    if (auto* building = dynamic_cast<INode*>(m_target.get())) {  // a neighbour's bubble would cover it
        m_targetZ = building->getZ();
        building->setZ(INT_MAX);
    }
    m_delay = m_target ? 0 : ReadingTime;
    if (row.says || _mayBeSkipped()) _speak(*Get<D_Canvas>(Speakers[side]), row, target);
    m_speaker = side;
}

// ---- what the player sees

// The first steps build the city, so they can't be skipped. The player may skip later ones.
bool GuideFrame::_mayBeSkipped() const {
    return !IsFirstStep(m_story) || (m_row < m_rows.size() && m_rows[m_row].mayBeSkipped);
}

// A frame that fills its canvas reaches beyond it on both sides only for a text that doesn't fit in; any other has the
// text's height.
void GuideFrame::FitFrame(D_Canvas& box) {
    constexpr float Margins = 80, Middle = 60;
    D_Control* frame = box.GetControl("FrameBkg");
    if (!frame) return;
    const float scale = D_UI::m_pThis->GetFixedScale(), room = float(box._height()),
                text = box.Get<D_Label>("TxtLabel")->getFontContentSize().height;
    const float beyond = frame->getPositionY() * 2 + float(frame->_height()) - room;
    const bool isFull = float(frame->_height()) >= room && std::abs(beyond) < 2;
    const float height = isFull && text <= room ? room : text + Margins * scale;
    frame->setContentSize({float(frame->_width()), height});
    frame->setPositionY(isFull ? (room - height) / 2 : Middle * scale - text / 2);
}

// The button to skip stays in its corner, unless a target at the lower edge is there, or its hand.
static bool isInCorner(const Node* target, const D_Control& skip) {
    if (!target || MiddleOf(*target).y >= D_UI::GetScreenSize().height / 4) return false;
    const float width = std::abs(target->toWorld({target->getContentSize().width, 0}).x - target->toWorld({}).x);
    const float beside = (width + float(skip._width())) / 2 + GuideHand::Reach();
    return std::abs(MiddleOf(*target).x - MiddleOf(skip).x) < beside;
}

void GuideFrame::_speak(D_Canvas& speaker, const GuideRow& row, const Node* target) {
    const float scale = D_UI::m_pThis->GetFixedScale(), gap = 30 * scale, height = D_UI::GetScreenSize().height;
    speaker.setVisible(true);
    if (speaker.GetControl("NpcImg")) _showPortrait(speaker, row.portrait);
    if (D_Control* ground = speaker.GetControl("NpcBk")) ground->setVisible(!m_target);  // it may cover the target
    D_Control* skip = speaker.Get("SkipCanvs");
    skip->setVisible(_mayBeSkipped());
    skip->setPositionY(isInCorner(target, *skip) ? height - gap - float(skip->_height()) : gap);

    auto& box = *speaker.Get<D_Canvas>("ContentCanvs");
    box.setVisible(row.says);
    if (!row.says) return;
    box.TextId("TxtLabel", row.says);
    FitFrame(box);
    if (target) {
        const float middle = MiddleOf(*target).y, reach = target->getContentSize().height * scale / 2;
        const float away = reach + GuideHand::Reach();  // the hand may stand between them
        const float above = middle + away, below = middle - away - float(box._height());
        const float highest = height - float(box._height()) - gap;
        const bool fitsAbove = above <= highest, fitsBelow = below >= gap;
        const bool isAbove = fitsAbove == fitsBelow ? row.speaksAbove || middle <= height / 2 : fitsAbove;
        // In a low window it goes to the edge instead, as what stands below the target has to be seen, too.
        const float free = isAbove ? above : row.speaksAbove ? gap : below;
        box.setPositionY(std::clamp(free, gap, std::max(gap, highest)));
    }
    const bool isSame = m_speaker != GUIDE_NPC_NONE && &speaker == Get<D_Canvas>(Speakers[m_speaker]);
    box.stopAllActions();
    box.setScale(isSame ? 1 : 0.6f);  // a story may have been broken off while the box grew
    if (isSame) return;
    box.runAction(act::sequence({act::scaleTo(0.15f, 1.04f), act::scaleTo(0.06f, 1)}));
}

void GuideFrame::_showPortrait(D_Canvas& speaker, int portrait) {
    constexpr int FirstPet = 40001;
    speaker.Visible({{"PetImg", portrait == Portrait_Pet},
                     {"BossImg", portrait == Portrait_Boss},
                     {"NpcImg", portrait != Portrait_Pet && portrait != Portrait_Boss}});
    const T_HeroInfo* hero = portrait > 0 ? StaticDB::GetHeroInfo(u16(portrait)) : nullptr;
    speaker.Image("NpcImg", portrait == Portrait_Goblin ? "ui/res/npc/goblin.png" : "ui/res/npc/keeper.png");
    if (hero)
        speaker.Image("NpcImg",
                      FormatText("icon/%s/%s.png", {portrait < FirstPet ? "hero" : "pet", hero->Icon_a.data()}));
}

// The hand leaves the text on a button free.
void GuideFrame::_hint(Node& target) {
    constexpr float Near = 0.12f, Far = 0.88f;
    auto& ground = *Get<D_Canvas>(Ground);
    const Size size = target.getContentSize();
    const bool isOnMap = dynamic_cast<const INode*>(&target);
    const auto tip = [&](float x, float y) {
        return isOnMap ? MiddleOf(target) : target.toWorld({size.width * x, size.height * y});
    };
    const GuideHand hand(tip(Far, Near));
    hand.Show(ground, ground.toNode(tip(hand.fromLeft ? Near : Far, hand.fromAbove ? Far : Near)));
}

// A mark at each corner, which swings outwards and back.
void GuideFrame::_frame(Node& target) {
    constexpr float Inside = 10, Swing = 8, Seconds = 0.5f;
    auto& ground = *Get<D_Canvas>(Ground);
    const Size size = target.getContentSize();
    for (const Point out : {Point(-1, -1), Point(-1, 1), Point(1, 1), Point(1, -1)}) {
        const Point corner{out.x > 0 ? size.width : 0, out.y > 0 ? size.height : 0};
        Sprite* mark = Sprite::create("ui/res/guide/jiao.png");  // of the upper left corner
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
    if (m_waited < (m_hasBegun ? ForScreen : ForAnswer)) return false;
    return GameLogic::m_pThis->GetState() == State_HomeCity && !InterludeFrame::m_pThis.Shown();
}

Node* GuideFrame::GetTarget() const { return m_target.get(); }

// A touch a little beside the target counts, too.
bool GuideFrame::_isHit(Point at) const {
    constexpr float Margin = 0.2f, OfMapNodes = 0.5f;
    if (!m_target) return true;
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
        m_pressed = MiddleOf(*m_target);
        touches.began(OwnFinger, m_pressed);
        m_press = Press_Up;
        return;
    }
    const std::pair here(m_tale, m_row);
    m_press = Press_None;
    _clear();
    touches.ended(OwnFinger, m_pressed);
    if (here == std::pair(m_tale, m_row)) _turn();
}
