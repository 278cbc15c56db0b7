/*
 * Runs the screen over a watched battle as a chain of statuses with countdowns. ChangeStatus
 * enters a status and sets its time, Update counts down and moves on. _sendHero brings in both
 * sides and then starts the preparation, after which the battle begins; if its time runs out,
 * _strikeAttackers removes the attackers until none is visible and the territory manager finishes
 * the battle. The class doesn't enter the round's end or the wait for the next battle by itself:
 * they come through the public ChangeStatus. Leaving and the end of the war set the last status
 * directly.
 */
#include "Classes/UI/Forts/TerritoryBattleWatchFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_Territory.h"
#include "Classes/Logic/Battle/BattleEvents.h"
#include "Classes/Logic/Battle/BattleWatchPlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Forts/ConsortiaTerritoryMgr.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/ArenaScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Battle/BattleScreen.h"
#include "engine/Action.h"
#include "map/NodeManager.h"
#include "map/NormalMap.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"

// Clock has two jobs: it shows the time, and the pauses of _sendHero run as actions on it.
// Stopping its actions therefore cancels the next entry.
constexpr const char *Clock = "CanvasCenter.CanvasTime", *Banner = "CanvasWinFlag.CanvasPlay";

static ConsortiaTerritoryMgr* war() { return ConsortiaTerritoryMgr::m_pThis; }

void TerritoryBattleWatchFrame::_initUI() {
    Click("CanvasCenter.BtnOutWatch", &TerritoryBattleWatchFrame::_leave);
    Click("CanvasWinFlag.BtnExit", &TerritoryBattleWatchFrame::_leave);
}

void TerritoryBattleWatchFrame::_setText() {
    TextId("CanvasCenter.BtnOutWatch.Label", 101020);
    TextId("CanvasWinFlag.BtnExit.Label", 67);
}

void TerritoryBattleWatchFrame::_initData() {
    Listen(ProtectorRageChanged, [this](i32 energy) { BattleScreen::ShowProtectorEnergy(*this, energy); });
    Listen(ProtectorSkillCast, [this] { BattleScreen::PlayProtectorSkill(*this); });
    // ChangeStatus ignores the status it is already in. Without this reset, a screen filled anew
    // while it waits for heroes would not send them.
    m_status = TerritoryBattle_None;
    _showBattleEnd(false);
    // _leave and NotifyTerritoryEnd disable the button, so a new battle has to enable it again.
    Enable("CanvasCenter.BtnOutWatch");
    ChangeStatus(TerritoryBattle_WaitHero);
}

void TerritoryBattleWatchFrame::StartTerritoryWatch() {
    if (IsShow()) _fillAnew();
}

void TerritoryBattleWatchFrame::Close(bool) {
    if (!IsShow()) return;
    // A pending entry calls back into this frame and must not come after it has closed.
    Get(Clock)->stopAllActions();
    _showBattleEnd(false);
    m_caster = nullptr;
    BaseFrame::Close(false);
}

void TerritoryBattleWatchFrame::ChangeStatus(E_TerritoryBattleStatus status) {
    // By status, from TerritoryBattle_WaitHero at 0 to TerritoryBattle_End at 5, so the order must
    // match the enum. With one update a second, 3.5 goes to 2.5, 1.5, 0.5 and 0, and the battle
    // begins on the fourth update.
    const float seconds[] = {15.5f, 3.5f, float(StaticDB::GetTerritoryBattleTime()) + 0.5f, 1.5f, 4.5f, 0};
    // A repeated call must not restart the countdown, and TerritoryBattle_None, being -1, has no
    // place in the table.
    if (status == m_status || status < 0) return;
    m_status = status;
    m_left = seconds[status];
    const bool isTimed = status == TerritoryBattle_Prepare || status == TerritoryBattle_Battle;
    BattleScreen::HideBigClock(*this, Clock);
    Visible({{"CanvasCenter.CanvasTime.LabelTime", isTimed}, {"CanvasProtector", false}});
    if (D_Control* ground = GetControl("CanvasCenter.CanvasTime.Ground")) ground->setVisible(isTimed);
    // Shows the full time at once, without waiting for the next update.
    if (isTimed) BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
    if (status == TerritoryBattle_WaitHero) {
        m_entering = Camp_Defender;
        _showSides();
        _sendHero();
    }
    if (status == TerritoryBattle_Battle) _beginBattle();
    if (status == TerritoryBattle_End) _showBattleEnd(true);
}

