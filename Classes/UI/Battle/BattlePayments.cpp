// The payments around battles.
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Net/NetCenter/DungenHandler.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Hero/HeroTeamSettingForm.h"
#include "Classes/UI/Payment/PayType.h"
#include "localdata/UserLocalData.h"

// An order holds the lower half of the opponent's id, the place where the player left for him, whether fallen heroes
// were paid for, and the upper half of the id; without an id any opponent will do.
static void attack(const T_PayOrder& order) {
    constexpr int Anyone = -1;
    const i64 target = order.parameters.size() > 3 ? i64{order[3]} << 32 | u32(order[0]) : Anyone;
    my<Player_Attack>()->AttackPlayer(target, E_ChoosePlayerEntrance(order[1]), order[2] == 1);
}

static void attackNext(const T_PayOrder&) {
    attack({});
    BattleFrame::m_pThis->endBattle();
}

static void sweep(const T_PayOrder& order) { HeroTeamSettingForm::m_pThis->Show(ULD_CLEAN_HERO, order[0] * 10, true); }

static const PayTypes s_payments({
    {PayAlert_AddDungeonEntries,
     {.title = 68,
      .message = SayOfOrder(34020, PriceInCredit),
      .pay = [](auto&) { RequestAddEctypeNum(); },
      .showsCaller = true}},
    {PayAlert_SweepStage, {.pay = sweep, .showsCaller = true}},
    {PayAlert_AttackPlayer, {.pay = attack}},
    {PayAlert_AttackNextPlayer, {.pay = attackNext}},
});
