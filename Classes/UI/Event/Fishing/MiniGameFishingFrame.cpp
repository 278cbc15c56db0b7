/*
 * Runs one dive of the fishing game, from the throw of the hook to the report of the catch. Show
 * keeps the start data and the sea's table row, and _initGame resets the dive and starts the
 * throw. When the hook has arrived, m_isPlaying lets _update move the game frame by frame.
 * _gameOver draws the hook back, after which m_awaitsResult allows the result to be sent, and sent
 * again when the session resumes.
 */
#include "Classes/UI/Event/Fishing/MiniGameFishingFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetMessage.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

static void setFrames(int aSecond) { Director::instance()->setAnimationInterval(1.0 / aSecond); }

void MiniGameFishingFrame::Show(const MSG_RESP_AC_DIVE_FISH_OPERATE* start, bool) {
    if (!start) return;
    // Seas count from 0 in the message and from 1 in the table.
    const auto* sea = Find(StaticDB::GetMiniGameFishingInfo().levels, u8(start->sea + 1));
    // LvlRatio and GunNSpeed are divisors in _initGame, so a row with zeros does not open the
    // frame.
    if (!sea || !sea->LvlRatio || !sea->Interval || !sea->GunNSpeed) return;
    m_start = *start;
    m_sea = sea;
    // The frame has to be open before _initGame, which uses the controls and positions that
    // _initUI has found.
    Show();
    _initGame();
}

void MiniGameFishingFrame::_initUI() {
    m_world = Get<D_Canvas>("CanvasContainer");
    m_background = Get<D_Canvas>("CanvasBg");
    m_scene = Get<D_Canvas>("#CanvasMain");
    m_front = Get<D_Canvas>("CanvasUI");
    m_hook = Get<D_Canvas>("CanvasUI.CanvasHook");
    m_tip = Get<D_Canvas>("CanvasUI.CanvasTip");
    m_tipGo = Get<D_Canvas>("CanvasUI.CanvasTipGo");
    m_elements = Get<D_Canvas>("#CanvasElements");
    m_dark = Get<D_Canvas>("#CanvasDark");
    m_light = Get<D_Canvas>("#CanvasLight");
    for (D_Canvas* canvas : {m_dark, m_light}) canvas->SetRecursiveCascadeOpacityEnabled(true);
    m_light->setAnchor({0.5f, 0.5f});
    Tool_forceDoLayoutCenter(m_dark, 0);  // the darkness may be made of parts
    Tool_forceDoLayoutCenter(dynamic_cast<D_Canvas*>(m_dark->GetControl("Canvas")), 0, {.column = true});
    for (const char* sign : {"CanvasTop.CanvasItem1.Image", "CanvasTop.CanvasItem2.Image"})
        Get(sign)->SetTouchEnable(false);
    // This position and the two heights below are noted before a dive moves the controls, and each
    // new dive returns to them.
    m_throwX = Get("#CanvasMain.Canvas.CanvasCat.CanvasHook")->getPositionX();
    Get<D_Image>("#CanvasLight.Image")->SetBlendType(1);
    m_topY = Get("CanvasTop")->getPositionY();
    m_gaugeY = Get("CanvasUI.CanvasProgress")->getPositionY();
    D_Control* touch = Get("CanvasTouch");
    touch->SetTouchDownEventEx({this, &MiniGameFishingFrame::_onFishingTouchDown});
    touch->SetTouchMoveEventEx({this, &MiniGameFishingFrame::_onFishingTouchMove});
    Click("CanvasTop.ButtonClose", &MiniGameFishingFrame::OnClickButtonClose);
}

void MiniGameFishingFrame::_initData() {
    m_isPlaying = m_awaitsResult = false;
    Listen(SessionResumed, &MiniGameFishingFrame::_sendResult);
    // The update is scheduled from the opening on, but does nothing until the hook has arrived.
    // Close has to take it off again.
    m_world->schedule({this, &MiniGameFishingFrame::_update});
}

