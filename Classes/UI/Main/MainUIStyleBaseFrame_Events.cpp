#include "Classes/Logic/scene/SelfScene.h"
#include "Classes/UI/Main/MainUIStyleBaseFrame.h"

// Hidden or covered, the main screen still follows what happens.
void MainUIStyleBaseFrame::_addListeners() {
    using Hud = MainUIStyleBaseFrame;
    if (!m_heard.empty()) return;
    _hear(4239, &Hud::PushChat);
    _hear(4240, &Hud::_setPlayerName);
    _hear(4241, &Hud::_unsetBtnFuncEffect);
    _hear(4242, &Hud::_setShopNum);
    _hear(4243, &Hud::_unlockMagic);
    _hear(4244, &Hud::_refreshSevenDay);
    _hear(4245, &Hud::_showSevenDayGainTip);
    _hear(4246, &Hud::_refreshGiftBag);
    _hear(4247, &Hud::_refreshNewActivityEx);
    _hear(4248, &Hud::_refreshHolidayGift);
    _hear(4249, &Hud::_showAttack);
    _hear(4250, &Hud::_showHeroBtn);
    _hear(4251, &Hud::_clearTip);
    _hear(4252, &Hud::TriggerAttackButton);
    _hear(4253, &Hud::RefreshTip);
    _hear(4255, &Hud::OnCMD_ShowCompleted);
    _hear(4256, &Hud::_updateNobilityIcon);
    _hear(4257, &Hud::_onClickMap);
    _hear(4258, &Hud::_showEditButton);
    _hear(4259, &Hud::_refreshHeroManual);
    _hear(4261, &Hud::_refreshLimPack);
    _hear(4263, &Hud::_showLimPack);
    _hear(4264, &Hud::_refreshBPBtnTip);
    _hear(4265, &Hud::_refreshBattleCans);
    _hear(4266, &Hud::_refreshPrivilege);
    _hear(4267, &Hud::_refreshLimitUISet);
    _hear(4268, &Hud::_refreshFirstCharge);
    _hear(4269, &Hud::_refreshMainTask);
    _hear(4270, &Hud::_refreshMainTaskListBox);
    _hear(4271, &Hud::_playMainTaskEffect);
    _hear(4273, &Hud::_setTaskBoxEnabled);
    _hear(4275, &Hud::_setMainTipVisible);
    _hear(4274, &Hud::_refreshNewPlayerAddition);
    _hear(4276, &Hud::_firstChargeCloseAction);
    _hear(4277, &Hud::_setShowComplete);
    _hear(4278, &Hud::_unexpandAll);
    _hear(4280, &Hud::_onClickHeroBtnCanvas);
    _hear(4281, &Hud::HideTipBtn);
    _hear(2015, &Hud::_refreshAvatar);
    _hear(4254, &Hud::_refreshTipBtn);
    _hear(4282, &Hud::_refreshHiddenBtnCanvasTip);
    _hear(4286, &Hud::_showConsortiaRecommend);
    _hear(4325, &Hud::_refreshHeroFund);
}

void MainUIStyleBaseFrame::RemoveListeners() {
    for (u32 event : std::exchange(m_heard, {})) NC::RemoveListener(event, this);
}