void TerritoryBattleWatchFrame::Update(float seconds) {
    if (!IsShow()) return;
    // The time stays at 0 once it is used up, so a case that tests for it acts on each further
    // update until the status changes.
    m_left = std::max(m_left - seconds, 0.f);
    switch (m_status) {
        case TerritoryBattle_Prepare:
            if (m_left <= 0) return ChangeStatus(TerritoryBattle_Battle);
            return BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
        case TerritoryBattle_Battle:
            BattleScreen::HideBigClock(*this, Clock);  // a 0 beats again each second, until nobody is left
            BattleScreen::ShowClock(*this, m_left, Clock, BattleScreen::FullSeconds);
            if (m_left <= 0) _strikeAttackers();
            return;
        case TerritoryBattle_RoundEnd:
            if (m_left <= 0) war()->WatchTerritoryBattle();
            return;
        case TerritoryBattle_WaitNext:
            if (m_left > 0) return;
            ShowMsg(Phrase::CantBeDone);
            war()->LogWaitNextBattleTimeOver();
            return war()->ReturnHomeFromTyBattle();
        default:
            return;
    }
}

// The defenders come first, the attackers a moment later.
void TerritoryBattleWatchFrame::_sendHero() {
    constexpr float Pause = 0.12f;
    // The war may have ended during the pause.
    if (m_status == TerritoryBattle_End) return;
    // Both camps are in. The defenders enter at 0 seconds, the attackers at 0.12, and the
    // preparation starts at 0.24.
    if (m_entering > Camp_Attacker) return ChangeStatus(TerritoryBattle_Prepare);
    GetBattleWatchPlayer()->DoTerritoryHeroEnter(m_entering++);
    Get(Clock)->runAction(
        engine::act::sequence({engine::act::delay(Pause), engine::act::call([this] { _sendHero(); })}));
}

void TerritoryBattleWatchFrame::_beginBattle() {
    m_strikes = 0;
    // Lightning left from an earlier battle must not hit anyone in this one; _struck copes with a
    // node that is no longer listed.
    m_struck.clear();
    SceneBattleInterface::Instance()->SetDefenderBattlePower(0, 0);
    SceneBattleInterface::Instance()->Start(GameLogic::m_pThis->GetState());
    const int buff = war()->GetTyCurBattleVideo().buff;
    const T_MagicInfo* magic = buff ? StaticDB::GetMagicInfo(u16(buff)) : nullptr;
    // A buff of 0 means no magic. Otherwise the skill of its first level is cast for the
    // attackers, and m_caster is kept until the frame closes.
    if (magic && !magic->levels.empty())
        BattleScreen::CastFromNowhere(m_caster, *magic, u16(magic->levels[0].SkillID), Camp_Attacker, 0);
    BattleScreen::ShowProtector(*this, GetBattleWatchPlayer()->GetAttackHeroes());
}

static NormalMap* ground() { return SceneManager::GetInstance()->GetTerritoryScene(16)->GetMapLayer(); }

// Plays an effect where the struck node stands. The event given as `ended` has to take the effect
// off the map again, as both callers see to. If there is no such node the result is null and
// `ended` isn't called.
static INode* playAt(int kind, INode* struck, INode::Event ended) {
    INode* node = NodeManager::GetInstance()->GetNode(kind, 1);
    if (!node) return nullptr;
    node->SetPlayStopEvent(ended);
    node->setPosition(struck->getPosition());
    node->Play(0, 0, false);
    ground()->AddNode(node, nullptr, NormalMap::Layer_Ground, 0, 0);
    return node;
}

