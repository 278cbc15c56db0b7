/*
 * Opens the window that explains a reward, chosen by the reward's kind. Kinds with a window of
 * their own are handled in the switch; the others go to the resource tip if isExplained allows it,
 * and otherwise nothing opens.
 */
#include "Classes/UI/Common/ShowRewardPopInfo.h"

#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/UI/Bag/ItemInfoPopFrame.h"
#include "Classes/UI/Relics/HolyInfoPopFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "Classes/UI/Reward/TipPopFrame.h"
#include "Classes/UI/Smithy/EquipInfoFrame.h"

// The explanation belongs to the screen, and closes with it.
template <class Screen>
static Screen* over(BaseFrame* owner) {
    Screen* popUp = Screen::m_pThis;
    // Without an owner the window still opens, but no screen is told of it.
    if (owner) owner->SetPopFrame(popUp);
    return popUp;
}

// Some rewards are resources without an explanation.
static bool isExplained(u16 kind) {
    constexpr u16 silent[] = {20, 27, 29, 35, 36, 37, 38, 39, 40, 41, 42}, last = 45;
    // Kind 0 and kinds above 45 are refused too, so a new kind stays without a tip until the limit
    // is raised.
    return kind && kind <= last && !std::ranges::count(silent, kind);
}

void ShowRewardPopInfo(const TypeResInfoBig& reward, BaseFrame* owner, int itemKind) {
    switch (reward.kind) {
        case 5:
            // The only case that uses itemKind.
            return over<ItemInfoPopFrame>(owner)->Show(E_ItemInfoPopFrame(itemKind), reward.id, reward.amount, {});
        case 11:
            return over<TipPopFrame>(owner)->Show(TipPop_HeroSoul, reward.id, reward.amount);
        case 12:
            return over<TipPopFrame>(owner)->Show(TipPop_Hero, reward.id, reward.amount);
        case 13:
            return over<TipPopFrame>(owner)->Show(TipPop_Pet, reward.id, reward.amount);
        case 19:
            // Not handed to the owner, unlike the other windows here.
            return EquipInfoFrame::m_pThis->Show(reward.id);
        case 22:
        case 23:
            return over<HolyInfoPopFrame>(owner)->Show(reward, false);
    }
    if (isExplained(reward.kind)) over<ResTipInfoPopFrame>(owner)->Show(RewardTypeChangeResType(reward.kind));
}
