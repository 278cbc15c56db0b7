#include "Classes/UI/Guide/GuideFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/PlayerGuide.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "map/INode.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

constexpr const char *Ground = "CanvasBkg",
                     *Speakers[] = {"CanvasStep_NPC_None", "CanvasStep_NPC_L", "CanvasStep_NPC_R"};
constexpr int Skip = 20, TouchPriority = -222, OwnFinger = 9;

IGuideFrame::IGuideFrame(std::string layout) : BaseFrame(std::move(layout)) {
    m_layer = PlayerGuide::m_pThis->GetTopLayer();
}

static void lockCity(bool lock) {
    SelfScene* city = SceneManager::GetInstance()->GetSelfScene();
    if (city && city->GetMapLayer()) city->GetMapLayer()->SetOffsetStatus(lock);
}

void GuideFrame::_initUI() {
    constexpr int AboveScreens = 9000;
    IGuideFrame::_initUI();
    GetRoot()->ZOrder(AboveScreens);
    for (const char* speaker : {Speakers[GUIDE_NPC_LEFT], Speakers[GUIDE_NPC_RIGHT]})
        Get<D_Canvas>(speaker)->Get("SkipCanvs")->SetEvtPriority(TouchPriority - 1);
    Click("CanvasStep_NPC_L.SkipCanvs", [this] { Close(false); });
    Click("CanvasStep_NPC_R.SkipCanvs", [this] { Close(false); });
}

void GuideFrame::_setText() {
    IGuideFrame::_setText();
    TextId("CanvasStep_NPC_L.SkipCanvs.Label", Skip);
    TextId("CanvasStep_NPC_R.SkipCanvs.Label", Skip);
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
    const E_Guide story = m_story;
    _leave();
    StepManager::m_pThis->FinishGuide(story);
}

void GuideFrame::Pause() {
    if (!IsShow()) return;
    const bool finishes = m_tale && m_tale->pauseFinishes;
    const E_Guide story = m_story;
    _leave();
    if (finishes) StepManager::m_pThis->FinishGuide(story);
}

void GuideFrame::_turn(GuideTurn turn) {
    if (!m_tale || turn.way == GuideTurn::Stay) return;
    if (turn.way == GuideTurn::End) return Close(false);
    const auto isNamed = [&](const GuideRow& row) { return row.name && !strcmp(row.name, turn.row); };
    const size_t next = turn.row ? std::ranges::find_if(m_rows, isNamed) - m_rows.begin() : m_row + 1;
    if (turn.row && next == m_row) return;
    m_row = next;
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

// Each frame: a row begins when its time has come, and is told when what it points at is there.
void GuideFrame::_tick(float seconds) {
    constexpr float Patience = 12;
    m_delay = std::max(m_delay - seconds, 0.f);
    if (AlertFrame::m_pThis.Shown()) return void(StepManager::m_pThis->Pause());  // it needs an answer first
    if (m_press != Press_None) return _press();
    if (m_isTold && m_target && !isThere(*m_target)) m_isTold = false;  // it went away: perhaps it comes back
    for (size_t before = m_row + 1; m_tale && before != m_row;) {       // rows without a word pass at once
        before = m_row;
        if (const auto until = m_rows[m_row].until; until && until())
            _turn({});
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
        const GuideDeed begins = row.begins;  // another story has rows of its own
        const std::pair here(m_tale, m_row);
        const GuideTurn turn = begins();
        if (here != std::pair(m_tale, m_row)) return;  // it has ended this one
        if (turn.way == GuideTurn::Stay) return;
        if (turn.way == GuideTurn::End || turn.row) return _turn(turn);
        m_hasBegun = true;
    }
    Node* target = row.at.Find();
    if (row.at && !target) return;
    for (const auto& event : row.tells) NC::Notify(event);
    if (!row.says && !row.at) return _turn({});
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
        if (!row.isShown) _hint(*target, row.angle);
    }
    m_target = row.isShown ? nullptr : target;
    m_delay = m_target ? 0 : ReadingTime;
    if (row.says) _speak(*Get<D_Canvas>(Speakers[side]), row, target);
    m_speaker = side;
}

// ---- what is seen

