#include "Classes/UI/Guide/GuideFrameMagicUnLock.h"
#include "Classes/UI/Guide/GuideFrameStaticHelp.h"
#include "desktop/Shots.h"

static const Shot s_spell("GuideFrameMagicUnLock", [] { GuideFrameMagicUnLock::m_pThis->Show(3); }),
    s_help("GuideFrameStaticHelp", [] { GuideFrameStaticHelp::m_pThis->Show(Help_RewardTask); });