void MiniGameFishingFrame::_update(float dt) {
    // The dive stands still while another frame is on top, such as the question of the close
    // button.
    if (!m_isPlaying || !_isTop()) return;
    _scroll(dt);
    _autoMoveBg();
    _updateHook(dt);
    _updateCanvasDark();
    _refreshProgress();
    _updateFishes(dt);
    // Comes after the view, the hook and the fish have moved, so that it compares places of the
    // same moment.
    _checkCollision();
    _updateTips();
    _playLightEffect();
}

void MiniGameFishingFrame::Close(bool animated) {
    // Without a root there are no controls to clean up. The frame rate is restored here, too,
    // because a dive that is left early never reaches _onEndHookAnimCallback.
    if (GetRoot()) {
        m_world->unschedule({this, &MiniGameFishingFrame::_update});
        m_elements->RemoveAll();
        Get<D_Canvas>("CanvasUI.CanvasHook.Canvas")->RemoveAll();
        setFrames(g_iConfigFps);
    }
    // With both flags down, a session that resumes later sends no result for this dive.
    m_isPlaying = m_awaitsResult = false;
    m_fishes.clear();
    m_sundries.clear();
    BaseFrame2::Close(animated);
}

// ---- a new game

void MiniGameFishingFrame::_initGame() {
    const T_MiniGame_Fishing& table = StaticDB::GetMiniGameFishingInfo();
    const auto effectOf = [&](E_FishingGear gear, u8 level) {
        const auto* row = table.GearAt(gear, level);
        // A gear level without a table row has no effect.
        return row ? row->Params : 0;
    };
    // The scale comes first: a scene 1280 wide with an LvlRatio of 640 gives 2 pixels for each
    // unit of the sea.
    m_pixels = float(m_scene->_width()) / float(m_sea->LvlRatio);
    // The factor 0.1 also makes this a division of floating numbers: a BGSpeed of 5 and a
    // GunNSpeed of 10 give 0.05.
    m_backgroundRatio = float(m_sea->BGSpeed * 0.1 / m_sea->GunNSpeed);
    m_fast = _convertCM2PX(m_sea->GunSpeed);
    m_slow = std::max(_convertCM2PX(m_sea->GunNSpeed), 1);
    // Must be at least 1, or the loop below that adds up the braking would never end. A slow speed
    // of 100 gives steps of 5.
    m_brake = std::max(m_slow / 20, 1);
    m_interval = std::max(_convertCM2PX(m_sea->Interval), 1);
    m_surface = _convertCM2PX(1000);
    m_speed = -m_fast;
    m_best = m_load = m_usedProtections = 0;
    m_metres = -1;
    // A guard stands for two touches: 1 from the sea and 2 guards make 5.
    m_protections = m_sea->GunProtect + 2 * m_start.protections;
    m_capacity = effectOf(Gear_Hook, m_start.hookLevel);
    m_unharmed = _convertCM2PX(effectOf(Gear_Weight, m_start.weightLevel));
    m_caught.clear();
    m_darkness = Dark_Before;
    m_nextLight.reset();
    const auto* rate = Find(m_start.sea ? table.rates : table.firstRates, Fish_Fish);
    // Three entries in CompleteRate give 4, which is also the value without a row.
    m_rareStars = rate ? int(rate->CompleteRate.size()) + 1 : 4;
    const int deepest = effectOf(Gear_Line, m_start.lineLevel);  // centimetres
    m_deepest = std::max(_convertCM2PX(deepest), 1);

    _initSeasonImages();
    Visible({{"CanvasDebug", false}, {"#ImageEffect", false}, {"CanvasUI.CanvasProgress", true}});
    for (D_Canvas* hidden : {m_light, m_dark, m_tip, m_tipGo}) {
        // A dive that ended early may have left actions running on these canvases.
        hidden->stopAllActions();
        hidden->setVisible(false);
    }
    D_Control *top = Get("CanvasTop"), *gauge = Get("CanvasUI.CanvasProgress");
    // The top bar and the gauge start out of place by the top bar's height, in opposite
    // directions, until _onStartHookAnimCallback brings them back.
    top->setPositionY(m_topY + float(top->_height()));
    gauge->setPositionY(m_gaugeY - float(top->_height()));
    m_world->setPositionX(0);
    m_background->setPositionX(0);
    for (int i = 0; i < 3; ++i) {
        m_tiles[size_t(i)] = Get(FormatText("#CanvasImages.Image%d", {i + 1}));
        // The tiles stand side by side, spaced by the first one's width: 0, 800 and 1600 if it is
        // 800 wide.
        m_tiles[size_t(i)]->setPositionX(float(i * m_tiles[0]->_width()));
        m_tiles[size_t(i)]->setTag(i);
    }
    Text("CanvasUI.CanvasProgress.Label", "%dm", deepest / 100);
    Get<D_ProgressEx>("CanvasUI.CanvasProgress.Progress")->SetMaximum(m_deepest);
    D_Control* floor = Get("CanvasContainer.Image");
    float braking = 0;
    // Adds up the way the hook still travels while it brakes, one frame for each step, so that the
    // floor lies beyond it. From 100 in steps of 5 the speeds add up to 1050, which is 35 pixels
    // at 30 frames a second.
    for (int speed = m_slow; speed > 0; speed -= m_brake) braking += float(speed) / float(g_iConfigFps);
    floor->setPositionX(float(m_deepest) + braking + float(m_front->_width() - floor->_width() + 20));

    _createElements(deepest);
    _fillOtherParts();
    _refreshItemProtect(false);
    _refreshItemFishHook();
    _refreshProgress();
    _startGame();
}

