// What a battle brings flies to its button.
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/TowerDefence/TowerBattlePanel.h"
#include "battle/EndlessTowerProcessor.h"
#include "engine/Action.h"
#include "engine/Sprite.h"

using namespace engine;

// Without a tower defence scene this gives a default Point, so callers needn't test for the field.
static Point onScreen(Kq_Point_ cell) {
    const NewTDBaseScene* field = SceneManager::GetInstance()->GetTDBaseScene();
    return field ? field->GetFloorWorldCoordinate(cell.x, cell.y) : Point();
}

// The middle is taken in the control's own space and then converted: a size of 80 by 60 gives (40,
// 30) before toWorld.
static Point middleOf(const D_Control* control) {
    const Size size = control->getContentSize();
    return control->toWorld({size.width / 2, size.height / 2});
}

void TowerBattlePanel::PlayBoxFly(Kq_Point_ from) {
    constexpr float Rise = 30;
    const auto arrive = [this] { UpdateBattleBox(EndlessTowerProcessor::Instance()->GetAwardBoxNum()); };
    Sprite* box = Sprite::create("ui/res/TowerDefenNew/box.png");
    D_Control* button = m_screen.Get("#BtnBox");
    // With no picture or no button there is nothing to animate, so the number of boxes is updated
    // at once.
    if (!box || !button) return arrive();
    box->setPosition(m_flights->toNode(onScreen(from)));
    box->setScale(0);
    m_flights->addChild(box);
    // The box grows while rising for 0.2 seconds, drops for 0.2 and flies for 0.5, so the number
    // changes after 0.9 seconds. removeSelf stays last, because removing the node ends its
    // actions.
    box->runAction(act::sequence({act::together({act::scaleTo(0.2f, 1.45f), act::moveBy(0.2f, {0, Rise})}),
                                  act::moveBy(0.2f, {0, -Rise}), act::moveTo(0.5f, m_flights->toNode(middleOf(button))),
                                  act::call(arrive), act::removeSelf()}));
}

// Takes a start in world coordinates and converts both ends into the space of m_flights. The thing
// becomes a child there and removes itself after one second; a scale of 0 shrinks it to nothing on
// the way.
void TowerBattlePanel::_fly(Node* thing, Point from, D_Control* to, float scale) {
    m_flights->addChild(thing);
    thing->setPosition(m_flights->toNode(from));
    thing->runAction(act::sequence(
        {act::together({act::moveTo(1, m_flights->toNode(middleOf(to))), act::scaleTo(1, scale)}), act::removeSelf()}));
}

void TowerBattlePanel::PlayItemFly(Kq_Point_ from, const std::vector<KqTowerAwardInfo>& awards) {
    constexpr u8 FirstOther = 100;  // kinds from here on aren't things
    auto *pattern = m_screen.Get<D_Canvas>("#ItemNode"), *bag = m_screen.Get<D_Canvas>("#BagCanvas");
    if (!pattern || !bag) return;
    for (const KqTowerAwardInfo& award : awards) {
        // Kind 99 still flies, kind 100 is skipped.
        if (award.kind >= FirstOther) continue;
        auto* cell = dynamic_cast<D_ItemNewCanvas*>(pattern->Clone());
        if (!cell) return;
        cell->setVisible(true);
        cell->SetItem(award.id, {.count = i32(award.count)});
        _fly(cell, onScreen(from), bag, 0);
        bag->setVisible(true);
        // The bag hides after one second, just as long as a flight takes. Dropping the earlier
        // timer keeps it up for later items: a second call after 0.5 seconds hides it at 1.5, not
        // at 1.
        bag->stopAllActions();
        bag->runAction(act::sequence({act::delay(1), act::hide()}));
    }
}

void TowerBattlePanel::FlyToHeroes(D_Canvas* card, Point from) {
    if (D_Control* button = m_screen.Get("#BtnHero")) _fly(card, from, button, 0);
}
