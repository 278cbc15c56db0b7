#include "Classes/UI/Event/Emergency/EmergencyLook.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "uitoolkit/D_Control.h"

void ShowEmergencyRules() {
    EventHelpFrame::m_pThis->ShowCustom(193013, 193014, 34599, Phrase::Rewards, Phrase::Rules, true);
}

void ShowEmergencyBoss(BaseFrame& screen, std::string_view picture, const T_HeroInfo& hero) {
    constexpr int FirstPet = 40001;
    screen.Image(picture,
                 FormatText(hero.Id < FirstPet ? "icon/hero/%s.png" : "icon/pet/%s.png", {hero.Icon_a.data()}));
    PlayBreathingAnim(screen.Get(picture));
}