void MiniGameFishingFrame::_initSeasonImages() {
    const int map = Player_MiniGame::m_pThis->GetFishInfo().map;
    Image("#CanvasMain.Image", "ui/res/fishing/fishmap_%d_star.jpg", map);
    for (int i = 1; i <= 3; ++i)
        Image(FormatText("#CanvasImages.Image%d", {i}), "ui/res/fishing/fishmap_%d_loop.jpg", map);
    Image("CanvasContainer.Image", "ui/res/fishing/fishmap_%d_final.png", map);
    Image("#CanvasMain.Canvas.CanvasCat.Image", "ui/res/fishing/fishmap_%d_role.png", map);
}

// The cat throws the hook, and the view follows it.
void MiniGameFishingFrame::_startGame() {
    const float width = float(m_scene->_width()), reach = (width - float(m_hook->_width())) * 0.5f;
    setFrames(60);
    m_isPlaying = m_awaitsResult = false;
    // The moves below are relative, so old actions stop and each start position is set anew;
    // otherwise a second dive would begin where the last one ended.
    m_scene->stopAllActions();
    m_scene->setPositionX(0);
    m_scene->setVisible(true);
    m_scene->runAction(act::sequence({act::delay(0.6f), act::moveBy(0.8f, {-2 * width, 0})}));
    D_Control* cat = Get("#CanvasMain.Canvas.CanvasCat");
    auto* thrown = Get<D_Canvas>("#CanvasMain.Canvas.CanvasCat.CanvasHook");
    cat->stopAllActions();
    cat->setRotation(7);
    cat->runAction(act::rotateTo(0.1f, 0));
    thrown->stopAllActions();
    thrown->setPositionX(m_throwX);
    thrown->runAction(act::sequence({act::delay(0.2f), act::moveBy(0.6f, {width * 0.8f, 0})}));
    // The parts of the line appear one after another while the hook flies, which it does from 0.2
    // to 0.8 seconds.
    for (const auto& [name, seconds] : {std::pair("Image2", 0.4f), {"Image3", 0.5f}, {"Image4", 0.7f}})
        if (D_Control* line = thrown->GetControl(name)) {
            line->stopAllActions();
            line->setVisible(false);
            line->runAction(act::sequence({act::delay(seconds), act::call([line] { line->setVisible(true); })}));
        }
    if (D_Control* splash = GetControl("#CanvasMain.Canvas1.Image")) {
        splash->stopAllActions();
        splash->setOpacity(0);
        splash->runAction(act::sequence({act::delay(0.1f), act::fadeIn(0.1f)}));
    }

    m_hook->stopAllActions();
    m_hook->setPosition(-float(m_hook->_width()), float(m_front->_height() - m_hook->_height()) * 0.5f);
    m_hook->setVisible(true);
    // In a scene 1000 wide, a hook 100 wide starts at -100 and moves by 450 to 350. At a fast
    // speed of 500 this takes one second. _gameOver takes the same way back.
    m_hook->runAction(act::sequence({act::delay(0.8f), act::moveBy(width * 0.5f / float(m_fast), {reach, 0}),
                                     act::call([this] { _onStartHookAnimCallback(); })}));
    for (const auto& [light, faint, seconds] :
         {std::tuple("ImageEffect", 80, 0.7f), std::tuple("ImageLight", 150, 0.5f)}) {
        D_Control* glow = m_hook->Get(light);
        // The glow pulses without end, so the pulse of the last dive has to stop before a new one
        // starts.
        glow->stopAllActions();
        glow->setVisible(true);
        glow->setOpacity(255);
        glow->runAction(act::forever(act::sequence({act::fadeTo(seconds, u8(faint)), act::fadeTo(seconds, 255)})));
    }
}

