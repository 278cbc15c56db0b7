/*
 * Presents one hero alone on the screen: the hero given to Show is kept, his picture, camp, name
 * and quality are filled in from it, and timed actions then bring them in one after another. A tap
 * closes the frame, and closing hands control to HeroRecruitExhibitFrame, which goes on with its
 * advanced heroes.
 */
#include "Classes/UI/HeroRecruit/HeroRecruitHeroShowFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/UI/HeroRecruit/HeroRecruitExhibitFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

namespace act = engine::act;

void HeroRecruitHeroShowFrame::_initUI() {
    Click("#Image", [this] { Close(false); });
}

// Only the pointer is kept, so the hero must outlive the frame's showing. It is set before Show(),
// because _initData reads it. A call while the frame is up is dropped, not queued.
void HeroRecruitHeroShowFrame::Show(const T_HeroInfo* hero) {
    constexpr u16 Enters = 1071;
    if (IsShow()) return;
    m_pShowHero = hero;
    Show();
    AudioManager::m_pThis->PlayEffect(Enters);
}

void HeroRecruitHeroShowFrame::Close(bool animated) {
    // Read before the base closes the frame; closing a frame that isn't shown must not move the
    // exhibit on.
    const bool wasShown = IsShow();
    BaseFrame::Close(animated);
    if (wasShown) HeroRecruitExhibitFrame::m_pThis->SpecialPlayAdvancedHeroes();
}

void HeroRecruitHeroShowFrame::_initData() {
    if (!m_pShowHero) return;
    _refreshHero();
    _enter();
}

void HeroRecruitHeroShowFrame::_refreshHero() {
    constexpr u16 Effects[] = {359, 32, 345, 346};
    const T_HeroInfo& hero = *m_pShowHero;
    auto& main = *Get<D_Canvas>("CanvasMain");
    for (const char* path : {"HeroShadow", "ImgHero"}) main.Image(path, GetHeroPicture(hero));
    for (const char* path : {"Imgcamp1", "Imgcamp2"}) {
        main.Visible(path, my<Player_HeroCamps>()->GetProtectorLvl(hero.Race));
        main.Image(path, "ui/res/heroRecurit/bg%d.png", hero.Race);
    }
    main.TextId("LabelName", hero.NameID);
    if (main.GetControl("ImageQuality"))
        main.Image("ImageQuality", "ui/res/HeroNew/quality_%s.png",
                   std::array{"green", "blue", "purple", "red"}[std::min<u8>(hero.Quality, 3)]);
    // The frame is used again for each hero, so the last one's effect has to go first. Quality 3
    // gets the red picture and effect 346; quality 4 still gets red, but no effect.
    _stopUIEffect("CanvasMain.ImgHero");
    if (hero.Quality < std::size(Effects)) _playUIEffect(Effects[hero.Quality], "CanvasMain.ImgHero");
}

// The backdrop comes first, then the hero, then his name.
void HeroRecruitHeroShowFrame::_enter() {
    constexpr u8 Faint = 25, Opaque = 255;
    const auto fadeIn = [this](const char* path, float after, u8 opacity) {
        D_Control* control = Get(std::string("CanvasMain.") + path);
        // Actions left from the hero before would otherwise run against the new ones.
        control->stopAllActions();
        control->setOpacity(0);
        control->runAction(act::sequence({act::delay(after), act::fadeTo(0.5f, opacity)}));
        return control;
    };
    fadeIn("Image", 0, Opaque);
    fadeIn("HeroShadow", 0, Faint);
    for (const char* camp : {"Imgcamp1", "Imgcamp2"}) fadeIn(camp, 0.3f, Opaque);
    D_Control* hero = fadeIn("ImgHero", 0.3f, Opaque);
    // The growth has to start after fadeIn, whose stopAllActions would cancel it. Both run from
    // 0.3 to 0.8 seconds, side by side.
    hero->setScale(0);
    hero->runAction(act::sequence({act::delay(0.3f), act::scaleTo(0.5f, 1)}));
    // These two don't fade but appear at 0.7 seconds, just before the hero is fully there. A
    // layout may lack either of them.
    for (const char* path : {"LabelName", "ImageQuality"}) {
        D_Control* name = GetControl(std::string("CanvasMain.") + path);
        if (!name) continue;
        name->stopAllActions();
        name->setVisible(false);
        name->runAction(act::sequence({act::delay(0.7f), act::show()}));
    }
}
