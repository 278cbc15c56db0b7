#include "Classes/Logic/PowerWar/Player_PowerWar.h"

#include "Classes/Logic/Tools/ToastFor.h"

bool Player_PowerWar::CheckEntry() {
    constexpr int Closed = 34769, HasNoCamp = 192002;
    const int stage = m_pThis->GetStage();
    return !Refuse(stage == PowerWar_Over, Closed) &&
           !Refuse(stage == PowerWar_Running && !m_pThis->GetCamp(), HasNoCamp);
}
