/*
 * Runs the screen over a Holy Fire battle, from the name of the robbed player to the way back
 * afterwards. The target starts as 0 and is filled in when the plunder answer arrives. At the end,
 * ShowResult either opens the report, which calls Return when the player leaves it, or calls
 * Return at once if nobody fought.
 */
#include "Classes/UI/HolyFire/HolyFireBattleFrame.h"

#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/HolyFire/BorrowedHeroes.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "Classes/UI/HolyFire/HolyFireBattleReportFrame.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"
#include "battle/IBaseProcessor.h"
#include "map/INode.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"

void HolyFireBattleFrame::_initUI() {
    constexpr int Prize = 1503;
    TextId("NameCanvas.Label", Prize);
}

void HolyFireBattleFrame::_initData() {
    // Until Server_RespFlamePlunderBattle names a target, the battle counts as one against
    // monsters and the name stays hidden.
    m_other = 0;
    Visible("NameCanvas", false);
    BattleScreen::ShowProtector(*this, my<Player_Battle>()->GetBattleHeroes());
}

void HolyFireBattleFrame::_fillHero(D_Canvas& item, const Hero& hero) {
    item.Visible("AllyImg", IsBorrowedHero(hero.id));
    // The mark follows ImgDead, whose visibility must be up to date by now.
    item.Grey("AllyImg", item.Get("ImgDead")->isVisible());
}

void HolyFireBattleFrame::Close(bool animated) {
    // The caster stands on the map, not in this screen, so it has to be taken off separately.
    // There may be no map any more.
    if (NormalMap* map = m_caster ? SceneManager::GetInstance()->GetMagicMap() : nullptr) map->RemoveNode(m_caster);
    m_caster = nullptr;
    SendingBattleFrame::Close(animated);
}

void HolyFireBattleFrame::ShowResult(const MSG_RESP_FINISHBATTLE* message) {
    // Copied first, because the status change and Close below could alter it.
    const bool hasFought = m_hasFought;
    SetStatus(Sending_Ended);
    // The report asks this frame for the robbed player's id, so it is filled before the frame
    // closes.
    if (hasFought) HolyFireBattleReportFrame::m_pThis->Show(message);
    Close(true);
    if (!hasFought) Return();
}

void HolyFireBattleFrame::Return() {
    // Read before Leave, which can change the state.
    const bool wasPlunder = GameLogic::m_pThis->GetState() == State_FlameRaid;
    BattleScreen::Leave();
    const E_Game_State state = GameLogic::m_pThis->GetState();
    // If Leave ends anywhere but in the home city or the alliance's domain, no event screen is
    // opened there.
    if (state != State_HomeCity && state != State_AllianceDomain) return;
    if (wasPlunder)
        HolyFireThirdAtkOptFrame::m_pThis->ShowAgain();
    else
        HolyFireFrame::m_pThis->ShowAgain();
}

// ---- robbing a player

void HolyFireBattleFrame::Server_RespFlamePlunderBattle(const MSG_RESP_FLAME_PLUNDER_BATTLE* message) {
    // A non-zero result leaves m_other at 0 and the name hidden.
    if (message->result || !IsShow()) return;
    const Player_HolyFire* fire = Player_HolyFire::m_pThis;
    m_other = message->target;
    const MsgFlameGuildMemberInfo* member = fire->GetUserInfo(m_other);
    const MSG_GVG_FLAME_REPORT_TEMP* report = fire->GetReportInfoByUser(m_other);
    Visible("NameCanvas");
    // The member list is asked first, then the battle reports; a player found in neither gets an
    // empty name.
    Text("NameCanvas.Name", member ? PlainText(TextOf(member->name)) : report ? PlainText(TextOf(report->name)) : "");
    Text("NameCanvas.Reward.Num", "%d", message->reward);
}

void HolyFireBattleFrame::SendBuffNode(u32 attackers, u32 defenders) {
    _pushBuff(defenders, Camp_Defender);
    _pushBuff(attackers, Camp_Attacker);
}

void HolyFireBattleFrame::_pushBuff(u32 magic, int camp) {
    // A magic of 0 means that this side has no bonus. Only the first level's skill is cast, and
    // both sides share m_caster, which Close removes.
    const T_MagicInfo* info = magic ? StaticDB::GetMagicInfo(u16(magic)) : nullptr;
    if (info && !info->levels.empty())
        BattleScreen::CastFromNowhere(m_caster, *info, u16(info->levels[0].SkillID), camp, 0);
}