// Being visible is what counts as still fighting here, so hide() is enough to take an attacker out
// of the next count.
static std::vector<INode*> attackersLeft() {
    std::vector<INode*> left;
    for (const Hero* hero : GetBattleWatchPlayer()->GetAttackHeroes())
        if (hero->node && hero->node->isVisible()) left.push_back(hero->node);
    return left;
}

static void hide(INode* fallen) {
    fallen->setVisible(false);
    fallen->mapFrozen = true;  // the map would show him again
}

// Attackers who haven't won in time lose: lightning strikes them, each second, until all are gone. Some content lacks
// the lightning's end.
void TerritoryBattleWatchFrame::_strikeAttackers() {
    constexpr int Lightning = 1239, MostStrikes = 5;
    // The fight is stopped first, so that nobody goes on fighting while the lightning falls.
    SceneBattleProcessor::Instance()->EndBattle();
    const std::vector<INode*> left = attackersLeft();
    // Counts the calls, not the bolts. The first five send lightning; from the sixth on, whoever
    // is still visible is hidden directly. So even if no lightning ever reported its end, the
    // sixth call would hide everyone and the seventh would finish the battle.
    const bool strikes = m_strikes++ < MostStrikes;
    const INode::Event ended(this, &TerritoryBattleWatchFrame::_struck);
    for (INode* attacker : left) {
        INode* lightning = strikes ? playAt(Lightning, attacker, ended) : nullptr;
        // Remembers whom the bolt hits, for _struck. Without a bolt nothing would report back, so
        // the attacker disappears at once.
        lightning ? void(m_struck[lightning] = attacker) : hide(attacker);
    }
    // The list was made before this call's strikes, so the battle finishes one call after the last
    // attacker has gone at the earliest.
    if (left.empty()) war()->FinishTerritoryBattle();
}

bool TerritoryBattleWatchFrame::_struck(INode* lightning) {
    constexpr int Smoke = 20195;
    // Gives null for lightning that isn't listed and for an attacker whose node no longer exists,
    // as the map holds weak pointers. The entry this may add is erased by the next line.
    INode* attacker = m_struck[lightning];
    m_struck.erase(lightning);
    // An attacker can be under several bolts if one lasts longer than a second. The first to end
    // hides him and leaves the smoke, the others are just removed.
    if (attacker && attacker->isVisible()) {
        hide(attacker);
        playAt(Smoke, attacker, {ground(), &NormalMap::RemoveNode});
    }
    return ground()->RemoveNode(lightning);
}

void TerritoryBattleWatchFrame::NotifyTerritoryEnd() {
    m_left = 0;
    Get(Clock)->stopAllActions();
    // Set directly, because ChangeStatus would raise the banner, which is to stay hidden here. It
    // also makes Update and _sendHero do nothing more.
    m_status = TerritoryBattle_End;
    Enable("CanvasCenter.BtnOutWatch", false);
    _showBattleEnd(false);
    SceneBattleProcessor::Instance()->EndBattle();
}

void TerritoryBattleWatchFrame::_leave() {
    Get(Clock)->stopAllActions();
    // Keeps Update from starting or finishing a battle while the player is on the way home.
    m_status = TerritoryBattle_End;
    Enable("CanvasCenter.BtnOutWatch", false);
    SceneBattleProcessor::Instance()->EndBattle();
    war()->ReturnHomeFromTyBattle();
}

// ---- the two sides

static std::string nameOf(u32 alliance) {
    // An alliance the manager doesn't know gives an empty name, which _showBattleEnd replaces by
    // the garrison's.
    const auto known = war()->GetTyConsortiaByID(alliance);
    return known ? known->Name() : "";
}

static std::string garrisonOf(int fort) {
    constexpr int Kinds[] = {0, 0, 101014, 101015, 101016};
    const T_Ty_FortData* data = war()->GetMap().GetFort(fort);
    // Values outside the table are clamped: 3 gives 101015, 7 counts as 4 and gives 101016. For 0
    // and 1, and for an unknown fort, the text is empty.
    const int kind = data ? Kinds[std::clamp(data->show, 0, 4)] : 0;
    return kind ? GetTextInfo(kind) : "";
}

