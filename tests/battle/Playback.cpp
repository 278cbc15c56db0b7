/*
 * Plays blows, heals, buffs, moves and sounds on the map and checks what the player gets to see,
 * and when. The fixture puts units on the map, registers them with the shared ActionPlayer and
 * gives them hit points. A blow from `strike` waits for the attacker's animation, which `frames`
 * moves on, whereas HurtNode without a skill shows its damage at once. Most tests mix the two and
 * read the result from the bar above the unit. Two plain tests at the end need no map, as they
 * check static functions.
 */
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Logic/scene/ActionSoundPlayer.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "map/NodeManager.h"
#include "tests/support/World.h"
#include "uitoolkit/D_ProgressEx.h"

namespace {

// The panel is a child of the unit's node and holds the bars as its own children, so a bar is
// found in two steps.
constexpr int PanelTag = 200, RageTag = 4, HpTag = 5;

// Units on the map of the current scene, which is the home city's here.
struct Playback : testing::Test {
    Playback() {
        // Skill 201 leads to buffer 2 by its Mark. Buffer 3 has the same act as buffer 2, which
        // the test of held buffs relies on.
        world.package.write("kq_data/Skill.xml",
                            R"(<Skills BufferAppend="0"><Skill Id="101" Lvl="1" Mark="1" Action="1"/>
            <Skill Id="201" Lvl="1" Mark="2" Action="3"/></Skills>)");
        world.package.write("xml/act/BufferList.xml", R"(<L><B Id="2" act="200" Type="0" PosType="1"/>
            <B Id="3" act="200" Type="0" PosType="1"/></L>)");
        SceneManager::GetInstance()->GetSelfScene();
    }
    // The ActionPlayer is shared and outlives the test, while the units' data and the world end
    // with it. The lists are therefore cleared here, before the members are destroyed.
    ~Playback() override { player->ClearActionList(true); }

    INode* unit(float x, int hp, int camp) {
        // Each soldier has its own allocation, so the pointer handed to the map stays valid when
        // the vector grows. The ids count up from 1.
        Soldier& soldier = *soldiers.emplace_back(std::make_unique<Soldier>());
        soldier.id = int(soldiers.size());
        INode* node = NodeManager::GetInstance()->GetNode(300, 1);
        node->setPosition(x, 500);
        world.map()->AddNode(node, &soldier, NormalMap::Layer_Ground, 100, 0);
        player->RegisterRole(node);
        player->PlayAction(node, Action_Stand, Dir_Left, 0, true);
        player->InitHp(node, hp, camp);
        return node;
    }
    void strike(INode* by, INode* target, int damage) {
        player->Attack(by, target, nullptr, damage, false, 1, 0, false, Hit_Normal, Attack_Plain);
    }
    // Returns -1 as long as the unit has no panel. InitHp alone doesn't bring one up, so -1 also
    // shows that no change has been seen yet.
    int bar(INode* node, int tag = HpTag) {
        engine::Node* panel = node->getChildByTag(PanelTag);
        return panel ? static_cast<D_ProgressEx*>(panel->getChildByTag(tag))->GetCurrentValue() : -1;
    }
    void frames(int count) {
        while (count--) {
            // The player is moved on by hand before each frame of the world. 30 frames make one
            // second.
            player->OnSchedule(1 / 30.f);
            world.frames(1, 1 / 30.f);
        }
    }

    World world;
    ActionPlayer* player = ActionPlayer::GetInstance();
    std::vector<std::unique_ptr<Soldier>> soldiers;
};

}  // namespace

TEST_F(Playback, ABlowIsSeenWhenTheAttackersAnimationHasStruck) {
    INode *attacker = unit(500, 100, 1), *target = unit(600, 100, 0);
    strike(attacker, target, 30);
    EXPECT_EQ(attacker->direction, Dir_Right);
    EXPECT_EQ(bar(target), -1) << "nothing has landed yet";
    frames(30);
    EXPECT_EQ(bar(target), 70);

    strike(attacker, target, 10);
    strike(attacker, target, 10);  // the first blow hasn't landed yet, and is now shown at once
    // 70 - 10: only the first of the two blows has been brought forward, and the second still
    // waits for its animation.
    EXPECT_EQ(bar(target), 60);
    frames(30);
    EXPECT_EQ(bar(target), 50);
}

