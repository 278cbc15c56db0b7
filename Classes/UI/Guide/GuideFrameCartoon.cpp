/*
 * Plays a fixed series of pictures, each with a caption, a voice and a time to stand, and then
 * hands over to the city. Begin shows the first, and from there each step starts the next by an
 * action on ImageCartoonBkg: _stand waits and calls _fadeOut, which calls _show for the next
 * picture or, after the last, darkens the screen and calls _leave. The button, Pause and Close
 * lead to _leave as well, which stops whatever still runs and reports the story as finished.
 */
#include "Classes/UI/Guide/GuideFrameCartoon.h"

#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "engine/Action.h"
#include "engine/Director.h"
#include "platform/Service.h"
#include "platform/Track.h"
#include "uitoolkit/D_Frame.h"

using namespace engine;

static constexpr struct {
    const char* file;
    int text;
    float seconds;
    u16 sound;
} Pictures[] = {{"ui/res/guide/c1.jpg", 45232, 4, 1062},
                {"ui/res/guide/c2.jpg", 45233, 5, 1063},
                {"ui/res/guide/c3.jpg", 45234, 6, 1064},
                {"ui/res/guide/c4.jpg", 45235, 7, 1065}};
constexpr int Skip = 20, CityMusic = 1, StoryMusic = 99, TouchPriority = -222;

void GuideFrameCartoon::_initUI() {
    constexpr int AboveScreens = 9000;
    GetRoot()->ZOrder(AboveScreens);
    HideLeftovers({"TipBkg", "TipBtn"});
    Visible({{"LabelBottomTip", true}, {"ImageCartoon", true}});
    Get("LabelBottomTip")->setZ(2);  // above the pictures
    Click("CloseBtn", [this] { _leave(); });
    // One below the frame's own priority, so that the button is asked before the frame, which
    // claims every touch while no alert is open.
    Get("CloseBtn")->SetEvtPriority(TouchPriority - 1);
    if (!Service::isEdition("editionsWithOpeningNote")) return;
    Visible({{"TipBtn", true}, {"TipBtn.TipImg", false}});
    Click("TipBtn", [this] { Visible("TipBtn.TipImg", !Get("TipBtn.TipImg")->isVisible()); });
    Get("TipBtn")->SetEvtPriority(TouchPriority - 1);
}

void GuideFrameCartoon::_setText() { TextId("CloseBtn.Label", Skip); }

void GuideFrameCartoon::Begin(E_Guide) {
    Show();
    Director::instance()->touches().add(this, TouchPriority, true);
    AudioManager::m_pThis->PlayBackground(StoryMusic, true);
    Visible("CloseBtn");
    _show(0);
}

bool GuideFrameCartoon::onTouchBegan(Touch*) { return !AlertFrame::m_pThis.Shown(); }

// The first picture is there at once. Each other fades in over the last one, and then comes its voice.
void GuideFrameCartoon::_show(size_t picture) {
    m_picture = picture;
    AudioManager::m_pThis->StopAllEffectAudio();
    D_Control* next = Get("ImageCartoonBkg");
    next->stopAllActions();
    next->setOpacity(0);
    if (!picture) return _stand();
    next->setColor({255, 255, 255});
    Image("ImageCartoonBkg", Pictures[picture].file);
    next->runAction(act::sequence({act::fadeIn(1), act::call(this, &GuideFrameCartoon::_stand)}));
}

void GuideFrameCartoon::_stand() {
    const auto& shown = Pictures[m_picture];
    // The lower control takes over the picture that has just faded in, so _show can make the upper
    // one transparent again without a visible jump.
    Image("ImageCartoon", shown.file);
    TextId("LabelBottomTip", shown.text);
    AudioManager::m_pThis->PlayEffect(shown.sound);
    Visible("CloseBtn", m_picture + 1 < std::size(Pictures));  // the last one leads to the city by itself
    // The wait runs on the same control as the fades, so that stopAllActions in _leave ends it
    // too.
    Get("ImageCartoonBkg")
        ->runAction(act::sequence({act::delay(shown.seconds), act::call(this, &GuideFrameCartoon::_fadeOut)}));
}

void GuideFrameCartoon::_fadeOut() {
    // Of four pictures, index 2 gives 3 < 4 and goes on to index 3, which gives 4 < 4 and so leads
    // to the dark end.
    if (m_picture + 1 < std::size(Pictures)) return _show(m_picture + 1);
    D_Control* dark = Get("ImageCartoonBkg");
    dark->stopAllActions();
    dark->setColor({0, 0, 0});
    dark->setOpacity(0);
    dark->runAction(act::sequence({act::fadeIn(1), act::call([this] {
                                       AudioManager::m_pThis->StopBackground();
                                       Text("LabelBottomTip", "");
                                   }),
                                   act::delay(1), act::call(this, &GuideFrameCartoon::_leave)}));
}

void GuideFrameCartoon::_leave() {
    // Several ways lead here, and a second call must not report the story again or restart the
    // music.
    if (!IsShow()) return;
    Director::instance()->touches().remove(this);
    Get("ImageCartoonBkg")->stopAllActions();
    GetRoot()->GetRoot()->stopAllActions();
    AudioManager::m_pThis->StopAllEffectAudio();
    IGuideFrame::Close(false);
    AudioManager::m_pThis->PlayBackground(CityMusic, true);
    NC::Notify(Track::CartoonSeen);
    StepManager::m_pThis->FinishGuide(Guide_Cartoon);
}