void GuideFrame::_speak(D_Canvas& speaker, const GuideRow& row, const Node* target) {
    speaker.setVisible(true);
    auto& box = *speaker.Get<D_Canvas>("ContentCanvs");
    box.TextId("TxtLabel", row.says);
    if (speaker.GetControl("NpcImg")) _showPortrait(speaker, row.portrait);
    // What he has reached offers him many stories in a row: he may rather look for himself.
    const bool mayBeSkipped = row.mayBeSkipped || StepManager::m_pThis->HasDelayStep(m_story);
    if (D_Control* skip = speaker.GetControl("SkipCanvs")) skip->setVisible(mayBeSkipped);

    const float scale = D_UI::m_pThis->GetFixedScale(), gap = 30 * scale, height = D_UI::GetScreenSize().height;
    if (target) {
        const float middle = MiddleOf(*target).y, reach = target->getContentSize().height * scale / 2;
        const bool isAbove = row.speaksAbove || middle <= height / 2;
        const float y = isAbove ? middle + reach + gap : middle - reach - gap - float(box._height());
        box.setPositionY(std::clamp(y, gap, height - float(box._height()) - gap));
    }
    const bool isSame = m_speaker != GUIDE_NPC_NONE && &speaker == Get<D_Canvas>(Speakers[m_speaker]);
    box.stopAllActions();
    if (isSame) return;
    box.setScale(0.6f);
    box.runAction(act::sequence({act::scaleTo(0.15f, 1.04f), act::scaleTo(0.06f, 1)}));
}

void GuideFrame::_showPortrait(D_Canvas& speaker, int portrait) {
    constexpr int FirstPet = 40001;
    speaker.Visible({{"PetImg", portrait == Portrait_Pet},
                     {"BossImg", portrait == Portrait_Boss},
                     {"NpcImg", portrait != Portrait_Pet && portrait != Portrait_Boss}});
    const T_HeroInfo* hero = portrait > 0 ? StaticDB::GetHeroInfo(u16(portrait)) : nullptr;
    if (portrait == Portrait_Goblin) speaker.Image("NpcImg", "ui/res/npc/goblin.png");
    if (hero)
        speaker.Image("NpcImg",
                      FormatText("icon/%s/%s.png", {portrait < FirstPet ? "hero" : "pet", hero->Icon_a.data()}));
}

void GuideFrame::_hint(Node& target, int angle) {
    constexpr int Hand = 20103;
    INode* hand = NodeManager::GetInstance()->GetNode(Hand, 1);
    if (!hand) return;
    auto& ground = *Get<D_Canvas>(Ground);
    hand->setRotation(float(angle));
    hand->setPosition(ground.toNode(MiddleOf(target)));
    hand->Play(0);
    hand->PlayWithoutMap();
    hand->setAnchor({});
    ground.addChild(hand);
}

void GuideFrame::_clear() {
    PlayerGuide::m_pThis->SetVisible(false);
    Get<D_Canvas>(Ground)->removeAllChildren();
    for (const char* speaker : Speakers) Visible(speaker, false);
    m_target = nullptr;
    m_isTold = false;
    m_delay = 0;
}

// ---- touches

// What it waits for may never come. A screen opens within moments, an answer takes a little longer.
bool GuideFrame::_isStuck() const {
    constexpr float ForScreen = 1.5f, ForAnswer = 5;
    if (m_isTold || m_press != Press_None || m_waited < (m_hasBegun ? ForScreen : ForAnswer)) return false;
    return GameLogic::m_pThis->GetState() == State_HomeCity && !InterludeFrame::m_pThis.Shown();
}

Node* GuideFrame::GetTarget() const { return m_target.get(); }

// A little beside it counts, too.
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
    if (_isStuck()) return StepManager::m_pThis->GiveUp(), false;  // the touch leads elsewhere
    if (m_press != Press_None || !m_isTold || m_delay > 0 || !_isHit(touch->location)) return true;
    const GuideDeed deed = m_rows[m_row].touch;
    if (m_target && !deed) {
        m_press = Press_Down;
        return true;
    }
    const std::pair here(m_tale, m_row);
    const GuideTurn turn = deed();
    if (here == std::pair(m_tale, m_row)) _turn(turn);  // otherwise the touch itself has led on
    return true;
}

// The control gets a touch of its own, as it is used to: down in one frame, up in the next.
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
    if (here == std::pair(m_tale, m_row)) _turn({});
}