TEST_F(Playback, TheDeadVanishWhenTheirBarIsEmptyAndRiseAgain) {
    INode *attacker = unit(500, 100, 1), *target = unit(600, 100, 0);
    strike(attacker, target, 60);
    player->HurtNode(target, 60, 0, Hit_Normal, Attack_Plain);  // decided after the first blow, but seen before it
    // The direct blow leaves 40 of 100, and the waiting one would take 60 more. The bar stops at 0
    // and doesn't go below it.
    EXPECT_EQ(bar(target), 0) << "nobody is left to be struck";
    frames(30);
    // The fallen unit is hidden and frozen but keeps its node, so that ReviveNode can show the
    // same one again.
    EXPECT_TRUE(target->mapFrozen);
    EXPECT_FALSE(target->isVisible());
    player->ReviveNode(target, 0, 40);
    EXPECT_TRUE(target->isVisible());
    EXPECT_EQ(bar(target), 40);
}

TEST_F(Playback, AFallenHeroIsFoundAmongOthersWithHisNumber) {
    INode *before = unit(500, 100, 1), *node = unit(600, 100, 1), *after = unit(700, 100, 0);
    Hero hero;
    // All three units now have the number 7, but only the one in the middle has a Hero as its
    // data. NodeDead has to tell them apart by more than the number.
    hero.id = soldiers.front()->id = soldiers.back()->id = 7;
    node->SetData(&hero);
    strike(after, node, 100);
    player->NodeDead(7, false);
    EXPECT_TRUE(node->mapFrozen);
    EXPECT_FALSE(before->mapFrozen || after->mapFrozen);
}

TEST_F(Playback, HealsWaitForRoomOnTheBar) {
    INode* target = unit(600, 100, 1);
    player->HurtNode(target, 20, 0, Hit_Normal, Attack_Plain);
    // 80 + 50 would exceed the full 100, so the heal waits. After the next blow there is room for
    // it: 80 - 40 + 50 = 90.
    player->ModifyHp(target, 50, 0, nullptr, 0);
    EXPECT_EQ(bar(target), 80);
    player->HurtNode(target, 40, 0, Hit_Normal, Attack_Plain);
    EXPECT_EQ(bar(target), 90);
}

// A heal waits for room on the bar. The blow that makes room also lets waiting blows land on the same unit.
TEST_F(Playback, AHealThatWaitsIsShownOnce) {
    INode *one = unit(500, 100, 1), *other = unit(600, 100, 0);
    player->HurtNode(one, 10, 0, Hit_Normal, Attack_Plain);
    player->ModifyHp(one, 50, 0, nullptr, 0);
    strike(one, other, 5);
    strike(other, one, 60);
    EXPECT_EQ(bar(one), 90);
    player->HurtNode(one, 45, 0, Hit_Normal, Attack_Plain);
    // The blow leaves 45, the heal raises this to 95, and the waiting blow lowers it to 35. That
    // last step makes room again, so the heal must no longer be waiting by then.
    EXPECT_EQ(bar(one), 90 - 45 + 50 - 60);
    frames(30);
    // One more small blow would bring out a heal that was still waiting. 35 - 1 = 34 shows that
    // none was.
    player->HurtNode(one, 1, 0, Hit_Normal, Attack_Plain);
    EXPECT_EQ(bar(one), 34);
}

TEST_F(Playback, RageGrowsOnWhenTheMostHitPointsChange) {
    INode* hero = unit(600, 100, 1);
    player->InitHp_Dander(hero, 100, 6000, 1, 0, -1);
    // Setting new hit points must leave the rage alone: the 500 are added to the 6000 from the
    // line before.
    player->InitHp(hero, 200, 1);
    player->UpdateDander(hero, 500);
    EXPECT_EQ(bar(hero, RageTag), 6500);
}

TEST_F(Playback, ABuffStaysAsOftenAsItIsHeld) {
    INode* role = unit(600, 100, 1);
    // Three additions less two removals leave one holder, so the buff has to be visible still.
    for (int i = 0; i < 3; ++i) player->AddBuffer(role, 201, 0);
    for (int i = 0; i < 2; ++i) player->RemoveBuffer(role, 201, 0);
    EXPECT_TRUE(player->CheckBuffer(role, 2, 0));
    EXPECT_TRUE(player->CheckBuffer(role, 3, 0)) << "it shows by the same node";
    player->RemoveBuffer(role, 201, 0);
    EXPECT_FALSE(player->CheckBuffer(role, 2, 0));
}