// The attackers' number stands behind its caption, the defenders' caption before the number, which ends the row.
static void placeLeft(D_Canvas& side, bool isAttacker) {
    constexpr int Gap = 4;
    auto* title = side.Get<D_Label>("LeftTitleLab");
    auto* number = side.Get<D_Label>("LeftNumLab");
    if (isAttacker) return PlaceAfter(title, number, Gap);
    // The width of the digits themselves plus the gap, not that of the label, which may be wider.
    const float taken = number->getFontContentSize().width + float(GetFixedPos(Gap));
    // Puts the end of the caption one gap before the digits. With a number label at 200 that is 60
    // wide, digits of 20, a gap of 4 and a caption of 50, the caption starts at 200 + 60 - 50 - 24
    // = 186 and ends at 236, and the digits begin at 240. With IsArial the caption goes to 200 +
    // 24 = 224 instead.
    title->setPositionX(number->getPositionX() +
                        (IsArial() ? taken : float(number->_width() - title->_width()) - taken));
}

void TerritoryBattleWatchFrame::_showSides() {
    constexpr int Garrison = 101013, Guards = 101012, Left = 101021;
    const TerritoryBattleVideoEx& video = war()->GetTyCurBattleVideo();
    const auto fill = [&](const char* panel, int camp, u32 alliance, const std::string& name, int left) {
        auto* side = Get<D_Canvas>(panel);
        side->Text("PowerLabel", "%d", GetBattleWatchPlayer()->GetPower(camp));
        side->Text("NameLabel", name);
        // Alliance 0 stands for the fort's own garrison, which is named after the kind of fort.
        side->Text("ConsortiaLabel", alliance ? nameOf(alliance) : garrisonOf(war()->GetWatchedFort()));
        side->Image("FlagImg", war()->GetTyConsoritiaFlagRes(alliance));
        side->TextId("LeftTitleLab", Left);
        // One less than the video's count, but not below 0: 3 shows 2, and both 1 and 0 show 0.
        side->Text("LeftNumLab", "%d", std::max(left - 1, 0));
        placeLeft(*side, camp == Camp_Attacker);
    };
    fill("AttUserCanvs", Camp_Attacker, video.attacker, PlainText(video.attackerName()), video.attackersLeft);
    fill("DefUserCanvs", Camp_Defender, video.defender,
         !video.defender   ? GetTextInfo(Garrison)
         : video.npcLineup ? GetTextInfo(Guards)
                           : PlainText(video.defenderName()),
         video.defendersLeft);
}

void TerritoryBattleWatchFrame::_showBattleEnd(bool show) {
    constexpr int Effect = 99, Garrison = 101013;
    constexpr int Flag = 8, Flags[] = {2141, 2143, 2144, 2142, 2140};  // the part of the effect; its pictures, by flag
    // Stopped even when the banner is about to be shown, so that two effects don't run on top of
    // each other.
    _stopUIEffect(Banner);
    Visible("CanvasWinFlag", show);
    if (!show) return;
    const int banner = _playUIEffect(Effect, Banner);
    // A positive winner is an alliance and 0 the garrison. A negative one leaves the effect's own
    // picture, while the flag and the name below fall back to the garrison's.
    const i64 winner = war()->GetWinner();
    if (winner >= 0)
        UIEffectPlayer::GetInstance()->ChangeTexture(banner, Flag, Flags[war()->GetTyConsoritiaFlag(u32(winner))], -1);
    if (GetControl("CanvasWinFlag.Flag"))
        Image("CanvasWinFlag.Flag", war()->GetTyConsoritiaFlagRes(winner > 0 ? u32(winner) : 0));
    const std::string name = winner > 0 ? nameOf(u32(winner)) : "";
    name.empty() ? TextId("CanvasWinFlag.LabelName", Garrison) : Text("CanvasWinFlag.LabelName", name);
}
