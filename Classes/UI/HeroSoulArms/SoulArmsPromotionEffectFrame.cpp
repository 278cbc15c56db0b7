/*
 * Shows a soul arm that has just advanced: a band slides in, then the picture and name appear. A
 * successful answer stores the id and either opens the frame or, if it is already open, fills it
 * anew.
 */
#include "Classes/UI/HeroSoulArms/SoulArmsPromotionEffectFrame.h"

#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *Play = "CanvasSuccess.CanvasPlay", *Band = "CanvasSuccess.movebg",
                     *Main = "CanvasSuccess.CanvasMain";

void SoulArmsPromotionEffectFrame::RespAdvanceSuccess(const MSG_RESP_ADVANCE_SOULARMS* message) {
    // Any result but zero is a refusal and shows nothing.
    if (message->result) return;
    m_arms = message->arms.id;
    IsShow() ? _fillAnew() : Show();
}

void SoulArmsPromotionEffectFrame::_initUI() {
    const auto close = [this] { Close(false); };
    Click("CanvasShade.ShadeBg", close, Audio_None);
    Click("CanvasSuccess.ButtonOK", close);
    // Remembered before the first animation moves the band. _startPlay always starts from this
    // value, so an interrupted slide can't shift the next one.
    m_bandLeft = Get(Band)->getPositionX();
}

void SoulArmsPromotionEffectFrame::_initData() {
    Visible(Main, false);
    _startPlay();
}

void SoulArmsPromotionEffectFrame::_startPlay() {
    using namespace engine;
    constexpr u16 Success = 144;
    constexpr float Seconds = 0.2f;
    const float way = GetFixedSize(500);
    _stopUIEffect(Play);
    _playUIEffect(Success, Play);
    // A layout without the band skips the slide and shows the picture at once, since otherwise
    // nothing would call _showMainCanvas.
    if (!GetControl(Band)) return _showMainCanvas();
    D_Control* band = Get(Band);
    band->stopAllActions();
    band->setVisible(true);
    band->setOpacity(0);
    band->setPositionX(m_bandLeft - way);
    band->runAction(act::fadeTo(Seconds, 255));
    band->runAction(act::sequence({act::moveBy(Seconds, {way, 0}), act::call([this] { _showMainCanvas(); })}));
}

void SoulArmsPromotionEffectFrame::_showMainCanvas() {
    const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(m_arms);
    if (!info) return;
    Visible(Main);
    auto& main = *Get<D_Canvas>(Main);
    main.Image("IconImg", info->Image);
    main.Image("IconImg2", info->Image);
    TextId("CanvasSuccess.Canvas.Label", info->NameId);
}