TEST_F(Playback, SpeedChangesTakeEachOtherBack) {
    INode* role = unit(600, 100, 1);
    player->MoveTo(role, 900, 500, false);
    const float pace = role->moveState->velocityX;
    // The change is measured by the original pace. Taking 1 off the doubled speed as a share of it
    // would stop the unit instead of restoring the pace.
    player->ModifyMoveSpeed(role, 1);
    EXPECT_FLOAT_EQ(role->moveState->velocityX, 2 * pace);
    player->ModifyMoveSpeed(role, -1);
    EXPECT_FLOAT_EQ(role->moveState->velocityX, pace);
}

TEST_F(Playback, WhatASkillDoesComesWithTheSkill) {
    INode *caster = unit(500, 100, 1), *target = unit(600, 100, 0);
    // Each launch gets the next play id. Damage that names this id waits for the animation of that
    // very launch.
    const int playId = player->LaunchSkill(caster, 101, target, -1);
    EXPECT_EQ(player->LaunchSkill(caster, 101, target, -1), playId + 1);
    player->HurtNode(target, 25, playId, Hit_Normal, Attack_Plain);
    EXPECT_EQ(bar(target), -1);
    frames(30);
    EXPECT_EQ(bar(target), 75);
    // The skill table written by the fixture has no 999, and a launch that fails returns -1.
    EXPECT_EQ(player->LaunchSkill(caster, 999, target, -1), -1);
}

TEST(HeroNodes, AreNumberedByRangesOfHeroes) {
    const struct {
        // Several heroes can share a node: 5500 and 7500 both get 10500. The edges matter too, as
        // 12000 keeps its number while 12345 loses 2000.
        int hero, node, level;
    } cases[] = {{11, 10011, 1},    {5500, 10500, 1},  {7500, 10500, 1},  {11234, 11234, 2},
                 {12345, 10345, 2}, {12000, 12000, 2}, {14000, 12000, 2}, {15000, 15000, 2},
                 {20000, 16000, 2}, {2500, 14500, 1},  {3500, 53500, 1},  {40001, 70001, 1}};
    for (const auto& c : cases) {
        // Starts at 1 for each case, so that a level from the case before can't pass for a result.
        int level = 1;
        EXPECT_EQ(ActionPlayer::GetRealHoroId(c.hero, &level), c.node) << c.hero;
        EXPECT_EQ(level, c.level) << c.hero;
    }
    EXPECT_EQ(ActionPlayer::GetReversalRoleId(14000), 2000);
    EXPECT_EQ(ActionPlayer::GetReversalRoleId(70000), -1);
}

TEST(SkillSounds, TakeTurns) {
    // The second argument is the place of the last sound, and the answer is the next place,
    // starting over at the end. A 0 is no sound and is passed over, so {5, 0} stays at place 0.
    EXPECT_EQ(ActionSoundPlayer::RandomSound({5, 6}, 0), 1);
    EXPECT_EQ(ActionSoundPlayer::RandomSound({5, 6}, 1), 0);
    EXPECT_EQ(ActionSoundPlayer::RandomSound({5, 0}, 0), 0);
}

// A sound that the content lacks is named once, which tells here what is played.
TEST_F(Playback, WhoFallsIsHeardAlsoAfterTheNextVisitHome) {
    // The sound list knows only number 1, whereas node 300 asks for 7001 when it falls. The failed
    // lookup in the log proves that the sound was wanted.
    world.package.write("sound/sound.xml", R"(<Sounds><Group><Sound ID="1" Path="a.ogg"/></Group></Sounds>)");
    world.package.write("xml/act/ActionSound.xml", R"(<Nodes><Node NodeId="300" dead="7001"/></Nodes>)");
    AudioManager::m_pThis->Init();
    ActionSoundPlayer::m_pThis->ClearAllSound();
    INode* fallen = unit(500, 100, 1);
    // Empties the log, so that only messages from the two calls below are compared.
    world.logged();
    ActionSoundPlayer::m_pThis->PlayActionSound(fallen, Sound_Dead);
    ActionSoundPlayer::m_pThis->PlayActionSound(fallen, Sound_Dead);
    EXPECT_EQ(world.logged(), std::vector<std::string>{"sound/sound.xml: no number 7001"});
}
