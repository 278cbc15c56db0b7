/*
 * Summons the undead boss and plays his arrival. The button first sends a request; when
 * UndeadBossCalled is heard, _reveal fills in his portrait and attributes, runs the effects, and
 * lets four parts float around him. m_hasCome separates the two phases: it makes the same button
 * lead on to the choice of a hero, keeps the arrival from playing twice, and tells ShowFrame
 * whether there is something to restore. The timed steps of the parts run on the main canvas, so
 * stopping its actions calls off those still to come.
 */
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/WorldBoss/UndeadBoss.h"
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSelectHeroFrame.h"
#include "Classes/UI/WorldBoss/WorldBossUnDeadSummonListFrame.h"
#include "engine/Action.h"

using namespace engine;

constexpr const char *Call = "#BtnCall", *Main = "CanvasMain", *Portrait = "CanvasMain.ImgHero";
constexpr float PortraitSize = 0.9f;

// Indices of the effects on the main canvas. Each part has two.
enum E_Effect { Effect_Idle, Effect_Call, Effect_Part, Effect_Middle = Effect_Part + 4 };

// first and second follow each other in one effect slot, while middle has a slot of its own. Part
// 3, for instance, uses slots 5 and 9.
struct Part {
    const char* control;
    int first, second, middle;  // numbers of effects
    Point drift;                // direction in which the part floats to and fro
};
// The order matters: _fillParts takes entry 0 for soul arms, 1 for the talent, and 2 and 3 for the
// runes. The control named SkillCanvas thus shows the talent.
constexpr Part All[] = {{"CanvasMain.SoulArmsSkillCanvas", 608, 607, 611, {1, 2}},
                        {"CanvasMain.SkillCanvas", 614, 613, 611, {-1, 2}},
                        {"CanvasMain.ItemNewCanvas1", 610, 609, 611, {-1, 2}},
                        {"CanvasMain.ItemNewCanvas2", 616, 615, 625, {1, 2}}};

void WorldBossUnDeadSummonFrame::_initUI() {
    constexpr int InFront = 4, Between = 2;
    Click(Call, &WorldBossUnDeadSummonFrame::_call);
    Click("ButtonInfo", [] { WorldBossUnDeadSummonListFrame::m_pThis->Show(true); });
    Click("Close", [this] { Close(false); });
    Get(Portrait)->setZ(InFront);
    for (size_t i = 0; i < Parts; ++i) {
        m_parts[i] = Get(All[i].control);
        m_parts[i]->setZ(Between);
        // The homes must be read here, before anything drifts.
        m_homes[i] = m_parts[i]->getPosition();
    }
}

void WorldBossUnDeadSummonFrame::_initData() {
    constexpr int CallHim = 110177, Waiting = 606;
    m_hasCome = false;
    TextId("#BtnCall.Label", CallHim);
    Get(Call)->SetTouchEnable(true);
    Visible(Portrait, false);
    for (D_Control* part : m_parts) {
        part->stopAllActions();
        part->setVisible(false);
    }
    _stopEffects();
    Get(Main)->PlayUIEffect(Waiting, Effect_Idle);
    // If no boss has come, or the answer may be lost, the player can try again.
    Listen({WorldBossSelfTold, SessionResumed}, [this] { Get(Call)->SetTouchEnable(true); });
    Listen(UndeadBossCalled, &WorldBossUnDeadSummonFrame::_reveal);
}

// Another screen has covered this one, and ended its movements.
void WorldBossUnDeadSummonFrame::ShowFrame() {
    FormBase2::ShowFrame();
    if (!m_hasCome) return;
    // Sets the final state at once instead of replaying the arrival.
    Get(Portrait)->setScale(PortraitSize);
    Get(Portrait)->setOpacity(255);
    for (int part = 0; part < Parts; ++part) _showPart(part);
}

void WorldBossUnDeadSummonFrame::_doClose() {
    _stopEffects();
    FormBase2::_doClose();
}

void WorldBossUnDeadSummonFrame::_stopEffects() {
    // Actions go first, because a pending step of _reveal could otherwise start an effect again
    // after it was stopped.
    Get(Main)->stopAllActions();
    for (size_t effect = Effect_Idle; effect < Effect_Middle + Parts; ++effect) Get(Main)->StopUIEffectIndex(effect);
}

