/*
 * Decides from the room for the rewards whether to claim at once, ask first or do nothing.
 */
#include "Classes/UI/BattlePass/PassClaim.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Bag/RewardRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/Common/AlertSimpleFrame.h"

void ClaimPass(const std::vector<TypeResInfoBig>& rewards, void (*claim)()) {
    constexpr int ItemsLost = 42790, ResourcesLost = 34972;
    const E_RewardRoom room = CheckRewardRoom(rewards);
    if (room == RewardRoom_Enough) return claim();
    if (room == RewardRoom_None) return;
    // Lost items bring a short message besides the question; lost resources bring the question
    // alone.
    Refuse(room == RewardRoom_LosesItems, Phrase::NoRoomForThis);
    AlertSimpleFrame::m_pThis->Show(Phrase::Notice, room == RewardRoom_LosesResources ? ResourcesLost : ItemsLost,
                                    claim);
}