void MiniGameFishingFrame::_onStartHookAnimCallback() {
    m_scene->setVisible(false);
    // From here on _update plays the dive, while the bars are still sliding in to their noted
    // heights.
    m_isPlaying = true;
    D_Control *top = Get("CanvasTop"), *gauge = Get("CanvasUI.CanvasProgress");
    top->runAction(act::sequence({act::delay(0.2f), act::moveTo(0.5f, {top->getPositionX(), m_topY})}));
    gauge->runAction(act::sequence({act::delay(0.2f), act::moveTo(0.5f, {gauge->getPositionX(), m_gaugeY})}));
}

// ---- end of the dive

void MiniGameFishingFrame::_gameOver() {
    const float width = float(m_scene->_width()), reach = (width - float(m_hook->_width())) * 0.5f;
    // Stops _update first, so that nothing more is caught or touched while the hook is drawn back.
    m_isPlaying = false;
    for (D_Canvas* tip : {m_tip, m_tipGo}) tip->setVisible(false);
    m_hook->stopAllActions();
    m_hook->runAction(act::sequence(
        {act::moveBy(width * 0.5f / float(m_fast), {-reach, 0}), act::call([this] { _onEndHookAnimCallback(); })}));
}

void MiniGameFishingFrame::_onEndHookAnimCallback() {
    m_hook->setVisible(false);
    m_scene->setVisible(true);
    Visible("CanvasUI.CanvasProgress", false);
    setFrames(g_iConfigFps);
    // Set before the call, since _sendResult tests it. It stays set until the frame closes or a
    // new dive begins, so that a resumed session can send again.
    m_awaitsResult = true;
    _sendResult();
}

// Called again after a lost connection, because the server counts a result only once.
void MiniGameFishingFrame::_sendResult() {
    constexpr u16 Result = 6646;
    // A result that still waits in the queue is not added a second time. A best of 35 is sent as
    // 3500.
    if (m_awaitsResult && !NetMessage::Instance()->IsQueued(Result))
        RequestMiniGameFishOperateResult(u32(m_best) * 100, m_caught);
}

void MiniGameFishingFrame::OnClickButtonClose(D_Control*) {
    enum { GiveUp = 195450, GoOn = 2, Red = 3 };
    auto* question = AlertSimpleFrame::m_pThis.get();
    question->Show(Phrase::Notice, GiveUp, [this](bool isConfirmed, int button) {
        // The OK button means to go on, so a confirmation alone is not enough to leave; it has to
        // come from the second button.
        if (isConfirmed && button == 2) _quit();
    });
    question->SetButtonIconVisible(true);
    question->SetButtonOKTextId(GoOn);
    question->SetButtonIconText(Phrase::Leave);
    question->SetButtonIconImage(Red);
}

void MiniGameFishingFrame::_quit() {
    // Starts from zeros and sets only the depth, so the catch in m_caught is not reported when the
    // player gives up.
    MSG_REQUEST_AC_DIVE_FISH_OPERATE_RESULT request{};
    request.depth = 1;
    RequestMiniGameFishOperateResult(request);
    Close(false);
}