void WorldBossUnDeadSummonFrame::_call() {
    if (m_hasCome) {
        Close(false);
        return WorldBossUnDeadSelectHeroFrame::m_pThis->Show(true);
    }
    // The button stays locked until an event listened for in _initData unlocks it, so repeated
    // taps don't repeat the request.
    Get(Call)->SetTouchEnable(false);
    RequestWorldBossInfo(1, 1);
}

// ---- the boss comes, and his attributes gather around him

void WorldBossUnDeadSummonFrame::_reveal() {
    constexpr int Comes = 612;
    constexpr float Wait = 0.5f, UntilSeen = 0.3f;
    if (!UndeadBoss::IsCalled() || m_hasCome) return;
    m_hasCome = true;
    TextId("#BtnCall.Label", Phrase::Ok);
    if (const T_HeroInfo* info = StaticDB::GetHeroInfo(WorldBossMgr::m_pThis->GetSelf().boss.heroId))
        Image(Portrait, GetHeroPicture(*info));
    D_Control* portrait = Get(Portrait);
    portrait->stopAllActions();
    portrait->setVisible(true);
    portrait->setScale(0);
    portrait->setOpacity(0);
    portrait->runAction(act::together({act::scaleTo(Wait, PortraitSize), act::fadeIn(Wait)}));
    _fillParts();

    D_Control* main = Get(Main);
    main->PlayUIEffect(Comes, Effect_Call);
    for (int i = 0; i < Parts; ++i) {
        const auto play = [main, i](int effect, int place, Node* around = nullptr) {
            main->StopUIEffectIndex(size_t(place + i));
            main->PlayUIEffect(effect, place + i, nullptr, {}, 0, around);
        };
        // After 0.5 seconds, as the portrait reaches its size, the first effect starts; at 1.0 the
        // second takes over its slot and the middle one begins; at 1.3 the part itself appears.
        // play and i are captured by copy, because these steps run after the loop has ended.
        main->runAction(act::sequence({act::delay(Wait), act::call([=] { play(All[i].first, Effect_Part); }),
                                       act::delay(Wait), act::call([=, this] {
                                           play(All[i].second, Effect_Part);
                                           play(All[i].middle, Effect_Middle, m_parts[size_t(i)]);
                                       }),
                                       act::delay(UntilSeen), act::call([=, this] { _showPart(i); })}));
    }
}

void WorldBossUnDeadSummonFrame::_fillParts() {
    const WB_UndeadBoss boss = WorldBossMgr::m_pThis->GetSelf().boss;
    auto* arms = Get<D_TalentCanvas>(All[0].control);
    // An id without an entry in its table is shown as unknown; for runes, further down, 0 has that
    // meaning.
    StaticDB::GetSoulArmsSkillInfo(boss.soulArmsId) ? arms->SetSoulArmsSkillById(boss.soulArmsId, true, false, false)
                                                    : arms->SetUnknown();
    auto* talent = Get<D_TalentCanvas>(All[1].control);
    StaticDB::GetTalentInfo(boss.talentId) ? talent->SetTalent(boss.talentId, false) : talent->SetUnknown();
    for (D_TalentCanvas* cell : {arms, talent}) cell->ShowTalentLevel(false);
    const std::array<u16, 2> runes = boss.runeIds;
    for (int type = 0; type < 2; ++type) {
        auto* cell = Get<D_ItemNewCanvas>(All[2 + type].control);
        runes[size_t(type)] ? cell->SetRune(runes[size_t(type)], type) : cell->SetUnknowRune(type, -1);
        cell->ShowRuneLevel(false);
    }
}

// Can be called again while the part floats: it ends the former drift and starts from home, so
// drifts don't add up. With home 100, 100 and drift 1, 2 the part swings between 101, 102 and 99,
// 98, one second for each round.
void WorldBossUnDeadSummonFrame::_showPart(int i) {
    constexpr float Seconds = 0.5f;
    D_Control* part = m_parts[size_t(i)];
    const Point home = m_homes[size_t(i)], drift = All[i].drift;
    part->stopAllActions();
    part->setPosition(home);
    part->setVisible(true);
    part->runAction(
        act::forever(act::sequence({act::moveTo(Seconds, home + drift), act::moveTo(Seconds, home - drift)})));
}
