// A battle's rewards fly to their buttons.
#include "Classes/DBC/StaticDB_EndlessRune.h"
#include "Classes/Logic/scene/NewTDBaseScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Event/MiniGame/FlyingSparks.h"
#include "Classes/UI/Towers/TowerBattlePanel.h"
#include "battle/EndlessTowerProcessor.h"
#include "engine/Action.h"
#include "engine/Sprite.h"

using namespace engine;

static Point onScreen(Kq_Point_ cell) {
    const NewTDBaseScene* field = SceneManager::GetInstance()->GetTDBaseScene();
    // Without a field there is no place to convert, so the flight starts from the point 0, 0.
    return field ? field->GetFloorWorldCoordinate(cell.x, cell.y) : Point();
}

static Point middleOf(const D_Control* control) {
    const Size size = control->getContentSize();
    // In world coordinates, so that callers can convert it into the space of m_flights.
    return control->toWorld({size.width / 2, size.height / 2});
}

// The reward jumps up where it lies, and flies to its button.
void TowerBattlePanel::_leap(const std::string& picture, Kq_Point_ from, const char* to, float scale,
                             std::function<void()> arrive) {
    constexpr float Rise = 30;
    Sprite* thing = Sprite::create(picture);
    D_Control* button = m_screen.Get(to);
    // Even if there is nothing to show, arrive runs, at once, because the number on the button
    // depends on it.
    if (!thing || !button) return arrive();
    thing->setPosition(m_flights->toNode(onScreen(from)));
    thing->setScale(0);
    m_flights->addChild(thing);
    // Rising and growing take 0.2 s, falling 0.2 s and the flight 0.5 s, so arrive runs after 0.9
    // s, just before the picture is removed. The target is fixed at the start.
    thing->runAction(act::sequence(
        {act::together({act::scaleTo(0.2f, scale), act::moveBy(0.2f, {0, Rise})}), act::moveBy(0.2f, {0, -Rise}),
         act::moveTo(0.5f, m_flights->toNode(middleOf(button))), act::call(std::move(arrive)), act::removeSelf()}));
}

void TowerBattlePanel::PlayBoxFly(Kq_Point_ from) {
    _leap("ui/res/TowerDefenNew/box.png", from, "#BtnBox", 1.45f,
          [this] { UpdateBattleBox(EndlessTowerProcessor::Instance()->GetAwardBoxNum()); });
}

void TowerBattlePanel::PlayRuneFly(Kq_Point_ from, int rune) {
    // A rune without a row is passed over entirely: nothing flies, and the number isn't refreshed
    // here.
    if (const T_EndlessRune* info = StaticDB::GetEndlessRune(rune, 1))
        _leap("icon/EndlessRune/" + info->Icon, from, "#BtnRuneBag", 1, [this] { journey.UpdateRuneNum(); });
}

// The score grows when the sparks are there.
void TowerBattlePanel::PlayScoreFly(Kq_Point_ from, int score) {
    constexpr int Counted = 697;
    constexpr float Fading = 0.5f;
    D_Control* sum = m_screen.Get("#IntegralCanvas.LabelNum");
    // One node carries the whole trail, so a single removeSelf clears it. It outlives the arrival
    // by half a second, which lets the sparks fade.
    Node* flight = Node::create();
    m_flights->addChild(flight);
    FlyTrail(*flight, onScreen(from), *sum);
    flight->runAction(act::sequence({act::delay(TrailSeconds), act::call([=, this] {
                                         journey.UpdateScore(score);
                                         sum->PlayUIEffect(Counted);
                                     }),
                                     act::delay(Fading), act::removeSelf()}));
}

void TowerBattlePanel::_fly(Node* thing, Point from, D_Control* to, float scale) {
    m_flights->addChild(thing);
    thing->setPosition(m_flights->toNode(from));
    // Takes one second and ends at the target's own origin, not at its middle as in _leap. The
    // thing is then removed, so callers hand over a copy that they don't need afterwards.
    thing->runAction(
        act::sequence({act::together({act::moveTo(1, m_flights->toNode(to->toWorld({}))), act::scaleTo(1, scale)}),
                       act::removeSelf()}));
}

void TowerBattlePanel::PlayItemFly(Kq_Point_ from, const std::vector<KqTowerAwardInfo>& awards) {
    constexpr u8 FirstOther = 100;  // kinds from this number on aren't items
    auto *pattern = m_screen.Get<D_Canvas>("#ItemNode"), *bag = m_screen.Get<D_Canvas>("#BagCanvas");
    if (!pattern || !bag) return;
    for (const KqTowerAwardInfo& award : awards) {
        if (award.kind >= FirstOther) continue;
        // Each award flies as its own copy of the hidden pattern. If the pattern isn't an item
        // cell, no later copy would be either, so the loop ends.
        auto* cell = dynamic_cast<D_ItemNewCanvas*>(pattern->Clone());
        if (!cell) return;
        // _hideNews hides the pattern, so its copy has to be made visible.
        cell->setVisible(true);
        cell->SetItem(award.id, {.count = i32(award.count)});
        _fly(cell, onScreen(from), bag, 0);
        bag->setVisible(true);
        // The bag shows for one second, as long as the flight takes. Restarting the delay keeps it
        // open for items that set off while it is still shown.
        bag->stopAllActions();
        bag->runAction(act::sequence({act::delay(1), act::hide()}));
    }
}

void TowerBattlePanel::FlyToHeroes(D_Canvas* card, Point from) {
    // The card shrinks to nothing on its way to the button.
    if (D_Control* button = m_screen.Get("#BtnHero")) _fly(card, from, button, 0);
}
