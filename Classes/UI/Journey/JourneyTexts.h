#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Journey/Player_Journey.h"
#include "Classes/Logic/Tools/FormatText.h"

// The name of an entrance's road.
inline int GetJourneyTitle(int instance) {
    constexpr int First = 129007;
    return First + std::clamp(instance - T_TDInstace::AllJourneys, 0, 2);
}

// The player's present road and stage.
inline std::string GetJourneyStage() {
    constexpr int First = 182114;
    const MSG_RESP_GCS_EL_INFO& info = my<Player_Journey>()->GetInfo();
    return FormatText(GetTextInfo(First + std::clamp(info.runType - 1, 0, 2)), {info.stage});
}
