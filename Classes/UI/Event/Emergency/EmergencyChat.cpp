/*
 * Lets the player pick channels and publish the boss there, or attack him directly. Show keeps the
 * boss's id in m_boss for both buttons, and each tick of a box runs _reflashBtn, which allows
 * publishing only with a channel chosen.
 */
#include "Classes/UI/Event/Emergency/EmergencyChat.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/WorldBoss/Player_BossBattles.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char *World = "#C_1", *Alliance = "#C_2";

void EmergencyChat::_initUI() {
    for (const char* box : {World, Alliance})
        _bindCheckBoxClick(
            box, [this](D_Control*, bool) { _reflashBtn(); }, false);
    Click("#Btn_1", [this] {
        Close(false);
        RequestEmergencyBossPublish(m_boss, _channels());
    });
    Click("#Btn_2", [this] {
        Close(false);
        my<Player_BossBattles>()->AttackEmergencyBossBattle(m_boss);
    });
}

void EmergencyChat::Show(const EmergencyBossEvent& boss) {
    m_boss = boss.boss;
    Show(true);
    SetTitleId(Phrase::Notice);
    Visible("#Btn_2", boss.grade == 1);
    PlaceRow(Get("#Btn_2")->GetCanvas(), Gaps_Around);
    // The frame is used again for other bosses, so old ticks are cleared; _reflashBtn below then
    // disables publishing.
    for (const char* box : {World, Alliance}) _setCheckBoxSelected(box, false);
    Enable(Alliance, GetMainPlayer()->GetConsortiaMySelf()->IsIn());
    _reflashBtn();
}

// Combines the ticked boxes into flags; 0 means that none is ticked.
u8 EmergencyChat::_channels() {
    return u8((_isCheckBoxSelected(World) ? Emergency_InWorld : 0) |
              (_isCheckBoxSelected(Alliance) ? Emergency_InAlliance : 0));
}

void EmergencyChat::_reflashBtn() { Enable("#Btn_1", _channels()); }
